namespace Vexal.UI;

/// <summary>Strengthens the slots of a set.</summary>
public partial class EquipStrengthWin : Window
{
    /// <summary>Cell index = equipment level * 1000 + slot.</summary>
    const int LevelFactor = 1000;
    const int SuitSlotCount = 8, EquipPackType = 1;

    ScrollerController m_Controller;
    EquipSetTabs m_LevelsContainer;
    UIRect m_ContainerStrength, m_ContainerEmpty;
    UIRect m_NotEquipped, m_BottomFrame;
    EquipStrengthRein m_EquipStrengthRein;
    EquipStrengthUpper m_EquipStrengthUpper;
    EquipStrengthFull m_EquipStrengthFull;
    EquipEvolution m_EquipEvolution;
    PressButton m_StrengBtn, m_AutomaticBtn, m_StopBtn, m_EvolutionBtn;
    Label m_StrengText, m_AutomaticGoal;
    RedpointBehaviour m_AdvanceRedpoint, m_StrengthRedpoint;
    UIEffect m_UIEffect1A, m_UIEffect1B, m_UIEffect1C, m_UIEffectTP, m_UIEffectTP1, m_UIEffectClose;
    EquipStrengthMaster? strengthMaster;
    /// <summary>Slots of the selected set, in the order of the list.</summary>
    readonly List<int> m_Sorts = [];
    bool selectRedpointable;

    static EquipStrengthModel Model => EquipStrengthModel.Instance;
    static EquipModel Sets => EquipModel.Instance;
    static Int2 Selected => new(Model.SelectLevel, Model.SelectEquipPlace);
    static int ServerPlace => EquipSet.ClientPlaceToServerPlace(Selected);

    protected override void AddListeners()
    {
        if (m_Controller.IfAlive() is { } list)
            list.OnRefreshCell += static (_, cell) =>
                (cell as EquipStrengthSelectBehaviour)?.Display(cell.index / LevelFactor, cell.index % LevelFactor);
        m_StrengBtn.AddListener(OnStrengthen);
        m_EvolutionBtn.AddListener(OnEvolve);
        m_AutomaticBtn.AddListener(() => { if (StrengtheBool()) SetAutomatic(true); });
        m_StopBtn.AddListener(() => SetAutomatic(false));
        ListenWhileOpen(PackModel.Instance, nameof(PackModel.refreshItemCountEvent), OnItemCountChanged);
    }

    protected override void OnPreOpen()
    {
        (Model.IsChangeBool, m_IsAutomaticBool) = (true, false);
        SelectDefault();
        DisplayEquips();
        SetStrengthenedState();
        Model.SelectEquipRefresh += OnSlotChanged;
        Model.SelectLevelRefresh += OnLevelChanged;
        Model.EquipStrengthUpdate += OnStrengthUpdated;
        Model.EquipStrengthLvUpdate += OnLevelUp;
        Model.StrengthMasterFresh += ShowMaster;
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
        PlayerMainDate.Instance.customDisplayPower = IsPowerGainDelayed;
        WindowCenter.Instance.windowAfterCloseEvent += OnWindowClosed;
        m_Controller.IfAlive()?.JumpIndex(GetJumpIndex(Selected));
    }

    protected override void OnAfterOpen() => RedpointCenter.Instance.redpointValueChangeEvent += OnRedpointChanged;

    protected override void OnPreClose()
    {
        RedpointCenter.Instance.redpointValueChangeEvent -= OnRedpointChanged;
        Model.SelectEquipRefresh -= OnSlotChanged;
        Model.SelectLevelRefresh -= OnLevelChanged;
        Model.EquipStrengthUpdate -= OnStrengthUpdated;
        Model.EquipStrengthLvUpdate -= OnLevelUp;
        Model.StrengthMasterFresh -= ShowMaster;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
        PlayerMainDate.Instance.customDisplayPower = null;
        WindowCenter.Instance.windowAfterCloseEvent -= OnWindowClosed;
        Model.SetDayRemind();
        IsAutomaticBool = false;
    }

    /// <summary>Selects the slot that a link has requested; otherwise one with a red dot, otherwise the one with the lowest level.</summary>
    static void SelectDefault()
    {
        (Model.SelectLevel, Model.SelectEquipPlace) = (-1, -1);
        var position = Model.jumpEquipPosition;
        Model.jumpEquipPosition = default;
        var all = from level in Sets.GetSortedSets() from place in Model.equipPlaces select new Int2(level, place);
        if (position == default)
            position = all.FirstOrDefault(static one => Model.TryGetRedpoint(one.x, one.y)?.redpoint.state == RedPointState.Simple);
        if (position == default) position = FindLowest(Sets.GetSortedSets());
        if (position == default && Sets.GetSortedSets().FirstOrDefault() is > 0 and var first) position = new(first, GetSortedSlots(first)[0]);
        (Model.SelectLevel, Model.SelectEquipPlace) = (position.x, position.y);
    }

