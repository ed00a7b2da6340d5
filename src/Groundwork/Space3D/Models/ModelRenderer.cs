namespace Groundwork;

/// <summary>Draws a model where its bones are.</summary>
public class ModelRenderer : Drawn3D
{
    [Kept] ModelAsset? asset;
    [Kept] Placement[] bones = [];
    [Kept] List<Surface> materials = [];
    Matrix4x4[]? frozen;
    bool own;

    /// <summary>Multiplies all its colours.</summary>
    public Tint Tint = Tint.White;
    /// <summary>Throws its shape on the ground even when no <see cref="GroundShadow"/> asks for it.</summary>
    public bool CastsShadow;
    /// <summary>Kept for callers that order their renderers; the world is sorted by distance.</summary>
    public int SortingOrder;
    /// <summary>Which of <see cref="DrawSettings.BakedLights"/> lies on it, -1 = none, and where: scale and offset.</summary>
    public int BakedLight = -1;
    public Vector4 BakedPlace = new(1, 1, 0, 0);

    internal void Take(ModelAsset model, Placement[] carriers) => (asset, bones, materials) = (model, carriers, [model.Material]);

    public ModelAsset? Model => asset;
    /// <summary>Bends with bones: only such a one can leave an afterimage.</summary>
    public bool Skinned => asset?.Skinned == true;

    /// <summary>Materials that other renderers use too. May be emptied: then nothing is drawn.</summary>
    public IReadOnlyList<Surface> SharedMaterials
    {
        get => materials;
        set { materials = [.. value]; own = false; }
    }
    public Surface? SharedMaterial { get => materials.Count > 0 ? materials[0].Live() : null; set => SharedMaterials = value.Live() is { } one ? [one] : []; }

    /// <summary>This renderer's own copies: what is written to them changes nobody else. Copied when first asked for.</summary>
    public IReadOnlyList<Surface> Materials
    {
        get
        {
            if (own) return materials;
            own = true;
            return materials = [.. materials.Select(Own)];
        }
        set { materials = [.. value]; own = true; }
    }
    public Surface? Material { get => Materials.Count > 0 ? Materials[0].Live() : null; set => Materials = value.Live() is { } one ? [one] : []; }

    static Surface Own(Surface shared)
    {
        var copy = shared.Copy();
        copy.Name = shared.Name + " (Instance)";
        return copy;
    }

    /// <summary>
    /// Where the whole figure stands, for a weapon in a hand throws its shadow on the ground below the feet; and the direction
    /// and darkness of that shadow.
    /// </summary>
    (Vector3 Foot, Vector4 Shadow) Stand(SceneMood mood)
    {
        var foot = At;
        var shadow = CastsShadow ? new Vector4(mood.Sun, mood.Shadow) : default;
        for (var above = At; above is not null; above = above.Parent)
        {
            if (above.Owner.Get<ModelPose>() is not null) foot = above;
            if (GroundShadow.Of(above) is { } told) shadow = told.Light(mood);
        }
        return (foot.Position, shadow);
    }

