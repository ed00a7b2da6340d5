/// <summary>World bosses that leave a tombstone on the map until they respawn.</summary>
public partial class BossInfoConfig : TableRow<BossInfoConfig>, IConfigPostProcess
{
    /// <c>RefreshLine</c> counts from 1.
    public int NPCID, MapID, RefreshLine, StoneNPCID;

    static readonly Dictionary<int, BossInfoConfig> bossInfoDict = [];

    public void OnConfigParseCompleted() { if (StoneNPCID != 0) bossInfoDict.TryAdd(StoneNPCID, this); }
    public static bool IsStone(int npcId) => bossInfoDict.ContainsKey(npcId);
    [PublicApi] public static BossInfoConfig? GetBossInfoByStoneId(int npcId) => bossInfoDict.GetValueOrDefault(npcId);
}

/// <summary>Highest hero level at which a boss still drops useful items; 0 if there is no limit.</summary>
public partial class NPCDropItemConfig : TableRow<NPCDropItemConfig>
{
    public int ID, MaxLV;
}

/// <summary>Monsters and bosses of the elder god area. <c>MonsterAnger</c> is how much killing one raises the anger of the elder gods.</summary>
public partial class ElderGodAreaConfig : TableRow<ElderGodAreaConfig>
{
    public int NPCID, MonsterType, MonsterAnger;
    public int[] RareItemID;
    public int NewItemId;
    public string PortraitID;
}
