/// <summary>An item as the server tells of it.</summary>
public partial class ItemInfo
{
    public int index, itemId, count, isAuction, remainHour;
    /// <summary>Lists of numbers by key: <c>{'18':[5],'44':[12]}</c>.</summary>
    public string userData = "";
    /// <summary>The same for as long as the item exists, in whatever pack it lies.</summary>
    public string guid = "";
}

/// <summary>An item in a pack, with all that the game knows of it.</summary>
public partial class ItemModel
{
    /// <summary>Under this key of its data stands how many there are, when a record has too little room for it.</summary>
    const int TrueCount = 18;

    public ItemModel(PackType type, ItemInfo info)
    {
        packType = type;
        SetItemInfo(info);
    }

    public PackType packType { get; }
    public ItemConfig? config { get; private set; }
    public ItemInfo itemInfo { get; private set; }
    public Dictionary<int, List<int>>? useDataDict { get; private set; }
    /// <summary>How many there were before the last change.</summary>
    public int preItemCount { get; private set; }

    public string guid => itemInfo.guid;
    public uint itemId => (uint)itemInfo.itemId;
    public int count => itemInfo.count;
    public int gridIndex => itemInfo.index;
    public bool isAuction => itemInfo.isAuction == 1;

    public void SetItemInfo(ItemInfo info)
    {
        preItemCount = itemInfo?.count ?? 0;
        (itemInfo, config, useDataDict) = (info, ItemConfig.Get(info.itemId), ConfigParse.Analysis(info.userData));
        if (GetUseDataFirstValue(TrueCount) is > 0 and int whole) info.count = whole;
    }

    public void RefreshCount(int count) => (preItemCount, itemInfo.count) = (itemInfo.count, count);

    public List<int>? GetUseData(int key) => useDataDict?.GetValueOrDefault(key);
    /// <summary>0 for none.</summary>
    public int GetUseDataFirstValue(int key) => GetUseData(key) is [var first, ..] ? first : 0;
}
