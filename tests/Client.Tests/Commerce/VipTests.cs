using PracticeWorld;
using PracticeWorld.Features;
using Bags = PracticeWorld.Features.Packs;
using Realm = PracticeWorld.Features.Dungeons;

namespace Client.Tests.Commerce;

/// <summary>The server grants the privileges of the VIP ranks.</summary>
public class VipTests
{
    const int RevivalCharmId = PlayerDeadModel.RevivalCharmItemId, BossLine = 1;

    /// <summary>Adds VIP points by a purchase, which gives one point for each ten of its price.</summary>
    static void AddVipPoints(TestWorld world, int points) =>
        world.Do(() => world.Get<Vip>().OnPurchase(world.Hero, new CTGConfig(), (uint)points * 10));

    static bool TryRevive(TestWorld world, byte how)
    {
        world.Do(() => world.Get<HeroHealth>().Damage(world.Hero, uint.MaxValue));
        world.Ask(new C0305_tagCCliectReborn { Type = how });
        return !world.Get<HeroHealth>().IsDead(world.Hero);
    }

    [Fact]
    public void Each_VIP_rank_grants_its_privileges() => Trial.RunAll(
        new("the third rank knows more ways into dens", 60, static world =>
        {
            bool Thrice() => world.Get<Realm>().TryPayVisits(world.Hero, MapIds.PersonalBoss, BossLine, visits: 3);
            bool before = Thrice();
            AddVipPoints(world, 300);
            return (before, Thrice());
        }, (false, true)),
        new("beasts teach the fourth rank a third more, nearly", 60, static world =>
        {
            uint before = world.Get<ItemBuffs>().ApplyExpBonuses(world.Hero, 1000);
            AddVipPoints(world, 500);
            return world.Get<ItemBuffs>().ApplyExpBonuses(world.Hero, 1000) - before;
        }, 300u),
        new("each rank bears its title, and those below it", 60, static world =>
        {
            AddVipPoints(world, 500);
            world.Wait(4);
            return (Titles.Has(world.Hero, 8031), Titles.Has(world.Hero, 8032), Titles.Has(world.Hero, 8033));
        }, (true, true, false)),
        new("one gets up once a day for nothing, then for a charm, then not without diamonds", 60, static world =>
        {
            world.Do(() =>
            {
                world.Get<Bags>().TryAdd(world.Hero, RevivalCharmId);
                world.Get<Wallet>().Pay(world.Hero, Money.Diamonds, Wallet.GetAmount(world.Hero, Money.Diamonds));
            });
            var risen = (TryRevive(world, PlayerDeadModel.ReviveForCharm), Bags.Count(world.Hero, RevivalCharmId));
            return (risen, TryRevive(world, PlayerDeadModel.ReviveForCharm), Bags.Count(world.Hero, RevivalCharmId),
                TryRevive(world, PlayerDeadModel.ReviveForDiamonds));
        }, ((true, 1), true, 0, false)));

    const int TrialCardId = 985;

    static int CountCards(Hero hero) => Bags.Count(hero, TrialCardId) + Bags.Count(hero, TrialCardId, PackType.Warehouse)
        + hero.Saved<Mail.Mailbox>().Mails.Sum(static letter => letter.Items.Count(static thing => thing.Item == TrialCardId));

    /// <summary>Sets the hero's level as a large amount of experience does, which reports only the last level.</summary>
    static int CountCardsAtLevels(TestWorld world, params ushort[] levels)
    {
        foreach (ushort level in levels) world.Do(() => { world.Hero.Level = level; world.Get<Vip>().OnLevelUp(world.Hero); });
        return CountCards(world.Hero);
    }

    [Fact]
    public void Each_hero_gets_one_trial_card() => Trial.RunAll(
        new("not before level 30", 20, static world => CountCardsAtLevels(world, 29), 0),
        new("once, also if he jumps over level 30", 20, static world => CountCardsAtLevels(world, 32, 33), 1),
        new("at the login, if he can't gain levels any more", 200, static world =>
        {
            for (int login = 0; login < 2; login++) world.Do(() => world.Get<Vip>().OnLogin(world.Hero));
            return CountCards(world.Hero);
        }, 1),
        // Older saves don't say who has had a card.
        new("none if he keeps one in the depot", 40, static world =>
        {
            world.Do(() => world.Get<Bags>().TryAdd(world.Hero, TrialCardId, 1, PackType.Warehouse));
            return CountCardsAtLevels(world, 41);
        }, 1),
        new("none if one waits in his mail", 40, static world =>
        {
            world.Do(() => world.Get<Mail>().Send(world.Hero, "BagFull", [new(TrialCardId)]));
            return CountCardsAtLevels(world, 41);
        }, 1),
        new("none if he has used one", 40, static world =>
        {
            world.Do(() => world.Get<Bags>().TryAdd(world.Hero, TrialCardId));
            world.Ask(new CA323_tagCMUseItems { ItemIndex = (byte)Bags.GetPack(world.Hero, PackType.Item)
                .First(static one => one.Value.Item == TrialCardId).Key, UseCnt = 1 });
            return CountCardsAtLevels(world, 41);
        }, 0));

    [Fact]
    public void A_player_without_a_rank_is_told_that_his_trial_has_ended() => Trial.RunAll(
        new("a guest", 40, static world => IsToldOfEnd(world, points: 0), true),
        new("a guest whose trial ends after he has closed the game", 40, static world => IsToldOfEnd(world, points: 0, restarts: true), true),
        new("a hero who has got a rank meanwhile", 40, static world => IsToldOfEnd(world, points: 500), false));

    static bool IsToldOfEnd(TestWorld world, int points, bool restarts = false)
    {
        world.Do(() => world.Get<Bags>().TryAdd(world.Hero, TrialCardId));
        world.Ask(new CA323_tagCMUseItems { ItemIndex = (byte)Bags.GetPack(world.Hero, PackType.Item)
            .First(static one => one.Value.Item == TrialCardId).Key, UseCnt = 1 });
        if (points > 0) AddVipPoints(world, points);
        if (restarts) world.Restart();
        world.Wait(24 * 3600);
        world.Wait(1);
        return world.Sent.OfType<H0212_tagNotifyCode>().Any(static notice => notice.Msg == "VipTiyan_Timeout");
    }
}
