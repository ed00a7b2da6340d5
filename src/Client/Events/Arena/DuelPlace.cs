using Vexal.UI;

/// <summary>The court of a duel. A hero who leaves before the end has lost.</summary>
[At(MapIds.Duel, MapIds.DuelRoom)]
sealed class DuelPlace : PlaceRules
{
    public override void Entered()
    {
        Open(nameof(FightingPKWin));
        ShowClocks();
    }

    public override string LeaveQuestion => Language.Get("Duel_Leave");

    public override void Leave()
    {
        if (ClientCrossServerOneVsOne.isClientCrossServerOneVsOne) ClientCrossServerOneVsOne.StopClientCrossServerOneVsOne();
        else CrossServerOneVsOneRewardModel.ExitCrossRealm();
    }
}
