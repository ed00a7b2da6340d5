using Vexal.UI;

/// <summary>The treasure hall dungeon, in which the hero fights for treasures of the story and against the bosses of demon treasures.</summary>
[RulesForMap(MapIds.TreasureHall)]
sealed class TreasureHallMapRules : MapRules
{
    static TreasureModel Treasures => TreasureModel.Instance;

    public override void OnEnded(DungeonResult result)
    {
        if (!HasWon(result)) base.OnEnded(result);
        else if (Treasures.HasMoreLevels(Map, result.lineID, result.wheel)) WindowCenter.Instance.Open("DemonTreasureDungeonVictoryWin");
        else
        {
            if (ClientDungeonStageUtility.isClientDungeon) Dungeons.UpdateCoolDown(DungeonCoolDownType.LeaveMap, MapIds.TreasureDungeonClient);
            WindowCenter.Instance.Open("DungeonGetTreasureVictoryWin");
            WindowCenter.Instance.Open("TreasureDungeonVictoryWin");
        }
    }

    public override void OnLeaveTimeOver()
    {
        var result = Dungeons.dungeonResult;
        if (result.isPass != 0 && Treasures.GetDemonRequirements(Map, result.lineID, result.wheel + 1) is { } requirements
            && (Hero.FightPoint >= requirements.fightPower || PlayerDatas.Instance.extersion.DEF >= requirements.defense))
        {
            WindowCenter.Instance.Close<DemonTreasureDungeonVictoryWin>();
            Treasures.DemonDungeonChallengeNext(result.lineID);
        }
        else Leave();
    }
}
