namespace Groundwork;

/// <summary>
/// Reads the position and size of an element: at="top 0 -20" is an anchor and the offset from it, size="300 60" is the size, and fill="10 10 10
/// 60" are the distances from the parent's left, bottom, right and top edges.
/// </summary>
static class RectAttributes
{
    static readonly Dictionary<string, Vector2> anchors = new(StringComparer.OrdinalIgnoreCase)
    {
        ["center"] = new(.5f, .5f), ["middle"] = new(.5f, .5f), ["left"] = new(0, .5f), ["right"] = new(1, .5f), ["top"] = new(.5f, 1), ["bottom"] = new(.5f, 0),
        ["top-left"] = new(0, 1), ["top-right"] = new(1, 1), ["bottom-left"] = new(0, 0), ["bottom-right"] = new(1, 0),
    };

    internal static void Apply(UIRect box, string? at, string? size, string? fill, string? pivot)
    {
        if (fill is not null)
        {
            var edges = ValueText.ReadEdges(fill);
            if (pivot is not null) box.Pivot = ReadPoint(pivot);
            box.Stretch(edges.X, edges.Y, edges.Z, edges.W);
            return;
        }
        var (anchor, offset) = ReadAnchor(at ?? "center");
        box.Pivot = pivot is null ? anchor : ReadPoint(pivot);
        var (spanX, extraX, spanY, extraY) = (0f, box.SizeDelta.X, 0f, box.SizeDelta.Y);
        if (size is not null)
        {
            var words = ValueText.SplitWords(size);
            if (words.Length is not (1 or 2)) throw new FormatException($"'{size}' is no size");
            (spanX, extraX) = ReadLength(words[0]);
            (spanY, extraY) = ReadLength(words[^1]);
        }
        var span = new Vector2(spanX, spanY);
        box.AnchorMin = anchor * (Vector2.One - span);
        box.AnchorMax = box.AnchorMin + span;
        box.SizeDelta = new(extraX, extraY);
        box.Anchored = offset;
    }

    static (Vector2 Share, Vector2 Shift) ReadAnchor(string text)
    {
        var words = ValueText.SplitWords(text);
        if (words.Length > 0 && anchors.TryGetValue(words[0], out var share))
            return (share, words.Length == 1 ? default : ValueText.Read<Vector2>(string.Join(' ', words[1..])));
        return (new(.5f, .5f), ValueText.Read<Vector2>(text));
    }

    static Vector2 ReadPoint(string text) => anchors.TryGetValue(text, out var share) ? share : ValueText.Read<Vector2>(text);

    /// <summary>Parses a length: "300" units, "*" for the parent's size, "*-40" for 40 less, "50%" for half of it, or "50%-10".</summary>
    static (float Share, float Extra) ReadLength(string text)
    {
        int mark = text.IndexOfAny(['*', '%']);
        if (mark < 0) return (0, ValueText.Number(text));
        float share = text[mark] == '*' ? 1 : ValueText.Number(text[..mark]) / 100;
        var rest = text[(mark + 1)..];
        return (share, rest == "" ? 0 : ValueText.Number(rest));
    }
}
