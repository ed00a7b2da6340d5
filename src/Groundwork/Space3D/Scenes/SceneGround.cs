namespace Groundwork;

/// <summary>The terrain of a scene: heights on a square grid whose cells are divided into triangles, and a map of sunlight.</summary>
public sealed class SceneGround
{
    readonly float[] heights;
    readonly int count;
    byte[] sun = [255];
    int sunCount = 1;

    internal SceneGround(Vector2 middle, float size, float cell, Func<Vector2, float> height)
    {
        Cell = cell;
        count = (int)MathF.Round(size / cell) + 1;
        float half = cell * (count - 1) / 2;
        Extent = new(middle.X - half, middle.Y - half, half * 2, half * 2);
        heights = new float[count * count];
        Parallel.For(0, count, z => { for (int x = 0; x < count; x++) heights[z * count + x] = height(new(Extent.X + x * cell, Extent.Y + z * cell)); });
    }

    public Extent Extent { get; }
    public float Cell { get; }
    /// <summary>The area in which characters can walk. It excludes a strip at the edge, so that players don't see where the terrain ends.</summary>
    public Extent WalkableArea { get; internal set; }
    /// <summary>Number of cells on each side.</summary>
    public int Count => count - 1;
    /// <summary>Height of the water surface; null without water.</summary>
    public float? Water { get; internal set; }
    /// <summary>Walkable triangles above the terrain, such as platforms, steps and bridges. Three points for each triangle.</summary>
    public IReadOnlyList<Vector3> Floors { get; internal set; } = [];
    /// <summary>Obstacles such as houses, walls and tree trunks.</summary>
    public IReadOnlyList<ModelCollider> Colliders { get; internal set; } = [];

    /// <summary>A point of the height grid.</summary>
    public Vector3 GetPoint(int x, int z) => new(Extent.X + x * Cell, heights[z * count + x], Extent.Y + z * Cell);

    /// <summary>The vertices of the terrain, for rays.</summary>
    internal Vector3[] Corners
    {
        get
        {
            var all = new Vector3[count * count];
            for (int i = 0; i < all.Length; i++) all[i] = GetPoint(i % count, i / count);
            return all;
        }
    }

    /// <summary>The triangles of the terrain: three indexes of <see cref="Corners"/> for each.</summary>
    internal int[] Faces
    {
        get
        {
            var faces = new List<int>(Count * Count * 6);
            for (int z = 0; z < Count; z++)
                for (int x = 0; x < Count; x++)
                {
                    int a = z * count + x, b = a + 1, d = a + count, c = d + 1;
                    faces.AddRange(RisesRight(x, z) ? [a, c, b, a, d, c] : [a, d, b, b, d, c]);
                }
            return [.. faces];
        }
    }

    /// <summary>Selects the diagonal that divides a cell. It varies at random, so that no pattern is visible.</summary>
    internal static bool RisesRight(int x, int z) => Noise.GetRandom(x, z, 5) < .5f;

    /// <summary>Height of the terrain, exactly as it is drawn; NaN outside it.</summary>
    public float GetHeight(float x, float z)
    {
        if (!Find(x, z, out int i, out int k, out float u, out float v)) return float.NaN;
        float a = heights[k * count + i], b = heights[k * count + i + 1], c = heights[(k + 1) * count + i + 1], d = heights[(k + 1) * count + i];
        if (RisesRight(i, k)) return u > v ? a + (b - a) * u + (c - b) * v : a + (c - d) * u + (d - a) * v;
        return u + v < 1 ? a + (b - a) * u + (d - a) * v : c + (d - c) * (1 - u) + (b - c) * (1 - v);
    }

    public Vector3 GetNormal(float x, float z)
    {
        float reach = Cell * .6f, left = GetHeight(x - reach, z), right = GetHeight(x + reach, z), near = GetHeight(x, z - reach),
            far = GetHeight(x, z + reach);
        var up = new Vector3(left - right, reach * 2, near - far);
        return float.IsNaN(up.X + up.Z) ? Vector3.UnitY : Vector3.Normalize(up);
    }

    bool Find(float x, float z, out int i, out int k, out float u, out float v)
    {
        (u, v) = ((x - Extent.X) / Cell, (z - Extent.Y) / Cell);
        (i, k) = (Math.Clamp((int)u, 0, count - 2), Math.Clamp((int)v, 0, count - 2));
        (u, v) = (u - i, v - k);
        return u is >= 0 and <= 1 && v is >= 0 and <= 1;
    }

    internal byte[] SunMap => sun;
    internal int SunMapSize => sunCount;
    internal void SetSun(byte[] map, int side) => (sun, sunCount) = (map, side);

    /// <summary>Sunlight at a position, from 0 (shade) to 1.</summary>
    public float GetSunlight(float x, float z)
    {
        float u = (x - Extent.X) / Extent.Width * sunCount - .5f, v = (z - Extent.Y) / Extent.Height * sunCount - .5f;
        int i = (int)MathF.Floor(u), k = (int)MathF.Floor(v);
        (u, v) = (u - i, v - k);
        return float.Lerp(float.Lerp(GetSunValue(i, k), GetSunValue(i + 1, k), u),
            float.Lerp(GetSunValue(i, k + 1), GetSunValue(i + 1, k + 1), u), v);

        float GetSunValue(int i, int k) => i < 0 || k < 0 || i >= sunCount || k >= sunCount ? 1 : sun[k * sunCount + i] / 255f;
    }
}
