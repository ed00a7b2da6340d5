using System.Text.RegularExpressions;

/// <summary>Splits the content of a tag: "|" separates events, and spaces separate items. An item is a text or key=value.</summary>
static class MarkupItems
{
    internal static string[] SplitEvents(string content) => content.Split('|');

    internal static string[] SplitItems(string data) => data.Split(' ');

    /// <summary>Splits the text of a link into items and tells whether a space is in front of each. The tag of an image stays in one piece.</summary>
    internal static IEnumerable<(string Item, bool Blank)> SplitLinkText(string data)
    {
        int from = 0;
        foreach (Match quad in ImgAnalysis.Quad_Img_Regex.Matches(data))
        {
            foreach (var one in SplitText(data[from..quad.Index])) yield return one;
            yield return (quad.Value, false);
            from = quad.Index + quad.Length;
        }
        foreach (var one in SplitText(data[from..])) yield return one;

        static IEnumerable<(string, bool)> SplitText(string text) => SplitItems(text).Select(static (item, at) => (item, at > 0));
    }

    /// <summary>
    /// Splits an item into its key in lower case and its value. The key is null for plain text, and also for a text in a colour tag.
    /// </summary>
    internal static (string? Key, string Value) SplitPair(string item)
    {
        int separator = item.IndexOf('=');
        if (separator < 0 || (item.IndexOf('=', separator + 1) < 0 && WordAnalysis.Color_Start_Regex.IsMatch(item))
            || ImgAnalysis.Quad_Img_Regex.IsMatch(item)) return (null, item);
        return (item[..separator].ToLowerInvariant(), item[(separator + 1)..]);
    }
}
