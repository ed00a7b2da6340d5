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
