using System.Runtime.InteropServices;
using SkiaSharp;

namespace Groundwork;

/// <summary>Draws the interface, sheet by sheet, onto any canvas: that of a window or that of a plain bitmap.</summary>
public static class SheetPainter
{
    /// <summary>Alpha below which a picture hides nothing.</summary>
    const float Faint = .35f;
    static readonly List<Drawable> order = [];
    static readonly List<Seen> seen = [];

    internal struct Seen { internal Drawable What; internal float Alpha; internal int Cut; }

    /// <summary>Everything visible as it was drawn last, the uppermost last. What a group hides by its alpha is among it: it takes hits.</summary>
    public static IReadOnlyList<Drawable> DrawOrder => order;

    /// <summary>Finds what is visible and builds the meshes that changed; once a frame after the layout, and by who wants to see changes at once.</summary>
    public static void Prepare()
    {
        Find();
        // A glyph sheet that was full began anew: the texts that were done before must look for their glyphs again.
        for (int round = 0, era = -1; era != DrawnMesh.Era && round < 3; round++)
        {
            era = DrawnMesh.Era;
            for (int i = 0; i < order.Count; i++) order[i].Drawn.Refresh();
            // Some shapes only cut and are not in the order themselves.
            for (int i = 0; i < SheetOrder.Cuts.Length; i++) SheetOrder.Cuts[i].Shape?.Drawn.Refresh();
        }
    }

    /// <summary>What can be seen at this moment, the uppermost last; meshes stay as they are.</summary>
    internal static List<Drawable> Find()
    {
        SheetOrder.Gather(seen);
        order.Clear();
        foreach (ref var one in CollectionsMarshal.AsSpan(seen)) order.Add(one.What);
        return order;
    }

    /// <summary>What really shows, and which part of the screen holds it.</summary>
    internal static IEnumerable<(Drawable What, SKRect Part)> Visible()
    {
        for (int i = 0; i < seen.Count; i++)
        {
            var one = seen[i];
            var part = PixelSpace.Shared(one.What.Drawn.Bounds, one.Cut < 0 ? PixelSpace.Screen : SheetOrder.Cuts[one.Cut].Bounds);
            if (one.Alpha > 0 && one.What.Colour.A > 0 && part.Right > 0) yield return (one.What, part);
        }
    }

    /// <summary>Where pictures were drawn last on sheets of this order and above, in the plane of the interface: what lies below shines through them at best.</summary>
    public static void FindPictures(int fromOrder, List<Extent> into)
    {
        float factor = ScreenSpace.ScaleFactor;
        for (int i = SheetOrder.CountBelow(fromOrder); i < seen.Count; i++)
        {
            var one = seen[i];
            if (one.What is not Picture { Gone: false, Shown: not null } picture || one.Alpha * picture.Colour.A < Faint) continue;
            var part = PixelSpace.Shared(picture.Drawn.Bounds, one.Cut < 0 ? PixelSpace.Screen : SheetOrder.Cuts[one.Cut].Bounds);
            if (part.Right <= 0) continue;
            into.Add(new((part.Left - ScreenSpace.Width / 2f) / factor, (ScreenSpace.Height / 2f - part.Bottom) / factor, part.Width / factor, part.Height / factor));
        }
    }

    /// <summary>Draws what was prepared; the canvas has one pixel a screen pixel and its origin at the top left.</summary>
    public static void Draw(SKCanvas canvas)
    {
        int before = canvas.Save();
        var screen = PixelSpace.Screen;
        foreach (ref var one in CollectionsMarshal.AsSpan(seen))
        {
            if (one.Alpha <= 0 || one.What.Gone) continue;
            var bounds = one.What.Drawn.Bounds;
            if (!bounds.IntersectsWith(one.Cut < 0 ? screen : SheetOrder.Cuts[one.Cut].Bounds)) continue;
            CutStack.Enter(canvas, one.Cut);
            Draw(canvas, one);
        }
        CutStack.Enter(canvas, -1);
        canvas.RestoreToCount(before);
    }

    static void Draw(SKCanvas canvas, in Seen one)
    {
        var drawn = one.What.Drawn;
        if (drawn.FindLook() is not { } look) return;
        if (look.IsPlain) { drawn.Draw(canvas, one.Alpha, look); return; }
        var bounds = drawn.Bounds;
        bool fades = look.FadedBox is not null && !PixelSpace.Of(look.Clear).Contains(bounds);
        canvas.Save();
        canvas.SetMatrix(SKMatrix.Identity);
        if (look.Cut is { } cut) canvas.ClipRect(PixelSpace.Of(cut));
        if (fades)
        {
            canvas.ClipRect(PixelSpace.Of(look.FadedBox!.Value));
            canvas.SaveLayer(bounds, null);
        }
        drawn.Draw(canvas, one.Alpha, look);
        if (fades)
        {
            canvas.SetMatrix(PixelSpace.Of(Matrix4x4.Identity));
            canvas.DrawPaint(look.Fade);
            canvas.Restore();
        }
        canvas.Restore();
    }
}
