/// <summary>Where a heavy skill will land, growing until it does.</summary>
[StandIn("warnings on the ground")]
public partial class WarnEffectController : Component
{
    /// <param name="totalTime">Milliseconds, like those that remain.</param>
    public void Init(int skillId, int totalTime, int remainTime) { }
    public void CalculateScale(E_HitTestType hitTestType, float range, float distance) { }
}
