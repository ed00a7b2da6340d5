using SkiaSharp;

namespace Groundwork;

/// <summary>Combines many images to a few overview images with captions, so that mistakes are easy to see.</summary>
public sealed class ContactSheets(string folder) : IDisposable
{
    const int Columns = 4, Rows = 5, PictureWidth = 480, PictureHeight = 270, CaptionHeight = 26;

    readonly List<(string Name, SKBitmap Picture)> thumbnails = [];
    int sheetCount;

    public void Add(string name, SKBitmap picture)
    {
        float scale = Math.Min((float)PictureWidth / picture.Width, (float)PictureHeight / picture.Height);
        var size = new SKImageInfo((int)(picture.Width * scale), (int)(picture.Height * scale));
        thumbnails.Add((name, picture.Resize(size, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear))));
        if (thumbnails.Count == Columns * Rows) SaveSheet();
    }

    void SaveSheet()
    {
        int rows = (thumbnails.Count + Columns - 1) / Columns;
        using var surface = SKSurface.Create(new SKImageInfo(Columns * (PictureWidth + 8) + 8, rows * (PictureHeight + CaptionHeight) + 8));
        var canvas = surface.Canvas;
        canvas.Clear(Shapes.ToSkColor(Theme.Colour("night")));
        using var font = FontFaces.CreateFont(FontFaces.FindFont('A'), 17);
        using var ink = new SKPaint { IsAntialias = true, Color = Shapes.ToSkColor(Theme.Colour("paper")) };
        for (int i = 0; i < thumbnails.Count; i++)
        {
            float x = 8 + i % Columns * (PictureWidth + 8), y = 8 + i / Columns * (PictureHeight + CaptionHeight);
            canvas.DrawBitmap(thumbnails[i].Picture, x, y, new SKSamplingOptions(SKFilterMode.Linear));
            canvas.DrawText(thumbnails[i].Name, x + 4, y + PictureHeight + 17, SKTextAlign.Left, font, ink);
            thumbnails[i].Picture.Dispose();
        }
        thumbnails.Clear();
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        using var file = File.Create(Path.Combine(folder, $"sheet-{++sheetCount:00}.png"));
        data.SaveTo(file);
    }

    public void Dispose() { if (thumbnails.Count > 0) SaveSheet(); }
}
