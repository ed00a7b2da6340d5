using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;

namespace Client.Tests.Dungeons;

public class HazyRegionPlayTests
{
    const int Village = 10010, GardenEventId = 8;

    static HazyRegionModel Region => HazyRegionModel.Instance;
    static bool IsOpen<T>() where T : Window => WindowCenter.Instance.IsOpen<T>();
    static bool IsInVillage => PlayerDatas.Instance.baseData.MapID == Village && !StageLoad.Instance.isLoading && !AdventureStage.IsInAdventureStage;

    // The player opens the region from the list of activities, listens to a guest, and lets his hero gather three herbs. Then the event is
    // completed for today.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_player_completes_events_of_the_hazy_region(bool autoExplore) => Fresh.Run(() =>
    {
        const int guest = 2;
        using var player = Player.AtHome(80);
        var hero = player.World.Accounts.GetOrCreate("Ann").Hero!;
        DailyQuestModel.Instance.usableActivePoint = Region.openActviePoint;
        Assert.Equal(RedPointState.Simple, Region.redpoint.state);
        // The window shows the same luck that the server checks.
        Assert.Equal(ReikiRoots.GetTotalPoints(hero), HazyRegionModel.GetHeroValue(HazyRegionConfig.Luck));
        foreach (var (deed, times) in ((HeroActivity, int)[])[(HeroActivity.AnsweredLetter, 10), (HeroActivity.RanErrand, 10),
            (HeroActivity.KilledMonster, 50), (HeroActivity.KilledBossHomeBoss, 1)])
            player.World.RunAndWait(() => player.World.ReportActivity(hero, deed, times));
        Assert.True(player.Sees(static () => Region.redpoint.state == RedPointState.Simple, 5));
        DailyQuestModel.Instance.GotoDailyQuest(DailyQuestType.HazyRegion);
        Assert.True(player.Sees(static () => UITestDriver.CanClick("m_Open"), 10));
        // The window that sells another visit was open at midnight. Today's visit is still left, so it sells none.
        player.World.RunAndWait(() => player.World.Get<Wallet>().Add(hero, Money.Diamonds, 100));
        WindowCenter.Instance.Open<HazyRegionBuyTimesWin>();
        player.Play.Wait(0.5).Click("m_Buy").Wait(0.5);
        Assert.Equal(1, DailyQuests.GetMaxCount(hero, HazyRegion.DailyActivityId));
        WindowCenter.Instance.Close<HazyRegionBuyTimesWin>();
        player.Play.Wait(0.5).Click("m_Open");
        Assert.True(player.Sees(static () => Region is { playing: true, point: 100 } && Region.GetAllIncidents().Count == 5, 5));

        player.World.RunAndWait(() => { HazyRegion.StartIncidents(hero, guest, GardenEventId); player.World.Get<HazyRegion>().OnLogin(hero); });
        Assert.True(player.Sees(static () => Region.GetAllIncidents() is [guest, GardenEventId], 5));
        player.Play.Wait(0.5).Click("m_Go");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<HazyRegionDialogueWin>(), 20));
        player.Play.Wait(0.5).Click("m_Skip");
        Assert.True(player.Sees(static () => GAMgr.Instance.GetAll().OfType<GA_NpcClientCollect>().Any(), 10));
        // After a disconnect one press leads the hero back, and he goes on gathering.
        PracticeWorld.NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected, 20));
        Assert.True(player.Sees(static () => Player.Net.netState == GameNetSystem.NetState.Connected && !StageLoad.Instance.isLoading, 60));
        player.Play.Wait(1.5).Key(Key.F);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<DungeonAdventureVictoryWin>(), 15));

        // Outside again, the window shows the remaining events, unless the hero goes on by himself. With Auto off he doesn't.
        (Region.auto, HeroControl.Instance.IsAutoOn) = (autoExplore, !autoExplore);
        Assert.True(player.Sees(static () => IsInVillage && IsOpen<HazyRegionFrameWin>() && UITestDriver.CanClick("m_Go"), 30));
        Assert.Equal(90, Region.point);
        Region.auto = HeroControl.Instance.IsAutoOn = true;
        player.Play.Wait(0.5).Click("m_Go");
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == MapIds.HazyHerbField1Client, 20));
        Assert.True(player.Sees(static () => IsInVillage && !Region.playing, 90));
        Assert.Equal(RedPointState.None, Region.redpoint.state);

        // Without activity tokens the player couldn't use a second entry, so the window sells none.
        uint diamonds = PlayerDatas.Instance.baseData.diamond;
        WindowCenter.Instance.Open<HazyRegionBuyTimesWin>();
        player.Play.Wait(0.5).Click("m_Buy").Wait(0.5);
        Assert.Equal(diamonds, PlayerDatas.Instance.baseData.diamond);
    });

    // In a meadow that all players share, the hero has gathered one plant when the game is closed. That completes the event, so he gets its
    // experience and can't gather the plants again.
    [Fact]
    public void A_shared_meadow_is_completed_if_the_game_is_closed_after_one_plant() => Fresh.Run(static () =>
    {
        const int common = 10, plant = 15271;
        using var player = Player.AtHome(100);
        var hero = player.World.Accounts.GetOrCreate("Ann").Hero!;
        uint GetExp()
        {
            var record = new H0102_tagCDBPlayer();
            player.World.Get<Experience>().FillRecord(hero, record);
            return record.TotalExp;
        }
        player.World.RunAndWait(() => { HazyRegion.StartIncidents(hero, common); player.World.Get<HazyRegion>().OnLogin(hero); });
        Assert.True(player.Sees(static () => Region.GetAllIncidents() is [common], 5));
        Region.SendGotoIncident(common);
        Assert.True(player.Sees(static () =>
            PlayerDatas.Instance.baseData.MapID == MapIds.HazyHerbField1 && !StageLoad.Instance.isLoading, 60));
        player.Play.Wait(2);
        player.World.RunAndWait(() => player.World.ReportActivity(hero, HeroActivity.Gathered, targetId: plant));
        var (available, before) = (HazyRegion.IsAvailable(hero, common), GetExp());
        player.World.Dispose();
        Assert.Equal((true, false, Village), (available, HazyRegion.IsAvailable(hero, common), (int)hero.MapID));
        Assert.True(GetExp() > before);
    });

    /// <summary>The hero follows his quests and then visits somebody in the mist, who begins to talk.</summary>
    static void VisitGuest(Player player, int guest)
    {
        var hero = player.World.Accounts.GetOrCreate("Ann").Hero!;
        player.World.RunAndWait(() => { HazyRegion.StartIncidents(hero, guest); player.World.Get<HazyRegion>().OnLogin(hero); });
        HeroControl.Instance.ResumeQuests();
        Region.StartAdventure(guest);
        Assert.True(player.Sees(IsOpen<HazyRegionDialogueWin>, 20));
    }

    // The region closes at midnight, but not during a conversation. Escape only interrupts the conversation.
    [Fact]
    public void A_conversation_can_be_finished_after_midnight() => Fresh.Run(static () =>
    {
        const int guest = 1;
        using var player = Player.AtHome(80);
        VisitGuest(player, guest);
        player.Play.Host.Clock.Start += TimeSpan.FromDays(1);
        player.Play.Wait(3).Key(Key.Escape).Wait(1);
        Assert.False(IsOpen<HazyRegionDialogueWin>());
        Region.StartAdventureDialogue();
        Assert.True(player.Sees(IsOpen<HazyRegionDialogueWin>, 5));
        for (int lines = 0; IsOpen<HazyRegionDialogueWin>() && lines < 20; lines++) player.Play.Wait(0.5).Click("m_Next");
        Assert.True(player.Sees(static () => GAMgr.Instance.GetAll().OfType<GA_NpcClientCollect>().Any(), 10), "what the guest leaves behind");
        player.Play.Wait(1.5).Key(Key.F);
        Assert.True(player.Sees(static () => DungeonModel.Instance.dungeonResult.isPass == 1, 15), "the end");
        Assert.True(player.Sees(static () => Region.TryGetAdventure(guest, out var story) && story.gear == 2, 5), "the next part of his story");
        player.Play.Wait(4).Click("m_Exit");
        Assert.True(player.Sees(static () => IsInVillage && !HeroControl.Instance.AreQuestsPaused, 30), "the hero goes on with his quest");
    });

    // The player presses the place of a friend in the chat. No quest leads the hero away from there.
    [Fact]
    public void A_player_can_go_from_a_conversation_to_a_friend_on_another_map() => Fresh.Run(static () =>
    {
        const int guest = 1;
        using var player = Player.AtHome(80);
        VisitGuest(player, guest);
        player.Play.Wait(3).Key(Key.Escape).Wait(1);
        HrefAnalysis.ExcuteHrefEvent($"<a>to Ben|findplayer=1 mapid={MapIds.RedTerraces} x=230 y=198</a>", 0, true);
        Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == MapIds.RedTerraces && !StageLoad.Instance.isLoading, 30));
        player.Play.Wait(2);
        Assert.True(HeroControl.Instance.AreQuestsPaused);
    });

    // With the option switched on, the hero opens the region as soon as he has enough points, and sends no request that would be refused.
    [Fact]
    public void The_region_opens_automatically_when_points_suffice() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(80);
        var hero = player.World.Accounts.GetOrCreate("Ann").Hero!;
        WindowCenter.Instance.Open<HazyRegionAutoSetWin>();
        player.Play.Wait(0.5).Click("m_Auto").Wait(0.5);
        WindowCenter.Instance.Close<HazyRegionAutoSetWin>();
        Assert.True(Region.auto);
        int refusals = 0;
        SysNotifyMgr.Instance.OnSystemNotifyEvent += key => { if (key.StartsWith("OpenHazyRegionError_", StringComparison.Ordinal)) refusals++; };
        player.Play.Wait(6);
        Assert.Equal((0, false), (refusals, Region.playing));
        HeroControl.Instance.IsAutoOn = false;
        foreach (var (activity, times) in ((HeroActivity, int)[])[(HeroActivity.AnsweredLetter, 10), (HeroActivity.RanErrand, 10),
            (HeroActivity.KilledMonster, 50), (HeroActivity.KilledBossHomeBoss, 1)])
            player.World.RunAndWait(() => player.World.ReportActivity(hero, activity, times));
        Assert.False(player.Sees(static () => Region.playing, 10));
        HeroControl.Instance.IsAutoOn = true;
        Assert.True(player.Sees(static () => Region.playing, 10));
    });
}
