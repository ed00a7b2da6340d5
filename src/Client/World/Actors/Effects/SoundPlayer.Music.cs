using System.Collections;

// Background music: one track at a time, with a fade between two tracks.
public partial class SoundPlayer
{
    const float TrackFadeSeconds = 0.5f, StopFadeSeconds = 1;
    const string MusicPack = "audio/music";

    /// <summary>Loaded tracks by id. Devices with little memory unload them with <see cref="UnLoadMusic"/>.</summary>
    readonly Dictionary<int, SoundClip> musicAudioClipDict = [];
    /// <summary>The track of the current map, or 0. It continues after a track that plays only once.</summary>
    int backGroudAudioIdRef;
    /// <summary>Counts requests for music. A track that loads slowly must not replace one that was requested later.</summary>
    int requestCount;
    Routine? fadeRoutine;

    /// <summary>Fades to another track. A track that is already playing continues.</summary>
    public void PlayBackGroundMusic(int audioId)
    {
        if (audioId < 1) return;
        int requestNumber = ++requestCount;
        backGroudAudioIdRef = audioId;
        if (AudioConfig.Get(audioId) is not { } row) return;
        AudioLoader.LoadAudioAsync(row.Folder, row.Audio, (loaded, asset) =>
        {
            if (!loaded || asset is not SoundClip clip) return;
            musicAudioClipDict[audioId] = clip;
            if (requestNumber == requestCount) FadeTo(clip, oneShot: false);
        });
    }

    /// <summary>
    /// Plays a track once, for example after a victory, and then continues with the map's track, unless another one has been requested meanwhile.
    /// </summary>
    public void PlayBackGroundMusicOneShot(int audioId)
    {
        if (Load(audioId) is not { } clip) return;
        int requestNumber = ++requestCount;
        FadeTo(clip, oneShot: true);
        if (backGroudAudioIdRef != 0) StartRoutine(ReturnToMapMusic());

        IEnumerator ReturnToMapMusic()
        {
            yield return Waits.RealSeconds(clip.Length);
            if (requestNumber == requestCount) PlayBackGroundMusic(backGroudAudioIdRef);
        }
    }

    public void PlayLoginMusic()
    {
        if (BuiltInLoader.LoadMusic("Music_Login") is not { } clip || m_MusicAudioSource is { IsPlayingClip: true, Clip: var current }
            && current == clip) return;
        requestCount++;
        FadeTo(clip, oneShot: false);
    }

    public void StopBackGroundMusic()
    {
        requestCount++;
        backGroudAudioIdRef = 0;
        StopRoutine(fadeRoutine);
        fadeRoutine = StartRoutine(FadeOut(StopFadeSeconds));
    }

    /// <summary>On devices with little memory, unloads all tracks but the one of the next map.</summary>
    public void UnLoadMusic(int exclude)
    {
        if (!DeviceUtility.IsLowMemory()) return;
        foreach (int id in musicAudioClipDict.Keys.Where(id => id != exclude).ToArray())
        {
            if (AudioConfig.Get(id) is { } row) AssetBundleUtility.Instance.UnloadAsset(MusicPack, row.Audio);
            musicAudioClipDict.Remove(id);
        }
    }

    void FadeTo(SoundClip clip, bool oneShot)
    {
        // Two fades at the same time would both set the volume.
        StopRoutine(fadeRoutine);
        if (m_MusicAudioSource is { IsPlayingClip: true, Clip: var current } && current == clip && !oneShot) fadeRoutine = StartRoutine(FadeIn());
        else fadeRoutine = StartRoutine(Co_BackGroundMusicFadeOutIn(clip, oneShot));
    }

    IEnumerator Co_BackGroundMusicFadeOutIn(SoundClip clip, bool oneShot)
    {
        for (var steps = FadeOut(TrackFadeSeconds); steps.MoveNext();) yield return null;
        m_MusicAudioSource.Volume = 0;
        if (oneShot) m_MusicAudioSource.PlayOnce(clip);
        else
        {
            (m_MusicAudioSource.Clip, m_MusicAudioSource.Loops) = (clip, true);
            m_MusicAudioSource.Play();
        }
        for (var steps = FadeIn(); steps.MoveNext();) yield return null;
    }

    /// <summary>Starts from the current volume, because another fade may have been interrupted.</summary>
    IEnumerator FadeOut(float seconds)
    {
        float from = m_MusicAudioSource.Volume;
        for (float passed = Clocks.RawStep; passed < seconds && m_MusicAudioSource.Playing; passed += Clocks.RawStep)
        {
            m_MusicAudioSource.Volume = from * (1 - passed / seconds);
            yield return null;
        }
        m_MusicAudioSource.Stop();
    }

    IEnumerator FadeIn()
    {
        float targetVolume = SystemSetting.GetSoundVolume(), from = m_MusicAudioSource.Volume;
        for (float passed = Clocks.RawStep; passed < TrackFadeSeconds; passed += Clocks.RawStep)
        {
            m_MusicAudioSource.Volume = float.Lerp(from, targetVolume, passed / TrackFadeSeconds);
            yield return null;
        }
        m_MusicAudioSource.Volume = SystemSetting.GetSoundVolume();
    }
}
