using Silk.NET.OpenGL;
using SkiaSharp;

namespace Groundwork;

/// <summary>What lies behind a <see cref="ViewTexture"/>: a smooth picture to draw into, and the texture that is shown.</summary>
sealed unsafe class GpuTarget
{
    readonly GL gl;
    readonly uint smooth, plain, colour, depth, texture;
    readonly uint width, height;

    internal GpuTarget(GL gl, GRContext skia, ViewTexture of)
    {
        this.gl = gl;
        (width, height) = ((uint)of.Width, (uint)of.Height);
        (smooth, plain, colour, depth, texture) = (gl.GenFramebuffer(), gl.GenFramebuffer(), gl.GenRenderbuffer(), gl.GenRenderbuffer(), gl.GenTexture());
        uint samples = (uint)Math.Min(4, gl.GetInteger((GetPName)GLEnum.MaxSamples));
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, smooth);
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, colour);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, samples, InternalFormat.Rgba8, width, height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, RenderbufferTarget.Renderbuffer, colour);
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, depth);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, samples, InternalFormat.Depth24Stencil8, width, height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, RenderbufferTarget.Renderbuffer, depth);
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, width, height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, plain);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
        var shown = new GRBackendTexture((int)width, (int)height, false, new GRGlTextureInfo((uint)TextureTarget.Texture2D, texture, 0x8058));
        of.Image = SKImage.FromTexture(skia, shown, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Premul);
    }

    internal void Begin() => gl.BindFramebuffer(FramebufferTarget.Framebuffer, smooth);

    /// <summary>Makes what was drawn the picture that is shown.</summary>
    internal void End()
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, smooth);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, plain);
        gl.BlitFramebuffer(0, 0, (int)width, (int)height, 0, 0, (int)width, (int)height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }

    internal void Delete()
    {
        gl.DeleteFramebuffer(smooth);
        gl.DeleteFramebuffer(plain);
        gl.DeleteRenderbuffer(colour);
        gl.DeleteRenderbuffer(depth);
        gl.DeleteTexture(texture);
    }
}
