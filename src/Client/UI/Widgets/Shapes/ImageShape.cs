/// <summary>
/// Draws a shape instead of the image on the same object, with the image's colour and sprite. Clicks beside the shape reach the objects behind
/// it.
/// </summary>
public abstract class ImageShape : MeshPass, IHitFilter
{
    /// <summary>A point is inside if a ray from it crosses both outlines together an odd number of times.</summary>
    protected readonly List<Vector3> innerVertices = [], outterVertices = [];
    Picture? m_Image;
    MeshBuilder builder = null!;

    public Picture image => m_Image.IfAlive() ?? (m_Image = Owner.GetOrAdd<ImageEx>());
    protected Vector2 Size => image.Rect.Size;

    public sealed override void Modify(MeshBuilder mesh)
    {
        builder = mesh;
        mesh.Clear();
        innerVertices.Clear();
        outterVertices.Clear();
        Build();
    }

    /// <summary>Adds the vertices. Coordinates are relative to the centre of the rectangle.</summary>
    protected abstract void Build();

    protected void AddTriangle(int a, int b, int c) => builder.AddTriangle(a, b, c);

    protected void Add(Vector2 position, List<Vector3>? outline = null)
    {
        var (inner, size) = (image.Rect.Inner, Size);
        var uv = image.Shown?.Uv ?? default;
        var share = new Vector2(size.X == 0 ? 0 : position.X / size.X, size.Y == 0 ? 0 : position.Y / size.Y);
        builder.Add(UIUtility.PackageUIVertex(new(inner.Center + position, 0), uv.Center + uv.Size * share, image.Colour));
        outline?.Add(new(position, 0));
    }

    /// <summary>
    /// Connects pairs of vertices to a band. The inner vertex of each pair comes first. If <c>closed</c> is set, the last pair is connected to
    /// the first.
    /// </summary>
    protected void AddBand(int pairs, bool closed)
    {
        for (int k = 0; k < (closed ? pairs : pairs - 1); k++)
        {
            int next = (k + 1) % pairs;
            AddTriangle(2 * k + 1, 2 * k, 2 * next + 1);
            AddTriangle(2 * k, 2 * next, 2 * next + 1);
        }
    }

    /// <summary>Adds triangles around vertex 0. If <c>closed</c> is set, the last point is connected to the first.</summary>
    protected void AddFan(int points, bool closed)
    {
        for (int k = 1; k < points; k++) AddTriangle(k, 0, k + 1);
        if (closed) AddTriangle(points, 0, 1);
        // The outline of a sector also goes through the centre.
        else outterVertices.Add(default);
    }

    /// <summary>True if only the shape can be clicked; false for the whole rectangle.</summary>
    protected virtual bool IsOnlyShapeClickable => true;

    protected static Vector2 GetDirection(float angle) => new(MathF.Cos(angle), MathF.Sin(angle));

    bool IHitFilter.AllowsHit(Vector2 screen, Camera? by)
    {
        if (image.Shown is null || !IsOnlyShapeClickable) return true;
        return image.Rect.ToLocal(screen, by, out var local) && Contains(local - image.Rect.Inner.Center);
    }

    public bool Contains(Vector2 point) =>
        (UIUtility.RayCrossingCount(point, innerVertices) + UIUtility.RayCrossingCount(point, outterVertices)) % 2 == 1;

    protected void Set<T>(ref T field, T value)
    {
        field = value;
        Target?.InvalidateMesh();
    }
}
