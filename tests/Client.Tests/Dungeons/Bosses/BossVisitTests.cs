using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Halls = PracticeWorld.Features.Dungeons;
using Store = PracticeWorld.Features.Packs;

namespace Client.Tests.Dungeons.Bosses;

/// <summary>Players who go from one boss to the next, leave early, arrive late, or stay past midnight.</summary>
public class BossVisitTests
{
    const int StoolBossId = 14001, GatedBossId = 14301, ElderGodId = 14204;

    static void Stand(Hero hero, int map, int hall, int x, int y) =>
        (hero.MapID, hero.InstanceId, hero.X, hero.Y, hero.IsInWorld) = ((ushort)map, hall, (ushort)x, (ushort)y, true);

    /// <summary>Reads on the world's thread, because simulated players change the data at the same time.</summary>
    static T Read<T>(TestWorld world, Func<T> what)
    {
        T found = default!;
        world.Do(() => found = what());
        return found;
    }

    static string GetHelpRequest(TestWorld world) => Read(world, () => world.Last<HB001_tagGCAssistInfoList>()!.AssistInfoList[0].AssistGUID);

    static void Arrive(TestWorld world, Hero hero, int map, int hall, int x, int y) => world.Do(() =>
    {
        Stand(hero, map, hall, x, y);
        world.World.ForEachFeature(feature => feature.OnMapEntered(hero));
    });

