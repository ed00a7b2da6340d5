/// <summary>Everything that sounds.</summary>
public partial class SoundPlayer : SingletonMonobehaviour<SoundPlayer>
{
    public static int defaultClickPositiveAudio = 1, defaultClickNegativeAudio = 2;

    Speaker? music;

    public void PlayUIAudio(int audioId) { }

    public void PlayLoginMusic()
    {
        if (music is not { PlaysClip: true }) Loop(Packs.Load<SoundClip>("builtin/musics", "Music_Login"));
    }

    void Loop(SoundClip? clip)
    {
        music ??= Add<Speaker>();
        (music.Clip, music.Loops) = (clip, true);
        music.Play();
    }
}
