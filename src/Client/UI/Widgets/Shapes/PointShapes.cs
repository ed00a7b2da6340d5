namespace Vexal.UI
{
    /// <summary>Two triangles, one pointing up and one pointing down.</summary>
    public abstract class TwoTriangles : ImageShape
    {
        /// <summary>How far the base of the upper triangle is below the centre, as a fraction of half the height.</summary>
        protected abstract float Depth { get; }
        protected override bool IsOnlyShapeClickable => false;

        protected override void Build()
        {
            var half = Size / 2;
            foreach (var corner in (ReadOnlySpan<Vector2>)[new(0, half.Y), new(-half.X, -Depth * half.Y), new(half.X, -Depth * half.Y)])
            {
                Add(corner);
                Add(-corner);
            }
            AddTriangle(0, 2, 4);
            AddTriangle(1, 3, 5);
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
        protected override bool IsOnlyShapeClickable => false;

        protected override void Build()
        {
            if (points is not { Length: > 2 }) return;
            foreach (var point in points) Add(point);
            for (int i = 0; i + 2 < points.Length; i++) AddTriangle(i, i + 1, i + 2);
        }
    }

    /// <summary>A line with a width through the given points. All its segments are horizontal or vertical.</summary>
    public class PolylineImage : Drawable
    {
        float m_Width;
        Vector2[]? m_Points;

        public float width { get => m_Width; set { m_Width = value; InvalidateMesh(); } }
        public Vector2[]? points { get => m_Points; set { m_Points = value; InvalidateMesh(); } }

        public override void BuildMesh(MeshBuilder mesh)
        {
            Vector2 half = new(width / 2), middle = Rect.Inner.Center;
            for (int i = 0; i + 1 < points?.Length; i++)
            {
                var (min, max) = (Vector2.Min(points[i], points[i + 1]) - half, Vector2.Max(points[i], points[i + 1]) + half);
                mesh.AddQuad(Extent.Between(middle + min, middle + max), new(1, 1, 0, 0), Colour);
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

    public override void BuildMesh(MeshBuilder mesh)
    {
        var inner = Rect.Inner;
        float cell = (inner.Width - width * (section - 1)) / Math.Max(1, section);
        for (int i = 1; i < section; i++)
            mesh.AddQuad(new(inner.X + i * cell + (i - 1) * width, inner.Y, width, inner.Height), new(1, 1, 0, 0), Colour);
    }
}
