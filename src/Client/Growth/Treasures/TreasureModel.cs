using System.Diagnostics.CodeAnalysis;
using Vexal.UI;

/// <summary>
/// The hero's treasures. Human treasures come with the main story, demon treasures for defeating all their bosses, fairy treasures by VIP level
/// or other conditions, and king treasures from arena seasons.
/// </summary>
public partial class TreasureModel : Model, IBeforePlayerDataInitialize, ISwitchAccount, IPlayerLoginOk
{
    public const int EntryRedpointId = 104;
    const int FurnaceTreasure = 301;

    readonly OrderedDictionary<int, Treasure> treasures = [];
    readonly Dictionary<int, List<int>> categories = [];
    readonly Dictionary<int, TreasureDungeon> dungeons = [];
    readonly Dictionary<int, Redpoint> points = [];
    readonly HashSet<int> finishedQuests = [];
    List<int> furnaceAchievements = [];
    int m_SelectedTreasure, m_CollectingHuman;
    (int level, ulong currentExp) monsterDamageTreasure;

    /// <summary>Fairy treasure → VIP level that brings it.</summary>
    [Tunable("TreasureGetVipLv")] public Dictionary<int, int> fairyTreasureGetDict { get; private set; } = [];
    /// <summary>Attributes gained for each day of sign-in.</summary>
    [Tunable("MWSignDayAttr")] Dictionary<int, int> SignIn { get; set; } = [];

    public bool isServerReady { get; private set; }
    /// <summary>Category shown in the windows, and the treasure to select when the selection opens (0 for none).</summary>
    public TreasureCategory currentCategory { get; set; } = TreasureCategory.Human;
    public int treasureGotoId { get; set; }
    /// <summary>Treasure that is marked as being collected.</summary>
    public int treasureCollectingShowId { get; set; }

    public event Action<int>? treasureSelectedEvent, treasureStateChangeEvent, treasureStageUpEvent, treasureCollectProgressRefresh,
        demonTreasureDungeonUpdate;
    /// <summary>Raised with the category when the hero starts collecting another treasure.</summary>
    public event Action<int>? collectingTreasureChangeEvent;
    public event Action? vipKillNPCTreasureEvent;

    public int selectedTreasure
    {
        get => m_SelectedTreasure;
        set
        {
            if (m_SelectedTreasure == value) return;
            m_SelectedTreasure = value;
            Signals.RaiseEach(treasureSelectedEvent, value);
        }
    }

    /// <summary>Treasure of the main story that the hero is collecting, or 0 for none.</summary>
    public int collectingHuman
    {
        get => m_CollectingHuman;
        private set
        {
            if (m_CollectingHuman == value) return;
            m_CollectingHuman = value;
            Signals.RaiseEach(collectingTreasureChangeEvent, (int)TreasureCategory.Human);
        }
    }

    /// <summary>Level and experience of the treasure that raises damage against monsters.</summary>
    public (int level, ulong currentExp) vipKillNPCTreasure
    {
        get => monsterDamageTreasure;
        set
        {
            monsterDamageTreasure = value;
            Signals.RaiseEach(vipKillNPCTreasureEvent);
        }
    }

    public override void Init()
    {
        TunableReader.Fill(this);
        _ = new Redpoint(MainRedDot.RedPoint_key, EntryRedpointId);
        foreach (var row in TreasureConfig.GetValues())
        {
            treasures[row.ID] = new(row.ID);
            if (!categories.TryGetValue(row.Category, out var ids))
            {
                categories[row.Category] = ids = [];
                _ = new Redpoint(EntryRedpointId, EntryRedpointId * 100 + row.Category);
            }
            ids.Add(row.ID);
            points[row.ID] = new(EntryRedpointId * 100 + row.Category, EntryRedpointId * 100000 + row.ID);
        }
        foreach (var rows in TreasureDungeonConfig.GetValues().GroupBy(static row => row.MWID)) dungeons[rows.Key] = new(rows.Key, rows);
        furnaceAchievements = [.. SuccessConfig.GetValues().Where(static row => row.MagicWeaponID == FurnaceTreasure).Select(static row => row.ID)];
        PlayerDatas.Instance.playerDataRefreshEvent += OnHeroDataChanged;
        AchievementModel.Instance.achievementAwardableEvent += OnAchievementChanged;
        AchievementModel.Instance.achievementCompletedEvent += OnAchievementChanged;
        TreasureFindHostModel.Instance.OnCompletedAct += _ => RefreshRedpoints();
        FuncOpen.Instance.OnFuncStateChangeEvent += function => { if (function == TreasureFindHostModel.Function) RefreshRedpoints(); };
        AddShowListeners();
    }

