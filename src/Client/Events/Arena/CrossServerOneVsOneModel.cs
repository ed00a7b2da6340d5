namespace Vexal.UI;

/// <summary>The hero's way to duels on the cross-server: the search for an opponent, what came of it, and what the day brings for it.</summary>
public partial class CrossServerOneVsOneModel : Model, IBeforePlayerDataInitialize, IAfterPlayerDataInitialize, ISwitchAccount, IPlayerLoginOk
{
    public const int CrossServerDataMapId = MapIds.Duel;

    DuelRules? rules;
    bool listens, hearsOfMaps;

    public DuelRules Rules => rules ??= new(FuncConfigConfig.Get);
    public int freeMaxMatchNum => Rules.Free;
    public int buyMaxMatchNum => Rules.Buyable;
    public int afterOpenDayOpenCross => Rules.Opens;

    static CrossServerOneVsOnePKSeason Season => CrossServerOneVsOnePKSeason.Instance;
    static CrossServerOneVsOnePlayerInfo Own => CrossServerOneVsOnePlayerInfo.Instance;
    static CrossServerOneVsOneRewardModel Rewards => CrossServerOneVsOneRewardModel.Instance;

    /// <summary>The server looks for an opponent. Whoever sets it is heard, also when it stays as it was.</summary>
    public bool IsMatching
    {
        get;
        set
        {
            // The search may begin, and begin anew, while no window looks.
            if (field = value) matchStartTime = Clocks.Device;
            Signals.RaiseEach(UpdateMatchStateEvent);
        }
    }

    /// <summary>He has asked for an opponent. What comes after he has given up is not for him any more: the server doesn't expect him.</summary>
    internal bool Looks { get; private set; }

    /// <summary>A press on the button rests for a second.</summary>
    public bool isClickCoolTime { get; set; }
    public DateTime matchStartTime { get; set; }

    public event Action? UpdateMatchStateEvent, UpdatePkResultEvent;

    public override void Init()
    {
        IsMatching = false;
        MakeAwards();
        SetHonorRedpoint();
    }

    public void OnBeforePlayerDataInitialize()
    {
        Listen(false);
        Season.InitData();
        Own.InitData();
        pkResultInfo = new();
        oneVsOneHistoryDict.Clear();
    }

    public void OnAfterPlayerDataInitialize() => GetLocalSaveData();
    public void OnSwitchAccount() => (IsMatching, recordDataMapId) = (false, 0);

    public void OnPlayerLoginOk()
    {
        Listen(true);
        // Whoever comes home from the other server logs in anew on the way: this one must not be missed.
        if (!hearsOfMaps) StageLoad.Instance.onStageLoadFinish += OnLoadMapFinish;
        hearsOfMaps = true;
        UpdateServerOpenDay();
        UpdateDayAwardState();
        // The line was gone: the server has forgotten that he waits.
        if (IsMatching && Season.InOpenTime()) SendCrossMatch(1);
        UpdateCrossMatchRedpoint();
        UpdateCanBuyRedpoint();
    }

    void Listen(bool on)
    {
        if (listens == on) return;
        listens = on;
        var (store, dungeons) = (PlayerDatas.Instance.StoreModel, DungeonModel.Instance);
        if (on)
        {
            store.RefreshBuyShopLimitEvent += UpdateCanBuyRedpoint;
            TimeUtility.OnServerOpenDayRefresh += UpdateServerOpenDay;
            PlayerDatas.Instance.playerDataRefreshEvent += UpdatePlayerData;
            Season.updateSelfSeasonEvent += UpdateSeason;
            TimeMgr.Instance.OnMinuteEvent += UpdateMinute;
            Rewards.CrossRealmPKAwardStateUpdate += UpdateDayAwardState;
            Own.UpdatePlayerInfoEvent += UpdatePlayerInfo;
            dungeons.updateMissionEvent += UpdateFBHelp;
            return;
        }
        store.RefreshBuyShopLimitEvent -= UpdateCanBuyRedpoint;
        TimeUtility.OnServerOpenDayRefresh -= UpdateServerOpenDay;
        PlayerDatas.Instance.playerDataRefreshEvent -= UpdatePlayerData;
        Season.updateSelfSeasonEvent -= UpdateSeason;
        TimeMgr.Instance.OnMinuteEvent -= UpdateMinute;
        Rewards.CrossRealmPKAwardStateUpdate -= UpdateDayAwardState;
        Own.UpdatePlayerInfoEvent -= UpdatePlayerInfo;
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

    /// <param name="type">1 looks for an opponent, 0 looks no more.</param>
    public void SendCrossMatch(int type)
    {
        if (type == 1 && TryGetMatchTip())
        {
            // After a broken line the server doesn't look any more, and now it isn't asked to.
            if (IsMatching) IsMatching = false;
            return;
        }
        Looks = type == 1;
        GameNetSystem.Instance.SendInfo(new CC101_tagCMCrossRealmPKMatch { Type = (byte)type });
        // After the duel he is as peaceful as before.
        CrossServerOneVsOneRewardModel.PkType = BuffModel.Instance.PkType;
        if (type == 0) IsMatching = false;
    }

    /// <summary>He can't be looked for now, and the player has read why.</summary>
    public bool TryGetMatchTip()
    {
        var teams = TeamModel.Instance;
        var why = CrossServerUtility.IsCrossServer() ? "CrossMatching3"
            : MapConfig.Get(PlayerDatas.Instance.baseData.MapID) is { MapFBType: not 0 } ? "CrossMatching4"
            : PlayerDeadModel.Instance.playerIsDie ? "CrossMatching5"
            : teams.isMatching ? "CrossMatching6"
            : teams.teamPrepare is { isPreparing: true } ? "CrossMatching7"
            : Own.GetDayRemainNum() < 1 ? "CrossMatching16" : null;
        if (why is not null) SysNotifyMgr.Instance.ShowTip(why);
        return why is not null;
    }

    /// <summary>Whether he may buy another duel today; if not, the player reads why.</summary>
    public bool TryGetBuyMatchTimes(string key)
    {
        var why = !Season.isSatisfyMatch ? key : Own.GetDayRemainNum() >= freeMaxMatchNum ? "CrossMatching13" : null;
        if (why is not null) SysNotifyMgr.Instance.ShowTip(why);
        return why is null;
    }

    public void SendBuyMatchCount() => GameNetSystem.Instance.SendInfo(new CC102_tagCMCrossRealmPKBuy());
}
