using System.Collections;

namespace Groundwork.Tests;

public class FrameTests
{
    sealed class Diary : Component
    {
        public readonly List<string> Lines = [];
        public Action? DuringLateStep;
        public void Call() => Lines.Add("called");
        protected internal override void OnCreated() => Lines.Add("Created");
        protected internal override void OnEnabled() => Lines.Add("Enabled");
        protected internal override void OnFirstFrame() => Lines.Add("FirstFrame");
        protected internal override void OnFixedStep() => Lines.Add("Fixed");
        protected internal override void OnStep() => Lines.Add("Step");
        protected internal override void OnLateStep() { Lines.Add("Late"); DuringLateStep?.Invoke(); }
        public IEnumerator Wait(object? until, string then) { yield return until; Lines.Add(then); }
        public IEnumerator WaitEnd() { yield return Waits.EndOfFrame; Lines.Add($"end {Clocks.Frame}"); yield return null; Lines.Add($"next {Clocks.Frame}"); }
        public string TakeLines() { var all = string.Join(' ', Lines); Lines.Clear(); return all; }
    }

    // Otherwise some frames stay on the screen longer than others, and whatever moves jerks.
    [Theory]
    [InlineData(60, 60, 60)]
    [InlineData(75, 60, 75)]
    [InlineData(119.88, 60, 60)]
    [InlineData(144, 60, 72)]
    [InlineData(144, 30, 36)]
    [InlineData(0, 60, 60)]  // unknown
    public void The_frame_rate_fits_the_screen(double screenRate, int limit, double rate) =>
        Assert.InRange(WindowHost.FitScreen(limit, screenRate), rate, rate * 1.02);

    [Fact]
    public void An_object_activated_in_a_late_step_starts_in_the_next_frame() => Fresh.Run(static () =>
    {
        var template = TreeObject.CreateTemplate("T");
        template.Active = false;
        template.Add<Diary>();
        var copy = template.Copy().Get<Diary>()!;
        copy.Call();
        var waker = new TreeObject("Waker").Add<Diary>();
        waker.DuringLateStep = () => copy.Owner.Active = true;
        FrameLoop.Run(.01);
        Assert.Equal("called Created Enabled", copy.TakeLines());
        FrameLoop.Run(.01);
        Assert.Equal("FirstFrame Fixed Step Late", copy.TakeLines());
    });

    [Fact]
    public void The_game_continues_when_the_log_file_cannot_be_written()
    {
        if (!File.Exists("/dev/full")) return;
        Fresh.Run(static () =>
        {
            LogBook.WriteToFile("/dev/full");
            var diary = new TreeObject("Thing").Add<Diary>();
            diary.DuringLateStep = static () => throw new InvalidOperationException("a fault in a window");
            for (int i = 0; i < 3; i++) FrameLoop.Run(.02);
            Assert.EndsWith("Fixed Step Late Fixed Step Late", diary.TakeLines());
        });
    }

    /// <summary>The game has crashed, and the player reports it after he has started the game again.</summary>
    [Fact]
    public void The_log_of_the_last_run_is_kept() => Fresh.Run(static () =>
    {
        string path = Path.Combine(StoreRoots.Persistent, "game.log"), earlier = Path.Combine(StoreRoots.Persistent, "earlier.log");
        LogBook.Warning("Before the log file is open");
        for (int run = 1; run <= 3; run++)
        {
            LogBook.WriteToFile(path, earlier);
            LogBook.Warning($"Run {run}");
            Assert.Equal(run == 1, SafeFiles.ReadText(path).Contains("Before the log file is open"));
        }
        Assert.Contains("Run 2", SafeFiles.ReadText(earlier));
        Assert.DoesNotContain("Run 2", SafeFiles.ReadText(path));
    });

    [Fact]
    public void A_long_frame_is_cut_and_runs_all_its_fixed_steps() => Fresh.Run(static () =>
    {
        var (host, diary) = (new HeadlessHost(), new TreeObject("A").Add<Diary>());
        host.Run(1, 1);
        Assert.Equal((1f, 1 / 3f), (Clocks.Real, Clocks.Step));
        Assert.Equal("Created Enabled FirstFrame" + string.Concat(Enumerable.Repeat(" Fixed", 16)) + " Step Late", diary.TakeLines());
    });

    [Fact]
    public void Stopped_game_time_delays_seconds_but_not_frames() => Fresh.Run(static () =>
    {
        var (host, diary) = (new HeadlessHost(), new TreeObject("A").Add<Diary>());
        host.Run();
        diary.StartRoutine(diary.Wait(null, "frame"));
        diary.StartRoutine(diary.Wait(Waits.Seconds(.1f), "seconds"));
        diary.StartRoutine(diary.Wait(Waits.Seconds(0), "none"));
        var (game, real) = (Clocks.Game, Clocks.Real);
        Clocks.Scale = 0;
        diary.TakeLines();
        host.Run(3, .1);
        Assert.Equal((game, .3), (Clocks.Game, Math.Round(Clocks.Real - real, 4)));
        Assert.Equal("Step frame none Late Step Late Step Late", diary.TakeLines());
        Clocks.Scale = 1;
        host.Run(1, .11);
        Assert.Contains("seconds", diary.TakeLines());
    });

