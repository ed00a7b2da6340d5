using SkiaSharp;

namespace Groundwork;

/// <summary>Icons of a single colour. Each is a shape in a square of 24 × 24 units, from ui/look/glyphs.txt.</summary>
public static class Glyphs
{
    const int Size = 64;
    static Dictionary<string, string>? paths;
    static Dictionary<string, string> All => paths ??= AssetFolder.ReadDictionary("ui/look/glyphs.txt", static path => path);
    public static IEnumerable<string> Names => All.Keys;

    /// <summary>"sword" is white, so that widgets can colour it. "sword@purple" has a gradient to that colour, and a shadow.</summary>
    internal static Sprite? Draw(string name)
    {
        int mark = name.IndexOf('@');
        if (!All.TryGetValue(mark < 0 ? name : name[..mark], out var data)) return null;
        Tint? light = mark < 0 ? null : Theme.Colour(name[(mark + 1)..]);
        return new(name, new DrawnTexture(name, Size, Size, canvas => Draw(canvas, data, light)));
    }

    static void Draw(SKCanvas canvas, string data, Tint? light)
    {
        using var path = GlyphPath.Read(data);
        canvas.Scale(Size / 24f);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        if (light is not { } colour) { canvas.DrawPath(path, paint); return; }
        using var shine = SKShader.CreateLinearGradient(new(0, 2), new(0, 23), [Shapes.ToSkColor(Theme.Colour("paper")), Shapes.ToSkColor(colour)],
            SKShaderTileMode.Clamp);
        using var shadow = SKImageFilter.CreateDropShadow(.3f, .8f, .6f, .6f, new(0, 0, 0, 160));
        (paint.Shader, paint.ImageFilter) = (shine, shadow);
        canvas.DrawPath(path, paint);
    }
}
