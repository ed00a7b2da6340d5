using Vexal.UI;

// The pedlar has some of his goods with him, and others when he is asked.
public partial class StoreModel
{
    readonly List<int> mysteryCommondities = [];
    int mysteryRefreshedCount;
    readonly RisingPrice othersPrice = new();

    /// <summary>The player wants to be asked before he pays for other goods.</summary>
    public bool isShowMysteryRefreshHint { get; set; } = true;
    public event Action? mysteryShopRefreshEvent;

    public void UpdateMysteryCommondities(HA816_tagMCMysticalShopInfo info)
    {
        mysteryRefreshedCount = info.RefreshCnt;
        othersPrice.Answered();
        mysteryCommondities.Clear();
        mysteryCommondities.AddRange((info.GoodsList ?? []).Select(static good => (int)good.GoodsID));
        Signals.RaiseEach(mysteryShopRefreshEvent);
    }

    List<StoreData> OfferedNow(List<StoreData> shown) =>
        [.. shown.Where(good => mysteryCommondities.Contains(good.shopId)).OrderBy(static good => good.storeConfig.MoneyType)];

    /// <summary>Whistles that the next change costs.</summary>
    public int GetMysteryShopRefreshItemNeed() => MysteryPrice(mysteryRefreshedCount);

    /// <summary>By how often he was asked before.</summary>
    public static int MysteryPrice(int refreshed) => GeneralDefine.mysteryShopRefreshItemCount.FirstOrDefault(step => step.Key > refreshed).Value;

    /// <summary>Diamonds stand in for whistles that are not there.</summary>
    public void RefreshMysteryShop()
    {
        int need = GetMysteryShopRefreshItemNeed();
        int have = PackModel.Instance.GetItemCountByID(PackType.Item, GeneralDefine.mysteryShopRefreshItem);
        bool CanPay() => have >= need || Diamonds.Cover((long)need * GeneralDefine.mysteryShopRefreshItemValue);
        if (othersPrice.Ask(CanPay)) GameNetSystem.Instance.SendInfo(new CA232_tagCMRefreshMysticalShop());
    }

    /// <summary>When he changes his goods by himself: counted from the hero's first day.</summary>
    public string GetMysteryStoreRefreshTime()
    {
        int interval = GeneralDefine.mysteryShopRefreshInterval;
        if (interval <= 0) return "";
        int passed = (int)(TimeUtility.ServerNow - TimeUtility.createRoleTime).TotalSeconds;
        return Language.Get("StoreWin200", TimeUtility.SecondsToHMS(interval - passed % interval));
    }
}
