namespace Vexal.UI;

/// <summary>The equipment of another player, one equipment level at a time.</summary>
public class OtherPlayerEquipWin : Window
{
    UIRect m_Content;
    CyclicScroll m_EquipLevelScroll;
    /// <summary>Index: the number of the slot.</summary>
    OtherPlayerEquipSlotBehaviour?[] m_EquipSlots = [];
    Label? m_FightPoint, m_Title;
    TexturePicture m_Role;
    OtherPlayerSuitWidget m_WidgetSuit;
    bool resetRoleRotation;

    static OtherPlayerEquipModel Model => OtherPlayerEquipModel.Instance;

    protected override void OnPreOpen()
    {
        resetRoleRotation = true;
        m_Title.Write(RoleParticularModel.Instance.GetViewPlayerData(Model.playerId)?.rolePropData?.Name is { Length: > 0 } name
            ? Language.Get("Others_GearOf", name) : Language.Get("Others_GearTitle"));
        m_Content.SetActive(false);
        Model.selectedLevelChangeEvent += DisplayEquips;
    }

    protected override void OnPreClose()
    {
        Model.selectedLevelChangeEvent -= DisplayEquips;
        m_EquipLevelScroll.IfAlive()?.Dispose();
        UI3DModelExhibition.Instance.StopShow();
    }

    protected override void OnActived()
    {
        base.OnActived();
        DisplayEquipLevels();
        if (Model.selectedLevel != 0) DisplayEquips();
    }

    /// <summary>Lists the equipment levels that the player's realm has unlocked.</summary>
    void DisplayEquipLevels()
    {
        int[] levels = [.. EquipModel.Instance.GetAllEquipSets()
            .Where(static level => EquipControlConfig.Get(level, 1)?.realm <= Model.playerRealm)];
        m_EquipLevelScroll.IfAlive()?.Init([.. levels.Cast<object>()]);
    }

    void DisplayEquips()
    {
        if (Model.selectedLevel == 0) return;
        m_Content.SetActive(true);
        var pieces = Model.GetEquipBriefs();
        for (int i = 0; i < m_EquipSlots.Length; i++)
        {
            var piece = pieces?.GetValueOrDefault(i + 1) ?? default;
            m_EquipSlots[i].IfAlive()?.Display(i + 1, piece.itemId, piece.star);
        }
        m_FightPoint.Write($"{Model.GetFightPoint()}");
        DisplayRole();
        m_WidgetSuit.IfAlive()?.Display(Model.GetSuitInfo());
    }

    void DisplayRole()
    {
        if (m_Role.IfAlive() is not { } stage) return;
        var appearance = Model.GetEquipAppearance();
        UI3DModelExhibition.Instance.ShowPlayer(stage, new()
        {
            job = appearance.job, clothesId = appearance.clothes, weaponId = appearance.weapon, secondaryId = appearance.secondary,
            reikiRootEffectId = Model.reikiRootEffectId,
            equipLevel = Model.equipLevel, keepRotation = resetRoleRotation,
        });
        resetRoleRotation = false;
    }
}

/// <summary>An equipment slot. A click shows the tip of the piece in it.</summary>
public class OtherPlayerEquipSlotBehaviour : Component
{
    PressButton m_ViewDetials;
    Label m_SlotName, m_Star;
    Picture m_Icon, m_IconFrame;
    EquipSuitEffect? m_EquipSuitEffect;
    int place, itemId;

    static OtherPlayerEquipModel Model => OtherPlayerEquipModel.Instance;

    protected override void OnCreated() => m_ViewDetials.AddListener(ViewEquipDetails);

    public void Display(int place, int itemId, int star)
    {
        (this.place, this.itemId) = (place, itemId);
        var item = ItemConfig.Get(itemId);
        m_SlotName.Write(UIHelper.GetEquipPlaceName(place));
        m_SlotName.SetActive(item is null);
        EquipSlotBehaviour.Draw(m_Icon, m_IconFrame, m_Star, item, place, star);
        EquipSlotBehaviour.ShowSuitEffect(Owner, ref m_EquipSuitEffect, item);
    }

    void ViewEquipDetails()
    {
        if (itemId != 0 && Model.GetEquipInfo(Model.selectedLevel, place) is { itemId: not 0 } info) ItemTipUtility.ShowCustomEquip(info);
    }
}

/// <summary>One equipment level in the list.</summary>
public class OtherPlayerEquipLevelBehaviour : ScrollItem
{
    Label m_Title;
    Picture m_BackGround;
    PressButton m_Select;
    int level;

