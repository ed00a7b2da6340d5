using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Bag = PracticeWorld.Features.Packs;

namespace Client.Tests.Events;

/// <summary>The treasure hunts, the lucky treasure, the wishing pool and the wheel of fortune.</summary>
public class DrawTests
{
    const int HuntType = 1;

    [Fact]
    public void Finds_can_be_sorted_again_after_the_clock_was_set_back() => Fresh.Run(static () =>
    {
        World.TestClient.Begin();
        var play = World.TestClient.Play;
        WindowCenter.Instance.Open<XBWarehouseWin>();
        play.Wait(1).Click("sortBtn").Run();
        var button = UITestDriver.Find("sortBtn")!.Get<PressButton>()!;
        Assert.False(button.Interactable);
        play.Host.Clock.Start = play.Host.Clock.Start.AddHours(-1);
        play.Wait(7);
        Assert.True(button.Interactable);
    });

    /// <summary>The request names a slot, and sorting moves the finds to other slots.</summary>
    [Fact]
    public void A_pressed_find_is_taken_out_while_the_server_sorts_them() => Fresh.Run(static () =>
    {
        const int potion = 3003, staff = 12201;
        using var player = Player.AtHome(60);
        player.World.RunAndWait(() =>
        {
            foreach (int item in (int[])[staff, potion]) player.World.Get<Bag>().TryAdd(player.World.Heroes.First(), item, pack: PackType.Treasure);
        });
        WindowCenter.Instance.Open<XBWarehouseWin>();
        player.Play.Wait(1);
        player.World.Faults.Delay = 1;
        player.Play.Click("sortBtn");
        WindowCenter.Instance.Get<XBWarehouseWin>()!.Owner.FindBelow<XBGridCell>()!.Owner.FindBelow<ItemCell>()!.button!.OnClick(new());
        player.Play.Wait(4);
        Assert.Equal(potion, (int)Assert.Single(HappyXBModel.FoundItems).itemId);
    });

