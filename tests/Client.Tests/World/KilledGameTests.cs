using PracticeWorld;
using PracticeWorld.Features;
using Halls = PracticeWorld.Features.Dungeons;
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

    /// <summary>A boss was dead, and his loot still on the ground.</summary>
    [Fact]
    public void Boss_loot_comes_by_mail_once() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(40);
        world.Do(() => world.Get<GroundItems>().Drop(world.Hero, TeaId, 3, Place.Of(world.Hero), isBossLoot: true));
        Kill(world);
        for (int i = 0; i < 2; i++) world.Do(() => world.Get<GroundItems>().OnLogin(world.Hero));
        Assert.Equal(3, world.Hero.Saved<Mail.Mailbox>().Mails.SelectMany(static letter => letter.Items).Where(static one => one.Item == TeaId)
            .Sum(static one => one.Count));
    });

    /// <summary>The hero gets his visit back as after a lost connection: once a day, and not if he has already left.</summary>
    [Fact]
    public void A_dungeon_costs_no_visit() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(150);
        int VisitsAfter(int map, bool leaves = false)
        {
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = (ushort)map });
            if (leaves) world.Ask(new C0310_tagCExitFB());
            world.Restart();
            world.Do(() => world.Get<Halls>().OnLogin(world.Hero));
            return Halls.GetEnteredToday(world.Hero, map);
        }

        Assert.Equal([1, 1, 2], [VisitsAfter(MapIds.FairyLand, leaves: true), VisitsAfter(MapIds.FairyLand), VisitsAfter(MapIds.FairyLand)]);
    });

    /// <summary>Otherwise a player whose game is killed several times could not continue his story today.</summary>
    [Fact]
    public void A_dungeon_that_a_quest_asks_for_never_costs_a_visit() => Fresh.Run(static () =>
    {
        const int quest = 1015, dungeonStep = 1;
        using var world = new TestWorld(30);
        world.Do(() => PracticeWorld.Features.Quests.GetQuests(world.Hero).Running = new() { [quest] = new() { Step = dungeonStep } });
        for (int i = 0; i < 3; i++)
        {
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.FairyLand });
            Assert.Equal(1, Halls.GetEnteredToday(world.Hero, MapIds.FairyLand));
            world.Restart();
            world.Do(() => world.Get<Halls>().OnLogin(world.Hero));
        }
        Assert.Equal(0, Halls.GetEnteredToday(world.Hero, MapIds.FairyLand));
    });

    /// <summary>His team was still fighting, and he could have rejoined it.</summary>
    [Fact]
    public void A_disconnected_team_member_keeps_his_visit() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(60);
        var ben = world.Add("Ben", 60);
        world.Ask(new CB901_tagCGCreateTeam { TagMapID = MapIds.FairyLand, ReqMinLV = 15, ReqMaxLV = 100 });
        world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = ben.ID });
        world.Ask(new C0903_tagCTeamReq { PlayerID = world.Hero.ID, Type = 1 }, ben);
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.FairyLand });
        world.Ask(new CB909_tagCGTeamMemberPrepare { PrepareState = 1 }, ben);
        world.Do(() => world.World.ForEachFeature(feature => feature.OnDisconnected(ben)));
        Assert.Equal(1, Halls.GetEnteredToday(ben, MapIds.FairyLand));
        world.Restart();
        ben = world.World.Accounts.Find("Ben")!.Hero!;
        world.Do(() => world.Get<Halls>().OnLogin(ben));
        Assert.Equal(0, Halls.GetEnteredToday(ben, MapIds.FairyLand));
    });

    /// <summary>The battle counts a visit only when a duel is decided.</summary>
    [Fact]
    public void A_duel_between_the_banks_costs_no_visit() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(150);
        world.Clock.Start = new(2026, 1, 6, 20, 50, 0);
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.HeavenBattle });
        Assert.Equal(1, Halls.GetEnteredToday(world.Hero, MapIds.HeavenBattle));
        world.Restart();
        for (int i = 0; i < 2; i++) world.Do(() => world.Get<HeavenBattle>().OnLogin(world.Hero));
        Assert.Equal(0, Halls.GetEnteredToday(world.Hero, MapIds.HeavenBattle));
    });

    /// <summary>The area of the elder gods costs a ticket, too. Both are given back once.</summary>
    [Fact]
    public void The_elder_gods_cost_no_ticket() => Fresh.Run(static () =>
    {
        const int ticket = 3404;
        using var world = new TestWorld(150);
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.ElderGods });
        world.Restart();
        for (int i = 0; i < 2; i++) world.Do(() => world.Get<ElderGodArea>().OnLogin(world.Hero));
        Assert.Equal((0, 1), (Halls.GetEnteredToday(world.Hero, MapIds.ElderGods), Server.Count(world.Hero, ticket)));
    });

    /// <summary>The game was killed in a dungeon yesterday. If the line breaks there today, the hero still gets his visit back.</summary>
    [Fact]
    public void Yesterdays_dungeon_does_not_use_up_todays_refund() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(150);
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.FairyLand });
        world.Restart();
        world.Clock.Move(24 * Hour);
        world.Do(() => world.Get<Halls>().OnLogin(world.Hero));
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.FairyLand });
        world.Do(() => world.Get<Halls>().OnDisconnected(world.Hero));
        Assert.Equal(0, Halls.GetEnteredToday(world.Hero, MapIds.FairyLand));
    });
}
