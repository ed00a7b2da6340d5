using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// The auction house. Heroes, guilds and the people of the world offer things, everybody bids, and whoever wins finds the thing in his letters.
/// A bid is paid at once and comes back when somebody bids more, so nobody bids what he does not have.
/// </summary>
sealed partial class Auctions : Feature
{
    const int MostOnOffer = 20, CoinOfHouse = 2102;
    const double LooksEvery = 1;

    /// <summary>How a deal ended, as clients write it down.</summary>
    enum Result : byte { Unwanted, Sold, TakenBack, Won, Outbid, ToTheHouse, ToAll }
    /// <summary>Which of his books it stands in.</summary>
    enum HistoryPage : byte { Bids, Offers, Guild }

    internal sealed class Listing
    {
        public string Guid = System.Guid.NewGuid().ToString("N");
        public ItemStack Thing = new();
        public DateTime Offered;
        public DateTime? BidAt;
        /// <summary>To everybody or to a guild; see <see cref="AuctionItemConfig"/>.</summary>
        public int To;
        /// <summary>0 while nobody has bid.</summary>
        public uint Price, Bidder;
        /// <summary>None for what a guild has won.</summary>
        public uint Seller;
        public uint Guild;
        /// <summary>Those of the guild who were there.</summary>
        public List<uint> Sharers = [];
        /// <summary>Heroes who have bid: they hear how it goes on.</summary>
        public HashSet<uint> Bidders = [];
        /// <summary>So much it is worth to the people of the world; 0 for nobody's taste.</summary>
        public long Worth;

        internal AuctionItemConfig Row => ServerTables<AuctionItemConfig>.Get(Thing.Item)!;
        internal DateTime Opens => Row.GetBiddingStart(Offered);
        internal DateTime Ends => Row.GetEnd(Offered, To, BidAt ?? DateTime.MinValue, Grace);
        internal long Next => Row.GetNextBid(Price, Thing.Count);
        internal long AtOnce => Row.GetBuyoutPrice(Thing.Count);
    }

    sealed class Listings { public List<Listing> Lots = []; }

    internal sealed class Transaction
    {
        public string Guid = "", Data = "", Other = "";
        public byte Book, Result;
        public DateTime At;
        public uint Price, Guild;
        public int Item, Count;
    }

    sealed class TransactionHistory { public List<Transaction> Deals = []; }

    double nextLook;

    static DateTime Now => Clocks.Device;
    static int Tax(int column) => ServerTables.Number("AuctionTaxrate", column);
    static int Grace => ServerTables.Number("AuctionHouse", 4);
    internal List<Listing> Lots => World.Saved<Listings>().Lots;
    Hero? HeroOf(uint id) => World.Accounts.Heroes.FirstOrDefault(one => one.ID == id);
    static string NameOf(Listing lot) => lot.Thing.Row.ItemName;

    /// <summary>Those who see it on a page of theirs.</summary>
    bool Sees(Hero hero, Listing lot) => lot.To == AuctionItemConfig.ServerSale || World.Get<Guilds>().Of(hero)?.Id == lot.Guild;

    /// <summary>What somebody finds he may offer to others, till he wears it. Before he knows the house there is no sign on it.</summary>
    internal static ItemStack Found(Hero hero, int item) =>
        new() { Item = item, Auctioned = Functions.IsOpen(hero, FuncIds.Auction) && ServerTables<AuctionItemConfig>.Get(item) is { ItemType: Gear } };

    public override void OnUpdate(double seconds)
    {
        if (Clocks.ExactReal < nextLook) return;
        nextLook = Clocks.ExactReal + LooksEvery;
        foreach (var lot in Lots.Where(static one => one.Ends <= Now).ToArray()) Close(lot);
        Live();
    }

    void Answer(Hero hero, CB513_tagCMSellAuctionItem wish)
    {
        if (!Functions.IsOpen(hero, FuncIds.Auction) || !Packs.Of(hero, PackType.Item).TryGetValue(wish.ItemIndex, out var stack)) return;
        int count = wish.SellCount;
        if (!stack.Auctioned || ServerTables<AuctionItemConfig>.Get(stack.Item) is null || count == 0 || count > stack.Count) { Notices.Send(hero, "LotAuctionLimit"); return; }
        if (Lots.Count(lot => lot.Seller == hero.ID) >= MostOnOffer) { Notices.Send(hero, "Auction_Enough"); return; }
        var lot = new Listing { Thing = new() { Item = stack.Item, Count = count, Data = stack.Data, Auctioned = true }, Seller = hero.ID };
        if (count == stack.Count) lot.Thing.Guid = stack.Guid;
        lot.Worth = WorthOfHis(hero, lot);
        Packs.TakeFrom(hero, PackType.Item, wish.ItemIndex, count);
        Offer(lot);
    }

