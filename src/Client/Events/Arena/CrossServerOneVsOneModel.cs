namespace Vexal.UI;

/// <summary>Cross-server arena: search for an opponent, results, and daily rewards.</summary>
public partial class CrossServerOneVsOneModel : Model, IBeforePlayerDataInitialize, IAfterPlayerDataInitialize, ISwitchAccount, IPlayerLoginOk
{
    public const int CrossServerDataMapId = MapIds.Duel;

    DuelRules? rules;
    bool isListening, isListeningToStageLoads;

    public DuelRules Rules => rules ??= new(FuncConfigConfig.Get);
    public int freeMaxMatchNum => Rules.FreeMatches;
    public int buyMaxMatchNum => Rules.BuyableMatches;
    public int afterOpenDayOpenCross => Rules.FirstServerDay;

    static CrossServerOneVsOnePKSeason Season => CrossServerOneVsOnePKSeason.Instance;
    static CrossServerOneVsOnePlayerInfo OwnInfo => CrossServerOneVsOnePlayerInfo.Instance;
    static CrossServerOneVsOneRewardModel Rewards => CrossServerOneVsOneRewardModel.Instance;

    /// <summary>True while the server searches for an opponent. Setting it always raises the event, even if the value stays the same.</summary>
    public bool IsMatching
    {
        get;
        set
        {
            // The start time is set here, because a search can also start while no window is open.
            if (field = value) matchStartTime = Clocks.ExactReal;
            Signals.RaiseEach(UpdateMatchStateEvent);
        }
    }

    /// <summary>True after the player has asked for an opponent. Match records that arrive after he has cancelled the search are ignored.</summary>
    internal bool IsSearchRequested { get; private set; }

    /// <summary>True for a second after a press on the match button, so that it can't be pressed twice.</summary>
    public bool isClickCoolTime { get; set; }
    /// <summary>By <see cref="Clocks.ExactReal"/>.</summary>
    public double matchStartTime { get; set; }

    public event Action? UpdateMatchStateEvent, UpdatePkResultEvent;

    public override void Init()
    {
        IsMatching = false;
        GameNetSystem.logOutEvent += StopSearch;
        CreateDayAwards();
        SetHonorRedpoint();
    }

    public override void UnInit() => GameNetSystem.logOutEvent -= StopSearch;

    /// <summary>After a reconnect the search goes on. After a logout it doesn't: the player no longer expects to be called to a duel.</summary>
    void StopSearch() => IsMatching = IsSearchRequested = false;

    public void OnBeforePlayerDataInitialize()
    {
        SetListening(false);
        Season.InitData();
        OwnInfo.InitData();
        pkResultInfo = new();
        oneVsOneHistoryDict.Clear();
    }

    public void OnAfterPlayerDataInitialize() => GetLocalSaveData();
    public void OnSwitchAccount() => (IsMatching, recordDataMapId) = (false, 0);

    public void OnPlayerLoginOk()
    {
        SetListening(true);
        // This event stays subscribed during a new login, because returning from the cross-server logs the hero in again and loads a map.
        if (!isListeningToStageLoads) StageLoad.Instance.onStageLoadFinish += OnLoadMapFinish;
        isListeningToStageLoads = true;
        UpdateServerOpenDay();
        UpdateDayAwardState();
        // After a reconnect the server no longer searches for an opponent, so the request is sent again. If it has found one meanwhile, the hero is on
        // his way to the duel.
        if (IsMatching && GameNetSystem.Instance.crossServerData.crossState == GameNetSystem.CrossServerState.Yes) IsMatching = false;
        else if (IsMatching && Season.InOpenTime()) SendCrossMatch(1);
        UpdateCrossMatchRedpoint();
        UpdateCanBuyRedpoint();
    }

