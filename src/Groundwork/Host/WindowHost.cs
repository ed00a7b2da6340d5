using System.Diagnostics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Groundwork;

/// <summary>Runs the game in a window at the requested frame rate, and draws the world and the interface.</summary>
public sealed unsafe partial class WindowHost : IDisposable
{
    /// <summary>Limit of frames per second while nobody can see the window, because the driver doesn't wait for the screen then.</summary>
    const int HiddenRate = 60;

    readonly SDL_Window* window;
    readonly SharedContext context;
    readonly Stopwatch watch = Stopwatch.StartNew();
    double lastFrameTime, nextFrameTime, drawingSince;
    /// <summary>How many frames in a row have taken so long that the system may hold them back.</summary>
    int slowFrames;

    /// <summary>The program's window; null without one.</summary>
    public static WindowHost? Current { get; private set; }

    /// <param name="fitsDesktop">True for a window that follows the desktop's scale and leaves room for its title and the task bar.</param>
    public WindowHost(string title = "Vexal", int width = (int)ScreenSpace.DesignWidth, int height = (int)ScreenSpace.DesignHeight,
        bool fitsDesktop = false)
    {
        SystemMemory.Configure();
        // With this extension, some window managers of Linux report a very short click twice, and a menu that has opened closes again. Without it,
        // a touch screen acts as a mouse there.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0"u8);
        // Otherwise task bars, docks and sound mixers may call the game "dotnet".
        SDL_SetAppMetadata(title, null, title.ToLowerInvariant());
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new InvalidOperationException("No window: " + SDL_GetError());
        if (fitsDesktop) (width, height) = FitDesktop(width, height);
        window = SharedContext.MakeWindow(title, width, height);
        context = new SharedContext(window);
        Current = this;
        OnWindowResized();
        FrameLoop.AddService(Phase.Draw, Draw);
        ConnectDevice();
        SoundDevice.Open();
    }

    static (int Width, int Height) FitDesktop(int width, int height)
    {
        var screen = SDL_GetPrimaryDisplay();
        SDL_Rect free;
        if (!SDL_GetDisplayUsableBounds(screen, &free)) return (width, height);
        return FitDesktop(width, height, SDL_GetDisplayContentScale(screen), free.w, free.h);
    }

    /// <param name="scale">The desktop's scale where windows are measured in pixels, as on X11; 1 on Wayland, which applies it by itself.</param>
    internal static (int Width, int Height) FitDesktop(int width, int height, float scale, int freeWidth, int freeHeight)
    {
        const float title = 40;
        float fitting = MathF.Min(scale, MathF.Min((float)freeWidth / width, (freeHeight - title * scale) / height));
        return fitting > 0 ? ((int)(width * fitting), (int)(height * fitting)) : (width, height);
    }