    /// <summary>The slot with the lowest level that can be strengthened; (0, 0) for none.</summary>
    static Int2 FindLowest(IEnumerable<int> levels) =>
        levels.SelectMany(static level => GetSortedSlots(level).Select(place => new Int2(level, place)))
        .Where(static one => (one.x != 1 || one.y <= SuitSlotCount) && Model.GetState(one) == EquipStrengthModel.State.Open)
        .OrderBy(static one => Model.GetStrengthLevel(one.x, one.y)).FirstOrDefault();

    /// <summary>Slots with a piece come first.</summary>
    static List<int> GetSortedSlots(int level) => [.. EquipModel.realmEquipTypes.OrderBy(place => Sets.GetEquip(new(level, place)) == "")];

    void DisplayEquips()
    {
        int level = Model.SelectLevel;
        m_LevelsContainer.IfAlive()?.Display(static () => Sets.GetUnLockedEquipSetsByFuncID(-1), level,
            static one => Model.TryGetRedpoint(one)?.id ?? 0);
        m_Sorts.Clear();
        if (Sets.GetEquipSet(level) is { } set)
            m_Sorts.AddRange(GetSortedSlots(level).Where(place => (level > 1 || place <= SuitSlotCount) && set.IsSlotUnLocked(place)));
        if (m_Controller.IfAlive() is { } list)
        {
            list.Refresh();
            foreach (int place in m_Sorts) list.AddCell(ScrollerDataType.Header, place + level * LevelFactor);
            list.Restart();
        }
        ShowMaster();
    }

    /// <summary>Scrolls so that the selected slot is the third in the list, if possible.</summary>
    int GetJumpIndex(Int2 position) => Math.Max(0, m_Sorts.IndexOf(position.y) - 2);

    void SetStrengthenedState()
    {
        var (level, place) = (Model.SelectLevel, Model.SelectEquipPlace);
        m_ContainerEmpty.SetActive(level == -1);
        m_ContainerStrength.SetActive(level != -1);
        if (level == -1) return;
        strengthMaster.SetActive(place <= SuitSlotCount);
        if (Model.TryGetRedpoint(level, place) is { } points)
        {
            if (m_AdvanceRedpoint.IfAlive() is { } advance) advance.redpointId = points.advanceRedpoint.id;
            if (m_StrengthRedpoint.IfAlive() is { } strengthen) strengthen.redpointId = points.strengthRedpoint.id;
            selectRedpointable = points.strengthRedpoint.state == RedPointState.Simple;
        }
        ShowPanel(Model.GetState(Selected), Sets.GetEquip(Selected));
        ShowButtons();
    }

    void ShowPanel(EquipStrengthModel.State state, string guid)
    {
        var (level, place) = (Model.SelectLevel, Model.SelectEquipPlace);
        int evolveLevel = Model.GetStrengthEvolveLevel(level, place);
        bool isOpen = state == EquipStrengthModel.State.Open, isFull = state == EquipStrengthModel.State.Full,
            mustEvolve = state == EquipStrengthModel.State.MustEvolve;
        m_NotEquipped.SetActive(state == EquipStrengthModel.State.NothingWorn);
        m_BottomFrame.SetActive(isOpen);
        m_EquipStrengthFull.SetActive(isFull);
        m_EquipStrengthUpper.SetActive(mustEvolve);
        m_EvolutionBtn.SetActive(mustEvolve);
        m_EquipStrengthRein.SetActive(isOpen);
        m_EquipEvolution.SetActive((isOpen || isFull) && evolveLevel > 0);
        if (evolveLevel > 0) m_EquipEvolution.IfAlive()?.SetEquipEvolution(place, evolveLevel);
        if (isFull) m_EquipStrengthFull.IfAlive()?.SetEquipStrengthFull(guid, level, place);
        if (mustEvolve) m_EquipStrengthUpper.IfAlive()?.SetEquipStrengthUpper(guid, level, place);
        if (isOpen) m_EquipStrengthRein.IfAlive()?.SetEquipStrengthRein(guid, level, place);
    }

