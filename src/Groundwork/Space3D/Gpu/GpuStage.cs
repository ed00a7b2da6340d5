using Silk.NET.OpenGL;

namespace Groundwork;

/// <summary>
/// Where the figures of the interface are drawn, one after another; each then goes into a small picture of its own. Depth and
/// samples need many times the memory of what is seen, and new memory costs a new window more than the drawing.
/// </summary>
sealed class GpuStage
{
    /// <summary>As large as most figures, so that the first one finds it ready.</summary>
    const int First = 640;

    readonly GL gl;
    readonly int samples;
    GpuCanvas canvas;

    internal GpuStage(GL gl, int samples)
    {
        (this.gl, this.samples) = (gl, samples);
        canvas = new(gl, First, First, samples);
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

    internal void Show(GpuTarget target) => canvas.CopyTo(target.Shown, target.Width, target.Height, new(0, 0, target.Width, target.Height));
}
