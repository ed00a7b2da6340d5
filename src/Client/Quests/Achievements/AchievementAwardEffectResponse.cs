using Vexal.UI;

/// <summary>Lights around a deed's gift: one when it waits, one when the bar is full.</summary>
public class AchievementAwardEffectResponse : Component
{
    UIEffect? m_AwardEffect, m_FullEffect;

    public void AwardEffectState(bool waits) => Turn(m_AwardEffect, waits);
    public void FullEffectState(bool full) => Turn(m_FullEffect, full);

    static void Turn(UIEffect? effect, bool on)
    {
        if (effect.Live() is not { } light || light.IsPlaying == on) return;
        if (on) light.Play(); else light.StopImediatly();
    }
}
