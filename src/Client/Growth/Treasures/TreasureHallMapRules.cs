using Vexal.UI;

/// <summary>The treasure hall dungeon, in which the hero fights for treasures of the story and against the bosses of demon treasures.</summary>
[RulesForMap(MapIds.TreasureHall)]
sealed class TreasureHallMapRules : MapRules
{
    const int TalkResultMilliseconds = 4000;

    static TreasureModel Treasures => TreasureModel.Instance;

    public override void OnEnded(DungeonResult result)
    {
        if (!HasWon(result)) base.OnEnded(result);
        else if (Treasures.HasMoreLevels(Map, result.lineID, result.wheel)) WindowCenter.Instance.Open("DemonTreasureDungeonVictoryWin");
        else
        {
            if (ClientDungeonStageUtility.isClientDungeon) Dungeons.UpdateCoolDown(DungeonCoolDownType.LeaveMap, TalkResultMilliseconds);
            WindowCenter.Instance.Open("DungeonGetTreasureVictoryWin");
            if (HasWonTreasure) WindowCenter.Instance.Open("TreasureDungeonVictoryWin");
        }
    }

    /// <summary>
    /// True if the fight or talk has brought a treasure. The player can visit the gourd seller as often as he likes, but gets the gourd only once.
    /// </summary>
    internal static bool HasWonTreasure => !ClientDungeonStageUtility.isClientDungeon || Treasures.IsNew(ClientTreasureDungeonStage.FirstTreasure);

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
