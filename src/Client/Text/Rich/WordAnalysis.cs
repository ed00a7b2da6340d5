using System.Text;
using System.Text.RegularExpressions;

/// <summary>Replaces words in markup with their current text: names from tables, durations, large numbers.</summary>
public static partial class WordAnalysis
{
    const char FullWidthSpace = '\u3000';
    const int MaxSpaces = 100;

    [GeneratedRegex("<Word (.*?)/>", RegexOptions.Singleline)] public static partial Regex Word_Regex { get; }
    [GeneratedRegex("<color=#[0-9a-zA-Z]+>")] public static partial Regex Color_Start_Regex { get; }
    [GeneratedRegex("</color>")] public static partial Regex Color_End_Regex { get; }
    [GeneratedRegex("<Space=([0-9]*)>")] public static partial Regex Space_Regex { get; }
    [GeneratedRegex("<[Ss]ize=([0-9]+)>")] public static partial Regex Size_Start_Regex { get; }
    [GeneratedRegex("</[Ss]ize>")] public static partial Regex Size_End_Regex { get; }

    /// <summary>Type of the last word. A word without a type uses the same one.</summary>
    static RichTextEventEnum eventType = RichTextEventEnum.TABLE;

    public static string ReplaceSpace(string text) =>
        Space_Regex.Replace(text, static tag => int.TryParse(tag.Groups[1].ValueSpan, out int count)
            ? new(FullWidthSpace, Math.Min(count, MaxSpaces)) : "");

    public static string Analysis(string text) => Word_Regex.Replace(text, tag =>
    {
        var word = new StringBuilder();
        foreach (var group in MarkupItems.SplitEvents(tag.Groups[1].Value)) AppendWord(group, word);
        return word.ToString();
    });

    static void AppendWord(string group, StringBuilder result)
    {
        var values = new Dictionary<string, string>();
        string? found = null;
        int? colour = null;
        foreach (var item in MarkupItems.SplitItems(group))
        {
            var (key, value) = MarkupItems.SplitPair(item);
            switch (key)
            {
                case null: result.Append(value); found ??= ""; break;
                case "time": found = TimeUtility.SecondsToDHMSCHS(Numbers.ReadOr<int>(value) / 1000); break;
                case "exp": found = UIHelper.ReplaceLargeNum(Numbers.ReadOr<ulong>(value)); break;
                case "show": found = value.Equals("null", StringComparison.OrdinalIgnoreCase) ? Language.Get("Market_Text_33") : value; break;
                case "color": colour = Numbers.Read<int>(value); break;
                case "ancientrobotname": eventType = RichTextEventEnum.AncientRobotName; break;
                default: values.Add(key, GetEventType(key) is { } kind ? SetEventType(kind, value) : key is "count" or "chatsend"
                    ? value.ToLowerInvariant() : value); break;
            }
        }
        found ??= RichTextMgr.GetDisplay(eventType, values);
        result.Append(colour is { } quality
            ? UIHelper.AppendColor(quality, Color_End_Regex.Replace(Color_Start_Regex.Replace(found, ""), ""), RichTextMgr.Bright) : found);
    }

    static string SetEventType(RichTextEventEnum kind, string value)
    {
        eventType = kind;
        return value.ToLowerInvariant();
    }

    static RichTextEventEnum? GetEventType(string key) => key switch
    {
        "info" => RichTextEventEnum.TABLE,
        "myreikiroot" => RichTextEventEnum.MyReikiRoot,
        "myfightpoint" => RichTextEventEnum.MyFightPoint,
        "mydefense" => RichTextEventEnum.MyDefense,
        "joblabel" => RichTextEventEnum.JobLabel,
        _ => null,
    };
}
