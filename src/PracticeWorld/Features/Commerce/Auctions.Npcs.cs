using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

// NPCs in the auction house: they offer items, bid on each other's, and sometimes buy what a hero offers.
sealed partial class Auctions
{
    const int EquipmentType = 1, PetType = 2, InitialNpcOffers = 8, NpcOffersPerDay = 12, Percent = 100, WatchedItemOdds = 3;
    /// <summary>Minutes until the next NPC offer, and how many minutes an NPC takes on average before it bids.</summary>
    const int MinMinutesToOffer = 15, MaxMinutesToOffer = 35, MinutesToBid = 12;
    const double MaxInitialOfferAgeHours = 10.5;

    sealed class NpcOffers
    {
        [JsonPropertyName("Brought")] public int AddedCount;
        public DateTime Next;
    }

    /// <summary>NPCs are interested in only one of the hero's items a day, so that selling to them is no steady income.</summary>
    internal sealed class DailySale { public bool Sold; }

    DateTime nextNpcBids;

    string NameOf(uint playerId) => playerId == 0 ? "" : FindHero(playerId)?.Name
        ?? SimulatedPeople.FirstOrDefault(one => one.ID == playerId).Name ?? "";

    /// <summary>Simulated persons of this server.</summary>
    PersonInfo[] SimulatedPeople => field ??= World.Accounts.Heroes.FirstOrDefault() is { } any
        ? [.. World.Get<PlayerDirectory>().GetAll(any).Where(static one => one.IsSimulated)] : [];

    /// <summary>The id of a random NPC, but not the given one; 0 if there is none.</summary>
    uint GetRandomNpc(uint exceptId = 0) => SimulatedPeople.Where(one => one.ID != exceptId).ToArray() is { Length: > 0 } all
        ? all[Chance.Int(0, all.Length)].ID : 0;

    long RollNpcLimitForHero(Hero hero, Listing listing)
    {
        if (hero.SavedToday<DailySale>().Sold) return 0;
        hero.SavedToday<DailySale>().Sold = true;
        return Chance.Int(0, 2) == 0 ? listing.NextBid : listing.Row.GetNextBid(listing.NextBid, listing.Stack.Count);
    }

    /// <summary>The highest bid of NPCs for an item. They want half of all items, and pay little more than the starting price.</summary>
    static long GetNpcLimit(int item, int count) =>
        Chance.Int(0, 2) == 0 ? 0 : ServerTables<AuctionItemConfig>.Get(item)!.GetNextBid(0, count) * Chance.Int(Percent, 180) / Percent;

    /// <summary>Called once a second: adds NPC offers while a hero is online, and lets NPCs bid.</summary>
    void UpdateNpcs()
    {
        foreach (var hero in World.Heroes.Where(static one => Functions.IsOpen(one, FuncIds.Auction)).ToArray())
        {
            var offers = hero.SavedToday<NpcOffers>();
            if (offers.AddedCount == 0) while (offers.AddedCount < InitialNpcOffers)
                AddNpcOffer(hero, offers, Chance.Float(0.2f, (float)MaxInitialOfferAgeHours));
            else if (offers.AddedCount < NpcOffersPerDay && Now >= offers.Next) AddNpcOffer(hero, offers, 0);
        }
        if (Now < nextNpcBids) return;
        nextNpcBids = Now.AddMinutes(1);
        foreach (var listing in AllListings.Where(listing => IsWantedByNpcs(listing) && Now >= listing.Opens && Chance.Int(0, MinutesToBid) == 0)
            .ToArray())
            PlaceBid(listing, GetRandomNpc(exceptId: listing.Bidder), (uint)listing.NextBid);
    }

    static bool IsWantedByNpcs(Listing listing) => listing.NextBid <= listing.NpcLimit;

    /// <summary>If nobody has bid when the listing ends, an NPC who wants it does, also if no hero was online meanwhile.</summary>
    void BidBeforeClosing(Listing listing)
    {
        if (listing.Price == 0 && IsWantedByNpcs(listing)) PlaceBid(listing, GetRandomNpc(), (uint)listing.NextBid);
    }

    /// <param name="hours">For how many hours the item has been on offer already; 0 for a new offer.</param>
    void AddNpcOffer(Hero hero, NpcOffers offers, float hours)
    {
        offers.AddedCount++;
        offers.Next = Now.AddMinutes(Chance.Int(MinMinutesToOffer, MaxMinutesToOffer));
        if (ChooseNpcItem(hero) is not { } item) return;
        var listing = new Listing { Stack = new() { Item = item.Item, Count = item.Count }, Seller = GetRandomNpc(),
            NpcLimit = GetNpcLimit(item.Item, item.Count) };
        if (hours == 0) { AddListing(listing); return; }
        listing.Offered = Now.AddHours(-hours);
        AllListings.Add(listing);
        if (IsWantedByNpcs(listing))
            (listing.Bidder, listing.Price, listing.BidAt) = (GetRandomNpc(), (uint)listing.NextBid, Now.AddHours(-hours / 2));
    }

    /// <summary>
    /// Chooses an item for the hero's level that is not on offer yet: mostly equipment, sometimes a gem or materials, rarely a pet egg. Items
    /// that the hero watches are more likely.
    /// </summary>
    Gift? ChooseNpcItem(Hero hero)
    {
        int roll = Chance.Int(0, Percent), kind = roll < 50 ? EquipmentType : roll < 58 ? PetType : EquipmentType + 2;
        var candidates = ServerTables<AuctionItemConfig>.All.Where(row => !AllListings.Exists(listing => listing.Stack.Item == row.ItemID)
            && ServerTables<ItemConfig>.Get(row.ItemID) is { } item && SuitsLevel(hero, item)).ToArray();
        var (watched, matching) = (candidates.Where(row => hero.Saved<WatchedItems>().Items.Contains(row.ItemID)).ToArray(),
            candidates.Where(row => row.ItemType == kind).ToArray());
        if (watched.Length > 0 && Chance.Int(0, WatchedItemOdds) == 0) matching = watched;
        if (matching.Length == 0) return null;
        var row = matching[Chance.Int(0, matching.Length)];
        return new(row.ItemID, ServerTables<ItemConfig>.Get(row.ItemID)!.PackCount > 1 && row.BasePrice < 20 ? Chance.Int(1, 6) : 1);
    }

    /// <summary>True for equipment of the hero's current or previous set, and for other items that suit his level.</summary>
    static bool SuitsLevel(Hero hero, ItemConfig item) => item.EquipPlace > 0
        ? item.UseLV <= hero.Level + 5 && item.UseLV > hero.Level - 35 : item.UseLV <= hero.Level
            && ServerTables<AuctionItemConfig>.Get(item.ID)!.BasePrice <= hero.Level * 3;
}
