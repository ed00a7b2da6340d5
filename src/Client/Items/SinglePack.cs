/// <summary>One pack of the hero: numbered grids, each with an item or none. It is walked in the order in which the grids were filled.</summary>
public partial class SinglePack(PackType type)
{
    /// <summary>What items shall be like; whatever is left out does not matter.</summary>
    public record struct FilterParams
    {
        public List<int>? levels, qualitys, itemTypes, equipTypes, jobs;
        public int realmLimit;
        public bool isAuction;

        internal readonly bool Fits(ItemConfig? row) => row is not null && Fits(levels, row.LV) && Fits(qualitys, row.ItemColor)
            && Fits(itemTypes, row.Type) && Fits(equipTypes, row.EquipPlace) && Fits(jobs, row.JobLimit)
            && (realmLimit == 0 || realmLimit == row.RealmLimit);

        static bool Fits(List<int>? wanted, int value) => wanted is not { Count: > 0 } || wanted.Contains(value);
    }

    readonly OrderedDictionary<int, ItemModel> items = [];

    public PackType type { get; } = type;
    public int unlockedGridCount { get; private set; }

    /// <summary>What lies in the grid stays the same object; only its record changes.</summary>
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

    /// <param name="includeAuction">Also what may still be sold at auctions.</param>
    public ItemModel? GetItemByID(int itemId, bool includeAuction = false)
    {
        foreach (var (_, item) in items) if (Is(item, itemId, includeAuction)) return item;
        return null;
    }

    public List<ItemModel> GetItemsById(int itemId, bool includeAuction = false) => [.. items.Values.Where(item => Is(item, itemId, includeAuction))];
    public List<ItemModel> GetItems(FilterParams filter) => [.. items.Values.Where(item => filter.Fits(item.config))];

    public int GetCountById(int itemId, bool includeAuction = false)
    {
        int sum = 0;
        foreach (var (_, item) in items) if (Is(item, itemId, includeAuction)) sum += item.count;
        return sum;
    }

    [Spare] public int GetCountByType(int type) => items.Values.Where(item => item.config?.Type == type).Sum(static item => item.count);

    /// <summary>The first grids that together hold as many as needed; all of them when there are too few.</summary>
    public List<int> GetItemIndexsAppointedCount(int itemId, int needCount, bool includeAuction = false)
    {
        var grids = new List<int>();
        foreach (var (grid, item) in items)
        {
            if (needCount <= 0) break;
            if (!Is(item, itemId, includeAuction)) continue;
            grids.Add(grid);
            needCount -= item.count;
        }
        return grids;
    }

    static bool Is(ItemModel item, int itemId, bool includeAuction) => item.itemId == itemId && (includeAuction || !item.isAuction);

    /// <summary>Below 0 when the server has not told yet how many are open.</summary>
    public int GetEmptyGridCount() => unlockedGridCount - items.Count;
    /// <summary>-1 when the pack is full.</summary>
    public int GetFirstEmptyGridIndex()
    {
        for (int i = 0; i < unlockedGridCount; i++) if (!items.ContainsKey(i)) return i;
        return -1;
    }
}
