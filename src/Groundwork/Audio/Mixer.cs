namespace Groundwork;

/// <summary>
/// Plays all sounds. Their time is measured here and not by the audio device, so that they also last as long as they should without one. Sounds
/// continue while the game is paused.
/// </summary>
public static class Mixer
{
    static readonly List<Voice> voices = [];
    static readonly List<SoundStream> fading = [];
    static float volume = 1;

    /// <summary>Volume of all sounds, from 0 to 1.</summary>
    public static float Volume { get => volume; set => volume = Math.Clamp(value, 0, 1); }

    internal static Voice Start(Speaker on, SoundClip clip, bool loops, float share)
    {
        var voice = new Voice(on, clip, loops, share);
        voices.Add(voice);
        return voice;
    }

    internal static void Stop(Speaker on, Voice? only = null)
    {
        for (int i = voices.Count - 1; i >= 0; i--)
            if (voices[i].On == on && (only is null || voices[i] == only)) Take(i, false);
    }

    internal static int CountOn(Speaker on)
    {
        int count = 0;
        foreach (var voice in voices) if (voice.On == on) count++;
        return count;
    }

    static void Take(int at, bool over)
    {
        var voice = voices[at];
        voices.RemoveAt(at);
        voice.Over = true;
        if (voice.Stream is not { } stream) return;
        // A sound that has ended may still have samples in the queue. One that is stopped early fades out within some frames, because cutting it
        // off would click.
        if (!over) stream.Gain *= .5f;
        fading.Add(stream);
    }

    internal static void Run()
    {
        for (int i = voices.Count - 1; i >= 0; i--)
        {
            var voice = voices[i];
            voice.Time += Clocks.RawStep;
            if (!voice.Loops && voice.Time >= voice.Clip.Length) Take(i, true);
            else if (voice.On.Gone || voice.Clip.Gone) Take(i, false);
            else voice.Feed();
        }
        for (int i = fading.Count - 1; i >= 0; i--)
        {
            if (fading[i].Gain < 1e-3f || fading[i].Queued == 0) { fading[i].Drop(); fading.RemoveAt(i); }
            else fading[i].Gain *= .6f;
        }
    }

    internal static void Reset()
    {
        foreach (var voice in voices) voice.Stream?.Drop();
        foreach (var stream in fading) stream.Drop();
        voices.Clear();
        fading.Clear();
        volume = 1;
    }
}

/// <summary>A sound that is being played.</summary>
sealed class Voice(Speaker on, SoundClip clip, bool loops, float share)
{
    static readonly float[] pairs = new float[8192];
    int fed = -1;

    internal readonly Speaker On = on;
    internal readonly SoundClip Clip = clip;
    internal readonly bool Loops = loops;
    internal double Time;
    internal bool Over;
    internal SoundStream? Stream;

    /// <summary>
    /// Sends samples to the audio device: well ahead, so that a long frame causes no gap, but only a little if the source may move.
    /// </summary>
    internal void Feed()
    {
        if (!SoundDevice.Present || !Clip.Ready || Clip.Count == 0) return;
        if (fed < 0)
        {
            Stream = SoundDevice.Stream(Clip.Rate);
            // If the sound was generated late, skip the part that should have been played already. Music always starts at the beginning.
            fed = Loops || Time < .1 ? 0 : Math.Min((int)(Time * Clip.Rate), Clip.Count - 1);
        }
        if (Stream is null) return;
        Stream.Gain = On.Loudness * share * Mixer.Volume;
        float left = 1, right = 1;
        if (On.IsPositional) (left, right) = On.Sides;
        int ahead = (int)(Clip.Rate * (On.IsPositional ? .25f : 3));
        while (fed < Clip.Count && Stream.Queued < ahead) Put(left, right);
    }

    void Put(float left, float right)
    {
        int count = Math.Min(pairs.Length / 2, Clip.Count - fed), second = Clip.Channels > 1 ? 1 : 0;
        var samples = Clip.Samples;
        for (int i = 0, at = fed * Clip.Channels; i < count; i++, at += Clip.Channels)
            (pairs[i * 2], pairs[i * 2 + 1]) = (samples[at] * left, samples[at + second] * right);
        Stream!.Put(pairs.AsSpan(0, count * 2));
        fed += count;
        if (fed < Clip.Count) return;
        if (Loops) fed = 0; else Stream.Finish();
    }
}
