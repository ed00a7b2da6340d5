using Client.Tests.World;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Store = PracticeWorld.Features.Packs;
using Money_ = PracticeWorld.Features.Wallet;

namespace Client.Tests.Commerce;

/// <summary>Auction rules, the server's answers to requests, and how the client keeps the listings.</summary>
public class AuctionTests
{
    /// <summary>
    /// The sword has a first bid of 8, a bid step of 1 and a buyout price of 32. It can be viewed for five minutes, then bid on for twelve hours.
    /// </summary>
    const int SwordId = 11521;

    [Theory]
    [InlineData(1000, 10, 20, 5, 180)]
    [InlineData(1000, 10, 20, 3, 180)]
    [InlineData(1000, 10, 20, 10, 90)]
    [InlineData(1000, 10, 20, 0, 180)]
    [InlineData(7, 10, 20, 3, 2)]
    public void Guild_income_is_shared_equally_up_to_the_limit(long price, int tax, int most, int people, long share) =>
        Assert.Equal(share, AuctionItemConfig.GetShare(price, tax, most, people));

    [Fact]
    public void A_late_bid_extends_the_auction()
    {
        var row = new AuctionItemConfig { NoticeSaleMinutes = 5, WorldSaleMinutes = 60, BasePrice = 50, BiddingAdd = 5, BuyoutPrice = 100 };
        var offered = new DateTime(2026, 12, 24, 12, 0, 0);
        DateTime End(double bidAfter) => row.GetEnd(offered, AuctionItemConfig.ServerSale, offered.AddMinutes(bidAfter), 60);
        Assert.Equal((offered.AddMinutes(65), offered.AddMinutes(65.5)), (End(30), End(64.5)));
        Assert.Equal((150, 165, 300), (row.GetNextBid(0, 3), row.GetNextBid(150, 3), row.GetBuyoutPrice(3)));
        Assert.Equal((false, true), (row.IsBuyoutReached(80, 1), row.IsBuyoutReached(95, 1)));
        Assert.Equal(3L * int.MaxValue, new AuctionItemConfig { BuyoutPrice = int.MaxValue }.GetBuyoutPrice(3));
    }

    static void PassTime(TestWorld world, double seconds)
    {
        world.Clock.Move(seconds);
        world.Do(() => world.World.ForEachFeature(static feature => feature.OnUpdate(0)));
    }

    static uint BoundDiamonds(Hero hero) => Money_.GetAmount(hero, Money.BoundDiamonds);
    static Mail.Letter Letter(Hero hero, string kind) => hero.Saved<Mail.Mailbox>().Mails.Single(letter => letter.Text.Contains(kind));

    /// <summary>Ann offers a sword that no NPC will bid on, and bidding is open.</summary>
    static string OfferSword(TestWorld world, Hero ann)
    {
        world.Do(() =>
        {
            ann.SavedToday<Auctions.DailySale>().Sold = true;
            Store.GetPack(ann, PackType.Item)[50] = new() { Item = SwordId, CanBeAuctioned = true, Data = "{'17':[5]}" };
        });
        world.Ask(new CB513_tagCMSellAuctionItem { ItemIndex = 50, SellCount = 1 }, ann);
        var guid = world.Last<HB502_tagGCPlayerAuctionItemInfo>()!.AuctionItemList.Single().ItemGUID;
        PassTime(world, 301);
        return guid;
    }

    static string? Bid(TestWorld world, Hero hero, string guid, uint price)
    {
        world.Ask(new CB514_tagCMBiddingAuctionItem { ItemGUID = guid, BiddingPrice = price }, hero);
        return world.Sent.OfType<H0212_tagNotifyCode>().FirstOrDefault(static told => told.Msg is not ("Auction_More" or "Auction_Yours"))?.Msg;
    }

    [Fact]
    public void The_highest_bidder_receives_the_item_by_mail() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        var (ann, ben, cai) = (world.Hero, world.Add("Ben", 60), world.Add("Cai", 60));
        world.Do(() => { foreach (var hero in (Hero[])[ben, cai]) world.Get<Money_>().Add(hero, Money.BoundDiamonds, 20); });
        var guid = OfferSword(world, ann);
        Assert.False(Store.GetPack(ann, PackType.Item).ContainsKey(50));

