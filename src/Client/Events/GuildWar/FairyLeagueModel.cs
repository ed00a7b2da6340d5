namespace Vexal.UI;

/// <summary>
/// The guild league. Twice a week guilds fight for crystals on a battlefield, in two rounds. The server draws the matches and sends the state of
/// a battle; the schedule comes from the tables. Guilds are called Fairy or Family in many names.
/// </summary>
public partial class FairyLeagueModel() : EventTabModel(FairyLeagueModel.Order)
{
    public const int FAIRY_LEAGUE_DUNGEON = MapIds.GuildWar, FAIRY_LEAGUE_BATTLE = 68;
    const int Order = 12, GuildTab = 107, LeagueTab = 10704;

    readonly Redpoint m_LeagueRedpoint = new(GuildTab, LeagueTab);
    public Redpoint m_JoinFairyLeagueRedpoint { get; } = new(LeagueTab, 1070401);

    FairyLeagueRules? rules;
    FairyLeagueStage cacheLeagueStage;
    bool serverInited;

    public FairyLeagueRules Rules => rules ??= new(FuncConfigConfig.Get, FairyLeagueRankAwardConfig.GetValues());

    /// <summary>Raised when the schedule or the stage may have changed.</summary>
    public event Action? OnRefreshFairyLeagueEvent;

    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static bool IsFunctionOpen => FuncOpen.Instance.IsFuncOpen(FuncIds.GuildWar);

    public override void Init()
    {
        base.Init();
        DTCA003_tagUniversalGameRecInfo.onGetUniversalGameInfo += OnGetUniversalGameInfo;
        TimeUtility.OnServerOpenDayRefresh += Begin;
        TimeUtility.OnServerOpenDayRefresh += OnStateChanged;
        TimeMgr.Instance.OnDayEvent += RaiseRefresh;
        TimeMgr.Instance.OnMinuteEvent += OnMinute;
        PlayerDatas.Instance.playerDataRefreshEvent += OnDataRefresh;
        Guild.OnRefreshFairyInfo += UpdateJoinRedpoint;
        StageLoad.Instance.onStageLoadFinish += OnStageLoadFinish;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChange;
    }

    public override void OnBeforePlayerDataInitialize()
    {
        serverInited = false;
        ClearFairyWarHelp();
        frontFairyList.Clear();
        (fairyLeagueFairyId, afterGroupWorldLevel) = (0, 0);
    }

    public override void OnPlayerLoginOk()
    {
        Begin();
        base.OnPlayerLoginOk();
        serverInited = true;
    }

    void RaiseRefresh() => Signals.RaiseEach(OnRefreshFairyLeagueEvent);

    /// <summary>Called at login and whenever the server's age changes.</summary>
    void Begin()
    {
        SetMixedWeeks();
        RaiseRefresh();
        cacheLeagueStage = fairyLeagueStage;
        CheckFairyLeagueData();
        UpdateJoinRedpoint();
    }

    void OnMinute()
    {
        if (!serverInited || StageLoad.Instance.currentStage is not DungeonStage || fairyLeagueStage == cacheLeagueStage) return;
        cacheLeagueStage = fairyLeagueStage;
        if (cacheLeagueStage != FairyLeagueStage.Prepare) CheckFairyLeagueData();
        RaiseRefresh();
        OnStateChanged();
    }

    void OnDataRefresh(PlayerDataType type) { if (type is PlayerDataType.MapID or PlayerDataType.Family) UpdateJoinRedpoint(); }
    void OnStageLoadFinish() { if (StageLoad.Instance.currentStage is DungeonStage && Hero.MapID == FAIRY_LEAGUE_DUNGEON) UpdateJoinRedpoint(); }

    void OnFuncStateChange(int function) { if (function == FuncIds.FirstGuildWar) OnStateChanged(); }

    /// <summary>Announces the first league battle in the window for events of new servers.</summary>
    public override bool IsOpen => FuncOpen.Instance.IsFuncOpen(FuncIds.FirstGuildWar) && !IsAfterFirstLeague();
    public override bool priorityOpen => false;
    public override TabLabel? TimeLabel => GetBeforeFirstLeagueTime() is > 0 and var seconds
        ? new(Language.Get("OperationAdvanceOpen", TimeUtility.SecondsToConsumeRebate(seconds)), TextColType.White) : null;
    protected override RedPointState OpenRedPointState =>
        DayRemind.Instance.GetDayRemind(DayRemind.LEAGUE_NOTICE_REDPOINT) ? RedPointState.None : RedPointState.Simple;

    public void SetViewLeagueNotice()
    {
        if (redpoint.state != RedPointState.Simple) return;
        DayRemind.Instance.SetDayRemind(DayRemind.LEAGUE_NOTICE_REDPOINT, 1);
        UpdateRedpoint();
    }

    public int GetCrystalIndex(int npcId) => Rules.GetCrystalIndex(npcId, (int)Hero.faction);
    public List<Vector2> crystalPosList => Rules.crystalPosList;

    /// <summary>The buff of pickups at a level. Higher levels than the table has give the highest one.</summary>
    public static SkillConfig? GetRandomAttrBuff(int level) => GetBuffAtLevel(FairyLeagueRules.PickupSkill, level);
    internal static SkillConfig? GetBuffAtLevel(int first, int level) =>
        SkillConfig.Get(first) is { } row ? SkillConfig.Get(first + Math.Clamp(level, 1, Math.Max(1, row.SkillMaxLV)) - 1) : null;
}
