using SkiaSharp;

namespace Groundwork;

/// <summary>Combines many images to a few overview images with captions, so that mistakes are easy to see.</summary>
public sealed class ContactSheets(string folder) : IDisposable
{
    const int Columns = 4, Down = 5, Wide = 480, High = 270, CaptionHeight = 26;

    readonly List<(string Name, SKBitmap Picture)> small = [];
    int sheetCount;

    public void Add(string name, SKBitmap picture)
    {
        float by = Math.Min((float)Wide / picture.Width, (float)High / picture.Height);
        var size = new SKImageInfo((int)(picture.Width * by), (int)(picture.Height * by));
        small.Add((name, picture.Resize(size, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear))));
        if (small.Count == Columns * Down) SaveSheet();
    }

    void SaveSheet()
    {
        int rows = (small.Count + Columns - 1) / Columns;
        using var surface = SKSurface.Create(new SKImageInfo(Columns * (Wide + 8) + 8, rows * (High + CaptionHeight) + 8));
        var canvas = surface.Canvas;
        canvas.Clear(Shapes.ToSkColor(Theme.Colour("night")));
        using var font = FontFaces.CreateFont(FontFaces.FindFont('A'), 17);
        using var ink = new SKPaint { IsAntialias = true, Color = Shapes.ToSkColor(Theme.Colour("paper")) };
        for (int i = 0; i < small.Count; i++)
        {
            float x = 8 + i % Columns * (Wide + 8), y = 8 + i / Columns * (High + CaptionHeight);
            canvas.DrawBitmap(small[i].Picture, x, y, new SKSamplingOptions(SKFilterMode.Linear));
            canvas.DrawText(small[i].Name, x + 4, y + High + 17, SKTextAlign.Left, font, ink);
            small[i].Picture.Dispose();
        }
        small.Clear();
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        using var file = File.Create(Path.Combine(folder, $"sheet-{++sheetCount:00}.png"));
        data.SaveTo(file);
    }

    public void Dispose() { if (small.Count > 0) SaveSheet(); }
}
