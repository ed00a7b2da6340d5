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

    /// <summary>Replaces the merchant's items. If the hero has too few whistles, the refresh costs diamonds.</summary>
    public void RefreshMysteryShop()
    {
        int need = GetMysteryShopRefreshItemNeed();
        int have = PackModel.Instance.GetItemCountByID(PackType.Item, GeneralDefine.mysteryShopRefreshItem);
        bool CanPay() => have >= need || Diamonds.CanPay((long)need * GeneralDefine.mysteryShopRefreshItemValue);
        if (mysteryRefreshGuard.TryBegin(CanPay)) GameNetSystem.Instance.SendInfo(new CA232_tagCMRefreshMysticalShop());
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
