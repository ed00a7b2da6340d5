namespace Vexal.UI;

/// <summary>
/// The rune towers: the next floor, the floors that can be swept, and animations that the player hasn't seen yet. <see cref="RuneModel"/> knows
/// how many floors the hero has passed.
/// </summary>
public partial class RuneTowerModel : Model, IBeforePlayerDataInitialize, ISwitchAccount, IPlayerLoginOk, IMapInitOk
{
    public const int RUNETOWER_MAPID = MapIds.RuneTower;
    const int SweepActionId = 11, TowerRedpointId = 37, RuneRedpointId = 37002;

    /// <summary>Floor ids from the bottom up.</summary>
    List<int> sortedFloors = [];
    /// <summary>Floor id by tower and by the floor's index in it.</summary>
    readonly Dictionary<int, Dictionary<int, int>> towerFloors = [];
    readonly OrderedDictionary<int, int> runeCategoryUnLockFloor = [];

    readonly Redpoint towerRedpoint = new(TowerRedpointId), runeRedpoint = new(TowerRedpointId, RuneRedpointId);
    bool serverInited;
    int m_SelectedFloor, m_SweepBoughtTimes;

    /// <summary>The passed floor whose new type of runes is to be announced; 0 if there is none.</summary>
    public int wannaShowPassFloor { get; set; }
    /// <summary>The finished tower whose collapse is to be shown; 0 if there is none.</summary>
    public int wannaShowUnlockTower { get; set; }
    /// <summary>The player is being asked whether the hero should continue.</summary>
    public bool waitNextConfirm { get; set; }

    public event Action<int>? selectedFloorEvent, sweepBoughtTimesChangeEvent;

    static RuneModel Runes => RuneModel.Instance;
    static DailyQuestModel DailyQuests => DailyQuestModel.Instance;

    /// <summary>The highest floor that the hero had passed at the end of yesterday; 0 if there is none. A sweep goes up to it.</summary>
    public int yesterdayPassFloor { get; set { field = value; UpdateRedpoint(); } }
    public int selectedFloor { get => m_SelectedFloor; set => Signals.Change(ref m_SelectedFloor, value, selectedFloorEvent); }
    public int sweepBoughtTimes { get => m_SweepBoughtTimes; set => Signals.Change(ref m_SweepBoughtTimes, value, sweepBoughtTimesChangeEvent); }

    /// <summary>What the player has already been shown. Saved on the device, so that nothing is shown twice.</summary>
    public int showedPassFloor { get => LocalSave.GetInt(GetSaveKey("_NewPassTower")); set => LocalSave.SetInt(GetSaveKey("_NewPassTower"), value); }
    public int showedUnLockTower { get => LocalSave.GetInt(GetSaveKey("_UnLockShowTower")); set => LocalSave.SetInt(GetSaveKey("_UnLockShowTower"), value); }
    static string GetSaveKey(string suffix) => PlayerDatas.Instance.baseData.PlayerID + suffix;

    /// <summary>The next floor to climb. When all are passed, it is the highest one.</summary>
    public int currentFloor =>
        sortedFloors.Find(static floor => floor > Runes.passRuneTowerFloor) is > 0 and var next ? next : sortedFloors.LastOrDefault();
    public int currentTower => GetTowerId(currentFloor);
    public bool allTowerCompleted => sortedFloors.Count > 0 && Runes.passRuneTowerFloor == sortedFloors[^1];

    /// <summary>True if the hero can go straight to the next floor. The next tower must be entered from outside.</summary>
    public bool canContinue =>
        !allTowerCompleted && RuneTowerFloorConfig.Get(Runes.passRuneTowerFloor) is { AutoExit: 0 } passed && passed.TowerId == currentTower;

    public override void Init()
    {
        ParseConfig();
        Runes.onRuneTowerRefresh += OnPassNewTowerFloor;
        DailyQuests.dailyQuestProgressUpdateEvent += OnRuneTowerSweepTimeChange;
    }

    void ParseConfig()
    {
        foreach (var row in RuneTowerFloorConfig.GetValues())
        {
            if (!towerFloors.TryGetValue(row.TowerId, out var floors)) towerFloors[row.TowerId] = floors = [];
            floors[row.FloorIndex] = row.ID;
        }
        sortedFloors = [.. towerFloors.Values.SelectMany(static floors => floors.Values).Order()];
        foreach (var rune in RuneConfig.GetValues()) runeCategoryUnLockFloor[ItemConfig.Get(rune.ID)?.Effect1 ?? 0] = rune.TowerID;
    }

