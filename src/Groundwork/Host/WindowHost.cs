using System.Diagnostics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Groundwork;

/// <summary>The program in a window: one frame after another at the pace the game asks for, the world and the interface in one picture.</summary>
public sealed unsafe partial class WindowHost : IDisposable
{
    readonly SDL_Window* window;
    readonly SharedContext context;
    readonly Stopwatch watch = Stopwatch.StartNew();
    double last, due;

    /// <summary>The window of this program, if it has one.</summary>
    public static WindowHost? Current { get; private set; }

    public WindowHost(string title = "Vexal", int width = (int)ScreenSpace.DesignWidth, int height = (int)ScreenSpace.DesignHeight)
    {
        SystemMemory.ReleaseImageMemory();
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new InvalidOperationException("No window: " + SDL_GetError());
        window = SharedContext.MakeWindow(title, width, height);
        context = new SharedContext(window);
        Current = this;
        FitPicture();
        FrameLoop.Join(Phase.Draw, Draw);
        JoinDevice();
        SoundDevice.Open();
    }

    /// <summary>The machine that draws, as its driver calls itself.</summary>
    public string Renderer => context.Renderer;
    /// <summary>Drawing calls for the solids of the world in the last frame.</summary>
    public int WorldCalls => context.World.Calls;

    public bool FullScreen
    {
        get => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set { SDL_SetWindowFullscreen(window, value); SDL_SyncWindow(window); }
    }

    /// <summary>The screen's nearest mode, whenever the game fills it.</summary>
    void SetResolution(int width, int height)
    {
        SDL_DisplayMode mode;
        if (SDL_GetClosestFullscreenDisplayMode(SDL_GetDisplayForWindow(window), width, height, 0, true, &mode)) SDL_SetWindowFullscreenMode(window, &mode);
    }

    public (int Width, int Height) Size { set { SDL_SetWindowSize(window, value.Width, value.Height); SDL_SyncWindow(window); FitPicture(); } }

    /// <summary>Until the player closes the window or the game ends itself.</summary>
    public void Run()
    {
        while (Frame()) { }
    }

    /// <summary>One frame; false when it was the last.</summary>
    /// <param name="length">Seconds that pass, for those who hold the clock themselves; else it is measured.</param>
    public bool Frame(double? length = null)
    {
        if (length is null) Wait();
        double now = watch.Elapsed.TotalSeconds, passed = length ?? (last == 0 ? 1.0 / 60 : now - last);
        if ((int)(now / 60) != (int)(last / 60)) LookAtBattery();
        last = now;
        TakeEvents();
        FrameLoop.Run(passed);
        SDL_GL_SwapWindow(window);
        if (FrameLoop.Ending) FrameLoop.TellQuit();
        return !FrameLoop.Ending;
    }

    /// <summary>Sleeps until the next frame is due; the last stretch is waited awake, because sleep is not exact.</summary>
    void Wait()
    {
        int rate = FrameLoop.TargetRate;
        if (rate is <= 0 or >= 1000) { due = 0; return; }
        double now = watch.Elapsed.TotalSeconds;
        due = Math.Max(due + 1.0 / rate, now - 1.0 / rate);
        if (due - now > .002) SDL_DelayNS((ulong)((due - now - .001) * 1e9));
        while (watch.Elapsed.TotalSeconds < due) Thread.SpinWait(50);
    }

    void FitPicture()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        // Some systems call a window without any room a small one.
        if (width <= 0 || height <= 0) return;
        ScreenSpace.Resize(width, height);
        context.Fit(width, height);
    }

    /// <summary>Nobody looks for a while: frames go by without a picture.</summary>
    public bool Rests { get; set; }

    void Draw()
    {
        if (Rests) return;
        context.World.Draw();
        var canvas = context.BeginInterface();
        WorldLabel.DrawAll(canvas);
        SheetPainter.Draw(canvas);
        DebugText.Draw(canvas);
        context.EndInterface();
    }

    /// <summary>The finished picture of this frame, or a part of it in pixels from the lower left.</summary>
    public SKImage Capture(Extent? part = null) => context.Capture(part);
    internal SKImage Glance(Extent part, SKSizeI size) => context.Glance(part, size);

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
        FrameLoop.Leave(Phase.Draw, Draw);
        Mixer.Reset();
        SoundDevice.Close();
        context.Dispose();
        SDL_DestroyWindow(window);
        if (Current == this) Current = null;
    }
}
