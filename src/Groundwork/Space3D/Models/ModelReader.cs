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
    readonly List<ModelSolid> solids = [];
    readonly List<ModelLight> lights = [];
    readonly List<XElement> clipTexts = [];
    readonly ModelMeshBuilder sketch;
    (Tint, float)? groundLitter;
    int nestedUses;

    ModelReader(bool moves) => sketch = new ModelMeshBuilder(bones, palette, moves);

    internal static ModelAsset Read(string name, XElement text)
    {
        text = ModelText.InsertUsedModels(text);
        var reader = new ModelReader(text.Descendants("clip").Any());
        reader.ReadChildren(text, new());
        foreach (var clip in reader.clipTexts) reader.AddClip(clip);
        return new()
        {
            Name = name, Machine = ReadAttribute(text, "machine"),
            Bones = reader.bones, MeshBones = reader.sketch.UsedBones, Clips = reader.clips,
            Mesh = reader.sketch.CreateMesh(name), Palette = reader.palette, Material = new("Solid") { Name = name },
            Solids = reader.solids, Floors = reader.sketch.Floors, Lights = reader.lights, Litter = reader.groundLitter,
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
    readonly record struct Spot(Matrix4x4 Transform, int Bone, bool Mirrored)
    {
        public Spot() : this(Matrix4x4.Identity, 0, false) { }
    }

    void ReadChildren(XElement text, Spot spot)
    {
        foreach (var child in text.Elements()) Read(child, spot);
    }

    void Read(XElement element, Spot spot)
    {
        switch (element.Name.LocalName)
        {
            case "palette":
                foreach (var given in element.Attributes()) SetColour(given.Name.LocalName, Tint.Parse(given.Value));
                break;
            case "bone" or "node": ReadChildren(element, ReadBone(element, spot)); break;
            case "like": ReadChildren(element, spot); break;
            case "clip": clipTexts.Add(element); break;
            case "part": ReadChildren(element, Combine(element, spot)); break;
            case "ring": ReadRing(element, Combine(element, spot)); break;
            case "row": ReadRow(element, Combine(element, spot)); break;
            case "use":
                nestedUses++;
                ReadChildren(element, Combine(element, spot));
                nestedUses--;
                break;
            case "solid": ReadSolid(element, spot); break;
            case "litter": groundLitter = (Colour(element, "colour", "#FFFFFF"), Number(element, "radius", 2)); break;
            case "light": lights.Add(
                new(GetTransform(element, spot.Transform).Translation, Colour(element, "colour", "#FFB861"), Number(element, "reach", 6),
                    Number(element, "power", 1), Number(element, "flicker", .15f))); break;
            default: sketch.Add(element, GetTransform(element, spot.Transform), spot.Bone, spot.Mirrored
                || element.Attribute("mirror") is not null); break;
        }
    }

    void SetColour(string slot, Tint colour)
    {
        int at = palette.FindIndex(one => one.Name == slot);
        if (at < 0) palette.Add((slot, colour)); else if (nestedUses == 0) palette[at] = (slot, colour);
    }

    Spot ReadBone(XElement element, Spot spot)
    {
        var title = ReadAttribute(element, "name") ?? throw new FormatException("a bone has no name");
        int known = ModelAsset.IndexOfBone(bones, title);
        if (known < 0)
        {
            var bone = new ModelBone(title, spot.Bone, ReadVector3(element, "at", default), ReadVector3(element, "turn", default),
                ReadVector3(element, "size", Vector3.One));
            var rest = bone.Local * bones[spot.Bone].ToModel;
            Matrix4x4.Invert(rest, out var back);
            bones.Add(bone with { ToModel = rest, FromModel = back });
            known = bones.Count - 1;
        }
        else if (element.Attribute("at") is not null || element.Attribute("size") is not null) ChangeBone(known, element);
        return new(bones[known].ToModel, known, spot.Mirrored || element.Attribute("mirror") is not null);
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

    static Spot Combine(XElement element, Spot spot) =>
        spot with { Transform = GetTransform(element, spot.Transform), Mirrored = spot.Mirrored || element.Attribute("mirror") is not null };

    /// <summary>Repeats its shapes several times around the vertical axis.</summary>
    void ReadRing(XElement element, Spot spot)
    {
        int count = (int)Number(element, "count", 4);
        float radius = Number(element, "radius", 0), start = Number(element, "start", 0), arc = Number(element, "arc", 360);
        for (int i = 0; i < count; i++)
            ReadChildren(element, spot
                with { Transform = Matrix4x4.CreateTranslation(0, 0,
                    radius) * Matrix4x4.CreateRotationY((start + arc * i / count) * MathF.PI / 180) * spot.Transform });
    }

    void ReadRow(XElement element, Spot spot)
    {
        int count = (int)Number(element, "count", 2);
        var step = ReadVector3(element, "step", Vector3.UnitX);
        for (int i = 0; i < count; i++)
            ReadChildren(element, spot with { Transform = Matrix4x4.CreateTranslation(step * (i - (count - 1) / 2f)) * spot.Transform });
    }

    void ReadSolid(XElement element, Spot spot)
    {
        var at = GetTransform(element, spot.Transform);
        var forward = Vector3.TransformNormal(Vector3.UnitZ, at);
        var length = new Vector3(Vector3.TransformNormal(Vector3.UnitX, at).Length(), Vector3.TransformNormal(Vector3.UnitY, at).Length(),
            forward.Length());
        solids.Add(new(ReadAttribute(element, "kind") == "round", at.Translation, length, MathF.Atan2(forward.X, forward.Z) * 180 / MathF.PI));
    }

    static Matrix4x4 GetTransform(XElement element, Matrix4x4 within) =>
        Matrix4x4.CreateScale(ReadVector3(element, "size", Vector3.One)) * Matrix4x4.CreateFromQuaternion(
            Angle.ToRotation(ReadVector3(element, "turn", default)))
            * Matrix4x4.CreateTranslation(ReadVector3(element, "at", default)) * within;
}
