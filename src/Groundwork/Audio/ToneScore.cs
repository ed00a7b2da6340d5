using System.Text.RegularExpressions;
using System.Xml.Linq;
using static Groundwork.XmlAttributes;

namespace Groundwork;

/// <summary>A note: start and length in seconds, frequency (0 for noise), and loudness.</summary>
readonly record struct ToneNote(float Start, float Length, float Pitch, float Loudness);

/// <summary>
/// A sound or a piece of music written as text, with one voice per instrument. "A4:1.5" is a note of 1.5 beats, "C3+E3+G3" a chord, "-" a pause,
/// "x" a drum beat without pitch. "!" makes a note louder, "?" softer. A note without a length is as long as the one before. "|" separates bars.
/// "{name}" inserts a phrase.
/// </summary>
sealed partial class ToneScore
{
    readonly string name;
    readonly XElement text;
    readonly List<(ToneVoice Voice, List<ToneNote> Notes)> parts = [];
    readonly float beat, bar, reverbVolume, reverbSeconds, peakVolume;
    readonly bool loops, isStereo;
    readonly int rate, count;

    internal static ToneScore Read(string name, XElement text) => new(name, text);

    ToneScore(string name, XElement text)
    {
        (this.name, this.text) = (name, text);
        loops = ReadAttribute(text, "loop") is "true";
        beat = Number(text, "beat", 1);
        bar = Number(text, "bar", 4);
        peakVolume = Number(text, "peak", .7f);
        rate = (int)Number(text, "rate", loops ? 32000 : 44100);
        (reverbVolume, reverbSeconds) = ReadAttribute(text, "room") is { } room && ValueText.SplitWords(room) is [var share, var seconds]
            ? (ValueText.Number(share), ValueText.Number(seconds)) : (0, 0);
        float end = 0, length = 0;
        foreach (var element in text.Elements("tone"))
        {
            var voice = new ToneVoice(element, rate);
            var notes = new List<ToneNote>();
            length = MathF.Max(length, ReadNotes(element, notes));
            foreach (var note in notes) end = MathF.Max(end, note.Start + note.Length + voice.Release);
            parts.Add((voice, notes));
            isStereo |= voice.IsStereo;
        }
        if (parts.Count == 0) throw new FormatException("it has no tones");
        isStereo |= loops;
        count = (int)((loops ? length : end + reverbSeconds * .8f) * rate);
    }

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex PhrasePattern();
    [GeneratedRegex(@"^(?<chord>-|x|[A-G][#b]?\d(\+[A-G][#b]?\d)*)(:(?<beats>[0-9.]+))?(?<loud>[!?]*)$")]
    private static partial Regex NotePattern();

    /// <summary>
    /// Adds the notes of a voice to the list and returns its length in seconds. loose="0.01" varies their starts and loudness a little, as a
    /// musician would.
    /// </summary>
    float ReadNotes(XElement part, List<ToneNote> notes)
    {
        var score = part.Value;
        for (int depth = 0; depth < 4 && score.Contains('{'); depth++) score = PhrasePattern().Replace(score, GetPhrase);
        float at = Number(part, "at", 0) / beat, beats = 1, inaccuracy = Number(part, "loose", 0);
        var chance = new ToneRandom(name + parts.Count);
        foreach (var word in score.Split((char[])[' ', '\n', '\r', '\t'], StringSplitOptions.RemoveEmptyEntries))
        {
            if (word == "|")
            {
                if (MathF.Abs(at / bar - MathF.Round(at / bar)) > .001f)
                    throw new FormatException($"a bar ends at beat {at}, which is no multiple of {bar}");
                continue;
            }
            if (NotePattern().Match(word) is not { Success: true } match) throw new FormatException($"'{word}' is no note");
            if (match.Groups["beats"].Success) beats = ValueText.Number(match.Groups["beats"].Value);
            float loud = match.Groups["loud"].Value switch { "!" => 1.3f, "!!" => 1.6f, "?" => .7f, "??" => .45f, _ => 1 };
            if (match.Groups["chord"].Value is not "-" and var chord)
                foreach (var one in chord.Split('+'))
                    notes.Add(new(MathF.Max(0, at * beat + inaccuracy * chance.NextRandom()), beats * beat, one == "x" ? 0
                        : GetFrequency(one), loud * (1 + inaccuracy * 8 * chance.NextRandom())));
            at += beats;
        }
        return at * beat;
    }

    string GetPhrase(Match mark) =>
        text.Elements("phrase").FirstOrDefault(one => ReadAttribute(one, "name") == mark.Groups[1].Value)?.Value
            ?? throw new FormatException($"there is no phrase {mark.Value}");

    static float GetFrequency(string note)
    {
        int key = "C D EF G A B".IndexOf(note[0]) + (note[1] == '#' ? 1 : note[1] == 'b' ? -1 : 0) + 12 * (note[^1] - '4');
        return 440 * MathF.Pow(2, (key - 9) / 12);
    }

    /// <summary>Creates the clip. Its samples are only generated when they are needed.</summary>
    internal SoundClip CreateClip() => new(name, count, isStereo ? 2 : 1, rate, Render);

    float[] Render()
    {
        var left = new float[count];
        var right = isStereo ? new float[count] : left;
        var chance = new ToneRandom(name);
        foreach (var (voice, notes) in parts) foreach (var note in notes) voice.AddNote(note, left, right, loops, chance);
        if (reverbVolume > 0) ToneReverb.AddReverb(left, right, rate, reverbVolume, reverbSeconds, loops);
        float loudest = 0;
        foreach (float value in left) loudest = MathF.Max(loudest, MathF.Abs(value));
        foreach (float value in right) loudest = MathF.Max(loudest, MathF.Abs(value));
        float gain = loudest > 0 ? peakVolume / loudest : 0;
        var samples = new float[count * (isStereo ? 2 : 1)];
        for (int i = 0; i < count; i++)
            if (isStereo) (samples[i * 2], samples[i * 2 + 1]) = (left[i] * gain, right[i] * gain); else samples[i] = left[i] * gain;
        if (!loops) FadeOutEnd(samples);
        return samples;
    }

    /// <summary>Fades out at the very end, to avoid a click.</summary>
    void FadeOutEnd(float[] samples)
    {
        int last = Math.Min(samples.Length, rate / 50 * (isStereo ? 2 : 1));
        for (int i = 0; i < last; i++) samples[^(i + 1)] *= i / (float)last;
    }
}

/// <summary>Random numbers that are the same in every run, so that sounds don't change.</summary>
sealed class ToneRandom
{
    uint state = 2463534242;
    internal ToneRandom(string seed) { foreach (char letter in seed) state = state * 31 + letter | 1; }

    /// <summary>The next number, between -1 and 1.</summary>
    internal float NextRandom()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (int)state / 2147483648f;
    }
}
