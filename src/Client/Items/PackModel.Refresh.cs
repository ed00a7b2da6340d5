// What the server says of the packs, and who hears of it.
public partial class PackModel
{
    /// <summary>A whole pack, and how many grids of one are open.</summary>
    public event Action<PackType>? refrechPackEvent, gridRefreshEvent;
    /// <summary>Pack, grid and item: something changed there; there is more of it; there is less.</summary>
    public event Action<PackType, int, int>? refreshItemCountEvent, itemCntAddEvent, itemCntReduceEvent;
    /// <summary>The hero has used an item: its grid and its id.</summary>
    public event Action<int, int>? useItemSuccessEvent;

    SinglePack Pack(PackType type) => playerPackDict.TryGetValue(type, out var pack) ? pack : playerPackDict[type] = new(type);

    void Store(PackType type, ItemInfo info)
    {
        info.guid = UIHelper.ServerStringTrim(info.guid);
        itemGUIDDict[info.guid] = Pack(type).UpdateItem(info);
    }

    public void UpdatePack(H0725_tagRolePackRefreshEx all)
    {
        var type = (PackType)all.PackType;
        _ = Pack(type);
        foreach (var one in all.ItemInfo ?? [])
            Store(type, new() { index = one.ItemPlace, itemId = (int)one.ItemID, count = one.ItemCount, isAuction = one.IsBind,
                remainHour = (int)one.RemainHour, userData = one.UserData, guid = one.ItemGUID });
        Signals.RaiseEach(refrechPackEvent, type);
    }

    public void UpdateItem(H0704_tagRolePackRefresh one)
    {
        var type = (PackType)one.PackType;
        Store(type, new() { index = one.ItemPlace, itemId = (int)one.ItemID, count = one.ItemCount, isAuction = one.IsBind,
            remainHour = (int)one.RemainHour, userData = one.UserData, guid = one.ItemGUID });
        Signals.RaiseEach(refreshItemCountEvent, type, one.ItemPlace, (int)one.ItemID);
        Signals.RaiseEach(itemCntAddEvent, type, one.ItemPlace, (int)one.ItemID);
    }

    public void UpdateUnlockedGridCount(H0724_tagRolePackCanUseCount open)
    {
        Pack((PackType)open.PackType).SetOpenGridCount(open.CanUseCount);
        Signals.RaiseEach(gridRefreshEvent, (PackType)open.PackType);
    }

    public void RefreshItemCount(H0707_tagItemCountRefresh change)
    {
        var type = (PackType)change.PackType;
        if (GetItemByIndex(type, change.ItemIndex) is not { } item) return;
        bool more = change.ItemCount > item.count;
        item.RefreshCount(change.ItemCount);
        Signals.RaiseEach(more ? itemCntAddEvent : itemCntReduceEvent, type, change.ItemIndex, (int)item.itemId);
        Signals.RaiseEach(refreshItemCountEvent, type, change.ItemIndex, (int)item.itemId);
    }

    public void RemoveItem(H0709_tagClearItem gone)
    {
        var type = (PackType)gone.PackType;
        if (GetItemByIndex(type, gone.ItemIndex) is not { } item) return;
        // It may have come to another pack already.
        if (GetItemByGuid(item.guid)?.packType == type) itemGUIDDict.Remove(item.guid);
        Pack(type).RemoveItem(gone.ItemIndex);
        Signals.RaiseEach(refreshItemCountEvent, type, gone.ItemIndex, (int)item.itemId);
        Signals.RaiseEach(itemCntReduceEvent, type, gone.ItemIndex, (int)item.itemId);
    }

    public void ClearPack(H0711_tagClearItemPack gone) => GetSinglePack((PackType)gone.PackIndex)?.Clear();

    public void UseItemSuccess(H0706_tagUseItemSuccess used)
    {
        if (used.PlayerID == PlayerDatas.Instance.PlayerId) Signals.RaiseEach(useItemSuccessEvent, used.ItemIndex, (int)used.ItemID);
    }

    /// <summary>The pack is sorted; the player may sort and sell again.</summary>
    public void PackResetOk(H0316_tagPackResetOK sorted) { }
}
