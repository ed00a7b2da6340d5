using Vexal.UI;

namespace PracticeWorld.Features;

// Answers the client's requests for listings.
sealed partial class Auctions
{
    const string TimeFormat = "yyyy-MM-dd HH:mm:ss";
    const int MaxPerPage = 20, HalfLocatePage = 5;

    sealed class WatchedItems { public List<int> Items = []; }

    Listing? Find(string guid) => AllListings.Find(one => one.Guid == guid.TrimEnd('\0'));

    public override void OnLogin(Hero hero)
    {
        SendWatchedItems(hero);
        if (AllListings.Where(listing => listing.Seller == hero.ID).ToArray() is { Length: > 0 } listings)
            hero.Send(new HB502_tagGCPlayerAuctionItemInfo { AuctionItemList = [.. listings.Select(ToRecord)] });
        SendGuildListings(hero, GetGuildListings(hero));
        SendBids(hero, AllListings.Where(listing => listing.Bidders.Contains(hero.ID)));
    }

    /// <summary>A new member can bid on listings that his guild won before he joined.</summary>
    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        if (activity == HeroActivity.JoinedGuild) SendGuildListings(hero, GetGuildListings(hero));
    }

    static AuctionListing ToRecord(Listing listing) => FillListing(new AuctionListing(), listing);

    static T FillListing<T>(T record, Listing listing) where T : AuctionListing
    {
        (record.ItemGUID, record.FamilyID, record.ItemID, record.ItemCount) =
            (listing.Guid, listing.Guild, (uint)listing.Stack.Item, (ushort)listing.Stack.Count);
        (record.AddTime, record.BiddingTime) = (listing.Offered.ToString(TimeFormat), listing.BidAt?.ToString(TimeFormat) ?? "");
        (record.BidderPrice, record.UserData) = (listing.Price, Packs.GetItemData(listing.Stack));
        return record;
    }

    static HB508_tagGCRefreshAuctionItemInfo ToUpdateRecord(Listing listing) => new()
    {
        RefreshAuctionItemList =
        [
            new()
            {
                ItemGUID = listing.Guid, AuctionType = (byte)listing.SaleType, AddTime = listing.Offered.ToString(TimeFormat),
                    BidderID = listing.Bidder,
                BidderPrice = listing.Price,
                BiddingTime = listing.BidAt?.ToString(TimeFormat) ?? "",
            },
        ],
    };

    IEnumerable<Listing> GetGuildListings(Hero hero) =>
        World.Get<Guilds>().GetGuild(hero) is { } guild ? AllListings.Where(listing => listing.Guild == guild.Id) : [];

    static void SendGuildListings(Hero hero, IEnumerable<Listing> lots)
    {
        foreach (var listings in lots.Chunk(50)) hero.Send(new HB505_tagGCFamilyAuctionItemInfo
        {
            AuctionItemList = [.. listings.Select(static listing => FillListing(new HB505_tagGCFamilyAuctionItemInfo.tagAuctionItem
            {
                FamilyPlayerIDInfo = $"[{string.Join(',', listing.Sharers)}]", AuctionType = (byte)listing.SaleType,
            }, listing))],
        });
    }

    static void SendBids(Hero hero, IEnumerable<Listing> lots)
    {
        foreach (var listings in lots.Chunk(50)) hero.Send(new HB510_tagGCBiddingItemInfo
        {
            AuctionItemList = [.. listings.Select(static listing => new HB510_tagGCBiddingItemInfo.tagAuctionItem
            {
                ItemGUID = listing.Guid, FamilyID = listing.Guild, ItemID = (uint)listing.Stack.Item, ItemCount = (ushort)listing.Stack.Count,
                UserData = Packs.GetItemData(listing.Stack),
                AddTime = listing.Offered.ToString(TimeFormat), BidderID = listing.Bidder, BidderPrice = listing.Price,
                BiddingTime = listing.BidAt?.ToString(TimeFormat) ?? "",
            })],
        });
    }

    static void SendHistory(Hero hero, IEnumerable<Transaction> transactions) => hero.Send(new HB503_tagGCPlayerAuctionRecordInfo
    {
        AuctionRecordList = [.. transactions.Select(static transaction => new HB503_tagGCPlayerAuctionRecordInfo.tagAuctionRecord
        {
            ItemGUID = transaction.Guid, FamilyID = transaction.Guild, RecordType = transaction.Page, RecordResult = transaction.Result,
            RecordTime = transaction.At.ToString(TimeFormat),
            BidderPrice = transaction.Price, BidderName = transaction.Other, ItemID = (uint)transaction.Item, ItemCount = (ushort)transaction.Count,
            UserData = transaction.Data,
        })],
    });

    static void SendWatchedItems(Hero hero) =>
        hero.Send(new HB507_tagGCAttentionAuctionItemID { AttentionItemIDList =
            [.. hero.Saved<WatchedItems>().Items.Select(static item => (uint)item)] });

    /// <summary>Listings open to the whole server that match the search. Those that close first come first.</summary>
    Listing[] GetPublicListings(AuctionIndexConfig search) =>
        [.. AllListings.Where(listing => listing.SaleType == AuctionItemConfig.ServerSale && search.Matches(listing.Stack.Row))
        .OrderBy(static listing => listing.Row.GetRegularEnd(listing.Offered, listing.SaleType))
        .ThenBy(static listing => listing.Guid, StringComparer.Ordinal)];

    void Answer(Hero hero, CB510_tagCGQueryAuctionItem request)
    {
        static int[] List(uint[]? wanted) => Array.ConvertAll(wanted ?? [], static one => (int)one);
        var all = GetPublicListings(
            new() { Job = request.Job, Order = request.ClassLV, ItemType = List(request.ItemTypeList), SpecItemID = List(request.SpecItemIDList) });
        int knownIndex = Array.FindIndex(all, listing => listing.Guid == request.FromItemGUID.TrimEnd('\0')),
            count = Math.Min((int)request.QueryCount, MaxPerPage);
        bool isBackwards = (AuctionQuery)request.QueryDir == AuctionQuery.Before;
        int first = isBackwards ? Math.Max(0, knownIndex - count) : knownIndex + 1, last = isBackwards ? Math.Max(0, knownIndex)
            : Math.Min(all.Length, first + count);
        Send(hero, request, all[first..last], (AuctionQuery)request.QueryDir, isBackwards ? first : all.Length - last);
    }

    /// <summary>The answer repeats the search, because the client may have asked for another one meanwhile.</summary>
    static void Send(Hero hero, CB510_tagCGQueryAuctionItem request, Listing[] page, AuctionQuery direction, int remaining) =>
        hero.Send(new HB501_tagGCAuctionItemInfo
    {
        Job = request.Job, ClassLV = request.ClassLV, ItemTypeList = request.ItemTypeList ?? [], SpecItemIDList = request.SpecItemIDList
        ?? [], FromItemGUID = request.FromItemGUID,
        QueryDir = (byte)direction, QueryCount = request.QueryCount, QueryRemainlCount = (ushort)remaining,
        AuctionItemList = [.. page.Select(ToRecord)],
    });

    /// <summary>The player clicked a link to a listing: sends the page with this listing in the middle.</summary>
    void Answer(Hero hero, CB517_tagCGQueryTagAuctionItem request)
    {
        var all = GetPublicListings(new());
        int index = Array.FindIndex(all, listing => listing.Guid == request.ItemGUID.TrimEnd('\0'));
        if (index < 0) { Notices.Send(hero, "Auction_Gone"); return; }
        int last = Math.Min(all.Length, index + HalfLocatePage);
        Send(hero, new() { FromItemGUID = "" }, all[Math.Max(0, index - HalfLocatePage)..last], AuctionQuery.Location, all.Length - last);
    }

    void Answer(Hero hero, CB511_tagCGQueryPlayerAuctionItem request) =>
        hero.Send(new HB502_tagGCPlayerAuctionItemInfo { AuctionItemList = [.. AllListings.Where(listing => listing.Seller == hero.ID)
        .Select(ToRecord)] });

    void Answer(Hero hero, CB515_tagCGQueryFamilyAuctionItem request) => SendGuildListings(hero, GetGuildListings(hero));

    void Answer(Hero hero, CB512_tagCGQueryAuctionRecord request)
    {
        if (hero.Saved<TransactionHistory>().Deals.Where(transaction => transaction.Page == request.RecordType)
            .ToArray() is { Length: > 0 } transactions)
            SendHistory(hero, transactions);
    }

    /// <summary>The client sends this request when the player opens the auction house.</summary>
    void Answer(Hero hero, CB516_tagCGQueryAttentionAuctionItem request)
    {
        if (!Functions.IsOpen(hero, FuncIds.Auction)) return;
        var wanted = hero.Saved<WatchedItems>().Items;
        hero.Send(new HB506_tagGCAttentionAuctionItemInfo
        {
            AuctionItemList = [.. AllListings.Where(listing => listing.SaleType == AuctionItemConfig.ServerSale && wanted.Contains(listing.Stack.Item))
                .Take(byte.MaxValue)
                .Select(ToRecord)],
        });
        World.ReportActivity(hero, HeroActivity.LookedAtAuction);
    }

    void Answer(Hero hero, CB518_tagCGAttentionAuctionItemChange request)
    {
        var (items, item) = (hero.Saved<WatchedItems>().Items, (int)request.ItemID);
        if (request.IsAttention == 0) items.Remove(item);
        else if (ServerTables<AuctionItemConfig>.Get(item) is not null && !items.Contains(item)
            && items.Count < ServerTables.Number("AuctionHouse", 5)) items.Add(item);
        SendWatchedItems(hero);
    }
}
