using System.Text.Json.Nodes;
using Client.Tests.World;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Commerce;

public class StoreTests
{
    const int FreeTeaGood = 8001, Ore = 8002, Chest = 8011, GreatChest = 8013, Draught = 8014, PetByDeed = 8039, GuildVoucher = 8079, MostOnTray = 8;

    [Fact]
    public void The_purchase_limit_depends_on_the_VIP_rank()
    {
        foreach (var (ranks, numbers, rank, most) in new (int[], int[], int, int)[]
        {
            ([0, 3, 6], [1, 2, 5], 0, 1), ([0, 3, 6], [1, 2, 5], 4, 2), ([0, 3, 6], [1, 2, 5], 9, 5), ([2, 5], [1, 3], 1, 0),
            ([], [0], 0, StoreConfig.NoLimit), ([0], [3], 9, 3), ([0, 0], [3, 4], 9, 3), ([], [], 0, StoreConfig.NoLimit), ([0, 3], [1], 5, 1),
        })
            Assert.Equal((rank, most), (rank, new StoreConfig { VIPLV = ranks, PurchaseNumber = numbers }.GetLimit(rank)));
        var row = new StoreConfig { ItemID = 7, ItemCnt = 2, JobItem = "[[7,8],[9]]", ItemListEx = "[[9,1],[0,5],[11,3]]", MoneyNumber = 60000 };
        Assert.Equal([(8, 2), (9, 1), (11, 3)], row.GetItems(2).Select(static thing => (thing.id, thing.count)));
        Assert.Equal(3_000_000_000, row.GetPrice(50000));
    }

    /// <summary>A purchase can bring several of an item.</summary>
    [Fact]
    public void The_notice_after_a_purchase_shows_how_many_items_it_brought() => Fresh.Run(static () =>
    {
        const uint ThirtyOres = 9300;
        TestClient.Begin();
        TestClient.Receive(new HA811_tagMCShoppingResult { ItemIndex = ThirtyOres, ItemCnt = 1 });
        Assert.Equal(30, BuySuccessModel.Instance.itemCnt);
    });

    [Fact]
    public void The_notice_shows_the_second_of_two_quick_purchases() => Fresh.Run(static () =>
    {
        const uint ThirtyOres = 9300, TenSands = 9301;
        using var player = Player.AtHome(90);
        foreach (var (good, text) in new[] { (ThirtyOres, "×30"), (TenSands, "×10") })
        {
            StoreModel.Instance.GetBuyResult(new() { ItemIndex = good, ItemCnt = 1 });
            Assert.True(player.Sees(() => UITestDriver.Find("_itemCountText")?.Get<Label>()?.Text == text, 0.5), text);
        }
    });

