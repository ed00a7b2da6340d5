using PracticeWorld;
using PracticeWorld.Features;
using Bags = PracticeWorld.Features.Packs;

namespace Client.Tests.Commerce;

/// <summary>Prices, limits and rewards of stores and campaigns. The clock starts on a Monday at noon.</summary>
public class OfferRuleTests
{
    const int Day = 24 * 3600, Ore = 3021, TaskGiftId = 3012, AnswerLettersTask = 8004, LoginTask = 8001;

    static bool Buys(TestWorld world, int good)
    {
        world.Ask(new C0803_tagCBuyItemList { BuyItemIndex = (ushort)good, BuyCount = 1 });
        return world.Last<HA811_tagMCShoppingResult>() is not null;
    }

    static void AddMoney(TestWorld world, Money kind, uint amount = 9000) => world.Do(() => world.Get<Wallet>().Add(world.Hero, kind, amount));
    static void ClaimTask(TestWorld world, int task) =>
        world.Ask(new CA504_tagCMPlayerGetReward { RewardType = (byte)GotServerRewardType.Def_RewardType_ActLoginAwardAct, DataExStr = $"{task}" });

    /// <summary>Sales are left out. They are short, and their cards say from which level their items can be used.</summary>
    [Fact]
    public void Stores_sell_nothing_that_the_hero_cannot_use_yet() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        Assert.Empty(ServerTables<StoreConfig>.All
            .Where(static good => good.ShopType is not ((int)StoreFunc.Sales or (int)StoreFunc.Bargains)
                && good.GetItems(1).Any(thing => ServerTables<ItemConfig>.Get(thing.id)?.UseLV > Math.Max(1, good.LV)))
            .Select(static good => good.ID));
    });

    /// <summary>
    /// A hero earns nothing by buying. For each 50 dismantled pieces of equipment he gets treasure marks, so cheap ones are limited.
    /// </summary>
    [Fact]
    public void Nothing_is_bought_to_be_sold_or_dismantled() => Fresh.Run(static () =>
    {
        const int cheap = 600;
        using var world = new TestWorld();
        Assert.Empty(from good in ServerTables<StoreConfig>.All where good.MoneyType == (int)Money.Copper && good.ShopType != 0
            let items = good.GetItems(1).Select(static one => (Row: ServerTables<ItemConfig>.Get(one.id)!, one.count)).ToArray()
            where items.Sum(static one => one.Row.CanSell * one.Row.SilverPrice * one.count) >= good.MoneyNumber
                || good.MoneyNumber < cheap && good.GetLimit(0) == StoreConfig.NoLimit && items.Any(static one => one.Row.EquipPlace > 0)
            select good.ID);
    });

    [Theory]
    [InlineData(6, false)]
    [InlineData(31, true)]
    public void Packs_of_gems_are_sold_when_gems_are_unlocked(ushort level, bool areSold) => Fresh.Run(() =>
    {
        using var world = new TestWorld(level);
        AddMoney(world, Money.Diamonds);
        world.Ask(new CA504_tagCMPlayerGetReward { RewardType = 10, DataEx = 1 });
        Assert.Equal(areSold, world.Last<HA318_tagMCFreeGoodsInfo>() is not null);
    });

    [Fact]
    public void Stores_keep_their_levels_limits_and_hours() => Trial.RunAll(
        new("a good waits for its level", 39, static world =>
        {
            const int fromForty = 8040;
            AddMoney(world, Money.BoundDiamonds);
            bool early = Buys(world, fromForty);
            world.Hero.Level = 40;
            return (early, Buys(world, fromForty));
        }, (false, true)),
        new("what is sold once a week comes back on Monday", 40, static world =>
        {
            const int once = 8040;
            AddMoney(world, Money.BoundDiamonds);
            bool BuysAfter(int days) { world.Wait(days * Day); return Buys(world, once); }
            return (BuysAfter(0), BuysAfter(1), BuysAfter(5), BuysAfter(1));
        }, (true, false, false, true)),
        new("what is there once a day comes back at five in the morning", 40, static world =>
        {
            const int once = 8001;
            bool BuysAfter(double hours) { world.Wait(hours * 3600); return Buys(world, once); }
            return (BuysAfter(0), BuysAfter(12.5), BuysAfter(4.4), BuysAfter(0.2));
        }, (true, false, false, true)),
        new("a bargain ends", 30, static world =>
        {
            const int bargain = 9300;
            AddMoney(world, Money.Diamonds);
            world.Do(() => world.Get<Shop>().OnLogin(world.Hero));
            world.Wait(7200);
            return Buys(world, bargain);
        }, false),
        new("the pedlar wants more for the fourth tray, and diamonds only for the whistles that lack", 30, static world =>
        {
            const int whistle = 2160;
            AddMoney(world, Money.Diamonds, 100);
            uint before = Wallet.GetAmount(world.Hero, Money.Diamonds);
            world.Do(() => world.Get<Bags>().TryAdd(world.Hero, whistle, 4));
            for (int i = 0; i < 4; i++) world.Ask(new CA232_tagCMRefreshMysticalShop());
            return (Bags.Count(world.Hero, whistle), before - Wallet.GetAmount(world.Hero, Money.Diamonds));
        }, (0, 10u)));

    [Fact]
    public void Campaign_rewards_are_paid_once() => Trial.RunAll(
        new("a task of the day is paid when it is done, and not again on Monday", 40, static world =>
        {
            var days = world.Get<LoginReward>();
            int Gifts() => Bags.Count(world.Hero, TaskGiftId);
            int before = Gifts();
            world.Do(() => world.World.ReportActivity(world.Hero, HeroActivity.AnsweredLetter, 9));
            ClaimTask(world, AnswerLettersTask);
            int early = Gifts() - before;
            world.Do(() => world.World.ReportActivity(world.Hero, HeroActivity.AnsweredLetter));
            foreach (int task in (int[])[AnswerLettersTask, LoginTask]) ClaimTask(world, task);
            world.Do(() => days.OnLogin(world.Hero));
            ClaimTask(world, LoginTask);
            world.Wait(7 * Day);
            world.Do(() => { world.Sent.Clear(); days.OnLogin(world.Hero); });
            return (early, Gifts() - before, world.Sent.OfType<HA9A1_tagGCQueryCompensationResult>().Count());
        }, (0, 1, 0)),
        new("a step is climbed once", 60, static world =>
        {
            int before = Bags.Count(world.Hero, Ore);
            world.Do(() => { world.Get<Campaigns>().Set(Operation.AccumulateRecharge, 1); world.World.ForEachFeature(feature => feature.OnPurchase(world.Hero, new(), 600)); });
            for (int i = 0; i < 2; i++) world.Ask(new CA504_tagCMPlayerGetReward { RewardType = 18, DataExStr = "1" });
            return Bags.Count(world.Hero, Ore) - before;
        }, 10),
        new("a campaign is for those of its level", 11, static world =>
        {
            bool IsOn() => world.Get<LoginReward>().IsOnFor(world.Hero);
            bool young = IsOn();
            world.Hero.Level = 12;
            return (young, IsOn());
        }, (false, true)),
        new("a rush that is sold out begins anew", 60, static world =>
        {
            const int rushed = 9320;
            bool BuysWhenItIsOn()
            {
                world.Do(() => world.Get<Campaigns>().Set(Operation.FlashRushToBuy, 1, "10:00-14:00"));
                return Buys(world, rushed);
            }
            AddMoney(world, Money.Diamonds);
            world.Do(() => world.Get<Campaigns>().Set(Operation.FlashRushToBuy, 1, "10:00-14:00"));
            world.Do(() => world.Get<FlashRushToBuy>().CountSale(ServerTables<StoreConfig>.Get(rushed)!, FlashRushToBuy.Stock));
            bool soldOut = BuysWhenItIsOn();
            world.Wait(7 * Day);
            return (soldOut, BuysWhenItIsOn());
        }, (false, true)),
        new("a prize is won once a day", 60, static world =>
        {
            var (prizes, product) = (world.Get<MultiRecharge>(), ServerTables<CTGConfig>.Get(1)!);
            int Had() { int? had = null; world.Do(() => had = prizes.TakePrize(world.Hero, product)); return had ?? -1; }
            world.Do(() => world.Get<Campaigns>().Set(Operation.MultiRecharge, 2));
            var today = (Had(), Had());
            world.Wait(Day);
            return (today, Had());
        }, ((60, 0), 60)),
        new("a first purchase keeps its bonus", 60, static world =>
        {
            int? bonus = null;
            world.Do(() => world.Get<Campaigns>().Set(Operation.MultiRecharge, 1));
            world.Do(() => bonus = world.Get<MultiRecharge>().TakePrize(world.Hero, ServerTables<CTGConfig>.Get(3)!));
            return bonus ?? 0;
        }, 680));

    [Fact]
    public void A_VIP_card_grants_its_privileges_for_a_day() => Trial.RunAll(
        new Trial("a card lends its privileges for a day, and no second one is wasted", 30, static world =>
        {
            const int card = 985, wishes = 13;
            world.Do(() => world.Get<Bags>().TryAdd(world.Hero, card, 2));
            void Use()
            {
                if (Bags.GetPack(world.Hero, PackType.Item).FirstOrDefault(static one => one.Value?.Item == card) is { Value: not null } entry)
                    world.Ask(new CA323_tagCMUseItems { ItemIndex = (byte)entry.Key, UseCnt = 1 });
            }
            int before = Vip.GetPrivilege(world.Hero, wishes);
            Use();
            Use();
            int lent = Vip.GetPrivilege(world.Hero, wishes);
            world.Wait(Day);
            return (Bags.Count(world.Hero, card), lent > before, Vip.GetPrivilege(world.Hero, wishes) == before);
        }, (1, true, true)),
        new("a purchase during the trial takes nothing away", 30, static world =>
        {
            const int card = 985, freeTeleports = 6;
            world.Do(() => world.Get<Bags>().TryAdd(world.Hero, card));
            world.Ask(new CA323_tagCMUseItems
            {
                ItemIndex = (byte)Bags.GetPack(world.Hero, PackType.Item).First(static one => one.Value?.Item == card).Key, UseCnt = 1,
            });
            int lent = Vip.GetPrivilege(world.Hero, freeTeleports);
            world.Do(() => world.Get<Vip>().OnPurchase(world.Hero, new CTGConfig(), 600));
            return (Vip.Rank(world.Hero), lent, Vip.GetPrivilege(world.Hero, freeTeleports));
        }, (1, 1, 1)));
}
