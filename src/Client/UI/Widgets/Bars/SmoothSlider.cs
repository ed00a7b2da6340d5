namespace Vexal.UI;

/// <summary>A bar that moves smoothly to its value.</summary>
public class SmoothSlider : Component
{
    const float MinDifference = 0.001f, MaxDelaySeconds = 10;

    SlideBar? m_Slider;
    float m_Delay = 0.2f, m_Value, refSpeed;

    public SlideBar? slider => m_Slider.IfAlive() ?? (m_Slider = Get<SlideBar>());
    /// <summary>Approximate seconds that the movement takes.</summary>
    public float delay { get => m_Delay; set => m_Delay = Math.Clamp(value, 0, MaxDelaySeconds); }
    /// <summary>The target value, from 0 to 1.</summary>
    public float value { get => m_Value; set => m_Value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1); }

    public void ResetValue(float value)
    {
        this.value = value;
        if (slider is { } bar) bar.Value = this.value;
    }

    protected override void OnEnabled() => refSpeed = 0;
    protected override void OnLateStep() { if (slider is { } bar) UpdateBar(bar); }

    protected virtual void UpdateBar(SlideBar bar) { if (MathF.Abs(bar.Value - value) > MinDifference) MoveTowards(bar, value, delay); }
    protected void MoveTowards(SlideBar bar, float to, float time) => bar.Value = Smoothing.Damp(bar.Value, to, ref refSpeed, time, Clocks.Step);
}

/// <summary>An experience bar. For each level gained it fills up, starts again at 0, and increases the level shown.</summary>
public class IntensifySmoothSlider : SmoothSlider
{
    const float Full = 0.999f;
    const int LevelAudio = 13;

    Label? m_LvText;
    int m_Stage;

    public int stage { get => m_Stage; set => m_Stage = value; }
    /// <summary>The level that is shown at the moment.</summary>
    public int CurrentStage { get; private set; }

    /// <summary>Shows the current level without animation.</summary>
    public void ResetStage()
    {
        CurrentStage = stage;
        WriteLevel();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        WriteLevel();
    }

    protected override void UpdateBar(SlideBar bar)
    {
        if (CurrentStage >= stage) { base.UpdateBar(bar); return; }
        MoveTowards(bar, 1, delay * 0.5f);
        if (bar.Value < Full) return;
        bar.Value = 0;
        CurrentStage++;
        if (m_LvText == null) return;
        SoundPlayer.Instance.PlayUIAudio(LevelAudio);
        WriteLevel();
    }

    void WriteLevel() { if (m_LvText.IfAlive() is { } text) text.Text = Language.Get("Z1024", CurrentStage); }
}
