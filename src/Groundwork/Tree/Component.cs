using System.Collections;

namespace Groundwork;

/// <summary>Sets when the step hooks of a component are called. Lower numbers come first; the default is 0.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StepOrderAttribute(int order) : Attribute
{
    /// <summary>The camera moves before all others. Components whose position depends on the camera come last.</summary>
    public const int Camera = -100, AfterCamera = 100;
    public int Order => order;
}

/// <summary>Marks a private field that is copied with the component. Public fields, and those set by a layout, are always copied.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class KeptAttribute : Attribute;

/// <summary>Base of all components of a <see cref="TreeObject"/>. Override the hooks that you need.</summary>
public abstract partial class Component : LiveObject
{
    bool enabled = true;
    internal bool IsCreated, IsReportedEnabled, FirstFramePassed, FirstFrameQueued;
    internal StepSlot StepSlot, LateStepSlot, FixedStepSlot;
    internal List<Routine>? Routines;
    /// <summary>Names of the fields that a layout has set. They are included in copies of the component.</summary>
    internal HashSet<string>? FieldsSetByLayout;

    public TreeObject Owner { get; internal set; } = null!;
    public Transform At => Owner.At;
    public override string Name { get => Owner?.Name ?? ""; set => Owner.Name = value; }

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            if (Owner is { IsDestroyed: false } && IsCreated) TreeHooks.UpdateEnabled(this);
        }
    }

    /// <summary>True if the component is enabled and its object and all parents are active.</summary>
    public bool IsActiveAndEnabled => enabled && !IsDestroyed && Owner is { IsActiveInTree: true };

    /// <summary>Called once, when the object is active for the first time.</summary>
    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }
    /// <summary>Called once, before the first step hook.</summary>
    protected internal virtual void OnFirstFrame() { }
    protected internal virtual void OnFixedStep() { }
    protected internal virtual void OnStep() { }
    protected internal virtual void OnLateStep() { }
    protected internal virtual void OnDisabled() { }
    protected internal virtual void OnDestroyed() { }
    protected internal virtual void OnChildrenChanged() { }
    protected internal virtual void OnAppFocus(bool focused) { }
    protected internal virtual void OnAppPause(bool paused) { }
    protected internal virtual void OnAppQuit() { }
    /// <summary>
    /// Called when the hero enters a <see cref="TriggerArea"/>, on the components of both objects. <c>other</c> is the other object.
    /// </summary>
    protected internal virtual void OnTouchEnter(TreeObject other) { }
    protected internal virtual void OnTouchStay(TreeObject other) { }
    protected internal virtual void OnTouchLeave(TreeObject other) { }

    public T? Get<T>() where T : class => Owner.Get<T>();
    public T Add<T>() where T : Component => Owner.Add<T>();

    /// <summary>Removes this component at the end of the frame, or after some seconds.</summary>
    public void Destroy(float after = 0) => DestroyQueue.Add(this, after);

    /// <summary>
    /// Starts a coroutine. It runs at once up to the first yield, and then continues in later frames. Can't be used while the object is inactive.
    /// </summary>
    public Routine? StartRoutine(IEnumerator steps) => RoutineRunner.Start(this, steps, null);
    public Routine? StartRoutine(string method, object? argument = null) => RoutineRunner.StartByName(this, method, argument);
    public void StopRoutine(Routine? routine) { if (routine?.Host == this) routine.End(); }
    public void StopRoutine(string method) => RoutineRunner.Stop(this, method);
    public void StopRoutines() => RoutineRunner.StopAll(this);
    /// <summary>Calls a method repeatedly in game time, at most once per frame.</summary>
    public void Repeat(string method, float delay, float interval) => RoutineRunner.Repeat(this, method, delay, interval);
}
