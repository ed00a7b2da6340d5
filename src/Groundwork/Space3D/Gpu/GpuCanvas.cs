using Silk.NET.OpenGL;

namespace Groundwork;

/// <summary>A picture with depth that cameras draw into; with several samples for each point its edges are smooth.</summary>
sealed unsafe class GpuCanvas
{
    readonly GL gl;
    readonly uint frame, colour, depth;

    internal GpuCanvas(GL gl, int width, int height, int samples)
    {
        (this.gl, Width, Height, Samples) = (gl, width, height, Math.Min(samples, gl.GetInteger((GetPName)GLEnum.MaxSamples)));
        (frame, colour, depth) = (gl.GenFramebuffer(), gl.GenRenderbuffer(), gl.GenRenderbuffer());
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        Attach(colour, InternalFormat.Rgba8, FramebufferAttachment.ColorAttachment0);
        Attach(depth, InternalFormat.Depth24Stencil8, FramebufferAttachment.DepthStencilAttachment);
    }

    internal int Width { get; }
    internal int Height { get; }
    internal int Samples { get; }

    void Attach(uint buffer, InternalFormat format, FramebufferAttachment place)
    {
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)Samples, format, (uint)Width, (uint)Height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, buffer);
    }

    internal void Begin()
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.Viewport(0, 0, (uint)Width, (uint)Height);
    }

    /// <summary>Covers another picture with this one, stretched where that is larger; 0 = the window's own.</summary>
    internal void CopyTo(uint other, int width, int height)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, frame);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, other);
        bool same = (width, height) == (Width, Height);
        gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, width, height, ClearBufferMask.ColorBufferBit, same ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear);
    }

    internal void Delete()
    {
        gl.DeleteFramebuffer(frame);
        gl.DeleteRenderbuffer(colour);
        gl.DeleteRenderbuffer(depth);
    }
}
