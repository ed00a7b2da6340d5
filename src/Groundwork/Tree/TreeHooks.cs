using System.Reflection;

namespace Groundwork;

/// <summary>Calls the hooks of components when the tree changes. Exceptions in hooks are logged.</summary>
static class TreeHooks
{
    /// <summary>Which step hooks a class overrides. The others aren't called at all.</summary>
    internal sealed record Overrides(bool FirstFrame, bool Fixed, bool Step, bool Late, int Order);
    static readonly Dictionary<Type, Overrides> overridesByType = [];
    static readonly Queue<Component> firstFrameQueue = [];
    /// <summary>Reusable lists for the components of a change. Several can be in use, because a hook may cause another change.</summary>
    static readonly Stack<List<Component>> unusedLists = [];

    internal static Overrides GetOverrides(Component part)
    {
        var type = part.GetType();
        if (overridesByType.TryGetValue(type, out var overrides)) return overrides;
        bool Has(string hook) => type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);
        return overridesByType[type] = new(Has("OnFirstFrame"), Has("OnFixedStep"), Has("OnStep"), Has("OnLateStep"),
            type.GetCustomAttribute<StepOrderAttribute>(true)?.Order ?? 0);
    }

    /// <summary>Called when a component was added to its object.</summary>
    internal static void Arrive(Component part)
    {
        if (!part.Owner.IsActiveInTree) return;
        Create(part);
        UpdateEnabled(part);
    }

    /// <summary>Called when an object was activated or deactivated, or when its parent has changed.</summary>
    internal static void Refresh(TreeObject top)
    {
        bool runs = top is { IsTemplate: false, IsDestroyed: false } && top.Active && (top.At.Parent?.Owner.IsActiveInTree ?? true);
        if (top.IsActiveInTree == runs) return;
        if (!unusedLists.TryPop(out var parts)) parts = [];
        UpdateActive(top, runs, parts);
        if (runs) foreach (var part in parts) if (part is { IsDestroyed: false, Owner.IsActiveInTree: true }) Create(part);
        foreach (var part in parts)
        {
            UpdateEnabled(part);
            if (!runs && part.Routines is not null && !part.Owner.IsActiveInTree) RoutineRunner.StopAll(part);
        }
        parts.Clear();
        unusedLists.Push(parts);
    }

    static void UpdateActive(TreeObject at, bool runs, List<Component> parts)
    {
        at.IsActiveInTree = runs;
        parts.AddRange(at.Parts);
        foreach (var child in at.At.Children)
            if (child.Owner.Active && child.Owner.IsActiveInTree != runs) UpdateActive(child.Owner, runs, parts);
    }

    static void Create(Component part)
    {
        if (part.IsCreated) return;
        part.IsCreated = true;
        try { part.OnCreated(); }
        catch (Exception failure) { Report(failure, part, "OnCreated"); }
    }

    internal static void UpdateEnabled(Component part)
    {
        bool runs = part.IsActiveAndEnabled;
        if (part.IsReportedEnabled == runs || !part.IsCreated) return;
        part.IsReportedEnabled = runs;
        if (runs)
        {
            if (!part.FirstFramePassed && !part.FirstFrameQueued) { part.FirstFrameQueued = true; firstFrameQueue.Enqueue(part); }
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
    internal static void RunFirstFrameHooks()
    {
        for (int left = firstFrameQueue.Count; left > 0; left--)
        {
            var part = firstFrameQueue.Dequeue();
            part.FirstFrameQueued = false;
            if (!part.IsActiveAndEnabled || part.FirstFramePassed) continue;
            part.FirstFramePassed = true;
            if (!GetOverrides(part).FirstFrame) continue;
            try { part.OnFirstFrame(); }
            catch (Exception failure) { Report(failure, part, "OnFirstFrame"); }
        }
    }

    internal static void Remove(TreeObject top)
    {
        if (top.IsDestroyed) return;
        var parent = top.At.Parent;
        var parts = new List<Component>();
        var objects = new List<TreeObject>();
        Gather(top);
        foreach (var one in objects) one.IsActiveInTree = false;
        // Objects that a hook moves elsewhere, such as an effect that returns to its pool, aren't destroyed.
        foreach (var part in parts) { UpdateEnabled(part); if (part.Owner.At.IsWithin(top.At)) RoutineRunner.StopAll(part); }
        foreach (var part in parts) if (part.Owner.At.IsWithin(top.At)) MarkDestroyed(part);
        if (parent is null) TreeRoots.Remove(top); else top.At.Detach();
        foreach (var one in objects) if (one.At.IsWithin(top.At)) one.IsDestroyed = true;

        void Gather(TreeObject at)
        {
            objects.Add(at);
            parts.AddRange(at.Parts);
            foreach (var child in at.At.Children) Gather(child.Owner);
        }
    }

    internal static void Remove(Component part)
    {
        if (part.IsDestroyed) return;
        part.Enabled = false;
        RoutineRunner.StopAll(part);
        MarkDestroyed(part);
        part.Owner.Parts.Remove(part);
        if (ReferenceEquals(part.Owner.At.Box, part)) part.Owner.At.Box = null;
    }

    static void MarkDestroyed(Component part)
    {
        if (part.IsDestroyed) return;
        if (part.IsCreated)
            try { part.OnDestroyed(); }
            catch (Exception failure) { Report(failure, part, "OnDestroyed"); }
        part.IsDestroyed = true;
    }

    internal static void Report(Exception failure, Component part, string hook) =>
        LogBook.Exception(failure, $"{part.GetType().Name}.{hook} on {part.Owner?.Name}");

    internal static void Reset() => firstFrameQueue.Clear();
}

/// <summary>Objects to destroy at the end of the frame or later.</summary>
static class DestroyQueue
{
    static readonly List<(LiveObject What, double At)> queue = [];

    internal static void Add(LiveObject what, float after)
    {
        if (!what.IsDestroyed) queue.Add((what, after <= 0 ? double.NegativeInfinity : Clocks.ExactGame + after));
    }

    internal static void DestroyDue()
    {
        for (int i = 0; i < queue.Count; i++)
        {
            var (what, at) = queue[i];
            if (at > Clocks.ExactGame) continue;
            queue.RemoveAt(i--);
            if (what is TreeObject one) TreeHooks.Remove(one); else if (what is Component part) TreeHooks.Remove(part);
        }
    }

    internal static void Reset() => queue.Clear();
}
