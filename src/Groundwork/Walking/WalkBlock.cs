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
        var scale = At.WorldScale;
        Vector2 half = new Vector2(MathF.Abs(Size.X * scale.X), MathF.Abs(Size.Z * scale.Z)) / 2, across = Flat(At.Right), ahead = Flat(At.Forward);
        float reach = Radius > 0 ? Radius * MathF.Max(MathF.Abs(scale.X), MathF.Abs(scale.Z)) : half.Length();
        var (fromX, fromZ) = cells.CellOf(middle - new Vector2(reach));
        var (toX, toZ) = cells.CellOf(middle + new Vector2(reach));
        for (int z = fromZ; z <= toZ; z++)
            for (int x = fromX; x <= toX; x++)
                if (Radius > 0 ? TouchesPost(cells, x, z, middle, reach) : TouchesBox(cells.Middle(x, z) - middle, half, across, ahead)) yield return cells.Number(x, z);
    }

    static Vector2 Flat(Vector3 axis) => new Vector2(axis.X, axis.Z) is var flat && flat.LengthSquared() > 1e-6f ? Vector2.Normalize(flat) : Vector2.UnitX;

    // Cells that a shape merely touches with its rim stay free.
    const float Half = WalkCells.Size / 2 - .01f;

    static bool TouchesPost(WalkCells cells, int x, int z, Vector2 middle, float radius)
    {
        var cell = cells.Middle(x, z);
        return Vector2.DistanceSquared(middle, Vector2.Clamp(middle, cell - new Vector2(Half), cell + new Vector2(Half))) < radius * radius;
    }

    /// <summary>Two rectangles touch unless one of their four axes has a gap.</summary>
    static bool TouchesBox(Vector2 way, Vector2 half, Vector2 across, Vector2 ahead)
    {
        float cellAcross = Half * (MathF.Abs(across.X) + MathF.Abs(across.Y)), cellAhead = Half * (MathF.Abs(ahead.X) + MathF.Abs(ahead.Y));
        return MathF.Abs(Vector2.Dot(way, across)) < half.X + cellAcross && MathF.Abs(Vector2.Dot(way, ahead)) < half.Y + cellAhead
            && MathF.Abs(way.X) < Half + half.X * MathF.Abs(across.X) + half.Y * MathF.Abs(ahead.X)
            && MathF.Abs(way.Y) < Half + half.X * MathF.Abs(across.Y) + half.Y * MathF.Abs(ahead.Y);
    }
}

/// <summary>The ground of a scene that one can walk on: the whole rectangle, until something blocks a part of it.</summary>
public class WalkGround : Component
{
    /// <summary>In x and z.</summary>
    public Extent Area;

    /// <summary>Scenes whose land has water or cliffs say which points carry a walker.</summary>
    protected virtual bool Carries(Vector2 point) => true;

    protected internal override void OnEnabled() => WalkMap.Open(Area, Carries);
    protected internal override void OnDisabled() => WalkMap.Close();
}
