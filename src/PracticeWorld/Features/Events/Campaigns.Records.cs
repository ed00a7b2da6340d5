namespace PracticeWorld.Features;

// How each campaign is told to clients, and what it brings.
sealed partial class Campaigns
{
    const int Twice = 10000, Times = 2, Limit = 300;
    const byte ByDay = 1;

    // Stones, flints, biscuits, threads: what everybody needs, a little more each day.
    static readonly (uint Item, ushort Count)[] gifts = [(3021, 10), (3237, 5), (3022, 2), (3238, 3), (3012, 2), (3239, 2), (2302, 1)];
    static (uint Item, ushort Count) Gift(int place) => gifts[place % gifts.Length];

    /// <summary>In diamonds; one is bought for ten hundredths of the money.</summary>
    static readonly uint[] steps = [60, 300, 680];
    const uint PriceOfDiamond = 10;

    internal GameNetPackBasic Describe(Hero hero, Span span)
    {
        var (from, to, level) = (Written(span.First), Written(span.Last), (ushort)span.Level);
        return span.Kind switch
        {
            Operation.MultipleExp => new HAC06_tagGCMultiExpRateInfo
            {
                StartDate = from, EndtDate = to, LimitLV = level, AddExpRate = Twice,
                ActivityTime = [.. span.Hours
                    .Select(static slot => new HAC06_tagGCMultiExpRateInfo.tagGCMultiExpRateTime { StartTime = Begin(slot), EndtTime = End(slot) })],
            },
            Operation.ConsumeRebate => new HAA09_tagMCCostRebateInfo
            {
                StartDate = from, EndtDate = to, LimitLV = level, IsDayReset = ByDay,
                AwardDayInfo = Days(span, static day => new HAA09_tagMCCostRebateInfo.tagMCCostRebateAwardDay
                {
                    AwardInfo = [.. steps.Select((gold, place) => Rebate(gold, place, Gift(day + place)))],
                }),
            },
            Operation.FlashSale => new HAA11_tagMCSpringSaleInfo
            {
                StartDate = from, EndtDate = to, LimitLV = level, IsDayReset = ByDay, AdvanceMinutes = 60,
                ActivityTime = [.. span.Hours
                    .Select(static slot => new HAA11_tagMCSpringSaleInfo.tagMCSpringSaleTime { StartTime = Begin(slot), EndtTime = End(slot) })],
                ShopInfo = [.. span.Hours.Select((_, hour) =>
                    new HAA11_tagMCSpringSaleInfo.tagMCSpringSaleShop { GiftbagInfo = [.. GoodsOf(span.Kind, hour).Select(Sale)] })],
            },
            Operation.BossReborn => new HAB04_tagMCBossRebornInfo
            {
                StartDate = from, EndtDate = to, LimitLV = level, TaskInfo = Feast.Tasks,
            },
            Operation.GiftPackage => new HAA12_tagMCFlashGiftbagInfo
            {
                StartDate = from, EndtDate = to, LimitLV = level, IsDayReset = ByDay,
                ActivityTime = [.. span.Hours
                    .Select(static slot => new HAA12_tagMCFlashGiftbagInfo.tagMCFlashGiftbagTime { StartTime = Begin(slot), EndtTime = End(slot) })],
                GiftbagTypeInfo = [new() { GiftbagInfo = [Parcel(0), Parcel(1)] }],
            },
            Operation.FairyCeremony => new HAC09_tagGCFairyCeremonyInfo { StartDate = from, EndtDate = to, LimitLV = level, WorldLV = level },
            Operation.MultipRealmPoint =>
                new HAC0A_tagGCMultiRealmPointInfo { StartDate = from, EndtDate = to, LimitLV = level, Multiple = Times, LimitPoint = Limit },
            Operation.FlashRushToBuy => new HAA17_tagMCFlashSaleInfo
            {
                StartDate = from, EndtDate = to, LimitLV = level, IsDayReset = ByDay, AdvanceMinutes = 60,
                ActivityTime = [.. span.Hours
                    .Select(static slot => new HAA17_tagMCFlashSaleInfo.tagMCFlashSaleTime { StartTime = Begin(slot), EndtTime = End(slot) })],
                ShopInfo = [.. span.Hours.Select((_, hour) => new HAA17_tagMCFlashSaleInfo.tagMCFlashSaleShop
                {
                    TimeIndex = (byte)hour, GiftbagInfo = [.. GoodsOf(span.Kind, hour).Select(Rush)],
                })],
            },
            Operation.WishingWellInfo => new HAA19_tagMCActWishingWellInfo
            {
                StartDate = from, EndtDate = to, LimitLV = level, IsDayReset = ByDay,
                WellItemInfo = [.. gifts.Select(static (gift, place) => new HAA19_tagMCActWishingWellInfo.tagMCWishingWellItem
                {
                    ItemID = gift.Item, ItemCnt = gift.Count, Mark = (uint)(100 + place % 4 + 100 * (place / 4)),
                    Rare = (byte)(place % 4 == 3 ? 1 : 0),
                })],
            },
            Operation.AccumulateRecharge => Recharged(span, 1, from, to, level),
            Operation.DaysAccumulateRecharge => Recharged(span, 2, from, to, level),
            Operation.LoginReward => Days(hero, span, from, to, level),
            Operation.FestivalRedpack => new HAC11_tagGCFeastRedPacketInfo
            {
                StartDate = from, EndtDate = to, LimitLV = level,
                RedPacketDayList = Days(span, static _ => new HAC11_tagGCFeastRedPacketInfo.tagGCFeastRedPacketDay { RedPacketIDList = [1, 2, 3] }),
            },
            Operation.NewYearFairyCeremony =>
                new HAC0B_tagGCNewFairyCeremonyInfo { StartDate = from, EndtDate = to, LimitLV = level, WorldLV = level },
            Operation.SpringFestival => new HAA20_tagMCFeastWeekPartyInfo { StartDate = from, EndtDate = to, LimitLV = level, IsDayReset = ByDay },
            Operation.OpenServiceAchievement => new HAA0A_tagMCWeekPartyInfo { StartDate = from, EndtDate = to, LimitLV = level, IsDayReset = ByDay },
            Operation.LuckyTreasure => new HAA1F_tagMCLuckyTreasureInfo
            {
                StartDate = from, EndtDate = to, LimitLV = level, LuckyPoint = 10,
                ItemList = [.. gifts.Select(static gift =>
                    new HAA1F_tagMCLuckyTreasureInfo.tagMCLuckyTreasureItem { ItemID = gift.Item, ItemCnt = gift.Count })],
            },
            Operation.MultiRecharge => new HAA27_tagMCActRechargePrizeInfo
            {
                StartDate = from, EndtDate = to, IsDayReset = ByDay,
                PrizeDayInfo = Days(span, static _ => new HAA27_tagMCActRechargePrizeInfo.tagMCActRechargePrizeDay
                {
                    PrizeInfo = [new() { CTGID = 1, GoldPrize = 60, PrizeCountLimit = 1 }, new() { CTGID = 2, GoldPrize = 300, PrizeCountLimit = 1 }],
                }),
            },
            _ => new HAA31_tagMCActGrowupBuyInfo { StartDate = from, EndtDate = to, GroupList = Stair.Rows(hero) },
        };
    }

