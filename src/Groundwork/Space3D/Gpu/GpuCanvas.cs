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
        if (Samples > 0) Attach(colour, InternalFormat.Rgba8, FramebufferAttachment.ColorAttachment0);
        else
        {
            Picture = MakeTexture(gl, width, height);
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Picture, 0);
        }
        Attach(depth, InternalFormat.Depth24Stencil8, FramebufferAttachment.DepthStencilAttachment);
    }

    internal int Width { get; }
    internal int Height { get; }
    internal int Samples { get; }

    /// <summary>What has been drawn, for programs that read it; only where no point has several samples.</summary>
    internal uint Picture { get; }

    void Attach(uint buffer, InternalFormat format, FramebufferAttachment place)
    {
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)Samples, format, (uint)Width, (uint)Height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, buffer);
    }

    internal void Begin() => Begin(Width, Height);

    /// <summary>For a picture that needs only so much of it, from the lower left.</summary>
    internal void Begin(int width, int height)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.Viewport(0, 0, (uint)width, (uint)height);
        gl.Scissor(0, 0, (uint)width, (uint)height);
    }

    /// <summary>Covers another picture with so much of this one; 0 = the window's own.</summary>
    internal void CopyTo(uint other, int width, int height, Extent? part = null) => Copy(gl, frame, part ?? new(0, 0, Width, Height), other, width, height);

    /// <summary>Stretched where the sizes differ.</summary>
    internal static void Copy(GL gl, uint from, Extent part, uint to, int width, int height)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        var filter = part.Size == new Vector2(width, height) ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear;
        gl.BlitFramebuffer((int)part.X, (int)part.Y, (int)part.Right, (int)part.Top, 0, 0, width, height, ClearBufferMask.ColorBufferBit, filter);
    }

    /// <summary>As the interface names the points of all pictures here.</summary>
    internal const uint Kind = (uint)InternalFormat.Rgba8;

    internal static uint MakeTexture(GL gl, int width, int height)
    {
        uint texture = gl.GenTexture();
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        return texture;
    }

    /// <summary>What one draws into so that it gets into the texture.</summary>
    internal static uint Over(GL gl, uint texture)
    {
        uint made = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, made);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
        return made;
    }

    internal void Delete()
    {
        gl.DeleteFramebuffer(frame);
        gl.DeleteRenderbuffer(colour);
        gl.DeleteRenderbuffer(depth);
        if (Picture != 0) gl.DeleteTexture(Picture);
    }
}
