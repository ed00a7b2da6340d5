namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class OperationTimeHepler : Singleton<OperationTimeHepler>
{
    /// <summary>A campaign and whether it is its days (1) or its hours (0); its time has changed.</summary>
    [StandIn("operations")] public event Action<Operation, int>? operationStartEvent { add { } remove { } }
    [StandIn("operations")] public event Action<Operation, int>? operationEndEvent { add { } remove { } }
    [StandIn("operations")] public event Action<Operation>? operationTimeUpdateEvent { add { } remove { } }
    [StandIn("operations")] public bool SatisfyOpenCondition(Operation operation) => false;
    /// <summary>Seconds that are left of it.</summary>
    [StandIn("operations")] public int GetOperationSurplusTime(Operation operation) => 0;
    /// <summary>How much more experience there is now; 10000 is the usual.</summary>
    [StandIn("operations")] public int GetMultipleExp() => 0;

    [StandIn("operations")] public void UpdateConsumeRebate(HAA09_tagMCCostRebateInfo record) { }
    [StandIn("operations")] public void OpenServiceAchievement(HAA0A_tagMCWeekPartyInfo record) { }
    [StandIn("operations")] public void RefreshLoginReward(HAA0C_tagMCActLoginAwardInfo record) { }
    [StandIn("operations")] public void UpdateFlashSale(HAA11_tagMCSpringSaleInfo record) { }
    [StandIn("operations")] public void UpdateGiftPackage(HAA12_tagMCFlashGiftbagInfo record) { }
    [StandIn("operations")] public void UpdateFlashRushToBuy(HAA17_tagMCFlashSaleInfo record) { }
    [StandIn("operations")] public void UpdateWishingWellInfo(HAA19_tagMCActWishingWellInfo record) { }
    [StandIn("operations")] public void UpdateAccumulateRecharge(HAA1D_tagMCActTotalRechargeInfo record) { }
    [StandIn("operations")] public void UpdateLuckyTreasure(HAA1F_tagMCLuckyTreasureInfo record) { }
    [StandIn("operations")] public void SpringFestival(HAA20_tagMCFeastWeekPartyInfo record) { }
    [StandIn("operations")] public void UpdateMultiRechargePackage(HAA27_tagMCActRechargePrizeInfo record) { }
    [StandIn("operations")] public void UpdateCZBMRecharge(HAA31_tagMCActGrowupBuyInfo record) { }
    [StandIn("operations")] public void UpdateBossReborn(HAB04_tagMCBossRebornInfo record) { }
    [StandIn("operations")] public void UpdateMultipleExp(HAC06_tagGCMultiExpRateInfo record) { }
    [StandIn("operations")] public void RefreshNTimesPractice(HAC0A_tagGCMultiRealmPointInfo record) { }
    [StandIn("operations")] public void OnReceivePackage(HAC11_tagGCFeastRedPacketInfo record) { }
}
