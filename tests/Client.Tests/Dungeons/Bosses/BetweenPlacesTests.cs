using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Halls = PracticeWorld.Features.Dungeons;
using Store = PracticeWorld.Features.Packs;

namespace Client.Tests.Dungeons.Bosses;

/// <summary>Heroes who go from one great beast to the next, change their minds, come late, or stay until midnight.</summary>
public class BetweenPlacesTests
{
    const int Stool = 14001, Inwards = 14301, FirstHere = 14204;

    static void Stand(Hero hero, int map, int hall, int x, int y) => (hero.MapID, hero.InstanceId, hero.X, hero.Y, hero.IsInWorld) = ((ushort)map, hall, (ushort)x, (ushort)y, true);

    /// <summary>The others fight on while the test reads.</summary>
    static T Told<T>(Counter world, Func<T> what)
    {
        T found = default!;
        world.Do(() => found = what());
        return found;
    }

    static string CallOf(Counter world) => Told(world, () => world.Last<HB001_tagGCAssistInfoList>()!.AssistInfoList[0].AssistGUID);

    static void Arrive(Counter world, Hero hero, int map, int hall, int x, int y) => world.Do(() =>
    {
        Stand(hero, map, hall, x, y);
        world.World.ForEachFeature(feature => feature.OnMapEntered(hero));
    });

