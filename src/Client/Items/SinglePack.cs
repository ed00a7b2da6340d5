/// <summary>One pack of the hero: slots, each with an item or empty. Items are enumerated in the order in which their slots were filled.</summary>
public partial class SinglePack(PackType type)
{
    /// <summary>Conditions for a search. Conditions that aren't set match every item.</summary>
    public record struct FilterParams
    {
        public List<int>? levels, qualitys, itemTypes, equipTypes, jobs;
        public int realmLimit;
        public bool isAuction;

        internal readonly bool Matches(ItemConfig? row) => row is not null && Matches(levels, row.LV) && Matches(qualitys, row.ItemColor)
            && Matches(itemTypes, row.Type) && Matches(equipTypes, row.EquipPlace) && Matches(jobs, row.JobLimit)
            && (realmLimit == 0 || realmLimit == row.RealmLimit);

        static bool Matches(List<int>? wanted, int value) => wanted is not { Count: > 0 } || wanted.Contains(value);
    }

    readonly OrderedDictionary<int, ItemModel> items = [];

    public PackType type { get; } = type;
    public int unlockedGridCount { get; private set; }

    /// <summary>The item object of a slot is reused; only its data changes.</summary>
    public ItemModel UpdateItem(ItemInfo info)
    {
        if (items.TryGetValue(info.index, out var item)) item.SetItemInfo(info);
        else items.Add(info.index, item = new(type, info));
        return item;
    }

    public void RemoveItem(int index) => items.Remove(index);
    public void Clear() => items.Clear();
    public void SetOpenGridCount(int count) => unlockedGridCount = count;

    public ItemModel? GetItemByIndex(int index) => items.GetValueOrDefault(index);
    public OrderedDictionary<int, ItemModel> GetAllItems() => items;

    /// <param name="includeAuction">Includes items that can be auctioned.</param>
    public ItemModel? GetItemByID(int itemId, bool includeAuction = false)
    {
        foreach (var (_, item) in items) if (Matches(item, itemId, includeAuction)) return item;
        return null;
    }

    public List<ItemModel> GetItemsById(int itemId, bool includeAuction = false) =>
        [.. items.Values.Where(item => Matches(item, itemId, includeAuction))];
    public List<ItemModel> GetItems(FilterParams filter) => [.. items.Values.Where(item => filter.Matches(item.config))];

    public int GetCountById(int itemId, bool includeAuction = false)
    {
        int sum = 0;
        foreach (var (_, item) in items) if (Matches(item, itemId, includeAuction)) sum += item.count;
        return sum;
    }

    [PublicApi] public int GetCountByType(int type) => items.Values.Where(item => item.config?.Type == type).Sum(static item => item.count);

    /// <summary>The first slots that together hold the needed count; all matching slots if there are too few items.</summary>
    public List<int> GetItemIndexsAppointedCount(int itemId, int needCount, bool includeAuction = false)
    {
        var grids = new List<int>();
        foreach (var (grid, item) in items)
        {
            if (needCount <= 0) break;
            if (!Matches(item, itemId, includeAuction)) continue;
            grids.Add(grid);
            needCount -= item.count;
        }
        return grids;
    }

    static bool Matches(ItemModel item, int itemId, bool includeAuction) => item.itemId == itemId && (includeAuction || !item.isAuction);

    /// <summary>Negative if the server hasn't sent the number of unlocked slots yet.</summary>
    public int GetEmptyGridCount() => unlockedGridCount - items.Count;
    /// <summary>-1 if the pack is full.</summary>
    public int GetFirstEmptyGridIndex()
    {
        for (int i = 0; i < unlockedGridCount; i++) if (!items.ContainsKey(i)) return i;
        return -1;
    }
}