    void Offer(Listing lot)
    {
        lot.Offered = Now;
        Lots.Add(lot);
        if (HeroOf(lot.Seller) is { } seller) seller.Send(new HB502_tagGCPlayerAuctionItemInfo { AuctionItemList = [Told(lot)] });
        foreach (var hero in World.OnlineHeroes)
        {
            if (lot.Guild != 0 && Sees(hero, lot)) TellGuild(hero, [lot]);
            if (hero.ID != lot.Seller && Sees(hero, lot) && hero.Saved<WatchedItems>().Items.Contains(lot.Thing.Item))
                hero.Send(new HB504_tagGCAddAuctionItemInfo { AddAuctionItemList = [new() { ItemGUID = lot.Guid, ItemID = (uint)lot.Thing.Item }] });
        }
    }

    /// <summary>What some have won together: first for their guild, and the price for all who were there. One who was alone sells it himself.</summary>
    internal void OfferWon(uint guild, uint hero, uint[] sharers, IEnumerable<Gift> things)
    {
        foreach (var thing in things.Where(static one => ServerTables<AuctionItemConfig>.Get(one.Item) is not null))
        {
            var lot = new Listing { Thing = new() { Item = thing.Item, Count = thing.Count }, Worth = Taste(thing.Item, thing.Count) };
            if (guild == 0) lot.Seller = hero;
            else (lot.Guild, lot.To, lot.Sharers) = (guild, AuctionItemConfig.GuildSale, [.. sharers]);
            Offer(lot);
        }
    }

    void Answer(Hero hero, CB514_tagCMBiddingAuctionItem wish)
    {
        if (Find(wish.ItemGUID) is not { } lot || !Sees(hero, lot) || lot.Ends <= Now) { Notices.Send(hero, "Auction_Gone"); return; }
        bool atOnce = lot.AtOnce > 0 && wish.BiddingPrice >= lot.AtOnce;
        long price = atOnce ? lot.AtOnce : lot.Next;
        if (WhyNot(hero, lot, atOnce, wish.BiddingPrice < price) is { } reason) Notices.Send(hero, reason);
        else if (price > uint.MaxValue || !World.Get<Wallet>().Pay(hero, Money.BoundDiamonds, (uint)price)) Notices.Send(hero, "GoldPaperErr");
        else
        {
            lot.Bidders.Add(hero.ID);
            Bid(lot, hero.ID, (uint)price);
            if (atOnce) Sell(lot);
        }
    }

    static string? WhyNot(Hero hero, Listing lot, bool atOnce, bool tooLittle) =>
        lot.Seller == hero.ID ? "Auction_OwnThing" : Now < lot.Opens ? "Auction_Early" : !atOnce && lot.Bidder == hero.ID ? "Auction_Leading"
        : tooLittle ? "Auction_Quicker" : null;

    /// <summary>He has paid already.</summary>
    void Bid(Listing lot, uint who, uint price)
    {
        GiveBack(lot, who);
        (lot.Bidder, lot.Price, lot.BidAt) = (who, price, Now);
        foreach (var hero in World.OnlineHeroes.Where(one => Sees(one, lot) || lot.Bidders.Contains(one.ID) || lot.Seller == one.ID)) hero.Send(Refreshed(lot));
        if (HeroOf(who) is { } bidder) TellBids(bidder, [lot]);
    }

    /// <summary>Whoever led has his money again, and hears why.</summary>
    void GiveBack(Listing lot, uint better)
    {
        if (HeroOf(lot.Bidder) is not { } before) return;
        if (lot.Bidder == better) { World.Get<Wallet>().Add(before, Money.BoundDiamonds, lot.Price); return; }
        World.Get<Mail>().Send(before, "Auction_Bid", [new(CoinOfHouse, (int)lot.Price)], NameOf(lot));
        Write(before, lot, HistoryPage.Bids, Result.Outbid);
        Notices.Send(before, "Auction_More", NameOf(lot), lot.Guid);
    }