    /// <summary>The odds shown in the window are those that the server draws by, and the prizes match the shown items.</summary>
    [Fact]
    public void Shown_odds_match_the_real_ones() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        string[] draws = [.. ServerTables<XBGetItemConfig>.All.Select(static row => $"{row.TreasureType}_{row.MinLV}"), "Net"];
        foreach (string draw in draws)
        {
            DrawPrize[] lots = DrawPrize.GetPrizes(draw);
            Assert.Equal(1000, lots.Sum(static lot => lot.Weight));
            static string Name(DrawPrize lot) => ServerTables<ItemConfig>.Get(lot.ItemId)!.ItemName + (lot.Count > 1 ? $" ×{lot.Count}" : "");
            var drawn = lots.Select(static lot => (Name(lot), $"{lot.Weight / 10m:0.#}%"));
            var told = OddsList.Read(ServerTables<LanguageConfig>.Get($"DrawOdds_{draw}")!.content).Where(static line => line.Share != "");
            Assert.Equal(drawn.Order(), told.Order());
        }
        foreach (var board in ServerTables<XBGetItemConfig>.All)
        {
            DrawPrize[] lots = DrawPrize.GetPrizes($"{board.TreasureType}_{board.MinLV}");
            Assert.Equal(lots.Select(static lot => new XBGetItem(lot.Grid, lot.ItemId, lot.Count)), board.GetBoard(1, ServerTables<ItemConfig>.Get));
            Assert.Equal(board.LuckyGridNum, Assert.Single(lots, static lot => lot.IsMainPrize).Grid);
        }
    });

    /// <summary>
    /// One draw is free, others cost items or money. The best prize comes at the latest after the number of draws that the window states.
    /// </summary>
    [Fact]
    public void The_best_prize_comes_at_the_latest_when_promised() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        int CountPrizes() => Bag.GetPack(world.Hero, PackType.Treasure).Values.Sum(static one => one.Count);
        bool Look(int way, int index = XBFuncSet.SingleDraw)
        {
            world.Ask(new CA568_tagCMRequestTreasure { TreasureType = HuntType, TreasureIndex = (byte)index, CostType = (byte)way });
            return world.Last<HA350_tagMCTreasureResult>() is not null;
        }

        Assert.Equal([true, false, false, false], [Look(XBFuncSet.Free), Look(XBFuncSet.Free), Look(XBFuncSet.ByMoney), Look(XBFuncSet.ByTools)]);
        world.Do(() => { world.Get<Bag>().TryAdd(world.Hero, 9503, 10); world.Get<Wallet>().Add(world.Hero, Money.BoundDiamonds, 600); });
        bool tools = Look(XBFuncSet.ByTools, XBFuncSet.MultipleDraw), more = Look(XBFuncSet.ByTools),
            money = Look(XBFuncSet.ByMoney, XBFuncSet.MultipleDraw);
        Assert.Equal((true, false, true), (tools, more, money));
        Assert.Equal((510u, 210u), (Wallet.GetAmount(world.Hero, Money.BoundDiamonds), Wallet.GetAmount(world.Hero, Money.TreasureMarks)));
        int luck, looks = 0;
        do
        {
            Assert.True(Look(XBFuncSet.ByMoney));
            luck = world.Last<HA351_tagMCTreasureInfo>()!.TreasuerInfoList[0].LuckValue;
            looks++;
        }
        while (luck > 0);
        Assert.InRange(looks, 1, 41);
        Assert.Equal(["HappyXB"], world.Sent.OfType<H0212_tagNotifyCode>().Select(static one => one.Msg));

        int waits = CountPrizes(), had = Bag.GetPack(world.Hero, PackType.Item).Values.Sum(static one => one.Count);
        Assert.True(waits > 0);
        world.Ask(new CA309_tagCMDropItemToOtherPack { SrcBackpack = (byte)PackType.Treasure, DesBackPack = (byte)PackType.Item, IsAll = 1 });
        Assert.Equal((0, had + waits), (CountPrizes(), Bag.GetPack(world.Hero, PackType.Item).Values.Sum(static one => one.Count)));
        world.Clock.Move(20 * 3600 - 60);
        Assert.False(Look(XBFuncSet.Free));
        world.Clock.Move(60);
        Assert.True(Look(XBFuncSet.Free));
    });

    /// <summary>One wish is granted each morning. A player who was away for several days gets all of them.</summary>
    [Theory]
    [InlineData(1)] [InlineData(2)] [InlineData(9)]
    public void One_wish_is_granted_each_morning(int nights) => Fresh.Run(() =>
    {
        const int best = 0;
        using var world = new TestWorld(level: 60);
        HAA1A_tagMCActWishingWellPlayerInfo Look()
        {
            world.Do(() => { world.Sent.Clear(); world.Get<WishingPool>().OnLogin(world.Hero); });
            return world.Last<HAA1A_tagMCActWishingWellPlayerInfo>()!;
        }

        world.Do(() => world.Get<Campaigns>().Set(Operation.WishingWellInfo, 3));
        var things = Look().WellItemInfo;
        for (byte i = 0; i < 5; i++) world.Ask(new CAA06_tagCMActWishing { SrcIndex = i, DesWellType = 1, DesIndex = i });
        Assert.Equal(things.Take(5).Select(static one => one.ItemID), Look().CurAwardItemInfo.Select(static one => one.ItemID));
        world.Clock.Move(nights * 24 * 3600);
        var granted = Look().LastAwardItemInfo.Select(static one => one.ItemID).ToArray();
        Assert.Equal(Math.Min(nights, 3), granted.Length);
        if (nights > 2) Assert.Contains(things[best].ItemID, granted);
        for (int i = 0; i < 2; i++) world.Ask(new CA504_tagCMPlayerGetReward { RewardType = (byte)GotServerRewardType.Def_RewardType_WishingWell });
        Assert.Empty(Look().LastAwardItemInfo);
    });

    /// <summary>The diamonds that a campaign's request costs: the first and the second time today, and the first time tomorrow.</summary>
    static ((uint, uint), uint) CostsTodayAndTomorrow<T>(TestWorld world, Operation campaign) where T : GameNetPackBasic, new()
    {
        world.Do(() => { world.Get<Campaigns>().Set(campaign, 3); world.Get<Wallet>().Add(world.Hero, Money.Diamonds, 100); });
        uint Costs()
        {
            uint before = Wallet.GetAmount(world.Hero, Money.Diamonds);
            world.Ask(new T());
            return before - Wallet.GetAmount(world.Hero, Money.Diamonds);
        }
        var today = (Costs(), Costs());
        world.Clock.Move(24 * 3600);
        return (today, Costs());
    }

    [Fact]
    public void Daily_limits_and_prices_of_draws_are_reset() => Trial.RunAll(
        new("a wish comes true at five in the morning", 60, static world =>
        {
            int CountGrantedWishes(double later)
            {
                world.RunAfter(later * 3600, () => world.Get<WishingPool>().OnLogin(world.Hero));
                return world.Last<HAA1A_tagMCActWishingWellPlayerInfo>()!.LastAwardItemInfo.Length;
            }
            world.Do(() => world.Get<Campaigns>().Set(Operation.WishingWellInfo, 3));
            CountGrantedWishes(0);
            world.Ask(new CAA06_tagCMActWishing { DesWellType = 1 });
            return (CountGrantedWishes(16.9), CountGrantedWishes(0.2));
        }, (0, 1)),
        new("another choice of wishes costs more each time, and begins anew with the day", 60,
            static world => CostsTodayAndTomorrow<CAA07_tagCMActWishingRefresh>(world, Operation.WishingWellInfo), ((5u, 10u), 5u)),
        new("another choice of wishes is free every eight hours", 60, static world =>
        {
            bool IsFreeAfter(double hours)
            {
                world.Clock.Move(hours * 3600);
                world.Ask(new CAA07_tagCMActWishingRefresh { IsFree = 1 });
                return world.Last<HAA1A_tagMCActWishingWellPlayerInfo>() is not null;
            }
            world.Do(() => world.Get<Campaigns>().Set(Operation.WishingWellInfo, 3));
            return (IsFreeAfter(0), IsFreeAfter(0), IsFreeAfter(7.9), IsFreeAfter(0.1));
        }, (true, false, false, true)),
        new("the first cast of a day is for nothing", 60,
            static world => CostsTodayAndTomorrow<CAA08_tagCMStartLuckyTreasure>(world, Operation.LuckyTreasure), ((0u, 5u), 0u)),
        new("the wheel turns as often as his rank allows", 60, static world =>
        {
            world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.Diamonds, 900));
            bool TurnWheel()
            {
                world.Ask(new CA517_tagCMStartBindJadeWheel());
                return world.Last<HA324_tagMCBindJadeWheelResult>() is not null;
            }
            int may = Vip.GetPrivilege(world.Hero, (int)VipPrivilegeType.BindJadeWheel);
            return (may > 0, Enumerable.Range(0, may + 3).Count(_ => TurnWheel()) == may);
        }, (true, true)));

    /// <summary>The light passes the prize once, goes round again and stops on it.</summary>
    [Fact]
    public void The_running_light_stops_on_the_prize()
    {
        const int places = 14;
        foreach (int turn in (int[])[0, 1, 9])
            for (int from = 0; from <= places; from++)
                for (int goal = 1; goal <= places; goal++)
                {
                    var steps = RingAnimation.Steps(turn, from, goal, places).ToArray();
                    Assert.Equal((goal, 2), (steps[^1].Place, steps.Count(step => step.Place == goal)));
                    Assert.All(steps.Zip(steps.Skip(1)), static pair => Assert.Equal(pair.First.Place % places + 1, pair.Second.Place));
                    Assert.InRange(steps.Sum(static step => step.Wait), 0, 4);
                }
    }

    [Theory, InlineData(4, false), InlineData(5, true), InlineData(14, false), InlineData(15, false)]
    public void The_light_does_not_run_to_a_place_that_it_never_reaches(int goal, bool runs)
    {
        List<XBGetItem> ring = [.. Enumerable.Range(1, 14).Where(static place => place != 4).Select(static place => new XBGetItem(place, 1, 1))];
        Assert.Equal(runs, RingAnimation.CanReach(goal, ring));
    }

    /// <summary>The pointer stops inside the field that has won, and never where it stopped the last time.</summary>
    [Fact]
    public void The_wheel_stops_in_the_winning_field()
    {
        AngleClass[] fields = [new(0, 110, 20), new(347, 352, 60), new(350, 370, 40)];
        foreach (var field in fields)
            for (float chance = 0; chance <= 1; chance += 0.25f)
            {
                float at = field.GetStopAngle(chance, -1), again = field.GetStopAngle(chance, at);
                foreach (float stop in (float[])[at, again])
                    Assert.InRange(stop < field.AngleStart ? stop + 360 : stop, field.AngleStart + 1, field.AngleEnd - 1);
                Assert.True(MathF.Abs(at - again) > 0.2f);
                Assert.True(field.Contains(at));
            }
    }

    /// <summary>
    /// Two quick presses pay once. With the animation switched off the player can draw again at once. The open page shows the turns of a new day.
    /// </summary>
    [Fact]
    public void Two_quick_presses_turn_the_wheel_once() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(60);
        var wheel = WheelOfFortuneModel.Instance;
        player.World.RunAndWait(() => player.World.Get<Wallet>().Add(player.World.Heroes.First(), Money.Diamonds, 100));
        WindowCenter.Instance.Open<OpenServerActivityWin>(false, 16);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<WheelOfFortuneWin>()));
        player.Play.Wait(0.5).Click("m_Toggle").Click("m_LotteryBtn").Click("m_LotteryBtn");
        Assert.True(player.Sees(() => wheel.Number == 1, 5));
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.diamond == 200 - wheel.NeedJade + wheel.WonDiamonds, 5));
        player.Play.Host.Clock.Start += Clocks.Now.Date.AddDays(1) - Clocks.Now;
        Assert.True(player.Sees(static () => UITestDriver.Find("Spins left today: 1") is not null, 10), "yesterday's turns");
    });

    /// <summary>Automatic drawing stops when the campaign ends, and sends no more requests.</summary>
    [Fact]
    public void Automatic_drawing_stops_with_the_campaign() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(60);
        var net = LuckyTreasureModel.Instance;
        player.World.RunAndWait(() =>
        {
            player.World.Get<Campaigns>().Set(Operation.LuckyTreasure, 2);
            player.World.Get<Wallet>().Add(player.World.Heroes.First(), Money.Diamonds, 500);
        });
        Assert.True(player.Sees(() => net.IsOpen && PlayerDatas.Instance.baseData.diamond >= 500, 5));
        WindowCenter.Instance.Open<AutomaticTreasureWin>();
        Assert.True(player.Sees(() =>
        {
            // The grand prize also ends the automatic draws, so the player begins again.
            if (WindowCenter.Instance.IsOpen<BestLuckyTreasureItemWin>())
            {
                WindowCenter.Instance.Close<BestLuckyTreasureItemWin>();
                WindowCenter.Instance.Open<AutomaticTreasureWin>();
            }
            return net.autoLuckyItems.Count >= 2;
        }, 5));
        OperationTimeHepler.Instance.ForceStopOperation(Operation.LuckyTreasure);
        Assert.True(player.Sees(static () => UITestDriver.Find("treasureBtn_Text")!.Get<Label>()!.Text == "Start", 1));
        int caught = net.autoLuckyItems.Count;
        player.Play.Click("treasureBtn");
        Assert.False(player.Sees(() => net.autoLuckyItems.Count > caught + 1, 1.5));
    });

    [Fact]
    public void The_grand_prize_is_shown_even_if_the_player_has_already_drawn_again() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60);
        player.World.RunAndWait(() => player.World.Get<Campaigns>().Set(Operation.LuckyTreasure, 1));
        var net = LuckyTreasureModel.Instance;
        Assert.True(player.Sees(() => net.IsOpen, 5));
        var prizes = net.GetOperation()!.luckTreasureItems;
        foreach (var prize in new[] { prizes[^1], prizes[0] }) net.UpdateLuckyTreasureResult(new() { ItemID = (uint)prize.itemId, ItemCnt = 1 });
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<BestLuckyTreasureItemWin>(), 5));
        Assert.NotNull(UITestDriver.Find(ItemConfig.Get(prizes[^1].itemId)!.ItemName));
    });

    /// <summary>An item that is dragged onto a wish field becomes a wish. Dropped anywhere else, it returns to its place.</summary>
    [Fact]
    public void Items_are_wished_for_by_dragging() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(60);
        var well = WishingPoolModel.Instance;
        player.World.RunAndWait(() =>
        {
            player.World.Get<Campaigns>().Set(Operation.WishingWellInfo, 2);
            player.World.Get<WishingPool>().OnLogin(player.World.Heroes.First());
        });
        Assert.True(player.Sees(() => well.TryGetPoolDataByIndex(0, out _), 5));
        var offered = well.poolDataDict.Values.ToArray();
        WindowCenter.Instance.Open<OpenServerActivityWin>(false, 15);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<WishingPoolWin>()));
        var cells = WindowCenter.Instance.Get<WishingPoolWin>()!.Owner.FindAllBelow<PoolItemCell>();
        player.Play.Wait(0.5).Press("poolItemCells").Move("lookAllBtn").Release("dragItem");
        Assert.All(cells, static cell => Assert.True(cell.HasItem));
        Assert.Empty(well.wishingDataDict.Values.Where(static one => one.itemId != 0));
        player.Play.Press("poolItemCells").Move("wishingCells").Release("dragItem");
        Assert.True(player.Sees(() => well.wishingDataDict.Values.Any(offered.Contains), 5));

        // Other offers become free while the player reads a question. He has no diamonds, and needs none.
        player.World.RunAndWait(() =>
        {
            var hero = player.World.Heroes.First();
            player.World.Get<Wallet>().Pay(hero, Money.Diamonds, Wallet.GetAmount(hero, Money.Diamonds));
        });
        player.Play.Click("freeRefreshWishBtn").Wait(0.5).Click("popConfirmBtn").Wait(1).Click("moneyRefreshWishBtn").Wait(0.5);
        player.Play.Host.Clock.Start = player.Play.Host.Clock.Start.AddHours(8);
        player.Play.Wait(1).Click("popConfirmBtn").Wait(1);
        Assert.True(well.TryGetFreeWishCoolTime(out _));

        // The event ends while the player is asked whether he wants other offers.
        player.World.RunAndWait(() => player.World.Get<Campaigns>().Set(Operation.WishingWellInfo, 0));
        player.Play.Wait(1);
        well.SendRefreshPoolInfo(isFree: false);
        Assert.True(player.Sees(static () => UITestDriver.Find("This event is over.") is not null, 3));
    });
}
