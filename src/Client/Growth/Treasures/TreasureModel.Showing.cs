using Vexal.UI;

// Shows newly received treasures. Quests, guides and other windows wait for this.
public partial class TreasureModel
{
    const string NewGotWindow = "TreasureNewGotWin", BaseWindow = "TreasureBaseWin", RegulusWindow = "TreasureRegulusPopWin";

    readonly Queue<int> newTreasureQueue = [];
    readonly Dictionary<int, int> unlockAnims = [];
    int currentNewTreasure;
    bool isRegulusPending;

    /// <summary>
    /// New treasure that is being shown or will be shown next, or 0 for none. Setting it to 0 continues with the next one in the queue.
    /// </summary>
    public int newGotTreasureId
    {
        get => currentNewTreasure;
        set => currentNewTreasure = value != 0 ? value : newTreasureQueue.TryDequeue(out int next) ? next : 0;
    }

    public bool newGotShowing => newGotTreasureId != 0;
    /// <summary>True from the moment when the hero gets the treasure until the player has seen the window about it.</summary>
    internal bool IsNew(int treasure) => newGotTreasureId == treasure || newTreasureQueue.Contains(treasure);
    /// <summary>True while the player looks at the new treasure, and in the prologue, which continues only after that.</summary>
    internal bool IsNewTreasureInFront => newGotShowing && (WindowCenter.Instance.IsOpen(NewGotWindow) || !PreFightMission.Instance.IsFinished());
    /// <summary>Whether the unlock of a treasure's feature is being shown.</summary>
    public bool treasureStageUpShow { get; set; }

    void AddShowListeners()
    {
        StageLoad.Instance.onStageLoadFinish += OnStageLoaded;
        BossShowModel.Instance.bossShowCompletedEvent += TryShowPending;
        NewBieCenter.Instance.guideCompletedEvent += OnGuideCompleted;
        WindowCenter.Instance.windowAfterCloseEvent += OnWindowClosed;
        GlobalTimeEvent.Instance.secondEvent += TryShowPending;
    }

    void RemoveShowListeners()
    {
        StageLoad.Instance.onStageLoadFinish -= OnStageLoaded;
        BossShowModel.Instance.bossShowCompletedEvent -= TryShowPending;
        NewBieCenter.Instance.guideCompletedEvent -= OnGuideCompleted;
        if (WindowCenter.IsValid()) WindowCenter.Instance.windowAfterCloseEvent -= OnWindowClosed;
        if (GlobalTimeEvent.IsValid()) GlobalTimeEvent.Instance.secondEvent -= TryShowPending;
    }

    /// <summary>Opens the panel with the current boss inside the treasure hall, and closes it elsewhere.</summary>
    void OnStageLoaded()
    {
        if (PlayerDatas.Instance.baseData.MapID == MapIds.TreasureHall) WindowCenter.Instance.Open<TreasureDungeonMissionHintWin>();
        else if (WindowCenter.Instance.IsOpen<TreasureDungeonMissionHintWin>())
            WindowCenter.Instance.CloseImmediately(nameof(TreasureDungeonMissionHintWin));
        TryShowPending();
    }

    /// <summary>All clues were found. An effect leads the player to the button for treasures, where the unlock animation follows.</summary>
    void ShowTreasureFound(int treasure)
    {
        if (PlayerDatas.Instance.hero is not { } hero || TreasureConfig.Get(treasure) is not { Category: (int)TreasureCategory.Human }) return;
        SetUnlockAnim((int)TreasureCategory.Human, treasure);
        EffectToFaBaoWin.StartPosition = hero.Pos;
        WindowCenter.Instance.Open<EffectToFaBaoWin>();
    }

    void OnGuideCompleted(int guide) => TryShowPending();
    void OnWindowClosed(Window window) => TryShowPending();

    void TryShowPending()
    {
        if (newGotShowing) TryOpenNewGotTreasureWin();
        else if (isRegulusPending) TryOpenRegulusPopWindow();
    }

    void QueueNewTreasure(int treasure)
    {
        if (newGotShowing) newTreasureQueue.Enqueue(treasure); else newGotTreasureId = treasure;
        TryOpenNewGotTreasureWin();
    }

    static bool IsMainScreenFree => WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !WindowCenter.Instance.ExistAnyFullScreenOrMaskWin();

    /// <summary>Opens the window for a new treasure, unless a dungeon, guide or other window is in the way. In that case it opens later.</summary>
    public void TryOpenNewGotTreasureWin()
    {
        if (!newGotShowing || !isServerReady || !IsMainScreenFree || WindowCenter.Instance.IsOpen(NewGotWindow)) return;
        if (StageLoad.Instance.isLoading || BossShowModel.BossShowing) return;
        if (PreFightMission.Instance.IsFinished() ? PlayerActivity.IsBusy : NewBieCenter.Instance.inGuiding) return;
        if (ClientDungeonStageUtility.isClientDungeon || MapUtility.IsDungeon(PlayerDatas.Instance.baseData.MapID)) return;
        WindowCenter.Instance.Announce(NewGotWindow);
    }

    /// <summary>Shows that the treasure for damage against monsters has reached a new level.</summary>
    public void TryOpenRegulusPopWindow()
    {
        if (!isServerReady) return;
        // Not every window that celebrates something covers the whole screen.
        isRegulusPending = !IsMainScreenFree || !WindowCenter.Instance.CanUseKeys() || DungeonEndWin.IsResultVisible;
        if (!isRegulusPending && !WindowCenter.Instance.IsOpen(RegulusWindow)) WindowCenter.Instance.Announce(RegulusWindow);
    }

    static string GetAnimKey(int category) => $"{PlayerDatas.Instance.PlayerId}{category}_TreasureUnlockShow";

    /// <summary>
    /// Treasure of the category whose unlock animation is pending, or 0 for none. It is shown when the player opens the treasure selection.
    /// </summary>
    public int IsRequireUnlockAnim(int category) =>
        unlockAnims.TryGetValue(category, out int id) ? id : unlockAnims[category] = LocalSave.GetInt(GetAnimKey(category));

    public void SetUnlockAnim(int category, int id)
    {
        unlockAnims[category] = id;
        LocalSave.SetInt(GetAnimKey(category), id);
    }

    /// <summary>Opens the treasure's page for a quest that requires progress with it.</summary>
    public void ShowForQuest(int treasure)
    {
        if (TreasureConfig.Get(treasure) is { } row) (currentCategory, selectedTreasure) = ((TreasureCategory)row.Category, treasure);
        WindowCenter.Instance.Open(BaseWindow, forceSync: true);
    }
}
