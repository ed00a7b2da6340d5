namespace Groundwork;

public enum ScrollLimit { Free, Springy, Clamped }

/// <summary>
/// A visible area in front of larger content, which is moved by dragging or with the mouse wheel. Positions are from 0 to 1: 1 is the top, 0 is
/// the left.
/// </summary>
public class ScrollArea : Component, ITakesDragPrepared, ITakesDrag, ITakesWheel
{
    const float SpringTime = .1f, SpeedKeptPerSecond = .135f, WheelStep = 60;

    public UIRect? Content, View;
    public bool Horizontal = true, Vertical = true;
    /// <summary>0 disables dragging and the mouse wheel.</summary>
    public float Sensitivity = 1;
    public ScrollLimit Limit = ScrollLimit.Springy;
    public EventSlots<Vector2> Changed { get; } = new();

    bool dragging;
    internal bool Dragged => dragging;
    Vector2 pointerStart, contentStart, before;
    Vector2 lastReportedPosition = new(0, 1);

    /// <summary>Speed of the content after it was released, in units per second.</summary>
    public Vector2 Speed { get; set; }
    /// <summary>For <see cref="RecyclingList"/>, which has to follow every movement. <see cref="Changed"/> is for other listeners.</summary>
    internal event Action? Moved;

    internal UIRect Window => View.OrNullIfDestroyed() ?? At.Box ?? Add<UIRect>();

    public virtual float HorizontalPosition { get => Place(0); set => SetPosition(0, value); }
    public virtual float VerticalPosition { get => Place(1); set => SetPosition(1, value); }

    static float Part(Vector2 both, int axis) => axis == 0 ? both.X : both.Y;
    static Vector2 Along(int axis, float length) => axis == 0 ? new(length, 0) : new(0, length);

