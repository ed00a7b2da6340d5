using Vexal.UI;

/// <summary>Nobody leaves a duel: there is no way out on the screen.</summary>
[At(MapIds.Duel, MapIds.DuelRoom)]
sealed class DuelPlace : PlaceRules
{
    public override void Entered()
    {
        Open(nameof(FightingPKWin));
        ShowClocks();
    }
}
