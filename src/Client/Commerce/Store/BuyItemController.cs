using Vexal.UI;

/// <summary>What the player is about to buy, how many, and how many he may.</summary>
public partial class BuyItemController : Singleton<BuyItemController>
{
    const int NoLimit = -1, Never = 999, MostAtOnce = 999;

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

    /// <summary>The highest step that a player of that level has reached; -1 for none.</summary>
    static int Tier(StoreConfig good, int vipLevel) => Array.FindLastIndex(good.VIPLV ?? [], level => level <= vipLevel);

    /// <summary>How many more; -1 for as many as he likes.</summary>
    public int GetBuyCountLimit(int goodId, int vipLevel)
    {
        if (StoreConfig.Get(goodId) is not { PurchaseNumber: [not 0, ..] numbers } good) return NoLimit;
        int limit = good.VIPLV is not { Length: > 1 }
            ? numbers[0]
            : Tier(good, vipLevel) is >= 0 and var tier && tier < numbers.Length ? numbers[tier] : 0;
        return Math.Max(limit - ModelCenter.Instance.GetModel<StoreModel>().GetBuyCount(goodId), 0);
    }

    public bool IsSellOut(int goodId, int vipLevel) => GetBuyCountLimit(goodId, vipLevel) == 0;
    public bool IsVipLimitGood(int goodId) => StoreConfig.Get(goodId)?.VIPLV is { Length: > 1 } levels && levels[0] > 0;

    /// <summary>The level that may buy more; -1 for goods that ask for none, 999 for the highest.</summary>
    public int GetNextCanbuyVipLevel(int goodId, int vipLevel)
    {
        if (!IsVipLimitGood(goodId)) return NoLimit;
        int next = Array.FindIndex(StoreConfig.Get(goodId)!.VIPLV, level => level > vipLevel);
        return next < 0 ? Never : StoreConfig.Get(goodId)!.VIPLV[next];
    }

    public long GetTotalPrice(int goodId, int count) => (long)count * (StoreConfig.Get(goodId)?.MoneyNumber ?? 0);

    /// <summary>Whether it depends on his VIP level at all; the steps are -1 when there is none.</summary>
    public bool CheckIsVipBuy(StoreConfig? good, out int curVipIndex, out int nextVipIndex)
    {
        (curVipIndex, nextVipIndex) = (-1, -1);
        if (good?.VIPLV is not { Length: > 0 } levels || levels is [0]) return false;
        curVipIndex = Tier(good, VipLevel);
        if (curVipIndex + 1 < levels.Length) nextVipIndex = curVipIndex + 1;
        return true;
    }

    /// <summary>How many the hero's step may buy in all, and how many more the next one; false for goods without a limit.</summary>
    public bool CheckIsLimitBuyCnt(StoreConfig? good, out int canBuyCnt, out int addBuyCnt)
    {
        (canBuyCnt, addBuyCnt) = (0, 0);
        if (good?.PurchaseNumber is not { Length: > 0 } numbers) return false;
        if (!CheckIsVipBuy(good, out int now, out int next)) return (canBuyCnt = numbers[0]) != 0;
        canBuyCnt = numbers.ElementAtOrDefault(now);
        if (next >= 0) addBuyCnt = numbers.ElementAtOrDefault(next) - canBuyCnt;
        return true;
    }
}
