namespace Groundwork;

/// <summary>
/// A collision mesh, for example of the ground, walls or bridges. Rays hit its triangles from both sides. A grid over x and z makes large meshes
/// fast.
/// </summary>
public class MeshCollider : Collider
{
    [Kept] FaceGrid? faces;

    /// <param name="indexes">Three indexes for each triangle.</param>
    public void Set(Vector3[] corners, int[] indexes)
    {
        faces = new(corners, indexes);
        OnSizeChanged();
    }

    private protected override (Vector3, Vector3) Bounds => faces is { } grid ? (grid.Min, grid.Max) : default;
    private protected override float? Intersect(Vector3 from, Vector3 direction, float limit) => faces?.Intersect(from, direction, limit);
}

/// <summary>The triangles of a mesh, and a grid with a list of triangles for each cell.</summary>
sealed class FaceGrid
{
    internal readonly Vector3 Min = new(float.MaxValue), Max = new(float.MinValue);
    readonly Vector3[] corners;
    readonly int[] indexes, cellStart, cellTriangles;
    readonly int width, depth;
    readonly Vector2 cell;

    internal FaceGrid(Vector3[] corners, int[] indexes)
    {
        (this.corners, this.indexes) = (corners, indexes);
        foreach (int index in indexes) (Min, Max) = (Vector3.Min(Min, corners[index]), Vector3.Max(Max, corners[index]));
        if (indexes.Length == 0) Min = Max = default;
        int side = Math.Clamp((int)MathF.Sqrt(indexes.Length / 6f), 1, 512);
        (width, depth) = (side, side);
        cell = Vector2.Max(new Vector2(Max.X - Min.X, Max.Z - Min.Z) / side, new(1e-4f));
        cellStart = new int[width * depth + 1];
        for (int i = 0; i < indexes.Length; i += 3) ForEachCell(i, at => cellStart[at + 1]++);
        for (int i = 1; i < cellStart.Length; i++) cellStart[i] += cellStart[i - 1];
        cellTriangles = new int[cellStart[^1]];
        var filled = cellStart.ToArray();
        for (int i = 0; i < indexes.Length; i += 3) { int face = i; ForEachCell(i, at => cellTriangles[filled[at]++] = face); }
    }

    void ForEachCell(int face, Action<int> call)
    {
        Vector3 a = corners[indexes[face]], b = corners[indexes[face + 1]], c = corners[indexes[face + 2]];
        var (lowX, lowZ) = GetCell(Vector3.Min(a, Vector3.Min(b, c)));
        var (highX, highZ) = GetCell(Vector3.Max(a, Vector3.Max(b, c)));
        for (int z = lowZ; z <= highZ; z++) for (int x = lowX; x <= highX; x++) call(z * width + x);
    }

    (int X, int Z) GetCell(Vector3 point) =>
        (Math.Clamp((int)((point.X - Min.X) / cell.X), 0, width - 1), Math.Clamp((int)((point.Z - Min.Z) / cell.Y), 0, depth - 1));

    internal float? Intersect(Vector3 from, Vector3 direction, float limit)
    {
        var (near, far) = ActiveColliders.IntersectBox(Min - new Vector3(.001f), Max + new Vector3(.001f), from, Vector3.One / direction);
        (near, far) = (MathF.Max(near, 0), MathF.Min(far, limit));
        if (near > far) return null;
        var (x, z) = GetCell(from + direction * near);
        var (endX, endZ) = GetCell(from + direction * far);
        int dx = Math.Sign(endX - x), dz = Math.Sign(endZ - z);
        float best = float.MaxValue;
        while (true)
        {
            int at = z * width + x;
            for (int i = cellStart[at]; i < cellStart[at + 1]; i++) if (Hit(cellTriangles[i], from, direction) is { } hit && hit < best) best = hit;
            float leavesX = x == endX ? float.MaxValue : (Min.X + (x + (dx > 0 ? 1 : 0)) * cell.X - from.X) / direction.X;
            float leavesZ = z == endZ ? float.MaxValue : (Min.Z + (z + (dz > 0 ? 1 : 0)) * cell.Y - from.Z) / direction.Z;
            // If the hit is beyond this cell, a triangle in the next cell may be nearer.
            if (best <= MathF.Min(leavesX, leavesZ) || (x == endX && z == endZ)) break;
            if (leavesX <= leavesZ) x += dx; else z += dz;
        }
        return best <= limit ? best : null;
    }

    float? Hit(int face, Vector3 from, Vector3 direction)
    {
        var a = corners[indexes[face]];
        Vector3 ab = corners[indexes[face + 1]] - a, ac = corners[indexes[face + 2]] - a;
        var across = Vector3.Cross(direction, ac);
        float area = Vector3.Dot(ab, across);
        if (MathF.Abs(area) < 1e-12f) return null;
        var offset = from - a;
        // Includes a small margin, so that no ray passes between two adjacent triangles.
        float u = Vector3.Dot(offset, across) / area;
        if (u is < -1e-4f or > 1.0001f) return null;
        var up = Vector3.Cross(offset, ab);
        float v = Vector3.Dot(direction, up) / area;
        if (v < -1e-4f || u + v > 1.0001f) return null;
        return Vector3.Dot(ac, up) / area is >= 0 and var hit ? hit : null;
    }
}
