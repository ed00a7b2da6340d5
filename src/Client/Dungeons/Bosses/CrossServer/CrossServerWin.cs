namespace Vexal.UI;

/// <summary>Frame of the cross-server features, with a tab for duels and one for bosses.</summary>
public class CrossServerWin : OneLevelWin
{
    protected override void AddListeners()
    {
        base.AddListeners();
        BindTabsToWindows();
    }
}
