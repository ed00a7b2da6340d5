/// <summary>Throws the whole shape of a figure on the ground, where others have a round blot.</summary>
public partial class ActorShadowCaster : Component
{
    public void Cast(TreeObject? target) => Owner.GetOrAdd<GroundShadow>().Target = target;
}
