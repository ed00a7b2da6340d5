namespace Vexal.UI;

/// <summary>
/// Red letters of a feast: the place gives one each evening, and whoever has done something that day gives one to everybody. Which letters
/// belong to which day the server tells.
/// </summary>
public class FestivalRedpackModel() : CampaignModel(Operation.FestivalRedpack, OpenServerActivityCenter.FestivalRedEnvelopeTab), ILuaOpenServerActivity
{
    internal const int Places = 1, Tasks = 2, Letters = 3;
    const int REDPOINTID = 20919;

    public readonly Redpoint systemRedpoint = new(REDPOINTID, 2091901), taskRedpoint = new(REDPOINTID, 2091902),
        receiveRedpoint = new(REDPOINTID, 2091903);
    /// <summary>Nobody has looked in today.</summary>
    public readonly Redpoint dailyRemindRedpoint = new(REDPOINTID, 2091910);

    ILookup<int, RedTasks> achievements = Array.Empty<RedTasks>().ToLookup(static _ => 0);
    int m_SelectDateIndex;

    public int grabRedpackTimes { get; private set; }
    public int grabTotalJade { get; private set; }
    public int selectType { get; private set; } = Places;
    public int jumpType { get; set; }
    public bool autoOpen { get; set; }
    /// <summary>Whose letters the page shows, counted from 0.</summary>
    public int selectDateIndex { get => m_SelectDateIndex; set => Signals.Change(ref m_SelectDateIndex, value, Updated); }

    public event Action? Updated;

    static RedEnvelopeModel Store => RedEnvelopeModel.Instance;
    internal static OperationFestivalRedpack? Feast => Campaigns.TryGetOperation<OperationFestivalRedpack>(Operation.FestivalRedpack, out var record) ? record : null;

    /// <summary>By the calendar: places give their letters by it.</summary>
    public int festivalDay => Feast is not { } feast ? 0 : IsOpen ? feast.GetCurrentDay() : feast.totalDays;
    /// <summary>By the feast's own days, which may begin in the morning: so are deeds counted.</summary>
    public int operationDay => Feast is not { } feast ? 0 : IsOpen ? feast.GetIndexOfTime() : feast.totalDays;

    public override bool priorityOpen => redpoint.state == RedPointState.Simple;
    public RedTasks[] displayAchievements => RedTasks.InOrder(achievements[operationDay + 1]);
    public IEnumerable<RedEnvelope> taskDisplayRedpacks => RedEnvelope.InOrder(Store.GetEnvelopes(RedPackConfig.FESTIVALTASKREDPACKTYPE));
    internal IEnumerable<RedEnvelope> Openable =>
        taskDisplayRedpacks.Where(one => one.state == RedEnvelope.Open && (one.IsMine || grabRedpackTimes > 0));

    public override void Init()
    {
        achievements = FestivalRedpackTaskConfig.GetValues()
            .ToLookup(static row => row.FeastDay, static row => new RedTasks(row.ID, row.achievements, row.typeName, row.Icon));
        base.Init();
        Store.EnvelopeUpdateEvent += UpdateRedpoint;
        var deeds = AchievementModel.Instance;
        deeds.achievementCompletedEvent += AchievementProgressUpdateEvent;
        deeds.achievementProgressUpdateEvent += AchievementProgressUpdateEvent;
    }

    void AchievementProgressUpdateEvent(int id) { if (achievements[operationDay + 1].Any(one => one.achieves.Contains(id))) UpdateRedpoint(); }

    public override void OnBeforePlayerDataInitialize() => grabRedpackTimes = grabTotalJade = 0;

    public void OnReceivePackage(HAB25_tagMCFeastRedPackInfo record)
    {
        (grabTotalJade, grabRedpackTimes) = ((int)record.MoneyNum, record.GrabCnt);
        UpdateRedpoint();
    }

    /// <summary>What the place gives on that day; one with fewer days goes on with its first.</summary>
    internal static RedPackConfig[] KindsOf(int day) => Feast is not { redpacks: { Count: > 0 } days } ? []
        : [.. days[day >= 0 && day < days.Count ? day : 0].redpacks.Select(RedPackConfig.Get).OfType<RedPackConfig>()];

    /// <summary>The letter itself, when it is there already. Those of other days look the same.</summary>
    internal RedEnvelope? LiveOf(RedPackConfig kind) => !KindsOf(festivalDay).Contains(kind) ? null
        : Store.GetEnvelopes(kind.RedEnvelopeType).FirstOrDefault(one => TimeUtility.GetTime(one.time) == kind.OpenTime);

    internal static bool IsSystemRedpackOverdue(RedPackConfig kind) => TimeUtility.ServerNow >= kind.EndTime;

    /// <summary>What waits first, then what is to come, then what is open, and what is over last.</summary>
    internal RedPackConfig[] InOrder(int day) => [.. from kind in KindsOf(day)
        let state = LiveOf(kind)?.state ?? RedEnvelope.Held
        orderby IsSystemRedpackOverdue(kind), state != RedEnvelope.Open, state, kind.OpenTime, kind.id
        select kind];

    public override void UpdateRedpoint()
    {
        static RedPointState If(bool so, RedPointState state) => so ? state : RedPointState.None;
        bool open = IsOpen;
        var before = receiveRedpoint.state;
        bool waits = KindsOf(festivalDay).Any(kind => !IsSystemRedpackOverdue(kind) && LiveOf(kind)?.state == RedEnvelope.Open);
        systemRedpoint.state = If(open && waits, RedPointState.GetReward);
        taskRedpoint.state = If(open && achievements[operationDay + 1].Any(static one => one.IsReady), RedPointState.Simple);
        receiveRedpoint.state = If(open && Openable.Any(), RedPointState.GetReward);
        dailyRemindRedpoint.state = If(open && !DayRemind.Instance.GetDayRemind(DayRemind.FESTIVALREDPACKREMIND), RedPointState.Simple);
        if (before == RedPointState.None && receiveRedpoint.state != before && !Openable.Any(static one => one.IsMine)) Store.PlayRedpackVoice();
        Signals.RaiseEach(Updated);
    }

    public bool ExistRewardableRedpack => systemRedpoint.state == RedPointState.GetReward || receiveRedpoint.state == RedPointState.GetReward;

    /// <summary>He has looked in.</summary>
    public void SetDayRemind()
    {
        DayRemind.Instance.SetDayRemind(DayRemind.FESTIVALREDPACKREMIND, 1);
        UpdateRedpoint();
    }

    public void SetSelectDefaultChildType()
    {
        SetSelectChildType(jumpType != 0 ? jumpType : systemRedpoint.state != RedPointState.None ? Places
            : receiveRedpoint.state != RedPointState.None ? Letters : taskRedpoint.state != RedPointState.None ? Tasks : Places);
        jumpType = 0;
    }

    public void SetSelectChildType(int type)
    {
        selectType = type;
        Signals.RaiseEach(Updated);
    }
}
