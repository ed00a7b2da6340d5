using Vexal.UI;

// Selling unneeded items and sorting the packs.
public partial class ItemLogicUtility
{
    const int BestQualityToSell = 2;

    [Tunable("LifePotionlist")] int[] drugIDs { get; set; } = [];
    [Tunable("OneKeySellItemType")] int[] onekeySellTypes { get; set; } = [];
    /// <summary>Types of items that have no other use than to be sold.</summary>
    [Tunable("OneKeySellItemType", 2)] int[] souvenirTypes { get; set; } = [];
    readonly List<ItemModel> _sellItemlist = [];

    /// <summary>Packs that the server is sorting.</summary>
    readonly HashSet<PackType> sorting = [];
    /// <summary>Actions that wait until the packs are sorted. They also survive a reconnect, but not a logout.</summary>
    Action? waitingActions;

    /// <summary>True if the bag isn't being sorted. While it is, the slots of its items can change.</summary>
    public bool isPackResetOk { get => !sorting.Contains(PackType.Item); set { if (value) OnPackSorted(PackType.Item); else sorting.Add(PackType.Item); } }

    internal void OnPackSorted(PackType pack)
    {
        sorting.Remove(pack);
        if (sorting.Count == 0) RunWaitingActions();
    }

    void RunWaitingActions()
    {
        var due = waitingActions;
        waitingActions = null;
        Signals.RaiseEach(due);
    }

    /// <summary>
    /// Runs an action that sends a request with slots of the bag, the warehouse or the treasure chest. While the server sorts a pack, the client
    /// still has the old slots, so the action waits. It must look up the slots itself.
    /// </summary>
    public void RunWhenSorted(Action action) { if (sorting.Count > 0) waitingActions += action; else action(); }

    /// <summary>The same for an action with one item. It isn't run if the hero no longer has the item.</summary>
    public void RunWhenSorted(string guid, Action<ItemModel> action) =>
        RunWhenSorted(() => { if (Packs.GetItemByGuid(guid) is { } item) action(item); });

    /// <summary>The same for an action with several items. It gets those that the hero still has.</summary>
    public void RunWhenSorted(IEnumerable<ItemModel> items, Action<ItemModel[]> action)
    {
        string[] guids = [.. items.Select(static item => item.guid)];
        RunWhenSorted(() => action([.. guids.Select(Packs.GetItemByGuid).OfType<ItemModel>()]));
    }

    /// <summary>Items that the hero doesn't need, in display order. The returned list is reused by the next call.</summary>
    public List<ItemModel> GetSellItemList()
    {
        GetOneKeySellModel();
        _sellItemlist.Sort(SetSellItemOrder);
        return _sellItemlist;
    }

    public void GetOneKeySellModel()
    {
        if (Packs.GetSinglePack(PackType.Item) is null) return;
        _sellItemlist.Clear();
        foreach (var itemsOfSlot in BagItems.Where(GetCanSellEquipList).GroupBy(static item => Equipment.GetItemServerEquipPlace((int)item.itemId)))
            _sellItemlist.AddRange(FindWeaker(itemsOfSlot));
        _sellItemlist.AddRange(FindOldPotions());
        _sellItemlist.AddRange(BagItems.Where(item => item.config is { } row && souvenirTypes.Contains(row.Type)));
    }

    public bool GetCanSellEquipList(ItemModel item) =>
        item.config is { EquipPlace: not 0, ItemColor: <= BestQualityToSell } row && onekeySellTypes.Contains(row.Type);

    /// <summary>All items for a slot except the best one, if that is better than the equipped item and the hero can wear it.</summary>
    static IEnumerable<ItemModel> FindWeaker(IGrouping<int, ItemModel> itemsOfSlot)
    {
        var equipped = Packs.GetItemByIndex(PackType.Equip, itemsOfSlot.Key);
        var best = itemsOfSlot.Where(static item => Instance.IsJobCompatibleItem((int)item.itemId)).MaxBy(static item => item.score);
        bool isWanted = best is not null && (best.score > (equipped?.score ?? 0) || Instance.ReplacesBorrowed(best));
        return itemsOfSlot.Where(item => !isWanted || item.score != best!.score || !Instance.IsJobCompatibleItem((int)item.itemId))
            .OrderBy(static item => item.score);
    }

    /// <summary>So many good potions last for some fights. With fewer, the hero also needs the weaker ones.</summary>
    const int EnoughPotions = 20;

    /// <summary>Potions below the best level that the hero can use, if he has enough of those.</summary>
    IEnumerable<ItemModel> FindOldPotions()
    {
        var potions = BagItems.Where(item => drugIDs.Contains((int)item.itemId) && item.config is not null).ToList();
        int kept = potions.Select(static item => item.config!.LV).Where(static level => level <= Hero.LV).DefaultIfEmpty().Max();
        bool hasEnough = potions.Where(item => item.config!.LV >= kept && item.config.LV <= Hero.LV).Sum(static item => item.count) >= EnoughPotions;
        return hasEnough ? potions.Where(item => item.config!.LV < kept) : [];
    }

    public int SetSellItemOrder(ItemModel a, ItemModel b)
    {
        var (first, second) = (a.config, b.config);
        if (first is null || second is null) return (first is null).CompareTo(second is null);
        if (IsRealmEquip(first.ID) != IsRealmEquip(second.ID)) return IsRealmEquip(first.ID) ? -1 : 1;
        if (first.Type != second.Type) return first.Type.CompareTo(second.Type);
        return first.ItemColor != second.ItemColor ? second.ItemColor.CompareTo(first.ItemColor) : second.ID.CompareTo(first.ID);
    }

    public void OneKeySell(List<ItemModel> items)
    {
        if (!isPackResetOk || SettingEffectMgr.Instance.isStartOneKeySell || items.Count == 0) return;
        SettingEffectMgr.Instance.isStartOneKeySell = true;
        foreach (var batch in items.Chunk(PackModel.MaxItemsPerRequest))
            GameNetSystem.Instance.SendInfo(new CA311_tagCMSellItem
            {
                PackType = (byte)PackType.Item, ItemIndex = [.. batch.Select(static item => (byte)item.gridIndex)],
            });
    }

    /// <summary>Asks the server to sort a pack.</summary>
    public void ResetPack(PackType type)
    {
        if (lookLineIndex >= 0) SetLookIndex(null, 5);
        if (KnapSackWin.titleType == KnapsackFuncTitle.bag) Packs.isPlayBetterEquipEffect = true;
        if (Packs.GetSinglePack(type) is not { } pack) return;
        int last = Math.Max(pack.unlockedGridCount - 1, 0);
        GameNetSystem.Instance.SendInfo(new C070F_tagCItemPackReset { Type = (byte)type, ItemEndIndex = (ushort)last });
        sorting.Add(type);
    }

    /// <summary>The line to scroll to; -1 for none.</summary>
    public int lookLineIndex { get; set; } = -1;
    /// <summary>Guid of the item to highlight after scrolling.</summary>
    public string lookItemGUID { get; set; } = "";
    public event Action? lookEquipEvent;

    public void SetLookIndex(string? guid, int singleRowCount)
    {
        var item = Packs.GetItemByGuid(guid);
        (lookLineIndex, lookItemGUID) = (item is null ? -1 : singleRowCount == 0 ? 0 : item.gridIndex / singleRowCount, item?.guid ?? "");
        Signals.RaiseEach(lookEquipEvent);
    }
}
