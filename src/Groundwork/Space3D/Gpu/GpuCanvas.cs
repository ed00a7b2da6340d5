using Silk.NET.OpenGL;

namespace Groundwork;

/// <summary>An image with a depth buffer for cameras to draw into. With several samples per pixel its edges are smooth.</summary>
sealed unsafe class GpuCanvas
{
    readonly GL gl;
    readonly uint frame, colour, depth;

    internal GpuCanvas(GL gl, int width, int height, int samples)
    {
        this.gl = gl;
        Width = width;
        Height = height;
        Samples = Math.Min(samples, gl.GetInteger((GetPName)GLEnum.MaxSamples));
        frame = gl.GenFramebuffer();
        colour = gl.GenRenderbuffer();
        depth = gl.GenRenderbuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        if (Samples > 0) Attach(colour, InternalFormat.Rgba8, FramebufferAttachment.ColorAttachment0);
        else
        {
            Texture = MakeTexture(gl, width, height);
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Texture, 0);
        }
        Attach(depth, InternalFormat.Depth24Stencil8, FramebufferAttachment.DepthStencilAttachment);
    }

    internal int Width { get; }
    internal int Height { get; }
    internal int Samples { get; }

    /// <summary>The texture with the image. Only exists with a single sample per pixel.</summary>
    internal uint Texture { get; }

    void Attach(uint buffer, InternalFormat format, FramebufferAttachment attachment)
    {
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)Samples, format, (uint)Width, (uint)Height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, attachment, RenderbufferTarget.Renderbuffer, buffer);
    }

    internal void Begin() => Begin(Width, Height);

    /// <summary>Starts drawing into the lower left part of this size.</summary>
    internal void Begin(int width, int height)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.Viewport(0, 0, (uint)width, (uint)height);
        gl.Scissor(0, 0, (uint)width, (uint)height);
    }

    /// <summary>Copies a part of this image to another framebuffer; 0 is the window.</summary>
    internal void CopyTo(uint other, int width, int height, Extent? part = null) =>
        Copy(gl, frame, part ?? new(0, 0, Width, Height), other, width, height);

    /// <summary>Copies between framebuffers. Scales the image if the sizes differ.</summary>
    internal static void Copy(GL gl, uint from, Extent part, uint to, int width, int height)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        var filter = part.Size == new Vector2(width, height) ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear;
        gl.BlitFramebuffer((int)part.X, (int)part.Y, (int)part.Right, (int)part.Top, 0, 0, width, height, ClearBufferMask.ColorBufferBit, filter);
    }

    /// <summary>Pixel format of all images that the interface draws.</summary>
    internal const uint ColourFormat = (uint)InternalFormat.Rgba8;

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

    /// <summary>Creates a framebuffer that draws into the texture.</summary>
    internal static uint CreateFramebuffer(GL gl, uint texture)
    {
        uint framebuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
        return framebuffer;
    }

    internal void Delete()
    {
        gl.DeleteFramebuffer(frame);
        gl.DeleteRenderbuffer(colour);
        gl.DeleteRenderbuffer(depth);
        if (Texture != 0) gl.DeleteTexture(Texture);
    }
}
