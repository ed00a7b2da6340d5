using CoolType = TimeDownMgr.CoolTimeType;

namespace Vexal.UI;

/// <summary>The depot, shown beside the bag. A double click moves an item to the bag.</summary>
public class DepotWin : TempKnapSackBasic
{
    const float SortCooldown = 5;

    ScrollerController? gridlineCtrl;
    PressButton? sortBtn, depotSortBtn;
    Picture? sortImage, depotSortImage;
    Label? sortText, depotSortText;
    SinglePack? packModel;

    protected override void BindController()
    {
        if (gridlineCtrl.IfAlive() is not { } list) return;
        list.OnRefreshCell += OnRefreshGridCell;
        list.lockType = EnhanceLockType.KeepVertical;
    }

    protected override void AddListeners()
    {
        sortBtn.AddListener(OnClickSortBtn);
        depotSortBtn.AddListener(OnClickDepotSortBtn);
    }

    public void OnClickSortBtn() => Sort(PackType.Item, CoolType.BagSort, RefreshBagSortTime);
    public void OnClickDepotSortBtn() => Sort(PackType.Warehouse, CoolType.DepotSort, RefreshDepotSortTime);

    protected override void OnPreOpen()
    {
        Packs.gridRefreshEvent += OnPackCanUseGrid;
        Packs.refreshItemCountEvent += OnAddItemCell;
        Packs.refrechPackEvent += RefreshPackModel;
        // The server sends the depot's contents only on request.
        if (Packs.GetSinglePack(PackType.Warehouse) is null) ItemOperateUtility.Instance.RequestWarehouseData();
        Refresh();
        ResumeCooldown(CoolType.BagSort, RefreshBagSortTime);
        ResumeCooldown(CoolType.DepotSort, RefreshDepotSortTime);
    }

    protected override void OnAfterOpen() => gridlineCtrl.IfAlive()?.JumpIndex(0);

    protected override void OnPreClose()
    {
        Packs.gridRefreshEvent -= OnPackCanUseGrid;
        Packs.refreshItemCountEvent -= OnAddItemCell;
        Packs.refrechPackEvent -= RefreshPackModel;
    }

    void Refresh()
    {
        packModel = Packs.GetSinglePack(PackType.Warehouse);
        OnCreateGridLineCell(gridlineCtrl);
    }

    void RefreshPackModel(PackType type)
    {
        if (type != PackType.Warehouse) return;
        gridlineCtrl.IfAlive()?.JumpIndex(0);
        Refresh();
    }

    protected override void OnPackCanUseGrid(PackType type) { if (type == PackType.Warehouse) Refresh(); }
    protected override void OnAddItemCell(PackType type, int index, int id) { if (type == PackType.Warehouse) Refresh(); }

    void OnRefreshGridCell(ScrollerDataType type, CellView line)
    {
        foreach (var (grid, index) in GetSlots(line))
        {
            ShowLock(grid, line, index, packModel);
            var item = packModel?.GetItemByIndex(index);
            grid.ShowItem(item, () => ItemTipUtility.Show(item!.guid, true), () => ItemOperateUtility.Instance.TakeOutFromWarehouse(item!.guid));
        }
    }

    static void Sort(PackType pack, CoolType cooldown, Action<float> showSeconds)
    {
        ItemLogicUtility.Instance.ResetPack(pack);
        TimeDownMgr.Instance.Begin(cooldown, SortCooldown, showSeconds);
        showSeconds(SortCooldown);
    }

    /// <summary>Continues a cooldown that was started before the window was closed.</summary>
    static void ResumeCooldown(CoolType cooldown, Action<float> showSeconds)
    {
        if (!TimeDownMgr.Instance.Get(cooldown, out var running)) { showSeconds(0); return; }
        running!.func = showSeconds;
        showSeconds(MathF.Ceiling(running.duration - running.time));
    }

    void RefreshBagSortTime(float seconds) => Show(sortBtn, sortImage, sortText, "BagWin_Sortbtn_Text_2", (int)seconds);
    void RefreshDepotSortTime(float seconds) => Show(depotSortBtn, depotSortImage, depotSortText, "BagWin_Sortbtn_Text_3", (int)seconds);

    static void Show(PressButton? button, Picture? image, Label? text, string caption, int seconds)
    {
        image.SetSprite(seconds <= 0 ? "SecondBtn1" : "BlackBtn");
        text.Write(seconds <= 0 ? Language.Get(caption) : Language.Get("BagWin_SortCDbtn_Text_1", seconds));
        if (button.IfAlive() is { } live) live.Interactable = seconds <= 0;
    }
}
