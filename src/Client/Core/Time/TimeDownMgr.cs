/// <summary>Countdowns in game time, one for each type. All listeners of a type get the seconds that are left.</summary>
public class TimeDownMgr : SingletonMonobehaviour<TimeDownMgr>
{
    public enum CoolTimeType
    {
        Test, BagSort, DepotSort, DeadCD, DeadTiredCD, BossAutoReborn, DuplicatesReborn, SyncServerTime, HeavenBattleReaminTime,
        prepareBetRemainTime, firstBetRemainTime, secondBetRemainTime, thirdBetRemainTime, BattlePrepareTime,
        HappyFreeBestXB, HappyFreeRuneXB, HappyXBWarehouse, FlashRushToBuyAppointment, DungeonAssistCoolTime,
    }

    public class CoolTimeData
    {
        public CoolTimeType type;
        /// <summary>Elapsed time at which the next report is due.</summary>
        public float tick;
        public float duration, time;
        Action<float>? m_func;

        /// <summary>Assigning adds a listener, at most once. It can't be removed before the countdown ends.</summary>
        public Action<float>? func
        {
            get => m_func;
            set { if (m_func?.GetInvocationList().Contains(value) != true) m_func += value; }
        }

        /// <summary>Advances the countdown. Returns true when it has ended.</summary>
        internal bool Step(float passed)
        {
            time += passed;
            if (time >= tick)
            {
                tick = Math.Min(tick + 1, duration);
                // The cast to int avoids -0, which texts would show with its minus sign.
                Signals.RaiseEach(m_func, (float)(int)MathF.Ceiling(duration - time));
            }
            return time >= duration;
        }
    }

    readonly List<CoolTimeData> coolTimeList = [];

    /// <param name="tick">Elapsed time of the first report. More follow each second, and one at the end.</param>
    public void Begin(CoolTimeType type, float duration, Action<float>? func, float tick = 1)
    {
        Stop(type);
        coolTimeList.Add(new() { type = type, duration = duration, tick = tick, func = func });
    }

    public bool Get(CoolTimeType type, out CoolTimeData? data) => (data = coolTimeList.Find(one => one.type == type)) is not null;

    public void Stop(CoolTimeType type) => coolTimeList.RemoveAll(one => one.type == type);

    protected override void OnLateStep()
    {
        // Don't use foreach: a listener may stop or restart any countdown, even this one.
        for (int i = 0; i < coolTimeList.Count; i++)
        {
            var timeData = coolTimeList[i];
            bool ended = timeData.Step(Clocks.Step);
            int at = coolTimeList.IndexOf(timeData);
            if (at < 0) i--;
            else if (ended) { coolTimeList.RemoveAt(at); i = at - 1; }
            else i = at;
        }
    }
}
