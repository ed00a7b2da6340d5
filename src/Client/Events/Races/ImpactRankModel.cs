namespace Vexal.UI;

/// <summary>
/// Ranking races on a new server, such as for equipment, mounts or pets. Each lasts some days. Reaching a target brings a reward at once, and at
/// the end each place brings one. The server counts the values; the ranking lists give the places. In the tables they are called OSC or Bill.
/// </summary>
public partial class ImpactRankModel() : EventTabModel(OpenServerActivityCenter.RankTab, MainRedDot.REDPOINT_OPENRANK), ILuaOpenServerActivity
{
    const int Redpoint_Key_ImpactRank = 25800, RaceRedPointBase = 2580000, Recharge = 9, RechargeFactor = 100;

    /// <summary>The hero's value and claimed rewards in one race.</summary>
    public readonly record struct OpenServerPlayerData(int type, bool billAwardGet, int tagAwardGet, int value)
    {
        public bool IsTagGet(int index) => (tagAwardGet >> index % 32 & 1) == 1;
    }

    static readonly RankType[] rankTypes =
    [
        RankType.OpenServerStrengthen, RankType.OpenServerMount, RankType.OpenServerGem, RankType.OpenServerLv, RankType.OpenServerRealm,
        RankType.OpenServerFightPower, RankType.OpenServerRune, RankType.OpenServerGodWeapon, RankType.OpenServerRecharge, RankType.OpenServerPet,
        RankType.OpenServerReikiPoint, RankType.OpenServerStartLevel, RankType.OpenServereEquipTrain,
    ];

    readonly Dictionary<int, Redpoint> m_Redpoints = [];
    readonly Dictionary<int, OpenServerPlayerData> impactAwardGetDict = [];
    int m_PresentSelectType;
    RankType m_PresentBillRankType = RankType.OpenServerMount;

