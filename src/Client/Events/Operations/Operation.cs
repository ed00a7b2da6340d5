/// <summary>Limited-time events. The server sends a record with the dates and content of each.</summary>
public enum Operation
{
    MultipleExp, ConsumeRebate, FlashSale, BossReborn, GiftPackage, FairyCeremony, MultipRealmPoint, FlashRushToBuy, WishingWellInfo,
    AccumulateRecharge,
    LoginReward, FestivalRedpack, NewYearFairyCeremony, SpringFestival, OpenServiceAchievement, LuckyTreasure, MultiRecharge, CZBMGift,
    DaysAccumulateRecharge, max,
}
