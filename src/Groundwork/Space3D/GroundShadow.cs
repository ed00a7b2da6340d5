namespace Groundwork;

/// <summary>Throws the shape of a figure, with all it carries, flat on the ground.</summary>
public class GroundShadow : Component
{
    static readonly Dictionary<Placement, GroundShadow> thrown = [];

    /// <summary>How the light falls, as the turn of a lamp that shines along its forward axis; none = as the scene's sun.</summary>
    public Vector3? Angles;
    /// <summary>0 to 1; none = as the scene says.</summary>
    public float? Strength;
    [Kept] TreeObject? target;

    /// <summary>Whose shadow it is.</summary>
    public TreeObject? Target
    {
        get => target.Live();
        set
        {
            Take();
            target = value;
            if (IsActiveAndEnabled) Give();
        }
    }

    protected internal override void OnEnabled() => Give();
    protected internal override void OnDisabled() => Take();

    void Give() { if (Target is { } one) thrown[one.At] = this; }
    void Take() { if (target is not null && thrown.GetValueOrDefault(target.At) == this) thrown.Remove(target.At); }

    internal static GroundShadow? Of(Placement figure) => thrown.Count == 0 ? null : thrown.GetValueOrDefault(figure);

    /// <summary>Direction towards the light, and darkness.</summary>
    internal Vector4 Light(SceneMood mood) =>
        new(Angles is { } turned ? -Vector3.Transform(Vector3.UnitZ, Angle.ToRotation(turned)) : mood.Sun, Strength ?? mood.Shadow);
}
