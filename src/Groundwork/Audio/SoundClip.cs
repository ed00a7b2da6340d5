namespace Groundwork;

/// <summary>A sound as samples between -1 and 1, those of several channels side by side. Long ones may still be on their way.</summary>
[ReadsAsset("sound", typeof(SoundClip), Folder = "sounds")]
public sealed class SoundClip : LiveObject
{
    /// <summary>Sounds longer than this are made in the background.</summary>
    const float Quick = 2;
    static readonly Dictionary<string, SoundClip?> known = [];
    static Dictionary<string, string>? written;
    readonly Lazy<float[]> samples;
    bool isBeingMade;

    internal SoundClip(string name, int count, int channels, int rate, Func<float[]> make)
    {
        (Name, Count, Channels, Rate, samples) = (name, count, channels, rate, new(make));
        // Without loudspeakers nobody hears it, and making music takes long.
        if (SoundDevice.Present) _ = Ready;
    }

    /// <summary>A silent clip to be filled.</summary>
    public SoundClip(string name, int count, int channels, int rate)
    {
        var silence = new float[Math.Max(0, count) * channels];
        (Name, Count, Channels, Rate, samples) = (name, Math.Max(0, count), channels, rate, new(silence));
    }

    /// <summary>Samples of each channel.</summary>
    public int Count { get; }
    public int Channels { get; }
    /// <summary>Samples a second.</summary>
    public int Rate { get; }
    /// <summary>In seconds.</summary>
    public float Length => Rate > 0 ? Count / (float)Rate : 0;
    /// <summary>Whether it can be played now. The first question has a long sound made in the background, and a short one at once.</summary>
    internal bool Ready
    {
        get
        {
            if (samples.IsValueCreated) return true;
            if (Length <= Quick) return samples.Value.Length > 0;
            if (!isBeingMade) Background.Run(() => _ = samples.Value);
            isBeingMade = true;
            return false;
        }
    }
    /// <summary>Waits for a sound that is still being made.</summary>
    internal float[] Samples => samples.Value;

    /// <summary>Copies as many as fit, beginning with this sample of each channel; the rest of the array stays as it is.</summary>
    public void Read(float[] into, int from = 0)
    {
        from = Math.Clamp(from, 0, Count) * Channels;
        Array.Copy(Samples, from, into, 0, Math.Min(into.Length, Samples.Length - from));
    }

    public void Write(ReadOnlySpan<float> values, int from = 0)
    {
        from = Math.Clamp(from, 0, Count) * Channels;
        values[..Math.Min(values.Length, Samples.Length - from)].CopyTo(Samples.AsSpan(from));
    }

    static SoundClip Read(AssetFile file) => ToneScore.Read(file.Name, file.Xml).Clip();

    /// <summary>A sound that tables name and nobody made: a short soft tone, a little different for each name.</summary>
    static SoundClip StandIn(string name)
    {
        int step = 0;
        foreach (char letter in name) step = (step * 7 + letter) % 5;
        return ToneScore.Read(name, new("sound", new System.Xml.Linq.XElement("tone", new System.Xml.Linq.XAttribute("decay", .25f), $"{"DEGAB"[step]}5:.08"))).Clip();
    }

    /// <summary>By the name of its file, in whatever folder below assets/sounds; none when there is no such sound.</summary>
    public static SoundClip? Find(string name)
    {
        if (known.TryGetValue(name, out var found) && found is null or { Gone: false }) return found;
        written ??= AssetFolder.ByName(AssetFolder.Files("sounds").Where(file => AssetKinds.Of(file)?.Kind is "sound" or "wave"));
        return known[name] = written.TryGetValue(name, out var file) ? (SoundClip?)AssetKinds.Read(new(name, AssetKinds.Of(file)!.Value.Kind, () => AssetFolder.Bytes(file))) : null;
    }
}

/// <summary>Recorded sounds: WAV files with 16-bit or floating samples.</summary>
[ReadsAsset("wave", typeof(SoundClip), Endings = ".wav")]
static class WaveFile
{
    static SoundClip Read(AssetFile file) => Read(file.Name, file.Bytes);

    internal static SoundClip Read(string name, byte[] bytes)
    {
        if (bytes.Length < 12 || BitConverter.ToUInt32(bytes, 0) != 0x46464952) throw new FormatException("this is no WAV file");
        int channels = 0, rate = 0, bits = 0;
        for (int at = 12; at + 8 <= bytes.Length;)
        {
            uint part = BitConverter.ToUInt32(bytes, at);
            int from = at + 8, size = (int)Math.Min(BitConverter.ToUInt32(bytes, at + 4), (uint)(bytes.Length - from));
            if (part == 0x20746D66 && size >= 16)
                (channels, rate, bits) = (BitConverter.ToUInt16(bytes, from + 2), BitConverter.ToInt32(bytes, from + 4), BitConverter.ToUInt16(bytes, from + 14));
            if (part == 0x61746164 && channels > 0 && rate > 0 && bits is 16 or 32)
            {
                var clip = new SoundClip(name, size / (bits / 8) / channels, channels, rate);
                var samples = clip.Samples;
                for (int i = 0; i < samples.Length; i++) samples[i] = bits == 16 ? BitConverter.ToInt16(bytes, from + i * 2) / 32768f : BitConverter.ToSingle(bytes, from + i * 4);
                return clip;
            }
            at = from + size + (size & 1);
        }
        throw new FormatException("the WAV file has no samples of 16 or 32 bits");
    }
}
