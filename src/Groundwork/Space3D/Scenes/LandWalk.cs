namespace Groundwork;

/// <summary>Says where the land of a scene carries a walker: not in deep water, not on cliffs, but on every floor above them.</summary>
public class LandWalk : WalkGround
{
    const float Wading = .35f, Steepest = .70f;

    public SceneGround? Ground;
    HashSet<(int, int)>? floors;

    protected override bool Carries(Vector2 point)
    {
        if (Ground is not { } ground || ground.HeightAt(point.X, point.Y) is not (>= float.MinValue and var height)) return false;
        if ((floors ??= Cells(ground.Floors)).Contains(Cell(point))) return true;
        return height > (ground.Water ?? float.MinValue) - Wading && ground.NormalAt(point.X, point.Y).Y > Steepest;
    }

    static (int, int) Cell(Vector2 at) => ((int)MathF.Floor(at.X * 2), (int)MathF.Floor(at.Y * 2));

    /// <summary>Every half-metre cell whose middle lies under a floor.</summary>
    static HashSet<(int, int)> Cells(IReadOnlyList<Vector3> floors)
    {
        var cells = new HashSet<(int, int)>();
        for (int i = 0; i < floors.Count; i += 3)
        {
            Vector2 a = Flat(floors[i]), b = Flat(floors[i + 1]), c = Flat(floors[i + 2]);
            var (low, high) = (Cell(Vector2.Min(a, Vector2.Min(b, c))), Cell(Vector2.Max(a, Vector2.Max(b, c))));
            for (int z = low.Item2; z <= high.Item2; z++)
                for (int x = low.Item1; x <= high.Item1; x++)
                    if (Inside(new Vector2(x + .5f, z + .5f) / 2, a, b, c)) cells.Add((x, z));
        }
        return cells;
    }

    static Vector2 Flat(Vector3 point) => new(point.X, point.Z);

    static bool Inside(Vector2 p, Vector2 a, Vector2 b, Vector2 c)
    {
        float first = Side(a, b), second = Side(b, c), third = Side(c, a);
        return (first >= 0 && second >= 0 && third >= 0) || (first <= 0 && second <= 0 && third <= 0);

        float Side(Vector2 from, Vector2 to) => (to.X - from.X) * (p.Y - from.Y) - (to.Y - from.Y) * (p.X - from.X);
    }
}
