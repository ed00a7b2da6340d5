namespace Vexal.UI;

/// <summary>Limited-time offers: store items at a lower price for some time after the server has announced them.</summary>
public class MysticalPurchaseModel() : EventTabModel(order: 18)
{
    /// <summary>One offer, with the server time in seconds at which it started.</summary>
    public class MysticalShop(int shopdId, int sellTime)
    {
        public readonly int shopdId = shopdId, sellTime = sellTime;
        public readonly StoreConfig? storeConfig = StoreConfig.Get(shopdId);

        public bool IsSellOut() => StoreModel.Instance.TryGetIsSellOut(storeConfig, out _);

        /// <summary>Seconds until the offer ends.</summary>
        public int GetRemainSellTime() => storeConfig is null ? 0
            : Math.Max(0, (int)Math.Ceiling(
                (TimeUtility.GetTime((uint)sellTime).AddSeconds(storeConfig.LimitValue) - TimeUtility.ServerNow).TotalSeconds));
    }

    readonly Dictionary<int, MysticalShop> mysticalShopDict = [];
    /// <summary>Id and start of the offers that the player has seen since he logged in. A reconnect keeps them.</summary>
    readonly HashSet<(int, int)> seenOffers = [];
    bool isLogin = true;

    /// <summary>If true, the player is asked for confirmation before he closes the window while offers are left.</summary>
    public bool isOpenPrompting { get; set; } = true;

    public event Action? UpdateMysticalShopEvent, UpdateNewMysticalEvent;

    public override bool IsOpen => TryGetCurSellShop(out _);

    public override void Init()
    {
        base.Init();
        GlobalTimeEvent.Instance.halfMinuteEvent += OnHalfMinute;
        StoreModel.Instance.RefreshBuyShopLimitEvent += OnCountsChanged;
        GameNetSystem.logOutEvent += seenOffers.Clear;
    }

    public override void OnBeforePlayerDataInitialize()
    {
        isLogin = isOpenPrompting = true;
        mysticalShopDict.Clear();
    }

    public override void OnPlayerLoginOk()
    {
        isLogin = false;
        UpdateRedpoint();
    }

    [PublicApi] public MysticalShop? GetMysticalShop(int shopId) => mysticalShopDict.GetValueOrDefault(shopId);

    /// <summary>The offers that can be bought now. The one that ends first comes first.</summary>
    public bool TryGetCurSellShop(out List<MysticalShop> list)
    {
        list = [.. mysticalShopDict.Values.Where(static shop => shop.GetRemainSellTime() > 0 && !shop.IsSellOut())
            .OrderBy(static shop => shop.GetRemainSellTime())];
        return list.Count > 0;
    }

    public void UpdateMysticalShopInfo(HA806_tagMCMysticalShopTimeInfo info)
    {
        mysticalShopDict.Clear();
        foreach (var shop in info.ShopTimeList ?? []) mysticalShopDict[(int)shop.GoodsID] = new((int)shop.GoodsID, (int)shop.StartTime);
        UpdateSellTimeEnd();
        UpdateRedpoint();
    }

    /// <summary>Raises the update event after an offer has started, ended or sold out.</summary>
    public void UpdateSellTimeEnd()
    {
        Signals.RaiseEach(UpdateMysticalShopEvent);
        RaiseStateUpdate();
    }

    void OnCountsChanged() { if (!isLogin) UpdateSellTimeEnd(); }
    void OnHalfMinute() { if (!isLogin && priorityOpen && !IsOpen) CloseRedPoint(); }

    protected override RedPointState OpenRedPointState =>
        TryGetCurSellShop(out var offers) && offers.Exists(offer => !seenOffers.Contains((offer.shopdId, offer.sellTime)))
            ? RedPointState.Simple : RedPointState.None;

    public override void UpdateRedpoint()
    {
        if (isLogin) return;
        base.UpdateRedpoint();
        Signals.RaiseEach(UpdateNewMysticalEvent);
    }

    /// <summary>Turns the red point off after the player has seen the offers.</summary>
    public void CloseRedPoint()
    {
        foreach (var offer in mysticalShopDict.Values) seenOffers.Add((offer.shopdId, offer.sellTime));
        redpoint.state = RedPointState.None;
        Signals.RaiseEach(UpdateNewMysticalEvent);
    }
}
