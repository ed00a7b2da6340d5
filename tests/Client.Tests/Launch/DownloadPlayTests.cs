using System.Net;
using System.Net.Sockets;
using PracticeWorld;
using Vexal.UI;

namespace Client.Tests.Starting;

public class DownloadPlayTests
{
    /// <summary>The whole download: version, file list, files needed before the login, the login, and the remaining files.</summary>
    [Fact]
    public void All_files_arrive_despite_disconnects_and_a_damaged_file() => Fresh.Run(static () =>
    {
        const string Damaged = "ui/window";
        using var player = new Newcomer();
        FreshInstall.Begin(player.World);
        var right = File.ReadAllBytes(Path.Combine(player.ServedFolder, Damaged));
        File.WriteAllBytes(Path.Combine(player.ServedFolder, Damaged), new byte[right.Length]);
        player.World.Faults.CutFilesAfter(200_000);

        var launch = new TreeObject("Launch").Add<Launch>();
        Assert.True(player.Play.WaitUntil(() => player.HasError("/ui/window, downloading again"), 60), player.AllErrors);
        Assert.False(File.Exists(Newcomer.Store + Damaged));
        Assert.True(launch.Enabled);
        File.WriteAllBytes(Path.Combine(player.ServedFolder, Damaged), right);
        Assert.True(player.Play.WaitUntil(() => !launch.Enabled, 60), player.AllErrors);
        Assert.False(player.World.Faults.WillCutFiles);
        Assert.False(AssetVersionUtility.unPriorAssetDownLoadDone);

        Assert.True(player.Play.WaitUntil(() => InGameDownLoad.Instance.isDone, 60), player.AllErrors);
        Assert.True(player.Play.WaitUntil(() => StageLoad.Instance is { isLoading: false, currentStage: LoginStage }));
        Assert.DoesNotContain(player.Errors, line => line.Contains("there is no such pack") || line.Contains("加载不到资源"));
        Assert.True(AssetVersionUtility.unPriorAssetDownLoadDone && LocalSave.GetBool("HasDownLoadFullAsset"));
        var listed = AssetVersionUtility.UpdateAssetVersions(SafeFiles.ReadText(Path.Combine(player.ServedFolder, "AssetsVersion.txt"))).Values;
        Assert.Empty(listed.Where(one => !one.CheckLocalFileValid(completeFile: true)).Select(one => one.relativePath));
        Assert.Empty(Directory.EnumerateFiles(Newcomer.Store, "*.temp", SearchOption.AllDirectories));
    });

    /// <summary>A single byte on the disk is wrong. Neither the length of the pack nor its manifest shows it.</summary>
    [Fact]
    public void A_damaged_pack_is_downloaded_again_at_the_next_start() => Fresh.Run(static () =>
    {
        using var player = new Newcomer();
        FreshInstall.Begin(player.World);
        VersionUtility.Instance.RequestVersionCheck();
        Assert.True(player.Play.WaitUntil(() => VersionUtility.Instance.completed));
        const string Built = "builtin/musics", Fetched = "audio/ui", Interface = "ui/window";
        foreach (var key in (string[])[Built, Fetched, Interface])
        {
            var right = File.ReadAllBytes(Path.Combine(player.ServedFolder, key));
            right[right.Length / 2] ^= 1;
            SafeFiles.Write(Newcomer.Store + key, right);
            File.Copy(Path.Combine(player.ServedFolder, key + ".manifest"), Newcomer.Store + key + ".manifest");
        }
        // There is no file list yet, so the music of the installed package is used.
        Assert.NotNull(BuiltInLoader.LoadMusic("Music_Login"));
        var list = AssetVersionUtility.UpdateAssetVersions(SafeFiles.ReadText(Path.Combine(player.ServedFolder, "AssetsVersion.txt")));
        AssetVersionUtility.BeginCheckAssets();
        Assert.True(player.Play.WaitUntil(() => AssetVersionUtility.checkAssetCompleted));
        // Without the interface the game couldn't be played until the next start.
        Assert.Equal((true, false), (list[Fetched].localValid, list[Interface].localValid));
        Assert.Null(PackStore.Open(Newcomer.Store + Fetched));
        Assert.DoesNotContain(list.Values, one => one.relativePath is Built or Fetched && one.CheckLocalFileValid(false));
    });

