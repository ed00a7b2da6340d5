/// <summary>Completes a symmetric image from one half or one quarter.</summary>
public class MirrorImage : MeshPass
{
    public enum Align { Left, Right, Bottom, Top, Orthogon }

    Align m_Align = Align.Right;
    /// <summary>Side on which the copy is added. <see cref="Align.Orthogon"/> adds copies to the right and below.</summary>
    public Align align => m_Align;

    public override void Modify(MeshBuilder mesh)
    {
        if (mesh.Count == 0) return;
        Vector2 min = CalculateMin(mesh.Vertices), max = CalculateMax(mesh.Vertices);
        foreach (var side in align == Align.Orthogon ? (ReadOnlySpan<Align>)[Align.Right, Align.Bottom] : [align])
            Append(mesh, Copy(side, min, max, mesh.Vertices));
    }

    /// <summary>Adds copies of all vertices, with the same triangles.</summary>
    internal static void Append(MeshBuilder mesh, List<UiVertex> copies)
    {
        int vertices = mesh.Count, indexes = mesh.Indexes.Count;
        mesh.Vertices.AddRange(copies);
        for (int i = 0; i < indexes; i++) mesh.Indexes.Add(mesh.Indexes[i] + vertices);
    }

    public static Vector2 CalculateMin(List<UiVertex> vertices) => new(vertices.Min(one => one.Position.X), vertices.Min(one => one.Position.Y));
    public static Vector2 CalculateMax(List<UiVertex> vertices) => new(vertices.Max(one => one.Position.X), vertices.Max(one => one.Position.Y));

    public static List<UiVertex> Copy(Align side, Vector2 min, Vector2 max, List<UiVertex> vertices) => vertices.ConvertAll(one => one with
    {
        Position = side switch
        {
            Align.Left => one.Position with { X = 2 * min.X - one.Position.X },
            Align.Right => one.Position with { X = 2 * max.X - one.Position.X },
            Align.Bottom => one.Position with { Y = 2 * min.Y - one.Position.Y },
            _ => one.Position with { Y = 2 * max.Y - one.Position.Y },
        },
    });
}

/// <summary>Shows the image mirrored horizontally.</summary>
public class HorizontalReversalImage : ImageEx
{
    public override void BuildMesh(MeshBuilder mesh)
    {
        base.BuildMesh(mesh);
        float around = Rect.Inner.Center.X * 2;
        for (int i = 0; i < mesh.Count; i++)
            mesh.Vertices[i] = mesh.Vertices[i] with { Position = mesh.Vertices[i].Position with { X = around - mesh.Vertices[i].Position.X } };
    }
}

/// <summary>For materials that draw the image from their second texture: copies the texture coordinates to the second set.</summary>
[PublicApi] public class ImageUV1 : MeshPass
{
    public override void Modify(MeshBuilder mesh)
    {
        for (int i = 0; i < mesh.Count; i++)
            mesh.Vertices[i] = mesh.Vertices[i] with { Uv1 = mesh.Vertices[i].Uv0, Normal = mesh.Vertices[i].Normal with { X = 1 } };
    }
}

/// <summary>Adds a mirrored copy below the image, like a reflection in water. It fades out and can be slanted.</summary>
public class Reflection : MeshPass
{
    float m_Distance, m_HeightScale = 1, m_Virtualness, m_OffsetX;

    public float distance => m_Distance;
    public float heightScale => m_HeightScale;
    /// <summary>Transparency of the reflection at its start; 0 is as opaque as the image.</summary>
    public float virtualness => m_Virtualness;
    public float offsetX => m_OffsetX;

    public override void Modify(MeshBuilder mesh)
    {
        if (mesh.Count == 0) return;
        var edge = UIUtility.GetEdge(mesh.Vertices, 1);
        float height = (edge.Y - edge.X) * heightScale;
        if (height == 0) return;
        var startColour = Target!.Colour.SetA(1 - virtualness);
        MirrorImage.Append(mesh, mesh.Vertices.ConvertAll(one =>
        {
            float depth = (one.Position.Y - edge.X) * heightScale, opacity = 1 - MathF.Abs(depth / height);
            return one with { Position = new(one.Position.X + offsetX * (1 - opacity), edge.X - distance - depth, one.Position.Z),
                Colour = startColour.SetA(startColour.A * opacity) };
        }));
    }
}

namespace Vexal.UI
{
    /// <summary>Draws a moved white copy behind the image, which also becomes white.</summary>
    public class OffsetImage : MeshPass
    {
        Vector2 m_Offset;
        public Vector2 offset { get => m_Offset; set => m_Offset = value; }

        public override void Modify(MeshBuilder mesh)
        {
            var all = mesh.GetTriangleVertices();
            if (all.Count < 6) return;
            mesh.Clear();
            foreach (var vertex in all[..6]) mesh.Add(new(vertex.Position + new Vector3(offset, 0), Tint.White, vertex.Uv0));
            foreach (var vertex in all) mesh.Add(new(vertex.Position, Tint.White, vertex.Uv0));
            for (int i = 0; i < mesh.Count; i++) mesh.Indexes.Add(i);
        }
    }

    /// <summary>A text whose characters after the first are moved.</summary>
    [PublicApi] public class OffsetImage2 : TextEx
    {
        const int VerticesPerCharacter = 4;

        Vector2 m_Offset;
        public Vector2 offset { get => m_Offset; set => m_Offset = value; }

        public override void BuildMesh(MeshBuilder mesh)
        {
            base.BuildMesh(mesh);
            if (mesh.Count == 0) return;
            for (int i = VerticesPerCharacter; i < mesh.Count; i++)
                mesh.Vertices[i] = mesh.Vertices[i] with { Position = mesh.Vertices[i].Position + new Vector3(offset, 0) };
            int first = mesh.Count;
            foreach (var corner in AddHexgon(mesh.Vertices[0].Position, new(offset.X, Font.Size), Tint.White)) mesh.Add(corner);
            mesh.AddQuadTriangles(first);
        }

        public static UiVertex[] AddHexgon(Vector3 start, Vector2 size, Tint color) =>
            Array.ConvertAll<Vector3, UiVertex>(
                [start, start + new Vector3(size.X, 0, 0), start + new Vector3(size.X, -size.Y, 0), start - new Vector3(0, size.Y, 0)],
                corner => UIUtility.PackageUIVertexUV1(corner, default, color));
    }
}
