using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Commerce;

public class FlashSaleTests
{
    const int SaleGood = 9310, EveningSaleGood = 9313, RushGood = 9320;

    static bool Buys(TestWorld world, int good, int count = 1)
    {
        world.Ask(new C0803_tagCBuyItemList { BuyItemIndex = (ushort)good, BuyCount = (ushort)count });
        return world.Last<HA811_tagMCShoppingResult>() is not null;
    }

    /// <summary>
    /// The old price shown beside a sale is what the items cost in the everyday shops, in the same currency. Prices of the mystery shop count
    /// only for items that no other shop sells.
    /// </summary>
    [Fact]
    public void Sales_are_cheaper_than_the_shops() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        StoreConfig[] goods = [.. PracticeWorld.ServerTables<StoreConfig>.All];
        int[] everyday = [(int)StoreFunc.DayStore, (int)StoreFunc.CommonStore, (int)StoreFunc.GrowStrongerStore, (int)StoreFunc.BindStore,
            (int)StoreFunc.IntegralStore];

        int PriceIn(IEnumerable<int> shops, Item thing, int money) => goods
            .Where(good => shops.Contains(good.ShopType) && good.ItemID == thing.id && good.MoneyType == money)
            .Select(good => good.MoneyNumber * thing.count / good.ItemCnt).DefaultIfEmpty().Min();

