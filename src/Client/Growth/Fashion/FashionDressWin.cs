namespace Vexal.UI;

/// <summary>The wardrobe. The hero's model shows the selected fashion at once. Closing the window equips what the player chose to wear.</summary>
public class FashionDressWin : Window
{
    const int Weapon = 20, Clothes = 21, OffHandPlace = 22;

    SubTabChoice?[] m_FashionDressTypes = [], m_FashionDressQualitys = [];
    ScrollerController m_ScrollerControl;
    IntensifySmoothSlider m_SmoothSlider;
    Label? m_CabinetExp, m_CabinetLevel, m_Name, m_StarsText, m_FightPower, m_Words, m_GetPath, m_Count, m_ActText, m_WearText;
    StarRow m_Stars;
    PropertyBehaviour?[] m_Properties = [];
    ItemCell m_Cost;
    TexturePicture? m_RawModel;
    PressButton m_ViewDetail, m_ViewProperty, m_Resolve, m_LevelUp, m_Wear;
    List<int>? resolveList;
    static readonly int[] qualities = [0, 1, 2];

    static FashionDressModel Model => FashionDressModel.Instance;

    protected override void AddListeners()
    {
        foreach (var (tab, type) in m_FashionDressTypes.Zip(Model.fashionDressTypes)) tab.IfAlive()?.Bind(() => Model.selectType = type);
        foreach (var (quality, tab) in m_FashionDressQualitys.Index()) tab.IfAlive()?.Bind(() => ChooseQuality(quality));
        if (m_ScrollerControl.IfAlive() is { } list) list.OnRefreshCell += static (_, cell) => (cell as FashionDressCell)?.Display(cell.index);
        m_LevelUp.AddListener(LevelUp);
        m_Wear.AddListener(Wear);
        m_ViewProperty.AddListener(static () => WindowCenter.Instance.Open<FashionSumAttrWin>());
        m_ViewDetail.AddListener(() => { if (SelectedFashion != 0) Model.ViewFashionDressDetails(SelectedFashion); });
        m_Resolve.AddListener(Resolve);
    }

    /// <summary>Fashion shown in detail: the one being tried on, or else the first in the list.</summary>
    static int SelectedFashion => Model.GetSelectFashionDress(Model.selectType) is not 0 and var tried ? tried
        : Model.TryGetFashionDresses(Model.selectType, Model.selectQuality, out var all) ? all[0] : 0;

    protected override void OnPreOpen()
    {
        SetDefaultSelect();
        Model.cabinetRefresh += OnCabinetChanged;
        Model.selectTypeRefresh += OnTypeChanged;
        Model.selectQualityRefresh += DisplayFashionDress;
        Model.selectFashionDressRefresh += OnSelectionChanged;
        Model.fashionDressRefresh += OnStarsChanged;
        PackModel.Instance.refreshItemCountEvent += OnItemChanged;
        DisplayCabinet(requireAnimation: false);
        DisplayFashionDress();
    }

    protected override void OnPreClose()
    {
        Model.cabinetRefresh -= OnCabinetChanged;
        Model.selectTypeRefresh -= OnTypeChanged;
        Model.selectQualityRefresh -= DisplayFashionDress;
        Model.selectFashionDressRefresh -= OnSelectionChanged;
        Model.fashionDressRefresh -= OnStarsChanged;
        PackModel.Instance.refreshItemCountEvent -= OnItemChanged;
        UI3DModelExhibition.Instance.StopShow();
        Model.TryEquip();
    }

    static int FirstQuality(int defaultQuality) =>
        qualities.FirstOrDefault(static quality => Model.TryGetFashionDresses(Model.selectType, quality, out _), defaultQuality);

    static void SetDefaultSelect()
    {
        Model.selectType = Model.fashionDressTypes.FirstOrDefault();
        ResetToWorn();
        Model.selectQuality = FirstQuality(0);
        int shown = Model.jumpFashionDress != 0 ? Model.jumpFashionDress : Model.levelUpRedpoint.state == RedPointState.Simple
            ? Model.fashionDressRedpointId : 0;
        Model.jumpFashionDress = 0;
        if (!Model.TryGetFashionDress(shown, out var dress)) return;
        (Model.selectType, Model.selectQuality) = (dress.fashionDressType, FashionDressConfig.Get(shown)?.quality ?? 0);
        Model.SetSelectFashionDress(dress.fashionDressType, shown);
    }

