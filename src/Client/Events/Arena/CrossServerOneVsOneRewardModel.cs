namespace Vexal.UI;

/// <summary>Kinds of gifts, as requests name them.</summary>
public enum CrossRealmPKAwardStateEnum { DayPKCountAwardState = 1, DayWinCountAwardState, DanLVAwardState, SeasonAwardState }

/// <summary>What a rank brings once it is reached.</summary>
public sealed record SeasonAwardClass(int DanLv, string Name, int Score, List<Item> ItemList);

/// <summary>What duels bring beside the day: for ranks, for a season, for the best. It also knows the list of the best.</summary>
public partial class CrossServerOneVsOneRewardModel : Model, ISwitchAccount, IPlayerLoginOk
{
    public const int Redpoint_key1 = 2130102, Redpoint_key2 = 2130103;

    readonly Redpoint redPointStre1 = new(CrossServerOneVsOneModel.CrossOneVsOneRedKey, Redpoint_key1),
        redPointStre2 = new(CrossServerOneVsOneModel.CrossOneVsOneRedKey, Redpoint_key2);
    HC102_tagMCCrossRealmPKAwardState taken = new();
    bool listens;

    /// <summary>By rank, and for those of the best by their last place. Of the hero's own zone and season.</summary>
    public SortedDictionary<int, SeasonAwardClass> SegmentRewardDic { get; private set; } = [];
    public SortedDictionary<int, List<Item>> SeasonRewardConfigDic { get; private set; } = [];
    public SortedDictionary<int, List<Item>> SeasonRewardDic { get; private set; } = [];

    /// <summary>From this level on one sees the way to duels.</summary>
    public int MianOpenLV => Numbers.ReadOr<int>(FuncConfigConfig.Get("CrossServerIcon")?.Numerical1);
    [Spare] public bool IsShowCrossServerOneVsOne() => PlayerDatas.Instance.baseData.LV >= MianOpenLV;

    public event Action? CrossRealmPKAwardStateUpdate;

    static CrossServerOneVsOnePKSeason Season => CrossServerOneVsOnePKSeason.Instance;
    static CrossServerOneVsOnePlayerInfo Own => CrossServerOneVsOnePlayerInfo.Instance;

    public void OnSwitchAccount()
    {
        taken = new();
        ForgetBoards();
    }

    public void OnPlayerLoginOk()
    {
        if (!listens)
        {
            listens = true;
            CrossServerOneVsOneModel.Instance.UpdatePkResultEvent += UpdatePkResultEvent;
            Own.UpdatePlayerInfoEvent += UpdateRedpoints;
            Season.updateSelfSeasonEvent += Refresh;
        }
        Refresh();
        if (Season.SeasonState == CrossServerOneVsOnePKSeason.Ended) ViewCrossPKBillboard(Season.ZoneID, Season.SeasonID);
    }

    /// <summary>Another season has other gifts.</summary>
    void Refresh()
    {
        GetSeasonAward();
        GetSegmentReward();
        UpdateRedpoints();
    }

    static IEnumerable<CrossRealmPKDanAwardConfig> Rows =>
        CrossRealmPKDanAwardConfig.GetValues().Where(static row => IsHis(row.CrossZoneName, row.SeasonID)).DistinctBy(static row => row.DanLV);
    /// <summary>Before the first season its gifts can be seen already.</summary>
    static bool IsHis(string zone, int season) => season == Math.Max(1, Season.SeasonID) && zone == Season.CrossZoneName;

    public void GetSeasonAward() =>
        SegmentRewardDic = new(Rows.Select(static row => (row, Things: row.RankThings)).Where(static one => one.Things.Count > 0)
        .ToDictionary(static one => one.row.DanLV, static one => CrossServerArenaConfig.Get(one.row.DanLV) is var rank
            ? new SeasonAwardClass(one.row.DanLV, rank?.Name ?? "", rank?.LVUpScore ?? 0, one.Things) : null!));

