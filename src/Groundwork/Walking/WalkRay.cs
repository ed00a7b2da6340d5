namespace Groundwork;

/// <summary>Checks whether a straight line can be walked.</summary>
public static class WalkRay
{
    /// <summary>Returns true if there is an obstacle. <c>at</c> is then the last free point in front of it.</summary>
    public static bool IsBlocked(Vector3 from, Vector3 to, out Vector3 at)
    {
        at = default;
        if (WalkMap.GetCurrentCells() is not { } cells) return false;
        var (start, way) = (new Vector2(from.X, from.Z), new Vector2(to.X - from.X, to.Z - from.Z));
        float share = GetFreeShare(cells, start, start + way);
        if (share >= 1) return false;
        float length = way.Length();
        var edge = start + way * (length > 0 ? MathF.Max(0, share - .001f / length) : 0);
        at = new(edge.X, 0, edge.Y);
        return true;
    }

    /// <summary>The fraction of the line that is free; 1 for all of it.</summary>
    internal static float GetFreeShare(WalkCells cells, Vector2 from, Vector2 to)
    {
        var (x, z) = cells.GetCell(from);
        if (!cells.Free(x, z)) return 0;
        var (endX, endZ) = cells.GetCell(to);
        var way = to - from;
        int dx = Math.Sign(way.X), dz = Math.Sign(way.Y);
        var next = cells.Corner(x + (dx > 0 ? 1 : 0), z + (dz > 0 ? 1 : 0)) - from;
        // Fractions of the line at which it enters the next cell in x and in z.
        float atX = dx == 0 ? 2 : next.X / way.X, atZ = dz == 0 ? 2 : next.Y / way.Y;
        float stepX = dx == 0 ? 0 : WalkCells.Size / MathF.Abs(way.X), stepZ = dz == 0 ? 0 : WalkCells.Size / MathF.Abs(way.Y);
        while (x != endX || z != endZ)
        {
            float share = MathF.Min(atX, atZ);
            if (share > 1) return 1;
            bool alongX = atX <= share + 1e-6f, alongZ = atZ <= share + 1e-6f;
            // Passing exactly through a corner is only allowed if both cells beside it are free.
            if (alongX && alongZ && !(cells.Free(x + dx, z) && cells.Free(x, z + dz))) return share;
            if (alongX) { x += dx; atX += stepX; }
            if (alongZ) { z += dz; atZ += stepZ; }
            if (!cells.Free(x, z)) return share;
        }
        return 1;
    }
}
