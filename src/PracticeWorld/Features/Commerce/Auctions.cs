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
        public ItemStack Thing = new();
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

        internal AuctionItemConfig Row => ServerTables<AuctionItemConfig>.Get(Thing.Item)!;
        internal DateTime Opens => Row.GetBiddingStart(Offered);
        internal DateTime Ends => Row.GetEnd(Offered, SaleType, BidAt ?? DateTime.MinValue, ExtensionAfterBid);
        internal long NextBid => Row.GetNextBid(Price, Thing.Count);
        internal long BuyoutPrice => Row.GetBuyoutPrice(Thing.Count);
    }

    sealed class Listings { public List<Listing> Lots = []; }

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

    static DateTime Now => Clocks.Device;
    static int GetTax(int column) => ServerTables.Number("AuctionTaxrate", column);
    static int ExtensionAfterBid => ServerTables.Number("AuctionHouse", 4);
    internal List<Listing> Lots => World.Saved<Listings>().Lots;
    Hero? FindHero(uint id) => World.Accounts.Heroes.FirstOrDefault(one => one.ID == id);
    static string NameOf(Listing lot) => lot.Thing.Row.ItemName;

    /// <summary>True if the hero can see the listing and bid on it.</summary>
    bool CanSee(Hero hero, Listing lot) => lot.SaleType == AuctionItemConfig.ServerSale || World.Get<Guilds>().GetGuild(hero)?.Id == lot.Guild;

    /// <summary>
    /// Creates a found item. Equipment can be auctioned until the hero wears it, but only if it was found after he unlocked the auction house.
    /// </summary>
    internal static ItemStack CreateFoundItem(Hero hero, int item) =>
        new() { Item = item, Auctioned = Functions.IsOpen(hero, FuncIds.Auction) && ServerTables<AuctionItemConfig>.Get(item) is { ItemType: Gear } };

    public override void OnUpdate(double seconds)
    {
        if (Clocks.ExactReal < nextUpdate) return;
        nextUpdate = Clocks.ExactReal + UpdateSeconds;
        foreach (var lot in Lots.Where(static one => one.Ends <= Now).ToArray()) Close(lot);
        UpdateNpcs();
    }

    void Answer(Hero hero, CB513_tagCMSellAuctionItem request)
    {
        if (!Functions.IsOpen(hero, FuncIds.Auction) || !Packs.GetPack(hero, PackType.Item).TryGetValue(request.ItemIndex, out var stack)) return;
        int count = request.SellCount;
        if (!stack.Auctioned || ServerTables<AuctionItemConfig>.Get(stack.Item) is null || count == 0 || count > stack.Count) { Notices.Send(hero, "LotAuctionLimit"); return; }
        if (Lots.Count(lot => lot.Seller == hero.ID) >= MaxListingsPerHero) { Notices.Send(hero, "Auction_Enough"); return; }
        var lot = new Listing { Thing = new() { Item = stack.Item, Count = count, Data = stack.Data, Auctioned = true }, Seller = hero.ID };
        if (count == stack.Count) lot.Thing.Guid = stack.Guid;
        lot.NpcLimit = RollNpcLimitForHero(hero, lot);
        Packs.TakeFromPlace(hero, PackType.Item, request.ItemIndex, count);
        AddListing(lot);
    }

    void AddListing(Listing lot)
    {
        lot.Offered = Now;
        Lots.Add(lot);
        if (FindHero(lot.Seller) is { } seller) seller.Send(new HB502_tagGCPlayerAuctionItemInfo { AuctionItemList = [ToRecord(lot)] });
        foreach (var hero in World.OnlineHeroes)
        {
            if (lot.Guild != 0 && CanSee(hero, lot)) SendGuildListings(hero, [lot]);
            if (hero.ID != lot.Seller && CanSee(hero, lot) && hero.Saved<WatchedItems>().Items.Contains(lot.Thing.Item))
                hero.Send(new HB504_tagGCAddAuctionItemInfo { AddAuctionItemList = [new() { ItemGUID = lot.Guid, ItemID = (uint)lot.Thing.Item }] });
        }
    }

    /// <summary>
    /// Offers the loot of a group fight. Members of the guild can bid first, and the price is shared among those who took part. A hero without a
    /// guild sells it himself.
    /// </summary>
    internal void OfferLoot(uint guild, uint hero, uint[] sharers, IEnumerable<Gift> things)
    {
        foreach (var thing in things.Where(static one => ServerTables<AuctionItemConfig>.Get(one.Item) is not null))
        {
            var lot = new Listing { Thing = new() { Item = thing.Item, Count = thing.Count }, NpcLimit = GetNpcLimit(thing.Item, thing.Count) };
            if (guild == 0) lot.Seller = hero;
            else (lot.Guild, lot.SaleType, lot.Sharers) = (guild, AuctionItemConfig.GuildSale, [.. sharers]);
            AddListing(lot);
        }
    }

    void Answer(Hero hero, CB514_tagCMBiddingAuctionItem request)
    {
        if (Find(request.ItemGUID) is not { } lot || !CanSee(hero, lot) || lot.Ends <= Now) { Notices.Send(hero, "Auction_Gone"); return; }
        bool atOnce = lot.BuyoutPrice > 0 && request.BiddingPrice >= lot.BuyoutPrice;
        long price = atOnce ? lot.BuyoutPrice : lot.NextBid;
        if (GetBidError(hero, lot, atOnce, request.BiddingPrice < price) is { } reason) Notices.Send(hero, reason);
        else if (price > uint.MaxValue || !World.Get<Wallet>().Pay(hero, Money.BoundDiamonds, (uint)price)) Notices.Send(hero, "GoldPaperErr");
        else
        {
            lot.Bidders.Add(hero.ID);
            PlaceBid(lot, hero.ID, (uint)price);
            if (atOnce) Sell(lot);
        }
    }

    static string? GetBidError(Hero hero, Listing lot, bool atOnce, bool tooLittle) =>
        lot.Seller == hero.ID ? "Auction_OwnThing" : Now < lot.Opens ? "Auction_Early" : !atOnce && lot.Bidder == hero.ID ? "Auction_Leading"
        : tooLittle ? "Auction_Quicker" : null;

    /// <summary>Records a bid that has been paid already.</summary>
    void PlaceBid(Listing lot, uint who, uint price)
    {
        RefundBidder(lot, who);
        (lot.Bidder, lot.Price, lot.BidAt) = (who, price, Now);
        foreach (var hero in World.OnlineHeroes.Where(one => CanSee(one, lot) || lot.Bidders.Contains(one.ID) || lot.Seller == one.ID))
            hero.Send(ToUpdateRecord(lot));
        if (FindHero(who) is { } bidder) SendBids(bidder, [lot]);
    }

    /// <summary>Refunds the previous bidder and informs him.</summary>
    void RefundBidder(Listing lot, uint better)
    {
        if (FindHero(lot.Bidder) is not { } before) return;
        if (lot.Bidder == better) { World.Get<Wallet>().Add(before, Money.BoundDiamonds, lot.Price); return; }
        World.Get<Mail>().Send(before, "Auction_Bid", [new(PaymentItemId, (int)lot.Price)], NameOf(lot));
        AddToHistory(before, lot, HistoryPage.Bids, Result.Outbid);
        Notices.Send(before, "Auction_More", NameOf(lot), lot.Guid);
    }

    void Answer(Hero hero, CB515_tagCMUnsellAuctionItem request)
    {
        if (Find(request.ItemGUID) is not { } lot || lot.Seller != hero.ID) { Notices.Send(hero, "Auction_Gone"); return; }
        if (lot.Price > 0) { Notices.Send(hero, "Auction_TooLate"); return; }
        Remove(lot);
        AddToHistory(hero, lot, HistoryPage.Offers, Result.TakenBack);
        if (!World.Get<Packs>().TryAdd(hero, lot.Thing.Item, lot.Thing.Count, like: lot.Thing))
            World.Get<Mail>().SendItem(hero, "Auction_Back", lot.Thing, NameOf(lot));
    }

    /// <summary>Ends a listing whose time is over.</summary>
    void Close(Listing lot)
    {
        BidBeforeClosing(lot);
        if (lot.Price > 0) { Sell(lot); return; }
        if (lot.SaleType == AuctionItemConfig.GuildSale) { OpenToAll(lot); return; }
        if (lot.Guild != 0)
        {
            // If nobody bids on a guild's item, the auction house pays the starting price.
            lot.Price = (uint)lot.NextBid;
            PayGuild(lot, Result.BoughtByAuctionHouse);
        }
        else if (FindHero(lot.Seller) is { } seller)
        {
            AddToHistory(seller, lot, HistoryPage.Offers, Result.Unsold);
            World.Get<Mail>().SendItem(seller, "Auction_Back", lot.Thing, NameOf(lot));
        }
        Remove(lot);
    }

    void OpenToAll(Listing lot)
    {
        (lot.SaleType, lot.Offered) = (AuctionItemConfig.ServerSale, Now);
        foreach (var sharer in lot.Sharers.Select(FindHero).OfType<Hero>()) AddToHistory(sharer, lot, HistoryPage.Guild, Result.OpenedToAll);
        foreach (var hero in World.OnlineHeroes) hero.Send(ToUpdateRecord(lot));
    }

    void Sell(Listing lot)
    {
        Remove(lot);
        if (FindHero(lot.Bidder) is { } winner)
        {
            AddToHistory(winner, lot, HistoryPage.Bids, Result.Won);
            // The buyer can't auction the item again.
            World.Get<Mail>().SendItem(winner, "Auction_Won",
                new ItemStack { Item = lot.Thing.Item, Count = lot.Thing.Count, Data = lot.Thing.Data }, NameOf(lot));
            World.ReportActivity(winner, HeroActivity.BoughtSomething);
        }
        if (lot.Guild != 0) PayGuild(lot, Result.Sold);
        else if (FindHero(lot.Seller) is { } seller)
        {
            AddToHistory(seller, lot, HistoryPage.Offers, Result.Sold);
            PayOut(seller, lot, "Auction_Sold", AuctionItemConfig.GetIncome(lot.Price, GetTax(1)));
        }
    }

    void PayGuild(Listing lot, Result how)
    {
        long share = AuctionItemConfig.GetShare(lot.Price, GetTax(2), GetTax(3), lot.Sharers.Count);
        foreach (var sharer in lot.Sharers.Select(FindHero).OfType<Hero>())
        {
            AddToHistory(sharer, lot, HistoryPage.Guild, how);
            PayOut(sharer, lot, "Auction_Share", share);
        }
    }

    void PayOut(Hero hero, Listing lot, string template, long income) =>
        World.Get<Mail>().Send(hero, template, [new(PaymentItemId, (int)Math.Min(income, int.MaxValue))], NameOf(lot), $"{income}");

    void Remove(Listing lot)
    {
        Lots.Remove(lot);
        foreach (var hero in World.OnlineHeroes)
            hero.Send(new HB509_tagGCClearAuctionItemInfo { ClearAuctionItemList = [new() { ItemGUID = lot.Guid }] });
    }

    void AddToHistory(Hero hero, Listing lot, HistoryPage book, Result how)
    {
        var deal = new Transaction
        {
            Guid = lot.Guid, Data = lot.Thing.Data, Other = NameOf(lot.Bidder), Page = (byte)book, Result = (byte)how, At = Now, Price = lot.Price,
            Guild = lot.Guild,
            Item = lot.Thing.Item, Count = lot.Thing.Count,
        };
        var deals = hero.Saved<TransactionHistory>().Deals;
        deals.Add(deal);
        if (deals.Count(one => one.Page == deal.Page) > ServerTables.Number("AuctionHouse", 3))
            deals.Remove(deals.Find(one => one.Page == deal.Page)!);
        SendHistory(hero, [deal]);
    }

    /// <summary>
    /// True while the hero has the highest bid on a guild listing. He can't leave the guild then, because he could no longer receive the item.
    /// </summary>
    internal bool LeadsGuildAuction(uint hero) => Lots.Exists(lot => lot.SaleType == AuctionItemConfig.GuildSale && lot.Bidder == hero);
}
