/// <summary>On figures whose clips light something up: the clip says which effect, and it plays where the figure is.</summary>
public class ActorEffectEvent : Component
{
    public void PlayEffect(int effectId) => SFXPlayUtility.Instance.Play(effectId, At, 1);
}
