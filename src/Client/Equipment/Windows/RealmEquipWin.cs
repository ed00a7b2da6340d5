namespace Vexal.UI;

/// <summary>Shows the hero's equipment, one set at a time. The window reads the model's values every frame and redraws what has changed.</summary>
public class RealmEquipWin : Window
{
    /// <summary>The twelve slots around the hero's model.</summary>
    [Serializable]
    public class EquipSlots
    {
        public EquipSlotBehaviour? weapon, secondary, hat, clothes, belt, trousers, shoes, glove, neck, fairy1, fairy2, jade;

        public EquipSlotBehaviour? this[int place] => (RoleEquipType)place switch
        {
            RoleEquipType.Weapon => weapon, RoleEquipType.Weapon2 => secondary, RoleEquipType.Hat => hat, RoleEquipType.Clothes => clothes,
            RoleEquipType.Belt => belt, RoleEquipType.Trousers => trousers, RoleEquipType.Shoes => shoes, RoleEquipType.Glove => glove,
            RoleEquipType.Neck => neck, RoleEquipType.FairyCan1 => fairy1, RoleEquipType.FairyCan2 => fairy2, RoleEquipType.Jade => jade,
            _ => null,
        };
    }

    EquipSlots m_EquipSlots = new();
    Label? m_FightPoint, m_AppearanceText, m_OutfitNote;
    TexturePicture? m_Role;
    Picture? m_ImgAppearance;
    PressButton? m_SelectAppearance, m_SuiteButton, m_SuiteClose, m_CandidateButton, m_CandidateClose;
    EquipSetTabs? m_LevelContainer;
    EquipLevelSelectBehaviour? m_NextLevel;
    /// <summary>Slots for wings and guard, which don't belong to a set.</summary>
    EquipPlaceCell?[] m_Places = [];
    RedpointBehaviour? m_SuiteRedPoint;
    EquipSuitPropertyWidget? m_SuitPropertyWidget;
    CandidateEquipWidget? m_CandidateWidget;

    static EquipModel Model => EquipModel.Instance;

