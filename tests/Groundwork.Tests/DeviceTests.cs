namespace Groundwork.Tests;

public class DeviceTests
{
    [Theory]
    [InlineData(1920, 1050, 1, 1334, 750)]
    [InlineData(3840, 2130, 2, 2668, 1500)]
    [InlineData(1366, 738, 1, 1241, 698)]
    public void A_new_window_follows_the_desktops_scale_and_fits_the_screen(int freeWidth, int freeHeight, float scale, int width, int height) =>
        Assert.Equal((width, height), WindowHost.FitDesktop(1334, 750, scale, freeWidth, freeHeight));

    [Fact]
    public void The_platform_answers_in_a_later_frame() => Fresh.Run(static () =>
    {
        var heard = new List<string>();
        DesktopPlatform.Listener = heard.Add;
        DesktopPlatform.Send("""{"code":9,"appID":"a"}""");
        DesktopPlatform.Send("""{"code":101}""");
        DesktopPlatform.Send("""{"code":7,"content":"copied"}""");
        DesktopPlatform.Send("no json");
        Assert.Empty(heard);
        FrameLoop.Run(0.1);
        Assert.Equal([3, 4, 1, 2, 103], heard.Select(text => (int)RecordReading.Parse(text)["code"]!));
        Assert.Equal(DeviceFacts.Id, (string?)RecordReading.Parse(heard[1])["unique_id"]);
        Assert.Equal("copied", Clipboard.Text);
    });

    [Fact]
    public void The_package_is_copied_before_the_platform_reports_it() => Fresh.Run(static () =>
    {
        StoreRoots.Streaming = Path.Combine(StoreRoots.Persistent, "streaming");
        SafeFiles.Write(Path.Combine(StoreRoots.Streaming, "android", "config", "Map.txt"), "rows");
        var copy = Path.Combine(StoreRoots.Persistent, "config", "Map.txt");
        bool? whole = null;
        DesktopPlatform.Listener = _ => whole = File.Exists(copy) && File.ReadAllText(copy) == "rows";
        DesktopPlatform.Send("""{"code":12,"fileName":"../../escaped"}""");
        DesktopPlatform.Send("""{"code":0}""");
        for (int i = 0; i < 20_000 && whole is null; i++, Thread.Sleep(2)) FrameLoop.Run(0.01);
        Assert.True(whole);
    });

    [Fact]
    public void A_crash_report_names_the_failure_without_private_texts() => Fresh.Run(static () =>
    {
        var file = Path.Combine(StoreRoots.Persistent, "crash.txt");
        CrashReport.UseFile(file);
        Assert.Null(CrashReport.Last);
        try { _ = int.Parse("Ann's password"); }
        catch (FormatException failure) { CrashReport.Write(file, new InvalidOperationException("/people/ann", failure)); }
        CrashReport.UseFile(file);
        Assert.Contains("FormatException", CrashReport.Last);
        Assert.Contains(nameof(A_crash_report_names_the_failure_without_private_texts), CrashReport.Last);
        Assert.DoesNotContain("Ann's", CrashReport.Last);
        Assert.DoesNotContain("/", CrashReport.Last);
    });

    [Theory]
    [InlineData("https://example.org/a?b=$(x) y", "https://example.org/a?b=$(x)%20y")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("--help", null)]
    public void Only_web_pages_are_opened(string address, string? shown)
    {
        string? seen = null;
        var usual = Browser.Show;
        Browser.Show = at => seen = at;
        try { Assert.Equal(shown is not null, Browser.Open(address)); }
        finally { Browser.Show = usual; }
        Assert.Equal(shown, seen);
    }
}
