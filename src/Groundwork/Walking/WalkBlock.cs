namespace Groundwork;

/// <summary>
/// Blocks the ground below it for walking, in the shape of a box or a vertical cylinder. If it moves, the blocked area moves too. An area under
/// several blocks is free only when all are removed.
/// </summary>
public class WalkBlock : Component
{
    /// <summary>Size of the box before the scale of its object.</summary>
    public Vector3 Size = Vector3.One;
    /// <summary>If above 0, it is a cylinder with this radius. The scale of the object can't make it smaller.</summary>
    public float Radius;

    int[] blockedCells = [];
    int version = -1;

    protected internal override void OnEnabled() => WalkMap.Add(this);
    protected internal override void OnDisabled() => WalkMap.Remove(this);

    /// <summary>Forgets the blocked cells, because there is a new map.</summary>
    internal void ResetCells() => (blockedCells, version) = ([], -1);

    internal bool Unblock()
    {
        bool had = blockedCells.Length > 0;
        if (WalkMap.Cells is { } cells) foreach (int cell in blockedCells) cells.Block(cell, -1);
        ResetCells();
        return had;
    }

    internal bool UpdateCells()
    {
        _ = At.World;
        if (version == At.Version || WalkMap.Cells is not { } cells) return false;
        Unblock();
        version = At.Version;
        blockedCells = [.. FindCells(cells)];
        foreach (int cell in blockedCells) cells.Block(cell, 1);
        return true;
    }

    IEnumerable<int> FindCells(WalkCells cells)
    {
        var middle = new Vector2(At.Position.X, At.Position.Z);
        var scale = Vector3.Abs(At.WorldScale);
        return Radius > 0 ? cells.FindUnderCylinder(middle, Radius * MathF.Max(scale.X, scale.Z))
            : cells.FindUnderBox(middle, new Vector2(Size.X * scale.X, Size.Z * scale.Z) / 2, At.Forward);
    }
}
