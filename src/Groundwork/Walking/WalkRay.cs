namespace Groundwork;

/// <summary>A straight walk from one point to another.</summary>
public static class WalkRay
{
    /// <summary>True when something is in the way; the point then lies just before it.</summary>
    public static bool Blocked(Vector3 from, Vector3 to, out Vector3 at)
    {
        at = default;
        if (WalkMap.GetCurrentCells() is not { } cells) return false;
        var (start, way) = (new Vector2(from.X, from.Z), new Vector2(to.X - from.X, to.Z - from.Z));
        float share = Share(cells, start, start + way);
        if (share >= 1) return false;
        float length = way.Length();
        var edge = start + way * (length > 0 ? MathF.Max(0, share - .001f / length) : 0);
        at = new(edge.X, 0, edge.Y);
        return true;
    }

    /// <summary>How much of the way is free: 1 = all.</summary>
    internal static float Share(WalkCells cells, Vector2 from, Vector2 to)
    {
        var (x, z) = cells.CellOf(from);
        if (!cells.Free(x, z)) return 0;
        var (endX, endZ) = cells.CellOf(to);
        var way = to - from;
        int dx = Math.Sign(way.X), dz = Math.Sign(way.Y);
        var next = cells.Corner(x + (dx > 0 ? 1 : 0), z + (dz > 0 ? 1 : 0)) - from;
        // Shares of the way at which the next cell of the row and of the column begins.
        float atX = dx == 0 ? 2 : next.X / way.X, atZ = dz == 0 ? 2 : next.Y / way.Y;
        float stepX = dx == 0 ? 0 : WalkCells.Size / MathF.Abs(way.X), stepZ = dz == 0 ? 0 : WalkCells.Size / MathF.Abs(way.Y);
        while (x != endX || z != endZ)
        {
            float share = MathF.Min(atX, atZ);
            if (share > 1) return 1;
            bool alongX = atX <= share + 1e-6f, alongZ = atZ <= share + 1e-6f;
            // Through a corner only when both cells beside it are free.
            if (alongX && alongZ && !(cells.Free(x + dx, z) && cells.Free(x, z + dz))) return share;
            if (alongX) { x += dx; atX += stepX; }
            if (alongZ) { z += dz; atZ += stepZ; }
            if (!cells.Free(x, z)) return share;
        }
        return 1;
    }
}
