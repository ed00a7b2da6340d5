using Vexal.UI;
using Dominant = InGameDownLoad.Dominant;
using State = InGameDownLoad.State;

namespace Client.Tests.Starting;

public class InGameDownLoadTests
{
    static InGameDownLoad Downloads => InGameDownLoad.Instance;

    /// <summary>The hero is in the world, and the device lacks these files of 1 MB each.</summary>
    static void RemoveFiles(Player player, params string[] keys)
    {
        player.World.Web.UseForClient();
        var list = Newcomer.Serve(player.World, [.. keys.Select((key, number) => (key, Newcomer.Content(1 << 20, number)))]);
        (VersionConfig.Get().assetAccess, VersionConfig.Get().partAssetPackage) = (InstalledAsset.NullAsset, true);
        VersionUtility.Instance.RequestVersionCheck();
        Assert.True(player.Play.WaitUntil(() => VersionUtility.Instance.completed));
        Downloads.ParseRewardConfig();
        AssetVersionUtility.UpdateAssetVersions(list);
        AssetVersionUtility.BeginCheckAssets();
        Assert.True(player.Play.WaitUntil(() => AssetVersionUtility.checkAssetCompleted));
        AssetVersionUtility.BeginDownLoadTask(false);
        Downloads.inGameDownLoadAllow = true;
    }

    [Fact]
    public void Downloads_on_mobile_data_need_the_players_consent() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld();
        var play = player.Play;
        // First the hero's own map is loaded, because its files may be among those removed below.
        Assert.True(player.Sees(() => StageLoad.Instance is { isLoading: false, currentStage: DungeonStage }));
        // A dialogue would stay open over the badge of the download.
        HeroControl.Instance.PauseQuests();
        PriorBundleConfig.Parse("1\twood\t1\t5\t3001").OnConfigParseCompleted();
        RemoveFiles(player, "maps/wood", "maps/wood.manifest", "maps/town", "audio/wood");
        var badge = Layouts.Copy("InGameDownLoadProgress", WindowCenter.Instance.uiRoot.baseCanvas!.At)!;
        Assert.False(badge.Active);

        // The download starts automatically on a free network, and never on mobile data.
        DeviceFacts.Reach = Reachability.Mobile;
        Downloads.TryDownLoad(Dominant.None);
        Assert.Equal(State.None, Downloads.state);
        DeviceFacts.Reach = Reachability.Local;
        // Downloads take real time. The delay makes sure that not all files arrive before the game looks at them.
        player.World.Faults.Delay = 1;
        Downloads.TryDownLoad(Dominant.None);
        Assert.Equal(State.DownLoad, Downloads.state);
        Assert.True(play.WaitUntil(() => DownloadMgr.Instance.DownloadedBytes > 100_000, 120));
        player.World.Faults.Delay = 5;
        DeviceFacts.Reach = Reachability.Mobile;
        // If a quest has advanced meanwhile, the player may already be asked.
        Assert.True(play.WaitUntil(() => Downloads.state is State.Pause or State.Prepared, 4),
            $"{Downloads.state}, {DownloadMgr.Instance.DownloadedBytes} bytes are here");
        Assert.Equal((0f, 1f), (Downloads.GetMapAssetDownLoadProgress(3001), Downloads.GetMapAssetDownLoadProgress(1)));

        // The player is asked about the remaining files only when no guide is shown.
        NewBieCenter.Instance.CompleteAllGuides();
        bool woodIsHere = false;
        Downloads.RegisterMapAssetDownLoadOk(3001, () => woodIsHere = true);
        Downloads.TryDownLoad(Dominant.Whole);
        play.Run(60);
        Assert.NotNull(UITestDriver.Find($"{Downloads.showTotalSize / 1048576.0:f1} MB can be downloaded while you play. Start now?"));
        Assert.InRange(Downloads.showTotalSize, 1 << 20, (4 << 20) - 100_000);
        Downloads.TryDownLoad(Dominant.Half);
        Assert.Equal(State.Prepared, Downloads.state);
        play.Click("Download").Run(30);
        Assert.Equal((State.DownLoad, false), (Downloads.state, WindowCenter.Instance.IsOpen<InGameDownLoadWin>()));
        play.Click("m_ViewDownLoad").Run(90);
        play.Click("Pause").Run(5);
        Assert.Equal(State.Pause, Downloads.state);
        DeviceFacts.Reach = Reachability.Local;
        play.Wait(4);
        Assert.Equal(State.Pause, Downloads.state);
        player.World.Faults.Delay = 0;
        // A hint says why nothing arrives.
        DeviceFacts.GetFreeSpace = static _ => 0;
        play.Click("Download");
        Assert.True(player.Sees(static () => UITestDriver.Find("The disk is full.") is not null, 10));
        DeviceFacts.GetFreeSpace = static _ => long.MaxValue;

