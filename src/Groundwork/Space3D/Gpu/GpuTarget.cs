using Silk.NET.OpenGL;
using SkiaSharp;

namespace Groundwork;

/// <summary>The graphics memory of a <see cref="ViewTexture"/>.</summary>
sealed unsafe class GpuTarget
{
    readonly GL gl;
    readonly uint texture;

    internal uint Framebuffer { get; }
    internal int Width { get; }
    internal int Height { get; }

    internal GpuTarget(GL gl, GRContext skia, ViewTexture viewTexture)
    {
        (this.gl, Width, Height) = (gl, viewTexture.Width, viewTexture.Height);
        texture = GpuCanvas.MakeTexture(gl, Width, Height);
        Framebuffer = GpuCanvas.CreateFramebuffer(gl, texture);
        var backed = new GRBackendTexture(viewTexture.Width, viewTexture.Height, false,
            new GRGlTextureInfo((uint)TextureTarget.Texture2D, texture, GpuCanvas.ColourFormat));
        viewTexture.Image = SKImage.FromTexture(skia, backed, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Premul);
    }

    internal void Delete()
    {
        gl.DeleteFramebuffer(Framebuffer);
        gl.DeleteTexture(texture);
    }
}
