// Volume of the music and of all other sounds.
public static partial class SystemSetting
{
    const string Music = "SoundRatioKey", Effects = "SoundEffect";

    public static float GetSoundVolume() => LocalSave.GetFloat(Music, 0.55f);
    public static float GetSoundEffect() => LocalSave.GetFloat(Effects, 0.8f);

    public static void SetSoundVolume(float volume)
    {
        LocalSave.SetFloat(Music, volume = Math.Clamp(volume, 0, 1));
        SoundPlayer.Instance.musicAudioSource.Volume = volume;
    }

    public static void SetSoundEffect(float volume) => LocalSave.SetFloat(Effects, Math.Clamp(volume, 0, 1));
}