    static void ResetToWorn()
    {
        foreach (int type in Model.fashionDressTypes)
        {
            int worn = Model.GetFashionDressEquipId(type);
            Model.SetVirtualEquipFashionDress(type, worn);
            Model.SetSelectFashionDress(type, worn);
        }
    }

    static void ChooseQuality(int quality)
    {
        if (Model.TryGetFashionDresses(Model.selectType, quality, out _)) Model.selectQuality = quality;
        else SysNotifyMgr.Instance.ShowTip("NoneOfSelectQualityFashionDress");
    }

    void OnCabinetChanged() => DisplayCabinet(requireAnimation: true);
    void OnStarsChanged(int id) => Redraw();

    void OnTypeChanged()
    {
        if (!Model.TryGetFashionDresses(Model.selectType, Model.selectQuality, out _)) Model.selectQuality = FirstQuality(Model.selectQuality);
        DisplayFashionDress();
    }

    void OnSelectionChanged(int type)
    {
        Redraw();
        DisplayModel();
    }

    void OnItemChanged(PackType pack, int index, int item)
    {
        if (pack == PackType.Equip && Model.fashionTypeMapPlaceDict.Values.Any(place => EquipPlaceMapConfig.GetServerPlace(0, place) == index))
            ResetToWorn();
        if (pack == PackType.Item && Model.fashionDressLevelUpItems.Contains(item)) Redraw();
    }

    void DisplayCabinet(bool requireAnimation)
    {
        bool canLevelUp = Model.cabinetLevel < Model.cabinetMaxLevel;
        int neededExp = FashionDressCabinetConfig.Get(Model.cabinetLevel + 1)?.NeedExp ?? 0;
        m_CabinetLevel.Write(Language.Get("CabinetLevel", Model.cabinetLevel));
        m_CabinetExp.Write(canLevelUp ? Language.Get("Growth_Experience", Model.cabinetExp, neededExp) : Language.Get("FashionDressCabinetMaxLevel"));
        if (m_SmoothSlider.IfAlive() is not { } bar) return;
        (bar.stage, bar.delay) = (Model.cabinetLevel, requireAnimation ? 0.2f : 0);
        if (!requireAnimation) bar.ResetStage();
        bar.value = canLevelUp && neededExp > 0 ? Math.Clamp((float)Model.cabinetExp / neededExp, 0, 1) : 1;
    }

    void DisplayFashionDress()
    {
        if (m_ScrollerControl.IfAlive() is { } list && Model.TryGetFashionDresses(Model.selectType, Model.selectQuality, out var ids))
        {
            list.Refresh();
            foreach (int id in ids) list.AddCell(ScrollerDataType.Header, id);
            list.Restart();
            list.JumpIndex(Math.Max(0, ids.IndexOf(SelectedFashion)));
        }
        Redraw();
        DisplayModel();
    }

    /// <summary>Whether the tab needs a red point, because it contains the one piece that can be unlocked or get a star.</summary>
    static bool HasRedPoint(int type, int? quality = null) => Model.levelUpRedpoint.state == RedPointState.Simple
        && FashionDressConfig.Get(Model.fashionDressRedpointId) is { } row && row.type == type && (quality is null || row.quality == quality);

    void Redraw()
    {
        foreach (var (tab, type) in m_FashionDressTypes.Zip(Model.fashionDressTypes))
            tab.IfAlive()?.Show(type == Model.selectType, HasRedPoint(type));
        foreach (var (quality, tab) in m_FashionDressQualitys.Index())
            tab.IfAlive()?.Show(quality == Model.selectQuality, HasRedPoint(Model.selectType, quality));
        m_ScrollerControl.IfAlive()?.m_Scorller.RefreshVisible();
        DisplaySelectedFashion();
    }

