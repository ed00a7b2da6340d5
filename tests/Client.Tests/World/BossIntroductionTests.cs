using Vexal.UI;

namespace Client.Tests.World;

/// <summary>The introduction of a boss, in the ice vein dungeon.</summary>
public class BossIntroductionTests
{
    internal const int IceVein = 31140, BossId = 10604, StoolFrogId = 14001;

    static BossShowModel Show => BossShowModel.Instance;
    static bool IsInterfaceVisible => WindowCenter.Instance.uiRoot.baseCanvas!.Get<Canvas>()!.Enabled;
    static bool CameraFollowsHero => CameraController.Instance!.CameraObject!.Enabled;

    static Player EnterIceVein()
    {
        var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann").Hero =
            new() { ID = 7, Name = "Ann", Job = 1, Level = 100, MapID = 10010, X = 150, Y = 134 });
        player.LogIn();
        player.Until(GameNetSystem.NetState.Connected, 20);
        Assert.True(player.Sees(() => !StageLoad.Instance.isLoading));
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Login>()
            .Travel(player.World.Accounts.GetOrCreate("Ann").Hero!, new(IceVein, 120, 40)));
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == IceVein && !StageLoad.Instance.isLoading, 30));
        player.Sees(static () => false, 1);
        return player;
    }

    [Fact]
    public void A_boss_introduction_restores_interface_and_camera() => Fresh.Run(static () =>
    {
        using var player = EnterIceVein();
        int ends = 0;
        Show.bossShowCompletedEvent += () => ends++;
        Show.OnNpcAppear(BossId);
        Assert.True(BossShowModel.BossShowing && !IsInterfaceVisible && !CameraFollowsHero);
        Assert.True(player.Sees(() => UITestDriver.Find("Old Echo") is not null, 3));
        Assert.True(player.Sees(() => UITestDriver.Find("Who goes there? ...goes there?") is not null, 1));
        Assert.Null(UITestDriver.Find("Skip"));
        player.Play.Key(Key.Enter).Run(2).Key(Key.Escape);
        var figure = Assert.Single(Show.showTargetList).m_Model!;
        Assert.True(player.Sees(() => !BossShowModel.BossShowing, 6));
        Assert.True(IsInterfaceVisible && CameraFollowsHero);
        Assert.Equal(1, ends);
        Assert.False(WindowCenter.Instance.IsOpen<ChatWin>() || WindowCenter.Instance.IsOpen<ExitGameWin>());

        // The second time the player can skip it.
        Show.OnNpcAppear(BossId);
        Assert.Same(figure, Assert.Single(Show.showTargetList).m_Model);
        Assert.True(player.Sees(() => UITestDriver.Find("Skip") is not null, 1));
        player.Sees(static () => false, 0.5);
        player.Play.Click("Skip");
        Assert.True(player.Sees(() => !BossShowModel.BossShowing, 0.5));
        Assert.True(IsInterfaceVisible && CameraFollowsHero && ends == 2);

        // No introduction interrupts a player who has a large window open.
        WindowCenter.Instance.Open<KnapSackWin>(true);
        Assert.True(player.Sees(WindowCenter.Instance.IsOpen<KnapSackWin>, 3));
        foreach (int kind in new[] { 0, 1 })
        {
            ActorShowConfig.Get(85004)!.type = kind;
            Show.StartBossShow(BossId);
            Show.OnNpcAppear(BossId);
            Assert.False(BossShowModel.BossShowing);
        }

        // The server can log the player out during an introduction. He must see the login screen.
        Show.Start(IceVein, BossId);
        Assert.False(IsInterfaceVisible);
        Player.Net.LoginOut();
        Assert.True(IsInterfaceVisible);
    });

    [Fact]
    public void A_scene_of_a_quest_plays_once_and_can_be_skipped() => Fresh.Run(static () =>
    {
        const int windsWord = 1078, farewell = 3, smallBoat = 13121, nineteenWalls = 1042, nightIsOver = 3;
        using var player = HeroControlTests.Begin(186, 216, 120, static hero =>
        {
            hero.MapID = 10050;
            PracticeWorld.Features.Quests.GetQuests(hero).Running[nineteenWalls] = new() { Step = nightIsOver };
        });
        var quests = player.World.Get<PracticeWorld.Features.Quests>();
        var hero = player.World.Accounts.GetOrCreate("Ann").Hero!;
        player.World.RunAndWait(() =>
        {
            PracticeWorld.Features.Quests.GetQuests(hero).Running[windsWord] = new() { Step = farewell };
            quests.CountTarget(hero, "gather", smallBoat);
        });
        Assert.True(player.Sees(() => BossShowModel.BossShowing && UITestDriver.Find("Skip") is not null, 5));
        player.Sees(static () => false, 0.5);
        player.Play.Click("Skip");
        Assert.True(player.Sees(() => !BossShowModel.BossShowing, 0.5));
        Assert.True(IsInterfaceVisible && CameraFollowsHero);

        // With a new level, the server sends all quests again. One of them had come to its scene before the login.
        player.World.RunAndWait(() => quests.OnLevelUp(hero));
        Assert.False(player.Sees(static () => BossShowModel.BossShowing, 2));
    });

    [Fact]
    public void In_the_open_country_an_introduction_comes_when_the_player_has_sent_the_hero_to_the_boss() => Fresh.Run(static () =>
    {
        using var player = HeroControlTests.Begin(115, 160, 120, static hero => hero.MapID = MapIds.LanternMarsh);
        var hero = PlayerDatas.Instance.hero!;
        // The hero only passes the boss.
        MapTransferUtility.Instance.MoveToLocalMapPosition(new(hero.Pos.X + 20, hero.Pos.Z));
        Show.StartBossShow(StoolFrogId);
        Assert.False(player.Sees(static () => BossShowModel.BossShowing, 2));
        MapTransferUtility.Instance.MoveToNPC(StoolFrogId, 0, false);
        Assert.True(player.Sees(static () => BossShowModel.BossShowing, 2));

        // The connection breaks before the server learns that the player has seen it.
        PracticeWorld.NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => !BossShowModel.BossShowing));
        player.Until(GameNetSystem.NetState.Connected, 20);
        player.Play.Wait(1);
        hero = PlayerDatas.Instance.hero!;
        var boss = (GActorNpcFight)GAMgr.Instance.GetCloserNPC(hero.Pos, StoolFrogId)!;
        hero.Pos = boss.Pos + new Vector3(3, 0, 3);
        hero.Attack(boss);
        Assert.False(player.Sees(static () => BossShowModel.BossShowing, 12));
    });

    [Fact]
    public void Seen_introductions_are_saved_beside_the_guides() => Fresh.Run(static () =>
    {
        Show.UpdateState([1, 2, 3, 4, 5, 6, 1u << 15]);
        Assert.True(Show.GetState(201));
        Assert.False(Show.GetState(202) || Show.GetState(15));
        Show.SetState(202, true);
        Show.SetState(201, false);
        Assert.True(Show.GetState(202) && !Show.GetState(201));
    });
}

/// <summary>A boss of the ice vein appears. The camera shows him alone, with his name and his words.</summary>
abstract class BossIntroductionShow : WindowShow
{
    public override (int Map, int Line) GetPlace(string window) => (BossIntroductionTests.IceVein, 0);
    public override void Open(string window) => BossShowModel.Instance.OnNpcAppear(BossIntroductionTests.BossId);
    public override void Ready() => Player.Sees(static () => UITestDriver.Find("Who goes there? ...goes there?") is not null, 3);
    public override void End() => BossShowModel.Instance.StopBossShow();
}

sealed class BossShowWinShow : BossIntroductionShow;
sealed class BossShowDialogueWinShow : BossIntroductionShow;
