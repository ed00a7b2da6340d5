using SkiaSharp;

namespace Groundwork;

/// <summary>
/// A picture that the program draws itself, as fine as the screen is at the moment: its size is told in design units, its
/// image has as many pixels as these take now.
/// </summary>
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
            float wanted = Math.Clamp(ScreenSpace.ScaleFactor, .5f, 4);
            if (image is null || density != wanted) Redraw(wanted);
            return image;
        }
        set => throw new NotSupportedException($"{Name} is drawn by the program");
    }

    void Redraw(float wanted)
    {
        density = wanted;
        using var surface = SKSurface.Create(new SKImageInfo((int)MathF.Ceiling(width * wanted), (int)MathF.Ceiling(height * wanted), SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(surface.Canvas.DeviceClipBounds.Width / (float)width, surface.Canvas.DeviceClipBounds.Height / (float)height);
        draw(surface.Canvas);
        image = surface.Snapshot();
    }
}
