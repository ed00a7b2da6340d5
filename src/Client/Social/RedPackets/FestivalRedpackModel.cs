namespace Vexal.UI;

/// <summary>
/// Red packets of a festival. The system gives some at fixed times. Players who complete an achievement of the day can give one to everybody. The
/// server sends which red packets belong to which day.
/// </summary>
public class FestivalRedpackModel() : CampaignModel(Operation.FestivalRedpack, OpenServerActivityCenter.FestivalRedEnvelopeTab),
    ILuaOpenServerActivity
{
    internal const int SystemTab = 1, TasksTab = 2, RedpacksTab = 3;
    const int REDPOINTID = 20919;

    public readonly Redpoint systemRedpoint = new(REDPOINTID, 2091901), taskRedpoint = new(REDPOINTID, 2091902),
        receiveRedpoint = new(REDPOINTID, 2091903);
    /// <summary>Lit until the player has opened the page today.</summary>
    public readonly Redpoint dailyRemindRedpoint = new(REDPOINTID, 2091910);

    ILookup<int, RedPacketAchievements> achievements = Array.Empty<RedPacketAchievements>().ToLookup(static _ => 0);
    int m_SelectDateIndex;

    public int grabRedpackTimes { get; private set; }
    public int grabTotalJade { get; private set; }
    public int selectType { get; private set; } = SystemTab;
    public int jumpType { get; set; }
    public bool autoOpen { get; set; }
    /// <summary>The day whose red packets the page shows, counted from 0.</summary>
    public int selectDateIndex { get => m_SelectDateIndex; set => Signals.Change(ref m_SelectDateIndex, value, Updated); }

    public event Action? Updated;

    static RedEnvelopeModel RedEnvelopes => RedEnvelopeModel.Instance;
    internal static OperationFestivalRedpack? Festival =>
        Campaigns.TryGetOperation<OperationFestivalRedpack>(Operation.FestivalRedpack, out var record) ? record : null;

    /// <summary>The day of the festival by calendar date, which decides about red packets of the system.</summary>
    public int festivalDay => Festival is not { } festival ? 0 : IsOpen ? festival.GetCurrentDay() : festival.totalDays;
    /// <summary>The day of the festival by its own reset time, which may be in the morning. Achievements are counted by it.</summary>
    public int operationDay => Festival is not { } festival ? 0 : IsOpen ? festival.GetIndexOfTime() : festival.totalDays;

    public override bool priorityOpen => redpoint.state == RedPointState.Simple;
    public RedPacketAchievements[] displayAchievements => RedPacketAchievements.Sort(achievements[operationDay + 1]);
    public IEnumerable<RedEnvelope> taskDisplayRedpacks => RedEnvelope.Sort(RedEnvelopes.GetEnvelopes(RedPackConfig.FESTIVALTASKREDPACKTYPE));
    internal IEnumerable<RedEnvelope> Openable =>
        taskDisplayRedpacks.Where(static one => one is { state: RedEnvelope.Open, IsWithinDailyLimit: true });

    public override void Init()
    {
        achievements = FestivalRedpackTaskConfig.GetValues()
            .ToLookup(static row => row.FeastDay, static row => new RedPacketAchievements(row.ID, row.achievements, row.typeName, row.Icon));
        base.Init();
        RedEnvelopes.EnvelopeUpdateEvent += UpdateRedpoint;
        var achievementModel = AchievementModel.Instance;
        achievementModel.achievementCompletedEvent += AchievementProgressUpdateEvent;
        achievementModel.achievementProgressUpdateEvent += AchievementProgressUpdateEvent;
    }

    void AchievementProgressUpdateEvent(int id) { if (achievements[operationDay + 1].Any(one => one.achieves.Contains(id))) UpdateRedpoint(); }

    public override void OnBeforePlayerDataInitialize() => grabRedpackTimes = grabTotalJade = 0;

    public void OnReceivePackage(HAB25_tagMCFeastRedPackInfo record)
    {
        (grabTotalJade, grabRedpackTimes) = ((int)record.MoneyNum, record.GrabCnt);
        UpdateRedpoint();
    }

    /// <summary>Red packets of the system on that day. If the list has fewer days, the first day is used.</summary>
    internal static RedPackConfig[] GetSystemRedpacks(int day) => Festival is not { redpacks: { Count: > 0 } days } ? []
        : [.. days[day >= 0 && day < days.Count ? day : 0].redpacks.Select(RedPackConfig.Get).OfType<RedPackConfig>()];

    /// <summary>
    /// The red packet of this kind if the server has already given it, otherwise null. Other days can have the same kinds, so they are excluded.
    /// </summary>
    internal RedEnvelope? FindGiven(RedPackConfig kind) => !GetSystemRedpacks(festivalDay).Contains(kind) ? null
        : RedEnvelopes.GetEnvelopes(kind.RedEnvelopeType).FirstOrDefault(one => TimeUtility.GetTime(one.time) == kind.OpenTime);

    internal static bool IsSystemRedpackOverdue(RedPackConfig kind) => TimeUtility.ServerNow >= kind.EndTime;

    /// <summary>Order: red packets that can be opened, then those still to come, then opened ones, then expired ones.</summary>
    internal RedPackConfig[] GetSorted(int day) => [.. from kind in GetSystemRedpacks(day)
        let state = FindGiven(kind)?.state ?? RedEnvelope.NotGiven
        orderby IsSystemRedpackOverdue(kind), state != RedEnvelope.Open, state, kind.OpenTime, kind.id
        select kind];

    public override void UpdateRedpoint()
    {
        static RedPointState StateIf(bool condition, RedPointState state) => condition ? state : RedPointState.None;
        bool open = IsOpen;
        var before = receiveRedpoint.state;
        bool canOpenAny = GetSystemRedpacks(festivalDay).Any(kind => !IsSystemRedpackOverdue(kind) && FindGiven(kind)?.state == RedEnvelope.Open);
        systemRedpoint.state = StateIf(open && canOpenAny, RedPointState.GetReward);
        taskRedpoint.state = StateIf(open && achievements[operationDay + 1].Any(static one => one.IsReady), RedPointState.Simple);
        receiveRedpoint.state = StateIf(open && Openable.Any(), RedPointState.GetReward);
        dailyRemindRedpoint.state = StateIf(open && !DayRemind.Instance.GetDayRemind(DayRemind.FESTIVALREDPACKREMIND), RedPointState.Simple);
        if (before == RedPointState.None && receiveRedpoint.state != before && !Openable.Any(static one => one.IsMine))
            RedEnvelopes.PlayRedpackVoice();
        Signals.RaiseEach(Updated);
    }

    public bool ExistRewardableRedpack => systemRedpoint.state == RedPointState.GetReward || receiveRedpoint.state == RedPointState.GetReward;

    /// <summary>Called when the player has opened the page.</summary>
    public void SetDayRemind()
    {
        DayRemind.Instance.SetDayRemind(DayRemind.FESTIVALREDPACKREMIND, 1);
        UpdateRedpoint();
    }

    public void SetSelectDefaultChildType()
    {
        SetSelectChildType(jumpType != 0 ? jumpType : systemRedpoint.state != RedPointState.None ? SystemTab
            : receiveRedpoint.state != RedPointState.None ? RedpacksTab : taskRedpoint.state != RedPointState.None ? TasksTab : SystemTab);
        jumpType = 0;
    }

    public void SetSelectChildType(int type)
    {
        selectType = type;
        Signals.RaiseEach(Updated);
    }
}
