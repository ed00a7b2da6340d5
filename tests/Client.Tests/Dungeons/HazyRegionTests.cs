using System.Text.Json.Nodes;
using PracticeWorld;
using PracticeWorld.Features;
using Bags = PracticeWorld.Features.Packs;
using Halls = PracticeWorld.Features.Dungeons;

namespace Client.Tests.Dungeons;

/// <summary>Rewards of the hazy region's events, and their limits.</summary>
public class HazyRegionTests
{
    const int MinutesItemId = 9601, SecondCupId = 9611, IdeaItemId = 9621;

    static HA306_tagMCFairyDomainInfo? Region(TestWorld world) => world.Last<HA306_tagMCFairyDomainInfo>();

    static void EarnPoints(TestWorld world) => world.Do(() =>
    {
        foreach (var (deed, times) in ((HeroActivity, int)[])[(HeroActivity.AnsweredLetter, 10), (HeroActivity.RanErrand, 10),
            (HeroActivity.KilledMonster, 50), (HeroActivity.FinishedSearch, 1),
            (HeroActivity.KilledBossHomeBoss, 1)])
            world.World.ReportActivity(world.Hero, deed, times);
    });

    static string OpenRegion(TestWorld world)
    {
        world.Ask(new CA526_tagCMVisitFairyDomain());
        return Region(world) is { State: 1 } region ? $"{region.InfoList.Length} wait" : world.Last<H0212_tagNotifyCode>()?.Msg ?? "nothing";
    }

    [Theory]
    [InlineData(0, 1, 40, false, 0)]
    [InlineData(1, 1, 40, false, 2)]
    [InlineData(1, 2, 40, false, 0)]
    [InlineData(0, 1, 39, false, 3)]
    [InlineData(0, 1, 40, true, 4)]
    public void The_region_reports_why_it_cannot_open(int opened, int allowed, int points, bool inDungeon, int why) =>
        Assert.Equal(why, HazyRegionConfig.GetOpenError(isOpenTime: true, opened, allowed, points, price: 40, inDungeon));

    [Fact]
    public void The_region_opens_once_a_day_for_points() => Trial.RunAll(
        new("it wants points of the day", 80, static world => (OpenRegion(world), DailyQuests.GetPointsLeft(world.Hero)),
        ("OpenHazyRegionError_3", 0)),
        new("nobody young sees it", 63, static world => { EarnPoints(world); return OpenRegion(world); }, "OpenHazyRegionError_1"),
        new("it opens once, brings points itself, and another one costs diamonds", 80, static world =>
        {
            EarnPoints(world);
            int before = DailyQuests.GetPointsLeft(world.Hero);
            string first = OpenRegion(world);
            int paid = before - DailyQuests.GetPointsLeft(world.Hero);
            world.Ask(new CA526_tagCMVisitFairyDomain { Type = 1 });
            EarnPoints(world);
            string second = OpenRegion(world);
            uint purse = Wallet.GetAmount(world.Hero, Money.Diamonds);
            for (int i = 0; i < 2; i++) world.Ask(new CA525_tagCMBuyDailyActionCnt { ActionID = 25 });
            return (first, paid, second, purse - Wallet.GetAmount(world.Hero, Money.Diamonds), DailyQuests.GetMaxCount(world.Hero, 25));
        }, ("5 wait", 30, "OpenHazyRegionError_2", 40u, 2)),
        new("behind another door of the day wait the same five, and all of them again", 68, static world =>
        {
            string DescribeEvents()
            {
                string text = OpenRegion(world);
                return Region(world) is { } region ? string.Join(' ', region.InfoList.Select(static one => $"{one.EventID}:{one.EventState}")) : text;
            }
            EarnPoints(world);
            world.Do(() =>
            {
                foreach (var deed in (HeroActivity[])[HeroActivity.Prayed, HeroActivity.LookedAtAuction, HeroActivity.SweptRuneTower,
                    HeroActivity.SatAtGuildFeast])
                    world.World.ReportActivity(world.Hero, deed, 3);
            });
            string first = DescribeEvents();
            world.Do(() => world.Get<HazyRegion>().Finish(world.Hero, Region(world)!.InfoList[0].EventID));
            world.Ask(new CA526_tagCMVisitFairyDomain { Type = 1 });
            world.Ask(new CA525_tagCMBuyDailyActionCnt { ActionID = 25 });
            // Higher levels get other events, but only from the next day on.
            world.Hero.Level = 130;
            return DescribeEvents() == first;
        }, true));

