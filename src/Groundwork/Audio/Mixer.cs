namespace Groundwork;

/// <summary>
/// Plays all sounds. Their time is measured here and not by the audio device, so that they also last as long as they should without one. Sounds
/// continue while the game is paused.
/// </summary>
public static class Mixer
{
    static readonly List<Voice> voices = [];
    /// <summary>Streams of sounds that are over, and whether the rest of their samples is played at full volume.</summary>
    static readonly List<(SoundStream Stream, bool PlaysOut)> stoppingStreams = [];
    static float volume = 1;

    /// <summary>Volume of all sounds, from 0 to 1.</summary>
    public static float Volume { get => volume; set => volume = Math.Clamp(value, 0, 1); }

    internal static Voice Start(SoundSource source, SoundClip clip, bool loops, float volumeFactor)
    {
        var voice = new Voice(source, clip, loops, volumeFactor);
        voices.Add(voice);
        return voice;
    }

    internal static void Stop(SoundSource source, Voice? only = null)
    {
        for (int i = voices.Count - 1; i >= 0; i--)
            if (voices[i].Source == source && (only is null || voices[i] == only)) RemoveVoice(i, false);
    }

    internal static int CountVoices(SoundSource source)
    {
        int count = 0;
        foreach (var voice in voices) if (voice.Source == source) count++;
        return count;
    }

    static void RemoveVoice(int index, bool hasEnded)
    {
        var voice = voices[index];
        voices.RemoveAt(index);
        voice.HasEnded = true;
        if (voice.Stream is not { } stream) return;
        // When the time of a sound is over, its last samples may still be in the queue. All other sounds fade out within some frames, because cutting
        // them off would click.
        if (!hasEnded) stream.Gain *= .5f;
        stoppingStreams.Add((stream, hasEnded && voice.HasSentAll));
    }

    internal static void Update()
    {
        for (int i = voices.Count - 1; i >= 0; i--)
        {
            var voice = voices[i];
            voice.Time += Clocks.RawStep;
            if (!voice.Loops && voice.Time >= voice.Clip.Length) RemoveVoice(i, true);
            else if (voice.Source.IsDestroyed || voice.Clip.IsDestroyed) RemoveVoice(i, false);
            else voice.SendSamples();
        }
        for (int i = stoppingStreams.Count - 1; i >= 0; i--)
        {
            var (stream, playsOut) = stoppingStreams[i];
            if (stream.Gain < 1e-3f || stream.Queued == 0) { stream.Destroy(); stoppingStreams.RemoveAt(i); }
            else if (!playsOut) stream.Gain *= .6f;
        }
    }

    /// <summary>Called when the audio device is lost. Sounds that are still playing continue on the next one.</summary>
    internal static void Disconnect()
    {
        foreach (var voice in voices) voice.Disconnect();
        foreach (var (stream, _) in stoppingStreams) stream.Destroy();
        stoppingStreams.Clear();
    }

    internal static void Reset()
    {
        Disconnect();
        voices.Clear();
        volume = 1;
    }
}

/// <summary>A sound that is being played.</summary>
sealed class Voice(SoundSource source, SoundClip clip, bool loops, float volumeFactor)
{
    static readonly float[] stereoBuffer = new float[8192];
    /// <summary>Position in the clip up to which the samples have been sent.</summary>
    internal int NextSample;

    internal readonly SoundSource Source = source;
    internal readonly SoundClip Clip = clip;
    internal readonly bool Loops = loops;
    internal double Time;
    internal bool HasEnded;
    internal SoundStream? Stream;
    internal bool HasSentAll => !Loops && NextSample >= Clip.Count;

    internal void Disconnect()
    {
        Stream?.Destroy();
        Stream = null;
    }

    /// <summary>
    /// Sends samples to the audio device: well ahead, so that a long frame causes no gap, but only a little if the source may move.
    /// </summary>
    internal void SendSamples()
    {
        if (!SoundDevice.IsAvailable || !Clip.Ready || Clip.Count == 0) return;
        if (Stream is null)
        {
            if ((Stream = SoundDevice.CreateStream(Clip.Rate)) is null) return;
            // If the sound was generated late, skip the part that should have been played already. Music always starts at the beginning, and
            // continues if the audio device was lost.
            if (!Loops) NextSample = Time < .1 ? 0 : Math.Min((int)(Time * Clip.Rate), Clip.Count - 1);
        }
        Stream.Gain = Source.CurrentVolume * volumeFactor * Mixer.Volume;
        float left = 1, right = 1;
        if (Source.IsPositional) (left, right) = Source.StereoVolumes;
        int ahead = (int)(Clip.Rate * (Source.IsPositional ? .25f : 3));
        while (NextSample < Clip.Count && Stream.Queued < ahead) SendBlock(left, right);
    }

    void SendBlock(float left, float right)
    {
        int count = Math.Min(stereoBuffer.Length / 2, Clip.Count - NextSample), second = Clip.Channels > 1 ? 1 : 0;
        var samples = Clip.Samples;
        for (int i = 0, at = NextSample * Clip.Channels; i < count; i++, at += Clip.Channels)
            (stereoBuffer[i * 2], stereoBuffer[i * 2 + 1]) = (samples[at] * left, samples[at + second] * right);
        Stream!.Queue(stereoBuffer.AsSpan(0, count * 2));
        NextSample += count;
        if (NextSample < Clip.Count) return;
        if (Loops) NextSample = 0; else Stream.Finish();
    }
}
