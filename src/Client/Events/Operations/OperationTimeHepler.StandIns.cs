/*
 * Accepts event records and subscriptions without keeping them. The add and remove accessors are
 * empty, so handlers are dropped and not called; the queries return fixed values, and the update
 * methods return without reading their record. Nothing is stored here, so these members can be
 * used in any order.
 */
namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class OperationTimeHepler : Singleton<OperationTimeHepler>
{
    /// <summary>A campaign and whether it is its days (1) or its hours (0); its time has changed.</summary>
    [StandIn("Events/Operations")] public event Action<Operation, int>? operationStartEvent { add { } remove { } }
    [StandIn("Events/Operations")] public event Action<Operation, int>? operationEndEvent { add { } remove { } }
    /// <summary>
    /// Subscribing has no effect, and neither does removing a handler that was never added, so
    /// features can do both in pairs without an error.
    /// </summary>
    [StandIn("Events/Operations")] public event Action<Operation>? operationTimeUpdateEvent { add { } remove { } }
    /// <summary>
    /// The answer is false for each operation, so a caller that asks first treats the event as not
    /// open.
    /// </summary>
    [StandIn("Events/Operations")] public bool SatisfyOpenCondition(Operation operation) => false;
    /// <summary>Seconds that are left of it.</summary>
    [StandIn("Events/Operations")] public int GetOperationSurplusTime(Operation operation) => 0;
    /// <summary>How much more experience there is now; 10000 is the usual.</summary>
    [StandIn("Events/Operations")] public int GetMultipleExp() => 0;

    /// <summary>
    /// The body is empty, as in the methods below. Nothing in the record is read, so arrays that
    /// are null cause no error here.
    /// </summary>
    [StandIn("Events/Operations")] public void UpdateConsumeRebate(HAA09_tagMCCostRebateInfo record) { }
    [StandIn("Events/Operations")] public void OpenServiceAchievement(HAA0A_tagMCWeekPartyInfo record) { }
    [StandIn("Events/Operations")] public void RefreshLoginReward(HAA0C_tagMCActLoginAwardInfo record) { }
    [StandIn("Events/Operations")] public void UpdateFlashSale(HAA11_tagMCSpringSaleInfo record) { }
    [StandIn("Events/Operations")] public void UpdateGiftPackage(HAA12_tagMCFlashGiftbagInfo record) { }
    [StandIn("Events/Operations")] public void UpdateFlashRushToBuy(HAA17_tagMCFlashSaleInfo record) { }
    [StandIn("Events/Operations")] public void UpdateWishingWellInfo(HAA19_tagMCActWishingWellInfo record) { }
    [StandIn("Events/Operations")] public void UpdateAccumulateRecharge(HAA1D_tagMCActTotalRechargeInfo record) { }
    [StandIn("Events/Operations")] public void UpdateLuckyTreasure(HAA1F_tagMCLuckyTreasureInfo record) { }
    [StandIn("Events/Operations")] public void SpringFestival(HAA20_tagMCFeastWeekPartyInfo record) { }
    [StandIn("Events/Operations")] public void UpdateMultiRechargePackage(HAA27_tagMCActRechargePrizeInfo record) { }
    [StandIn("Events/Operations")] public void UpdateCZBMRecharge(HAA31_tagMCActGrowupBuyInfo record) { }
    [StandIn("Events/Operations")] public void UpdateBossReborn(HAB04_tagMCBossRebornInfo record) { }
    /// <summary>
    /// AddExpRate is not read here, and GetMultipleExp returns 0 whatever has arrived.
    /// </summary>
    [StandIn("Events/Operations")] public void UpdateMultipleExp(HAC06_tagGCMultiExpRateInfo record) { }
    [StandIn("Events/Operations")] public void RefreshNTimesPractice(HAC0A_tagGCMultiRealmPointInfo record) { }
    [StandIn("Events/Operations")] public void OnReceivePackage(HAC11_tagGCFeastRedPacketInfo record) { }
}
