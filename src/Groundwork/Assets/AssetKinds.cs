using System.Reflection;
using static Groundwork.XmlAttributes;

namespace Groundwork;

/// <summary>
/// Marks a class that reads a kind of asset. Its static method Read(AssetFile) creates the asset. Its optional static method StandIn(string name)
/// creates a placeholder for an asset that tables refer to but that doesn't exist yet.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class ReadsAssetAttribute(string kind, Type type) : Attribute
{
    public string Kind => kind;
    /// <summary>The type of the created assets.</summary>
    public Type Type => type;
    /// <summary>Subfolder of assets/ whose XML files are of this kind, unless their names say otherwise.</summary>
    public string? Folder { get; init; }
    /// <summary>File extensions of this kind, separated by spaces, such as ".wav .ogg".</summary>
    public string Endings { get; init; } = "";
}

/// <summary>All kinds of assets, and the classes that read them.</summary>
public static class AssetKinds
{
    internal sealed record Kind(string Name, Type Type, string? Folder, string[] Endings, Func<AssetFile, LiveObject?> Read,
        Func<string, LiveObject?>? StandIn);

    static readonly Dictionary<string, Kind> kinds = [];

    static AssetKinds()
    {
        foreach (var type in typeof(AssetKinds).Assembly.GetTypes())
            foreach (var attribute in type.GetCustomAttributes<ReadsAssetAttribute>())
                if (!kinds.TryAdd(attribute.Kind, CreateKind(type, attribute)))
                    LogBook.Error("Both {0} and another class read assets of the kind '{1}'", type.Name, attribute.Kind);
    }

    static Kind CreateKind(Type reader, ReadsAssetAttribute attribute)
    {
        const BindingFlags flags = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        var read = reader.GetMethod("Read", flags, [typeof(AssetFile)]) ?? throw new MissingMethodException($"{reader.Name}.Read(AssetFile)");
        return new(attribute.Kind, attribute.Type, attribute.Folder, ValueText.SplitWords(attribute.Endings),
            read.CreateDelegate<Func<AssetFile, LiveObject?>>(),
            reader.GetMethod("StandIn", flags, [typeof(string)])?.CreateDelegate<Func<string, LiveObject?>>());
    }

    internal static Kind? Find(string name) => kinds.GetValueOrDefault(name);
    internal static Type GetAssetType(string kind) => Find(kind)?.Type ?? typeof(LiveObject);

    /// <summary>Name and kind of an asset file. The kind is in the name ("Hero.machine.xml"), or follows from the extension or the folder.</summary>
    internal static (string Name, string Kind)? Identify(string file)
    {
        var name = Path.GetFileName(file);
        var ending = Path.GetExtension(name);
        name = Path.GetFileNameWithoutExtension(name);
        int dot = name.LastIndexOf('.');
        if (dot > 0 && kinds.ContainsKey(name[(dot + 1)..])) return (name[..dot], name[(dot + 1)..]);
        int slash = file.IndexOf('/');
        var folder = slash < 0 ? "" : file[..slash];
        foreach (var kind in kinds.Values)
            if (kind.Endings.Contains(ending) && (kind.Folder is null || kind.Folder == folder)) return (name, kind.Name);
        foreach (var kind in kinds.Values)
            if (ending == ".xml" && kind.Folder == folder && kind.Endings.Length == 0) return (name, kind.Name);
        return null;
    }

    /// <summary>Creates the asset. If that fails, logs the error and returns null.</summary>
    internal static LiveObject? Read(AssetFile file)
    {
        if (Find(file.Kind) is not { } kind) { LogBook.Error("Asset {0}: nobody reads the kind '{1}'", file.Name, file.Kind); return null; }
        try { return kind.Read(file); }
        catch (Exception failure) { LogBook.Exception(failure, $"Asset {file.Name}.{file.Kind}"); return null; }
    }
}

/// <summary>A text asset: a list, script or JSON file.</summary>
[ReadsAsset("text", typeof(PlainText), Endings = ".txt .json .lua .bytes")]
public sealed class PlainText(string name, byte[] bytes) : LiveObject
{
    public override string Name { get; set; } = name;
    public byte[] Bytes => bytes;
    public string Text => System.Text.Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF');
    static PlainText Read(AssetFile file) => new(file.Name, file.Bytes);
}

[ReadsAsset("sprite", typeof(Sprite), Folder = "ui", Endings = ".png .jpg")]
static class SpriteReader
{
    static Sprite Read(AssetFile file) => new(file.Name, TextureReader.Read(file));
    static Sprite StandIn(string name) => StandIns.CreateTile(name);
}

[ReadsAsset("texture", typeof(Texture), Endings = ".png .jpg")]
static class TextureReader
{
    internal static Texture Read(AssetFile file) =>
        new(file.Name, SkiaSharp.SKImage.FromEncodedData(file.Bytes) ?? throw new FormatException("no picture"));
    static Texture StandIn(string name) => StandIns.CreateTile(name).Texture;
}

/// <summary>
/// A sprite that the program draws. The file contains the name of the drawing, such as "sword@purple", or "*" if that is the asset's own name.
/// </summary>
[ReadsAsset("drawn", typeof(Sprite))]
static class DrawnReader
{
    static Sprite? Read(AssetFile file) =>
        Sprites.Find(file.Text == "*" ? file.Name : file.Text) is { } drawn ? new(file.Name, drawn.Texture, drawn.Part, drawn.Borders) : null;
}

/// <summary>A placeholder in a shipped pack for an asset that doesn't exist yet. The file contains the kind of asset.</summary>
[ReadsAsset("standin", typeof(LiveObject))]
static class StandInReader
{
    static LiveObject? Read(AssetFile file) => AssetKinds.Find(file.Text)?.StandIn?.Invoke(file.Name);
}

[ReadsAsset("object", typeof(TreeObject), Folder = "ui")]
static class ObjectReader
{
    static TreeObject Read(AssetFile file) => TemplateReader.Read(file.Name, file.Xml);
}

/// <summary>All texts use the same font file. The assets only differ in their names.</summary>
[ReadsAsset("font", typeof(Font))]
static class FontReader
{
    static Font Read(AssetFile file) => new(file.Name);
    static Font StandIn(string name) => new(name);
}

[ReadsAsset("material", typeof(Material), Folder = "materials")]
static class MaterialReader
{
    /// <summary>Reads &lt;material kind="Solid" queue="3000" _Alpha="1" _Colour="gold"/&gt;</summary>
    static Material Read(AssetFile file)
    {
        var text = file.Xml;
        var material = new Material(ReadAttribute(text, "kind") ?? file.Name) { Name = file.Name };
        foreach (var attribute in text.Attributes())
            if (attribute.Name.LocalName == "queue") material.Queue = (int)attribute;
            else if (attribute.Name.LocalName != "kind") material.Set(attribute.Name.LocalName, ParseValue(attribute.Value));
        return material;
    }

    static object? ParseValue(string text)
    {
        if (text[0] == '#' || Theme.IsColour(ValueText.SplitWords(text)[0])) return Theme.Colour(text);
        var words = ValueText.SplitWords(text);
        if (!float.TryParse(words[0], System.Globalization.CultureInfo.InvariantCulture, out float number)) return Sprites.Find(text)?.Texture;
        return words.Length == 1 ? number
            : new Vector4(number, ValueText.Number(words[1]), words.Length > 2 ? ValueText.Number(words[2]) : 0, words.Length > 3
                ? ValueText.Number(words[3]) : 0);
    }
}
