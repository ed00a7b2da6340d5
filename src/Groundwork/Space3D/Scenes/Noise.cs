namespace Groundwork;

/// <summary>Noise functions. The results look random but are the same every time.</summary>
static class Noise
{
    internal static float GetRandom(int x, int y, int seed)
    {
        uint n = (uint)(x * 374761393 + y * 668265263 + seed * 974634777);
        n = (n ^ n >> 13) * 1274126177;
        return ((n ^ n >> 16) & 0xffffff) / (float)0xffffff;
    }

    /// <summary>Smooth noise from 0 to 1, with one wave per unit.</summary>
    internal static float GetSmooth(float x, float y, int seed)
    {
        int i = (int)MathF.Floor(x), k = (int)MathF.Floor(y);
        float u = x - i, v = y - k;
        (u, v) = (u * u * (3 - 2 * u), v * v * (3 - 2 * v));
        float low = float.Lerp(GetRandom(i, k, seed), GetRandom(i + 1, k, seed), u),
            high = float.Lerp(GetRandom(i, k + 1, seed), GetRandom(i + 1, k + 1, seed), u);
        return float.Lerp(low, high, v);
    }

    /// <summary>Several layers of noise with decreasing size, from -1 to 1.</summary>
    internal static float GetLayered(float x, float y, int seed, int octaves = 4)
    {
        float sum = 0, weight = 1, total = 0;
        for (int i = 0; i < octaves; i++, x *= 2.03f, y *= 2.03f, weight *= .5f) { sum += (GetSmooth(x, y, seed + i) * 2 - 1) * weight; total += weight; }
        return sum / total;
    }

    /// <summary>Rises smoothly from 0 to 1 between two values. If the first is the larger one, 1 is on the side of the smaller.</summary>
    internal static float SmoothStep(float from, float to, float value)
    {
        float t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }
}

/// <summary>A curved line over the terrain, through the given points.</summary>
sealed class LandLine
{
    readonly Vector2[] points;

    internal LandLine(string text)
    {
        var corners = text.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(part => ValueText.Read<Vector2>(part))
            .Select(at => new Vector4(at, 0, 0)).ToArray();
        points = [.. SolidShapes.Smooth(corners, 10).Select(at => new Vector2(at.X, at.Y))];
    }

    internal IReadOnlyList<Vector2> Points => points;

    internal float Distance(Vector2 to)
    {
        if (points.Length == 1) return Vector2.Distance(points[0], to);
        float nearest = float.MaxValue;
        for (int i = 0; i + 1 < points.Length; i++)
        {
            Vector2 way = points[i + 1] - points[i], off = to - points[i];
            float along = Math.Clamp(Vector2.Dot(off, way) / Math.Max(way.LengthSquared(), 1e-6f), 0, 1);
            nearest = MathF.Min(nearest, (off - way * along).LengthSquared());
        }
        return MathF.Sqrt(nearest);
    }

    /// <summary>Positions along the line at equal distances, with the direction at each.</summary>
    internal IEnumerable<(Vector2 At, Vector2 Along)> GetPositions(float interval)
    {
        float left = interval / 2;
        for (int i = 0; i + 1 < points.Length; i++)
        {
            var way = points[i + 1] - points[i];
            float length = way.Length();
            for (; left < length; left += interval) yield return (points[i] + way * (left / length), way / length);
            left -= length;
        }
    }
}
