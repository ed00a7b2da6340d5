namespace Groundwork;

/// <summary>
/// Where one can walk: a flat map at height 0, in cells of half a unit. True heights come from rays onto the ground. Only x and z
/// of what is asked count, and answers have height 0.
/// </summary>
public static class WalkMap
{
    static readonly List<WalkBlock> blocks = [];
    static WalkSearch? search;

    internal static WalkCells? Cells { get; private set; }
    internal static WalkSearch Search => search ??= new(Cells!);

    /// <summary>Grows with every change; whoever planned a way under an older number plans again.</summary>
    public static int Version { get; private set; }

    /// <summary>A new map of this rectangle of x and z; the second argument says which of its points are ground.</summary>
    public static void Open(Extent area, Func<Vector2, bool>? ground = null)
    {
        const float size = WalkCells.Size;
        var from = new Vector2(MathF.Floor(area.X / size), MathF.Floor(area.Y / size)) * size;
        var cells = new WalkCells(from, (int)MathF.Ceiling((area.Right - from.X) / size), (int)MathF.Ceiling((area.Top - from.Y) / size));
        for (int z = 1; z < cells.Depth - 1; z++)
            for (int x = 1; x < cells.Width - 1; x++)
                if (ground?.Invoke(cells.Middle(x, z)) ?? true) cells.SetGround(x, z, true);
        Use(cells);
    }

    public static void Close() => Use(null);
    public static bool IsOpen => Cells is not null;

    static void Use(WalkCells? cells)
    {
        (Cells, search) = (cells, null);
        Version++;
        foreach (var block in blocks) block.Forget();
    }

    internal static void Add(WalkBlock block) => blocks.Add(block);
    internal static void Remove(WalkBlock block)
    {
        blocks.Remove(block);
        if (block.Lift()) Version++;
    }

    /// <summary>Blocks that moved since somebody asked last are cut anew.</summary>
    internal static WalkCells? GetCurrentCells()
    {
        if (Cells is null) return null;
        foreach (var block in blocks) if (block.Settle()) Version++;
        return Cells;
    }

    public static bool Free(Vector3 point)
    {
        if (GetCurrentCells() is not { } cells) return false;
        var (x, z) = cells.CellOf(new(point.X, point.Z));
        return cells.Free(x, z);
    }

    /// <summary>The nearest free point within reach; a free point answers itself.</summary>
    public static bool Nearest(Vector3 point, float reach, out Vector3 found)
    {
        var nearest = Free(point) ? new Vector2(point.X, point.Z) : GetCurrentCells()?.Nearest(new(point.X, point.Z), reach);
        found = nearest is { } at ? new(at.X, 0, at.Y) : default;
        return nearest is not null;
    }

    internal static void Reset() => Close();
}
