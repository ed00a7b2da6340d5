using System.Diagnostics;
using Vexal.UI;

namespace Client.Tests.Starting;

public class StartTests
{
    static readonly string programFile = Path.Combine(AppContext.BaseDirectory, "../../Desktop/release/vexal.dll");

    [Theory]
    [InlineData(PlatformIdentity.Other, "BuiltInAssetCopy InitSetting SDKInited CheckAssetValid DownLoadAsset AssetBundleInit ConfigInit LaunchFadeOut")]
    [InlineData(PlatformIdentity.Android, "BuiltInAssetCopy InitSetting SDKInited GetVersionInfo AssetCopy AssetDecompress CheckAssetValid DownLoadAsset AssetBundleInit ConfigInit LaunchFadeOut")]
    [InlineData(PlatformIdentity.Ios, "BuiltInAssetCopy InitSetting SDKInited GetVersionInfo AssetCopy CheckAssetValid DownLoadAsset AssetBundleInit ConfigInit LaunchFadeOut")]
    [InlineData(PlatformIdentity.WindowsPlayer, "BuiltInAssetCopy InitSetting SDKInited AssetCopy GetVersionInfo CheckAssetValid DownLoadAsset AssetBundleInit ConfigInit LaunchFadeOut")]
    [InlineData(PlatformIdentity.WindowsEditor, "BuiltInAssetCopy InitSetting GetVersionInfo CheckAssetValid DownLoadAsset AssetBundleInit ConfigInit LaunchFadeOut")]
    public void Each_platform_has_its_order_of_start_tasks(PlatformIdentity platform, string order) =>
        Assert.Equal(order, string.Join(' ', Launch.CreateTasks(platform).Select(task => task.GetType().Name.Replace("Task", ""))));

    [Fact]
    public void The_start_leads_from_the_first_frame_to_the_login() => Fresh.Run(static () =>
    {
        var (texts, wrong) = (new List<string>(), new List<string>());
        LogBook.AddListener((line, _, kind) =>
        {
            if (line.Contains("执行时长")) texts.Add(line.Split("Task")[0]);
            if (kind is not (LogKind.Log or LogKind.Warning) && !line.Contains("commands have no record")) wrong.Add(line);
        });
        using var world = new PracticeWorld.PracticeServer(Path.Combine(StoreRoots.Persistent, "world.json"));
        world.Web.UseForClient();
        // An older build was started with downloads and has left a pack of its windows.
        SafeFiles.Write(ResourcesPath.Instance.ExternalStorePath + "builtin/prefabs", "old");
        var play = new UITestDriver();
        var launch = new TreeObject("Launch").Add<Launch>();
        var seen = new List<Launch.ProgressInfo>();
        bool End()
        {
            seen.Add(Launch.progressInfo);
            return !launch.Enabled;
        }

        Assert.True(play.WaitUntil(() => WindowCenter.Instance.IsOpen<LaunchWin>(), 2));
        Assert.True(play.WaitUntil(End));
        Assert.Equal("InitSetting SDKInited CheckAssetValid DownLoadAsset AssetBundleInit ConfigInit LaunchFadeOut", string.Join(' ', texts));
        Assert.Equal(seen.Select(one => one.totalProgress).Order(), seen.Select(one => one.totalProgress));
        Assert.True(seen[^2].totalProgress <= 0.98f);
        Assert.Equal(new(Launch.LaunchStage.Complete, 1, 1, 1), Launch.progressInfo);
        Assert.True(WindowCenter.Instance.IsOpen<LaunchBackGroundWin>());
        Assert.True(play.WaitUntil(() => LaunchPostProcess.Instance.completed));
        Assert.Equal(1, StageLoad.Instance.mapIdRecord);
        Assert.True(WindowCenter.Instance.IsOpen<LoginWin>() && !WindowCenter.Instance.IsOpen<LaunchWin>());
        Assert.Empty(wrong);
    });

