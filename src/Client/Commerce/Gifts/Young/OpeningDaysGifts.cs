/// <summary>
/// Store items that are sold during the first days after a server has opened. Some are sold on one day only, the others on all of these days.
/// Days start with 1.
/// </summary>
public sealed class OpeningDaysGifts(IReadOnlyCollection<StoreConfig> goods)
{
    static bool IsSingleDay(StoreConfig good) => good.ShopType == (int)StoreFunc.OSTimeLimitGift;
    static bool IsAllDays(StoreConfig good) => good.ShopType == (int)StoreFunc.OSGift;

    /// <summary>Number of days with a sale; 0 if there is none.</summary>
    public int Days { get; } = goods.Where(IsSingleDay).Select(static good => good.LimitValue).DefaultIfEmpty().Max();

    public bool IsSold(StoreConfig good, int day) => day <= Days && (IsSingleDay(good) ? good.LimitValue == day : IsAllDays(good));

    /// <summary>Items that the hero can see on that day. Those that are sold only today come first.</summary>
    public IEnumerable<StoreConfig> GetGifts(int day, int level) =>
        goods.Where(good => IsSold(good, day) && level >= good.LVSee).OrderByDescending(IsSingleDay);
}
