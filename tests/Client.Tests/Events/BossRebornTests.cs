using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Store = PracticeWorld.Features.Packs;

namespace Client.Tests.Events;

public class BossRebornTests
{
    static WindowCenter Windows => WindowCenter.Instance;
    static BossRebornModel Model => BossRebornModel.Instance;
    static BossHurtRankInfo Ranking => DungeonModel.Instance.BossHurtRank;

    /// <summary>The player earns progress, claims a reward once, goes to the festival boss and fights until it is beaten.</summary>
    [Fact]
    public void A_player_beats_the_festival_boss() => Fresh.Run(static () =>
    {
        using var player = Quests.StoryTests.Begin(60);
        player.World.RunAndWait(() => player.World.Get<Campaigns>().Set(Operation.BossReborn, 2));
        Assert.True(player.Sees(static () => OpenServerActivityCenter.Instance.IsActivityOpen(9), 5));
        player.World.RunAndWait(() => { for (int i = 0; i < 8; i++) player.World.ReportActivity(player.World.Heroes.First(), HeroActivity.KilledBoss,
            targetId: 14001); });
        Assert.True(player.Sees(static () => Model.bossRebornCount == 1, 5));
        Windows.Open<OpenServerActivityWin>(false, 9);
        Assert.True(player.Sees(static () => Windows.IsOpen<BossRebornWin>()));
        player.Play.Wait(0.5).Click("m_GetReward");
        Assert.True(player.Sees(static () => Model.GetTaskData(1).gotRewardTimes == 2, 5));
        Assert.True(player.Sees(static () => FindPreciousModel.Instance.IsBossAlive(Model.MWBossID), 60), "nobody comes");
        player.Play.Wait(0.5).Click("m_GotoBoss");
        Assert.True(player.Sees(static () => Windows.IsOpen<BossRebornHurtRankWin>(), 60), "no ranking, " + Quests.StoryTests.DescribeHero);
        PlayerDatas.Instance.hero!.Behaviour.StartHandupAI();
        Assert.True(player.Sees(static () => Ranking.hurtRankSelf > 0, 30), "he does not strike, " + Quests.StoryTests.DescribeHero);
        player.World.RunAndWait(() => player.World.Get<Monsters>().KillAround(player.World.Heroes.First()));
        Assert.True(player.Sees(static () => Model.GetTaskData(6).completedTimes == 1, 5));
        Assert.True(player.Sees(static () => !Windows.IsOpen<BossRebornHurtRankWin>(), 10));
    });

