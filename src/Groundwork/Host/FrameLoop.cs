namespace Groundwork;

/// <summary>The parts of a frame, in their order. Layer services join one; game code uses component hooks.</summary>
public enum Phase { Clocks, FirstFrame, Pointer, Fixed, Step, Routines, Machines, LateStep, Layout, Draw, FrameEnd, Destruction }

/// <summary>One frame of the game after another. Every hook is guarded: a failing one is logged, the rest goes on.</summary>
public static class FrameLoop
{
    static readonly StepList<EachStep> steps = new();
    static readonly StepList<EachLateStep> late = new();
    static readonly StepList<EachFixedStep> fixedSteps = new();
    static readonly List<Action>[] services = [.. Enum.GetValues<Phase>().Select(_ => new List<Action>())];
    static double owed;

    internal static bool InFrameEnd { get; private set; }

    /// <summary>The layer's own services, in the order in which they work within a phase.</summary>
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

    /// <summary>A service of the layer that works once in this part of every frame, before the components' own hooks.</summary>
    public static void Join(Phase phase, Action service) => services[(int)phase].Add(service);
    public static void Leave(Phase phase, Action service) => services[(int)phase].Remove(service);

    /// <summary>Frames a second that the game asks for; 1000 = as many as possible.</summary>
    public static int TargetRate { get; set; } = 60;

    /// <summary>The player or the game wants the program to end; its host does so after this frame.</summary>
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
        Doomed.Carry();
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

    /// <summary>Tells every component that the program's window came or went, or that the program ends.</summary>
    public static void TellFocus(bool focused) => TellAll(part => part.OnAppFocus(focused), "OnAppFocus");
    public static void TellPause(bool paused) => TellAll(part => part.OnAppPause(paused), "OnAppPause");
    public static void TellQuit() => TellAll(part => part.OnAppQuit(), "OnAppQuit");

    static void TellAll(Action<Component> tell, string hook)
    {
        foreach (var part in TreeRoots.Components<Component>())
            try { if (!part.Gone && part.Created) tell(part); }
            catch (Exception failure) { TreeHooks.Report(failure, part, hook); }
    }

    /// <summary>Destroys every object and forgets all that waits: the state before the first frame.</summary>
    public static void Reset()
    {
        TreeRoots.Reset();
        TreeHooks.Reset();
        Doomed.Reset();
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
