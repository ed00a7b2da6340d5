namespace Groundwork;

/// <summary>
/// Something visible in the interface. It builds its mesh only when something marked it changed; a subclass may
/// replace the marks, the mesh and the test for hits.
/// </summary>
public abstract class Drawable : Component
{
    [Kept] Tint colour = Tint.White;
    [Kept] Surface? material;
    [Kept] bool takesHits = true;
    [Kept] int? pieceOrder;
    Tint shade = Tint.White;

    public Box Box => Owner.Get<Box>() ?? Owner.Add<Box>();
    public virtual Tint Colour { get => colour; set { if (colour == value) return; colour = value; MarkMesh(); } }
    /// <summary>The material in effect; writing null gives back the default.</summary>
    public virtual Surface? Material { get => material.Live() ?? Surface.Default; set { material = value; MarkMaterial(); } }
    public bool TakesHits { get => takesHits; set => takesHits = value; }
    /// <summary>Laid over the colour by a control that shows its state.</summary>
    public Tint Shade { get => shade; set { if (shade == value) return; shade = value; MarkMesh(); } }
    /// <summary>A place of its own among the sheets, just above a sheet of the same number; none = with the sheet it stands in. Effects have one.</summary>
    public int? PieceOrder { get => pieceOrder; set => pieceOrder = value; }
    /// <summary>What the mesh's first texture coordinates lie on; none draws plain colours.</summary>
    public virtual Texture? MainTexture => null;

    public virtual void MarkMesh() { }
    public virtual void MarkLayout() => LayoutPass.Mark();
    public virtual void MarkMaterial() { }
    public virtual void BuildMesh(MeshSheet mesh) { }
    public virtual bool Hit(Vector2 screen, Viewer? by) => true;
}

/// <summary>Reworks the mesh of the drawable on the same object; several do so in component order.</summary>
public abstract class MeshPass : Component
{
    public Drawable? Target => Owner.Get<Drawable>();
    public abstract void Rework(MeshSheet mesh);
}

public record struct UiVertex(Vector3 Position, Tint Colour, Vector2 Uv0, Vector2 Uv1 = default, Vector2 Uv2 = default, Vector2 Uv3 = default, Vector3 Normal = default, Vector4 Tangent = default);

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
        Triangle(first, first + 1, first + 2);
        Triangle(first + 2, first + 3, first);
    }

    /// <summary>Every triangle with three vertices of its own, in order.</summary>
    public List<UiVertex> Stream() => [.. Indexes.Select(index => Vertices[index])];
    public void FromStream(IReadOnlyList<UiVertex> triangles)
    {
        var copy = triangles.ToArray();
        Clear();
        Vertices.AddRange(copy);
        for (int i = 0; i < copy.Length; i++) Indexes.Add(i);
    }
}
