namespace Vexal.UI;

/// <summary>Items that can be consumed for enhancement. The selection is cleared when the filter changes.</summary>
public class GodBeastSlidingList : Component
{
    /// <summary>Filter values. Other values are the highest equipment quality to show.</summary>
    const int All = 10, OnlyCrystals = 0;
    const float UnfoldedAngle = 0, FoldedAngle = 180;

    ScrollerController m_Grid;
    PressButton m_Filter;
    Picture m_Arrow;
    SortTable m_Filters;
    TickBox m_ToggleAll;
    TreeObject m_Nothing;
    List<ItemModel> shownItems = [];
    int quality = All;
    /// <summary>The items and counts that the "Take all" box selected last. When the player changes them, the box is unticked.</summary>
    KeyValuePair<int, int>[] automaticSelection = [];

    bool IsSelectionAutomatic => Model.Absorption_Dic.SequenceEqual(automaticSelection);

    static GodBeastModel Model => GodBeastModel.Instance;

    protected override void OnCreated()
    {
        m_Grid.OnRefreshCell += (_, cell) => (cell as GodBeastRow)?.Display(shownItems);
        m_Filter.AddListener(() => OnClickArrow(true));
        m_Filters.onSelectSortEvent += (_, chosen) => OnClickSwith(chosen);
        m_Filters.onSortCloseEvent += () => OnClickArrow(false);
        m_ToggleAll.AddListener(OnToggleAll);
    }

    protected override void OnEnabled() => Model.AbsorbEvent += Draw;
    protected override void OnDisabled() => Model.AbsorbEvent -= Draw;

    void OnClickArrow(bool open)
    {
        m_Filters.SetActive(open);
        m_Arrow.At.LocalAngles = new(0, 0, open ? UnfoldedAngle : FoldedAngle);
    }

    public void ResetFilter()
    {
        OnClickArrow(false);
        m_Filters.SetDefault(All);
        OnClickSwith(All);
    }

    void OnClickSwith(int filter)
    {
        quality = filter;
        // Changing the check box fills the list as well.
        if (m_ToggleAll.IsOn) m_ToggleAll.IsOn = false; else Fill();
        m_Grid.JumpIndex(0);
    }

    bool FilterQuality(ItemModel item) => quality == All
        || (GodBeastModel.IsCrystal(item) ? quality == OnlyCrystals : quality != OnlyCrystals && item.config!.ItemColor <= quality);

    /// <summary>The player's own selection stays when its change unticks the box.</summary>
    void OnToggleAll(bool on) { if (on || IsSelectionAutomatic) Fill(); }

    void Fill()
    {
        ShowItems();
        Model.Absorption_Dic.Clear();
        if (m_ToggleAll.IsOn) SelectNeededItems();
        automaticSelection = [.. Model.Absorption_Dic];
        Model.AbsorbEventUpdate();
    }

    void ShowItems()
    {
        shownItems = GodBeastModel.GetGodBeastBag().FindAll(FilterQuality);
        m_Nothing.Active = shownItems.Count == 0;
        m_Grid.Fill((shownItems.Count + GodBeastRow.CellsPerRow - 1) / GodBeastRow.CellsPerRow);
    }

    /// <summary>"Take all" selects only what the chosen equipment needs. That changes with the equipment and with doubled experience.</summary>
    public void SelectAgain() { if (m_ToggleAll.IsOn) Fill(); }

    /// <summary>Shows the pack as it is now. Items that the player has selected himself stay selected.</summary>
    public void OnPackChanged()
    {
        if (m_ToggleAll.IsOn) { Fill(); return; }
        ShowItems();
        Model.DeselectMissing();
    }

    /// <summary>Selects items one after the other until the equipment would reach its highest level.</summary>
    void SelectNeededItems()
    {
        foreach (var item in shownItems)
            for (int count = 1; count <= item.count && !Model.IsFullLevel(); count++) Model.Absorption_Dic[item.gridIndex] = count;
    }

    void Draw()
    {
        if (!IsSelectionAutomatic) m_ToggleAll.IsOn = false;
        m_Grid.m_Scorller.RefreshVisible();
    }
}

/// <summary>One row of consumable items.</summary>
public class GodBeastRow : CellView
{
    internal const int CellsPerRow = 3;

    GodBeastChildNodes[] m_Places = [];

    public void Display(List<ItemModel> items) => FillPlaces(m_Places, items, static (cell, item) => cell.Display(item));
}

/// <summary>One consumable item with the selected count.</summary>
public class GodBeastChildNodes : Component
{
    ItemCell m_Item;
    Label m_StarLevelLabel, m_Level, TextNumber;
    Picture m_Chosen;
    PressButton m_Button;

    static GodBeastModel Model => GodBeastModel.Instance;

    public void Display(ItemModel item)
    {
        int grid = item.gridIndex, chosen = Model.Absorption_Dic.GetValueOrDefault(grid);
        bool isStack = item is { count: > 1, config.EquipPlace: 0 };
        m_Item.Init(item);
        m_Item.countText.SetActive(false);
        m_StarLevelLabel.Text = DogzModel.Instance.GetStarLevelLabel(item.config!.StarLevel);
        m_Level.Write(GodBeastModel.GetLV(item) is > 0 and var level ? $"+{level}" : "", UIHelper.GetUIColor(item.config.ItemColor, true));
        TextNumber.Text = !isStack ? "" : chosen > 0 ? Language.Get("Beasts_Chosen", chosen, item.count) : $"{item.count}";
        m_Chosen.SetActive(chosen > 0);
        m_Button.SetListener(() =>
        {
            if (!isStack) { Model.SelectForConsumption(grid, chosen > 0 ? 0 : 1); return; }
            (Model.Crystal_ItemModel, Model.ItemPos) = (item, At.Order + 1);
            WindowCenter.Instance.Open<CrystalSelectionWin>();
        });
    }
}

/// <summary>Lets the player choose how many items of a stack to consume. Moving the slider applies at once.</summary>
public class CrystalSelectionWin : CountWindow
{
    /// <summary>Horizontal positions, so that the panel appears next to the column of the selected stack.</summary>
    const float FirstColumn = -130, ColumnWidth = 124;

    UIRect m_Panel;
    ItemCell m_Item;
    Label m_Name, m_Note;
    bool isReady;

    static GodBeastModel Model => GodBeastModel.Instance;

    protected override void OnPreOpen()
    {
        if (Model.Crystal_ItemModel is not { } stack) return;
        isReady = false;
        m_Item.Init(new ItemCellModel((int)stack.itemId));
        m_Name.Write(Language.Get("Beasts_HowMany"));
        m_Note.Write(Language.Get("Beasts_HowManyFor", stack.config is { } row ? EnhancementGain.Calculate(row, 1, null).SingleProficiency : 0,
            PackModel.Instance.GetItemByIndex(PackType.DogzEquip, Model.DogZBagIndex)?.config?.ItemName, stack.config?.ItemName));
        SetRange(stack.count, Model.Absorption_Dic.GetValueOrDefault(stack.gridIndex), min: 0);
        isReady = true;
    }

    protected override void OnActived() =>
        m_Panel.At.LocalPosition = m_Panel.At.LocalPosition with { X = FirstColumn + (Model.ItemPos - 1) * ColumnWidth };

    protected override void OnCountChanged()
    {
        base.OnCountChanged();
        if (isReady && Model.Crystal_ItemModel is { } stack) Model.SelectForConsumption(stack.gridIndex, Count);
    }

    protected override void OnConfirm() => Close();
    protected override void OnPreClose() => Model.Crystal_ItemModel = null;
}
