namespace Vexal.UI;

/// <summary>
/// The demon jar: a dungeon with one boss on each line. The first boss is fought alone, the others together with other players. Holds which
/// bosses the hero can fight, which respawns he is told about automatically, and how many entries he has left today.
/// </summary>
public partial class DemonJarModel : BossListModel, IBeforePlayerDataInitialize, IAfterPlayerDataInitialize, IPlayerLoginOk, ISwitchAccount
{
    public const int DATA_MAPID = MapIds.DemonJar, SINGLEMAPID = MapIds.SoloDemonJar, TOTALTIME_LIMIT = 3, DEMONJAR_REDPOINTID = 77001;
    const int Function = FuncIds.DemonJar;

    /// <param name="unLockLevel">The boss's own level.</param>
    public class DemonJarBossData(int id, int unLockLevel)
    {
        public int id { get; } = id;
        public int unLockLevel { get; } = unLockLevel;
        /// <summary>Number of players who are fighting this boss now.</summary>
        public int participant { get; set; }
    }

    readonly List<int> sortedBossIds = [];
    readonly Dictionary<int, DemonJarBossData> demonBosses = [];
    readonly Dictionary<int, int> lineToBoss = [];
    bool m_IsDoubleAward, m_AutoChallenge;

    public readonly Redpoint redpoint = new(FindPreciousModel.FINDPRECIOUS_REDPOINTID, DEMONJAR_REDPOINTID);

    /// <summary>Raised with the boss's id.</summary>
    public event Action<int>? participantChangeEvent;
    public event Action? doubleAwardChangeEvent, autoChallengeChangeEvent;

    /// <summary>The hero may use double rewards without the VIP privilege.</summary>
    public bool oldDouble { get; set; }
    /// <summary>The boss of the fight that was started automatically; 0 if there is none.</summary>
    public int autoChallengeBoss { get; set; }
    /// <summary>Ask the player before he spends two entries on a weaker boss than he could fight.</summary>
    public bool doubleToKillLowerBossHint { get; set; }
    /// <summary>The window keeps the selected boss when it opens next.</summary>
    public bool lockSelectedBoss { get; set; }
    /// <summary>Number of souls that <see cref="DemonJarSoulIncreaseWin"/> shows; 0 if it has nothing to show.</summary>
    public int demonJarSoulIncreaseDelta { get; set; }

