using Silk.NET.OpenGL;

namespace Groundwork;

/// <summary>
/// The buffer in which the models of windows are drawn, one after another, before each is copied to its own texture. It is shared, because depth
/// and multisampling need a lot of memory, and allocating it for each new window would be slow.
/// </summary>
sealed class GpuStage
{
    /// <summary>Initial size in pixels, enough for most models.</summary>
    const int InitialSize = 640;

    readonly GL gl;
    readonly int samples;
    GpuCanvas canvas;

    internal GpuStage(GL gl, int samples)
    {
        (this.gl, this.samples) = (gl, samples);
        canvas = new(gl, InitialSize, InitialSize, samples);
    }

    internal void Begin(GpuTarget target)
    {
        if (target.Width > canvas.Width || target.Height > canvas.Height)
        {
            canvas.Delete();
            canvas = new(gl, Math.Max(target.Width, canvas.Width), Math.Max(target.Height, canvas.Height), samples);
        }
        canvas.Begin(target.Width, target.Height);
    }

    internal void CopyTo(GpuTarget target) => canvas.CopyTo(target.Framebuffer, target.Width, target.Height, new(0, 0, target.Width, target.Height));
}
