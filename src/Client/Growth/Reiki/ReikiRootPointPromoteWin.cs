namespace Vexal.UI;

/// <summary>Shows the root points gained from an item.</summary>
public class ReikiRootPointPromoteWin : CelebrationWin
{
    Label m_Before, m_After;

    internal static (int Before, int After) points;

    protected override void OnPreOpen()
    {
        m_Before.Write($"{points.Before}");
        m_After.Write($"{points.After}");
    }
}
