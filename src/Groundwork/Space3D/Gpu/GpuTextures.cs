using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Groundwork;

/// <summary>Textures of the world's models, with smaller versions for greater distances.</summary>
/// <param name="rough">True to skip the smooth transition between those versions, because it doubles the cost.</param>
sealed unsafe class GpuTextures(GL gl, bool rough)
{
    /// <summary>A texture in graphics memory. It is deleted some time after its image has been garbage-collected.</summary>
    sealed class Loaded(uint id, ConcurrentQueue<uint> dropped)
    {
        internal uint Id => id;
        ~Loaded() => dropped.Enqueue(id);
    }

    readonly ConditionalWeakTable<SKImage, Loaded> texturesByImage = [];
    readonly ConcurrentQueue<uint> unusedIds = [];
    uint white;

    internal void Bind(int unit, Texture? texture)
    {
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        gl.BindTexture(TextureTarget.Texture2D, texture.IfAlive()?.Image is { } image ? GetId(image) : White);
    }

    // TryGetValue first, because GetValue alone allocates a delegate for each texture in each frame.
    uint GetId(SKImage image) => texturesByImage.TryGetValue(image, out var loaded) ? loaded.Id : texturesByImage.GetValue(image, Load).Id;

    internal void DeleteUnused() { while (unusedIds.TryDequeue(out uint id)) gl.DeleteTexture(id); }

    uint White => white != 0 ? white : white = CreateTexture(1, 1, [255, 255, 255, 255]);

    Loaded Load(SKImage image)
    {
        using var pixels = new SKBitmap(new SKImageInfo(image.Width, image.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        image.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0);
        return new(CreateTexture((uint)image.Width, (uint)image.Height, pixels.GetPixelSpan()), unusedIds);
    }

    uint CreateTexture(uint width, uint height, ReadOnlySpan<byte> pixels)
    {
        uint id = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, id);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 4);
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
        fixed (byte* all = pixels) gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, width, height, 0, PixelFormat.Rgba,
            PixelType.UnsignedByte, all);
        gl.GenerateMipmap(TextureTarget.Texture2D);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter,
            (int)(rough ? TextureMinFilter.LinearMipmapNearest : TextureMinFilter.LinearMipmapLinear));
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        return id;
    }
}
