namespace Groundwork;

/// <summary>Creates the basic shapes of models as lists of triangles. Their vertices are ordered so that the cross product points outwards.</summary>
static class SolidShapes
{
    /// <summary>Rotates a profile of (radius, height) around the vertical axis. With less than a full turn the shape stays open.</summary>
    internal static List<Vector3> Lathe(IReadOnlyList<Vector2> profile, int sides, float from = 0, float arc = 360)
    {
        var list = new List<Vector3>();
        for (int i = 0; i + 1 < profile.Count; i++)
            for (int s = 0; s < sides; s++)
            {
                Vector3 a = GetPoint(profile[i], s), b = GetPoint(profile[i], s + 1), c = GetPoint(profile[i + 1], s + 1),
                    d = GetPoint(profile[i + 1], s);
                if (profile[i].X > 0) list.AddRange([a, b, c]);
                if (profile[i + 1].X > 0) list.AddRange([a, c, d]);
            }
        return list;

        Vector3 GetPoint(Vector2 point, int side)
        {
            float angle = (from + arc * (side == sides && arc >= 360 ? 0 : side) / sides) * MathF.PI / 180;
            return new(point.X * MathF.Sin(angle), point.Y, point.X * MathF.Cos(angle));
        }
    }

    /// <summary>A sphere with diameter 1, or the part between two heights from -1 to 1.</summary>
    internal static List<Vector3> Ball(int sides, float low = -1, float high = 1)
    {
        int rings = Math.Max(2, sides / 2);
        float first = MathF.Asin(Math.Clamp(low, -1, 1)), last = MathF.Asin(Math.Clamp(high, -1, 1));
        var profile = new List<Vector2>();
        if (low > -1) profile.Add(new(0, low / 2));
        for (int i = 0; i <= rings; i++)
        {
            float angle = first + (last - first) * i / rings;
            profile.Add(new(MathF.Cos(angle) < 1e-5f ? 0 : MathF.Cos(angle) / 2, MathF.Sin(angle) / 2));
        }
        if (high < 1) profile.Add(new(0, high / 2));
        return Lathe(profile, sides);
    }

    /// <summary>A box with side 1. Its top can be smaller, and its vertical edges can be cut off.</summary>
    internal static List<Vector3> Box(Vector2 top, float cut)
    {
        const float half = .5f;
        float inner = half - cut;
        Vector2[] plan = cut <= 0 ? [new(-half, -half), new(half, -half), new(half, half), new(-half, half)]
            : [new(-inner, -half), new(inner, -half), new(half, -inner), new(half, inner), new(inner, half), new(-inner, half), new(-half, inner),
                new(-half, -inner)];
        return ConnectRings([Ring(plan, -.5f, Vector2.One), Ring(plan, .5f, top)]);

        static Vector3[] Ring(Vector2[] plan, float y, Vector2 size) => [.. plan.Select(point => new Vector3(point.X * size.X, y, point.Y * size.Y))];
    }

    /// <summary>
    /// Connects rings with equal numbers of points, from the lowest to the highest. Points are counter-clockwise seen from below. If
    /// <c>closed</c> is set, both ends are filled.
    /// </summary>
    internal static List<Vector3> ConnectRings(IReadOnlyList<Vector3[]> rings, bool closed = true)
    {
        var list = new List<Vector3>();
        for (int r = 0; r + 1 < rings.Count; r++)
            for (int i = 0, n = rings[r].Length; i < n; i++)
            {
                Vector3 a = rings[r][i], b = rings[r][(i + 1) % n], c = rings[r + 1][(i + 1) % n], d = rings[r + 1][i];
                Add(list, a, c, b);
                Add(list, a, d, c);
            }
        if (!closed) return list;
        for (int i = 1; i + 1 < rings[0].Length; i++)
        {
            Add(list, rings[0][0], rings[0][i], rings[0][i + 1]);
            Add(list, rings[^1][0], rings[^1][i + 1], rings[^1][i]);
        }
        return list;
    }

    static void Add(List<Vector3> list, Vector3 a, Vector3 b, Vector3 c)
    {
        if (Vector3.Cross(b - a, c - a).LengthSquared() > 1e-14f) list.AddRange([a, b, c]);
    }

