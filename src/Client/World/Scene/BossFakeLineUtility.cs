using Vexal.UI;

/// <summary>
/// On new servers a boss exists on several lines (copies) of its map, so that more players can fight it. The client hides from the player that
/// the hero changes lines. It remembers on which line it saw a boss or its tombstone.
/// </summary>
public partial class BossFakeLineUtility : Singleton<BossFakeLineUtility>
{
    /// <summary>Seconds for which a sighting counts.</summary>
    const float SightingSeconds = 60;

    record struct Sighting(int Line, float Time)
    {
        internal readonly bool IsRecent => Clocks.Real - Time < SightingSeconds;
    }

    readonly Dictionary<int, Sighting> bosses = [], stones = [];
    /// <summary>The keys contain the hero's id, because the player can change the hero.</summary>
    readonly Dictionary<string, DateTime> killTimes = [];
    int m_MakeFakeLineTimes;
    bool m_ShowFakeLine;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    /// <summary>While this is true, the interface shows line 1. On neutral maps it always does.</summary>
    public bool showFakeLine { get => m_ShowFakeLine || GeneralDefine.neutralMaps.Contains(Hero.MapID); set => m_ShowFakeLine = value; }
    /// <summary>For how many more map changes the real line is hidden from the player.</summary>
    public int makeFakeLineTimes { get => m_MakeFakeLineTimes; set => m_MakeFakeLineTimes = Math.Max(0, value); }

    /// <summary>The boss that the hero saw last.</summary>
    public int recordBossId { get; set; }

    /// <summary>Called when the boss has died.</summary>
    public void ClearBossRecord()
    {
        bosses.Remove(recordBossId);
        recordBossId = 0;
    }

    /// <summary>True if the boss exists on several lines, because the server is new.</summary>
    public bool IsShuntBoss(int bossId) =>
        TimeUtility.OpenDay < GeneralDefine.bossShuntDays && GeneralDefine.bossShuntMaps.Contains(GAStaticDefine.GetMapIdByNpcId(bossId));

    public void RecordSawBoss(int npcId, int lineId) => (bosses[npcId], recordBossId) = (new(lineId, Clocks.Real), npcId);
    public void RecordSawStone(int npcId, int lineId) => stones[npcId] = new(lineId, Clocks.Real);

    public bool HasSawBossRecently(int bossId) => bosses.TryGetValue(bossId, out var sighting) && sighting.IsRecent;
    public bool HasSawLineBossRecently(int bossId, int lineId) =>
        bosses.TryGetValue(bossId, out var sighting) && sighting.IsRecent && sighting.Line == lineId;

    public bool HasSawLineStoneRecently(int bossId, int lineId) =>
        BossInfoConfig.Get(bossId) is { } row && stones.TryGetValue(row.StoneNPCID, out var sighting) && sighting.IsRecent && sighting.Line == lineId;

    static bool IsInView(int npcId) =>
        npcId != 0 && PlayerDatas.Instance.hero is { } hero && GAMgr.Instance.GetCloserNPC(hero.Pos, npcId) is not null;
    public bool IsBossVisible(int bossId) => IsInView(bossId);
    public bool IsBossTombstoneVisble(int bossId) => IsInView(BossInfoConfig.Get(bossId)?.StoneNPCID ?? 0);

    static string GetSaveKey(int npcId) => $"{PlayerDatas.Instance.PlayerId}_{npcId}";

    public void RecordBossKillTime(int npcId, DateTime time)
    {
        string key = GetSaveKey(npcId);
        killTimes[key] = time;
        LocalSave.SetString(key, time.Ticks.ToString());
    }

    /// <summary>True until the boss's respawn time has passed.</summary>
    public bool IsBossKilledRecently(int bossId)
    {
        string key = GetSaveKey(bossId);
        if (!killTimes.TryGetValue(key, out var time))
            killTimes[key] = time = long.TryParse(LocalSave.GetString(key), out long ticks) ? new(ticks) : default;
        int respawnSeconds = FindPreciousModel.Instance.GetRespawnSeconds(bossId);
        return (Clocks.Now - time).TotalSeconds < respawnSeconds;
    }
}
