// Closed places of a map. They lie on the ground, at height 0.
public partial class SoMap
{
    public partial class CreateImpasse
    {
        /// <summary>Walls are told in cells of the server's map.</summary>
        const float Cell = 0.5f, Height = 10, Thick = 2, TurnedThick = 1.5f;

        public static WalkBlock General(Vector3 position, Vector3 eulerAngles, Vector3 localScale)
        {
            var home = new TreeObject(nameof(CreateImpasse));
            (home.At.Position, home.At.Angles, home.At.Scale) = (position with { Y = 0 }, eulerAngles, localScale);
            return home.Add<WalkBlock>();
        }

        /// <summary>Around something that stands there.</summary>
        public static WalkBlock GeneralCircle(Vector3 position, float radius)
        {
            var post = General(position, Vector3.Zero, new Vector3(1, 5, 1));
            post.Radius = radius;
            return post;
        }

        /// <summary>A wall from one place to another, turned by so many degrees.</summary>
        public static WalkBlock General(Vector3 start, Vector3 end, float angle) =>
            General((start + end) / 2 * Cell, new Vector3(0, angle, 0), new Vector3(Vector3.Distance(start, end) * Cell, Height, TurnedThick));

        /// <summary>A wall along one side of the map.</summary>
        public static WalkBlock General(Vector3 start, Vector3 end)
        {
            var size = Vector3.Abs(end - start) * Cell;
            return start.Z != end.Z
                ? General(new Vector3(start.X, 0, (start.Z + end.Z) / 2) * Cell, Vector3.Zero, new Vector3(Thick, Height, size.Z))
                : General(new Vector3((start.X + end.X) / 2, 0, start.Z) * Cell, Vector3.Zero, new Vector3(size.X, Height, Thick));
        }
    }
}
