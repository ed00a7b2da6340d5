/// <summary>Bosses that leave a stone behind until they come again.</summary>
public partial class BossInfoConfig : TableRow<BossInfoConfig>, IConfigPostProcess
{
    /// <summary>The line counts from 1.</summary>
    public int NPCID, MapID, RefreshLine, StoneNPCID;

    static readonly Dictionary<int, BossInfoConfig> bossInfoDict = [];

    public void OnConfigParseCompleted() { if (StoneNPCID != 0) bossInfoDict.TryAdd(StoneNPCID, this); }
    public static bool IsStone(int npcId) => bossInfoDict.ContainsKey(npcId);
    [Spare] public static BossInfoConfig? GetBossInfoByStoneId(int npcId) => bossInfoDict.GetValueOrDefault(npcId);
}

/// <summary>Up to which level a beast's things are worth having; 0 for always.</summary>
public partial class NPCDropItemConfig : TableRow<NPCDropItemConfig>
{
    public int ID, MaxLV;
}

/// <summary>Very old ones in one place, and how much noise the fall of each makes.</summary>
public partial class ElderGodAreaConfig : TableRow<ElderGodAreaConfig>
{
    public int NPCID, MonsterType, MonsterAnger;
    public int[] RareItemID;
    public int NewItemId;
    public string PortraitID;
}
