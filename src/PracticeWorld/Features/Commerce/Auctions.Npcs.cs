namespace PracticeWorld.Features;

// NPCs in the auction house: they offer items, bid on each other's, and sometimes buy what a hero offers.
sealed partial class Auctions
{
    const int Gear = 1, Companion = 2, OnTheShelf = 8, InADay = 12, InAHundred = 100, Hears = 3;
    /// <summary>Minutes until the next NPC offer, and how many minutes an NPC takes on average before it bids.</summary>
    const int Soonest = 15, Latest = 35, Thinks = 12;
    const double HoursOnTheShelf = 10.5;

    sealed class NpcOffers
    {
        public int Brought;
        public DateTime Next;
    }

    /// <summary>NPCs are interested in only one of the hero's items a day, so that selling to them is no steady income.</summary>
    internal sealed class DailySale { public bool Sold; }

    DateTime thoughts;

    string NameOf(uint who) => who == 0 ? "" : HeroOf(who)?.Name ?? People.FirstOrDefault(one => one.ID == who).Name ?? "";

    /// <summary>Simulated persons of this server.</summary>
    PersonInfo[] People => field ??= World.Accounts.Heroes.FirstOrDefault() is { } any
        ? [.. World.Get<PlayerDirectory>().GetAll(any).Where(static one => one.IsNeighbour)] : [];

    /// <summary>The id of a random NPC, but not the given one; 0 if there is none.</summary>
    uint Somebody(uint but = 0) => People.Where(one => one.ID != but).ToArray() is { Length: > 0 } all ? all[Chance.Int(0, all.Length)].ID : 0;

    long WorthOfHis(Hero hero, Listing lot)
    {
        if (hero.SavedToday<DailySale>().Sold) return 0;
        hero.SavedToday<DailySale>().Sold = true;
        return Chance.Int(0, 2) == 0 ? lot.Next : lot.Row.GetNextBid(lot.Next, lot.Thing.Count);
    }

    /// <summary>The highest bid of NPCs for an item. They want half of all items, and pay little more than the starting price.</summary>
    static long Taste(int item, int count) => Chance.Int(0, 2) == 0 ? 0 : ServerTables<AuctionItemConfig>.Get(item)!.GetNextBid(0, count) * Chance.Int(InAHundred, 180) / InAHundred;

    /// <summary>Called once a second: adds NPC offers while a hero is online, and lets NPCs bid.</summary>
    void Live()
    {
        foreach (var hero in World.Heroes.Where(static one => Functions.IsOpen(one, FuncIds.Auction)).ToArray())
        {
            var market = hero.SavedToday<NpcOffers>();
            if (market.Brought == 0) while (market.Brought < OnTheShelf) Bring(hero, market, Chance.Float(0.2f, (float)HoursOnTheShelf));
            else if (market.Brought < InADay && Now >= market.Next) Bring(hero, market, 0);
        }
        if (Now < thoughts) return;
        thoughts = Now.AddMinutes(1);
        foreach (var lot in Lots.Where(lot => Wants(lot) && Now >= lot.Opens && Chance.Int(0, Thinks) == 0).ToArray()) Bid(lot, Somebody(but: lot.Bidder), (uint)lot.Next);
    }

    static bool Wants(Listing lot) => lot.Next <= lot.Worth;

    /// <summary>If nobody has bid when the listing ends, an NPC who wants it does, also if no hero was online meanwhile.</summary>
    void LastCall(Listing lot) { if (lot.Price == 0 && Wants(lot)) Bid(lot, Somebody(), (uint)lot.Next); }

    /// <param name="hours">For how many hours the item has been on offer already; 0 for a new offer.</param>
    void Bring(Hero hero, NpcOffers market, float hours)
    {
        market.Brought++;
        market.Next = Now.AddMinutes(Chance.Int(Soonest, Latest));
        if (Something(hero) is not { } thing) return;
        var lot = new Listing { Thing = new() { Item = thing.Item, Count = thing.Count }, Seller = Somebody(), Worth = Taste(thing.Item, thing.Count) };
        if (hours == 0) { Offer(lot); return; }
        lot.Offered = Now.AddHours(-hours);
        Lots.Add(lot);
        if (Wants(lot)) (lot.Bidder, lot.Price, lot.BidAt) = (Somebody(), (uint)lot.Next, Now.AddHours(-hours / 2));
    }

    /// <summary>
    /// Chooses an item for the hero's level that is not on offer yet: mostly equipment, sometimes a gem or materials, rarely a pet egg. Items
    /// that the hero watches are more likely.
    /// </summary>
    Gift? Something(Hero hero)
    {
        int luck = Chance.Int(0, InAHundred), kind = luck < 50 ? Gear : luck < 58 ? Companion : Gear + 2;
        var free = ServerTables<AuctionItemConfig>.All.Where(row => !Lots.Exists(lot => lot.Thing.Item == row.ItemID)
            && ServerTables<ItemConfig>.Get(row.ItemID) is { } item && Suits(hero, item)).ToArray();
        var (watched, fits) = (free.Where(row => hero.Saved<WatchedItems>().Items.Contains(row.ItemID)).ToArray(), free.Where(row => row.ItemType == kind).ToArray());
        if (watched.Length > 0 && Chance.Int(0, Hears) == 0) fits = watched;
        if (fits.Length == 0) return null;
        var found = fits[Chance.Int(0, fits.Length)];
        return new(found.ItemID, ServerTables<ItemConfig>.Get(found.ItemID)!.PackCount > 1 && found.BasePrice < 20 ? Chance.Int(1, 6) : 1);
    }

    /// <summary>True for equipment of the hero's current or previous set, and for other items that suit his level.</summary>
    static bool Suits(Hero hero, ItemConfig item) => item.EquipPlace > 0
        ? item.UseLV <= hero.Level + 5 && item.UseLV > hero.Level - 35 : item.UseLV <= hero.Level && ServerTables<AuctionItemConfig>.Get(item.ID)!.BasePrice <= hero.Level * 3;
}
