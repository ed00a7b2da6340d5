using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Dungeons.Bosses;

public class GroupBossPlayTests
{
    const ushort Home = 10040;

    static DungeonModel Dungeons => DungeonModel.Instance;
    static bool IsOnMap(int map) => PlayerDatas.Instance.baseData.MapID == map && !StageLoad.Instance.isLoading;

    static void Begin(Player player, double hour)
    {
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann").Hero =
            new() { ID = 7, Name = "Lin", Job = 1, Level = 60, StartLevel = 60, MapID = Home, X = 214, Y = 73 });
        player.Play.Host.Clock.Start = player.Play.Host.Clock.Start.Date.AddHours(hour);
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<MainInterfaceWin>(), 30));
    }

    static TreeObject? ButtonOfOpenBoss =>
        TreeRoots.FindComponents<AllianceBossBehaviour>().FirstOrDefault(static beast => beast.state == 1)?.Owner.FindDeep("m_Goto");

    static bool CanPress(TreeObject? what)
    {
        try { return what is not null && UITestDriver.GetClickPoint(what, "") != default; }
        catch (InvalidOperationException) { return false; }
    }

    static void Finish(Player player)
    {
        player.World.RunAndWait(() => player.World.Get<Monsters>().KillAround(player.World.Heroes.First()));
        Assert.True(player.Sees(static () => Dungeons.dungeonResult.isPass == 1, 5));
    }

    // The player finds the mount boss among the day's activities, dies in the fight, goes on, and returns with the reward for his rank.
    [Fact]
    public void A_player_fights_the_mount_boss() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Begin(player, 12.52);
        DailyQuestModel.Instance.GotoDailyQuest(DailyQuestType.RidingPetActivity);
        Assert.True(player.Sees(static () => UITestDriver.CanClick("m_MountsGoToButton"), 10));
        player.Play.Wait(0.5).Click("m_MountsGoToButton");
        Assert.True(player.Sees(static () => IsOnMap(MapIds.MountBoss), 40));
        Assert.True(player.Sees(static () => Dungeons.mission is { myHurt: > 0, hurtInfo.Length: 3 }, 60));
        Assert.True(WindowCenter.Instance.IsOpen<RidingPetBossHintWin>());

        player.World.RunAndWait(() => player.World.Get<HeroHealth>().Damage(player.World.Heroes.First(), uint.MaxValue));
        Assert.True(player.Sees(static () => PlayerDatas.Instance.hero!.ActorInfo.serverDie, 5));
        int done = Dungeons.mission.myHurt;
        player.World.RunAndWait(() => player.World.Get<HeroHealth>().Revive(player.World.Heroes.First()));
        Assert.True(player.Sees(() => Dungeons.mission.myHurt > done, 60));

        Finish(player);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<RidingPetBossVictoryWin>() && UITestDriver.Find("m_Exit") is not null, 10));
        player.Play.Wait(0.5).Click("m_Exit");
        Assert.True(player.Sees(static () => IsOnMap(Home), 40));
        Assert.False(RidingPetBossModel.Instance.IsBossAlive(0));
    });

    // The player has paid his last entry of the day. If he leaves, he needs no other one to come back.
    [Theory]
    [InlineData(MapIds.DemonJar, 0, "DemonJarWin")]
    [InlineData(MapIds.SablecrestBoss, FindPreciousFrameWin.SablecrestBossTab, "SablecrestBossWin")]
    public void A_player_comes_back_to_a_boss_for_which_he_has_paid(int map, int tab, string list) => Fresh.Run(() =>
    {
        using var player = Player.AtHome(130);
        player.World.RunAndWait(() =>
        {
            int visits = DungeonModel.Instance.GetTotalTimes(map);
            while (visits-- > 1) player.World.Get<PracticeWorld.Features.Dungeons>().CountVisit(player.World.Heroes.First(), map);
        });
        for (int visit = 0; visit < 2; visit++)
        {
            WindowCenter.Instance.Open("FindPreciousFrameWin", false, tab);
            Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen(list), 5));
            player.Play.Wait(1);
            Assert.Equal(visit == 0, UITestDriver.Find("Enter (1 entry)") is not null);
            player.Play.Click("m_Goto");
            Assert.True(player.Sees(() => IsOnMap(map), 40), $"visit {visit}");
            player.Play.Wait(2);
            if (visit == 0) MapRules.Current.Leave();
            Assert.True(visit == 1 || player.Sees(static () => IsOnMap(MapIds.Village), 40));
            player.Play.Wait(3);
        }
    });

    // The player enters the alliance boss with his guild, pays for the guild's attack buff, leaves in between and comes back.
    [Fact]
    public void A_player_fights_the_alliance_boss_with_his_guild() => Fresh.Run(static () =>
    {
        using var player = new Player();
        Begin(player, 20.77);
        player.World.RunAndWait(() =>
        {
            var hero = player.World.Heroes.First();
            player.World.Get<Guilds>().AddHero(hero, player.World.Get<Guilds>().All[0], GuildData.MemberDuty);
            player.World.Get<PracticeWorld.Features.Wallet>().Add(hero, Money.Diamonds, 100);
        });
        Assert.True(player.Sees(static () => PlayerDatas.Instance.fairyData.HasFairy));
        DailyQuestModel.Instance.GotoDailyQuest(DailyQuestType.AllianceBoss);
        Assert.True(player.Sees(static () => CanPress(ButtonOfOpenBoss), 10));
        player.Play.Wait(0.5).Click(UITestDriver.GetClickPoint(ButtonOfOpenBoss!, "the way in"));
        Assert.True(player.Sees(static () => IsOnMap(MapIds.AllianceBoss), 40));
        Assert.True(player.Sees(static () => Dungeons.mission is { myHurt: > 0, myMenberCnt: > 1 }, 60));
        Assert.True(WindowCenter.Instance.IsOpen<AllianceBossHintWin>());
        Assert.True(player.Sees(static () => !BossShowModel.BossShowing, 10));
        WindowCenter.Instance.Open<AllianceBossInspireWin>();
        player.Play.Wait(0.5).Click("m_Inspire").Wait(0.5);
        // While he reads the price, another member buys the buff, and it rises. So he is asked again.
        player.World.RunAndWait(() =>
        {
            var (hero, mate) = (player.World.Heroes.First(), player.World.Accounts.GetOrCreate("Ben").Hero = new() { ID = 8, Name = "Ben", Job = 1 });
            player.World.Get<Guilds>().AddHero(mate, player.World.Get<Guilds>().All[0], GuildData.MemberDuty);
            player.World.Get<PracticeWorld.Features.Wallet>().Add(mate, Money.Diamonds, 100);
            (mate.InstanceId, mate.IsInWorld) = (hero.InstanceId, true);
            player.World.Handle(mate, new CA508_tagCMDoFBAction { ActionInfo = (uint)Money.Diamonds });
            (mate.InstanceId, mate.IsInWorld) = (0, false);
        });
        player.Play.Wait(1).Click("popConfirmBtn").Wait(1);
        Assert.Equal((0, 1), (Dungeons.mission.IsEncourage, Dungeons.GetDungeonInspireLevel(0)));
        player.Play.Click("popConfirmBtn");
        Assert.True(player.Sees(static () => Dungeons.mission.IsEncourage == 1 && Dungeons.GetDungeonInspireLevel(0) == 2, 5));

        int left = Dungeons.mission.remainHPPer;
        Dungeons.ExitCurrentDungeon();
        Assert.True(player.Sees(static () => IsOnMap(Home), 40));
        Dungeons.SingleChallenge(MapIds.AllianceBoss, 0);
        Assert.True(player.Sees(static () => IsOnMap(MapIds.AllianceBoss), 40));
        Assert.True(player.Sees(() => Dungeons.mission is { IsEncourage: 1 } now && now.remainHPPer <= left, 20));
        Finish(player);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<AllianceBossVictoryWin>(), 10));
    });
}