    /// <summary>Shows the attributes of the selected fashion, the gain from the next star and its cost.</summary>
    void DisplaySelectedFashion()
    {
        if (!Model.TryGetFashionDress(SelectedFashion, out var dress) || FashionDressConfig.Get(dress.id) is not { } row) return;
        int stars = Model.GetFashionDressLevel(dress.id), held = PackModel.Instance.GetItemCountByID(PackType.Item, dress.requireLevelUpItem, true);
        bool isUnlocked = stars > 0, isMaxLevel = stars >= dress.maxLevel;
        var item = ItemConfig.Get(dress.GetEquipItemId(0));
        m_Name.Write(UIHelper.AppendColor(item?.ItemColor ?? 0, row.name, true));
        m_Stars.IfAlive()?.Show(stars, dress.maxLevel);
        m_StarsText.Write(isUnlocked ? Language.Get("FashionDress103", stars) : Language.Get("Companion_WillGive"));
        Model.TryGetFashionDressProperty(dress.id, stars, out var now);
        Model.TryGetFashionDressProperty(dress.id, stars + 1, out var next);
        int[] listed = [.. now.Keys.Union(next.Keys)];
        for (int i = 0; i < m_Properties.Length; i++)
        {
            m_Properties[i].SetActive(i < listed.Length);
            if (i < listed.Length) m_Properties[i].IfAlive()?.DisplayGodWeaponAdd(listed[i], now.GetValueOrDefault(listed[i]), isMaxLevel ? 0
                : next.GetValueOrDefault(listed[i]) - now.GetValueOrDefault(listed[i]));
        }
        m_FightPower.Write($"{UIHelper.GetFightPower(isUnlocked ? now : next)}");
        m_Words.Write(item?.Description ?? "");
        m_GetPath.SetActive(!isUnlocked);
        m_GetPath.Write(row.getWay);
        m_Cost.SetActive(!isMaxLevel);
        m_Count.SetActive(!isMaxLevel);
        if (!isMaxLevel) CompanionTexts.ShowCost(m_Cost, m_Count, dress.requireLevelUpItem, dress.GetLevelUpRequireCount(stars));
        m_LevelUp.SetActive(!isMaxLevel);
        m_LevelUp.LooksDisabled = !Model.TryLevelUp(dress.id, out _);
        m_ActText.Write(isUnlocked ? Language.Get("Fashion_Raise", stars + 1) : Language.Get("Fashion_Make"));
        m_Wear.SetActive(isUnlocked);
        m_WearText.Write(Language.Get(Model.GetVirtualEquipFashionDress(dress.fashionDressType) == dress.id ? "Fashion_TakeOff" : "Fashion_Wear"));
    }

    static void LevelUp()
    {
        if (Model.TryLevelUp(SelectedFashion, out int error)) Model.SendLevelUp(SelectedFashion); else Model.DisplayLevelUpError(error);
    }

    static void Wear()
    {
        if (!Model.TryGetFashionDress(SelectedFashion, out var dress)) return;
        bool worn = Model.GetVirtualEquipFashionDress(dress.fashionDressType) == dress.id;
        Model.SetVirtualEquipFashionDress(dress.fashionDressType, worn ? 0 : dress.id);
        Model.SetSelectFashionDress(dress.fashionDressType, dress.id);
    }

    void Resolve()
    {
        if (Model.TryGetSatisfyResolves(ref resolveList)) WindowCenter.Instance.Open<FashiongDecomposeWin>();
        else SysNotifyMgr.Instance.ShowTip("FashionDressResolveOpenError");
    }

    void DisplayModel()
    {
        if (m_RawModel.IfAlive() is not { } stage) return;
        var worn = EquipModel.Instance.GetAppearance();
        int GetPreviewItem(int place)
        {
            int type = Model.fashionTypeMapPlaceDict.FirstOrDefault(one => one.Value == place).Key, shown = Model.GetSelectFashionDress(type);
            // After the player has taken off a piece, it stays selected, but the hero is shown without it.
            if (Model.IsFashionDressUnlock(shown) && Model.GetVirtualEquipFashionDress(type) == 0) return 0;
            return Model.TryGetFashionDress(shown, out var dress) ? dress.GetEquipItemId(0) : 0;
        }
        UI3DModelExhibition.Instance.ShowPlayer(stage, new()
        {
            job = PlayerDatas.Instance.baseData.Job, clothesId = worn.clothes, weaponId = worn.weapon, secondaryId = worn.secondary,
            wingsId = worn.wings,
            fashionClothesId = GetPreviewItem(Clothes), fashionWeaponId = GetPreviewItem(Weapon), fashionSecondaryId = GetPreviewItem(OffHandPlace),
            keepRotation = true,
        });
    }
}

