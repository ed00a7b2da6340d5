namespace Groundwork;

/// <summary>General text helpers.</summary>
public static class Texts
{
    /// <summary>Like string.Format, but returns the unformatted text if the format is invalid.</summary>
    public static string Format(string format, params object?[] values)
    {
        if (values.Length == 0) return format;
        try { return string.Format(format, values); }
        catch (FormatException) { return format; }
    }

    // Private-use characters that replace those with a meaning in markup. Text labels draw the original characters.
    public const char LiteralOpen = '\uE000', LiteralClose = '\uE001', LiteralBrace = '\uE002', LiteralBraceEnd = '\uE003', LiteralPercent = '\uE004';

    /// <summary>Escapes a text typed by a player, so that it can be inserted into markup.</summary>
    public static string Escape(string text) => text.Replace('<', LiteralOpen).Replace('>', LiteralClose);

    /// <summary>Escapes a text that will later be searched for placeholders, so that "{name}" and "%s0" in it stay unchanged as well.</summary>
    public static string EscapeTemplate(string text) =>
        Escape(text).Replace('{', LiteralBrace).Replace('}', LiteralBraceEnd).Replace('%', LiteralPercent);
}
