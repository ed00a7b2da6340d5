using Vexal.UI;

// A treasure that has just come is shown before anything else happens: quests, guides and other windows wait for it.
public partial class TreasureModel
{
    const string NewGotWindow = "TreasureNewGotWin", BaseWindow = "TreasureBaseWin", RegulusWindow = "TreasureRegulusPopWin";

    readonly Queue<int> newGot = [];
    readonly Dictionary<int, int> unlockAnims = [];
    int shownNow;
    bool regulusWaits;

    /// <summary>The treasure that waits to be shown, or is shown now; 0 for none. The next one follows when its window closes.</summary>
    public int newGotTreasureId
    {
        get => shownNow;
        set => shownNow = value != 0 ? value : newGot.TryDequeue(out int next) ? next : 0;
    }

    public bool newGotShowing => newGotTreasureId != 0;
    /// <summary>A treasure shows the player how it has grown.</summary>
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

    /// <summary>Inside the hall of treasures a sign says who lives there.</summary>
    void OnStage()
    {
        if (PlayerDatas.Instance.baseData.MapID == MapIds.TreasureHall) WindowCenter.Instance.Open<TreasureDungeonMissionHintWin>();
        else if (WindowCenter.Instance.IsOpen<TreasureDungeonMissionHintWin>()) WindowCenter.Instance.CloseImmediately(nameof(TreasureDungeonMissionHintWin));
        TryShow();
    }

    /// <summary>The last clue is found: lights fly from there to the ring, where the treasure waits awake.</summary>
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

    /// <summary>Now, or as soon as nothing else is in the way.</summary>
    public void TryOpenNewGotTreasureWin()
    {
        if (!newGotShowing || !isServerReady || !IsSceneFree || WindowCenter.Instance.IsOpen(NewGotWindow)) return;
        if (StageLoad.Instance.isLoading || BossShowModel.BossShowing || NewBieCenter.Instance.inGuiding) return;
        if (ClientDungeonStageUtility.isClientDungeon || MapUtility.IsDungeon(PlayerDatas.Instance.baseData.MapID)) return;
        WindowCenter.Instance.Open(NewGotWindow);
    }

    /// <summary>The treasure that strikes beasts has learned to strike harder.</summary>
    public void TryOpenRegulusPopWindow()
    {
        if (!isServerReady) return;
        regulusWaits = !IsSceneFree;
        if (!regulusWaits && !WindowCenter.Instance.IsOpen(RegulusWindow)) WindowCenter.Instance.Open(RegulusWindow);
    }

    static string AnimKey(int category) => $"{PlayerDatas.Instance.PlayerId}{category}_TreasureUnlockShow";

    /// <summary>The treasure of a category whose waking the next look at its window shows; 0 for none.</summary>
    public int IsRequireUnlockAnim(int category) => unlockAnims.TryGetValue(category, out int id) ? id : unlockAnims[category] = LocalSave.GetInt(AnimKey(category));

    public void SetUnlockAnim(int category, int id)
    {
        unlockAnims[category] = id;
        LocalSave.SetInt(AnimKey(category), id);
    }

    /// <summary>A quest waits until that treasure has grown.</summary>
    public void ShowForQuest(int treasure)
    {
        if (TreasureConfig.Get(treasure) is { } row) (currentCategory, selectedTreasure) = ((TreasureCategory)row.Category, treasure);
        WindowCenter.Instance.Open(BaseWindow, forceSync: true);
    }
}
