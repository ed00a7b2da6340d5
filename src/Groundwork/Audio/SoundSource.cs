namespace Groundwork;

/// <summary>Plays sounds: one clip of its own, which can repeat, and any number of others at the same time.</summary>
public class SoundSource : Component
{
    static Transform? listener;

    /// <summary>The position from which sounds in the world are heard. The default is the camera.</summary>
    public static Transform? Listener { get => listener is { Owner.IsDestroyed: false } ? listener : Camera.Main?.At; set => listener = value; }

    [Kept] SoundClip? clip;
    [Kept] float volume = 1;
    Voice? clipVoice;

    /// <summary>A change takes effect with the next <see cref="Play"/>.</summary>
    public SoundClip? Clip { get => clip.IfAlive(); set => clip = value; }
    public bool Loops, Muted, PlaysAtStart;
    /// <summary>True for a sound in the world: its volume depends on the distance to the listener, and its direction can be heard.</summary>
    public bool IsPositional;
    /// <summary>Up to the first distance the sound has its full volume, from the second on it is silent.</summary>
    public float FullVolumeDistance = 12, SilentDistance = 45;

    public float Volume { get => volume; set => volume = Math.Clamp(value, 0, 1); }
    /// <summary>True while any of its sounds is playing.</summary>
    public bool Playing => Sounds > 0;
    /// <summary>Number of sounds that are playing.</summary>
    public int Sounds => Mixer.CountVoices(this);
    /// <summary>True while its own clip is playing.</summary>
    public bool IsPlayingClip => clipVoice is { HasEnded: false };

    /// <summary>Plays its own clip from the start.</summary>
    public void Play()
    {
        if (clipVoice is not null) Mixer.Stop(this, clipVoice);
        clipVoice = IsActiveAndEnabled && Clip is { } present ? Mixer.Start(this, present, Loops, 1) : null;
    }

    /// <summary>Plays another sound once, together with those that are already playing.</summary>
    public void PlayOnce(SoundClip? other, float volumeFactor = 1)
    {
        if (IsActiveAndEnabled && other.IfAlive() is { } sound) Mixer.Start(this, sound, false, volumeFactor);
    }

    public void Stop()
    {
        Mixer.Stop(this);
        clipVoice = null;
    }

    protected internal override void OnEnabled() { if (PlaysAtStart) Play(); }
    protected internal override void OnDisabled() => Stop();

    internal float CurrentVolume
    {
        get
        {
            if (Muted) return 0;
            if (!IsPositional || Listener is not { } here) return volume;
            float volumeFactor = Math.Clamp(
                (SilentDistance - Vector3.Distance(here.Position, At.Position)) / MathF.Max(SilentDistance - FullVolumeDistance, .01f), 0, 1);
            return volume * volumeFactor * volumeFactor;
        }
    }

    /// <summary>Volume on the left and on the right side.</summary>
    internal (float Left, float Right) StereoVolumes
    {
        get
        {
            if (Listener is not { } here) return (1, 1);
            var offset = At.Position - here.Position;
            float side = offset.LengthSquared() < 1 ? 0 : Vector3.Dot(Vector3.Normalize(offset), here.Right) * .7f;
            return (MathF.Min(1, 1 - side), MathF.Min(1, 1 + side));
        }
    }
}
