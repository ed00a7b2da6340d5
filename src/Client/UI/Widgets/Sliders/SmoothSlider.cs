namespace Vexal.UI;

/// <summary>A bar that glides to where it is told to be.</summary>
public class SmoothSlider : Component
{
    SlideBar? m_Slider;
    float m_Delay = 0.2f, m_Value, refSpeed;

    /// <summary>The one on its own object, unless the layout names another.</summary>
    public SlideBar? slider => m_Slider.Live() ?? (m_Slider = Get<SlideBar>());
    /// <summary>Seconds that the way takes, more or less.</summary>
    public float delay { get => m_Delay; set => m_Delay = Math.Clamp(value, 0, 10); }
    public float value { get => m_Value; set => m_Value = Math.Clamp(value, 0, 1); }

    /// <summary>Without the way.</summary>
    public void ResetValue(float to)
    {
        value = to;
        if (slider is { } bar) bar.Value = m_Value;
    }

    protected override void OnEnabled() => refSpeed = 0;

    protected override void OnLateStep()
    {
        if (slider is { } bar && MathF.Abs(bar.Value - m_Value) > 0.001f) bar.Value = Smoothing.Damp(bar.Value, m_Value, ref refSpeed, m_Delay, Clocks.Step);
    }
}
