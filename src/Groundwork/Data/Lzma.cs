using System.Buffers.Binary;
using System.Reflection;
using SharpCompress.Compressors.LZMA;

namespace Groundwork;

/// <summary>LZMA compression for archives and voice messages: 5 bytes of settings, followed by the compressed data.</summary>
static class Lzma
{
    internal const int HeaderLength = 5;

    /// <summary>Decompresses a stream. Throws if the result exceeds the limit.</summary>
    /// <param name="size">Decompressed size if the file contains it, otherwise -1 to read up to the end mark.</param>
    internal static void Unpack(byte[] header, Stream packed, long size, Stream to, long limit, Action<long, long>? progress = null)
    {
        if (size > limit) throw TooLarge(limit);
        // The header says how much memory the decoder allocates. More than the size of the result is never needed, so limit it to that.
        long maxDictionarySize = Math.Max(4096, size < 0 ? limit : size);
        uint dictionarySize = BinaryPrimitives.ReadUInt32LittleEndian(header.AsSpan(1));
        if (dictionarySize > maxDictionarySize) BinaryPrimitives.WriteUInt32LittleEndian(header.AsSpan(1), (uint)maxDictionarySize);
        using var unpacked = LzmaStream.Create(header, packed, packed.CanSeek ? packed.Length - packed.Position : -1, size, leaveOpen: true);
        Copy(unpacked, to, limit, written => progress?.Invoke(packed.CanSeek ? packed.Position : 0, written));
    }

    /// <summary>Returns the number of bytes copied.</summary>
    internal static long Copy(Stream from, Stream to, long limit, Action<long>? progress = null)
    {
        var buffer = new byte[1 << 16];
        long copied = 0;
        for (int read; (read = from.Read(buffer)) > 0; progress?.Invoke(copied))
        {
            copied += read;
            if (copied > limit) throw TooLarge(limit);
            to.Write(buffer, 0, read);
        }
        return copied;
    }

    static InvalidDataException TooLarge(long limit) => new($"Unpacks to more than {limit} bytes");

    /// <summary>Sets an encoder option that the library has no public property for.</summary>
    internal static void SetEncoderOption(LzmaEncoderProperties properties, string name, object value)
    {
        var names = (Array)Field("_propIDs").GetValue(properties)!;
        var values = (object[])Field("_properties").GetValue(properties)!;
        values[Enumerable.Range(0, names.Length).First(i => $"{names.GetValue(i)}" == name)] = value;

        static FieldInfo Field(string field) => typeof(LzmaEncoderProperties).GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!;
    }
}
