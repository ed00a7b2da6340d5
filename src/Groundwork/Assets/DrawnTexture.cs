using SkiaSharp;

namespace Groundwork;

/// <summary>A texture that the program draws itself. Its size is in interface units; the image has the resolution of the current screen.</summary>
public sealed class DrawnTexture(string name, int width, int height, Action<SKCanvas> draw) : Texture(name, null)
{
    SKImage? image;
    float density;

    public override int Width => width;
    public override int Height => height;

    public override SKImage? Image
    {
        get
        {
            if (!IsUpToDate) SetImage(Render(Density), Density);
            return image;
        }
        set => throw new NotSupportedException($"{Name} is drawn by the program");
    }

    internal static float Density => Math.Clamp(ScreenSpace.ScaleFactor, .5f, 4);
    internal bool IsUpToDate => image is not null && density == Density;

    /// <summary>
    /// Draws the image in advance, on any thread, with its smaller versions. If the image is needed earlier, it is drawn at that moment and this
    /// result is dropped.
    /// </summary>
    internal void DrawAhead(float scale)
    {
        const int small = 2;
        var (drawn, levels) = (Render(scale), new List<(SKImage, SKShader)>());
        AddLevels(levels, drawn, small);
        MainThread.Post(() =>
        {
            if (IsUpToDate) return;
            SetImage(drawn, scale);
            SetImage(drawn, levels);
        });
    }

    void SetImage(SKImage drawn, float scale)
    {
        image?.Dispose();
        (image, density) = (drawn, scale);
    }

    SKImage Render(float scale)
    {
        using var surface = SKSurface.Create(
            new SKImageInfo((int)MathF.Ceiling(width * scale), (int)MathF.Ceiling(height * scale), SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(surface.Canvas.DeviceClipBounds.Width / (float)width, surface.Canvas.DeviceClipBounds.Height / (float)height);
        draw(surface.Canvas);
        return surface.Snapshot();
    }
}
