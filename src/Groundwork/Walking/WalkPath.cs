namespace Groundwork;

/// <summary>A way over the walk map. The same object can be planned again and again.</summary>
public sealed class WalkPath
{
    /// <summary>How far beside the free ground a walk may begin.</summary>
    const float StartReach = 1;

    readonly List<Vector3> corners = [];
    static readonly List<(int X, int Z)> steps = [];
    static readonly List<Vector2> points = [];

    /// <summary>From the start to the goal; every leg is free.</summary>
    public IReadOnlyList<Vector3> Corners => corners;
    /// <summary>The map's number when this way was planned.</summary>
    public int Version { get; private set; }
    public bool Stale => Version != WalkMap.Version;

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
    /// Plans the way. A goal that cannot be reached gives the way to the reachable point nearest to it. False when there is no
    /// ground at the start.
    /// </summary>
    public bool Find(Vector3 from, Vector3 to)
    {
        corners.Clear();
        var cells = WalkMap.GetCurrentCells();
        Version = WalkMap.Version;
        if (cells is null || !WalkMap.Nearest(from, StartReach, out var first)) return false;
        var (start, goal) = (new Vector2(first.X, first.Z), new Vector2(to.X, to.Z));
        Add(start);
        if (start == goal) return true;
        if (WalkRay.Share(cells, start, goal) >= 1) { Add(goal); return true; }

        var (startCell, goalCell) = (cells.CellOf(start), cells.CellOf(goal));
        int region = cells.RegionOf(startCell.X, startCell.Z);
        if (cells.RegionOf(goalCell.X, goalCell.Z) != region)
        {
            goal = cells.Nearest(goal, float.PositiveInfinity, region) ?? start;
            goalCell = cells.CellOf(goal);
        }
        if (!WalkMap.Search.Find(startCell, goalCell, steps)) return true;
        points.Clear();
        points.Add(start);
        for (int i = steps.Count - 2; i > 0; i--) points.Add(cells.Middle(steps[i].X, steps[i].Z));
        points.Add(goal);
        Straighten(cells);
        points.Reverse();
        Straighten(cells);
        for (int i = points.Count - 2; i >= 0; i--) Add(points[i]);
        return true;
    }

    void Add(Vector2 point) => corners.Add(new(point.X, 0, point.Y));

    /// <summary>From each corner straight to the last point that it sees; what lies between falls away.</summary>
    static void Straighten(WalkCells cells)
    {
        int kept = 1;
        for (int at = 0; at < points.Count - 1;)
        {
            // Ever larger steps while the view is free, then ever smaller ones up to the last point seen.
            int next = at + 1, step = 1;
            for (; next + step < points.Count && Sees(next + step); step *= 2) next += step;
            for (; step > 0; step /= 2) if (next + step < points.Count && Sees(next + step)) next += step;
            points[kept++] = points[at = next];

            bool Sees(int other) => WalkRay.Share(cells, points[at], points[other]) >= 1;
        }
        points.RemoveRange(kept, points.Count - kept);
    }
}
