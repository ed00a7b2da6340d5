using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Commerce;

/// <summary>Investments pay back what their tables promise to heroes who have paid, and unclaimed rewards come by mail.</summary>
public class InvestmentTests
{
    const byte SevenDayPlan = 2, FirstLevelPlan = 3, WeeklyPackage = 7;

    static void AddDiamonds(TestWorld world, uint diamonds) => world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.Diamonds, diamonds));
    static uint Diamonds(TestWorld world) => Wallet.GetAmount(world.Hero, Money.Diamonds);
    static uint BoundDiamonds(TestWorld world) => Wallet.GetAmount(world.Hero, Money.BoundDiamonds);

    static uint Pay(TestWorld world, byte plan, uint total)
    {
        uint before = Diamonds(world);
        world.Ask(new CA540_tagCMGoldInvest { InvestType = plan, InvestGold = total });
        return before - Diamonds(world);
    }

    /// <summary>Claims each of these rewards twice and lists the bound diamonds that came.</summary>
    static string Claim(TestWorld world, byte plan, params byte[] places) => string.Join(' ', places.Select(place =>
    {
        uint before = BoundDiamonds(world);
        for (int i = 0; i < 2; i++) world.Ask(new CA541_tagCMGetInvestReward { InvestType = plan, RewardIndex = place });
        return BoundDiamonds(world) - before;
    }));

    static string MailedDiamonds(TestWorld world) =>
        string.Join(' ', world.Hero.Saved<Mail.Mailbox>().Mails.Where(static one => one.Text.Contains("Plan_Missed"))
            .Select(static one => one.BoundDiamonds));
    /// <summary>By day, 1 if the client shows that the hero has claimed the reward, 0 if it is still to come or went by mail.</summary>
    static string GetClaimed(TestWorld world, byte plan)
    {
        PassDays(world, 0);
        return string.Join(' ', world.Sent.OfType<HA337_tagMCGoldInvestInfo>().Last(record => record.InvestType == plan)
            .InvestRewardList.Select(static reward => reward.RewardValue));
    }

    static void PassDays(TestWorld world, int days) { world.Clock.Move(days * 86400); world.Do(() => world.Get<Investments>().OnNewDay(world.Hero)); }

    [Fact]
    public void Investments_pay_back_by_level_or_by_day() => Trial.RunAll(
        new("by level, as far as he has come, and more for whoever pays more later", 50, static world =>
        {
            AddDiamonds(world, 1000);
            var paid = (Pay(world, FirstLevelPlan, 150), Pay(world, FirstLevelPlan, 100));
            var early = Claim(world, FirstLevelPlan, 1, 2, 4);
            return (paid, early, Pay(world, FirstLevelPlan, 300), Pay(world, FirstLevelPlan, 200), Claim(world, FirstLevelPlan, 1, 3, 4));
        }, ((0u, 100u), "20 20 0", 200u, 0u, "40 60 0")),
        new("by level, for those who still have its levels before them", 81, static world =>
        {
            AddDiamonds(world, 1000);
            return (Pay(world, FirstLevelPlan, 100), world.Last<H0212_tagNotifyCode>()?.Msg, Pay(world, FirstLevelPlan + 1, 100));
        }, (0u, "JadeInvestmentLimit4", 100u)),
        new("by day, each on its own; the others ride after him", 50, static world =>
        {
            AddDiamonds(world, 1000);
            var paid = (Pay(world, SevenDayPlan, 100), Pay(world, SevenDayPlan, 100));
            var first = Claim(world, SevenDayPlan, 1, 2);
            PassDays(world, 3);
            return (paid, first, MailedDiamonds(world), Claim(world, SevenDayPlan, 3, 4), GetClaimed(world, SevenDayPlan));
        }, ((100u, 0u), "20 0", "40", "0 20", "1 0 0 1 0 0 0")),
        new("a plan that is over can begin anew", 50, static world =>
        {
            AddDiamonds(world, 1000);
            Pay(world, SevenDayPlan, 100);
            PassDays(world, 8);
            return (MailedDiamonds(world), Pay(world, SevenDayPlan, 100), Claim(world, SevenDayPlan, 1));
        }, ("140", 100u, "20")),
        new("a week of parcels is sold once at a time", 50, static world =>
        {
            var product = ServerTables<CTGConfig>.Get(41)!;
            bool Withheld() => world.Get<Investments>().IsProductHidden(world.Hero, product);
            bool before = Withheld();
            world.Do(() => world.Get<Investments>().OnPurchase(world.Hero, product, 600));
            return (before, Withheld(), Claim(world, WeeklyPackage, 1, 2), Pay(world, WeeklyPackage, 100));
        }, (false, true, "10 0", 0u)));

    /// <summary>The rows at which a plan has returned its price, and the days on which a hero without a plan is reminded of it.</summary>
    [Fact]
    public void Rows_that_return_the_price_are_marked()
    {
        InvestConfig Row(int id, int level, int count) =>
            new() { id = id, type = FirstLevelPlan, needLV = level, award = $$"""{"1":[[2102,{{count}}]]}""" };
        InvestConfig[] rows = [Row(301, 0, 60), Row(302, 30, 40), Row(303, 40, 49), Row(304, 50, 1), Row(305, 60, 50), Row(306, 70, 100)];
        var rules = new InvestRules(static key => key switch
        {
            "InvestCost" => new() { Numerical1 = """{"3":[100]}""" },
            "JadeInvest" => new() { Numerical1 = "1|2" },
            "InvestRedPoint" => new() { Numerical2 = "30", Numerical3 = "7" },
            _ => null,
        }, rows);
        Assert.Equal([0, 1, 1, 0, 2, 0], rows.Select(row => rules.GetReturnMultiple(row, 1)));
        Assert.Equal((false, true, true, false),
            (rules.ShouldRemind(29, 1), rules.ShouldRemind(30, 1), rules.ShouldRemind(30, 7), rules.ShouldRemind(30, 8)));
    }

    /// <summary>Which of the level plans the window offers a hero.</summary>
    [Fact]
    public void A_hero_is_offered_the_plan_for_his_level()
    {
        var rules = new InvestRules(ServerTables<FuncConfigConfig>.Get, ServerTables<InvestConfig>.All);
        int For(int level, int paidInto = 0, bool all = false) => rules.FindPlan(level, type => type == paidInto ? 1 : 0, _ => all ? 1 : 0);
        Assert.Equal("3 4 5 3", string.Join(' ', ((int[])[30, 81, 200, 240]).Select(level => For(level))));
        Assert.Equal((true, false, true),
            (rules.CanInvest(FirstLevelPlan, 80, paid: 0), rules.CanInvest(FirstLevelPlan, 81, paid: 0),
                rules.CanInvest(FirstLevelPlan, 81, paid: 100)));
        // A plan that the hero has paid into stays until all its rewards are taken.
        Assert.Equal((3, 4, 3), (For(100, paidInto: 3), For(100, paidInto: 3, all: true), For(80, paidInto: 3, all: true)));
    }

    /// <summary>The player chooses an amount, confirms it, and claims the rewards that are due at once.</summary>
    [Fact]
    public void A_player_invests_and_claims_the_first_reward() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(40);
        var model = FairyJadeInvestmentModel.Instance;
        void Press(string what)
        {
            Assert.True(player.Sees(() => UITestDriver.Find(what) is not null, 5), $"there is no {what}");
            player.Play.Wait(0.5).Click(what);
        }
        player.World.RunAndWait(() => player.World.Get<Wallet>().Add(player.World.Heroes.First(), Money.Diamonds, 500));
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.diamond >= 500, 5));
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.VipRechargeFunc3);
        Press("m_Other");
        Press("200");
        Press("m_Invest");
        Press("popConfirmBtn");
        Assert.True(player.Sees(() => model.GetInvestGold() == 200, 5));
        // The picture is that of the next amount, which is selected now.
        Assert.Equal("Plan_3", model.PictureName);
        var before = PlayerDatas.Instance.baseData.bindDiamond;
        Press("Claim");
        Assert.True(player.Sees(() => model.Rows.Exists(row => model.StateOf(row) == PlanState.Claimed)
            && PlayerDatas.Instance.baseData.bindDiamond == before + 40, 5));
    });
}
