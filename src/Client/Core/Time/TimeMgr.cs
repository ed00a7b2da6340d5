/// <summary>Events at full minutes, hours and days of the server's clock, global timers, and repeated calls for components.</summary>
public class TimeMgr : SingletonMonobehaviour<TimeMgr>
{
    public enum SyntonyType
    {
        PrayerRedpoint, BossShow, BossShowName, BossShowDialogue, BossShowSound, FairyLeaugeStage, VipExperirnceOverdue, HeavenBattleState,
        Realm, RealmSit, GuardHurtEffect, GetFairyInfo, Audio, OSRedEnvelope, AutoPlayVoice,
    }

    /// <summary>A global timer that ends at a time of the server's clock.</summary>
    public struct Syntony
    {
        public SyntonyType type;
        public DateTime endTime { get; set; }
        public Action? callback;

        public void SetTime(float totalTime, Action? func)
        {
            endTime = TimeUtility.ServerNow.AddWholeMilliseconds(totalTime);
            callback = func;
            DebugEx.LogFormat("{0}{1}", type, endTime);
        }
    }

    readonly Dictionary<Component, TimeItem> timeItems = [];
    readonly List<TimeItem> timeItemList = [];
    int hourBuff = -1, minuteBuff = -1, dayBuff = -1;
    readonly List<Syntony> syntonyList = [];

    public event Action? OnDayEvent, OnHourEvent, OnMinuteEvent;
    public event Action<SyntonyType>? OnSyntonyEvent;

    /// <summary>Calls back every <paramref name="t"/> seconds of game time. Each component can have one such call.</summary>
    /// <param name="loopCnt">Number of calls; 0 repeats until the component is unregistered.</param>
    public void Register(Component? comp, Action<Component> func, float t, int loopCnt = 0)
    {
        if (comp.IfAlive() is { } live) timeItems.TryAdd(live, new(t, live, loopCnt, func));
    }

    [PublicApi] public void SetInterval(Component? comp, float t)
    {
        if (comp is not null && timeItems.TryGetValue(comp, out var item)) item.time = t;
    }

    public void UnRegister(Component? comp)
    {
        if (comp is not null) timeItems.Remove(comp);
    }

    /// <summary>Starts the timer, or restarts it if it is running.</summary>
    public void Register(SyntonyType type, float totalTime, Action? func = null)
    {
        bool pending = ContainsSyntony(type, out int index);
        var syntony = pending ? syntonyList[index] : new Syntony { type = type };
        syntony.SetTime(totalTime, func);
        if (pending) syntonyList[index] = syntony; else syntonyList.Add(syntony);
    }

    public bool ContainsSyntony(SyntonyType type, out int index)
    {
        int found = syntonyList.FindIndex(one => one.type == type);
        index = Math.Max(0, found);
        return found >= 0;
    }

    public void UnRegister(SyntonyType type)
    {
        if (ContainsSyntony(type, out int index)) syntonyList.RemoveAt(index);
    }

    protected override void OnLateStep()
    {
        var now = TimeUtility.ServerNow;
        Signals.Change(ref dayBuff, now.Day, OnDayEvent);
        Signals.Change(ref hourBuff, now.Hour, OnHourEvent);
        Signals.Change(ref minuteBuff, now.Minute, OnMinuteEvent);
        FireDueTimers();
        UpdateComponentCalls();
    }

    /// <summary>The index is limited after each callback, because callbacks may stop other timers.</summary>
    void FireDueTimers()
    {
        for (int i = 0; i < syntonyList.Count; i++)
        {
            var ended = syntonyList[i];
            if (TimeUtility.ServerNow <= ended.endTime) continue;
            syntonyList.RemoveAt(i--);
            Signals.RaiseEach(ended.callback);
            Signals.RaiseEach(OnSyntonyEvent, ended.type);
            i = Math.Min(i, syntonyList.Count - 1);
        }
    }

    void UpdateComponentCalls()
    {
        if (timeItems.Count == 0) return;
        timeItemList.Clear();
        foreach (var (comp, item) in timeItems)
            if (comp.IsDestroyed) timeItems.Remove(comp); else timeItemList.Add(item);
        foreach (var item in timeItemList) item.Step(Clocks.Step);
    }
}

/// <summary>The repeated call of one component.</summary>
public class TimeItem(float time, Component comp, int loopCnt, Action<Component> func)
{
    public float time = time;
    readonly Action<Component> func = func;
    readonly Component m_Comp = comp;
    readonly int loopCnt = loopCnt;
    int m_NowCnt;
    float m_NowTime;

    /// <summary>Time beyond the interval is dropped, so a long frame causes only one call.</summary>
    internal void Step(float passed)
    {
        m_NowTime += passed;
        if (m_NowTime < time) return;
        m_NowTime = 0;
        if (loopCnt != 0 && ++m_NowCnt >= loopCnt)
        {
            m_NowCnt = 0;
            TimeMgr.Instance.UnRegister(m_Comp);
        }
        Signals.RaiseEach(func, m_Comp);
    }
}
