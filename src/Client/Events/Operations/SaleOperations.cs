using System.Diagnostics.CodeAnalysis;

// Events that sell goods at certain hours.

/// <summary>A sale with different goods in each of its opening hours.</summary>
public class OperationFlashSale : DatedOperation
{
    public readonly List<FlashSale> flashShops = [];

    public class FlashSale { public FlashSaleGift[] gifts = []; }
    public record struct FlashSaleGift(int id, int limitNum, int moneyType, int moneyNumber, int moneyOriginal, FlashSaleItem[] items);
    public record struct FlashSaleItem(int itemId, int itemCount, bool isMainItem);

    public void ParsePackage(HAA11_tagMCSpringSaleInfo package) => flashShops.AddRange((package.ShopInfo ?? []).Select(static shop => new FlashSale
    {
        gifts = [.. (shop.GiftbagInfo ?? []).Select(static gift => new FlashSaleGift(
            (int)gift.GiftID, gift.BuyCountLimit, gift.MoneyType, (int)gift.MoneyNumber, (int)gift.MoneyOriginal,
            [.. (gift.ItemInfo ?? []).Select(static item => new FlashSaleItem((int)item.ItemID, item.ItemCount, item.IsMainItem == 1))]))],
    }));

    /// <summary>Goods on sale now. If the sale is announced in advance, the next goods are shown between its opening hours.</summary>
    public bool TryGetFlashSale(DateTime time, [NotNullWhen(true)] out FlashSale? flashSale) =>
        (flashSale = GetForDay(flashShops, time, inAdvanceMinute > 0 ? -1 : 0)) is not null;

    public override void Reset()
    {
        base.Reset();
        flashShops.Clear();
    }
}

/// <summary>A sale of goods with a limited stock for the whole server. Its hours are announced in advance.</summary>
public class OperationFlashRushToBuy : DatedOperation
{
    public readonly List<FlashSaleShop> flashShops = [];

    public class FlashSaleShop
    {
        public int dayIndex, timeIndex;
        public FlashSaleItem[] items = [];
    }

    public class FlashSaleItem
    {
        /// <summary>shopGuid identifies the item in reminders. It consists of day, opening hours and position.</summary>
        public int shopId, shopGuid;
        public int limitNum, fullServerLimitNum;
        public int moneyType, moneyNumber, moneyOriginal;
        public int itemId, itemCount, isBind;
        /// <summary>1 if the player has asked for a reminder.</summary>
        public int isAppointment;
    }

    /// <summary>Shops whose opening hours don't exist are skipped, so that they can't disturb the others.</summary>
    public void ParsePackage(HAA17_tagMCFlashSaleInfo package) =>
        flashShops.AddRange((package.ShopInfo ?? []).Where(shop => shop.TimeIndex < times.Count).Select(static shop => new FlashSaleShop
    {
        dayIndex = shop.DayIndex, timeIndex = shop.TimeIndex,
        items = [.. (shop.GiftbagInfo ?? []).Select((good, place) => new FlashSaleItem
        {
            shopId = (int)good.GiftID, shopGuid = shop.DayIndex * 10000 + shop.TimeIndex * 100 + place,
            limitNum = good.BuyCountLimit, fullServerLimitNum = good.ServerBuyCountLimit,
            moneyType = good.MoneyType, moneyNumber = (int)good.MoneyNumber, moneyOriginal = (int)good.MoneyOriginal,
            itemId = (int)good.ItemID, itemCount = good.ItemCount, isBind = good.IsBind,
        })],
    }));

    [PublicApi] public bool TryGetFlashShop(int dayIndex, int timeIndex, [NotNullWhen(true)] out FlashSaleShop? flashSaleShop) =>
        (flashSaleShop = flashShops.Find(shop => shop.dayIndex == dayIndex && shop.timeIndex == timeIndex)) is not null;

    public bool TryGetFlashItem(int shopGuid, [NotNullWhen(true)] out FlashSaleShop? flashSaleShop, [NotNullWhen(true)] out FlashSaleItem? saleItem)
    {
        flashSaleShop = flashShops.Find(shop => Array.Exists(shop.items, good => good.shopGuid == shopGuid));
        saleItem = flashSaleShop is null ? null : Array.Find(flashSaleShop.items, good => good.shopGuid == shopGuid);
        return saleItem is not null;
    }

    /// <summary>-1 before the sale, 0 during it, 1 after it. <c>seconds</c> is the time until its start or end.</summary>
    public int GetBuyTimeState(DateTime time, int dayIndex, int timeIndex, out int seconds)
    {
        seconds = 0;
        if (timeIndex < 0 || timeIndex >= times.Count || !startDate.IsValid) return 1;
        var (day, slot) = (startDate.AddDays(dayIndex), times[timeIndex]);
        if (GetSecondsUntil(slot.GetStart(day), time) is > 0 and var before) seconds = before;
        if (seconds > 0) return -1;
        seconds = Math.Max(0, GetSecondsUntil(slot.GetEnd(day), time));
        return seconds > 0 ? 0 : 1;
    }

    /// <summary>Open from the announcement of the first sale to the end of the last one.</summary>
    public override bool SatisfyOpenCondition()
    {
        if (!base.SatisfyOpenCondition() || flashShops is not [var first, ..]) return false;
        var now = TimeUtility.ServerNow;
        return GetBuyTimeState(now, first.dayIndex, first.timeIndex, out int seconds) == -1
            ? seconds <= inAdvanceMinute * 60
            : GetBuyTimeState(now, flashShops[^1].dayIndex, flashShops[^1].timeIndex, out _) != 1;
    }

    public static string ToDisplayBuyTime(int month, int day, int startHour, int startMinute) =>
        $"{new OperationDate(0, month, day).ToDisplay(false)} {ToDisplayBuyTime(startHour, startMinute)}";
    public static string ToDisplayBuyTime(int startHour, int startMinute) => $"{startHour:D2}:{startMinute:D2}";

    public override void Reset()
    {
        base.Reset();
        flashShops.Clear();
    }
}

/// <summary>Packages that are paid with real money, different ones in each of the opening hours.</summary>
public class GiftPackageClass : DatedOperation
{
    public readonly List<Gift_Package> giftpackage1 = [];

    public class Gift_Package { public GiftPackageGift[] gifts = []; }

    /// <param name="OrderInfo">Text for the payment platform.</param>
    public record struct GiftPackageGift(int id, int limitNum, int rmb, int rmbOriginal, string OrderInfo, int OrderInfoLength,
        GiftPackageItem[] items);
    public record struct GiftPackageItem(int itemId, int itemCount, int isBind, bool isMainItem);

    public void ParsePackage(HAA12_tagMCFlashGiftbagInfo package) =>
        giftpackage1.AddRange((package.GiftbagTypeInfo ?? []).Select(static type => new Gift_Package
    {
        gifts = [.. (type.GiftbagInfo ?? []).Select(static gift => new GiftPackageGift(
            (int)gift.GiftID, gift.BuyCountLimit, (int)gift.RMB, (int)gift.RMBOriginal, gift.OrderInfo, gift.OrderInfoLen,
            [.. (gift.ItemInfo ?? [])
                .Select(static item => new GiftPackageItem((int)item.ItemID, item.ItemCount, item.IsBind, item.IsMainItem == 1))]))],
    }));

    public bool TryGetGift(DateTime time, [NotNullWhen(true)] out Gift_Package? flashSale) => (flashSale = GetForDay(giftpackage1, time)) is not null;

    public override void Reset()
    {
        base.Reset();
        giftpackage1.Clear();
    }
}
