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
    /// <summary>How good a piece of equipment is.</summary>
    public int score { get; private set; }

    public string guid => itemInfo.guid;
    public uint itemId => (uint)itemInfo.itemId;
    public int count => itemInfo.count;
    public int gridIndex => itemInfo.index;
    public bool isAuction => itemInfo.isAuction == 1;
    /// <summary>0: what can be offered to others can be so for good.</summary>
    public int auctionSurplusTime => 0;

    /// <summary>Seconds until it ends, below 0 when it has; 0 for what lasts for ever.</summary>
    public int overdueSurplusTime
    {
        get
        {
            int made = GetUseDataFirstValue(ItemUseDataKey.createTime);
            if (config is not { ExpireTime: > 0 } || made <= 0) return 0;
            int life = GetUseDataFirstValue(ItemUseDataKey.totalTime) is not 0 and int granted ? granted : config.ExpireTime;
            return (int)(TimeUtility.GetTime((uint)made).AddSeconds(life) - TimeUtility.ServerNow).TotalSeconds;
        }
    }

    public void SetItemInfo(ItemInfo info)
    {
        preItemCount = itemInfo?.count ?? 0;
        (itemInfo, config, useDataDict) = (info, ItemConfig.Get(info.itemId), ReadUserData(info));
        // A record has little room for a count; the whole one stands in the item's data.
        if (GetUseDataFirstValue(ItemUseDataKey.itemCount) is > 0 and int whole) info.count = whole;
        if (config is { ExpireTime: > 0 } && GetUseDataFirstValue(ItemUseDataKey.createTime) is > 0 and int made)
            ItemLogicUtility.Instance.SetItemEffectCDTime(guid, info.itemId, made, GetUseDataFirstValue(ItemUseDataKey.totalTime));
        score = ItemLogicUtility.Instance.GetEquipScore(info.itemId, useDataDict, false);
    }

    /// <summary>One item with broken data must not cost the player the rest of his pack.</summary>
    static Dictionary<int, List<int>>? ReadUserData(ItemInfo info)
    {
        try { return ConfigParse.Analysis(info.userData); }
        catch (Exception failure) { LogBook.Error($"Item {info.itemId} has data that cannot be read, \"{info.userData}\": {failure.Message}"); }
        return null;
    }

    public void RefreshCount(int count) => (preItemCount, itemInfo.count) = (itemInfo.count, count);

    public List<int>? GetUseData(int key) => useDataDict?.GetValueOrDefault(key);
    /// <summary>0 for none.</summary>
    public int GetUseDataFirstValue(int key) => GetUseData(key) is [var first, ..] ? first : 0;
}
