using SkiaSharp;

namespace Groundwork;

/// <summary>Converts from interface units (origin in the centre, y up) to the pixels of a canvas (origin at the upper left, y down).</summary>
static class PixelSpace
{
    internal static SKMatrix ToPixels(in Matrix4x4 world)
    {
        float factor = ScreenSpace.ScaleFactor;
        return new(factor * world.M11, factor * world.M21, ScreenSpace.Width / 2f + factor * world.M41,
            -factor * world.M12, -factor * world.M22, ScreenSpace.Height / 2f - factor * world.M42, 0, 0, 1);
    }

    internal static SKRect ToPixels(Extent plane)
    {
        float factor = ScreenSpace.ScaleFactor, left = ScreenSpace.Width / 2f + factor * plane.X, bottom = ScreenSpace.Height / 2f - factor * plane.Y;
        return new(left, bottom - factor * plane.Height, left + factor * plane.Width, bottom);
    }

    internal static SKRect Screen => new(0, 0, ScreenSpace.Width, ScreenSpace.Height);

    /// <summary>The rectangle's corners without changing the y axis, for use with a matrix that already does.</summary>
    internal static SKRect Corners(Extent local) => new(local.X, local.Y, local.Right, local.Top);

    /// <summary>The intersection of two rectangles. If there is none, the result is far outside the screen.</summary>
    internal static SKRect Intersect(SKRect rect, SKRect other)
    {
        var both = new SKRect(MathF.Max(rect.Left, other.Left), MathF.Max(rect.Top, other.Top), MathF.Min(rect.Right, other.Right),
            MathF.Min(rect.Bottom, other.Bottom));
        return both.Left < both.Right && both.Top < both.Bottom ? both : new(-1e9f, -1e9f, -1e9f, -1e9f);
    }
}
