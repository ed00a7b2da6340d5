using PracticeWorld;
using PracticeWorld.Dungeons;
using PracticeWorld.Features;
using Bags = PracticeWorld.Features.Packs;
using Halls = PracticeWorld.Features.Dungeons;

namespace Client.Tests.Dungeons;

/// <summary>
/// The server's rules for dungeon entries: who may enter, how often, and what it gives. Heroes don't walk in these cases, monsters are killed
/// where the hero is.
/// </summary>
public class VisitRuleTests
{
    /// <summary>Places the hero in the instance (numbered from 1) and kills all monsters that appear.</summary>
    static void Fight(TestWorld world, int map, double waits = 6, int hall = 1)
    {
        world.Do(() =>
        {
            var door = Place.SpawnPoint((ushort)Halls.FindConfig(map, 0)!.MapID);
            (world.Hero.IsInWorld, world.Hero.MapID, world.Hero.InstanceId, world.Hero.X, world.Hero.Y) =
                (true, door.Map, hall, door.CellX, door.CellY);
            world.Get<Halls>().OnMapEntered(world.Hero);
        });
        for (int i = 0; i < 4; i++)
        {
            world.Wait(i == 0 ? waits : 0.1);
            world.Do(() => world.Get<Monsters>().KillAround(world.Hero));
        }
    }

