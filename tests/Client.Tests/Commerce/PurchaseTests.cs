using Newtonsoft.Json.Linq;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Store = PracticeWorld.Features.Packs;

namespace Client.Tests.Commerce;

public class PurchaseTests
{
    const int DiamondsProduct = 2, PackageProduct = 7, OreId = 3021, PackageItemId = 3008;

    /// <summary>Places an order at the publisher's web service, as the client does. Returns null if it was refused.</summary>
    internal static string? Order(TestWorld world, string info, string amount, string account = "Ann", string? key = null)
    {
        var fields = new System.Collections.Specialized.NameValueCollection
        {
            ["AppID"] = "", ["AccountID"] = account, ["TimeStamp"] = "1", ["CurrencyAmount"] = amount, ["OrderInfo"] = info,
        };
        fields["Sign"] = SDKUtility.Sign(fields.AllKeys.ToDictionary(name => name!, name => fields[name]!), key ?? world.World.Web.OrderKey);
        JToken? answer = null;
        world.Do(() => answer = RecordReading.Parse(world.Get<Orders>().CreateOrder(new("/api", fields, ""))));
        return (int)answer!["result"]! == 1 ? (string)answer["orderid"]! : null;
    }

    [Fact]
    public void Only_paid_orders_are_delivered_and_only_once() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        var hero = world.Hero;
        uint Diamonds() => PracticeWorld.Features.Wallet.GetAmount(hero, Money.Diamonds);
        uint Bound() => PracticeWorld.Features.Wallet.GetAmount(hero, Money.BoundDiamonds);
        uint before = Diamonds();

        Assert.Null(Order(world, "practice_2", "1"));
        Assert.Null(Order(world, "practice_2", "30", key: "guessed"));
        Assert.Null(Order(world, "practice_2", "30", "Nobody"));
        world.Do(() => world.Get<Orders>().OnPaid("practice-1"));
        Assert.Equal(before, Diamonds());

        var order = Order(world, "practice_2", "30")!;
        world.Do(() => { world.Get<Orders>().OnPaid(order); world.Get<Orders>().OnPaid(order); });
        Assert.Equal((before + 300, 300u, 3000u), (Diamonds(), Bound(), Orders.GetTotalPaid(hero)));
        var goldCount = world.Last<HA110_tagMCCoinToGoldCountInfo>()!.CTGCountInfoList.Single();
        Assert.Equal((DiamondsProduct, 1, 1u), (goldCount.RecordID, goldCount.TodayPayCount, goldCount.TotalPayCount));
        Assert.Equal(3, Vip.Rank(hero));

