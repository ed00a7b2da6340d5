namespace Vexal.UI;

/// <summary>Bargains: goods that are cheap for a while from the moment at which the server names them.</summary>
public class MysticalPurchaseModel : Model, IOpenServerActivity, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    const int FuncOrder = 18, MysticalRedKey = 20918;

    /// <summary>A bargain, and the server's second in which it began.</summary>
    public class MysticalShop(int shopdId, int sellTime)
    {
        public readonly int shopdId = shopdId, sellTime = sellTime;
        public readonly StoreConfig? storeConfig = StoreConfig.Get(shopdId);

        public bool IsSellOut() => Store.TryGetIsSellOut(storeConfig, out _);

        /// <summary>Seconds that it is still cheap.</summary>
        public int GetRemainSellTime() => storeConfig is null ? 0
            : Math.Max(0, (int)Math.Ceiling(
                (TimeUtility.GetTime((uint)sellTime).AddSeconds(storeConfig.LimitValue) - TimeUtility.ServerNow).TotalSeconds));
    }

    readonly Dictionary<int, MysticalShop> mysticalShopDict = [];
    readonly Redpoint mysticalRedpoint = new(209, MysticalRedKey);
    bool isLogin = true;

    /// <summary>The player wants to be asked before he leaves bargains behind.</summary>
    public bool isOpenPrompting { get; set; } = true;

    public event Action? UpdateMysticalShopEvent, UpdateNewMysticalEvent;
    public event Action<int>? onStateUpdate;

    static StoreModel Store => ModelCenter.Instance.GetModel<StoreModel>();

    public bool IsOpen => TryGetCurSellShop(out _);
    public bool IsAdvance => false;
    public bool priorityOpen => mysticalRedpoint.state == RedPointState.Simple;

    public override void Init()
    {
        OpenServerActivityCenter.Instance.Register(FuncOrder, this);
        GlobalTimeEvent.Instance.halfMinuteEvent += OnHalfMinute;
        Store.RefreshBuyShopLimitEvent += OnCounts;
    }

    public override void UnInit()
    {
        GlobalTimeEvent.Instance.halfMinuteEvent -= OnHalfMinute;
        Store.RefreshBuyShopLimitEvent -= OnCounts;
    }

    public void OnBeforePlayerDataInitialize()
    {
        isLogin = isOpenPrompting = true;
        mysticalShopDict.Clear();
    }

    public void OnPlayerLoginOk()
    {
        isLogin = false;
        UpdateRedpoint();
    }

    public MysticalShop? GetMysticalShop(int shopId) => mysticalShopDict.GetValueOrDefault(shopId);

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
        Signals.RaiseEach(onStateUpdate, FuncOrder);
    }

    void OnCounts() { if (!isLogin) UpdateSellTimeEnd(); }
    void OnHalfMinute() { if (!isLogin && priorityOpen && !IsOpen) CloseRedPoint(); }

    void UpdateRedpoint()
    {
        if (isLogin) return;
        mysticalRedpoint.state = IsOpen ? RedPointState.Simple : RedPointState.None;
        Signals.RaiseEach(UpdateNewMysticalEvent);
    }

    public void CloseRedPoint()
    {
        mysticalRedpoint.state = RedPointState.None;
        Signals.RaiseEach(UpdateNewMysticalEvent);
    }
}
