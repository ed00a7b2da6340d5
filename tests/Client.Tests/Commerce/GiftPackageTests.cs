using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Store = PracticeWorld.Features.Packs;

namespace Client.Tests.Commerce;

/// <summary>Gift packages: when they are offered, what they cost and give, and that each is sold only once.</summary>
public class GiftPackageTests
{
    const int OreId = 3021, WhetstoneId = 3231, SandId = 3237, FeatherId = 3807, Day = 86400;

    static int Count(TestWorld world, int thing) => Store.Count(world.Hero, thing);
    static uint Diamonds(TestWorld world) => Wallet.GetAmount(world.Hero, Money.Diamonds);
    static void AddDiamonds(TestWorld world) => world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.Diamonds, 1000));

    /// <summary>Orders a product and pays for it. Returns false if the server refused the order.</summary>
    static bool Pay(TestWorld world, string order, string price)
    {
        if (PurchaseTests.Order(world, order, price) is not { } written) return false;
        world.Do(() => world.Get<Orders>().OnPaid(written));
        return true;
    }

    static int Claim(TestWorld world, byte kind, uint about, int thing)
    {
        int before = Count(world, thing);
        world.Ask(new CA504_tagCMPlayerGetReward { RewardType = kind, DataEx = about });
        return Count(world, thing) - before;
    }

    static int FreeOre(TestWorld world) => Claim(world, (byte)GotServerRewardType.Def_RewardType_DayPackageFree, 0, OreId);

    static int Buy(TestWorld world, ushort good, int thing)
    {
        int before = Count(world, thing);
        world.Ask(new C0803_tagCBuyItemList { BuyItemIndex = good, BuyCount = 1 });
        return Count(world, thing) - before;
    }

    /// <summary>The change of diamonds after one request, which buys a refundable package or, later, claims its refund.</summary>
    static int Refund(TestWorld world, uint good)
    {
        uint before = Diamonds(world);
        world.Ask(new CA504_tagCMPlayerGetReward { RewardType = 10, DataEx = good });
        return (int)(Diamonds(world) - (long)before);
    }

    /// <summary>A level gives 2 points up to level 10, and 2 more for each further ten levels, but never more than 5.</summary>
    [Theory]
    [InlineData(1, 0)] [InlineData(5, 8)] [InlineData(10, 18)] [InlineData(20, 58)] [InlineData(25, 83)]
    public void Skill_points_grow_with_the_pet_level(int level, int points) =>
        Assert.Equal(points, new OSGiftModel.SkillActivePoint(1, 10, 2, 5).GetPoints(level));

    [Fact]
    public void Packages_are_sold_once_and_in_their_time() => Trial.RunAll(
        new("one for nothing each day", 20, static world =>
        {
            var today = (FreeOre(world), FreeOre(world));
            world.Clock.Move(Day);
            return (today, FreeOre(world));
        }, ((5, 0), 5)),
        new("not for whoever has just begun", 10, static world => (FreeOre(world), Pay(world, "practice_61", "1")), (0, false)),
        new("one for practice money, at its own price", 30, static world =>
            (Pay(world, "practice_61", "100"), Pay(world, "practice_61", "1"), Pay(world, "practice_61", "1"), Count(world, WhetstoneId),
                Orders.GetTotalPaid(world.Hero)),
            (false, true, false, 10, 100u)),
        new("the pedlar's while he is there", 30, static world =>
        {
            world.Do(() => world.Get<Campaigns>().Set(Operation.GiftPackage, 0));
            bool early = Pay(world, "practice_63", "6");
            world.Do(() => world.Get<Campaigns>().Set(Operation.GiftPackage, 1));
            return (early, Pay(world, "practice_63", "6"), Pay(world, "practice_63", "6"), Count(world, SandId));
        }, (false, true, false, 10)),
        new("what is there today only, and what stays for three days", 50, static world =>
        {
            AddDiamonds(world);
            var first = (Buy(world, 8135, FeatherId), Buy(world, 8135, FeatherId), Buy(world, 8136, 3808));
            world.Clock.Move(2 * Day);
            int third = Buy(world, 8133, SandId);
            world.Clock.Move(Day);
            return (first, third, Buy(world, 8132, OreId));
        }, ((20, 0, 0), 10, 0)),
        new("a price that comes back once, after its days", 40, static world =>
        {
            AddDiamonds(world);
            var (paid, early) = (Refund(world, 1), Refund(world, 1));
            world.Clock.Move(3 * Day);
            return (paid, early, Refund(world, 1), Refund(world, 1), Refund(world, 77));
        }, (-60, 0, 60, 0, 0)),
        new("they are sold for a month; what was paid comes back later too", 40, static world =>
        {
            AddDiamonds(world);
            int paid = Refund(world, 3);
            world.Clock.Move(40 * Day);
            return (paid, Refund(world, 3), Refund(world, 2));
        }, (-480, 480, 0)));

    /// <summary>The player takes the free package, buys one for practice money, and buys a large one, whose tab disappears then.</summary>
    [Fact]
    public void A_player_takes_and_buys_packages_in_the_windows() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(30);
        player.World.Web.UseForClient();
        void Press(string what)
        {
            Assert.True(player.Sees(() => UITestDriver.Find(what) is not null, 5), $"there is no {what}");
            player.Play.Wait(0.5).Click(what);
        }
        static void Go(JumpUIType where) => WindowJumpMgr.Instance.WindowJumpTo(where);
        var gifts = OSGiftModel.Instance;

        Go(JumpUIType.DayPackage);
        Press("Claim");
        Press("¥1");
        Press("m_Pay");
        var day = DayPackageItemClassModel.Instance;
        Assert.True(player.Sees(() => day.GetDayGift(0).getCount == 1 && day.GetDayGift(1).getCount == 1, 8));
        Assert.False(day.priorityOpen);

        Go(JumpUIType.OpenServerGift3);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<OpenServerGiftWin>(), 5));
        Assert.Equal(12, gifts.GetPayType(gifts.selectIndex));
        Press("¥12");
        Press("m_Pay");
        Assert.True(player.Sees(() => !gifts.IsGiftExist(12), 8));
    });
}
