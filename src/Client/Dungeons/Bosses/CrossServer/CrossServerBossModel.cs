using Vexal.UI;

/// <summary>
/// Where two rivers meet: its chests, officers and great beasts, how much of them the hero has had today, and the way there and back. How many
/// of them are left stands in the other halves of this class.
/// </summary>
public partial class CrossServerBossModel : BeastListModel, IPlayerLoginOk, IMapInitOk
{
    public const int DATA_MAPID = MapIds.CrossServerBoss, REDPOINT = 21302;
    public const int BigBox = 1, SmallBox = 2, Elite = 3, Beast = 4;
    const int Function = FuncIds.CrossServerBoss;
    /// <summary>This place among those whose beasts are counted, for the server and in tables.</summary>
    internal const int BossKind = 2;

    public class CrossServerBossData(int id) { public int id { get; } = id; }

    readonly Dictionary<int, CrossServerBossData> bosses = [];
    readonly List<int> sortedBossIds = [], eliteMonsters = [];
    int m_WearyValue, m_BuyCnt, m_BigBoxCollectCount;

    public readonly Redpoint redpoint = new(FindPreciousModel.LOOTPRECIOUs_REDPOINTID, REDPOINT);

    public int bigBoxNpcId { get; private set; }
    public int smallBoxNpcId { get; private set; }
    /// <summary>What the first, second, third further beast of a day costs, in diamonds.</summary>
    public List<int> AddBossTimesCosts { get; } = [];

    /// <summary>Felled or bought.</summary>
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
            case Beast:
                bosses[row.NPCID] = new(row.NPCID);
                sortedBossIds.Add(row.NPCID);
                break;
        }
    }

    public void OnPlayerLoginOk() => UpdateRedpoint();
    void OnFunctionChange(int function) { if (function == Function) UpdateRedpoint(); }

    /// <summary>Great beasts felled today.</summary>
    public int wearyValue { get => m_WearyValue; set => Set(ref m_WearyValue, value, bossWearyValueChangeEvent); }
    /// <summary>Further ones bought today.</summary>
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
        redpoint.count = open ? KillLimit + GeneralDefine.dogzBoxLimit - wearyValue - bigBoxCollectCount : 0;
        redpoint.state = redpoint.count >= 1 ? RedPointState.Quantity : RedPointState.None;
        CrossServerUtility.UpdateCrossServerRedpoint();
    }

    /// <summary>Chests and officers ask nobody for his realm.</summary>
    public bool IsBossUnLocked(int npcId) => npcId == bigBoxNpcId || npcId == smallBoxNpcId || eliteMonsters.Contains(npcId)
        || bosses.ContainsKey(npcId) && Beasts.IsBossUnlock(npcId);

    public bool TryGetBossData(int npcId, out CrossServerBossData? data) => bosses.TryGetValue(npcId, out data);
    public List<int> GetShowBosses() => [.. sortedBossIds];
    /// <summary>One line stands for all chests and one for all officers.</summary>
    public List<int> GetNpcIds() => [bigBoxNpcId, .. eliteMonsters.Take(1), .. FindPreciousModel.Listed(bosses.Keys, Beasts.IsBossUnlock)];

    /// <summary>What is free first, then what is worth most.</summary>
    public int GetRecommendNpc() => bigBoxCollectCount < GeneralDefine.dogzBoxLimit ? bigBoxNpcId
        : wearyValue < KillLimit ? Beasts.Recommended(sortedBossIds) : eliteMonsters.FirstOrDefault();
}
