/*
 * Turns changes in the tree into hook calls on components. Adding, activating, moving and
 * destroying all lead to UpdateEnabled, which compares the wanted state with the last reported
 * one, so repeated calls do nothing. A component gets OnCreated once, then OnEnabled, and
 * OnFirstFrame later from a queue that RunFirstFrameHooks empties. DestroyQueue holds delayed
 * requests and passes them to Destroy when DestroyDue finds them due.
 */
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

    internal static Overrides GetOverrides(Component component)
    {
        var type = component.GetType();
        if (overridesByType.TryGetValue(type, out var overrides)) return overrides;
        // An override in a class between Component and the concrete type counts too. The lookup
        // needs a non-public hook without parameters; under any other name or signature it returns
        // null and this line throws.
        bool Has(string hook) => type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);
        return overridesByType[type] = new(Has("OnFirstFrame"), Has("OnFixedStep"), Has("OnStep"), Has("OnLateStep"),
            type.GetCustomAttribute<StepOrderAttribute>(true)?.Order ?? 0);
    }

    /// <summary>Called when a component was added to its object.</summary>
    internal static void OnComponentAdded(Component component)
    {
        // A component on an inactive object stays uncreated until Refresh activates the object.
        if (!component.Owner.IsActiveInTree) return;
        Create(component);
        UpdateEnabled(component);
    }

    /// <summary>Called when an object was activated or deactivated, or when its parent has changed.</summary>
    internal static void Refresh(TreeObject top)
    {
        bool isActive = top is { IsTemplate: false, IsDestroyed: false } && top.Active && (top.At.Parent?.Owner.IsActiveInTree ?? true);
        // If the flag already matches, the descendants need no visit either.
        if (top.IsActiveInTree == isActive) return;
        if (!unusedLists.TryPop(out var components)) components = [];
        // Flags and components of the whole subtree are settled before the first hook runs, so
        // hooks see a consistent state and may change the tree without disturbing the iteration.
        UpdateActive(top, isActive, components);
        // All OnCreated calls come before any OnEnabled, so OnEnabled can rely on the other
        // components of the subtree. The check is repeated for each one because an earlier hook
        // may have destroyed or deactivated it.
        if (isActive) foreach (var component in components) if (component is { IsDestroyed: false, Owner.IsActiveInTree: true }) Create(component);
        foreach (var component in components)
        {
            UpdateEnabled(component);
            if (!isActive && component.Routines is not null && !component.Owner.IsActiveInTree) RoutineRunner.StopAll(component);
        }
        components.Clear();
        unusedLists.Push(components);
    }

    static void UpdateActive(TreeObject at, bool isActive, List<Component> components)
    {
        at.IsActiveInTree = isActive;
        components.AddRange(at.ComponentList);
        // A child whose own flag is off is skipped with everything below it. If A is activated
        // with children B (off) and C (on), only A and C change.
        foreach (var child in at.At.Children)
            if (child.Owner.Active && child.Owner.IsActiveInTree != isActive) UpdateActive(child.Owner, isActive, components);
    }

    static void Create(Component component)
    {
        if (component.IsCreated) return;
        // Set before the call, so a change made inside OnCreated can't run the hook twice.
        component.IsCreated = true;
        try { component.OnCreated(); }
        catch (Exception failure) { Report(failure, component, "OnCreated"); }
    }

    internal static void UpdateEnabled(Component component)
    {
        bool isActive = component.IsActiveAndEnabled;
        if (component.IsReportedEnabled == isActive || !component.IsCreated) return;
        component.IsReportedEnabled = isActive;
        if (isActive)
        {
            // A component that is disabled and enabled again before its first frame is queued only
            // once.
            if (!component.FirstFramePassed && !component.FirstFrameQueued) { component.FirstFrameQueued = true; firstFrameQueue.Enqueue(component); }
            // Registered before the hook: if OnEnabled disables the component, the nested call
            // removes it again and it stays removed.
            FrameLoop.AddComponent(component);
            try { component.OnEnabled(); }
            catch (Exception failure) { Report(failure, component, "OnEnabled"); }
        }
        else
        {
            FrameLoop.RemoveComponent(component);
            try { component.OnDisabled(); }
            catch (Exception failure) { Report(failure, component, "OnDisabled"); }
        }
    }

    /// <summary>
    /// Calls OnFirstFrame of all components that were enabled since the last call. Components that these add wait for the next call.
    /// </summary>
    internal static void RunFirstFrameHooks()
    {
        // The count is read once. With three queued and a fourth added by a hook, this call
        // handles three.
        for (int left = firstFrameQueue.Count; left > 0; left--)
        {
            var component = firstFrameQueue.Dequeue();
            component.FirstFrameQueued = false;
            // A component that is disabled by now leaves the queue, but FirstFramePassed stays
            // false, so enabling it later queues it again.
            if (!component.IsActiveAndEnabled || component.FirstFramePassed) continue;
            component.FirstFramePassed = true;
            if (!GetOverrides(component).FirstFrame) continue;
            try { component.OnFirstFrame(); }
            catch (Exception failure) { Report(failure, component, "OnFirstFrame"); }
        }
    }

    internal static void Destroy(TreeObject top)
    {
        if (top.IsDestroyed) return;
        var parent = top.At.Parent;
        var components = new List<Component>();
        var objects = new List<TreeObject>();
        Gather(top);
        foreach (var one in objects) one.IsActiveInTree = false;
        // Objects that a hook moves elsewhere, such as an effect that returns to its pool, aren't destroyed.
        foreach (var component in components) { UpdateEnabled(component); if (component.Owner.At.IsWithin(top.At)) RoutineRunner.StopAll(component); }
        // Starts only after every OnDisabled call above, so no component is destroyed while others
        // still have to be disabled.
        foreach (var component in components) if (component.Owner.At.IsWithin(top.At)) MarkDestroyed(component);
        if (parent is null) TreeRoots.Remove(top); else top.At.Detach();
        // Detaching cuts only the link above the top object, so IsWithin still recognises its
        // descendants here.
        foreach (var one in objects) if (one.At.IsWithin(top.At)) one.IsDestroyed = true;

        void Gather(TreeObject at)
        {
            objects.Add(at);
            components.AddRange(at.ComponentList);
            foreach (var child in at.At.Children) Gather(child.Owner);
        }
    }

    internal static void Destroy(Component component)
    {
        if (component.IsDestroyed) return;
        component.Enabled = false;
        RoutineRunner.StopAll(component);
        MarkDestroyed(component);
        component.Owner.ComponentList.Remove(component);
        // Compared by reference because the == of LiveObject treats the component, destroyed by
        // now, as null. Without a rectangle the transform uses its own stored position again.
        if (ReferenceEquals(component.Owner.At.Rect, component)) component.Owner.At.Rect = null;
    }

    static void MarkDestroyed(Component component)
    {
        if (component.IsDestroyed) return;
        // A component that never got OnCreated doesn't get OnDestroyed either. The flag is set
        // after the hook, so the component doesn't equal null while its hook runs.
        if (component.IsCreated)
            try { component.OnDestroyed(); }
            catch (Exception failure) { Report(failure, component, "OnDestroyed"); }
        component.IsDestroyed = true;
    }

    internal static void Report(Exception failure, Component component, string hook) =>
        LogBook.Exception(failure, $"{component.GetType().Name}.{hook} on {component.Owner?.Name}");

    internal static void Reset() => firstFrameQueue.Clear();
}

/// <summary>Objects to destroy at the end of the frame or later.</summary>
static class DestroyQueue
{
    static readonly List<(LiveObject What, double At)> queue = [];

    internal static void Add(LiveObject what, float after)
    {
        // A delay of zero or less is due at the next DestroyDue whatever the clock says; a delay
        // of 2 at game time 10 is due at 12.
        if (!what.IsDestroyed) queue.Add((what, after <= 0 ? double.NegativeInfinity : Clocks.ExactGame + after));
    }

    internal static void DestroyDue()
    {
        // The count is read again in each round, so objects that a hook queues without delay are
        // destroyed in the same pass.
        for (int i = 0; i < queue.Count; i++)
        {
            var (what, at) = queue[i];
            if (at > Clocks.ExactGame) continue;
            // Removed before the hooks run, as they may add entries. Stepping back keeps the entry
            // that moves into this place from being skipped.
            queue.RemoveAt(i--);
            if (what is TreeObject one) TreeHooks.Destroy(one); else if (what is Component component) TreeHooks.Destroy(component);
        }
    }

    internal static void Reset() => queue.Clear();
}
