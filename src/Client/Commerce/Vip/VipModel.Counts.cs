using Vexal.UI;

// Purchase counts, and the dot that reminds of the shop once a day.
public partial class VipModel
{
    const int RechargeRootRedpointId = 21, RechargeRedpointId = 2101, RechargeGiftRedpointId = 210101;
    const int MaxFrontCharges = 3, SkippedProductIndex = 3;

    public record struct RechargeCount(int todayCount, int totalCount);

    readonly Dictionary<int, RechargeCount> m_RechargeCountDict = [];
    readonly Redpoint rechargeRedpoint = new(RechargeRootRedpointId), rechargeFuncRedpoint = new(RechargeRootRedpointId, RechargeRedpointId);
    public Redpoint rechargeGiftRedpoint { get; } = new(RechargeRedpointId, RechargeGiftRedpointId);

    /// <summary>Raised with a product's id when its purchase count has changed.</summary>
    public event Action<int>? rechargeCountEvent;

    public bool TryGetRechargeCount(int id, out RechargeCount count) => m_RechargeCountDict.TryGetValue(id, out count);

    public bool IsSoldOutToday(CTGConfig product) =>
        product.DailyBuyCount > 0 && TryGetRechargeCount(product.RecordID, out var bought) && bought.todayCount >= product.DailyBuyCount;
    public bool IsSoldOut(CTGConfig product) =>
        product.TotalBuyCount > 0 && TryGetRechargeCount(product.RecordID, out var bought) && bought.totalCount >= product.TotalBuyCount;

    public void UpdateRechargeCount(HA110_tagMCCoinToGoldCountInfo record)
    {
        foreach (var goldCount in record.CTGCountInfoList ?? [])
        {
            m_RechargeCountDict[goldCount.RecordID] = new(goldCount.TodayPayCount, (int)goldCount.TotalPayCount);
            Signals.RaiseEach(rechargeCountEvent, (int)goldCount.RecordID);
        }
        UpdateRechargeRedpoint();
    }

    /// <summary>
    /// Players who have bought something before get a dot once a day, while the first product of the list isn't sold out for today. As long as
    /// gifts for the first purchase are left, the shop's button leads to them, and there is no dot.
    /// </summary>
    void UpdateRechargeRedpoint()
    {
        bool showsReminder = FuncOpen.Instance.IsFuncOpen(RechargeFunction)
            && Hero.coinPointTotal != 0 && IsFirstChargeRewardGetByDay(1) && !HasFirstRewards
            && Products.FirstOrDefault() is { } first && !IsSoldOutToday(first) && !DayRemind.Instance.GetDayRemind(DayRemind.RECHARGE_GIFT_TIP);
        rechargeGiftRedpoint.IsOn = showsReminder;
    }

    public void SetViewedRechargeGift()
    {
        if (DayRemind.Instance.GetDayRemind(DayRemind.RECHARGE_GIFT_TIP)) return;
        DayRemind.Instance.SetDayRemind(DayRemind.RECHARGE_GIFT_TIP, 1);
        UpdateRechargeRedpoint();
    }

    /// <summary>The first three diamond packs without a first-purchase bonus. The fourth product of the list is skipped.</summary>
    [PublicApi] public List<int> GetFrontCharges() =>
        [.. Products.Index().Where(static one => one.Index != SkippedProductIndex && one.Item.PayType == CTGConfig.PlainDiamondPack)
        .Take(MaxFrontCharges)
            .Select(static one => one.Item.RecordID)];

    /// <summary>True if a bonus for first purchases exists and the hero hasn't bought any of these products.</summary>
    public bool RequireLoginAd()
    {
        var withBonus = Products.Where(static product => product.FirstGoldPaperPrize > 0).ToList();
        return withBonus.Count > 0 && !withBonus.Exists(product => TryGetRechargeCount(product.RecordID, out var bought) && bought.totalCount > 0);
    }
}
