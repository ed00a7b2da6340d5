using Vexal.UI;

/// <summary>The list to which a boss belongs.</summary>
public enum FindPreciousType { WorldBoss, BossHome, PersonalBoss, ElderGodArea, DemonJar, CrossServerBoss = 6, SablecrestBoss, None = 99 }

/// <summary>
/// All bosses that can be hunted: which are alive, when the others respawn, and who killed them. Every boss list uses this model. The other parts
/// of the class hold the bosses that the player follows, and the notices about them.
/// </summary>
public partial class FindPreciousModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk, ISwitchAccount, IMapInitOk
{
    public const int PREPOSE_SECONDS = 120, FINDPRECIOUS_REDPOINTID = 76000, FINDPRECIOUS_REDPOINTIDEX = 76666, LOOTPRECIOUs_REDPOINTID = 77000;
    /// <summary>Lists show all bosses that the hero has unlocked, and this many of the locked ones.</summary>
    public const int ShowLockBossCnt = 6;

    readonly Dictionary<int, BossInfo> bossInfos = [];
    bool serverInited;

    readonly Redpoint findPreciousRedpoint = new(FINDPRECIOUS_REDPOINTID);
    public readonly Redpoint lootPreciousRedpoint = new(LOOTPRECIOUs_REDPOINTID);
    /// <summary>The boss for which the window of kill records opens.</summary>
    public int ViewKillRecordsBoss { get; set; }

    /// <summary>Raised with the boss's id.</summary>
    public event Action<int>? bossInfoUpdateEvent;

    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static DungeonModel Dungeons => DungeonModel.Instance;

    public override void Init()
    {
        DTCA003_tagUniversalGameRecInfo.onGetUniversalGameInfo += OnPreciousDropRecordUpdate;
        FindPreciousTimer.bossRebornNotifyEvent += OnBossRebornUpComing;
        // Creates the model now, because it must handle the first login and nothing else uses it before.
        _ = SablecrestBossModel.Instance;
    }

    public override void UnInit()
    {
        DTCA003_tagUniversalGameRecInfo.onGetUniversalGameInfo -= OnPreciousDropRecordUpdate;
        FindPreciousTimer.bossRebornNotifyEvent -= OnBossRebornUpComing;
    }

    public void OnBeforePlayerDataInitialize() => serverInited = false;

    public void OnPlayerLoginOk()
    {
        serverInited = true;
        RequestQueryBossInfo(0);
        InitializeBossNotify();
    }

    /// <summary>Requests the state of one boss, or of all with 0.</summary>
    public void RequestQueryBossInfo(int bossId) =>
        GameNetSystem.Instance.SendInfo(new CA904_tagCGQueryBossInfo { BossIDList = bossId == 0 ? [] : [(uint)bossId] });

    public void OnUpdateBossInfos(HA902_tagGCGameWorldBossInfo record)
    {
        foreach (var entry in record.BossInfoList ?? []) Update((int)entry.BossID, entry);
        if (!serverInited) PersonalBossModel.Instance.UpdateRedpoint();
    }

    void Update(int bossId, HA902_tagGCGameWorldBossInfo.tagBossInfoObj entry)
    {
        bool before = IsBossAlive(bossId), first = !bossInfos.TryGetValue(bossId, out var info);
        if (info is null) bossInfos[bossId] = info = new(bossId);
        info.UpdateBossInfo(entry);
        bool alive = IsBossAlive(bossId);
        if (!alive) RemoveOneBossRebornNotify(bossId);
        // A boss that the server sends for the first time needs a notice as well, even if it is dead.
        if (alive != before || first) ScheduleNotice(info, alive);
        Signals.RaiseEach(bossInfoUpdateEvent, bossId);
    }

    public void OnUpdateBossLineInfos(HA901_tagGCBossShuntLineStateInfo record)
    {
        foreach (var lineState in record.BossLineStateInfo ?? [])
            if (bossInfos.TryGetValue((int)lineState.BossID, out var info)) info.UpdateLines(lineState.LineIDList ?? [], lineState.StateList ?? []);
    }

    public bool TryGetBossInfo(int bossId, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out BossInfo? info) =>
        bossInfos.TryGetValue(bossId, out info);
    public List<BossKillRecord>? GetBossKillRecords(int bossId) => bossInfos.GetValueOrDefault(bossId)?.killRecords;
    /// <summary>Seconds between the death of the boss and its respawn; 0 if the server hasn't sent them.</summary>
    public int GetRespawnSeconds(int bossId) => bossInfos.GetValueOrDefault(bossId)?.rebornTotalCd ?? 0;

