// Walls across a map.
public partial class SoMap
{
    [StandIn("what maps do by themselves")]
    public partial class CreateImpasse
    {
        const float Cell = 0.5f, Height = 10, Thick = 2, TurnedThick = 1.5f;

        /// <summary>Between two places of the server's grid, along one of its sides.</summary>
        public static WalkBlock General(Vector3 start, Vector3 end)
        {
            var size = Vector3.Abs(end - start) * Cell;
            return Make((start + end) / 2 * Cell, 0, start.Z != end.Z ? new(Thick, Height, size.Z) : new(size.X, Height, Thick));
        }

        /// <summary>The same across the grid.</summary>
        public static WalkBlock General(Vector3 start, Vector3 end, float angle) =>
            Make((start + end) / 2 * Cell, angle, new(Vector3.Distance(start, end) * Cell, Height, TurnedThick));

        static WalkBlock Make(Vector3 middle, float angle, Vector3 size)
        {
            var wall = new TreeObject(nameof(CreateImpasse));
            (wall.At.Position, wall.At.Angles, wall.At.Scale) = (middle with { Y = 0 }, new(0, angle, 0), size);
            return wall.Add<WalkBlock>();
        }
    }
}
