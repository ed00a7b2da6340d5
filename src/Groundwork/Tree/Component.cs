using System.Collections;

namespace Groundwork;

/// <summary>Steps of components with a lower number come first; most have none.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StepOrderAttribute(int order) : Attribute
{
    /// <summary>The camera moves before everything, what places itself by the camera after everything.</summary>
    public const int Camera = -100, AfterCamera = 100;
    public int Order => order;
}

/// <summary>A private field that a copy of the component takes over; public fields and those a layout filled always are.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class KeptAttribute : Attribute;

/// <summary>A piece of behaviour on a <see cref="TreeObject"/>; override the hooks you need.</summary>
public abstract partial class Component : LiveObject
{
    bool enabled = true;
    internal bool Created, Reported, FirstFramePassed, FirstFrameQueued;
    internal StepSlot StepAt, LateAt, FixedAt;
    internal List<Routine>? Running;
    /// <summary>Names of the fields that a layout gave a value: a copy takes these over.</summary>
    internal HashSet<string>? Filled;

    public TreeObject Owner { get; internal set; } = null!;
    public Placement At => Owner.At;
    public override string Name { get => Owner?.Name ?? ""; set => Owner.Name = value; }

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            if (Owner is { Gone: false } && Created) TreeHooks.Reconsider(this);
        }
    }

    /// <summary>Enabled, on an object that is active in the tree.</summary>
    public bool IsActiveAndEnabled => enabled && !Gone && Owner is { ActiveInTree: true };

    /// <summary>Once, when the object is active for the first time.</summary>
    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }
    /// <summary>Once, before the first step of any kind.</summary>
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
    /// <summary>The hero came into a touch volume: on his object with the volume, on the volume's object with him.</summary>
    protected internal virtual void OnTouchEnter(TreeObject other) { }
    protected internal virtual void OnTouchStay(TreeObject other) { }
    protected internal virtual void OnTouchLeave(TreeObject other) { }

    public T? Get<T>() where T : class => Owner.Get<T>();
    public T Add<T>() where T : Component => Owner.Add<T>();

    /// <summary>Takes this component off its object at the end of the frame.</summary>
    public void Destroy(float after = 0) => Doomed.Add(this, after);

    /// <summary>Runs the first stretch at once, then one stretch a frame. Refused while the object is inactive.</summary>
    public Routine? StartRoutine(IEnumerator steps) => RoutineRunner.Start(this, steps, null);
    public Routine? StartRoutine(string method, object? argument = null) => RoutineRunner.StartByName(this, method, argument);
    public void StopRoutine(Routine? routine) { if (routine?.Host == this) routine.End(); }
    public void StopRoutine(string method) => RoutineRunner.Stop(this, method);
    public void StopRoutines() => RoutineRunner.StopAll(this);
    /// <summary>Calls a method again and again in game time, at most once a frame.</summary>
    public void Repeat(string method, float first, float every) => RoutineRunner.Repeat(this, method, first, every);
}
