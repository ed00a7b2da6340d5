namespace Vexal.UI;

/// <summary>How loud the player speaks.</summary>
public class MonitorVoiceWin : Window
{
    /// <summary>Samples that count as now, and one that is being written.</summary>
    const int Lately = 128, Written = 1, Steps = 5;
    /// <summary>Seconds: it never outlasts a recording by much, and says nothing about its first moment.</summary>
    const float Longest = 9, Silent = 0.2f;

    Box m_Level;

    internal static SoundClip? Hears { get; set; }

    readonly float[] last = new float[Lately];

    double opened;

    protected override void OnPreOpen()
    {
        opened = Clocks.ExactReal;
        Show(0);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        double time = Clocks.ExactReal - opened;
        if (time >= Longest) CloseImmediately(); else if (time > Silent) Show(Volume);
    }

    void Show(int level) => m_Level.AnchorMax = m_Level.AnchorMax with { X = Math.Min(level, Steps) / (float)Steps };

    /// <summary>From 1 for silence to 6; 0 while nothing is recorded.</summary>
    public int Volume
    {
        get
        {
            if (!Recorder.Present.Recording || Hears is not { } clip) return 0;
            int from = Recorder.Present.Position - Lately - Written;
            if (from < 0) return 1;
            clip.Read(last, from);
            return (int)(Math.Max(0, last.Max()) * Steps) + 1;
        }
    }
}