    [Fact]
    public void An_interrupted_download_is_continued() => Fresh.Run(static () =>
    {
        using var player = new Newcomer();
        var content = Newcomer.Content(6_000_000, 1);
        player.Serve(("maps/wood", content));
        var place = Path.Combine(StoreRoots.Persistent, "wood");
        var files = DownloadMgr.Instance;
        player.World.Faults.CutFilesAfter(2_000_000);
        files.AddTask(new($"{player.World.Web.Home}/files/en/maps/wood", place,
            "mine") { md5 = SafeFiles.Md5(Path.Combine(player.ServedFolder, "maps/wood")) });
        var reports = new List<string>();
        bool Report(bool finished, DownloadTask task) { reports.Add($"{task.obj}: {task.state}, {finished}"); return true; }
        files.Begin(Report);
        Assert.True(player.Play.WaitUntil(() => reports.Count == 1));
        Assert.Equal("mine: Failed, False", reports[0]);
        long kept = new FileInfo(place + ".temp").Length;
        Assert.InRange(kept, 1, player.World.Web.Files.SentBytes);

        // The player stops and restarts the download twice at once. There must still be only one writer.
        player.World.Faults.Delay = 0.05;
        Assert.True(player.Play.WaitUntil(() => new FileInfo(place + ".temp").Length > kept));
        for (int i = 0; i < 2; i++)
        {
            files.Stop();
            files.Begin(Report);
        }
        Assert.False(files.IsFinished);
        player.World.Faults.Delay = 0;
        Assert.True(player.Play.WaitUntil(() => files.IsFinished, 60), player.AllErrors);
        Assert.Equal(content, File.ReadAllBytes(place));
        Assert.Equal("mine: Succeed, True", reports[^1]);
        Assert.Equal(2, reports.Count);
    });

    /// <summary>Partial files that an earlier run left, and how many bytes the download then needs.</summary>
    [Fact]
    public void Only_a_matching_partial_file_is_continued() => Fresh.Run(static () =>
    {
        using var player = new Newcomer();
        var content = Newcomer.Content(5000, 1);
        player.Serve(("a", content));
        (string What, byte[] Left, bool Old, int Costs)[] cases =
        [
            ("the beginning", content[..2000], false, 3000),
            ("all of it", content, false, 0),
            ("the beginning, from before the file was changed", content[..2000], true, 5000),
            ("more than the file has", Newcomer.Content(9000, 2), false, 5000),
            ("the beginning of another file", Newcomer.Content(2000, 2), false, 3000 + 5000),
        ];
        foreach (var (what, left, old, costs) in cases)
        {
            var place = Path.Combine(StoreRoots.Persistent, what);
            File.WriteAllBytes(place + ".temp", left);
            if (old) File.SetLastWriteTime(place + ".temp", new(2020, 1, 1));
            long before = player.World.Web.Files.SentBytes;
            DownloadMgr.Instance.Prepare();
            DownloadMgr.Instance.AddTask(
                new($"{player.World.Web.Home}/files/en/a", place) { md5 = SafeFiles.Md5(Path.Combine(player.ServedFolder, "a")) });
            DownloadMgr.Instance.Begin(null);
            Assert.True(player.Play.WaitUntil(() => DownloadMgr.Instance.IsFinished), what);
            Assert.Equal(content, File.ReadAllBytes(place));
            Assert.Equal((what, costs), (what, player.World.Web.Files.SentBytes - before));
        }
    });

