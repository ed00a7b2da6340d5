namespace Groundwork;

/// <summary>Something that a ray can hit. It stands on the layer of its object.</summary>
public abstract class Solid : Component
{
    int version = -1;
    Vector3 min, max;
    Matrix4x4 back;

    protected internal override void OnEnabled() => Solids.All.Add(this);
    protected internal override void OnDisabled() => Solids.All.Remove(this);

    /// <summary>Its size has changed.</summary>
    protected void Changed() => version = -1;

    /// <summary>The corners of its own box, before the object's place and scale.</summary>
    private protected abstract (Vector3 Min, Vector3 Max) Span { get; }
    /// <summary>Distance to the first hit, in lengths of the direction; both are seen from the object.</summary>
    private protected abstract float? Meet(Vector3 from, Vector3 along, float limit);

    internal (Vector3 Min, Vector3 Max) Around { get { Settle(); return (min, max); } }

    void Settle()
    {
        var world = At.World;
        if (version == At.Version) return;
        version = At.Version;
        if (!Matrix4x4.Invert(world, out back)) back = default;
        var (low, high) = Span;
        (min, max) = (new(float.MaxValue), new(float.MinValue));
        for (int i = 0; i < 8; i++)
        {
            var corner = Vector3.Transform(new((i & 1) == 0 ? low.X : high.X, (i & 2) == 0 ? low.Y : high.Y, (i & 4) == 0 ? low.Z : high.Z), world);
            (min, max) = (Vector3.Min(min, corner), Vector3.Max(max, corner));
        }
    }

    /// <param name="over">1 by each part of the ray's direction.</param>
    internal float? Cast(Vector3 from, Vector3 along, Vector3 over, float limit)
    {
        Settle();
        var (near, far) = Solids.Pass(min, max, from, over);
        if (near > far || far < 0 || near > limit || back == default) return null;
        // From just before the solid on: single precision is poor after a long way.
        float skipped = MathF.Max(0, near - 1);
        return Meet(Vector3.Transform(from + along * skipped, back), Vector3.TransformNormal(along, back), limit - skipped) + skipped;
    }
}

/// <summary>A box of one unit, unless told otherwise, scaled and turned by its object.</summary>
public class SolidBox : Solid
{
    [Kept] Vector3 centre, size = Vector3.One;
    public Vector3 Centre { get => centre; set { centre = value; Changed(); } }
    public Vector3 Size { get => size; set { size = value; Changed(); } }

    private protected override (Vector3, Vector3) Span => (centre - size / 2, centre + size / 2);

    private protected override float? Meet(Vector3 from, Vector3 along, float limit)
    {
        var (low, high) = Span;
        var (near, far) = Solids.Pass(low, high, from, Vector3.One / along);
        return near >= 0 && near <= far && near <= limit ? near : null;
    }
}

/// <summary>An upright post with round ends: the body of a figure.</summary>
public class SolidPost : Solid
{
    [Kept] Vector3 centre;
    [Kept] float radius = .5f, height = 2;
    public Vector3 Centre { get => centre; set { centre = value; Changed(); } }
    public float Radius { get => radius; set { radius = value; Changed(); } }
    /// <summary>Over all, its ends included.</summary>
    public float Height { get => height; set { height = value; Changed(); } }

    float Half => MathF.Max(0, height / 2 - radius);
    private protected override (Vector3, Vector3) Span => (centre - new Vector3(radius, Half + radius, radius), centre + new Vector3(radius, Half + radius, radius));

    /// <summary>Its axis in the world, and how thick it is there.</summary>
    internal (Vector3 Low, Vector3 High, float Radius) Body
    {
        get
        {
            var scale = At.WorldScale;
            float wide = radius * MathF.Max(MathF.Abs(scale.X), MathF.Abs(scale.Z));
            float half = MathF.Max(0, height / 2 * MathF.Abs(scale.Y) - wide);
            var middle = At.ToWorld(centre);
            return (middle - new Vector3(0, half, 0), middle + new Vector3(0, half, 0), wide);
        }
    }

    private protected override float? Meet(Vector3 from, Vector3 along, float limit)
    {
        from -= centre;
        float best = float.MaxValue, half = Half;
        // The round wall between the two ends.
        float a = along.X * along.X + along.Z * along.Z, b = from.X * along.X + from.Z * along.Z, c = from.X * from.X + from.Z * from.Z - radius * radius;
        float root = b * b - a * c;
        if (a > 1e-12f && root >= 0 && (-b - MathF.Sqrt(root)) / a is >= 0 and var wall && MathF.Abs(from.Y + along.Y * wall) <= half) best = wall;
        Ball(half);
        Ball(-half);
        return best <= limit ? best : null;

        void Ball(float y)
        {
            var way = from - new Vector3(0, y, 0);
            float square = along.LengthSquared(), half = Vector3.Dot(way, along), rest = half * half - square * (way.LengthSquared() - radius * radius);
            if (rest >= 0 && (-half - MathF.Sqrt(rest)) / square is >= 0 and var hit && hit < best) best = hit;
        }
    }
}

/// <summary>The solids that stand somewhere now.</summary>
static class Solids
{
    internal static readonly List<Solid> All = [];

    /// <summary>Where a ray goes into a box and out of it, in lengths of its direction; it misses when the first is larger.</summary>
    internal static (float Near, float Far) Pass(Vector3 min, Vector3 max, Vector3 from, Vector3 over)
    {
        Vector3 a = (min - from) * over, b = (max - from) * over;
        // A ray along a face gives "no number" there, which must not count.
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