    public void OnBeforePlayerDataInitialize() => serverInited = false;

    /// <summary>The next hero must not see the collapse of a tower that another hero has finished.</summary>
    public void OnSwitchAccount() => wannaShowUnlockTower = 0;

    /// <summary>Floors that were passed before the login aren't announced.</summary>
    public void OnPlayerLoginOk()
    {
        serverInited = true;
        showedPassFloor = Math.Max(showedPassFloor, Runes.passRuneTowerFloor);
    }

    public void OnMapInitOk() { if (PlayerDatas.Instance.baseData.MapID == RUNETOWER_MAPID) RequestSetDungeonAction(); }

    static int GetTowerId(int floor) => RuneTowerFloorConfig.Get(floor)?.TowerId ?? 0;

    public int GetFloorCount(int towerId) => towerFloors.GetValueOrDefault(towerId)?.Count ?? 0;
    public int GetFloorId(int towerId, int floorIndex) => towerFloors.GetValueOrDefault(towerId)?.GetValueOrDefault(floorIndex) ?? 0;
    public bool IsTowerLastFloor(int floorId) => GetFloorId(GetTowerId(floorId), GetFloorCount(GetTowerId(floorId))) == floorId;

    /// <summary>Number of rune slots that are open when this floor is passed. The first one is always open.</summary>
    public int GetAccumulativeUnLockHoleCount(int floorId) =>
        1 + (sortedFloors.Contains(floorId)
            ? sortedFloors.TakeWhile(floor => floor <= floorId).Sum(static floor => RuneTowerFloorConfig.Get(floor)!.UnLockHole) : 0);

    /// <summary>
    /// The next floor of the same tower, starting with this one, that unlocks anything for the runes. If there is none, this floor.
    /// </summary>
    public int GetNextUnLockFloor(int floorId) => sortedFloors.Find(floor => floor >= floorId && GetTowerId(floor) == GetTowerId(floorId)
        && RuneTowerFloorConfig.Get(floor) is { UnLockRune: > 0 } or { UnLockHole: > 0 } or { UnLockCompose: > 0 }) is > 0 and var next
        ? next : floorId;

    public List<int> GetUnLockedRuneCategorys() => [.. runeCategoryUnLockFloor.Where(one => one.Value <= currentFloor).Select(static one => one.Key)];

    [PublicApi]
    public List<int> GetSweepableTowers() =>
        [.. sortedFloors.TakeWhile(static floor => floor <= Runes.passRuneTowerFloor).Select(GetTowerId).Distinct()];

    public void RequestChallengeTower() => DungeonModel.Instance.SingleChallenge(RUNETOWER_MAPID, 0);

    /// <summary>Makes the boss of the next floor appear.</summary>
    public void RequestSetDungeonAction() =>
        GameNetSystem.Instance.SendInfo(new CA508_tagCMDoFBAction { ActionType = 0, ActionInfo = (uint)currentFloor });

    void OnRuneTowerSweepTimeChange(int action) { if (action == SweepActionId) UpdateRedpoint(); }

    void UpdateRedpoint() => runeRedpoint.state =
        yesterdayPassFloor > 0 && DailyQuests.GetDailyQuestCompletedTimes(DailyQuestType.RuneTowerSweep) < 1
        ? RedPointState.Simple : RedPointState.None;

    /// <summary>
    /// A new type of runes is announced when the hero leaves the tower. The collapse of a finished tower is shown when its window opens next.
    /// </summary>
    void OnPassNewTowerFloor()
    {
        int passed = Runes.passRuneTowerFloor;
        if (!serverInited || RuneTowerFloorConfig.Get(passed) is not { } row) return;
        if (row.UnLockRune > 0 && showedPassFloor < passed)
        {
            wannaShowPassFloor = passed;
            PopupWindowsProcessor.Instance.Add(nameof(RuneNewGotWin));
        }
        if (!allTowerCompleted && row.TowerId != currentTower && showedUnLockTower < row.TowerId) wannaShowUnlockTower = row.TowerId;
    }
}
