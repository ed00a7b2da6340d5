/*
 * Turns a long press on the button into a voice recording and passes its samples to
 * voiceRecordSuccessEvent. OnDown only stores the time; OnStep starts the microphone after the
 * delay, and stops it at the time limit or when it no longer records. OnUp and OnDisabled can end
 * it earlier. They all meet in StopRecord, which finishes a recording only if clip is set.
 */
namespace Vexal.UI;

/// <summary>Records while the button is held. If the pointer is released outside the button, the recording is dropped.</summary>
public class VoiceRecorder : Component, ITakesDown, ITakesUp
{
    const string VolumeWindow = "MonitorVoiceWin";
    /// <summary>Seconds before the recording starts. Shorter presses are ignored.</summary>
    const double Delay = 0.3;

    /// <summary>
    /// NaN means not pressed: a greater-than comparison with it is false, so OnStep starts nothing.
    /// </summary>
    double pressedAt = double.NaN;
    SoundClip? clip;

    /// <summary>Returns true if a message can be sent to the current channel.</summary>
    public Func<bool> CanRecord { get; set; } = static () => true;
    public event Action<float[]>? voiceRecordSuccessEvent;

    static Recorder Microphone => Recorder.Current;

    public void OnDown(PointerEvent at) { if (clip is null && CanRecord()) pressedAt = Clocks.ExactReal; }
    public void OnUp(PointerEvent at) => StopRecord(Owner.GetOrAdd<UIRect>().ContainsPoint(at.Position, at.Camera));
    protected override void OnDisabled() => StopRecord(false);

    protected override void OnStep()
    {
        // Counted from the press, so the delay of 0.3 s is part of the 8 s limit and about 7.7 s
        // remain for sound.
        double held = Clocks.ExactReal - pressedAt;
        if (clip is null && held > Delay) StartRecord();
        else if (clip is not null && (held > VoiceSettings.length || !Microphone.Recording)) StopRecord(true);
    }

    void StartRecord()
    {
        clip = Microphone.Start(length: VoiceSettings.length, rate: VoiceSettings.frequency);
        if (clip is null)
        {
            // Without this, OnStep would try again at each step while the button is held.
            pressedAt = double.NaN;
            SysNotifyMgr.Instance.ShowTip("NoMicrophone");
            return;
        }
        SoundPlayer.Instance.mute = true;
        MonitorVoiceWin.RecordedClip = clip;
        WindowCenter.Instance.Open(VolumeWindow);
    }

    void StopRecord(bool send)
    {
        pressedAt = double.NaN;
        if (clip is not { } recorded) return;
        clip = null;
        Microphone.Stop();
        var samples = new float[Microphone.Position];
        recorded.Read(samples);
        SoundPlayer.Instance.mute = false;
        WindowCenter.Instance.Close(VolumeWindow);
        if (send && samples.Length > 0) Signals.RaiseEach(voiceRecordSuccessEvent, samples); else SysNotifyMgr.Instance.ShowTip("VoiceSendFail");
    }
}