    public OrderedDictionary<int, OSCbillBoardCondition> impactRankTypeOpenDict { get; private set; } = [];
    /// <summary>Ids of the races in the order of their tabs.</summary>
    public List<int> impactRankSorts => [.. impactRankTypeOpenDict.Keys];
    /// <summary>Number of days after the server's opening during which the window is available.</summary>
    public int openServerActivityDays { get; private set; }
    /// <summary>Last day of the last race.</summary>
    public int openServerRankDays { get; private set; }
    /// <summary>The race that a link wants to open; 0 for none.</summary>
    public int gotoImpactRankType { get; set; }
    /// <summary>First place that the full ranking list shows.</summary>
    public int viewRankStartIndex { get; set; }
    /// <summary>Scripts set it to light the races' button on the main screen. Opening the window clears it.</summary>
    public bool OSCEffectOpen
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Signals.RaiseEach(inImpactRankUpdate);
        }
    }

    public event Action? OnSelectRankTypeEvent, OnAwardGetEvent, inImpactRankUpdate;

    static RankModel Ranks => RankModel.Instance;
    static int Today => TimeUtility.OpenDay;
    static bool IsFunctionOpen => FuncOpen.Instance.IsFuncOpen(FuncIds.RankRace);

    public override bool IsOpen => Today < openServerActivityDays && IsFunctionOpen;
    public override bool priorityOpen => redpoint.state is RedPointState.GetReward or RedPointState.Simple;
    public bool IsInImpactRank => Today < openServerRankDays && IsFunctionOpen;

    public override void Init()
    {
        base.Init();
        ParseConfig();
        Ranks.onRankRefresh += OnRankRefresh;
        TimeUtility.OnServerOpenDayRefresh += OnDay;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunction;
    }

    void ParseConfig()
    {
        var row = FuncConfigConfig.Get(OSCbillBoardCondition.Key);
        openServerActivityDays = Numbers.ReadOr<int>(row?.Numerical2 ?? "");
        impactRankTypeOpenDict = OSCbillBoardCondition.Read(row?.Numerical1);
        foreach (var (race, days) in impactRankTypeOpenDict)
        {
            openServerRankDays = Math.Max(openServerRankDays, days.end);
            m_Redpoints[race] = new(Redpoint_Key_ImpactRank, RaceRedPointBase + race);
        }
        ReadAwards();
    }

    public override void OnBeforePlayerDataInitialize()
    {
        impactAwardGetDict.Clear();
        gotoImpactRankType = 0;
    }

    public override void OnPlayerLoginOk()
    {
        RequestFinishedRankings();
        base.OnPlayerLoginOk();
    }

    /// <summary>Requests the ranking lists of finished races, because their rewards depend on the hero's place.</summary>
    void RequestFinishedRankings()
    {
        foreach (int race in impactRankSorts) if (IsActivityClose(race) && !IsMissImpactRank(race)) Ranks.SendBegRank((int)GetRankType(race));
    }

    void OnRankRefresh(int type)
    {
        foreach (int race in impactRankSorts) if ((int)GetRankType(race) == type) UpdateRedpoint(race);
    }

    void OnDay()
    {
        // The server sends its day before the login has finished; requests are possible only afterwards.
        if (GameNetSystem.Instance.netState == GameNetSystem.NetState.Connected) RequestFinishedRankings();
        UpdateRedpoint();
        Signals.RaiseEach(inImpactRankUpdate);
    }

    void OnFunction(int function)
    {
        if (function != FuncIds.RankRace) return;
        OnStateChanged();
        Signals.RaiseEach(inImpactRankUpdate);
    }

    public void UpdateGetState(HAB17_tagMCOpenServerCampaignAwardList record)
    {
        foreach (var award in record.OSCAwardList ?? [])
            impactAwardGetDict[award.CampaignType] = new(award.CampaignType, award.BillAwardRecord != 0, (int)award.TagAwardRecord,
                (int)(award.CampaignType == Recharge ? award.RecordData / RechargeFactor : award.RecordData));
        Signals.RaiseEach(OnAwardGetEvent);
        UpdateRedpoint();
    }

    public bool TryGetOpenServerPlayerData(int type, out OpenServerPlayerData data) => impactAwardGetDict.TryGetValue(type, out data);

    [PublicApi] public bool ContainsActivity(int type) => impactRankTypeOpenDict.ContainsKey(type);
    public bool IsLock(int type) => !impactRankTypeOpenDict.TryGetValue(type, out var days) || days.IsLocked(Today);
    /// <summary>True if the race ended before the hero was created.</summary>
    public bool IsMissImpactRank(int type) =>
        !impactRankTypeOpenDict.TryGetValue(type, out var days) || days.IsMissed(Today + 2 - TimeUtility.CreateDays);
    /// <summary>Days left of a race; 1 on its last day.</summary>
    public int GetSurplusDay(int type) => impactRankTypeOpenDict.TryGetValue(type, out var days) ? days.end - Today : -1;
    public bool IsActivityClose(int type) => !impactRankTypeOpenDict.TryGetValue(type, out var days) || days.IsClosed(Today);
    /// <summary>Days until a race begins; 1 if it begins tomorrow.</summary>
    public int GetOpenDay(int type) => GetOpenStartDay(type) - Today - 1;
    public int GetOpenStartDay(int type) => impactRankTypeOpenDict.GetValueOrDefault(type).start;
    public static RankType GetRankType(int type) => type >= 1 && type <= rankTypes.Length ? rankTypes[type - 1] : RankType.OpenServerMount;

    /// <summary>The race selected in the window.</summary>
    public int presentSelectType
    {
        get => m_PresentSelectType;
        set
        {
            m_PresentSelectType = value;
            presentBillRankType = GetRankType(value);
            Signals.RaiseEach(OnSelectRankTypeEvent);
        }
    }

    /// <summary>Ranking list of the selected race. Setting it requests the list, but not more often than its cooldown allows.</summary>
    public RankType presentBillRankType
    {
        get => m_PresentBillRankType;
        set
        {
            m_PresentBillRankType = value;
            if (!CoroutineMgr.Instance.CanBegRank((int)value)) return;
            CoroutineMgr.Instance.StartBegRank((int)value);
            Ranks.SendBegRank((int)value);
        }
    }

    int ILuaOpenServerActivity.selectType => presentSelectType;

    /// <summary>Selects the default race, or the first one if that race has not begun.</summary>
    public void SetSelectDefaultChildType()
    {
        int race = GetDefaultSelectType();
        presentSelectType = IsLock(race) ? impactRankSorts.FirstOrDefault() : race;
    }

    public void SetSelectChildType(int race)
    {
        if (IsLock(race)) SysNotifyMgr.Instance.ShowTip("ImpactRankActivityUnOpen", GetName(race), GetOpenStartDay(race));
        else presentSelectType = race;
    }

    public static string GetName(int race) => Language.Get("ImpactRankType_" + race);

    /// <summary>The race that a link wants to open, else one with a reward to claim, else the running one.</summary>
    public int GetDefaultSelectType()
    {
        var races = impactRankSorts;
        int requestedRace = gotoImpactRankType;
        gotoImpactRankType = 0;
        if (races.Contains(requestedRace)) return requestedRace;
        int found = races.FindIndex(race => m_Redpoints[race].state is RedPointState.GetReward or RedPointState.Simple);
        if (found < 0) found = races.FindIndex(race => !IsActivityClose(race) && !IsMissImpactRank(race));
        return races.ElementAtOrDefault(Math.Max(0, found));
    }
}
