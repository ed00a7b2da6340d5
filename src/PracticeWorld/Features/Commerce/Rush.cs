namespace PracticeWorld.Features;

/// <summary>First come, first served: how much of each good the whole world has left, and who wants to be called.</summary>
sealed class Rush : Feature
{
    const byte All = 1;

    /// <summary>Sold in one run of the campaign.</summary>
    sealed class Sold { public DateTime Run; public Dictionary<int, int> Counts = []; }
    sealed class Booked { public DateTime Run; public HashSet<uint> Marks = []; }

    DateTime Run => World.Get<Campaigns>().Of(Operation.FlashRushToBuy).First ?? default;

    Dictionary<int, int> Counts
    {
        get
        {
            var sold = World.Keep<Sold>();
            if (sold.Run != Run) (sold.Run, sold.Counts) = (Run, []);
            return sold.Counts;
        }
    }

    HashSet<uint> Of(Hero hero)
    {
        var booked = hero.Keep<Booked>();
        if (booked.Run != Run) (booked.Run, booked.Marks) = (Run, []);
        return booked.Marks;
    }

    static bool IsRushed(StoreConfig good) => good is { ShopType: (int)StoreFunc.Sales, LimitValue: (int)Operation.FlashRushToBuy };

    /// <summary>What is left of a good for everybody together.</summary>
    internal int Left(StoreConfig good) => IsRushed(good) ? Campaigns.Stock - Counts.GetValueOrDefault(good.ID) : int.MaxValue;

    internal void Sell(StoreConfig good, int count)
    {
        if (!IsRushed(good)) return;
        Counts[good.ID] = Counts.GetValueOrDefault(good.ID) + count;
        foreach (var hero in World.Present) Tell(hero, good.ID);
    }

    void Tell(Hero hero, params IEnumerable<int> goods) => hero.Send(new HA906_tagGCStoreServerBuyCntInfo
    {
        InfoList = [.. goods.Select(good =>
            new HA906_tagGCStoreServerBuyCntInfo.tagInfo { GoodsID = (uint)good, BuyCnt = (uint)Counts.GetValueOrDefault(good) })],
    });

    static HAA18_tagMCFlashSaleAppointmentInfo.tagMCFlashSaleAppointmentState State(uint mark, bool booked) =>
        new() { GoodsMark = mark, State = (byte)(booked ? 1 : 0) };

    public override void AtLogin(Hero hero)
    {
        Tell(hero, Counts.Keys);
        hero.Send(new HAA18_tagMCFlashSaleAppointmentInfo { IsAll = All, GoodsList = [.. Of(hero).Select(static mark => State(mark, true))] });
    }

    public override void Dawns(Hero hero) => AtLogin(hero);

    void Answer(Hero hero, CAA05_tagCMFlashSaleAppointment wish)
    {
        bool books = wish.State == 1;
        // Marks name a day, an hour and a place there.
        int hours = World.Get<Campaigns>().Of(Operation.FlashRushToBuy).Hours.Length;
        if (books && (wish.GoodsID % 100 >= 10 || wish.GoodsID / 100 % 100 >= hours)) return;
        if (books ? Of(hero).Add(wish.GoodsID) : Of(hero).Remove(wish.GoodsID))
            hero.Send(new HAA18_tagMCFlashSaleAppointmentInfo { GoodsList = [State(wish.GoodsID, books)] });
    }
}
