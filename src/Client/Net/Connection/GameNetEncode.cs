using System.Buffers.Binary;

/// <summary>
/// Scrambles what one connection sends and unscrambles what it receives. The key for sending changes with every frame and
/// is never sent along: both ends count. The key for receiving stays. The server holds the same object the other way round.
/// </summary>
public class GameNetEncode
{
    readonly byte[] gSendKeyBytes = new byte[4];

    public int KeyEncodeIndex { get; set; } = ScramblerKeys.FirstIndex;

    /// <summary>Works out the key of the next frame.</summary>
    public void ConfigEncodeKey() =>
        BinaryPrimitives.WriteUInt32LittleEndian(gSendKeyBytes, (uint)ScramblerKeys.Table[KeyEncodeIndex++ & 1023] ^ ScramblerKeys.Mask);

    public byte[] BaseXorAdd(byte[] buffer)
    {
        ConfigEncodeKey();
        return BaseXorAdd(buffer, gSendKeyBytes);
    }

    public byte[] BaseXorSub(byte[] buffer) => BaseXorSub(buffer, ScramblerKeys.Receive);

    /// <summary>What the server does with a frame that the client scrambled.</summary>
    public byte[] ServerXorSub(byte[] buffer)
    {
        ConfigEncodeKey();
        return BaseXorSub(buffer, gSendKeyBytes);
    }

    /// <summary>What the server does with a frame that the client will unscramble.</summary>
    public byte[] ServerXorAdd(byte[] buffer) => BaseXorAdd(buffer, ScramblerKeys.Receive);

    /// <summary>In place: each byte by its position, the sum of the plain bytes before it and the key.</summary>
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
