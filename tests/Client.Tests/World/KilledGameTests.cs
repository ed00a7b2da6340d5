using PracticeWorld;
using PracticeWorld.Features;
using Server = PracticeWorld.Features.Packs;

namespace Client.Tests.World;

/// <summary>The game is killed, or the power fails: the hero has not logged out, and his world goes on from its last save.</summary>
public class KilledGameTests
{
    const int TeaId = 3006;
    const double Hour = 3600;

    static void Kill(TestWorld world)
    {
        world.Restart();
        world.Hero.IsInWorld = false;
    }

    static void EnterMap(TestWorld world) => world.Do(() =>
    {
        world.Hero.IsInWorld = true;
        world.Sent.Clear();
        world.World.ForEachFeature(feature => feature.OnMapEntered(world.Hero));
    });

    static void LogOut(TestWorld world) => world.Do(() => world.World.ForEachFeature(feature => feature.OnDisconnected(world.Hero)));

    [Fact]
    public void An_absence_is_paid_once() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(40);
        world.Ask(new CB204_tagCMSystem { AutoReborn = 1 });
        // Hours for which the hero is paid when he enters his map after this time.
        double Return(double hours)
        {
            world.Clock.Move(hours * Hour);
            EnterMap(world);
            return (world.Last<HB409_tagMCTJGInfo>()?.Times ?? 0) / Hour;
        }

        Assert.Equal(0, Return(0));
        // The hero plays for two hours. The last minute may be missing.
        for (int i = 0; i < 120; i++) world.Wait(60);
        Kill(world);
        Assert.InRange(Return(1), 1, 1.02);
        Kill(world);
        Assert.Equal(0, Return(0));
        LogOut(world);
        world.Clock.Move(Hour);
        Kill(world);
        Assert.Equal(2, Return(1));
        Assert.Equal(0, Return(1));
    });

    [Fact]
    public void A_meal_keeps_its_time() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(60);
        double GetSecondsLeft()
        {
            double left = 0;
            world.Do(() => left = world.Get<ItemBuffs>().GetActive(world.Hero)
                .Sum(skill => world.Get<Statuses>().GetSecondsLeft(world.Hero.ID, skill)));
            return left;
        }

        EnterMap(world);
        world.Do(() => world.Get<Server>().TryAdd(world.Hero, TeaId));
        world.Ask(new CA323_tagCMUseItems { UseCnt = 1,
            ItemIndex = (byte)Server.GetPack(world.Hero, PackType.Item).First(static one => one.Value.Item == TeaId).Key });
        double whole = GetSecondsLeft();
        Assert.True(whole > 200);
        Kill(world);
        EnterMap(world);
        Assert.Equal(whole, GetSecondsLeft(), 0.1);
        world.Wait(100);
        for (int i = 0; i < 10; i++) EnterMap(world);
        Assert.Equal(whole - 100, GetSecondsLeft(), 0.1);
        // The hero logs out twice, because the player closes the game while the map is loading.
        for (int i = 0; i < 2; i++) LogOut(world);
        Kill(world);
        EnterMap(world);
        Assert.Equal(whole - 100, GetSecondsLeft(), 0.1);
        world.Wait(whole);
        Kill(world);
        EnterMap(world);
        Assert.Equal(0, GetSecondsLeft());
    });
}
