using SkiaSharp;

namespace Groundwork;

/// <summary>A visible text without its tags, and its position in pixels from the lower left of the screen.</summary>
public readonly record struct VisibleText(string Text, Extent Area, Label Label);

/// <summary>A visible widget: its whole rectangle, and the part that isn't clipped or outside the screen. In pixels from the lower left.</summary>
public readonly record struct VisibleWidget(Drawable Widget, Extent Area, Extent VisibleArea);

/// <summary>An image of the interface, for tests and for checking layouts.</summary>
public sealed class ScreenProbe(SKBitmap bitmap) : IDisposable
{
    public int Width => bitmap.Width;
    public int Height => bitmap.Height;
    public SKBitmap Bitmap => bitmap;

    /// <summary>Colour of a pixel, counted from the lower left.</summary>
    public Tint this[int x, int y] =>
        bitmap.GetPixel(x, Height - 1 - y) is var pixel ? Tint.FromBytes(pixel.Red, pixel.Green, pixel.Blue, pixel.Alpha) : default;

    /// <summary>All visible texts, as last prepared. The topmost is last.</summary>
    public static IEnumerable<VisibleText> Texts =>
        InterfacePainter.GetVisibleWidgets().Where(one => one.What is Label { Text: not "" }).Select(one => ToVisibleText((Label)one.What, one.Part));

    /// <summary>The topmost text that contains these words.</summary>
    public static VisibleText? Find(string words)
    {
        VisibleText? found = null;
        foreach (var text in Texts) if (text.Text.Contains(words)) found = text;
        return found;
    }

    /// <summary>All visible widgets, as last prepared. The topmost is last.</summary>
    public static IEnumerable<VisibleWidget> Widgets =>
        InterfacePainter.GetVisibleWidgets().Select(static one => new VisibleWidget(one.What, ToArea(one.What.MeshCache.Bounds), ToArea(one.Part)));

    /// <summary>The text of a label without its tags.</summary>
    public static string GetPlainText(Label label) => MarkupScan.RemoveTags(label.Text, label.Rich);

    static VisibleText ToVisibleText(Label label, SKRect part) => new(GetPlainText(label), ToArea(part), label);
    static Extent ToArea(SKRect part) => new(part.Left, ScreenSpace.Height - part.Bottom, part.Width, part.Height);

    public void Save(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var file = File.Create(path);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    public void Dispose() => bitmap.Dispose();
}
