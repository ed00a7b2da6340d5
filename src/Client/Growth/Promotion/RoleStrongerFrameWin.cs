namespace Vexal.UI;

/// <summary>Window with tabs for ways to grow stronger and for the uses of resources.</summary>
public class RoleStrongerFrameWin : OneLevelWin
{
    protected override void AddListeners()
    {
        base.AddListeners();
        BindTabsToWindows();
    }
}
