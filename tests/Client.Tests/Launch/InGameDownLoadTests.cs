using Vexal.UI;
using Dominant = InGameDownLoad.Dominant;
using State = InGameDownLoad.State;

namespace Client.Tests.Starting;

public class InGameDownLoadTests
{
    static InGameDownLoad Rest => InGameDownLoad.Instance;

    /// <summary>The hero is in the world, and the device lacks these files of 1 MB each.</summary>
    static void LeaveOut(Player player, params string[] keys)
    {
        player.World.Web.Introduce();
        var list = Newcomer.Serve(player.World, [.. keys.Select((key, number) => (key, Newcomer.Content(1 << 20, number)))]);
        (VersionConfig.Get().assetAccess, VersionConfig.Get().partAssetPackage) = (InstalledAsset.NullAsset, true);
        VersionUtility.Instance.RequestVersionCheck();
        Assert.True(player.Play.WaitUntil(() => VersionUtility.Instance.completed));
        Rest.ParseRewardConfig();
        AssetVersionUtility.UpdateAssetVersions(list);
        AssetVersionUtility.BeginCheckAssets();
        Assert.True(player.Play.WaitUntil(() => AssetVersionUtility.checkAssetCompleted));
        AssetVersionUtility.BeginDownLoadTask(false);
        Rest.inGameDownLoadAllow = true;
    }

    [Fact]
    public void ThePlayerDecidesWhenTheNetworkCosts() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld();
        var play = player.Play;
        // First the hero's own map is loaded, because its files may be among those removed below.
        Assert.True(player.Sees(() => StageLoad.Instance is { isLoading: false, currentStage: DungeonStage }));
        PriorBundleConfig.Parse("1\twood\t1\t5\t3001").OnConfigParseCompleted();
        LeaveOut(player, "maps/wood", "maps/wood.manifest", "maps/town", "audio/wood");
        var badge = Layouts.Copy("InGameDownLoadProgress", WindowCenter.Instance.uiRoot.baseCanvas!.At)!;
        Assert.False(badge.Active);

        // The download starts automatically on a free network, and never on mobile data.
        DeviceFacts.Reach = Reachability.Mobile;
        Rest.TryDownLoad(Dominant.None);
        Assert.Equal(State.None, Rest.state);
        DeviceFacts.Reach = Reachability.Local;
        // Downloads take real time. The delay makes sure that not all files arrive before the game looks at them.
        player.World.Faults.Delay = 1;
        Rest.TryDownLoad(Dominant.None);
        Assert.Equal(State.DownLoad, Rest.state);
        Assert.True(play.WaitUntil(() => DownloadMgr.Instance.DownloadedBytes > 100_000, 120));
        player.World.Faults.Delay = 5;
        DeviceFacts.Reach = Reachability.Mobile;
        // If a quest has advanced meanwhile, the player may already be asked.
        Assert.True(play.WaitUntil(() => Rest.state is State.Pause or State.Prepared, 4), $"{Rest.state}, {DownloadMgr.Instance.DownloadedBytes} bytes are here");
        Assert.Equal((0f, 1f), (Rest.GetMapAssetDownLoadProgress(3001), Rest.GetMapAssetDownLoadProgress(1)));

        // The player is asked about the remaining files only when no guide is shown.
        NewBieCenter.Instance.CompleteAllGuides();
        bool woodIsHere = false;
        Rest.RegisterMapAssetDownLoadOk(3001, () => woodIsHere = true);
        Rest.TryDownLoad(Dominant.Whole);
        play.Run(60);
        Assert.NotNull(Stepper.Find($"{Rest.showTotalSize / 1048576.0:f1} MB can be downloaded while you play. Start now?"));
        Assert.InRange(Rest.showTotalSize, 1 << 20, (4 << 20) - 100_000);
        Rest.TryDownLoad(Dominant.Half);
        Assert.Equal(State.Prepared, Rest.state);
        play.Click("Download").Run(30);
        Assert.Equal((State.DownLoad, false), (Rest.state, WindowCenter.Instance.IsOpen<InGameDownLoadWin>()));
        play.Click("m_ViewDownLoad").Run(90);
        play.Click("Pause").Run(5);
        Assert.Equal(State.Pause, Rest.state);
        DeviceFacts.Reach = Reachability.Local;
        play.Wait(4);
        Assert.Equal(State.Pause, Rest.state);
        player.World.Faults.Delay = 0;
        play.Click("Download");

        // The reward for agreeing is given once.
        Assert.True(play.WaitUntil(() => Rest.state == State.Award, 60));
        Assert.True(woodIsHere);
        Assert.Equal(RedPointState.Simple, RedpointCenter.Instance.GetRedpointState(116));
        play.Wait(2).Click("m_ViewDownLoad").Run(60);
        play.Click("Claim");
        Assert.True(player.Sees(() => Rest is { hasReward: true, isDone: true }));
        Assert.Equal((RedPointState.None, false), (RedpointCenter.Instance.GetRedpointState(116), badge.Active));
    });

    [Fact]
    public void WhoWasNeverAskedGetsHisRewardWhenHeComes() => Fresh.Run(static () =>
    {
        using var player = new Player();
        LeaveOut(player, "maps/wood");
        Rest.TryDownLoad(Dominant.None);
        Assert.True(player.Play.WaitUntil(() => Rest.isDone));
        VersionConfig.Get().assetAccess = InstalledAsset.IngoreDownLoad;
        player.EnterWorld();
        Assert.True(player.Sees(() => Rest.hasReward));
        Assert.Equal((State.Completed, Dominant.None), (Rest.state, Rest.dominantState));
    });
}
