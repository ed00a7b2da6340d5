namespace Groundwork;

/// <summary>Small rules about texts that every part of the game shares.</summary>
public static class Texts
{
    /// <summary>Composite format that never throws: a wrong format gives the raw text.</summary>
    public static string Format(string format, params object?[] values)
    {
        if (values.Length == 0) return format;
        try { return string.Format(format, values); }
        catch (FormatException) { return format; }
    }

    // Characters of the private area stand for the signs that mean something in marked-up text; labels draw them as those signs.
    public const char LiteralOpen = '\uE000', LiteralClose = '\uE001', LiteralBrace = '\uE002', LiteralBraceEnd = '\uE003', LiteralPercent = '\uE004';

    /// <summary>Makes a text that somebody typed safe to stand inside marked-up text.</summary>
    public static string Literal(string text) => text.Replace('<', LiteralOpen).Replace('>', LiteralClose);

    /// <summary>The same for a text that will itself be searched for places to fill, "{name}" and "%s0".</summary>
    public static string LiteralTemplate(string text) =>
        Literal(text).Replace('{', LiteralBrace).Replace('}', LiteralBraceEnd).Replace('%', LiteralPercent);
}
