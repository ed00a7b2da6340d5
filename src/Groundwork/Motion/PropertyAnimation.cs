namespace Groundwork;

/// <summary>
/// Animates a property of an object to a new value:
/// <c>PropertyAnimation.Move(At, to, 0.3f).OnCompleted(Close)</c>. It starts in the next frame and runs in
/// game time. A new animation of the same property replaces the old one, which doesn't call back.
/// </summary>
public class PropertyAnimation
{
    readonly LiveObject? target;
    readonly string property;
    readonly Func<Vector3> read;
    readonly Action<Vector3> write;
    readonly Vector3 to;
    readonly float length;
    Vector3 from;
    float elapsed;
    bool hasBegun;
    Func<float, float> easing = static s => 1 - (1 - s) * (1 - s);
    Action? onCompleted;

    PropertyAnimation(LiveObject? target, string property, Func<Vector3> read, Action<Vector3> write, Vector3 to, float length)
    {
        this.target = target;
        this.property = property;
        this.read = read;
        this.write = write;
        this.to = to;
        this.length = length;
        RunningAnimations.Add(this);
    }

    /// <summary>For subclasses that consist of other animations.</summary>
    private protected PropertyAnimation() : this(null, "", static () => default, static _ => { }, default, 0) { }

    /// <summary>Animates the position relative to the parent.</summary>
    public static PropertyAnimation Move(Transform at, Vector3 to, float time) =>
        new(at.Owner, "place", () => at.LocalPosition, value => at.LocalPosition = value, to, time);
    /// <summary>Animates the position of a rectangle relative to its anchors.</summary>
    public static PropertyAnimation Slide(UIRect box, Vector2 to, float time) =>
        new(box.Owner, "place", () => new(box.Anchored, 0), value => box.Anchored = new(value.X, value.Y), new(to, 0), time);
    public static PropertyAnimation Scale(Transform at, Vector3 to, float time) =>
        new(at.Owner, "scale", () => at.Scale, value => at.Scale = value, to, time);
    /// <summary>Animates the rotation in degrees relative to the parent. Angles above 360 are full turns and aren't shortened.</summary>
    public static PropertyAnimation Rotate(Transform at, Vector3 to, float time) =>
        new(at.Owner, "turn", () => at.LocalAngles, value => at.LocalAngles = value, to, time);
    public static PropertyAnimation Fade(GroupFade group, float to, float time) =>
        new(group, "alpha", () => new(group.Alpha), value => group.Alpha = value.X, new(to), time);
    public static PropertyAnimation Fade(Drawable drawable, float to, float time) =>
        new(drawable, "alpha", () => new(drawable.Colour.A), value => drawable.Colour = drawable.Colour.WithAlpha(value.X), new(to), time);
    /// <param name="target">The animation ends when this object is destroyed.</param>
    public static PropertyAnimation Number(float from, float to, float time, Action<float> write, LiveObject? target = null) =>
        new(target, "", () => new(from), value => write(value.X), new(to), time);

    /// <summary>Sets the easing: a function from the fraction of time to the fraction of the change.</summary>
    public PropertyAnimation WithEasing(Func<float, float> newEasing) { easing = newEasing; return this; }
    public PropertyAnimation WithEasing(Curve newEasing) =>
        WithEasing(share => newEasing.ValueAt(newEasing.Count == 0 ? 0 : newEasing[0].Time + share * newEasing.Duration));
    public PropertyAnimation OnCompleted(Action call) { onCompleted += call; return this; }

    public bool Running { get; internal set; }
    internal bool Started, IsInSequence;

    /// <summary>Starts again from the initial value, in any state.</summary>
    public PropertyAnimation Restart()
    {
        Rewind();
        RunningAnimations.Add(this);
        return this;
    }

    /// <summary>Stops at the current value without calling back.</summary>
    public void Cancel() => Running = false;

    /// <summary>Jumps to the final value and calls back.</summary>
    public void Finish()
    {
        if (!Running) return;
        if (TargetIsGone) { Cancel(); return; }
        Begin();
        Advance(float.PositiveInfinity);
    }

    /// <summary>Cancels all animations of an object and its components.</summary>
    public static void CancelAll(LiveObject target) => RunningAnimations.CancelAll(target);

