using System.Buffers.Binary;

/// <summary>
/// Splits the received stream into frames. A frame has two marker bytes, the payload's length as a little-endian 32-bit number, and the payload.
/// </summary>
public sealed class Framing
{
    public const int HeadLength = 6;
    /// <summary>
    /// Maximum payload in bytes, far more than any record needs. A larger value means a broken stream or an attempt to use up the memory.
    /// </summary>
    public const int MaxPayloadLength = 4 << 20;
    const int ReadSize = 4096;

    byte[] buffer = new byte[ReadSize * 2];
    int start, end;

    public static byte[] Pack(ReadOnlySpan<byte> payload)
    {
        var frame = new byte[HeadLength + payload.Length];
        frame[0] = 0xFF;
        frame[1] = 0xCC;
        BinaryPrimitives.WriteInt32LittleEndian(frame.AsSpan(2), payload.Length);
        payload.CopyTo(frame.AsSpan(HeadLength));
        return frame;
    }

    /// <summary>Buffer for the next bytes of the stream. It grows with the received data, not with the announced length.</summary>
    public Memory<byte> GetBuffer()
    {
        if (start == end) start = end = 0;
        if (buffer.Length - end < ReadSize && start > 0)
        {
            buffer.AsSpan(start, end - start).CopyTo(buffer);
            (start, end) = (0, end - start);
        }
        if (buffer.Length - end < ReadSize) Array.Resize(ref buffer, buffer.Length * 2);
        return buffer.AsMemory(end, buffer.Length - end);
    }

    /// <summary>
    /// Handles the bytes that were written into the buffer. Returns false if a frame announces an impossible length; the stream can't be read any
    /// further then.
    /// </summary>
    public bool OnBytesReceived(int count, Action<byte[]> onPayload)
    {
        end += count;
        while (end - start >= HeadLength)
        {
            int length = BinaryPrimitives.ReadInt32LittleEndian(buffer.AsSpan(start + 2));
            if (length is < 0 or > MaxPayloadLength) return false;
            if (end - start - HeadLength < length) return true;
            var payload = buffer.AsSpan(start + HeadLength, length).ToArray();
            start += HeadLength + length;
            onPayload(payload);
        }
        return true;
    }
}
