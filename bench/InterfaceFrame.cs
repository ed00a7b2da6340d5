using SkiaSharp;

namespace Bench;

/// <summary>A frame of 600 visible drawables in which nothing changed, against the same Skia calls from a plain array.</summary>
public class InterfaceFrame
{
    public enum Onto { Bitmap, Recorder }

    (SKMatrix Matrix, SKVertices Vertices, SKPaint Paint)[] calls = [];
    SKBitmap bitmap = new(new SKImageInfo(1334, 750));
    SKCanvas canvas = null!;
    SKPictureRecorder recorder = new();

    /// <summary>A bitmap is filled by the processor; a recorder only takes note of the calls, as a graphics card's canvas does.</summary>
    [ParamsAllValues] public Onto Target { get; set; }

    [GlobalSetup]
    public void Build()
    {
        var host = new HeadlessHost();
        var sheet = new TreeObject("Canvas").Add<Sheet>();
        for (int i = 0; i < 150; i++)
        {
            var cell = new TreeObject("Cell", sheet.At);
            cell.Add<Box>().SizeDelta = new(70, 46);
            cell.Get<Box>()!.Anchored = new(-620 + i % 15 * 88, 330 - i / 15 * 72);
            Picture(cell, "cell-lit@blue", new(70, 46), PictureKind.Sliced);
            Picture(cell, "tick", new(30, 30), PictureKind.Simple);
            Text(cell, "Jade ring");
            Text(cell, $"{i}");
        }
        host.Run(3);
        calls = [.. SheetPainter.DrawOrder.SelectMany(one => one.Drawn.Calls())];
        canvas = new(bitmap);
    }

    static void Picture(TreeObject on, string sprite, Vector2 size, PictureKind kind)
    {
        var picture = new TreeObject(sprite, on.At).Add<Picture>();
        (picture.Box.SizeDelta, picture.Sprite, picture.Kind) = (size, Sprites.Find(sprite), kind);
    }

    static void Text(TreeObject on, string text)
    {
        var label = new TreeObject(text, on.At).Add<Label>();
        (label.Box.SizeDelta, label.Text, label.Size) = (new(70, 40), text, 14);
    }

    SKCanvas Begin() => Target == Onto.Bitmap ? canvas : recorder.BeginRecording(new(0, 0, 1334, 750));
    void End() { if (Target == Onto.Recorder) recorder.EndRecording().Dispose(); }

    [Benchmark(Baseline = true)]
    public void ByHand()
    {
        Hand(Begin());
        End();
    }

    internal void Hand(SKCanvas onto)
    {
        foreach (ref var call in calls.AsSpan())
        {
            onto.SetMatrix(in call.Matrix);
            onto.DrawVertices(call.Vertices, SKBlendMode.Modulate, call.Paint);
        }
    }

    [Benchmark]
    public void Interface()
    {
        var onto = Begin();
        SheetPainter.Prepare();
        SheetPainter.Draw(onto);
        End();
    }
}
