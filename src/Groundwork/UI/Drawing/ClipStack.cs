using SkiaSharp;

namespace Groundwork;

/// <summary>The clipping areas that are currently applied to the canvas. Neighbouring widgets usually share them, so changes are rare.</summary>
static class ClipStack
{
    static readonly List<(int Cut, int Saved)> open = [];

    /// <summary>Removes the areas that don't apply to the next widget and adds those that do. -1 stands for no clipping.</summary>
    internal static void Apply(SKCanvas canvas, int clipIndex)
    {
        if (clipIndex == (open.Count == 0 ? -1 : open[^1].Cut)) return;
        while (open.Count > 0 && !IsInside(clipIndex, open[^1].Cut)) Pop(canvas);
        Push(canvas, clipIndex);
    }

    static bool IsInside(int clipIndex, int outerIndex)
    {
        while (clipIndex > outerIndex) clipIndex = WidgetOrder.ClipAreas[clipIndex].Parent;
        return clipIndex == outerIndex;
    }

    static void Push(SKCanvas canvas, int clipIndex)
    {
        if (clipIndex < 0 || (open.Count > 0 && open[^1].Cut == clipIndex)) return;
        var area = WidgetOrder.ClipAreas[clipIndex];
        Push(canvas, area.Parent);
        open.Add((clipIndex, canvas.Save()));
        var matrix = PixelSpace.ToPixels(area.At.World);
        if (area.Shape is null && matrix is not { SkewX: 0, SkewY: 0 })
        {
            canvas.SetMatrix(in matrix);
            canvas.ClipRect(PixelSpace.Corners(area.At.Rect!.Inner));
            return;
        }
        canvas.SetMatrix(SKMatrix.Identity);
        canvas.ClipRect(SKRect.Create(MathF.Round(area.Bounds.Left), MathF.Round(area.Bounds.Top),
            MathF.Round(area.Bounds.Right) - MathF.Round(area.Bounds.Left), MathF.Round(area.Bounds.Bottom) - MathF.Round(area.Bounds.Top)));
        if (area.Shape is not null) canvas.SaveLayer();
    }

    static void Pop(SKCanvas canvas)
    {
        var (clipIndex, saved) = open[^1];
        open.RemoveAt(open.Count - 1);
        if (WidgetOrder.ClipAreas[clipIndex].Shape is { IsDestroyed: false } shape) ApplyMask(canvas, shape);
        canvas.RestoreToCount(saved);
    }

    /// <summary>Keeps only the part of the layer that is covered by the shape. A transparent shape clips like an opaque one.</summary>
    static void ApplyMask(SKCanvas canvas, Drawable shape)
    {
        float strength = shape.Colour.A is > 0 and < 1 ? 1 / shape.Colour.A : 1;
        using var filter = strength == 1 ? null
            : SKColorFilter.CreateColorMatrix([1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, strength, 0]);
        using var paint = new SKPaint { BlendMode = SKBlendMode.DstIn, ColorFilter = filter };
        canvas.SaveLayer(paint);
        shape.MeshCache.Draw(canvas, 1, shape.MeshCache.Properties);
        canvas.Restore();
    }
}
