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

    /// <summary>True if the hero goes on to the next boss when the countdown after a fight ends. Otherwise he leaves.</summary>
    internal static bool GoesOn => Dungeons.dungeonResult is { isPass: not 0 } result
        && Treasures.GetDemonRequirements(MapIds.TreasureHall, result.lineID, result.wheel + 1) is { } requirements
        && (Hero.FightPoint >= requirements.fightPower || PlayerDatas.Instance.extersion.DEF >= requirements.defense);

    public override void OnLeaveTimeOver()
    {
        if (GoesOn)
        {
            WindowCenter.Instance.Close<DemonTreasureDungeonVictoryWin>();
            Treasures.DemonDungeonChallengeNext(Dungeons.dungeonResult.lineID);
        }
        else Leave();
    }
}
