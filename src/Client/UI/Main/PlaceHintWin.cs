namespace Vexal.UI;

/// <summary>Tells for a moment where the hero has come to.</summary>
public abstract class PlaceHintWin : Window
{
    const float Fades = 0.6f, Stays = 2.6f;

    Label m_Place;
    GroupFade m_Fade;
    float time;

    protected abstract string Place { get; }

    protected override void OnPreOpen()
    {
        (time, m_Fade.Alpha) = (0, 0);
        m_Place.Text = Place;
        if (m_Place.Text == "") CloseImmediately();
    }

    protected override void LateUpdate()
    {
        if (!IsShown) return;
        // A new level stands in the same place, and comes first.
        time = WindowCenter.Instance.IsOpen<UpgradeWin>() ? 0 : time + Clocks.Step;
        m_Fade.Alpha = Math.Clamp(MathF.Min(time / Fades, (Stays - time) / Fades), 0, 1);
        if (time > Stays) CloseImmediately();
    }
}
