using System.Xml.Linq;
using static Groundwork.XmlAttributes;

namespace Groundwork;

/// <summary>An instrument of the synthesizer: waveform, envelope, filters, and position between left and right.</summary>
sealed class ToneVoice
{
    const int WaveSamples = 2048;
    readonly int rate;
    readonly float volume, attack, decay, sustain, bend, bendTime, vibrato, vibratoRate, noiseVolume, resonance, spread;
    readonly float leftGain, rightGain;
    readonly float[] lowPass, highPass;
    readonly int copies;
    readonly bool isPlucked, isNoise;
    /// <summary>
    /// Overtones with their frequency as a multiple of the tone's. If some aren't whole multiples, as in bells, each gets its own wave.
    /// </summary>
    readonly (float Ratio, float Loud)[] partials;
    readonly float[] wave;

    internal ToneVoice(XElement text, int rate)
    {
        this.rate = rate;
        var kind = ReadAttribute(text, "wave") ?? "sine";
        (isPlucked, isNoise) = (kind == "pluck", kind == "noise");
        (volume, attack, decay, sustain, Release) =
            (Number(text, "volume", .5f), Number(text, "attack", .004f), Number(text, "decay", 0), Number(text, "sustain", 0),
                Number(text, "release", .06f));
        if (text.Attribute("decay") is null) (decay, sustain) = (1, 1);
        (bend, bendTime) = ReadPair(text, "bend", .1f);
        (vibrato, vibratoRate) = ReadPair(text, "shake", 5);
        noiseVolume = Number(text, "breath", 0);
        resonance = Number(text, "ring", .7f);
        spread = Number(text, "spread", 0);
        copies = spread > 0 ? 3 : 1;
        (lowPass, highPass) = (ReadValues(text, "low"), ReadValues(text, "high"));
        float pan = Number(text, "pan", 0);
        (leftGain, rightGain) = (MathF.Min(1, 1 - pan), MathF.Min(1, 1 + pan));
        IsStereo = pan != 0 || copies > 1;
        var tones = ReadAttribute(text, "partials") is { } list ? [.. list.Split(',').Select(ValueText.Read<Vector2>).Select(one => (one.X, one.Y))]
            : GetOvertones(kind).ToArray();
        bool isHarmonic = tones.All(one => one.Item1 == MathF.Round(one.Item1));
        partials = isHarmonic ? [(1, 1)] : tones;
        wave = isHarmonic ? CreateWave(tones) : CreateWave([(1, 1)]);
    }

    internal float Release { get; }
    internal bool IsStereo { get; }

    static (float, float) ReadPair(XElement text, string name, float second) =>
        ReadAttribute(text, name) is { } pair ? ValueText.SplitWords(pair) is [var one, var other] ? (ValueText.Number(one), ValueText.Number(other))
            : (ValueText.Number(pair), second) : (0, second);
    static float[] ReadValues(XElement text, string name) => [.. ValueText.SplitWords(ReadAttribute(text, name) ?? "").Select(ValueText.Number)];

    static IEnumerable<(float, float)> GetOvertones(string kind) => kind switch
    {
        "sine" or "noise" or "pluck" => [(1, 1)],
        "triangle" => Enumerable.Range(0, 8).Select(i => (2f * i + 1, (i % 2 == 0 ? 1 : -1) / ((2f * i + 1) * (2 * i + 1)))),
        "square" => Enumerable.Range(0, 10).Select(i => (2f * i + 1, 1 / (2f * i + 1))),
        "saw" => Enumerable.Range(1, 16).Select(i => ((float)i, 1f / i)),
        _ => throw new FormatException($"there is no wave '{kind}': sine, triangle, saw, square, pluck, noise"),
    };

    /// <summary>Calculates one period of the waveform.</summary>
    static float[] CreateWave((float Ratio, float Loud)[] tones)
    {
        var drawn = new float[WaveSamples + 1];
        foreach (var (ratio, loud) in tones) for (int i = 0; i <= WaveSamples; i++) drawn[i] += loud * MathF.Sin(MathF.Tau * ratio * i / WaveSamples);
        float most = drawn.Max(MathF.Abs);
        for (int i = 0; i <= WaveSamples; i++) drawn[i] /= most;
        return drawn;
    }