    /// <summary>A tube through points that each have a radius, with a smooth path between them. A radius of 0 makes a pointed end.</summary>
    internal static List<Vector3> Tube(IReadOnlyList<Vector4> path, int sides, int steps, Vector2 flatness)
    {
        var points = Smooth(path, steps);
        var rings = new List<Vector3[]>();
        var side = Vector3.UnitX;
        for (int i = 0; i < points.Count; i++)
        {
            var along = Vector3.Normalize(ToVector3(points[Math.Min(i + 1, points.Count - 1)]) - ToVector3(points[Math.Max(i - 1, 0)]));
            side -= along * Vector3.Dot(side, along);
            side = side.LengthSquared() < 1e-6f ? Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Z) < .9f ? Vector3.UnitZ : Vector3.UnitX))
                : Vector3.Normalize(side);
            var other = Vector3.Cross(along, side);
            var ring = new Vector3[sides];
            for (int s = 0; s < sides; s++)
            {
                float angle = -MathF.Tau * s / sides;
                ring[s] = ToVector3(points[i]) + (side * MathF.Cos(angle) * flatness.X + other * MathF.Sin(angle) * flatness.Y) * points[i].W;
            }
            rings.Add(ring);
        }
        return ConnectRings(rings);

        static Vector3 ToVector3(Vector4 point) => new(point.X, point.Y, point.Z);
    }

    internal static List<Vector4> Smooth(IReadOnlyList<Vector4> path, int steps)
    {
        if (steps <= 1 || path.Count < 3) return [.. path];
        var list = new List<Vector4>();
        for (int i = 0; i + 1 < path.Count; i++)
        {
            Vector4 before = path[Math.Max(i - 1, 0)], a = path[i], b = path[i + 1], after = path[Math.Min(i + 2, path.Count - 1)];
            for (int k = 0; k < steps; k++)
            {
                float t = (float)k / steps;
                list.Add(.5f * (2 * a + (b - before) * t + (2 * before - 5 * a + 4 * b - after) * t * t
                    + (3 * a - before - 3 * b + after) * t * t * t));
            }
        }
        list.Add(path[^1]);
        return list;
    }

    /// <summary>
    /// Gives a vertical outline a thickness along z. Its points are counter-clockwise seen from the front (-z). The edge can be thinner than the
    /// middle.
    /// </summary>
    internal static List<Vector3> Extrude(IReadOnlyList<Vector2> outline, float thick, float edge)
    {
        var front = Triangulate(outline);
        var middle = outline.Aggregate(Vector2.Zero, (sum, point) => sum + point) / outline.Count;
        Vector3 Front(int i) => new(middle + (outline[i] - middle) * (1 - edge), -thick / 2);
        Vector3 Back(int i) => Front(i) with { Z = thick / 2 };
        Vector3 Rim(int i) => new(outline[i], 0);
        var list = new List<Vector3>();
        foreach (var (a, b, c) in front)
        {
            Add(list, Front(a), Front(c), Front(b));
            Add(list, Back(a), Back(b), Back(c));
        }
        for (int i = 0, n = outline.Count; i < n; i++)
        {
            int next = (i + 1) % n;
            if (edge > 0)
            {
                Quad(Front(i), Front(next), Rim(next), Rim(i));
                Quad(Rim(i), Rim(next), Back(next), Back(i));
            }
            else Quad(Front(i), Front(next), Back(next), Back(i));
        }
        return list;

        void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d) { Add(list, a, b, c); Add(list, a, c, d); }
    }

    /// <summary>Divides a simple polygon into triangles by ear clipping.</summary>
    static List<(int, int, int)> Triangulate(IReadOnlyList<Vector2> outline)
    {
        var left = Enumerable.Range(0, outline.Count).ToList();
        var list = new List<(int, int, int)>();
        for (int tries = 0; left.Count > 2 && tries < outline.Count * outline.Count; tries++)
            for (int i = 0; i < left.Count; i++)
            {
                int a = left[(i + left.Count - 1) % left.Count], b = left[i], c = left[(i + 1) % left.Count];
                bool containsPoint = left.Any(other => other != a && other != b && other != c
                    && IsInTriangle(outline[other], outline[a], outline[b], outline[c]));
                if (containsPoint || CrossProduct(outline[a], outline[b], outline[c]) <= 0) continue;
                list.Add((a, b, c));
                left.RemoveAt(i);
                break;
            }
        return list;

        static float CrossProduct(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        static bool IsInTriangle(Vector2 p, Vector2 a, Vector2 b, Vector2 c) =>
            CrossProduct(a, b, p) >= 0 && CrossProduct(b, c, p) >= 0 && CrossProduct(c, a, p) >= 0;
    }

    /// <summary>A hip roof over a square with side 1, from height 0 to 1. Its surfaces sag, and its corners can be turned up.</summary>
    /// <param name="ridge">Length of the ridge as a fraction of the width; 0 makes a pyramid.</param>
    internal static List<Vector3> Roof(float ridge, float curl, float sag, float thick)
    {
        const int Along = 6, Up = 5;
        var list = new List<Vector3>();
        for (int side = 0; side < 4; side++)
        {
            for (int u = 0; u < Along; u++)
                for (int v = 0; v < Up; v++)
                {
                    Vector3 a = GetPoint(side, u, v), b = GetPoint(side, u + 1, v), c = GetPoint(side, u + 1, v + 1), d = GetPoint(side, u, v + 1);
                    Add(list, a, b, c);
                    Add(list, a, c, d);
                }
            for (int u = 0; u < Along; u++)
            {
                Vector3 a = GetPoint(side, u, 0), b = GetPoint(side, u + 1, 0), low = new(0, -thick, 0), inner = new(.55f, 1, .55f);
                Add(list, a + low, b + low, b);
                Add(list, a + low, b, a);
                Add(list, a + low, a * inner + low, b * inner + low);
                Add(list, a + low, b * inner + low, b + low);
            }
        }
        return list;

        Vector3 GetPoint(int side, int u, int v)
        {
            float s = (float)u / Along * 2 - 1, t = (float)v / Up;
            float y = t * (1 - sag * (1 - t)) + curl * MathF.Pow(MathF.Abs(s), 4) * (1 - t) * (1 - t);
            float halfDepth = .5f * (1 - t), wide = side % 2 == 0 ? .5f * (1 - t) + ridge / 2 * t : halfDepth;
            // The ridge is above sides 0 and 2, which run along z. Sides 1 and 3 are the ends.
            float reach = side % 2 == 0 ? halfDepth : .5f * (1 - t) + ridge / 2 * t;
            float turn = 1 + curl * .25f * MathF.Pow(MathF.Abs(s), 4) * (1 - t);
            var flat = new Vector2(s * wide, reach) * turn;
            return side switch { 0 => new(flat.X, y, flat.Y), 1 => new(flat.Y, y, -flat.X), 2 => new(-flat.X, y, -flat.Y), _ =>
                new(-flat.Y, y, flat.X) };
        }
    }
}
