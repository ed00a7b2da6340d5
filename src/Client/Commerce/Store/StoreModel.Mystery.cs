using Vexal.UI;

// The travelling merchant offers a part of his items. The player can pay to replace them.
public partial class StoreModel
{
    readonly List<int> mysteryCommondities = [];
    int mysteryRefreshedCount;
    readonly PriceChangeGuard mysteryRefreshGuard = new();

    /// <summary>If true, the player is asked for confirmation before he pays for new items.</summary>
    public bool isShowMysteryRefreshHint { get; set; } = true;
    public event Action? mysteryShopRefreshEvent;

    public void UpdateMysteryCommondities(HA816_tagMCMysticalShopInfo info)
    {
        mysteryRefreshedCount = info.RefreshCnt;
        mysteryRefreshGuard.OnAnswer();
        mysteryCommondities.Clear();
        mysteryCommondities.AddRange((info.GoodsList ?? []).Select(static good => (int)good.GoodsID));
        Signals.RaiseEach(mysteryShopRefreshEvent);
    }

    List<StoreData> FilterMysteryGoods(List<StoreData> shown) =>
        [.. shown.Where(good => mysteryCommondities.Contains(good.shopId)).OrderBy(static good => good.storeConfig.MoneyType)];

    /// <summary>How many refresh items (whistles) the next refresh costs.</summary>
    public int GetMysteryShopRefreshItemNeed() => GetMysteryRefreshPrice(mysteryRefreshedCount);

    /// <summary>Price by the number of refreshes so far.</summary>
    public static int GetMysteryRefreshPrice(int refreshed) =>
        GeneralDefine.mysteryShopRefreshItemCount.FirstOrDefault(step => step.Key > refreshed).Value;

    /// <summary>True if the merchant has offered the item before, but has others now.</summary>
    public bool IsGone(StoreConfig good) => good.ShopType == (int)StoreFunc.MysteryStore && !mysteryCommondities.Contains(good.ID);

    /// <summary>
    /// Asks for other items of the merchant. If the hero has too few whistles, they cost diamonds. Returns false if he can't pay.
    /// </summary>
    public bool RefreshMysteryShop()
    {
        int need = GetMysteryShopRefreshItemNeed();
        int have = PackModel.Instance.GetItemCountByID(PackType.Item, GeneralDefine.mysteryShopRefreshItem);
        bool CanPay() => have >= need || Diamonds.CanPay((long)need * GeneralDefine.mysteryShopRefreshItemValue);
        if (!mysteryRefreshGuard.TryBegin(CanPay)) return false;
        GameNetSystem.Instance.SendInfo(new CA232_tagCMRefreshMysticalShop());
        return true;
    }

    /// <summary>Time until the items change for free. The interval is counted from the moment the hero was created.</summary>
    public string GetMysteryStoreRefreshTime()
    {
        int interval = GeneralDefine.mysteryShopRefreshInterval;
        if (interval <= 0) return "";
        int passed = (int)(TimeUtility.ServerNow - TimeUtility.createRoleTime).TotalSeconds;
        return Language.Get("StoreWin200", TimeUtility.SecondsToHMS(interval - passed % interval));
    }
}
