public enum DungeonTargetType { None, NPC }

/// <summary>Something that a mission asks for: of an NPC, how many have to fall.</summary>
public struct DungeonTarget
{
    public DungeonTargetType targetType;
    public int targetCondition, targetValue;
}

public struct DungeonNPCInfo { public int NPCID, killCnt, HPPer; }

public partial struct DungeonMissionData
{
    [StandIn("missions of dungeons")] public int lineID => 0;
    [StandIn("missions of dungeons")] public int step => 0;
    /// <summary>Who rules the old battlefield.</summary>
    [StandIn("missions of dungeons")] public uint topPlayerID => 0;
    [StandIn("missions of dungeons")] public DungeonNPCInfo[]? npc => null;
}

public partial class DungeonModel
{
    [StandIn("missions of dungeons")] public event Action? updateMissionEvent { add { } remove { } }
    [StandIn("missions of dungeons")] public List<DungeonTarget>? GetTargets(int dataMapId, int lineId, int step) => null;

    /// <summary>How the last dungeon ended, until its player has seen it.</summary>
    [StandIn("the ends of dungeons")] public (int dataMapID, int lineID) dungeonResult { get; set; }
    [StandIn("dungeons")] public void UpdateDungeonAttackNpcInfo(HA325_tagMCNPCAttackCountInfo record) { }
    [StandIn("dungeons")] public void UpdateCountRemaintime(HB209_tagMCFBCntRegainRemainTime record) { }
    [StandIn("dungeons")] public void UpdateBossHurtRank(HB415_tagMCBossHurtValueRankInfo record) { }
    [StandIn("dungeons")] public void UpdateInspireLevel(int moneyType, int count) { }
    [StandIn("dungeons")] public void UpdateRecords(HA320_tagMCPlayerFBInfoData.tagMCFBInfo[] records) { }
    [StandIn("dungeons")] public void UpdateRecords(HA3BD_tagMCBuyEnterInfo.tagMCBuyInfo[] bought) { }
    [StandIn("dungeons")] public void UpdateDungeonCollectNpcInfo(HA326_tagMCNPCIDCollectionCntInfo record) { }
    [StandIn("dungeons")] public void UpdateEnterCoolDown(HA703_tagMCFBEnterTickList.tagMCFBEnterTick[] ticks) { }
}
