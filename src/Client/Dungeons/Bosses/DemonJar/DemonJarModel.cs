namespace Vexal.UI;

/// <summary>
/// The jar: what people put away, a dungeon line for each. The first waits for one hero alone, at the others strangers fight along. It knows
/// whom the hero may open it for, whom he is reminded of by itself, and how often he may still go today.
/// </summary>
public partial class DemonJarModel : BeastListModel, IBeforePlayerDataInitialize, IAfterPlayerDataInitialize, IPlayerLoginOk, ISwitchAccount
{
    public const int DATA_MAPID = MapIds.JarHall, SINGLEMAPID = MapIds.OwnJarHall, TOTALTIME_LIMIT = 3, DEMONJAR_REDPOINTID = 77001;
    const int Function = FuncIds.DemonJar;

    /// <param name="unLockLevel">Of the beast itself.</param>
    public class DemonJarBossData(int id, int unLockLevel)
    {
        public int id { get; } = id;
        public int unLockLevel { get; } = unLockLevel;
        /// <summary>How many fight there just now.</summary>
        public int participant { get; set; }
    }

    readonly List<int> sortedBossIds = [];
    readonly Dictionary<int, DemonJarBossData> demonBosses = [];
    readonly Dictionary<int, int> lineToBoss = [];
    bool m_IsDoubleAward, m_AutoChallenge;

    public readonly Redpoint redpoint = new(FindPreciousModel.FINDPRECIOUS_REDPOINTID, DEMONJAR_REDPOINTID);

    /// <summary>With the beast.</summary>
    public event Action<int>? participantChangeEvent;
    public event Action? doubleAwardChangeEvent, autoChallengeChangeEvent;

    /// <summary>He may go for twice the things without being a guest of honour.</summary>
    public bool oldDouble { get; set; }
    /// <summary>To whom he has gone by himself; 0 for nobody.</summary>
    public int autoChallengeBoss { get; set; }
    /// <summary>He still wants to be asked before he spends two entries on a weaker one.</summary>
    public bool doubleToKillLowerBossHint { get; set; }
    /// <summary>The window keeps the chosen one the next time it opens.</summary>
    public bool lockSelectedBoss { get; set; }
    /// <summary>What the window of souls shows.</summary>
    public int demonJarSoulIncreaseDelta { get; set; }

    /// <summary>Two entries for twice the things, as the server has it.</summary>
    public bool isDoubleAward { get => m_IsDoubleAward; set => Set(ref m_IsDoubleAward, value, doubleAwardChangeEvent); }
    /// <summary>The hero goes for jars by himself. It begins anew with each run of the game.</summary>
    public bool autoChallenge { get => m_AutoChallenge; set => Set(ref m_AutoChallenge, value, autoChallengeChangeEvent); }

    static void Set(ref bool flag, bool value, Action? changed)
    {
        if (flag == value) return;
        flag = value;
        Signals.RaiseEach(changed);
    }

    static DungeonModel Dungeons => DungeonModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static bool IsOpen => FuncOpen.Instance.IsFuncOpen(Function);

    public override void Init()
    {
        doubleToKillLowerBossHint = true;
        ParseConfig();
        Dungeons.dungeonRecordChangeEvent += OnDungeonRecordUpdate;
        Dungeons.updateDungeonBuyCnt += UpdateRedpointFromLevel;
        Dungeons.countRemainTimeChangeEvent += OnCountRemainTime;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunctionChange;
    }

    public override void UnInit()
    {
        Dungeons.dungeonRecordChangeEvent -= OnDungeonRecordUpdate;
        Dungeons.updateDungeonBuyCnt -= UpdateRedpointFromLevel;
        Dungeons.countRemainTimeChangeEvent -= OnCountRemainTime;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFunctionChange;
    }

    void ParseConfig()
    {
        // What is left of an older side door has no line of its own in the window.
        foreach (var row in DemonJarConfig.GetValues().Where(static row => row.LineID > 0))
        {
            demonBosses[row.NPCID] = new(row.NPCID, NPCConfig.Get(row.NPCID)?.NPCLV ?? 0);
            lineToBoss[row.LineID] = row.NPCID;
        }
        sortedBossIds.AddRange(demonBosses.Keys);
        sortedBossIds.Sort(FindPreciousModel.BossCompare);
    }

