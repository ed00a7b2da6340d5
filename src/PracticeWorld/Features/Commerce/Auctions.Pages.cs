using Vexal.UI;

namespace PracticeWorld.Features;

// Answers the client's requests for listings.
sealed partial class Auctions
{
    const string TimeFormat = "yyyy-MM-dd HH:mm:ss";
    const int MaxPerPage = 20, HalfLocatePage = 5;

    sealed class WatchedItems { public List<int> Items = []; }

    Listing? Find(string guid) => Lots.Find(one => one.Guid == guid.TrimEnd('\0'));

    public override void OnLogin(Hero hero)
    {
        SendWatchedItems(hero);
        if (Lots.Where(lot => lot.Seller == hero.ID).ToArray() is { Length: > 0 } listings)
            hero.Send(new HB502_tagGCPlayerAuctionItemInfo { AuctionItemList = [.. listings.Select(ToRecord)] });
        SendGuildListings(hero, GetGuildListings(hero));
        SendBids(hero, Lots.Where(lot => lot.Bidders.Contains(hero.ID)));
    }

    /// <summary>A new member can bid on listings that his guild won before he joined.</summary>
    public override void OnActivity(Hero hero, HeroActivity deed, int times, int what) { if (deed == HeroActivity.JoinedGuild) SendGuildListings(hero, GetGuildListings(hero)); }

    static AuctionListing ToRecord(Listing lot) => FillListing(new AuctionListing(), lot);

    static T FillListing<T>(T told, Listing lot) where T : AuctionListing
    {
        (told.ItemGUID, told.FamilyID, told.ItemID, told.ItemCount) = (lot.Guid, lot.Guild, (uint)lot.Thing.Item, (ushort)lot.Thing.Count);
        (told.AddTime, told.BiddingTime) = (lot.Offered.ToString(TimeFormat), lot.BidAt?.ToString(TimeFormat) ?? "");
        (told.BidderPrice, told.UserData) = (lot.Price, lot.Thing.Data);
        return told;
    }

    static HB508_tagGCRefreshAuctionItemInfo ToUpdateRecord(Listing lot) => new()
    {
        RefreshAuctionItemList =
        [
            new()
            {
                ItemGUID = lot.Guid, AuctionType = (byte)lot.SaleType, AddTime = lot.Offered.ToString(TimeFormat), BidderID = lot.Bidder,
                BidderPrice = lot.Price,
                BiddingTime = lot.BidAt?.ToString(TimeFormat) ?? "",
            },
        ],
    };

    IEnumerable<Listing> GetGuildListings(Hero hero) =>
        World.Get<Guilds>().GetGuild(hero) is { } house ? Lots.Where(lot => lot.Guild == house.Id) : [];

    static void SendGuildListings(Hero hero, IEnumerable<Listing> lots)
    {
        foreach (var listings in lots.Chunk(50)) hero.Send(new HB505_tagGCFamilyAuctionItemInfo
        {
            AuctionItemList = [.. listings.Select(static lot => FillListing(new HB505_tagGCFamilyAuctionItemInfo.tagAuctionItem
            {
                FamilyPlayerIDInfo = $"[{string.Join(',', lot.Sharers)}]", AuctionType = (byte)lot.SaleType,
            }, lot))],
        });
    }

    static void SendBids(Hero hero, IEnumerable<Listing> lots)
    {
        foreach (var listings in lots.Chunk(50)) hero.Send(new HB510_tagGCBiddingItemInfo
        {
            AuctionItemList = [.. listings.Select(static lot => new HB510_tagGCBiddingItemInfo.tagAuctionItem
            {
                ItemGUID = lot.Guid, FamilyID = lot.Guild, ItemID = (uint)lot.Thing.Item, ItemCount = (ushort)lot.Thing.Count,
                UserData = lot.Thing.Data,
                AddTime = lot.Offered.ToString(TimeFormat), BidderID = lot.Bidder, BidderPrice = lot.Price,
                BiddingTime = lot.BidAt?.ToString(TimeFormat) ?? "",
            })],
        });
    }

    static void SendHistory(Hero hero, IEnumerable<Transaction> deals) => hero.Send(new HB503_tagGCPlayerAuctionRecordInfo
    {
        AuctionRecordList = [.. deals.Select(static deal => new HB503_tagGCPlayerAuctionRecordInfo.tagAuctionRecord
        {
            ItemGUID = deal.Guid, FamilyID = deal.Guild, RecordType = deal.Page, RecordResult = deal.Result,
            RecordTime = deal.At.ToString(TimeFormat),
            BidderPrice = deal.Price, BidderName = deal.Other, ItemID = (uint)deal.Item, ItemCount = (ushort)deal.Count, UserData = deal.Data,
        })],
    });

