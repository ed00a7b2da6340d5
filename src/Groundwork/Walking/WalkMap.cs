namespace Groundwork;

/// <summary>
/// The map of walkable cells, each half a unit wide. It is flat: heights come from rays onto the ground. Only x and z of the arguments are used,
/// and results have the height 0.
/// </summary>
public static class WalkMap
{
    static readonly List<WalkBlock> blocks = [];
    static WalkSearch? search;

    internal static WalkCells? Cells { get; private set; }
    internal static WalkSearch Search => search ??= new(Cells!);

    /// <summary>Increases with every change. Paths that were planned with an older version have to be planned again.</summary>
    public static int Version { get; private set; }

    /// <summary>Creates a new map for this area. <c>ground</c> tells which points are walkable.</summary>
    public static void Open(Extent area, Func<Vector2, bool>? ground = null)
    {
        const float size = WalkCells.Size;
        var from = new Vector2(MathF.Floor(area.X / size), MathF.Floor(area.Y / size)) * size;
        var cells = new WalkCells(from, (int)MathF.Ceiling((area.Right - from.X) / size), (int)MathF.Ceiling((area.Top - from.Y) / size));
        for (int z = 1; z < cells.Depth - 1; z++)
            for (int x = 1; x < cells.Width - 1; x++)
                if (ground?.Invoke(cells.GetMiddle(x, z)) ?? true) cells.SetGround(x, z, true);
        SetCells(cells);
    }

    public static void Close() => SetCells(null);
    public static bool IsOpen => Cells is not null;

    static void SetCells(WalkCells? cells)
    {
        (Cells, search) = (cells, null);
        Version++;
        foreach (var block in blocks) block.ResetCells();
    }

    internal static void Add(WalkBlock block) => blocks.Add(block);
    internal static void Remove(WalkBlock block)
    {
        blocks.Remove(block);
        if (block.Unblock()) Version++;
    }

    /// <summary>Returns the map after updating blocks that have moved.</summary>
    internal static WalkCells? GetCurrentCells()
    {
        if (Cells is null) return null;
        foreach (var block in blocks) if (block.UpdateCells()) Version++;
        return Cells;
    }

    public static bool IsFree(Vector3 point)
    {
        if (GetCurrentCells() is not { } cells) return false;
        var (x, z) = cells.GetCell(new(point.X, point.Z));
        return cells.IsFree(x, z);
    }

    /// <summary>Finds the nearest walkable point within a distance. If the point itself is walkable, returns it.</summary>
    public static bool FindNearest(Vector3 point, float maxDistance, out Vector3 found)
    {
        var nearest = IsFree(point) ? new Vector2(point.X, point.Z) : GetCurrentCells()?.FindNearest(new(point.X, point.Z), maxDistance);
        found = nearest is { } at ? new(at.X, 0, at.Y) : default;
        return nearest is not null;
    }

    /// <summary>
    /// Finds the nearest walkable point for a step. Where two obstacles touch only at a corner, a step could lead between them into a niche without
    /// a way out. So it never leads to a smaller piece of ground that is not connected with the one at <c>from</c>.
    /// </summary>
    public static bool FindStep(Vector3 from, Vector3 to, float maxDistance, out Vector3 found)
    {
        if (!FindNearest(to, maxDistance, out found)) return false;
        var cells = Cells!;
        var (start, end) = (cells.GetCell(new(from.X, from.Z)), cells.GetCell(new(found.X, found.Z)));
        if (cells.AreAdjacent(start, end) || cells.GetRegionSize(end.X, end.Z) >= cells.GetRegionSize(start.X, start.Z)) return true;
        if (cells.FindNearest(new(to.X, to.Z), maxDistance, cells.GetRegion(start.X, start.Z)) is not { } at) return false;
        found = new(at.X, 0, at.Y);
        return true;
    }

    internal static void Reset() => Close();
}
