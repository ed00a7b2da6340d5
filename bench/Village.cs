using System.Diagnostics;
using PracticeWorld;
using Vexal.UI;

namespace Bench;

/// <summary>Measures frames of the real game in a window: the hero stands and walks in the village, fights, and looks at a full window.</summary>
static class VillageFrames
{
    const int Frames = 200;
    const ushort Map = 10010;

    public static void Run(string? picture)
    {
        if (Environment.GetEnvironmentVariable("DISPLAY") is null) SDL.SDL3.SDL_SetHint("SDL_VIDEO_DRIVER", "offscreen");
        StoreRoots.Persistent = Directory.CreateTempSubdirectory("bench").FullName;
        using var host = new WindowHost();
        using var world = new PracticeServer();
        Enter(host, world);
        Console.WriteLine($"{host.Renderer}, {ScreenSpace.Width} x {ScreenSpace.Height}");
        Measure(host, "standing");
        if (picture is not null) host.SavePicture(picture);
        InputFeed.KeyDown(Key.W);
        Measure(host, "walking");
        InputFeed.KeyUp(Key.W);
        var fight = Fight(150);
        double shapes = Measure(host, "in a fight of 150");
        foreach (var one in fight[20..])
        {
            foreach (var part in one.FindAllBelow<ModelRenderer>()) part.CastsShadow = false;
            SFXPlayUtility.Instance.Play(999999, one.At, 1);
        }
        double blots = Measure(host, "130 of them with blots");
        Console.WriteLine($"{blots / shapes:f2} of the work with a blot under all but the nearest twenty");
        if (picture is not null) host.SavePicture(picture + ".fight.png");
        foreach (var one in fight) one.DestroyNow();
        var (camera, root) = (Camera.Main!, WindowCenter.Instance.uiRoot.Owner);
        var window = Layouts.Copy("Sampler", WindowCenter.Instance.uiRoot.systemCanvas!.At)!;
        Measure(host, "with a full window");
        Console.WriteLine($"{InterfacePainter.DrawOrder.Count} drawables");
        if (picture is not null) host.SavePicture(picture + ".window.png");
        window.DestroyNow();
        root.Active = false;
        Measure(host, "without the interface");
        (root.Active, camera.Enabled) = (true, false);
        Measure(host, "without the world");
    }

    internal static void Enter(WindowHost host, PracticeServer world, ushort level = 12)
    {
        world.Web.UseForClient();
        world.RunAndWait(() => world.Accounts.GetOrCreate("Ann").Hero =
            new() { ID = 7, Name = "Lin", Job = 1, Level = level, MapID = Map, X = 150, Y = 134 });
        new TreeObject("Launch").Add<Launch>();
        Until(() => StageLoad.Instance is { isLoading: false, currentStage: LoginStage } && LoginWin.firstOpenEnd, "the login");
        LoginModel.Instance.AccountLogin("Ann", PracticeServer.Address, 0, world.Port);
        Until(() => UITestDriver.Find("Enter the world") is not null, "the hero");
        for (int i = 0; i < 60; i++) host.Frame();
        var button = UITestDriver.GetClickPoint("Enter the world");
        InputFeed.Press(button);
        host.Frame();
        InputFeed.Release(button);
        Until(() => GameNetSystem.Instance.netState == GameNetSystem.NetState.Connected
            && StageLoad.Instance is { isLoading: false, currentStage: DungeonStage }, "the village");
        for (int i = 0; i < 60; i++) host.Frame();

        void Until(Func<bool> there, string what)
        {
            var watch = Stopwatch.StartNew();
            for (; !there(); host.Frame())
                if (watch.Elapsed.TotalSeconds > 60) throw new TimeoutException($"{what} does not come");
            Console.WriteLine($"{what,-22} after {watch.Elapsed.TotalSeconds:f1} s");
        }
    }

    /// <summary>Places this many figures around the hero, each at another moment of its attack.</summary>
    static List<TreeObject> Fight(int count)
    {
        string[] kinds = ["Zs", "Fs", "wolf", "boar"];
        var (middle, all) = (PlayerDatas.Instance.hero!.Pos, new List<TreeObject>());
        for (int i = 0; i < count; i++)
        {
            var one = ModelAsset.Find(kinds[i % kinds.Length])!.CreateCopy();
            float way = i * 2.4f, far = MathF.Sqrt(i + 2) * .8f;
            (one.At.Position, one.At.Angles) = (middle + new Vector3(MathF.Sin(way) * far, 0, MathF.Cos(way) * far), new(0, i * 50, 0));
            foreach (var part in one.FindAllBelow<ModelRenderer>()) part.CastsShadow = true;
            one.Get<AnimationStateMachine>()!.Play("Attack_10", i % 10 / 10f);
            all.Add(one);
        }
        return all;
    }

    /// <returns>Milliseconds of processor time per frame, on all cores together.</returns>
    internal static double Measure(WindowHost host, string what, Action? each = null)
    {
        var (times, made) = (new double[Frames], new long[Frames]);
        for (int i = 0; i < 20; i++) host.Frame(1 / 60.0);
        using var process = Process.GetCurrentProcess();
        var worked = process.TotalProcessorTime;
        for (int i = 0; i < Frames; i++)
        {
            long start = Stopwatch.GetTimestamp(), before = GC.GetAllocatedBytesForCurrentThread();
            each?.Invoke();
            host.Frame(1 / 60.0);
            (times[i], made[i]) = (Stopwatch.GetElapsedTime(start).TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        process.Refresh();
        double work = (process.TotalProcessorTime - worked).TotalMilliseconds / Frames;
        Array.Sort(times);
        Array.Sort(made);
        Console.WriteLine($"{what,-22} {times[Frames / 2],6:f1} ms a frame, one in twenty {times[Frames * 95 / 100],6:f1} ms; {work,6:f1} ms of work for all cores, {host.WorldDrawCalls} calls for the world; "
            + $"new on the main thread: {made[Frames / 2]} bytes a frame, one in twenty {made[Frames * 95 / 100]}");
        return work;
    }
}