    protected override void AddListeners()
    {
        m_SuiteClose.AddListener(() => m_SuitPropertyWidget.SetActive(false));
        m_SuiteButton.AddListener(OpenSuiteAttr);
        m_SelectAppearance.AddListener(static () => Model.SetAppearance(Model.selectedLevel.value));
        m_CandidateButton.AddListener(() => Toggle(m_CandidateWidget, m_SuitPropertyWidget));
        m_CandidateClose.AddListener(() => m_CandidateWidget.SetActive(false));
        ListenWhileOpen(PackModel.Instance, nameof(PackModel.refreshItemCountEvent), OnItemCountChanged);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent),
            (PlayerDataType type) => { if (type == PlayerDataType.RealmLevel) DisplayLevels(); });
    }

    protected override void OnPreOpen()
    {
        // The set in which the last piece was put on stays selected. Since then, its slots can have been upgraded, or another hero has logged in.
        int level = Model.selectedLevel.value;
        Model.SelectSet(Model.IsLevelUnLocked(level) ? level : Model.GetFirstRedpointEquipSet());
        m_SuitPropertyWidget.SetActive(Model.isOpenSuiteAttrRect);
        m_CandidateWidget.SetActive(false);
        Model.isOpenSuiteAttrRect = false;
    }

    protected override void OnActived()
    {
        base.OnActived();
        if (WindowCenter.Instance.Get<KnapSackWin>() is { subWindowContainer: { } container })
        {
            At.SetParentEx(container.At, Vector3.Zero, Quaternion.Identity, Vector3.One);
            At.MoveLast();
        }
        DisplayDynamicInfo(true);
        DisplaySharedSlots();
    }

    void OnItemCountChanged(PackType pack, int place, int item) { if (pack == PackType.Equip) DisplaySharedSlots(); }

    void DisplaySharedSlots()
    {
        RoleEquipType[] places = [RoleEquipType.Wing, RoleEquipType.Guard];
        for (int i = 0; i < m_Places.Length; i++) m_Places[i].IfAlive()?.Display(places[i]);
        // In the world an outfit hides the gear. Here the player sees the gear, and could think that the outfit wasn't put on.
        m_OutfitNote.SetActive(Model.GetAppearance() is not { fashionClothes: 0, fashionWeapon: 0, fashionSecondary: 0 });
    }

    protected override void OnAfterOpen()
    {
        m_SuitPropertyWidget.IfAlive()?.DisplaySuitPlaceEffects(Model.suitPlaceCollectEffects.Fetch());
        m_SuitPropertyWidget.IfAlive()?.DisplaySuitLevelEffects(Model.suitActive.Fetch());
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (IsShown) DisplayDynamicInfo(false);
    }

    protected override void OnPreClose() => MainInterfaceWin.Reopen();
    protected override void OnAfterClose() => Model.ResetOperateParams();

    public void DisplayDynamicInfo(bool force)
    {
        if (force || Model.selectedLevel.dirty)
        {
            int level = Model.selectedLevel.Fetch();
            DisplayLevels();
            DisplayEquips(level);
            m_SuitPropertyWidget.IfAlive()?.Init(level, Model.GetSuitLevel(level, EquipSuitType.EightSuit));
        }
        if (force || Model.appearance.dirty) DisplayAppearance(Model.appearance.Fetch(), force);
        if (force || Model.fightPoint.dirty) DisplayFightPoint(Model.fightPoint.Fetch());
        if (force || Model.suitPlaces.dirty) m_SuitPropertyWidget.IfAlive()?.DisplaySuitPlaces(Model.suitPlaces.Fetch());
        if (force || Model.suitProperty.dirty) m_SuitPropertyWidget.IfAlive()?.DisplayProperty(Model.suitProperty.Fetch());
        if (force || Model.getWays.dirty) DisplayGetWays(Model.getWays.Fetch());
        if (force || Model.isAppearanceLevel.dirty) DisplayAppearaneSign(Model.isAppearanceLevel.Fetch());
        if (force || Model.candidateEquips.dirty) DisplayCandidates(Model.candidateEquips.Fetch());
        if (windowState == WindowState.Opened) DisplayEffects();
    }

    void DisplayEffects()
    {
        if (Model.suitPlaceCollectEffects.dirty) m_SuitPropertyWidget.IfAlive()?.DisplaySuitPlaceEffects(Model.suitPlaceCollectEffects.Fetch());
        if (Model.suitActive.dirty) m_SuitPropertyWidget.IfAlive()?.DisplaySuitLevelEffects(Model.suitActive.Fetch());
    }

    public void DisplayLevels()
    {
        m_LevelContainer.IfAlive()?.Display(Model.GetUnLockedEquipSets, Model.selectedLevel.value,
            static level => Model.GetEquipSet(level)!.redpoint.id);
        int next = Model.GetUnLockedEquipSets().LastOrDefault() + 1;
        m_NextLevel.SetActive(Model.GetEquipSet(next) is not null);
        if (Model.GetEquipSet(next) is null || m_NextLevel.IfAlive() is not { } locked) return;
        locked.Display(next);
        locked.At.MoveLast();
    }

    public void DisplayEquips(int level)
    {
        foreach (int place in EquipModel.realmEquipTypes) m_EquipSlots[place].IfAlive()?.Display(level, place);
        // The lowest sets have no suit bonuses.
        bool isSuit = EquipSuitConfig.GetConfigs(PlayerDatas.Instance.baseData.Job, level, (int)EquipSuitType.TwoSuit) is [_, ..];
        m_SuiteButton.SetActive(isSuit);
        if (!isSuit) m_SuitPropertyWidget.SetActive(false);
        if (m_SuiteRedPoint.IfAlive() is { } point && Model.GetEquipSet(level) is { } set) point.redpointId = set.SuiteBtnRedpoint.id;
    }

    public void DisplayAppearance(EquipModel.EquipAppearance appearance, bool resetRotation)
    {
        if (m_Role.IfAlive() is not { } role) return;
        int level = Model.selectedLevel.value;
        UI3DModelExhibition.Instance.ShowPlayer(role, new()
        {
            job = PlayerDatas.Instance.baseData.Job, clothesId = appearance.clothes, suitLevel = appearance.isSuit ? 1
            : 0, weaponId = appearance.weapon,
            secondaryId = appearance.secondary, reikiRootEffectId = EquipModel.strengthModel.GetMasterLV(level), keepRotation = !resetRotation,
            equipLevel = level,
        });
    }

    public void DisplayFightPoint(int fightPoint) => m_FightPoint.Write($"{fightPoint}");

    public void DisplayGetWays(List<int> getWays)
    {
        if (getWays.Count == 0) { WindowCenter.Instance.Close<GetWayWin>(); return; }
        GetWayModel.Instance.SetWays([.. getWays], Model.getWaysSlot);
        WindowCenter.Instance.Open<GetWayWin>();
    }

    public void DisplayAppearaneSign(bool isCurrentEquiped)
    {
        m_ImgAppearance.SetSprite(isCurrentEquiped ? "RealmEquip_CurrentEquip" : "RealmEquip_PutOn");
        m_AppearanceText.Write(Language.Get(isCurrentEquiped ? "RealmEquip_Shown" : "RealmEquip_Show"));
    }

    /// <summary>Updates the pieces in the bag. Opens their list if the player has pressed an empty slot.</summary>
    void DisplayCandidates(List<CandidateEquip> candidates)
    {
        bool isRecommended = candidates.Exists(static piece => piece.selected is { value: true, dirty: true });
        m_CandidateWidget.IfAlive()?.Display(Model.selectedLevel.value, candidates, isRecommended);
        if (!isRecommended) return;
        m_CandidateWidget.SetActive(true);
        m_SuitPropertyWidget.SetActive(false);
    }

    public void OpenSuiteAttr() => Toggle(m_SuitPropertyWidget, m_CandidateWidget);

    /// <summary>Opens or closes one of the two panels above the bag. There is only room for one.</summary>
    static void Toggle(Component? panel, Component? other)
    {
        bool opens = !(panel.IfAlive()?.Owner.Active ?? true);
        panel.SetActive(opens);
        if (opens) other.SetActive(false);
    }

    [PublicApi] public void TriggerLast() => Model.SelectSet(Math.Max(1, Model.selectedLevel.value - 1));
    [PublicApi] public void TriggerNext() => Model.SelectSet(Math.Min(Model.selectedLevel.value + 1, Model.GetUnLockedEquipSets().Count));
}
