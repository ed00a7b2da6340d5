namespace Vexal.UI;

/// <summary>Shows a text about the area for a moment.</summary>
public abstract class PlaceHintWin : Window
{
    const float FadeSeconds = 0.6f, VisibleSeconds = 2.6f;

    Label m_Place;
    GroupFade m_Fade;
    float time;

    protected abstract string HintText { get; }

    protected override void OnPreOpen()
    {
        (time, m_Fade.Alpha) = (0, 0);
        m_Place.Text = HintText;
        if (m_Place.Text == "") CloseImmediately();
    }

    protected override void LateUpdate()
    {
        if (!IsShown) return;
        // The level-up window uses the same place, so this text waits for it.
        time = WindowCenter.Instance.IsOpen<UpgradeWin>() ? 0 : time + Clocks.Step;
        m_Fade.Alpha = Math.Clamp(MathF.Min(time / FadeSeconds, (VisibleSeconds - time) / FadeSeconds), 0, 1);
        if (time > VisibleSeconds) CloseImmediately();
    }
}
