using System.Xml.Linq;

namespace Groundwork;

/// <summary>What gives the interface one face: named colours and text styles, from the files in assets/ui/look.</summary>
public static class Look
{
    static Dictionary<string, Tint>? colours;
    static Dictionary<string, XElement>? styles;
    static List<XElement>? plainFrames;

    static Dictionary<string, Tint> Colours => colours ??= AssetFolder.Lines("ui/look/colours.txt").Select(line => line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        .ToDictionary(words => words[0], words => Tint.Parse(words[1]), StringComparer.OrdinalIgnoreCase);

    /// <summary>"#rgb", "#rrggbb", "#rrggbbaa" or a name of the palette, with a share of opacity after it: "gold 0.5".</summary>
    public static Tint Colour(string text)
    {
        if (Tint.TryParse(text, out var tint) || Colours.TryGetValue(text, out tint)) return tint;
        int blank = text.IndexOf(' ');
        if (blank > 0) return Colour(text[..blank]) is var plain ? plain.WithAlpha(plain.A * ValueText.Number(text[(blank + 1)..])) : default;
        throw new FormatException($"'{text}' is no colour");
    }

    public static bool IsColour(string name) => Colours.ContainsKey(name);

    /// <summary>A text style: attributes and components that a text takes over by style="name".</summary>
    public static XElement? Style(string name) => (styles ??= Elements("ui/look/styles.xml").ToDictionary(style => style.Name.LocalName)).GetValueOrDefault(name);

    /// <summary>Frames for windows that nobody has drawn yet, named for the class they are meant for.</summary>
    internal static List<XElement> PlainFrames => plainFrames ??= [.. Elements("ui/look/plain.xml")];

    internal static IEnumerable<XElement> Elements(string file) => AssetFolder.Has(file) ? AssetFolder.Xml(file).Elements() : [];
}