        // The reward for agreeing is given once.
        Assert.True(play.WaitUntil(() => Downloads.state == State.Award, 60));
        Assert.True(woodIsHere);
        Assert.Equal(RedPointState.Simple, RedpointCenter.Instance.GetRedpointState(116));
        play.Wait(2).Click("m_ViewDownLoad").Run(60);
        play.Click("Claim");
        Assert.True(player.Sees(() => Downloads is { hasReward: true, isDone: true }));
        Assert.True(player.Sees(static () => PackModel.Instance.GetItemCountByID(PackType.Item, 2107, true) == 2), "no charms");
        Assert.Equal((RedPointState.None, false), (RedpointCenter.Instance.GetRedpointState(116), badge.Active));
    });

    /// <summary>Without them the hero stood on the bare ground below the scene.</summary>
    [Fact]
    public void The_scene_of_a_guest_opens_only_when_its_files_are_here() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        RemoveFiles(player, "maps/map140_qy");
        HazyRegionModel.Instance.StartAdventure(1);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<InGameDownLoadWin>(), 3));
        Assert.False(AdventureStage.IsInAdventureStage);
    });

    static void PressMissingMap(Player player)
    {
        PriorBundleConfig.Parse($"1\twood\t1\t5\t{MapIds.BambooPass}").OnConfigParseCompleted();
        RemoveFiles(player, "maps/wood");
        WindowCenter.Instance.Open<WorldMapWin>();
        Assert.True(player.Sees(static () => UITestDriver.CanClick("Pass")));
        player.Play.Wait(1).Click("Pass");
    }

    /// <summary>The player wanted to go to a map whose files were missing, and has logged out before they were there.</summary>
    /// <param name="isMapOpen">True if the world map was still open at the logout.</param>
    [Theory, InlineData(false), InlineData(true)]
    public void Nobody_is_asked_about_the_trip_of_a_hero_who_has_left(bool isMapOpen) => Fresh.Run(() =>
    {
        using var player = Player.AtHome();
        PressMissingMap(player);
        if (!isMapOpen) WindowCenter.Instance.CloseImmediately(nameof(WorldMapWin));
        Player.Net.LoginOut();
        Assert.True(player.Sees(static () => StageLoad.Instance is { isLoading: false, currentStage: LoginStage }));
        Downloads.StartDownLoad();
        Assert.True(player.Play.WaitUntil(static () => Downloads.GetMapAssetDownLoadProgress(MapIds.BambooPass) == 1, 60));
        player.Play.Run(3);
        Assert.False(WindowCenter.Instance.IsOpen<PopConfirmWin>());
    });

    /// <summary>The files of the map to which the player wanted to go arrive while he is asked something else in the same dialog.</summary>
    [Fact]
    public void The_question_about_a_downloaded_map_waits_for_an_open_one() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome();
        PressMissingMap(player);
        WindowCenter.Instance.CloseImmediately(nameof(WorldMapWin));
        bool? answer = null;
        ConfirmCancel.ShowPopConfirm("", "Another question", isYes => answer = isYes);
        player.Play.Wait(0.5);
        Downloads.StartDownLoad();
        Assert.True(player.Play.WaitUntil(static () => Downloads.GetMapAssetDownLoadProgress(MapIds.BambooPass) == 1, 60));
        player.Play.Wait(0.5).Click("popConfirmBtn").Wait(1);
        Assert.True(answer);
        Assert.NotNull(UITestDriver.Find(Language.Get("LoadMap1", MapConfig.Get(MapIds.BambooPass)!.Name)));
    });

    [Fact]
    public void A_player_who_was_never_asked_gets_the_reward_at_login() => Fresh.Run(static () =>
    {
        using var player = new Player();
        RemoveFiles(player, "maps/wood");
        Downloads.TryDownLoad(Dominant.None);
        Assert.True(player.Play.WaitUntil(() => Downloads.isDone));
        VersionConfig.Get().assetAccess = InstalledAsset.IngoreDownLoad;
        player.EnterWorld();
        Assert.True(player.Sees(() => Downloads.hasReward));
        Assert.Equal((State.Completed, Dominant.None), (Downloads.state, Downloads.dominantState));
    });
}
