namespace Groundwork;

/// <summary>Tells where characters can walk in a scene: not in deep water or on steep slopes, but on all floors above them.</summary>
public class LandWalk : WalkGround
{
    const float MaxWaterDepth = .35f, MinNormalY = .70f;

    public SceneGround? Ground;
    HashSet<(int, int)>? middles, corners;

    protected override bool IsWalkable(Vector2 point)
    {
        if (Ground is not { } ground || float.IsNaN(ground.GetHeight(point.X, point.Y))) return false;
        if (IsTerrainWalkable(ground, point)) return true;
        var (x, z) = GetCell(point);
        middles ??= FindCells(ground.Floors, .5f);
        return middles.Contains((x, z)) && IsCornerWalkable(ground, x, z) && IsCornerWalkable(ground, x + 1, z) && IsCornerWalkable(ground, x, z + 1)
            && IsCornerWalkable(ground, x + 1, z + 1);
    }

    static bool IsTerrainWalkable(SceneGround ground, Vector2 at) =>
        ground.GetHeight(at.X, at.Y) > (ground.Water ?? float.MinValue) - MaxWaterDepth && ground.GetNormal(at.X, at.Y).Y > MinNormalY;

    /// <summary>All corners of a cell must be walkable too, so that a character at its edge doesn't fall off the floor.</summary>
    bool IsCornerWalkable(SceneGround ground, int x, int z) =>
        (corners ??= FindCells(ground.Floors, 0)).Contains((x, z)) || IsTerrainWalkable(ground, new Vector2(x, z) / 2);

    static (int, int) GetCell(Vector2 at) => ((int)MathF.Floor(at.X * 2), (int)MathF.Floor(at.Y * 2));

    /// <summary>
    /// The half-metre cells below a floor. <c>from</c> is the tested point: 0 for the first corner of the cell, 0.5 for its centre.
    /// </summary>
    static HashSet<(int, int)> FindCells(IReadOnlyList<Vector3> floors, float from)
    {
        var cells = new HashSet<(int, int)>();
        for (int i = 0; i < floors.Count; i += 3)
        {
            Vector2 a = ToVector2(floors[i]), b = ToVector2(floors[i + 1]), c = ToVector2(floors[i + 2]);
            var (low, high) = (GetCell(Vector2.Min(a, Vector2.Min(b, c))), GetCell(Vector2.Max(a, Vector2.Max(b, c))));
            for (int z = low.Item2; z <= high.Item2; z++)
                for (int x = low.Item1; x <= high.Item1; x++)
                    if (IsInTriangle(new Vector2(x + from, z + from) / 2, a, b, c)) cells.Add((x, z));
        }
        return cells;
    }

    static Vector2 ToVector2(Vector3 point) => new(point.X, point.Z);

    static bool IsInTriangle(Vector2 p, Vector2 a, Vector2 b, Vector2 c)
    {
        float first = Side(a, b), second = Side(b, c), third = Side(c, a);
        return (first >= 0 && second >= 0 && third >= 0) || (first <= 0 && second <= 0 && third <= 0);

        float Side(Vector2 from, Vector2 to) => (to.X - from.X) * (p.Y - from.Y) - (to.Y - from.Y) * (p.X - from.X);
    }
}