    /// <summary>Bosses that each hero fights alone are always alive.</summary>
    public bool IsBossAlive(int bossId) =>
        DemonJarConfig.Get(bossId) is { CanEnterTimes: not 0 } || bossInfos.TryGetValue(bossId, out var info) && info.IsBossAlive();

    /// <summary>True if the hero's realm is high enough for the boss.</summary>
    public bool IsBossUnlock(int bossId) => Hero.realmLevel >= GetBossUnLockRealm(bossId);
    public int GetBossUnLockRealm(int bossId) => RealmConfig.Get(NPCConfig.Get(bossId)?.Realm ?? 0)?.LvLarge ?? 0;
    public bool IsPlayerLevelLargerOrBiggerThanBoss(int bossId) => Hero.LV >= (NPCConfig.Get(bossId)?.NPCLV ?? 0);

    public bool IsSameBigRealmStageBoss(int bossId)
    {
        var realms = RealmModel.Instance;
        return realms.GetRealmStage(Hero.realmLevel) == realms.GetRealmStage(NPCConfig.Get(bossId)?.Realm ?? 0);
    }

    public FindPreciousType GetBossFindPreciousType(int bossId) =>
        WorldBossConfig.Has(bossId) ? FindPreciousType.WorldBoss : BossHomeConfig.Has(bossId) ? FindPreciousType.BossHome
        : ElderGodAreaConfig.Has(bossId) ? FindPreciousType.ElderGodArea : DemonJarConfig.Has(bossId) ? FindPreciousType.DemonJar
        : PersonalBossConfig.Has(bossId) ? FindPreciousType.PersonalBoss : CrossServerBossConfig.Has(bossId) ? FindPreciousType.CrossServerBoss
        : SablecrestBossConfig.Has(bossId) ? FindPreciousType.SablecrestBoss : FindPreciousType.None;

    /// <summary>Id of the function (see <see cref="FuncOpen"/>) that opens the boss's window; 0 if there is none.</summary>
    public int GetFuncIDByBossID(int bossId) => GetBossFindPreciousType(bossId) switch
    {
        FindPreciousType.WorldBoss => 21, FindPreciousType.BossHome => 23, FindPreciousType.ElderGodArea => 92, FindPreciousType.DemonJar => 76,
        FindPreciousType.PersonalBoss => 22, FindPreciousType.CrossServerBoss => 162, FindPreciousType.SablecrestBoss => 163, _ => 0,
    };

    /// <summary>Key of the assist rewards for this boss in <see cref="GeneralDefine"/>; -1 if there are none.</summary>
    public int GetBossFuncIDByBossID(int bossId) => GetFuncIDByBossID(bossId) switch { 21 => 0, 23 => 1, 162 => 2, _ => -1 };

    /// <summary>Sorts by strength, the weakest first.</summary>
    public static int BossCompare(int a, int b)
    {
        var (first, second) = (NPCConfig.Get(a), NPCConfig.Get(b));
        int order = (first?.NPCLV ?? 0).CompareTo(second?.NPCLV ?? 0);
        if (order == 0) order = (first?.Realm ?? 0).CompareTo(second?.Realm ?? 0);
        return order != 0 ? order : a.CompareTo(b);
    }

    /// <summary>Keeps all unlocked bosses and the first <see cref="ShowLockBossCnt"/> of the locked ones, in the given order.</summary>
    public static List<int> SelectForList(IEnumerable<int> bosses, Func<int, bool> isUnlocked)
    {
        int locked = 0;
        return [.. bosses.Where(boss => isUnlocked(boss) || locked++ < ShowLockBossCnt)];
    }

    /// <summary>The strongest living boss of the hero's own realm stage that he can beat. If there is none, the strongest boss that he can beat, otherwise the weakest.</summary>
    /// <param name="bosses">The weakest first.</param>
    public int ChooseRecommended(IReadOnlyList<int> bosses, Func<int, bool>? isUnlocked = null)
    {
        var beatableBosses = bosses.Reverse().Where(boss => (isUnlocked ?? IsBossUnlock)(boss) && IsPlayerLevelLargerOrBiggerThanBoss(boss))
            .ToArray();
        return beatableBosses.Append(0)
            .First(boss => boss == 0 || IsBossAlive(boss) && IsSameBigRealmStageBoss(boss)) is not 0 and var recommendedBoss ? recommendedBoss
            : beatableBosses.Concat(bosses).FirstOrDefault();
    }
}
