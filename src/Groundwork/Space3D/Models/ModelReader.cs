using System.Xml.Linq;
using static Groundwork.XmlAttributes;

namespace Groundwork;

/// <summary>
/// Reads a model from XML. Its elements are bones, shapes, and groups of shapes. With "like" a model inherits the bones, colours and clips of
/// another one and adds its own shapes.
/// </summary>
sealed class ModelReader
{
    readonly List<ModelBone> bones = [new("", -1, default, default, Vector3.One) { ToModel = Matrix4x4.Identity, FromModel = Matrix4x4.Identity }];
    readonly List<(string Name, Tint Colour)> palette = [("white", Tint.White)];
    readonly Dictionary<string, ModelClip> clips = [];
    readonly List<ModelCollider> colliders = [];
    readonly List<ModelLight> lights = [];
    readonly List<XElement> clipTexts = [];
    readonly ModelMeshBuilder meshBuilder;
    (Tint, float)? groundLitter;
    int nestedUses;

    ModelReader(bool isCharacter) => meshBuilder = new ModelMeshBuilder(bones, palette, isCharacter);

    internal static ModelAsset Read(string name, XElement text)
    {
        text = ModelText.InsertUsedModels(text);
        var reader = new ModelReader(text.Descendants("clip").Any());
        reader.ReadChildren(text, new());
        foreach (var clip in reader.clipTexts) reader.AddClip(clip);
        return new()
        {
            Name = name, Machine = ReadAttribute(text, "machine"),
            Bones = reader.bones, MeshBones = reader.meshBuilder.UsedBones, Clips = reader.clips,
            Mesh = reader.meshBuilder.CreateMesh(name), Palette = reader.palette, Material = new("Solid") { Name = name },
            Colliders = reader.colliders, Floors = reader.meshBuilder.Floors, Lights = reader.lights, Litter = reader.groundLitter,
            FollowsGround = ReadAttribute(text, "ground") is "true",
        };
    }

    /// <summary>Adds a clip. With the attribute "as" a state uses the clip of another one.</summary>
    void AddClip(XElement text)
    {
        var title = ReadAttribute(text, "name") ?? throw new FormatException("a clip has no name");
        if (ReadAttribute(text, "as") is { } other) clips[title] = clips.GetValueOrDefault(other)
            ?? throw new FormatException($"clip {title} is as {other}, which does not stand before it");
        else clips[title] = ModelClip.Read(text, bones);
    }

    /// <summary>The transformation and bone for the shapes of an element, passed on to its child elements.</summary>
    readonly record struct ShapeContext(Matrix4x4 Transform, int Bone, bool Mirrored)
    {
        public ShapeContext() : this(Matrix4x4.Identity, 0, false) { }
    }

    void ReadChildren(XElement text, ShapeContext context)
    {
        foreach (var child in text.Elements()) Read(child, context);
    }

    void Read(XElement element, ShapeContext context)
    {
        switch (element.Name.LocalName)
        {
            case "palette":
                foreach (var attribute in element.Attributes()) SetColour(attribute.Name.LocalName, Tint.Parse(attribute.Value));
                break;
            case "bone" or "node": ReadChildren(element, ReadBone(element, context)); break;
            case "like": ReadChildren(element, context); break;
            case "clip": clipTexts.Add(element); break;
            case "part": ReadChildren(element, Combine(element, context)); break;
            case "ring": ReadRing(element, Combine(element, context)); break;
            case "row": ReadRow(element, Combine(element, context)); break;
            case "use":
                nestedUses++;
                ReadChildren(element, Combine(element, context));
                nestedUses--;
                break;
            case "solid": ReadCollider(element, context); break;
            case "litter": groundLitter = (Colour(element, "colour", "#FFFFFF"), Number(element, "radius", 2)); break;
            case "light": lights.Add(
                new(GetTransform(element, context.Transform).Translation, Colour(element, "colour", "#FFB861"), Number(element, "reach", 6),
                    Number(element, "power", 1), Number(element, "flicker", .15f))); break;
            default: meshBuilder.Add(element, GetTransform(element, context.Transform), context.Bone, context.Mirrored
                || element.Attribute("mirror") is not null); break;
        }
    }

