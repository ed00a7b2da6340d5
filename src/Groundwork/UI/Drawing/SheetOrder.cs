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
static class SheetOrder
{
    /// <summary>
    /// Widgets that are drawn together: those of a canvas, or effects with their own order, which are drawn after the canvas with the same order.
    /// </summary>
    sealed class Layer { internal int Order; internal bool Pieces; internal readonly List<SheetPainter.DrawnWidget> Seen = []; }

    static readonly List<Layer> layers = [];
    static readonly List<ClipArea> clipAreas = [];
    static readonly List<Canvas> rootSheets = [];
    static readonly Comparison<Canvas> asInTree = static (a, b) => Compare(a.At, b.At);
    static readonly int hiddenLayer = RenderLayers.Number("DevisableUI");
    static int mask;
    static int used;

    internal static ReadOnlySpan<ClipArea> ClipAreas => CollectionsMarshal.AsSpan(clipAreas);

    internal static void Gather(List<SheetPainter.DrawnWidget> into)
    {
        foreach (var layer in layers) layer.Seen.Clear();
        used = 0;
        clipAreas.Clear();
        into.Clear();
        rootSheets.Clear();
        mask = Camera.InterfaceMask & ~RenderLayers.Mask(hiddenLayer);
        for (int i = 0; i < Canvas.Shown.Count; i++) if (Canvas.Shown[i] is { IsTop: true } sheet) rootSheets.Add(sheet);
        if (rootSheets.Count > 1) rootSheets.Sort(asInTree);
        foreach (var sheet in rootSheets)
        {
            sheet.FillScreen();
            Collect(sheet.At, null, 1, -1);
        }
        for (int i = 1; i < used; i++)
            for (int k = i; k > 0 && IsAbove(layers[k - 1], layers[k]); k--) (layers[k - 1], layers[k]) = (layers[k], layers[k - 1]);
        for (int i = 0; i < used; i++) into.AddRange(layers[i].Seen);
    }

    /// <summary>Number of collected widgets on canvases with a lower order.</summary>
    internal static int CountBelow(int order)
    {
        int count = 0;
        for (int i = 0; i < used; i++) if (layers[i].Order < order) count += layers[i].Seen.Count;
        return count;
    }

    static bool IsAbove(Layer layer, Layer other) => layer.Order > other.Order || (layer.Order == other.Order && layer.Pieces && !other.Pieces);

    static Layer Begin(int order, bool pieces)
    {
        if (used == layers.Count) layers.Add(new());
        var layer = layers[used++];
        (layer.Order, layer.Pieces) = (order, pieces);
        return layer;
    }

    static void Collect(Transform at, Layer? on, float alpha, int cut)
    {
        int inside = cut, first = -1;
        StencilBox? stencil = null;
        var parts = CollectionsMarshal.AsSpan(at.Owner.Parts);
        for (int i = 0; i < parts.Length; i++)
        {
            var part = parts[i];
            if (ReferenceEquals(part, at.Box) || part.IsDestroyed) continue;
            if (part is Drawable) { if (first < 0) first = i; }
            else if (part is Canvas sheet)
            {
                if (!sheet.Enabled || (mask & RenderLayers.Mask(at.Owner.Layer)) == 0) return;
                if (on is null || sheet.OwnOrder) on = Begin(sheet.Order, false);
            }
            else if (!part.Enabled) continue;
            else if (part is GroupFade group) alpha *= group.Alpha;
            else if (part is ClipBox) inside = Push(at, null, inside);
            else if (part is StencilBox shaped) stencil = shaped;
        }
        if (on is null) return;
        for (int i = first; i >= 0 && i < parts.Length; i++)
        {
            if (parts[i] is not Drawable { IsDestroyed: false, Enabled: true } drawable) continue;
            if (stencil is not null) inside = Push(at, drawable, inside);
            if (stencil is not { ShowsShape: false })
                (drawable.PieceOrder is { } order ? Begin(order, true) : on).Seen.Add(new() { Widget = drawable, Alpha = alpha, Cut = cut });
        }
        foreach (var child in at.Children) if (child.Owner.Active) Collect(child, on, alpha, inside);
    }

    static int Push(Transform at, Drawable? shape, int above)
    {
        if (at.Box is not { } box) return above;
        var bounds = PixelSpace.ToPixels(at.World).MapRect(PixelSpace.Corners(box.Inner));
        clipAreas.Add(new() { Parent = above, At = at, Shape = shape,
            Bounds = PixelSpace.Intersect(bounds, above < 0 ? PixelSpace.Screen : clipAreas[above].Bounds) });
        return clipAreas.Count - 1;
    }

    /// <summary>Compares which of two objects comes first in the tree.</summary>
    static int Compare(Transform placement, Transform other)
    {
        if (ReferenceEquals(placement, other)) return 0;
        int deep = Depth(placement), deepOther = Depth(other);
        for (; deep > deepOther; deep--) placement = placement.Parent!;
        for (; deepOther > deep; deepOther--) other = other.Parent!;
        while (!ReferenceEquals(placement.Parent, other.Parent)) (placement, other) = (placement.Parent!, other.Parent!);
        return placement.Parent is null ? TreeRoots.IndexOf(placement.Owner) - TreeRoots.IndexOf(other.Owner) : placement.Order - other.Order;
    }

    static int Depth(Transform at)
    {
        int depth = 0;
        for (var above = at.Parent; above is not null; above = above.Parent) depth++;
        return depth;
    }
}
