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
    bool isListening;

    Window? Parent => m_Parent.IfAlive() ?? (m_Parent = Owner.FindAbove<Window>(true));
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
        SetListening(false);
        if (!WindowCenter.IsValid()) return;
        WindowCenter.Instance.windowAfterOpenEvent -= OnWindowOpen;
        WindowCenter.Instance.windowBeforeCloseEvent -= OnWindowClose;
    }

    protected override void OnEnabled() { if (m_TriggerType == TriggerType.OnEnable) Begin(); }
    protected override void OnDisabled() { if (m_TriggerType == TriggerType.OnEnable) SetListening(false); }
    void OnWindowOpen(Window window) { if (window == Parent) Begin(); }
    void OnWindowClose(Window window) { if (window == Parent) SetListening(false); }

    void Begin()
    {
        CheckNewBieGuide();
        SetListening(true);
    }

    public void CheckNewBieGuide()
    {
        if (guides is null || !m_AllowInDungeon && MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID)) return;
        if (!Treasures.newGotShowing && !BossShowModel.BossShowing) NewBieCenter.Instance.CheckNewBieGuides(guides);
    }

    void SetListening(bool on)
    {
        if (isListening == on) return;
        isListening = on;
        var (funcs, data, models) = (FuncOpen.Instance, PlayerDatas.Instance, ModelCenter.Instance);
        var (better, precious) = (models.GetModel<BetterEquipGetModel>(), models.GetModel<PreciousItemGetModel>());
        var (achievements, prayers) = (models.GetModel<AchievementModel>(), models.GetModel<PrayerModel>());
        if (on)
        {
            funcs.OnFuncStateChangeEvent += OnStateChanged;
            data.playerDataRefreshEvent += OnHeroValueChanged;
            TaskModel.Event_MainlineTask += OnQuestChanged;
            TaskModel.CardLevelChange += OnStateChanged;
            better.showEquipRefreshEvent += CheckNewBieGuide;
            precious.showItemRefreshEvent += CheckNewBieGuide;
            FunctionUnlockFlyObject.functionUnLockShowEndEvent += OnUnlockShown;
            Treasures.treasureCollectProgressRefresh += OnStateChanged;
            Treasures.treasureStageUpEvent += OnStateChanged;
            achievements.achievementAwardableEvent += OnStateChanged;
            prayers.freeCoinPrayerStateChange += CheckNewBieGuide;
            BossShowModel.Instance.bossShowCompletedEvent += CheckNewBieGuide;
            NewBieCenter.Instance.postponedGuidesEvent += CheckNewBieGuide;
            if (m_TriggerType == TriggerType.OnEnable) return;
            TaskModel.SideQuestChangeEvent += OnStateChanged;
            WindowCenter.Instance.windowAfterCloseEvent += OnWindowClosed;
            return;
        }
        funcs.OnFuncStateChangeEvent -= OnStateChanged;
        data.playerDataRefreshEvent -= OnHeroValueChanged;
        TaskModel.Event_MainlineTask -= OnQuestChanged;
        TaskModel.CardLevelChange -= OnStateChanged;
        better.showEquipRefreshEvent -= CheckNewBieGuide;
        precious.showItemRefreshEvent -= CheckNewBieGuide;
        FunctionUnlockFlyObject.functionUnLockShowEndEvent -= OnUnlockShown;
        Treasures.treasureCollectProgressRefresh -= OnStateChanged;
        Treasures.treasureStageUpEvent -= OnStateChanged;
        achievements.achievementAwardableEvent -= OnStateChanged;
        prayers.freeCoinPrayerStateChange -= CheckNewBieGuide;
        BossShowModel.Instance.bossShowCompletedEvent -= CheckNewBieGuide;
        NewBieCenter.Instance.postponedGuidesEvent -= CheckNewBieGuide;
        TaskModel.SideQuestChangeEvent -= OnStateChanged;
        if (WindowCenter.IsValid()) WindowCenter.Instance.windowAfterCloseEvent -= OnWindowClosed;
    }

    void OnStateChanged(int id) => CheckNewBieGuide();
    void OnQuestChanged(int quest, int state) => CheckNewBieGuide();
    void OnUnlockShown(FunctionUnlockType type) => CheckNewBieGuide();
    void OnHeroValueChanged(PlayerDataType id) { if (id == PlayerDataType.LV) CheckNewBieGuide(); }
    void OnWindowClosed(Window window) { if (window.Name == "TreasureNewGotWin") CheckNewBieGuide(); }
}
