using SkiaSharp;

namespace Groundwork;

/// <summary>Runs the game without a window. Frames and images are created on request.</summary>
public sealed class HeadlessHost
{
    public HeadlessHost(int width = (int)ScreenSpace.DesignWidth, int height = (int)ScreenSpace.DesignHeight)
    {
        Clocks.Source = Clock;
        ScreenSpace.Resize(width, height);
    }

    public ManualClock Clock { get; } = new();
    /// <summary>Called after every frame with its length, to run code that otherwise has a thread of its own.</summary>
    public Action<double>? AfterFrame { get; set; }

    /// <summary>Runs some frames of the given length.</summary>
    public void Run(int frames = 1, double length = 1 / 60.0)
    {
        for (; frames > 0; frames--)
        {
            Clock.Move(length);
            FrameLoop.Run(length);
            AfterFrame?.Invoke(length);
        }
    }

    /// <summary>Runs frames in real time, for the given number of seconds or until cancelled.</summary>
    public void RunLive(double seconds, CancellationToken cancel = default)
    {
        Clock.Start = DateTime.Now.AddSeconds(-Clock.Real);
        var watch = System.Diagnostics.Stopwatch.StartNew();
        for (double last = 0; last < seconds && !FrameLoop.Ending && !cancel.WaitHandle.WaitOne(1000 / 60);)
        {
            double now = watch.Elapsed.TotalSeconds;
            Run(1, now - last);
            last = now;
        }
        FrameLoop.NotifyQuit();
    }

    /// <summary>Draws the interface as it is now, on a background of one colour.</summary>
    public ScreenProbe DrawInterface(Tint? background = null)
    {
        var bitmap = new SKBitmap(new SKImageInfo(ScreenSpace.Width, ScreenSpace.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        var colour = background ?? Tint.Black;
        canvas.Clear(new SKColorF(colour.R, colour.G, colour.B, colour.A));
        InterfacePainter.Prepare();
        InterfacePainter.Draw(canvas);
        return new(bitmap);
    }

    /// <summary>A part of the interface as last prepared, in pixels from the lower left. It is drawn when the image is first used.</summary>
    internal static SKImage CaptureInterface(Extent part)
    {
        using var recorder = new SKPictureRecorder();
        InterfacePainter.Draw(recorder.BeginRecording(PixelSpace.Screen));
        using var calls = recorder.EndRecording();
        return SKImage.FromPicture(calls, new((int)part.Width, (int)part.Height), SKMatrix.CreateTranslation(-part.X, part.Top - ScreenSpace.Height));
    }
}
