// Purchase limits, and how many of each item the hero has bought.
public partial class StoreModel
{
    /// <summary>How many of an item the hero has bought, as counted by the server.</summary>
    public class BuyShopItemLimit
    {
        public uint ItemIndex;
        public ushort BuyCnt;
        public int isReset;
    }

    readonly Dictionary<int, BuyShopItemLimit> bought = [];

    public event Action? RefreshBuyShopLimitEvent;

    public BuyShopItemLimit? GetBuyShopLimit(int itemIndex) => bought.GetValueOrDefault(itemIndex);
    /// <summary>How many of an item the hero has bought so far.</summary>
    public int GetBuyCount(int goodId) => GetBuyShopLimit(goodId)?.BuyCnt ?? 0;

    public void RefreshBuyShopLimitModel(HA802_tagMCShopItemDayBuyCntInfo buylimit)
    {
        DebugEx.LogFormat("RefreshBuyShopLimitModel{0}", buylimit.Count);
        foreach (var buyCount in buylimit.DayBuyCntList ?? [])
            bought[(int)buyCount.ItemIndex] = new() { ItemIndex = buyCount.ItemIndex, BuyCnt = buyCount.BuyCnt, isReset = buyCount.IsReset };
        if (!isLogin)
        {
            UpdateShowStore();
            UpdateAllRedpoints();
        }
        Signals.RaiseEach(RefreshBuyShopLimitEvent);
    }

    [PublicApi] public bool TryGetVipBuy(StoreConfig? config, out int curVipIndex, out int nextVipIndex) =>
        BuyItemController.Instance.CheckIsVipBuy(config, out curVipIndex, out nextVipIndex);
    public bool TryGetLimitBuy(StoreConfig? config, out int canBuyCnt, out int addBuyCnt) =>
        BuyItemController.Instance.CheckIsLimitBuyCnt(config, out canBuyCnt, out addBuyCnt);

    public bool TryGetIsSellOut(StoreConfig? storeConfig, out int remainCnt)
    {
        remainCnt = 0;
        if (!TryGetLimitBuy(storeConfig, out int limit, out _)) return false;
        remainCnt = limit - GetBuyCount(storeConfig!.ID);
        return remainCnt < 1;
    }

    /// <summary>True if the item can be bought only once and the hero has bought it in any store.</summary>
    public bool CheckTheOnlyShopSellOut(int shopIndex) =>
        StoreConfig.Get(shopIndex) is { TheOnlyShop: 1 } row
            && theOnlyShopDict.GetValueOrDefault(row.ItemID)?.Exists(good => TryGetIsSellOut(good.storeConfig, out _)) == true;

    public bool IsSellOut(StoreData storeData) => TryGetIsSellOut(storeData.storeConfig, out _) || CheckTheOnlyShopSellOut(storeData.shopId);
}
