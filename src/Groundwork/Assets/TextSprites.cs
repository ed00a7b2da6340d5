using SkiaSharp;

namespace Groundwork;

/// <summary>Draws a text as a sprite in the style of a title, for places that expect a sprite: "=Knapsack".</summary>
static class TextSprites
{
    const float Size = 28;

    internal static Sprite? Draw(string name)
    {
        if (name.Length < 2 || name[0] != '=') return null;
        var text = name[1..];
        var font = FontFaces.CreateFont(FontFaces.FindFont(char.ConvertToUtf32(text, 0)), Size);
        var texture = new DrawnTexture(name, (int)MathF.Ceiling(font.MeasureText(text)) + 10, 40, canvas =>
        {
            using var ink = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = Size / 8, StrokeJoin = SKStrokeJoin.Round,
                Color = Shapes.ToSkColor(Theme.Colour("night 0.7")) };
            canvas.DrawText(text, 5, 30, SKTextAlign.Left, font, ink);
            (ink.Style, ink.Color) = (SKPaintStyle.Fill, Shapes.ToSkColor(Theme.Colour("goldHi")));
            canvas.DrawText(text, 5, 30, SKTextAlign.Left, font, ink);
        });
        return new(name, texture);
    }
}
