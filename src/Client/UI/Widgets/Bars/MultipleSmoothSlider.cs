namespace Vexal.UI;

/// <summary>
/// Several bars on top of each other that move to the same value with different delays, so that a loss of health stays visible for a moment.
/// </summary>
public class MultipleSmoothSlider : Component
{
    List<SmoothSlider> m_Sliders = [];
    float m_Value;

    public float value
    {
        get => m_Value;
        set
        {
            m_Value = Math.Clamp(value, 0, 1);
            foreach (var slider in m_Sliders) if (slider.IfAlive() is { } live) live.value = m_Value;
        }
    }

    public void ResetValue(float value)
    {
        m_Value = Math.Clamp(value, 0, 1);
        foreach (var slider in m_Sliders) slider.IfAlive()?.ResetValue(m_Value);
    }

    public void UpdateDelayTimes(IReadOnlyList<float>? delayTimes)
    {
        for (int i = 0; i < Math.Min(m_Sliders.Count, delayTimes?.Count ?? 0); i++)
            if (m_Sliders[i].IfAlive() is { } live) live.delay = delayTimes![i];
    }
}
