namespace Groundwork;

/// <summary>
/// Closes the ground under it: a box of one unit, scaled and turned by its object, or an upright round post. What moves, takes
/// its hole along; where several overlap, the ground opens when the last is gone.
/// </summary>
public class WalkBlock : Component
{
    /// <summary>Of the box, before the object's scale.</summary>
    public Vector3 Size = Vector3.One;
    /// <summary>Above 0: a post, which the object's scale does not widen below its own radius.</summary>
    public float Radius;

    int[] covered = [];
    int version = -1;

    protected internal override void OnEnabled() => WalkMap.Add(this);
    protected internal override void OnDisabled() => WalkMap.Remove(this);

    /// <summary>Another map: nothing is cut out of it yet.</summary>
    internal void Forget() => (covered, version) = ([], -1);

    internal bool Lift()
    {
        bool had = covered.Length > 0;
        if (WalkMap.Cells is { } cells) foreach (int cell in covered) cells.Block(cell, -1);
        Forget();
        return had;
    }

    internal bool Settle()
    {
        _ = At.World;
        if (version == At.Version || WalkMap.Cells is not { } cells) return false;
        Lift();
        version = At.Version;
        covered = [.. Covered(cells)];
        foreach (int cell in covered) cells.Block(cell, 1);
        return true;
    }

    IEnumerable<int> Covered(WalkCells cells)
    {
        var middle = new Vector2(At.Position.X, At.Position.Z);
        var scale = Vector3.Abs(At.WorldScale);
        return Radius > 0 ? cells.UnderPost(middle, Radius * MathF.Max(scale.X, scale.Z)) : cells.UnderBox(middle, new Vector2(Size.X * scale.X, Size.Z * scale.Z) / 2, At.Forward);
    }
}