    [Fact]
    public void A_download_continues_on_a_server_that_only_sends_whole_files() => Fresh.Run(static () =>
    {
        using var player = new Newcomer();
        var content = Newcomer.Content(300_000, 1);
        using var server = new HttpListener();
        var home = $"http://127.0.0.1:{FreePort()}/";
        server.Prefixes.Add(home);
        server.Start();
        _ = Task.Run(() =>
        {
            while (server.IsListening)
                try
                {
                    var call = server.GetContext();
                    call.Response.ContentLength64 = content.Length;
                    call.Response.AddHeader("Last-Modified", "Tue, 02 Jan 2024 03:04:05 GMT");
                    if (call.Request.HttpMethod != "HEAD") call.Response.OutputStream.Write(content);
                    call.Response.Close();
                }
                catch (Exception) { /* the client has closed the connection, or the test is over */ }
        });
        var place = Path.Combine(StoreRoots.Persistent, "wood");
        File.WriteAllBytes(place + ".temp", content[..100_000]);
        DownloadMgr.Instance.Prepare();
        DownloadMgr.Instance.AddTask(new(home + "wood", place) { md5 = SafeFiles.Md5(content) });
        DownloadMgr.Instance.Begin(null);
        Assert.True(player.Play.WaitUntil(() => DownloadMgr.Instance.IsFinished, 40), player.AllErrors);
        Assert.Equal(content, File.ReadAllBytes(place));

        static int FreePort()
        {
            using var probe = new TcpListener(IPAddress.Loopback, 0);
            probe.Start();
            return ((IPEndPoint)probe.LocalEndpoint).Port;
        }
    });

    [Fact]
    public void An_unsigned_file_list_is_not_used() => Fresh.Run(static () =>
    {
        using var player = new Newcomer();
        Clock.Init();
        player.Serve(("patch/evil.txt", [1, 2, 3]));
        VersionConfig.Get().assetAccess = InstalledAsset.NullAsset;
        var text = OutsideServices.Get().publicKey;
        OutsideServices.Get().publicKey = PatchSignature.CreateKeys().Public;
        VersionUtility.Instance.RequestVersionCheck();
        Assert.True(player.Play.WaitUntil(() => VersionUtility.Instance.completed));
        AssetVersionUtility.GetAssetVersionFile();
        Assert.True(player.Play.WaitUntil(() => player.HasError("neither signed for this game nor came over https")));
        player.Play.Wait(0.5);
        Assert.True(!AssetVersionUtility.checkAssetCompleted && AssetVersionUtility.GetAssetVersion("patch/evil.txt") is null
            && ScriptsLoader.patchAssets is null);
        // The client asks for the list again each second, until it gets one with a valid signature.
        OutsideServices.Get().publicKey = text.ReplaceLineEndings(" ");
        Assert.True(player.Play.WaitUntil(() => AssetVersionUtility.checkAssetCompleted));
        Assert.NotNull(AssetVersionUtility.GetAssetVersion("patch/evil.txt"));
    });

    [Fact]
    public void A_server_that_keeps_sending_wrong_files_is_reported() => Fresh.Run(static () =>
    {
        using var player = new Newcomer();
        var files = ServeAndList(player, ("config/Good.txt", Newcomer.Content(700_000, 1)), ("config/Bad.txt", Newcomer.Content(700_000, 2)));
        File.WriteAllBytes(Path.Combine(player.ServedFolder, "config/Bad.txt"), Newcomer.Content(700_000, 3));
        bool done = false;
        DeviceFacts.Reach = Reachability.Mobile;
        DownLoadAndDiscompressTask.Instance.Prepare(files, () => done = true);
        player.Play.Run(30);
        Assert.NotNull(UITestDriver.Find("2 files (1.3 MB) need to be downloaded."));
        player.Play.Click("Download");
        Assert.True(player.Play.WaitUntil(() => UITestDriver.Find("The download failed. Try again?") is not null, 120), player.AllErrors);
        Assert.Equal((true, false), (File.Exists(Newcomer.Store + "config/Good.txt"), File.Exists(Newcomer.Store + "config/Bad.txt")));

        File.WriteAllBytes(Path.Combine(player.ServedFolder, "config/Bad.txt"), Newcomer.Content(700_000, 2));
        long before = player.World.Web.Files.SentBytes;
        player.Play.Click("Download");
        Assert.True(player.Play.WaitUntil(() => done, 60));
        Assert.Equal(700_000, player.World.Web.Files.SentBytes - before);
        player.Play.Run(30);
        Assert.False(WindowCenter.Instance.IsOpen<DownLoadWin>());
    });

