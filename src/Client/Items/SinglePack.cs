/// <summary>One pack of the hero: numbered grids, each with an item or none.</summary>
public partial class SinglePack(PackType type)
{
    readonly Dictionary<int, ItemModel> items = [];

    public PackType type { get; } = type;
    public int unlockedGridCount { get; private set; }

    /// <summary>What lies in the grid stays the same object; only its record changes.</summary>
    public ItemModel UpdateItem(ItemInfo info)
    {
        if (items.TryGetValue(info.index, out var item)) item.SetItemInfo(info);
        else items[info.index] = item = new(type, info);
        return item;
    }

    public void RemoveItem(int index) => items.Remove(index);
    public void Clear() => items.Clear();
    public void SetOpenGridCount(int count) => unlockedGridCount = count;

    public ItemModel? GetItemByIndex(int index) => items.GetValueOrDefault(index);
    public Dictionary<int, ItemModel> GetAllItems() => items;
    public List<ItemModel> GetItemsById(int itemId, bool includeAuction = false) =>
        [.. items.Values.Where(item => item.itemId == itemId && (includeAuction || !item.isAuction))];
    public int GetCountById(int itemId, bool includeAuction = false) => GetItemsById(itemId, includeAuction).Sum(static item => item.count);
    public int GetEmptyGridCount() => unlockedGridCount - items.Count;
    /// <summary>-1 when the pack is full.</summary>
    public int GetFirstEmptyGridIndex()
    {
        for (int i = 0; i < unlockedGridCount; i++) if (!items.ContainsKey(i)) return i;
        return -1;
    }
}
