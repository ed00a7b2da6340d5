using System.Runtime.InteropServices;
using SkiaSharp;

namespace Groundwork;

/// <summary>A clipping area: a rectangle or shape for all descendants of an object. It can be inside another one.</summary>
struct ClipArea
{
    internal int Parent;
    internal Transform At;
    /// <summary>The widget whose shape clips; null for the rectangle.</summary>
    internal Drawable? Shape;
    /// <summary>The visible part of the screen in pixels from the upper left.</summary>
    internal SKRect Bounds;
}

/// <summary>Collects all visible widgets in drawing order: by the order of their canvas, and within it as in the tree.</summary>
static class WidgetOrder
{
    /// <summary>
    /// Widgets that are drawn together: those of a canvas, or effects with their own order, which are drawn after the canvas with the same order.
    /// </summary>
    sealed class Layer
    {
        internal int Order;
        internal bool IsEffect;
        internal readonly List<InterfacePainter.DrawnWidget> Widgets = [];
        /// <summary>Effects of the current window with the order of this canvas. They are drawn above their window, but below the next one.</summary>
        internal readonly List<InterfacePainter.DrawnWidget> Effects = [];

        internal void EndWindow()
        {
            Widgets.AddRange(Effects);
            Effects.Clear();
        }
    }

    static readonly List<Layer> layers = [];
    static readonly List<ClipArea> clipAreas = [];
    static readonly List<Canvas> rootCanvases = [];
    static readonly Comparison<Canvas> asInTree = static (a, b) => Compare(a.At, b.At);
    static readonly int hiddenLayer = RenderLayers.GetIndex("DevisableUI");
    static int mask;
    static int layerCount;

    internal static ReadOnlySpan<ClipArea> ClipAreas => CollectionsMarshal.AsSpan(clipAreas);

    internal static void Gather(List<InterfacePainter.DrawnWidget> into)
    {
        foreach (var layer in layers) layer.Widgets.Clear();
        layerCount = 0;
        clipAreas.Clear();
        into.Clear();
        rootCanvases.Clear();
        mask = Camera.InterfaceMask & ~RenderLayers.Mask(hiddenLayer);
        for (int i = 0; i < Canvas.All.Count; i++) if (Canvas.All[i] is { IsOutermost: true } canvas) rootCanvases.Add(canvas);
        if (rootCanvases.Count > 1) rootCanvases.Sort(asInTree);
        foreach (var canvas in rootCanvases)
        {
            canvas.FillScreen();
            Collect(canvas.At, null, 1, -1);
        }
        for (int i = 1; i < layerCount; i++)
            for (int k = i; k > 0 && IsAbove(layers[k - 1], layers[k]); k--) (layers[k - 1], layers[k]) = (layers[k], layers[k - 1]);
        for (int i = 0; i < layerCount; i++)
        {
            layers[i].EndWindow();
            into.AddRange(layers[i].Widgets);
        }
    }

    /// <summary>Number of collected widgets on canvases with a lower order.</summary>
    internal static int CountBelow(int order)
    {
        int count = 0;
        for (int i = 0; i < layerCount; i++) if (layers[i].Order < order) count += layers[i].Widgets.Count;
        return count;
    }

    static bool IsAbove(Layer layer, Layer other) => layer.Order > other.Order || (layer.Order == other.Order && layer.IsEffect && !other.IsEffect);

    static Layer AddLayer(int order, bool isEffect)
    {
        if (layerCount == layers.Count) layers.Add(new());
        var layer = layers[layerCount++];
        (layer.Order, layer.IsEffect) = (order, isEffect);
        return layer;
    }

    static void Collect(Transform at, Layer? layer, float alpha, int clipIndex)
    {
        int innerClipIndex = clipIndex, first = -1;
        StencilBox? stencil = null;
        var outerLayer = layer;
        var components = CollectionsMarshal.AsSpan(at.Owner.ComponentList);
        for (int i = 0; i < components.Length; i++)
        {
            var component = components[i];
            if (ReferenceEquals(component, at.Rect) || component.IsDestroyed) continue;
            if (component is Drawable) { if (first < 0) first = i; }
            else if (component is Canvas canvas)
            {
                if (!canvas.Enabled || (mask & RenderLayers.Mask(at.Owner.Layer)) == 0) return;
                if (layer is null || canvas.OwnOrder) layer = AddLayer(canvas.Order, false);
            }
            else if (!component.Enabled) continue;
            else if (component is GroupFade group) alpha *= group.Alpha;
            else if (component is ClipBox) innerClipIndex = AddClipArea(at, null, innerClipIndex);
            else if (component is StencilBox shapeClip) stencil = shapeClip;
        }
        if (layer is null) return;
        for (int i = first; i >= 0 && i < components.Length; i++)
        {
            if (components[i] is not Drawable { IsDestroyed: false, Enabled: true } drawable) continue;
            if (stencil is not null) innerClipIndex = AddClipArea(at, drawable, innerClipIndex);
            if (stencil is { ShowsShape: false }) continue;
            var widgets = drawable.PieceOrder is not { } order ? layer.Widgets : order == layer.Order ? layer.Effects : AddLayer(order, true).Widgets;
            widgets.Add(new() { Widget = drawable, Alpha = alpha, ClipIndex = clipIndex });
        }
        foreach (var child in at.Children)
        {
            if (!child.Owner.Active) continue;
            // The children of a canvas are windows.
            if (layer != outerLayer) layer.EndWindow();
            Collect(child, layer, alpha, innerClipIndex);
        }
    }

    static int AddClipArea(Transform at, Drawable? shape, int outerClipIndex)
    {
        if (at.Rect is not { } box) return outerClipIndex;
        var bounds = PixelSpace.ToPixels(at.World).MapRect(PixelSpace.Corners(box.Inner));
        clipAreas.Add(new() { Parent = outerClipIndex, At = at, Shape = shape,
            Bounds = PixelSpace.Intersect(bounds, outerClipIndex < 0 ? PixelSpace.Screen : clipAreas[outerClipIndex].Bounds) });
        return clipAreas.Count - 1;
    }

    /// <summary>Compares which of two objects comes first in the tree.</summary>
    static int Compare(Transform first, Transform second)
    {
        if (ReferenceEquals(first, second)) return 0;
        int depth = GetDepth(first), otherDepth = GetDepth(second);
        for (; depth > otherDepth; depth--) first = first.Parent!;
        for (; otherDepth > depth; otherDepth--) second = second.Parent!;
        while (!ReferenceEquals(first.Parent, second.Parent)) (first, second) = (first.Parent!, second.Parent!);
        return first.Parent is null ? TreeRoots.IndexOf(first.Owner) - TreeRoots.IndexOf(second.Owner) : first.Order - second.Order;
    }

    static int GetDepth(Transform at)
    {
        int depth = 0;
        for (var above = at.Parent; above is not null; above = above.Parent) depth++;
        return depth;
    }
}
