using System.Buffers.Binary;

/// <summary>
/// Scrambles sent frames and unscrambles received ones. The key for sending changes with each frame; both sides calculate it from the number of
/// frames. The key for receiving is constant. The server uses the same class with the roles swapped.
/// </summary>
public class GameNetEncode
{
    readonly byte[] gSendKeyBytes = new byte[4];

    public int KeyEncodeIndex { get; set; } = ScramblerKeys.FirstIndex;

    /// <summary>Calculates the key for the next frame.</summary>
    public void ConfigEncodeKey() =>
        BinaryPrimitives.WriteUInt32LittleEndian(gSendKeyBytes, (uint)ScramblerKeys.Table[KeyEncodeIndex++ & 1023] ^ ScramblerKeys.Mask);

    public byte[] BaseXorAdd(byte[] buffer)
    {
        ConfigEncodeKey();
        return BaseXorAdd(buffer, gSendKeyBytes);
    }

    public byte[] BaseXorSub(byte[] buffer) => BaseXorSub(buffer, ScramblerKeys.Receive);

    /// <summary>Used by the server to unscramble a frame from the client.</summary>
    public byte[] ServerXorSub(byte[] buffer)
    {
        ConfigEncodeKey();
        return BaseXorSub(buffer, gSendKeyBytes);
    }

    /// <summary>Used by the server to scramble a frame for the client.</summary>
    public byte[] ServerXorAdd(byte[] buffer) => BaseXorAdd(buffer, ScramblerKeys.Receive);

    /// <summary>Changes the buffer in place. Each byte is combined with its position, the sum of the plain bytes before it, and the key.</summary>
    public byte[] BaseXorAdd(byte[] buffer, byte[] key)
    {
        byte sum = 0;
        for (int i = 0, k = 0; i < buffer.Length; i++)
        {
            var plain = buffer[i];
            buffer[i] = (byte)(plain ^ i ^ sum ^ key[k] ^ ScramblerKeys.Constant);
            sum += plain;
            if (++k == key.Length) k = 0;
        }
        return buffer;
    }

    public byte[] BaseXorSub(byte[] buffer, byte[] key)
    {
        byte sum = 0;
        for (int i = 0, k = 0; i < buffer.Length; i++)
        {
            var plain = (byte)(buffer[i] ^ i ^ sum ^ key[k] ^ ScramblerKeys.Constant);
            buffer[i] = plain;
            sum += plain;
            if (++k == key.Length) k = 0;
        }
        return buffer;
    }
}
