using SkiaSharp;

namespace Groundwork;

/// <summary>An image, loaded from a file or drawn by the program.</summary>
public class Texture : LiveObject
{
    public Texture(string name, SKImage? image)
    {
        Name = name;
        if (image is not null) Image = image;
    }
    /// <summary>The image in its current resolution. Images drawn by the program follow the resolution of the screen.</summary>
    public virtual SKImage? Image { get; set; }
    public virtual int Width => Image?.Width ?? 0;
    public virtual int Height => Image?.Height ?? 0;

    /// <summary>
    /// The image and smaller versions of it, each half as large as the one before. Small copies are drawn from a small version, because they
    /// would flicker otherwise.
    /// </summary>
    List<(SKImage Image, SKShader Shader)> levels = [];
    SKImage? levelSource;

    /// <summary>The shader for one of the versions. Texture coordinates are from 0 to 1, starting at the lower left.</summary>
    internal SKShader? GetShader(int level)
    {
        var image = Image;
        if (!ReferenceEquals(image, levelSource)) { DropLevels(); levelSource = image; }
        if (image is null) return null;
        AddLevels(levels, image, level);
        return levels[level].Shader;
    }

    /// <summary>Frees the image's memory now.</summary>
    internal void ReleaseImage()
    {
        DropLevels();
        Image?.Dispose();
        Image = levelSource = null;
    }

    /// <summary>Disposed explicitly, because the garbage collector only sees small objects and would keep their large images for too long.</summary>
    void DropLevels()
    {
        for (int i = 0; i < levels.Count; i++)
        {
            levels[i].Shader.Dispose();
            if (i > 0) levels[i].Image.Dispose();
        }
        levels.Clear();
    }

    /// <summary>Sets an image whose smaller versions were created on another thread.</summary>
    private protected void SetImage(SKImage image, List<(SKImage, SKShader)> newLevels)
    {
        DropLevels();
        (levelSource, levels) = (image, newLevels);
    }

    private protected void AddLevels(List<(SKImage Image, SKShader Shader)> to, SKImage image, int last)
    {
        while (to.Count <= last)
        {
            var one = to.Count == 0 ? image : HalveSize(to[^1].Image);
            var shader = one.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear),
                GetTextureMatrix(one));
            if (IsOnGpu) GC.SuppressFinalize(shader);
            to.Add((one, shader));
        }
    }

    internal virtual bool IsSmooth => true;
    internal virtual bool IsOnGpu => false;

    /// <param name="areaFraction">Fraction of the texture's area that is drawn on one pixel.</param>
    internal virtual int GetMipLevel(float areaFraction)
    {
        if (IsOnGpu || Image is not { } image) return 0;
        float texels = MathF.Sqrt(areaFraction * image.Width * image.Height);
        return texels < 1.6f ? 0 : Math.Min((int)MathF.Log2(texels / .8f), (int)MathF.Log2(Math.Min(image.Width, image.Height)));
    }

    private protected virtual SKMatrix GetTextureMatrix(SKImage image) => new(1f / image.Width, 0, 0, 0, -1f / image.Height, 1, 0, 0, 1);

    static SKImage HalveSize(SKImage image)
    {
        var info = new SKImageInfo(Math.Max(1, image.Width / 2), Math.Max(1, image.Height / 2), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        surface.Canvas.DrawImage(image, new SKRect(0, 0, info.Width, info.Height), new SKSamplingOptions(SKFilterMode.Linear));
        return surface.Snapshot();
    }
}

/// <summary>A part of a texture, with borders that keep their size when it is stretched.</summary>
public class Sprite : LiveObject
{
    public Sprite(string name, Texture texture, Extent? part = null, Vector4 borders = default)
    {
        Name = name;
        Texture = texture;
        Part = part ?? new(0, 0, texture.Width, texture.Height);
        Borders = borders;
    }

    public Texture Texture { get; }
    /// <summary>In pixels from the lower left of the texture.</summary>
    public Extent Part { get; }
    /// <summary>Left, bottom, right and top, in pixels.</summary>
    public Vector4 Borders { get; }
    public Vector2 Size => Part.Size;
    /// <summary>The area as fractions of the texture's size.</summary>
    public Extent Uv => Texture.Width == 0 ? default
        : new(Part.X / Texture.Width, Part.Y / Texture.Height, Part.Width / Texture.Width, Part.Height / Texture.Height);
}
