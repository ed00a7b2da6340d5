namespace Vexal.UI;

/// <summary>
/// The hints that one window shows, by guide id. Hint objects are reused, so one whose guide has ended may already show another guide in another
/// window.
/// </summary>
sealed class ShownHints
{
    readonly Dictionary<int, FunctionalGuideBehaviour> behaviours = [];

    internal void Show(int guide, UIRect area)
    {
        Remove(guide);
        if (FunctionalGuideBehaviourPool.Require() is not { } hint) return;
        hint.Owner.GetOrAdd<UIRect>().MatchWhith(area);
        hint.Owner.Active = true;
        behaviours[guide] = hint;
        hint.BeginGuide(guide);
    }

    internal void Remove(int guide)
    {
        if (!behaviours.Remove(guide, out var hint) || hint.IfAlive()?.guide != guide) return;
        hint.ReturnToPool();
    }

    internal void RemoveAll() { foreach (int guide in behaviours.Keys.ToArray()) Remove(guide); }
}

/// <summary>Part of a window's layout: starts the window's hints when their conditions hold, and shows them while the window is open.</summary>
public class FunctionalGuideTrigger : Component
{
    [Kept] int[]? guides;
    UIRect? container;
    Window? m_Parent;
    readonly ShownHints hints = new();
    bool isListening;

    Window? Parent => m_Parent.IfAlive() ?? (m_Parent = Owner.FindAbove<Window>(true));
    static FunctionalGuideCenter Center => FunctionalGuideCenter.Instance;
    static TreasureModel Treasures => TreasureModel.Instance;

    protected override void OnCreated()
    {
        WindowCenter.Instance.windowAfterOpenEvent += OnWindowOpen;
        WindowCenter.Instance.windowBeforeCloseEvent += OnWindowClose;
        if (Parent is not { } window) return;
        container = new TreeObject("FunctionalGuideContainer", window.At).Add<UIRect>();
        container.MatchWhith(window.rectTransform);
    }

    protected override void OnDestroyed()
    {
        SetListening(false);
        if (!WindowCenter.IsValid()) return;
        WindowCenter.Instance.windowAfterOpenEvent -= OnWindowOpen;
        WindowCenter.Instance.windowBeforeCloseEvent -= OnWindowClose;
    }

    void OnWindowOpen(Window window)
    {
        if (window != Parent || container.IfAlive() is not { } area) return;
        area.Owner.Active = true;
        area.At.MoveLast();
        CheckGuide();
        foreach (int guide in Center.GetUnderwayGuides()) BeginFunctionalGuide(guide);
        SetListening(true);
    }

    void OnWindowClose(Window window)
    {
        if (window != Parent) return;
        SetListening(false);
        hints.RemoveAll();
        container.SetActive(false);
    }

    public void CheckGuide() => Center.CheckGuides(guides);
    public bool GuideBelongtoThisTrigger(int guide) => guides?.Contains(guide) == true;
    public void BeginFunctionalGuide(int guide) { if (GuideBelongtoThisTrigger(guide) && container.IfAlive() is { } area) hints.Show(guide, area); }

    void SetListening(bool on)
    {
        if (isListening == on) return;
        isListening = on;
        var (funcs, data, models) = (FuncOpen.Instance, PlayerDatas.Instance, ModelCenter.Instance);
        var (tasks, achievements) = (models.GetModel<TaskModel>(), models.GetModel<AchievementModel>());
        if (on)
        {
            funcs.OnFuncStateChangeEvent += OnStateChanged;
            data.playerDataRefreshEvent += OnHeroValueChanged;
            TaskModel.Event_MainlineTask += OnQuestChanged;
            TaskModel.CardLevelChange += OnStateChanged;
            FunctionUnlockFlyObject.functionUnLockShowEndEvent += OnUnlockShown;
            tasks.taskDescriptionRefresh += OnStateChanged;
            Treasures.treasureCollectProgressRefresh += OnStateChanged;
            Treasures.treasureStageUpEvent += OnStateChanged;
            achievements.achievementAwardableEvent += OnStateChanged;
            Center.beginGuideEvent += BeginFunctionalGuide;
            Center.removeGuideEvent += hints.Remove;
            return;
        }
        funcs.OnFuncStateChangeEvent -= OnStateChanged;
        data.playerDataRefreshEvent -= OnHeroValueChanged;
        TaskModel.Event_MainlineTask -= OnQuestChanged;
        TaskModel.CardLevelChange -= OnStateChanged;
        FunctionUnlockFlyObject.functionUnLockShowEndEvent -= OnUnlockShown;
        tasks.taskDescriptionRefresh -= OnStateChanged;
        Treasures.treasureCollectProgressRefresh -= OnStateChanged;
        Treasures.treasureStageUpEvent -= OnStateChanged;
        achievements.achievementAwardableEvent -= OnStateChanged;
        Center.beginGuideEvent -= BeginFunctionalGuide;
        Center.removeGuideEvent -= hints.Remove;
    }

    void OnStateChanged(int id) => CheckGuide();
    void OnQuestChanged(int quest, int state) => CheckGuide();
    void OnUnlockShown(FunctionUnlockType type) => CheckGuide();
    void OnHeroValueChanged(PlayerDataType id) { if (id == PlayerDataType.LV) CheckGuide(); }
}
