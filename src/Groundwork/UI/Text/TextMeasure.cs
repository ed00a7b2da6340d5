namespace Groundwork;

/// <summary>Measures texts without a label; answers are pixels at the present scale factor.</summary>
public static class TextMeasure
{
    public static float Advance(char glyph, Font font, int size, FontStyle style = FontStyle.Plain) =>
        char.IsSurrogate(glyph) ? 0 : FontFaces.Advance(glyph, style) * SizeOf(font, size) * ScreenSpace.ScaleFactor;

    /// <param name="width">In design units; without it the lines run on.</param>
    public static Vector2 Size(string text, Font font, int size, FontStyle style = FontStyle.Plain, float width = float.PositiveInfinity, float lineSpacing = 1, bool rich = true) =>
        TypeSetter.Set(text, new(SizeOf(font, size), style, lineSpacing, rich), width) * ScreenSpace.ScaleFactor;

    static float SizeOf(Font font, int size) => size > 0 ? size : font.Size;
}
