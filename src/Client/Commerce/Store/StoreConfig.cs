/// <summary>Store types, numbered as in the table.</summary>
public enum StoreFunc
{
    DayStore = 1, CommonStore, GrowStrongerStore, BindStore, IntegralStore, BagStore, RuneStore,
    /// <summary>The first store of the guild. The next two also belong to it.</summary>
    ToolStore, MountStoneStore, MountSkillBookStore,
    XBEquipStore, XBRuneStore, XBToolStore, OSGift, OSTimeLimitGift,
    /// <summary>Limited-time offers. In these rows, <see cref="StoreConfig.LimitValue"/> is the duration in seconds.</summary>
    Bargains = 16,
    CrossOneVsOneHonor,
    /// <summary>The travelling merchant, who offers a random part of his items.</summary>
    MysteryStore,
    /// <summary>Items of campaigns. In these rows, <see cref="StoreConfig.LimitValue"/> is the campaign and the tab is the time slot.</summary>
    Sales,
    DanDrugStore = 30,
    /// <summary>Potions that are sold inside dungeons.</summary>
    Potions = 87,
    /// <summary>Items of festivals, each sold on certain days.</summary>
    Festivals = 95,
}

/// <summary>One item of a store, with its price and limits.</summary>
public partial class StoreConfig : TableRow<StoreConfig>, IConfigPostProcess
{
    public int ID, ShopType;
    /// <summary>Category tabs that show the item.</summary>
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
    /// <summary>Required guild level. Some store types use the column for another value, see <see cref="StoreFunc"/>.</summary>
    public int LimitValue;
    public string SalesStatus;
    /// <summary>1 if the item can be bought only once across all stores.</summary>
    public int TheOnlyShop;
    public int RemindSuccess, IsHideSellOut;

    static readonly int[] shop1Types = [(int)StoreFunc.DayStore, (int)StoreFunc.CommonStore, (int)StoreFunc.GrowStrongerStore];
    static readonly Dictionary<(int Shop, int Item, int Money), StoreConfig> s_StoreItemDict = [];
    // By store type, then by id, so that reloading the table replaces the rows.
    static readonly Dictionary<int, Dictionary<int, StoreConfig>> storeConfigs = [];

    /// <summary>Indexes the row. If a store sells an item twice for the same currency, the first row counts.</summary>
    public void OnConfigParseCompleted()
    {
        if (ShopType == 0) return;
        var key = (ShopType, ItemID, MoneyType);
        // Temporary offers are left out, so that a search always finds the permanent store.
        bool isPermanent = (StoreFunc)ShopType is not (StoreFunc.Bargains or StoreFunc.Sales);
        if (isPermanent && (!s_StoreItemDict.TryGetValue(key, out var first) || first.ID == ID)) s_StoreItemDict[key] = this;
        if (!storeConfigs.TryGetValue(ShopType, out var goods)) storeConfigs[ShopType] = goods = [];
        goods[ID] = this;
    }

    [PublicApi] public static bool TryGetStoreConfigs(int shopType, out List<StoreConfig> goods)
    {
        bool known = storeConfigs.TryGetValue(shopType, out var all);
        goods = known ? [.. all!.Values] : [];
        return known;
    }

    /// <summary>The first row of any store that sells the item.</summary>
    public static StoreConfig? GetStoreCfgByItemID(int itemId) =>
        itemId == 0 ? null : s_StoreItemDict.FirstOrDefault(good => good.Key.Item == itemId).Value;

    /// <summary>With shop type 0, searches the main stores for an offer in diamonds.</summary>
    public static StoreConfig? GetStoreCfg(int itemId, int moneyType, int shopType)
    {
        if (shopType != 0) return s_StoreItemDict.GetValueOrDefault((shopType, itemId, moneyType));
        if (moneyType != (int)Money.Diamonds) return null;
        return shop1Types.Select(type => s_StoreItemDict.GetValueOrDefault((type, itemId, moneyType)))
            .FirstOrDefault(static good => good is not null);
    }
}
