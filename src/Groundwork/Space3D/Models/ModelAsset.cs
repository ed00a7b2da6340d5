using System.Xml;

namespace Groundwork;

/// <summary>A bone or named position of a model, in its rest pose.</summary>
public sealed record ModelBone(string Name, int Parent, Vector3 At, Vector3 Turn, Vector3 Size)
{
    public Matrix4x4 Local { get; } = Matrix4x4.CreateScale(Size) * Matrix4x4.CreateFromQuaternion(Angle.ToRotation(Turn)) * Matrix4x4.CreateTranslation(At);
    /// <summary>The transformation from the bone to the model in the rest pose, and its inverse.</summary>
    public Matrix4x4 ToModel { get; internal init; }
    public Matrix4x4 FromModel { get; internal init; }
}

/// <summary>A model: one mesh of simple shapes, its bones, named positions, and animation clips. Loaded from an XML file in assets/models.</summary>
public sealed class ModelAsset : LiveObject
{
    static readonly Dictionary<string, ModelAsset?> cache = [];
    static Dictionary<string, string>? files;

    public required IReadOnlyList<ModelBone> Bones { get; init; }
    /// <summary>The bones that move parts of the mesh. Vertices refer to them by their index in this array.</summary>
    public required int[] MeshBones { get; init; }
    /// <summary>Named colours that materials can replace. The first is white.</summary>
    public required IReadOnlyList<(string Name, Tint Colour)> Palette { get; init; }
    public required SolidMesh Mesh { get; init; }
    public required IReadOnlyDictionary<string, ModelClip> Clips { get; init; }
    /// <summary>Name of the animation machine that the model uses by default.</summary>
    public string? Machine { get; init; }
    /// <summary>Collision shapes for walking and for rays.</summary>
    public required IReadOnlyList<ModelCollider> Colliders { get; init; }
    /// <summary>Triangles on which characters can walk.</summary>
    public IReadOnlyList<Vector3> Floors { get; init; } = [];
    /// <summary>Colour and radius of the petals or leaves on the ground around it; null for none.</summary>
    public (Tint Colour, float Radius)? Litter { get; init; }
    public IReadOnlyList<ModelLight> Lights { get; init; } = [];
    /// <summary>True for something thin and wide that lies on the ground. In a scene it follows the hills.</summary>
    public bool FollowsGround { get; init; }
    public Material Material { get; init; } = new("Solid");

    /// <summary>True if the mesh is animated with several bones.</summary>
    public bool Skinned => MeshBones.Length > 1;

    internal static Dictionary<string, string> Files => files ??= AssetFolder.IndexByName(AssetFolder.FindFiles("models", ".xml"));

    public static IEnumerable<string> Names => Files.Keys.Order(StringComparer.Ordinal);

    /// <summary>Finds a model by its file name in any subfolder of assets/models. If there is none, logs that and returns null.</summary>
    public static ModelAsset? Find(string name)
    {
        // Scenes are built on other threads, which also load models.
        lock (cache) if (cache.TryGetValue(name, out var found)) return found;
        var read = Read(name);
        lock (cache) return cache.TryGetValue(name, out var earlier) ? earlier : cache[name] = read;
    }

    /// <summary>Loads all models in the background, so that windows don't have to wait for them. Does nothing without a window.</summary>
    public static void ReadAhead()
    {
        if (WindowHost.Current is not null) Background.Run(() => { foreach (var name in Names) Find(name); });
    }

    static ModelAsset? Read(string name)
    {
        if (!Files.TryGetValue(name, out var file)) { LogBook.Error("There is no model {0}", name); return null; }
        try { return ModelReader.Read(name, AssetFolder.ReadXml(file)); }
        catch (Exception failure) when (failure is XmlException or FormatException or IOException) { LogBook.Error("Model {0}: {1}", name, failure.Message); return null; }
    }

    public static ModelAsset Parse(string name, string xml) => ModelReader.Read(name, System.Xml.Linq.XElement.Parse(xml));

    TreeObject? template;
    /// <summary>The model as a prefab: an object for each bone, with components that draw and animate it. Copy it to use it.</summary>
    public TreeObject Template => template ??= ModelBuilder.Build(this);

    /// <summary>Creates a copy of the model in the scene.</summary>
    public TreeObject CreateCopy(Transform? parent = null) => Template.Copy(parent);

    /// <summary>Finds the index of a bone. The prefix that all bones of a skeleton share can be left out of the name.</summary>
    internal static int IndexOfBone(List<ModelBone> bones, string name)
    {
        int exact = bones.FindIndex(bone => bone.Name == name);
        return exact >= 0 ? exact : bones.FindIndex(bone => bone.Name.EndsWith(" " + name, StringComparison.Ordinal));
    }
}

/// <summary>A collision shape: a box, or a vertical cylinder if <c>Round</c> is set.</summary>
public readonly record struct ModelCollider(bool Round, Vector3 At, Vector3 Size, float Yaw);

/// <summary>A lamp that is part of a model.</summary>
public readonly record struct ModelLight(Vector3 At, Tint Colour, float Reach, float Power, float Flicker);

/// <summary>Creates the objects of a model, one for each bone.</summary>
public static class ModelBuilder
{
    internal static TreeObject Build(ModelAsset asset)
    {
        var top = TreeObject.CreateTemplate(asset.Name);
        var bones = new Transform[asset.Bones.Count];
        for (int i = 0; i < bones.Length; i++)
        {
            var bone = asset.Bones[i];
            bones[i] = bone.Parent < 0 ? top.At : TreeObject.CreateTemplate(bone.Name).At;
            if (bone.Parent < 0) continue;
            bones[i].SetParent(bones[bone.Parent], false);
            (bones[i].LocalPosition, bones[i].LocalRotation, bones[i].Scale) = (bone.At, Angle.ToRotation(bone.Turn), bone.Size);
        }
        if (asset.Clips.Count > 0)
        {
            Attach<ModelPose>(top, pose => pose.SetModel(asset, bones));
            Attach<AnimationStateMachine>(top, one => one.Asset = asset.Machine is { } machine ? MachineAsset.Find(machine) : null);
        }
        if (asset.Mesh.Indexes.Length > 0)
            Attach<ModelRenderer>(top, one => one.SetModel(asset, [.. asset.MeshBones.Select(carrier => bones[carrier])]));
        return top;
    }

    static void Attach<T>(TreeObject to, Action<T> fill) where T : Component, new()
    {
        var component = new T();
        to.Attach(component);
        fill(component);
    }
}
