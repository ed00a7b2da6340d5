namespace Vexal.UI;

/// <summary>The bag. While the depot is open beside it, a double click moves an item there.</summary>
public class BagWin : TempKnapSackBasic
{
    /// <summary>Values in the achievement table: the achievement type for using an item, and its link to the bag.</summary>
    const int UseItemType = 94, BagJump = 5;
    const int VisibleLines = 7;

    ScrollerController? gridlineCtrl;
    SinglePack? packModel;
    GridCell? lookEquipCell;

    protected override void BindController()
    {
        if (gridlineCtrl.IfAlive() is not { } list) return;
        list.OnRefreshCell += OnRefreshGridCell;
        list.lockType = EnhanceLockType.KeepVertical;
    }

    protected override void OnPreOpen()
    {
        KnapsackTimeCDMgr.Instance.RefreshItemOverdueAct += RefreshRemainTime;
        Packs.RefreshBagEvent += RefreshBagInfo;
        Packs.lookEquipEvent += LookEquip;
        Packs.refreshItemCountEvent += OnAddItemCell;
        Packs.refrechPackEvent += RefreshPackModel;
        Packs.gridRefreshEvent += OnPackCanUseGrid;
    }

    protected override void OnActived()
    {
        base.OnActived();
        if (WindowCenter.Instance.Get<KnapSackWin>() is not { subWindowContainer: { } container }) return;
        At.SetParentEx(container.At, Vector3.Zero, Quaternion.Identity, Vector3.One);
        At.MoveFirst();
    }

    protected override void OnAfterOpen()
    {
        OnRefrenshUIModel();
        if (KnapSackWin.titleType == KnapsackFuncTitle.bag && LocalSave.GetString(KnapSackWin.LastTabKey) != nameof(KnapsackFuncTitle.depot))
            gridlineCtrl.IfAlive()?.JumpIndex(0);
        LookEquip();
        CheckAchieveJump();
        LocalSave.SetString(KnapSackWin.LastTabKey, $"{KnapSackWin.titleType}");
    }

    protected override void OnPreClose()
    {
        KnapsackTimeCDMgr.Instance.RefreshItemOverdueAct -= RefreshRemainTime;
        Packs.RefreshBagEvent -= RefreshBagInfo;
        Packs.lookEquipEvent -= LookEquip;
        Packs.refreshItemCountEvent -= OnAddItemCell;
        Packs.refrechPackEvent -= RefreshPackModel;
        Packs.gridRefreshEvent -= OnPackCanUseGrid;
    }

    protected override void OnAfterClose() => UI3DModelExhibition.Instance.StopShow();

    void OnRefrenshUIModel()
    {
        packModel = Packs.GetSinglePack(PackType.Item);
        OnCreateGridLineCell(gridlineCtrl);
    }

    void RefreshBagInfo() => gridlineCtrl.IfAlive()?.m_Scorller.RefreshVisible();
    protected override void OnPackCanUseGrid(PackType type) { if (type == PackType.Item) OnRefrenshUIModel(); }
    protected override void OnAddItemCell(PackType type, int index, int id) { if (type == PackType.Item) OnRefrenshUIModel(); }
    /// <summary>Redraws the bag when an item expires.</summary>
    void RefreshRemainTime(string guid) { if (!(KnapsackTimeCDMgr.Instance.GetItemCoolById(guid)?.GetRemainTime() > 0)) OnRefrenshUIModel(); }

    void RefreshPackModel(PackType type)
    {
        if (type != PackType.Item) return;
        // After a reconnect the pack comes again. The player hasn't sorted it then.
        if (!ItemLogicUtility.Instance.isPackResetOk) gridlineCtrl.IfAlive()?.JumpIndex(0);
        OnRefrenshUIModel();
    }

    void OnRefreshGridCell(ScrollerDataType type, CellView line)
    {
        foreach (var (grid, index) in GetSlots(line))
        {
            var item = packModel?.GetItemByIndex(index);
            grid.ShowCooldown(0, 0);
            ShowLock(grid, line, index, packModel);
            grid.ShowItem(item, GetClickAction(item), GetDoubleClickAction(item));
            grid.SetModel(item);
            ShowHighlight(grid, item, index);
        }
    }

    static Action? GetClickAction(ItemModel? item) => item is not null && KnapSackWin.titleType is KnapsackFuncTitle.bag or KnapsackFuncTitle.depot
        ? () => ItemTipUtility.Show(item!.guid, true) : null;

    static Action? GetDoubleClickAction(ItemModel? item) =>
        item is not null && KnapSackWin.titleType == KnapsackFuncTitle.depot ? () => ItemOperateUtility.Instance.PutInWareHouse(item.guid) : null;

    /// <summary>Highlights the item that the player was sent to. After sorting, highlights equipment that is better than his own.</summary>
    void ShowHighlight(GridCell grid, ItemModel? item, int index)
    {
        bool isLooked = item is not null && Packs.lookLineIndex >= 0 && Packs.lookItemGUID == item.guid;
        if (isLooked) lookEquipCell = grid;
        else if (lookEquipCell == grid) lookEquipCell = null;
        bool isBetter = item is not null && Packs.isPlayBetterEquipEffect && !ItemLogicUtility.Instance.IsOverdue(item.guid)
            && ItemLogicUtility.Instance.GetBagSortBetterEquip(item.config?.EquipPlace ?? 0, index) is not null;
        if (grid.uiEffect is not { } effect) return;
        if (!isLooked && !isBetter) effect.StopImediatly();
        else if (!effect.IsPlaying) effect.Play();
    }

    void LookEquip()
    {
        if (Packs.lookLineIndex >= 0)
        {
            // Shows the line in the middle, where the player notices it. If it is visible anyway, the list stays at its top: with the first lines
            // hidden, the bag looks empty.
            gridlineCtrl.IfAlive()?.JumpIndex(Packs.lookLineIndex < VisibleLines ? 0 : Packs.lookLineIndex - VisibleLines / 2);
            RefreshBagInfo();
            return;
        }
        lookEquipCell.IfAlive()?.uiEffect?.StopImediatly();
        lookEquipCell = null;
    }

    /// <summary>If an achievement has sent the player here to use an item that he doesn't have, a notice says so.</summary>
    static void CheckAchieveJump()
    {
        if (AchievementGoto.guideAchievementId == 0) return;
        if (SuccessConfig.Get(AchievementGoto.guideAchievementId) is not { Type: UseItemType, Jump: BagJump, Condition: [var itemId, ..] }) return;
        if (Packs.GetItemGUIDByID(itemId, true) == "") SysNotifyMgr.Instance.ShowTip("BagNoItem", itemId);
        AchievementGoto.guideAchievementId = 0;
    }
}
