using PracticeWorld.Features;
using Vexal.UI;
using Step = VersionUtility.Step;

namespace Client.Tests.Starting;

public class UpdateTests
{
    /// <summary>
    /// The answers of the version service on each kind of device: the resulting step of the start, and whether files are downloaded.
    /// </summary>
    [Fact]
    public void The_version_answer_decides_the_next_step() => Fresh.Run(static () =>
    {
        Clock.Init();
        const string Files = "\"resource_url\":{\"0\":\"http://files\"}";
        (string Answer, PlatformIdentity Machine, InstalledAsset Brings, Step Step, bool Fetches)[] cases =
        [
            ($"{{{Files}}}", PlatformIdentity.WindowsPlayer, InstalledAsset.HalfAsset, Step.Completed, true),
            ($"{{{Files}}}", PlatformIdentity.WindowsPlayer, InstalledAsset.IngoreDownLoad, Step.Completed, false),
            ($"{{{Files},\"downAsset\":0,\"VersionCount\":3}}", PlatformIdentity.Android, InstalledAsset.HalfAsset, Step.Completed, false),
            ($"{{{Files},\"VersionCount\":3}}", PlatformIdentity.WindowsPlayer, InstalledAsset.HalfAsset, Step.Completed, true),
            ("{\"resource_url\":{\"1\":\"http://files\"}}", PlatformIdentity.WindowsPlayer, InstalledAsset.HalfAsset, Step.None, false),
            ("{}", PlatformIdentity.WindowsPlayer, InstalledAsset.IngoreDownLoad, Step.Completed, false),
            ("<html>Log in to this network</html>", PlatformIdentity.WindowsPlayer, InstalledAsset.HalfAsset, Step.None, false),
            ("[]", PlatformIdentity.WindowsPlayer, InstalledAsset.HalfAsset, Step.None, false),
        ];
        var version = VersionUtility.Instance;
        foreach (var one in cases)
        {
            version.versionInfo = null;
            version.step = Step.None;
            (DeviceFacts.Identity, VersionConfig.Get().assetAccess) = (one.Machine, one.Brings);
            version.OnVersionCheckResult(true, one.Answer);
            Assert.Equal((one.Answer, one.Step, one.Fetches), (one.Answer, version.step, version.NeedDownAsset()));
        }
    });

    [Fact]
    public void The_second_version_service_replaces_an_unreachable_one() => Fresh.Run(static () =>
    {
        using var player = new Newcomer();
        Clock.Init();
        OutsideServices.Get().versions = "http://127.0.0.1:1";
        VersionUtility.Instance.RequestVersionCheck();
        Assert.True(player.Play.WaitUntil(() => VersionUtility.Instance.completed));
        Assert.Equal(player.World.Web.Home + "/files", VersionUtility.Instance.versionInfo!.GetResourcesURL(0));
    });

    [Fact]
    public void Texts_are_trusted_if_signed_or_received_over_https() => Fresh.Run(static () =>
    {
        var (mine, other) = (PatchSignature.CreateKeys(), PatchSignature.CreateKeys());
        OutsideServices.Get().publicKey = mine.Public;
        var own = PatchSignature.Sign("list", mine.Private);
        Assert.Equal("list", TrustedText.Verify("Signed", own, false));
        foreach (var text in (string[])[own + "!", PatchSignature.Sign("list", other.Private), "list"])
            Assert.Null(TrustedText.Verify("Anybody's", text, false));
        foreach (var text in (string[])[PatchSignature.Sign("list", other.Private), "list"])
            Assert.Equal("list", TrustedText.Verify("Safe on its way", text, true));
    });

    [Fact]
    public void Signed_patches_run_and_bad_ones_do_not_stop_the_start() => Fresh.Run(static () =>
    {
        using var player = new Newcomer();
        byte[] Patch(string script, bool signed = true) => System.Text.Encoding.UTF8.GetBytes(signed ? player.World.Web.Files.Sign(script) : script);
        (string, byte[])[] patches =
        [
            ("patch/1.txt", Patch("patch('VersionUtility', 'SkipVersion', {}, function() end)", signed: false)),
            ("patch/2.txt", Patch("this is no script")),
            ("patch/3.txt", Patch("patch('VersionUtility', 'GetApkSize', {}, function() return 7 end)")),
        ];
        DeviceFacts.Identity = PlatformIdentity.WindowsPlayer;
        player.Serve(patches);
        ScriptsLoader.LoadPatch();
        AssetVersionUtility.UpdateAssetVersions(SafeFiles.ReadText(Path.Combine(player.ServedFolder, "AssetsVersion.txt")));
        foreach (var (key, content) in patches) SafeFiles.Write(Newcomer.Store + key, content);
        ScriptsLoader.LoadPatch();
        Assert.Equal(7, VersionUtility.Instance.GetApkSize());
        VersionUtility.Instance.SkipVersion();
        Assert.True(VersionUtility.Instance.completed);
    });

