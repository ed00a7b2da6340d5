using Vexal.UI;

// The items of all stores, and which of them the hero can see.
public partial class StoreModel
{
    /// <summary>One store item.</summary>
    public class StoreData(StoreConfig row)
    {
        public int shopId => storeConfig.ID;
        public readonly StoreConfig storeConfig = row;
    }

    readonly Dictionary<int, List<StoreData>> storeTypeDict = [], theOnlyShopDict = [];
    readonly Dictionary<(int Store, int Limit), List<StoreData>> limitValueShopDict = [];
    readonly Dictionary<int, List<StoreData>> showStoreTypeDict = [];
    readonly Dictionary<int, SortedDictionary<int, List<StoreData>>> showStoreSecondTypeDict = [];

    int m_SelectSecondType;

    /// <summary>The selected category tab.</summary>
    public int selectSecondType { get => m_SelectSecondType; set => Signals.Change(ref m_SelectSecondType, value, selectClassifyRefresh); }
    public event Action? selectClassifyRefresh;

    /// <summary>The selected store.</summary>
    public StoreFunc storeFuncType { get; set; } = StoreFunc.DayStore;

    // Where a link leads: the treasure hunt store, the tab of the main store, the item there, or the item in the guild store.
    public int jumpStoreFuncType { get; set; }
    public int funcOrder { get; set; } = -1;
    public int jumpToItemId { get; private set; }
    public int fairyStoreJumpShopId { get; set; }

    public void SetJumpToModel(int itemId) => jumpToItemId = itemId;
    public void ClearJump() => (funcOrder, jumpToItemId) = (-1, 0);

    void BuildCatalogue()
    {
        foreach (var row in StoreConfig.GetValues())
        {
            if (row.ShopType == 0) continue;
            var good = new StoreData(row);
            GetOrAddList(storeTypeDict, row.ShopType).Add(good);
            if (row.TheOnlyShop == 1) GetOrAddList(theOnlyShopDict, row.ItemID).Add(good);
            GetOrAddList(limitValueShopDict, (row.ShopType, row.LimitValue)).Add(good);
        }
        foreach (int type in storeTypeDict.Keys.ToArray())
            storeTypeDict[type] = [.. storeTypeDict[type].OrderBy(static good => good.storeConfig.ShopSort)];
    }

    static List<StoreData> GetOrAddList<T>(Dictionary<T, List<StoreData>> all, T key) where T : notnull =>
        all.TryGetValue(key, out var storeDatas) ? storeDatas : all[key] = [];

    /// <summary>Updates the visible items for the hero's current level. Sold-out items go to the end of their tab.</summary>
    void UpdateShowStore()
    {
        showStoreTypeDict.Clear();
        showStoreSecondTypeDict.Clear();
        foreach (var (type, goods) in storeTypeDict)
        {
            var shown = showStoreTypeDict[type] = goods.FindAll(IsShown);
            // Items for bound diamonds have no store page of their own; the page of the "grow stronger" store shows them.
            if (type == (int)StoreFunc.GrowStrongerStore)
                shown = [.. shown, .. storeTypeDict.GetValueOrDefault((int)StoreFunc.BindStore)?.Where(IsShown) ?? []];
            var tabs = showStoreSecondTypeDict[type] = [];
            foreach (var good in shown.OrderBy(IsSellOut))
                foreach (int tab in good.storeConfig.SecondType ?? [])
                    if (tabs.TryGetValue(tab, out var storeDatas)) storeDatas.Add(good); else tabs[tab] = [good];
        }
    }

    bool IsShown(StoreData good)
    {
        var row = good.storeConfig;
        return Hero.baseData.LV >= row.LVSee
            && (row.ShopType != (int)StoreFunc.XBRuneStore || TryGetUnlockRune(row.ItemID))
            && (row.IsHideSellOut != 1 || (row.TheOnlyShop == 1 ? !CheckTheOnlyShopSellOut(row.ID) : !TryGetIsSellOut(row, out _)));
    }

    public bool TryGetUnlockRune(int runeId) => RuneModel.Instance.GetUnlockRunes().Contains(runeId);

