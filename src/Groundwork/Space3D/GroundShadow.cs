namespace Groundwork;

/// <summary>Gives a character a shadow on the ground, including its equipment.</summary>
public class GroundShadow : Component
{
    static readonly Dictionary<Transform, GroundShadow> activeShadows = [];

    /// <summary>Direction of the light as the rotation of a lamp; null to use the scene's sun.</summary>
    public Vector3? Angles;
    /// <summary>Darkness of the shadow from 0 to 1; null to use the scene's value.</summary>
    public float? Strength;
    [Kept] TreeObject? target;

    /// <summary>The character whose shadow it is.</summary>
    public TreeObject? Target
    {
        get => target.IfAlive();
        set
        {
            Unregister();
            target = value;
            if (IsActiveAndEnabled) Register();
        }
    }

    protected internal override void OnEnabled() => Register();
    protected internal override void OnDisabled() => Unregister();

    void Register() { if (Target is { } one) activeShadows[one.At] = this; }
    void Unregister() { if (target is not null && activeShadows.GetValueOrDefault(target.At) == this) activeShadows.Remove(target.At); }

    internal static GroundShadow? Find(Transform figure) => activeShadows.Count == 0 ? null : activeShadows.GetValueOrDefault(figure);

    /// <summary>Direction towards the light (X, Y, Z) and darkness of the shadow (W).</summary>
    internal Vector4 GetShadow(SceneLighting lighting) =>
        new(Angles is { } turned ? -Vector3.Transform(Vector3.UnitZ, Angle.ToRotation(turned)) : lighting.Sun, Strength ?? lighting.Shadow);
}
