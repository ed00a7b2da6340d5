namespace PracticeWorld.Features;

/// <summary>A sale with a limited stock for the whole server. Players can ask for a reminder before it starts.</summary>
sealed class FlashRushToBuy() : Campaign(Operation.FlashRushToBuy, 40)
{
    const byte All = 1;
    const int MinutesAnnounced = 60;
    /// <summary>How many of each good are sold to the whole server.</summary>
    internal const ushort Stock = 20;

    /// <summary>Sold goods of one run of the campaign.</summary>
    sealed class SoldCounts { public DateTime Run; public Dictionary<int, int> Counts = []; }
    sealed class Appointments { public DateTime Run; public HashSet<uint> Marks = []; }

    DateTime Run => CurrentRun.First ?? default;

    Dictionary<int, int> Counts
    {
        get
        {
            var sold = World.Saved<SoldCounts>();
            if (sold.Run != Run) (sold.Run, sold.Counts) = (Run, []);
            return sold.Counts;
        }
    }

    HashSet<uint> GetReminders(Hero hero)
    {
        var reminders = hero.Saved<Appointments>();
        if (reminders.Run != Run) (reminders.Run, reminders.Marks) = (Run, []);
        return reminders.Marks;
    }

    static bool IsFlashSaleGood(StoreConfig good) => good is { ShopType: (int)StoreFunc.Sales, LimitValue: (int)Operation.FlashRushToBuy };

    /// <summary>How many of this good are left for the whole server. Goods outside this sale have no such limit.</summary>
    internal int GetRemainingStock(StoreConfig good) => IsFlashSaleGood(good) ? Stock - Counts.GetValueOrDefault(good.ID) : int.MaxValue;

    internal void CountSale(StoreConfig good, int count)
    {
        if (!IsFlashSaleGood(good)) return;
        Counts[good.ID] = Counts.GetValueOrDefault(good.ID) + count;
        foreach (var hero in World.OnlineHeroes) SendSoldCounts(hero, good.ID);
    }

    void SendSoldCounts(Hero hero, params IEnumerable<int> goods) => hero.Send(new HA906_tagGCStoreServerBuyCntInfo
    {
        InfoList = [.. goods.Select(good =>
            new HA906_tagGCStoreServerBuyCntInfo.tagInfo { GoodsID = (uint)good, BuyCnt = (uint)Counts.GetValueOrDefault(good) })],
    });

    static HAA18_tagMCFlashSaleAppointmentInfo.tagMCFlashSaleAppointmentState ToStateRecord(uint mark, bool isReminderOn) =>
        new() { GoodsMark = mark, State = (byte)(isReminderOn ? 1 : 0) };

    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => new HAA17_tagMCFlashSaleInfo
    {
        StartDate = span.From, EndtDate = span.To, LimitLV = span.LimitLV, IsDayReset = 1, AdvanceMinutes = MinutesAnnounced,
        ActivityTime = span.EachSlot(static (from, to) => new HAA17_tagMCFlashSaleInfo.tagMCFlashSaleTime { StartTime = from, EndtTime = to }),
        ShopInfo = [.. span.Hours.Select((_, hour) => new HAA17_tagMCFlashSaleInfo.tagMCFlashSaleShop
        {
            TimeIndex = (byte)hour, GiftbagInfo = [.. Campaigns.GetGoods(span.Kind, hour).Select(ToRecord)],
        })],
    };

    static HAA17_tagMCFlashSaleInfo.tagMCFlashSaleGiftbag ToRecord(StoreConfig good) => new()
    {
        GiftID = (uint)good.ID, BuyCountLimit = (byte)good.PurchaseNumber[0], ServerBuyCountLimit = Stock,
        MoneyType = (byte)good.MoneyType, MoneyNumber = (uint)good.MoneyNumber, MoneyOriginal = (uint)good.MoneyOriginal,
        ItemID = (uint)good.ItemID, ItemCount = (ushort)good.ItemCnt,
    };

    public override void OnLogin(Hero hero)
    {
        SendSoldCounts(hero, Counts.Keys);
        hero.Send(new HAA18_tagMCFlashSaleAppointmentInfo { IsAll = All,
            GoodsList = [.. GetReminders(hero).Select(static mark => ToStateRecord(mark, true))] });
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    void Answer(Hero hero, CAA05_tagCMFlashSaleAppointment request)
    {
        bool isReminderOn = request.State == 1;
        // A mark consists of the day, the hour slot and the index in that slot.
        int hours = CurrentRun.Hours.Length;
        if (isReminderOn && (request.GoodsID % 100 >= 10 || request.GoodsID / 100 % 100 >= hours)) return;
        if (isReminderOn ? GetReminders(hero).Add(request.GoodsID) : GetReminders(hero).Remove(request.GoodsID))
            hero.Send(new HAA18_tagMCFlashSaleAppointmentInfo { GoodsList = [ToStateRecord(request.GoodsID, isReminderOn)] });
    }
}
