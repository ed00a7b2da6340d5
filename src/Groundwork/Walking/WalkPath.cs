namespace Groundwork;

/// <summary>A path on the walk map. The object can be reused for other paths.</summary>
public sealed class WalkPath
{
    /// <summary>Maximum distance of the starting point from walkable ground.</summary>
    const float StartReach = 1;

    readonly List<Vector3> corners = [];
    static readonly List<(int X, int Z)> steps = [];
    static readonly List<Vector2> points = [];

    /// <summary>The points of the path from start to goal, connected by straight lines.</summary>
    public IReadOnlyList<Vector3> Corners => corners;
    /// <summary>The map's version when the path was planned.</summary>
    public int Version { get; private set; }
    public bool IsOutdated => Version != WalkMap.Version;

    public float Length
    {
        get
        {
            float length = 0;
            for (int i = 1; i < corners.Count; i++) length += Vector3.Distance(corners[i - 1], corners[i]);
            return length;
        }
    }

    public void Clear() => corners.Clear();

    /// <summary>
    /// Plans a path. If the goal can't be reached, the path leads to the nearest reachable point. Returns false if there is no walkable ground at
    /// the start.
    /// </summary>
    public bool Find(Vector3 from, Vector3 to)
    {
        corners.Clear();
        var cells = WalkMap.GetCurrentCells();
        Version = WalkMap.Version;
        if (cells is null || !WalkMap.FindNearest(from, StartReach, out var first)) return false;
        var (start, goal) = (new Vector2(first.X, first.Z), new Vector2(to.X, to.Z));
        Add(start);
        if (start == goal) return true;
        if (WalkRay.GetFreeShare(cells, start, goal) >= 1) { Add(goal); return true; }

        var (startCell, goalCell) = (cells.GetCell(start), cells.GetCell(goal));
        int region = cells.GetRegion(startCell.X, startCell.Z);
        if (cells.GetRegion(goalCell.X, goalCell.Z) != region)
        {
            goal = cells.FindNearest(goal, float.PositiveInfinity, region) ?? start;
            goalCell = cells.GetCell(goal);
        }
        if (!WalkMap.Search.Find(startCell, goalCell, steps)) return true;
        points.Clear();
        points.Add(start);
        for (int i = steps.Count - 2; i > 0; i--) points.Add(cells.GetMiddle(steps[i].X, steps[i].Z));
        points.Add(goal);
        RemoveDetours(cells);
        points.Reverse();
        RemoveDetours(cells);
        for (int i = points.Count - 2; i >= 0; i--) Add(points[i]);
        return true;
    }

    void Add(Vector2 point) => corners.Add(new(point.X, 0, point.Y));

    /// <summary>Removes unnecessary points: from each point the path goes straight to the last one that can be reached directly.</summary>
    static void RemoveDetours(WalkCells cells)
    {
        int kept = 1;
        for (int at = 0; at < points.Count - 1;)
        {
            // Searches with increasing steps while the line is free, then with decreasing ones.
            int next = at + 1, step = 1;
            for (; next + step < points.Count && CanWalkTo(next + step); step *= 2) next += step;
            for (; step > 0; step /= 2) if (next + step < points.Count && CanWalkTo(next + step)) next += step;
            points[kept++] = points[at = next];

            bool CanWalkTo(int other) => WalkRay.GetFreeShare(cells, points[at], points[other]) >= 1;
        }
        points.RemoveRange(kept, points.Count - kept);
    }
}
