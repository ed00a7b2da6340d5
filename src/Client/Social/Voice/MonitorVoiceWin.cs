namespace Vexal.UI;

/// <summary>How loud the player speaks.</summary>
public class MonitorVoiceWin : Window
{
    /// <summary>Samples that count as now.</summary>
    const int Lately = 800;

    Box m_Level;

    internal static SoundClip? Hears { get; set; }

    readonly float[] last = new float[Lately];

    protected override void LateUpdate()
    {
        if (Recorder.Present.Position is >= Lately and var now) Hears?.Read(last, now - Lately);
        m_Level.AnchorMax = m_Level.AnchorMax with { X = Math.Clamp(MathF.Sqrt(last.Max(MathF.Abs)), 0.02f, 1) };
    }
}