    public void GetSegmentReward()
    {
        SeasonRewardConfigDic =
            new(Rows.Select(static row => (row.DanLV, Things: row.SeasonThings)).Where(static one => one.Things.Count > 0)
            .ToDictionary(static one => one.DanLV, static one => one.Things));
        SeasonRewardDic = new(ItemCells.ReadByJob(CrossRealmPKOrderAwardConfig.GetValues()
            .FindLast(static row => IsHis(row.CrossZoneName, row.SeasonID))?.SeasonOrderAward));
    }

    public void CrossRealmPKAwardState(HC102_tagMCCrossRealmPKAwardState info)
    {
        taken = info;
        Signals.RaiseEach(CrossRealmPKAwardStateUpdate);
        UpdateRedpoints();
    }

    /// <summary>He has taken it already.</summary>
    public bool IsAwardState(CrossRealmPKAwardStateEnum cross, int Index) => cross switch
    {
        CrossRealmPKAwardStateEnum.DayPKCountAwardState => MathUtility.GetBitValue(taken.DayPKCountAwardState, (ushort)Index),
        CrossRealmPKAwardStateEnum.DayWinCountAwardState => MathUtility.GetBitValue(taken.DayWinCountAwardState, (ushort)Index),
        CrossRealmPKAwardStateEnum.DanLVAwardState => MathUtility.GetBitValue(taken.DanLVAwardState, (ushort)Index),
        CrossRealmPKAwardStateEnum.SeasonAwardState => taken.SeasonAwardState == 1,
        _ => false,
    };

    public void CrossRealmPKGetAward(CrossRealmPKAwardStateEnum cross, int Index) =>
        GameNetSystem.Instance.SendInfo(new CC103_tagCMCrossRealmPKGetAward { AwardType = (byte)cross, AwardData = (byte)Index });

    /// <summary>The rank is his, and its gift still lies there.</summary>
    public bool WaitsFor(int rank) => rank <= Own.DanLV && !IsAwardState(CrossRealmPKAwardStateEnum.DanLVAwardState, rank);

    /// <summary>The last place of the hero's group among the best; 0 when he is not one of them.</summary>
    public int OwnTier => Own.Score > 0 && MyRank >= 0 ? SeasonRewardDic.Keys.FirstOrDefault(last => last > MyRank) : 0;

    void UpdateRedpoints()
    {
        bool ended = Season.SeasonState == CrossServerOneVsOnePKSeason.Ended && Own.Score > 0
            && !IsAwardState(CrossRealmPKAwardStateEnum.SeasonAwardState, -1);
        redPointStre1.Lit = SegmentRewardDic.Keys.Any(WaitsFor);
        redPointStre2.Lit = ended && (OwnTier > 0 || SeasonRewardConfigDic.ContainsKey(Own.DanLV));
        CrossServerUtility.UpdateCrossServerRedpoint();
    }

    /// <summary>The hero's rank when the duel began, and his temper before it.</summary>
    public static int PkDanLvNow { get; set; }
    public static int PkType { get; set; }

    void UpdatePkResultEvent()
    {
        if (!CrossServerUtility.IsCrossServerOneVsOne()) return;
        WindowCenter.Instance.Close<CrossServerOneVsOneRoundWin>();
        WindowCenter.Instance.Open<CrossServerSettlementWin>();
    }

    public static void ExitCrossRealm() => GameNetSystem.Instance.SendToCrossServer(new CC104_tagCMExitCrossRealm());

    /// <summary>As peaceful as before; nobody comes home in a rage.</summary>
    public static void SetPkType()
    {
        var mode = (E_AttackMode)PkType == E_AttackMode.All ? E_AttackMode.Peace : (E_AttackMode)PkType;
        DTCA202_tagMCAttackMode.Send_SwitchAttackMode((byte)mode);
    }
}
