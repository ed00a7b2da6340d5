using SharpCompress.Compressors.LZMA;

namespace Groundwork;

/// <summary>Compresses voice messages for sending. All clients must write the same header, 6F 17 00 00 00,
/// so the dictionary has only 23 bytes.</summary>
public static class VoicePacking
{
    const int DictionaryBytes = 23, FastBytes = 128, PositionBits = 2;

    public static byte[] Pack(ReadOnlySpan<byte> voice)
    {
        var settings = new LzmaEncoderProperties(eos: true, DictionaryBytes, FastBytes);
        Lzma.SetEncoderOption(settings, "LitPosBits", PositionBits);
        Lzma.SetEncoderOption(settings, "Algorithm", 1);
        var packed = new MemoryStream();
        using (var stream = LzmaStream.Create(settings, isLzma2: false, packed))
        {
            packed.Write(stream.Properties);
            stream.Write(voice);
        }
        return packed.ToArray();
    }

    /// <summary>Throws if the data is no voice message or exceeds the limit.</summary>
    public static byte[] Unpack(byte[] packed, int limit)
    {
        if (packed.Length < Lzma.HeaderLength) throw new InvalidDataException("No packed voice");
        var voice = new MemoryStream();
        var rest = new MemoryStream(packed, Lzma.HeaderLength, packed.Length - Lzma.HeaderLength);
        Lzma.Unpack(packed[..Lzma.HeaderLength], rest, size: -1, voice, limit);
        return voice.ToArray();
    }
}
