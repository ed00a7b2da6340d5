namespace Vexal.UI;

/// <summary>
/// The five sablecrest bosses. Each has a line of its own and needs a certain level and realm. <see cref="FindPreciousModel"/> knows whether a
/// boss is alive. This model knows the entry conditions, the number of players on each line, and to whom the boss belongs.
/// </summary>
public partial class SablecrestBossModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk, IMapInitOk, ISwitchAccount
{
    public const int SABLECREST_MAP = MapIds.SablecrestBoss, FUNCTIONID = FuncIds.SablecrestBoss, SABLECREST_REDPOINTID = 77003;

    public readonly record struct SablecrestBossCondition(int level, int realmLevel);
    public readonly record struct SablecrestBossData(int bossNpcId, int lineId, SablecrestBossCondition challengeCondition,
        IReadOnlyList<int> conditionSorts);
    /// <param name="belongToPlayerName">The player who gets the boss's drops if it dies now; empty if there is none.</param>
    public readonly record struct SablecrestBossLine(int playerCount, string belongToPlayerName);

    readonly List<SablecrestBossData> sablecrestBosses = [];
    readonly Dictionary<int, SablecrestBossLine> sablecrestBossLineDict = [];
    readonly Dictionary<int, List<Item>> dropItemDict = [];
    int m_SelectBossId;

    public readonly Redpoint redpoint = new(FindPreciousModel.FINDPRECIOUS_REDPOINTID, SABLECREST_REDPOINTID);
    /// <summary>Players who have at least this many entries left can't buy more.</summary>
    public int challengeLimitCount { get; private set; }
    /// <summary>The boss that the window selects when it opens next; 0 for the recommended one.</summary>
    public int assginSelectBossId { get; set; }

    /// <summary>Raised with the boss's id.</summary>
    public event Action<int>? selectBossRefresh;
    public event Action? bossLineRefresh;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static FindPreciousModel Bosses => FindPreciousModel.Instance;
    static DungeonModel Dungeons => DungeonModel.Instance;
    public static int EntriesLeft => Dungeons.GetTotalTimes(SABLECREST_MAP) - Dungeons.GetEnterTimes(SABLECREST_MAP);

    public override void Init()
    {
        ParseConfig();
        Dungeons.dungeonRecordChangeEvent += OnDungeonRecordChange;
        Dungeons.updateDungeonBuyCnt += UpdateRedpoint;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunctionChange;
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
    }

    public override void UnInit()
    {
        Dungeons.dungeonRecordChangeEvent -= OnDungeonRecordChange;
        Dungeons.updateDungeonBuyCnt -= UpdateRedpoint;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFunctionChange;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
    }

    public void ParseConfig()
    {
        sablecrestBosses.Clear();
        foreach (var row in SablecrestBossConfig.GetValues())
        {
            int level = DungeonConfig.Get(Dungeons.GetDungeonId(SABLECREST_MAP, row.LineID))?.LVLimitMin ?? 0;
            sablecrestBosses.Add(new(row.NPCID, row.LineID, new(level, row.RealmLV), [.. row.conditionSorts]));
            dropItemDict[row.NPCID] = row.Drops;
        }
        sablecrestBosses.Sort(SortCompare);
        challengeLimitCount = Numbers.ReadOr<int>(FuncConfigConfig.Get("MorvaneBossCntCfg")?.Numerical2);
    }

    public static int SortCompare(SablecrestBossData a, SablecrestBossData b) =>
        (a.challengeCondition.level, a.challengeCondition.realmLevel).CompareTo((b.challengeCondition.level, b.challengeCondition.realmLevel));

    public void OnBeforePlayerDataInitialize() => sablecrestBossLineDict.Clear();

    public void OnPlayerLoginOk()
    {
        UpdateRedpoint();
        AutoSubscribeLastUnLockBoss(GetLatestUnLockBoss());
    }

    void OnDungeonRecordChange(int map) { if (map == SABLECREST_MAP) UpdateRedpoint(); }
    void OnFunctionChange(int function) { if (function == FUNCTIONID) OnPlayerLoginOk(); }

    void OnPlayerDataRefresh(PlayerDataType type)
    {
        if (type is not (PlayerDataType.RealmLevel or PlayerDataType.LV)) return;
        UpdateRedpoint();
        if (FuncOpen.Instance.IsFuncOpen(FUNCTIONID)) AutoSubscribeLastUnLockBoss(GetLatestUnLockBoss());
    }

    public int selectBossId
    {
        get => m_SelectBossId;
        set
        {
            if (m_SelectBossId == value) return;
            m_SelectBossId = value;
            Signals.RaiseEach(selectBossRefresh, value);
        }
    }

    bool TryGet(int bossId, out SablecrestBossData data)
    {
        data = sablecrestBosses.Find(one => one.bossNpcId == bossId);
        return bossId != 0 && data.bossNpcId == bossId;
    }

    public bool IsSablecrestBoss(int bossNpcId) => TryGet(bossNpcId, out _);
    public List<int> GetSablecrestBosses() => [.. sablecrestBosses.Select(static one => one.bossNpcId)];
    public bool TryGetDropItems(int bossId, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out List<Item>? items) =>
        dropItemDict.TryGetValue(bossId, out items);

    [PublicApi] public bool TryGetCondition(int bossId, out SablecrestBossCondition condition)
    {
        bool known = TryGet(bossId, out var data);
        condition = data.challengeCondition;
        return known;
    }

    public bool TryGetBossLine(int bossId, out SablecrestBossLine line) =>
        sablecrestBossLineDict.TryGetValue(TryGet(bossId, out var data) ? data.lineId : -1, out line);
    public int GetParticipantCount(int bossId) => TryGetBossLine(bossId, out var line) ? line.playerCount : 0;

    public void OnReceivePackage(HA007_tagGCFBLinePlayerCnt record)
    {
        if (record.MapID != SABLECREST_MAP) return;
        sablecrestBossLineDict.Clear();
        foreach (var lineInfo in record.FBLineInfoList ?? [])
            sablecrestBossLineDict[lineInfo.FBLineID] = new(lineInfo.PlayerCnt, UIHelper.ServerStringTrim(lineInfo.ExtraStr));
        Signals.RaiseEach(bossLineRefresh);
    }

    public void UpdateRedpoint()
    {
        bool open = FuncOpen.Instance.IsFuncOpen(FUNCTIONID) && sablecrestBosses.Exists(one => IsBossUnLocked(one.bossNpcId, out _));
        redpoint.count = open ? EntriesLeft : 0;
        redpoint.state = redpoint.count >= 1 ? RedPointState.Quantity : RedPointState.None;
    }
}