    void SetListening(bool on)
    {
        if (isListening == on) return;
        isListening = on;
        var (store, dungeons) = (PlayerDatas.Instance.StoreModel, DungeonModel.Instance);
        if (on)
        {
            store.RefreshBuyShopLimitEvent += UpdateCanBuyRedpoint;
            TimeUtility.OnServerOpenDayRefresh += UpdateServerOpenDay;
            PlayerDatas.Instance.playerDataRefreshEvent += UpdatePlayerData;
            Season.updateSelfSeasonEvent += UpdateSeason;
            TimeMgr.Instance.OnMinuteEvent += UpdateMinute;
            Rewards.CrossRealmPKAwardStateUpdate += UpdateDayAwardState;
            OwnInfo.UpdatePlayerInfoEvent += UpdatePlayerInfo;
            dungeons.updateMissionEvent += UpdateFBHelp;
            return;
        }
        store.RefreshBuyShopLimitEvent -= UpdateCanBuyRedpoint;
        TimeUtility.OnServerOpenDayRefresh -= UpdateServerOpenDay;
        PlayerDatas.Instance.playerDataRefreshEvent -= UpdatePlayerData;
        Season.updateSelfSeasonEvent -= UpdateSeason;
        TimeMgr.Instance.OnMinuteEvent -= UpdateMinute;
        Rewards.CrossRealmPKAwardStateUpdate -= UpdateDayAwardState;
        OwnInfo.UpdatePlayerInfoEvent -= UpdatePlayerInfo;
        dungeons.updateMissionEvent -= UpdateFBHelp;
    }

    void UpdatePlayerInfo()
    {
        UpdateCrossMatchRedpoint();
        UpdateDayAwardState();
    }

    void UpdateSeason()
    {
        UpdateCrossMatchRedpoint();
        UpdateCanBuyRedpoint();
    }

    void UpdatePlayerData(PlayerDataType type) { if (type == PlayerDataType.CDBPlayerRefresh_Honor) UpdateCanBuyRedpoint(); }

    void UpdateMinute()
    {
        UpdateCrossMatchRedpoint();
        if (IsMatching && !Season.isSatisfyMatch) SendCrossMatch(0);
    }

    /// <param name="type">1 starts the search for an opponent, 0 cancels it.</param>
    public void SendCrossMatch(int type)
    {
        if (type == 1 && TryGetMatchTip())
        {
            // After a reconnect the server no longer searches, and the request isn't repeated: the flag must not stay set.
            if (IsMatching) IsMatching = false;
            return;
        }
        IsSearchRequested = type == 1;
        GameNetSystem.Instance.SendInfo(new CC101_tagCMCrossRealmPKMatch { Type = (byte)type });
        // Remembers the hero's attack mode, which is restored after the duel.
        CrossServerOneVsOneRewardModel.PkType = BuffModel.Instance.PkType;
        if (type == 0) IsMatching = false;
    }

    /// <summary>Returns true if the hero can't search for an opponent now, and shows the player the reason.</summary>
    public bool TryGetMatchTip()
    {
        var teams = TeamModel.Instance;
        var reasonKey = CrossServerUtility.IsCrossServer() ? "Duel_OtherServer"
            : MapConfig.Get(PlayerDatas.Instance.baseData.MapID) is { MapFBType: not 0 } ? "CrossMatching4"
            : PlayerDeadModel.Instance.playerIsDie ? "CrossMatching5"
            : teams.isMatching ? "CrossMatching6"
            : teams.teamPrepare is { isPreparing: true } ? "CrossMatching7"
            : OwnInfo.GetDayRemainNum() < 1 ? "CrossMatching16" : null;
        if (reasonKey is not null) SysNotifyMgr.Instance.ShowTip(reasonKey);
        return reasonKey is not null;
    }

    /// <summary>Returns true if the player may buy another match today. Otherwise it shows him the reason.</summary>
    public bool TryGetBuyMatchTimes(string key)
    {
        var reasonKey = !Season.isSatisfyMatch ? key : OwnInfo.GetDayRemainNum() >= freeMaxMatchNum ? "CrossMatching13" : null;
        if (reasonKey is not null) SysNotifyMgr.Instance.ShowTip(reasonKey);
        return reasonKey is null;
    }

    public void SendBuyMatchCount() => GameNetSystem.Instance.SendInfo(new CC102_tagCMCrossRealmPKBuy());
}