    /// <summary>Wins the first floor of the Stacked House and goes on to the next.</summary>
    static void ReachSecondFloor(TestWorld world)
    {
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.NuwaTower });
        for (int wave = 0; wave < 4; wave++) Fight(world, MapIds.NuwaTower);
        world.Ask(new CA508_tagCMDoFBAction { ActionType = 1, ActionInfo = 1 });
    }

    /// <summary>Clears up to this many floors at that level and returns how many were allowed. The experience gained is reset.</summary>
    static int ClearFloors(TestWorld world, int floors, ushort level)
    {
        world.Hero.Level = level;
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.SkyTower });
        for (int floor = SkyTower.GetHighestFloor(world.Hero) + 1; floor <= floors; floor++)
        {
            Fight(world, MapIds.SkyTower, 0);
            world.Hero.Level = level;
            world.Ask(new CA508_tagCMDoFBAction { ActionInfo = (uint)floor });
            Fight(world, MapIds.SkyTower);
        }
        return SkyTower.GetHighestFloor(world.Hero);
    }

    // The game offers potions and damage inside. Buying them must not cost the player the best grade.
    [Fact]
    public void The_clock_of_the_Turning_Grove_waits_while_the_hero_stands_at_the_entrance() => Fresh.Run(static () =>
    {
        using var world = new TestWorld();
        world.Hero.Level = 40;
        world.World.RunAndWait(() => world.World.Get<Bags>().TryAdd(world.Hero, 3401));
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.FairyLand });
        int CountClocks(double seconds)
        {
            world.World.RunAndWait(world.Sent.Clear);
            for (int second = 0; second < seconds; second++) world.Wait(1);
            return world.Sent.OfType<H0431_tagTimeTick>()
                .Count(static one => one is { Type: (byte)DungeonCoolDownType.FightStart, Tick: >= 300_000 });
        }
        world.Do(() =>
        {
            var entrance = Place.SpawnPoint(MapIds.FairyLand);
            (world.Hero.IsInWorld, world.Hero.MapID, world.Hero.InstanceId, world.Hero.X, world.Hero.Y) =
                (true, entrance.Map, 1, entrance.CellX, entrance.CellY);
            world.Get<Halls>().OnMapEntered(world.Hero);
        });
        CountClocks(8);
        Assert.InRange(CountClocks(30), 15, 31);
        world.Do(() => world.Hero.X -= 20);
        CountClocks(2);
        Assert.Equal(0, CountClocks(10));
    });

    [Fact]
    public void Tower_floors_and_gifts_depend_on_the_level() => Trial.RunAll(
        new("who may enter may go up as far as he wins", 57, static world => ClearFloors(world, 3, 57), 3),
        new("gifts for all are for the old, and given once", 99, static world =>
        {
            const int mat = 2301;
            int ClaimFloorReward(ushort level)
            {
                world.Hero.Level = level;
                world.Ask(new CA504_tagCMPlayerGetReward { RewardType = 31, DataEx = 5 });
                return Bags.Count(world.Hero, mat);
            }
            ClearFloors(world, 5, 80);
            return (ClaimFloorReward(99), ClaimFloorReward(100), ClaimFloorReward(100));
        }, (0, 1, 1)));

    [Fact]
    public void A_hero_who_died_together_with_a_boss_begins_the_next_fight_alive()
    {
        using var world = new TestWorld(60);
        Assert.Equal(1, ClearFloors(world, 1, 60));
        world.Do(() => world.Get<HeroHealth>().Damage(world.Hero, int.MaxValue));
        world.Ask(new CA508_tagCMDoFBAction { ActionInfo = 2 });
        Assert.False(world.Get<HeroHealth>().IsDead(world.Hero));
    }

    /// <summary>Two visits can be bought on a day. A ticket pays for one of them, and stays in the bag if there is none left.</summary>
    [Theory, InlineData(3402, MapIds.FrogHunt), InlineData(3403, MapIds.PotHunt)]
    public void A_ticket_gives_one_more_visit(int ticket, int map)
    {
        using var world = new TestWorld(60);
        world.Do(() => world.Get<Bags>().TryAdd(world.Hero, ticket, 3));
        byte slot = (byte)Bags.GetPack(world.Hero, PackType.Item).First(one => one.Value.Item == ticket).Key;
        string Use()
        {
            world.Ask(new CA323_tagCMUseItems { ItemIndex = slot, UseCnt = 1 });
            var visits = world.Last<HA3BD_tagMCBuyEnterInfo>()?.FBInfo.First(one => one.FBID == map);
            return $"{Bags.Count(world.Hero, ticket)} left, +{visits?.BuyCount} {world.Last<H0212_tagNotifyCode>()?.Msg}";
        }
        Assert.Equal(["2 left, +1 ", "1 left, +2 ", "1 left, + Dungeon_NoMoreAdded"], [Use(), Use(), Use()]);
    }

    /// <summary>A quest asks for the dungeon, and the hero leaves before its end. He can visit it again.</summary>
    [Fact]
    public void A_returned_visit_takes_back_its_activity_points()
    {
        const int quest = 1015, dungeonStep = 1;
        using var world = new TestWorld(30);
        world.Do(() => PracticeWorld.Features.Quests.GetQuests(world.Hero).Running = new() { [quest] = new() { Step = dungeonStep } });
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.FairyLand });
        Assert.Equal(10u, world.Last<HA333_tagMCDailyActivityInfoList>()?.UsableActivePoint);
        world.Ask(new C0310_tagCExitFB());
        Assert.Equal(0u, world.Last<HA333_tagMCDailyActivityInfoList>()?.UsableActivePoint);
    }

    [Fact]
    public void The_pantry_guest_drops_what_his_entrance_shows()
    {
        using var world = new TestWorld(60);
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.GuildBoss });
        Fight(world, MapIds.GuildBoss);
        var dropped = world.Sent.OfType<H0701_tagItemDrop>().Select(static one => (int)one.ItemTypeID);
        Assert.Empty(Halls.RollListedRewards(MapIds.GuildBoss, 0, sometimes: false).Select(static one => one.Item).Except(dropped));
    }

    /// <summary>Ben's connection has broken in the dungeon. He is back in the world, but not with his team yet, when Ann kills the boss.</summary>
    [Theory, InlineData(5), InlineData(40)]
    public void A_team_member_who_is_just_coming_back_gets_his_loot(double secondsAway)
    {
        using var world = new TestWorld(60);
        var ben = world.Add("Ben", 60);
        EnterTogether(world, [world.Hero, ben], MapIds.GuildBoss, hall: 1);
        world.Do(() => { ben.IsInWorld = false; world.Get<Halls>().OnDisconnected(ben); });
        world.Wait(secondsAway);
        ben.Saved<Mail.Mailbox>().Mails.Clear();
        world.Do(() => { ben.IsInWorld = true; world.Get<Monsters>().KillAround(world.Hero); });
        world.Wait(0.1);
        world.Wait(61);
        Assert.Contains(ben.Saved<Mail.Mailbox>().Mails, static letter => letter.HasAttachments);
    }

    /// <summary>
    /// A player who stops calling the bosses of all waves, and begins again, doesn't pay a second time. He gets back the price of those that
    /// haven't come, also of a wave that is over.
    /// </summary>
    [Fact]
    public void The_bosses_of_the_souls_dungeon_are_paid_once()
    {
        const int once = 0, always = 1, stop = 2;
        using var world = new TestWorld(85);
        EnterTogether(world, [world.Hero], MapIds.SoulsDungeon, hall: 1);
        world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.Diamonds, 1000));
        world.Ask(new CA508_tagCMDoFBAction { ActionType = 1 });
        world.Wait(1);
        List<uint> prices = [];
        foreach (int call in (int[])[once, always, stop, always, stop, once])
        {
            uint before = Wallet.GetAmount(world.Hero, Money.Diamonds);
            world.Ask(new CA508_tagCMDoFBAction { ActionType = 2, ActionInfo = (uint)call });
            prices.Add(before - Wallet.GetAmount(world.Hero, Money.Diamonds));
        }
        int waves = DungeonPlan.Find(MapIds.SoulsDungeon, 0)!.Waves.Length;
        Assert.Equal([15, 15 * ((uint)waves - 1), 0, 0, 0, 0], prices);
        uint left = Wallet.GetAmount(world.Hero, Money.Diamonds);
        world.Do(() => world.Get<Monsters>().KillAround(world.Hero));
        world.Wait(1);
        world.Ask(new CA508_tagCMDoFBAction { ActionType = 1 });
        world.Wait(1);
        world.Ask(new C0310_tagCExitFB());
        Assert.Equal(left + prices[1], Wallet.GetAmount(world.Hero, Money.Diamonds));
    }

    /// <summary>Takes heroes into a dungeon and waits for its first wave.</summary>
    static void EnterTogether(TestWorld world, Hero[] team, int dungeon, int hall)
    {
        world.Do(() =>
        {
            var plan = DungeonPlan.Find(dungeon, 0)!;
            world.Get<Halls>().EnterTogether(team, plan);
            var first = plan.GetWaves(world.World, team[0])[0];
            var map = (ushort)Halls.FindConfig(plan.Map, plan.Line)!.MapID;
            foreach (var hero in team)
            {
                (hero.IsInWorld, hero.MapID, hero.InstanceId, hero.X, hero.Y) = (true, map, hall, (ushort)first.X, (ushort)first.Y);
                world.Get<Halls>().OnMapEntered(hero);
            }
        });
        world.Wait(6);
    }

    /// <summary>
    /// Enters the souls dungeon, fights some waves and leaves. Returns today's entries, and whether a letter has brought what was collected.
    /// </summary>
    static object VisitSoulsDungeon(TestWorld world, int waves, bool paysBoss = false, int hall = 1, bool breaks = true, bool midnight = false)
    {
        void Act(uint type) => world.Ask(new CA508_tagCMDoFBAction { ActionType = (byte)type });
        world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.Diamonds, 1000));
        world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.SoulsDungeon });
        Fight(world, MapIds.SoulsDungeon, hall: hall);
        (world.Hero.X, world.Hero.Y) = ((ushort)SoulsDungeonPlan.Lane[0].X, (ushort)SoulsDungeonPlan.Lane[0].Y);
        for (int wave = 0; wave < waves; wave++)
        {
            Act(1);
            world.Wait(0.1);
            if (paysBoss) Act(2);
            world.Do(() => world.Get<Monsters>().KillAround(world.Hero));
            world.Wait(0.1);
        }
        world.Do(() => world.Hero.Saved<Mail.Mailbox>().Mails.Clear());
        if (midnight) world.Clock.Start += TimeSpan.FromDays(1);
        if (breaks) world.Do(() => world.Get<Halls>().OnDisconnected(world.Hero));
        else world.Ask(new C0310_tagCExitFB());
        world.Hero.InstanceId = 0;
        return (Halls.GetEnteredToday(world.Hero, MapIds.SoulsDungeon),
            world.Hero.Saved<Mail.Mailbox>().Mails.Any(static letter => letter.HasAttachments));
    }

    [Fact]
    public void A_disconnect_in_the_souls_dungeon_costs_the_visit_or_the_souls_but_never_both() => Trial.RunAll(
        new("in the first wave the visit is given back", 100, static world => VisitSoulsDungeon(world, waves: 1), (0, false)),
        new("the second time on a day it isn't", 100, static world =>
        {
            VisitSoulsDungeon(world, waves: 1);
            return VisitSoulsDungeon(world, waves: 1, hall: 2);
        }, (1, true)),
        new("from the second wave on the hero keeps the souls", 100, static world => VisitSoulsDungeon(world, waves: 2), (1, true)),
        new("and also if he has paid for a boss", 100, static world => VisitSoulsDungeon(world, waves: 1, paysBoss: true), (1, true)),
        new("after midnight there is no visit to give back", 100, static world => VisitSoulsDungeon(world, waves: 1, midnight: true), (0, true)),
        new("who leaves by himself gets them into his bag", 100, static world => VisitSoulsDungeon(world, waves: 1, breaks: false), (1, false)));

    [Fact]
    public void A_disconnect_after_midnight_does_not_use_up_the_new_days_refund()
    {
        using var world = new TestWorld(60);
        int EnterAndDisconnect(int hall, bool isMidnight)
        {
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.FrogHunt });
            world.Do(() =>
            {
                (world.Hero.IsInWorld, world.Hero.MapID, world.Hero.InstanceId) = (true, (ushort)Halls.FindConfig(MapIds.FrogHunt, 0)!.MapID, hall);
                world.Get<Halls>().OnMapEntered(world.Hero);
                if (isMidnight) world.Clock.Start += TimeSpan.FromDays(1);
                world.Get<Halls>().OnDisconnected(world.Hero);
                world.Hero.IsInWorld = true;
            });
            return Halls.GetEnteredToday(world.Hero, MapIds.FrogHunt);
        }
        Assert.Equal((0, 0), (EnterAndDisconnect(1, true), EnterAndDisconnect(2, false)));
    }

    const int SharedBoss = 14001;

    /// <summary>A member of the guild asks for help against a boss. Returns the request's id, or null if it was refused.</summary>
    static string? AskForHelp(TestWorld world, Hero asking)
    {
        foreach (var hero in new[] { world.Hero, asking }) world.Ask(new CA602_tagCGRequesJoinFamily { AddFamilyID = 501 }, hero);
        (asking.MapID, asking.X, asking.Y) = (MapIds.LanternMarsh, 98, 152);
        world.Do(() => { world.Sent.Clear(); world.Get<Monsters>().OnMapEntered(asking); });
        uint boss = world.Sent.OfType<H0406_tagNPCAppear>().First(static one => one.NPCID == SharedBoss).ObjID;
        world.Ask(new CB010_tagCMRequestAssistBoss { ObjID = boss }, asking);
        return world.Last<HB001_tagGCAssistInfoList>()?.AssistInfoList[0].AssistGUID;
    }

    static void AcceptRequest(TestWorld world, string? guid) => world.Ask(new CB012_tagCGStartAssistBoss { AssistGUID = guid! });

    [Fact]
    public void Dungeon_entries_are_counted_and_rewarded() => Trial.RunAll(
        new("the line of the ice vein that is only for sweeps can't be entered", 120, static world =>
        {
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.IceVein });
            return Halls.GetEnteredToday(world.Hero, MapIds.IceVein);
        }, 0),
        new("unclaimed star rewards of the ice vein are mailed the next day, and the one for its activity points", 300, static world =>
        {
            int MailedItems() => world.Hero.Saved<Mail.Mailbox>().Mails.Sum(static letter => letter.Items.Count);
            world.Ask(new CA505_tagCMBeginFBWipeOut { MapID = MapIds.IceVein });
            world.Ask(new CA504_tagCMPlayerGetReward { RewardType = 19, DataEx = 0 });
            int before = MailedItems();
            world.RunAfter(24 * 3600, () => world.Get<Halls>().OnNewDay(world.Hero));
            return MailedItems() - before;
        }, 4),
        new("a sweep of the ice vein pays and counts each gallery that it clears, later ones pay one", 300, static world =>
        {
            const int coin = 150;
            int Sweep()
            {
                int before = Bags.Count(world.Hero, coin);
                world.Ask(new CA505_tagCMBeginFBWipeOut { MapID = MapIds.IceVein });
                int shown = RecordReading.TryParse(world.Last<H0320_tagFBEnd>()!.Msg)!["itemInfo"]!
                    .Where(static item => (int)item["ItemID"]! == coin).Sum(static item => (int)item["Count"]!);
                return Bags.Count(world.Hero, coin) - before == shown ? shown : -1;
            }
            world.Do(() => { world.Get<Halls>().OnLogin(world.Hero); world.Get<Halls>().SaveVictory(world.Hero, MapIds.IceVein, 1); });
            return (Sweep(), Sweep(), Halls.GetEnteredToday(world.Hero, MapIds.IceVein));
        }, (40, 20, 2)),
        new("a connection that breaks in a gallery of the ice vein gives back its diamonds", 300, static world =>
        {
            world.Do(() => { world.Get<Halls>().OnLogin(world.Hero); world.Get<Halls>().SaveVictory(world.Hero, MapIds.IceVein, 1); });
            uint before = Wallet.GetAmount(world.Hero, Money.Diamonds);
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.IceVein, LineID = 1 });
            uint paid = before - Wallet.GetAmount(world.Hero, Money.Diamonds);
            world.Do(() => world.Get<Halls>().OnDisconnected(world.Hero));
            return (paid, before - Wallet.GetAmount(world.Hero, Money.Diamonds));
        }, (20u, 0u)),
        new("a sweep of the souls dungeon brings souls, and as much dust as a run", 120, static world =>
        {
            (uint Dust, int Souls) Owned() =>
                (Wallet.GetAmount(world.Hero, Money.SoulDust), VirtualPacks.GetPack(world.Hero, PackType.GatherSoul).Count);
            var before = Owned();
            world.Do(() => world.Get<Halls>().SaveVictory(world.Hero, MapIds.SoulsDungeon, 0));
            world.Ask(new CA505_tagCMBeginFBWipeOut { MapID = MapIds.SoulsDungeon });
            return (Owned().Dust - before.Dust, Owned().Souls - before.Souls >= 2);
        }, (1258u, true)),
        new("healing that the hero can't pay is refused with a notice", 120, static world =>
        {
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.KylinHalls });
            world.Do(() => world.Get<Wallet>().Pay(world.Hero, Money.Diamonds, Wallet.GetAmount(world.Hero, Money.Diamonds)));
            world.Ask(new CB10A_tagCMFBBuyBuff { MapID = MapIds.KylinHalls, MoneyCnt = 5 });
            return world.Last<H0212_tagNotifyCode>()?.Msg ?? "";
        }, "LackMoney"),
        new("healing works on the cross-server, and again after the clock was set back", 100, static world =>
        {
            (world.Hero.MapID, world.Hero.InstanceId) = (MapIds.HazyDemonKingCrossServer, 1);
            bool Heals()
            {
                world.Ask(new CB10A_tagCMFBBuyBuff { MapID = MapIds.HazyDemonKingCrossServer });
                return world.Last<HB215_tagMCFBBuyBuffInfo>() is not null;
            }
            bool before = Heals(), atOnce = Heals();
            world.Clock.Start = world.Clock.Start.AddHours(-1);
            return (before, atOnce, Heals());
        }, (true, false, true)),
        new("a hero whom nobody has helped keeps his sweets, and is told so", 60, static world =>
        {
            const int sweets = 79001;
            world.Do(() => world.Get<Bags>().TryAdd(world.Hero, sweets));
            world.Ask(new CB014_tagCGUseAssistThanksGift { ItemID = sweets, IsPreview = 1 });
            return (world.Last<H0212_tagNotifyCode>()?.Msg, Bags.Count(world.Hero, sweets));
        }, ("Thanks_Nobody", 1)),
        new("a hero revives on his floor of the house", 150, static world =>
        {
            ReachSecondFloor(world);
            world.Hero.InstanceId = 2;
            world.Do(() => world.Get<HeroHealth>().Damage(world.Hero, uint.MaxValue));
            world.Ask(new C0305_tagCCliectReborn());
            return (world.Hero.X, world.Hero.Y);
        }, ((ushort)171, (ushort)81)),
        new("a hero who has won a floor of the house has used his visit, also if the line breaks on the next one", 150, static world =>
        {
            ReachSecondFloor(world);
            world.Do(() => world.Get<Halls>().OnDisconnected(world.Hero));
            return Halls.GetEnteredToday(world.Hero, MapIds.NuwaTower);
        }, 1),
        new("or if the game is killed there", 150, static world =>
        {
            ReachSecondFloor(world);
            world.Restart();
            world.Do(() => world.Get<Halls>().OnLogin(world.Hero));
            return Halls.GetEnteredToday(world.Hero, MapIds.NuwaTower);
        }, 1),
        // At level 59 he isn't strong enough for the second floor.
        new("a hero goes on in the house if the victory gives him the level for the next floor", 60, static world =>
        {
            world.Hero.Level = 59;
            world.Do(() => world.Get<Experience>().AddExp(world.Hero, 53000));
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.NuwaTower });
            for (int wave = 0; wave < 4; wave++) Fight(world, MapIds.NuwaTower);
            return (world.Hero.Level, (DungeonCoolDownType)world.Last<H0431_tagTimeTick>()!.Type);
        }, ((ushort)60, DungeonCoolDownType.FBAddTime)),
        new("a house greets a guest with a gift, once", 100, static world =>
        {
            const int chest = 3304;
            int Win(int hall)
            {
                world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.NuwaTower });
                for (int wave = 0; wave < 4; wave++) Fight(world, MapIds.NuwaTower, hall: hall);
                world.Ask(new C0310_tagCExitFB());
                world.Hero.InstanceId = 0;
                return Halls.GetEnteredToday(world.Hero, MapIds.NuwaTower) * 10 + Bags.Count(world.Hero, chest);
            }
            return (Win(1), Win(2));
        }, (11, 21)),
        new("a team shares experience and copper of each kill, and the run counts it once", 60, static world =>
        {
            var ben = world.Add("Ben", 60);
            Hero[] team = [world.Hero, ben];
            (uint Exp, uint Copper) Owned(Hero hero)
            {
                var record = new H0102_tagCDBPlayer();
                world.Get<Experience>().FillRecord(hero, record);
                return (record.TotalExp, Wallet.GetAmount(hero, Money.Copper));
            }
            var before = Owned(ben);
            EnterTogether(world, team, MapIds.FairyLand, hall: 1);
            int wave = world.Get<Monsters>().CountLiving(1);
            // Only Ann attacks.
            world.Do(() => world.Get<Monsters>().KillAround(world.Hero));
            int counted = (int)RecordReading.TryParse(world.Last<H0319_tagFBHelp>()!.Msg)!["npcTotal"]!;
            return (wave > 0, counted == wave, Owned(ben) != before, Owned(ben) == Owned(world.Hero));
        }, (true, true, true, true)),
        new("each hero of a team buys courage for himself", 60, static world =>
        {
            const uint copper = 3;
            var ben = world.Add("Ben", 60);
            EnterTogether(world, [world.Hero, ben], MapIds.FairyLand, hall: 1);
            int level = 0;
            ben.OnSent = record => { if (record is HA30A_tagMCFBEncourageInfo { InfoList: [var bought] }) level = bought.EncourageCnt; };
            world.Ask(new CA508_tagCMDoFBAction { ActionInfo = copper }, ben);
            return (level, world.Get<Halls>().GetInspireFactor(ben), world.Get<Halls>().GetInspireFactor(world.Hero));
        }, (1, 1.1f, 1f)),
        new("helpers can become friends, who bring the coins that the list of helpers promises", 60, static world =>
        {
            for (uint helper = 9101; helper <= 9108; helper++) world.Ask(new CB301_tagCGAddFriend { TagID = helper });
            world.Wait(5);
            EnterTogether(world, [world.Hero], MapIds.FairyLand, hall: 1);
            world.Do(() => { world.Sent.Clear(); world.Get<DungeonAssist>().OnMapEntered(world.Hero); });
            var helpers = world.Last<HB207_tagMCHelpBattleList>()!.HelpPlayerList;
            Assert.All(helpers, static one => Assert.Equal(1, one.Relation));
            world.Ask(new CB106_tagCMHelpBattleCall { PlayerID = helpers.First(static one => one.IsNeedGold == 0).PlayerID });
            world.Do(() => world.Get<DungeonAssist>().OnWon(world.Hero));
            // The board of the helpers shows them.
            return (Wallet.GetAmount(world.Hero, Money.Thanks), world.Last<HB007_tagMCTodayAssistMoneyInfo>()?.SocialMoney);
        }, (3u, (ushort?)3)),
        new("a helper who was paid is refunded if the connection breaks before the fight", 60, static world =>
        {
            bool PayAndDisconnect(double seconds)
            {
                EnterTogether(world, [world.Hero], MapIds.FairyLand, hall: 1);
                world.Do(() => { world.Sent.Clear(); world.Get<DungeonAssist>().OnMapEntered(world.Hero); });
                uint FindPaidHelper() =>
                    Array.Find(world.Last<HB207_tagMCHelpBattleList>()!.HelpPlayerList, static one => one.IsNeedGold == 1)?.PlayerID ?? 0;
                while (FindPaidHelper() == 0) world.Ask(new CB107_tagCMHelpBattleRefresh());
                world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.BoundDiamonds, 100));
                uint before = Wallet.GetAmount(world.Hero, Money.BoundDiamonds);
                world.Ask(new CB106_tagCMHelpBattleCall { PlayerID = FindPaidHelper(), IsGoldCall = 1 });
                Assert.Equal(before - 10, Wallet.GetAmount(world.Hero, Money.BoundDiamonds));
                world.Wait(seconds);
                world.Do(() => world.World.ForEachFeature(feature => feature.OnDisconnected(world.Hero)));
                return Wallet.GetAmount(world.Hero, Money.BoundDiamonds) == before;
            }
            return (PayAndDisconnect(5), PayAndDisconnect(16));
        }, (true, false)),
        new("a hero far below the world's level does twice the damage in the grove", 60, static world =>
        {
            for (int i = 0; i < 3; i++) world.Add($"Master {i}", 200);
            EnterTogether(world, [world.Hero], MapIds.FairyLand, hall: 1);
            float inside = world.Get<Halls>().GetInspireFactor(world.Hero);
            world.Ask(new C0310_tagCExitFB());
            return (inside, world.Get<Statuses>().Has(world.Hero.ID, 15100));
        }, (2f, false)),
        new("at the wall, each member of a team has his own place and is paid for guarding", 80, static world =>
        {
            var ben = world.Add("Ben", 80);
            EnterTogether(world, [world.Hero, ben], MapIds.GuardSky, hall: 1);
            world.Do(() =>
            {
                world.Get<Halls>().AddDamage(world.Hero, helper: 0, damage: 100);
                world.Get<Halls>().AddDamage(ben, helper: 0, damage: 200);
                world.Sent.Clear();
            });
            world.Wait(DungeonPlan.Find(MapIds.GuardSky, 0)!.Seconds);
            return string.Join(' ', world.Sent.OfType<H0320_tagFBEnd>().Select(static one => RecordReading.TryParse(one.Msg)!)
                .Select(static one => $"{one["rank"]}:{(int)one["scoreExp"]! > 0}"));
        }, "2:True 1:True"),
        new("after the captain has left, the result still knows at which level a member came", 60, static world =>
        {
            var ben = world.Add("Ben", 70);
            EnterTogether(world, [world.Hero, ben], MapIds.FairyLand, hall: 1);
            world.Ask(new C0310_tagCExitFB());
            ben.Level++;
            world.Wait(DungeonPlan.Find(MapIds.FairyLand, 0)!.Seconds);
            return (int)RecordReading.TryParse(world.Last<H0320_tagFBEnd>()!.Msg)!["enterLV"]!;
        }, 70),
        new("monsters of the Kylin's Halls have four times the health for two heroes", 60, static world =>
        {
            Hero[] others = [world.Add("Ben", 60), world.Add("Cai", 60)];
            EnterTogether(world, [world.Hero], MapIds.KylinHalls, hall: 1);
            EnterTogether(world, others, MapIds.KylinHalls, hall: 2);
            long GetHealth(int hall) => world.Get<Monsters>().GetLivingIn(hall).Sum(static one => one.Health);
            return (GetHealth(1) > 0, GetHealth(2) / (double)GetHealth(1));
        }, (true, 4.0)),
        new("a lesson is a deed", 100, static world =>
        {
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.Trial });
            for (int wave = 0; wave < 8; wave++) Fight(world, MapIds.Trial);
            world.Do(() => { world.Sent.Clear(); world.Get<Achievements>().OnLogin(world.Hero); });
            return world.Sent.OfType<HA340_tagMCSuccessInfoList>().SelectMany(static one => one.SuccessInfoList)
                .Count(static one => one is { SuccType: 54, CntValue: 1 });
        }, 1),
        new("a guest without a rank buys two more, and sends no shadow where he never won", 40, static world =>
        {
            const int grove = MapIds.FairyLand, shadow = 2161;
            world.Do(() => { world.Get<Wallet>().Add(world.Hero, Money.Diamonds, 5000); world.Get<Bags>().TryAdd(world.Hero, shadow); });
            for (int i = 0; i < 4; i++) world.Ask(new CA575_tagCMBuyEnterCount { FBID = grove });
            world.Do(() => { world.Sent.Clear(); world.Get<Halls>().OnLogin(world.Hero); });
            int bought = world.Last<HA3BD_tagMCBuyEnterInfo>()!.FBInfo.Single(static one => one.FBID == grove).BuyCount;
            world.Ask(new CA505_tagCMBeginFBWipeOut { MapID = grove });
            return (bought, Bags.Count(world.Hero, shadow));
        }, (2, 1)),
        new("thanks are worth something up to a measure of the day", 60, static world =>
        {
            uint before = Wallet.GetAmount(world.Hero, Money.Thanks);
            foreach (var (note, beast) in ((string, int)[])[("note-warden", 13016), ("note-lantern", 13027), ("note-kiln", 13033)])
            {
                world.Ask(new CB012_tagCGStartAssistBoss { AssistGUID = note });
                world.Do(() => world.Get<BossAssist>().OnNpcKilled(world.Hero, beast));
            }
            // Another member of the hero's guild asks for help as well.
            AcceptRequest(world, AskForHelp(world, world.Add("Ben", 60)));
            world.Do(() => world.Get<BossAssist>().OnNpcKilled(world.Hero, SharedBoss));
            if (world.Last<HB008_tagGCAssistOver>() is null) return "he has not helped";
            return Wallet.GetAmount(world.Hero, Money.Thanks) - before;
        }, 30u),
        new("a helper still helps after a disconnect, and can ask for help himself after the game was closed", 60, static world =>
        {
            bool LogIn()
            {
                world.Do(() => { world.Sent.Clear(); world.Get<BossAssist>().OnLogin(world.Hero); });
                return world.Last<HB003_tagGCAssistingInfo>() is not null;
            }
            AcceptRequest(world, AskForHelp(world, world.Add("Ben", 60)));
            bool afterDisconnect = LogIn();
            world.Restart();
            return (afterDisconnect, LogIn(), AskForHelp(world, world.Hero) is not null);
        }, (true, false, true)),
        new("a call that ends while the helper's answer is on its way is refused with a notice", 60, static world =>
        {
            var call = AskForHelp(world, world.Add("Ben", 60));
            world.Wait(601);
            AcceptRequest(world, call);
            return world.Last<H0212_tagNotifyCode>()?.Msg ?? "";
        }, "AssistIsGone"),
        new("twice the things of a jar take two visits", 200, static world =>
        {
            world.Do(() => { for (int i = 0; i < 400; i++) world.Get<Vip>().GrantFullDay(world.Hero); });
            int line = ServerTables<DemonJarConfig>.All.First(static row => row is { LineID: > 0, CanEnterTimes: 0 }).LineID;
            int CountEntries(byte twice)
            {
                int before = Halls.GetEnteredToday(world.Hero, MapIds.DemonJar);
                world.Ask(new CB103_tagCMSetFMTDouble { IsDouble = twice });
                world.Do(() => world.Get<DemonJar>().TryEnter(world.Hero, line));
                return Halls.GetEnteredToday(world.Hero, MapIds.DemonJar) - before;
            }
            return (CountEntries(0), CountEntries(1));
        }, (1, 2)),
        new("the attack buff against a jar boss costs as much as the window shows after a change of the setting", 200, static world =>
        {
            world.Do(() =>
            {
                for (int i = 0; i < 400; i++) world.Get<Vip>().GrantFullDay(world.Hero);
                world.Get<Wallet>().Add(world.Hero, Money.Diamonds, 100);
            });
            uint BuyBuff(byte twice)
            {
                uint before = Wallet.GetAmount(world.Hero, Money.Diamonds);
                world.Ask(new CB103_tagCMSetFMTDouble { IsDouble = twice });
                world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.DemonJar, LineID = 2 });
                world.Hero.InstanceId = MapIds.DemonJar * 10 + 2;
                world.Ask(new CA508_tagCMDoFBAction { ActionInfo = (uint)Money.Diamonds });
                return before - Wallet.GetAmount(world.Hero, Money.Diamonds);
            }
            return (BuyBuff(1), BuyBuff(0));
        }, (10u, 8u)));
}