    void SetColour(string slot, Tint colour)
    {
        int at = palette.FindIndex(one => one.Name == slot);
        if (at < 0) palette.Add((slot, colour)); else if (nestedUses == 0) palette[at] = (slot, colour);
    }

    ShapeContext ReadBone(XElement element, ShapeContext context)
    {
        var title = ReadAttribute(element, "name") ?? throw new FormatException("a bone has no name");
        int known = ModelAsset.IndexOfBone(bones, title);
        if (known < 0)
        {
            var bone = new ModelBone(title, context.Bone, ReadVector3(element, "at", default), ReadVector3(element, "turn", default),
                ReadVector3(element, "size", Vector3.One));
            var rest = bone.Local * bones[context.Bone].ToModel;
            Matrix4x4.Invert(rest, out var back);
            bones.Add(bone with { ToModel = rest, FromModel = back });
            known = bones.Count - 1;
        }
        else if (element.Attribute("at") is not null || element.Attribute("size") is not null) ChangeBone(known, element);
        return new(bones[known].ToModel, known, context.Mirrored || element.Attribute("mirror") is not null);
    }

    /// <summary>Changes the proportions of an inherited skeleton. The bones below move along.</summary>
    void ChangeBone(int changed, XElement element)
    {
        var before = bones[changed];
        bones[changed] = new(before.Name, before.Parent, ReadVector3(element, "at", before.At), ReadVector3(element, "turn", before.Turn),
            ReadVector3(element, "size", before.Size));
        for (int i = changed; i < bones.Count; i++)
        {
            var rest = bones[i].Parent < 0 ? Matrix4x4.Identity : bones[i].Local * bones[bones[i].Parent].ToModel;
            Matrix4x4.Invert(rest, out var back);
            bones[i] = bones[i] with { ToModel = rest, FromModel = back };
        }
    }

    static ShapeContext Combine(XElement element, ShapeContext context) =>
        context with { Transform = GetTransform(element, context.Transform), Mirrored = context.Mirrored || element.Attribute("mirror") is not null };

    /// <summary>Repeats its shapes several times around the vertical axis.</summary>
    void ReadRing(XElement element, ShapeContext context)
    {
        int count = (int)Number(element, "count", 4);
        float radius = Number(element, "radius", 0), start = Number(element, "start", 0), arc = Number(element, "arc", 360);
        for (int i = 0; i < count; i++)
            ReadChildren(element, context
                with { Transform = Matrix4x4.CreateTranslation(0, 0,
                    radius) * Matrix4x4.CreateRotationY((start + arc * i / count) * MathF.PI / 180) * context.Transform });
    }

    void ReadRow(XElement element, ShapeContext context)
    {
        int count = (int)Number(element, "count", 2);
        var step = ReadVector3(element, "step", Vector3.UnitX);
        for (int i = 0; i < count; i++)
            ReadChildren(element, context with { Transform = Matrix4x4.CreateTranslation(step * (i - (count - 1) / 2f)) * context.Transform });
    }

    void ReadCollider(XElement element, ShapeContext context)
    {
        var matrix = GetTransform(element, context.Transform);
        var forward = Vector3.TransformNormal(Vector3.UnitZ, matrix);
        var length = new Vector3(Vector3.TransformNormal(Vector3.UnitX, matrix).Length(), Vector3.TransformNormal(Vector3.UnitY, matrix).Length(),
            forward.Length());
        colliders.Add(new(ReadAttribute(element, "kind") == "round", matrix.Translation, length, MathF.Atan2(forward.X, forward.Z) * 180 / MathF.PI));
    }

    static Matrix4x4 GetTransform(XElement element, Matrix4x4 parent) =>
        Matrix4x4.CreateScale(ReadVector3(element, "size", Vector3.One)) * Matrix4x4.CreateFromQuaternion(
            Angle.ToRotation(ReadVector3(element, "turn", default)))
            * Matrix4x4.CreateTranslation(ReadVector3(element, "at", default)) * parent;
}
