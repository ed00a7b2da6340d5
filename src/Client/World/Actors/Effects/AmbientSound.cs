/// <summary>Looping sound of a place or a weather. It fades in when it is enabled.</summary>
public class AmbientSound : AudioSource3D
{
    const float FadeInSeconds = 2.5f;

    /// <summary>Id in <see cref="AudioConfig"/>.</summary>
    public int audioId;
    /// <summary>Volume as a share of the player's volume setting for effects.</summary>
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
        if (passed < FadeInSeconds) passed += Clocks.Step;
        audioSource.Volume = SystemSetting.GetSoundEffect() * share * MathF.Min(1, passed / FadeInSeconds);
    }
}
