namespace Vexal.UI;

/// <summary>Frame of the boss events that many players fight together, with a tab for mount and pet bosses and one for alliance bosses.</summary>
public class LootPreciousFrameWin : OneLevelWin
{
    const int MountBossTab = 1, AllianceBossTab = 3;

    protected override void AddListeners()
    {
        base.AddListeners();
        BindTabsToWindows();
    }

    /// <summary>Opens the mount and pet bosses unless the caller asks for another tab.</summary>
    protected override void OnPreOpen()
    {
        if (functionOrder is not (MountBossTab or AllianceBossTab)) functionOrder = MountBossTab;
        base.OnPreOpen();
    }
}
