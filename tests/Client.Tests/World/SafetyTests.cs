using PracticeWorld;
using PracticeWorld.Features;
using Store = PracticeWorld.Features.Packs;

namespace Client.Tests.World;

/// <summary>Where a hero can be attacked, what limits his movement, and what heals him.</summary>
public class SafetyTests
{
    [Theory]
    [InlineData(10010, 156, 150, true)]  // the square of the village
    [InlineData(10010, 224, 120, false)]  // the boars' meadow
    [InlineData(10020, 180, 44, true)]  // the arrival point of the map
    [InlineData(10030, 228, 68, true)]
    [InlineData(10030, 80, 110, false)]  // the den of a boss
    [InlineData(10040, 214, 73, true)]
    public void Villages_and_arrival_points_are_safe(ushort map, int x, int y, bool peaceful) =>
        Assert.Equal(peaceful, new Place(map, x, y).IsPeaceful);

    /// <summary>If the two edges differed, a monster could attack the hero where he can't attack it.</summary>
    [Fact]
    public void A_peaceful_area_has_the_same_edge_on_client_and_server() => Fresh.Run(static () =>
    {
        var hero = TestClient.Begin();
        var area = ServerTables<mapAreaConfig>.All.First(static row => row.MapID == 10040 && row.AreaName == (int)MapArea.E_Type.Safe);
        MapArea.CreateMapArea(area);
        int middle = (area.StartPosY + area.EndPosY) / 2;
        string onClient = "", onServer = "";
        for (int x = area.StartPosX - 5; x <= area.EndPosX + 5; x++)
        {
            // The hero stands in the middle of the cell.
            hero.Pos = new((x + 0.5f) / 2, 0, (middle + 0.5f) / 2);
            TestClient.Play.Run(3);
            onClient += MapArea.IsInMapArea(hero.CurMapArea, GA_Hero.PeacefulAreas) ? 'x' : '-';
            onServer += new Place(10040, x, middle).IsPeaceful ? 'x' : '-';
        }
        Assert.Equal((onClient, "---xx"), (onServer, onClient[..5]));
    });

