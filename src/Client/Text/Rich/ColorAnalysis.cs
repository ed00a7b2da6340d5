using System.Text.RegularExpressions;

/// <summary>Colours in tables are made for light backgrounds. On dark ones they are replaced with brighter ones.</summary>
public static partial class ColorAnalysis
{
    static readonly Dictionary<string, string> brightVersions = new(StringComparer.OrdinalIgnoreCase)
    {
        ["00b337"] = "66ff00", ["ff0303"] = "fa0101", ["006be3"] = "31cefb", ["686868"] = "f7f7f7", ["ff6701"] = "f8983b",
        ["666666"] = "dddddd", ["9460ff"] = "7999ff", ["ff00f6"] = "f000ff", ["da48d5"] = "ec4bf6", ["12a199"] = "13a199",
        ["f6408d"] = "ff7c7c", ["109d06"] = "35e122", ["bb8800"] = "ffde00", ["0066ff"] = "00c6ff", ["ff6600"] = "ff9000",
    };

    [GeneratedRegex("<color=#([0-9a-zA-Z]+)>")] public static partial Regex Color_Start_Regex { get; }

    public static string Analysis(string text) => RichTextMgr.presentRichText.IfAlive() is not { colorType: RichText.ColorType.Dark } ? text :
        Color_Start_Regex.Replace(text, static tag =>
        {
            var colour = tag.Groups[1].Value;
            if (colour.Length > 6) colour = colour[..6];
            return $"<color=#{brightVersions.GetValueOrDefault(colour, colour)}>";
        });
}

/// <summary>Removes the tag around the name of an equipment suit, so that only the name is left.</summary>
public static partial class SuitNameAnalysis
{
    [GeneratedRegex(@"<Suitname=(.*?)/>\|?")] public static partial Regex SuitName_Regex { get; }
    public static string Analysis(string text) => SuitName_Regex.Replace(text, "$1");
}