/// <summary>A small tab. Its window decides whether it is selected and has a red point.</summary>
public class SubTabChoice : Component
{
    PressButton m_Select;
    Picture m_ContainerSelect, m_Redpoint;
    Label m_Text;

    public void SetText(string text) => m_Text.Write(text);
    public void Bind(Action choose) => m_Select.SetListener(choose);

    public void Show(bool isChosen, bool hasRedpoint)
    {
        m_ContainerSelect.SetActive(isChosen);
        m_Redpoint.SetActive(hasRedpoint);
    }
}

/// <summary>A row of lit and unlit stars.</summary>
public class StarRow : Component
{
    Picture?[] m_Stars = [], m_StarEquips = [];

    public void Show(int litCount, int all)
    {
        for (int i = 0; i < m_Stars.Length; i++)
        {
            m_Stars[i].SetActive(i < all);
            m_StarEquips.ElementAtOrDefault(i).SetActive(i < litCount);
        }
    }
}

/// <summary>One piece in the list of the wardrobe.</summary>
public class FashionDressCell : CellView
{
    PressButton m_Select;
    ItemCell m_Item;
    Label m_ItemName, m_ItemCount;
    StarRow m_Stars;
    Picture m_ContainerSelect, m_Equiped, m_ContainerDarkMask, m_LevelUpRedpoint;

    static FashionDressModel Model => FashionDressModel.Instance;

    public void Display(int id)
    {
        if (!Model.TryGetFashionDress(id, out var dress)) return;
        int stars = Model.GetFashionDressLevel(id), item = dress.GetEquipItemId(0);
        bool isUnlocked = stars > 0;
        m_Item.IfAlive()?.Init(new ItemCellModel(item));
        if (m_Item.IfAlive()?.button is { } button) button.Enabled = false;
        m_ItemName.Write(UIHelper.AppendColor(isUnlocked ? ItemConfig.Get(item)?.ItemColor ?? 0 : 0, FashionDressConfig.Get(id)?.name ?? "", true));
        m_Stars.SetActive(isUnlocked);
        m_Stars.IfAlive()?.Show(stars, dress.maxLevel);
        int held = PackModel.Instance.GetItemCountByID(PackType.Item, dress.requireLevelUpItem, true),
            neededCount = dress.GetLevelUpRequireCount(stars);
        m_ItemCount.SetActive(!isUnlocked);
        m_ItemCount.Write(Language.Get("Fashion_Patterns", held, neededCount));
        m_ContainerDarkMask.SetActive(!isUnlocked);
        m_Equiped.SetActive(Model.GetVirtualEquipFashionDress(dress.fashionDressType) == id);
        m_ContainerSelect.SetActive(Model.GetSelectFashionDress(dress.fashionDressType) == id);
        m_LevelUpRedpoint.SetActive(Model.levelUpRedpoint.state == RedPointState.Simple && Model.fashionDressRedpointId == id);
        m_Select.SetListener(() => ToggleSelection(id, dress.fashionDressType));
    }

    /// <summary>
    /// Selects fashion in the list. Unlocked fashion will also be equipped, and taken off by the next click. Locked fashion is only previewed;
    /// clicking it again restores what the hero will wear.
    /// </summary>
    static void ToggleSelection(int id, int type)
    {
        bool isSelected = Model.GetSelectFashionDress(type) == id, isUnlocked = Model.IsFashionDressUnlock(id);
        int worn = Model.GetVirtualEquipFashionDress(type);
        if (isUnlocked) Model.SetVirtualEquipFashionDress(type, isSelected && worn == id ? 0 : id);
        Model.SetSelectFashionDress(type, isSelected && !isUnlocked ? worn : id);
    }
}
