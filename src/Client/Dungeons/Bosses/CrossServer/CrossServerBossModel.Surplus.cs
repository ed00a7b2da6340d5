using Vexal.UI;

// How many chests and elite monsters are left, and when new ones appear.
public partial class CrossServerBossModel
{
    public class CrossServerBossBox
    {
        public int bigBoxSurplus { get; private set; }
        public int smallBoxSurplus { get; private set; }
        public DateTime refreshTime { get; private set; }
        public event Action? refreshTimeEvent;

        internal void UpdateBoxInfo(int big, int small) => (bigBoxSurplus, smallBoxSurplus) = (big, small);

        internal void UpdateBoxRefreshTime(int seconds)
        {
            refreshTime = TimeUtility.ServerNow.AddSeconds(seconds);
            Signals.RaiseEach(refreshTimeEvent);
        }
    }

    public class CrossServerBossElite
    {
        /// <summary>Number left by NPC id, in the order in which the server first sent them.</summary>
        internal readonly Dictionary<int, int> eliteCounts = [];

        public int eliteSurplus => eliteCounts.Values.Sum();
        public DateTime refreshTime { get; private set; }
        public event Action? refreshTimeEvent;

        internal void UpdateEliteInfo(int npcId, int count) => eliteCounts[npcId] = count;

        internal void UpdateEliteRefreshTime(int seconds)
        {
            refreshTime = TimeUtility.ServerNow.AddSeconds(seconds);
            Signals.RaiseEach(refreshTimeEvent);
        }
    }

    public readonly CrossServerBossBox boxInfo = new();
    public readonly CrossServerBossElite eliteInfo = new();

    public event Action? boxSurplusChangeEvent, eliteSurplusChangeEvent;

    [PublicApi] public int GetRecommendKillElite() =>
        eliteInfo.eliteCounts.FirstOrDefault(static one => one.Value > 0).Key is not 0 and var left ? left : eliteMonsters.FirstOrDefault();

    public void RequestBoxSurplusInfo() => SendCountQuery(Data.baseData.dungeonLineId, [bigBoxNpcId, smallBoxNpcId]);
    public void RequestEliteSurplusInfo() => SendCountQuery(0, [.. eliteMonsters]);
    public void RequestBoxAndEliteSurplusInfo() => SendCountQuery(0, [.. eliteMonsters, bigBoxNpcId, smallBoxNpcId]);

    /// <summary>The NPC ids of each query that has no answer yet.</summary>
    readonly Queue<int[]> pendingQueries = [];

    void SendCountQuery(int line, int[] npcs)
    {
        pendingQueries.Enqueue(npcs);
        var query = new CA227_tagCMQueryNPCCntInfo { MapID = DATA_MAPID, LineID = (ushort)line, NPCIDList = $"[{string.Join(',', npcs)}]" };
        if (CrossServerUtility.IsCrossServerBoss()) GameNetSystem.Instance.SendToCrossServer(query); else GameNetSystem.Instance.SendInfo(query);
    }

    /// <summary>
    /// NPCs that were requested but are missing from the answer no longer exist. The counts of other NPCs stay as they are. A record without a
    /// request lists everything that is left.
    /// </summary>
    public void UpdateMonsterSurplusInfo(HA714_tagMCNPCCntList record)
    {
        if (record.MapID != DATA_MAPID) return;
        var counts = (record.NPCInfoList ?? []).ToLookup(static one => (int)one.NPCID, static one => (int)one.Cnt);
        // When somebody takes something, the server sends all counts. That isn't the answer to a query for a few of them.
        bool isAnswer = pendingQueries.TryPeek(out var queriedNpcs) && counts.All(one => queriedNpcs.Contains(one.Key));
        if (isAnswer) pendingQueries.Dequeue();
        boxInfo.UpdateBoxInfo(GetCount(bigBoxNpcId, boxInfo.bigBoxSurplus), GetCount(smallBoxNpcId, boxInfo.smallBoxSurplus));
        Signals.RaiseEach(boxSurplusChangeEvent);
        foreach (int elite in counts.Select(static one => one.Key).Where(eliteMonsters.Contains).Union(eliteMonsters))
            eliteInfo.UpdateEliteInfo(elite, GetCount(elite, eliteInfo.eliteCounts.GetValueOrDefault(elite)));
        Signals.RaiseEach(eliteSurplusChangeEvent);

        int GetCount(int npc, int before) => counts.Contains(npc) ? counts[npc].Last() : isAnswer && !queriedNpcs!.Contains(npc) ? before : 0;
    }

    public void UpdateBoxOrEliteRefreshTime(HA904_tagGCDogzNPCRefreshTime record)
    {
        var entries = record.InfoList ?? [];
        bool isWindowOpen = WindowCenter.Instance.IsOpen("CrossServerBossWin");
        if (entries.LastOrDefault(one => one.NPCID == bigBoxNpcId || one.NPCID == smallBoxNpcId) is { } box)
        {
            boxInfo.UpdateBoxRefreshTime((int)box.RefreshSecond);
            if (isWindowOpen) RequestBoxSurplusInfo();
        }
        if (entries.LastOrDefault(one => eliteMonsters.Contains((int)one.NPCID)) is not { } elite) return;
        eliteInfo.UpdateEliteRefreshTime((int)elite.RefreshSecond);
        if (isWindowOpen) RequestEliteSurplusInfo();
    }
}
