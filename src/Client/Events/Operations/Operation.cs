/// <summary>Campaigns that the server opens for some days, with records of their own that describe them.</summary>
public enum Operation
{
    MultipleExp, ConsumeRebate, FlashSale, BossReborn, GiftPackage, FairyCeremony, MultipRealmPoint, FlashRushToBuy, WishingWellInfo,
    AccumulateRecharge,
    LoginReward, FestivalRedpack, NewYearFairyCeremony, SpringFestival, OpenServiceAchievement, LuckyTreasure, MultiRecharge, CZBMGift,
    DaysAccumulateRecharge, max,
}
