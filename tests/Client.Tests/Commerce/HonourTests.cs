using PracticeWorld.Features;
using Bags = PracticeWorld.Features.Packs;
using Realm = PracticeWorld.Features.Dungeons;

namespace Client.Tests.Commerce;

/// <summary>The server grants the privileges of the VIP ranks.</summary>
public class HonourTests
{
    const int Charm = PlayerDeadModel.RevivalCharmItemId, Den = 1;

    /// <summary>Adds VIP points by a purchase, which gives one point for each ten of its price.</summary>
    static void Honour(Counter world, int points) => world.Do(() => world.Get<Vip>().OnPurchase(world.Hero, new CTGConfig(), (uint)points * 10));

    static bool Rises(Counter world, byte how)
    {
        world.Do(() => world.Get<HeroHealth>().Damage(world.Hero, uint.MaxValue));
        world.Ask(new C0305_tagCCliectReborn { Type = how });
        return !world.Get<HeroHealth>().IsDead(world.Hero);
    }

    [Fact]
    public void RanksGiveWhatTheyPromise() => Trial.Hold(
        new("the third rank knows more ways into dens", 60, static world =>
        {
            bool Thrice() => world.Get<Realm>().Enters(world.Hero, MapIds.PersonalBoss, Den, visits: 3);
            bool before = Thrice();
            Honour(world, 300);
            return (before, Thrice());
        }, (false, true)),
        new("beasts teach the fourth rank a third more, nearly", 60, static world =>
        {
            uint before = world.Get<ItemBuffs>().Taught(world.Hero, 1000);
            Honour(world, 500);
            return world.Get<ItemBuffs>().Taught(world.Hero, 1000) - before;
        }, 300u),
        new("each rank bears its title, and those below it", 60, static world =>
        {
            Honour(world, 500);
            world.Pass(4);
            return (Titles.Has(world.Hero, 8031), Titles.Has(world.Hero, 8032), Titles.Has(world.Hero, 8033));
        }, (true, true, false)),
        new("one gets up once a day for nothing, then for a charm, then not without diamonds", 60, static world =>
        {
            world.Do(() =>
            {
                world.Get<Bags>().Give(world.Hero, Charm);
                world.Get<Wallet>().Pay(world.Hero, Money.Diamonds, Wallet.Of(world.Hero, Money.Diamonds));
            });
            var risen = (Rises(world, PlayerDeadModel.ReviveForCharm), Bags.Count(world.Hero, Charm));
            return (risen, Rises(world, PlayerDeadModel.ReviveForCharm), Bags.Count(world.Hero, Charm), Rises(world, PlayerDeadModel.ReviveForDiamonds));
        }, ((true, 1), true, 0, false)));
}
