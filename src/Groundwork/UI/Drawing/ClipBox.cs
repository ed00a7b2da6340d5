namespace Groundwork;

/// <summary>Clips all descendants to its rectangle, including clicks.</summary>
public class ClipBox : Component, IHitFilter
{
    public bool AllowsHit(Vector2 screen, Camera? by) => At.Rect is not { } box || box.ContainsPoint(screen, by);
}
