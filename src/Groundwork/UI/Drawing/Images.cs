using SkiaSharp;

namespace Groundwork;

/// <summary>A bitmap, from a file or drawn by the program.</summary>
public class Texture : LiveObject
{
    public Texture(string name, SKImage? image)
    {
        Name = name;
        if (image is not null) Image = image;
    }
    /// <summary>As fine as it is now; a drawn one follows the screen.</summary>
    public virtual SKImage? Image { get; set; }
    public virtual int Width => Image?.Width ?? 0;
    public virtual int Height => Image?.Height ?? 0;

    SKShader? shader;
    SKImage? shaderOf;

    /// <summary>The image as paint, with texture coordinates of 0 to 1 from the lower left; a new image makes a new one.</summary>
    internal SKShader? Shader
    {
        get
        {
            var image = Image;
            if (ReferenceEquals(image, shaderOf)) return shader;
            shaderOf = image;
            shader = image?.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Sampling, Lay(image));
            return shader;
        }
    }

    private protected virtual SKSamplingOptions Sampling => new(SKFilterMode.Linear, SKMipmapMode.Nearest);
    private protected virtual SKMatrix Lay(SKImage image) => new(1f / image.Width, 0, 0, 0, -1f / image.Height, 1, 0, 0, 1);
}

/// <summary>A part of a texture with the borders that keep their size when it is stretched.</summary>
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
    /// <summary>Left, bottom, right, top in pixels.</summary>
    public Vector4 Borders { get; }
    public Vector2 Size => Part.Size;
    /// <summary>The outer rectangle as shares of the texture.</summary>
    public Extent Uv => Texture.Width == 0 ? default : new(Part.X / Texture.Width, Part.Y / Texture.Height, Part.Width / Texture.Width, Part.Height / Texture.Height);
}
