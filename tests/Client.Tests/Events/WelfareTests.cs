using Client.Tests.World;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Bag = PracticeWorld.Features.Packs;

namespace Client.Tests.Events;

public class WelfareTests
{
    const double Day = 24 * 3600;

    /// <summary>The sign-in state as numbers: days signed, days that can be made up, signed today, first round, total.</summary>
    static string DescribeSignIn(TestWorld world) => world.Last<HA30D_tagMCDaySignInfo>() is { } record
        ? $"{record.DaySignCount} {record.ReplenishSignCount} {record.IsSign} {record.IsFrist} {record.TotalSignCount}" : "nothing";

    /// <summary>
    /// A day can be signed once. Missed days can be made up after today's sign-in, but no more than were missed. If the player agrees to pay for a
    /// missed day after midnight, he first gets the new day for free.
    /// </summary>
    [Fact]
    public void Missed_days_can_be_signed_after_todays() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        string Sign(byte day)
        {
            world.Ask(new CA509_tagCMDaySign { Day = day });
            return DescribeSignIn(world);
        }
        Assert.Equal(["1 0 1 1 1", "nothing", "nothing"], [Sign(0), Sign(0), Sign(1)]);
        world.Clock.Move(3 * Day);
        int stones = Bag.Count(world.Hero, 3231);
        uint diamonds = Wallet.GetAmount(world.Hero, Money.Diamonds);
        Assert.Equal(("2 2 1 1 2", diamonds), (Sign(1), Wallet.GetAmount(world.Hero, Money.Diamonds)));
        Assert.Equal(["nothing", "3 1 1 1 3", "4 0 1 1 4", "nothing"], [Sign(0), Sign(1), Sign(1), Sign(1)]);
        Assert.Equal(stones + 10, Bag.Count(world.Hero, 3231));
    });

    /// <summary>A round of sign-ins continues after a long absence. A new one begins only when all its days are signed.</summary>
    [Fact]
    public void A_round_of_sign_ins_ends_when_all_days_are_signed() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        world.Ask(new CA509_tagCMDaySign());
        world.Clock.Move(90 * Day);
        world.Ask(new CA509_tagCMDaySign());
        Assert.Equal("2 29 1 1 2", DescribeSignIn(world));
        for (int i = 0; i < 29; i++) world.Ask(new CA509_tagCMDaySign { Day = 1 });
        Assert.Equal("31 0 1 1 31", DescribeSignIn(world));
        world.Clock.Move(Day);
        world.Ask(new CA509_tagCMDaySign());
        Assert.Equal("1 0 1 0 32", DescribeSignIn(world));
    });

    /// <summary>The pet heron has a skill that raises the hero's dodge with each sign-in.</summary>
    [Fact]
    public void Each_sign_in_raises_dodge_with_the_heron_pet() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        int Dodge() => world.Get<HeroHealth>().GetAttributes(world.Hero)[HeroAttributes.Dodge];
        world.Do(() =>
        {
            var pets = Bag.GetPack(world.Hero, PackType.PetPack);
            pets.Clear();
            pets[0] = new() { Item = 84003, Data = new Pets.Pet(84003, 5, 0, true).Text };
        });
        int before = Dodge();
        world.Ask(new CA509_tagCMDaySign());
        Assert.Equal(before + 1, Dodge());
    });

    /// <summary>
    /// The server keeps the activities that a hero missed on the last days. He can buy back their rewards once, for the price shown. Setting the
    /// clock back over midnight must not take any of them away.
    /// </summary>
    [Fact]
    public void Missed_rewards_survive_a_clock_set_back() => Fresh.Run(static () =>
    {
        const byte letters = 2, dice = 12, unknown = 99;
        using var world = new TestWorld(40);
        void LogIn() => world.Do(() => { world.Sent.Clear(); world.World.ForEachFeature(feature => feature.OnLogin(world.Hero)); });
        string Left(byte id) => world.Last<HA349_tagMCRecoverNum>()?.NumInfo.FirstOrDefault(one => one.Index == id) is { } numInfo
            ? $"{numInfo.RecoverCnt} {numInfo.HaveRecover}" : "-";
        void Fetch(byte type, byte id, byte times) =>
            world.Ask(new CA553_tagCMRecoverGain { Type = type, IndexList = [id], RecoverCntList = [times] });

        LogIn();
        Assert.Equal("-", Left(letters));
        world.Do(() => world.World.ReportActivity(world.Hero, HeroActivity.AnsweredLetter, 5));
        world.Clock.Move(Day);
        LogIn();
        Assert.Equal("1 0", Left(letters));
        world.Clock.Move(30 * Day);
        LogIn();
        Assert.Equal("6 0", Left(letters));

        uint diamonds = Wallet.GetAmount(world.Hero, Money.Diamonds);
        Fetch(1, letters, 7);
        Fetch(1, unknown, 1);
        Fetch(2, letters, 1);
        Fetch(1, letters, 0);
        Assert.Null(world.Last<HA349_tagMCRecoverNum>());
        int whetstones = Bag.Count(world.Hero, 3231);
        Fetch(1, letters, 4);
        Assert.Equal(("2 1", diamonds), (Left(letters), Wallet.GetAmount(world.Hero, Money.Diamonds)));
        Fetch(0, letters, 2);
        Assert.Equal(("0 2", diamonds - 2), (Left(letters), Wallet.GetAmount(world.Hero, Money.Diamonds)));
        Fetch(0, dice, 1);
        Assert.Equal("-", Left(dice));
        Assert.Equal(whetstones, Bag.Count(world.Hero, 3231));

        string LeftAfterSettingBack(double hours)
        {
            world.Clock.Start = world.Clock.Start.AddHours(-hours);
            LogIn();
            return Left(letters);
        }
        Assert.Equal(("0 2", "6 0"), (LeftAfterSettingBack(13), LeftAfterSettingBack(30 * 24)));
    });

    /// <summary>A VIP has more visits to some dungeons. He can buy back those that he missed, but only for diamonds.</summary>
    [Fact]
    public void A_vip_can_also_buy_back_visits_of_his_rank() => Fresh.Run(static () =>
    {
        const byte den = 25, withDiamonds = 0, withCopper = 1;
        using var world = new TestWorld(100);
        void LogIn() => world.Do(() => { world.Sent.Clear(); world.World.ForEachFeature(feature => feature.OnLogin(world.Hero)); });
        (int, int) GetLeft() => world.Last<HA349_tagMCRecoverNum>()?.NumInfo.FirstOrDefault(static one => one.Index == den) is { } numInfo
            ? (numInfo.RecoverCnt, numInfo.ExtraCnt) : default;
        void Fetch(byte type, byte times) => world.Ask(new CA553_tagCMRecoverGain { Type = type, IndexList = [den], RecoverCntList = [times] });

        LogIn();
        world.Clock.Move(Day);
        LogIn();
        Assert.Equal((2, 0), GetLeft());
        world.Do(() => { for (int day = 0; day < 500; day++) world.Get<Vip>().GrantFullDay(world.Hero); });
        var dungeons = world.Get<PracticeWorld.Features.Dungeons>();
        world.Do(() => { for (int visit = 0; visit < 3; visit++) dungeons.CountVisit(world.Hero, MapIds.PersonalBoss); });
        world.Clock.Move(Day);
        LogIn();
        Assert.Equal((0, 2), GetLeft());
        world.Clock.Move(Day);
        LogIn();
        Assert.Equal((2, 3), GetLeft());
        Fetch(withCopper, 3);
        Assert.Null(world.Last<HA349_tagMCRecoverNum>());
        uint diamonds = Wallet.GetAmount(world.Hero, Money.Diamonds);
        Fetch(withDiamonds, 4);
        Assert.Equal(((0, 1), diamonds - 4), (GetLeft(), Wallet.GetAmount(world.Hero, Money.Diamonds)));

        // Visits that the hero has bought on his last day don't count as those of the day that he missed.
        world.Clock.Move(Day);
        LogIn();
        world.Do(() => { for (int visit = 0; visit < 7; visit++) dungeons.CountVisit(world.Hero, MapIds.PersonalBoss); });
        world.Clock.Move(2 * Day);
        LogIn();
        Assert.Equal((2, 3), GetLeft());
    });

    /// <summary>A hero who dies while fighting offline gains less. He can buy back the rest, at a price for each hour.</summary>
    [Fact]
    public void Experience_lost_by_an_offline_death_can_be_bought_back() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(40);
        HB410_tagMCTJGDeadPay? fallen = null;
        void SpendNightOffline() => world.Do(() =>
        {
            world.Get<OfflineRewards>().OnDisconnected(world.Hero);
            world.Clock.Move(10 * 3600);
            // The player logs in, and closes the game again while his map is loading.
            world.Get<OfflineRewards>().OnDisconnected(world.Hero);
            world.Get<OfflineRewards>().Add(world.Hero, 10 * 3600);
            world.Sent.Clear();
            world.Get<OfflineRewards>().OnMapEntered(world.Hero);
        });
        for (int i = 0; i < 200 && fallen is null; i++)
        {
            SpendNightOffline();
            fallen = world.Last<HB410_tagMCTJGDeadPay>();
        }
        var report = world.Last<HB409_tagMCTJGInfo>()!;
        Assert.Equal(36000u, report.Times + fallen!.Times);
        Assert.True(fallen.Exp > 0 && report.Exp1 > 0 && report.Items.Length > 0);
        // If he dies again before he has claimed it, both are added up.
        var (exp, seconds) = (fallen.Exp + 500, fallen.Times + 7200);
        world.Do(() => world.Get<ResourcesBack>().OnDiedOffline(world.Hero, 500, 7200, Clocks.Now));
        fallen = world.Last<HB410_tagMCTJGDeadPay>()!;
        Assert.Equal((exp, seconds), (fallen.Exp, fallen.Times));
        uint diamonds = Wallet.GetAmount(world.Hero, Money.Diamonds);
        world.Ask(new CA553_tagCMRecoverGain { Type = 0, IndexList = [1], RecoverCntList = [1] });
        Assert.Equal((0u, diamonds - fallen.Times / 3600), (world.Last<HB410_tagMCTJGDeadPay>()!.Exp, Wallet.GetAmount(world.Hero, Money.Diamonds)));
        Assert.Equal(fallen.Exp, world.Last<HB405_tagMCAddExp>()!.Exp);
        // With automatic revival the hero loses no time.
        world.Ask(new CB204_tagCMSystem { AutoReborn = 1 });
        for (int i = 0; i < 30; i++)
        {
            SpendNightOffline();
            Assert.Null(world.Last<HB410_tagMCTJGDeadPay>());
        }
    });

    [Theory]
    [InlineData(0, "", "")]
    [InlineData(30, "0 min", "1 min")]
    [InlineData(7190, "1 h 59 min", "2 h 0 min")]
    [InlineData(90000, "25 h 0 min", "25 h 0 min")]
    public void Offline_hours_are_formatted(int seconds, string left, string fought) => Fresh.Run(() =>
    {
        TestClient.Begin();
        Assert.Equal((left, fought), (OffLineOnHookWin.ToTimeLeftText(seconds), OffLineOnHookWin.ToTimeText(seconds)));
    });

    /// <summary>
    /// Visits that a VIP rank adds are the last to be bought back and have their own price. Offline hours are paid by the full hour.
    /// </summary>
    [Fact]
    public void Prices_for_missed_rewards_are_calculated() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        Assert.Equal([60, 20, 10],
            [ResourcesBackConfig.CalculatePrice(4, 2, 10, 20), ResourcesBackConfig.CalculatePrice(2, 2, 10, 20), ResourcesBackConfig.CalculatePrice(1, 2, 10, 20)]);
        var model = ResourcesBackModel.Instance;
        List<int> prices = [];
        foreach (uint seconds in new uint[] { 3599, 3600, 7199, 7200 })
        {
            model.ResourcesBackHangUpExperience(new() { Times = seconds, Exp = 5, Exp1 = 2 });
            prices.Add(model.ResourcesBackDic[1].NormalCostJade);
        }
        Assert.Equal([0, 1, 1, 2], prices);
        Assert.Equal(200_000_005, model.ResourcesBackDic[1].TjgExp);
        var row = new ResourcesBackConfig
        {
            RewardList = ["exp", "money", "item"], JobItem = "[[11,12]]",
            CopperReward = """{"exp":"reExp*2+reLV","money":"1","item":[{"ItemID":11,"ItemCount":1},{"ItemID":13,"ItemCount":"0"},{"ItemID":14,"ItemCount":"2"}]}""",
        };
        Assert.Equal([(2103, 230L), (12, 1L), (14, 2L)], row.GetRewards(false, new(new() { LV = 30, ReExp = 100 }, Job: 2, Realm: 0)));
    });

    /// <summary>After his return the player sees the report of the offline fights, and buys back missed rewards with two presses.</summary>
    [Fact]
    public void A_returning_player_sees_his_report_and_buys_back_rewards() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(40);
        TipPanel.Initialize();
        var hero = player.World.Heroes.First();
        player.World.RunAndWait(() =>
        {
            hero.Send(new HB409_tagMCTJGInfo { Times = 28800, BeforeLV = 39, Exp1 = 5000, Items = [new() { ItemID = 3231, Count = 4 }] });
            player.World.Get<ResourcesBack>().OnDiedOffline(hero, 7000, 7200, Clocks.Now);
        });
        // The report must wait while a window is open, even one that covers only a part of the screen.
        foreach (string window in (string[])[nameof(WelfareWin), nameof(CombatModeWin)])
        {
            WindowCenter.Instance.Open(window);
            player.Sees(static () => WindowCenter.Instance.IsOpen<OffLineOnHookWin>(), 3);
            Assert.Equal((true, false), (WindowCenter.Instance.IsOpen(window), WindowCenter.Instance.IsOpen<OffLineOnHookWin>()));
            if (window == nameof(WelfareWin)) WindowCenter.Instance.Open<CombatModeWin>();
            WindowCenter.Instance.Close(window);
        }
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<OffLineOnHookWin>(), 120));
        player.Play.Wait(0.5).Click("m_KnowCloseBtn");
        Assert.True(player.Sees(static () => !WindowCenter.Instance.IsOpen<OffLineOnHookWin>(), 5));
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.DailyQuestFunc3);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<ResourcesBackWin>(), 5));
        player.Play.Wait(0.5).Click("m_FindAKeyBtn");
        Assert.True(player.Sees(static () => ResourcesBackModel.Instance.ResourcesBackDic[1].RecoverCnt == 0, 5));
    });

    /// <summary>The next activity moves up to the place of the one that was recovered.</summary>
    [Theory, InlineData(0.2), InlineData(0.5)]
    public void A_second_press_in_the_same_place_does_not_pay_for_the_next_activity(double seconds) => Fresh.Run(() =>
    {
        using var player = Player.AtHome(110);
        player.World.RunAndWait(() => player.World.Get<Wallet>().Add(player.World.Heroes.First(), Money.Diamonds, 500));
        // Otherwise this offer opens on the second day.
        AutomaticOffers.Decline(FirstTimeRechargeModel.TrialWindow);
        player.Play.Host.Clock.Start = player.Play.Host.Clock.Start.AddDays(1);
        player.Play.Wait(3);
        var missed = ResourcesBackModel.Instance.ResourcesBackDic;
        ResourcesBackModel.RequestRecovery(true,
            [.. missed.Values.Where(static one => one.RecoverCnt > 1).Select(static one => (one.ID, one.RecoverCnt))]);
        WindowCenter.Instance.Open<ResourcesBackWin>();
        player.Play.Wait(1).Click("m_FairyJadeToggle").Wait(0.5);
        int left = missed.Values.Sum(static one => one.RecoverCnt);
        var first = WindowCenter.Instance.Get<ResourcesBackWin>()!.Owner.FindBelow<ResourcesBackBoxBack>()!;
        var button = UITestDriver.GetClickPoint(first.Owner.FindDeep("m_FindButton")!, "m_FindButton");
        player.Play.Click(button).Wait(seconds).Click(button).Wait(0.5);
        Assert.Equal(left - 1, missed.Values.Sum(static one => one.RecoverCnt));
    });
}
