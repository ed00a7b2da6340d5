namespace PracticeWorld.Features;

// NPCs in the auction house: they offer items, bid on each other's, and sometimes buy what a hero offers.
sealed partial class Auctions
{
    const int Gear = 1, PetType = 2, InitialNpcOffers = 8, NpcOffersPerDay = 12, Percent = 100, WatchedItemOdds = 3;
    /// <summary>Minutes until the next NPC offer, and how many minutes an NPC takes on average before it bids.</summary>
    const int MinMinutesToOffer = 15, MaxMinutesToOffer = 35, MinutesToBid = 12;
    const double MaxInitialOfferAgeHours = 10.5;

    sealed class NpcOffers
    {
        public int Brought;
        public DateTime Next;
    }

    /// <summary>NPCs are interested in only one of the hero's items a day, so that selling to them is no steady income.</summary>
    internal sealed class DailySale { public bool Sold; }

    DateTime nextNpcBids;

    string NameOf(uint who) => who == 0 ? "" : FindHero(who)?.Name ?? People.FirstOrDefault(one => one.ID == who).Name ?? "";

    /// <summary>Simulated persons of this server.</summary>
    PersonInfo[] People => field ??= World.Accounts.Heroes.FirstOrDefault() is { } any
        ? [.. World.Get<PlayerDirectory>().GetAll(any).Where(static one => one.IsSimulated)] : [];

    /// <summary>The id of a random NPC, but not the given one; 0 if there is none.</summary>
    uint GetRandomNpc(uint but = 0) => People.Where(one => one.ID != but).ToArray() is { Length: > 0 } all ? all[Chance.Int(0, all.Length)].ID : 0;

    long RollNpcLimitForHero(Hero hero, Listing lot)
    {
        if (hero.SavedToday<DailySale>().Sold) return 0;
        hero.SavedToday<DailySale>().Sold = true;
        return Chance.Int(0, 2) == 0 ? lot.NextBid : lot.Row.GetNextBid(lot.NextBid, lot.Thing.Count);
    }

    /// <summary>The highest bid of NPCs for an item. They want half of all items, and pay little more than the starting price.</summary>
    static long GetNpcLimit(int item, int count) =>
        Chance.Int(0, 2) == 0 ? 0 : ServerTables<AuctionItemConfig>.Get(item)!.GetNextBid(0, count) * Chance.Int(Percent, 180) / Percent;

    /// <summary>Called once a second: adds NPC offers while a hero is online, and lets NPCs bid.</summary>
    void UpdateNpcs()
    {
        foreach (var hero in World.Heroes.Where(static one => Functions.IsOpen(one, FuncIds.Auction)).ToArray())
        {
            var market = hero.SavedToday<NpcOffers>();
            if (market.Brought == 0) while (market.Brought < InitialNpcOffers)
                AddNpcOffer(hero, market, Chance.Float(0.2f, (float)MaxInitialOfferAgeHours));
            else if (market.Brought < NpcOffersPerDay && Now >= market.Next) AddNpcOffer(hero, market, 0);
        }
        if (Now < nextNpcBids) return;
        nextNpcBids = Now.AddMinutes(1);
        foreach (var lot in Lots.Where(lot => IsWantedByNpcs(lot) && Now >= lot.Opens && Chance.Int(0, MinutesToBid) == 0).ToArray())
            PlaceBid(lot, GetRandomNpc(but: lot.Bidder), (uint)lot.NextBid);
    }

    static bool IsWantedByNpcs(Listing lot) => lot.NextBid <= lot.NpcLimit;

    /// <summary>If nobody has bid when the listing ends, an NPC who wants it does, also if no hero was online meanwhile.</summary>
    void BidBeforeClosing(Listing lot) { if (lot.Price == 0 && IsWantedByNpcs(lot)) PlaceBid(lot, GetRandomNpc(), (uint)lot.NextBid); }

    /// <param name="hours">For how many hours the item has been on offer already; 0 for a new offer.</param>
    void AddNpcOffer(Hero hero, NpcOffers market, float hours)
    {
        market.Brought++;
        market.Next = Now.AddMinutes(Chance.Int(MinMinutesToOffer, MaxMinutesToOffer));
        if (ChooseNpcItem(hero) is not { } thing) return;
        var lot = new Listing { Thing = new() { Item = thing.Item, Count = thing.Count }, Seller = GetRandomNpc(),
            NpcLimit = GetNpcLimit(thing.Item, thing.Count) };
        if (hours == 0) { AddListing(lot); return; }
        lot.Offered = Now.AddHours(-hours);
        Lots.Add(lot);
        if (IsWantedByNpcs(lot)) (lot.Bidder, lot.Price, lot.BidAt) = (GetRandomNpc(), (uint)lot.NextBid, Now.AddHours(-hours / 2));
    }

    /// <summary>
    /// Chooses an item for the hero's level that is not on offer yet: mostly equipment, sometimes a gem or materials, rarely a pet egg. Items
    /// that the hero watches are more likely.
    /// </summary>
    Gift? ChooseNpcItem(Hero hero)
    {
        int luck = Chance.Int(0, Percent), kind = luck < 50 ? Gear : luck < 58 ? PetType : Gear + 2;
        var free = ServerTables<AuctionItemConfig>.All.Where(row => !Lots.Exists(lot => lot.Thing.Item == row.ItemID)
            && ServerTables<ItemConfig>.Get(row.ItemID) is { } item && SuitsLevel(hero, item)).ToArray();
        var (watched, fits) = (free.Where(row => hero.Saved<WatchedItems>().Items.Contains(row.ItemID)).ToArray(),
            free.Where(row => row.ItemType == kind).ToArray());
        if (watched.Length > 0 && Chance.Int(0, WatchedItemOdds) == 0) fits = watched;
        if (fits.Length == 0) return null;
        var found = fits[Chance.Int(0, fits.Length)];
        return new(found.ItemID, ServerTables<ItemConfig>.Get(found.ItemID)!.PackCount > 1 && found.BasePrice < 20 ? Chance.Int(1, 6) : 1);
    }

    /// <summary>True for equipment of the hero's current or previous set, and for other items that suit his level.</summary>
    static bool SuitsLevel(Hero hero, ItemConfig item) => item.EquipPlace > 0
        ? item.UseLV <= hero.Level + 5 && item.UseLV > hero.Level - 35 : item.UseLV <= hero.Level
            && ServerTables<AuctionItemConfig>.Get(item.ID)!.BasePrice <= hero.Level * 3;
}
