using Silk.NET.OpenGL;
using SkiaSharp;

namespace Groundwork;

/// <summary>The graphics memory of a <see cref="ViewTexture"/>.</summary>
sealed unsafe class GpuTarget
{
    readonly GL gl;
    readonly uint texture;

    internal uint Shown { get; }
    internal int Width { get; }
    internal int Height { get; }

    internal GpuTarget(GL gl, GRContext skia, ViewTexture of)
    {
        (this.gl, Width, Height) = (gl, of.Width, of.Height);
        texture = GpuCanvas.MakeTexture(gl, Width, Height);
        Shown = GpuCanvas.Over(gl, texture);
        var backed = new GRBackendTexture(of.Width, of.Height, false,
            new GRGlTextureInfo((uint)TextureTarget.Texture2D, texture, GpuCanvas.ColourFormat));
        of.Image = SKImage.FromTexture(skia, backed, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Premul);
    }

    internal void Delete()
    {
        gl.DeleteFramebuffer(Shown);
        gl.DeleteTexture(texture);
    }
}
