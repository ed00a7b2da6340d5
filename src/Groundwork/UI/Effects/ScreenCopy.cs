using SkiaSharp;

namespace Groundwork;

/// <summary>An image of the finished frame, which windows use as their background. Captured at the end of a frame.</summary>
public sealed class ScreenCopy() : GpuTexture("Screen")
{
    /// <summary>Blurred images are captured at a fraction of the resolution, because enlarging them adds to the blur.</summary>
    const int BlurDownscale = 4;

    /// <param name="part">In pixels from the lower left; null for the whole screen.</param> <param name="blur">Blur radius in interface units.</param>
    public void Capture(Extent? part = null, float blur = 0)
    {
        var area = part ?? new(0, 0, ScreenSpace.Width, ScreenSpace.Height);
        int downscale = blur <= 0 ? 1 : BlurDownscale;
        var size = new SKSizeI(Math.Max(1, (int)area.Width / downscale), Math.Max(1, (int)area.Height / downscale));
        var captured = WindowHost.Current?.CopyScaled(area, size) ?? HeadlessHost.CaptureInterface(area);
        ReleaseImage();
        Image = blur <= 0 ? captured : Blur(captured, size, blur * ScreenSpace.ScaleFactor / downscale);
        if (!ReferenceEquals(Image, captured)) captured.Dispose();
    }

    /// <summary>Frees the memory of the image.</summary>
    public void Clear() => ReleaseImage();

    static SKImage Blur(SKImage captured, SKSizeI size, float radius)
    {
        using var recorder = new SKPictureRecorder();
        using var filter = SKImageFilter.CreateBlur(radius, radius, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { ImageFilter = filter };
        var all = new SKRect(0, 0, size.Width, size.Height);
        recorder.BeginRecording(all).DrawImage(captured, all, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
        using var calls = recorder.EndRecording();
        return SKImage.FromPicture(calls, size);
    }
}
