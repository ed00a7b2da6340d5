using System.Globalization;

namespace Groundwork;

/// <summary>Hidden signs have vertices and show nothing: wide blanks, and the second half of a sign that takes two characters.</summary>
enum SignKind : byte { Glyph, Hidden, Blank, Break, Quad }

/// <summary>One character of a text, or a picture's place in it, as its tags want it.</summary>
struct Sign
{
    internal SignKind Kind;
    internal FontStyle Style;
    /// <summary>The tags gave a colour; else the text's own holds.</summary>
    internal bool Tinted;
    internal Tint Colour;
    internal int Code;
    /// <summary>Its place in the text as it was written.</summary>
    internal int At;
    internal float Size, Advance, X;
    /// <summary>Size of the letters among which a picture stands.</summary>
    internal float Around;

    internal readonly bool Wide => Code >= 0x2E80 || Kind == SignKind.Quad;
    /// <summary>Second half of a sign that takes two characters.</summary>
    internal readonly bool Tail => Code is >= 0xDC00 and <= 0xDFFF;
}

/// <summary>Reads the tags color, size, b, i and quad; all other tags are text.</summary>
static class MarkupScan
{
    static readonly List<Tint> colours = [];
    static readonly List<float> sizes = [];
    static int bold, italic;

    internal static void Read(string text, bool rich, float size, FontStyle style, List<Sign> into)
    {
        colours.Clear();
        sizes.Clear();
        bold = italic = 0;
        into.Clear();
        for (int i = 0; i < text.Length; i++)
        {
            if (rich && text[i] == '<' && Tag(text, i, size, into) is > 0 and var end) { i = end; continue; }
            if (text[i] == '\r') continue;
            var sign = new Sign { At = i, Size = sizes.Count > 0 ? sizes[^1] : size, Code = text[i] };
            sign.Style = style | (bold > 0 ? FontStyle.Bold : 0) | (italic > 0 ? FontStyle.Italic : 0);
            if (colours.Count > 0) (sign.Tinted, sign.Colour) = (true, colours[^1]);
            Tell(text, i, ref sign);
            into.Add(sign);
        }
    }

    static void Tell(string text, int i, ref Sign sign)
    {
        switch (text[i])
        {
            case '\n': sign.Kind = SignKind.Break; return;
            case ' ' or '\t': sign.Kind = SignKind.Blank; break;
            case Texts.LiteralOpen: sign.Code = '<'; break;
            case Texts.LiteralClose: sign.Code = '>'; break;
            case var one when char.IsHighSurrogate(one) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]): sign.Code = char.ConvertToUtf32(one, text[i + 1]); break;
            case var one when char.IsSurrogate(one): sign.Kind = SignKind.Hidden; return;
            case var one when char.IsWhiteSpace(one): sign.Kind = SignKind.Hidden; break;
            case var one when char.IsControl(one) || char.GetUnicodeCategory(one) == UnicodeCategory.Format: sign.Kind = SignKind.Hidden; return;
        }
        sign.Advance = FontFaces.Advance(sign.Code, sign.Style) * sign.Size;
    }

    /// <summary>Where the tag ends that begins here; 0 when it is none.</summary>
    static int Tag(string text, int start, float size, List<Sign> into)
    {
        int end = text.IndexOf('>', start);
        if (end < 0) return 0;
        var body = text.AsSpan(start + 1, end - start - 1);
        int mark = body.IndexOfAny('=', ' ');
        var name = mark < 0 ? body : body[..mark];
        var value = mark < 0 ? default : body[(mark + 1)..].Trim().Trim('"');
        bool known = mark < 0 ? Switch(name) : body[mark] == '=' ? Begin(name, value) : Is(name, "quad") && Quad(value, start, size, into);
        return known ? end : 0;
    }

    static bool Is(ReadOnlySpan<char> name, string tag) => name.Equals(tag, StringComparison.OrdinalIgnoreCase);

    static bool Switch(ReadOnlySpan<char> name)
    {
        if (Is(name, "b")) bold++;
        else if (Is(name, "i")) italic++;
        else if (Is(name, "/b")) bold = Math.Max(0, bold - 1);
        else if (Is(name, "/i")) italic = Math.Max(0, italic - 1);
        else if (Is(name, "/color")) Pop(colours);
        else if (Is(name, "/size")) Pop(sizes);
        else return false;
        return true;
    }

    static void Pop<T>(List<T> values) { if (values.Count > 0) values.RemoveAt(values.Count - 1); }

    static bool Begin(ReadOnlySpan<char> name, ReadOnlySpan<char> value)
    {
        if (Is(name, "color") && Colour(value) is { } colour) colours.Add(colour);
        else if (Is(name, "size") && Number(value) is > 0 and var size) sizes.Add(size);
        else return false;
        return true;
    }

    static float? Number(ReadOnlySpan<char> value) =>
        float.TryParse(value, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out float number) ? MathF.Min(number, 500) : null;

    static Tint? Colour(ReadOnlySpan<char> value)
    {
        if (Tint.TryParse(value.ToString(), out var tint)) return tint;
        Span<char> small = stackalloc char[12];
        int length = value.Length > small.Length ? -1 : value.ToLowerInvariant(small);
        uint? rgb = length < 0 ? null : small[..length] switch
        {
            "white" => 0xffffff, "black" => 0, "red" => 0xff0000, "green" => 0x008000, "blue" => 0x0000ff, "yellow" => 0xffff00, "orange" => 0xffa500,
            "purple" => 0x800080, "brown" => 0xa52a2a, "grey" or "gray" or "silver" => 0xc0c0c0, "cyan" or "aqua" => 0x00ffff, "magenta" or "fuchsia" => 0xff00ff,
            "lime" => 0x00ff00, "navy" => 0x000080, "teal" => 0x008080, "olive" => 0x808000, "maroon" => 0x800000, "lightblue" => 0xadd8e6, "darkblue" => 0x0000a0, _ => null,
        };
        return rgb is { } known ? Tint.FromBytes((byte)(known >> 16), (byte)(known >> 8), (byte)known) : null;
    }

    /// <summary>size = its height, width = how much wider than high.</summary>
    static bool Quad(ReadOnlySpan<char> values, int start, float size, List<Sign> into)
    {
        float high = sizes.Count > 0 ? sizes[^1] : size, share = 1, around = high;
        foreach (var range in values.TrimEnd('/').Split(' '))
        {
            var pair = values[range];
            int mark = pair.IndexOf('=');
            if (mark < 0 || Number(pair[(mark + 1)..].Trim('"')) is not { } number) continue;
            if (Is(pair[..mark], "size")) high = number;
            else if (Is(pair[..mark], "width")) share = number;
        }
        into.Add(new() { Kind = SignKind.Quad, At = start, Size = high, Advance = high * share, Around = around });
        return true;
    }

    /// <summary>What a reader sees: the text without its tags.</summary>
    internal static string Plain(string text, bool rich)
    {
        var signs = new List<Sign>();
        Read(text, rich, 1, FontStyle.Plain, signs);
        return string.Concat(signs.Where(sign => sign.Kind != SignKind.Quad && sign.Code is < 0xD800 or > 0xDFFF).Select(sign => char.ConvertFromUtf32(sign.Code)));
    }
}
