namespace PracticeWorld.Features;

/// <summary>Sells packages at a lower price at certain hours. They are ordinary goods of the shop, which counts and delivers them.</summary>
sealed class FlashSale() : Campaign(Operation.FlashSale, 40)
{
    const int MinutesAnnounced = 60;

    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => new HAA11_tagMCSpringSaleInfo
    {
        StartDate = span.From, EndtDate = span.To, LimitLV = span.LimitLV, IsDayReset = 1, AdvanceMinutes = MinutesAnnounced,
        ActivityTime = span.EachSlot(static (from, to) => new HAA11_tagMCSpringSaleInfo.tagMCSpringSaleTime { StartTime = from, EndtTime = to }),
        ShopInfo = [.. span.Hours.Select((_, hour) =>
            new HAA11_tagMCSpringSaleInfo.tagMCSpringSaleShop { GiftbagInfo = [.. Campaigns.GetGoods(span.Kind, hour).Select(ToRecord)] })],
    };

    static HAA11_tagMCSpringSaleInfo.tagMCSpringSaleGiftbag ToRecord(StoreConfig good) => new()
    {
        GiftID = (uint)good.ID, BuyCountLimit = (byte)good.PurchaseNumber[0],
        MoneyType = (byte)good.MoneyType, MoneyNumber = (uint)good.MoneyNumber, MoneyOriginal = (uint)good.MoneyOriginal,
        ItemInfo = [.. good.GetItems(0).Select(item => new HAA11_tagMCSpringSaleInfo.tagMCSpringSaleItem
        {
            ItemID = (uint)item.id, ItemCount = (ushort)item.count, IsMainItem = (byte)(item.id == good.MainItemID ? 1 : 0),
        })],
    };
}