    HAA0C_tagMCActLoginAwardInfo Days(Hero hero, Span span, string from, string to, ushort level)
    {
        var record = EveryDay.Describe(span.Days, World.Get<EveryDay>().WorldOf(hero));
        (record.StartDate, record.EndtDate, record.LimitLV, record.IsDayReset) = (from, to, level, ByDay);
        return record;
    }

    static T[] Days<T>(Span span, Func<int, T> day) => [.. Enumerable.Range(0, span.Days).Select(day)];

    static HAA09_tagMCCostRebateInfo.tagMCCostRebateAward Rebate(uint gold, int place, (uint Item, ushort Count) gift) =>
        new() { AwardIndex = (byte)place, NeedGold = gold, AwardItem = [new() { ItemID = gift.Item, ItemCount = gift.Count }] };

    static HAA1D_tagMCActTotalRechargeInfo Recharged(Span span, byte number, string from, string to, ushort level) => new()
    {
        ActNum = number, StartDate = from, EndtDate = to, LimitLV = level, IsDayReset = (byte)(number == 1 ? 0 : ByDay),
        AwardDayInfo = Days(span, static day => new HAA1D_tagMCActTotalRechargeInfo.tagMCTotalRechargeAwardDay
        {
            AwardInfo = [.. steps.Select((gold, place) => new HAA1D_tagMCActTotalRechargeInfo.tagMCTotalRechargeAward
            {
                AwardIndex = (byte)place, NeedGold = gold * PriceOfDiamond,
                AwardItem = [new() { ItemID = Gift(day + place).Item, ItemCount = Gift(day + place).Count }],
            })],
        }),
    };

    /// <summary>What it sells at those hours: goods of the store, which counts and hands them out.</summary>
    internal static IEnumerable<StoreConfig> GoodsOf(Operation kind, int hour) =>
        Rules<StoreConfig>.All
            .Where(good => good.ShopType == (int)StoreFunc.Sales && good.LimitValue == (int)kind && good.SecondType.Contains(hour + 1));

    static HAA11_tagMCSpringSaleInfo.tagMCSpringSaleGiftbag Sale(StoreConfig good) => new()
    {
        GiftID = (uint)good.ID, BuyCountLimit = (byte)good.PurchaseNumber[0],
        MoneyType = (byte)good.MoneyType, MoneyNumber = (uint)good.MoneyNumber, MoneyOriginal = (uint)good.MoneyOriginal,
        ItemInfo = [.. good.ThingsFor(0).Select(thing => new HAA11_tagMCSpringSaleInfo.tagMCSpringSaleItem
        {
            ItemID = (uint)thing.id, ItemCount = (ushort)thing.count, IsMainItem = (byte)(thing.id == good.MainItemID ? 1 : 0),
        })],
    };

    /// <summary>For the whole world together.</summary>
    internal const ushort Stock = 20;

    static HAA17_tagMCFlashSaleInfo.tagMCFlashSaleGiftbag Rush(StoreConfig good) => new()
    {
        GiftID = (uint)good.ID, BuyCountLimit = (byte)good.PurchaseNumber[0], ServerBuyCountLimit = Stock,
        MoneyType = (byte)good.MoneyType, MoneyNumber = (uint)good.MoneyNumber, MoneyOriginal = (uint)good.MoneyOriginal,
        ItemID = (uint)good.ItemID, ItemCount = (ushort)good.ItemCnt,
    };

    static HAA12_tagMCFlashGiftbagInfo.tagMCFlashGiftbag Parcel(int place) => new()
    {
        GiftID = (uint)(1 + place), BuyCountLimit = 1, RMB = 6, RMBOriginal = 12, OrderInfo = "",
        ItemInfo = [new() { ItemID = Gift(place).Item, ItemCount = Gift(place).Count, IsMainItem = 1 }],
    };
}
