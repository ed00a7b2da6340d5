namespace Groundwork;

/// <summary>The phases of a frame, in order. Engine services run in one of them; game code uses the hooks of components.</summary>
public enum Phase { Clocks, FirstFrame, Pointer, Fixed, Step, Routines, Machines, LateStep, Layout, Draw, FrameEnd, Destruction }

/// <summary>Runs the frames. If a hook throws, that is logged and all others still run.</summary>
public static class FrameLoop
{
    static readonly StepList<EachStep> steps = new();
    static readonly StepList<EachLateStep> lateSteps = new();
    static readonly StepList<EachFixedStep> fixedSteps = new();
    static readonly List<Action>[] services = [.. Enum.GetValues<Phase>().Select(_ => new List<Action>())];
    static double unusedFixedTime;

    internal static bool IsInFrameEnd { get; private set; }

    /// <summary>Registers the engine's services, in the order in which they run within a phase.</summary>
    static FrameLoop()
    {
        AddService(Phase.Clocks, Input.BeginFrame);
        AddService(Phase.Clocks, Mixer.Update);
        AddService(Phase.Pointer, InputFeed.ProcessEvents);
        AddService(Phase.Fixed, TriggerArea.RunAll);
        AddService(Phase.Step, RunningAnimations.Run);
        AddService(Phase.Machines, AnimationComponent.RunAll);
        AddService(Phase.Layout, LayoutPass.UpdateIfOutdated);
        AddService(Phase.Draw, InterfacePainter.Prepare);
        AddService(Phase.Draw, ViewTexture.UpdateVisibleObjects);
    }

    /// <summary>Adds a service that runs once per frame in this phase, before the hooks of components.</summary>
    public static void AddService(Phase phase, Action service) => services[(int)phase].Add(service);
    public static void RemoveService(Phase phase, Action service) => services[(int)phase].Remove(service);

    /// <summary>Frames per second; 1000 for no limit.</summary>
    public static int MaxFramesPerSecond { get; set; } = 60;

    /// <summary>True if the program should end after this frame.</summary>
    public static bool Ending { get; private set; }
    public static void End() => Ending = true;

    public static void Run(double realStep)
    {
        Clocks.Begin(realStep);
        RunServices(Phase.Clocks);
        MainThread.RunPosted();
        RunServices(Phase.FirstFrame);
        TreeHooks.RunFirstFrameHooks();
        RunServices(Phase.Pointer);
        TreeHooks.RunFirstFrameHooks();
        RunFixed();
        TreeHooks.RunFirstFrameHooks();
        RunServices(Phase.Step);
        steps.CallAll();
        RunServices(Phase.Routines);
        RoutineRunner.Run(frameEnd: false);
        RunServices(Phase.Machines);
        TreeHooks.RunFirstFrameHooks();
        RunServices(Phase.LateStep);
        lateSteps.CallAll();
        RunServices(Phase.Layout);
        RunServices(Phase.Draw);
        IsInFrameEnd = true;
        RunServices(Phase.FrameEnd);
        RoutineRunner.Run(frameEnd: true);
        IsInFrameEnd = false;
        RunServices(Phase.Destruction);
        DestroyQueue.DestroyDue();
    }

    static void RunFixed()
    {
        unusedFixedTime += Clocks.Step;
        while (unusedFixedTime + 1e-6 >= Clocks.FixedStep)
        {
            unusedFixedTime -= Clocks.FixedStep;
            Clocks.EnterFixed();
            fixedSteps.CallAll();
            RunServices(Phase.Fixed);
            Clocks.LeaveFixed();
        }
    }

    static void RunServices(Phase phase)
    {
        var list = services[(int)phase];
        for (int i = 0; i < list.Count; i++)
        {
            var service = list[i];
            try { service(); }
            catch (Exception failure) { LogBook.Exception(failure, $"{phase}: {service.Method.DeclaringType?.Name}"); }
        }
    }

    internal static void AddComponent(Component component)
    {
        var overrides = TreeHooks.GetOverrides(component);
        if (overrides.Step) steps.Add(component, overrides.Order);
        if (overrides.Late) lateSteps.Add(component, overrides.Order);
        if (overrides.Fixed) fixedSteps.Add(component, overrides.Order);
    }

    internal static void RemoveComponent(Component component)
    {
        steps.Remove(component);
        lateSteps.Remove(component);
        fixedSteps.Remove(component);
    }

    /// <summary>Notifies all components that the window has gained or lost the focus, that the game was paused, or that the program ends.</summary>
    public static void NotifyFocus(bool focused) => NotifyComponents(component => component.OnAppFocus(focused), "OnAppFocus");
    public static void NotifyPause(bool paused) => NotifyComponents(component => component.OnAppPause(paused), "OnAppPause");
    public static void NotifyQuit() => NotifyComponents(component => component.OnAppQuit(), "OnAppQuit");

    static void NotifyComponents(Action<Component> call, string hook)
    {
        foreach (var component in TreeRoots.FindComponents<Component>())
            try { if (!component.IsDestroyed && component.IsCreated) call(component); }
            catch (Exception failure) { TreeHooks.Report(failure, component, hook); }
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
        RunningAnimations.Reset();
        WalkMap.Reset();
        Mixer.Reset();
        unusedFixedTime = 0;
        Ending = false;
    }
}
