using System.Runtime.InteropServices;

namespace Groundwork;

/// <summary>The settings for a text's layout, except the width.</summary>
readonly record struct TextShape(float Size, FontStyle Style, float LineSpacing, bool Rich);

/// <summary>A line of characters. The baseline is measured from the top of the text.</summary>
struct TextLine { internal int First, End; internal float Width, Ascent, Descent, Baseline; }

/// <summary>
/// Arranges the characters of a text in lines, in interface units. The result is stored here and must be read before the next text is arranged.
/// </summary>
static class TypeSetter
{
    /// <summary>Allows for rounding errors, so that a text isn't wrapped at exactly its own width.</summary>
    const float Tolerance = .05f;

    static readonly List<TextCharacter> characters = [];
    static readonly List<TextLine> lines = [];

    /// <summary>The last arranged text. A label first measures its text and then draws it, so the second call uses this result.</summary>
    static (string? Text, TextShape Shape, float Width, Vector2 Size) last;

    internal static ReadOnlySpan<TextCharacter> Characters => CollectionsMarshal.AsSpan(characters);
    internal static ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(lines);

    /// <summary>True if a word is longer than a line, so that it is wrapped in its middle.</summary>
    internal static bool SplitsWord { get; private set; }

    /// <summary>Returns the size of the text. A width of 0 means no limit.</summary>
    internal static Vector2 Arrange(string text, in TextShape shape, float width)
    {
        if ((object)text == last.Text && shape == last.Shape && width == last.Width) return last.Size;
        last = (text, shape, width, default);
        MarkupScan.Read(text, shape.Rich, shape.Size, shape.Style, characters);
        lines.Clear();
        SplitsWord = false;
        if (width <= 0) width = float.PositiveInfinity;
        for (int first = 0; first <= characters.Count;) first = AddLine(first, width + Tolerance, shape.Size);
        return last.Size = StackLines(shape.LineSpacing);
    }

    /// <summary>Adds a line and returns the start of the next one.</summary>
    static int AddLine(int first, float width, float size)
    {
        var all = CollectionsMarshal.AsSpan(characters);
        float x = 0;
        int wrapIndex = -1, end = first, next = all.Length + 1;
        for (; end < all.Length; end++)
        {
            ref var character = ref all[end];
            if (character.Kind == CharacterKind.Break) { next = end + 1; break; }
            if (end > first && character.Kind != CharacterKind.Blank)
            {
                if (CanWrapBetween(all[end - 1], character)) wrapIndex = end;
                if (x + character.Advance > width)
                {
                    SplitsWord |= wrapIndex < 0;
                    next = end = wrapIndex > 0 ? wrapIndex : end;
                    break;
                }
            }
            character.X = x;
            x += character.Advance;
        }
        lines.Add(Measure(all, first, end, size));
        return next;
    }

    /// <summary>True if the line may be wrapped between these characters: after a space, and before or after Chinese characters.</summary>
    static bool CanWrapBetween(in TextCharacter before, in TextCharacter after) =>
        !after.IsSurrogateTail && (before.Kind == CharacterKind.Blank || before.IsWide || after.IsWide);

    static TextLine Measure(ReadOnlySpan<TextCharacter> all, int first, int end, float size)
    {
        var line = new TextLine { First = first, End = end };
        if (first == end) (line.Ascent, line.Descent) = (size * FontFaces.Ascent, size * FontFaces.Descent);
        for (int i = first; i < end; i++)
        {
            ref readonly var character = ref all[i];
            if (character.Kind != CharacterKind.Blank) line.Width = character.X + character.Advance;
            var (up, down) = character.Kind == CharacterKind.Quad ? GetImageHeight(character)
                : (character.Size * FontFaces.Ascent, character.Size * FontFaces.Descent);
            (line.Ascent, line.Descent) = (MathF.Max(line.Ascent, up), MathF.Max(line.Descent, down));
        }
        return line;
    }

    /// <summary>Height of an image above and below the baseline. It is vertically centred on the letters.</summary>
    internal static (float Up, float Down) GetImageHeight(in TextCharacter quad)
    {
        float middle = quad.SurroundingSize * (FontFaces.Ascent - FontFaces.Descent) / 2;
        return (quad.Size / 2 + middle, quad.Size / 2 - middle);
    }

    static Vector2 StackLines(float spacing)
    {
        float y = 0, width = 0, bottom = 0;
        foreach (ref var line in CollectionsMarshal.AsSpan(lines))
        {
            line.Baseline = y + line.Ascent;
            bottom = line.Baseline + line.Descent;
            y += (line.Ascent + line.Descent) * spacing;
            width = MathF.Max(width, line.Width);
        }
        return new(width, bottom);
    }
}
