using Vexal.UI;

// Shows newly received treasures. Quests, guides and other windows wait for this.
public partial class TreasureModel
{
    const string NewGotWindow = "TreasureNewGotWin", BaseWindow = "TreasureBaseWin", RegulusWindow = "TreasureRegulusPopWin";

    readonly Queue<int> newGot = [];
    readonly Dictionary<int, int> unlockAnims = [];
    int shownNow;
    bool regulusWaits;

    /// <summary>
    /// New treasure that is being shown or will be shown next, or 0 for none. Setting it to 0 continues with the next one in the queue.
    /// </summary>
    public int newGotTreasureId
    {
        get => shownNow;
        set => shownNow = value != 0 ? value : newGot.TryDequeue(out int next) ? next : 0;
    }

    public bool newGotShowing => newGotTreasureId != 0;
    /// <summary>Whether the unlock of a treasure's feature is being shown.</summary>
    public bool treasureStageUpShow { get; set; }

    void WatchForShowing()
    {
        StageLoad.Instance.onStageLoadFinish += OnStage;
        BossShowModel.Instance.bossShowCompletedEvent += TryShow;
        NewBieCenter.Instance.guideCompletedEvent += OnGuide;
        WindowCenter.Instance.windowAfterCloseEvent += OnClosed;
    }

    void StopWatching()
    {
        StageLoad.Instance.onStageLoadFinish -= OnStage;
        BossShowModel.Instance.bossShowCompletedEvent -= TryShow;
        NewBieCenter.Instance.guideCompletedEvent -= OnGuide;
        if (WindowCenter.IsValid()) WindowCenter.Instance.windowAfterCloseEvent -= OnClosed;
    }

    /// <summary>Opens the panel with the current boss inside the treasure hall, and closes it elsewhere.</summary>
    void OnStage()
    {
        if (PlayerDatas.Instance.baseData.MapID == MapIds.TreasureHall) WindowCenter.Instance.Open<TreasureDungeonMissionHintWin>();
        else if (WindowCenter.Instance.IsOpen<TreasureDungeonMissionHintWin>()) WindowCenter.Instance.CloseImmediately(nameof(TreasureDungeonMissionHintWin));
        TryShow();
    }

    /// <summary>All clues were found. An effect leads the player to the button for treasures, where the unlock animation follows.</summary>
    void ShowTheWay(int treasure)
    {
        if (PlayerDatas.Instance.hero is not { } hero || TreasureConfig.Get(treasure) is not { Category: (int)TreasureCategory.Human }) return;
        SetUnlockAnim((int)TreasureCategory.Human, treasure);
        EffectToFaBaoWin.From = hero.Pos;
        WindowCenter.Instance.Open<EffectToFaBaoWin>();
    }

    void OnGuide(int guide) => TryShow();
    void OnClosed(Window window) => TryShow();

    void TryShow()
    {
        if (newGotShowing) TryOpenNewGotTreasureWin();
        else if (regulusWaits) TryOpenRegulusPopWindow();
    }

    void Announce(int treasure)
    {
        if (!UILoader.HasWindow(NewGotWindow)) return;
        if (newGotShowing) newGot.Enqueue(treasure); else newGotTreasureId = treasure;
        TryOpenNewGotTreasureWin();
    }

    static bool IsSceneFree => WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !WindowCenter.Instance.ExistAnyFullScreenOrMaskWin();

    /// <summary>Opens the window for a new treasure, unless a dungeon, guide or other window is in the way. In that case it opens later.</summary>
    public void TryOpenNewGotTreasureWin()
    {
        if (!newGotShowing || !isServerReady || !IsSceneFree || WindowCenter.Instance.IsOpen(NewGotWindow)) return;
        if (StageLoad.Instance.isLoading || BossShowModel.BossShowing || NewBieCenter.Instance.inGuiding) return;
        if (ClientDungeonStageUtility.isClientDungeon || MapUtility.IsDungeon(PlayerDatas.Instance.baseData.MapID)) return;
        WindowCenter.Instance.Open(NewGotWindow);
    }

    /// <summary>Shows that the treasure for damage against monsters has reached a new level.</summary>
    public void TryOpenRegulusPopWindow()
    {
        if (!isServerReady) return;
        regulusWaits = !IsSceneFree;
        if (!regulusWaits && !WindowCenter.Instance.IsOpen(RegulusWindow)) WindowCenter.Instance.Open(RegulusWindow);
    }

    static string AnimKey(int category) => $"{PlayerDatas.Instance.PlayerId}{category}_TreasureUnlockShow";

    /// <summary>
    /// Treasure of the category whose unlock animation is pending, or 0 for none. It is shown when the player opens the treasure selection.
    /// </summary>
    public int IsRequireUnlockAnim(int category) => unlockAnims.TryGetValue(category, out int id) ? id : unlockAnims[category] = LocalSave.GetInt(AnimKey(category));

    public void SetUnlockAnim(int category, int id)
    {
        unlockAnims[category] = id;
        LocalSave.SetInt(AnimKey(category), id);
    }

    /// <summary>Opens the treasure's page for a quest that requires progress with it.</summary>
    public void ShowForQuest(int treasure)
    {
        if (TreasureConfig.Get(treasure) is { } row) (currentCategory, selectedTreasure) = ((TreasureCategory)row.Category, treasure);
        WindowCenter.Instance.Open(BaseWindow, forceSync: true);
    }
}
