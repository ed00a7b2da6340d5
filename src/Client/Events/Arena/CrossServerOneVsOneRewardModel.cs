namespace Vexal.UI;

/// <summary>Kinds of arena rewards; the value is sent in the claim request.</summary>
public enum CrossRealmPKAwardStateEnum { DayPKCountAwardState = 1, DayWinCountAwardState, DanLVAwardState, SeasonAwardState }

/// <summary>The reward for reaching a rank.</summary>
public sealed record SeasonAwardClass(int DanLv, string Name, int Score, List<Item> ItemList);

/// <summary>Arena rewards for ranks, for the end of a season and for places on the leaderboard. It also holds the leaderboards.</summary>
public partial class CrossServerOneVsOneRewardModel : Model, ISwitchAccount, IPlayerLoginOk
{
    public const int Redpoint_key1 = 2130102, Redpoint_key2 = 2130103;

    readonly Redpoint redPointStre1 = new(CrossServerOneVsOneModel.CrossOneVsOneRedKey, Redpoint_key1),
        redPointStre2 = new(CrossServerOneVsOneModel.CrossOneVsOneRedKey, Redpoint_key2);
    HC102_tagMCCrossRealmPKAwardState claimStates = new();
    bool isListening;

    /// <summary>Rank → reward for reaching it in the current season.</summary>
    public SortedDictionary<int, SeasonAwardClass> SegmentRewardDic { get; private set; } = [];
    /// <summary>Rank → reward at the end of the season.</summary>
    public SortedDictionary<int, List<Item>> SeasonRewardConfigDic { get; private set; } = [];
    /// <summary>Last place of a group on the leaderboard → reward at the end of the season.</summary>
    public SortedDictionary<int, List<Item>> SeasonRewardDic { get; private set; } = [];

    /// <summary>The hero's minimum level for showing the arena's button.</summary>
    public int MianOpenLV => Numbers.ReadOr<int>(FuncConfigConfig.Get("CrossServerIcon")?.Numerical1);
    [PublicApi] public bool IsShowCrossServerOneVsOne() => PlayerDatas.Instance.baseData.LV >= MianOpenLV;

    public event Action? CrossRealmPKAwardStateUpdate;

    static CrossServerOneVsOnePKSeason Season => CrossServerOneVsOnePKSeason.Instance;
    static CrossServerOneVsOnePlayerInfo OwnInfo => CrossServerOneVsOnePlayerInfo.Instance;

    public void OnSwitchAccount()
    {
        claimStates = new();
        ClearBoards();
    }

    public void OnPlayerLoginOk()
    {
        if (!isListening)
        {
            isListening = true;
            CrossServerOneVsOneModel.Instance.UpdatePkResultEvent += UpdatePkResultEvent;
            OwnInfo.UpdatePlayerInfoEvent += UpdateRedpoints;
            Season.updateSelfSeasonEvent += Refresh;
        }
        Refresh();
        if (Season.SeasonState == CrossServerOneVsOnePKSeason.Ended) ViewCrossPKBillboard(Season.ZoneID, Season.SeasonID);
    }

    /// <summary>Reloads the rewards, which differ for each season.</summary>
    void Refresh()
    {
        GetSeasonAward();
        GetSegmentReward();
        UpdateRedpoints();
    }

    static IEnumerable<CrossRealmPKDanAwardConfig> Rows =>
        CrossRealmPKDanAwardConfig.GetValues().Where(static row => IsOwnSeason(row.CrossZoneName, row.SeasonID)).DistinctBy(static row => row.DanLV);
    /// <summary>Before the first season (id 0) the rewards of season 1 are shown.</summary>
    static bool IsOwnSeason(string zone, int season) => season == Math.Max(1, Season.SeasonID) && zone == Season.CrossZoneName;

    public void GetSeasonAward() =>
        SegmentRewardDic = new(Rows.Select(static row => (row, Things: row.RankRewards)).Where(static one => one.Things.Count > 0)
        .ToDictionary(static one => one.row.DanLV, static one => CrossServerArenaConfig.Get(one.row.DanLV) is var rank
            ? new SeasonAwardClass(one.row.DanLV, rank?.Name ?? "", rank?.LVUpScore ?? 0, one.Things) : null!));

