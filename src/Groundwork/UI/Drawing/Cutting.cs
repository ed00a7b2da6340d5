namespace Groundwork;

/// <summary>Sets the opacity of all its descendants and can disable them. Nested groups are combined.</summary>
public class GroupFade : Component
{
    [Kept] float alpha = 1;
    [Kept] bool interactable = true, takesHits = true;
    public float Alpha { get => alpha; set => alpha = Math.Clamp(value, 0, 1); }
    public bool Interactable { get => interactable; set => interactable = value; }
    public bool TakesHits { get => takesHits; set => takesHits = value; }
}

/// <summary>Clips all descendants to its rectangle, including clicks.</summary>
public class ClipBox : Component, IHitFilter
{
    public bool AllowsHit(Vector2 screen, Viewer? by) => At.Box is not { } box || box.ContainsPoint(screen, by);
}

/// <summary>Clips all descendants to the shape of the widget on the same object.</summary>
public class StencilBox : Component, IHitFilter
{
    public bool ShowsShape = true;
    public bool AllowsHit(Vector2 screen, Viewer? by) =>
        At.Box is not { } box || (box.ContainsPoint(screen, by) && (Owner.Get<Drawable>() is not { } shape || shape.Hit(screen, by)));
}
