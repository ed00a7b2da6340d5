namespace Groundwork;

/// <summary>
/// Finds the shortest path. Searches along straight and diagonal lines and only considers turns where an obstacle ends (jump point search), which
/// is fast even on large maps.
/// </summary>
sealed class WalkSearch(WalkCells cells)
{
    readonly float[] way = new float[cells.Width * cells.Depth];
    readonly int[] from = new int[cells.Width * cells.Depth], seen = new int[cells.Width * cells.Depth];
    readonly PriorityQueue<int, float> open = new();
    int round;
    (int X, int Z) goal;

    /// <summary>Adds the cells of the path to <c>found</c>, starting with the goal. Start and goal must be in the same region.</summary>
    internal bool Find((int X, int Z) start, (int X, int Z) to, List<(int X, int Z)> found)
    {
        round += 2;
        goal = to;
        open.Clear();
        found.Clear();
        int first = cells.Number(start.X, start.Z), last = cells.Number(to.X, to.Z);
        (way[first], from[first], seen[first]) = (0, first, round);
        open.Enqueue(first, 0);
        while (open.TryDequeue(out int at, out _))
        {
            if (at == last) { Trace(last, found); return true; }
            if (seen[at] == round + 1) continue;
            seen[at] = round + 1;
            Expand(at);
        }
        return false;
    }

    /// <summary>Continues the search only in directions in which the shortest path can lead.</summary>
    void Expand(int at)
    {
        int x = at % cells.Width, z = at / cells.Width, dx = Math.Sign(x - from[at] % cells.Width), dz = Math.Sign(z - from[at] / cells.Width);
        for (int i = -1; i <= 1; i++)
            for (int k = -1; k <= 1; k++)
            {
                if (i == 0 && k == 0) continue;
                bool ahead = dx == 0 && dz == 0 || (dx != 0 && dz != 0 ? (i == dx || i == 0) && (k == dz || k == 0) : dx != 0 ? i != -dx : k != -dz);
                if (ahead) Jump(at, x, z, i, k);
            }
    }

    void Jump(int start, int x, int z, int dx, int dz)
    {
        if (dz == 0) { if (AlongRow(x, z, dx) is >= 0 and var there) Reach(start, there, z); return; }
        if (dx == 0) { if (AlongColumn(x, z, dz) is >= 0 and var there) Reach(start, x, there); return; }
        // The path must not cut corners: both cells beside a diagonal step have to be free.
        while (cells.Free(x + dx, z) && cells.Free(x, z + dz) && cells.Free(x + dx, z + dz))
        {
            (x, z) = (x + dx, z + dz);
            if ((x, z) != goal && AlongRow(x, z, dx) < 0 && AlongColumn(x, z, dz) < 0) continue;
            Reach(start, x, z);
            return;
        }
    }

    int AlongRow(int x, int z, int step) => cells.AlongRow(x, z, step, z == goal.Z ? goal.X : -1);
    int AlongColumn(int x, int z, int step) => cells.AlongColumn(x, z, step, x == goal.X ? goal.Z : -1);

    void Reach(int start, int x, int z)
    {
        int cell = cells.Number(x, z);
        float length = way[start] + GetDistance(x - start % cells.Width, z - start / cells.Width);
        if (seen[cell] == round + 1 || (seen[cell] == round && way[cell] <= length)) return;
        (way[cell], from[cell], seen[cell]) = (length, start, round);
        open.Enqueue(cell, length + GetDistance(x - goal.X, z - goal.Z));
    }

    static float GetDistance(int x, int z)
    {
        (x, z) = (Math.Abs(x), Math.Abs(z));
        return Math.Max(x, z) + .41421356f * Math.Min(x, z);
    }

    void Trace(int at, List<(int X, int Z)> found)
    {
        int x = at % cells.Width, z = at / cells.Width;
        found.Add((x, z));
        while (from[at] != at)
        {
            at = from[at];
            while (x != at % cells.Width || z != at / cells.Width)
            {
                (x, z) = (x + Math.Sign(at % cells.Width - x), z + Math.Sign(at / cells.Width - z));
                found.Add((x, z));
            }
        }
    }
}
