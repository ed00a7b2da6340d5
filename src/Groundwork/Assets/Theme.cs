using System.Xml.Linq;

namespace Groundwork;

/// <summary>The common style of all windows: named colours and text styles from the files in assets/ui/look.</summary>
public static class Theme
{
    static Dictionary<string, Tint>? colours;
    static Dictionary<string, XElement>? styles;
    static List<XElement>? defaultFrames;
    static Dictionary<Tint, Tint>? replacedColours;

    static Dictionary<string, Tint> Colours => colours ??= 
        AssetFolder.ReadDictionary("ui/look/colours.txt", static text => Tint.Parse(text.Split(' ', '\t')[0]), StringComparer.OrdinalIgnoreCase);

    /// <summary>Parses "#rgb", "#rrggbb", "#rrggbbaa" or the name of a colour, optionally followed by its opacity: "gold 0.5".</summary>
    public static Tint Colour(string text)
    {
        if (Tint.TryParse(text, out var tint) || Colours.TryGetValue(text, out tint)) return tint;
        int blank = text.IndexOf(' ');
        if (blank > 0) return Colour(text[..blank]) is var plain ? plain.WithAlpha(plain.A * ValueText.Number(text[(blank + 1)..])) : default;
        throw new FormatException($"'{text}' is no colour");
    }

    /// <summary>
    /// Texts of the server and of tables use colours for other backgrounds. ui/look/text-colours.txt lists the colours that replace them.
    /// </summary>
    internal static Tint GetReplacement(Tint colour) =>
        (replacedColours ??= ReadReplacedColours()).TryGetValue(colour.WithAlpha(1), out var drawn) ? drawn.WithAlpha(colour.A) : colour;

    static Dictionary<Tint, Tint> ReadReplacedColours() =>
        AssetFolder.ReadDictionary("ui/look/text-colours.txt", static text => Tint.Parse("#" + text.Split(' ')[0]))
            .Where(static one => Tint.TryParse("#" + one.Key, out _)).ToDictionary(static one => Tint.Parse("#" + one.Key), static one => one.Value);

    public static bool IsColour(string name) => Colours.ContainsKey(name);

    /// <summary>A text style: attributes and components that a text with style="name" gets.</summary>
    public static XElement? FindStyle(string name) =>
        (styles ??= ReadElements("ui/look/styles.xml").ToDictionary(style => style.Name.LocalName)).GetValueOrDefault(name);

    /// <summary>Frames for windows that have no layout of their own yet. Each is named for the base class of the windows that use it.</summary>
    internal static List<XElement> DefaultFrames => defaultFrames ??= [.. ReadElements("ui/look/plain.xml")];

    internal static IEnumerable<XElement> ReadElements(string file) =>
        AssetFolder.Has(file) ? AssetFolder.ReadOrDefault(file, static one => AssetFolder.ReadXml(one).Elements(), []) : [];
}
