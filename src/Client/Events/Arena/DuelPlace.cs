using Vexal.UI;

/// <summary>Nobody leaves a duel: there is no way out on the screen.</summary>
[At(32010, 1000)]
sealed class DuelPlace : PlaceRules
{
    public override void Entered() => ShowClocks();
}
