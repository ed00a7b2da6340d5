using SDL;
using Silk.NET.OpenGL;
using SkiaSharp;
using static SDL.SDL3;

namespace Groundwork;

/// <summary>The OpenGL context in which first the world and then the interface are drawn.</summary>
sealed unsafe class SharedContext : IDisposable
{
    /// <summary>Names of drivers that draw with the processor, without a graphics card.</summary>
    static readonly string[] softRenderers = ["llvmpipe", "softpipe", "swiftshader", "software", "basic render"];

    readonly SDL_GLContextState* context;
    readonly GL gl;
    readonly GRContext skia;
    GRBackendRenderTarget? target;
    SKSurface? surface;
    nint lastFrame;

    internal WorldPainter World { get; }
    internal string Renderer { get; }

    /// <summary>True if the driver shows at most one frame in each refresh of the screen. Not all drivers can wait for several refreshes.</summary>
    internal bool WaitsForScreen { get; set { if (value != field) SDL_GL_SetSwapInterval((field = value) ? 1 : 0); } }

    internal SharedContext(SDL_Window* window)
    {
        context = SDL_GL_CreateContext(window);
        if (context is null) throw NoOpenGL();
        WaitsForScreen = true;
        gl = GL.GetApi(name => (nint)SDL_GL_GetProcAddress(name));
        Renderer = gl.GetStringS(StringName.Renderer) ?? "";
        // X11 drivers return an address even for functions that don't exist. Without the "egl" functions Skia doesn't try to use them.
        using var functions = GRGlInterface.Create(name => name.StartsWith("egl") ? 0 : (nint)SDL_GL_GetProcAddress(name));
        skia = GRContext.CreateGl(functions) ?? throw new InvalidOperationException("The interface cannot be drawn with this OpenGL");
        World = new WorldPainter(gl, skia, softRenderers.Any(name => Renderer.Contains(name, StringComparison.OrdinalIgnoreCase)));
    }

    /// <summary>Creates the window without multisampling: the world is smoothed in its own buffer, and the interface doesn't need it.</summary>
    internal static SDL_Window* MakeWindow(string title, int width, int height)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        // A click that activates the window is also passed on to the game.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        var made = SDL_CreateWindow(title, width, height,
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        return made is not null ? made : throw NoOpenGL();
    }

    static InvalidOperationException NoOpenGL() =>
        new($"The game needs OpenGL 3.3, which this computer's graphics driver doesn't offer ({SDL_GetError()}). A newer driver may help");

    internal void Resize(int width, int height)
    {
        if (target is not null && target.Width == width && target.Height == height) return;
        surface?.Dispose();
        target?.Dispose();
        // All images are redrawn for the new size. The old ones would fill the graphics memory.
        skia.PurgeUnlockedResources(false);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        target = new(width, height, gl.GetInteger(GetPName.Samples), 8, new GRGlFramebufferInfo(0, GpuCanvas.ColourFormat));
        surface = SKSurface.Create(skia, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new InvalidOperationException("The interface cannot draw into this window");
    }

    internal SKCanvas BeginInterface()
    {
        skia.ResetContext();
        return surface!.Canvas;
    }

    internal void EndInterface()
    {
        surface!.Canvas.RestoreToCount(1);
        skia.Flush();
        WaitForLastFrame();
    }

    /// <summary>Waits until the previous frame is drawn. Otherwise a slow graphics card would have more and more frames in its queue.</summary>
    void WaitForLastFrame()
    {
        const ulong longest = 1_000_000_000;
        var drawn = lastFrame;
        lastFrame = gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);
        if (drawn == 0) return;
        gl.ClientWaitSync(drawn, SyncObjectMask.Bit, longest);
        gl.DeleteSync(drawn);
    }

    /// <summary>
    /// Copies a part of the screen to a texture of this size. It stays in graphics memory, so it is fast; a small size is enough for images that
    /// will be blurred.
    /// </summary>
    internal SKImage CopyScaled(Extent part, SKSizeI size)
    {
        uint texture = GpuCanvas.MakeTexture(gl, size.Width, size.Height), into = GpuCanvas.CreateFramebuffer(gl, texture);
        gl.Disable(EnableCap.ScissorTest);
        GpuCanvas.Copy(gl, 0, part, into, size.Width, size.Height);
        gl.DeleteFramebuffer(into);
        skia.ResetContext();
        var backed = new GRBackendTexture(size.Width, size.Height, false,
            new GRGlTextureInfo((uint)TextureTarget.Texture2D, texture, GpuCanvas.ColourFormat));
        return SKImage.FromAdoptedTexture(skia, backed, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Opaque);
    }

    internal SKImage Capture(Extent? part)
    {
        int height = target!.Height;
        var area = part ?? new(0, 0, target.Width, height);
        using var picture = new SKBitmap(new SKImageInfo((int)area.Width, (int)area.Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        surface!.ReadPixels(picture.Info, picture.GetPixels(), picture.RowBytes, (int)area.X, height - (int)area.Top);
        picture.SetImmutable();
        return SKImage.FromBitmap(picture);
    }

    public void Dispose()
    {
        surface?.Dispose();
        target?.Dispose();
        skia.Dispose();
        SDL_GL_DestroyContext(context);
    }
}
