using Vexal.UI;

/// <summary>Plays music, interface sounds, voices and the sounds of actors.</summary>
[StepOrder(StepOrderAttribute.AfterCamera)]
public partial class SoundPlayer : SingletonMonobehaviour<SoundPlayer>
{
    public static int defaultClickPositiveAudio = 1, defaultClickNegativeAudio = 2;
    /// <summary>The listener is a little above the hero's head.</summary>
    static readonly Vector3 listenerOffset = new(0, 5, 0);

    SoundSource m_MusicAudioSource = null!, m_UIAudioSource = null!, m_NewBieAudioSource = null!, m_NpcAudioSource = null!,
        m_RecordingAudioSource = null!;
    bool m_Mute;

    /// <summary>Raised when sounds in the world are muted or unmuted.</summary>
    public event Action<bool>? muteEvent;

    public static void CreateSoundPlayer() => _ = Instance;
    public SoundSource musicAudioSource => m_MusicAudioSource;

    /// <summary>Mutes everything but interface sounds, for example while a voice message or a video plays.</summary>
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
        m_MusicAudioSource = Add<SoundSource>();
        m_UIAudioSource = Add<SoundSource>();
        m_NewBieAudioSource = Add<SoundSource>();
        m_NpcAudioSource = Add<SoundSource>();
        m_RecordingAudioSource = Add<SoundSource>();
        SoundSource.Listener = At;
    }

    protected override void OnLateStep()
    {
        if (CameraController.Instance.IfAlive() is { CameraObject: { IsDestroyed: false, Enabled: true } eye } camera)
            (At.Position, At.Rotation) = (camera.At.Position + listenerOffset, eye.At.Rotation);
    }

    static SoundClip? Load(int audioId) =>
        audioId >= 1 && AudioConfig.Get(audioId) is { } row ? AudioLoader.LoadAudio(row.Folder, row.Audio) : null;

    /// <summary>Plays an interface sound. It stops the one that played before.</summary>
    public void PlayUIAudio(int audioId) => PlayUIAudio(m_UIAudioSource, audioId);

    /// <summary>Plays a long interface sound on a speaker of its own, so that the next click or picked-up item doesn't cut it off.</summary>
    public void PlayUIAudio(SoundSource speaker, int audioId) => PlayOnSpeaker(speaker, Load(audioId));

    /// <summary>Plays a voice message. It has a speaker of its own, so that the next interface sound doesn't cut it off.</summary>
    public void PlayAudio(SoundClip clip) => PlayOnSpeaker(m_RecordingAudioSource, clip);

    public void StopUIAudio() => m_UIAudioSource.Stop();

    /// <summary>Plays the sound of an actor. It is softer while a window covers the world.</summary>
    public void PlayAudio(SoundSource? source, int audioId)
    {
        if (source.IfAlive() is not { } speaker || Load(audioId) is not { } clip) return;
        speaker.Volume = SystemSetting.GetSoundEffect() * (WindowCenter.Instance.ExistAnyFullScreenOrMaskWin()
            ? GeneralDefine.audioScaleWhenFullScreenOn : 1);
        speaker.PlayOnce(clip);
    }

    /// <summary>Plays the voice of an NPC and stops every other voice.</summary>
    public void PlayNpcAudio(int audioId) => PlayOnSpeaker(m_NpcAudioSource, Load(audioId), m_NewBieAudioSource);
    /// <summary>Plays the voice of the tutorial and stops every other voice.</summary>
    public void PlayNewBieAudio(int audioId) => PlayOnSpeaker(m_NewBieAudioSource, Load(audioId), m_NpcAudioSource);

    static void PlayOnSpeaker(SoundSource speaker, SoundClip? clip, SoundSource? silenced = null)
    {
        if (clip is null) return;
        speaker.Volume = SystemSetting.GetSoundEffect();
        speaker.Stop();
        silenced?.Stop();
        speaker.PlayOnce(clip);
    }
}

/// <summary>Loads sounds by the folder and file name in <see cref="AudioConfig"/>.</summary>
public static class AudioLoader
{
    static string GetPackName(string folderName) => "audio/" + folderName;

    public static SoundClip? LoadAudio(string folderName, string clipName)
    {
        var clip = AssetPacks.Load<SoundClip>(GetPackName(folderName), clipName);
        if (clip is null) DebugEx.LogErrorFormat("AudioLoader.LoadSkillAudio() => 加载不到资源: {0}.", clipName);
        return clip;
    }

    public static void LoadAudioAsync(string folderName, string clipName, Action<bool, LiveObject?> callBack) =>
        AssetBundleUtility.Instance.Co_LoadAsset(GetPackName(folderName), clipName, callBack);
}

/// <summary>Speaker of an object in the world. It is muted together with the sound player.</summary>
public class AudioSource3D : Component
{
    SoundSource m_AudioSource = null!;

    public SoundSource audioSource => m_AudioSource;

    protected override void OnCreated()
    {
        m_AudioSource = Owner.GetOrAdd<SoundSource>();
        m_AudioSource.IsPositional = true;
        SetMuted(SoundPlayer.Instance.mute);
        SoundPlayer.Instance.muteEvent += SetMuted;
    }

    protected override void OnDestroyed() { if (SoundPlayer.IsValid()) SoundPlayer.Instance.muteEvent -= SetMuted; }

    void SetMuted(bool mute) => m_AudioSource.Muted = mute;
}

/// <summary>Plays a long interface sound when its object is shown.</summary>
public class SoundOnShow : Component
{
    int audioId;

    protected override void OnEnabled() => SoundPlayer.Instance.PlayUIAudio(Owner.GetOrAdd<SoundSource>(), audioId);
}
