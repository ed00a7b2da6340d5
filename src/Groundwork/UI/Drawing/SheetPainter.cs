using System.Runtime.InteropServices;
using SkiaSharp;

namespace Groundwork;

/// <summary>Draws the interface to a canvas, either of the window or of a bitmap.</summary>
public static class SheetPainter
{
    /// <summary>Images with a lower opacity don't count as covering what is behind them.</summary>
    const float MinCoveringAlpha = .35f;
    static readonly List<Drawable> order = [];
    static readonly List<DrawnWidget> drawnWidgets = [];

    internal struct DrawnWidget { internal Drawable Widget; internal float Alpha; internal int Cut; }

    /// <summary>
    /// All widgets as last drawn, the topmost last. Includes widgets in fully transparent groups, because they can still be clicked.
    /// </summary>
    public static IReadOnlyList<Drawable> DrawOrder => order;

    /// <summary>
    /// Collects the visible widgets and rebuilds changed meshes. Called once per frame after the layout, and by code that needs the result
    /// earlier.
    /// </summary>
    public static void Prepare()
    {
        CollectWidgets();
        // If a full glyph texture was cleared meanwhile, texts that were already prepared have to be prepared again.
        for (int round = 0, era = -1; era != DrawnMesh.LayoutVersion && round < 3; round++)
        {
            era = DrawnMesh.LayoutVersion;
            for (int i = 0; i < order.Count; i++) order[i].MeshCache.Refresh();
            // Shapes that only clip aren't in the drawing order.
            for (int i = 0; i < SheetOrder.ClipAreas.Length; i++) SheetOrder.ClipAreas[i].Shape?.MeshCache.Refresh();
        }
    }

    /// <summary>Collects the visible widgets, the topmost last, without updating their meshes.</summary>
    internal static List<Drawable> CollectWidgets()
    {
        SheetOrder.Gather(drawnWidgets);
        order.Clear();
        foreach (ref var widget in CollectionsMarshal.AsSpan(drawnWidgets)) order.Add(widget.Widget);
        return order;
    }

    /// <summary>The widgets that are really visible, with the visible part of each.</summary>
    internal static IEnumerable<(Drawable What, SKRect Part)> GetVisibleWidgets()
    {
        for (int i = 0; i < drawnWidgets.Count; i++)
        {
            var widget = drawnWidgets[i];
            var part = PixelSpace.Intersect(widget.Widget.MeshCache.Bounds, widget.Cut < 0 ? PixelSpace.Screen
                : SheetOrder.ClipAreas[widget.Cut].Bounds);
            if (widget.Alpha > 0 && widget.Widget.Colour.A > 0 && part.Right > 0) yield return (widget.Widget, part);
        }
    }

    /// <summary>Finds the areas that are covered by images on canvases of this order and above.</summary>
    public static void FindCoveredAreas(int fromOrder, List<Extent> into)
    {
        float factor = ScreenSpace.ScaleFactor;
        for (int i = SheetOrder.CountBelow(fromOrder); i < drawnWidgets.Count; i++)
        {
            var widget = drawnWidgets[i];
            if (widget.Widget is not Picture { IsDestroyed: false, Shown: not null } picture || widget.Alpha * picture.Colour.A < MinCoveringAlpha)
                continue;
            var part = PixelSpace.Intersect(picture.MeshCache.Bounds, widget.Cut < 0 ? PixelSpace.Screen : SheetOrder.ClipAreas[widget.Cut].Bounds);
            if (part.Right <= 0) continue;
            into.Add(new((part.Left - ScreenSpace.Width / 2f) / factor, (ScreenSpace.Height / 2f - part.Bottom) / factor, part.Width / factor,
                part.Height / factor));
        }
    }

    /// <summary>Draws the prepared widgets. One unit of the canvas is one pixel, and its origin is the upper left.</summary>
    public static void Draw(SKCanvas canvas)
    {
        int before = canvas.Save();
        var screen = PixelSpace.Screen;
        foreach (ref var widget in CollectionsMarshal.AsSpan(drawnWidgets))
        {
            if (widget.Alpha <= 0 || widget.Widget.IsDestroyed) continue;
            var bounds = widget.Widget.MeshCache.Bounds;
            if (!bounds.IntersectsWith(widget.Cut < 0 ? screen : SheetOrder.ClipAreas[widget.Cut].Bounds)) continue;
            ClipStack.Enter(canvas, widget.Cut);
            Draw(canvas, widget);
        }
        ClipStack.Enter(canvas, -1);
        canvas.RestoreToCount(before);
    }

    static void Draw(SKCanvas canvas, in DrawnWidget widget)
    {
        var drawn = widget.Widget.MeshCache;
        if (drawn.FindLook() is not { } look) return;
        if (look.IsPlain) { drawn.Draw(canvas, widget.Alpha, look); return; }
        var bounds = drawn.Bounds;
        bool fades = look.FadedBox is not null && !PixelSpace.ToPixels(look.Clear).Contains(bounds);
        canvas.Save();
        canvas.SetMatrix(SKMatrix.Identity);
        if (look.Cut is { } cut) canvas.ClipRect(PixelSpace.ToPixels(cut));
        if (fades)
        {
            canvas.ClipRect(PixelSpace.ToPixels(look.FadedBox!.Value));
            canvas.SaveLayer(bounds, null);
        }
        drawn.Draw(canvas, widget.Alpha, look);
        if (fades)
        {
            canvas.SetMatrix(PixelSpace.ToPixels(Matrix4x4.Identity));
            canvas.DrawPaint(look.Fade);
            canvas.Restore();
        }
        canvas.Restore();
    }
}
