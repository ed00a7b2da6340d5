namespace Groundwork;

/// <summary>
/// Finds the shortest path. Searches along straight and diagonal lines and only considers turns where an obstacle ends (jump point search), which
/// is fast even on large maps.
/// </summary>
sealed class WalkSearch(WalkCells cells)
{
    readonly float[] lengths = new float[cells.Width * cells.Depth];
    readonly int[] previous = new int[cells.Width * cells.Depth], states = new int[cells.Width * cells.Depth];
    readonly PriorityQueue<int, float> open = new();
    /// <summary>
    /// The state of cells in the queue. Finished cells have the next number. It increases with each search, so the arrays needn't be cleared.
    /// </summary>
    int searchId;
    (int X, int Z) goal;

    /// <summary>Adds the cells of the path to <c>found</c>, starting with the goal. Start and goal must be in the same region.</summary>
    internal bool Find((int X, int Z) start, (int X, int Z) to, List<(int X, int Z)> found)
    {
        searchId += 2;
        goal = to;
        open.Clear();
        found.Clear();
        int first = cells.GetIndex(start.X, start.Z), last = cells.GetIndex(to.X, to.Z);
        (lengths[first], previous[first], states[first]) = (0, first, searchId);
        open.Enqueue(first, 0);
        while (open.TryDequeue(out int cell, out _))
        {
            if (cell == last) { CollectPath(last, found); return true; }
            if (states[cell] == searchId + 1) continue;
            states[cell] = searchId + 1;
            Expand(cell);
        }
        return false;
    }

    /// <summary>Continues the search only in directions in which the shortest path can lead.</summary>
    void Expand(int cell)
    {
        int x = cell % cells.Width, z = cell / cells.Width, dx = Math.Sign(x - previous[cell] % cells.Width),
            dz = Math.Sign(z - previous[cell] / cells.Width);
        for (int i = -1; i <= 1; i++)
            for (int k = -1; k <= 1; k++)
            {
                if (i == 0 && k == 0) continue;
                bool ahead = dx == 0 && dz == 0 || (dx != 0 && dz != 0 ? (i == dx || i == 0) && (k == dz || k == 0) : dx != 0 ? i != -dx : k != -dz);
                if (ahead) Jump(cell, x, z, i, k);
            }
    }

    void Jump(int start, int x, int z, int dx, int dz)
    {
        if (dz == 0) { if (SearchRow(x, z, dx) is >= 0 and var there) Visit(start, there, z); return; }
        if (dx == 0) { if (SearchColumn(x, z, dz) is >= 0 and var there) Visit(start, x, there); return; }
        // The path must not cut corners: both cells beside a diagonal step have to be free.
        while (cells.IsFree(x + dx, z) && cells.IsFree(x, z + dz) && cells.IsFree(x + dx, z + dz))
        {
            (x, z) = (x + dx, z + dz);
            if ((x, z) != goal && SearchRow(x, z, dx) < 0 && SearchColumn(x, z, dz) < 0) continue;
            Visit(start, x, z);
            return;
        }
    }

    int SearchRow(int x, int z, int step) => cells.SearchRow(x, z, step, z == goal.Z ? goal.X : -1);
    int SearchColumn(int x, int z, int step) => cells.SearchColumn(x, z, step, x == goal.X ? goal.Z : -1);

    void Visit(int start, int x, int z)
    {
        int cell = cells.GetIndex(x, z);
        float length = lengths[start] + GetDistance(x - start % cells.Width, z - start / cells.Width);
        if (states[cell] == searchId + 1 || (states[cell] == searchId && lengths[cell] <= length)) return;
        (lengths[cell], previous[cell], states[cell]) = (length, start, searchId);
        open.Enqueue(cell, length + GetDistance(x - goal.X, z - goal.Z));
    }

    static float GetDistance(int x, int z)
    {
        (x, z) = (Math.Abs(x), Math.Abs(z));
        return Math.Max(x, z) + .41421356f * Math.Min(x, z);
    }

    void CollectPath(int cell, List<(int X, int Z)> found)
    {
        int x = cell % cells.Width, z = cell / cells.Width;
        found.Add((x, z));
        while (previous[cell] != cell)
        {
            cell = previous[cell];
            while (x != cell % cells.Width || z != cell / cells.Width)
            {
                (x, z) = (x + Math.Sign(cell % cells.Width - x), z + Math.Sign(cell / cells.Width - z));
                found.Add((x, z));
            }
        }
    }
}
