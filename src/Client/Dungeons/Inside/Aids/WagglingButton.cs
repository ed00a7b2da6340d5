namespace Vexal.UI;

/// <summary>Base of buttons that shake now and then to get the player's attention.</summary>
public abstract class WagglingButton : Component
{
    /// <summary>Number of swings each time.</summary>
    protected int m_WaggleCnt = 6;
    /// <summary>Seconds from one time to the next.</summary>
    protected float m_IntervalTime = 3;
    protected RotationTween m_RotTween;
    float m_Time;
    bool m_Waggle;

    protected bool IsWaggling
    {
        get => m_Waggle;
        set { if (!(m_Waggle = value)) ResetTween(); }
    }

    protected void ResetTween()
    {
        m_Time = 0;
        m_RotTween.Enabled = false;
        m_RotTween.At.LocalAngles = default;
    }

    protected override void OnLateStep()
    {
        if (!m_Waggle) return;
        m_Time += Clocks.Step;
        if (m_RotTween.Enabled)
        {
            if (m_Time > m_RotTween.duration * m_WaggleCnt) ResetTween();
        }
        else if (m_Time > m_IntervalTime)
        {
            m_Time = 0;
            m_RotTween.Enabled = true;
        }
    }
}
