namespace Groundwork;

/// <summary>How a list is drawn. Later values are drawn above earlier ones.</summary>
public enum Pass { Solid, SeeThrough, Glow }

/// <summary>
/// All copies of a mesh with the same texture, which are drawn in a single call. The data of each copy are vectors: its appearance, the colours
/// of its palette, and its bones.
/// </summary>
public sealed class InstanceList
{
    /// <summary>
    /// Number of vectors in front of the palette: tint; outline; hit flash, grey, shade, kind; texture coordinates; ground; shadow.
    /// </summary>
    internal const int HeaderLength = 6;

    Vector4[] data = new Vector4[256];

    public SolidMesh Mesh { get; internal set; } = null!;
    public Texture? Texture { get; internal set; }
    public Pass Pass { get; internal set; }
    public int Count { get; private set; }
    /// <summary>True if it has a shadow on the ground.</summary>
    public bool CastsShadow { get; internal set; }
    /// <summary>Colour in which it is visible behind the scenery and giants; transparent to hide it there.</summary>
    public Tint OccludedTint { get; internal set; }
    /// <summary>True for bosses and other models behind which a person can't be seen at all.</summary>
    public bool IsGiant { get; internal set; }
    internal int Stride, Slots;
    internal ReadOnlySpan<Vector4> Data => data.AsSpan(0, Count * Stride);

    internal Span<Vector4> AddInstance()
    {
        int at = Count++ * Stride;
        if (at + Stride > data.Length) Array.Resize(ref data, Math.Max(data.Length * 2, at + Stride));
        return data.AsSpan(at, Stride);
    }

    internal void Clear() => Count = 0;
}

/// <summary>The objects that a camera sees in this frame, grouped into as few draw calls as possible.</summary>
public sealed class InstanceLists
{
    /// <summary>Radius of the bounding sphere from which a model hides a person completely. That of a person is 1.3.</summary>
    const float GiantRadius = 2.4f;

    readonly Dictionary<(int Mesh, int Texture, bool Casts, Tint Behind, bool IsGiant), InstanceList> solid = [];
    readonly List<InstanceList> activeLists = [], unusedLists = [];
    readonly List<(float Distance, Drawn3D One)> seeThrough = [];
    readonly Vector4[] planes = new Vector4[5];
    bool isAddingTransparent;
    int mask;
    float coarseDistanceFactor;

    public Camera Camera { get; private set; } = null!;
    public SceneLighting Lighting { get; private set; } = null!;
    /// <summary>In drawing order. A List and not an interface, because iterating over an interface allocates memory.</summary>
    public List<InstanceList> Lists => activeLists;
    /// <summary>Characters smaller than this height in pixels are drawn with a simplified mesh.</summary>
    internal float CoarseMeshBelowPixels { get; init; } = 150;
    internal List<Particles3D> Particles { get; } = [];
    internal List<Scenery> Scenery { get; } = [];
    internal List<string> Names { get; } = [];

    /// <summary>Fills the lists with all objects that the camera sees.</summary>
    public void Fill(Camera camera)
    {
        Clear();
        Camera = camera;
        mask = camera.Mask;
        Lighting = camera.Lighting.IfAlive() ?? (camera.Target is null ? SceneLighting.Current : null) ?? SceneLighting.Studio;
        UpdateViewPlanes(camera);
        coarseDistanceFactor = camera.PixelSize.Y / MathF.Tan(camera.FieldOfView * MathF.PI / 360) / CoarseMeshBelowPixels;
        foreach (var drawn in Drawn3D.All)
        {
            if ((mask & RenderLayers.Mask(drawn.Owner.Layer)) == 0) continue;
            var (centre, radius) = drawn.BoundingSphere;
            if (radius <= 0 || Drawn3D.IsParked(centre) || !IsInView(centre, radius)) continue;
            Names.Add(drawn.Name);
            drawn.Gather(this);
        }
        // Near objects are drawn first, so that hidden parts of others are skipped.
        Scenery.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        isAddingTransparent = true;
        seeThrough.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
        foreach (var (_, drawn) in seeThrough) drawn.Gather(this);
        isAddingTransparent = false;
    }

