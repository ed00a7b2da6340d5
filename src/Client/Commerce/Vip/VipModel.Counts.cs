using Vexal.UI;

// How often the hero has bought what, and the dot that reminds of it once a day.
public partial class VipModel
{
    const int RechargeRoot = 21, RechargeDot = 2101, RechargeGiftDot = 210101;
    const int FrontCharges = 3, LeftOut = 3;

    public record struct RechargeCount(int todayCount, int totalCount);

    readonly Dictionary<int, RechargeCount> m_RechargeCountDict = [];
    readonly Redpoint rechargeRedpoint = new(RechargeRoot), rechargeFuncRedpoint = new(RechargeRoot, RechargeDot);
    public Redpoint rechargeGiftRedpoint { get; } = new(RechargeDot, RechargeGiftDot);

    /// <summary>The counts of a product have come.</summary>
    public event Action<int>? rechargeCountEvent;

    public bool TryGetRechargeCount(int id, out RechargeCount count) => m_RechargeCountDict.TryGetValue(id, out count);

    public bool IsSoldOutToday(CTGConfig product) =>
        product.DailyBuyCount > 0 && TryGetRechargeCount(product.RecordID, out var bought) && bought.todayCount >= product.DailyBuyCount;
    public bool IsSoldOut(CTGConfig product) =>
        product.TotalBuyCount > 0 && TryGetRechargeCount(product.RecordID, out var bought) && bought.totalCount >= product.TotalBuyCount;

    public void UpdateRechargeCount(HA110_tagMCCoinToGoldCountInfo record)
    {
        foreach (var one in record.CTGCountInfoList ?? [])
        {
            m_RechargeCountDict[one.RecordID] = new(one.TodayPayCount, (int)one.TotalPayCount);
            Signals.RaiseEach(rechargeCountEvent, (int)one.RecordID);
        }
        UpdateRechargeRedpoint();
    }

    /// <summary>Whoever has bought before is reminded once a day, as long as the first product can be bought.</summary>
    void UpdateRechargeRedpoint()
    {
        bool reminds = FuncOpen.Instance.IsFuncOpen(RechargeFunction) && Hero.coinPointTotal != 0 && IsFirstChargeRewardGetByDay(1)
            && Products.FirstOrDefault() is { } first && !IsSoldOutToday(first) && !DayRemind.Instance.GetDayRemind(DayRemind.RECHARGE_GIFT_TIP);
        rechargeGiftRedpoint.Lit = reminds;
    }

    public void SetViewedRechargeGift()
    {
        if (DayRemind.Instance.GetDayRemind(DayRemind.RECHARGE_GIFT_TIP)) return;
        DayRemind.Instance.SetDayRemind(DayRemind.RECHARGE_GIFT_TIP, 1);
        UpdateRechargeRedpoint();
    }

    /// <summary>Three plain tiers for the front; the fourth product is never among them.</summary>
    [Spare] public List<int> GetFrontCharges() =>
        [.. Products.Index().Where(static one => one.Index != LeftOut && one.Item.PayType == CTGConfig.PlainTier).Take(FrontCharges)
            .Select(static one => one.Item.RecordID)];

    /// <summary>A first purchase would still bring more, and none has been made.</summary>
    public bool RequireLoginAd()
    {
        var promising = Products.Where(static product => product.FirstGoldPaperPrize > 0).ToList();
        return promising.Count > 0 && !promising.Exists(product => TryGetRechargeCount(product.RecordID, out var bought) && bought.totalCount > 0);
    }
}
