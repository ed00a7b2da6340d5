using PracticeWorld;
using PracticeWorld.Features;
using Server = PracticeWorld.Features.Packs;

namespace Client.Tests.Items;

/// <summary>Buffs from food have the effect and the duration that the item's text states.</summary>
public class FoodBuffTests
{
    const int TeaId = 3006, PlumId = 3111, CakeId = 3007, SpeedPotionId = 3011;
    const double Minutes = 60;

    [Fact]
    public void A_food_buff_lasts_for_its_whole_time() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        var hero = world.Hero;
        int Attack() { int all = 0; world.Do(() => all = world.Get<HeroHealth>().GetAttributes(hero)[HeroAttributes.Attack]); return all; }
        // First the hero receives the titles of his level, which change his attack.
        world.Wait(5);
        int before = Attack();
        string DescribeAttackBonus() => $"{(Attack() - before) * 100.0 / before:0}%";
        string Eat(int meal)
        {
            world.Do(() => world.Get<Server>().TryAdd(hero, meal));
            world.Ask(new CA323_tagCMUseItems { ItemIndex = (byte)Server.GetPack(hero, PackType.Item).First(one => one.Value.Item == meal).Key,
                UseCnt = 1 });
            return $"{DescribeAttackBonus()}, {Server.Count(hero, meal)} left, {world.Last<H0212_tagNotifyCode>()?.Msg}";
        }

        Assert.Equal(["4%, 0 left, ", "5%, 0 left, ", "5%, 0 left, ", "5%, 1 left, Blessing_Stronger"],
            [Eat(TeaId), Eat(PlumId), Eat(PlumId), Eat(TeaId)]);
        world.Wait(15 * Minutes);
        Assert.Equal("5%", DescribeAttackBonus());
        // A disconnect must not end the buff, nor a second one before the hero is on his map again.
        for (int i = 0; i < 2; i++) world.Do(() => world.World.ForEachFeature(feature => feature.OnDisconnected(hero)));
        string gone = DescribeAttackBonus();
        int CountActiveBuffs() { int count = 0; world.Do(() => count = world.Get<ItemBuffs>().GetActive(hero).Count()); return count; }
        world.Clock.Move(60 * Minutes);
        world.Do(() => world.World.ForEachFeature(feature => feature.OnMapEntered(hero)));
        Assert.Equal(("0%", 1), (gone, CountActiveBuffs()));
        world.Wait(6 * Minutes);
        Assert.Equal(0, CountActiveBuffs());
    });

    [Fact]
    public void A_speed_buff_makes_the_hero_faster() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        uint GetSpeed() => world.Sent.OfType<HA709_tagObjInfoListRefresh>().SelectMany(static told => told.RefreshType)
            .Last(static one => one.RefreshType == (byte)PlayerDataType.SpeedValue).Value;
        foreach (var (meal, pace) in ((int, uint)[])[(CakeId, 550), (SpeedPotionId, 575)])
        {
            world.Do(() => world.Get<Server>().TryAdd(world.Hero, meal));
            world.Ask(new CA323_tagCMUseItems { ItemIndex = (byte)Server.GetPack(world.Hero, PackType.Item).First(one => one.Value.Item == meal).Key,
                UseCnt = 1 });
            Assert.Equal(pace, GetSpeed());
        }
        world.Wait(16 * Minutes);
        Assert.Equal(500u, GetSpeed());
    });
}
