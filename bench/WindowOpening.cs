using System.Runtime.InteropServices;
using PracticeWorld;
using Vexal.UI;

namespace Bench;

/// <summary>
/// Measures the longest frame of each window's first opening, with a hero in the village, because the game freezes for that long. Only the main
/// thread's processor time is counted, so that other programs on the machine don't matter.
/// </summary>
static partial class WindowOpening
{
    const int FramesBefore = 3, FramesAfter = 12, ReportedWindows = 20;
    const double Frame = 16;

    static WindowCenter Center => WindowCenter.Instance;

    /// <param name="names">The windows to measure, or none for all.</param>
    public static void Run(string[] names)
    {
        if (Environment.GetEnvironmentVariable("DISPLAY") is null) SDL.SDL3.SDL_SetHint("SDL_VIDEO_DRIVER", "offscreen");
        StoreRoots.Persistent = Directory.CreateTempSubdirectory("bench").FullName;
        LogBook.WritesToConsole = DebugEx.EnableLog = false;
        using var host = new WindowHost();
        using var world = new PracticeServer();
        VillageFrames.Enter(host, world, level: 120);
        // Drawing the world would cost more than all windows together.
        Camera.Main!.Enabled = false;
        for (int i = 0; i < 300; i++) host.Frame();
        string[] standing = [.. Center.GetAll().Where(Center.IsOpen)];
        double quiet = LongestFrame(host, 100);
        (double Milliseconds, string Name)[] times =
            [.. (names.Length > 0 ? names : All.Except(standing)).Select(name => (MeasureFirstOpening(host, name, standing), name)).Order()];
        foreach (var (milliseconds, name) in times.TakeLast(ReportedWindows).Reverse()) Console.WriteLine($"{milliseconds,7:f1} ms  {name}");
        Console.WriteLine($"{times[times.Length / 2].Milliseconds,7:f1} ms  median of {times.Length} windows; "
            + $"{times.Count(static one => one.Milliseconds > Frame)} take more than a frame; a quiet one takes {quiet:f1} ms");
    }

    /// <summary>All windows except those of the start and the login, which would change the world behind them.</summary>
    static IEnumerable<string> All => from type in typeof(Window).Assembly.GetTypes()
                                      where type.IsSubclassOf(typeof(Window)) && !type.IsAbstract
                                      where Layouts.GetFile(type.Name) is not { } file || !file.StartsWith("ui/login/")
                                          && !file.StartsWith("ui/launch/")
                                      orderby type.Name
                                      select type.Name;

    /// <summary>Opens a window for the first time, a page together with its parent window, and returns its longest frame in milliseconds.</summary>
    static double MeasureFirstOpening(WindowHost host, string name, string[] standing)
    {
        LongestFrame(host, FramesBefore);
        if (Array.Find(WindowConfig.Get().windows, one => one.orderTables.Any(tab => tab.window == name)) is { } around)
            Center.Open(around.parent, false, around.orderTables.First(tab => tab.window == name).order);
        else Center.Open(name);
        double longest = LongestFrame(host, FramesAfter);
        foreach (var other in Center.GetAll().Where(Center.IsOpen).Except(standing).ToArray()) Center.CloseImmediately(other);
        foreach (var other in standing) Center.Open(other);
        return longest;
    }

    static double LongestFrame(WindowHost host, int frames)
    {
        double longest = 0;
        for (int i = 0; i < frames; i++)
        {
            double start = ThreadMilliseconds();
            host.Frame(1 / 60.0);
            longest = Math.Max(longest, ThreadMilliseconds() - start);
        }
        return longest;
    }

    /// <summary>Processor time of this thread in milliseconds.</summary>
    internal static double ThreadMilliseconds()
    {
        const int ofThisThread = 3;
        if (!OperatingSystem.IsLinux()) return System.Diagnostics.Stopwatch.GetTimestamp() * 1000.0 / System.Diagnostics.Stopwatch.Frequency;
        clock_gettime(ofThisThread, out var time);
        return time.Seconds * 1000.0 + time.Nanoseconds / 1e6;
    }

    record struct Time(long Seconds, long Nanoseconds);

    [LibraryImport("libc")] private static partial int clock_gettime(int clock, out Time time);
}