    public void GetSegmentReward()
    {
        SeasonRewardConfigDic =
            new(Rows.Select(static row => (row.DanLV, Things: row.SeasonRewards)).Where(static one => one.Things.Count > 0)
            .ToDictionary(static one => one.DanLV, static one => one.Things));
        SeasonRewardDic = new(ItemCells.ReadByJob(CrossRealmPKOrderAwardConfig.GetValues()
            .FindLast(static row => IsOwnSeason(row.CrossZoneName, row.SeasonID))?.SeasonOrderAward));
    }

    public void CrossRealmPKAwardState(HC102_tagMCCrossRealmPKAwardState info)
    {
        claimStates = info;
        Signals.RaiseEach(CrossRealmPKAwardStateUpdate);
        UpdateRedpoints();
    }

    /// <summary>True if the hero has already claimed the reward.</summary>
    public bool IsAwardState(CrossRealmPKAwardStateEnum cross, int Index) => cross switch
    {
        CrossRealmPKAwardStateEnum.DayPKCountAwardState => MathUtility.GetBitValue(claimStates.DayPKCountAwardState, (ushort)Index),
        CrossRealmPKAwardStateEnum.DayWinCountAwardState => MathUtility.GetBitValue(claimStates.DayWinCountAwardState, (ushort)Index),
        CrossRealmPKAwardStateEnum.DanLVAwardState => MathUtility.GetBitValue(claimStates.DanLVAwardState, (ushort)Index),
        CrossRealmPKAwardStateEnum.SeasonAwardState => claimStates.SeasonAwardState == 1,
        _ => false,
    };

    public void CrossRealmPKGetAward(CrossRealmPKAwardStateEnum cross, int Index) =>
        GameNetSystem.Instance.SendInfo(new CC103_tagCMCrossRealmPKGetAward { AwardType = (byte)cross, AwardData = (byte)Index });

    /// <summary>True if the hero has reached the rank and not claimed its reward.</summary>
    public bool CanClaimRank(int rank) => rank <= OwnInfo.DanLV && !IsAwardState(CrossRealmPKAwardStateEnum.DanLVAwardState, rank);

    /// <summary>Last place of the reward group to which the hero belongs; 0 if his place brings no reward.</summary>
    public int OwnRewardGroup => OwnInfo.Score > 0 && MyRank >= 0 ? SeasonRewardDic.Keys.FirstOrDefault(last => last > MyRank) : 0;

    void UpdateRedpoints()
    {
        bool ended = Season.SeasonState == CrossServerOneVsOnePKSeason.Ended && OwnInfo.Score > 0
            && !IsAwardState(CrossRealmPKAwardStateEnum.SeasonAwardState, -1);
        redPointStre1.IsOn = SegmentRewardDic.Keys.Any(CanClaimRank);
        redPointStre2.IsOn = ended && (OwnRewardGroup > 0 || SeasonRewardConfigDic.ContainsKey(OwnInfo.DanLV));
        CrossServerUtility.UpdateCrossServerRedpoint();
    }

    /// <summary>The hero's rank at the start of the duel.</summary>
    public static int PkDanLvNow { get; set; }
    /// <summary>The hero's attack mode before the duel.</summary>
    public static int PkType { get; set; }

    void UpdatePkResultEvent()
    {
        if (!CrossServerUtility.IsCrossServerOneVsOne()) return;
        WindowCenter.Instance.Close<CrossServerOneVsOneRoundWin>();
        WindowCenter.Instance.Open<CrossServerSettlementWin>();
    }

    public static void ExitCrossRealm() => GameNetSystem.Instance.SendToCrossServer(new CC104_tagCMExitCrossRealm());

    /// <summary>
    /// Restores the hero's attack mode after a duel. The mode "attack all" becomes "peace", so that he doesn't attack players on his own server
    /// by accident.
    /// </summary>
    public static void SetPkType()
    {
        var mode = (E_AttackMode)PkType == E_AttackMode.All ? E_AttackMode.Peace : (E_AttackMode)PkType;
        DTCA202_tagMCAttackMode.Send_SwitchAttackMode((byte)mode);
    }
}
