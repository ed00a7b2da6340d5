using Vexal.UI;

// Handles the server's pack records and raises the events.
public partial class PackModel
{
    /// <summary>Old coins: the red dot shows only when the hero has enough of them.</summary>
    public int lsItemID => 150;
    [Tunable("LingshiShowCount")] public int lsItemCnt { get; private set; }
    /// <summary>The bag closes after this item is used.</summary>
    const int ClosesBagItem = 221;
    const int PotionType = 9;
    static readonly int[] potions = [901, 902, 903, 904, 905, 906];

    /// <summary>Raised when a whole pack has changed, and when slots were unlocked.</summary>
    public event Action<PackType>? refrechPackEvent, gridRefreshEvent;
    /// <summary>Raised with pack type, slot and item id: after any change, after an increase, and after a decrease.</summary>
    public event Action<PackType, int, int>? refreshItemCountEvent, itemCntAddEvent, itemCntReduceEvent;
    /// <summary>Raised with slot and item id after the hero has used an item.</summary>
    public event Action<int, int>? useItemSuccessEvent;
    /// <summary>Raised with the item id when its daily or its total number of uses has changed.</summary>
    public event Action<int>? refreshItemDayUseCountEvent, refreshItemSumUseCountEvent;

    readonly Redpoint redpointItemPack = new(MainRedDot.RedPoint_BagFuncKey, 102011003);
    readonly Redpoint redpointLS = new(MainRedDot.RedPoint_BagFuncKey, 102011015);
    /// <summary>Items of a pack that the server has emptied to sort it. They come back in other slots and must not be announced as new.</summary>
    readonly Dictionary<string, (PackType Pack, bool Auction)> itemsBeforeSorting = [];

    /// <summary>Guids of equipment that the player has taken off. It isn't put on again automatically.</summary>
    readonly HashSet<string> takenOffGuids = [];

    internal bool HasTakenOff(string guid) => takenOffGuids.Contains(guid);

    static ItemLogicUtility Rules => ItemLogicUtility.Instance;

    SinglePack GetOrAddPack(PackType type) => playerPackDict.TryGetValue(type, out var pack) ? pack : playerPackDict[type] = new(type);

    /// <summary>Items have moved, so the bag no longer highlights one.</summary>
    void ResetHighlight()
    {
        isPlayBetterEquipEffect = false;
        SetLookIndex(null);
    }

    ItemModel StoreItem(PackType type, ItemInfo info, bool showNewItem)
    {
        info.guid = UIHelper.ServerStringTrim(info.guid);
        var item = GetOrAddPack(type).UpdateItem(info);
        itemsBeforeSorting.Remove(info.guid);
        AddItemGUIDDict(item, showNewItem);
        return item;
    }

    public void UpdatePack(H0725_tagRolePackRefreshEx all)
    {
        var type = (PackType)all.PackType;
        SetLookIndex(null);
        _ = GetOrAddPack(type);
        if (isPlayBetterEquipEffect) Rules.ClearSortedBetterEquip();
        foreach (var refresh in all.ItemInfo ?? [])
        {
            var item = StoreItem(type, new() { index = refresh.ItemPlace, itemId = (int)refresh.ItemID, count = refresh.ItemCount,
                isAuction = refresh.IsBind,
                remainHour = (int)refresh.RemainHour, userData = refresh.UserData, guid = refresh.ItemGUID }, false);
            if (isPlayBetterEquipEffect) Rules.SetBagSortBetterEquipList(item);
        }
        Signals.RaiseEach(refrechPackEvent, type);
        UpdatePackRedpoint(type);
    }

    public void UpdateItem(H0704_tagRolePackRefresh record)
    {
        var type = (PackType)record.PackType;
        ResetHighlight();
        var guid = UIHelper.ServerStringTrim(record.ItemGUID);
        bool isNew = IsNew(type, guid, record.IsBind == 1);
        if (type == PackType.Equip) takenOffGuids.Remove(guid);
        else if (GetItemByGuid(guid)?.packType == PackType.Equip) takenOffGuids.Add(guid);
        StoreItem(type, new() { index = record.ItemPlace, itemId = (int)record.ItemID, count = record.ItemCount, isAuction = record.IsBind,
            remainHour = (int)record.RemainHour, userData = record.UserData, guid = record.ItemGUID }, isNew);
        Signals.RaiseEach(refreshItemCountEvent, type, record.ItemPlace, (int)record.ItemID);
        Signals.RaiseEach(itemCntAddEvent, type, record.ItemPlace, (int)record.ItemID);
        if (type == PackType.Equip && Rules.IsRealmEquip((int)record.ItemID)) ItemOperateUtility.Instance.ShowPutOnNewEquipRemind((int)record.ItemID);
        UpdatePackRedpoint(type);
        EquipDecomRedCtrl();
    }

