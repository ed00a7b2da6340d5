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

    // Two characters of the private area stand for the signs that would open and close a tag; labels draw them as those signs.
    public const char LiteralOpen = '\uE000', LiteralClose = '\uE001';

    /// <summary>Makes a text that somebody typed safe to stand inside marked-up text.</summary>
    public static string Literal(string text) => text.Replace('<', LiteralOpen).Replace('>', LiteralClose);
}
