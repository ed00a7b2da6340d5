using Client.Tests.World;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Dungeons.Bosses;

public class WorldBossTests
{
    const int StoolBossId = 14001;

    /// <summary>The boss respawns by the world's clock, also while no player is near, and rewards a player for five kills a day.</summary>
    [Fact]
    public void A_world_boss_respawns_and_rewards_five_kills_a_day() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        (world.Hero.MapID, world.Hero.X, world.Hero.Y) = (MapIds.LanternMarsh, 104, 166);
        world.Do(() => world.Get<Monsters>().OnMapEntered(world.Hero));
        HA902_tagGCGameWorldBossInfo.tagBossInfoObj? Told() =>
            world.Sent.OfType<HA902_tagGCGameWorldBossInfo>().SelectMany(static one => one.BossInfoList)
                .LastOrDefault(static one => one.BossID == StoolBossId);
        for (int day = 1; day <= 6; day++)
        {
            world.Do(() => { world.Sent.Clear(); world.Get<Monsters>().KillAround(world.Hero); });
            Assert.Equal((0, 720u), (Told()!.IsAlive, Told()!.RefreshSecond));
            Assert.Equal((uint)Math.Min(day, 5), world.Last<HA3B7_tagMCBOSSAttactCnt>()!.KillCntInfoList[0].KillCnt);
            world.Do(() => Assert.Equal(day <= 5, world.Get<WorldBosses>().GivesLoot(world.Hero, StoolBossId, PracticeWorld.Place.Of(world.Hero))));
            world.Clock.Move(721);
            Assert.True(SpinWait.SpinUntil(() => { bool awake = false; world.Do(() => awake = Told()?.IsAlive == 1); return awake; }, 5000));
        }
    });

    // The hero has killed the boss for its drops, just before a quest asks for it.
    [Theory]
    [InlineData(1047, 10404, MapIds.RedTerraces, 267, 129)]
    [InlineData(2026, 13029, MapIds.LanternMarsh, 146, 238)]  // a side quest
    public void A_boss_that_a_quest_needs_comes_back_soon(int quest, int boss, int map, int x, int y) => Fresh.Run(() =>
    {
        using var world = new TestWorld(level: 60);
        (world.Hero.MapID, world.Hero.X, world.Hero.Y) = ((ushort)map, (ushort)x, (ushort)y);
        double Left()
        {
            double seconds = 0;
            world.Do(() => seconds = world.Get<WorldBosses>().GetSecondsUntilRespawn(boss));
            return seconds;
        }
        world.Do(() => world.Get<Monsters>().OnMapEntered(world.Hero));
        world.Do(() => world.Get<Monsters>().KillAround(world.Hero));
        Assert.InRange(Left(), 600, 720);
        world.Do(() =>
        {
            var quests = PracticeWorld.Features.Quests.GetQuests(world.Hero);
            quests.Done = [.. PracticeWorld.Story.QuestCatalog.Main.Where(one => one < quest)];
            quests.Running = new() { [quest] = new() { Step = 1 } };
        });
        world.Clock.Move(1);
        Assert.True(SpinWait.SpinUntil(() => Left() <= 20, 5000));
    });

    /// <summary>
    /// A monster of the same kind fights inside a dungeon. Its death must not change the respawn of the world boss, nor count among the five of
    /// the day.
    /// </summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(5, false)]
    public void Only_a_kill_in_the_open_world_starts_the_respawn_and_counts_today(int hall, bool sleeps) => Fresh.Run(() =>
    {
        const int mouth = 13034;
        using var world = new TestWorld(level: 70);
        (world.Hero.MapID, world.Hero.InstanceId) = (MapIds.RedTerraces, hall);
        world.Do(() => world.Get<Monsters>().Spawn(mouth, PracticeWorld.Place.Of(world.Hero)));
        world.Do(() => world.Get<Monsters>().KillAround(world.Hero));
        Assert.NotNull(world.Last<H0608_tagNPCDie>());
        world.Do(() => Assert.Equal(sleeps, world.Get<WorldBosses>().GetSecondsUntilRespawn(mouth) > 0));
        Assert.Equal(sleeps ? 1 : 0, DailyQuests.GetDoneCount(world.Hero, 9));
    });

    /// <summary>The window of a boss shows items that it can really leave, and "sure" ones each time. Equipment depends on the hero.</summary>
    [Fact]
    public void Bosses_leave_all_that_their_windows_show() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 100);
        int[][] Roll(Func<IEnumerable<int>> roll) => [.. Enumerable.Range(0, 300).Select(_ => roll().ToArray())];
        IEnumerable<int> GetShown(string cell) => WorldBosses.GetItemsForJob(world.Hero, cell);
        world.Do(() =>
        {
            Assert.Empty(
                from row in ServerTables<WorldBossConfig>.All
                let found = Roll(() => WorldBosses.RollDrops(world.Hero, row.NPCID)
                    .Concat(Loot.Roll(world.Hero, 2, row.NPCID, (ushort)row.MapID).Select(static one => one.Item))).SelectMany(static one => one)
                from item in GetShown(row.RareItemID).Except(found) where ServerTables<ItemConfig>.Get(item)!.EquipPlace == 0
                select $"{row.NPCID}: {item}");
            Assert.Empty(
                from row in ServerTables<PersonalBossConfig>.All
                let rolls = Roll(() => CustomScenes.RollBossRewards(world.Hero, row).Select(static one => one.Item))
                from item in GetShown(row.RareItemID).Except(rolls.SelectMany(static one => one))
                    .Concat(row.MustItemID.Where(sure => !Array.TrueForAll(rolls, items => items.Contains(sure))))
                select $"{row.NPCID}: {item}");
        });
    });

    /// <summary>Some bosses live near people of the story. Their entrance would hide the conversation.</summary>
    [Fact]
    public void The_entrance_of_a_boss_waits_for_the_end_of_a_conversation() => Fresh.Run(static () =>
    {
        const int quest = 1037, talk = 2, oldCha = 10412;
        using var world = new TestWorld(level: 50);
        world.Do(() =>
        {
            PracticeWorld.Features.Quests.GetQuests(world.Hero).Running = new() { [quest] = new() { Step = talk } };
            Assert.True(world.Get<PracticeWorld.Features.Quests>().TryTalk(world.Hero, oldCha));
        });
        bool IsShown()
        {
            world.Do(() => world.Get<WorldBosses>().ShowEntrance(world.Hero, StoolBossId, distanceToBoss: 0));
            return world.Last<HA712_tagMCNPCShow>() is not null;
        }
        Assert.False(IsShown());
        world.Ask(new C080A_tagCCancelEvent());
        Assert.True(IsShown());
    });

    /// <summary>The first kill of each personal boss needs no daily entry. After it there are two entries a day. Each boss gives rewards.</summary>
    [Theory]
    [InlineData(0, 86040)]
    [InlineData(1, 14101)]
    public void A_personal_boss_is_free_until_its_first_kill(int line, int beast) => Fresh.Run(() =>
    {
        using var world = new TestWorld(level: 60);
        int Enter()
        {
            world.Ask(new CA231_tagCMClientStartCustomScene { MapID = MapIds.PersonalBoss, FuncLineID = (ushort)line });
            return world.Last<HB216_tagMCStartCustomSceneResult>()!.Result;
        }
        void Leave() => world.Ask(new CA233_tagCMClientExitCustomScene());
        for (int i = 0; i < 3; i++) { Assert.Equal(1, Enter()); Leave(); }
        Enter();
        world.Do(() => world.Get<CustomScenes>().OnNpcKilled(world.Hero, beast));
        Assert.NotEmpty(RecordReading.ReadLenient<DungeonResult>(world.Last<H0320_tagFBEnd>()!.Msg).itemInfo!);
        Leave();
        Assert.Equal([1, 1, 0], Enumerable.Range(0, 3).Select(_ => { int open = Enter(); Leave(); return open; }));
    });

    /// <summary>The hero's client controls personal bosses: they appear where the client places them, not where the server's record says.</summary>
    [Fact]
    public void A_personal_boss_appears_where_the_client_places_it() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        uint number = 900;
        foreach (var row in PersonalBossConfig.GetValues())
        {
            var at = new Vector3(10, 0, 12);
            PersonalEnemy.Create(row.NPCID, E_ActorGroup.Enemy, at, 0, 0);
            TestClient.Show(++number, row.NPCID);
            var boss = Assert.IsType<GA_NpcClientFightBoss>(GAMgr.Instance.GetBySID(PersonalEnemy.ToClientId(number)));
            Assert.Equal((at.X, at.Z), (boss.Pos.X, boss.Pos.Z));
        }
    });

    [Theory]
    [InlineData("", 0, "", 0)]
    [InlineData("100_Ann|", 1, "Ann", 0)]
    [InlineData("100_Ann_of_Bell_7000|x|200_Ben_5", 2, "Ann_of_Bell", 7000)]
    public void A_broken_kill_record_leaves_the_others_readable(string book, int falls, string name, long hurt) =>
        Assert.Equal((falls, name, hurt), Read(book));

    static DateTime GetRespawnTime(FindPreciousModel beasts) => beasts.TryGetBossInfo(StoolBossId, out var info) ? info.refreshTime : default;

    static (int, string, long) Read(string book)
    {
        var info = new FindPreciousModel.BossInfo(1);
        info.UpdateBossInfo(new() { KillRecord = book });
        return (info.killRecords.Count, info.killRecords.FirstOrDefault().playerName ?? "", info.killRecords.FirstOrDefault().hurt);
    }

    // Another hero of the same player can still fight the boss.
    [Fact]
    public void A_kill_counts_only_for_the_hero_who_made_it() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        ModelCenter.Instance.Init();
        TestClient.Receive(new HA902_tagGCGameWorldBossInfo { BossInfoList = [new() { BossID = StoolBossId, RefreshCD = 600, KillRecord = "" }] });
        var lines = BossFakeLineUtility.Instance;
        lines.RecordBossKillTime(StoolBossId, Clocks.Now);
        Assert.True(lines.IsBossKilledRecently(StoolBossId));
        TestClient.Data.baseData.PlayerID = TestClient.Ben;
        Assert.False(lines.IsBossKilledRecently(StoolBossId));
    });

    /// <summary>A followed boss is announced once when it respawns. If that takes long, the window shows a countdown.</summary>
    [Fact]
    public void A_followed_boss_is_announced_when_it_respawns() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        ModelCenter.Instance.Init();
        var beasts = FindPreciousModel.Instance;
        void Tell(int alive, uint left) =>
            TestClient.Receive(new HA902_tagGCGameWorldBossInfo { BossInfoList =
                [new() { BossID = StoolBossId, IsAlive = (byte)alive, RefreshSecond = left, KillRecord = "" }] });
        TestClient.Receive(new HA909_tagGCBossAttentionInfo { BossList = [new() { BossID = StoolBossId, AddState = 1 }] });
        Tell(0, 125);
        Assert.Equal(0, beasts.currentBossNotify.bossId);
        TestClient.Play.Wait(7);
        Assert.Equal(StoolBossId, beasts.currentBossNotify.bossId);
        beasts.ReportConfirmBossRebornNotify(beasts.currentBossNotify);
        Tell(1, 0);
        Tell(1, 0);
        Assert.Equal(StoolBossId, beasts.currentBossNotify.bossId);
        Tell(0, 720);
        Assert.Equal((0, 720.0), (beasts.currentBossNotify.bossId, Math.Round((GetRespawnTime(beasts) - TimeUtility.ServerNow).TotalSeconds)));
    });

    // With no rewarded kill left, the trip would be for nothing.
    [Theory]
    [InlineData(14002, 0, MapIds.RedTerraces)]
    [InlineData(14152, 1, MapIds.Village)]
    [InlineData(14355, 2, MapIds.Village)]
    public void A_followed_boss_is_announced_while_it_gives_rewards(int boss, byte kind, int map) => Fresh.Run(() =>
    {
        TestClient.Begin();
        ModelCenter.Instance.Init();
        GeneralDefine.Init();
        TestClient.Data.baseData.MapID = (ushort)map;
        bool IsAnnouncedAfter(uint kills)
        {
            TestClient.Receive(new HA3B7_tagMCBOSSAttactCnt { KillCntInfoList = [new() { BossType = kind, KillCnt = kills }] });
            return BossNoticeFilter.IsWorthNotice(boss);
        }
        Assert.Equal((true, false), (IsAnnouncedAfter(1), IsAnnouncedAfter(5)));
    });

    // The bosses that a hero fights alone are unlocked later than the world bosses.
    [Fact]
    public void The_boss_button_opens_no_locked_page() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(42);
        player.Play.Wait(1).Click("DaTreasureButton");
        Assert.True(player.Sees(WindowCenter.Instance.IsOpen<WorldBossWin>, 3));
        player.Play.Wait(0.5);
        Assert.DoesNotContain(ScreenProbe.Texts, static text => text.Text.StartsWith("Unlocks at"));
    });
}
