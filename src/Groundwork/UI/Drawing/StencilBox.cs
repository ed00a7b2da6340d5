namespace Groundwork;

/// <summary>Clips all descendants to the shape of the widget on the same object.</summary>
public class StencilBox : Component, IHitFilter
{
    public bool ShowsShape = true;
    public bool AllowsHit(Vector2 screen, Camera? by) =>
        At.Rect is not { } box || (box.ContainsPoint(screen, by) && (Owner.Get<Drawable>() is not { } shape || shape.Hit(screen, by)));
}
