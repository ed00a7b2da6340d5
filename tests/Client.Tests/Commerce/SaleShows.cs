namespace Client.Tests.Commerce;

sealed class FlashSaleWinShow() : CampaignShow(Operation.FlashSale, "10:00-14:00", "18:00-22:00");

/// <summary>The sale is running now, and a second time in the evening.</summary>
sealed class FlashRushToBuyWinShow() : CampaignShow(Operation.FlashRushToBuy, "12:00-12:30", "20:00-20:30");

sealed class NPracticePointWinShow() : CampaignShow(Operation.MultipRealmPoint);
