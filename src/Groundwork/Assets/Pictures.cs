using SkiaSharp;

namespace Groundwork;

/// <summary>
/// Draws every layout into a picture file, and many of them together on contact sheets, so that whoever builds a window can
/// look at it. No display is needed.
/// </summary>
public static class Pictures
{
    const int Across = 4, Down = 5, Wide = 480, High = 270, Caption = 26;

    /// <summary>How the game brings a layout to the screen; without it the bare copy is shown.</summary>
    public static Func<string, Placement, TreeObject?> Show { get; set; } = Layouts.Copy;

    /// <summary>Writes all pictures below the folder; gives how many layouts it drew.</summary>
    public static int DrawAll(string folder, IEnumerable<string>? names = null, int width = (int)ScreenSpace.DesignWidth, int height = (int)ScreenSpace.DesignHeight)
    {
        Directory.CreateDirectory(folder);
        var host = new HeadlessHost(width, height);
        var small = new List<(string Name, SKBitmap Picture)>();
        int drawn = 0, sheets = 0;
        foreach (var name in names ?? Layouts.Written.Where(IsWhole))
        {
            using var picture = Draw(host, name);
            if (picture is null) continue;
            picture.Save(Path.Combine(folder, name + ".png"));
            small.Add((name, picture.Shrunk(Wide, High)));
            drawn++;
            if (small.Count == Across * Down) Sheet();
        }
        if (small.Count > 0) Sheet();
        return drawn;

        void Sheet()
        {
            Gather(small, Path.Combine(folder, $"sheet-{++sheets:00}.png"));
            foreach (var one in small) one.Picture.Dispose();
            small.Clear();
        }
    }

    /// <summary>Parts are seen in the windows that use them, and all together on the sampler.</summary>
    static bool IsWhole(string name) => name == "Sampler" || Layouts.FileOf(name)?.StartsWith("ui/parts/") != true;

    static ScreenProbe? Draw(HeadlessHost host, string name)
    {
        var screen = new TreeObject("Screen");
        screen.Add<Box>().SizeDelta = ScreenSpace.Units;
        screen.Add<Sheet>().Order = 1000;
        try
        {
            if (Show(name, screen.At) is null) return null;
            host.Run(3);
            return host.Look(Look.Colour("steel"));
        }
        finally
        {
            screen.DestroyNow();
            host.Run();
        }
    }

    static void Gather(List<(string Name, SKBitmap Picture)> pictures, string path)
    {
        int rows = (pictures.Count + Across - 1) / Across;
        using var surface = SKSurface.Create(new SKImageInfo(Across * (Wide + 8) + 8, rows * (High + Caption) + 8));
        var canvas = surface.Canvas;
        canvas.Clear(Shapes.Ink(Look.Colour("night")));
        using var font = FontFaces.Make(FontFaces.For('A'), 17);
        using var ink = new SKPaint { IsAntialias = true, Color = Shapes.Ink(Look.Colour("paper")) };
        for (int i = 0; i < pictures.Count; i++)
        {
            float x = 8 + i % Across * (Wide + 8), y = 8 + i / Across * (High + Caption);
            canvas.DrawBitmap(pictures[i].Picture, x, y, new SKSamplingOptions(SKFilterMode.Linear));
            canvas.DrawText(pictures[i].Name, x + 4, y + High + 17, SKTextAlign.Left, font, ink);
        }
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        using var file = File.Create(path);
        data.SaveTo(file);
    }
}