        Assert.Equal("Auction_OwnThing", Bid(world, ann, guid, 8));
        Assert.Equal("Auction_Quicker", Bid(world, ben, guid, 7));
        Assert.Equal("LackMoney", Bid(world, ben, guid, 32));
        Assert.Null(Bid(world, ben, guid, 8));
        Assert.Equal("Auction_Leading", Bid(world, ben, guid, 9));
        Assert.Equal("Auction_Quicker", Bid(world, cai, guid, 8));
        Assert.Null(Bid(world, cai, guid, 9));
        Assert.Equal((12u, 11u), (BoundDiamonds(ben), BoundDiamonds(cai)));
        Assert.Equal(8u, Letter(ben, "Auction_Bid").BoundDiamonds);
        world.Ask(new CB515_tagCMUnsellAuctionItem { ItemGUID = guid }, ann);
        Assert.Equal("Auction_TooLate", world.Last<H0212_tagNotifyCode>()!.Msg);

        PassTime(world, 12 * 3600);
        var won = Letter(cai, "Auction_Won").Items.Single();
        Assert.Equal((SwordId, "{'17':[5]}", false), (won.Item, won.Data, won.CanBeAuctioned));
        Assert.Equal(9u, Letter(ann, "Auction_Sold").BoundDiamonds);
        Assert.Equal("Auction_Gone", Bid(world, ben, guid, 10));
    });

    [Fact]
    public void Bids_wait_for_the_viewing_time_and_unsold_items_return() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        var (ann, ben) = (world.Hero, world.Add("Ben", 60));
        world.Do(() => Store.GetPack(ann, PackType.Item)[51] = new() { Item = SwordId });
        world.Ask(new CB513_tagCMSellAuctionItem { ItemIndex = 51, SellCount = 1 }, ann);
        Assert.Equal("LotAuctionLimit", world.Last<H0212_tagNotifyCode>()!.Msg);
        var guid = OfferSword(world, ann);
        world.Clock.Move(-10);
        Assert.Equal("Auction_Early", Bid(world, ben, guid, 8));
        // The item is returned unchanged.
        world.Ask(new CB515_tagCMUnsellAuctionItem { ItemGUID = guid }, ann);
        var (place, back) = Store.GetPack(ann, PackType.Item).Single(static one => one.Value.CanBeAuctioned);
        string name = back.Guid;
        world.Ask(new CB513_tagCMSellAuctionItem { ItemIndex = (byte)place, SellCount = 1 }, ann);
        PassTime(world, 13 * 3600);
        Assert.Equal((true, name), (Letter(ann, "Auction_Back").Items.Single().CanBeAuctioned, Letter(ann, "Auction_Back").Items.Single().Guid));
    });

    /// <summary>NPCs buy one item of the hero a day. If he takes it back, they buy the next one.</summary>
    [Fact]
    public void A_hero_who_takes_an_item_back_can_still_sell_one_that_day() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        Auctions.Listing Offer()
        {
            int place = Store.GetPack(world.Hero, PackType.Item).Single(static one => one.Value.CanBeAuctioned).Key;
            world.Ask(new CB513_tagCMSellAuctionItem { ItemIndex = (byte)place, SellCount = 1 });
            return world.Get<Auctions>().AllListings.Single(one => one.Seller == world.Hero.ID);
        }

        world.Do(() => Store.GetPack(world.Hero, PackType.Item)[50] = new() { Item = SwordId, CanBeAuctioned = true });
        world.Ask(new CB515_tagCMUnsellAuctionItem { ItemGUID = Offer().Guid });
        Assert.NotEqual(0, Offer().NpcLimit);
    });

    /// <summary>For what isn't in the bag, the client knows the rare attributes only from the record.</summary>
    [Fact]
    public void Listings_and_letters_show_the_rare_attributes_of_equipment() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        world.Do(() =>
        {
            world.Hero.SavedToday<Auctions.DailySale>().Sold = true;
            Store.GetPack(world.Hero, PackType.Item)[50] = new() { Item = SwordId, CanBeAuctioned = true };
        });
        world.Ask(new CB513_tagCMSellAuctionItem { ItemIndex = 50, SellCount = 1 });
        var listed = world.Last<HB502_tagGCPlayerAuctionItemInfo>()!.AuctionItemList.Single();
        PassTime(world, 13 * 3600);
        var returned = world.Last<HA9A1_tagGCQueryCompensationResult>()!.PackList.Single().Items.Single();
        Assert.All([listed.UserData, returned.UserData], static data =>
            Assert.NotEmpty(ItemTipUtility.GetLegendProperty(SwordId, ConfigParse.Analysis(data)).properties!));
    });

    [Fact]
    public void A_guild_sale_pays_every_member_who_took_part() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        var (ann, ben, cai) = (world.Hero, world.Add("Ben", 60), world.Add("Cai", 60));
        world.Do(() =>
        {
            var house = world.Get<Guilds>().All[0];
            foreach (var hero in (Hero[])[ann, ben]) world.Get<Guilds>().AddHero(hero, house);
            world.Get<Auctions>().OfferLoot(house.Id, ann.ID, [ann.ID, ben.ID], [new(3303)]);
            // NPCs don't bid on a lot without worth.
            world.Get<Auctions>().AllListings.Single(lot => lot.Guild == house.Id).NpcLimit = 0;
        });
        var guid = world.Sent.OfType<HB505_tagGCFamilyAuctionItemInfo>().Last().AuctionItemList.Single().ItemGUID;
        PassTime(world, 301);
        Assert.Equal("Auction_Gone", Bid(world, cai, guid, 6));
        world.Do(() => world.Get<Money_>().Add(ann, Money.BoundDiamonds, 30));
        Assert.Null(Bid(world, ann, guid, 6));
        world.Ask(new C0F0A_tagCLeaveFamily(), ann);
        Assert.Equal("Paimai8", world.Last<H0212_tagNotifyCode>()!.Msg);
        Assert.Null(Bid(world, ann, guid, 24));
        Assert.Equal(6u, BoundDiamonds(ann));
        // 24 less a tenth of tax, and a fifth of that for each member.
        foreach (var hero in (Hero[])[ann, ben]) Assert.Equal(5u, Letter(hero, "Auction_Share").BoundDiamonds);
    });

    [Fact]
    public void NPCs_sell_and_buy_for_a_player_alone() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        var ann = world.Hero;
        PassTime(world, 2);
        world.Ask(new CB510_tagCGQueryAuctionItem { FromItemGUID = "", QueryDir = 1, QueryCount = 3 });
        var page = world.Last<HB501_tagGCAuctionItemInfo>()!;
        Assert.Equal((3, 5), (page.AuctionItemList.Length, page.QueryRemainlCount));
        // Listings are sorted by closing time.
        static DateTime GetClosingTime(AuctionListing listing) => ServerTables<AuctionItemConfig>.Get((int)listing.ItemID)!
            .GetRegularEnd(DateTime.Parse(listing.AddTime, System.Globalization.CultureInfo.InvariantCulture), AuctionItemConfig.ServerSale);
        Assert.Equal(page.AuctionItemList.OrderBy(GetClosingTime), page.AuctionItemList);
        world.Ask(new CB510_tagCGQueryAuctionItem { FromItemGUID = page.AuctionItemList[2].ItemGUID, QueryDir = 2, QueryCount = 10 });
        Assert.Equal(page.AuctionItemList[..2].Select(static one => one.ItemGUID),
            world.Last<HB501_tagGCAuctionItemInfo>()!.AuctionItemList.Select(static one => one.ItemGUID));

        world.Do(() => Store.GetPack(ann, PackType.Item)[50] = new() { Item = SwordId, CanBeAuctioned = true });
        world.Ask(new CB513_tagCMSellAuctionItem { ItemIndex = 50, SellCount = 1 });
        // NPCs also buy while no player is online.
        PassTime(world, 13 * 3600);
        Assert.InRange(Letter(ann, "Auction_Sold").BoundDiamonds, 8u, 9u);
    });

    /// <summary>A player who scrolls to the end of the first page at once, before the window may ask for more, still gets the next page.</summary>
    [Fact]
    public void Scrolling_to_the_end_at_once_loads_the_next_page() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(60);
        player.World.RunAndWait(() =>
        {
            for (int i = 0; i < 16; i++)
                player.World.Get<Auctions>().AllListings.Add(new() { Stack = new() { Item = SwordId }, Offered = Clocks.Now.AddHours(-1) });
        });
        int CountListings() => AuctionModel.Instance.GetServerAuctionItems().Count();
        WindowCenter.Instance.Open<AuctionHouseWin>(false, AuctionHouseWin.All);
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<FullServiceAuctionWin>() && CountListings() == AuctionModel.PageSize));
        var list = WindowCenter.Instance.Get<FullServiceAuctionWin>()!.Owner.FindDeep("m_AuctionController")!.Get<ScrollerController>()!;
        list.JumpIndex(AuctionModel.PageSize - 1);
        Assert.True(player.Sees(() => CountListings() >= 16, 8));

        // Another category is shown from its start.
        const int Gear = 2;
        list.JumpIndex(CountListings() - 1);
        AuctionModel.Instance.selectClassifyId = Gear;
        Assert.True(player.Sees(() => CountListings() == AuctionModel.PageSize, 3));
        player.Play.Run();
        Assert.Equal(0, list.m_Scorller.Position);

        // A list without listings shows new ones within a minute.
        const int Everything = 1;
        var listings = player.World.Get<Auctions>().AllListings;
        player.World.RunAndWait(listings.Clear);
        AuctionModel.Instance.selectClassifyId = Everything;
        Assert.True(player.Sees(static () => UITestDriver.Find(Language.Get("Auction_Nothing")) is not null, 5));
        player.World.RunAndWait(() => listings.Add(new() { Stack = new() { Item = SwordId }, Offered = Clocks.Now.AddHours(-1) }));
        Assert.True(player.Sees(() => CountListings() == 1, 65));

        // The row under the pointer can be another one than a moment ago, so the question names the item.
        player.Play.Wait(0.5).Click("m_PriceButton").Wait(0.5);
        Assert.Contains(ItemConfig.Get(SwordId)!.ItemName, ConfirmCancel.popConfirmInfo);
    });

    /// <summary>The item can leave the bag while the window is open, for example because its time is up, and another one gets its slot.</summary>
    [Fact]
    public void Only_the_shown_item_is_put_up_for_auction() => Fresh.Run(static () =>
    {
        const int WeakSwordId = 11321;
        using var player = Quests.StoryTests.Begin(60);
        var hero = player.World.Accounts.GetOrCreate("Ann").Hero!;
        var bag = Store.GetPack(hero, PackType.Item);
        player.World.RunAndWait(() =>
        {
            bag.Clear();
            bag[0] = new() { Item = WeakSwordId, CanBeAuctioned = true };
            Store.Send(hero, PackType.Item);
        });
        static ItemModel? FirstItem() => PackModel.Instance.GetItemByIndex(PackType.Item, 0);
        Assert.True(player.Sees(static () => FirstItem()?.itemId == WeakSwordId));
        ItemOperateUtility.Instance.PutAway(FirstItem()!.guid);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<AuctionShelfWin>()));
        player.World.RunAndWait(() => Store.TakeFromSlot(hero, PackType.Item, 0, 1));
        Assert.True(player.Sees(static () => FirstItem() is null));
        player.World.RunAndWait(() => Store.PutItem(hero, PackType.Item, new() { Item = SwordId, CanBeAuctioned = true }));
        Assert.True(player.Sees(static () => FirstItem()?.itemId == SwordId));
        player.Play.Wait(0.3).Click("m_Auction").Wait(1);
        Assert.DoesNotContain(player.World.Get<Auctions>().AllListings, lot => lot.Seller == hero.ID);
    });

    [Fact]
    public void A_player_watches_at_most_ten_items() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        uint[] all = [.. ServerTables<AuctionItemConfig>.All.Take(12).Select(static row => (uint)row.ItemID)];
        int SetWatched(uint item, byte on)
        {
            world.Ask(new CB518_tagCGAttentionAuctionItemChange { ItemID = item, IsAttention = on });
            return world.Last<HB507_tagGCAttentionAuctionItemID>()!.AttentionItemIDList.Length;
        }
        Assert.Equal([.. Enumerable.Range(1, 10), 10, 10], all.Select(item => SetWatched(item, 1)));
        Assert.Equal([9, 10], [SetWatched(all[0], 0), SetWatched(all[11], 1)]);
    });

    static AuctionModel Model => AuctionModel.Instance;

    static AuctionListing Listing(string guid, uint price = 0) => new()
        { ItemGUID = guid, ItemID = SwordId, ItemCount = 1, AddTime = "2026-12-24 12:00:00", BiddingTime = "", BidderPrice = price, UserData = "" };

    [Fact]
    public void Listings_of_another_class_query_are_dropped() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        Model.selectClassifyId = 1;
        var broken = Listing("b");
        broken.AddTime = "soon";
        TestClient.Receive(new HB501_tagGCAuctionItemInfo { FromItemGUID = "", QueryDir = 1,
            AuctionItemList = [Listing("a", 8), broken, Listing("c")] });
        Assert.Equal(["a", "c"], Model.GetServerAuctionItems());
        TestClient.Receive(new HB501_tagGCAuctionItemInfo { Job = 2, FromItemGUID = "", QueryDir = 1, AuctionItemList = [Listing("d")] });
        Assert.Equal(["a", "c"], Model.GetServerAuctionItems());

        for (byte how = 3; how <= 4; how++) TestClient.Receive(new HB503_tagGCPlayerAuctionRecordInfo
        {
            AuctionRecordList = [new() { ItemGUID = "a", RecordResult = how, RecordTime = "2026-12-24 18:00:00", BidderPrice = 99, BidderName = "",
                ItemID = SwordId, UserData = "" }],
        });
        Assert.True(Model.TryGetAuctionItem("a", out var item) && item.biddingPrice == 8);
        TestClient.Receive(new HB509_tagGCClearAuctionItemInfo { ClearAuctionItemList = [new() { ItemGUID = "a" }] });
        Assert.Equal([99, 99], Model.GetAuctionRecords().Select(static deal => deal.biddingPrice));
        Assert.Equal(["c"], Model.GetServerAuctionItems());
    });
}