    static OtherPlayerEquipModel Model => OtherPlayerEquipModel.Instance;

    public override void Display(object _data)
    {
        base.Display(_data);
        level = (int)_data;
        m_Title.Write(UIHelper.GetGearSetTab(EquipControlConfig.Get(level, 1)?.realm ?? 0));
        m_Select.SetListener(() => Model.SelectLevel(level));
        Model.selectedLevelChangeEvent -= OnSelected;
        Model.selectedLevelChangeEvent += OnSelected;
        OnSelected();
    }

    public override void Dispose()
    {
        base.Dispose();
        Model.selectedLevelChangeEvent -= OnSelected;
    }

    void OnSelected()
    {
        bool isSelected = level == Model.selectedLevel;
        m_BackGround.SetSprite(isSelected ? "ListBtn_Select" : "ListBtn_UnSelect");
        if (m_Title.IfAlive() is { } title) title.Colour = Theme.Colour(isSelected ? "ink" : "paper");
    }
}

/// <summary>The suit of the shown equipment level: which pieces belong to it, and the bonuses at each star level.</summary>
public class OtherPlayerSuitWidget : Component
{
    const int PieceCount = 8;

    /// <summary>Toggle for one star level.</summary>
    [Serializable]
    public class StarToggle
    {
        public int star;
        public Label? title;
        public TickBox? toggle;
        internal Action<int>? onSelect;

        public void SetActive(bool active)
        {
            title.SetActive(active);
            if (toggle.IfAlive() is not { } box) return;
            box.RemoveAllListeners();
            (box.IsOn, box.Interactable) = (false, active);
            if (active) box.SetListener(isOn => { if (isOn) onSelect?.Invoke(star); });
        }
    }

    Label? m_SuitName, m_EightSuitTitle, m_EightSuitDescription;
    StarToggle[] m_StarToggles = [];
    Label?[] m_SuitEquipNames = [];
    EquipSuitPropertyBar? m_TwoSuit, m_FiveSuit;
    OtherPlayerEquipModel.SuitInfo suit;

    public void Display(OtherPlayerEquipModel.SuitInfo suitInfo)
    {
        suit = suitInfo;
        // Some equipment levels have no suit.
        var suitRow = EquipSuitConfig.GetConfigs(suit.job, suit.level, (int)EquipSuitType.TwoSuit)?.FirstOrDefault();
        this.SetActive(suitRow is not null);
        if (suitRow is null) return;
        m_SuitName.Write(suitRow.name);
        int maxStars = EquipStarModel.GetMaxStarLevel(suit.level);
        foreach (var tier in m_StarToggles)
        {
            tier.onSelect = DisplaySuitInfo;
            tier.SetActive(maxStars >= tier.star);
        }
        if (m_StarToggles is [{ toggle: { } box }, ..]) box.IsOn = true;
        DisplaySuitInfo(0);
    }

    void DisplaySuitInfo(int star)
    {
        for (int i = 0; i < Math.Min(PieceCount, m_SuitEquipNames.Length); i++)
            m_SuitEquipNames[i].Write(UIHelper.GetEquipPlaceName(i + 1),
                GetColour(suit.placeStars.TryGetValue(i + 1, out int stars) && stars >= star));
        Show(m_TwoSuit, EquipSuitType.TwoSuit, star);
        Show(m_FiveSuit, EquipSuitType.FiveSuit, star);
        bool isComplete = suit.suitLevels[EquipSuitType.EightSuit] >= star;
        if (GetRow(EquipSuitType.EightSuit, star) is { } row) m_EightSuitDescription.Write(EquipSuitPropertyWidget.GetEightSuitDescription(row.id));
        foreach (var label in (Label?[])[m_EightSuitTitle, m_EightSuitDescription])
            if (label.IfAlive() is { } shown) shown.Colour = GetColour(isComplete);
    }

    static Tint GetColour(bool isReached) => UIHelper.GetUIColor(isReached ? TextColType.Green : TextColType.White, true);
    EquipSuitConfig? GetRow(EquipSuitType type, int star) =>
        EquipSuitConfig.GetConfigs(suit.job, suit.level, (int)type)?.FirstOrDefault(row => row.star == star);

    void Show(EquipSuitPropertyBar? bar, EquipSuitType type, int star)
    {
        if (GetRow(type, star) is { } row)
            bar.IfAlive()?.Display(new() { type = type, properties = [.. row.attr], actived = suit.suitLevels[type] >= star }, true, true);
    }
}
