using System.Xml;

namespace Groundwork;

/// <summary>One joint or named place of a model, as it stands when nothing moves.</summary>
public sealed record ModelBone(string Name, int Parent, Vector3 At, Vector3 Turn, Vector3 Size)
{
    public Matrix4x4 Local { get; } = Matrix4x4.CreateScale(Size) * Matrix4x4.CreateFromQuaternion(Angle.ToRotation(Turn)) * Matrix4x4.CreateTranslation(At);
    /// <summary>From the bone to the model, and back.</summary>
    public Matrix4x4 Rest { get; internal init; }
    public Matrix4x4 Back { get; internal init; }
}

/// <summary>
/// A figure or a thing: simple solids in one mesh, the bones they hang on, named places, and the clips that move them.
/// Written as text in assets/models.
/// </summary>
public sealed class ModelAsset : LiveObject
{
    static readonly Dictionary<string, ModelAsset?> known = [];
    static Dictionary<string, string>? files;

    public required IReadOnlyList<ModelBone> Bones { get; init; }
    /// <summary>Bones that carry a part of the mesh, in the order in which its corners name them.</summary>
    public required int[] Carriers { get; init; }
    /// <summary>Colours by name, which a material may replace; the first is white.</summary>
    public required IReadOnlyList<(string Name, Tint Colour)> Palette { get; init; }
    public required SolidMesh Mesh { get; init; }
    public required IReadOnlyDictionary<string, ModelClip> Clips { get; init; }
    /// <summary>The machine that moves it until the game gives it another.</summary>
    public string? Machine { get; init; }
    /// <summary>Simple shapes that stop a walker or a ray.</summary>
    public required IReadOnlyList<ModelSolid> Solids { get; init; }
    /// <summary>Triangles that one can walk on.</summary>
    public IReadOnlyList<Vector3> Floors { get; init; } = [];
    /// <summary>What it sheds on the ground around it: petals, leaves.</summary>
    public (Tint Colour, float Radius)? Litter { get; init; }
    public IReadOnlyList<ModelLight> Lights { get; init; } = [];
    public Surface Material { get; init; } = new("Solid");

    /// <summary>Its mesh bends with bones.</summary>
    public bool Skinned => Carriers.Length > 1;

    internal static Dictionary<string, string> Files => files ??= AssetFolder.ByName(AssetFolder.Files("models", ".xml"));

    public static IEnumerable<string> Written => Files.Keys.Order(StringComparer.Ordinal);

    /// <summary>By the name of its file, in whatever folder below assets/models it stands; none after one error line.</summary>
    public static ModelAsset? Find(string name)
    {
        // Scenes are built beside the game and ask too; nobody waits while another reads.
        lock (known) if (known.TryGetValue(name, out var found)) return found;
        var read = Read(name);
        lock (known) return known.TryGetValue(name, out var sooner) ? sooner : known[name] = read;
    }

    /// <summary>Reads all models beside the game, so that no window waits for its figure. A game without a window has nobody who waits.</summary>
    public static void ReadAhead()
    {
        if (WindowHost.Current is not null) Background.Run(() => { foreach (var name in Written) Find(name); });
    }

    static ModelAsset? Read(string name)
    {
        if (!Files.TryGetValue(name, out var file)) { LogBook.Error("There is no model {0}", name); return null; }
        try { return ModelReader.Read(name, AssetFolder.Xml(file)); }
        catch (Exception failure) when (failure is XmlException or FormatException or IOException) { LogBook.Error("Model {0}: {1}", name, failure.Message); return null; }
    }

    public static ModelAsset Parse(string name, string xml) => ModelReader.Read(name, System.Xml.Linq.XElement.Parse(xml));

    /// <summary>Forgets all that was read, so that changed files show.</summary>
    public static void Forget()
    {
        known.Clear();
        files = null;
    }

    TreeObject? template;
    /// <summary>The model as a tree of its bones, with what draws and moves it on top; copy it to use it.</summary>
    public TreeObject Template => template ??= ModelBuilder.Build(this);

    /// <summary>A new figure in the scene.</summary>
    public TreeObject Build(Placement? parent = null) => Template.Copy(parent);

    /// <summary>The part of the name that all bones of a skeleton share may be left out.</summary>
    internal static int NumberOf(List<ModelBone> bones, string name)
    {
        int exact = bones.FindIndex(bone => bone.Name == name);
        return exact >= 0 ? exact : bones.FindIndex(bone => bone.Name.EndsWith(" " + name, StringComparison.Ordinal));
    }
}

/// <summary>A box or an upright round post that others cannot pass.</summary>
public readonly record struct ModelSolid(bool Round, Vector3 At, Vector3 Size, float Yaw);

/// <summary>A lamp that belongs to a thing.</summary>
public readonly record struct ModelLight(Vector3 At, Tint Colour, float Reach, float Power, float Flicker);

/// <summary>Turns a model into objects: one for every bone.</summary>
public static class ModelBuilder
{
    internal static TreeObject Build(ModelAsset asset)
    {
        var top = TreeObject.Template(asset.Name);
        var bones = new Placement[asset.Bones.Count];
        for (int i = 0; i < bones.Length; i++)
        {
            var bone = asset.Bones[i];
            bones[i] = bone.Parent < 0 ? top.At : TreeObject.Template(bone.Name).At;
            if (bone.Parent < 0) continue;
            bones[i].SetParent(bones[bone.Parent], false);
            (bones[i].LocalPosition, bones[i].LocalRotation, bones[i].Scale) = (bone.At, Angle.ToRotation(bone.Turn), bone.Size);
        }
        if (asset.Clips.Count > 0)
        {
            Attach<ModelPose>(top, pose => pose.Take(asset, bones));
            Attach<MotionMachine>(top, one => one.Asset = asset.Machine is { } machine ? MachineAsset.Find(machine) : null);
        }
        if (asset.Mesh.Indexes.Length > 0) Attach<ModelRenderer>(top, one => one.Take(asset, [.. asset.Carriers.Select(carrier => bones[carrier])]));
        return top;
    }

    static void Attach<T>(TreeObject to, Action<T> fill) where T : Component, new()
    {
        var part = new T();
        to.Attach(part);
        fill(part);
    }
}
