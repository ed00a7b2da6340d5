/// <summary>Countdowns in game time, one of each kind, that tell the seconds left to everybody who joined.</summary>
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
        /// <summary>Elapsed time of the next report.</summary>
        public float tick;
        public float duration, time;
        Action<float>? m_func;

        /// <summary>Writing adds a listener, once; a window that closes stays attached until the end.</summary>
        public Action<float>? func
        {
            get => m_func;
            set { if (m_func?.GetInvocationList().Contains(value) != true) m_func += value; }
        }

        /// <summary>True when the countdown has ended.</summary>
        internal bool Step(float passed)
        {
            time += passed;
            if (time >= tick)
            {
                tick = Math.Min(tick + 1, duration);
                // Through int, because rounding -0.05 up gives a -0 that would be shown as such.
                Signals.RaiseEach(m_func, (float)(int)MathF.Ceiling(duration - time));
            }
            return time >= duration;
        }
    }

    readonly List<CoolTimeData> coolTimeList = [];

    /// <param name="tick">Elapsed time of the first report; then one comes each second, and one at the end.</param>
    public void Begin(CoolTimeType type, float duration, Action<float>? func, float tick = 1)
    {
        Stop(type);
        coolTimeList.Add(new() { type = type, duration = duration, tick = tick, func = func });
    }

    public bool Get(CoolTimeType type, out CoolTimeData? data) => (data = coolTimeList.Find(one => one.type == type)) is not null;

    public void Stop(CoolTimeType type) => coolTimeList.RemoveAll(one => one.type == type);

    protected override void OnLateStep()
    {
        // A listener may stop or restart any countdown, this one too.
        for (int i = 0; i < coolTimeList.Count; i++)
        {
            var one = coolTimeList[i];
            bool ended = one.Step(Clocks.Step);
            int at = coolTimeList.IndexOf(one);
            if (at < 0) i--;
            else if (ended) { coolTimeList.RemoveAt(at); i = at - 1; }
            else i = at;
        }
    }
}