        // The second purchase has no first-purchase bonus. The package is sold once a day and comes by mail if the bag is full.
        order = Order(world, "practice_2", "30")!;
        world.Do(() => world.Get<Orders>().OnPaid(order));
        Assert.Equal((before + 600, 330u), (Diamonds(), Bound()));
        order = Order(world, "practice_7", "1")!;
        world.Do(() =>
        {
            while (world.Get<Store>().TryAdd(hero, 11201)) { }
            world.Get<Orders>().OnPaid(order);
        });
        Assert.Equal([PackageItemId, OreId],
            world.Last<HA9A1_tagGCQueryCompensationResult>()!.PackList.Single().Items.Select(static one => (int)one.ItemID));
        Assert.Null(Order(world, "practice_7", "1"));
        Assert.Equal(1, Orders.GetBoughtCount(hero, PackageProduct));
    });

    /// <summary>An app id without products of its own shows another one's prices, but can't place orders.</summary>
    [Fact]
    public void An_app_without_products_shows_prices_but_takes_no_orders() => Fresh.Run(static () =>
    {
        World.TestClient.Begin();
        VersionConfig.Get().appId = "elsewhere";
        var vip = new VipModel();
        vip.Init();
        Assert.Equal((6f, 0f, false), (vip.GetPayRmb(1), vip.GetPayRmb(99), vip.TryGetOrderInfo(1, out _)));
        Assert.Equal(vip.GetCTGConfigs(""), vip.GetCTGConfigs("elsewhere"));
    });

    [Fact]
    public void First_purchase_gifts_open_day_by_day() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        var hero = world.Hero;
        world.Do(() => world.World.ForEachFeature(feature => feature.OnLogin(hero)));
        HAA02_tagMCFirstGoldInfo State() => world.Last<HAA02_tagMCFirstGoldInfo>()!;
        void Claim(uint day) =>
            world.Ask(new CA504_tagCMPlayerGetReward { RewardType = (byte)GotServerRewardType.Def_RewardType_GoldGiftFirst, DataEx = day });
        Assert.Equal((1, 0, 0), (State().FirstGoldTry, State().FirstGoldServerDay, State().FirstGoldRewardState));

        world.Ask(new CA511_tagCMTryFirstGoldItem());
        world.Ask(new CA511_tagCMTryFirstGoldItem());
        Assert.Equal(1, Store.Count(hero, 8043));
        Claim(1);
        Assert.Equal(0, Store.Count(hero, 11521));

        var order = Order(world, "practice_1", "6")!;
        world.Do(() => world.Get<Orders>().OnPaid(order));
        Assert.Equal((2, 1), (State().FirstGoldTry, State().FirstGoldServerDay));
        Claim(2);
        Claim(1);
        Claim(1);
        Assert.Equal((1, 1, 0), (Store.Count(hero, 11521), State().FirstGoldRewardState, Store.Count(hero, 3512)));
    });

    [Fact]
    public void Each_VIP_rank_sells_its_gift_once() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        var hero = world.Hero;
        world.Do(() => world.Get<Vip>().GrantFullDay(hero));
        world.Ask(new CA804_tagCMBuyVIPItem { VIPLV = 1 });
        Assert.Null(world.Last<HA605_tagMCVIPAwardMsg>());
        world.Do(() => { world.Get<Vip>().GrantFullDay(hero); world.Get<Vip>().GrantFullDay(hero); });
        foreach (byte rank in (byte[])[1, 1, 2]) world.Ask(new CA804_tagCMBuyVIPItem { VIPLV = rank });
        Assert.Equal((1, 30, 90u), (Vip.Rank(hero), Store.Count(hero, OreId), PracticeWorld.Features.Wallet.GetAmount(hero, Money.Diamonds)));
    });

    static void Buy(TestWorld world, string info, string amount)
    {
        var order = Order(world, info, amount);
        Assert.NotNull(order);
        world.Do(() => world.Get<Orders>().OnPaid(order));
    }

    /// <summary>Purchases count only while the campaign runs. Rewards that were earned but not claimed come by mail.</summary>
    [Fact]
    public void Unclaimed_campaign_rewards_come_by_mail() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(60);
        var hero = world.Hero;
        world.Do(() => world.Get<Campaigns>().Set(Operation.AccumulateRecharge, 1));
        Buy(world, "practice_2", "30");
        var record = world.Sent.OfType<HAA1C_tagMCTotalRechargePlayerInfo>().Last(static one => one.ActNum == 1);
        Assert.Equal((3000u, 0u), (record.GoldTotal, record.AwardRecord));
        void Claim(uint step) => world.Ask(new CA504_tagCMPlayerGetReward { RewardType = 18, DataEx = step, DataExStr = "1" });
        Claim(2);
        Claim(0);
        Claim(0);
        world.Do(() => world.Get<Campaigns>().Set(Operation.AccumulateRecharge, 0));
        world.Do(() => { world.Sent.Clear(); world.World.ForEachFeature(feature => feature.OnLogin(hero)); });
        Assert.Equal(1, world.Sent.OfType<HA9A1_tagGCQueryCompensationResult>().SelectMany(static one => one.PackList)
            .Count(static letter => letter.Text.Contains("SecondTry")));
    });

    [Fact]
    public void Growth_packages_are_sold_in_order_one_a_day() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(60);
        Assert.Null(Order(world, "practice_32", "3"));
        Buy(world, "practice_31", "1");
        Assert.Null(Order(world, "practice_31", "1"));
        Assert.Null(Order(world, "practice_32", "3"));
        // Gift packages require a level, a realm and an unlocked function.
        Assert.NotNull(Order(world, "practice_21", "6"));
        Assert.Null(Order(world, "practice_27", "68"));
    });

    /// <summary>
    /// Gifts for the total of all purchases need that total, some also a VIP rank, and can be claimed once. One-time packages are sold once.
    /// </summary>
    [Fact]
    public void Gifts_for_total_purchases_are_claimed_once() => Fresh.Run(static () =>
    {
        const int iron = 3238, spark = 3203;
        using var world = new TestWorld(60);
        (int, int) Claims()
        {
            foreach (uint gift in (uint[])[1, 1, 2]) world.Ask(new CA504_tagCMPlayerGetReward { RewardType = 28, DataEx = gift });
            return (Store.Count(world.Hero, iron), Store.Count(world.Hero, spark));
        }
        Buy(world, "practice_21", "6");
        Assert.Null(Order(world, "practice_21", "6"));
        Assert.Equal((0, 0), Claims());
        Buy(world, "practice_2", "30");
        Assert.Equal((3, 0), Claims());
    });

    /// <summary>The pass reward of an achievement is given in addition to the normal one, and each is claimed separately.</summary>
    [Fact]
    public void The_pass_reward_needs_the_pass_and_is_claimed_separately() => Fresh.Run(static () =>
    {
        const int pupsChest = 3311;
        using var world = new TestWorld(60);
        uint before = PracticeWorld.Features.Wallet.GetAmount(world.Hero, Money.Copper);
        (int, uint) Claim(byte pass)
        {
            for (int i = 0; i < 2; i++) world.Ask(new CA542_tagMCGetSuccessAward { SuccID = 7005, IsPassport = pass });
            return (Store.Count(world.Hero, pupsChest), PracticeWorld.Features.Wallet.GetAmount(world.Hero, Money.Copper) - before);
        }
        world.Do(() => world.Get<Achievements>().OnLogin(world.Hero));
        Assert.Equal((0, 0u), Claim(pass: 1));
        Buy(world, "practice_117", "30");
        Assert.Equal([(1, 0u), (1, 300u)], [Claim(pass: 1), Claim(pass: 0)]);
    });

    /// <summary>A whole purchase through the windows: hint, refusal, failed payment, and the delivered item.</summary>
    [Fact]
    public void A_player_buys_after_a_failed_payment() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(120);
        player.World.Web.UseForClient();
        var vip = VipModel.Instance;
        Assert.True(player.Sees(() => vip.TryGetRechargeCount(DiamondsProduct, out _) && FuncOpen.Instance.IsFuncOpen(113)));
        uint before = PlayerDatas.Instance.baseData.diamond;

        vip.CTGEx(DiamondsProduct, 1);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<PracticePaymentWin>()));
        player.Play.Wait(0.4).Click("m_Fail");
        Assert.True(player.Sees(static () => !WindowCenter.Instance.IsOpen<PracticePaymentWin>()));
        Assert.Equal(before, PlayerDatas.Instance.baseData.diamond);

        vip.ShowRechargeBox(PackageProduct);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<RechargeBoxWin>()));
        player.Play.Wait(0.4).Click("m_RechargeBtn");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<PracticePaymentWin>()));
        player.Play.Wait(0.4).Click("m_Pay");
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.diamond == before + 10 && !WindowCenter.Instance.IsOpen<RechargeBoxWin>()));
        Assert.Equal(10, PackModel.Instance.GetItemCountByID(PackType.Item, OreId));
        Assert.Equal((100u, true), (PlayerDatas.Instance.baseData.coinPointTotal, vip.CanGetFirstChargeRewardByDay(1)));
    });

    [Fact]
    public void The_notice_for_affordable_goods_appears_once() => Fresh.Run(static () =>
    {
        const int Dear = 8056, Cheap = 8054;
        using var player = Quests.StoryTests.Begin(23);
        var model = FBHelpPointExchageModel.Instance;
        void Earn(uint thanks) => player.World.RunAndWait(() => player.World.Get<Wallet>().Add(player.World.Heroes.First(), Money.Thanks, thanks));

        // The hero has enough points for both, but the store sells them only from level 24 on.
        Earn(60);
        Assert.False(player.Sees(() => model.currentShopId != 0, 1));
        player.World.RunAndWait(() => player.World.Get<Experience>()
            .AddExp(player.World.Heroes.First(), (uint)ServerTables<PlayerLVConfig>.Get(23)!.EXP2));
        Assert.True(player.Sees(() => model.currentShopId == Dear));
        FBHelpPointExchageNotify.GetNextPush();
        Assert.Equal(Cheap, model.currentShopId);
        FBHelpPointExchageNotify.ClickGoto();
        Assert.Equal(0, model.currentShopId);
        // The store shows the item of the notice, on whichever tab it is.
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen("StoreWin") && BuyItemController.Instance.goodId == Cheap));
        Earn(1);
        Assert.False(player.Sees(() => model.currentShopId != 0, 1));
    });

    [Fact]
    public void The_notice_about_a_pet_leads_to_its_egg() => Fresh.Run(static () =>
    {
        // Sold from level 25 on. The store already shows reins as well, but sells them only from level 30 on.
        const int Egg = 8037;
        using var player = Quests.StoryTests.Begin(28);
        var store = StoreModel.Instance;
        player.World.RunAndWait(() => player.World.Get<Wallet>().Add(player.World.Heroes.First(), Money.BoundDiamonds, 2000));
        player.Play.Wait(0.5);
        // The notice is hidden while the functions are shown.
        MainPositionTween.Switch(false);
        MainPositionTween.Switch(true);
        Assert.True(player.Sees(() => store is { isPushShown: true, currentPushId: Egg }));
        // Another window hides the notice only as long as it is open.
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.KnapSackFunc1);
        Assert.True(player.Sees(() => !store.isPushShown));
        WindowCenter.Instance.Close("KnapSackWin");
        Assert.True(player.Sees(() => store is { isPushShown: true, currentPushId: not 0 }));
        UITestDriver.Find(nameof(PetAndMountPushWin))!.FindDeep("m_Goto")!.Get<PressButton>()!.Clicked.Raise();
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<StoreWin>()));
        player.Play.Wait(0.5);
        Assert.Equal(Egg, BuyItemController.Instance.goodId);
        // The next login doesn't offer it again.
        store.UpdatePetAndMountPutAwayRedpoint();
        Assert.Equal(0, store.currentPushId);
        // The open store sells the reins as soon as the hero is old enough.
        Assert.NotNull(UITestDriver.Find("Needs level 30"));
        player.World.RunAndWait(() => player.World.Get<Experience>().AddExp(player.World.Heroes.First(),
            (uint)(ServerTables<PlayerLVConfig>.Get(28)!.EXP2 + ServerTables<PlayerLVConfig>.Get(29)!.EXP2)));
        Assert.True(player.Sees(static () => UITestDriver.Find("Needs level 30") is null));
    });

    [Fact]
    public void An_expired_guard_is_shown_in_the_store_that_sells_it() => Fresh.Run(static () =>
    {
        const int PupId = 1801, PupInStore = 63, LevelBeforeStore = 22;
        using var player = Quests.StoryTests.Begin(LevelBeforeStore);
        player.World.RunAndWait(() => player.World.Get<Packs>().TryAdd(player.World.Heroes.First(), PupId, 1));
        string? Pup() => PackModel.Instance.GetItemsById(PackType.Item, PupId, true)?.FirstOrDefault()?.guid;
        Assert.True(player.Sees(() => Pup() is not null));
        // As long as the store is closed to the hero, the player can renew the guard.
        ItemOperateUtility.Instance.RenewalItem(Pup()!);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<GuardOverdueWin>()));
        WindowCenter.Instance.Close<GuardOverdueWin>();
        player.World.RunAndWait(() => player.World.Get<Experience>()
            .AddExp(player.World.Heroes.First(), (uint)ServerTables<PlayerLVConfig>.Get(LevelBeforeStore)!.EXP2));
        Assert.True(player.Sees(static () => FuncOpen.Instance.IsFuncOpen(FuncIds.Store)));
        ItemOperateUtility.Instance.RenewalItem(Pup()!);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<StoreWin>()));
        player.Play.Wait(0.5);
        Assert.Equal(PupInStore, BuyItemController.Instance.goodId);
    });
}
