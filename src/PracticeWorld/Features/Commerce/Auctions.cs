using System.Text.Json.Serialization;
using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// The auction house. Heroes, guilds and NPCs offer items. The winner gets the item by mail. A bid is paid at once and refunded when somebody
/// bids more, so nobody can bid more than he has.
/// </summary>
sealed partial class Auctions : Feature
{
    const int MaxListingsPerHero = 20, PaymentItemId = 2102;
    const double UpdateSeconds = 1;

    /// <summary>How a listing ended, in the numbers of the client's history page.</summary>
    enum Result : byte { Unsold, Sold, TakenBack, Won, Outbid, BoughtByAuctionHouse, OpenedToAll }
    /// <summary>The part of a hero's history in which an entry is shown.</summary>
    enum HistoryPage : byte { Bids, Offers, Guild }

    internal sealed class Listing
    {
        public string Guid = System.Guid.NewGuid().ToString("N");
        [JsonPropertyName("Thing")] public ItemStack Stack = new();
        public DateTime Offered;
        public DateTime? BidAt;
        /// <summary>Whether the whole server or only a guild can bid; see <see cref="AuctionItemConfig"/>.</summary>
        [JsonPropertyName("To")] public int SaleType;
        /// <summary>Current bid and id of the bidder. Both are 0 while nobody has bid.</summary>
        public uint Price, Bidder;
        /// <summary>0 if a guild has won the item.</summary>
        public uint Seller;
        public uint Guild;
        /// <summary>Guild members who took part in the fight and share the price.</summary>
        public List<uint> Sharers = [];
        /// <summary>Heroes who have bid. They are informed about later bids.</summary>
        public HashSet<uint> Bidders = [];
        /// <summary>The highest price that NPCs would pay; 0 if none wants the item.</summary>
        [JsonPropertyName("Worth")] public long NpcLimit;

        internal AuctionItemConfig Row => ServerTables<AuctionItemConfig>.Get(Stack.Item)!;
        internal DateTime Opens => Row.GetBiddingStart(Offered);
        internal DateTime Ends => Row.GetEnd(Offered, SaleType, BidAt ?? DateTime.MinValue, ExtensionAfterBid);
        internal long NextBid => Row.GetNextBid(Price, Stack.Count);
        internal long BuyoutPrice => Row.GetBuyoutPrice(Stack.Count);
    }

    sealed class Listings { [JsonPropertyName("Lots")] public List<Listing> All = []; }

    internal sealed class Transaction
    {
        public string Guid = "", Data = "", Other = "";
        public byte Result;
        [JsonPropertyName("Book")] public byte Page;
        public DateTime At;
        public uint Price, Guild;
        public int Item, Count;
    }

    sealed class TransactionHistory { public List<Transaction> Deals = []; }

    double nextUpdate;

    static DateTime Now => Clocks.Now;
    static int GetTax(int column) => ServerTables.Number("AuctionTaxrate", column);
    static int ExtensionAfterBid => ServerTables.Number("AuctionHouse", 4);
    internal List<Listing> AllListings => World.Saved<Listings>().All;
    Hero? FindHero(uint id) => World.Accounts.Heroes.FirstOrDefault(one => one.ID == id);
    static string NameOf(Listing listing) => listing.Stack.Row.ItemName;

    /// <summary>True if the hero can see the listing and bid on it.</summary>
    bool CanSee(Hero hero, Listing listing) => listing.SaleType == AuctionItemConfig.ServerSale
        || World.Get<Guilds>().GetGuild(hero)?.Id == listing.Guild;

    /// <summary>
    /// Creates a found item. Equipment can be auctioned until the hero wears it, but only if it was found after he unlocked the auction house.
    /// </summary>
    internal static ItemStack CreateFoundItem(Hero hero, int item) =>
        new() { Item = item, CanBeAuctioned = Functions.IsOpen(hero, FuncIds.Auction)
        && ServerTables<AuctionItemConfig>.Get(item) is { ItemType: EquipmentType } };

    public override void OnUpdate(double seconds)
    {
        if (Clocks.ExactReal < nextUpdate) return;
        nextUpdate = Clocks.ExactReal + UpdateSeconds;
        foreach (var listing in AllListings.Where(static one => one.Ends <= Now).ToArray()) Close(listing);
        UpdateNpcs();
    }

    void Answer(Hero hero, CB513_tagCMSellAuctionItem request)
    {
        if (!Functions.IsOpen(hero, FuncIds.Auction) || !Packs.GetPack(hero, PackType.Item).TryGetValue(request.ItemIndex, out var stack)) return;
        int count = request.SellCount;
        if (!stack.CanBeAuctioned || ServerTables<AuctionItemConfig>.Get(stack.Item) is null || count == 0 || count > stack.Count)
        {
            Notices.Send(hero, "LotAuctionLimit");
            return;
        }
        if (AllListings.Count(listing => listing.Seller == hero.ID) >= MaxListingsPerHero) { Notices.Send(hero, "Auction_Enough"); return; }
        var listing = new Listing { Stack = new() { Item = stack.Item, Count = count, Data = stack.Data, CanBeAuctioned = true }, Seller = hero.ID };
        if (count == stack.Count) listing.Stack.Guid = stack.Guid;
        listing.NpcLimit = RollNpcLimitForHero(hero, listing);
        Packs.TakeFromSlot(hero, PackType.Item, request.ItemIndex, count);
        AddListing(listing);
    }