    /// <summary>A hero who changes maps is invisible to others, but must still be told that a status has ended.</summary>
    [Fact]
    public void A_status_also_ends_while_the_hero_changes_maps() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        var (hero, statuses) = (world.Hero, world.Get<Statuses>());
        world.Do(() =>
        {
            statuses.Add(hero.ID, GameObjType.gotPlayer, hero.MapID, Statuses.StunnedBuff, 2);
            (hero.MapID, hero.IsInWorld) = (10020, false);
            world.Clock.Move(3);
            statuses.OnUpdate(3);
        });
        Assert.Equal((hero.ID, Statuses.StunnedBuff), world.Last<H0606_tagObjDelBuff>() is { } gone ? (gone.ObjID, gone.SkillID) : default);
    });

    /// <summary>A hero who pays for a revival on the spot can move at once. His red name as a killer stays.</summary>
    [Fact]
    public void A_revived_hero_is_no_longer_stunned()
    {
        using var world = new TestWorld();
        var (hero, statuses) = (world.Hero, world.Get<Statuses>());
        int[] all = [Statuses.StunnedBuff, Statuses.SlowedBuff, Statuses.RootedBuff, Statuses.BleedingBuff, Statuses.KillerBuff];
        world.Do(() =>
        {
            foreach (int status in all) statuses.Add(hero.ID, GameObjType.gotPlayer, hero.MapID, status, 60);
            world.Get<HeroHealth>().Damage(hero, int.MaxValue);
            world.Get<HeroHealth>().Revive(hero);
        });
        Assert.Equal([Statuses.KillerBuff], all.Where(status => statuses.Has(hero.ID, status)));
    }

    [Fact]
    public void A_player_who_arrives_later_sees_the_statuses_of_others()
    {
        using var world = new TestWorld();
        var (ann, ben) = (world.Hero, world.Add("Ben"));
        uint[] withStatus = [];
        world.Do(() =>
        {
            world.World.ForEachFeature(feature => feature.OnMapEntered(ann));
            uint monster = world.Sent.OfType<H0406_tagNPCAppear>().First(static one => one.NPCID == TestClient.GreyWolf).ObjID;
            world.Get<Statuses>().Add(ann.ID, GameObjType.gotPlayer, ann.MapID, Statuses.SlowedBuff, 9);
            world.Get<Statuses>().Add(monster, GameObjType.gotNPC, ann.MapID, Statuses.SlowedBuff, 9);
            withStatus = [ann.ID, monster];
            world.Sent.Clear();
            world.World.ForEachFeature(feature => feature.OnMapEntered(ben));
        });
        Assert.Equal(withStatus.Order(), world.Sent.OfType<H0605_tagObjAddBuff>().Select(static one => one.ObjID).Order());
    }

    /// <summary>Whatever the length of the server's updates, the hero regains a twenty-fifth of his health each second.</summary>
    [Theory]
    [InlineData(0.01)]
    [InlineData(0.07)]
    [InlineData(0.3)]
    public void A_hero_regains_health_after_six_seconds_without_damage(double update) => Fresh.Run(() =>
    {
        using var world = new TestWorld();
        var (hero, life) = (world.Hero, world.Get<HeroHealth>());
        world.Do(() =>
        {
            uint most = life.MaxHealth(hero);
            life.Damage(hero, most / 2);
            uint hurt = life.GetHealth(hero);
            void Pass(double seconds)
            {
                for (double left = seconds; left > 0; left -= update)
                {
                    world.Clock.Move(update);
                    life.OnUpdate(update);
                }
            }
            Pass(5.5);
            Assert.Equal(hurt, life.GetHealth(hero));
            Pass(10);
            Assert.InRange((life.GetHealth(hero) - hurt) / (most / 25), 9u, 10u);
        });
    });

    [Fact]
    public void A_hero_does_not_heal_by_himself_while_a_boss_fights_him() => Fresh.Run(static () =>
    {
        const int oldGulp = 10304;
        using var world = new TestWorld(level: 60);
        var (hero, life, monsters) = (world.Hero, world.Get<HeroHealth>(), world.Get<Monsters>());
        uint hurt = 0;
        void Pass(double seconds) { for (double left = seconds; left > 0; left -= 0.5) { world.Clock.Move(0.5); life.OnUpdate(0.5); } }
        world.Do(() =>
        {
            var boss = monsters.SpawnFor(ServerTables<NPCConfig>.Get(oldGulp)!, Place.Of(hero), null);
            monsters.StartFight(boss, hero, Clocks.ExactReal);
            life.Damage(hero, life.MaxHealth(hero) / 2);
            hurt = life.GetHealth(hero);
            Pass(9);
            Assert.Equal(hurt, life.GetHealth(hero));
            monsters.RemoveMonster(boss.ID);
            Pass(2);
            Assert.True(life.GetHealth(hero) > hurt, "he never heals");
        });
    });

    /// <summary>A potion restores a part of the health, never all of it.</summary>
    [Fact]
    public void A_potion_restores_a_part_of_the_health() => Fresh.Run(static () =>
    {
        const int great = 3005;
        using var world = new TestWorld(level: 5);
        var (hero, life) = (world.Hero, world.Get<HeroHealth>());
        uint before = 0, after = 0, most = 0;
        world.Do(() =>
        {
            most = (uint)life.GetAttributes(hero)[HeroAttributes.Health];
            life.OnLogin(hero);
            life.Damage(hero, most - 1);
            before = life.GetHealth(hero);
            int count = 1;
            Assert.True(world.Get<UsableItems>().TryUseItem(hero, new() { Item = great, Count = 1 }, ref count, 0));
            after = life.GetHealth(hero);
        });
        Assert.InRange(after - before, most / 4, most / 2);
    });

    /// <summary>Travelling at once costs a pair of boots, or its price.</summary>
    [Fact]
    public void Travelling_at_once_uses_up_boots() => Fresh.Run(static () =>
    {
        const int boots = 2109;
        using var world = new TestWorld();
        var flight = new CB005_tagCMWorldTransfer { Type = (byte)MapTransferType.MissionTransport, MapID = 10020 };
        world.Do(() => world.Get<Store>().TryAdd(world.Hero, boots));
        world.Ask(flight);
        Assert.Null(world.Last<HA125_tagMCChangeMapFail>());
        Assert.Equal(0, Store.Count(world.Hero, boots));
        world.Ask(flight);
        Assert.NotNull(world.Last<HA125_tagMCChangeMapFail>());
    });

    [Theory]
    [InlineData("Talk to <a>Mei|movenpc=10003</a>", "Talk to <a>Mei|movenpc=10003|flynpc=10003</a>")]
    [InlineData("<a>Mei|movenpc=10003|flynpc=7</a>", "<a>Mei|movenpc=10003|flynpc=7</a>")]
    [InlineData("Open the <a>forge|openui=12</a>", "Open the <a>forge|openui=12</a>")]
    public void Quest_links_that_lead_to_a_place_can_also_fly_there(string text, string carries) =>
        Assert.Equal(carries, Vexal.UI.TaskAllocation.AddTeleportLink(text));
}
