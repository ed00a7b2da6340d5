using Concentus;
using Concentus.Enums;

/// <summary>Recording format of voice messages. The length is the maximum in seconds.</summary>
public static class VoiceSettings
{
    /// <summary>Volume factor for played messages, because microphones are quiet.</summary>
    internal const float playbackGain = 4;
    public const int frequency = 16000, length = 8;
}

/// <summary>Compresses voice messages for the transfer to other players, and decompresses them.</summary>
[HiddenFromLua]
public static class VoiceCodec
{
    /// <summary>The sound is encoded in frames of 20 ms. Each is preceded by its length in one byte.</summary>
    const int FrameSamples = VoiceSettings.frequency / 50, MaxFrameBytes = byte.MaxValue, BitsPerSecond = 20000;
    const int MaxSamples = VoiceSettings.frequency * VoiceSettings.length;

    static VoiceCodec() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    public static byte[] Encode(ReadOnlySpan<float> samples)
    {
        using var encoder = OpusCodecFactory.CreateEncoder(VoiceSettings.frequency, 1, OpusApplication.OPUS_APPLICATION_VOIP);
        encoder.Bitrate = BitsPerSecond;
        var voice = new MemoryStream();
        Span<float> frame = stackalloc float[FrameSamples];
        Span<byte> packet = stackalloc byte[MaxFrameBytes];
        for (int at = 0; at < Math.Min(samples.Length, MaxSamples); at += FrameSamples)
        {
            frame.Clear();
            samples[at..Math.Min(at + FrameSamples, samples.Length)].CopyTo(frame);
            int size = encoder.Encode(frame, FrameSamples, packet, MaxFrameBytes);
            voice.WriteByte((byte)size);
            voice.Write(packet[..size]);
        }
        return VoicePacking.Pack(voice.ToArray());
    }

    /// <summary>Throws if the data is invalid, because it comes from other players.</summary>
    public static float[] Decode(byte[] packed)
    {
        ReadOnlySpan<byte> voice = VoicePacking.Unpack(packed, MaxSamples / FrameSamples * (MaxFrameBytes + 1));
        using var decoder = OpusCodecFactory.CreateDecoder(VoiceSettings.frequency, 1);
        var samples = new List<float>();
        Span<float> frame = stackalloc float[FrameSamples];
        while (voice.Length > 0 && samples.Count < MaxSamples)
        {
            int size = voice[0];
            if (size >= voice.Length) throw new InvalidDataException("The recording ends in the middle of a frame");
            foreach (float one in frame[..decoder.Decode(voice[1..(size + 1)], frame, FrameSamples)])
                samples.Add(Math.Clamp(one * VoiceSettings.playbackGain, -1, 1));
            voice = voice[(size + 1)..];
        }
        return [.. samples];
    }
}
