using Silk.NET.OpenGL;
using SkiaSharp;

namespace Groundwork;

/// <summary>What lies behind a <see cref="ViewTexture"/>: a picture to draw into, and the texture that is shown.</summary>
sealed unsafe class GpuTarget
{
    readonly GL gl;
    readonly uint shown, texture;

    internal GpuCanvas Canvas { get; }

    internal GpuTarget(GL gl, GRContext skia, ViewTexture of, int samples)
    {
        this.gl = gl;
        Canvas = new(gl, of.Width, of.Height, samples);
        (shown, texture) = (gl.GenFramebuffer(), gl.GenTexture());
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)of.Width, (uint)of.Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, shown);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
        var backed = new GRBackendTexture(of.Width, of.Height, false, new GRGlTextureInfo((uint)TextureTarget.Texture2D, texture, 0x8058));
        of.Image = SKImage.FromTexture(skia, backed, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Premul);
    }

    /// <summary>Makes what was drawn the picture that is shown.</summary>
    internal void Show() => Canvas.CopyTo(shown, Canvas.Width, Canvas.Height);

    internal void Delete()
    {
        Canvas.Delete();
        gl.DeleteFramebuffer(shown);
        gl.DeleteTexture(texture);
    }
}
