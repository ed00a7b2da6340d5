namespace Groundwork;

/// <summary>Fades and disables all below it; nested ones multiply.</summary>
public class GroupFade : Component
{
    [Kept] float alpha = 1;
    [Kept] bool interactable = true, takesHits = true;
    public float Alpha { get => alpha; set => alpha = Math.Clamp(value, 0, 1); }
    public bool Interactable { get => interactable; set => interactable = value; }
    public bool TakesHits { get => takesHits; set => takesHits = value; }
}

/// <summary>Cuts drawing and hits of everything below to its rectangle.</summary>
public class ClipBox : Component, IHitFilter
{
    public bool Lets(Vector2 screen, Viewer? by) => At.Box is not { } box || box.Holds(screen, by);
}

/// <summary>Cuts everything below to the shape that the drawable on the same object draws.</summary>
public class StencilBox : Component, IHitFilter
{
    public bool ShowsShape = true;
    public bool Lets(Vector2 screen, Viewer? by) => At.Box is not { } box || (box.Holds(screen, by) && (Owner.Get<Drawable>() is not { } shape || shape.Hit(screen, by)));
}
