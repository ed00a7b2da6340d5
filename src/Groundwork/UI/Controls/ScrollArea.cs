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
    Vector2 pointerStart, contentStart, lastAnchored;
    Vector2 lastReportedPosition = new(0, 1);

    /// <summary>Speed of the content after it was released, in units per second.</summary>
    public Vector2 Speed { get; set; }
    /// <summary>For <see cref="RecyclingList"/>, which has to follow every movement. <see cref="Changed"/> is for other listeners.</summary>
    internal event Action? Moved;

    internal UIRect Viewport => View.IfAlive() ?? At.Rect ?? Add<UIRect>();

    public virtual float HorizontalPosition { get => GetPosition(0); set => SetPosition(0, value); }
    public virtual float VerticalPosition { get => GetPosition(1); set => SetPosition(1, value); }

    static float GetValue(Vector2 both, int axis) => axis == 0 ? both.X : both.Y;
    static Vector2 ToVector(int axis, float length) => axis == 0 ? new(length, 0) : new(0, length);

    /// <summary>The rectangle of the content in the coordinates of the visible area.</summary>
    Extent GetContentArea()
    {
        var content = Content!;
        if (content.At.Parent == Viewport.At && content.At.Scale == Vector3.One)
        {
            var (inner, at) = (content.Inner, content.At.LocalPosition);
            return inner with { X = inner.X + at.X, Y = inner.Y + at.Y };
        }
        Span<Vector3> four = stackalloc Vector3[4];
        content.GetCorners(four);
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var corner in four)
        {
            var local = Viewport.At.ToLocal(corner);
            (min, max) = (Vector2.Min(min, new(local.X, local.Y)), Vector2.Max(max, new(local.X, local.Y)));
        }
        return Extent.Between(min, max);
    }

    /// <summary>Length of the content that is not visible on an axis; 0 or less if everything fits.</summary>
    float GetHiddenLength(int axis) => GetValue(GetContentArea().Size - Viewport.Inner.Size, axis);
    bool CanScroll(int axis) => (axis == 0 ? Horizontal : Vertical) && Content.IfAlive() is not null;

    float GetPosition(int axis)
    {
        if (Content.IfAlive() is null) return axis;
        LayoutPass.UpdateIfOutdated();
        float hidden = GetHiddenLength(axis);
        return hidden <= .01f ? axis : GetValue(Viewport.Inner.Min - GetContentArea().Min, axis) / hidden;
    }

    void SetPosition(int axis, float value)
    {
        if (Content.IfAlive() is not { } content || float.IsNaN(value)) return;
        LayoutPass.UpdateIfOutdated();
        float hidden = GetHiddenLength(axis);
        if (hidden <= .01f) return;
        float offset = GetValue(Viewport.Inner.Min - GetContentArea().Min, axis) - value * hidden;
        if (MathF.Abs(offset) < .001f) return;
        Speed -= ToVector(axis, GetValue(Speed, axis));
        MoveContent(ToVector(axis, offset));
        Moved?.Invoke();
    }

    /// <summary>Moves the content without interrupting a drag.</summary>
    internal void MoveContent(Vector2 offset)
    {
        if (Content.IfAlive() is not { } content) return;
        content.Anchored += offset;
        contentStart += offset;
        lastAnchored += offset;
    }

    /// <summary>The distance back to the nearest allowed position. Content that is smaller than the area is aligned by its pivot.</summary>
    float GetOverscroll(int axis, float moved = 0)
    {
        var (view, content) = (Viewport.Inner, GetContentArea());
        float viewLength = GetValue(view.Size, axis), length = GetValue(content.Size, axis);
        float low = GetValue(content.Min - view.Min, axis) + moved, high = low + length - viewLength;
        if (length <= viewLength) return (viewLength - length) * GetValue(Content!.Pivot, axis) - low;
        return low > 0 ? -low : high < 0 ? -high : 0;
    }

    public virtual void OnDragPrepared(PointerEvent e) => Speed = default;

    public virtual void OnDragBegin(PointerEvent e)
    {
        if (!IsActiveAndEnabled || Sensitivity == 0 || Content.IfAlive() is not { } content) return;
        Viewport.ToLocal(e.Position, e.Camera, out pointerStart);
        contentStart = lastAnchored = content.Anchored;
        dragging = true;
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (!dragging || !IsActiveAndEnabled || Content.IfAlive() is not { } content
            || !Viewport.ToLocal(e.Position, e.Camera, out var pointer)) return;
        var offset = contentStart + pointer - pointerStart - content.Anchored;
        for (int axis = 0; axis < 2; axis++)
        {
            if (!CanScroll(axis)) { offset -= ToVector(axis, GetValue(offset, axis)); continue; }
            if (Limit == ScrollLimit.Free) continue;
            float back = GetOverscroll(axis, GetValue(offset, axis));
            offset += ToVector(axis, Limit == ScrollLimit.Clamped ? back : back - ApplyResistance(back, GetValue(Viewport.Size, axis)));
        }
        content.Anchored += offset;
    }

    /// <summary>Resistance: the farther the content is pulled beyond its end, the less it moves.</summary>
    static float ApplyResistance(float back, float size) => size <= 0 ? 0 : (1 - 1 / (MathF.Abs(back) * .55f / size + 1)) * size * MathF.Sign(back);

    public virtual void OnDragEnd(PointerEvent e) => dragging = false;

    public virtual void OnWheel(PointerEvent e)
    {
        if (Sensitivity == 0) return;
        var offset = new Vector2(CanScroll(0) && GetHiddenLength(0) > 0 ? -e.Wheel.X : 0, CanScroll(1) && GetHiddenLength(1) > 0 ? -e.Wheel.Y : 0);
        // The mouse wheel normally scrolls vertically. If the content can only move horizontally, it does that.
        if (offset == default && CanScroll(0) && GetHiddenLength(0) > 0) offset.X = e.Wheel.Y;
        if (offset == default) { At.Parent?.Owner.FindAbove<ITakesWheel>()?.OnWheel(e); return; }
        Speed = default;
        Content!.Anchored += offset * (WheelStep * Sensitivity);
        if (Limit != ScrollLimit.Free) Content.Anchored += new Vector2(GetOverscroll(0), GetOverscroll(1));
    }

    protected internal override void OnDisabled()
    {
        dragging = false;
        Speed = default;
    }

    protected internal override void OnLateStep()
    {
        if (Content.IfAlive() is not { } content) return;
        float step = Clocks.RawStep;
        if (dragging) { if (step > 0) Speed = Vector2.Lerp(Speed, (content.Anchored - lastAnchored) / step, Math.Clamp(step * 10, 0, 1)); }
        else if (step > 0) for (int axis = 0; axis < 2; axis++) if (CanScroll(axis)) Glide(content, axis, step);
        lastAnchored = content.Anchored;
        NotifyIfMoved();
    }

    void Glide(UIRect content, int axis, float step)
    {
        float speed = GetValue(Speed, axis), back = Limit == ScrollLimit.Free ? 0 : GetOverscroll(axis);
        if (speed == 0 && back == 0) return;
        float at = GetValue(content.Anchored, axis), next;
        if (back != 0 && Limit == ScrollLimit.Springy) next = Smoothing.Damp(at, at + back, ref speed, SpringTime, step);
        else
        {
            speed *= MathF.Pow(SpeedKeptPerSecond, step);
            next = at + speed * step;
        }
        if (MathF.Abs(speed) < 1) { speed = 0; if (MathF.Abs(back) < .1f) next = at + back; }
        content.Anchored += ToVector(axis, next - at);
        if (Limit == ScrollLimit.Clamped) content.Anchored += ToVector(axis, GetOverscroll(axis));
        Speed += ToVector(axis, speed - GetValue(Speed, axis));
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
