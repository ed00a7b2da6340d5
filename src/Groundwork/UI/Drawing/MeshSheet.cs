using System.Runtime.InteropServices;

namespace Groundwork;

public record struct UiVertex(Vector3 Position, Tint Colour, Vector2 Uv0, Vector2 Uv1 = default, Vector2 Uv2 = default, Vector2 Uv3 = default, Vector3 Normal = default, Vector4 Tangent = default)
{
    /// <summary>Which of the drawable's textures it lies on: a text has one for each size of its letters.</summary>
    public int Page;
}

/// <summary>The triangles of one drawable.</summary>
public sealed class MeshSheet
{
    public readonly List<UiVertex> Vertices = [];
    public readonly List<int> Indexes = [];

    public int Count => Vertices.Count;
    public void Clear() { Vertices.Clear(); Indexes.Clear(); }
    public void Add(UiVertex vertex) => Vertices.Add(vertex);
    public void Triangle(int a, int b, int c) { Indexes.Add(a); Indexes.Add(b); Indexes.Add(c); }

    /// <summary>Four vertices around a rectangle: bottom left, top left, top right, bottom right.</summary>
    public void Quad(Extent at, Extent uv, Tint colour)
    {
        int first = Count;
        Add(new(new(at.X, at.Y, 0), colour, new(uv.X, uv.Y)));
        Add(new(new(at.X, at.Top, 0), colour, new(uv.X, uv.Top)));
        Add(new(new(at.Right, at.Top, 0), colour, new(uv.Right, uv.Top)));
        Add(new(new(at.Right, at.Y, 0), colour, new(uv.Right, uv.Y)));
        CloseQuad(first);
    }

    /// <summary>Two triangles over four vertices that stand in a ring.</summary>
    public void CloseQuad(int first)
    {
        Triangle(first, first + 1, first + 2);
        Triangle(first + 2, first + 3, first);
    }

    /// <summary>Every triangle with three vertices of its own, in order.</summary>
    public List<UiVertex> Stream()
    {
        var all = new List<UiVertex>(Indexes.Count);
        foreach (int index in Indexes) all.Add(Vertices[index]);
        return all;
    }

    /// <summary>Lays copies of the present triangles under them, moved by these ways and in one colour.</summary>
    internal void Underlay(ReadOnlySpan<Vector2> ways, Tint colour)
    {
        int vertices = Count, indexes = Indexes.Count;
        // The copies' places are taken at the end first, then all are turned round, so that the originals come last.
        for (int k = 0; k < ways.Length; k++)
        {
            for (int i = 0; i < vertices; i++) Vertices.Add(Vertices[i]);
            for (int i = 0; i < indexes; i++) Indexes.Add(Indexes[i] + (k + 1) * vertices);
        }
        var all = CollectionsMarshal.AsSpan(Vertices);
        for (int k = 0; k < ways.Length; k++)
            foreach (ref var vertex in all.Slice(k * vertices, vertices))
            {
                vertex.Position += new Vector3(ways[k], 0);
                vertex.Colour = colour.WithAlpha(colour.A * vertex.Colour.A);
            }
    }
}
