using Vexal.UI;

/// <summary>Effects around the reward of an achievement: one while it can be claimed, one while the progress bar is full.</summary>
public class AchievementAwardEffectResponse : Component
{
    UIEffect m_AwardEffect, m_FullEffect;

    /// <param name="effectType">1 while the reward can be claimed, 0 before and 2 after that.</param>
    public void ActiveEffect(int effectType) { if (effectType is 0 or 1 or 2) SetPlaying(m_AwardEffect, effectType == 1); }
    [PublicApi] public void FullEffectState(bool full) => SetPlaying(m_FullEffect, full);

    static void SetPlaying(UIEffect? effect, bool isPlaying)
    {
        if (effect.IfAlive() is not { } live || live.IsPlaying == isPlaying) return;
        if (isPlaying) live.Play(); else live.StopImediatly();
    }
}
