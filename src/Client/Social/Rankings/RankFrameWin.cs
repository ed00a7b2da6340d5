namespace Vexal.UI;

/// <summary>Window frame of the rankings.</summary>
public class RankFrameWin : OneLevelWin
{
    protected override void AddListeners()
    {
        base.AddListeners();
        BindTabsToWindows();
    }
}