    // No event of a day appears again on the next day, and there are always five.
    [Theory]
    [InlineData(68)]
    [InlineData(130)]
    public void Events_do_not_repeat_on_the_next_day(int level)
    {
        int[] before = [];
        for (int day = 0; day < 60; day++)
        {
            int[] today = [.. HazyRegion.ChooseIncidents(level, 10007, new DateTime(2026, 3, 1).AddDays(day))];
            Assert.Equal(5, today.Length);
            Assert.Empty(today.Intersect(before));
            Assert.InRange(today.Sum(static id => ServerTables<HazyRegionConfig>.Get(id)!.energy), 50, 100);
            before = today;
        }
    }

    static void Enter(TestWorld world, int map, int line) =>
        world.Ask(new CA231_tagCMClientStartCustomScene { MapID = (uint)map, FuncLineID = (ushort)line });

    static void SetGuestState(TestWorld world, int guest, string state) =>
        world.Ask(new CA504_tagCMPlayerGetReward { RewardType = 27, DataEx = (uint)guest, DataExStr = state, DataExStrLen = 1 });

    /// <summary>Starts a guest's dialogue, finishes it and leaves. Returns the reward.</summary>
    static int FinishDialogue(TestWorld world, int guest)
    {
        int before = Bags.Count(world.Hero, MinutesItemId);
        Enter(world, 0, 0);
        foreach (var state in (string[])["2", "3", "3"]) SetGuestState(world, guest, state);
        world.Ask(new CA233_tagCMClientExitCustomScene());
        return Bags.Count(world.Hero, MinutesItemId) - before;
    }

    [Fact]
    public void Monsters_stop_fighting_a_hero_who_talks_to_a_guest() => Fresh.Run(static () =>
    {
        const int wolf = 13001;
        using var world = new TestWorld(level: 100);
        var monsters = world.Get<Monsters>();
        world.Do(() => monsters.StartFight(monsters.SpawnFor(ServerTables<NPCConfig>.Get(wolf)!, Place.Of(world.Hero), null), world.Hero,
            Clocks.ExactReal));
        world.Wait(1);
        Assert.NotNull(monsters.GetTargetPosition(world.Hero));
        Enter(world, 0, 0);
        // It may still use the skill that it has begun.
        for (int i = 0; i < 5; i++) world.Wait(1);
        Assert.Null(monsters.GetTargetPosition(world.Hero));
        // After a reconnect the client continues the conversation.
        world.Do(() => world.Get<CustomScenes>().OnDisconnected(world.Hero));
        Enter(world, 0, 0);
        Assert.True(world.Get<CustomScenes>().IsTalking(world.Hero));
        // Otherwise monsters would still stop fighting him after his return.
        world.Ask(new CC105_tagCMEnterCrossServer { DataMapID = MapIds.CrossServerBoss });
        Assert.False(world.Get<CustomScenes>().IsTalking(world.Hero));
    });

    static int Gather(TestWorld world, int plant)
    {
        world.Wait(2);
        world.Ask(new CA234_tagCMGetCustomSceneCollectAward { NPCID = (uint)plant });
        return world.Last<HA718_tagMCCollectAwardItemInfo>() is null ? 0 : 1;
    }

