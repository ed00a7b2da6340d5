public partial class SFXController
{
    /// <summary>Its row in the effect table.</summary>
    [StandIn("effects of the world")] public EffectConfig? config { get; internal set; }
    /// <summary>Seconds after which it ends by itself; 0 for when all its lights are out.</summary>
    [StandIn("effects of the world")] public float duration { get; set; }
    [StandIn("effects of the world")] public void SetAnimatorSpeed(float speed) { }
    [StandIn("effects of the world")] public void SetPaticleSystemSpeed(float speed) { foreach (var source in sources) source.Speed = speed; }
}
