using SDL;
using SkiaSharp;

namespace Bench;

/// <summary>Compares a frame of 600 visible drawables in which nothing changed with the same Skia calls from a plain array.</summary>
public class InterfaceFrame
{
    public enum TargetKind { Bitmap, Window }

    (SKMatrix Matrix, SKVertices Vertices, SKPaint Paint)[] calls = [];
    readonly SKBitmap bitmap = new(new SKImageInfo(1334, 750));
    SKCanvas canvas = null!;
    SharedContext? context;

    /// <summary>Bitmap: drawn by the processor. Window: drawn by OpenGL, in software where there is no display.</summary>
    [ParamsAllValues] public TargetKind Target { get; set; }

    [GlobalSetup]
    public void Build()
    {
        var host = new HeadlessHost();
        var sheet = new TreeObject("Canvas").Add<Canvas>();
        for (int i = 0; i < 150; i++)
        {
            var cell = new TreeObject("Cell", sheet.At);
            cell.Add<UIRect>().SizeDelta = new(70, 46);
            cell.Get<UIRect>()!.Anchored = new(-620 + i % 15 * 88, 330 - i / 15 * 72);
            AddPicture(cell, "cell-lit@blue", new(70, 46), PictureKind.Sliced);
            AddPicture(cell, "tick", new(30, 30), PictureKind.Simple);
            Text(cell, "Jade ring");
            Text(cell, $"{i}");
        }
        host.Run(3);
        calls = [.. InterfacePainter.DrawOrder.SelectMany(one => one.MeshCache.GetDrawCalls())];
        if (Target == TargetKind.Bitmap) canvas = new(bitmap); else OpenWindow();
    }

    unsafe void OpenWindow()
    {
        if (Environment.GetEnvironmentVariable("DISPLAY") is null) SDL3.SDL_SetHint("SDL_VIDEO_DRIVER", "offscreen");
        SDL3.SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        context = new(SharedContext.MakeWindow("Bench", 1334, 750));
        context.Resize(1334, 750);
    }

    [GlobalCleanup]
    public void Clear()
    {
        FrameLoop.Reset();
        context?.Dispose();
    }

    static void AddPicture(TreeObject on, string sprite, Vector2 size, PictureKind kind)
    {
        var picture = new TreeObject(sprite, on.At).Add<Picture>();
        (picture.Rect.SizeDelta, picture.Sprite, picture.Kind) = (size, Sprites.Find(sprite), kind);
    }

    static void Text(TreeObject on, string text)
    {
        var label = new TreeObject(text, on.At).Add<Label>();
        (label.Rect.SizeDelta, label.Text, label.Size) = (new(70, 40), text, 14);
    }

    SKCanvas Begin() => context?.BeginInterface() ?? canvas;
    void End() => context?.EndInterface();

    [Benchmark(Baseline = true)]
    public void PlainSkiaCalls()
    {
        var onto = Begin();
        foreach (ref var call in calls.AsSpan())
        {
            onto.SetMatrix(in call.Matrix);
            onto.DrawVertices(call.Vertices, SKBlendMode.Modulate, call.Paint);
        }
        End();
    }

    [Benchmark]
    public void Interface()
    {
        var onto = Begin();
        InterfacePainter.Prepare();
        InterfacePainter.Draw(onto);
        End();
    }
}
