namespace Groundwork;

/// <summary>Base of shapes that rays can hit. The layer is that of the object.</summary>
public abstract class Collider : Component
{
    int version = -1;
    Vector3 min, max;
    Matrix4x4 worldToLocal;

    protected internal override void OnEnabled() => ActiveColliders.All.Add(this);
    protected internal override void OnDisabled() => ActiveColliders.All.Remove(this);

    /// <summary>Call this after the size has changed.</summary>
    protected void OnSizeChanged() => version = -1;

    /// <summary>The bounding box before the object's transformation.</summary>
    private protected abstract (Vector3 Min, Vector3 Max) Bounds { get; }
    /// <summary>
    /// Distance to the first hit as a multiple of the direction's length; null if there is none. Both vectors are in the object's coordinates.
    /// </summary>
    private protected abstract float? Intersect(Vector3 from, Vector3 direction, float limit);

    internal (Vector3 Min, Vector3 Max) WorldBounds { get { UpdateWorldBounds(); return (min, max); } }

    void UpdateWorldBounds()
    {
        var world = At.World;
        if (version == At.Version) return;
        version = At.Version;
        if (!Matrix4x4.Invert(world, out worldToLocal)) worldToLocal = default;
        var (low, high) = Bounds;
        (min, max) = (new(float.MaxValue), new(float.MinValue));
        for (int i = 0; i < 8; i++)
        {
            var corner = Vector3.Transform(new((i & 1) == 0 ? low.X : high.X, (i & 2) == 0 ? low.Y : high.Y, (i & 4) == 0 ? low.Z : high.Z), world);
            (min, max) = (Vector3.Min(min, corner), Vector3.Max(max, corner));
        }
    }

    /// <param name="inverseDirection">The reciprocal of each component of the direction.</param>
    internal float? Cast(Vector3 from, Vector3 direction, Vector3 inverseDirection, float limit)
    {
        UpdateWorldBounds();
        var (near, far) = ActiveColliders.IntersectBox(min, max, from, inverseDirection);
        if (near > far || far < 0 || near > limit || worldToLocal == default) return null;
        // Start just in front of the object, because floats lose precision over long distances.
        float skipped = MathF.Max(0, near - 1);
        return Intersect(Vector3.Transform(from + direction * skipped, worldToLocal), Vector3.TransformNormal(direction, worldToLocal),
            limit - skipped)
            + skipped;
    }
}

/// <summary>A box, transformed with its object. The default size is 1.</summary>
public class BoxCollider : Collider
{
    [Kept] Vector3 centre, size = Vector3.One;
    public Vector3 Centre { get => centre; set { centre = value; OnSizeChanged(); } }
    public Vector3 Size { get => size; set { size = value; OnSizeChanged(); } }

    private protected override (Vector3, Vector3) Bounds => (centre - size / 2, centre + size / 2);

    private protected override float? Intersect(Vector3 from, Vector3 direction, float limit)
    {
        var (low, high) = Bounds;
        var (near, far) = ActiveColliders.IntersectBox(low, high, from, Vector3.One / direction);
        return near >= 0 && near <= far && near <= limit ? near : null;
    }
}

/// <summary>A vertical capsule, as the shape of a character.</summary>
public class CapsuleCollider : Collider
{
    [Kept] Vector3 centre;
    [Kept] float radius = .5f, height = 2;
    public Vector3 Centre { get => centre; set { centre = value; OnSizeChanged(); } }
    public float Radius { get => radius; set { radius = value; OnSizeChanged(); } }
    /// <summary>Total height, including the rounded ends.</summary>
    public float Height { get => height; set { height = value; OnSizeChanged(); } }

    float HalfAxis => MathF.Max(0, height / 2 - radius);
    private protected override (Vector3, Vector3) Bounds =>
        (centre - new Vector3(radius, HalfAxis + radius, radius), centre + new Vector3(radius, HalfAxis + radius, radius));

    /// <summary>The capsule's axis and radius in the world.</summary>
    internal (Vector3 Low, Vector3 High, float Radius) WorldCapsule
    {
        get
        {
            var scale = At.WorldScale;
            float worldRadius = radius * MathF.Max(MathF.Abs(scale.X), MathF.Abs(scale.Z));
            float half = MathF.Max(0, height / 2 * MathF.Abs(scale.Y) - worldRadius);
            var middle = At.ToWorld(centre);
            return (middle - new Vector3(0, half, 0), middle + new Vector3(0, half, 0), worldRadius);
        }
    }

    private protected override float? Intersect(Vector3 from, Vector3 direction, float limit)
    {
        from -= centre;
        float best = float.MaxValue, half = HalfAxis;
        // The cylinder between the two ends.
        float a = direction.X * direction.X + direction.Z * direction.Z, b = from.X * direction.X + from.Z * direction.Z, c = from.X * from.X
            + from.Z * from.Z - radius * radius;
        float root = b * b - a * c;
        if (a > 1e-12f && root >= 0 && (-b - MathF.Sqrt(root)) / a is >= 0 and var wall && MathF.Abs(from.Y + direction.Y * wall) <= half)
            best = wall;
        IntersectSphere(half);
        IntersectSphere(-half);
        return best <= limit ? best : null;

        void IntersectSphere(float y)
        {
            var offset = from - new Vector3(0, y, 0);
            float square = direction.LengthSquared(), half = Vector3.Dot(offset, direction),
                rest = half * half - square * (offset.LengthSquared() - radius * radius);
            if (rest >= 0 && (-half - MathF.Sqrt(rest)) / square is >= 0 and var hit && hit < best) best = hit;
        }
    }
}

/// <summary>All active solids.</summary>
static class ActiveColliders
{
    internal static readonly List<Collider> All = [];

    /// <summary>
    /// The distances at which a ray enters and leaves a box, as multiples of the direction's length. It misses the box if Near is greater than
    /// Far.
    /// </summary>
    internal static (float Near, float Far) IntersectBox(Vector3 min, Vector3 max, Vector3 from, Vector3 inverseDirection)
    {
        Vector3 a = (min - from) * inverseDirection, b = (max - from) * inverseDirection;
        // For a ray along a face the calculation gives NaN, which must be ignored.
        float near = float.NegativeInfinity, far = float.PositiveInfinity;
        for (int i = 0; i < 3; i++)
        {
            if (float.IsNaN(a[i]) || float.IsNaN(b[i])) continue;
            near = MathF.Max(near, MathF.Min(a[i], b[i]));
            far = MathF.Min(far, MathF.Max(a[i], b[i]));
        }
        return (near, far);
    }
}