    internal override (Vector3 Centre, float Radius) Around
    {
        get
        {
            if (asset is null || materials.Count == 0) return default;
            var scale = Vector3.Abs(At.WorldScale);
            return (At.ToWorld(asset.Mesh.Centre), asset.Mesh.Radius * 1.25f * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
        }
    }

    internal override void Gather(InstanceLists lists)
    {
        if (asset is null || SharedMaterial is not { } material) return;
        var look = SurfaceLook.Of(material);
        var pass = look.Ghost ? Pass.Glow : look.Alpha * Tint.A < .995f ? Pass.SeeThrough : Pass.Solid;
        if (look.Alpha * Tint.A <= .004f) return;
        var (foot, shadow) = Stand(lists.Mood);
        var data = lists.Take(this, lists.UsesCoarseMesh(this) ? asset.Mesh.CoarseVersion ?? asset.Mesh : asset.Mesh, look.Texture, pass, asset.Palette.Count, BoneCount, shadow.W > 0 && pass != Pass.Glow,
            look.OccludedTint);
        if (data.IsEmpty) return;
        look.Write(data, Tint, lists.Mood.SunAt(foot), lists.Mood.PlaneAt(foot), shadow);
        WritePalette(data[InstanceList.Head..], asset, material);
        WriteBones(data[(InstanceList.Head + asset.Palette.Count)..]);
    }

    internal static void WritePalette(Span<Vector4> into, ModelAsset asset, Surface material)
    {
        for (int i = 0; i < asset.Palette.Count; i++)
        {
            var (name, colour) = asset.Palette[i];
            if (material.Has(name)) colour = material.Get<Tint>(name);
            into[i] = new(colour.R, colour.G, colour.B, 1);
        }
    }

    internal void WriteBones(Span<Vector4> into)
    {
        for (int i = 0; i < BoneCount; i++)
        {
            var m = frozen is null ? Bend(i) : frozen[i] * At.World;
            into[i * 3] = new(m.M11, m.M21, m.M31, m.M41);
            into[i * 3 + 1] = new(m.M12, m.M22, m.M32, m.M42);
            into[i * 3 + 2] = new(m.M13, m.M23, m.M33, m.M43);
        }
    }

    Matrix4x4 Bend(int carrier) => asset!.Bones[asset.Carriers[carrier]].Back * bones[carrier].World;
    int BoneCount => frozen?.Length ?? bones.Length;

    /// <summary>
    /// A new object that shows the figure as it stands now and keeps that pose and place: an afterimage. Nothing for a
    /// renderer that does not bend.
    /// </summary>
    public ModelRenderer? CopyPose(Surface material)
    {
        if (!Skinned || !Matrix4x4.Invert(At.World, out var back)) return null;
        var copy = new TreeObject(Name) { Layer = Owner.Layer };
        copy.At.Position = At.Position;
        copy.At.Rotation = At.Rotation;
        copy.At.Scale = At.WorldScale;
        var poses = new Matrix4x4[BoneCount];
        for (int i = 0; i < poses.Length; i++) poses[i] = frozen is null ? Bend(i) * back : frozen[i];
        return copy.Add<ModelRenderer>(one => (one.asset, one.frozen, one.materials, one.own) = (asset, poses, [Own(material)], true));
    }
}

/// <summary>What a material's named values mean for the drawing; worked out again only when one was written.</summary>
sealed class SurfaceLook
{
    static readonly System.Runtime.CompilerServices.ConditionalWeakTable<Surface, SurfaceLook> known = [];
    int version = -1;

    internal float Alpha, Hit, Grey;
    internal Vector4 Rim, Place;
    /// <summary><see cref="OccludedTint"/>: shows through whatever stands before it.</summary>
    internal Tint Colour, OccludedTint;
    internal Texture? Texture;
    /// <summary>Only the rim is drawn, as light.</summary>
    internal bool Ghost;

    internal static SurfaceLook Of(Surface material)
    {
        var look = known.GetOrCreateValue(material);
        if (look.version != material.Version) look.Read(material);
        return look;
    }

    void Read(Surface material)
    {
        version = material.Version;
        float Number(string name, float none) => material.Get<object>(name) switch { float f => f, int i => i, double d => (float)d, bool b => b ? 1 : 0, _ => none };
        Ghost = material.Kind == "XRay";
        Alpha = Number("_Alpha", 1);
        Hit = Number("_Hit", 0);
        Grey = Number("_GrayScale", 0);
        Colour = material.Has("_Color") ? material.Get<Tint>("_Color") : Tint.White;
        OccludedTint = material.Has("_XRayColor") ? material.Get<Tint>("_XRayColor") : Tint.Clear;
        var rim = material.Has("_RimColor") ? material.Get<Tint>("_RimColor") : Tint.Clear;
        Rim = Ghost ? new(rim.R, rim.G, rim.B, rim.A * Number("_RimIntensity", 1)) : new(rim.R, rim.G, rim.B, rim.A * Number("_RimIntensity", 0));
        Texture = material.Get<Texture>("_MainTex").Live();
        var offset = material.Get<Vector2>("_MainTex.Offset");
        var scale = material.Has("_MainTex.Scale") ? material.Get<Vector2>("_MainTex.Scale") : Vector2.One;
        Place = new(scale, offset.X, offset.Y);
    }

    internal void Write(Span<Vector4> data, Tint tint, float shade, Vector4 ground, Vector4 shadow)
    {
        tint *= Colour;
        data[0] = new(tint.R, tint.G, tint.B, tint.A * Alpha);
        data[1] = Rim;
        data[2] = new(Hit, Grey, shade, Ghost ? 1 : 0);
        data[3] = Place;
        data[4] = ground;
        // Who fades or stands in the shade throws less.
        data[5] = shadow with { W = shadow.W * data[0].W * shade };
    }
}
