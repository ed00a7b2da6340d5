namespace Groundwork;

/// <summary>Draws a model with the current positions of its bones.</summary>
public class ModelRenderer : Drawn3D
{
    [Kept] ModelAsset? asset;
    [Kept] Transform[] bones = [];
    [Kept] List<Material> materials = [];
    Matrix4x4[]? fixedBones;
    bool ownsMaterials;

    /// <summary>Multiplied with all its colours.</summary>
    public Tint Tint = Tint.White;
    /// <summary>True for a shadow on the ground even without a <see cref="GroundShadow"/>.</summary>
    public bool CastsShadow;
    /// <summary>Has no effect, because objects are sorted by distance. Some callers still set it.</summary>
    public int SortingOrder;
    /// <summary>Index in <see cref="DrawSettings.BakedLights"/>; -1 for none.</summary>
    public int BakedLight = -1;
    /// <summary>Scale and offset of the object's area in the textures of its <see cref="BakedLight"/>.</summary>
    public Vector4 BakedLightArea = new(1, 1, 0, 0);

    internal void SetModel(ModelAsset model, Transform[] carriers) => (asset, bones, materials) = (model, carriers, [model.Material]);

    public ModelAsset? Model => asset;
    /// <summary>True if the mesh is animated with several bones. Only such models can leave an afterimage.</summary>
    public bool Skinned => asset?.Skinned == true;

    /// <summary>The materials, which other renderers may also use. If the list is empty, nothing is drawn.</summary>
    public IReadOnlyList<Material> SharedMaterials
    {
        get => materials;
        set { materials = [.. value]; ownsMaterials = false; }
    }
    public Material? SharedMaterial { get => materials.Count > 0 ? materials[0].IfAlive() : null; set =>
        SharedMaterials = value.IfAlive() is { } surface ? [surface] : []; }

    /// <summary>Copies of the materials that only this renderer uses, so that changes don't affect others. Created on first access.</summary>
    public IReadOnlyList<Material> Materials
    {
        get
        {
            if (ownsMaterials) return materials;
            ownsMaterials = true;
            return materials = [.. materials.Select(CopyMaterial)];
        }
        set { materials = [.. value]; ownsMaterials = true; }
    }
    public Material? Material { get => Materials.Count > 0 ? Materials[0].IfAlive() : null; set => Materials = value.IfAlive() is { } surface
        ? [surface] : []; }

    static Material CopyMaterial(Material shared)
    {
        var copy = shared.Copy();
        copy.Name = shared.Name + " (Instance)";
        return copy;
    }

    /// <summary>
    /// Position of the whole character, because the shadow of a weapon falls on the ground below the character's feet; and the direction and
    /// darkness of the shadow.
    /// </summary>
    (Vector3 Foot, Vector4 Shadow) GetFootAndShadow(SceneLighting lighting)
    {
        var foot = At;
        var shadow = CastsShadow ? new Vector4(lighting.Sun, lighting.Shadow) : default;
        for (var above = At; above is not null; above = above.Parent)
        {
            if (above.Owner.Get<ModelPose>() is not null) foot = above;
            if (GroundShadow.Find(above) is { } groundShadow) shadow = groundShadow.GetShadow(lighting);
        }
        return (foot.Position, shadow);
    }

