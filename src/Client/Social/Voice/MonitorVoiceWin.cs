namespace Vexal.UI;

/// <summary>Shows the volume of the microphone during a recording.</summary>
public class MonitorVoiceWin : Window
{
    /// <summary>Number of recent samples that are measured, samples to skip because they are still being written, and steps of the bar.</summary>
    const int MeasuredSamples = 128, UnfinishedSamples = 1, Steps = 5;
    /// <summary>Seconds: the longest time that the window stays open, and the time before the first measurement.</summary>
    const float m_VoiceTime = 9, m_CheckVolumeInterval = 0.2f;

    UIRect m_VoiceSlider;

    internal static SoundClip? RecordedClip { get; set; }

    readonly float[] samples = new float[MeasuredSamples];

    double m_Time;

    protected override void OnPreOpen()
    {
        m_Time = Clocks.ExactReal;
        Show(0);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        double time = Clocks.ExactReal - m_Time;
        if (time >= m_VoiceTime) CloseImmediately(); else if (time > m_CheckVolumeInterval) Show(Volume);
    }

    void Show(int level) => m_VoiceSlider.AnchorMax = m_VoiceSlider.AnchorMax with { X = Math.Min(level, Steps) / (float)Steps };

    /// <summary>1 for silence to 6 for the loudest. 0 if nothing is recorded.</summary>
    public int Volume
    {
        get
        {
            if (!Recorder.Current.Recording || RecordedClip is not { } clip) return 0;
            int from = Recorder.Current.Position - MeasuredSamples - UnfinishedSamples;
            if (from < 0) return 1;
            clip.Read(samples, from);
            return (int)(Math.Max(0, samples.Max()) * Steps) + 1;
        }
    }
}