    /// <summary>The floor of the rune tower that unlocks the rune.</summary>
    public RuneTowerFloorConfig? SetRuneSource(int itemId) => RuneConfig.Get(itemId) is { } rune ? RuneTowerFloorConfig.Get(rune.TowerID) : null;

    public List<StoreData> TryGetStoreDatas(StoreFunc type)
    {
        var shown = showStoreTypeDict.GetValueOrDefault((int)type) ?? [];
        return type == StoreFunc.MysteryStore ? FilterMysteryGoods(shown) : [.. shown];
    }

    public List<StoreData>? TryGetStoreDatasBySecondType(int type, int secondType) =>
        showStoreSecondTypeDict.GetValueOrDefault(type)?.GetValueOrDefault(secondType);
    public List<int>? GetStoreSecondTypeList(int type) => showStoreSecondTypeDict.TryGetValue(type, out var tabs) ? [.. tabs.Keys] : null;

    /// <summary>The first tab, or the one that a link has already selected for its item.</summary>
    public int GetFirstStoreSecondType(int type, bool jump) =>
        showStoreSecondTypeDict.GetValueOrDefault(type) is not { } tabs ? 0
            : jump && jumpToItemId != 0 && tabs.ContainsKey(selectSecondType) ? selectSecondType : tabs.Keys.FirstOrDefault();

    public StoreData? GetStoreData(int shopId) =>
        StoreConfig.Get(shopId) is { } row ? storeTypeDict.GetValueOrDefault(row.ShopType)?.Find(good => good.shopId == shopId) : null;

    /// <summary>Items of a store for a guild level, including hidden ones.</summary>
    public List<StoreData>? TryGetStoreDatasByLimit(int type, int limitValue) => limitValueShopDict.GetValueOrDefault((type, limitValue));

    /// <summary>The variant of an item for the hero's job.</summary>
    public int GetReplaceId(int shopId, int itemId) => GetStoreData(shopId)?.storeConfig.GetItemForJob(itemId, Hero.baseData.Job) ?? 0;

    public List<Item>? GetShopItemlistByIndex(StoreConfig? storeConfig) => storeConfig is null ? null : [.. storeConfig.GetItems(Hero.baseData.Job)];

    [PublicApi] public bool TryGetShopItemInfo(int type, int shopId, out List<Item>? shopItemlist)
    {
        shopItemlist = GetShopItemlistByIndex(showStoreTypeDict.GetValueOrDefault(type)?.Find(good => good.shopId == shopId)?.storeConfig);
        return shopItemlist is not null;
    }

    const int RuneRefreshType = 7, RuneRefreshDays = 3, DayStartSeconds = 5 * 3600, SecondsPerDay = 24 * 3600;

    /// <summary>Text that says when the items of that refresh type are renewed.</summary>
    public string GetStoreRefreshTimeByType(int type)
    {
        if (!GeneralDefine.storeRefreshTexts.TryGetValue(type, out var key)) return "";
        return type != RuneRefreshType ? Language.Get(key)
            : Language.Get(key, UIHelper.AppendColor(TextColType.Green, TimeUtility.SecondsToHMS(GetWillRefreshTime())));
    }

    /// <summary>Says when the limits of these products are reset. A store can have daily and weekly ones.</summary>
    public string GetStoreRefreshTimes(IEnumerable<StoreData> goods) => string.Join(' ', goods.Select(static good => good.storeConfig.RefreshType)
        .Distinct().Order().Select(GetStoreRefreshTimeByType).Where(static text => text != ""));

    /// <summary>Seconds until the runes change. They change at 5:00 on every third day since the server opened.</summary>
    public int GetWillRefreshTime()
    {
        var now = TimeUtility.ServerNow;
        int passed = (int)now.TimeOfDay.TotalSeconds, day = TimeUtility.OpenDay % RuneRefreshDays;
        return (day == 0 && passed < DayStartSeconds ? 0 : RuneRefreshDays - day) * SecondsPerDay + DayStartSeconds - passed;
    }
}
