using System.Reflection;

namespace Groundwork;

/// <summary>Decides which hooks a change in the tree calls, and guards every one of them.</summary>
static class TreeHooks
{
    /// <summary>Which hooks a class overrides at all: the others cost nothing.</summary>
    internal sealed record Overrides(bool FirstFrame, bool Fixed, bool Step, bool Late, int Order);
    static readonly Dictionary<Type, Overrides> known = [];
    static readonly Queue<Component> newcomers = [];
    /// <summary>Lists for the parts of a change. A hook may bring about another change, so there can be several in use.</summary>
    static readonly Stack<List<Component>> spare = [];

    internal static Overrides Of(Component part)
    {
        var type = part.GetType();
        if (known.TryGetValue(type, out var told)) return told;
        bool Has(string hook) => type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);
        return known[type] = new(Has("OnFirstFrame"), Has("OnFixedStep"), Has("OnStep"), Has("OnLateStep"),
            type.GetCustomAttribute<StepOrderAttribute>(true)?.Order ?? 0);
    }

    /// <summary>A component has just been put on its object.</summary>
    internal static void Arrive(Component part)
    {
        if (!part.Owner.ActiveInTree) return;
        Create(part);
        Reconsider(part);
    }

    /// <summary>The object's own flag, its parent or its parent's state has changed.</summary>
    internal static void Refresh(TreeObject top)
    {
        bool runs = top is { IsTemplate: false, Gone: false } && top.Active && (top.At.Parent?.Owner.ActiveInTree ?? true);
        if (top.ActiveInTree == runs) return;
        if (!spare.TryPop(out var parts)) parts = [];
        Spread(top, runs, parts);
        if (runs) foreach (var part in parts) if (part is { Gone: false, Owner.ActiveInTree: true }) Create(part);
        foreach (var part in parts)
        {
            Reconsider(part);
            if (!runs && part.Running is not null && !part.Owner.ActiveInTree) RoutineRunner.StopAll(part);
        }
        parts.Clear();
        spare.Push(parts);
    }

    static void Spread(TreeObject at, bool runs, List<Component> parts)
    {
        at.ActiveInTree = runs;
        parts.AddRange(at.Parts);
        foreach (var child in at.At.Children)
            if (child.Owner.Active && child.Owner.ActiveInTree != runs) Spread(child.Owner, runs, parts);
    }

    static void Create(Component part)
    {
        if (part.Created) return;
        part.Created = true;
        try { part.OnCreated(); }
        catch (Exception failure) { Report(failure, part, "OnCreated"); }
    }

    internal static void Reconsider(Component part)
    {
        bool runs = part.IsActiveAndEnabled;
        if (part.Reported == runs || !part.Created) return;
        part.Reported = runs;
        if (runs)
        {
            if (!part.FirstFramePassed && !part.FirstFrameQueued) { part.FirstFrameQueued = true; newcomers.Enqueue(part); }
            FrameLoop.Enter(part);
            try { part.OnEnabled(); }
            catch (Exception failure) { Report(failure, part, "OnEnabled"); }
        }
        else
        {
            FrameLoop.Leave(part);
            try { part.OnDisabled(); }
            catch (Exception failure) { Report(failure, part, "OnDisabled"); }
        }
    }

    /// <summary>First-frame hooks of all that were enabled since; those they bring along wait for the next call.</summary>
    internal static void Welcome()
    {
        for (int left = newcomers.Count; left > 0; left--)
        {
            var part = newcomers.Dequeue();
            part.FirstFrameQueued = false;
            if (!part.IsActiveAndEnabled || part.FirstFramePassed) continue;
            part.FirstFramePassed = true;
            if (!Of(part).FirstFrame) continue;
            try { part.OnFirstFrame(); }
            catch (Exception failure) { Report(failure, part, "OnFirstFrame"); }
        }
    }

    internal static void Remove(TreeObject top)
    {
        if (top.Gone) return;
        var parent = top.At.Parent;
        var parts = new List<Component>();
        var objects = new List<TreeObject>();
        Gather(top);
        foreach (var one in objects) one.ActiveInTree = false;
        // What a hook puts elsewhere, such as an effect that goes back to its pool, lives on.
        foreach (var part in parts) { Reconsider(part); if (part.Owner.At.IsWithin(top.At)) RoutineRunner.StopAll(part); }
        foreach (var part in parts) if (part.Owner.At.IsWithin(top.At)) Bury(part);
        if (parent is null) TreeRoots.Remove(top); else top.At.Detach();
        foreach (var one in objects) if (one.At.IsWithin(top.At)) one.Gone = true;

        void Gather(TreeObject at)
        {
            objects.Add(at);
            parts.AddRange(at.Parts);
            foreach (var child in at.At.Children) Gather(child.Owner);
        }
    }

    internal static void Remove(Component part)
    {
        if (part.Gone) return;
        part.Enabled = false;
        RoutineRunner.StopAll(part);
        Bury(part);
        part.Owner.Parts.Remove(part);
        if (ReferenceEquals(part.Owner.At.Box, part)) part.Owner.At.Box = null;
    }

    static void Bury(Component part)
    {
        if (part.Gone) return;
        if (part.Created)
            try { part.OnDestroyed(); }
            catch (Exception failure) { Report(failure, part, "OnDestroyed"); }
        part.Gone = true;
    }

    internal static void Report(Exception failure, Component part, string hook) =>
        LogBook.Exception(failure, $"{part.GetType().Name}.{hook} on {part.Owner?.Name}");

    internal static void Reset() => newcomers.Clear();
}

/// <summary>What shall be destroyed when the frame ends, or later.</summary>
static class Doomed
{
    static readonly List<(LiveObject What, double At)> waiting = [];

    internal static void Add(LiveObject what, float after)
    {
        if (!what.Gone) waiting.Add((what, after <= 0 ? double.NegativeInfinity : Clocks.ExactGame + after));
    }

    internal static void Carry()
    {
        for (int i = 0; i < waiting.Count; i++)
        {
            var (what, at) = waiting[i];
            if (at > Clocks.ExactGame) continue;
            waiting.RemoveAt(i--);
            if (what is TreeObject one) TreeHooks.Remove(one); else if (what is Component part) TreeHooks.Remove(part);
        }
    }

    internal static void Reset() => waiting.Clear();
}
