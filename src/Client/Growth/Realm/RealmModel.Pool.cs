namespace Vexal.UI;

// The experience pool. It fills with time until the player takes the experience out.
public partial class RealmModel
{
    const long ExpPoint = 100_000_000;
    const int RatioUnit = 10_000;

    readonly Redpoint poolRedpoint = new(RealmPoint, 11402);

    /// <summary>Start time and content of the pool, as last sent by the server.</summary>
    public DateTime expStartTime { get; private set; }
    public long startExp { get; private set; }
    /// <summary>Additional rate from a buff in hundredths of a percent, and the buff's duration.</summary>
    public int buffAddRate { get; private set; }
    public int buffSeconds { get; private set; }
    public event Action? realmExpRefresh;

    public void ReceivePackage(HA327_tagMCRealmExpInfo record)
    {
        expStartTime = TimeUtility.GetTime(record.BeginTime);
        startExp = record.CurExpPoint * ExpPoint + record.CurExp;
        (buffAddRate, buffSeconds) = ((int)record.BuffAddRate, (int)record.BuffTime);
        Signals.RaiseEach(realmExpRefresh);
        CheckPool();
    }

    void ResetPool()
    {
        expStartTime = default;
        startExp = 0;
        buffAddRate = 0;
        buffSeconds = 0;
        TimeMgr.Instance.UnRegister(TimeMgr.SyntonyType.Realm);
        poolRedpoint.state = RedPointState.None;
    }

    /// <summary>Current content of the pool, and its capacity.</summary>
    public long PoolAmount =>
        CalculatePool(RealmConfig.Get(Hero.realmLevel), startExp, expStartTime, TimeUtility.ServerNow, buffAddRate, buffSeconds);
    public long PoolCapacity => RealmConfig.Get(Hero.realmLevel) is { } realm ? (long)realm.PoolExp * realm.PoolMinutes : 0;

    /// <summary>Calculates the pool's content. Shared by client and server.</summary>
    public static long CalculatePool(RealmConfig? realm, long startAmount, DateTime startTime, DateTime now, int rate, int seconds)
    {
        if (realm is null || startTime == default) return 0;
        long minutes = Math.Max(0, (long)(now - startTime).TotalMinutes), buffedMinutes = Math.Min(minutes, seconds / 60);
        long gathered = minutes * realm.PoolExp + buffedMinutes * realm.PoolExp * rate / RatioUnit;
        return Math.Clamp(startAmount + gathered, 0, (long)realm.PoolExp * realm.PoolMinutes);
    }

    /// <summary>Seconds until the pool is full. It is 0 if the pool is full or the realm has none.</summary>
    public long SecondsToFull
    {
        get
        {
            if (RealmConfig.Get(Hero.realmLevel) is not { PoolExp: > 0 } realm || expStartTime == default) return 0;
            long missing = PoolCapacity - PoolAmount, minutes = (missing + realm.PoolExp - 1) / realm.PoolExp;
            // The pool grows at full minutes since its start.
            long secondsOfMinute = Math.Max(0, (long)(TimeUtility.ServerNow - expStartTime).TotalSeconds) % 60;
            return missing <= 0 ? 0 : minutes * 60 - secondsOfMinute;
        }
    }

    /// <summary>Lights the red point when the pool is full, at most once a day and not inside dungeons.</summary>
    void CheckPool()
    {
        poolRedpoint.state = RedPointState.None;
        if (expStartTime == default || PoolCapacity == 0 || !FuncOpen.Instance.IsFuncOpen(Function)) return;
        if (SecondsToFull is > 0 and var wait) TimeMgr.Instance.Register(TimeMgr.SyntonyType.Realm, wait, CheckPool);
        else if (!DayRemind.Instance.GetDayRemind(DayRemind.DAILYREALMREDPOINT) && !MapUtility.IsDungeon(PlayerDatas.Instance.baseData.MapID))
            poolRedpoint.state = RedPointState.Simple;
    }

    /// <summary>Turns the red point off for today. Called when the player opens the window.</summary>
    public void DismissPoolReminder()
    {
        if (poolRedpoint.state == RedPointState.None) return;
        DayRemind.Instance.SetDayRemind(DayRemind.DAILYREALMREDPOINT, 1);
        poolRedpoint.state = RedPointState.None;
    }
}