    /// <summary>The rectangle of the content in the coordinates of the visible area.</summary>
    Extent GetContentArea()
    {
        var content = Content!;
        if (content.At.Parent == Window.At && content.At.Scale == Vector3.One)
        {
            var (inner, at) = (content.Inner, content.At.LocalPosition);
            return inner with { X = inner.X + at.X, Y = inner.Y + at.Y };
        }
        Span<Vector3> four = stackalloc Vector3[4];
        content.GetCorners(four);
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var corner in four)
        {
            var local = Window.At.ToLocal(corner);
            (min, max) = (Vector2.Min(min, new(local.X, local.Y)), Vector2.Max(max, new(local.X, local.Y)));
        }
        return Extent.Between(min, max);
    }

    /// <summary>Length of the content that is not visible on an axis; 0 or less if everything fits.</summary>
    float GetHiddenLength(int axis) => Part(GetContentArea().Size - Window.Inner.Size, axis);
    bool CanScroll(int axis) => (axis == 0 ? Horizontal : Vertical) && Content.OrNullIfDestroyed() is not null;

    float Place(int axis)
    {
        if (Content.OrNullIfDestroyed() is null) return axis;
        LayoutPass.Run();
        float hidden = GetHiddenLength(axis);
        return hidden <= .01f ? axis : Part(Window.Inner.Min - GetContentArea().Min, axis) / hidden;
    }

    void SetPosition(int axis, float value)
    {
        if (Content.OrNullIfDestroyed() is not { } content || float.IsNaN(value)) return;
        LayoutPass.Run();
        float hidden = GetHiddenLength(axis);
        if (hidden <= .01f) return;
        float way = Part(Window.Inner.Min - GetContentArea().Min, axis) - value * hidden;
        if (MathF.Abs(way) < .001f) return;
        Speed -= Along(axis, Part(Speed, axis));
        MoveContent(Along(axis, way));
        Moved?.Invoke();
    }

    /// <summary>Moves the content without interrupting a drag.</summary>
    internal void MoveContent(Vector2 way)
    {
        if (Content.OrNullIfDestroyed() is not { } content) return;
        content.Anchored += way;
        contentStart += way;
        before += way;
    }

    /// <summary>The distance back to the nearest allowed position. Content that is smaller than the area is aligned by its pivot.</summary>
    float GetOverscroll(int axis, float moved = 0)
    {
        var (view, seen) = (Window.Inner, GetContentArea());
        float room = Part(view.Size, axis), length = Part(seen.Size, axis);
        float low = Part(seen.Min - view.Min, axis) + moved, high = low + length - room;
        if (length <= room) return (room - length) * Part(Content!.Pivot, axis) - low;
        return low > 0 ? -low : high < 0 ? -high : 0;
    }

    public virtual void OnDragPrepared(PointerEvent at) { if (at.Button == 0) Speed = default; }

    public virtual void OnDragBegin(PointerEvent at)
    {
        if (at.Button != 0 || !IsActiveAndEnabled || Sensitivity == 0 || Content.OrNullIfDestroyed() is not { } content) return;
        Window.ToLocal(at.Position, at.Camera, out pointerStart);
        contentStart = before = content.Anchored;
        dragging = true;
    }

    public virtual void OnDrag(PointerEvent at)
    {
        if (!dragging || at.Button != 0 || !IsActiveAndEnabled || Content.OrNullIfDestroyed() is not { } content
            || !Window.ToLocal(at.Position, at.Camera, out var pointer)) return;
        var way = contentStart + pointer - pointerStart - content.Anchored;
        for (int axis = 0; axis < 2; axis++)
        {
            if (!CanScroll(axis)) { way -= Along(axis, Part(way, axis)); continue; }
            if (Limit == ScrollLimit.Free) continue;
            float back = GetOverscroll(axis, Part(way, axis));
            way += Along(axis, Limit == ScrollLimit.Clamped ? back : back - ApplyResistance(back, Part(Window.Size, axis)));
        }
        content.Anchored += way;
    }

    /// <summary>Resistance: the farther the content is pulled beyond its end, the less it moves.</summary>
    static float ApplyResistance(float back, float room) => room <= 0 ? 0 : (1 - 1 / (MathF.Abs(back) * .55f / room + 1)) * room * MathF.Sign(back);

    public virtual void OnDragEnd(PointerEvent at) { if (at.Button == 0) dragging = false; }

    public virtual void OnWheel(PointerEvent at)
    {
        if (Sensitivity == 0) return;
        var way = new Vector2(CanScroll(0) && GetHiddenLength(0) > 0 ? at.Wheel.X : 0, CanScroll(1) && GetHiddenLength(1) > 0 ? -at.Wheel.Y : 0);
        // The mouse wheel normally scrolls vertically. If the content can only move horizontally, it does that.
        if (way == default && CanScroll(0) && GetHiddenLength(0) > 0) way.X = at.Wheel.Y;
        if (way == default) { At.Parent?.Owner.FindAbove<ITakesWheel>()?.OnWheel(at); return; }
        Speed = default;
        Content!.Anchored += way * (WheelStep * Sensitivity);
        if (Limit != ScrollLimit.Free) Content.Anchored += new Vector2(GetOverscroll(0), GetOverscroll(1));
    }

    protected internal override void OnDisabled()
    {
        dragging = false;
        Speed = default;
    }

    protected internal override void OnLateStep()
    {
        if (Content.OrNullIfDestroyed() is not { } content) return;
        float step = Clocks.RawStep;
        if (dragging) { if (step > 0) Speed = Vector2.Lerp(Speed, (content.Anchored - before) / step, Math.Clamp(step * 10, 0, 1)); }
        else if (step > 0) for (int axis = 0; axis < 2; axis++) if (CanScroll(axis)) MoveByItself(content, axis, step);
        before = content.Anchored;
        NotifyIfMoved();
    }

    void MoveByItself(UIRect content, int axis, float step)
    {
        float speed = Part(Speed, axis), back = Limit == ScrollLimit.Free ? 0 : GetOverscroll(axis);
        if (speed == 0 && back == 0) return;
        float at = Part(content.Anchored, axis), next;
        if (back != 0 && Limit == ScrollLimit.Springy) next = Smoothing.Damp(at, at + back, ref speed, SpringTime, step);
        else
        {
            speed *= MathF.Pow(SpeedKeptPerSecond, step);
            next = at + speed * step;
        }
        if (MathF.Abs(speed) < 1) { speed = 0; if (MathF.Abs(back) < .1f) next = at + back; }
        content.Anchored += Along(axis, next - at);
        if (Limit == ScrollLimit.Clamped) content.Anchored += Along(axis, GetOverscroll(axis));
        Speed += Along(axis, speed - Part(Speed, axis));
    }

    void NotifyIfMoved()
    {
        var now = new Vector2(HorizontalPosition, VerticalPosition);
        if (now == lastReportedPosition) return;
        lastReportedPosition = now;
        Moved?.Invoke();
        Changed.Raise(now);
    }
}
