using System.Reflection;

namespace Groundwork;

/// <summary>Calls the hooks of components when the tree changes. Exceptions in hooks are logged.</summary>
static class TreeHooks
{
    /// <summary>Which step hooks a class overrides. The others aren't called at all.</summary>
    internal sealed record Overrides(bool FirstFrame, bool Fixed, bool Step, bool Late, int Order);
    static readonly Dictionary<Type, Overrides> known = [];
    static readonly Queue<Component> newcomers = [];
    /// <summary>Reusable lists for the components of a change. Several can be in use, because a hook may cause another change.</summary>
    static readonly Stack<List<Component>> spare = [];

    internal static Overrides Of(Component part)
    {
        var type = part.GetType();
        if (known.TryGetValue(type, out var told)) return told;
        bool Has(string hook) => type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);
        return known[type] = new(Has("OnFirstFrame"), Has("OnFixedStep"), Has("OnStep"), Has("OnLateStep"),
            type.GetCustomAttribute<StepOrderAttribute>(true)?.Order ?? 0);
    }

    /// <summary>Called when a component was added to its object.</summary>
    internal static void Arrive(Component part)
    {
        if (!part.Owner.ActiveInTree) return;
        Create(part);
        Reconsider(part);
    }

    /// <summary>Called when an object was activated or deactivated, or when its parent has changed.</summary>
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

    /// <summary>
    /// Calls OnFirstFrame of all components that were enabled since the last call. Components that these add wait for the next call.
    /// </summary>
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
        // Objects that a hook moves elsewhere, such as an effect that returns to its pool, aren't destroyed.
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

/// <summary>Objects to destroy at the end of the frame or later.</summary>
static class DestroyQueue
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