    void AddListing(Listing listing)
    {
        listing.Offered = Now;
        AllListings.Add(listing);
        if (FindHero(listing.Seller) is { } seller) seller.Send(new HB502_tagGCPlayerAuctionItemInfo { AuctionItemList = [ToRecord(listing)] });
        foreach (var hero in World.OnlineHeroes)
        {
            if (listing.Guild != 0 && CanSee(hero, listing)) SendGuildListings(hero, [listing]);
            if (hero.ID != listing.Seller && CanSee(hero, listing) && hero.Saved<WatchedItems>().Items.Contains(listing.Stack.Item))
                hero.Send(new HB504_tagGCAddAuctionItemInfo { AddAuctionItemList = [new() { ItemGUID = listing.Guid,
                    ItemID = (uint)listing.Stack.Item }] });
        }
    }

    /// <summary>
    /// Offers the loot of a group fight. Members of the guild can bid first, and the price is shared among those who took part. A hero without a
    /// guild sells it himself.
    /// </summary>
    internal void OfferLoot(uint guild, uint hero, uint[] sharers, IEnumerable<Gift> items)
    {
        foreach (var item in items.Where(static one => ServerTables<AuctionItemConfig>.Get(one.Item) is not null))
        {
            var listing = new Listing { Stack = new() { Item = item.Item, Count = item.Count }, NpcLimit = GetNpcLimit(item.Item, item.Count) };
            if (guild == 0) listing.Seller = hero;
            else (listing.Guild, listing.SaleType, listing.Sharers) = (guild, AuctionItemConfig.GuildSale, [.. sharers]);
            AddListing(listing);
        }
    }

    void Answer(Hero hero, CB514_tagCMBiddingAuctionItem request)
    {
        if (Find(request.ItemGUID) is not { } listing || !CanSee(hero, listing) || listing.Ends <= Now)
        {
            Notices.Send(hero, "Auction_Gone");
            return;
        }
        bool isBuyout = listing.BuyoutPrice > 0 && request.BiddingPrice >= listing.BuyoutPrice;
        long price = isBuyout ? listing.BuyoutPrice : listing.NextBid;
        if (GetBidError(hero, listing, isBuyout, request.BiddingPrice < price) is { } reason) Notices.Send(hero, reason);
        else if (World.Get<Wallet>().Pay(hero, Money.BoundDiamonds, price))
        {
            listing.Bidders.Add(hero.ID);
            PlaceBid(listing, hero.ID, (uint)price);
            if (isBuyout) Sell(listing);
        }
    }

    static string? GetBidError(Hero hero, Listing listing, bool isBuyout, bool isTooLow) =>
        listing.Seller == hero.ID ? "Auction_OwnThing" : Now < listing.Opens ? "Auction_Early" : !isBuyout && listing.Bidder == hero.ID
        ? "Auction_Leading"
        : isTooLow ? "Auction_Quicker" : null;

    /// <summary>Records a bid that has been paid already.</summary>
    void PlaceBid(Listing listing, uint bidderId, uint price)
    {
        RefundBidder(listing, bidderId);
        (listing.Bidder, listing.Price, listing.BidAt) = (bidderId, price, Now);
        foreach (var hero in World.OnlineHeroes.Where(one => CanSee(one, listing) || listing.Bidders.Contains(one.ID) || listing.Seller == one.ID))
            hero.Send(ToUpdateRecord(listing));
        if (FindHero(bidderId) is { } bidder) SendBids(bidder, [listing]);
    }

    /// <summary>Refunds the previous bidder and informs him.</summary>
    void RefundBidder(Listing listing, uint newBidder)
    {
        if (FindHero(listing.Bidder) is not { } previousBidder) return;
        if (listing.Bidder == newBidder) { World.Get<Wallet>().Add(previousBidder, Money.BoundDiamonds, listing.Price); return; }
        World.Get<Mail>().Send(previousBidder, "Auction_Bid", [new(PaymentItemId, (int)listing.Price)], NameOf(listing), $"{listing.Price}");
        AddToHistory(previousBidder, listing, HistoryPage.Bids, Result.Outbid);
        Notices.Send(previousBidder, "Auction_More", NameOf(listing), listing.Guid);
    }

