namespace Vexal.UI;

/// <summary>
/// Red packets in the first days of a server. Players who complete an achievement can give one to everybody. Each player can open a limited
/// number per day.
/// </summary>
public class OSRedEnvelopeModel() : EventTabModel(OpenServerActivityCenter.RedEnvelopeTab), ILuaOpenServerActivity
{
    internal const int TasksTab = 1, RedpacksTab = 2;
    const int OwnRedpoint = 20902;

    public readonly Redpoint m_RedAchieveRedpoint = new(OwnRedpoint, 2090201), m_OpenServerGetRedpin = new(OwnRedpoint, 2090202);

    [Tunable("OpenServerRedPacketCfg")] public int openDays { get; private set; }
    /// <summary>Additional red packets that a player can open each day.</summary>
    [Tunable("OpenServerRedPacketCfg", 5)] public int addCounts { get; private set; }

    RedPacketAchievements[] achievements = [];
    public int totalJadeGet { get; private set; }
    public int getEnvelopeTimes { get; private set; }
    public int selectType { get; private set; } = TasksTab;
    /// <summary>The tab to show when the window opens next, or 0 for the default.</summary>
    public int JumpType { get; set; }
    /// <summary>True to open the first red packet together with the window.</summary>
    public bool autoOpen { get; set; }

    /// <summary>Raised when a red packet, an achievement or the number of remaining openings has changed.</summary>
    public event Action? Updated;

    static RedEnvelopeModel RedEnvelopes => RedEnvelopeModel.Instance;

    public override bool IsOpen => TimeUtility.OpenDay < openDays && FuncOpen.Instance.IsFuncOpen(FuncIds.RedPackets);
    public override bool priorityOpen => m_RedAchieveRedpoint.state != RedPointState.None || m_OpenServerGetRedpin.state != RedPointState.None;
    internal bool IsLastDay => TimeUtility.OpenDay == openDays - 1;
    /// <summary>Midnight after the last day.</summary>
    public DateTime overTime => TimeUtility.ServerNow.Date.AddDays(openDays - TimeUtility.OpenDay);

    public RedPacketAchievements[] m_OSRedAchieves => RedPacketAchievements.Sort(achievements);
    public IEnumerable<RedEnvelope> m_OSRedEnvelopes => RedEnvelope.Sort(RedEnvelopes.GetEnvelopes(RedPackConfig.OSRedEnvelopeType));
    /// <summary>Red packets that the hero can open now. His own don't count towards the daily limit.</summary>
    internal IEnumerable<RedEnvelope> Openable =>
        m_OSRedEnvelopes.Where(static one => one is { state: RedEnvelope.Open, IsWithinDailyLimit: true });
    public bool CanGetEnvelope => IsOpen && Openable.Any();

    public override void Init()
    {
        TunableReader.Fill(this);
        achievements = [.. OSRedAchieveConfig.GetValues()
            .Select(static row => new RedPacketAchievements(row.id, row.Achieves, row.typeName, row.Icon, row.func))];
        base.Init();
        RedEnvelopes.EnvelopeUpdateEvent += UpdateRedpoint;
        var achievementModel = AchievementModel.Instance;
        achievementModel.achievementCompletedEvent += AchievementProgressUpdateEvent;
        achievementModel.achievementProgressUpdateEvent += AchievementProgressUpdateEvent;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunction;
        TimeUtility.OnServerOpenDayRefresh += OnStateChanged;
    }

    void AchievementProgressUpdateEvent(int id) { if (Array.Exists(achievements, one => one.achieves.Contains(id))) UpdateRedpoint(); }
    void OnFunction(int function) { if (function == FuncIds.RedPackets || OSRedAchieveConfig.GetValues().Exists(row => row.func == function)) OnStateChanged(); }

    public void UpdateOSRedEnvelope(HAB24_tagMCOpenServerRedPacketInfo record)
    {
        (totalJadeGet, getEnvelopeTimes) = ((int)record.MoneyNum, record.GrabCnt);
        UpdateRedpoint();
    }

    public override void UpdateRedpoint()
    {
        var before = m_OpenServerGetRedpin.state;
        m_RedAchieveRedpoint.IsOn = IsOpen && achievements.Any(static one => one.IsUnlocked && one.IsReady);
        m_OpenServerGetRedpin.state = CanGetEnvelope ? RedPointState.GetReward : RedPointState.None;
        if (before == RedPointState.None && m_OpenServerGetRedpin.state != before && !Openable.Any(static one => one.IsMine))
            RedEnvelopes.PlayRedpackVoice();
        Signals.RaiseEach(Updated);
    }

    public void SetSelectDefaultChildType()
    {
        SetSelectChildType(JumpType != 0 ? JumpType : m_RedAchieveRedpoint.state != RedPointState.None ? TasksTab : RedpacksTab);
        JumpType = 0;
    }

    public void SetSelectChildType(int type)
    {
        selectType = type;
        Signals.RaiseEach(Updated);
    }

    /// <summary>Opens a confirmation before the hero gives the red packet of this achievement.</summary>
    public static void RequestSendAchieveEnvelope(int achievementId)
    {
        if (WindowCenter.Instance.IsOpen<OSRedEnvelopeSendWin>()) return;
        OSRedEnvelopeSendWin.achievementId = achievementId;
        WindowCenter.Instance.Open<OSRedEnvelopeSendWin>();
    }
}

/// <summary>Jump to a tab of the red packets in the first days.</summary>
[Jumps(JumpUIType.OpenServerActivityFunc2_1, JumpUIType.OpenServerActivityFunc2_2)]
sealed class RedPacketJump : JumpRule
{
    public override void Prepare(Jump jump) => OSRedEnvelopeModel.Instance.JumpType = jump.RequiredArgument + 1;
}
