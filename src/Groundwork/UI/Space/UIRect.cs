namespace Groundwork;

/// <summary>
/// Makes its object a rectangle of the interface. Anchors are fractions of the parent's rectangle, all other values are in interface units. Sizes
/// are calculated when read, so they are always up to date.
/// </summary>
public class UIRect : Component
{
    [Kept] Vector2 anchorMin = new(.5f, .5f), anchorMax = new(.5f, .5f), pivot = new(.5f, .5f), anchored, sizeDelta = new(100, 100);

    public Vector2 AnchorMin { get => anchorMin; set => SetSizeValue(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => SetSizeValue(ref anchorMax, value); }
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }
    /// <summary>Position of the pivot relative to the anchors.</summary>
    public Vector2 Anchored { get => anchored; set => Set(ref anchored, value); }
    /// <summary>Size minus the distance between the anchors.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => SetSizeValue(ref sizeDelta, value); }

    public Vector3 Anchored3D
    {
        get => new(anchored, At.LocalPosition.Z);
        set { At.LocalPosition = At.LocalPosition with { Z = value.Z }; Anchored = new(value.X, value.Y); }
    }

    public Vector2 OffsetMin
    {
        get => anchored - sizeDelta * pivot;
        set { var growth = OffsetMin - value; sizeDelta += growth; anchored -= growth * (Vector2.One - pivot); LayoutPass.Invalidate(); OnChanged(); }
    }

    public Vector2 OffsetMax
    {
        get => anchored + sizeDelta * (Vector2.One - pivot);
        set { var growth = value - OffsetMax; sizeDelta += growth; anchored += growth * pivot; LayoutPass.Invalidate(); OnChanged(); }
    }

    Extent ParentArea => At.Parent?.Rect is { } above ? above.Inner : ScreenSpace.Area;

    public Vector2 Size => ParentArea.Size * (anchorMax - anchorMin) + sizeDelta;
    public float Width { get => Size.X; set => SizeDelta = sizeDelta with { X = value - ParentArea.Width * (anchorMax.X - anchorMin.X) }; }
    public float Height { get => Size.Y; set => SizeDelta = sizeDelta with { Y = value - ParentArea.Height * (anchorMax.Y - anchorMin.Y) }; }

    /// <summary>The rectangle relative to its own pivot.</summary>
    public Extent Inner { get { var size = Size; return new(-size.X * pivot.X, -size.Y * pivot.Y, size.X, size.Y); } }

    internal Vector3 GetPosition(float depth) => new(AnchorPoint + anchored, depth);
    internal void SetPosition(Vector3 place) => anchored = new Vector2(place.X, place.Y) - AnchorPoint;
    Vector2 AnchorPoint { get { var around = ParentArea; return around.Min + around.Size * (anchorMin + (anchorMax - anchorMin) * pivot); } }

    /// <summary>Fills the parent, except for these distances from its edges.</summary>
    public void Stretch(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        (anchorMin, anchorMax) = (Vector2.Zero, Vector2.One);
        var size = new Vector2(-left - right, -bottom - top);
        (sizeDelta, anchored) = (size, new Vector2(left, bottom) + size * pivot);
        LayoutPass.Invalidate();
        OnChanged();
    }

    /// <summary>The corners in the world: bottom left, top left, top right, bottom right.</summary>
    public void GetCorners(Span<Vector3> corners)
    {
        var r = Inner;
        corners[0] = At.ToWorld(new(r.X, r.Y, 0));
        corners[1] = At.ToWorld(new(r.X, r.Top, 0));
        corners[2] = At.ToWorld(new(r.Right, r.Top, 0));
        corners[3] = At.ToWorld(new(r.Right, r.Y, 0));
    }

    /// <summary>Converts a point on the screen. If the camera is null, that of the interface is used.</summary>
    public bool ToWorld(Vector2 screen, Camera? camera, out Vector3 world)
    {
        if (camera is null) { world = new(ScreenSpace.ToPlane(screen), At.Position.Z); return true; }
        var (from, direction) = camera.Ray(screen);
        var normal = At.Forward;
        float slope = Vector3.Dot(normal, direction);
        float length = MathF.Abs(slope) < 1e-6f ? -1 : Vector3.Dot(At.Position - from, normal) / slope;
        world = length < 0 ? default : from + direction * length;
        return length >= 0;
    }

    public bool ToLocal(Vector2 screen, Camera? camera, out Vector2 local)
    {
        bool hit = ToWorld(screen, camera, out var world);
        var at = hit ? At.ToLocal(world) : default;
        local = new(at.X, at.Y);
        return hit;
    }

    /// <summary>True if the point on the screen is inside. With scale 0 no point is.</summary>
    public bool ContainsPoint(Vector2 screen, Camera? camera = null)
    {
        if (camera is not null) return ToLocal(screen, camera, out var seen) && Inner.Contains(seen);
        var world = At.World;
        float area = world.M11 * world.M22 - world.M12 * world.M21;
        if (MathF.Abs(area) < 1e-9f) return false;
        var way = ScreenSpace.ToPlane(screen) - new Vector2(world.M41, world.M42);
        return Inner.Contains(new((way.X * world.M22 - way.Y * world.M21) / area, (way.Y * world.M11 - way.X * world.M12) / area));
    }

    /// <summary>The area of another rectangle and its descendants, in this one's coordinates.</summary>
    public Extent GetBounds(UIRect other)
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        Span<Vector3> corners = stackalloc Vector3[4];
        foreach (var box in other.Owner.FindAllBelow<UIRect>())
        {
            box.GetCorners(corners);
            foreach (var corner in corners)
            {
                var local = At.ToLocal(corner);
                min = Vector2.Min(min, new(local.X, local.Y));
                max = Vector2.Max(max, new(local.X, local.Y));
            }
        }
        return max.X < min.X ? default : Extent.Between(min, max);
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        OnChanged();
    }

    /// <summary>Sets a value that can change the size, so the layout has to be updated.</summary>
    void SetSizeValue(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        LayoutPass.Invalidate();
        Set(ref field, value);
    }

    void OnChanged() => Owner?.At.Invalidate();

    protected internal override void OnEnabled() => LayoutPass.Invalidate();
    protected internal override void OnDisabled() => LayoutPass.Invalidate();
}