    void Answer(Hero hero, CB515_tagCMUnsellAuctionItem request)
    {
        if (Find(request.ItemGUID) is not { } listing || listing.Seller != hero.ID) { Notices.Send(hero, "Auction_Gone"); return; }
        if (listing.Price > 0) { Notices.Send(hero, "Auction_TooLate"); return; }
        Remove(listing);
        // The NPCs have bought nothing, so they can still buy another item today. A boss's loot, which can't be offered again, doesn't count.
        if (listing.Stack.CanBeAuctioned && listing.NpcLimit > 0 && listing.Offered.Date == Now.Date) hero.SavedToday<DailySale>().Sold = false;
        AddToHistory(hero, listing, HistoryPage.Offers, Result.TakenBack);
        if (!World.Get<Packs>().TryAdd(hero, listing.Stack.Item, listing.Stack.Count, template: listing.Stack))
            World.Get<Mail>().SendItem(hero, "Auction_Back", listing.Stack, NameOf(listing));
    }

    /// <summary>Ends a listing whose time is over.</summary>
    void Close(Listing listing)
    {
        BidBeforeClosing(listing);
        if (listing.Price > 0) { Sell(listing); return; }
        if (listing.SaleType == AuctionItemConfig.GuildSale) { OpenToAll(listing); return; }
        if (listing.Guild != 0)
        {
            // If nobody bids on a guild's item, the auction house pays the starting price.
            listing.Price = (uint)listing.NextBid;
            PayGuild(listing, Result.BoughtByAuctionHouse);
        }
        else if (FindHero(listing.Seller) is { } seller)
        {
            AddToHistory(seller, listing, HistoryPage.Offers, Result.Unsold);
            World.Get<Mail>().SendItem(seller, "Auction_Back", listing.Stack, NameOf(listing));
        }
        Remove(listing);
    }

    void OpenToAll(Listing listing)
    {
        (listing.SaleType, listing.Offered) = (AuctionItemConfig.ServerSale, Now);
        foreach (var sharer in listing.Sharers.Select(FindHero).OfType<Hero>()) AddToHistory(sharer, listing, HistoryPage.Guild, Result.OpenedToAll);
        foreach (var hero in World.OnlineHeroes) hero.Send(ToUpdateRecord(listing));
    }

    void Sell(Listing listing)
    {
        Remove(listing);
        if (FindHero(listing.Bidder) is { } winner)
        {
            AddToHistory(winner, listing, HistoryPage.Bids, Result.Won);
            // The buyer can't auction the item again.
            World.Get<Mail>().SendItem(winner, "Auction_Won",
                new ItemStack { Item = listing.Stack.Item, Count = listing.Stack.Count, Data = listing.Stack.Data }, NameOf(listing));
            Notices.Send(winner, "Auction_Yours", NameOf(listing));
            World.ReportActivity(winner, HeroActivity.BoughtSomething);
        }
        if (listing.Guild != 0) PayGuild(listing, Result.Sold);
        else if (FindHero(listing.Seller) is { } seller)
        {
            AddToHistory(seller, listing, HistoryPage.Offers, Result.Sold);
            PayOut(seller, listing, "Auction_Sold", AuctionItemConfig.GetIncome(listing.Price, GetTax(1)));
        }
    }

    void PayGuild(Listing listing, Result result)
    {
        long share = AuctionItemConfig.GetShare(listing.Price, GetTax(2), GetTax(3), listing.Sharers.Count);
        foreach (var sharer in listing.Sharers.Select(FindHero).OfType<Hero>())
        {
            AddToHistory(sharer, listing, HistoryPage.Guild, result);
            PayOut(sharer, listing, "Auction_Share", share);
        }
    }

    void PayOut(Hero hero, Listing listing, string template, long income) =>
        World.Get<Mail>().Send(hero, template, [new(PaymentItemId, (int)Math.Min(income, int.MaxValue))], NameOf(listing), $"{income}");

    void Remove(Listing listing)
    {
        AllListings.Remove(listing);
        foreach (var hero in World.OnlineHeroes)
            hero.Send(new HB509_tagGCClearAuctionItemInfo { ClearAuctionItemList = [new() { ItemGUID = listing.Guid }] });
    }

    void AddToHistory(Hero hero, Listing listing, HistoryPage page, Result result)
    {
        var transaction = new Transaction
        {
            Guid = listing.Guid, Data = listing.Stack.Data, Other = NameOf(listing.Bidder), Page = (byte)page, Result = (byte)result, At = Now,
                Price = listing.Price,
            Guild = listing.Guild,
            Item = listing.Stack.Item, Count = listing.Stack.Count,
        };
        var transactions = hero.Saved<TransactionHistory>().Deals;
        transactions.Add(transaction);
        if (transactions.Count(one => one.Page == transaction.Page) > ServerTables.Number("AuctionHouse", 3))
            transactions.Remove(transactions.Find(one => one.Page == transaction.Page)!);
        SendHistory(hero, [transaction]);
    }

    /// <summary>
    /// True while the hero has the highest bid on a guild listing. He can't leave the guild then, because he could no longer receive the item.
    /// </summary>
    internal bool LeadsGuildAuction(uint hero) =>
        AllListings.Exists(listing => listing.SaleType == AuctionItemConfig.GuildSale && listing.Bidder == hero);
}