    /// <summary>Else the way home would lead into the hall that he had left, where no door is.</summary>
    [Fact]
    public void NoDungeonBeginsInsideAnother() => Fresh.Run(static () =>
    {
        using var world = new Counter(level: 70);
        (int Map, int Hall)[] places = [(MapIds.BossHome, BossHome.HallOf(1)), (MapIds.ElderGods, ElderGodArea.Hall), (MapIds.SablecrestBoss, SablecrestBosses.FirstHall + 1), (MapIds.CrossServerBoss, 3_000_000)];
        foreach (var (map, hall) in places)
        {
            Stand(world.Hero, map, hall, 50, 50);
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.FairyLand });
            Assert.Equal("DungeonNoGO", world.Last<H0212_tagNotifyCode>()?.Msg);
        }
        Assert.Equal(0, Halls.EnteredToday(world.Hero, MapIds.FairyLand));
    });

    /// <summary>Two fell one together: it belongs to whoever has done most, and so does the honour of the first.</summary>
    [Fact]
    public void TheFirstIsWhoeverHasDoneMost() => Fresh.Run(static () =>
    {
        using var world = new Counter(level: 60);
        var (ann, ben) = (world.Hero, world.Add("Ben", 60));
        foreach (var hero in (Hero[])[ann, ben]) Stand(hero, MapIds.LanternMarsh, 0, 98, 152);
        world.Do(() =>
        {
            var beasts = world.Get<Monsters>();
            beasts.OnMapEntered(ann);
            var stool = beasts.Find(world.Heard.OfType<H0406_tagNPCAppear>().First(static one => one.NPCID == Stool).ObjID)!;
            beasts.AttackTarget(ben, stool, 0, 1);
            while (stool.Health > stool.Config.DHP / 3) beasts.AttackTarget(ann, stool, 0, 1);
            while (stool.Alive) beasts.AttackTarget(ben, stool, 0, 0.5f);
        });
        world.Ask(new CA001_tagViewUniversalGameRec { ViewType = 31 });
        Assert.Equal("Ann", Assert.Single(world.Last<HA003_tagUniversalGameRecInfo>()!.UniversalGameRec).StrValue3);
    });

    /// <summary>What a great one leaves lies on the ground. It rides after whoever has no room for it or has lost his line, and nobody else.</summary>
    [Fact]
    public void SpoilsWaitForAFullBag() => Fresh.Run(static () =>
    {
        const int coat = 11401;
        bool Comes(bool isFull, bool isHere)
        {
            using var world = new Counter(level: 60);
            var hero = world.Hero;
            Stand(hero, MapIds.LanternMarsh, 0, 98, 152);
            world.Do(() =>
            {
                while (isFull && world.Get<Store>().Give(hero, coat)) { }
                world.Get<Monsters>().OnMapEntered(hero);
                world.Get<Monsters>().KillAround(hero);
                hero.Saved<Mail.Mailbox>().Letters.Clear();
                hero.IsInWorld = isHere;
                world.Clock.Move(61);
                world.Get<GroundItems>().OnUpdate(0);
            });
            return hero.Saved<Mail.Mailbox>().Letters.Exists(static letter => letter.HoldsSomething);
        }
        Assert.Equal([true, true, false], [Comes(isFull: true, isHere: true), Comes(isFull: false, isHere: false), Comes(isFull: false, isHere: true)]);
    });

    /// <summary>Midnight brings new entries, and none of them is gone for a door that he has paid for.</summary>
    [Fact]
    public void MidnightShutsNoDoor() => Fresh.Run(static () =>
    {
        using var world = new Counter(level: 130);
        void Enter() => world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.SablecrestBoss, LineID = 1 });
        Enter();
        Assert.Equal(1, Halls.EnteredToday(world.Hero, MapIds.SablecrestBoss));
        world.Clock.Move(24 * 3600);
        Enter();
        Assert.Equal(0, Halls.EnteredToday(world.Hero, MapIds.SablecrestBoss));
    });

    /// <summary>Whoever flies away has had his visit: the next one begins in silence.</summary>
    [Fact]
    public void TheNapForgetsWhoHasFlown() => Fresh.Run(static () =>
    {
        using var world = new Counter(level: 90);
        int Noise() => RecordReading.ReadStrict<DungeonMissionData>(world.Last<H0319_tagFBHelp>()!.Msg).score;
        void Come()
        {
            world.Do(() => world.Get<Store>().Give(world.Hero, 3404, 5));
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.ElderGods });
            Arrive(world, world.Hero, MapIds.ElderGods, ElderGodArea.Hall, 50, 50);
        }
        Come();
        world.Do(() => world.Get<ElderGodArea>().OnNpcKilled(world.Hero, FirstHere));
        Assert.Equal(15, Noise());
        Arrive(world, world.Hero, MapIds.Village, 0, 200, 200);
        world.Clock.Move(24 * 3600);
        Come();
        Assert.Equal(0, Noise());
    });

    /// <summary>
    /// He is let in for nothing because somebody has called him, or has paid before. Then he thinks only of himself, helps to the end, or goes home early.
    /// </summary>
    [Theory]
    [InlineData(false, "forgets", 1, 0, 0)]
    [InlineData(false, "goes", 1, 0, 0)]
    [InlineData(true, "forgets", 1, 1, 1)]
    [InlineData(true, "stays", 1, 0, 0)]
    public void WhoIsCalledToTheJarStrikesForTheOther(bool pays, string then, int anns, int bens, int visits) => Fresh.Run(() =>
    {
        const int line = 2, emptyJar = 7021;
        using var world = new Counter(level: 62);
        var (ann, ben) = (world.Hero, world.Add("Ben", 62));
        void Enter(Hero hero)
        {
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.DemonJar, LineID = line }, hero);
            Arrive(world, hero, MapIds.DemonJar, MapIds.DemonJar * 10 + line, 31, 26);
        }
        void Pass(double seconds) { world.Clock.Move(seconds); world.Do(() => world.World.ForEachFeature(static feature => feature.OnUpdate(0))); }
        world.Do(() => { foreach (var hero in (Hero[])[ann, ben]) world.Get<Guilds>().Join(hero, world.Get<Guilds>().Houses[0]); });
        Enter(ann);
        if (pays) Enter(ben);
        Pass(4);
        uint jar = Told(world, () => world.Heard.OfType<H0406_tagNPCAppear>().Last(static one => one.NPCID == 14252).ObjID);
        world.Ask(new CB010_tagCMRequestAssistBoss { ObjID = jar, NPCID = 14252 });
        world.Ask(new CB012_tagCGStartAssistBoss { AssistGUID = CallOf(world) }, ben);
        if (!pays) Enter(ben);
        Assert.Equal(pays ? 1 : 0, Halls.EnteredToday(ben, MapIds.DemonJar));
        Pass(1);
        if (then == "forgets") world.Ask(new CB013_tagCGCancelAssistBoss(), ben);
        Pass(1);
        world.Do(() =>
        {
            var beasts = world.Get<Monsters>();
            foreach (var hero in (Hero[])[ann, ben]) { beasts.Wake(hero, 200); beasts.AttackTarget(hero, beasts.Find(jar)!, 0, 1); }
        });
        if (then == "goes") world.Ask(new C0310_tagCExitFB(), ben);
        Pass(6);
        bool counts = Told(world, () => world.Heard.OfType<HB415_tagMCBossHurtValueRankInfo>().Last().HurtValueList.Any(one => one.HurtID == ben.ID));
        Assert.Equal(bens > 0, counts);
        world.Do(() => world.Get<Monsters>().KillAround(ann));
        Assert.Equal((anns, bens, visits), (Store.Count(ann, emptyJar), Store.Count(ben, emptyJar), Halls.EnteredToday(ben, MapIds.DemonJar)));
    });

    /// <summary>The same behind a door: whoever has paid for the meeting picks first.</summary>
    [Fact]
    public void WhoWasLetInToHelpPicksSecond() => Fresh.Run(static () =>
    {
        using var world = new Counter(level: 130);
        var (ann, ben) = (world.Hero, world.Add("Ben", 130));
        void Enter(Hero hero)
        {
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.SablecrestBoss, LineID = 1 }, hero);
            Arrive(world, hero, MapIds.SablecrestBoss, SablecrestBosses.FirstHall + 1, 120, 80);
        }
        Enter(ann);
        var door = world.Get<Monsters>().FindBoss(Inwards, SablecrestBosses.FirstHall + 1)!;
        world.Do(() => { foreach (var hero in (Hero[])[ann, ben]) world.Get<Guilds>().Join(hero, world.Get<Guilds>().Houses[0]); });
        world.Ask(new CB010_tagCMRequestAssistBoss { ObjID = door.ID, NPCID = Inwards });
        world.Ask(new CB012_tagCGStartAssistBoss { AssistGUID = CallOf(world) }, ben);
        Enter(ben);
        Assert.Equal(0, Halls.EnteredToday(ben, MapIds.SablecrestBoss));
        world.Ask(new CB013_tagCGCancelAssistBoss(), ben);
        world.Do(() =>
        {
            var beasts = world.Get<Monsters>();
            // A blow may miss.
            while (world.Get<DamageRanks>().HurtOf(ann, door) is not > 0) beasts.AttackTarget(ann, door, 0, 0.1f);
            while (door.Alive) beasts.AttackTarget(ben, door, 0, 1);
        });
        int[] places = Told(world, () => world.Heard.OfType<H0320_tagFBEnd>().Select(static told => RecordReading.ReadLenient<DungeonResult>(told.Msg).rank).ToArray());
        Assert.Equal([1, 2], places);
    });

    /// <summary>The fight is lost, the others find the door: nobody pays to see that.</summary>
    [Fact]
    public void NobodyPaysForAFightThatIsOver() => Fresh.Run(static () =>
    {
        using var world = new Counter(level: 62);
        var ben = world.Add("Ben", 62);
        void Enter(Hero hero) => world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.DemonJar, LineID = 2 }, hero);
        void Pass(double seconds) { world.Clock.Move(seconds); world.Do(() => world.World.ForEachFeature(static feature => feature.OnUpdate(0))); }
        Enter(world.Hero);
        Pass(4);
        Pass(304);
        Enter(ben);
        Assert.Equal(0, Halls.EnteredToday(ben, MapIds.DemonJar));
        Pass(31);
        Enter(ben);
        Assert.Equal(1, Halls.EnteredToday(ben, MapIds.DemonJar));
    });

    /// <summary>His map took so long that everybody had gone home.</summary>
    [Fact]
    public void WhoeverComesTooLateIsSentHome() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld();
        var hero = player.World.Heroes.Single();
        player.World.RunAndWait(() =>
        {
            Halls.Remember(hero);
            Stand(hero, MapIds.DemonJar, MapIds.DemonJar * 10 + 2, 31, 26);
            player.World.ForEachFeature(feature => feature.OnMapEntered(hero));
        });
        Assert.True(player.Sees(() => hero is { InstanceId: 0, MapID: MapIds.Village }), "he stands in an empty hall");
    });
}
