namespace Vexal.UI;

/// <summary>Frame of the cross-server features, with a tab for duels and one for bosses.</summary>
public class CrossServerWin : OneLevelWin
{
    protected override void AddListeners()
    {
        base.AddListeners();
        EachTabOpensItsWindow();
    }
}

/// <summary>Main interface button of the cross-server window. It opens the boss tab if this client has no window for duels.</summary>
public partial class CrossServerDoor : HudDoor
{
    const int Duels = 0, Beasts = 1, BeastsFunction = FuncIds.CrossServerBoss;

    static bool CanDuel => UILoader.HasWindow("CrossServerOneVsOneWin");
    protected override bool IsThere => CanDuel || FuncOpen.Instance.IsFuncOpen(BeastsFunction);
    protected override int Order => CanDuel ? Duels : Beasts;
}
