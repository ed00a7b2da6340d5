/// <summary>What is sold while the world is young: some on one day only, the rest on all of these days. Days are counted from 1.</summary>
public sealed class YoungGifts(IReadOnlyCollection<StoreConfig> goods)
{
    static bool IsOfDay(StoreConfig good) => good.ShopType == (int)StoreFunc.OSTimeLimitGift;
    static bool IsOfAll(StoreConfig good) => good.ShopType == (int)StoreFunc.OSGift;

    /// <summary>0 when there are none.</summary>
    public int Days { get; } = goods.Where(IsOfDay).Select(static good => good.LimitValue).DefaultIfEmpty().Max();

    public bool IsSold(StoreConfig good, int day) => day <= Days && (IsOfDay(good) ? good.LimitValue == day : IsOfAll(good));

    /// <summary>The day's own first.</summary>
    public IEnumerable<StoreConfig> On(int day, int level) =>
        goods.Where(good => IsSold(good, day) && level >= good.LVSee).OrderByDescending(IsOfDay);
}