    /// <summary>Server setting: a fight costs two entries and gives double rewards.</summary>
    public bool isDoubleAward { get => m_IsDoubleAward; set => Set(ref m_IsDoubleAward, value, doubleAwardChangeEvent); }
    /// <summary>Fights are started automatically. The setting isn't saved, so it is off after each start of the game.</summary>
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
        Dungeons.dungeonCoolDownEvent += OnCountdown;
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunctionChange;
        GameNetSystem.logOutEvent += ForgetSouls;
    }

    public override void UnInit()
    {
        Dungeons.dungeonRecordChangeEvent -= OnDungeonRecordUpdate;
        Dungeons.updateDungeonBuyCnt -= UpdateRedpointFromLevel;
        Dungeons.countRemainTimeChangeEvent -= OnCountRemainTime;
        Dungeons.dungeonCoolDownEvent -= OnCountdown;
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFunctionChange;
        GameNetSystem.logOutEvent -= ForgetSouls;
    }

    void ParseConfig()
    {
        // Rows without a line belong to an older entrance and aren't shown in the window.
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
        if (IsOpen && GetRecommendBoss() is not 0 and var boss && !Bosses.IsBossSubscribed(boss)) Bosses.RequestSubscribeBoss(boss, true);
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerLevelUp;
        MapModel.Instance.mapLinesUpdateEvent += OnMapLineUpdateEvent;
    }

    public void OnPlayerLoginOk()
    {
        AutoSubscribeLastUnLockBoss();
        UpdateRedpointFromLevel();
        ParseLocalSaveAutoChallengeLogs();
        DemonJarAutoChallenge.Instance.Begin();
    }

    /// <summary>This isn't done at a login, because the server sends the login's records also when the hero comes home from a solo boss.</summary>
    void ForgetSouls()
    {
        demonJarSoulIncreaseDelta = 0;
        PopupWindowsProcessor.Instance.Remove(nameof(DemonJarSoulIncreaseWin));
    }

    public void OnSwitchAccount()
    {
        (doubleToKillLowerBossHint, autoChallengeBoss, autoChallenge) = (true, 0, false);
        paidFightEnds.Clear();
    }

    [PublicApi] public bool TryGetBossData(int bossId, out DemonJarBossData? data) => demonBosses.TryGetValue(bossId, out data);
    public int GetBossIdByLine(int lineId) => lineToBoss.GetValueOrDefault(lineId);
    public static int GetLineId(int bossId) => DemonJarConfig.Get(bossId)?.LineID ?? 0;
    /// <summary>The hero fights this boss alone. It is always alive.</summary>
    public bool IsPersonalBoss(int bossId) => DemonJarConfig.Get(bossId) is { CanEnterTimes: not 0 };
    /// <summary>Entries that the hero has left today.</summary>
    public int GetSurplusTimes() => Dungeons.GetTotalTimes(DATA_MAPID) - Dungeons.GetEnterTimes(DATA_MAPID);

    public bool IsPlayerLevelEnough(int bossId) => Bosses.IsPlayerLevelLargerOrBiggerThanBoss(bossId);
    public bool IsPlayerRealmEnough(int bossId) => Bosses.IsBossUnlock(bossId);
    public bool IsBossUnlock(int bossId) => IsPlayerRealmEnough(bossId) && IsPlayerLevelEnough(bossId);

    public int GetRecommendBoss() => IsOpen ? Bosses.ChooseRecommended(sortedBossIds) : sortedBossIds.FirstOrDefault();
    public int GetLastUnlockBoss() => sortedBossIds.FindLast(IsBossUnlock);
    /// <summary>Bosses for the list. They count as unlocked if the hero's realm is high enough, whatever his level.</summary>
    public List<int> GetDemonJarBosses() => FindPreciousModel.SelectForList(sortedBossIds, Bosses.IsBossUnlock);

    public void RequestSetDoubleAward(bool isDouble) =>
        GameNetSystem.Instance.SendInfo(new CB103_tagCMSetFMTDouble { IsDouble = (byte)(isDouble ? 1 : 0) });

    /// <summary>
    /// Turns on respawn notices for the strongest boss that the hero can fight, and turns off those that were turned on automatically before. If
    /// the player has turned a notice off himself, it stays off.
    /// </summary>
    void AutoSubscribeLastUnLockBoss()
    {
        if (!IsOpen || GetLastUnlockBoss() is not (not 0 and var best)) return;
        foreach (int other in sortedBossIds) if (other != best && Bosses.IsBossAutoSubscribe(other)) Bosses.RequestDeSubscribeBoss(other);
        if (!Bosses.IsBossNeverSubscribe(best) || DemonJarConfig.Get(best) is not { AutoAttention: 1 } row) return;
        Bosses.RequestSubscribeBoss(best, true);
        if (Bosses.IsBossAlive(best) && (row.CanEnterTimes == 0 || GetBossGrade(best) == 0)) Bosses.AddOneBossRebornNotify(best);
    }

    static int GetBossGrade(int bossId) => Dungeons.GetGrade(new(DATA_MAPID, GetLineId(bossId)));

    void OnDungeonRecordUpdate(int dataMapId)
    {
        if (dataMapId != DATA_MAPID) return;
        UpdateRedpointFromLevel();
        foreach (int boss in sortedBossIds)
        {
            if (DemonJarConfig.Get(boss) is not { CancelAttentionAfterKill: 1 } || !Bosses.IsBossAutoSubscribe(boss) || GetBossGrade(boss) == 0)
                continue;
            Bosses.RequestDeSubscribeBoss(boss);
            // The respawn notice was still open during the fight.
            Bosses.RemoveOneBossRebornNotify(boss);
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
            int playerCount = lines.Where(line => line.lineIndex == GetLineId(boss)).Select(static line => line.playerCount).FirstOrDefault();
            var data = demonBosses[boss];
            if (playerCount == data.participant) continue;
            data.participant = playerCount;
            Signals.RaiseEach(participantChangeEvent, boss);
        }
    }
}
