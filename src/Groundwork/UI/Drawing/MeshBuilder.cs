using System.Runtime.InteropServices;

namespace Groundwork;

public record struct UiVertex(Vector3 Position, Tint Colour, Vector2 Uv0, Vector2 Uv1 = default, Vector2 Uv2 = default, Vector2 Uv3 = default,
    Vector3 Normal = default, Vector4 Tangent = default)
{
    /// <summary>Index of the texture. A text has one texture for each font size.</summary>
    public int Page;
}

/// <summary>The vertices and triangles of a widget.</summary>
public sealed class MeshBuilder
{
    public readonly List<UiVertex> Vertices = [];
    public readonly List<int> Indexes = [];

    public int Count => Vertices.Count;
    public void Clear() { Vertices.Clear(); Indexes.Clear(); }
    public void Add(UiVertex vertex) => Vertices.Add(vertex);
    public void AddTriangle(int a, int b, int c) { Indexes.Add(a); Indexes.Add(b); Indexes.Add(c); }

    /// <summary>Adds a rectangle with the vertices bottom left, top left, top right, bottom right.</summary>
    public void AddQuad(Extent area, Extent uv, Tint colour)
    {
        int first = Count;
        Add(new(new(area.X, area.Y, 0), colour, new(uv.X, uv.Y)));
        Add(new(new(area.X, area.Top, 0), colour, new(uv.X, uv.Top)));
        Add(new(new(area.Right, area.Top, 0), colour, new(uv.Right, uv.Top)));
        Add(new(new(area.Right, area.Y, 0), colour, new(uv.Right, uv.Y)));
        AddQuadTriangles(first);
    }

    /// <summary>Adds two triangles for four vertices in a circle.</summary>
    public void AddQuadTriangles(int first)
    {
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first + 2, first + 3, first);
    }

    /// <summary>All triangles in order, each with its own three vertices.</summary>
    public List<UiVertex> GetTriangleVertices()
    {
        var all = new List<UiVertex>(Indexes.Count);
        foreach (int index in Indexes) all.Add(Vertices[index]);
        return all;
    }

    /// <summary>Adds moved copies of all triangles in a single colour behind them.</summary>
    internal void AddBehind(ReadOnlySpan<Vector2> offsets, Tint colour)
    {
        int vertices = Count, indexes = Indexes.Count;
        // The copies are added at the end first. Then the order is reversed, so that the originals are drawn last.
        for (int k = 0; k < offsets.Length; k++)
        {
            for (int i = 0; i < vertices; i++) Vertices.Add(Vertices[i]);
            for (int i = 0; i < indexes; i++) Indexes.Add(Indexes[i] + (k + 1) * vertices);
        }
        var all = CollectionsMarshal.AsSpan(Vertices);
        for (int k = 0; k < offsets.Length; k++)
            foreach (ref var vertex in all.Slice(k * vertices, vertices))
            {
                vertex.Position += new Vector3(offsets[k], 0);
                vertex.Colour = colour.WithAlpha(colour.A * vertex.Colour.A);
            }
    }
}