    /// <summary>True if the item is new to the pack. An item that can no longer be auctioned also counts as new.</summary>
    bool IsNew(PackType type, string guid, bool isAuction) => GetItemByGuid(guid) is { } known
        ? known.packType != type || known.isAuction != isAuction
        : !itemsBeforeSorting.TryGetValue(guid, out var before) || before != (type, isAuction);

    public void AddItemGUIDDict(ItemModel item, bool showNewItem)
    {
        itemGUIDDict[item.guid] = item;
        GetItemEventCtrl(item, showNewItem);
    }

    /// <summary>Removes the item from the index, unless it has already moved to another pack.</summary>
    public void DeleteItemDictByGUID(PackType type, string guid)
    {
        if (GetItemByGuid(guid)?.packType == type) itemGUIDDict.Remove(guid);
    }

    /// <summary>Raises the events that offer a new item to the player, unless it has expired.</summary>
    public void GetItemEventCtrl(ItemModel item, bool showNewItem)
    {
        if (!showNewItem) return;
        bool isTimed = item.config is { ExpireTime: > 0 } row
            && (row.EndureReduceType == 9 || row.EndureReduceType == 3 && item.GetUseDataFirstValue(ItemUseDataKey.createTime) != 0);
        if (isTimed && !(KnapsackTimeCDMgr.Instance.GetItemCoolById(item.guid)?.GetRemainTime() > 0)) return;
        Rules.RecommendItem(item);
        Rules.OnGetEquip(item);
        Rules.RefreshPickItem(item.packType, item.guid);
    }

    public void UpdateUnlockedGridCount(H0724_tagRolePackCanUseCount open)
    {
        var type = (PackType)open.PackType;
        GetOrAddPack(type).SetOpenGridCount(open.CanUseCount);
        Signals.RaiseEach(gridRefreshEvent, type);
        UpdatePackRedpoint(type);
    }

    public void RefreshItemCount(H0707_tagItemCountRefresh change)
    {
        var type = (PackType)change.PackType;
        ResetHighlight();
        if (GetItemByIndex(type, change.ItemIndex) is not { } item) return;
        bool isIncrease = change.ItemCount > item.count;
        item.RefreshCount(change.ItemCount);
        Signals.RaiseEach(isIncrease ? itemCntAddEvent : itemCntReduceEvent, type, change.ItemIndex, (int)item.itemId);
        if (isIncrease)
        {
            Rules.RecommendItem(item);
            Rules.RefreshPickItem(type, item.guid);
        }
        Signals.RaiseEach(refreshItemCountEvent, type, change.ItemIndex, (int)item.itemId);
        UpdateLSRedpoint(type, (int)item.itemId);
    }

    public void RemoveItem(H0709_tagClearItem gone)
    {
        var type = (PackType)gone.PackType;
        ResetHighlight();
        var item = GetItemByIndex(type, gone.ItemIndex);
        if (item is not null)
        {
            DeleteItemDictByGUID(type, item.guid);
            GetOrAddPack(type).RemoveItem(gone.ItemIndex);
            Signals.RaiseEach(refreshItemCountEvent, type, gone.ItemIndex, (int)item.itemId);
            Signals.RaiseEach(itemCntReduceEvent, type, gone.ItemIndex, (int)item.itemId);
        }
        UpdatePackRedpoint(type);
        EquipDecomRedCtrl();
        if (item is not null && GetItemByGuid(item.guid) is null) KnapsackTimeCDMgr.Instance.UnRegister(item.guid);
    }

