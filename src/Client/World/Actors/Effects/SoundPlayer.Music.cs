using System.Collections;

// Music: one piece at a time, each fading into the next.
public partial class SoundPlayer
{
    const float CrossFade = 0.5f, LastFade = 1;
    const string MusicPack = "audio/music";

    /// <summary>Pieces that were loaded, by number, for machines with little memory.</summary>
    readonly Dictionary<int, SoundClip> musicAudioClipDict = [];
    /// <summary>The map's own piece, which comes back after one that plays once; 0 for none.</summary>
    int backGroudAudioIdRef;
    /// <summary>Counts the wishes: a piece that took long to load must not push a later one aside.</summary>
    int wish;
    Routine? fade;

    /// <summary>Fades into another piece; the one that plays already goes on.</summary>
    public void PlayBackGroundMusic(int audioId)
    {
        if (audioId < 1) return;
        int mine = ++wish;
        backGroudAudioIdRef = audioId;
        if (AudioConfig.Get(audioId) is not { } row) return;
        AudioLoader.LoadAudioAsync(row.Folder, row.Audio, (loaded, asset) =>
        {
            if (!loaded || asset is not SoundClip clip) return;
            musicAudioClipDict[audioId] = clip;
            if (mine == wish) FadeTo(clip, oneShot: false);
        });
    }

    /// <summary>A victory, a new floor: plays once, then the map's piece comes back, unless somebody wants another by then.</summary>
    public void PlayBackGroundMusicOneShot(int audioId)
    {
        if (Load(audioId) is not { } clip) return;
        int mine = ++wish;
        FadeTo(clip, oneShot: true);
        if (backGroudAudioIdRef != 0) StartRoutine(Return());

        IEnumerator Return()
        {
            yield return Waits.RealSeconds(clip.Length);
            if (mine == wish) PlayBackGroundMusic(backGroudAudioIdRef);
        }
    }

    public void PlayLoginMusic()
    {
        if (BuiltInLoader.LoadMusic("Music_Login") is not { } clip || m_MusicAudioSource is { PlaysClip: true, Clip: var present } && present == clip) return;
        wish++;
        FadeTo(clip, oneShot: false);
    }

    public void StopBackGroundMusic()
    {
        wish++;
        backGroudAudioIdRef = 0;
        StopRoutine(fade);
        fade = StartRoutine(FadeOut(LastFade));
    }

    /// <summary>On machines with little memory only the next map's piece stays.</summary>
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
        // Two that fade at once would pull the volume to and fro.
        StopRoutine(fade);
        if (m_MusicAudioSource is { PlaysClip: true, Clip: var present } && present == clip && !oneShot) fade = StartRoutine(FadeIn());
        else fade = StartRoutine(Co_BackGroundMusicFadeOutIn(clip, oneShot));
    }

    IEnumerator Co_BackGroundMusicFadeOutIn(SoundClip clip, bool oneShot)
    {
        for (var steps = FadeOut(CrossFade); steps.MoveNext();) yield return null;
        m_MusicAudioSource.Volume = 0;
        if (oneShot) m_MusicAudioSource.PlayOnce(clip);
        else
        {
            (m_MusicAudioSource.Clip, m_MusicAudioSource.Loops) = (clip, true);
            m_MusicAudioSource.Play();
        }
        for (var steps = FadeIn(); steps.MoveNext();) yield return null;
    }

    /// <summary>From as loud as it is now, which may be halfway through another fade.</summary>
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
        float loud = SystemSetting.GetSoundVolume(), from = m_MusicAudioSource.Volume;
        for (float passed = Clocks.RawStep; passed < CrossFade; passed += Clocks.RawStep)
        {
            m_MusicAudioSource.Volume = float.Lerp(from, loud, passed / CrossFade);
            yield return null;
        }
        m_MusicAudioSource.Volume = SystemSetting.GetSoundVolume();
    }
}
