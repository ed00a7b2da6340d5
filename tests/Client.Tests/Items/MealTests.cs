using PracticeWorld;
using PracticeWorld.Features;
using Server = PracticeWorld.Features.Packs;

namespace Client.Tests.Items;

/// <summary>Buffs from food have the effect and the duration that the item's text states.</summary>
public class MealTests
{
    const int Tea = 3006, Plum = 3111, Cake = 3007, SwiftFeet = 3011;
    const double Minutes = 60;

    [Fact]
    public void AMealHelpsForItsWholeTime() => Fresh.Run(static () =>
    {
        using var world = new Counter(level: 60);
        var hero = world.Hero;
        int Attack() { int all = 0; world.Do(() => all = world.Get<HeroHealth>().AttributesOf(hero)[HeroAttributes.Attack]); return all; }
        // First the hero receives the titles of his level, which change his attack.
        world.Pass(5);
        int before = Attack();
        string Help() => $"{(Attack() - before) * 100.0 / before:0}%";
        string Eats(int meal)
        {
            world.Do(() => world.Get<Server>().Give(hero, meal));
            world.Ask(new CA323_tagCMUseItems { ItemIndex = (byte)Server.Of(hero, PackType.Item).First(one => one.Value.Item == meal).Key, UseCnt = 1 });
            return $"{Help()}, {Server.Count(hero, meal)} left, {world.Last<H0212_tagNotifyCode>()?.Msg}";
        }

        Assert.Equal(["4%, 0 left, ", "5%, 0 left, ", "5%, 0 left, ", "5%, 1 left, Blessing_Stronger"], [Eats(Tea), Eats(Plum), Eats(Plum), Eats(Tea)]);
        world.Pass(15 * Minutes);
        Assert.Equal("5%", Help());
        // A disconnect must not end the buff.
        world.Do(() => world.World.ForEachFeature(feature => feature.OnDisconnected(hero)));
        string gone = Help();
        int On() { int count = 0; world.Do(() => count = world.Get<ItemBuffs>().On(hero).Count()); return count; }
        world.Clock.Move(60 * Minutes);
        world.Do(() => world.World.ForEachFeature(feature => feature.OnMapEntered(hero)));
        Assert.Equal(("0%", 1), (gone, On()));
        world.Pass(6 * Minutes);
        Assert.Equal(0, On());
    });

    [Fact]
    public void LightFeetAreFaster() => Fresh.Run(static () =>
    {
        using var world = new Counter(level: 60);
        uint Pace() => world.Heard.OfType<HA709_tagObjInfoListRefresh>().SelectMany(static told => told.RefreshType)
            .Last(static one => one.RefreshType == (byte)PlayerDataType.SpeedValue).Value;
        foreach (var (meal, pace) in ((int, uint)[])[(Cake, 550), (SwiftFeet, 575)])
        {
            world.Do(() => world.Get<Server>().Give(world.Hero, meal));
            world.Ask(new CA323_tagCMUseItems { ItemIndex = (byte)Server.Of(world.Hero, PackType.Item).First(one => one.Value.Item == meal).Key, UseCnt = 1 });
            Assert.Equal(pace, Pace());
        }
        world.Pass(16 * Minutes);
        Assert.Equal(500u, Pace());
    });
}