    /// <summary>Shows a message of the system while the game has no window. Returns false without a display.</summary>
    public static bool ShowMessage(string title, string text) =>
        SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO) && SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);

    /// <summary>Name of the graphics card or driver.</summary>
    public string Renderer => context.Renderer;
    /// <summary>Number of draw calls for the world's models in the last frame.</summary>
    public int WorldDrawCalls => context.World.DrawCalls;

    public bool FullScreen
    {
        get => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set { SDL_SetWindowFullscreen(window, value); SDL_SyncWindow(window); }
    }

    /// <summary>Uses the screen mode that is nearest to this size in full-screen mode.</summary>
    void SetResolution(int width, int height)
    {
        SDL_DisplayMode mode;
        if (SDL_GetClosestFullscreenDisplayMode(SDL_GetDisplayForWindow(window), width, height, 0, true, &mode))
            SDL_SetWindowFullscreenMode(window, &mode);
    }

    public (int Width, int Height) Size { set { SDL_SetWindowSize(window, value.Width, value.Height); SDL_SyncWindow(window); OnWindowResized(); } }

    /// <summary>Runs until the player closes the window or the game ends.</summary>
    public void Run()
    {
        while (Frame()) { }
    }

    /// <summary>Runs one frame. Returns false if it was the last.</summary>
    /// <param name="length">Length of the frame in seconds, for callers that control the clock; otherwise it is measured.</param>
    public bool Frame(double? length = null)
    {
        if (length is null) Wait();
        double now = watch.Elapsed.TotalSeconds, passed = length ?? (lastFrameTime == 0 ? 1.0 / 60 : now - lastFrameTime);
        if ((int)(now / 60) != (int)(lastFrameTime / 60)) UpdateBattery();
        lastFrameTime = now;
        ProcessEvents();
        FrameLoop.Run(passed);
        if (!IsMinimized) SDL_GL_SwapWindow(window);
        // While the window is covered or the screen is off, some systems hold back each frame for a second. The driver then doesn't wait for the
        // screen until the next event. A single slow frame can also be the first one of a scene.
        slowFrames = watch.Elapsed.TotalSeconds - drawingSince > .5 ? slowFrames + 1 : 0;
        if (slowFrames > 1) context.WaitsForScreen = false;
        if (FrameLoop.Ending) FrameLoop.NotifyQuit();
        return !FrameLoop.Ending;
    }

    /// <summary>Waits until the next frame is due. Sleeping isn't precise, so the last millisecond is spent in a busy loop.</summary>
    void Wait()
    {
        int limit = FrameLoop.MaxFramesPerSecond;
        if (IsMinimized || !context.WaitsForScreen) limit = Math.Min(limit, HiddenRate);
        if (limit is <= 0 or >= 1000) { nextFrameTime = 0; return; }
        var screen = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
        double rate = FitScreen(limit, screen is null ? 0 : screen->refresh_rate), now = watch.Elapsed.TotalSeconds;
        nextFrameTime = Math.Max(nextFrameTime + 1.0 / rate, now - 1.0 / rate);
        if (nextFrameTime - now > .002) SDL_DelayNS((ulong)((nextFrameTime - now - .001) * 1e9));
        while (watch.Elapsed.TotalSeconds < nextFrameTime) Thread.SpinWait(50);
    }

    /// <summary>
    /// Raises the frame rate until it fits the screen's: at 75 Hz, 60 frames a second would jerk, because some are shown longer than others. The
    /// result is slightly too high, so that the driver, which waits for the screen, sets the pace.
    /// </summary>
    internal static double FitScreen(int rate, double screenRate)
    {
        // Screens with 120 Hz may have 119.88.
        const double margin = 1.01, tolerance = .1;
        int refreshesPerFrame = Math.Max(1, (int)(screenRate / rate + tolerance));
        return Math.Max(rate, screenRate / refreshesPerFrame * margin);
    }

    void OnWindowResized()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        // Some systems report a size of 0 for a minimized window.
        if (width <= 0 || height <= 0) return;
        ScreenSpace.Resize(width, height);
        context.Resize(width, height);
    }

    /// <summary>True to skip drawing while nobody needs the image.</summary>
    public bool SkipsDrawing { get; set; }
    bool IsMinimized => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0;

    void Draw()
    {
        drawingSince = watch.Elapsed.TotalSeconds;
        // A minimized window draws one frame in a second, which also frees the memory of what has disappeared.
        if (SkipsDrawing || IsMinimized && Clocks.Frame % HiddenRate != 0) return;
        context.World.Draw();
        var canvas = context.BeginInterface();
        WorldLabel.DrawAll(canvas);
        InterfacePainter.Draw(canvas);
        DebugText.Draw(canvas);
        context.EndInterface();
    }

    /// <summary>The image of this frame, or a part of it in pixels from the lower left.</summary>
    public SKImage Capture(Extent? part = null) => context.Capture(part);
    internal SKImage CopyScaled(Extent part, SKSizeI size) => context.CopyScaled(part, size);

    public void SavePicture(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var image = Capture();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        using var file = File.Create(path);
        data.SaveTo(file);
    }

    public void Dispose()
    {
        FrameLoop.RemoveService(Phase.Draw, Draw);
        Mixer.Reset();
        SoundDevice.Close();
        context.Dispose();
        SDL_DestroyWindow(window);
        if (Current == this) Current = null;
    }
}
