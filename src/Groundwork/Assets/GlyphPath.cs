using SkiaSharp;

namespace Groundwork;

/// <summary>
/// Parses the shape of a glyph from its parts: SVG path data, "o x y r" for a disc, "r x y w h radius" for a rounded rectangle. A single "+" adds
/// the next part, a single "-" subtracts it. "~1.5" in front of a part draws its outline with this width. "@45" at the start rotates the whole
/// glyph.
/// </summary>
static class GlyphPath
{
    internal static SKPath Read(string text)
    {
        var words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        var whole = new SKPath();
        float degrees = 0;
        int at = 0;
        if (words[0][0] == '@') degrees = ValueText.Number(words[at++][1..]);
        bool isSubtracted = false;
        while (at < words.Length)
        {
            int end = at;
            while (end < words.Length && words[end] is not ("+" or "-")) end++;
            using var part = CreatePart(words[at..end]);
            var joined = whole.Op(part, isSubtracted ? SKPathOp.Difference : SKPathOp.Union);
            if (joined is not null) { whole.Dispose(); whole = joined; }
            isSubtracted = end < words.Length && words[end] == "-";
            at = end + 1;
        }
        if (degrees != 0) whole.Transform(SKMatrix.CreateRotationDegrees(degrees, 12, 12));
        return whole;
    }

    static SKPath CreatePart(string[] words)
    {
        float outlineWidth = 0;
        if (words[0][0] == '~') { outlineWidth = ValueText.Number(words[0][1..]); words = words[1..]; }
        var path = CreateShape(words);
        path.FillType = SKPathFillType.EvenOdd;
        if (outlineWidth == 0) return path;
        using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = outlineWidth, StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round };
        using (path) return pen.GetFillPath(path, 8f) ?? new SKPath();
    }

    static SKPath CreateShape(string[] words)
    {
        if (words[0] is not ("o" or "r"))
            return SKPath.ParseSvgPathData(string.Join(' ', words)) ?? throw new FormatException($"'{string.Join(' ', words)}' is no path");
        var n = Array.ConvertAll(words[1..], ValueText.Number);
        using var path = new SKPathBuilder();
        if (words[0] == "o") path.AddCircle(n[0], n[1], n[2]);
        else path.AddRoundRect(new SKRect(n[0], n[1], n[0] + n[2], n[1] + n[3]), n[4], n[4]);
        return path.Detach();
    }
}