    void Clear()
    {
        foreach (var list in activeLists) { list.Clear(); if (list.Pass != Pass.Solid) unusedLists.Add(list); }
        activeLists.Clear();
        seeThrough.Clear();
        Particles.Clear();
        Scenery.Clear();
        Names.Clear();
    }

    /// <summary>
    /// Returns the space for one more copy of a mesh. Transparent objects must be drawn last, from far to near: the first call only notes them
    /// and returns an empty span, and they are asked again after all others.
    /// </summary>
    internal Span<Vector4> AddInstance(Drawn3D drawn, SolidMesh mesh, Texture? texture, Pass pass, int slots, int bones, bool castsShadow,
        Tint occludedTint = default)
    {
        if (pass != Pass.Solid && !isAddingTransparent)
        {
            seeThrough.Add((Vector3.DistanceSquared(drawn.BoundingSphere.Centre, Camera.At.Position), drawn));
            return default;
        }
        if (pass == Pass.Solid && isAddingTransparent) return default;
        bool isGiant = pass == Pass.Solid && occludedTint.A == 0 && drawn.BoundingSphere.Radius > GiantRadius;
        var list = pass == Pass.Solid ? GetSolidList(mesh, texture, castsShadow, occludedTint, isGiant)
            : GetTransparentList(mesh, texture, pass, castsShadow);
        if (list.Count == 0)
        {
            list.Mesh = mesh;
            list.Texture = texture;
            list.Pass = pass;
            list.CastsShadow = castsShadow;
            list.Slots = slots;
            list.OccludedTint = pass == Pass.Solid ? occludedTint : default;
            list.IsGiant = isGiant;
            list.Stride = InstanceList.HeaderLength + slots + bones * 3;
            activeLists.Add(list);
        }
        return list.AddInstance();
    }

    InstanceList GetSolidList(SolidMesh mesh, Texture? texture, bool castsShadow, Tint occludedTint, bool isGiant)
    {
        var key = (mesh.Id, texture?.Id ?? 0, castsShadow, occludedTint, isGiant);
        if (!solid.TryGetValue(key, out var list)) solid[key] = list = new();
        return list;
    }

    /// <summary>Equal transparent objects that follow each other in the order of distance share one draw call.</summary>
    InstanceList GetTransparentList(SolidMesh mesh, Texture? texture, Pass pass, bool castsShadow)
    {
        if (activeLists.Count > 0 && activeLists[^1] is var last && ReferenceEquals(last.Mesh, mesh) && ReferenceEquals(last.Texture, texture)
            && (last.Pass, last.CastsShadow) == (pass, castsShadow)) return last;
        if (unusedLists.Count == 0) return new();
        var list = unusedLists[^1];
        unusedLists.RemoveAt(unusedLists.Count - 1);
        return list;
    }

    internal bool UsesCoarseMesh(Drawn3D drawn) =>
        drawn.BoundingSphere is var (centre, radius) && Vector3.Distance(centre, Camera.At.Position) > radius * coarseDistanceFactor;

    void UpdateViewPlanes(Camera camera)
    {
        var m = camera.View * camera.Projection;
        Vector4 x = new(m.M11, m.M21, m.M31, m.M41), y = new(m.M12, m.M22, m.M32, m.M42), z = new(m.M13, m.M23, m.M33, m.M43),
            w = new(m.M14, m.M24, m.M34, m.M44);
        planes[0] = w + x;
        planes[1] = w - x;
        planes[2] = w + y;
        planes[3] = w - y;
        planes[4] = w - z;
        for (int i = 0; i < planes.Length; i++) planes[i] /= new Vector3(planes[i].X, planes[i].Y, planes[i].Z).Length();
    }

    bool IsInView(Vector3 centre, float radius)
    {
        foreach (var plane in planes) if (Vector4.Dot(plane, new(centre, 1)) < -radius) return false;
        return true;
    }
}
