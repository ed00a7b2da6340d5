// Barriers on the map. They stand on the ground at height 0.
public partial class SoMap
{
    public partial class CreateImpasse
    {
        /// <summary>The server sends barriers in its own grid, so they are converted to world units.</summary>
        const float CellSize = 0.5f, Height = 10, Thickness = 2, TurnedThickness = 1.5f;

        public static WalkBlock General(Vector3 position, Vector3 eulerAngles, Vector3 localScale)
        {
            var holder = new TreeObject(nameof(CreateImpasse));
            (holder.At.Position, holder.At.Angles, holder.At.Scale) = (position with { Y = 0 }, eulerAngles, localScale);
            return holder.Add<WalkBlock>();
        }

        /// <summary>A round barrier around an object.</summary>
        public static WalkBlock GeneralCircle(Vector3 position, float radius)
        {
            var block = General(position, Vector3.Zero, new Vector3(1, 5, 1));
            block.Radius = radius;
            return block;
        }

        /// <summary>A barrier between two points, turned by an angle in degrees.</summary>
        public static WalkBlock General(Vector3 start, Vector3 end, float angle) =>
            General((start + end) / 2 * CellSize, new Vector3(0, angle, 0),
            new Vector3(Vector3.Distance(start, end) * CellSize, Height, TurnedThickness));

        /// <summary>A barrier parallel to one of the map's sides.</summary>
        public static WalkBlock General(Vector3 start, Vector3 end)
        {
            var size = Vector3.Abs(end - start) * CellSize;
            return start.Z != end.Z
                ? General(new Vector3(start.X, 0, (start.Z + end.Z) / 2) * CellSize, Vector3.Zero, new Vector3(Thickness, Height, size.Z))
                : General(new Vector3((start.X + end.X) / 2, 0, start.Z) * CellSize, Vector3.Zero, new Vector3(size.X, Height, Thickness));
        }
    }
}