    [Fact]
    public void Events_played_by_the_client_pay_once() => Trial.RunAll(
        new("a guest pays once an opening, and with his third part he gives a cup", 90, static world =>
        {
            var told = new List<int>();
            for (int day = 0; day < 3; day++)
            {
                HazyRegion.StartIncidents(world.Hero, 1);
                told.Add(FinishDialogue(world, 1) + FinishDialogue(world, 1) * 10);
            }
            return (string.Join(' ', told), Bags.Count(world.Hero, SecondCupId));
        }, ("1 1 1", 1)),
        new("a find is guarded", 80, static world =>
        {
            HazyRegion.StartIncidents(world.Hero, 5);
            Enter(world, MapIds.HazyPreciousDungeon, 1);
            int CollectIdeaItem() { world.Ask(new CA234_tagCMGetCustomSceneCollectAward { NPCID = 15221 }); return Bags.Count(world.Hero, IdeaItemId); }
            int early = CollectIdeaItem();
            world.Ask(new CB40C_tagCMSummonPriWoodPile { NPCID = 15211, Count = 1 });
            int strong = (int)world.Last<H0406_tagNPCAppear>()!.MaxHP;
            world.Do(() => world.Get<Monsters>().AttackTarget(world.Hero, world.Get<Monsters>().FindBoss(15211, world.Hero.InstanceId)!, 1, 1e9f));
            return (early, strong > ServerTables<NPCConfig>.Get(15211)!.DHP, CollectIdeaItem(), CollectIdeaItem(),
                world.Sent.OfType<H0701_tagItemDrop>().Count());
        }, (0, true, 1, 1, 0)),
        new("three out of seven, and not in one breath", 80, static world =>
        {
            HazyRegion.StartIncidents(world.Hero, 8);
            Enter(world, MapIds.HazyHerbField1Client, 1);
            world.Ask(new CA234_tagCMGetCustomSceneCollectAward { NPCID = 15251 });
            int atOnce = world.Sent.OfType<HA718_tagMCCollectAwardItemInfo>().Count();
            int picked = ((int[])[15251, 15251, 15252, 15253]).Sum(plant => Gather(world, plant));
            bool told = End(world)["itemInfo"]!.AsArray().Count > 0;
            return (atOnce, picked + Gather(world, 15254), told, HazyRegion.IsAvailable(world.Hero, 8));
        }, (0, 3, true, false)),
        new("who leaves a meadow has had it, unless he picked nothing", 80, static world =>
        {
            string LeaveAfterPicking(int picks)
            {
                HazyRegion.StartIncidents(world.Hero, 9);
                Enter(world, MapIds.HazyHerbField2Client, 0);
                for (int i = 0; i < picks; i++) Gather(world, 15261 + i);
                world.Ask(new CA233_tagCMClientExitCustomScene());
                return HazyRegion.IsAvailable(world.Hero, 9) ? "waits" : "done";
            }
            return (LeaveAfterPicking(0), LeaveAfterPicking(2));
        }, ("waits", "done")),
        new("a meadow can't be gathered again after the game was closed in between", 80, static world =>
        {
            HazyRegion.StartIncidents(world.Hero, 9);
            Enter(world, MapIds.HazyHerbField2Client, 0);
            Gather(world, 15261);
            bool LogIn()
            {
                world.Do(() => world.World.ForEachFeature(feature => feature.OnLogin(world.Hero)));
                return HazyRegion.IsAvailable(world.Hero, 9);
            }
            bool afterReconnect = LogIn();
            world.Restart();
            world.Do(world.Sent.Clear);
            return (afterReconnect, LogIn(), world.Sent.OfType<HB405_tagMCAddExp>().Count());
        }, (true, false, 1)),
        new("after midnight a reconnect ends it, with its experience", 80, static world =>
        {
            HazyRegion.StartIncidents(world.Hero, 9);
            Enter(world, MapIds.HazyHerbField2Client, 0);
            Gather(world, 15261);
            world.RunAfter(24 * 3600, () => world.Get<HazyRegion>().OnLogin(world.Hero));
            return world.Sent.OfType<HB405_tagMCAddExp>().Count();
        }, 1),
        new("nor can a shared one after the game was killed", 100, static world =>
        {
            HazyRegion.StartIncidents(world.Hero, 10);
            world.Ask(new CC105_tagCMEnterCrossServer { DataMapID = MapIds.HazyHerbField1 });
            world.Do(() => { world.Hero.IsInWorld = true; world.Get<CrossServerHazyRegion>().OnMapEntered(world.Hero); });
            ReportActivity(world, HeroActivity.Gathered, 15271);
            world.Restart();
            world.Do(() => world.Get<HazyRegion>().OnLogin(world.Hero));
            return HazyRegion.IsAvailable(world.Hero, 10);
        }, false),
        new("side doors pay once a day", 80, static world =>
        {
            int CountDialogueRewards()
            {
                Enter(world, 0, 0);
                SetGuestState(world, 1, "3");
                return End(world)["itemInfo"]!.AsArray().Count;
            }
            return (CountDialogueRewards() > 0, CountDialogueRewards());
        }, (true, 0)));

