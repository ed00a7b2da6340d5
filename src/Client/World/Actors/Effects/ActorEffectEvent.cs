/// <summary>Added to models whose animations play effects. The animation calls <see cref="PlayEffect"/>, and the effect plays at the model.</summary>
[PublicApi] public class ActorEffectEvent : Component
{
    public void PlayEffect(int effectId) => SFXPlayUtility.Instance.Play(effectId, At, 1);
}