    static void SendWatchedItems(Hero hero) =>
        hero.Send(new HB507_tagGCAttentionAuctionItemID { AttentionItemIDList =
            [.. hero.Saved<WatchedItems>().Items.Select(static item => (uint)item)] });

    /// <summary>Listings open to the whole server that match the search. Those that close first come first.</summary>
    Listing[] GetPublicListings(AuctionIndexConfig wanted) =>
        [.. Lots.Where(lot => lot.SaleType == AuctionItemConfig.ServerSale && wanted.Matches(lot.Thing.Row))
        .OrderBy(static lot => lot.Row.GetRegularEnd(lot.Offered, lot.SaleType)).ThenBy(static lot => lot.Guid, StringComparer.Ordinal)];

    void Answer(Hero hero, CB510_tagCGQueryAuctionItem request)
    {
        static int[] List(uint[]? wanted) => Array.ConvertAll(wanted ?? [], static one => (int)one);
        var all = GetPublicListings(
            new() { Job = request.Job, Order = request.ClassLV, ItemType = List(request.ItemTypeList), SpecItemID = List(request.SpecItemIDList) });
        int known = Array.FindIndex(all, lot => lot.Guid == request.FromItemGUID.TrimEnd('\0')),
            count = Math.Min((int)request.QueryCount, MaxPerPage);
        bool before = (AuctionQuery)request.QueryDir == AuctionQuery.Before;
        int first = before ? Math.Max(0, known - count) : known + 1, last = before ? Math.Max(0, known) : Math.Min(all.Length, first + count);
        Send(hero, request, all[first..last], (AuctionQuery)request.QueryDir, before ? first : all.Length - last);
    }

    /// <summary>The answer repeats the search, because the client may have asked for another one meanwhile.</summary>
    static void Send(Hero hero, CB510_tagCGQueryAuctionItem request, Listing[] page, AuctionQuery direction, int more) =>
        hero.Send(new HB501_tagGCAuctionItemInfo
    {
        Job = request.Job, ClassLV = request.ClassLV, ItemTypeList = request.ItemTypeList ?? [], SpecItemIDList = request.SpecItemIDList
        ?? [], FromItemGUID = request.FromItemGUID,
        QueryDir = (byte)direction, QueryCount = request.QueryCount, QueryRemainlCount = (ushort)more, AuctionItemList = [.. page.Select(ToRecord)],
    });

    /// <summary>The player clicked a link to a listing: sends the page with this listing in the middle.</summary>
    void Answer(Hero hero, CB517_tagCGQueryTagAuctionItem request)
    {
        var all = GetPublicListings(new());
        int at = Array.FindIndex(all, lot => lot.Guid == request.ItemGUID.TrimEnd('\0'));
        if (at < 0) { Notices.Send(hero, "Auction_Gone"); return; }
        int last = Math.Min(all.Length, at + HalfLocatePage);
        Send(hero, new() { FromItemGUID = "" }, all[Math.Max(0, at - HalfLocatePage)..last], AuctionQuery.Location, all.Length - last);
    }

    void Answer(Hero hero, CB511_tagCGQueryPlayerAuctionItem request) =>
        hero.Send(new HB502_tagGCPlayerAuctionItemInfo { AuctionItemList = [.. Lots.Where(lot => lot.Seller == hero.ID).Select(ToRecord)] });

    void Answer(Hero hero, CB515_tagCGQueryFamilyAuctionItem request) => SendGuildListings(hero, GetGuildListings(hero));

    void Answer(Hero hero, CB512_tagCGQueryAuctionRecord request)
    {
        if (hero.Saved<TransactionHistory>().Deals.Where(deal => deal.Page == request.RecordType).ToArray() is { Length: > 0 } deals)
            SendHistory(hero, deals);
    }

    /// <summary>The client sends this request when the player opens the auction house.</summary>
    void Answer(Hero hero, CB516_tagCGQueryAttentionAuctionItem request)
    {
        if (!Functions.IsOpen(hero, FuncIds.Auction)) return;
        var wanted = hero.Saved<WatchedItems>().Items;
        hero.Send(new HB506_tagGCAttentionAuctionItemInfo
        {
            AuctionItemList = [.. Lots.Where(lot => lot.SaleType == AuctionItemConfig.ServerSale && wanted.Contains(lot.Thing.Item)).Take(byte.MaxValue)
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
