using System.Buffers.Binary;

/// <summary>
/// The stream is a row of frames: two marker bytes, the length of the payload in four bytes, low byte first, and the payload.
/// This one cuts them out of what arrives, however the network tore them.
/// </summary>
public sealed class FrameCutter
{
    public const int HeadLength = 6;
    /// <summary>No record comes near it. A longer one is announced only by a broken stream, or by somebody who wants our memory.</summary>
    public const int LongestPayload = 4 << 20;
    const int ReadSize = 4096;

    byte[] held = new byte[ReadSize * 2];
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

    /// <summary>Where the next bytes of the stream go. It grows with what has come, never with what was promised.</summary>
    public Memory<byte> Room()
    {
        if (start == end) start = end = 0;
        if (held.Length - end < ReadSize && start > 0)
        {
            held.AsSpan(start, end - start).CopyTo(held);
            (start, end) = (0, end - start);
        }
        if (held.Length - end < ReadSize) Array.Resize(ref held, held.Length * 2);
        return held.AsMemory(end, held.Length - end);
    }

    /// <summary>So many bytes have come into the room. False: a length that cannot be, after which nothing on this stream has a meaning.</summary>
    public bool Took(int count, Action<byte[]> onPayload)
    {
        end += count;
        while (end - start >= HeadLength)
        {
            int length = BinaryPrimitives.ReadInt32LittleEndian(held.AsSpan(start + 2));
            if (length is < 0 or > LongestPayload) return false;
            if (end - start - HeadLength < length) return true;
            var payload = held.AsSpan(start + HeadLength, length).ToArray();
            start += HeadLength + length;
            onPayload(payload);
        }
        return true;
    }
}
