namespace Vexal.UI;

/// <summary>The selected beast and all items in the pack. The player equips single items, or the best item for each slot at once.</summary>
public class DogzPackWin : Window
{
    const float UnfoldedAngle = 0, FoldedAngle = 180;

    PressButton m_GetEquipBtn, m_OneKeyPutBtn, qualitySelectBtn, starSelectBtn;
    ScrollerController m_PackController;
    SortTable qualitySort, starSort;
    Picture qualityArrow, starArrow;
    BeastWheel m_Wheel;
    Label m_Name;
    List<ItemModel> shownItems = [];

    static DogzModel Model => DogzModel.Instance;
    static int SelectedBeast => Model.presentSelectDogz;

    protected override void AddListeners()
    {
        m_GetEquipBtn.AddListener(OpenEquipmentSource);
        m_OneKeyPutBtn.AddListener(EquipBest);
        m_PackController.OnRefreshCell += (_, cell) => (cell as DogzPackCell)?.Display(shownItems);
        foreach (var (button, sort, arrow) in ((PressButton, SortTable, Picture)[])[(qualitySelectBtn, qualitySort, qualityArrow),
            (starSelectBtn, starSort, starArrow)])
        {
            button.AddListener(() => Unfold(sort, arrow));
            ListenWhileOpen(sort, nameof(SortTable.onSelectSortEvent), (Action<SortType, int>)Filter);
            ListenWhileOpen(sort, nameof(SortTable.onSortCloseEvent), () => RotateArrow(arrow, FoldedAngle));
        }
        ListenWhileOpen(Model, nameof(DogzModel.RefreshDogzEquipAct), (Action<int>)OnEquipmentChanged);
        ListenWhileOpen(PackModel.Instance, nameof(PackModel.refreshItemCountEvent), (PackType pack, int _, int _) => OnPackChanged(pack));
        ListenWhileOpen(PackModel.Instance, nameof(PackModel.refrechPackEvent), OnPackChanged);
    }

    protected override void OnPreOpen()
    {
        (Model.SelectDogzItemQuality, Model.SelectDogzItemStart) = (0, 0);
        foreach (var (sort, arrow) in ((SortTable, Picture)[])[(qualitySort, qualityArrow), (starSort, starArrow)])
        {
            sort.SetDefault(0);
            sort.SetActive(false);
            RotateArrow(arrow, FoldedAngle);
        }
        if (DogzConfig.Get(SelectedBeast) is { } row) m_Name.Text = row.Name;
        m_Wheel.Show(ChooseItem);
        shownItems = Model.GetDogzItemList();
        m_PackController.Fill(DogzPackModel.Instance.DogzPackGridCnt / DogzPackCell.CellsPerRow);
    }

    /// <summary>Opens the window where beast equipment is obtained: cross-server bosses, or the daily dungeons while the bosses are locked.</summary>
    static void OpenEquipmentSource() => WindowJumpMgr.Instance.WindowJumpTo(
        FuncOpen.Instance.IsFuncOpen(FuncIds.CrossServerBoss) ? JumpUIType.CrossServerBoss : JumpUIType.DailyQuestFunc1);

    static void RotateArrow(Picture arrow, float angle) => arrow.At.LocalAngles = new(0, 0, angle);

    static void Unfold(SortTable sort, Picture arrow)
    {
        sort.SetActive(true);
        RotateArrow(arrow, UnfoldedAngle);
    }

    void Filter(SortType sortType, int value)
    {
        if (sortType == SortType.EquipStar) Model.SelectDogzItemStart = value;
        else if (sortType == SortType.EquipQuality) Model.SelectDogzItemQuality = value;
        DrawPack();
    }

    void DrawPack()
    {
        shownItems = Model.GetDogzItemList();
        m_PackController.m_Scorller.RefreshVisible();
    }

    void OnPackChanged(PackType pack) { if (pack is PackType.DogzItem or PackType.DogzEquip) DrawPack(); }

    void OnEquipmentChanged(int beast)
    {
        if (beast != SelectedBeast) return;
        m_Wheel.Show(ChooseItem);
        // The effect only plays for slots that were empty when the last request was sent.
        foreach (var (i, place) in m_Wheel.Slots.Index())
            if (Model.GetEquipAt(SelectedBeast, i) is not null && Model.dogzEquipStateDict.TryGetValue(i, out bool before) && !before)
                place.PlayEquipEffect();
    }

