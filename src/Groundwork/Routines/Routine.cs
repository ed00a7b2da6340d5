using System.Collections;
using System.Reflection;

namespace Groundwork;

/// <summary>A coroutine of a component.</summary>
public sealed class Routine
{
    readonly IEnumerator steps;
    object? waitTarget;
    double waitStartTime;
    long waitStartFrame;
    bool startedAtFrameEnd;
    List<Routine>? waitingRoutines;

    internal Routine(Component host, IEnumerator steps, string name) => (Host, this.steps, Name) = (host, steps, name);

    internal Component Host { get; }
    internal string Name { get; }
    public bool Done { get; private set; }

    internal bool IsDue(bool frameEnd) => !Done && waitTarget switch
    {
        null => !frameEnd && Clocks.Frame > waitStartFrame,
        Waits.FrameEnd => frameEnd && (Clocks.Frame > waitStartFrame || !startedAtFrameEnd),
        Wait wait => !frameEnd && Clocks.Frame > waitStartFrame && IsWaitOver(wait),
        _ => false,
    };

    bool IsWaitOver(Wait wait)
    {
        try { return wait.IsOver(waitStartTime); }
        catch (Exception failure) { Report(failure); Finish(); return false; }
    }

    void Report(Exception failure) => LogBook.Exception(failure, $"Routine {Name} of {Host.GetType().Name}");

    internal void Advance()
    {
        while (!Done)
        {
            bool more;
            try { more = steps.MoveNext(); }
            catch (Exception failure) { Report(failure); more = false; }
            if (Done) return;
            if (!more) { Finish(); return; }
            waitTarget = steps.Current;
            waitStartTime = Clocks.ExactGame;
            waitStartFrame = Clocks.Frame;
            startedAtFrameEnd = FrameLoop.IsInFrameEnd;
            if (waitTarget is IEnumerator inner) waitTarget = RoutineRunner.Start(Host, inner, null);
            if (waitTarget is not Routine other) { if (waitTarget is not Wait) waitTarget = null; return; }
            if (!other.Done) { (other.waitingRoutines ??= []).Add(this); return; }
        }
    }

    /// <summary>Ends this routine and continues those that wait for it.</summary>
    void Finish()
    {
        End();
        waitingRoutines?.ForEach(static one => one.Advance());
    }

    internal void End()
    {
        if (Done) return;
        Done = true;
        Host.Routines?.Remove(this);
    }
}

static class RoutineRunner
{
    static readonly List<Routine> all = [];
    static readonly Dictionary<Type, string> names = [];

    internal static Routine? Start(Component host, IEnumerator steps, string? name)
    {
        if (host.IsDestroyed || !host.Owner.IsActiveInTree)
        {
            LogBook.Error("{0} on {1} is inactive and starts no routine", host.GetType().Name, host.Owner?.Name);
            return null;
        }
        var routine = new Routine(host, steps, name ?? GetName(steps));
        (host.Routines ??= []).Add(routine);
        all.Add(routine);
        routine.Advance();
        return routine;
    }

    internal static Routine? StartByName(Component host, string method, object? argument)
    {
        if (FindMethod(host, method) is not { } found) return null;
        var result = found.Invoke(host, found.GetParameters().Length == 0 ? null : [argument]);
        return result is IEnumerator steps ? Start(host, steps, method) : null;
    }

    internal static void Repeat(Component host, string method, float delay, float interval)
    {
        if (FindMethod(host, method) is { } found) Start(host, RunRepeatedly(found.CreateDelegate<Action>(host), delay, interval), method);
    }

    static IEnumerator RunRepeatedly(Action call, float delay, float interval)
    {
        double next = Clocks.ExactGame + delay;
        while (true)
        {
            yield return null;
            if (Clocks.ExactGame < next) continue;
            try { call(); }
            catch (Exception failure) { LogBook.Exception(failure, $"Repeated {call.Method.Name} of {call.Target?.GetType().Name}"); }
            next = Math.Max(next + interval, Clocks.ExactGame);
        }
    }

    static MethodInfo? FindMethod(Component host, string name)
    {
        for (var type = host.GetType(); type is not null; type = type.BaseType)
            if (type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .FirstOrDefault(one => one.Name == name) is { } found) return found;
        LogBook.Error("{0} has no method {1}", host.GetType().Name, name);
        return null;
    }

    // The compiler names the class of an iterator method after the method, with its name in angle brackets.
    static string GetName(IEnumerator steps)
    {
        if (names.TryGetValue(steps.GetType(), out var known)) return known;
        var name = steps.GetType().Name;
        int end = name.IndexOf('>');
        return names[steps.GetType()] = name.StartsWith('<') && end > 1 ? name[1..end] : name;
    }

    internal static void Stop(Component host, string method)
    {
        foreach (var routine in host.Routines?.ToArray() ?? []) if (routine.Name == method) routine.End();
    }

    internal static void StopAll(Component host)
    {
        foreach (var routine in host.Routines?.ToArray() ?? []) routine.End();
    }

    internal static void Run(bool frameEnd)
    {
        int count = all.Count;
        for (int i = 0; i < count; i++) if (all[i].IsDue(frameEnd)) all[i].Advance();
        if (frameEnd) all.RemoveAll(static one => one.Done);
    }

    internal static void Reset() => all.Clear();
}
