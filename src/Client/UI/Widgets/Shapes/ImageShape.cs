/// <summary>
/// Draws a shape in place of the picture beside it, in the picture's colour and with the part of its sprite that lies there. A
/// press beside the shape goes through to what lies behind.
/// </summary>
public abstract class ImageShape : MeshPass, IHitFilter
{
    /// <summary>A point inside crosses both together an odd number of times.</summary>
    protected readonly List<Vector3> innerVertices = [], outterVertices = [];
    Picture? m_Image;
    MeshSheet sheet = null!;

    public Picture image => m_Image.Live() ?? (m_Image = Owner.GetOrAdd<ImageEx>());
    protected Vector2 Size => image.Box.Size;

    public sealed override void Rework(MeshSheet mesh)
    {
        sheet = mesh;
        mesh.Clear();
        innerVertices.Clear();
        outterVertices.Clear();
        Build();
    }

    /// <summary>Places count from the middle of the rectangle.</summary>
    protected abstract void Build();

    protected void Triangle(int a, int b, int c) => sheet.Triangle(a, b, c);

    protected void Add(Vector2 at, List<Vector3>? outline = null)
    {
        var (inner, size) = (image.Box.Inner, Size);
        var uv = image.Shown?.Uv ?? default;
        var share = new Vector2(size.X == 0 ? 0 : at.X / size.X, size.Y == 0 ? 0 : at.Y / size.Y);
        sheet.Add(UIUtility.PackageUIVertex(new(inner.Center + at, 0), uv.Center + uv.Size * share, image.Colour));
        outline?.Add(new(at, 0));
    }

    /// <summary>A band between pairs of vertices, the inner one of each first; closed, it goes on from the last to the first.</summary>
    protected void Band(int pairs, bool closed)
    {
        for (int k = 0; k < (closed ? pairs : pairs - 1); k++)
        {
            int next = (k + 1) % pairs;
            Triangle(2 * k + 1, 2 * k, 2 * next + 1);
            Triangle(2 * k, 2 * next, 2 * next + 1);
        }
    }

    /// <summary>Triangles around the middle, which is vertex 0; closed, the last point is joined to the first.</summary>
    protected void Fan(int points, bool closed)
    {
        for (int k = 1; k < points; k++) Triangle(k, 0, k + 1);
        if (closed) Triangle(points, 0, 1); else outterVertices.Add(default);
    }

    /// <summary>The hit test leaves out what the shape does; else the whole rectangle takes hits.</summary>
    protected virtual bool CutsHits => true;

    protected static Vector2 Turned(float angle) => new(MathF.Cos(angle), MathF.Sin(angle));

    bool IHitFilter.Lets(Vector2 screen, Viewer? by)
    {
        if (image.Shown is null || !CutsHits) return true;
        return image.Box.ToLocal(screen, by, out var local) && Contains(local - image.Box.Inner.Center);
    }

    public bool Contains(Vector2 point) => (UIUtility.RayCrossingCount(point, innerVertices) + UIUtility.RayCrossingCount(point, outterVertices)) % 2 == 1;

    protected void Set<T>(ref T field, T value)
    {
        field = value;
        Target?.MarkMesh();
    }
}
