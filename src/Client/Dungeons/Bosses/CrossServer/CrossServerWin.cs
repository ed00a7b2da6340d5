namespace Vexal.UI;

/// <summary>All that heroes do with people of other servers: duels, and beasts that belong to nobody's river.</summary>
public class CrossServerWin : OneLevelWin
{
    protected override void AddListeners()
    {
        base.AddListeners();
        EachTabOpensItsWindow();
    }
}

/// <summary>The way there. As long as nobody can duel, it comes with the beasts.</summary>
public partial class CrossServerDoor : HudDoor
{
    const int Duels = 0, Beasts = 1, BeastsFunction = FuncIds.CrossServerBoss;

    static bool CanDuel => UILoader.HasWindow("CrossServerOneVsOneWin");
    protected override bool IsThere => CanDuel || FuncOpen.Instance.IsFuncOpen(BeastsFunction);
    protected override int Order => CanDuel ? Duels : Beasts;
}
