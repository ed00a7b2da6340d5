namespace Vexal.UI;

/// <summary>
/// Races on a young river: who hammers, rides, feeds most. Each runs for some days; whoever comes far gets something at once, and at the end
/// each place has its gift. The server knows the values, the rankings the places.
/// </summary>
public partial class ImpactRankModel() : HubActivity(OpenServerActivityCenter.Race, MainRedDot.REDPOINT_OPENRANK), ILuaOpenServerActivity
{
    const int Redpoint_Key_ImpactRank = 25800, DotsOfRace = 2580000, Recharge = 9, Hundredths = 100;

    /// <summary>What the server has told of the hero in one race.</summary>
    public readonly record struct OpenServerPlayerData(int type, bool billAwardGet, int tagAwardGet, int value)
    {
        public bool IsTagGet(int index) => (tagAwardGet >> index % 32 & 1) == 1;
    }

    static readonly RankType[] rankings =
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
    /// <summary>The races as their tabs stand.</summary>
    public List<int> impactRankSorts => [.. impactRankTypeOpenDict.Keys];
    /// <summary>For so many days the river counts as young.</summary>
    public int openServerActivityDays { get; private set; }
    /// <summary>The last day of the last race.</summary>
    public int openServerRankDays { get; private set; }
    /// <summary>The race that a jump asks for; 0 for none.</summary>
    public int gotoImpactRankType { get; set; }
    /// <summary>Where the full ranking begins.</summary>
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
    static bool IsThere => FuncOpen.Instance.IsFuncOpen(FuncIds.RankRace);

    public override bool IsOpen => Today < openServerActivityDays && IsThere;
    public override bool priorityOpen => redpoint.state is RedPointState.GetReward or RedPointState.Simple;
    public bool IsInImpactRank => Today < openServerRankDays && IsThere;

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
            m_Redpoints[race] = new(Redpoint_Key_ImpactRank, DotsOfRace + race);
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
        AskWhoHasWon();
        base.OnPlayerLoginOk();
    }

    /// <summary>Who has won what is over must be known before its gifts can be.</summary>
    void AskWhoHasWon()
    {
        foreach (int race in impactRankSorts) if (IsActivityClose(race) && !IsMissImpactRank(race)) Ranks.SendBegRank((int)GetRankType(race));
    }

    void OnRankRefresh(int type)
    {
        foreach (int race in impactRankSorts) if ((int)GetRankType(race) == type) UpdateRedpoint(race);
    }

    void OnDay()
    {
        // At a login the day is told before he is there.
        if (GameNetSystem.Instance.netState == GameNetSystem.NetState.Connected) AskWhoHasWon();
        UpdateRedpoint();
        Signals.RaiseEach(inImpactRankUpdate);
    }

    void OnFunction(int function)
    {
        if (function != FuncIds.RankRace) return;
        Turn();
        Signals.RaiseEach(inImpactRankUpdate);
    }

    public void UpdateGetState(HAB17_tagMCOpenServerCampaignAwardList record)
    {
        foreach (var one in record.OSCAwardList ?? [])
            impactAwardGetDict[one.CampaignType] = new(one.CampaignType, one.BillAwardRecord != 0, (int)one.TagAwardRecord,
                (int)(one.CampaignType == Recharge ? one.RecordData / Hundredths : one.RecordData));
        Signals.RaiseEach(OnAwardGetEvent);
        UpdateRedpoint();
    }

    public bool TryGetOpenServerPlayerData(int type, out OpenServerPlayerData data) => impactAwardGetDict.TryGetValue(type, out data);

    [Spare] public bool ContainsActivity(int type) => impactRankTypeOpenDict.ContainsKey(type);
    public bool IsLock(int type) => !impactRankTypeOpenDict.TryGetValue(type, out var days) || days.IsLocked(Today);
    /// <summary>It ended before the hero came to the river.</summary>
    public bool IsMissImpactRank(int type) =>
        !impactRankTypeOpenDict.TryGetValue(type, out var days) || days.IsMissed(Today + 2 - TimeUtility.CreateDays);
    /// <summary>1 on its last day.</summary>
    public int GetSurplusDay(int type) => impactRankTypeOpenDict.TryGetValue(type, out var days) ? days.end - Today : -1;
    public bool IsActivityClose(int type) => !impactRankTypeOpenDict.TryGetValue(type, out var days) || days.IsClosed(Today);
    /// <summary>Days until it begins; 1 is tomorrow.</summary>
    public int GetOpenDay(int type) => GetOpenStartDay(type) - Today - 1;
    public int GetOpenStartDay(int type) => impactRankTypeOpenDict.GetValueOrDefault(type).start;
    public static RankType GetRankType(int type) => type >= 1 && type <= rankings.Length ? rankings[type - 1] : RankType.OpenServerMount;

    /// <summary>The race that the window shows.</summary>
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

    /// <summary>Its ranking. Whoever leafs to and fro need not be told each time.</summary>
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

    /// <summary>The window never opens on one that has not begun.</summary>
    public void SetSelectDefaultChildType()
    {
        int race = GetDefaultSelectType();
        presentSelectType = IsLock(race) ? impactRankSorts.FirstOrDefault() : race;
    }

    public void SetSelectChildType(int race)
    {
        if (IsLock(race)) SysNotifyMgr.Instance.ShowTip("ImpactRankActivityUnOpen", NameOf(race), GetOpenStartDay(race));
        else presentSelectType = race;
    }

    public static string NameOf(int race) => Language.Get("ImpactRankType_" + race);

    /// <summary>Where a jump leads, else where something waits, else what is run now.</summary>
    public int GetDefaultSelectType()
    {
        var races = impactRankSorts;
        int asked = gotoImpactRankType;
        gotoImpactRankType = 0;
        if (races.Contains(asked)) return asked;
        int found = races.FindIndex(race => m_Redpoints[race].state is RedPointState.GetReward or RedPointState.Simple);
        if (found < 0) found = races.FindIndex(race => !IsActivityClose(race) && !IsMissImpactRank(race));
        return races.ElementAtOrDefault(Math.Max(0, found));
    }
}
