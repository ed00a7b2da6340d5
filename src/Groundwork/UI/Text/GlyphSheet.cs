using SkiaSharp;

namespace Groundwork;

/// <summary>Position of a glyph in its texture in pixels from the upper left, and its offset from the drawing position.</summary>
readonly record struct GlyphSpot(short X, short Y, short Width, short Height, short Left, short Top);

/// <summary>
/// A texture with all glyphs of one font size, drawn at the resolution of the screen. Its texture coordinates refer to the largest possible size,
/// so that existing texts stay correct when the texture grows.
/// </summary>
sealed class GlyphSheet : Texture
{
    const int Side = 1024, MaxHeight = 4096, FirstHeight = 128;
    /// <summary>Narrow characters are drawn in several versions at fractions of a pixel, so that the letters of a word are evenly spaced.</summary>
    const int StepsPerPixel = 4;

    static readonly Dictionary<float, GlyphSheet> sheets = [];

    readonly Dictionary<int, GlyphSpot> spots = [];
    readonly float size;
    SKBitmap pixels;
    SKCanvas canvas;
    SKImage? image;
    float density;
    int penX, penY, rowHeight;
    bool changed;

    GlyphSheet(float size) : base($"Glyphs {size}", null)
    {
        this.size = size;
        (pixels, canvas) = CreateBitmap(FirstHeight);
        density = ScreenSpace.ScaleFactor;
    }

    internal static GlyphSheet GetForSize(float size)
    {
        if (!sheets.TryGetValue(size, out var sheet)) sheets[size] = sheet = new(size);
        return sheet;
    }

    public override int Width => MaxHeight;
    public override int Height => MaxHeight;

    public override SKImage? Image
    {
        get
        {
            if (image is not null && !changed) return image;
            changed = false;
            image?.Dispose();
            return image = SKImage.FromBitmap(pixels);
        }
        set => throw new NotSupportedException("Glyph sheets draw themselves");
    }

    internal override int GetMipLevel(float areaFraction) => 0;
    internal override bool IsSmooth => false;
    private protected override SKMatrix GetTextureMatrix(SKImage image) => new(1f / MaxHeight, 0, 0, 0, -1f / MaxHeight, 1, 0, 0, 1);

    internal static Extent Uv(GlyphSpot spot) =>
        new((float)spot.X / MaxHeight, 1 - (float)(spot.Y + spot.Height) / MaxHeight, (float)spot.Width / MaxHeight, (float)spot.Height / MaxHeight);

    /// <summary>The glyph, drawn at a fraction of a pixel.</summary>
    internal GlyphSpot Find(int code, FontStyle style, float pixelFraction)
    {
        if (density != ScreenSpace.ScaleFactor) Clear();
        int step = (int)(pixelFraction * StepsPerPixel), key = (code * 4 + (int)style) * StepsPerPixel + step;
        if (!spots.TryGetValue(key, out var spot)) spots[key] = spot = Draw(code, style, (float)step / StepsPerPixel);
        return spot;
    }

    /// <summary>Splits a position into the whole pixel and the fraction for which there is a drawn glyph.</summary>
    internal static (float Pixel, float Within) Split(float pen, bool wide)
    {
        if (wide) return (MathF.Round(pen), 0);
        float stepped = MathF.Round(pen * StepsPerPixel) / StepsPerPixel, pixel = MathF.Floor(stepped);
        return (pixel, stepped - pixel);
    }

    GlyphSpot Draw(int code, FontStyle style, float pixelFraction)
    {
        using var font = FontFaces.CreateFont(FontFaces.FindFont(code), size * density, style);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        var text = char.ConvertFromUtf32(code);
        font.MeasureText(text, out var bounds, paint);
        if (bounds.Width <= 0 || bounds.Height <= 0) return default;
        // Leaves an empty pixel on all sides, so that adjacent glyphs aren't visible when the text is scaled or rotated.
        int left = (int)MathF.Floor(bounds.Left + pixelFraction) - 1, top = (int)MathF.Floor(bounds.Top) - 1;
        int width = (int)MathF.Ceiling(bounds.Right + pixelFraction) + 1 - left, height = (int)MathF.Ceiling(bounds.Bottom) + 1 - top;
        if (width >= Side || height >= MaxHeight) return default;
        Reserve(width, height);
        canvas.DrawText(text, penX - left + pixelFraction, penY - top, SKTextAlign.Left, font, paint);
        var spot = new GlyphSpot((short)penX, (short)penY, (short)width, (short)height, (short)left, (short)top);
        penX += width;
        changed = true;
        return spot;
    }

    /// <summary>Finds space for a glyph. A full texture doubles its height; if it has its maximum size, it is cleared.</summary>
    void Reserve(int width, int height)
    {
        if (penX + width > Side) (penX, penY, rowHeight) = (0, penY + rowHeight, 0);
        if (penY + height > MaxHeight)
        {
            Clear();
            DrawnMesh.InvalidateAll();
        }
        rowHeight = Math.Max(rowHeight, height);
        while (penY + height > pixels.Height) DoubleHeight();
    }

    void DoubleHeight()
    {
        var (old, oldCanvas) = (pixels, canvas);
        (pixels, canvas) = CreateBitmap(old.Height * 2);
        canvas.DrawBitmap(old, 0, 0, new SKSamplingOptions());
        oldCanvas.Dispose();
        old.Dispose();
    }

    void Clear()
    {
        density = ScreenSpace.ScaleFactor;
        spots.Clear();
        canvas.Clear();
        penX = 0;
        penY = 0;
        rowHeight = 0;
        changed = true;
    }

    static (SKBitmap, SKCanvas) CreateBitmap(int height)
    {
        var blank = new SKBitmap(new SKImageInfo(Side, height, SKColorType.Alpha8, SKAlphaType.Premul));
        blank.Erase(SKColors.Transparent);
        return (blank, new(blank));
    }
}
