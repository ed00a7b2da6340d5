/// <summary>The stores, by the numbers that the table names.</summary>
public enum StoreFunc
{
    DayStore = 1, CommonStore, GrowStrongerStore, BindStore, IntegralStore, BagStore, RuneStore,
    /// <summary>The guild's first store; its two others follow.</summary>
    ToolStore, MountStoneStore, MountSkillBookStore,
    XBEquipStore, XBRuneStore, XBToolStore, OSGift, OSTimeLimitGift,
    /// <summary>What lasts only a while: the level of the guild stands for its seconds.</summary>
    Bargains = 16,
    CrossOneVsOneHonor,
    /// <summary>The pedlar, who offers some of his goods.</summary>
    MysteryStore,
    /// <summary>What campaigns sell: the level of the guild stands for the campaign, the tab for its hours.</summary>
    Sales,
    DanDrugStore = 30,
    /// <summary>What helps in a dungeon, sold there.</summary>
    Draughts = 87,
    /// <summary>What feasts sell, each on its days.</summary>
    Feasts = 95,
}

/// <summary>What the stores of the game sell, and for what.</summary>
public partial class StoreConfig : TableRow<StoreConfig>, IConfigPostProcess
{
    public int ID, ShopType;
    /// <summary>The tabs on which it lies.</summary>
    public int[] SecondType;
    public int ShopSort, ItemID, ItemCnt, IsBind;
    /// <summary>Extra items given, a JSON array of two-number arrays (item id, count).</summary>
    public string ItemListEx;
    public int MainItemID;
    /// <summary>Job replacement lists, a JSON array of arrays of item ids.</summary>
    public string JobItem;
    public int RefreshType;
    public int[] VIPLV;
    public int LV, LVSee;
    public int[] PurchaseNumber;
    public int MoneyType, MoneyNumber, MoneyOriginal;
    /// <summary>The guild's level that it asks for.</summary>
    public int LimitValue;
    public string SalesStatus;
    /// <summary>1: whoever has bought the thing anywhere has bought it everywhere.</summary>
    public int TheOnlyShop;
    public int RemindSuccess, IsHideSellOut;

    static readonly int[] shop1Types = [(int)StoreFunc.DayStore, (int)StoreFunc.CommonStore, (int)StoreFunc.GrowStrongerStore];
    static readonly Dictionary<(int Shop, int Item, int Money), StoreConfig> s_StoreItemDict = [];
    // By store, then by number: a table that is read again writes over itself.
    static readonly Dictionary<int, Dictionary<int, StoreConfig>> storeConfigs = [];

    /// <summary>Of several offers of the same thing for the same money in one store the first counts.</summary>
    public void OnConfigParseCompleted()
    {
        if (ShopType == 0) return;
        var key = (ShopType, ItemID, MoneyType);
        // Whoever looks for a thing wants to know where it always is.
        bool stays = (StoreFunc)ShopType is not (StoreFunc.Bargains or StoreFunc.Sales);
        if (stays && (!s_StoreItemDict.TryGetValue(key, out var first) || first.ID == ID)) s_StoreItemDict[key] = this;
        if (!storeConfigs.TryGetValue(ShopType, out var goods)) storeConfigs[ShopType] = goods = [];
        goods[ID] = this;
    }

    [Spare] public static bool TryGetStoreConfigs(int shopType, out List<StoreConfig> goods)
    {
        bool known = storeConfigs.TryGetValue(shopType, out var all);
        goods = known ? [.. all!.Values] : [];
        return known;
    }

    /// <summary>Wherever it is sold.</summary>
    public static StoreConfig? GetStoreCfgByItemID(int itemId) =>
        itemId == 0 ? null : s_StoreItemDict.FirstOrDefault(good => good.Key.Item == itemId).Value;

    /// <summary>With store 0: where everybody buys it for diamonds.</summary>
    public static StoreConfig? GetStoreCfg(int itemId, int moneyType, int shopType)
    {
        if (shopType != 0) return s_StoreItemDict.GetValueOrDefault((shopType, itemId, moneyType));
        if (moneyType != (int)Money.Diamonds) return null;
        return shop1Types.Select(type => s_StoreItemDict.GetValueOrDefault((type, itemId, moneyType)))
            .FirstOrDefault(static good => good is not null);
    }
}
