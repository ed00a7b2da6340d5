using Vexal.UI;

/// <summary>Lights around a deed's gift: one when it waits, one when the bar is full.</summary>
public class AchievementAwardEffectResponse : Component
{
    UIEffect m_AwardEffect, m_FullEffect;

    /// <param name="effectType">1 while the gift waits; 0 and 2 before and after.</param>
    public void ActiveEffect(int effectType) { if (effectType is 0 or 1 or 2) Turn(m_AwardEffect, effectType == 1); }
    [Spare] public void FullEffectState(bool full) => Turn(m_FullEffect, full);

    static void Turn(UIEffect? effect, bool on)
    {
        if (effect.Live() is not { } light || light.IsPlaying == on) return;
        if (on) light.Play(); else light.StopImediatly();
    }
}