    /// <summary>Empties a pack. For sorting, the server empties the bag and then sends it again; the windows aren't updated in between.</summary>
    public void ClearPack(H0711_tagClearItemPack gone)
    {
        var type = (PackType)gone.PackIndex;
        if (GetSinglePack(type) is not { } pack) return;
        foreach (var item in pack.GetAllItems().Values)
        {
            itemsBeforeSorting[item.guid] = (type, item.isAuction);
            DeleteItemDictByGUID(type, item.guid);
        }
        pack.Clear();
        if (type != PackType.Item || Rules.isPackResetOk) Signals.RaiseEach(refrechPackEvent, type);
    }

    public void PackResetOk(H0316_tagPackResetOK sorted) => Rules.OnPackSorted((PackType)sorted.Type);

    public void UseItemSuccess(H0706_tagUseItemSuccess used)
    {
        ResetHighlight();
        if (used.PlayerID != PlayerDatas.Instance.PlayerId) return;
        MakeUseItemSuccess(used.ItemIndex, (int)used.ItemID);
        if (used.ItemID == ClosesBagItem && WindowCenter.Instance.IsOpen("KnapSackWin")) WindowCenter.Instance.Close("KnapSackWin");
        Signals.RaiseEach(useItemSuccessEvent, used.ItemIndex, (int)used.ItemID);
    }

    /// <summary>When items of each cooldown type can be used again, in real time.</summary>
    readonly Dictionary<int, double> readyTimes = [];

    /// <summary>Seconds until the item can be used again. Items of the same type share a cooldown, for example all potions.</summary>
    internal double GetCooldown(ItemConfig item) => GetCooldown(item.CDType);
    internal double GetCooldown(int cooldownType) => Math.Max(0, readyTimes.GetValueOrDefault(cooldownType) - Clocks.ExactReal);

    /// <summary>Starts the cooldown that all potions share. It is shown on the first potion in the bag.</summary>
    public void MakeUseItemSuccess(int index, int id)
    {
        if (ItemConfig.Get(id) is not { CDType: not 0 } row) return;
        double seconds = Math.Round(row.CDTime / 1000d, 1);
        readyTimes[row.CDType] = Clocks.ExactReal + seconds;
        if (GetItems(PackType.Item, new() { itemTypes = [PotionType] })?.Find(item => potions.Contains((int)item.itemId)) is { } potion)
            KnapsackTimeCDMgr.Instance.Register(potion.guid, (int)potion.itemId, seconds);
    }

    public void UpdateItemUseCnt(HA809_tagMCItemDayUseCntInfo uses)
    {
        foreach (var useCount in uses.ItemUseCntList ?? [])
        {
            itemDayUseCntDict[(int)useCount.ItemID] = useCount.UseCnt;
            Signals.RaiseEach(refreshItemDayUseCountEvent, (int)useCount.ItemID);
        }
    }

    public void UpdateItemSumUseCnt(HA339_tagMCAttrFruitEatCntList eaten)
    {
        foreach (var eatCount in eaten.EatCntList ?? [])
        {
            itemSumUseCntDict[(int)eatCount.ItemID] = eatCount.EatCnt;
            Signals.RaiseEach(refreshItemSumUseCountEvent, (int)eatCount.ItemID);
        }
    }

    /// <summary>True if the player has been told that his bag is full.</summary>
    bool isFullBagKnown;

    /// <summary>Updates the red dots for full packs. A reconnect empties the bag for a moment. The player isn't told again then.</summary>
    public void UpdatePackRedpoint(PackType type)
    {
        if (GetSinglePack(type) is not { } pack) return;
        bool isFull = pack.GetEmptyGridCount() < 1;
        if (type == PackType.Warehouse) MainRedDot.Instance.redPointDepotFunc.state = isFull ? RedPointState.Full : RedPointState.None;
        if (type != PackType.Item) return;
        redpointItemPack.state = isFull ? RedPointState.Full : RedPointState.None;
        bool isInWorld = DTC0403_tagPlayerLoginLoadOK.finishedLogin;
        if (isFull && (isInWorld || !isFullBagKnown)) SysNotifyMgr.Instance.ShowTip("BagFull");
        if (isFull || isInWorld) isFullBagKnown = isFull;
        UpdateLSRedpoint(type, lsItemID);
    }

    public void UpdateLSRedpoint(PackType type, int itemId)
    {
        if (type != PackType.Item || itemId != lsItemID || GetSinglePack(type) is not { } pack) return;
        redpointLS.IsOn = pack.GetCountById(lsItemID, true) >= lsItemCnt;
    }
}
