using System.Text;

namespace Groundwork;

/// <summary>Measures texts without a label. Results are in pixels.</summary>
public static class TextMeasure
{
    public static float Advance(char glyph, Font font, int size, FontStyle style = FontStyle.Plain) =>
        char.IsSurrogate(glyph) ? 0 : FontFaces.Advance(glyph, style) * GetSize(font, size) * ScreenSpace.ScaleFactor;

    /// <param name="width">Width in interface units at which lines are wrapped; by default they aren't.</param>
    public static Vector2 Size(string text, Font font, int size, FontStyle style = FontStyle.Plain, float width = float.PositiveInfinity,
        float lineSpacing = 1, bool rich = true) =>
        TypeSetter.Arrange(text, new(GetSize(font, size), style, lineSpacing, rich), width) * ScreenSpace.ScaleFactor;

    /// <summary>Inserts a line feed wherever the text is wrapped at this width.</summary>
    public static string Wrap(string text, Font font, int size, FontStyle style, float width)
    {
        TypeSetter.Arrange(text, new(GetSize(font, size), style, 1, true), width);
        var wrapped = new StringBuilder();
        int done = 0;
        foreach (ref readonly var line in TypeSetter.Lines)
        {
            if (line.First == 0 || line.First >= TypeSetter.Characters.Length || TypeSetter.Characters[line.First - 1].Kind == CharacterKind.Break)
                continue;
            int at = TypeSetter.Characters[line.First].TextIndex;
            wrapped.Append(text, done, at - done).Append('\n');
            done = at;
        }
        return wrapped.Append(text, done, text.Length - done).ToString();
    }

    /// <summary>For each position in a text with tags, and for its end, the number of characters before it that have vertices.</summary>
    public static int[] CountCharactersBefore(string text)
    {
        var characters = new List<TextCharacter>();
        MarkupScan.Read(text, true, 1, FontStyle.Plain, characters);
        var before = new int[text.Length + 1];
        foreach (var character in characters)
            if (character.Kind is not (CharacterKind.Blank or CharacterKind.Break)) before[character.TextIndex + 1] = 1;
        for (int i = 1; i < before.Length; i++) before[i] += before[i - 1];
        return before;
    }

    static float GetSize(Font font, int size) => size > 0 ? size : font.Size;
}
