using Vexal.UI;

/// <summary>Everything that sounds: music, the interface, voices, and through it what actors do.</summary>
[StepOrder(StepOrderAttribute.AfterCamera)]
public partial class SoundPlayer : SingletonMonobehaviour<SoundPlayer>
{
    public static int defaultClickPositiveAudio = 1, defaultClickNegativeAudio = 2;
    /// <summary>Ears are a little above the hero's head.</summary>
    static readonly Vector3 ears = new(0, 5, 0);

    Speaker m_MusicAudioSource = null!, m_UIAudioSource = null!, m_NewBieAudioSource = null!, m_NpcAudioSource = null!;
    bool m_Mute;

    /// <summary>Tells what stands in the world whether it may be heard.</summary>
    public event Action<bool>? muteEvent;

    public static void CreateSoundPlayer() => _ = Instance;
    public Speaker musicAudioSource => m_MusicAudioSource;

    /// <summary>Silences all but the interface, while somebody's message or a film is heard.</summary>
    public bool mute
    {
        get => m_Mute;
        set
        {
            m_Mute = m_MusicAudioSource.Muted = m_NewBieAudioSource.Muted = value;
            m_NpcAudioSource.Muted = value;
            Signals.RaiseEach(muteEvent, value);
        }
    }

    protected override void OnCreated()
    {
        (m_MusicAudioSource, m_UIAudioSource, m_NewBieAudioSource, m_NpcAudioSource) = (Add<Speaker>(), Add<Speaker>(), Add<Speaker>(), Add<Speaker>());
        Speaker.Listener = At;
    }

    protected override void OnLateStep()
    {
        if (CameraController.Instance.Live() is { CameraObject: { Gone: false, Enabled: true } eye } camera)
            (At.Position, At.Rotation) = (camera.At.Position + ears, eye.At.Rotation);
    }

    static SoundClip? Load(int audioId) =>
        audioId >= 1 && AudioConfig.Get(audioId) is { } row ? AudioLoader.LoadAudio(row.Folder, row.Audio) : null;

    /// <summary>A click, a coin, a level: the next one cuts the one before short.</summary>
    public void PlayUIAudio(int audioId) => PlayAudio(Load(audioId));

    /// <summary>A recording, as a sound of the interface.</summary>
    public void PlayAudio(SoundClip? clip) => Speak(m_UIAudioSource, clip);

    public void StopUIAudio() => m_UIAudioSource.Stop();

    /// <summary>What somebody in the world does; it is softer while a window hides him.</summary>
    public void PlayAudio(Speaker? source, int audioId)
    {
        if (source.Live() is not { } mouth || Load(audioId) is not { } clip) return;
        mouth.Volume = SystemSetting.GetSoundEffect() * (WindowCenter.Instance.ExistAnyFullScreenOrMaskWin() ? GeneralDefine.audioScaleWhenFullScreenOn : 1);
        mouth.PlayOnce(clip);
    }

    /// <summary>Somebody speaks; whoever spoke before falls silent.</summary>
    public void PlayNpcAudio(int audioId) => Speak(m_NpcAudioSource, Load(audioId), m_NewBieAudioSource);
    /// <summary>The voice that explains the game.</summary>
    public void PlayNewBieAudio(int audioId) => Speak(m_NewBieAudioSource, Load(audioId), m_NpcAudioSource);

    static void Speak(Speaker mouth, SoundClip? clip, Speaker? silenced = null)
    {
        if (clip is null) return;
        mouth.Volume = SystemSetting.GetSoundEffect();
        mouth.Stop();
        silenced?.Stop();
        mouth.PlayOnce(clip);
    }
}

/// <summary>Finds sounds by the folder and the name that the table gives them.</summary>
public static class AudioLoader
{
    static string PackOf(string folderName) => "audio/" + folderName;

    public static SoundClip? LoadAudio(string folderName, string clipName)
    {
        var clip = Packs.Load<SoundClip>(PackOf(folderName), clipName);
        if (clip is null) DebugEx.LogErrorFormat("AudioLoader.LoadSkillAudio() => 加载不到资源: {0}.", clipName);
        return clip;
    }

    public static void LoadAudioAsync(string folderName, string clipName, Action<bool, LiveObject?> callBack) =>
        AssetBundleUtility.Instance.Co_LoadAsset(PackOf(folderName), clipName, callBack);
}

/// <summary>On somebody in the world who makes sounds: falls silent when the sound player does.</summary>
public class AudioSource3D : Component
{
    Speaker m_AudioSource = null!;

    public Speaker audioSource => m_AudioSource;

    protected override void OnCreated()
    {
        m_AudioSource = Owner.GetOrAdd<Speaker>();
        m_AudioSource.IsPositional = true;
        Follow(SoundPlayer.Instance.mute);
        SoundPlayer.Instance.muteEvent += Follow;
    }

    protected override void OnDestroyed() { if (SoundPlayer.IsValid()) SoundPlayer.Instance.muteEvent -= Follow; }

    void Follow(bool mute) => m_AudioSource.Muted = mute;
}