    internal override (Vector3 Centre, float Radius) BoundingSphere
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
        var properties = ModelMaterialProperties.Get(material);
        var pass = properties.Ghost ? Pass.Glow : properties.Alpha * Tint.A < .995f ? Pass.SeeThrough : Pass.Solid;
        if (properties.Alpha * Tint.A <= .004f) return;
        var (foot, shadow) = GetFootAndShadow(lists.Lighting);
        var data = lists.AddInstance(this, lists.UsesCoarseMesh(this) ? asset.Mesh.CoarseVersion ?? asset.Mesh
            : asset.Mesh, properties.Texture, pass, asset.Palette.Count, BoneCount, shadow.W > 0 && pass != Pass.Glow,
            properties.OccludedTint);
        if (data.IsEmpty) return;
        properties.Write(data, Tint, lists.Lighting.GetSunlight(foot), lists.Lighting.GetGroundPlane(foot), shadow);
        WritePalette(data[InstanceList.HeaderLength..], asset, material);
        WriteBones(data[(InstanceList.HeaderLength + asset.Palette.Count)..]);
    }

    internal static void WritePalette(Span<Vector4> into, ModelAsset asset, Material material)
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
            var m = GetBoneTransform(i);
            into[i * 3] = new(m.M11, m.M21, m.M31, m.M41);
            into[i * 3 + 1] = new(m.M12, m.M22, m.M32, m.M42);
            into[i * 3 + 2] = new(m.M13, m.M23, m.M33, m.M43);
        }
    }

    Matrix4x4 GetBoneTransform(int carrier) =>
        fixedBones is null ? asset!.Bones[asset.MeshBones[carrier]].FromModel * bones[carrier].World : fixedBones[carrier] * At.World;
    int BoneCount => fixedBones?.Length ?? bones.Length;

    /// <summary>The positions of the simplified mesh's vertices in the current pose, each moved by its first bone only.</summary>
    internal IEnumerable<Vector3> GetPosedVertices()
    {
        if (asset is null) return [];
        Matrix4x4[] transforms = [.. Enumerable.Range(0, BoneCount).Select(GetBoneTransform)];
        return (asset.Mesh.CoarseVersion ?? asset.Mesh).Vertices.Select(vertex => Vector3.Transform(vertex.Position, transforms[vertex.Bones.A]));
    }

    /// <summary>
    /// Creates an object that shows the model in its current pose and position, as an afterimage. Returns null for models without bones.
    /// </summary>
    public ModelRenderer? CopyPose(Material material)
    {
        if (!Skinned || !Matrix4x4.Invert(At.World, out var back)) return null;
        var copy = new TreeObject(Name) { Layer = Owner.Layer };
        copy.At.Position = At.Position;
        copy.At.Rotation = At.Rotation;
        copy.At.Scale = At.WorldScale;
        Matrix4x4[] poses = [.. Enumerable.Range(0, BoneCount).Select(carrier => GetBoneTransform(carrier) * back)];
        return copy.Add<ModelRenderer>(one =>
            (one.asset, one.fixedBones, one.materials, one.ownsMaterials) = (asset, poses, [CopyMaterial(material)], true));
    }
}

/// <summary>The values of a material that are needed for drawing. Read again only after the material has changed.</summary>
sealed class ModelMaterialProperties
{
    static readonly System.Runtime.CompilerServices.ConditionalWeakTable<Material, ModelMaterialProperties> cache = [];
    int version = -1;

    internal float Alpha, HitFlash, Grey;
    internal Vector4 Rim, TextureArea;
    /// <summary><see cref="OccludedTint"/> is the colour in which the model is visible behind the scenery and giants.</summary>
    internal Tint Colour, OccludedTint;
    internal Texture? Texture;
    /// <summary>True to draw only a glowing outline.</summary>
    internal bool Ghost;

    internal static ModelMaterialProperties Get(Material material)
    {
        var properties = cache.GetOrCreateValue(material);
        if (properties.version != material.Version) properties.Read(material);
        return properties;
    }

    void Read(Material material)
    {
        version = material.Version;
        float Number(string name, float defaultValue) =>
            material.Get<object>(name) switch { float f => f, int i => i, double d => (float)d, bool b => b ? 1 : 0, _ => defaultValue };
        Ghost = material.Kind == "XRay";
        Alpha = Number("_Alpha", 1);
        HitFlash = Number("_Hit", 0);
        Grey = Number("_GrayScale", 0);
        Colour = material.Has("_Color") ? material.Get<Tint>("_Color") : Tint.White;
        OccludedTint = material.Has("_XRayColor") ? material.Get<Tint>("_XRayColor") : Tint.Clear;
        var rim = material.Has("_RimColor") ? material.Get<Tint>("_RimColor") : Tint.Clear;
        Rim = Ghost ? new(rim.R, rim.G, rim.B, rim.A * Number("_RimIntensity", 1)) : new(rim.R, rim.G, rim.B, rim.A * Number("_RimIntensity", 0));
        Texture = material.Get<Texture>("_MainTex").IfAlive();
        var offset = material.Get<Vector2>("_MainTex.Offset");
        var scale = material.Has("_MainTex.Scale") ? material.Get<Vector2>("_MainTex.Scale") : Vector2.One;
        TextureArea = new(scale, offset.X, offset.Y);
    }

    internal void Write(Span<Vector4> data, Tint tint, float shade, Vector4 ground, Vector4 shadow)
    {
        tint *= Colour;
        data[0] = new(tint.R, tint.G, tint.B, tint.A * Alpha);
        data[1] = Rim;
        data[2] = new(HitFlash, Grey, shade, Ghost ? 1 : 0);
        data[3] = TextureArea;
        data[4] = ground;
        // The shadow is weaker for transparent characters and in the shade.
        data[5] = shadow with { W = shadow.W * data[0].W * shade };
    }
}