    /// <summary>Adds a note to the samples. In a loop, the part beyond the end continues at the start.</summary>
    internal void AddNote(ToneNote note, float[] left, float[] right, bool loops, ToneRandom chance)
    {
        int start = (int)(note.Start * rate), length = (int)((note.Length + Release) * rate);
        if (!loops) length = Math.Min(length, left.Length - start);
        start %= left.Length;
        for (int copy = 0; copy < copies; copy++)
        {
            // With "spread" a note is played three times, with slightly different pitch and position, like three instruments.
            float side = copies == 1 ? 0 : copy - 1, pitch = note.Pitch * (1 + side * spread * .006f);
            var tone = isNoise ? new float[length] : isPlucked ? CreatePluckedTone(pitch, length) : CreateTone(pitch, length, chance);
            if (isNoise || noiseVolume > 0) AddNoise(tone, isNoise ? 1 : noiseVolume, chance);
            Filter(tone, note.Length + Release);
            ApplyEnvelope(tone, note);
            float loud = volume * note.Loudness / MathF.Sqrt(copies), toLeft = loud * leftGain * MathF.Min(1, 1 - side * .7f),
                toRight = loud * rightGain * MathF.Min(1, 1 + side * .7f);
            for (int i = 0, at = start; i < length; i++, at++)
            {
                if (at >= left.Length) at -= left.Length;
                left[at] += tone[i] * toLeft;
                if (right != left) right[at] += tone[i] * toRight;
            }
        }
    }

    float[] CreateTone(float pitch, int length, ToneRandom chance)
    {
        var tone = new float[length];
        foreach (var (ratio, loud) in partials)
        {
            float phase = copies > 1 ? (chance.NextRandom() + 1) / 2 * WaveSamples
                : 0, step = pitch * ratio * WaveSamples / rate, now = step, fade = 1;
            // High overtones of a bell fade sooner than low ones.
            float fadeFactor = partials.Length > 1 ? MathF.Exp(-ratio * 1.2f / rate) : 1;
            for (int i = 0; i < length; i++)
            {
                if (i % 32 == 0 && (bend != 0 || vibrato != 0)) now = step * GetPitchFactor(i / (float)rate);
                int at = (int)phase;
                tone[i] += loud * fade * (wave[at] + (wave[at + 1] - wave[at]) * (phase - at));
                fade *= fadeFactor;
                phase += now;
                while (phase >= WaveSamples) phase -= WaveSamples;
            }
        }
        return tone;
    }

    /// <summary>Factor for the frequency: the pitch slides to the written one at the start, and has a vibrato later.</summary>
    float GetPitchFactor(float time)
    {
        float semitones = bend * MathF.Max(0, 1 - time / bendTime);
        if (vibrato != 0) semitones += vibrato * Math.Clamp((time - .25f) * 2, 0, 1) * MathF.Sin(MathF.Tau * vibratoRate * time);
        return MathF.Pow(2, semitones / 12);
    }

    /// <summary>Simulates a plucked string: the wave repeats and loses some of its high frequencies in each period.</summary>
    float[] CreatePluckedTone(float pitch, int length)
    {
        var tone = new float[length];
        // The smoothing below delays each period by half a sample. The all-pass filter adds the remaining fraction; it works best if that isn't
        // too small.
        float period = rate / pitch + .5f;
        int size = Math.Max(2, (int)(period - .1f));
        float rest = period - size, pass = (1 - rest) / (1 + rest), before = 0, passed = 0,
            feedback = MathF.Pow(.001f, 1 / (pitch * MathF.Max(decay, .1f)));
        var line = new float[size];
        for (int k = 1; k <= Math.Min(24, size / 2 - 1); k++)
        {
            float loud = MathF.Sin(MathF.PI * k * .14f) / MathF.Pow(k, 1.15f);
            for (int i = 0; i < size; i++) line[i] += loud * MathF.Sin(MathF.Tau * k * i / size);
        }
        for (int i = 0, at = 0; i < length; i++, at = at + 1 == size ? 0 : at + 1)
        {
            float now = line[at];
            tone[i] = now * .6f;
            float damped = feedback * (.5f * now + .5f * line[at + 1 == size ? 0 : at + 1]);
            // All-pass filter, because the period is rarely a whole number of samples.
            passed = pass * (damped - passed) + before;
            before = damped;
            line[at] = passed;
        }
        return tone;
    }

    static void AddNoise(float[] tone, float loud, ToneRandom chance)
    {
        float soft = 0;
        for (int i = 0; i < tone.Length; i++)
        {
            soft += .5f * (chance.NextRandom() - soft);
            tone[i] += soft * loud;
        }
    }