    /// <summary>Otherwise the hero's return place would be inside the first dungeon, which can't be entered that way.</summary>
    [Fact]
    public void A_dungeon_cannot_be_entered_from_inside_another() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 70);
        (int Map, int Hall)[] places =
            [(MapIds.BossHome, BossHome.GetInstanceId(1)), (MapIds.ElderGods, ElderGodArea.SharedInstanceId), (MapIds.SablecrestBoss, SablecrestBosses.FirstInstanceId + 1), (MapIds.CrossServerBoss, 3_000_000)];
        foreach (var (map, hall) in places)
            foreach (ushort wanted in (ushort[])[MapIds.FairyLand, MapIds.MountBoss, MapIds.HeavenBattle, MapIds.ElderGods])
            {
                Stand(world.Hero, map, hall, 50, 50);
                world.Ask(new C0321_tagCEnterFbGameEvent { MapID = wanted });
                Assert.Equal("DungeonNoGO", world.Last<H0212_tagNotifyCode>()?.Msg);
            }
        Assert.Equal(0, Halls.GetEnteredToday(world.Hero, MapIds.FairyLand));

        Stand(world.Hero, MapIds.Village, 0, 50, 50);
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.SkyTower });
        foreach (var wish in (GameNetPackBasic[])
            [new C0321_tagCEnterFbGameEvent { MapID = MapIds.RuneTower }, new CA505_tagCMBeginFBWipeOut { MapID = MapIds.RuneTower }])
        {
            world.Ask(wish);
            Assert.Equal("DungeonNoGO", world.Last<H0212_tagNotifyCode>()?.Msg);
        }
    });

    /// <summary>When two players kill a boss together, the kill and its first-kill record belong to the one with more damage.</summary>
    [Fact]
    public void The_first_kill_belongs_to_the_player_with_most_damage() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        var (ann, ben) = (world.Hero, world.Add("Ben", 60));
        foreach (var hero in (Hero[])[ann, ben]) Stand(hero, MapIds.LanternMarsh, 0, 98, 152);
        world.Do(() =>
        {
            var beasts = world.Get<Monsters>();
            beasts.OnMapEntered(ann);
            var stool = beasts.Find(world.Sent.OfType<H0406_tagNPCAppear>().First(static one => one.NPCID == StoolBossId).ObjID)!;
            beasts.AttackTarget(ben, stool, 0, 1);
            while (stool.Health > stool.Config.DHP / 3) beasts.AttackTarget(ann, stool, 0, 1);
            while (stool.Alive) beasts.AttackTarget(ben, stool, 0, 0.5f);
        });
        world.Ask(new CA001_tagViewUniversalGameRec { ViewType = 31 });
        Assert.Equal("Ann", Assert.Single(world.Last<HA003_tagUniversalGameRecInfo>()!.UniversalGameRec).StrValue3);
    });

    /// <summary>Boss drops lie on the ground for a minute. If the player is reading meanwhile, they come by mail.</summary>
    [Theory]
    [InlineData(false, true, "SecondTry")]
    [InlineData(false, false, "SecondTry")]
    [InlineData(true, true, "BagFull")]
    public void Boss_drops_that_were_not_picked_up_are_mailed(bool isBagFull, bool isHere, string mail) => Fresh.Run(() =>
    {
        const int coat = 11401;
        using var world = new TestWorld(level: 60);
        var hero = world.Hero;
        Stand(hero, MapIds.LanternMarsh, 0, 98, 152);
        world.Do(() =>
        {
            while (isBagFull && world.Get<Store>().TryAdd(hero, coat)) { }
            world.Get<Monsters>().OnMapEntered(hero);
            world.Get<Monsters>().KillAround(hero);
            hero.Saved<Mail.Mailbox>().Mails.Clear();
        });
        // The player can still make room and pick them up.
        Assert.Equal(isBagFull ? 1 : 0, world.Sent.OfType<H0212_tagNotifyCode>().Count(static notice => notice.Msg == "BagFull"));
        world.Do(() =>
        {
            hero.IsInWorld = isHere;
            world.Clock.Move(61);
            world.Get<GroundItems>().OnUpdate(0);
        });
        Assert.All(hero.Saved<Mail.Mailbox>().Mails, letter => Assert.Contains($">{mail}<", letter.Text));
        Assert.Contains(hero.Saved<Mail.Mailbox>().Mails, static letter => letter.HasAttachments);
    });

    /// <summary>
    /// A player who picks up the rest may have excluded plain equipment in his settings. All other loot is mailed, however many mails he has.
    /// </summary>
    [Theory]
    [InlineData(0, false, false, true)]
    [InlineData(0, true, false, false)]
    [InlineData(0, true, true, true)]  // he couldn't pick up the rest
    [InlineData(50, false, false, false)]
    public void Plain_equipment_that_a_player_does_not_want_is_not_mailed(int unclaimedMails, bool picksUpRest, bool dies, bool isMailed)
        => Fresh.Run(() =>
    {
        const int tea = 3006, stone = 3233;
        using var world = new TestWorld(level: 60);
        var hero = world.Hero;
        int plainEquipment = ServerTables<ItemConfig>.All.First(static item => item.IsPlainEquipment).ID;
        world.Do(() =>
        {
            for (int i = 0; i < unclaimedMails; i++) world.Get<Mail>().Send(hero, "BagFull", [new(tea)]);
            foreach (int item in (int[])[tea, stone, plainEquipment]) world.Get<GroundItems>().Drop(hero, item, 1, Place.Of(hero), isBossLoot: true);
        });
        uint teaId = world.Sent.OfType<H0701_tagItemDrop>().First(static drop => drop.ItemTypeID == tea).DropID;
        if (picksUpRest) world.Ask(new C0701_tagPickUpItem { MapItemID = teaId });
        if (dies) world.Do(() => world.Get<HeroHealth>().Damage(hero, int.MaxValue));
        world.Do(() => { world.Clock.Move(61); world.Get<GroundItems>().OnUpdate(0); });
        Assert.Equal((true, isMailed), (Mail.HasItem(hero, stone), Mail.HasItem(hero, plainEquipment)));
    });

    /// <summary>As if the hero had picked it up. More loot that is mailed later changes nothing.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Equipment_from_a_boss_can_be_auctioned_if_it_comes_by_mail(bool isBagFull) => Fresh.Run(() =>
    {
        const int coat = 11401, rareBoots = 11521, tea = 3006;
        using var world = new TestWorld(level: 60);
        var hero = world.Hero;
        world.Do(() =>
        {
            while (isBagFull && world.Get<Store>().TryAdd(hero, coat)) { }
            foreach (int item in (int[])[rareBoots, tea])
            {
                world.Get<GroundItems>().Drop(hero, item, 1, Place.Of(hero), isBossLoot: true);
                world.Clock.Move(61);
                world.Get<GroundItems>().OnUpdate(0);
            }
        });
        var mailed = hero.Saved<Mail.Mailbox>().Mails.SelectMany(static mail => mail.Items);
        Assert.True(mailed.Single(static one => one.Item == rareBoots).CanBeAuctioned);
    });

    /// <summary>Midnight restores the daily entries, and a player who is still in the room he has paid for loses none of the new ones.</summary>
    [Fact]
    public void Staying_past_midnight_costs_no_new_entry() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 130);
        void Enter() => world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.SablecrestBoss, LineID = 1 });
        Enter();
        Assert.Equal(1, Halls.GetEnteredToday(world.Hero, MapIds.SablecrestBoss));
        world.Clock.Move(24 * 3600);
        Enter();
        Assert.Equal(0, Halls.GetEnteredToday(world.Hero, MapIds.SablecrestBoss));
    });

    /// <summary>A player who leaves the elder gods' area has used up his visit. The next one begins with no noise.</summary>
    [Fact]
    public void A_new_visit_to_the_elder_gods_begins_without_noise() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 90);
        int Noise() => RecordReading.ReadStrict<DungeonMissionData>(world.Last<H0319_tagFBHelp>()!.Msg).score;
        void Come()
        {
            world.Do(() => world.Get<Store>().TryAdd(world.Hero, 3404, 5));
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.ElderGods });
            Arrive(world, world.Hero, MapIds.ElderGods, ElderGodArea.SharedInstanceId, 50, 50);
        }
        Come();
        world.Do(() => world.Get<ElderGodArea>().OnNpcKilled(world.Hero, ElderGodId));
        Assert.Equal(15, Noise());
        Arrive(world, world.Hero, MapIds.Village, 0, 200, 200);
        world.Clock.Move(24 * 3600);
        Come();
        Assert.Equal(0, Noise());
    });

    /// <summary>
    /// Ben either enters free of charge to help Ann, or has paid before she asked. Then he cancels the help, helps to the end, or leaves early.
    /// </summary>
    [Theory]
    [InlineData(false, "forgets", 1, 0, 0)]
    [InlineData(false, "goes", 1, 0, 0)]
    [InlineData(true, "forgets", 1, 1, 1)]
    [InlineData(true, "stays", 1, 0, 0)]
    public void A_helpers_damage_at_the_jar_counts_for_the_player_who_called(bool pays, string then, int anns, int bens, int visits) =>
        Fresh.Run(() =>
    {
        const int line = 2, emptyJar = 7021;
        using var world = new TestWorld(level: 62);
        var (ann, ben) = (world.Hero, world.Add("Ben", 62));
        void Enter(Hero hero)
        {
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.DemonJar, LineID = line }, hero);
            Arrive(world, hero, MapIds.DemonJar, MapIds.DemonJar * 10 + line, 31, 26);
        }
        void Pass(double seconds) { world.Clock.Move(seconds); world.Do(() => world.World.ForEachFeature(static feature => feature.OnUpdate(0))); }
        world.Do(() => { foreach (var hero in (Hero[])[ann, ben]) world.Get<Guilds>().AddHero(hero, world.Get<Guilds>().All[0]); });
        Enter(ann);
        if (pays) Enter(ben);
        Pass(4);
        uint jar = Read(world, () => world.Sent.OfType<H0406_tagNPCAppear>().Last(static one => one.NPCID == 14252).ObjID);
        world.Ask(new CB010_tagCMRequestAssistBoss { ObjID = jar, NPCID = 14252 });
        world.Ask(new CB012_tagCGStartAssistBoss { AssistGUID = GetHelpRequest(world) }, ben);
        if (!pays) Enter(ben);
        Assert.Equal(pays ? 1 : 0, Halls.GetEnteredToday(ben, MapIds.DemonJar));
        Pass(1);
        if (then == "forgets") world.Ask(new CB013_tagCGCancelAssistBoss(), ben);
        Pass(1);
        world.Do(() =>
        {
            var beasts = world.Get<Monsters>();
            foreach (var hero in (Hero[])[ann, ben]) { beasts.AttackNearby(hero, 200); beasts.AttackTarget(hero, beasts.Find(jar)!, 0, 1); }
        });
        if (then == "goes") world.Ask(new C0310_tagCExitFB(), ben);
        Pass(6);
        bool counts = Read(world, () => world.Sent.OfType<HB415_tagMCBossHurtValueRankInfo>().Last().HurtValueList.Any(one => one.HurtID == ben.ID));
        Assert.Equal(bens > 0, counts);
        world.Do(() => world.Get<Monsters>().KillAround(ann));
        Assert.Equal((anns, bens, visits), (Store.Count(ann, emptyJar), Store.Count(ben, emptyJar), Halls.GetEnteredToday(ben, MapIds.DemonJar)));
    });

    /// <summary>The same for the gated bosses: a player who has paid for the entry comes before one who was let in to help.</summary>
    [Fact]
    public void A_paid_entry_comes_before_a_free_helper() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 130);
        var (ann, ben) = (world.Hero, world.Add("Ben", 130));
        void Enter(Hero hero)
        {
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.SablecrestBoss, LineID = 1 }, hero);
            Arrive(world, hero, MapIds.SablecrestBoss, SablecrestBosses.FirstInstanceId + 1, 120, 80);
        }
        Enter(ann);
        var door = world.Get<Monsters>().FindBoss(GatedBossId, SablecrestBosses.FirstInstanceId + 1)!;
        world.Do(() => { foreach (var hero in (Hero[])[ann, ben]) world.Get<Guilds>().AddHero(hero, world.Get<Guilds>().All[0]); });
        world.Ask(new CB010_tagCMRequestAssistBoss { ObjID = door.ID, NPCID = GatedBossId });
        world.Ask(new CB012_tagCGStartAssistBoss { AssistGUID = GetHelpRequest(world) }, ben);
        Enter(ben);
        Assert.Equal(0, Halls.GetEnteredToday(ben, MapIds.SablecrestBoss));
        world.Ask(new CB013_tagCGCancelAssistBoss(), ben);
        world.Do(() =>
        {
            var beasts = world.Get<Monsters>();
            // Attacks can miss.
            while (world.Get<DamageRanks>().GetDamage(ann, door) is not > 0) beasts.AttackTarget(ann, door, 0, 0.1f);
            while (door.Alive) beasts.AttackTarget(ben, door, 0, 1);
        });
        int[] places = Read(world,
            () => world.Sent.OfType<H0320_tagFBEnd>().Select(static told => RecordReading.ReadLenient<DungeonResult>(told.Msg).rank).ToArray());
        Assert.Equal([1, 2], places);
    });

    /// <summary>A player who enters after the fight was lost pays nothing.</summary>
    [Fact]
    public void Entering_after_the_fight_costs_no_entry() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 62);
        var ben = world.Add("Ben", 62);
        void Enter(Hero hero) => world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.DemonJar, LineID = 2 }, hero);
        void Pass(double seconds) { world.Clock.Move(seconds); world.Do(() => world.World.ForEachFeature(static feature => feature.OnUpdate(0))); }
        Enter(world.Hero);
        Pass(4);
        Pass(304);
        Enter(ben);
        Assert.Equal(0, Halls.GetEnteredToday(ben, MapIds.DemonJar));

        // If Ben's client was still loading the map when the fight ended, it shows when he will be sent back.
        Stand(ben, MapIds.DemonJar, MapIds.DemonJar * 10 + 2, 31, 26);
        world.RunAfter(10, () => world.Get<DemonJarGroupBoss>().OnMapEntered(ben));
        Assert.True(world.Last<H0431_tagTimeTick>() is { Type: (byte)DungeonCoolDownType.LeaveMap, Tick: 20_000 }, "no countdown");
        Stand(ben, MapIds.Village, 0, 31, 26);
        Pass(21);
        Enter(ben);
        Assert.Equal(1, Halls.GetEnteredToday(ben, MapIds.DemonJar));
    });

    /// <summary>The client took so long to load the map that the fight had ended.</summary>
    [Fact]
    public void A_player_who_arrives_after_the_fight_is_sent_back() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld();
        var hero = player.World.Heroes.Single();
        player.World.RunAndWait(() =>
        {
            Halls.SaveReturnPosition(hero);
            Stand(hero, MapIds.DemonJar, MapIds.DemonJar * 10 + 2, 31, 26);
            player.World.ForEachFeature(feature => feature.OnMapEntered(hero));
        });
        Assert.True(player.Sees(() => hero is { InstanceId: 0, MapID: MapIds.Village }), "he stands in an empty hall");
    });
}
