using Vexal.UI;

/// <summary>
/// The cross-server boss map with its chests, elite monsters and bosses, and how many of them the hero has taken today. The other parts of the
/// class hold how many are left, and how to enter.
/// </summary>
public partial class CrossServerBossModel : BossListModel, IPlayerLoginOk, IMapInitOk
{
    public const int DATA_MAPID = MapIds.CrossServerBoss, REDPOINT = 21302;
    public const int BigBox = 1, SmallBox = 2, Elite = 3, Boss = 4;
    const int Function = FuncIds.CrossServerBoss;
    /// <summary>Id of the cross-server bosses in records and tables that count boss kills.</summary>
    internal const int BossKind = 2;

    public class CrossServerBossData(int id) { public int id { get; } = id; }

    readonly Dictionary<int, CrossServerBossData> bosses = [];
    readonly List<int> sortedBossIds = [], eliteMonsters = [];
    int m_WearyValue, m_BuyCnt, m_BigBoxCollectCount;

    public readonly Redpoint redpoint = new(FindPreciousModel.LOOTPRECIOUs_REDPOINTID, REDPOINT);

    public int bigBoxNpcId { get; private set; }
    public int smallBoxNpcId { get; private set; }
    /// <summary>Prices of the additional kills of a day, in diamonds, in the order of buying.</summary>
    public List<int> AddBossTimesCosts { get; } = [];

    /// <summary>Raised when the number of kills or of bought kills has changed.</summary>
    public event Action? bossWearyValueChangeEvent;
    public event Action? bigBoxCollectCountChangeEvent;

    public override void Init()
    {
        foreach (var row in CrossServerBossConfig.GetValues()) Add(row);
        sortedBossIds.Sort(FindPreciousModel.BossCompare);
        AddBossTimesCosts.Clear();
        var prices = RecordReading.TryParse(FuncConfigConfig.Get("KillBossCntLimit1")?.Numerical3 ?? "")?[$"{BossKind}"];
        AddBossTimesCosts.AddRange(prices?.Select(static price => Numbers.ReadOr<int>($"{price}")) ?? []);
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunctionChange;
    }

    public override void UnInit() => FuncOpen.Instance.OnFuncStateChangeEvent -= OnFunctionChange;

    void Add(CrossServerBossConfig row)
    {
        switch (row.MonsterType)
        {
            case BigBox: bigBoxNpcId = row.NPCID; break;
            case SmallBox: smallBoxNpcId = row.NPCID; break;
            case Elite: eliteMonsters.Add(row.NPCID); break;
            case Boss:
                bosses[row.NPCID] = new(row.NPCID);
                sortedBossIds.Add(row.NPCID);
                break;
        }
    }

    public void OnPlayerLoginOk() => UpdateRedpoint();
    void OnFunctionChange(int function) { if (function == Function) UpdateRedpoint(); }

    /// <summary>Bosses killed today.</summary>
    public int wearyValue { get => m_WearyValue; set => Set(ref m_WearyValue, value, bossWearyValueChangeEvent); }
    /// <summary>Additional kills bought today.</summary>
    public int buyCnt { get => m_BuyCnt; set => Set(ref m_BuyCnt, value, bossWearyValueChangeEvent); }
    public int bigBoxCollectCount { get => m_BigBoxCollectCount; set => Set(ref m_BigBoxCollectCount, value, bigBoxCollectCountChangeEvent); }
    public int smallBoxCollectCount { get; set; }

    void Set(ref int count, int value, Action? changed)
    {
        if (count == value) return;
        count = value;
        UpdateRedpoint();
        Signals.RaiseEach(changed);
    }

    public static int KillLimit => GeneralDefine.bossWearyValues.GetValueOrDefault(BossKind);
    public int KillsLeft => KillLimit + buyCnt - wearyValue;

    void UpdateRedpoint()
    {
        bool open = FuncOpen.Instance.IsFuncOpen(Function) && TimeUtility.OpenDay >= GeneralDefine.crossServerOneVsOneOpenDay;
        // Kills that the player has bought aren't part of the limit, so he can have more kills than that.
        redpoint.count = open ? Math.Max(0, KillLimit + GeneralDefine.dogzBoxLimit - wearyValue - bigBoxCollectCount) : 0;
        redpoint.state = redpoint.count >= 1 ? RedPointState.Quantity : RedPointState.None;
        CrossServerUtility.UpdateCrossServerRedpoint();
    }

    /// <summary>Chests and elite monsters need no realm.</summary>
    public bool IsBossUnLocked(int npcId) => npcId == bigBoxNpcId || npcId == smallBoxNpcId || eliteMonsters.Contains(npcId)
        || bosses.ContainsKey(npcId) && Bosses.IsBossUnlock(npcId);

    [PublicApi] public bool TryGetBossData(int npcId, out CrossServerBossData? data) => bosses.TryGetValue(npcId, out data);
    public List<int> GetShowBosses() => [.. sortedBossIds];
    /// <summary>One row stands for all chests and one for all elite monsters.</summary>
    public List<int> GetNpcIds() => [bigBoxNpcId, .. eliteMonsters.Take(1), .. FindPreciousModel.SelectForList(bosses.Keys, Bosses.IsBossUnlock)];

    /// <summary>Big chests come first, then the best boss, then an elite monster, depending on what the hero can still take today.</summary>
    public int GetRecommendNpc() => bigBoxCollectCount < GeneralDefine.dogzBoxLimit ? bigBoxNpcId
        : wearyValue < KillLimit ? Bosses.ChooseRecommended(sortedBossIds) : eliteMonsters.FirstOrDefault();
}
