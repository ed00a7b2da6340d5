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
}
