namespace PracticeWorld.Features;

// How each campaign is told to clients, and what it brings.
sealed partial class Campaigns
{
    const int Twice = 10000, Limit = 2000, RebornTasks = 5;
    const byte ByDay = 1;
    const byte Diamonds = (byte)Money.Diamonds;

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
                ActivityTime = [.. span.Hours.Select(static slot => new HAC06_tagGCMultiExpRateInfo.tagGCMultiExpRateTime { StartTime = Begin(slot), EndtTime = End(slot) })],
            },
            Operation.ConsumeRebate => new HAA09_tagMCCostRebateInfo
            {
                StartDate = from, EndtDate = to, LimitLV = level, IsDayReset = ByDay,
                AwardDayInfo = Days(span, static day => new HAA09_tagMCCostRebateInfo.tagMCCostRebateAwardDay { AwardInfo = [.. steps.Select((gold, place) => Rebate(gold, place, Gift(day + place)))] }),
            },
            Operation.FlashSale => new HAA11_tagMCSpringSaleInfo
            {
                StartDate = from, EndtDate = to, LimitLV = level, IsDayReset = ByDay, AdvanceMinutes = 60,
                ActivityTime = [.. span.Hours.Select(static slot => new HAA11_tagMCSpringSaleInfo.tagMCSpringSaleTime { StartTime = Begin(slot), EndtTime = End(slot) })],
                ShopInfo = [.. span.Hours.Select(static (_, hour) => new HAA11_tagMCSpringSaleInfo.tagMCSpringSaleShop { GiftbagInfo = [Sale(hour * 2), Sale(hour * 2 + 1)] })],
            },
            Operation.BossReborn => new HAB04_tagMCBossRebornInfo
            {
                StartDate = from, EndtDate = to, LimitLV = level,
                TaskInfo = [.. Enumerable.Range(1, RebornTasks).Select(static task => new HAB04_tagMCBossRebornInfo.tagMCBossRebornTaskInfo { TaskID = (byte)task, TotalTimes = 10, SingleTimes = 1 })],
            },
            Operation.GiftPackage => new HAA12_tagMCFlashGiftbagInfo
            {
                StartDate = from, EndtDate = to, LimitLV = level, IsDayReset = ByDay,
                ActivityTime = [.. span.Hours.Select(static slot => new HAA12_tagMCFlashGiftbagInfo.tagMCFlashGiftbagTime { StartTime = Begin(slot), EndtTime = End(slot) })],
                GiftbagTypeInfo = [new() { GiftbagInfo = [Parcel(0), Parcel(1)] }],
            },
            Operation.FairyCeremony => new HAC09_tagGCFairyCeremonyInfo { StartDate = from, EndtDate = to, LimitLV = level, WorldLV = level },
            Operation.MultipRealmPoint => new HAC0A_tagGCMultiRealmPointInfo { StartDate = from, EndtDate = to, LimitLV = level, Multiple = 2, LimitPoint = Limit },
            Operation.FlashRushToBuy => new HAA17_tagMCFlashSaleInfo
            {
                StartDate = from, EndtDate = to, LimitLV = level, IsDayReset = ByDay, AdvanceMinutes = 60,
                ActivityTime = [.. span.Hours.Select(static slot => new HAA17_tagMCFlashSaleInfo.tagMCFlashSaleTime { StartTime = Begin(slot), EndtTime = End(slot) })],
                ShopInfo = [.. span.Hours.Select(static (_, hour) => new HAA17_tagMCFlashSaleInfo.tagMCFlashSaleShop { TimeIndex = (byte)hour, GiftbagInfo = [Rush(hour * 2), Rush(hour * 2 + 1)] })],
            },
            Operation.WishingWellInfo => new HAA19_tagMCActWishingWellInfo
            {
                StartDate = from, EndtDate = to, LimitLV = level, IsDayReset = ByDay,
                WellItemInfo = [.. gifts.Select(static (gift, place) => new HAA19_tagMCActWishingWellInfo.tagMCWishingWellItem
                {
                    ItemID = gift.Item, ItemCnt = gift.Count, Mark = (uint)(100 + place % 4 + 100 * (place / 4)), Rare = (byte)(place % 4 == 3 ? 1 : 0),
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
            Operation.NewYearFairyCeremony => new HAC0B_tagGCNewFairyCeremonyInfo { StartDate = from, EndtDate = to, LimitLV = level, WorldLV = level },
            Operation.SpringFestival => new HAA20_tagMCFeastWeekPartyInfo { StartDate = from, EndtDate = to, LimitLV = level, IsDayReset = ByDay },
            Operation.OpenServiceAchievement => new HAA0A_tagMCWeekPartyInfo { StartDate = from, EndtDate = to, LimitLV = level, IsDayReset = ByDay },
            Operation.LuckyTreasure => new HAA1F_tagMCLuckyTreasureInfo
            {
                StartDate = from, EndtDate = to, LimitLV = level, LuckyPoint = 10,
                ItemList = [.. gifts.Select(static gift => new HAA1F_tagMCLuckyTreasureInfo.tagMCLuckyTreasureItem { ItemID = gift.Item, ItemCnt = gift.Count })],
            },
            Operation.MultiRecharge => new HAA27_tagMCActRechargePrizeInfo
            {
                StartDate = from, EndtDate = to, IsDayReset = ByDay,
                PrizeDayInfo = Days(span, static _ => new HAA27_tagMCActRechargePrizeInfo.tagMCActRechargePrizeDay { PrizeInfo = [new() { CTGID = 1, GoldPrize = 60, PrizeCountLimit = 1 }, new() { CTGID = 2, GoldPrize = 300, PrizeCountLimit = 1 }] }),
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
                AwardIndex = (byte)place, NeedGold = gold * PriceOfDiamond, AwardItem = [new() { ItemID = Gift(day + place).Item, ItemCount = Gift(day + place).Count }],
            })],
        }),
    };

    // Prices are for what the store sells as well, a third off.
    static HAA11_tagMCSpringSaleInfo.tagMCSpringSaleGiftbag Sale(int place) => new()
    {
        GiftID = (uint)(1 + place), BuyCountLimit = 3, MoneyType = Diamonds, MoneyNumber = 20, MoneyOriginal = 30,
        ItemInfo = [new() { ItemID = Gift(place).Item, ItemCount = Gift(place).Count, IsMainItem = 1 }],
    };

    static HAA17_tagMCFlashSaleInfo.tagMCFlashSaleGiftbag Rush(int place) => new()
    {
        GiftID = (uint)(1 + place), BuyCountLimit = 1, ServerBuyCountLimit = 20, MoneyType = Diamonds, MoneyNumber = 10, MoneyOriginal = 30,
        ItemID = Gift(place).Item, ItemCount = Gift(place).Count,
    };

    static HAA12_tagMCFlashGiftbagInfo.tagMCFlashGiftbag Parcel(int place) => new()
    {
        GiftID = (uint)(1 + place), BuyCountLimit = 1, RMB = 6, RMBOriginal = 12, OrderInfo = "",
        ItemInfo = [new() { ItemID = Gift(place).Item, ItemCount = Gift(place).Count, IsMainItem = 1 }],
    };
}