    /// <summary>Files that the server has and this client doesn't.</summary>
    static List<AssetVersion> ServeAndList(Newcomer player, params (string Key, byte[] Content)[] files)
    {
        ConfigInitiator.SyncInit();
        player.Serve(files);
        VersionConfig.Get().assetAccess = InstalledAsset.NullAsset;
        VersionUtility.Instance.RequestVersionCheck();
        Assert.True(player.Play.WaitUntil(() => VersionUtility.Instance.completed));
        return [.. AssetVersionUtility.UpdateAssetVersions(SafeFiles.ReadText(Path.Combine(player.ServedFolder, "AssetsVersion.txt"))).Values];
    }

    // A download as small as this one normally has no window.
    [Fact]
    public void A_download_tells_the_player_that_the_disk_is_full_and_waits_for_room() => Fresh.Run(static () =>
    {
        using var player = new Newcomer();
        var files = ServeAndList(player, ("config/Small.txt", Newcomer.Content(1000, 1)), ("config/Large.txt", Newcomer.Content(700_000, 2)));
        long free = 5000;
        DeviceFacts.GetFreeSpace = _ => free;
        bool done = false;
        DownLoadAndDiscompressTask.Instance.Prepare(files, () => done = true);
        Assert.True(player.Play.WaitUntil(static () => UITestDriver.Find("The disk is full. Make room for 1 MB") is not null), player.AllErrors);
        Assert.Equal((true, false), (File.Exists(Newcomer.Store + "config/Small.txt"), File.Exists(Newcomer.Store + "config/Large.txt.temp")));
        free = 700_000;
        Assert.True(player.Play.WaitUntil(() => done, 5), player.AllErrors);
    });

    [Fact]
    public void One_group_of_downloads_pauses_while_the_other_runs() => Fresh.Run(static () =>
    {
        using var player = new Newcomer();
        string[] keys = ["a", "b", "c"];
        player.Serve([.. keys.Select((key, number) => (key, Newcomer.Content(1 << 20, number)))]);
        player.World.Faults.Delay = 0.1;
        var (first, second) = (DownloadMgrExpired.Instance.Prepare("first"), DownloadMgrExpired.Instance.Prepare("second"));
        string Place(string key) => Path.Combine(StoreRoots.Persistent, key);
        foreach (var key in keys) (key == "c" ? second : first).AddTask($"{player.World.Web.Home}/files/en/{key}", Place(key));
        var ends = new List<string>();
        first.Begin(ok => ends.Add("first"));
        second.Begin(ok => ends.Add("second"));
        Assert.True(player.Play.WaitUntil(() => File.Exists(Place("c.temp"))));
        second.Pause();
        player.World.Faults.Delay = 0;
        Assert.True(player.Play.WaitUntil(() => first.IsFinished, 60));
        player.Play.Wait(6);
        Assert.Equal(["first"], ends);
        Assert.False(File.Exists(Place("c")));
        DownloadMgrExpired.Instance.Begin("second");
        Assert.True(player.Play.WaitUntil(() => second.IsFinished, 60));
        Assert.Equal(["first", "second"], ends);
        foreach (var key in keys) Assert.Equal(File.ReadAllBytes(Path.Combine(player.ServedFolder, key)), File.ReadAllBytes(Place(key)));
    });
}