    [Fact]
    public void A_phone_downloads_and_installs_a_new_client() => Fresh.Run(static () =>
    {
        using var player = new Newcomer();
        ConfigInitiator.SyncInit();
        Clock.Init();
        DeviceFacts.Identity = PlatformIdentity.Android;
        var package = Newcomer.Content(300 << 10, 1);
        player.Serve(("game.apk", package));
        player.World.Get<Downloads>().NewerVersionNotes = "The marsh is open.";
        ApkUpdateUrlConfig.Parse($"\t0\t{player.World.Web.Home}/packages").OnConfigParseCompleted();
        string? installed = null;
        DesktopPlatform.SetHandler(10, message => installed = (string?)message["path"]);

        VersionUtility.Instance.RequestVersionCheck();
        Assert.True(player.Play.WaitUntil(() => UITestDriver.Find("You need the new version to play (0.3 MB).") is not null),
            player.AllErrors);
        Assert.NotNull(UITestDriver.Find("The marsh is open."));
        player.Play.Run(10).Click("Download");
        Assert.True(player.Play.WaitUntil(() => VersionUtility.Instance.completed));
        Assert.Equal(package, File.ReadAllBytes(installed!));
        Assert.True(player.Play.WaitUntil(() => !WindowCenter.Instance.IsOpen<VersionUpdateWin>()));

        // Over plain HTTP a package could be replaced by anyone on the way.
        VersionUtility.Instance.apkDownUrls["halvo"].url = "http://packages.example/game.apk";
        VersionUtility.Instance.StartDownLoad();
        Assert.Equal(Step.DownLoadFailed, VersionUtility.Instance.step);
    });

    [Fact]
    public void Clients_of_a_publisher_use_its_version_service() => Fresh.Run(static () =>
    {
        ConfigInitiator.SyncInit();
        Clock.Init();
        DeviceFacts.Identity = PlatformIdentity.Android;
        (VersionConfig.Get().appId, VersionConfig.Get().assetAccess) = ("his", InstalledAsset.HalfAsset);
        OutsideServices.Get().publisherApps = ["his"];
        var version = VersionUtility.Instance;
        // While an app store reviews the client, the service gives no answer, and the start must not wait for one.
        version.RequestPelroVersionCheck();
        Assert.True(version.completed);
        version.OnVersionCheckResult(true, """{"VersionCount":1,"resource_url":{"0":"http://files"},"versions":[{"file_size":2048}]}""");
        Assert.Equal((Step.Completed, false), (version.step, version.NeedDownAsset()));
        version.OnPelroVersionCheckResult(true, """{"code":"1"}""");
        Assert.Equal(Step.None, version.step);
        version.OnPelroVersionCheckResult(true, """{"code":0,"url":"https://packages.example/new.apk?id=7","content":"More herons"}""");
        Assert.Equal((Step.DownLoadPrepared, "https://packages.example/new.apk?id=7", 2048),
            (version.step, version.GetApkRemoteUrl(), version.GetApkSize()));
        Assert.Equal($"{StoreRoots.Persistent}/vexal/game.apk", version.GetApkLocalUrl());
        Assert.Equal("What's new:\r\nMore herons", version.GetUpdateContent());
    });

    [Fact]
    public void A_damaged_archive_is_kept() => Fresh.Run(static () =>
    {
        var store = Path.Combine(StoreRoots.Persistent, "store");
        void CreateArchive(string folder, string text)
        {
            var from = Path.Combine(StoreRoots.Persistent, "from", folder);
            SafeFiles.Write(Path.Combine(from, "deep/a.txt"), text);
            Directory.CreateDirectory(Path.Combine(store, folder));
            SevenZipUtility.Compress(from, Path.Combine(store, folder, "all.7z"));
        }
        CreateArchive("good", "here");
        CreateArchive("bad", "gone");
        var damaged = Path.Combine(store, "bad/all.7z");
        File.WriteAllBytes(damaged, File.ReadAllBytes(damaged)[..^20]);
        DecompressProgress Unpack()
        {
            var progress = AssetDeCompressTask.DecompressAync(store);
            Assert.True(SpinWait.SpinUntil(() => progress.done, 20_000));
            return progress;
        }
        Assert.Equal((1f, false), (Unpack() is var first ? first.progress : 0, first.hasSucceeded));
        Assert.Equal("here", File.ReadAllText(Path.Combine(store, "good/deep/a.txt")));
        File.Delete(damaged);
        Assert.True(Unpack().hasSucceeded);
        AssetDeCompressTask.Delete7zFiles(store);
        Assert.Empty(Directory.EnumerateFiles(store, "*.7z", SearchOption.AllDirectories));
        Assert.True(Unpack() is { progress: 1, hasSucceeded: true });
    });
}
