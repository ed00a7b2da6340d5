using System.Xml.Linq;
using static Groundwork.XmlWords;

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
    readonly SolidSketch sketch;
    (Tint, float)? litter;
    int nestedUses;

    ModelReader(bool moves) => sketch = new SolidSketch(bones, palette, moves);

    internal static ModelAsset Read(string name, XElement text)
    {
        text = ModelText.Whole(text);
        var reader = new ModelReader(text.Descendants("clip").Any());
        reader.ReadChildren(text, new());
        foreach (var clip in reader.clipTexts) reader.AddClip(clip);
        return new()
        {
            Name = name, Machine = Word(text, "machine"),
            Bones = reader.bones, MeshBones = reader.sketch.Carriers, Clips = reader.clips,
            Mesh = reader.sketch.CreateMesh(name), Palette = reader.palette, Material = new("Solid") { Name = name },
            Solids = reader.solids, Floors = reader.sketch.Floors, Lights = reader.lights, Litter = reader.litter,
        };
    }

    /// <summary>Adds a clip. With the attribute "as" a state uses the clip of another one.</summary>
    void AddClip(XElement text)
    {
        var title = Word(text, "name") ?? throw new FormatException("a clip has no name");
        if (Word(text, "as") is { } other) clips[title] = clips.GetValueOrDefault(other) ?? throw new FormatException($"clip {title} is as {other}, which does not stand before it");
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

    void Read(XElement one, Spot spot)
    {
        switch (one.Name.LocalName)
        {
            case "palette":
                foreach (var given in one.Attributes()) SetColour(given.Name.LocalName, Tint.Parse(given.Value));
                break;
            case "bone" or "node": ReadChildren(one, ReadBone(one, spot)); break;
            case "like": ReadChildren(one, spot); break;
            case "clip": clipTexts.Add(one); break;
            case "part": ReadChildren(one, Combine(one, spot)); break;
            case "ring": ReadRing(one, Combine(one, spot)); break;
            case "row": ReadRow(one, Combine(one, spot)); break;
            case "use":
                nestedUses++;
                ReadChildren(one, Combine(one, spot));
                nestedUses--;
                break;
            case "solid": ReadSolid(one, spot); break;
            case "litter": litter = (Colour(one, "colour", "#FFFFFF"), Number(one, "radius", 2)); break;
            case "light": lights.Add(new(GetTransform(one, spot.Transform).Translation, Colour(one, "colour", "#FFB861"), Number(one, "reach", 6), Number(one, "power", 1), Number(one, "flicker", .15f))); break;
            default: sketch.Add(one, GetTransform(one, spot.Transform), spot.Bone, spot.Mirrored || one.Attribute("mirror") is not null); break;
        }
    }

    void SetColour(string slot, Tint colour)
    {
        int at = palette.FindIndex(one => one.Name == slot);
        if (at < 0) palette.Add((slot, colour)); else if (nestedUses == 0) palette[at] = (slot, colour);
    }

    Spot ReadBone(XElement one, Spot spot)
    {
        var title = Word(one, "name") ?? throw new FormatException("a bone has no name");
        int known = ModelAsset.IndexOfBone(bones, title);
        if (known < 0)
        {
            var bone = new ModelBone(title, spot.Bone, ReadVector3(one, "at", default), ReadVector3(one, "turn", default), ReadVector3(one, "size", Vector3.One));
            var rest = bone.Local * bones[spot.Bone].ToModel;
            Matrix4x4.Invert(rest, out var back);
            bones.Add(bone with { ToModel = rest, FromModel = back });
            known = bones.Count - 1;
        }
        else if (one.Attribute("at") is not null || one.Attribute("size") is not null) ChangeBone(known, one);
        return new(bones[known].ToModel, known, spot.Mirrored || one.Attribute("mirror") is not null);
    }

    /// <summary>Changes the proportions of an inherited skeleton. The bones below move along.</summary>
    void ChangeBone(int changed, XElement one)
    {
        var before = bones[changed];
        bones[changed] = new(before.Name, before.Parent, ReadVector3(one, "at", before.At), ReadVector3(one, "turn", before.Turn), ReadVector3(one, "size", before.Size));
        for (int i = changed; i < bones.Count; i++)
        {
            var rest = bones[i].Parent < 0 ? Matrix4x4.Identity : bones[i].Local * bones[bones[i].Parent].ToModel;
            Matrix4x4.Invert(rest, out var back);
            bones[i] = bones[i] with { ToModel = rest, FromModel = back };
        }
    }

    static Spot Combine(XElement one, Spot spot) => spot with { Transform = GetTransform(one, spot.Transform), Mirrored = spot.Mirrored || one.Attribute("mirror") is not null };

    /// <summary>Repeats its shapes several times around the vertical axis.</summary>
    void ReadRing(XElement one, Spot spot)
    {
        int count = (int)Number(one, "count", 4);
        float radius = Number(one, "radius", 0), start = Number(one, "start", 0), arc = Number(one, "arc", 360);
        for (int i = 0; i < count; i++)
            ReadChildren(one, spot with { Transform = Matrix4x4.CreateTranslation(0, 0, radius) * Matrix4x4.CreateRotationY((start + arc * i / count) * MathF.PI / 180) * spot.Transform });
    }

    void ReadRow(XElement one, Spot spot)
    {
        int count = (int)Number(one, "count", 2);
        var step = ReadVector3(one, "step", Vector3.UnitX);
        for (int i = 0; i < count; i++) ReadChildren(one, spot with { Transform = Matrix4x4.CreateTranslation(step * (i - (count - 1) / 2f)) * spot.Transform });
    }

    void ReadSolid(XElement one, Spot spot)
    {
        var at = GetTransform(one, spot.Transform);
        var forward = Vector3.TransformNormal(Vector3.UnitZ, at);
        var length = new Vector3(Vector3.TransformNormal(Vector3.UnitX, at).Length(), Vector3.TransformNormal(Vector3.UnitY, at).Length(), forward.Length());
        solids.Add(new(Word(one, "kind") == "round", at.Translation, length, MathF.Atan2(forward.X, forward.Z) * 180 / MathF.PI));
    }

    static Matrix4x4 GetTransform(XElement one, Matrix4x4 within) =>
        Matrix4x4.CreateScale(ReadVector3(one, "size", Vector3.One)) * Matrix4x4.CreateFromQuaternion(Angle.ToRotation(ReadVector3(one, "turn", default)))
            * Matrix4x4.CreateTranslation(ReadVector3(one, "at", default)) * within;
}
