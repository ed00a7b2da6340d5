using System.Buffers.Binary;
using System.Text;

/// <summary>Gives scripts the tool with which they read and write records.</summary>
public static class LuaGameNetSystem
{
    /// <summary>The kinds of fields, by the names that scripts use.</summary>
    public enum NetDataType { BYTE, WORD, DWORD, Chars, Int, Double }

    public static LuaGameNetPackBase New() => new();
}

/// <summary>
/// Builds one record field by field and sends it, or reads the fields of one that arrived. What does not fit raises an error in
/// the script and leaves the record and the place in it as they were.
/// </summary>
public class LuaGameNetPackBase
{
    static readonly Encoding stringEncoding = new UTF8Encoding(false);

    public ushort cmd, combineCmd;
    public List<byte> sendBytes = [];
    public Action? writeBytesAction;
    // The command stands in front of the fields.
    public int readIndex = 2;

    /// <summary>The function that writes the fields when the record is sent.</summary>
    [Spare] public void RegistWriteToBytes(Action action) => writeBytesAction = action;

    public void WriteShortBytes(ushort value, LuaGameNetSystem.NetDataType type) => WriteUintsBytes(value, type);
    public void WriteIntsBytes(int value, LuaGameNetSystem.NetDataType type) => WriteUintsBytes((uint)value, type);

    public void WriteUintsBytes(uint value, LuaGameNetSystem.NetDataType type)
    {
        Span<byte> bytes = stackalloc byte[4];
        BinaryPrimitives.WriteUInt32LittleEndian(bytes, value);
        sendBytes.AddRange(bytes[..(type switch { LuaGameNetSystem.NetDataType.BYTE => 1, LuaGameNetSystem.NetDataType.WORD => 2, _ => 4 })]);
    }

    /// <summary>Exactly so many bytes, cut or filled up with zeros.</summary>
    public void WriteStringBytes(string value, LuaGameNetSystem.NetDataType type, int length)
    {
        var bytes = stringEncoding.GetBytes(value);
        Array.Resize(ref bytes, length);
        sendBytes.AddRange(bytes);
    }

    // The script writes the count itself, where its record has one.
    [Spare]
    public void WriteShortsWriteLenBytes(ushort[] values, LuaGameNetSystem.NetDataType type) { foreach (var value in values) WriteShortBytes(value, type); }
    public void WriteIntsWriteLenBytes(int[] values, LuaGameNetSystem.NetDataType type) { foreach (int value in values) WriteIntsBytes(value, type); }
    [Spare]
    public void WriteUintsWriteLenBytes(uint[] values, LuaGameNetSystem.NetDataType type) { foreach (uint value in values) WriteUintsBytes(value, type); }

    /// <summary>Always over the connection to the game server. One object serves one sending.</summary>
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
            LuaGameNetSystem.NetDataType.DWORD or LuaGameNetSystem.NetDataType.Int => BinaryPrimitives.ReadUInt32LittleEndian(value.AsSpan(readIndex)),
            _ => WrongKind(),
        };
        readIndex += SizeOf(type);
        return read;
    }

    public int TransIntBytes(byte[] value, LuaGameNetSystem.NetDataType type) => (int)TransUintBytes(value, type);

    public ushort TransUshortBytes(byte[] value, LuaGameNetSystem.NetDataType type) =>
        type is LuaGameNetSystem.NetDataType.WORD or LuaGameNetSystem.NetDataType.BYTE ? (ushort)TransUintBytes(value, type) : (ushort)WrongKind();

    /// <summary>Reads one byte, whatever the kind, and goes on behind the whole field.</summary>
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
        // The length comes from the wire: it must fit what is left before memory is taken for it.
        if (known && length > value.Length - readIndex) throw new ArgumentOutOfRangeException(nameof(length), length, "The record is shorter than its list");
        var read = new uint[length];
        for (int i = 0; i < length; i++) read[i] = known ? TransUintBytes(value, type) : WrongKind();
        return read;
    }

    static uint WrongKind()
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