    public void OnBeforePlayerDataInitialize()
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerLevelUp;
        MapModel.Instance.mapLinesUpdateEvent -= OnMapLineUpdateEvent;
    }

    public void OnAfterPlayerDataInitialize()
    {
        if (IsOpen && GetRecommendBoss() is not 0 and var boss && !Beasts.IsBossSubscribed(boss)) Beasts.RequestSubscribeBoss(boss, true);
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerLevelUp;
        MapModel.Instance.mapLinesUpdateEvent += OnMapLineUpdateEvent;
    }

    public void OnPlayerLoginOk()
    {
        demonJarSoulIncreaseDelta = 0;
        AutoSubscribeLastUnLockBoss();
        UpdateRedpointFromLevel();
        ParseLocalSaveAutoChallengeLogs();
        DemonJarAutoChallenge.Instance.Begin();
    }

    public void OnSwitchAccount() => (doubleToKillLowerBossHint, autoChallengeBoss, autoChallenge) = (true, 0, false);

    public bool TryGetBossData(int bossId, out DemonJarBossData? data) => demonBosses.TryGetValue(bossId, out data);
    public int GetBossIdByLine(int lineId) => lineToBoss.GetValueOrDefault(lineId);
    public static int LineOf(int bossId) => DemonJarConfig.Get(bossId)?.LineID ?? 0;
    /// <summary>It waits for one hero alone, always.</summary>
    public bool IsPersonalBoss(int bossId) => DemonJarConfig.Get(bossId) is { CanEnterTimes: not 0 };
    /// <summary>How often the hero may still go today.</summary>
    public int GetSurplusTimes() => Dungeons.GetTotalTimes(DATA_MAPID) - Dungeons.GetEnterTimes(DATA_MAPID);

    public bool IsPlayerLevelEnough(int bossId) => Beasts.IsPlayerLevelLargerOrBiggerThanBoss(bossId);
    public bool IsPlayerRealmEnough(int bossId) => Beasts.IsBossUnlock(bossId);
    public bool IsBossUnlock(int bossId) => IsPlayerRealmEnough(bossId) && IsPlayerLevelEnough(bossId);

    public int GetRecommendBoss() => IsOpen ? Beasts.Recommended(sortedBossIds) : sortedBossIds.FirstOrDefault();
    public int GetLastUnlockBoss() => sortedBossIds.FindLast(IsBossUnlock);
    /// <summary>Those of the window: a realm that is high enough counts, whatever the level.</summary>
    public List<int> GetDemonJarBosses() => FindPreciousModel.Listed(sortedBossIds, Beasts.IsBossUnlock);

    public void RequestSetDoubleAward(bool isDouble) =>
        GameNetSystem.Instance.SendInfo(new CB103_tagCMSetFMTDouble { IsDouble = (byte)(isDouble ? 1 : 0) });

    /// <summary>He hears of the strongest whom he can fight, without having asked. Whom he no longer wants to hear of stays so.</summary>
    void AutoSubscribeLastUnLockBoss()
    {
        if (!IsOpen || GetLastUnlockBoss() is not (not 0 and var best)) return;
        foreach (int other in sortedBossIds) if (other != best && Beasts.IsBossAutoSubscribe(other)) Beasts.RequestDeSubscribeBoss(other);
        if (!Beasts.IsBossNeverSubscribe(best) || DemonJarConfig.Get(best) is not { AutoAttention: 1 } row) return;
        Beasts.RequestSubscribeBoss(best, true);
        if (Beasts.IsBossAlive(best) && (row.CanEnterTimes == 0 || GradeOf(best) == 0)) Beasts.AddOneBossRebornNotify(best);
    }

    static int GradeOf(int bossId) => Dungeons.GetGrade(new(DATA_MAPID, LineOf(bossId)));

    void OnDungeonRecordUpdate(int dataMapId)
    {
        if (dataMapId != DATA_MAPID) return;
        UpdateRedpointFromLevel();
        foreach (int boss in sortedBossIds)
        {
            if (DemonJarConfig.Get(boss) is not { CancelAttentionAfterKill: 1 } || !Beasts.IsBossAutoSubscribe(boss) || GradeOf(boss) == 0) continue;
            Beasts.RequestDeSubscribeBoss(boss);
            // The card that calls him there has waited while he was there.
            Beasts.RemoveOneBossRebornNotify(boss);
        }
    }

    void OnCountRemainTime(int dataMapId) => UpdateRedpointFromLevel();
    void OnFunctionChange(int function) { if (function == Function) UpdateRedpointFromLevel(); }
    void UpdateRedpointFromLevel() { if (Hero.LV >= GeneralDefine.demonJarRedPoint) UpdateRedpoint(); }

    void UpdateRedpoint()
    {
        redpoint.count = IsOpen ? GetSurplusTimes() : 0;
        redpoint.state = redpoint.count >= 1 ? RedPointState.Quantity : RedPointState.None;
    }

    void OnPlayerLevelUp(PlayerDataType type)
    {
        if (type is PlayerDataType.LV or PlayerDataType.RealmLevel) AutoSubscribeLastUnLockBoss();
        if (type == PlayerDataType.LV && Hero.LV == GeneralDefine.demonJarRedPoint) UpdateRedpoint();
    }

    void OnMapLineUpdateEvent(int mapId)
    {
        if (mapId != DATA_MAPID) return;
        var lines = MapModel.Instance.GetMapLines(mapId) ?? [];
        foreach (int boss in sortedBossIds)
        {
            int there = lines.Where(line => line.lineIndex == LineOf(boss)).Select(static line => line.playerCount).FirstOrDefault();
            var data = demonBosses[boss];
            if (there == data.participant) continue;
            data.participant = there;
            Signals.RaiseEach(participantChangeEvent, boss);
        }
    }
}