    /// <summary>The program that ./play starts, with its window and its practice world, until the system closes it.</summary>
    [Fact]
    public void The_program_gets_to_the_login()
    {
        if (OperatingSystem.IsWindows()) return; // It has no such signal.
        var data = Path.Combine(StoreRoots.Persistent, "played");
        var log = "";
        // A busy machine may need more time.
        for (int seconds = 8; !log.Contains("启动耗时") && seconds < 100; seconds *= 3)
        {
            using var program = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [programFile, "--data", data])
            {
                Environment = { ["SDL_VIDEO_DRIVER"] = "offscreen", ["SDL_AUDIO_DRIVER"] = "dummy" },
            })!;
            Assert.False(program.WaitForExit(TimeSpan.FromSeconds(seconds)));
            using (var kill = Process.Start("sh", ["-c", $"kill -TERM {program.Id}"])) kill.WaitForExit();
            if (!program.WaitForExit(TimeSpan.FromSeconds(60))) program.Kill();
            log = File.ReadAllText(Path.Combine(data, "game.log"));
            Assert.DoesNotMatch(@"(?m)^\S+ (Error|Exception) ", log);
            Assert.Equal(0, program.ExitCode);
        }
        Assert.Contains("启动耗时", log);
    }

    /// <summary>On a phone all packs of the installed package are copied to the download folder, and the game runs from there.</summary>
    [Fact]
    public void A_packed_game_starts_on_a_phone() => Fresh.Run(static () =>
    {
        var packed = Path.Combine(StoreRoots.Persistent, "program", "assets");
        Packer.WriteAll(packed);
        StoreRoots.Assets = packed;
        DeviceFacts.Identity = PlatformIdentity.Android;
        var wrong = new List<string>();
        LogBook.AddListener((line, _, kind) => { if (kind is not (LogKind.Log or LogKind.Warning) && !line.Contains("commands have no record")) wrong.Add(line); });
        using var world = new PracticeWorld.PracticeServer(Path.Combine(StoreRoots.Persistent, "world.json"));
        world.Web.UseForClient();
        var play = new UITestDriver();
        new TreeObject("Launch").Add<Launch>();
        Assert.True(play.WaitUntil(() => UITestDriver.Find("m_Account") is not null && StageLoad.Instance.currentStage is LoginStage, 60),
            string.Join('\n', wrong));
        Assert.True(File.Exists(ResourcesPath.Instance.ExternalStorePath + "ui/window"));
        Assert.Empty(wrong);
    });

    [Fact]
    public void Features_start_when_tables_and_login_window_are_ready() => Fresh.Run(static () =>
    {
        var play = new UITestDriver { FrameLength = 0.04 };
        var post = LaunchPostProcess.Instance;
        post.Begin();
        Player.WaitForTables(play.Host);
        play.Run(5);
        Assert.False(post.completed);
        LoginWin.firstOpenEnd = true;
        Assert.True(play.WaitUntil(() => post.completed, 20) && post.failure is null);
        Assert.NotNull(ModelCenter.Instance.GetModel("LoginModel"));
    });

    [Fact]
    public void A_new_pause_of_the_game_time_replaces_the_last_one() => Fresh.Run(static () =>
    {
        var play = new UITestDriver { FrameLength = 0.1 };
        VexalGame.Instance.StartTimePause(1);
        play.Run(5);
        VexalGame.Instance.StartTimePause(1);
        float stopped = Clocks.Game;
        play.Run(8);
        Assert.Equal(stopped, Clocks.Game);
        play.Run(5);
        Assert.True(Clocks.Game > stopped);
    });

    [Fact]
    public void A_command_returns_its_output_or_error()
    {
        Assert.StartsWith("10.", SystemCMD.RunCmd("dotnet", "--version"));
        Assert.Contains("a;b", SystemCMD.RunCmd("dotnet", "exec", "a;b"));
    }

    [Theory]
    [InlineData("1.99.9", "1.100.3")]
    [InlineData("1.100.4", "1.100.4")]
    [InlineData("2.0", "1.100.3")]
    [InlineData("1.0.0.1", "1.0.0.1")]
    public void The_client_version_is_never_below_that_of_its_protocol(string version, string known) =>
        Assert.Equal(known, VersionConfig.VersionCompare(version, VersionConfig.VERSION_ALTERNATIVE));

    [Theory]
    [InlineData(2400, 1080, GameQuality.Low, 1600, 720)]
    [InlineData(2400, 1080, GameQuality.High, 2400, 1080)]
    [InlineData(1280, 800, GameQuality.Medium, 1280, 800)]
    [InlineData(1920, 1080, GameQuality.Low, 1280, 720)]
    public void Low_quality_draws_fewer_pixels_in_the_same_aspect_ratio(int width, int height, GameQuality quality, int drawnWidth, int drawnHeight)
    {
        DeviceFacts.Screen = (width, height);
        ResolutionUtility.originalResolution = new(width, height);
        ResolutionUtility.AdjustResolution(quality);
        Assert.Equal(new(drawnWidth, drawnHeight), ResolutionUtility.currentResolution);
    }
}
