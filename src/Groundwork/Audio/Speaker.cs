namespace Groundwork;

/// <summary>Gives sound: one clip of its own, which may go round and round, and any number of others on top of it.</summary>
public class Speaker : Component
{
    static Placement? ear;

    /// <summary>Who hears what is placed in the world; without one the camera.</summary>
    public static Placement? Listener { get => ear is { Owner.Gone: false } ? ear : Viewer.Main?.At; set => ear = value; }

    [Kept] SoundClip? clip;
    [Kept] float volume = 1;
    Voice? own;

    /// <summary>Takes effect with the next <see cref="Play"/>.</summary>
    public SoundClip? Clip { get => clip.Live(); set => clip = value; }
    public bool Loops, Muted, PlaysAtStart;
    /// <summary>In the world: softer with the distance from the ear, and to its left or right. Else the same everywhere.</summary>
    public bool IsPositional;
    /// <summary>Full loudness up to the first distance, silence from the second on.</summary>
    public float FullVolumeDistance = 12, Far = 45;

    public float Volume { get => volume; set => volume = Math.Clamp(value, 0, 1); }
    /// <summary>Anything of it still sounds.</summary>
    public bool Playing => Sounds > 0;
    /// <summary>How many clips sound at once.</summary>
    public int Sounds => Mixer.CountOn(this);
    /// <summary>Its own clip still sounds.</summary>
    public bool PlaysClip => own is { Over: false };

    /// <summary>Its own clip from the beginning.</summary>
    public void Play()
    {
        if (own is not null) Mixer.Stop(this, own);
        own = IsActiveAndEnabled && Clip is { } present ? Mixer.Start(this, present, Loops, 1) : null;
    }

    /// <summary>Once, beside all that sounds already.</summary>
    public void PlayOnce(SoundClip? other, float share = 1)
    {
        if (IsActiveAndEnabled && other.Live() is { } sound) Mixer.Start(this, sound, false, share);
    }

    public void Stop()
    {
        Mixer.Stop(this);
        own = null;
    }

    protected internal override void OnEnabled() { if (PlaysAtStart) Play(); }
    protected internal override void OnDisabled() => Stop();

    internal float Loudness
    {
        get
        {
            if (Muted) return 0;
            if (!IsPositional || Listener is not { } here) return volume;
            float share = Math.Clamp((Far - Vector3.Distance(here.Position, At.Position)) / MathF.Max(Far - FullVolumeDistance, .01f), 0, 1);
            return volume * share * share;
        }
    }

    /// <summary>Loudness to the left and to the right.</summary>
    internal (float Left, float Right) Sides
    {
        get
        {
            if (Listener is not { } here) return (1, 1);
            var way = At.Position - here.Position;
            float side = way.LengthSquared() < 1 ? 0 : Vector3.Dot(Vector3.Normalize(way), here.Right) * .7f;
            return (MathF.Min(1, 1 - side), MathF.Min(1, 1 + side));
        }
    }
}
