/// <summary>Everything that sounds.</summary>
public partial class SoundPlayer : SingletonMonobehaviour<SoundPlayer>
{
    public static int defaultClickPositiveAudio = 1, defaultClickNegativeAudio = 2;

    Speaker? music, interfaceSounds;

    /// <summary>A click, a coin, a level: the next one cuts the one before short.</summary>
    public void PlayUIAudio(int audioId)
    {
        if (audioId < 1 || Load(audioId) is not { } clip) return;
        interfaceSounds ??= Add<Speaker>();
        interfaceSounds.Volume = SystemSetting.GetSoundEffect();
        interfaceSounds.Stop();
        interfaceSounds.PlayOnce(clip);
    }

    public void PlayLoginMusic()
    {
        if (music is not { PlaysClip: true }) Loop(Packs.Load<SoundClip>("builtin/musics", "Music_Login"));
    }

    /// <summary>In place of what played before.</summary>
    public void PlayBackGroundMusic(int audioId)
    {
        if (Load(audioId) is { } clip && (music is not { PlaysClip: true } || music.Clip != clip)) Loop(clip);
    }

    public void StopBackGroundMusic()
    {
        if (music is null) return;
        music.Stop();
        music.Clip = null;
    }

    static SoundClip? Load(int audioId) => AudioConfig.Get(audioId) is { } row ? Packs.Load<SoundClip>("audio/" + row.Folder, row.Audio) : null;

    void Loop(SoundClip? clip)
    {
        music ??= Add<Speaker>();
        (music.Clip, music.Loops, music.Volume) = (clip, true, SystemSetting.GetSoundVolume());
        music.Play();
    }
}
