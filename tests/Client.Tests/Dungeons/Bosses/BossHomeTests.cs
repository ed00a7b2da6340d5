using Client.Tests.World;
using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Dungeons.Bosses;

public class BossHomeTests
{
    const int HatCollector = 14152, Porter = 14151, General = 14156, ElderGodId = 14204, Grandmother = 14210, WorldBoss = 14001,
        EntryPermitId = 3404;

    static string? Notice(TestWorld world) => world.Last<H0212_tagNotifyCode>()?.Msg;

    /// <summary>Travelling needs a client that loads the map, so the test places the hero where the server would have sent him.</summary>
    static void Stand(TestWorld world, int map, int hall, int npc)
    {
        var at = ServerTables<MonsterRefreshPointConfig>.Get(npc)!.Position;
        (world.Hero.MapID, world.Hero.InstanceId, world.Hero.X, world.Hero.Y) = ((ushort)map, hall, (ushort)at.X, (ushort)at.Y);
    }

    /// <summary>Each boss rewards three kills a day and respawns after a quarter of an hour, and the windows are informed.</summary>
    [Fact]
    public void Bosses_of_the_boss_home_reward_three_kills_a_day() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 70);
        world.Ask(new CB005_tagCMWorldTransfer { MapID = MapIds.BossHome, ExData1 = HatCollector, LineID = 2 });
        Assert.Null(world.Last<HA125_tagMCChangeMapFail>());
        Stand(world, MapIds.BossHome, BossHome.GetInstanceId(1), HatCollector);
        for (int felled = 1; felled <= 4; felled++)
        {
            world.Do(() =>
            {
                world.Sent.Clear();
                world.Get<WorldBosses>()
                    .OnBossKilled(world.Hero, HatCollector, Place.Of(world.Hero),
                    world.Get<WorldBosses>().GetRespawnSeconds(HatCollector, 20));
                Assert.Equal(felled <= 3, world.Get<WorldBosses>().GivesLoot(world.Hero, HatCollector, Place.Of(world.Hero)));
            });
            Assert.Equal((uint)Math.Min(felled, 3), world.Sent.OfType<HA3B7_tagMCBOSSAttactCnt>().SelectMany(static one => one.KillCntInfoList)
                .Single(static one => one.BossType == 1).KillCnt);
            Assert.Equal(900u, world.Last<HA902_tagGCGameWorldBossInfo>()!.BossInfoList[0].RefreshSecond);
        }
    });

    /// <summary>The server checks the level for the boss's real floor, whichever floor the client names.</summary>
    [Fact]
    public void Each_floor_of_the_boss_home_needs_a_level() => Fresh.Run(static () =>
    {
        string Refusal(ushort level, int npc)
        {
            using var world = new TestWorld(level);
            world.Ask(new CB005_tagCMWorldTransfer { MapID = MapIds.BossHome, ExData1 = (uint)npc });
            return Notice(world) ?? "";
        }
        Assert.Equal(["", "Dungeon_TooEarly", "Dungeon_TooEarly", "Dungeon_TooEarly"],
            [Refusal(70, HatCollector), Refusal(70, General), Refusal(55, Porter), Refusal(70, Grandmother)]);
    });

    /// <summary>A permit allows one visit a day. Kills and steps make noise, and at 100 the hero is sent out.</summary>
    [Fact]
    public void A_visit_to_the_elder_gods_ends_at_100_noise() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 90);
        string? Ask()
        {
            world.Ask(new C0321_tagCEnterFbGameEvent { MapID = MapIds.ElderGods });
            return Notice(world);
        }
        world.Do(() => world.Get<PracticeWorld.Features.Packs>().TryAdd(world.Hero, EntryPermitId, 2));
        Assert.Null(Ask());
        Assert.Equal("Dungeon_EnoughToday", Ask());
        Assert.Equal(1, PracticeWorld.Features.Packs.Count(world.Hero, EntryPermitId));
        Stand(world, MapIds.ElderGods, ElderGodArea.SharedInstanceId, ElderGodId);
        world.Do(() => world.Get<ElderGodArea>().OnMapEntered(world.Hero));
        int Noise() => RecordReading.ReadStrict<DungeonMissionData>(world.Last<H0319_tagFBHelp>()!.Msg).score;
        void Fell(int npc) => world.Do(() => world.Get<ElderGodArea>().OnNpcKilled(world.Hero, npc));
        Fell(ElderGodId);
        Assert.Equal(15, Noise());
        world.Clock.Move(21);
        Assert.True(SpinWait.SpinUntil(() => Noise() == 17, 5000));
        for (int i = 0; i < 3; i++) Fell(Grandmother);
        Assert.Equal((100, 7), (Noise(), world.Last<H0431_tagTimeTick>()!.Type));
        world.Clock.Move(21);
        Assert.True(SpinWait.SpinUntil(() => { bool dead = false; world.Do(() => dead = world.Get<HeroHealth>().IsDead(world.Hero)); return dead; }, 5000));
    });

    /// <summary>The window recommends a floor by level and realm. Of the bosses that the hero may not fight yet it shows only the next one.</summary>
    [Fact]
    public void The_boss_home_recommends_a_boss_that_the_hero_can_beat() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        ModelCenter.Instance.Init();
        var inn = BossHomeModel.Instance;
        (int, int, int) Shown(ushort level, byte realm)
        {
            (TestClient.Data.baseData.LV, TestClient.Data.baseData.realmLevel) = (level, realm);
            int floor = inn.GetRecommendFloor();
            return inn.TryGetBossHomeData(floor, out var home) ? (floor, home.GetRecommendNpc(), home.GetShowBosses().Count) : default;
        }
        Assert.Equal([(1, HatCollector, 4), (1, 14153, 4), (2, 14158, 4), (1, Porter, 4)],
            [Shown(65, 5), Shown(80, 5), Shown(120, 7), Shown(200, 0)]);
    });

    // The details of a boss are shown a little later than he is selected.
    [Fact]
    public void The_switch_for_respawn_notices_belongs_to_the_selected_boss_at_once() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        WindowCenter.Instance.Open("FindPreciousFrameWin", false, 2);
        player.Play.Wait(1);
        var (bosses, home) = (FindPreciousModel.Instance, BossHomeModel.Instance);
        int before = home.selectedBoss;
        Assert.NotEqual(HatCollector, before);
        home.selectedBoss = HatCollector;
        player.Play.Run().Click("m_Subscribe").Run();
        Assert.Equal((true, false), (bosses.IsBossSubscribed(HatCollector), bosses.IsBossSubscribed(before)));
    });

    [Fact]
    public void A_hero_in_the_boss_home_gets_the_notices_about_its_bosses() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(120);
        static bool IsOnFloor(int line) => PlayerDatas.Instance.baseData is { MapID: MapIds.BossHome } hero && hero.dungeonLineId == line
            && !StageLoad.Instance.isLoading;
        BossHomeWin.GoToNpc(Porter);
        Assert.True(player.Sees(static () => IsOnFloor(0), 60));
        player.Play.Wait(3);
        // The notice about a boss outside comes first, but is only shown there.
        foreach (int boss in (int[])[WorldBoss, General])
        {
            FindPreciousModel.Instance.RequestSubscribeBoss(boss, true);
            FindPreciousModel.Instance.AddOneBossRebornNotify(boss);
        }
        Assert.True(player.Sees(static () => UITestDriver.CanClick("m_Goto"), 10));
        player.Play.Wait(1).Click("m_Goto");
        Assert.True(player.Sees(static () => IsOnFloor(1), 30));
    });

    // The boss comes back after a quarter of an hour. The hero must not attack him again then.
    [Fact]
    public void Auto_fight_ends_with_the_chosen_boss_in_the_boss_home_too() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(120);
        Monsters.Monster? FindBoss() => player.World.Get<Monsters>().FindBoss(HatCollector, BossHome.GetInstanceId(1));
        BossHomeWin.GoToNpc(HatCollector);
        Assert.True(player.Sees(static () => HeroControl.Instance.ControlSource == HeroControlSource.AutoFight, 90));
        // The player has turned Auto off and on, and then chooses the boss again.
        HeroControl.Instance.OnAutoTurnedOn(PlayerDatas.Instance.hero!);
        BossHomeWin.GoToNpc(HatCollector);
        Assert.True(player.Sees(() => FindBoss() is { } boss && boss.Health < boss.Config.DHP, 90));
        player.World.RunAndWait(() => FindBoss()!.Health = 1);
        Assert.True(player.Sees(static () => HeroControl.Instance.ControlSource == HeroControlSource.Nobody, 25));
    });

    [Fact]
    public void A_boss_is_announced_once_per_entry_into_its_area() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        TestClient.Data.baseData.MapID = MapIds.LanternMarsh;
        bool Shown(int npc, bool crossed)
        {
            if (crossed) BossAreaMark.OnExitOrEnterArea(MapArea.E_Type.Boss, true);
            BossAreaMark.OnSelectedBoss(1, npc, false);
            BossAreaMark.OnSelectedBoss(1, npc, true);
            TestClient.Play.Wait(0.5);
            bool shown = WindowCenter.Instance.IsOpen<BossAreaMarkWin>();
            WindowCenter.Instance.Close<BossAreaMarkWin>();
            TestClient.Play.Wait(0.2);
            return shown;
        }
        Assert.Equal([true, false, false, true, true], [Shown(1, false), Shown(2, false), Shown(1, true), Shown(2, false), Shown(1, true)]);
    });
}
