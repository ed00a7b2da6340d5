// Finds items in the bag that are better than what the hero wears.
public partial class ItemLogicUtility
{
    readonly Dictionary<int, ItemModel> RealmBetterDict = [];
    readonly List<ItemModel> RealmDruglist = [];
    /// <summary>By equipment slot and bag slot, the better items that are highlighted after sorting.</summary>
    readonly Dictionary<int, Dictionary<int, ItemModel>> itemModelDict = [];

    /// <summary>The best item for each slot of the equipment pack, limited to the hero's realm.</summary>
    public Dictionary<int, ItemModel> CheckBetterEquipByRealm()
    {
        RealmBetterDict.Clear();
        foreach (var item in BagItems)
        {
            if (item.config is not { EquipPlace: >= 1 and not GuardPlace } row || Hero.realmLevel < row.RealmLimit || IsOverdue(item.guid)) continue;
            if (!EquipPlaceMapConfig.TryGetServerPlace(row.LV, row.EquipPlace, out int place) || IsFightUp(row.ID, item.score) != 1) continue;
            if (!RealmBetterDict.TryGetValue(place, out var best) || item.score > best.score) RealmBetterDict[place] = item;
        }
        return RealmBetterDict;
    }

    /// <summary>Elixirs in the bag that the hero can still use.</summary>
    public List<ItemModel> GetDruglistByRealm()
    {
        RealmDruglist.Clear();
        RealmDruglist.AddRange(BagItems.Where(item => item.config is { } row && Packs.CheckIsDrugById(row.ID)
            && !Packs.IsReachMaxUseDrug(AttrFruitConfig.Get(row.ID)) && Hero.realmLevel >= row.RealmLimit));
        return RealmDruglist;
    }

    /// <summary>Guid of the best item in the bag for the slot; empty if none is better than the equipped one.</summary>
    public string GetHighestScoreEquipByPlace(int equipPlace)
    {
        var (best, guid) = (Packs.GetItemByIndex(PackType.Equip, equipPlace)?.score ?? 0, "");
        foreach (var item in BagItems)
            if (item.config?.EquipPlace == equipPlace && item.score > best && !IsOverdue(item.guid) && IsJobCompatibleItem((int)item.itemId))
                (best, guid) = (item.score, item.guid);
        return guid;
    }

    public void ClearSortedBetterEquip() => itemModelDict.Clear();

    public void SetBagSortBetterEquipList(ItemModel item)
    {
        if (item.packType != PackType.Item || item.config is not { } row || !IsCanPutOn(item) || IsFightUp(row.ID, item.score) != 1) return;
        if (!itemModelDict.TryGetValue(row.EquipPlace, out var grids)) itemModelDict[row.EquipPlace] = grids = [];
        grids[item.gridIndex] = item;
    }

    public ItemModel? GetBagSortBetterEquip(int equipPlace, int gridIndex) =>
        itemModelDict.GetValueOrDefault(equipPlace)?.GetValueOrDefault(gridIndex);

    public bool IsCanPutOn(ItemModel item) => item.config is { EquipPlace: > 0 and <= 17 } row && IsJobCompatibleItem(row.ID)
        && (item.GetUseDataFirstValue(ItemUseDataKey.cancelUseLimit) == 1 || Hero.realmLevel >= row.RealmLimit);

    /// <summary>True if an item that the player could choose is better than the one he wears.</summary>
    public bool IsSatisfyEquipBetterEquip(int itemId)
    {
        if (!IsRealmEquip(itemId) || !IsJobCompatibleItem(itemId) || ItemConfig.Get(itemId) is not { } row) return false;
        if (Equipment.GetEquipSet(row.LV)?.IsSlotUnLocked(row.EquipPlace) != true) return false;
        if (Packs.GetItemByGuid(Equipment.GetEquip(new(row.LV, row.EquipPlace)))?.config is not { } equipped) return true;
        return row.ItemColor > equipped.ItemColor || equipped.SuiteiD == 0 && row.SuiteiD > 0;
    }
}