    [Fact]
    public void An_impatient_second_press_buys_nothing_more() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(90);
        var (world, hero) = (player.World, player.World.Heroes.Single());
        world.RunAndWait(() => world.Get<Wallet>().Add(hero, Money.Copper, 50000));
        WindowCenter.Instance.Open<StoreWin>(false, 2);
        player.Play.Wait(1);
        uint Buy(double delay)
        {
            uint before = Wallet.GetAmount(hero, Money.Copper);
            // Records that are still on their way keep the old delay.
            world.Faults.Delay = delay;
            player.Play.Wait(3).Click("m_Buy").Wait(1).Click("m_Buy").Wait(3);
            return before - Wallet.GetAmount(hero, Money.Copper);
        }
        uint price = Buy(delay: 2);
        Assert.NotEqual(0u, price);
        Assert.Equal(2 * price, Buy(delay: 0));
    });

    // The connection has broken before the request could reach the server.
    [Fact]
    public void A_lost_purchase_can_be_repeated_at_once() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(90);
        var (world, hero) = (player.World, player.World.Heroes.Single());
        world.RunAndWait(() => world.Get<Wallet>().Add(hero, Money.Copper, 50000));
        WindowCenter.Instance.Open<StoreWin>(false, 2);
        player.Play.Wait(1);
        NetworkFaults.Drop(world);
        player.Play.Click("m_Buy");
        player.Until(GameNetSystem.NetState.AccountLogin);
        player.Until(GameNetSystem.NetState.Connected, 20);
        player.Play.Wait(0.5);
        uint before = Wallet.GetAmount(hero, Money.Copper);
        player.Play.Click("m_Buy").Wait(1);
        Assert.NotEqual(before, Wallet.GetAmount(hero, Money.Copper));
    });

    [Fact]
    public void Plus_is_not_undone_by_the_number_keys() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(90);
        WindowCenter.Instance.Open<StoreWin>(false, 2);
        player.Play.Wait(1);
        foreach (var button in (string[])["m_SetBuyCount", "Key1", "Key2"]) player.Play.Click(button).Wait(0.2);
        // A quick tap is pressed and released between two frames.
        InputFeed.Press(UITestDriver.GetClickPoint("m_Add"));
        player.Play.Release("m_Add").Wait(0.2);
        Assert.Equal((13, false), (BuyItemController.Instance.wannaBuyCount.value, UITestDriver.CanClick("Ok")));
        // The next visit begins with one again.
        WindowCenter.Instance.CloseImmediately(nameof(StoreWin));
        WindowCenter.Instance.Open<StoreWin>(false, 2);
        player.Play.Wait(1);
        Assert.Equal("1", UITestDriver.Find("m_Count")!.Get<Label>()!.Text);
    });

    /// <summary>Otherwise the player's next press would hit the item that has moved there, and could buy it.</summary>
    [Fact]
    public void A_sold_out_item_keeps_its_place_until_the_store_is_opened_again() => Fresh.Run(static () =>
    {
        static string[] OpenStore(Player player)
        {
            WindowCenter.Instance.Open<StoreWin>();
            player.Play.Wait(1);
            return GetShownItems();
        }

        static string[] GetShownItems() => [.. WindowCenter.Instance.Get<StoreWin>()!.Owner.FindAllBelow<ShopItemCell>()
            .Select(static cell => cell.Owner.FindDeep("ItemNameText")!.Get<Label>()!.Text)];

        using var player = Player.AtHome(90);
        var before = OpenStore(player);
        StoreModel.Instance.SendBuyShopItem(StoreConfig.Get(FreeTeaGood)!, 1);
        Assert.True(player.Sees(static () => StoreModel.Instance.GetBuyCount(FreeTeaGood) == 1));
        player.Play.Wait(0.5);
        Assert.Equal(before, GetShownItems());
        WindowCenter.Instance.CloseImmediately(nameof(StoreWin));
        Assert.NotEqual(before, OpenStore(player));
    });

    static string Buy(TestWorld world, int good, int count = 1)
    {
        uint Money() => Wallet.GetAmount(world.Hero, (Money)ServerTables<StoreConfig>.Get(good)!.MoneyType);
        uint before = Money();
        world.Ask(new C0803_tagCBuyItemList { BuyItemIndex = (ushort)good, BuyCount = (ushort)count });
        return $"{before - Money()}, {world.Last<HA802_tagMCShopItemDayBuyCntInfo>()?.DayBuyCntList.FirstOrDefault(one => one.ItemIndex == good)?.BuyCnt ?? 0}";
    }

    [Fact]
    public void Goods_are_sold_at_their_price_within_their_limits() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        void Give(Money kind) => world.Do(() => world.Get<Wallet>().Add(world.Hero, kind, 9000));
        Give(Money.BoundDiamonds);
        Give(Money.Copper);
        Give(Money.TreasureMarks);

        // The free tea is given once. Three purchases cost three times the price. An order above the limit is refused.
        Assert.Equal(["0, 1", "0, 1", "15, 3", "0, 3"], [Buy(world, FreeTeaGood), Buy(world, FreeTeaGood), Buy(world, Ore, 3), Buy(world, Ore)]);
        Assert.Equal((3, 30), (PracticeWorld.Features.Packs.Count(world.Hero, 3006), PracticeWorld.Features.Packs.Count(world.Hero, 3021)));
        Assert.Equal(["0, 0", "20, 1"], [Buy(world, Chest, 2), Buy(world, Chest)]);
        Assert.Equal("250, 10", Buy(world, Draught, 10));
        // Refused: the hero's level is too low, he lacks the currency, or he has no guild.
        Assert.Equal(["0, 0", "0, 0", "0, 0"], [Buy(world, GreatChest), Buy(world, PetByDeed), Buy(world, GuildVoucher)]);
        // The mystery shop sells only its current offers, and whistles refresh them.
        world.Do(() => world.Get<Shop>().OnLogin(world.Hero));
        var tray = world.Last<HA816_tagMCMysticalShopInfo>()!.GoodsList.Select(static good => (int)good.GoodsID).ToArray();
        Give(Money.Diamonds);
        Assert.Equal(MostOnTray, tray.Length);
        Assert.All(ServerTables<StoreConfig>.All.Where(static good => good.ShopType == (int)StoreFunc.MysteryStore && good.LV <= 30),
            good => Assert.Equal((good.ID, tray.Contains(good.ID)), (good.ID, Buy(world, good.ID) != "0, 0")));
        world.Ask(new CA232_tagCMRefreshMysticalShop());
        Assert.Equal(1, world.Last<HA816_tagMCMysticalShopInfo>()!.RefreshCnt);

        // The daily reset is at five in the morning.
        world.Clock.Move(24 * 3600);
        Give(Money.BoundDiamonds);
        Assert.Equal(["0, 1", "5, 1"], [Buy(world, FreeTeaGood), Buy(world, Ore)]);
    });

    // A player paid diamonds for a pet boost of which his hero had already used all that a hero can.
    [Fact]
    public void A_hero_can_buy_only_what_he_can_still_use() => Fresh.Run(static () =>
    {
        const int Boost = 3534, BoostGood = 8033, EggGood = 8037, Uses = 10;
        using var player = Player.AtHome(90);
        var (world, hero) = (player.World, player.World.Heroes.Single());
        world.RunAndWait(() => { foreach (var money in new[] { Money.Diamonds, Money.BoundDiamonds }) world.Get<Wallet>().Add(hero, money, 9000); });
        player.Play.Wait(0.5);
        int Held() => PracticeWorld.Features.Packs.Count(hero, Boost);
        int left = PackModel.Instance.GetLifetimeUsesLeft(ItemConfig.Get(Boost)!);
        Assert.InRange(left, 0, Uses);
        Assert.Equal(left, BuyItemController.Instance.GetBuyCountLimit(BoostGood, 0));
        // The server refuses what the client's buttons don't offer.
        void Order(int good, int count)
        {
            GameNetSystem.Instance.SendInfo(new C0803_tagCBuyItemList { BuyItemIndex = (ushort)good, BuyCount = (ushort)count });
            player.Play.Wait(0.5);
        }
        Order(BoostGood, left + 1);
        Assert.Equal(0, Held());
        if (left > 0) Order(BoostGood, left);
        Assert.Equal(left, Held());
        Assert.Equal(Language.Get("Store_LimitReached"), ShopItemCell.GetRefusal(StoreConfig.Get(BoostGood)!));
        Assert.Null(ShopItemCell.GetRefusal(StoreConfig.Get(EggGood)!));
        Order(EggGood, 1);
        Assert.Equal(Language.Get("Store_AlreadyOwned"), ShopItemCell.GetRefusal(StoreConfig.Get(EggGood)!));
    });

    [Fact]
    public void Goods_need_the_level_of_their_items() => Assert.Empty(ServerTables<StoreConfig>.All
        .Where(static good => good.GetItems(1).Any(item => ServerTables<ItemConfig>.Get(item.id)?.UseLV > good.LV)).Select(static good => good.ID));

    [Fact]
    public void A_player_who_pays_the_pedlar_for_other_goods_gets_none_that_he_has_bought_out() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 145);
        int[] Offered() => [.. world.Last<HA816_tagMCMysticalShopInfo>()!.GoodsList.Select(static good => (int)good.GoodsID)];
        world.Do(() =>
        {
            foreach (var kind in (Money[])[Money.Copper, Money.BoundDiamonds, Money.Diamonds]) world.Get<Wallet>().Add(world.Hero, kind, 90000);
            world.Get<Shop>().OnLogin(world.Hero);
        });
        int[] bought = Offered();
        Assert.All(bought, good => Assert.EndsWith(", 1", Buy(world, good)));
        world.Ask(new CA232_tagCMRefreshMysticalShop());
        Assert.Equal(MostOnTray, Offered().Except(bought).Count());
    });

    /// <summary>A player who bought a good this morning in the far east can't buy it again after his flight home.</summary>
    [Fact]
    public void A_purchase_counts_for_the_same_day_in_another_time_zone() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.BoundDiamonds, 9000));
        world.Hero.Features["Shop.Purchases"] =
            JsonNode.Parse($$"""{ "Goods": { "{{Ore}}": { "Count": 3, "On": "{{Clocks.Now:yyyy-MM-dd}}T05:01:00+14:00" } } }""");
        Assert.Equal("0, 3", Buy(world, Ore));
    });

    /// <summary>Only unique goods are sold once in a hero's life. What he can buy several times is there again tomorrow or next week.</summary>
    [Fact]
    public void Goods_that_can_be_bought_several_times_come_back() => Assert.Empty(ServerTables<StoreConfig>.All
        .Where(static good => good.RefreshType == 0 && good.PurchaseNumber.Any(static most => most > 1)).Select(static good => good.ID));

    /// <summary>The merchant's goods change while the player reads about one of them. Otherwise a late press would buy another one.</summary>
    [Fact]
    public void The_details_of_a_good_stay_when_it_is_gone() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(110);
        player.World.RunAndWait(() => player.World.Get<Wallet>().Add(player.World.Heroes.First(), Money.Diamonds, 50000));
        WindowCenter.Instance.Open<StoreWin>();
        player.Play.Wait(1).Click("Merchant").Wait(0.5);
        int[] goods = [.. StoreModel.Instance.TryGetStoreDatas(StoreFunc.MysteryStore).Select(static good => good.shopId)];
        player.Play.Click(ItemConfig.Get(StoreConfig.Get(goods[^1])!.ItemID)!.ItemName).Wait(0.5);
        Assert.True(UITestDriver.CanClick("m_Buy"));
        StoreModel.Instance.OnClickShopCell(StoreConfig.Get(goods[^1])!);
        player.Play.Wait(1);
        PackageRegedit.Distribute(new HA816_tagMCMysticalShopInfo
        {
            GoodsList = [.. goods.SkipLast(1).Select(static id => new HA816_tagMCMysticalShopInfo.tagMCMysticalShopGoods { GoodsID = (uint)id })],
        });
        WindowCenter.Instance.Close<ItemTipWin>();
        player.Play.Wait(1);
        Assert.Equal((goods[^1], false), (BuyItemController.Instance.goodId, UITestDriver.CanClick("m_Buy")));

        // If the player pays for other goods, he sees the first of them.
        player.Play.Click("m_RefreshCommodities").Wait(0.5).Click("m_ConfirmBtn").Wait(1);
        Assert.Equal(StoreModel.Instance.TryGetStoreDatas(StoreFunc.MysteryStore)[0].shopId, BuyItemController.Instance.goodId);

        // A link to another good works while the store is open.
        StoreLinks.Open(StoreConfig.Get(Draught + 1)!);
        player.Play.Wait(0.5);
        Assert.Equal(Draught + 1, BuyItemController.Instance.goodId);
    });

    /// <summary>The main store opens at level 23. Until then, the bag's store kept showing the goods for the level of the last login.</summary>
    [Fact]
    public void The_bag_sells_better_equipment_as_soon_as_the_hero_has_the_level() => Fresh.Run(static () =>
    {
        const int moonwellRobe = 8207;
        using var player = Player.AtHome(2, job: 2);
        bool IsSold() => StoreModel.Instance.TryGetStoreDatas(StoreFunc.BagStore).Exists(static good => good.shopId == moonwellRobe);
        Assert.False(IsSold());
        player.World.RunAndWait(() => player.World.Get<Experience>().AddExp(player.World.Heroes.First(),
            (uint)ServerTables<PlayerLVConfig>.Get(2)!.EXP2));
        Assert.True(player.Sees(IsSold, 3));
    });
}
