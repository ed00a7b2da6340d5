using Vexal.UI;

// Selling, splitting, auctioning, renewing and storing items.
public partial class ItemOperateUtility
{
    const int SellAtOnce = 0, AskBeforeSale = 1;

    /// <summary>Guid of the stack that is being split.</summary>
    public string splitGuid { get; private set; } = "";
    /// <summary>Count of the stack before it is split.</summary>
    public int splitItemTotalCount { get; private set; }

    /// <summary>Reports to the server that an item has expired.</summary>
    public void ProcessOverdueItem(string guid, bool isAll) => Rules.RunWhenSorted(guid, item =>
        Send(new CA308_tagCMItemTimeout { PackType = (byte)item.packType, ItemIndex = (byte)item.gridIndex, IsAll = (byte)(isAll ? 1 : 0) }));

    public void OnClickSplitBtn(string guid)
    {
        splitGuid = guid;
        if (Packs.GetItemByGuid(guid) is not { } item) return;
        splitItemTotalCount = item.count;
        Open("SplitWin");
    }

    public void SplitItem(string guid, int splitCount) => Rules.RunWhenSorted(guid, item => Split(item, splitCount));

    static void Split(ItemModel item, int splitCount)
    {
        if (item.config is not { } row) return;
        var pack = (PackType)GeneralDefine.GetPackTypeByItemType(row.Type);
        if (Packs.GetSinglePack(pack)?.GetFirstEmptyGridIndex() is not (>= 0 and var free)) Tip("GeRen_qorth_676165", (int)pack);
        else Send(new C0708_tagCDragItem { SrcIndex = (ushort)item.gridIndex, DestIndex = (ushort)free, ItemCount = (ushort)splitCount });
    }

    /// <summary>Opens the window that puts the item up for auction.</summary>
    public void PutAway(string guid)
    {
        if (Packs.GetItemByGuid(guid) is not { packType: PackType.Item } item) return;
        if (Rules.IsOverdue(guid))
        {
            ConfirmCancel.CancelAuctionPopConfirm(Language.Get("Mail101"), Language.Get("AuctionItemExpired", item.config?.ItemName),
                isYes => ProcessOverdueItem(guid, !isYes));
            ProcessOverdueItem(guid, false);
            return;
        }
        GetModel<AuctionHelpModel>().ItemModel = item;
        Open("AuctionShelfWin");
    }

    public void GotoComposeItem(int jumpId) => JumpTo((JumpUIType)jumpId);

    /// <summary>Sells the whole stack. Asks for confirmation if the item is rare or the hero might want to wear it.</summary>
    public void SellItem(string guid)
    {
        if (Packs.GetItemByGuid(guid) is not { config: { } row } item) return;
        bool canWear = (Rules.IsRealmEquip(row.ID) || Rules.IsSpiritWeapon(row.ID)) && Rules.IsJobCompatibleItem(row.ID) && !Rules.IsOverdue(guid);
        var equipped = GetModel<EquipModel>().GetItemServerEquipPlace(row.ID) is >= 0 and var place
            ? Packs.GetItemByIndex(PackType.Equip, place) : null;
        long price = (long)row.SilverPrice * item.count;
        if (canWear && equipped is null) SetSellItemPrompt(guid, "KnapS147", UIHelper.GetEquipPlaceName(row.EquipPlace), row.ItemName, price);
        else if (row.SellTip == AskBeforeSale) SetSellItemPrompt(guid, "KnapS128", row.ItemName + (item.count > 1 ? $" ×{item.count}" : ""), price);
        else if (row.SellTip == SellAtOnce && canWear && item.score >= equipped!.score) SetSellItemPrompt(guid, "KnapS146", row.ItemName, price);
        else if (row.SellTip == SellAtOnce) SendSellQuest(guid);
    }

    void SetSellItemPrompt(string guid, string key, params object?[] parms) => Confirm(Language.Get(key, parms), () => SendSellQuest(guid));

    public void SendSellQuest(string guid) => Rules.RunWhenSorted(guid, static item =>
    {
        if (item.packType == PackType.Item) Send(new C0806_tagCPlayerSellItem { PackType = (byte)item.packType, ItemIndex = (byte)item.gridIndex });
    });

    /// <summary>Shows an expired item in the store that sells it. If none does, or the store is still locked, the player can renew it.</summary>
    public void RenewalItem(string guid)
    {
        if (Packs.GetItemByGuid(guid) is not { } item) return;
        if (FuncOpen.Instance.IsFuncOpen(FuncIds.Store) && StoreLinks.FindItem((int)item.itemId) is { } store)
        {
            WindowJumpMgr.Instance.WindowJumpTo(store);
            return;
        }
        GuardOverdueWin.guid = guid;
        WindowCenter.Instance.Open<GuardOverdueWin>();
    }

    public void RequestWarehouseData() => Send(new CA204_tagCMOpenLongWarehouse());

    public void PutInWareHouse(string guid) => Rules.RunWhenSorted(guid, static item =>
        Send(new C0C01_tagCPutItemInWarehouse { ItemIndex = (ushort)item.gridIndex, Count = (ushort)item.count }));

    public void TakeOutFromWarehouse(string guid) => Rules.RunWhenSorted(guid, static item =>
        Send(new C0C02_tagCGetItemInWarehouse { WarehouseIndex = (ushort)item.gridIndex, Count = (ushort)item.count }));
}