    [Fact]
    public void Simulated_players_help_against_the_festival_boss() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        (world.Hero.MapID, world.Hero.X, world.Hero.Y) = (10010, 176, 90);
        world.Do(() =>
        {
            world.Get<SimulatedPlayers>().OnMapEntered(world.Hero);
            world.Get<Campaigns>().Set(Operation.BossReborn, 1);
            for (int i = 0; i < 8; i++) world.World.ReportActivity(world.Hero, HeroActivity.KilledBoss, targetId: StoolBossId);
        });
        bool helped = false;
        for (int i = 0; i < 200 && !helped; i++)
        {
            world.Clock.Move(0.5);
            // Waits until the world has finished its update.
            world.Do(static () => { });
            world.Do(() =>
            {
                world.Get<HeroHealth>().Heal(world.Hero, 1_000_000);
                world.Get<Monsters>().AttackNearby(world.Hero, 30);
                helped = world.Last<HB415_tagMCBossHurtValueRankInfo>()?.HurtValueList.Length == 3;
            });
        }
        Assert.True(helped);
    });

    const byte ClaimType = (byte)GotServerRewardType.Def_RewardType_BossReborn;
    const int WorldBossTask = 1, StoolBossId = 14001, RedChestId = 2301;

    /// <summary>Two boss kills earn a reward, which can be claimed once. Unclaimed rewards are mailed at the end, also once.</summary>
    [Fact]
    public void A_festival_task_pays_each_reward_once() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        int Chests() => Store.Count(world.Hero, RedChestId);
        void KillBoss(int times) => world.Do(() => { for (int i = 0; i < times; i++) world.World.ReportActivity(world.Hero, HeroActivity.KilledBoss,
            targetId: StoolBossId); });
        void ClaimReward() => world.Ask(new CA504_tagCMPlayerGetReward { RewardType = ClaimType, DataEx = WorldBossTask });
        world.Do(() => world.Get<Campaigns>().Set(Operation.BossReborn, 1));
        int had = Chests();
        foreach (var (fell, chests) in (ReadOnlySpan<(int, int)>)[(1, 0), (1, 1), (0, 1), (1, 1), (20, 2)])
        {
            KillBoss(fell);
            ClaimReward();
            Assert.Equal(chests, Chests() - had);
        }
        // At most ten kills count, which makes five rewards. Two were claimed, so three are mailed.
        for (int i = 0; i < 2; i++)
        {
            world.Do(() => { world.Sent.Clear(); world.Get<Campaigns>().Set(Operation.BossReborn, 0); world.Get<BossReborn>().OnLogin(world.Hero); });
            var letters = world.Sent.OfType<HA9A1_tagGCQueryCompensationResult>().SelectMany(static one => one.PackList).ToArray();
            var chests = letters.SelectMany(static one => one.Items).Where(static one => one.ItemID == RedChestId).Select(static one => one.Count);
            Assert.Equal(i == 0 ? [3u] : [], chests);
            ClaimReward();
            Assert.Equal(2, Chests() - had);
        }
    });

    [Fact]
    public void Swept_personal_bosses_count_for_the_festival()
    {
        const int personalBossTask = 2, gift = 3022;
        using var world = new TestWorld(level: 80);
        world.Do(() =>
        {
            world.Get<Campaigns>().Set(Operation.BossReborn, 1);
            world.Get<PracticeWorld.Features.Dungeons>().SaveSoloVictory(world.Hero, MapIds.PersonalBoss, 1);
        });
        for (int i = 0; i < 2; i++) world.Ask(new CA505_tagCMBeginFBWipeOut { MapID = MapIds.PersonalBoss, LineID = 1 });
        int had = Store.Count(world.Hero, gift);
        world.Ask(new CA504_tagCMPlayerGetReward { RewardType = ClaimType, DataEx = personalBossTask });
        Assert.Equal(2, Store.Count(world.Hero, gift) - had);
    }

    /// <summary>
    /// The world's progress starts each day with what simulated players have done since midnight, also if a hero was online the day before.
    /// </summary>
    [Fact]
    public void The_worlds_progress_starts_with_that_of_simulated_players() => Fresh.Run(static () =>
    {
        using var world = new TestWorld(level: 60);
        bool HasBegunAfter(double hours)
        {
            world.Clock.Move(hours * 3600);
            world.Do(() => { world.Sent.Clear(); world.Get<BossReborn>().OnLogin(world.Hero); });
            return world.Last<HAC08_tagGCBossRebornPoint>()!.Point >= 90;
        }
        // It is noon on the first day. The festival is on day 13 only.
        Assert.Equal([false, true, false], [HasBegunAfter(11 * 24), HasBegunAfter(24), HasBegunAfter(24)]);
    });

    /// <summary>"Go" opens the list of the bosses for which the task asks.</summary>
    [Theory]
    [InlineData(1, FuncIds.WorldBoss)]
    [InlineData(2, FuncIds.PersonalBoss)]
    [InlineData(3, FuncIds.DemonJar)]
    public void A_festival_task_leads_to_its_bosses(int task, int function) =>
        Assert.Equal(function, ServerTables<WindowSearchConfig>.Get(ServerTables<BossRebornConfig>.Get(task)!.jump)!.Lv);

    [Theory]
    [InlineData(6, 2, 3, 2, BossRebornTask.State.Normal)]
    [InlineData(6, 2, 4, 2, BossRebornTask.State.Rewardable)]
    [InlineData(6, 2, 9, 6, BossRebornTask.State.Completed)]
    [InlineData(0, 2, 90, 80, BossRebornTask.State.Rewardable)]
    [InlineData(0, 0, 3, 0, BossRebornTask.State.Normal)]  // the server has not sent the task's rewards yet
    public void A_festival_task_knows_its_state(byte total, byte single, int done, int got, BossRebornTask.State state)
    {
        var task = new BossRebornTask(1);
        task.UpdateActivityBaseData(new() { TotalTimes = total, SingleTimes = single });
        task.UpdateActivityData(done, got);
        Assert.Equal(state, task.GetState());
    }
}
