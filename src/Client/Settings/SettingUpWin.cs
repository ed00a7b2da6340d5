namespace Vexal.UI;

/// <summary>Window with all settings of the player, one page for each tab.</summary>
public class SettingUpWin : OneLevelWin
{
    protected override void AddListeners()
    {
        base.AddListeners();
        BindTabsToWindows();
    }
}