    static JsonNode End(TestWorld world) => JsonNode.Parse(world.Last<H0320_tagFBEnd>()!.Msg)!;

    /// <summary>Places the hero before the boss of this instance. The fight begins after five seconds.</summary>
    static Monsters.Monster EnterBossFight(TestWorld world, int map, int line, int kind, int hall = 1)
    {
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = (ushort)map, LineID = (ushort)line });
        world.Do(() =>
        {
            (world.Hero.IsInWorld, world.Hero.MapID, world.Hero.InstanceId, world.Hero.X, world.Hero.Y) = (true, (ushort)map, hall, 150, 140);
            world.Get<Halls>().OnMapEntered(world.Hero);
        });
        for (int i = 0; i < 3; i++) world.Wait(3);
        return world.Get<Monsters>().FindBoss(kind, hall)!;
    }

    static bool CanBeHurt(TestWorld world, Monsters.Monster king)
    {
        uint before = king.Health;
        // A single attack could miss.
        world.Do(() => { for (int i = 0; i < 8; i++) world.Get<Monsters>().AttackTarget(world.Hero, king, 1, 1); });
        return king.Health < before;
    }

    static void ReportActivity(TestWorld world, HeroActivity deed, int what)
    {
        world.Do(() => world.World.ReportActivity(world.Hero, deed, targetId: what));
        world.Wait(0.1);
    }

    [Fact]
    public void Each_boss_is_invulnerable_until_its_condition_is_met() => Trial.RunAll(
        new("three clocks, and half past two counts", 80, static world =>
        {
            HazyRegion.StartIncidents(world.Hero, 12);
            var king = EnterBossFight(world, MapIds.HazyDemonKing, 0, 15231);
            bool before = CanBeHurt(world, king);
            for (int i = 0; i < 2; i++) ReportActivity(world, HeroActivity.Gathered, 15236);
            bool two = CanBeHurt(world, king);
            ReportActivity(world, HeroActivity.Gathered, 15236);
            return (before, two, CanBeHurt(world, king));
        }, (false, false, true)),
        new("a hero who dies at a clock doesn't wind it", 80, static world =>
        {
            HazyRegion.StartIncidents(world.Hero, 12);
            EnterBossFight(world, MapIds.HazyDemonKing, 0, 15231);
            var clock = world.Sent.OfType<H0406_tagNPCAppear>().First(static one => one.NPCID == 15236);
            bool Wind(bool dies)
            {
                world.Do(() => (world.Hero.X, world.Hero.Y) = (clock.PosX, clock.PosY));
                world.Ask(new C0801_tagCNPCTalk { NPCID = clock.ObjID, PosX = clock.PosX, PosY = clock.PosY });
                if (dies) world.Do(() => world.Get<HeroHealth>().Damage(world.Hero, int.MaxValue));
                for (int i = 0; i < 4; i++) world.Wait(1);
                world.Do(() => { if (dies) world.Get<HeroHealth>().Revive(world.Hero); });
                return world.Last<H0813_tagPrepareEnd>()!.Type == 0;
            }
            return (Wind(dies: true), Wind(dies: false));
        }, (false, true)),
        new("three misses, and the cup is spilt", 80, static world =>
        {
            HazyRegion.StartIncidents(world.Hero, 13);
            var king = EnterBossFight(world, MapIds.HazyDemonKing, 1, 15232);
            bool before = CanBeHurt(world, king);
            for (int i = 0; i < 3; i++) ReportActivity(world, HeroActivity.DodgedSkill, 15232);
            return (before, CanBeHurt(world, king));
        }, (false, true)),
        new("the coat waits for its king, less long for whoever interrupts", 80, static world =>
        {
            HazyRegion.StartIncidents(world.Hero, 14);
            var king = EnterBossFight(world, MapIds.HazyDemonKing, 2, 15233);
            world.Wait(18);
            bool before = CanBeHurt(world, king);
            for (int i = 0; i < 2; i++) ReportActivity(world, HeroActivity.Interrupted, 15235);
            return (before, CanBeHurt(world, king));
        }, (false, true)),
        new("he leaves what a great one leaves, and only once", 80, static world =>
        {
            HazyRegion.StartIncidents(world.Hero, 12);
            EnterBossFight(world, MapIds.HazyDemonKing, 0, 15231);
            world.Do(() => { world.Sent.Clear(); world.Get<Monsters>().KillAround(world.Hero); });
            world.Wait(1);
            var end = End(world);
            world.Ask(new C0310_tagCExitFB());
            world.Do(() => world.Hero.InstanceId = 0);
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.HazyDemonKing });
            return ((int)end["isPass"]!, (string)end["ownerName"]!, (int)end["exp"]! > 0, end["itemInfo"]!.AsArray().Count > 3,
                world.Last<H0212_tagNotifyCode>()?.Msg);
        }, (1, "Ann", true, true, "Dungeon_NotThisFloor")));

    /// <summary>Ben is in the team, but doesn't have this event himself today.</summary>
    [Fact]
    public void A_team_member_without_the_event_may_help()
    {
        using var world = new TestWorld(80);
        var ben = world.Add("Ben", level: 80);
        HazyRegion.StartIncidents(world.Hero, 16);
        world.Ask(new CB901_tagCGCreateTeam { TagMapID = MapIds.HazyIncident, ReqMinLV = 15, ReqMaxLV = 100 });
        world.Ask(new CB902_tagCGInvitePlayerJoinTeam { PlayerID = ben.ID });
        world.Ask(new C0903_tagCTeamReq { PlayerID = world.Hero.ID, Type = 1 }, ben);
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.HazyIncident });
        world.Ask(new CB909_tagCGTeamMemberPrepare { PrepareState = 1 }, ben);
        foreach (var hero in (Hero[])[world.Hero, ben])
            world.Do(() =>
            {
                (hero.IsInWorld, hero.MapID, hero.InstanceId, hero.X, hero.Y) = (true, MapIds.HazyIncident, 1, 120, 100);
                world.Get<Halls>().OnMapEntered(hero);
            });
        for (int i = 0; i < 3; i++) world.Wait(3);
        world.Do(() => { world.Sent.Clear(); world.Get<Monsters>().KillAround(world.Hero); });
        world.Wait(1);
        var ends = world.Sent.OfType<H0320_tagFBEnd>().Select(static end => JsonNode.Parse(end.Msg)!["itemInfo"]!.AsArray().Count > 0);
        Assert.Equal([true, false], ends);
        Assert.Equal((false, false), (HazyRegion.IsAvailable(world.Hero, 16), HazyRegion.IsAvailable(ben, 16)));
    }
}