        foreach (var sale in goods.Where(static good => good.ShopType == (int)StoreFunc.Sales))
        {
            int usual = sale.GetItems(1).Sum(thing => PriceIn(everyday, thing, sale.MoneyType) is > 0 and var price
                ? price : PriceIn([(int)StoreFunc.MysteryStore], thing, sale.MoneyType));
            Assert.Equal((sale.ID, usual), (sale.ID, sale.MoneyOriginal));
            Assert.InRange(sale.MoneyNumber, 1, usual - 1);
        }
    });

    [Fact]
    public void An_open_page_does_not_keep_the_goods_of_a_sale_that_is_over() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        player.World.RunAndWait(() => player.World.Get<Campaigns>().Set(Operation.FlashSale, 1, "10:00-14:00", "18:00-22:00"));
        player.Play.Wait(1);
        WindowCenter.Instance.Open<FlashSaleWin>();
        bool Offers(int good) => player.Sees(() => UITestDriver.Find($"{StoreConfig.Get(good)!.MoneyOriginal}") is not null, 2);
        Assert.True(Offers(SaleGood));
        player.Play.Host.Clock.Start += TimeSpan.FromHours(2);
        player.Play.Wait(2);
        Assert.Equal((false, true), (Offers(SaleGood), Offers(EveningSaleGood)));
    });

    /// <summary>When a bargain ends, the others move up. The player must be able to see which one he has pressed.</summary>
    [Fact]
    public void The_question_before_a_bargain_names_its_goods() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        WindowCenter.Instance.Open<MysticalPurchaseWin>();
        player.Play.Wait(1).Click("Buy").Wait(1);
        Assert.NotNull(UITestDriver.Find("for River Jade ×10, Star Iron ×5"));
    });

    [Fact]
    public void Who_closes_the_bargains_is_asked_each_time() => Fresh.Run(static () =>
    {
        const int bargainsTab = 18;
        using var player = Player.AtHome(60);
        static bool IsAsked() => WindowCenter.Instance.IsOpen("ToggleConfirmWin");
        WindowCenter.Instance.Open<OpenServerActivityWin>(functionOrder: bargainsTab);
        player.Play.Wait(1).Click("Close");
        Assert.True(player.Sees(IsAsked, 3));
        player.Play.Wait(0.5).Click(Language.Get("PopConfirmWin_Cancel")).Wait(0.5);
        Assert.False(IsAsked());
        player.Play.Click("Close");
        Assert.True(player.Sees(IsAsked, 3));
    });

    /// <summary>When the second sale begins, its "Buy" takes the place of its "Remind me", or of the "Buy" of the first one.</summary>
    [Theory, InlineData(0, "FlashRushToBuy102"), InlineData(1, "FlashRushToBuy101")]
    public void A_press_just_as_a_sale_begins_buys_nothing(int selected, string caption) => Fresh.Run(() =>
    {
        using var player = Player.AtHome(60);
        player.World.RunAndWait(() =>
        {
            player.World.Get<Wallet>().Add(player.World.Heroes.First(), Money.Diamonds, 9000);
            player.World.Get<Campaigns>().Set(Operation.FlashRushToBuy, 1, "10:00-12:01", "12:01-14:00");
        });
        player.Play.Wait(1);
        WindowCenter.Instance.Open<FlashRushToBuyWin>();
        player.Play.Wait(1);
        var sales = FlashRushToBuyModel.GetOperationFlashRushToBuy()!.flashShops;
        FlashRushToBuyModel.Instance.UpdateSelectFlashSaleTime(sales[selected]);
        Assert.Equal(Language.Get(caption), UITestDriver.Find("btnText")!.Get<Label>()!.Text);
        var (button, diamonds) = (UITestDriver.GetClickPoint("buybtn"), PlayerDatas.Instance.baseData.diamond);
        Assert.True(player.Sees(() => FlashRushToBuyModel.Instance.presentFlashShop == sales[1]
            && UITestDriver.Find("btnText")!.Get<Label>()!.Text == Language.Get("FlashRushToBuy102"), 70));
        player.Play.Wait(0.2).Click(button).Wait(1);
        Assert.Equal(diamonds, PlayerDatas.Instance.baseData.diamond);
        player.Play.Click(button).Wait(1);
        Assert.True(PlayerDatas.Instance.baseData.diamond < diamonds);
    });

    [Fact]
    public void The_selected_sale_stays_selected_after_a_reconnect() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        player.World.RunAndWait(() => player.World.Get<Campaigns>().Set(Operation.FlashRushToBuy, 1, "10:00-14:00", "18:00-22:00"));
        player.Play.Wait(1);
        WindowCenter.Instance.Open<FlashRushToBuyWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<FlashRushToBuyWin>(), 5));
        var model = FlashRushToBuyModel.Instance;
        model.UpdateSelectFlashSaleTime(FlashRushToBuyModel.GetOperationFlashRushToBuy()!.flashShops[1]);
        PracticeWorld.NetworkFaults.Drop(player.World);
        player.Until(GameNetSystem.NetState.AccountLogin);
        player.Until(GameNetSystem.NetState.Connected, 20);
        player.Play.Wait(2);
        Assert.Equal(1, model.presentFlashShop?.timeIndex);
    });

    [Fact]
    public void Sales_keep_their_hours_and_their_stock() => Fresh.Run(static () =>
    {
        // The test clock starts at noon.
        using var world = new TestWorld(60);
        var ben = world.Add("Ben", 60);
        foreach (var hero in new[] { world.Hero, ben }) world.Do(() => world.Get<Wallet>().Add(hero, Money.Diamonds, 9000));
        Assert.False(Buys(world, SaleGood));
        world.Do(() => world.Get<Campaigns>().Set(Operation.FlashSale, 1, "10:00-14:00", "18:00-22:00"));
        Assert.Equal([false, true, false, false],
            [Buys(world, SaleGood, 4), Buys(world, SaleGood, 3), Buys(world, SaleGood), Buys(world, EveningSaleGood)]);
        world.Clock.Move(7 * 3600);
        Assert.Equal([false, true], [Buys(world, SaleGood), Buys(world, EveningSaleGood)]);

        world.Do(() => world.Get<Campaigns>().Set(Operation.FlashRushToBuy, 1, "19:00-19:30"));
        world.Do(() => { for (int i = 0; i < FlashRushToBuy.Stock - 1; i++) world.Get<FlashRushToBuy>().CountSale(PracticeWorld.ServerTables<StoreConfig>.Get(RushGood)!, 1); });
        Assert.True(Buys(world, RushGood));
        world.Ask(new C0803_tagCBuyItemList { BuyItemIndex = RushGood, BuyCount = 1 }, ben);
        Assert.Null(world.Last<HA811_tagMCShoppingResult>());
        // A player books the reminder for a sale once and can cancel it.
        world.Ask(new CAA05_tagCMFlashSaleAppointment { GoodsID = 1, State = 1 });
        Assert.Equal(1, world.Last<HAA18_tagMCFlashSaleAppointmentInfo>()!.GoodsList.Single().State);
        world.Ask(new CAA05_tagCMFlashSaleAppointment { GoodsID = 1, State = 1 });
        Assert.Null(world.Last<HAA18_tagMCFlashSaleAppointmentInfo>());
    });

    [Fact]
    public void A_closed_sale_notice_stays_closed() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(60);
        void Run() => player.World.RunAndWait(() => player.World.Get<Campaigns>().Set(Operation.FlashRushToBuy, 1, "12:00-12:30"));
        Run();
        Assert.True(player.Sees(static () => OpenServerActivityNotifyModel.Instance.ShouldShowFlashRushToBuy, 30), "nobody announces the sale");
        OpenServerActivityNotifyModel.Instance.SetCloseFlashRushToBuyList();
        Run();
        Assert.False(player.Sees(static () => OpenServerActivityNotifyModel.Instance.ShouldShowFlashRushToBuy, 5), "the card comes back");
    });

    /// <summary>The page can be opened an hour before a sale. It must not say then that the sale is over.</summary>
    [Theory]
    [InlineData(Operation.FlashSale, JumpUIType.FlashSale, 20904)]
    [InlineData(Operation.FlashRushToBuy, JumpUIType.FlashRushToBuy, 20914)]
    public void A_sale_can_begin_while_the_player_waits_on_its_page(Operation kind, JumpUIType page, int redPoint) => Fresh.Run(() =>
    {
        using var player = Quests.StoryTests.Begin(60, later: TimeSpan.FromMinutes(59));
        player.World.RunAndWait(() => player.World.Get<Campaigns>().Set(kind, 1, "13:00-14:00"));
        Assert.True(player.Sees(() => OperationTimeHepler.Instance.SatisfyAdvanceCondition(kind), 5));
        WindowJumpMgr.Instance.WindowJumpTo(page);
        Assert.True(player.Sees(static () => UITestDriver.Find("Begins in") is not null, 5));
        Assert.Null(UITestDriver.Find(Language.Get("ActivityEnd")));
        player.Play.FrameLength = 0.25;
        Assert.True(player.Sees(() => OperationTimeHepler.Instance.SatisfyOpenCondition(kind) && UITestDriver.Find("59 min") is not null, 70));
        // The player sees the sale, so nothing has to remind him of it.
        Assert.Equal(RedPointState.None, RedpointCenter.Instance.GetRedpointState(redPoint));
        // The page shows the hero's money, also what he gets meanwhile.
        player.World.RunAndWait(() =>
        {
            foreach (var money in (Money[])[Money.Copper, Money.Diamonds])
                player.World.Get<Wallet>().Add(player.World.Heroes.First(), money, 7_000_000);
        });
        Assert.True(player.Sees(static () => UITestDriver.Find("7000") is not null, 5));
    });
}