    /// <summary>True if the animated object was destroyed.</summary>
    internal virtual bool TargetIsGone => target is { IsDestroyed: true } or Component { Owner.IsDestroyed: true };
    internal virtual bool Affects(LiveObject one) =>
        target is not null && (ReferenceEquals(target, one) || (target is Component part && ReferenceEquals(part.Owner, one)));
    internal virtual bool ConflictsWith(PropertyAnimation other) =>
        property != "" && property == other.property && ReferenceEquals(target, other.target);

    internal virtual void Rewind()
    {
        if (hasBegun && !TargetIsGone) write(from);
        elapsed = 0;
    }

    internal virtual void Begin()
    {
        if (hasBegun) return;
        hasBegun = true;
        from = read();
    }

    /// <summary>Returns the time left over after the end; negative while it is still running.</summary>
    internal virtual float Advance(float step)
    {
        elapsed += step;
        bool ends = !(elapsed < length);
        write(ends ? to : from + (to - from) * easing(elapsed / length));
        if (!ends) return -1;
        End();
        return elapsed - length;
    }

    private protected void End()
    {
        Running = false;
        onCompleted?.Invoke();
    }
}

/// <summary>
/// Animations that run one after another, with pauses and calls between them: <c>new AnimationSequence().Then(Fade(...)).Wait(1).Do(Close)</c>.
/// </summary>
public sealed class AnimationSequence : PropertyAnimation
{
    readonly List<PropertyAnimation> links = [];
    int currentIndex;
    bool hasStartedCurrent;

    public AnimationSequence Then(PropertyAnimation next)
    {
        next.Running = false;
        next.IsInSequence = true;
        links.Add(next);
        return this;
    }
    public AnimationSequence Wait(float seconds) => Then(Number(0, 0, seconds, static _ => { }));
    public AnimationSequence Do(Action call) => Then(Number(0, 0, 0, static _ => { }).OnCompleted(call));

    internal override bool TargetIsGone => currentIndex < links.Count && links[currentIndex].TargetIsGone;
    internal override bool Affects(LiveObject one) => links.Exists(link => link.Affects(one));
    internal override bool ConflictsWith(PropertyAnimation other) => hasStartedCurrent && links[currentIndex].ConflictsWith(other);
    internal override void Begin() { }

    internal override void Rewind()
    {
        for (int i = links.Count - 1; i >= 0; i--) links[i].Rewind();
        (currentIndex, hasStartedCurrent) = (0, false);
    }

    internal override float Advance(float step)
    {
        for (; currentIndex < links.Count; currentIndex++)
        {
            var link = links[currentIndex];
            if (!hasStartedCurrent)
            {
                RunningAnimations.Start(link, this);
                link.Running = hasStartedCurrent = true;
            }
            else if (!link.Running) { Cancel(); return -1; }
            step = link.Advance(step);
            if (step < 0 || !Running) return -1;
            hasStartedCurrent = false;
        }
        End();
        return step;
    }
}

/// <summary>All running animations.</summary>
static class RunningAnimations
{
    static readonly List<PropertyAnimation> running = [];

    internal static void Add(PropertyAnimation animation)
    {
        animation.Running = true;
        animation.Started = false;
        if (!running.Contains(animation)) running.Add(animation);
    }

    /// <summary>Starts an animation and cancels earlier ones of the same property.</summary>
    internal static void Start(PropertyAnimation animation, PropertyAnimation? sequence = null)
    {
        foreach (var other in running) if (other != animation && other != sequence && other.Started && other.ConflictsWith(animation)) other.Cancel();
        animation.Begin();
        animation.Started = true;
    }

    internal static void CancelAll(LiveObject target)
    {
        foreach (var animation in running) if (animation.Affects(target)) animation.Cancel();
    }

    internal static void Run()
    {
        // Animations started by a callback run from the next frame on.
        int count = running.Count;
        for (int i = 0; i < count; i++) if (ShouldAdvance(running[i]) && !running[i].Started) Start(running[i]);
        for (int i = 0; i < count; i++)
            if (ShouldAdvance(running[i]))
                try { running[i].Advance(Clocks.Step); }
                catch (Exception failure) { running[i].Cancel(); LogBook.Exception(failure, nameof(PropertyAnimation)); }
        running.RemoveAll(static animation => !ShouldAdvance(animation));
    }

    static bool ShouldAdvance(PropertyAnimation animation)
    {
        if (animation.TargetIsGone) animation.Cancel();
        return animation is { Running: true, IsInSequence: false };
    }

    internal static void Reset() => running.Clear();
}
