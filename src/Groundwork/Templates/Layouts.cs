using System.Xml;
using System.Xml.Linq;

namespace Groundwork;

/// <summary>
/// The layouts of the interface by name: assets/ui/KnapSackWin.xml is the layout "KnapSackWin", in whatever folder below
/// assets/ui it stands. Templates are built once and copied for every window.
/// </summary>
public static class Layouts
{
    static readonly Dictionary<string, TreeObject?> templates = [];
    static readonly Dictionary<string, XElement?> texts = [];
    static Dictionary<string, string>? files;

    static Dictionary<string, string> Files => files ??= AssetFolder.ByName(AssetFolder.Files("ui", ".xml").Where(file => !file.StartsWith("ui/look/")));

    /// <summary>All layouts that somebody wrote, in the order of their names.</summary>
    public static IEnumerable<string> Written => Files.Keys.Order(StringComparer.Ordinal);
    public static bool IsWritten(string name) => Files.ContainsKey(name);
    public static string? FileOf(string name) => Files.GetValueOrDefault(name);

    /// <summary>The template of a layout; of a window class without one, a plain one made from its fields; else none.</summary>
    public static TreeObject? Template(string name)
    {
        if (templates.TryGetValue(name, out var known) && known is null or { Gone: false }) return known;
        try { return templates[name] = Text(name) is { } text ? TemplateReader.Read(name, text) : null; }
        catch (Exception failure) { LogBook.Exception(failure, $"Layout {name}"); return templates[name] = null; }
    }

    /// <summary>A new copy of a layout, or none after one error line.</summary>
    public static TreeObject? Copy(string name, Placement? parent = null)
    {
        if (Template(name) is { } template) return template.Copy(parent);
        LogBook.Error("There is no layout {0}", name);
        return null;
    }

    /// <summary>Reads a layout that stands in no file.</summary>
    public static TreeObject Read(string name, string xml) => TemplateReader.Read(name, Whole(name, XElement.Parse(xml)));

    /// <summary>The same text with all layouts that it uses put in their places.</summary>
    internal static XElement Whole(string name, XElement text) => new LayoutText(Body).Expand(name, text);

    /// <summary>The layout's text with all others that it uses put in their places; null when there is none.</summary>
    public static XElement? Text(string name) =>
        Body(name) is { } body ? new LayoutText(Body).Expand(name, body) :
        WindowGenerator.Make(name) is { } made ? new LayoutText(static part => Body(part) ?? WindowGenerator.Make(part)).Expand(name, made) : null;

    static XElement? Body(string name)
    {
        if (texts.TryGetValue(name, out var known)) return known;
        if (!Files.TryGetValue(name, out var file)) return null;
        try { return texts[name] = AssetFolder.Xml(file); }
        catch (XmlException failure) { LogBook.Error("{0}: {1}", file, failure.Message); return texts[name] = null; }
    }

    /// <summary>Forgets all that was read, so that changed files show.</summary>
    public static void Forget()
    {
        templates.Clear();
        texts.Clear();
        files = null;
    }
}
