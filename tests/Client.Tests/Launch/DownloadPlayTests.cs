using PracticeWorld;
using Vexal.UI;

namespace Client.Tests.Starting;

/// <summary>A program that brings little more than itself, and a server that has the rest.</summary>
sealed class Newcomer : IDisposable
{
    public readonly PracticeServer World = new(Path.Combine(StoreRoots.Persistent, "world.json"));
    public readonly Stepper Play = new();
    public readonly string Served = Path.Combine(StoreRoots.Persistent, "served");
    public readonly List<string> Complaints = [];

    public static string Store => ResourcesPath.Instance.ExternalStorePath;

    public Newcomer(bool partly = true)
    {
        LogBook.Listen((line, _, kind) => { if (kind is not (LogKind.Log or LogKind.Warning)) Complaints.Add(line); });
        DeviceFacts.Identity = PlatformIdentity.WindowsPlayer;
        DeviceFacts.Reach = Reachability.Local;
        StoreRoots.Streaming = Path.Combine(StoreRoots.Persistent, "program", "streaming");
        Directory.CreateDirectory(StoreRoots.Streaming);
        Directory.CreateSymbolicLink(Path.Combine(StoreRoots.Streaming, "android"), StoreRoots.Assets);
        (VersionConfig.Get().assetAccess, VersionConfig.Get().partAssetPackage) = (InstalledAsset.NullAsset, partly);
        World.Web.Files.Folder = Served;
        World.Web.Introduce();
    }

    public string[] Listed => [.. SafeFiles.ListLines(SafeFiles.ReadText(Path.Combine(Served, "AssetsVersion.txt"))).Select(line => line.Split('\t')[0])];

    public void Dispose() => World.Dispose();
}

public class DownloadPlayTests
{
    [Fact]
    public void TheWholeRoadWithACutAndADamagedFile() => Fresh.Run(static () =>
    {
        using var player = new Newcomer();
        var play = player.Play;
        Packer.WriteAll(player.Served);
        const string Damaged = "ui/window";
        var whole = File.ReadAllBytes(Path.Combine(player.Served, Damaged));
        File.WriteAllBytes(Path.Combine(player.Served, Damaged), new byte[whole.Length]);
        player.World.Faults.CutFilesAfter(60_000);

        var launch = new TreeObject("Launch").Add<Launch>();
        Assert.True(play.Until(() => player.Complaints.Exists(line => line.Contains(Damaged) && line.Contains("not what the list names")), 60), string.Join('\n', player.Complaints));
        Assert.False(File.Exists(Newcomer.Store + Damaged));
        File.WriteAllBytes(Path.Combine(player.Served, Damaged), whole);
        Assert.True(play.Until(() => !launch.Enabled, 60), string.Join('\n', player.Complaints));
        Console.WriteLine(string.Join('\n', player.Complaints));
        Assert.Equal(whole, File.ReadAllBytes(Newcomer.Store + Damaged));
        Assert.False(AssetVersionUtility.unPriorAssetDownLoadDone);
        Assert.Equal(InGameDownLoad.State.None, InGameDownLoad.Instance.state);
    });
}
