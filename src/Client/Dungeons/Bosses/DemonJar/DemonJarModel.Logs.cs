namespace Vexal.UI;

// Log of the fights that were started automatically, and the kill records of solo bosses.
public partial class DemonJarModel
{
    const int LogDays = 2;

    /// <summary>One demon jar fight that was started automatically.</summary>
    public struct AutoChallengeLog
    {
        public int bossId, rank;
        public DateTime time;
        public bool isDouble;

        internal readonly bool IsFresh => (TimeUtility.ServerNow - time).TotalDays <= LogDays;
        public static int SortPredicate(AutoChallengeLog a, AutoChallengeLog b) => a.time.CompareTo(b.time);
    }

    readonly List<AutoChallengeLog> autoChallengeLogs = [];

    static string LogKey => "DemonJarAutoChallengeLog_" + PlayerDatas.Instance.PlayerId;

    /// <summary>The oldest first.</summary>
    public List<AutoChallengeLog> GetAutoChallengeLogs() => [.. autoChallengeLogs];
    [PublicApi] public void UpdateAutoChallengeLogs() => autoChallengeLogs.Sort(AutoChallengeLog.SortPredicate);

    public void AddAutoChallengeLog(int bossId, bool isDouble, int rank)
    {
        autoChallengeLogs.Add(new() { bossId = bossId, time = TimeUtility.ServerNow, isDouble = isDouble, rank = rank });
        autoChallengeLogs.RemoveAll(static log => !log.IsFresh);
        LocalSave.SetStringArray(LogKey, [.. autoChallengeLogs.Select(static log => RecordReading.Write(log))]);
    }

    void ParseLocalSaveAutoChallengeLogs()
    {
        autoChallengeLogs.Clear();
        foreach (var text in LocalSave.GeStringArray(LogKey) ?? [])
            if (RecordReading.TryParse(text) is { } token && RecordReading.ReadLenient<AutoChallengeLog>(token) is { bossId: > 0, IsFresh: true } log)
                autoChallengeLogs.Add(log);
    }

    /// <summary>Called when a demon jar fight ends. A victory is logged if the fight was started automatically.</summary>
    public void OnFightEnded(DungeonResult result)
    {
        int startedBoss = autoChallengeBoss;
        autoChallengeBoss = 0;
        if (result.isPass != 1) return;
        if (startedBoss > 0 && startedBoss == GetBossIdByLine(result.lineID)) AddAutoChallengeLog(startedBoss, isDoubleAward, result.rank);
        demonJarSoulIncreaseDelta = result.rank == 1 || isDoubleAward ? 2 : 1;
    }

    /// <summary>An invented kill record for a boss that each hero fights alone.</summary>
    public readonly record struct FakeBossKillRecord(string playerName, DateTime killTime, long hurt)
    {
        public override string ToString() => Language.Get("FightTreasure_KillTime", killTime.ToString("HH:mm:ss"), playerName);
    }

    /// <summary>Solo bosses have no real kill records of other players. This makes up to five with random names, the newest first.</summary>
    public List<FakeBossKillRecord> GetFakeBossKillRecords(int bossId)
    {
        const int maxRecords = 5, job = 1;
        var records = new List<FakeBossKillRecord>();
        if (DemonJarConfig.Get(bossId) is not { } row) return records;
        var time = Clocks.Now;
        for (int i = 0; i < maxRecords; i++)
        {
            string name = RandomNameConfig.GetFirstName(job) + RandomNameConfig.GetSecondName(job);
            if (records.Exists(one => one.playerName == name)) continue;
            time = time.AddMinutes(-Chance.Int(3, 5));
            records.Add(new(name, time, Chance.Int(row.KillHurtMin, Math.Max(row.KillHurtMin + 1, row.KillHurtMax))));
        }
        return records;
    }
}
