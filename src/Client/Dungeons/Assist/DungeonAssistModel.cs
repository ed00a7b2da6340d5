using Vexal.UI;

/// <summary>
/// Players help each other in dungeons. The hero calls helpers into his own dungeon, accepts calls of other players, and earns coins for both.
/// Players whom he has helped send him thanks gifts.
/// </summary>
public partial class DungeonAssistModel : Model, IBeforePlayerDataInitialize, ISwitchAccount, IPlayerLoginOk
{
    const int Function = FuncIds.Assist, MainRedPoint = 51, ThanksRedPoint = 7800002, AssistCheckInRedPoint = 7800001, DailyRedPoint = 78001;

    [Tunable("HelpBattleCall", 4)] public int assistCoolTime { get; private set; }
    /// <summary>Price of a helper who costs money, in bound diamonds.</summary>
    [Tunable("HelpBattleCall", 5)] public int goldAssistPlayer { get; private set; }
    [Tunable("HelpBattleRefresh")] public int freeRefreshNum { get; private set; }
    [Tunable("HelpBattleRefresh", 2)] public int goldRefreshNum { get; private set; }
    [Tunable("HelpBattleRefresh", 3)] public int refreshCostMoney { get; private set; }
    [Tunable("HelpBattlePoint")] public int maxXianYuanCoins { get; private set; }
    /// <summary>Extra coins for runs with friends and with members of the same guild: first for the hero, then for the helper.</summary>
    [Tunable("HelpBattlePoint", 2)] Dictionary<int, int[]> assistCoinsDict { get; set; } = [];
    [Tunable("HelpBattleCheckIn")] public int checkInTotalTime { get; private set; }
    /// <summary>The server's robots have the name of this NPC.</summary>
    [Tunable("HelpBattleRobot")] int assistRobotId { get; set; }
    internal string RobotName => NPCConfig.Get(assistRobotId)?.charName ?? "";

    /// <summary>The rows by data map and line.</summary>
    readonly Dictionary<(int, int), DungeonHelpBattleConfig> helpBattleDict = [];

    public readonly Redpoint main_AssistRedpoint = new(MainRedPoint), main_ThanksRedpoint = new(ThanksRedPoint);
    /// <summary>Lit until the hero is registered as a helper. The activity's row in the daily list shows it, too.</summary>
    public Redpoint checkInRedpoint { get; private set; } = null!;

    /// <summary>The hero is registered as a helper whom others can call.</summary>
    public bool IsCheckInOk { get; private set; }
    public bool IsRegisterToday { get; private set; }
    public bool IsCheckIn => checkInRedpoint.state == RedPointState.Simple;
    /// <summary>Coins earned by helping today.</summary>
    public int m_TodayAssistMoney { get; private set; }
    /// <summary>Coins that the player can spend.</summary>
    public int m_SocialMoney { get; private set; }

    public event Action? UpdateCheckInResultEvent, UpdateTodayAssistMoney;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static void Send(GameNetPackBasic request) => GameNetSystem.Instance.SendInfo(request);

    public override void Init()
    {
        TunableReader.Fill(this);
        foreach (var row in DungeonHelpBattleConfig.GetValues()) helpBattleDict[(row.DataMapID, row.LineID)] = row;
        bool isDaily = DailyQuestModel.Instance.TryGetDailyQuest(DailyQuestType.DungeonAssist, out var activity);
        checkInRedpoint = new(isDaily && activity?.redpoint is { } dot ? dot.id : DailyRedPoint, AssistCheckInRedPoint);
        FuncOpen.Instance.OnFuncStateChangeEvent += UpdateFuncState;
        PlayerDatas.Instance.playerDataRefreshEvent += OnHeroChange;
    }

    public override void UnInit()
    {
        FuncOpen.Instance.OnFuncStateChangeEvent -= UpdateFuncState;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnHeroChange;
    }

    public DungeonHelpBattleConfig? GetHelpBattleConfig(int mapId, int lineId) => helpBattleDict.GetValueOrDefault((mapId, lineId));

    public void OnBeforePlayerDataInitialize()
    {
        assistInfoDict.Clear();
        assistResults.Clear();
        assistPlayerDict.Clear();
        assistRefreshNum = 0;
        IsCheckInOk = IsRegisterToday = false;
        checkInRedpoint.state = RedPointState.None;
    }

    /// <summary>Clears what belongs to the previous account.</summary>
    public void OnSwitchAccount()
    {
        assistGUID = assistGUIDTemp = "";
        isClickAssist = false;
        m_TodayAssistMoney = m_SocialMoney = 0;
        (assistThanksGift, receiveAssistThanksGift) = (null, null);
        SetRedpoint(main_AssistRedpoint, 0, RedPointState.None);
        SetRedpoint(main_ThanksRedpoint, 0, RedPointState.None);
    }

    public void OnPlayerLoginOk() => UpdateFuncState(Function);

    void OnHeroChange(PlayerDataType type)
    {
        if (type != PlayerDataType.Family || Hero.FamilyId != 0) return;
        assistInfoDict.Clear();
        OnCallsChanged();
    }

    void UpdateFuncState(int function)
    {
        if (function != Function) return;
        UpdateRedpoint();
        UpdateMainAssistRedpoint();
    }

    void UpdateRedpoint() =>
        checkInRedpoint.IsOn = FuncOpen.Instance.IsFuncOpen(Function) && !IsCheckInOk;
    static void SetRedpoint(Redpoint point, int count, RedPointState activeState) =>
        (point.count, point.state) = (count, count > 0 ? activeState : RedPointState.None);

    public void UpdateAssistCheckInResult(HB205_tagMCHelpBattleCheckInResult record)
    {
        (IsCheckInOk, IsRegisterToday) = (record.IsOK == 1, record.IsLogin == 1);
        Signals.RaiseEach(UpdateCheckInResultEvent);
        UpdateRedpoint();
    }

    public void OnTodayAssistMoneyInfo(HB007_tagMCTodayAssistMoneyInfo record)
    {
        (m_TodayAssistMoney, m_SocialMoney) = (record.TodayAssistMoney, record.SocialMoney);
        Signals.RaiseEach(UpdateTodayAssistMoney);
    }

    public void SendAssistCheckIn() => Send(new CB105_tagCMHelpBattleCheckIn());
}
