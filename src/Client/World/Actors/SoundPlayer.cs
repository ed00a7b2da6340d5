/// <summary>Everything that sounds.</summary>
public partial class SoundPlayer : SingletonMonobehaviour<SoundPlayer>
{
    public static int defaultClickPositiveAudio = 1, defaultClickNegativeAudio = 2;

    public void PlayUIAudio(int audioId) { }
}