    /// <summary>Opens the list of items for an empty slot, or tells the player that there are none.</summary>
    static void ChooseItem(int index)
    {
        if (Model.GetDogzItemListByIndex(SelectedBeast, index).Count > 0) WindowCenter.Instance.Open<SelectDogzItemWin>();
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("DogzFunc101"));
    }

    static void EquipBest()
    {
        if (Model.FindBetterEquipment() is { Count: > 0 } best) Model.SendPutOnEquip(best);
        else SysNotifyMgr.Instance.ShowTip(Model.IsFullyEquipped(SelectedBeast) ? "DogzOneKeyBest" : "DogzOneKeyNone");
    }
}

/// <summary>One row of the beast item list.</summary>
public class DogzPackCell : CellView
{
    internal const int CellsPerRow = 4;

    DogzItemCell[] dogzItemlist = [];

    static DogzModel Model => DogzModel.Instance;

    /// <summary>
    /// Hides the last grids of the pack. Materials take up space in the pack, so the unfiltered list hides as many empty grids as there are
    /// material stacks.
    /// </summary>
    public void Display(List<ItemModel> items)
    {
        bool isAll = Model is { SelectDogzItemQuality: 0, SelectDogzItemStart: 0 };
        int visibleGrids = DogzPackModel.Instance.DogzPackGridCnt - (isAll ? Model.GetDogzPackMatNum() : 0);
        for (int i = 0; i < dogzItemlist.Length; i++)
        {
            int itemIndex = index * dogzItemlist.Length + i;
            dogzItemlist[i].SetActive(itemIndex < visibleGrids);
            dogzItemlist[i].Display(items.ElementAtOrDefault(itemIndex));
        }
    }
}

/// <summary>A beast item, or an empty grid.</summary>
public class DogzItemCell : Component
{
    ItemCell itemBaisc;
    Label strengthLvTxt, m_StarLevelLabel, m_Name;

    static DogzModel Model => DogzModel.Instance;

    public void Display(ItemModel? item)
    {
        foreach (var component in (Component[])[itemBaisc, strengthLvTxt, m_StarLevelLabel, m_Name]) component.SetActive(item is not null);
        if (item?.config is not { } row) return;
        itemBaisc.Init(item, isCompare: true);
        if (!Model.IsReachPutlimit(Model.presentSelectDogz, row.ID)) itemBaisc.stateIcon.SetActive(false);
        itemBaisc.button.SetListener(() => ItemTipUtility.Show(item.guid, true));
        m_Name.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        m_StarLevelLabel.Text = row.EquipPlace == 0 ? "" : Model.GetStarLevelLabel(row.StarLevel);
        strengthLvTxt.Text = GodBeastModel.GetLV(item) is > 0 and var level ? $"+{level}" : "";
    }
}

/// <summary>Lists the items that the selected beast can wear in an empty slot, best first.</summary>
public class SelectDogzItemWin : Window
{
    ScrollerController ctrl;

    static DogzModel Model => DogzModel.Instance;

    protected override void AddListeners() => ctrl.OnRefreshCell += (_, cell) =>
        (cell as SelectCell)?.Display(Model.selectEquipPlacelist.ElementAtOrDefault(cell.index), "Beasts_Give", EquipItem);

    protected override void OnPreOpen() => ctrl.Fill(Model.selectEquipPlacelist.Count);

    void EquipItem(ItemModel piece)
    {
        Model.SendPutOnEquip([piece.gridIndex]);
        CloseClick();
    }
}

/// <summary>One piece of equipment in a list, with a button. A press on the icon shows its details.</summary>
public class SelectCell : CellView
{
    Label nameTex, strenLvText, m_StarLevelLabel;
    ItemCell itemBaisc;
    PressButton selectBtn;

    /// <param name="action">Key of the button's text.</param>
    public void Display(ItemModel? piece, string action, Action<ItemModel> choose)
    {
        if (piece?.config is not { } row) return;
        itemBaisc.Init(piece);
        itemBaisc.button.SetListener(() => DogzDetailsWin.Show(piece));
        nameTex.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        var attributes = new DogzEquipData(row.ID, piece.gridIndex, GodBeastModel.GetLV(piece)).basePropertyDict ?? [];
        m_StarLevelLabel.Text = DogzModel.Instance.GetStarLevelLabel(row.StarLevel) + "  "
            + string.Join(", ", attributes.Select(static one => PlayerPropertyConfig.GetFullDescription(new(one.Key, one.Value))));
        strenLvText.Text = GodBeastModel.GetLV(piece) is > 0 and var level ? $"+{level}" : "";
        selectBtn.Owner.FindBelow<Label>(true)?.Text = Language.Get(action);
        selectBtn.SetListener(() => choose(piece));
    }
}