    /// <summary>Applies the low-pass and high-pass filters. Several frequencies are passed through one after another during the note.</summary>
    void Filter(float[] tone, float seconds)
    {
        if (lowPass.Length > 0) ApplyFilter(tone, lowPass, seconds, isLowPass: true);
        if (highPass.Length > 0) ApplyFilter(tone, highPass, seconds, isLowPass: false);
    }

    void ApplyFilter(float[] tone, float[] frequencies, float seconds, bool isLowPass)
    {
        float state1 = 0, state2 = 0, g = 0, damp = 1 / resonance, a = 0;
        for (int i = 0; i < tone.Length; i++)
        {
            if (i % 32 == 0)
            {
                g = MathF.Tan(MathF.PI * MathF.Min(Interpolate(frequencies, i / (seconds * rate)), rate * .45f) / rate);
                a = 1 / (1 + g * (g + damp));
            }
            float rest = tone[i] - state2, band = a * (state1 + g * rest), below = state2 + g * band;
            (state1, state2) = (2 * band - state1, 2 * below - state2);
            tone[i] = isLowPass ? below : tone[i] - damp * band - below;
        }
    }

    static float Interpolate(float[] frequencies, float share)
    {
        float at = Math.Clamp(share, 0, 1) * (frequencies.Length - 1);
        int from = Math.Min((int)at, frequencies.Length - 1), to = Math.Min(from + 1, frequencies.Length - 1);
        return frequencies[from] * MathF.Pow(frequencies[to] / frequencies[from], at - from);
    }

    void ApplyEnvelope(float[] tone, ToneNote note)
    {
        int heldSamples = (int)(note.Length * rate), rise = Math.Max(1, (int)(attack * rate));
        float decayRate = MathF.Exp(-4.6f / (MathF.Max(decay, .001f) * rate)), releaseRate = MathF.Exp(-4.6f / (MathF.Max(Release, .001f) * rate)),
            above = 1 - sustain, level = 0;
        for (int i = 0; i < tone.Length; i++)
        {
            if (i < heldSamples)
            {
                if (i >= rise && !isPlucked) above *= decayRate;
                level = MathF.Min(1, i / (float)rise) * (isPlucked ? 1 : sustain + above);
            }
            else level *= releaseRate;
            tone[i] *= level;
        }
        for (int i = 0, last = Math.Min(tone.Length, rate / 200); i < last; i++) tone[^(i + 1)] *= i / (float)last;
    }
}

/// <summary>Reverb: many soft echoes that blend into each other.</summary>
static class ToneReverb
{
    static readonly int[] echoLengths = [1557, 1617, 1491, 1422], allPassLengths = [225, 556];

    internal static void AddReverb(float[] left, float[] right, int rate, float share, float seconds, bool loops)
    {
        AddReverb(left, rate, share, seconds, 0, loops);
        if (right != left) AddReverb(right, rate, share, seconds, 23, loops);
    }

    static void AddReverb(float[] dry, int rate, float share, float seconds, int offset, bool loops)
    {
        var lines = Array.ConvertAll(echoLengths, size => new DelayLine((size + offset) * rate / 44100));
        var passes = Array.ConvertAll(allPassLengths, size => new DelayLine((size + offset) * rate / 44100));
        foreach (var line in lines) line.Feedback = MathF.Pow(.001f, line.Samples.Length / (seconds * rate));
        // A loop is processed twice, so that its start already contains the reverb of its end.
        for (int round = loops ? 0 : 1; round < 2; round++)
            for (int i = 0; i < dry.Length; i++)
            {
                float wet = 0, now = dry[i] * .25f;
                foreach (var line in lines)
                {
                    float echo = line.Samples[line.Position];
                    wet += echo;
                    line.Smoothed += .6f * (echo - line.Smoothed);
                    line.Write(now + line.Smoothed * line.Feedback);
                }
                foreach (var pass in passes)
                {
                    float before = pass.Samples[pass.Position], into = wet + before * .5f;
                    pass.Write(into);
                    wet = before - into * .5f;
                }
                if (round == 1) dry[i] += wet * share;
            }
    }

    sealed class DelayLine(int size)
    {
        internal readonly float[] Samples = new float[size];
        internal int Position;
        internal float Smoothed, Feedback;
        internal void Write(float value)
        {
            Samples[Position] = value;
            if (++Position == Samples.Length) Position = 0;
        }
    }
}
