using System.Text.RegularExpressions;

/// <summary>How the inside of a tag is written: events with "|" between them, items with blanks between them, each a text or key=value.</summary>
static class MarkupItems
{
    internal static string[] Events(string content) => content.Split('|');

    internal static string[] Items(string data) => data.Split(' ');

    /// <summary>The same for the text of a link, with the blank in front of an item; the place of a picture stays whole, whatever it holds.</summary>
    internal static IEnumerable<(string Item, bool Blank)> Pieces(string data)
    {
        int from = 0;
        foreach (Match quad in ImgAnalysis.Quad_Img_Regex.Matches(data))
        {
            foreach (var one in Run(data[from..quad.Index])) yield return one;
            yield return (quad.Value, false);
            from = quad.Index + quad.Length;
        }
        foreach (var one in Run(data[from..])) yield return one;

        static IEnumerable<(string, bool)> Run(string text) => Items(text).Select(static (item, at) => (item, at > 0));
    }

    /// <summary>The key in small letters, or none for a plain text; a coloured text is one too, although its tag has a "=".</summary>
    internal static (string? Key, string Value) Pair(string item)
    {
        int mark = item.IndexOf('=');
        if (mark < 0 || (item.IndexOf('=', mark + 1) < 0 && WordAnalysis.Color_Start_Regex.IsMatch(item)) || ImgAnalysis.Quad_Img_Regex.IsMatch(item)) return (null, item);
        return (item[..mark].ToLowerInvariant(), item[(mark + 1)..]);
    }
}