    void Answer(Hero hero, CB515_tagCMUnsellAuctionItem wish)
    {
        if (Find(wish.ItemGUID) is not { } lot || lot.Seller != hero.ID) { Notices.Send(hero, "Auction_Gone"); return; }
        if (lot.Price > 0) { Notices.Send(hero, "Auction_TooLate"); return; }
        Remove(lot);
        Write(hero, lot, HistoryPage.Offers, Result.TakenBack);
        if (!World.Get<Packs>().Give(hero, lot.Thing.Item, lot.Thing.Count, like: lot.Thing)) World.Get<Mail>().SendThing(hero, "Auction_Back", lot.Thing, NameOf(lot));
    }

    /// <summary>Its time is over.</summary>
    void Close(Listing lot)
    {
        LastCall(lot);
        if (lot.Price > 0) { Sell(lot); return; }
        if (lot.To == AuctionItemConfig.GuildSale) { OpenToAll(lot); return; }
        if (lot.Guild != 0)
        {
            // What a guild has won is never for nothing.
            lot.Price = (uint)lot.Next;
            PayGuild(lot, Result.ToTheHouse);
        }
        else if (HeroOf(lot.Seller) is { } seller)
        {
            Write(seller, lot, HistoryPage.Offers, Result.Unwanted);
            World.Get<Mail>().SendThing(seller, "Auction_Back", lot.Thing, NameOf(lot));
        }
        Remove(lot);
    }

    void OpenToAll(Listing lot)
    {
        (lot.To, lot.Offered) = (AuctionItemConfig.ServerSale, Now);
        foreach (var sharer in lot.Sharers.Select(HeroOf).OfType<Hero>()) Write(sharer, lot, HistoryPage.Guild, Result.ToAll);
        foreach (var hero in World.OnlineHeroes) hero.Send(Refreshed(lot));
    }

    void Sell(Listing lot)
    {
        Remove(lot);
        if (HeroOf(lot.Bidder) is { } winner)
        {
            Write(winner, lot, HistoryPage.Bids, Result.Won);
            // It has been sold once; now it is somebody's.
            World.Get<Mail>().SendThing(winner, "Auction_Won", new ItemStack { Item = lot.Thing.Item, Count = lot.Thing.Count, Data = lot.Thing.Data }, NameOf(lot));
            World.ReportActivity(winner, HeroActivity.BoughtSomething);
        }
        if (lot.Guild != 0) PayGuild(lot, Result.Sold);
        else if (HeroOf(lot.Seller) is { } seller)
        {
            Write(seller, lot, HistoryPage.Offers, Result.Sold);
            PayOut(seller, lot, "Auction_Sold", AuctionItemConfig.GetIncome(lot.Price, Tax(1)));
        }
    }

    void PayGuild(Listing lot, Result how)
    {
        long share = AuctionItemConfig.GetShare(lot.Price, Tax(2), Tax(3), lot.Sharers.Count);
        foreach (var sharer in lot.Sharers.Select(HeroOf).OfType<Hero>())
        {
            Write(sharer, lot, HistoryPage.Guild, how);
            PayOut(sharer, lot, "Auction_Share", share);
        }
    }

    void PayOut(Hero hero, Listing lot, string template, long income) =>
        World.Get<Mail>().Send(hero, template, [new(CoinOfHouse, (int)Math.Min(income, int.MaxValue))], NameOf(lot), $"{income}");

    void Remove(Listing lot)
    {
        Lots.Remove(lot);
        foreach (var hero in World.OnlineHeroes) hero.Send(new HB509_tagGCClearAuctionItemInfo { ClearAuctionItemList = [new() { ItemGUID = lot.Guid }] });
    }

    void Write(Hero hero, Listing lot, HistoryPage book, Result how)
    {
        var deal = new Transaction
        {
            Guid = lot.Guid, Data = lot.Thing.Data, Other = NameOf(lot.Bidder), Book = (byte)book, Result = (byte)how, At = Now, Price = lot.Price, Guild = lot.Guild,
            Item = lot.Thing.Item, Count = lot.Thing.Count,
        };
        var deals = hero.Saved<TransactionHistory>().Deals;
        deals.Add(deal);
        if (deals.Count(one => one.Book == deal.Book) > ServerTables.Number("AuctionHouse", 3)) deals.Remove(deals.Find(one => one.Book == deal.Book)!);
        TellDeals(hero, [deal]);
    }

    /// <summary>Who leads for something of the guild could not be given it any more if he went.</summary>
    internal bool HoldsInGuild(uint hero) => Lots.Exists(lot => lot.To == AuctionItemConfig.GuildSale && lot.Bidder == hero);
}
