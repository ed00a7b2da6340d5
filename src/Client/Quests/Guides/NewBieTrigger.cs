namespace Vexal.UI;

/// <summary>
/// Checks its guides whenever one of their conditions may have changed. Depending on the type it does so while its window is open, or while the
/// component is enabled.
/// </summary>
public class NewBieTrigger : Component
{
    public enum TriggerType { OnWindow, OnEnable }

    [Kept] int[]? guides;
    [Kept] TriggerType m_TriggerType;
    /// <summary>If false, no guide starts in dungeons.</summary>
    [Kept] bool m_AllowInDungeon;
    Window? m_Parent;
    bool listens;

    Window? Parent => m_Parent.Live() ?? (m_Parent = Owner.Above<Window>(true));
    static TreasureModel Treasures => TreasureModel.Instance;

    protected override void OnCreated()
    {
        if (m_TriggerType == TriggerType.OnWindow)
        {
            WindowCenter.Instance.windowAfterOpenEvent += OnWindowOpen;
            WindowCenter.Instance.windowBeforeCloseEvent += OnWindowClose;
        }
        if (guides is not null && Parent is { } window) NewBieCenter.Instance.RegisterTrigger(guides, window);
    }

    protected override void OnDestroyed()
    {
        Listen(false);
        if (!WindowCenter.IsValid()) return;
        WindowCenter.Instance.windowAfterOpenEvent -= OnWindowOpen;
        WindowCenter.Instance.windowBeforeCloseEvent -= OnWindowClose;
    }

    protected override void OnEnabled() { if (m_TriggerType == TriggerType.OnEnable) Begin(); }
    protected override void OnDisabled() { if (m_TriggerType == TriggerType.OnEnable) Listen(false); }
    void OnWindowOpen(Window window) { if (window == Parent) Begin(); }
    void OnWindowClose(Window window) { if (window == Parent) Listen(false); }

    void Begin()
    {
        CheckNewBieGuide();
        Listen(true);
    }

    public void CheckNewBieGuide()
    {
        if (guides is null || !m_AllowInDungeon && MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID)) return;
        if (!Treasures.newGotShowing && !BossShowModel.BossShowing) NewBieCenter.Instance.CheckNewBieGuides(guides);
    }

    void Listen(bool on)
    {
        if (listens == on) return;
        listens = on;
        var (funcs, data, models) = (FuncOpen.Instance, PlayerDatas.Instance, ModelCenter.Instance);
        var (better, precious) = (models.GetModel<BetterEquipGetModel>(), models.GetModel<PreciousItemGetModel>());
        var (achievements, prayers) = (models.GetModel<AchievementModel>(), models.GetModel<PrayerModel>());
        if (on)
        {
            funcs.OnFuncStateChangeEvent += OnChange;
            data.playerDataRefreshEvent += OnData;
            TaskModel.Event_MainlineTask += OnQuest;
            TaskModel.CardLevelChange += OnChange;
            better.showEquipRefreshEvent += CheckNewBieGuide;
            precious.showItemRefreshEvent += CheckNewBieGuide;
            FunctionUnlockFlyObject.functionUnLockShowEndEvent += OnFlight;
            Treasures.treasureCollectProgressRefresh += OnChange;
            Treasures.treasureStageUpEvent += OnChange;
            achievements.achievementAwardableEvent += OnChange;
            prayers.freeCoinPrayerStateChange += CheckNewBieGuide;
            BossShowModel.Instance.bossShowCompletedEvent += CheckNewBieGuide;
            if (m_TriggerType == TriggerType.OnEnable) return;
            TaskModel.SideQuestChangeEvent += OnChange;
            WindowCenter.Instance.windowAfterCloseEvent += OnTreasureSeen;
            return;
        }
        funcs.OnFuncStateChangeEvent -= OnChange;
        data.playerDataRefreshEvent -= OnData;
        TaskModel.Event_MainlineTask -= OnQuest;
        TaskModel.CardLevelChange -= OnChange;
        better.showEquipRefreshEvent -= CheckNewBieGuide;
        precious.showItemRefreshEvent -= CheckNewBieGuide;
        FunctionUnlockFlyObject.functionUnLockShowEndEvent -= OnFlight;
        Treasures.treasureCollectProgressRefresh -= OnChange;
        Treasures.treasureStageUpEvent -= OnChange;
        achievements.achievementAwardableEvent -= OnChange;
        prayers.freeCoinPrayerStateChange -= CheckNewBieGuide;
        BossShowModel.Instance.bossShowCompletedEvent -= CheckNewBieGuide;
        TaskModel.SideQuestChangeEvent -= OnChange;
        if (WindowCenter.IsValid()) WindowCenter.Instance.windowAfterCloseEvent -= OnTreasureSeen;
    }

    void OnChange(int what) => CheckNewBieGuide();
    void OnQuest(int quest, int state) => CheckNewBieGuide();
    void OnFlight(FunctionUnlockType type) => CheckNewBieGuide();
    void OnData(PlayerDataType what) { if (what == PlayerDataType.LV) CheckNewBieGuide(); }
    void OnTreasureSeen(Window window) { if (window.Name == "TreasureNewGotWin") CheckNewBieGuide(); }
}
