using System.Runtime.InteropServices;
using SkiaSharp;

namespace Groundwork;

/// <summary>Draws the interface to a canvas, either of the window or of a bitmap.</summary>
public static class InterfacePainter
{
    /// <summary>Images with a lower opacity don't count as covering what is behind them.</summary>
    const float MinCoveringAlpha = .35f;
    static readonly List<Drawable> order = [];
    static readonly List<DrawnWidget> drawnWidgets = [];

    internal struct DrawnWidget { internal Drawable Widget; internal float Alpha; internal int ClipIndex; }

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
        for (int round = 0, layoutVersion = -1; layoutVersion != DrawnMesh.LayoutVersion && round < 3; round++)
        {
            layoutVersion = DrawnMesh.LayoutVersion;
            for (int i = 0; i < order.Count; i++) order[i].MeshCache.Refresh();
            // Shapes that only clip aren't in the drawing order.
            for (int i = 0; i < WidgetOrder.ClipAreas.Length; i++) WidgetOrder.ClipAreas[i].Shape?.MeshCache.Refresh();
        }
    }

    /// <summary>Collects the visible widgets, the topmost last, without updating their meshes.</summary>
    internal static List<Drawable> CollectWidgets()
    {
        WidgetOrder.Gather(drawnWidgets);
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
            var part = PixelSpace.Intersect(widget.Widget.MeshCache.Bounds, widget.ClipIndex < 0 ? PixelSpace.Screen
                : WidgetOrder.ClipAreas[widget.ClipIndex].Bounds);
            if (widget.Alpha > 0 && widget.Widget.Colour.A > 0 && part.Right > 0) yield return (widget.Widget, part);
        }
    }

    /// <summary>Finds the areas that are covered by images on canvases of this order and above.</summary>
    public static void FindCoveredAreas(int fromOrder, List<Extent> into)
    {
        float factor = ScreenSpace.ScaleFactor;
        for (int i = WidgetOrder.CountBelow(fromOrder); i < drawnWidgets.Count; i++)
        {
            var widget = drawnWidgets[i];
            if (widget.Widget is not Picture { IsDestroyed: false, Shown: not null } picture || widget.Alpha * picture.Colour.A < MinCoveringAlpha)
                continue;
            var part = PixelSpace.Intersect(picture.MeshCache.Bounds,
                widget.ClipIndex < 0 ? PixelSpace.Screen : WidgetOrder.ClipAreas[widget.ClipIndex].Bounds);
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
            if (!bounds.IntersectsWith(widget.ClipIndex < 0 ? screen : WidgetOrder.ClipAreas[widget.ClipIndex].Bounds)) continue;
            ClipStack.Apply(canvas, widget.ClipIndex);
            Draw(canvas, widget);
        }
        ClipStack.Apply(canvas, -1);
        canvas.RestoreToCount(before);
    }

    static void Draw(SKCanvas canvas, in DrawnWidget widget)
    {
        var drawn = widget.Widget.MeshCache;
        if (drawn.FindProperties() is not { } properties) return;
        if (properties.IsPlain) { drawn.Draw(canvas, widget.Alpha, properties); return; }
        var bounds = drawn.Bounds;
        bool hasFadedEdges = properties.FadedArea is not null && !PixelSpace.ToPixels(properties.UnfadedArea).Contains(bounds);
        canvas.Save();
        canvas.SetMatrix(SKMatrix.Identity);
        if (properties.ClipArea is { } clipArea) canvas.ClipRect(PixelSpace.ToPixels(clipArea));
        if (hasFadedEdges)
        {
            canvas.ClipRect(PixelSpace.ToPixels(properties.FadedArea!.Value));
            canvas.SaveLayer(bounds, null);
        }
        drawn.Draw(canvas, widget.Alpha, properties);
        if (hasFadedEdges)
        {
            canvas.SetMatrix(PixelSpace.ToPixels(Matrix4x4.Identity));
            canvas.DrawPaint(properties.Fade);
            canvas.Restore();
        }
        canvas.Restore();
    }
}
