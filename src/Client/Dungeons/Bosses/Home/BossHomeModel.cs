namespace Vexal.UI;

/// <summary>The boss home: the bosses of each floor, and from how many kills the hero can still get rewards today.</summary>
public class BossHomeModel : BossListModel
{
    public const int BOSSHOME_MAPID = MapIds.BossHome, BOSSHOME_REDPOINT = 76002;
    const int Function = FuncIds.BossHome, Boss = 2;

    readonly Dictionary<int, BossHomeData> bossHomes = [];
    readonly List<int> sortedBosses = [];
    Dictionary<int, int> vipLackFloorCost = [];
    int m_SelectedFloor, m_WearyValue, m_BoughtTimes;

    public readonly Redpoint bossHomeRedpoint = new(FindPreciousModel.FINDPRECIOUS_REDPOINTID, BOSSHOME_REDPOINT);

    public event Action<int>? bossHomeFloorSelectedEvent;
    public event Action? bossWearyValueChangeEvent, boughtTimeChangeEvent;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    internal static int DailyLimit => VipModel.Instance.GetVipPrivilegeCnt(VipPrivilegeType.BossHomeAwardLimit);

    public override void Init()
    {
        ParseConfig();
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerData;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunction;
    }

    public override void UnInit()
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerData;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFunction;
    }

    void ParseConfig()
    {
        foreach (var floor in BossHomeConfig.GetValues().GroupBy(static row => row.FloorNum))
            bossHomes[floor.Key] = new(floor.Key,
                [.. floor.OrderBy(static row => row.MonsterType).ThenBy(static row => row.NPCID, byStrength).Select(static row => row.NPCID)]);
        sortedBosses.AddRange(BossHomeConfig.GetValues().Where(static row => row.MonsterType == Boss)
            .OrderBy(static row => NPCConfig.Get(row.NPCID)?.NPCLV ?? 0).ThenByDescending(static row => row.FloorNum)
            .Select(static row => row.NPCID));
        vipLackFloorCost = ConfigParse.GetDic<int, int>(FuncConfigConfig.Get("BossHomeCost")?.Numerical1) ?? [];
    }

    static readonly Comparer<int> byStrength = Comparer<int>.Create(FindPreciousModel.BossCompare);

    void OnPlayerData(PlayerDataType type) { if (type == PlayerDataType.VIPLv) UpdateRedpoint(); }
    void OnFunction(int function) { if (function == Function) UpdateRedpoint(); }

    public int selectedFloor
    {
        get => m_SelectedFloor;
        set
        {
            if (m_SelectedFloor == value) return;
            m_SelectedFloor = value;
            Signals.RaiseEach(bossHomeFloorSelectedEvent, value);
        }
    }

    /// <summary>Bosses that the hero has killed here today.</summary>
    public int wearyValue
    {
        get => m_WearyValue;
        set
        {
            m_WearyValue = value;
            UpdateRedpoint();
            Signals.RaiseEach(bossWearyValueChangeEvent);
        }
    }

    public int boughtTimes
    {
        get => m_BoughtTimes;
        set
        {
            m_BoughtTimes = value;
            UpdateRedpoint();
            Signals.RaiseEach(boughtTimeChangeEvent);
        }
    }

    /// <summary>Number of kills that give rewards in a day.</summary>
    internal int AllowedKills => DailyLimit + boughtTimes;
    /// <summary>Number of kills that still give rewards today.</summary>
    public int remindTimes => AllowedKills - wearyValue;

    void UpdateRedpoint()
    {
        bossHomeRedpoint.count = FuncOpen.Instance.IsFuncOpen(Function) ? remindTimes : 0;
        bossHomeRedpoint.state = bossHomeRedpoint.count >= 1 ? RedPointState.Quantity : RedPointState.None;
    }

    public bool TryGetBossHomeData(int floor, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out BossHomeData? data) =>
        bossHomes.TryGetValue(floor, out data);

    /// <summary>VIP level from which the floor is free. It is -1 because all floors are free for everybody.</summary>
    public int GetFloorVipRequirement(int floor) => -1;
    public int GetVipLackCost(int floor) => vipLackFloorCost.GetValueOrDefault(floor);

    /// <summary>The hero's floor if he is in the boss home, otherwise the floor of the strongest boss that he can beat.</summary>
    public int GetRecommendFloor()
    {
        if (Hero.VIPLv < GetFloorVipRequirement(1)) return 1;
        if (Hero.MapID == BOSSHOME_MAPID) return Hero.FBID + 1;
        int boss = sortedBosses.FindLast(boss => Bosses.IsBossUnlock(boss) && Hero.VIPLv >= GetFloorVipRequirement(GetFloor(boss))
            && Bosses.IsPlayerLevelLargerOrBiggerThanBoss(boss));
        return boss == 0 ? 1 : GetFloor(boss);
    }

    static int GetFloor(int boss) => BossHomeConfig.Get(boss)?.FloorNum ?? 1;

    /// <summary>The NPCs of one floor: common monsters first, then bosses, each from weak to strong.</summary>
    public class BossHomeData(int id, List<int> bossIds)
    {
        public int id { get; } = id;
        public List<int> bossIds { get; } = bossIds;

        static bool IsBoss(int npc) => BossHomeConfig.Get(npc)?.MonsterType == Boss;

        public List<int> GetShowBosses() => FindPreciousModel.SelectForList(bossIds, static npc => !IsBoss(npc) || Bosses.IsBossUnlock(npc));

        public int GetRecommendNpc() =>
            bossIds.FindLast(static npc => IsBoss(npc) && Bosses.IsBossUnlock(npc) && Bosses.IsPlayerLevelLargerOrBiggerThanBoss(npc))
            is not 0 and var best ? best : bossIds.FirstOrDefault();
    }
}
