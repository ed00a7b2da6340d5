namespace Vexal.UI;

/// <summary>Bargains: goods that are cheap for a while from the moment at which the server names them.</summary>
public class MysticalPurchaseModel() : HubActivity(18)
{
    /// <summary>A bargain, and the server's second in which it began.</summary>
    public class MysticalShop(int shopdId, int sellTime)
    {
        public readonly int shopdId = shopdId, sellTime = sellTime;
        public readonly StoreConfig? storeConfig = StoreConfig.Get(shopdId);

        public bool IsSellOut() => StoreModel.Instance.TryGetIsSellOut(storeConfig, out _);

        /// <summary>Seconds that it is still cheap.</summary>
        public int GetRemainSellTime() => storeConfig is null ? 0
            : Math.Max(0, (int)Math.Ceiling(
                (TimeUtility.GetTime((uint)sellTime).AddSeconds(storeConfig.LimitValue) - TimeUtility.ServerNow).TotalSeconds));
    }

    readonly Dictionary<int, MysticalShop> mysticalShopDict = [];
    bool isLogin = true;

    /// <summary>The player wants to be asked before he leaves bargains behind.</summary>
    public bool isOpenPrompting { get; set; } = true;

    public event Action? UpdateMysticalShopEvent, UpdateNewMysticalEvent;

    public override bool IsOpen => TryGetCurSellShop(out _);

    public override void Init()
    {
        base.Init();
        GlobalTimeEvent.Instance.halfMinuteEvent += OnHalfMinute;
        StoreModel.Instance.RefreshBuyShopLimitEvent += OnCounts;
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

    [Spare] public MysticalShop? GetMysticalShop(int shopId) => mysticalShopDict.GetValueOrDefault(shopId);

    /// <summary>What can be had now, the one that ends first in front.</summary>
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

    /// <summary>Others are on offer now, or one less.</summary>
    public void UpdateSellTimeEnd()
    {
        Signals.RaiseEach(UpdateMysticalShopEvent);
        TellHub();
    }

    void OnCounts() { if (!isLogin) UpdateSellTimeEnd(); }
    void OnHalfMinute() { if (!isLogin && priorityOpen && !IsOpen) CloseRedPoint(); }

    protected override RedPointState Dot => RedPointState.Simple;

    public override void UpdateRedpoint()
    {
        if (isLogin) return;
        base.UpdateRedpoint();
        Signals.RaiseEach(UpdateNewMysticalEvent);
    }

    public void CloseRedPoint()
    {
        redpoint.state = RedPointState.None;
        Signals.RaiseEach(UpdateNewMysticalEvent);
    }
}
