using System.Diagnostics;
using PracticeWorld;
using Vexal.UI;

namespace Bench;

/// <summary>
/// Measures what a player waits for in a real window: from the start to the login, into the world, and from map to map. The first run starts with
/// an empty data folder, the second with the files that the first has left.
/// </summary>
static class LoadingTimes
{
    static readonly ushort[] maps = [10020, 10030, 10040, 10060, 10010];

    /// <param name="pictures">Folder for one screenshot of each map, or null.</param>
    public static void Run(string? folder, string? pictures)
    {
        if (Environment.GetEnvironmentVariable("DISPLAY") is null) SDL.SDL3.SDL_SetHint("SDL_VIDEO_DRIVER", "offscreen");
        StoreRoots.Persistent = folder ?? Directory.CreateTempSubdirectory("bench").FullName;
        LogBook.WritesToConsole = Environment.GetEnvironmentVariable("BENCH_LOG") is not null;
        var running = DateTime.Now - Process.GetCurrentProcess().StartTime;
        Console.WriteLine($"{"the program itself",-22} {running.TotalSeconds:f2} s");
        // The same order of steps as in the program's start.
        var (start, own) = (Stopwatch.StartNew(), WindowOpening.ThreadMilliseconds());
        using var world = new PracticeServer(onOwnThread: true);
        world.Web.UseForClient();
        using var host = new WindowHost();
        Console.WriteLine($"{"a window and a world",-22} {start.Elapsed.TotalSeconds,5:f2} s, main thread {WindowOpening.ThreadMilliseconds() - own,4:f0} ms");
        world.RunAndWait(() => world.Accounts.GetOrCreate("Ann").Hero =
            new() { ID = 7, Name = "Lin", Job = 1, Level = 200, MapID = 10010, X = 150, Y = 134 });
        new TreeObject("Launch").Add<Launch>();
        Until(() => WindowCenter.Instance.IsOpen<LaunchWin>(), "the first picture");
        Until(() => WindowCenter.Instance.IsOpen<LaunchBackGroundWin>(), "all tables");
        Until(() => WindowCenter.Instance.IsOpen<LoginWin>(), "the login window");
        Until(() => StageLoad.Instance is { isLoading: false, currentStage: LoginStage } && LoginWin.firstOpenEnd
            && LaunchPostProcess.Instance.completed, "all of the login");
        LoginModel.Instance.AccountLogin("Ann", PracticeServer.Address, 0, world.Port);
        Until(() => UITestDriver.Find("Enter the world") is not null, "the hero");
        for (int i = 0; i < 60; i++) host.Frame();
        var button = UITestDriver.GetClickPoint("Enter the world");
        InputFeed.Press(button);
        host.Frame();
        InputFeed.Release(button);
        Until(() => Stands(10010), "the village");
        foreach (var map in maps)
        {
            for (int i = 0; i < 60; i++) host.Frame();
            MapModel.Instance.RequestMapTransport(map, 255);
            Until(() => Stands(map), MapConfig.Get(map)!.Name);
            if (pictures is null) continue;
            for (int i = 0; i < 40; i++) host.Frame();
            host.SavePicture(Path.Combine(pictures, $"{map}.png"));
        }

        static bool Stands(int map) =>
            GameNetSystem.Instance.netState == GameNetSystem.NetState.Connected && PlayerDatas.Instance.baseData.MapID == map
            && StageLoad.Instance is { isLoading: false, currentStage: DungeonStage } && !WindowCenter.Instance.IsOpen<LoadingWin>();

        static double Worked()
        {
            using var process = Process.GetCurrentProcess();
            return process.TotalProcessorTime.TotalSeconds;
        }

        void Until(Func<bool> there, string what)
        {
            var (watch, worked, frames) = (Stopwatch.StartNew(), Worked(), 1);
            double own = WindowOpening.ThreadMilliseconds();
            for (; !there(); host.Frame(), frames++)
                if (watch.Elapsed.TotalSeconds > 40) throw new TimeoutException($"{what} does not come");
            host.Frame();
            Console.WriteLine($"{what,-22} {watch.Elapsed.TotalSeconds,5:f2} s, {frames,4} frames, {Worked() - worked,5:f2} s of work for all cores, main thread {WindowOpening.ThreadMilliseconds() - own,4:f0} ms");
        }
    }
}
