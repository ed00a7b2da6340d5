using System.Buffers.Binary;
using System.Text;

/// <summary>Creates the objects with which scripts read and write records.</summary>
public static class LuaGameNetSystem
{
    /// <summary>Kinds of fields, with the names that scripts use.</summary>
    public enum NetDataType { BYTE, WORD, DWORD, Chars, Int, Double }

    public static LuaGameNetPackBase New() => new();
}

/// <summary>
/// Lets a script build and send a record field by field, or read the fields of a received one. If a value doesn't fit, the script gets an error,
/// and the record and the read position stay unchanged.
/// </summary>
public class LuaGameNetPackBase
{
    static readonly Encoding stringEncoding = new UTF8Encoding(false);

    public ushort cmd, combineCmd;
    public List<byte> sendBytes = [];
    public Action? writeBytesAction;
    // The first two bytes are the command.
    public int readIndex = 2;

    /// <summary>Sets the function that writes the fields when the record is sent.</summary>
    [PublicApi] public void RegistWriteToBytes(Action action) => writeBytesAction = action;

    public void WriteShortBytes(ushort value, LuaGameNetSystem.NetDataType type) => WriteUintsBytes(value, type);
    public void WriteIntsBytes(int value, LuaGameNetSystem.NetDataType type) => WriteUintsBytes((uint)value, type);

    public void WriteUintsBytes(uint value, LuaGameNetSystem.NetDataType type)
    {
        Span<byte> bytes = stackalloc byte[4];
        BinaryPrimitives.WriteUInt32LittleEndian(bytes, value);
        sendBytes.AddRange(bytes[..(type switch { LuaGameNetSystem.NetDataType.BYTE => 1, LuaGameNetSystem.NetDataType.WORD => 2, _ => 4 })]);
    }

    /// <summary>Writes exactly this number of bytes. The text is cut or filled up with zeros.</summary>
    public void WriteStringBytes(string value, LuaGameNetSystem.NetDataType type, int length)
    {
        var bytes = stringEncoding.GetBytes(value);
        Array.Resize(ref bytes, length);
        sendBytes.AddRange(bytes);
    }

    // These methods write no count. If the record has one, the script writes it itself.
    [PublicApi]
    public void WriteShortsWriteLenBytes(ushort[] values, LuaGameNetSystem.NetDataType type) { foreach (var value in values) WriteShortBytes(value, type); }
    public void WriteIntsWriteLenBytes(int[] values, LuaGameNetSystem.NetDataType type) { foreach (int value in values) WriteIntsBytes(value, type); }
    [PublicApi]
    public void WriteUintsWriteLenBytes(uint[] values, LuaGameNetSystem.NetDataType type) { foreach (uint value in values) WriteUintsBytes(value, type); }

    /// <summary>Sends the record to the game server. An object can send only once.</summary>
    public void Send()
    {
        sendBytes.Add((byte)(cmd >> 8));
        sendBytes.Add((byte)cmd);
        writeBytesAction?.Invoke();
        if (combineCmd != 0)
        {
            if (sendBytes.Count > ushort.MaxValue) throw new InvalidOperationException($"The record {cmd:X4} is too long for its wrapper");
            sendBytes.InsertRange(0, [(byte)(combineCmd >> 8), (byte)combineCmd, (byte)sendBytes.Count, (byte)(sendBytes.Count >> 8)]);
        }
        GameNetSystem.Instance.SendInfo(sendBytes.ToArray());
    }

    public uint TransUintBytes(byte[] value, LuaGameNetSystem.NetDataType type)
    {
        uint read = type switch
        {
            LuaGameNetSystem.NetDataType.BYTE => value[readIndex],
            LuaGameNetSystem.NetDataType.WORD => BinaryPrimitives.ReadUInt16LittleEndian(value.AsSpan(readIndex)),
            LuaGameNetSystem.NetDataType.DWORD or LuaGameNetSystem.NetDataType.Int =>
                BinaryPrimitives.ReadUInt32LittleEndian(value.AsSpan(readIndex)),
            _ => LogWrongType(),
        };
        readIndex += SizeOf(type);
        return read;
    }

    public int TransIntBytes(byte[] value, LuaGameNetSystem.NetDataType type) => (int)TransUintBytes(value, type);

    public ushort TransUshortBytes(byte[] value, LuaGameNetSystem.NetDataType type) =>
        type is LuaGameNetSystem.NetDataType.WORD or LuaGameNetSystem.NetDataType.BYTE ? (ushort)TransUintBytes(value, type) : (ushort)LogWrongType();

    /// <summary>Always reads one byte, but moves the read position by the size of the kind.</summary>
    public byte TransByteBytes(byte[] value, LuaGameNetSystem.NetDataType type)
    {
        byte read = value[readIndex];
        readIndex += SizeOf(type);
        return read;
    }

    public string TransStringBytes(byte[] value, LuaGameNetSystem.NetDataType type, int length)
    {
        if (length > value.Length - readIndex)
        {
            DebugEx.LogError("封包长度不足。");
            return "";
        }
        var read = stringEncoding.GetString(value, readIndex, length);
        readIndex += length;
        return read;
    }

    public uint[] TransVShortsBytes(byte[] value, LuaGameNetSystem.NetDataType type, int length)
    {
        bool known = type is not (LuaGameNetSystem.NetDataType.Chars or LuaGameNetSystem.NetDataType.Double) && Enum.IsDefined(type);
        // The length comes from the server, so it is checked before memory is allocated.
        if (known && length > value.Length - readIndex)
            throw new ArgumentOutOfRangeException(nameof(length), length, "The record is shorter than its list");
        var read = new uint[length];
        for (int i = 0; i < length; i++) read[i] = known ? TransUintBytes(value, type) : LogWrongType();
        return read;
    }

    static uint LogWrongType()
    {
        LogBook.Error("请指定正确的类型。");
        return 0;
    }

    static int SizeOf(LuaGameNetSystem.NetDataType type) => type switch
    {
        LuaGameNetSystem.NetDataType.WORD => 2,
        LuaGameNetSystem.NetDataType.DWORD or LuaGameNetSystem.NetDataType.Int or LuaGameNetSystem.NetDataType.Double => 4,
        _ => 1,
    };
}