    [Fact]
    public void Waiting_for_the_end_of_a_frame_continues_in_the_same_frame() => Fresh.Run(static () =>
    {
        var diary = new TreeObject("A").Add<Diary>();
        FrameLoop.Run(.01);
        diary.StartRoutine(diary.WaitEnd());
        diary.TakeLines();
        for (int i = 0; i < 2; i++) FrameLoop.Run(.01);
        Assert.Equal("Fixed Step Late end 2 Step next 3 Late", diary.TakeLines());
    });

    [Fact]
    public void A_destroyed_object_exists_until_the_frame_ends() => Fresh.Run(static () =>
    {
        var above = new TreeObject("Above");
        var diary = new TreeObject("One", above.At).Add<Diary>();
        diary.Owner.Destroy();
        Assert.True(diary != null && diary.Owner != null && above.At.Count == 1);
        FrameLoop.Run(.01);
        Assert.True(diary == null && above.At.Count == 0);
        diary!.TakeLines();
        diary.IfAlive()?.Call();
        Assert.Empty(diary.Lines);
    });

    [Fact]
    public void Listeners_can_be_removed_while_they_are_called() => Fresh.Run(static () =>
    {
        var (told, slots) = (new List<int>(), new EventSlots());
        Action second = () => told.Add(2);
        slots.Add(() => { told.Add(1); slots.Remove(second); });
        slots.Add(second);
        slots.Add(() => told.Add(3));
        slots.Raise();
        slots.Raise();
        Assert.Equal([1, 2, 3, 1, 3], told);
        Action all = () => throw new InvalidOperationException();
        Signals.RaiseEach(all + (() => told.Add(4)));
        Assert.Equal(4, told[^1]);
    });

    sealed class Broken : Component
    {
        static void Fail(string where) => throw new InvalidOperationException("broken " + where);
        protected internal override void OnCreated() => Fail("OnCreated");
        protected internal override void OnEnabled() => Fail("OnEnabled");
        protected internal override void OnFirstFrame() => Fail("OnFirstFrame");
        protected internal override void OnFixedStep() => Fail("OnFixedStep");
        protected internal override void OnStep() => Fail("OnStep");
        protected internal override void OnLateStep() => Fail("OnLateStep");
        protected internal override void OnDisabled() => Fail("OnDisabled");
        protected internal override void OnDestroyed() => Fail("OnDestroyed");
        protected internal override void OnChildrenChanged() => Fail("OnChildrenChanged");
        protected internal override void OnAppFocus(bool focused) => Fail("OnAppFocus");
        protected internal override void OnAppPause(bool paused) => Fail("OnAppPause");
        protected internal override void OnAppQuit() => Fail("OnAppQuit");
        public IEnumerator Work() { yield return null; Fail("Work"); }
        public IEnumerator Wait() { yield return Waits.For(static () => { Fail("Wait"); return true; }); }
    }

    sealed class BrokenMesh : Picture { public override void BuildMesh(MeshBuilder mesh) => throw new InvalidOperationException("broken BuildMesh"); }
    sealed class BrokenLook : Picture { public override Material? Material { get =>
        throw new InvalidOperationException("broken Material"); set { } } }
    sealed class BrokenHit : Picture { public override bool Hit(Vector2 screen, Camera? by) => throw new InvalidOperationException("broken Hit"); }

    /// <summary>However often a component fails, it logs one line, and everything else continues.</summary>
    [Fact]
    public void A_failing_hook_logs_one_line_and_stops_nothing_else() => Fresh.Run(static () =>
    {
        var lines = new List<string>();
        LogBook.AddListener((message, _, kind) => { if (kind == LogKind.Exception) lines.Add(message[message.IndexOf("broken")..]); });
        var (play, sheet) = (new UITestDriver(), PointerTests.CreateCanvas());
        var broken = new TreeObject("Broken").Add<Broken>();
        var diary = new TreeObject("Well").Add<Diary>();
        broken.StartRoutine(broken.Work());
        broken.StartRoutine(broken.Wait());
        MainThread.Post(static () => throw new InvalidOperationException("broken post"));
        new TreeObject("Child", broken.At);
        var well = PointerTests.AddPicture(sheet, "Button", 300, 0, 100, 50);
        int clicks = 0;
        well.Add<PressButton>().Clicked.Add(() => clicks++);
        new TreeObject("Mesh", sheet.At).Add<BrokenMesh>();
        new TreeObject("Look", sheet.At).Add<BrokenLook>();
        new TreeObject("Hit", well.At).Add<BrokenHit>().Colour = Tint.White;
        play.Run(5).Click(new Vector2(967, 375));
        FrameLoop.NotifyFocus(false);
        FrameLoop.NotifyPause(true);
        FrameLoop.NotifyQuit();
        diary.TakeLines();
        broken.Owner.Destroy();
        play.Run(2);
        Assert.Equal(2, diary.Lines.Count(line => line == "Step"));
        Assert.Equal(1, clicks);
        using (var seen = play.Host.DrawInterface()) Assert.Equal(Tint.White, seen[967, 375]);
        Assert.Equal("BuildMesh Hit Material OnAppFocus OnAppPause OnAppQuit OnChildrenChanged OnCreated OnDestroyed OnDisabled OnEnabled OnFirstFrame OnFixedStep OnLateStep OnStep Wait Work post",
            string.Join(' ', lines.Where(line => !line.EndsWith("times)")).Select(line => line.Split(' ')[1]).Order(StringComparer.Ordinal)));
    });
}
