namespace Groundwork;

public enum SlideDirection { Right, Left, Up, Down }

/// <summary>A slider: a value within limits, shown by a bar or a handle, which the player can drag.</summary>
public class SlideBar : Control, ITakesDrag
{
    [Kept] float minimum, maximum = 1, value;
    [Kept] SlideDirection direction;
    public EventSlots<float> Changed { get; } = new();
    public UIRect? FillBox, Handle;
    /// <summary>True to allow only integers.</summary>
    public bool Whole;

    /// <summary>Direction in which the value increases.</summary>
    public SlideDirection Direction { get => direction; set { direction = value; Show(); } }
    public float Minimum { get => minimum; set { minimum = float.IsFinite(value) ? value : 0; Value = this.value; } }
    public float Maximum { get => maximum; set { maximum = float.IsFinite(value) ? value : 1; Value = this.value; } }

    public virtual float Value
    {
        get => value;
        set
        {
            float before = this.value;
            SetWithoutNotify(value);
            if (before != this.value) Changed.Raise(this.value);
        }
    }

    /// <summary>The value as a fraction of the range between minimum and maximum.</summary>
    public float Share
    {
        get => maximum > minimum ? Math.Clamp((value - minimum) / (maximum - minimum), 0, 1) : 0;
        set => Value = minimum + (maximum - minimum) * value;
    }

    /// <summary>Sets the value without notifying the listeners.</summary>
    public void SetWithoutNotify(float value)
    {
        this.value = ClampToRange(value);
        Show();
    }

    /// <summary>Limits a value to the allowed range. NaN counts as the minimum, so that a division by zero leaves the bar empty.</summary>
    float ClampToRange(float wanted)
    {
        if (float.IsNaN(wanted)) return minimum;
        if (Whole) wanted = MathF.Round(wanted);
        return MathF.Max(minimum, MathF.Min(maximum, wanted));
    }

    public override void OnDown(PointerEvent e)
    {
        base.OnDown(e);
        MoveTo(e);
    }
    public virtual void OnDragBegin(PointerEvent e) { }
    public virtual void OnDrag(PointerEvent e) => MoveTo(e);
    public virtual void OnDragEnd(PointerEvent e) { }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        SetWithoutNotify(value);
    }

    bool IsVertical => direction is SlideDirection.Up or SlideDirection.Down;
    bool IsReversed => direction is SlideDirection.Left or SlideDirection.Down;

    void MoveTo(PointerEvent e)
    {
        var track = (Handle.IfAlive() ?? FillBox.IfAlive())?.At.Parent?.Rect ?? At.Rect;
        if (!CanAct || track is null || !track.ToLocal(e.Position, e.Camera, out var local)) return;
        var (inner, length) = (track.Inner, IsVertical ? track.Height : track.Width);
        if (length <= 0) return;
        float fraction = Math.Clamp((IsVertical ? local.Y - inner.Y : local.X - inner.X) / length, 0, 1);
        Share = IsReversed ? 1 - fraction : fraction;
    }

    void Show()
    {
        float fraction = Share, low = IsReversed ? 1 - fraction : 0, high = IsReversed ? 1 : fraction;
        if (FillBox.IfAlive() is { } fill)
        {
            if (fill.Get<Picture>() is { Kind: PictureKind.Filled } picture) picture.Fill = fraction; else SetExtent(fill, low, high);
        }
        if (Handle.IfAlive() is not { } handle) return;
        // Centres the handle on the value, independent of its pivot in the layout.
        handle.Pivot = IsVertical ? handle.Pivot with { Y = .5f } : handle.Pivot with { X = .5f };
        handle.Anchored = IsVertical ? handle.Anchored with { Y = 0 } : handle.Anchored with { X = 0 };
        SetExtent(handle, IsReversed ? low : high, IsReversed ? low : high);
    }

    void SetExtent(UIRect box, float from, float to)
    {
        box.AnchorMin = IsVertical ? box.AnchorMin with { Y = from } : box.AnchorMin with { X = from };
        box.AnchorMax = IsVertical ? box.AnchorMax with { Y = to } : box.AnchorMax with { X = to };
    }
}