    static bool IsManualStep => Model.GetEquipConfig(Model.SelectLevel, Model.SelectEquipPlace) is { } row
        && EquipStrengthModel.IsManualStep(Model.SelectEquipPlace, row);

    void ShowButtons()
    {
        m_UIEffectTP.IfAlive()?.StopImediatly();
        m_StrengText.Write(Language.Get(IsManualStep ? "Z2005" : "EquipReinforceWin_btnText_1"));
        m_AutomaticBtn.SetActive(!IsManualStep && !IsAutomaticBool);
        var (goal, copper, stones) = Model.GetAutomaticGoal(Selected);
        string price = UIHelper.ReplaceLargeNum(copper);
        m_AutomaticGoal.Write(Language.Get(stones == 0 ? "Strength_AutomaticUntil" : "Strength_AutomaticWithStones", goal, price, stones));
        m_StopBtn.SetActive(!IsManualStep && IsAutomaticBool);
        if (IsManualStep) m_UIEffectTP.IfAlive()?.Play();
    }

    void ShowMaster() { if (Model.SelectLevel > 0) strengthMaster.IfAlive()?.Show(Model.SelectLevel); }

    void OnSlotChanged()
    {
        m_Controller.IfAlive()?.m_Scorller.RefreshVisible();
        Model.IsChangeBool = true;
        SetAutomatic(false);
        SetStrengthenedState();
    }

    void OnLevelChanged()
    {
        Model.IsChangeBool = true;
        SetAutomatic(false);
        DisplayEquips();
        if (Model.SelectLevel != -1)
        {
            int placeWithRedpoint = Model.equipPlaces.Find(static place => Model.TryGetRedpoint(Model.SelectLevel,
                place)?.redpoint.state == RedPointState.Simple);
            Model.SelectEquipPlace = placeWithRedpoint > 0 ? placeWithRedpoint : FindLowest([Model.SelectLevel]) is { y: > 0 } lowest ? lowest.y
                : m_Sorts.FirstOrDefault();
            m_Controller.IfAlive()?.JumpIndex(GetJumpIndex(Selected));
        }
        SetStrengthenedState();
    }

    void OnStrengthUpdated()
    {
        stepPrice.OnAnswer();
        if (m_UIEffect1A.IfAlive() is { IsPlaying: false } effect) effect.Play();
        m_UIEffect1C.IfAlive()?.Play();
        if (Model.SelectLevel == -1) return;
        SetStrengthenedState();
        m_Controller.IfAlive()?.m_Scorller.RefreshVisible();
    }

    void OnLevelUp(int newLevel)
    {
        if (m_UIEffect1B.IfAlive() is { IsPlaying: false } effect) effect.Play();
        int level = Model.SelectLevel;
        if (ItemPlusMasterConfig.TryGetNextMaster(level, Model.GetMasterLV(level))?.MasterPlusLV != newLevel) return;
        ShowMaster();
        if (Model.GetReadyMaster(level) is not null) WindowCenter.Instance.Open<EquipEvolutionWin>();
    }

    void OnPlayerDataRefresh(PlayerDataType type) { if (type == PlayerDataType.Silver) m_EquipStrengthRein.IfAlive()?.DisplayMoney(); }

    /// <summary>Some steps cost an item that the hero can find while the window is open.</summary>
    void OnItemCountChanged(PackType pack, int grid, int item)
    {
        if (pack == PackType.Item && Model.SelectLevel != -1) ShowPanel(Model.GetState(Selected), Sets.GetEquip(Selected));
    }

    void OnWindowClosed(Window window) { if (window is EquipEvolutionWin) m_UIEffectClose.IfAlive()?.Play(); }

    /// <summary>When the red dot moves to another slot of the set, that slot is selected. This ends automatic strengthening.</summary>
    void OnRedpointChanged(int id)
    {
        if (Model.SelectLevel == -1 || !selectRedpointable || HasRedpoint(Selected)) return;
        var next = (from place in Model.equipPlaces select new Int2(Model.SelectLevel, place)).FirstOrDefault(HasRedpoint);
        if (next == default || next == Selected || Model.TryGetRedpoint(next.x, next.y) is null) return;
        if (IsAutomaticBool) EndAutomatic();
        Model.SelectEquipPlace = next.y;
        if (m_Controller.IfAlive()?.IsDisplay(next.y + next.x * LevelFactor) == false) m_Controller.IfAlive()?.JumpIndex(GetJumpIndex(next));

        static bool HasRedpoint(Int2 position) => Model.TryGetRedpoint(position.x, position.y)?.strengthRedpoint.state == RedPointState.Simple;
    }
}
