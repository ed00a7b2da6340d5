namespace Groundwork;

/// <summary>Gives a character a shadow on the ground, including its equipment.</summary>
public class GroundShadow : Component
{
    static readonly Dictionary<Placement, GroundShadow> thrown = [];

    /// <summary>Direction of the light as the rotation of a lamp; null to use the scene's sun.</summary>
    public Vector3? Angles;
    /// <summary>Darkness of the shadow from 0 to 1; null to use the scene's value.</summary>
    public float? Strength;
    [Kept] TreeObject? target;

    /// <summary>The character whose shadow it is.</summary>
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

    /// <summary>Direction towards the light (X, Y, Z) and darkness of the shadow (W).</summary>
    internal Vector4 Light(SceneMood mood) =>
        new(Angles is { } turned ? -Vector3.Transform(Vector3.UnitZ, Angle.ToRotation(turned)) : mood.Sun, Strength ?? mood.Shadow);
}
