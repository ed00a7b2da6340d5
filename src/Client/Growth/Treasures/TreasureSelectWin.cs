namespace Vexal.UI;

/// <summary>
/// Selection of treasures, arranged in a ring for each category. Dragging turns the ring, and clicking the front treasure opens its page.
/// </summary>
public class TreasureSelectWin : Window
{
    TreasureRing m_Ring;
    TreasureModelDrag m_TreasureDrag;
    PressButton?[] m_Categories = [];
    UIRect?[] m_Chosen = [];
    PressButton? Btn_Back, m_Look;
    Label m_Name, m_State, m_LookText;
    UIRect? Container_Treasures;

    static readonly TreasureCategory[] categories = [TreasureCategory.Human, TreasureCategory.Demon, TreasureCategory.Fairy, TreasureCategory.King];
    /// <summary>
    /// Whether the player is still in the prologue. Then there is only one treasure, and the window's button continues the story.
    /// </summary>
    static bool IsNewcomer => !PreFightMission.Instance.IsFinished();
    static TreasureModel Model => TreasureModel.Instance;

    protected override void AddListeners()
    {
        Btn_Back.AddListener(CloseClick);
        for (int i = 0; i < m_Categories.Length; i++)
        {
            var category = categories[i];
            m_Categories[i].AddListener(() => SelectCategory(category));
        }
        m_Look.AddListener(() => OpenTreasure(m_Ring.IfAlive()?.FrontTreasure ?? 0));
        // The lights of the last clue have arrived, so the unlock animation of the story's treasure is shown.
        ListenWhileOpen(typeof(EffectToFaBaoWin), nameof(EffectToFaBaoWin.EffectToFaBaoEvent), () => { if (Model.IsRequireUnlockAnim((int)TreasureCategory.Human) != 0) SelectCategory(TreasureCategory.Human); });
    }

    protected override void OnPreOpen()
    {
        if (m_Ring.IfAlive() is { } ring && m_TreasureDrag.IfAlive() is { } drag)
        {
            drag.OnValueChange += ring.TurnByDrag;
            drag.OnDragComplete += ring.TurnToNearest;
            drag.OnDragBegine += ring.StopTurning;
            (ring.OnFrontChanged, ring.OnFrontClicked) = (ShowFront, OpenTreasure);
        }
        Model.treasureStateChangeEvent += OnTreasureStateChanged;
        Container_Treasures.SetActive(!IsNewcomer);
        m_LookText.Write(Language.Get(IsNewcomer ? "Treasure_OnWeGo" : "Treasure_Look"));
        SelectCategory(categories.Contains(Model.currentCategory) ? Model.currentCategory : TreasureCategory.Human);
    }

    protected override void OnPreClose()
    {
        if (m_Ring.IfAlive() is { } ring && m_TreasureDrag.IfAlive() is { } drag)
        {
            drag.OnValueChange -= ring.TurnByDrag;
            drag.OnDragComplete -= ring.TurnToNearest;
            drag.OnDragBegine -= ring.StopTurning;
        }
        Model.treasureStateChangeEvent -= OnTreasureStateChanged;
    }

    void OnTreasureStateChanged(int treasure) => SelectCategory(Model.currentCategory);

    void SelectCategory(TreasureCategory category)
    {
        Model.currentCategory = category;
        for (int i = 0; i < m_Chosen.Length; i++) m_Chosen[i].SetActive(categories[i] == category);
        // The category of arena treasures is hidden until there is one to show.
        m_Categories[^1].SetActive(Model.GetShownTreasures(TreasureCategory.King).Count > 0);
        int pendingUnlock = Model.IsRequireUnlockAnim((int)category), frontTreasure = pendingUnlock != 0 ? pendingUnlock : Model.treasureGotoId;
        Model.treasureGotoId = 0;
        m_Ring.IfAlive()?.Show(Model.GetShownTreasures(category), frontTreasure);
        if (pendingUnlock == 0) return;
        m_Ring.IfAlive()?.PlayUnlock(pendingUnlock);
        Model.SetUnlockAnim((int)category, 0);
    }

    void ShowFront(int treasure)
    {
        if (!Model.TryGetTreasure(treasure, out var one)) return;
        m_Name.Write(one.Row?.Name ?? "");
        m_State.Write(Language.Get(IsNewcomer ? "Operate9" : $"Treasure_{one.state}"));
    }

    void OpenTreasure(int treasure)
    {
        if (IsNewcomer) CloseClick();
        if (treasure == 0 || IsNewcomer) return;
        if (Model.currentCategory == TreasureCategory.King && !KingTreasureModel.Instance.CheckCanView(treasure)) return;
        Model.selectedTreasure = treasure;
        TreasureBaseWin.ReturnToSelection = true;
        CloseImmediately();
        WindowCenter.Instance.Open<TreasureBaseWin>();
    }
}

/// <summary>Transparent area around the ring. It handles drags, also those that begin on a treasure.</summary>
public class TreasureModelDrag : Component, ITakesDrag
{
    float m_Start;
    bool m_Drag;

    public event Action<float>? OnValueChange;
    public event Action? OnDragComplete, OnDragBegine;

    void ITakesDrag.OnDragBegin(PointerEvent at)
    {
        (m_Drag, m_Start) = (true, at.Position.X);
        Signals.RaiseEach(OnDragBegine);
    }

    void ITakesDrag.OnDrag(PointerEvent at)
    {
        if (!m_Drag) return;
        float moved = at.Position.X - m_Start;
        m_Start = at.Position.X;
        Signals.RaiseEach(OnValueChange, moved);
    }

    void ITakesDrag.OnDragEnd(PointerEvent at)
    {
        if (m_Drag) Signals.RaiseEach(OnDragComplete);
        m_Drag = false;
    }
}
