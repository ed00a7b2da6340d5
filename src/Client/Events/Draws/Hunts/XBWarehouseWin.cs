namespace Vexal.UI;

/// <summary>Warehouse with the items found in treasure hunts, and a log of the last finds.</summary>
public class XBWarehouseWin : Window
{
    const int gridCount = 100, SortCooldown = 5;

    ScrollerController itemlistCtrl, getLogCtrl;
    PressButton putOutBtn, sortBtn;
    Label sortBtnText;
    TreeObject m_Nothing;
    string[] itemGetTimeArray = [];
    /// <summary>Real time, so that the button isn't locked for an hour when the computer's clock is set back.</summary>
    static double sortedAt = -SortCooldown;

    static HappyXBModel Model => HappyXBModel.Instance;
    static PackModel Packs => PackModel.Instance;

    protected override void AddListeners()
    {
        itemlistCtrl.OnRefreshCell += static (_, cell) => (cell as XBGridRow)?.Display(ClickItemCell);
        getLogCtrl.OnRefreshCell += (_, cell) => (cell as XBLogRow)?.Display(itemGetTimeArray[cell.index]);
        sortBtn.AddListener(ClickSortBtn);
        putOutBtn.AddListener(ClickPutOutBtn);
        ListenWhileOpen(Packs, nameof(PackModel.refrechPackEvent), (Action<PackType>)RefreshPack);
        ListenWhileOpen(Packs, nameof(PackModel.refreshItemCountEvent), (Action<PackType, int, int>)((pack, _, _) => RefreshPack(pack)));
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), RefreshTime);
    }

    protected override void OnPreOpen()
    {
        itemGetTimeArray = HappyXBModel.itemGetTimeArray;
        getLogCtrl.Fill(itemGetTimeArray.Length);
        m_Nothing.Active = itemGetTimeArray.Length == 0;
        itemlistCtrl.Fill(gridCount / XBGridRow.ItemsPerRow);
        Model.rangelist.Clear();
        RefreshTime();
        UpdateTakeButton();
    }

    void RefreshPack(PackType pack)
    {
        if (pack != PackType.Treasure) return;
        itemlistCtrl.m_Scorller.RefreshVisible();
        UpdateTakeButton();
    }

    void UpdateTakeButton() => putOutBtn.SetInteractable(null, HappyXBModel.FoundItems.Count > 0);

    static bool IsRune(ItemModel item) => item.config?.Type is 30 or 31;

    /// <summary>Runes go into their own pack, all other items into the bag.</summary>
    static void ClickItemCell(ItemModel item)
    {
        var target = IsRune(item) ? PackType.RunePack : PackType.Item;
        if (Model.CheckIsEmptyGrid(target, 1))
            ItemLogicUtility.Instance.RunWhenSorted(item.guid, find => Model.SendPutOutXBItem(target, find.gridIndex, isAll: false));
    }

    /// <summary>Takes out as many items as there is room for. The server chooses the pack for each.</summary>
    static void ClickPutOutBtn()
    {
        var found = HappyXBModel.FoundItems;
        bool canTakeItems = found.Any(static item => !IsRune(item)) && Model.CheckIsEmptyGrid(PackType.Item, 1);
        if (canTakeItems || (found.Any(IsRune) && Model.CheckIsEmptyGrid(PackType.RunePack, 1)))
            Model.SendPutOutXBItem(PackType.Item, 0, isAll: true);
    }

    void ClickSortBtn()
    {
        ItemLogicUtility.Instance.ResetPack(PackType.Treasure);
        sortedAt = Clocks.ExactReal;
        RefreshTime();
    }

    void RefreshTime()
    {
        int left = (int)Math.Ceiling(SortCooldown - (Clocks.ExactReal - sortedAt));
        sortBtn.SetInteractable(null, left <= 0);
        sortBtnText.Text = left > 0 ? Language.Get("BagWin_SortCDbtn_Text_1", left) : Language.Get("BagWin_Sortbtn_Text_1");
    }
}

/// <summary>One row of the warehouse.</summary>
public class XBGridRow : CellView
{
    internal const int ItemsPerRow = 5;

    XBGridCell[] m_Cells = [];

    public void Display(Action<ItemModel> takeOut)
    {
        for (int i = 0; i < m_Cells.Length; i++)
            m_Cells[i].SetModel(PackModel.Instance.GetItemByIndex(PackType.Treasure, index * ItemsPerRow + i), takeOut);
    }
}

/// <summary>One item of the warehouse. A press moves it into the hero's pack.</summary>
public class XBGridCell : Component
{
    ItemCell itemCell;

    public void SetModel(ItemModel? item, Action<ItemModel> takeOut)
    {
        itemCell.SetActive(item is not null);
        if (item is null) return;
        itemCell.Init(item, isCompare: true);
        itemCell.button.SetListener(() => takeOut(item));
    }
}

/// <summary>One line of the log: when the player found which item.</summary>
public class XBLogRow : CellView
{
    RichText m_Text;

    public void Display(string line) => m_Text.Text = line;
}