    public override void UnInit()
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= OnHeroDataChanged;
        RemoveShowListeners();
    }

    public void OnBeforePlayerDataInitialize()
    {
        isServerReady = false;
        foreach (var treasure in treasures.Values) (treasure.state, treasure.level, treasure.exp) = (TreasureState.Locked, 0, 0);
        foreach (var dungeon in dungeons.Values) dungeon.currentLevel = 0;
        finishedQuests.Clear();
        unlockAnims.Clear();
        m_CollectingHuman = treasureGotoId = treasureCollectingShowId = 0;
        monsterDamageTreasure = default;
    }

    /// <summary>
    /// Clears the selection and what hasn't been shown yet for another account. After a reconnect they stay: the window may still be open, and the
    /// player hasn't seen the others yet.
    /// </summary>
    public void OnSwitchAccount()
    {
        (currentCategory, m_SelectedTreasure, isRegulusPending) = (TreasureCategory.Human, 0, false);
        newTreasureQueue.Clear();
        currentNewTreasure = 0;
    }

    public void OnPlayerLoginOk()
    {
        UpdateStates();
        isServerReady = true;
        TryShowPending();
    }

    void OnHeroDataChanged(PlayerDataType type)
    {
        if (type is PlayerDataType.LV && isServerReady) UpdateStates();
        if (type is PlayerDataType.FightPoint or PlayerDataType.DEF) RefreshRedpoints();
    }

    /// <summary>
    /// Updates which treasures can be collected: the next one of the main story, and demon treasures whose previous treasure the hero owns.
    /// </summary>
    void UpdateStates()
    {
        foreach (var treasure in treasures.Values)
        {
            if (treasure.state == TreasureState.Collected || treasure.Row is not { } row) continue;
            bool isNext = row.PreTreasure == 0 || treasures.GetValueOrDefault(row.PreTreasure)?.state == TreasureState.Collected;
            bool canCollect = isNext && row.Category switch
            {
                (int)TreasureCategory.Human => true,
                (int)TreasureCategory.Demon => PlayerDatas.Instance.baseData.LV >= row.ChallengeLevel,
                _ => false,
            };
            if (canCollect == (treasure.state == TreasureState.Collecting)) continue;
            treasure.state = canCollect ? TreasureState.Collecting : TreasureState.Locked;
            if (!isServerReady) continue;
            if (canCollect) SetUnlockAnim(row.Category, treasure.id);
            Signals.RaiseEach(treasureStateChangeEvent, treasure.id);
        }
        collectingHuman = GetTreasureCategory(TreasureCategory.Human)?.Find(id => treasures[id].state == TreasureState.Collecting) ?? 0;
        RefreshRedpoints();
    }

    public int GetRedpointId(int treasure) => points.GetValueOrDefault(treasure)?.id ?? 0;

    void RefreshRedpoints()
    {
        foreach (var (id, dungeon) in dungeons)
            if (points.TryGetValue(id, out var point)) point.IsOn = CanFightNext(id, dungeon);
        if (points.TryGetValue(FurnaceTreasure, out var furnacePoint)) furnacePoint.IsOn = CanAdvanceFurnace;
        foreach (int id in TreasureFindHostModel.Instance.treasures)
            if (points.TryGetValue(id, out var point))
                point.IsOn = treasures[id].state != TreasureState.Collected && TreasureFindHostModel.Instance.CanClaimFor(id);
    }

    /// <summary>
    /// Whether the furnace treasure needs the player: its next achievement is reached, or all are completed and it can be activated.
    /// </summary>
    bool CanAdvanceFurnace => treasures.GetValueOrDefault(FurnaceTreasure) is { state: TreasureState.Collected, level: < 2 } && furnaceAchievements
        .Select(static id => AchievementModel.Instance.TryGetAchievement(id, out var achievement) ? achievement : null)
        .FirstOrDefault(static achievement => achievement is { completed: false }) is null or { IsReached: true };

    void OnAchievementChanged(int achievement) { if (furnaceAchievements.Contains(achievement)) RefreshRedpoints(); }

    bool CanFightNext(int id, TreasureDungeon dungeon) =>
        treasures.GetValueOrDefault(id)?.state == TreasureState.Collecting && dungeon.currentLevel < dungeon.maxLevel
        && dungeon.Get(dungeon.currentLevel + 1) is var next && IsStrongEnough(next);

    /// <summary>Returns whether either the hero's fight power or defence is enough for the boss.</summary>
    internal static bool IsStrongEnough(TreasureDungeonInfo next) =>
        PlayerDatas.Instance.baseData.FightPoint >= (ulong)next.fightPower || PlayerDatas.Instance.extersion.DEF >= next.defense;

    public void ReceivePackage(HA352_tagMCMagicWeaponLVInfo record)
    {
        foreach (var weaponInfo in record.InfoList ?? [])
        {
            if (!treasures.TryGetValue((int)weaponInfo.MWID, out var treasure)) continue;
            bool hasRisen = weaponInfo.LV > treasure.level;
            (treasure.level, treasure.exp) = (weaponInfo.LV, (int)weaponInfo.Exp);
            if (hasRisen && isServerReady) Signals.RaiseEach(treasureStageUpEvent, treasure.id);
            if (treasure.level > 0 && treasure.state != TreasureState.Collected) Collect(treasure);
            if (!dungeons.TryGetValue(treasure.id, out var dungeon)) continue;
            dungeon.currentLevel = weaponInfo.FBPassLV;
            Signals.RaiseEach(demonTreasureDungeonUpdate, treasure.id);
        }
        UpdateStates();
    }

    void Collect(Treasure treasure)
    {
        treasure.state = TreasureState.Collected;
        int category = treasure.Row?.Category ?? 0;
        if (IsRequireUnlockAnim(category) == treasure.id) SetUnlockAnim(category, 0);
        if (treasureCollectingShowId == treasure.id) treasureCollectingShowId = 0;
        if (isServerReady) QueueNewTreasure(treasure.id);
        Signals.RaiseEach(treasureStateChangeEvent, treasure.id);
    }

    public void ReceivePackage(H0823_tagDelMission deleted) => OnQuestCompleted((int)deleted.MissionID);
    public void ReceivePackage(H0827_tagMissionDesc mission)
    {
        const int done = 3;
        if (mission.MissionState == done) OnQuestCompleted((int)mission.MissionID);
    }

    /// <summary>Updates the clues and shows a new chapter when a quest is completed.</summary>
    void OnQuestCompleted(int quest)
    {
        if (!isServerReady || !finishedQuests.Add(quest)) return;
        if (TaskListConfig.Get(quest) is { FabaoID: > 0 and var treasure })
        {
            Signals.RaiseEach(treasureCollectProgressRefresh, treasure);
            if (GetClueProgress(treasure) >= 1) ShowTreasureFound(treasure);
        }
        if (TreasureChapterConfig.GetValues().Find(row => row.taskId == quest) is not { } chapter) return;
        newChapter = chapter.id;
        PopupWindowsProcessor.Instance.Add("TreasureChapterWin");
    }

    /// <summary>Treasure whose chapter is introduced next.</summary>
    public int newChapter { get; internal set; }
}
