/// <summary>What a place or a weather sounds like for as long as it lasts: comes softly, goes round and round, and follows the player's setting.</summary>
public class AmbientSound : AudioSource3D
{
    const float FadeTime = 2.5f;

    /// <summary>By its number in the table of sounds.</summary>
    public int audioId;
    /// <summary>Of the loudness of effects.</summary>
    public float share = 1;
    float passed;

    protected override void OnEnabled()
    {
        passed = 0;
        if (AudioConfig.Get(audioId) is not { } row) return;
        (audioSource.Clip, audioSource.Loops, audioSource.Volume) = (AudioLoader.LoadAudio(row.Folder, row.Audio), true, 0);
        audioSource.Play();
    }

    protected override void OnStep()
    {
        if (passed < FadeTime) passed += Clocks.Step;
        audioSource.Volume = SystemSetting.GetSoundEffect() * share * MathF.Min(1, passed / FadeTime);
    }
}
