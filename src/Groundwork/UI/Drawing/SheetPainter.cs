using SkiaSharp;

namespace Groundwork;

/// <summary>Draws the interface, sheet by sheet, onto any canvas: that of a window or that of a plain bitmap.</summary>
public static class SheetPainter
{
    static readonly List<Drawable> order = [];

    /// <summary>Everything visible as it was drawn last, the uppermost last.</summary>
    public static IReadOnlyList<Drawable> DrawOrder => order;

    /// <summary>Finds what is visible and builds the meshes that changed; once a frame after the layout, and by who wants to see changes at once.</summary>
    public static void Prepare() { }

    /// <summary>Draws what was prepared; the canvas has one pixel a screen pixel and its origin at the top left.</summary>
    public static void Draw(SKCanvas canvas) { }
}
