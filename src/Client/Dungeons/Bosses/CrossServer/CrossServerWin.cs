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

/// <summary>Main interface button of the cross-server window. It opens the boss tab if this client has no window for duels.</summary>
public partial class CrossServerDoor : HudDoor
{
    const int DuelTab = 0, BossTab = 1, BossFunction = FuncIds.CrossServerBoss;

    static bool CanDuel => UILoader.HasWindow("CrossServerOneVsOneWin");
    protected override bool IsVisible => CanDuel || FuncOpen.Instance.IsFuncOpen(BossFunction);
    protected override int Order => CanDuel ? DuelTab : BossTab;
}
