/// <summary>An item as the server sends it.</summary>
public partial class ItemInfo
{
    public int index, itemId, count, isAuction, remainHour;
    /// <summary>
    /// Individual data of the item: lists of numbers by key, e.g. <c>{'18':[5],'44':[12]}</c>. The keys are in <see cref="ItemUseDataKey"/>.
    /// </summary>
    public string userData = "";
    /// <summary>Unique id of the item. It stays the same when the item moves to another pack.</summary>
    public string guid = "";
}

/// <summary>An item in a pack, with its table row, its individual data and its score.</summary>
public partial class ItemModel
{
    public ItemModel(PackType type, ItemInfo info)
    {
        packType = type;
        SetItemInfo(info);
    }

    public PackType packType { get; }
    public ItemConfig? config { get; private set; }
    public ItemInfo itemInfo { get; private set; }
    public Dictionary<int, List<int>>? useDataDict { get; private set; }
    /// <summary>Count before the last change.</summary>
    public int preItemCount { get; private set; }
    /// <summary>Score of equipment; a higher one is better.</summary>
    public int score { get; private set; }

    public string guid => itemInfo.guid;
    public uint itemId => (uint)itemInfo.itemId;
    public int count => itemInfo.count;
    public int gridIndex => itemInfo.index;
    public bool isAuction => itemInfo.isAuction == 1;
    /// <summary>Always 0: items that can be auctioned have no time limit for it.</summary>
    public int auctionSurplusTime => 0;

    /// <summary>Seconds until the item expires; negative if it has expired, 0 if it never does.</summary>
    public int overdueSurplusTime
    {
        get
        {
            int createTime = GetUseDataFirstValue(ItemUseDataKey.createTime);
            if (config is not { ExpireTime: > 0 } || createTime <= 0) return 0;
            int lifetime = GetUseDataFirstValue(ItemUseDataKey.totalTime) is not 0 and int granted ? granted : config.ExpireTime;
            return (int)(TimeUtility.GetTime((uint)createTime).AddSeconds(lifetime) - TimeUtility.ServerNow).TotalSeconds;
        }
    }

    public void SetItemInfo(ItemInfo info)
    {
        preItemCount = itemInfo?.count ?? 0;
        itemInfo = info;
        config = ItemConfig.Get(info.itemId);
        useDataDict = ReadUserData(info);
        // The count in the record has only 16 bits. The full count is in the item's individual data.
        if (GetUseDataFirstValue(ItemUseDataKey.itemCount) is > 0 and int fullCount) info.count = fullCount;
        if (config is { ExpireTime: > 0 } && GetUseDataFirstValue(ItemUseDataKey.createTime) is > 0 and int createTime)
            ItemLogicUtility.Instance.SetItemEffectCDTime(guid, info.itemId, createTime, GetUseDataFirstValue(ItemUseDataKey.totalTime));
        score = ItemLogicUtility.Instance.GetEquipScore(info.itemId, useDataDict, false);
    }

    /// <summary>Invalid data of one item is logged and ignored, so that the rest of the pack still loads.</summary>
    static Dictionary<int, List<int>>? ReadUserData(ItemInfo info)
    {
        try { return ConfigParse.Analysis(info.userData); }
        catch (Exception failure) { LogBook.Error($"Item {info.itemId} has data that cannot be read, \"{info.userData}\": {failure.Message}"); }
        return null;
    }

    public void RefreshCount(int count) => (preItemCount, itemInfo.count) = (itemInfo.count, count);

    public List<int>? GetUseData(int key) => useDataDict?.GetValueOrDefault(key);
    /// <summary>0 if the item doesn't have the key.</summary>
    public int GetUseDataFirstValue(int key) => GetUseData(key) is [var first, ..] ? first : 0;
}
