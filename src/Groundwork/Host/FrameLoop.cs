namespace Groundwork;

/// <summary>The phases of a frame, in order. Engine services run in one of them; game code uses the hooks of components.</summary>
public enum Phase { Clocks, FirstFrame, Pointer, Fixed, Step, Routines, Machines, LateStep, Layout, Draw, FrameEnd, Destruction }

/// <summary>Runs the frames. If a hook throws, that is logged and all others still run.</summary>
public static class FrameLoop
{
    static readonly StepList<EachStep> steps = new();
    static readonly StepList<EachLateStep> late = new();
    static readonly StepList<EachFixedStep> fixedSteps = new();
    static readonly List<Action>[] services = [.. Enum.GetValues<Phase>().Select(_ => new List<Action>())];
    static double owed;

    internal static bool InFrameEnd { get; private set; }

    /// <summary>Registers the engine's services, in the order in which they run within a phase.</summary>
    static FrameLoop()
    {
        Join(Phase.Clocks, Input.Forget);
        Join(Phase.Clocks, Mixer.Run);
        Join(Phase.Pointer, InputFeed.Carry);
        Join(Phase.Fixed, TouchVolume.RunAll);
        Join(Phase.Step, Flows.Run);
        Join(Phase.Machines, Mover.RunAll);
        Join(Phase.Layout, LayoutPass.Run);
        Join(Phase.Draw, SheetPainter.Prepare);
        Join(Phase.Draw, ViewTexture.TellAll);
    }

    /// <summary>Adds a service that runs once per frame in this phase, before the hooks of components.</summary>
    public static void Join(Phase phase, Action service) => services[(int)phase].Add(service);
    public static void Leave(Phase phase, Action service) => services[(int)phase].Remove(service);

    /// <summary>Frames per second; 1000 for no limit.</summary>
    public static int TargetRate { get; set; } = 60;

    /// <summary>True if the program should end after this frame.</summary>
    public static bool Ending { get; private set; }
    public static void End() => Ending = true;

    public static void Run(double realStep)
    {
        Clocks.Begin(realStep);
        Serve(Phase.Clocks);
        MainThread.RunPosted();
        Serve(Phase.FirstFrame);
        TreeHooks.Welcome();
        Serve(Phase.Pointer);
        TreeHooks.Welcome();
        RunFixed();
        TreeHooks.Welcome();
        Serve(Phase.Step);
        steps.Walk();
        Serve(Phase.Routines);
        RoutineRunner.Run(frameEnd: false);
        Serve(Phase.Machines);
        TreeHooks.Welcome();
        Serve(Phase.LateStep);
        late.Walk();
        Serve(Phase.Layout);
        Serve(Phase.Draw);
        InFrameEnd = true;
        Serve(Phase.FrameEnd);
        RoutineRunner.Run(frameEnd: true);
        InFrameEnd = false;
        Serve(Phase.Destruction);
        DestroyQueue.Carry();
    }

    static void RunFixed()
    {
        owed += Clocks.Step;
        while (owed + 1e-6 >= Clocks.FixedStep)
        {
            owed -= Clocks.FixedStep;
            Clocks.EnterFixed();
            fixedSteps.Walk();
            Serve(Phase.Fixed);
            Clocks.LeaveFixed();
        }
    }

    static void Serve(Phase phase)
    {
        var list = services[(int)phase];
        for (int i = 0; i < list.Count; i++)
        {
            var service = list[i];
            try { service(); }
            catch (Exception failure) { LogBook.Exception(failure, $"{phase}: {service.Method.DeclaringType?.Name}"); }
        }
    }

    internal static void Enter(Component part)
    {
        var told = TreeHooks.Of(part);
        if (told.Step) steps.Add(part, told.Order);
        if (told.Late) late.Add(part, told.Order);
        if (told.Fixed) fixedSteps.Add(part, told.Order);
    }

    internal static void Leave(Component part)
    {
        steps.Remove(part);
        late.Remove(part);
        fixedSteps.Remove(part);
    }

    /// <summary>Notifies all components that the window has gained or lost the focus, that the game was paused, or that the program ends.</summary>
    public static void TellFocus(bool focused) => TellAll(part => part.OnAppFocus(focused), "OnAppFocus");
    public static void TellPause(bool paused) => TellAll(part => part.OnAppPause(paused), "OnAppPause");
    public static void TellQuit() => TellAll(part => part.OnAppQuit(), "OnAppQuit");

    static void TellAll(Action<Component> tell, string hook)
    {
        foreach (var part in TreeRoots.Components<Component>())
            try { if (!part.Gone && part.Created) tell(part); }
            catch (Exception failure) { TreeHooks.Report(failure, part, hook); }
    }

    /// <summary>Destroys all objects and resets all services to their initial state.</summary>
    public static void Reset()
    {
        TreeRoots.Reset();
        TreeHooks.Reset();
        DestroyQueue.Reset();
        RoutineRunner.Reset();
        MainThread.Reset();
        Clocks.Reset();
        InputFeed.Reset();
        LayoutPass.Reset();
        Flows.Reset();
        WalkMap.Reset();
        Mixer.Reset();
        owed = 0;
        Ending = false;
    }
}
