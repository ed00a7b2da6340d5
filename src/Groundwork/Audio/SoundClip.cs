namespace Groundwork;

/// <summary>
/// A sound as samples from -1 to 1, with the channels interleaved. Long sounds are generated in the background and may not be ready yet.
/// </summary>
[ReadsAsset("sound", typeof(SoundClip), Folder = "sounds")]
public sealed class SoundClip : LiveObject
{
    /// <summary>Sounds up to this many seconds are generated at once, longer ones in the background.</summary>
    const float MaxImmediateSeconds = 2;
    static readonly Dictionary<string, SoundClip?> cache = [];
    static Dictionary<string, string>? files;
    readonly Lazy<float[]> samples;
    bool isBeingGenerated;

    internal SoundClip(string name, int count, int channels, int rate, Func<float[]> make)
    {
        Name = name;
        Count = count;
        Channels = channels;
        Rate = rate;
        samples = new(make);
        // Without an audio device the music isn't generated, because that takes long and nobody would hear it.
        if (SoundDevice.IsAvailable) _ = Ready;
    }

    /// <summary>Creates a silent clip that can be filled with samples.</summary>
    public SoundClip(string name, int count, int channels, int rate)
    {
        var silence = new float[Math.Max(0, count) * channels];
        Name = name;
        Count = Math.Max(0, count);
        Channels = channels;
        Rate = rate;
        samples = new(silence);
    }

    /// <summary>Number of samples in each channel.</summary>
    public int Count { get; }
    public int Channels { get; }
    /// <summary>Samples per second.</summary>
    public int Rate { get; }
    /// <summary>In seconds.</summary>
    public float Length => Rate > 0 ? Count / (float)Rate : 0;
    /// <summary>
    /// True if the clip can be played now. The first call generates a short sound at once, and starts to generate a long one in the background.
    /// </summary>
    internal bool Ready
    {
        get
        {
            if (samples.IsValueCreated) return true;
            if (Length <= MaxImmediateSeconds) return samples.Value.Length > 0;
            if (!isBeingGenerated) Background.Run(() => _ = samples.Value);
            isBeingGenerated = true;
            return false;
        }
    }
    /// <summary>Waits if the sound is still being generated.</summary>
    internal float[] Samples => samples.Value;

    /// <summary>
    /// Copies samples to the array, starting at this sample of each channel. If the clip ends earlier, the rest of the array stays unchanged.
    /// </summary>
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

    static SoundClip Read(AssetFile file) => ToneScore.Read(file.Name, file.Xml).CreateClip();

    /// <summary>
    /// A placeholder for a sound that tables refer to but that doesn't exist yet: a short soft tone whose pitch depends on the name.
    /// </summary>
    static SoundClip StandIn(string name)
    {
        int step = 0;
        foreach (char letter in name) step = (step * 7 + letter) % 5;
        return ToneScore.Read(name,
            new("sound", new System.Xml.Linq.XElement("tone", new System.Xml.Linq.XAttribute("decay", .25f), $"{"DEGAB"[step]}5:.08"))).CreateClip();
    }

    /// <summary>Finds a sound by its file name in any subfolder of assets/sounds. Returns null if there is none.</summary>
    public static SoundClip? Find(string name)
    {
        if (cache.TryGetValue(name, out var found) && found is null or { IsDestroyed: false }) return found;
        files ??= AssetFolder.IndexByName(AssetFolder.FindFiles("sounds").Where(file => AssetKinds.Identify(file)?.Kind is "sound" or "wave"));
        return cache[name] = files.TryGetValue(name, out var file)
            ? (SoundClip?)AssetKinds.Read(new(name, AssetKinds.Identify(file)!.Value.Kind, () => AssetFolder.ReadBytes(file))) : null;
    }
}

/// <summary>Reads WAV files with 16-bit or floating-point samples.</summary>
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
            uint chunkId = BitConverter.ToUInt32(bytes, at);
            int from = at + 8, size = (int)Math.Min(BitConverter.ToUInt32(bytes, at + 4), (uint)(bytes.Length - from));
            if (chunkId == 0x20746D66 && size >= 16)
                (channels, rate, bits) =
                    (BitConverter.ToUInt16(bytes, from + 2), BitConverter.ToInt32(bytes, from + 4), BitConverter.ToUInt16(bytes, from + 14));
            if (chunkId == 0x61746164 && channels > 0 && rate > 0 && bits is 16 or 32)
            {
                var clip = new SoundClip(name, size / (bits / 8) / channels, channels, rate);
                var samples = clip.Samples;
                for (int i = 0; i < samples.Length; i++) samples[i] = bits == 16 ? BitConverter.ToInt16(bytes, from + i * 2) / 32768f
                    : BitConverter.ToSingle(bytes, from + i * 4);
                return clip;
            }
            at = from + size + (size & 1);
        }
        throw new FormatException("the WAV file has no samples of 16 or 32 bits");
    }
}
