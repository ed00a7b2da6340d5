namespace Vexal.UI
{
    /// <summary>Two triangles, one pointing up and one pointing down.</summary>
    public abstract class TwoTriangles : ImageShape
    {
        /// <summary>How far the base of the upper triangle is below the centre, as a fraction of half the height.</summary>
        protected abstract float Depth { get; }
        protected override bool CutsHits => false;

        protected override void Build()
        {
            var half = Size / 2;
            foreach (var corner in (ReadOnlySpan<Vector2>)[new(0, half.Y), new(-half.X, -Depth * half.Y), new(half.X, -Depth * half.Y)])
            {
                Add(corner);
                Add(-corner);
            }
            Triangle(0, 2, 4);
            Triangle(1, 3, 5);
        }
    }

    /// <summary>A six-pointed star.</summary>
    public class Hexagon : TwoTriangles { protected override float Depth => 0.732f; }

    /// <summary>A rhombus whose corners are in the middle of the rectangle's edges.</summary>
    public class Rhombus : TwoTriangles { protected override float Depth => 0; }

    /// <summary>A strip of triangles through the given points.</summary>
    public class CustomImage : ImageShape
    {
        Vector2[]? m_Points;
        public Vector2[]? points { get => m_Points; set => Set(ref m_Points, value); }
        protected override bool CutsHits => false;

        protected override void Build()
        {
            if (points is not { Length: > 2 }) return;
            foreach (var point in points) Add(point);
            for (int i = 0; i + 2 < points.Length; i++) Triangle(i, i + 1, i + 2);
        }
    }

    /// <summary>A line with a width through the given points. All its segments are horizontal or vertical.</summary>
    public class PolylineImage : Drawable
    {
        float m_Width;
        Vector2[]? m_Points;

        public float width { get => m_Width; set { m_Width = value; MarkMesh(); } }
        public Vector2[]? points { get => m_Points; set { m_Points = value; MarkMesh(); } }

        public override void BuildMesh(MeshSheet mesh)
        {
            Vector2 half = new(width / 2), middle = Box.Inner.Center;
            for (int i = 0; i + 1 < points?.Length; i++)
            {
                var (min, max) = (Vector2.Min(points[i], points[i + 1]) - half, Vector2.Max(points[i], points[i + 1]) + half);
                mesh.Quad(Extent.Between(middle + min, middle + max), new(1, 1, 0, 0), Colour);
            }
        }
    }
}

/// <summary>Thin lines that divide a rectangle into equal parts, for example on a health bar.</summary>
public class SectionImage : Drawable
{
    int m_Section = 3;
    float m_Width = 2;

    public int section => m_Section;
    public float width => m_Width;

    public override void BuildMesh(MeshSheet mesh)
    {
        var inner = Box.Inner;
        float cell = (inner.Width - width * (section - 1)) / Math.Max(1, section);
        for (int i = 1; i < section; i++) mesh.Quad(new(inner.X + i * cell + (i - 1) * width, inner.Y, width, inner.Height), new(1, 1, 0, 0), Colour);
    }
}
