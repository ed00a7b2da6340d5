using Vexal.UI;

/// <summary>What the player is about to buy, how many, and how many he may.</summary>
public partial class BuyItemController : Singleton<BuyItemController>
{
    const int NoLimit = StoreConfig.NoLimit, Never = 999, MostAtOnce = StoreConfig.MostAtOnce;

    public int goodId { get; private set; }
    /// <summary>Whoever shows the count shows this one.</summary>
    public LogicInt wannaBuyCount { get; } = new(1);

    static int VipLevel => PlayerDatas.Instance.baseData.VIPLv;

    public void SetGood(int goodId) => (this.goodId, wannaBuyCount.value) = (goodId, 1);

    /// <summary>At least one, unless there is none left.</summary>
    public void SetBuyCount(int goodId, long count)
    {
        int limit = GetBuyCountLimit(goodId, VipLevel) is not NoLimit and var left ? left : MostAtOnce;
        wannaBuyCount.value = (int)Math.Clamp(count, Math.Min(1, limit), limit);
    }

    /// <summary>How many more; -1 for as many as he likes.</summary>
    public int GetBuyCountLimit(int goodId, int vipLevel) =>
        StoreConfig.Get(goodId)?.MostFor(vipLevel) is { } most and not NoLimit
            ? Math.Max(most - StoreModel.Instance.GetBuyCount(goodId), 0) : NoLimit;

    public bool IsSellOut(int goodId, int vipLevel) => GetBuyCountLimit(goodId, vipLevel) == 0;
    public bool IsVipLimitGood(int goodId) => StoreConfig.Get(goodId) is { VIPLV: [> 0, _, ..] };

    /// <summary>The level that may buy more; -1 for goods that ask for none, 999 for the highest.</summary>
    public int GetNextCanbuyVipLevel(int goodId, int vipLevel)
    {
        if (!IsVipLimitGood(goodId)) return NoLimit;
        int next = Array.FindIndex(StoreConfig.Get(goodId)!.VIPLV, level => level > vipLevel);
        return next < 0 ? Never : StoreConfig.Get(goodId)!.VIPLV[next];
    }

    public long GetTotalPrice(int goodId, int count) => StoreConfig.Get(goodId)?.PriceOf(count) ?? 0;

    /// <summary>Whether it depends on his VIP level at all; the steps are -1 when there is none.</summary>
    public bool CheckIsVipBuy(StoreConfig? good, out int curVipIndex, out int nextVipIndex)
    {
        (curVipIndex, nextVipIndex) = (-1, -1);
        if (good is not { HasRanks: true }) return false;
        curVipIndex = good.StepOf(VipLevel);
        if (curVipIndex + 1 < good.VIPLV.Length) nextVipIndex = curVipIndex + 1;
        return true;
    }

    /// <summary>How many he may buy in all, and how many more with the next VIP level; false for as many as he likes.</summary>
    public bool CheckIsLimitBuyCnt(StoreConfig? good, out int canBuyCnt, out int addBuyCnt)
    {
        (canBuyCnt, addBuyCnt) = (0, 0);
        if (good?.MostFor(VipLevel) is not { } most || most == NoLimit) return false;
        canBuyCnt = most;
        if (CheckIsVipBuy(good, out _, out int next) && next != -1) addBuyCnt = good.MostFor(good.VIPLV[next]) - most;
        return true;
    }
}
