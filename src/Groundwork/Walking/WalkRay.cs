namespace Groundwork;

/// <summary>Checks whether a straight line can be walked.</summary>
public static class WalkRay
{
    /// <summary>Returns true if there is an obstacle. <c>at</c> is then the last free point in front of it.</summary>
    public static bool IsBlocked(Vector3 from, Vector3 to, out Vector3 at)
    {
        at = default;
        if (WalkMap.GetCurrentCells() is not { } cells) return false;
        var (start, line) = (new Vector2(from.X, from.Z), new Vector2(to.X - from.X, to.Z - from.Z));
        float fraction = GetFreeShare(cells, start, start + line);
        if (fraction >= 1) return false;
        float length = line.Length();
        var edge = start + line * (length > 0 ? MathF.Max(0, fraction - .001f / length) : 0);
        at = new(edge.X, 0, edge.Y);
        return true;
    }

    /// <summary>The fraction of the line that is free; 1 for all of it.</summary>
    internal static float GetFreeShare(WalkCells cells, Vector2 from, Vector2 to)
    {
        var (x, z) = cells.GetCell(from);
        if (!cells.IsFree(x, z)) return 0;
        var (endX, endZ) = cells.GetCell(to);
        var line = to - from;
        int dx = Math.Sign(line.X), dz = Math.Sign(line.Y);
        var next = cells.GetCorner(x + (dx > 0 ? 1 : 0), z + (dz > 0 ? 1 : 0)) - from;
        // Fractions of the line at which it enters the next cell in x and in z.
        float atX = dx == 0 ? 2 : next.X / line.X, atZ = dz == 0 ? 2 : next.Y / line.Y;
        float stepX = dx == 0 ? 0 : WalkCells.Size / MathF.Abs(line.X), stepZ = dz == 0 ? 0 : WalkCells.Size / MathF.Abs(line.Y);
        while (x != endX || z != endZ)
        {
            float fraction = MathF.Min(atX, atZ);
            if (fraction > 1) return 1;
            bool alongX = atX <= fraction + 1e-6f, alongZ = atZ <= fraction + 1e-6f;
            // Passing exactly through a corner is only allowed if both cells beside it are free.
            if (alongX && alongZ && !(cells.IsFree(x + dx, z) && cells.IsFree(x, z + dz))) return fraction;
            if (alongX) { x += dx; atX += stepX; }
            if (alongZ) { z += dz; atZ += stepZ; }
            if (!cells.IsFree(x, z)) return fraction;
        }
        return 1;
    }
}
