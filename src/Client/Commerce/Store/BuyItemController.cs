using Vexal.UI;

/// <summary>The store item that the player wants to buy, the selected quantity and its limit.</summary>
public partial class BuyItemController : Singleton<BuyItemController>
{
    const int NoLimit = StoreConfig.NoLimit, NoHigherVipLevel = 999, MaxPerPurchase = StoreConfig.MaxPerPurchase;

    public int goodId { get; private set; }
    /// <summary>Selected quantity. All views of the quantity share this object.</summary>
    public LogicInt wannaBuyCount { get; } = new(1);

    static int VipLevel => PlayerDatas.Instance.baseData.VIPLv;

    public void SetGood(int goodId) => (this.goodId, wannaBuyCount.value) = (goodId, 1);

    /// <summary>Sets the quantity, within the limits. It is at least one, unless the item is sold out.</summary>
    public void SetBuyCount(int goodId, long count)
    {
        int limit = GetBuyCountLimit(goodId, VipLevel) is not NoLimit and var left ? left : MaxPerPurchase;
        wannaBuyCount.value = (int)Math.Clamp(count, Math.Min(1, limit), limit);
    }

    /// <summary>How many more the hero can buy and use; -1 for no limit.</summary>
    public int GetBuyCountLimit(int goodId, int vipLevel)
    {
        if (StoreConfig.Get(goodId) is not { } good) return NoLimit;
        int usable = GetUsableCount(good), limit = good.GetLimit(vipLevel);
        if (limit == NoLimit) return usable == int.MaxValue ? NoLimit : usable;
        return Math.Min(Math.Max(limit - StoreModel.Instance.GetBuyCount(goodId), 0), usable);
    }

    /// <summary>How many purchases bring only what the hero can still use.</summary>
    internal static int GetUsableCount(StoreConfig good) => good.GetItems(PlayerDatas.Instance.baseData.Job)
        .Select(static item => ItemConfig.Get(item.id) is { } row && PackModel.Instance.GetLifetimeUsesLeft(row) is not int.MaxValue and var left
            ? left / Math.Max(1, item.count) : int.MaxValue)
        .DefaultIfEmpty(int.MaxValue).Min();

    public bool IsSellOut(int goodId, int vipLevel) => GetBuyCountLimit(goodId, vipLevel) == 0;
    public bool IsVipLimitGood(int goodId) => StoreConfig.Get(goodId) is { VIPLV: [> 0, _, ..] };

    /// <summary>The next VIP level that raises the limit; -1 if the limit doesn't depend on it, 999 if no higher level raises it.</summary>
    public int GetNextCanbuyVipLevel(int goodId, int vipLevel)
    {
        if (!IsVipLimitGood(goodId)) return NoLimit;
        int next = Array.FindIndex(StoreConfig.Get(goodId)!.VIPLV, level => level > vipLevel);
        return next < 0 ? NoHigherVipLevel : StoreConfig.Get(goodId)!.VIPLV[next];
    }

    public long GetTotalPrice(int goodId, int count) => StoreConfig.Get(goodId)?.GetPrice(count) ?? 0;

    /// <summary>True if the limit depends on the VIP level. The indexes are positions in <see cref="StoreConfig.VIPLV"/>, or -1.</summary>
    public bool CheckIsVipBuy(StoreConfig? good, out int curVipIndex, out int nextVipIndex)
    {
        (curVipIndex, nextVipIndex) = (-1, -1);
        if (good is not { HasVipLimits: true }) return false;
        curVipIndex = good.GetVipIndex(VipLevel);
        if (curVipIndex + 1 < good.VIPLV.Length) nextVipIndex = curVipIndex + 1;
        return true;
    }

    /// <summary>Returns false if there is no limit. Otherwise returns the total limit, and by how much the next VIP level raises it.</summary>
    public bool CheckIsLimitBuyCnt(StoreConfig? good, out int canBuyCnt, out int addBuyCnt)
    {
        (canBuyCnt, addBuyCnt) = (0, 0);
        if (good?.GetLimit(VipLevel) is not { } limit || limit == NoLimit) return false;
        canBuyCnt = limit;
        if (CheckIsVipBuy(good, out _, out int next) && next != -1) addBuyCnt = good.GetLimit(good.VIPLV[next]) - limit;
        return true;
    }
}
