using Vexal.UI;

/// <summary>Rules of the duel map. If the hero leaves before the end, he loses the duel.</summary>
[RulesForMap(MapIds.Duel, MapIds.DuelClient)]
sealed class DuelMapRules : MapRules
{
    public override void OnEntered()
    {
        Open(nameof(FightingPKWin));
        OpenCountdowns();
    }

    public override string LeaveQuestion => Language.Get("Duel_Leave");

    protected override void RequestExit()
    {
        if (ClientCrossServerOneVsOne.isClientCrossServerOneVsOne) ClientCrossServerOneVsOne.StopClientCrossServerOneVsOne();
        else CrossServerOneVsOneRewardModel.ExitCrossRealm();
    }
}
