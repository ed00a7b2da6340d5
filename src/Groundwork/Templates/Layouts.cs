using System.Xml;
using System.Xml.Linq;

namespace Groundwork;

/// <summary>
/// The layouts of the interface by name: "KnapSackWin" is KnapSackWin.xml in any subfolder of assets/ui. Each is built once as a prefab and then
/// copied.
/// </summary>
public static class Layouts
{
    static readonly Dictionary<string, TreeObject?> templates = [];
    static readonly Dictionary<string, XElement?> texts = [];
    static Dictionary<string, string>? files;

    static Dictionary<string, string> Files =>
        files ??= AssetFolder.IndexByName(AssetFolder.FindFiles("ui", ".xml").Where(file => !file.StartsWith("ui/look/")));

    /// <summary>Names of all layout files, sorted.</summary>
    public static IEnumerable<string> Names => Files.Keys.Order(StringComparer.Ordinal);
    public static bool Exists(string name) => Files.ContainsKey(name);
    public static string? GetFile(string name) => Files.GetValueOrDefault(name);

    /// <summary>
    /// The prefab of a layout. For a window class without a layout file, a default one is created from its fields. Otherwise returns null.
    /// </summary>
    public static TreeObject? GetTemplate(string name)
    {
        if (templates.TryGetValue(name, out var known) && known is null or { IsDestroyed: false }) return known;
        try { return templates[name] = GetText(name) is { } text ? TemplateReader.Read(name, text) : null; }
        catch (Exception failure) { LogBook.Exception(failure, $"Layout {name}"); return templates[name] = null; }
    }

    /// <summary>Creates a copy of a layout. If there is none, logs that and returns null.</summary>
    public static TreeObject? Copy(string name, Transform? parent = null)
    {
        if (GetTemplate(name) is { } template) return template.Copy(parent);
        LogBook.Error("There is no layout {0}", name);
        return null;
    }

    /// <summary>Creates a layout from XML text.</summary>
    public static TreeObject Read(string name, string xml) => TemplateReader.Read(name, ExpandTemplates(name, XElement.Parse(xml)));

    /// <summary>Returns the layout's text with all layouts that it uses inserted.</summary>
    internal static XElement ExpandTemplates(string name, XElement text) => new LayoutText(ReadFile).Expand(name, text);

    /// <summary>Returns the text of a layout file with all layouts that it uses inserted; null if there is none.</summary>
    public static XElement? GetText(string name) =>
        ReadFile(name) is { } body ? new LayoutText(ReadFile).Expand(name, body) :
        WindowGenerator.CreateLayout(name) is { } made
            ? new LayoutText(static part => ReadFile(part) ?? WindowGenerator.CreateLayout(part)).Expand(name, made) : null;

    static XElement? ReadFile(string name)
    {
        if (texts.TryGetValue(name, out var known)) return known;
        if (!Files.TryGetValue(name, out var file)) return null;
        try { return texts[name] = AssetFolder.ReadXml(file); }
        catch (XmlException failure) { LogBook.Error("{0}: {1}", file, failure.Message); return texts[name] = null; }
    }
}
