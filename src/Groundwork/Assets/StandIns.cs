using SkiaSharp;

namespace Groundwork;

/// <summary>Placeholders for images that tables refer to but that don't exist yet. They are easy to recognize and cause no errors.</summary>
public static class StandIns
{
    static readonly string[] backgroundColours = ["steel", "jadeLo", "bronze", "purple", "skyLo", "green"];

    /// <summary>A coloured tile with the first letters of the image's name.</summary>
    public static Sprite CreateTile(string name)
    {
        var texture = new DrawnTexture(name, 64, 64, canvas => Draw(canvas, name));
        return new(name, texture, null, new(12, 12, 12, 12));
    }

    static void Draw(SKCanvas canvas, string name)
    {
        int sum = 0;
        foreach (char letter in name) sum = sum * 31 + letter & 0xffff;
        using var paint = new SKPaint { IsAntialias = true,
            Color = Shapes.ToSkColor(Theme.Colour(backgroundColours[sum % backgroundColours.Length])) };
        canvas.DrawRoundRect(new(1, 1, 63, 63), 10, 10, paint);
        var letters = new string([.. name.Where(char.IsLetterOrDigit).Take(2)]);
        using var font = FontFaces.CreateFont(FontFaces.FindFont(letters.Length > 0 ? letters[0] : 'A'), 28);
        paint.Color = Shapes.ToSkColor(Theme.Colour("paper"));
        canvas.DrawText(letters, 32, 42, SKTextAlign.Center, font, paint);
    }
}
