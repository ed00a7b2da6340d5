using System.Buffers.Binary;
using static GameNetPackBasic.NetDataType;

/// <summary>Writes the fields of one record.</summary>
struct WireWriter(int capacity)
{
    byte[] bytes = new byte[Math.Max(capacity, 16)];
    int length;

    public readonly byte[] ToArray() => length == bytes.Length ? bytes : bytes[..length];

    /// <summary>Writes the low bytes of the number, as many as the kind has.</summary>
    public void Number(long value, GameNetPackBasic.NetDataType kind)
    {
        var target = Reserve(kind switch { BYTE => 1, WORD => 2, _ => 4 });
        if (target.Length == 1) target[0] = (byte)value;
        else if (target.Length == 2) BinaryPrimitives.WriteUInt16LittleEndian(target, (ushort)value);
        else BinaryPrimitives.WriteUInt32LittleEndian(target, (uint)value);
    }

    public void Real(double value) => BinaryPrimitives.WriteDoubleLittleEndian(Reserve(8), value);

    /// <summary>Writes a text with a fixed size. It is cut after a complete character or filled up with zero bytes.</summary>
    public void Text(string? text, long size)
    {
        var encoded = GameNetPackBasic.StrEncoding.GetBytes(text ?? "");
        encoded.AsSpan(0, GetFittingLength(encoded, size)).CopyTo(Reserve((int)size));
    }

    public void CountedText(string? text, GameNetPackBasic.StrWriteLen prefix)
    {
        var encoded = GameNetPackBasic.StrEncoding.GetBytes(text ?? "");
        int length = GetFittingLength(encoded, GetMaxCount(prefix));
        WriteCount(length, prefix);
        encoded.AsSpan(0, length).CopyTo(Reserve(length));
    }

    /// <summary>Number of bytes of a text that fit into a size without cutting a character.</summary>
    internal static int GetFittingLength(ReadOnlySpan<byte> text, long maxLength)
    {
        if (text.Length <= maxLength) return text.Length;
        int length = (int)maxLength;
        while (length > 0 && (text[length] & 0xC0) == 0x80) length--;
        return length;
    }

    /// <summary>Maximum count that fits into a length field.</summary>
    static int GetMaxCount(GameNetPackBasic.StrWriteLen prefix) => prefix switch
    {
        GameNetPackBasic.StrWriteLen.BYTE => byte.MaxValue,
        GameNetPackBasic.StrWriteLen.WORD => ushort.MaxValue,
        _ => int.MaxValue,
    };

    /// <summary>Writes exactly this number of values. The list is cut or filled up with zeros.</summary>
    public void Numbers<T>(T[]? numbers, GameNetPackBasic.NetDataType kind, long count) where T : System.Numerics.IBinaryInteger<T>
    {
        for (int i = 0; i < count; i++) Number(i < numbers?.Length ? long.CreateTruncating(numbers[i]) : 0, kind);
    }

    public void CountedNumbers<T>(T[]? numbers, GameNetPackBasic.NetDataType kind,
        GameNetPackBasic.StrWriteLen prefix) where T : System.Numerics.IBinaryInteger<T>
    {
        int count = Math.Min(numbers?.Length ?? 0, GetMaxCount(prefix));
        WriteCount(count, prefix);
        Numbers(numbers, kind, count);
    }

    public void Parts<T>(T[]? parts, long count)
    {
        for (int i = 0; i < count; i++) Part(i < parts?.Length ? parts[i] : default);
    }

    public void Part<T>(T? part)
    {
        part ??= Activator.CreateInstance<T>();
        WireFields<T>.Write(ref part, ref this);
    }

    void WriteCount(int count, GameNetPackBasic.StrWriteLen prefix) => Number(count, (GameNetPackBasic.NetDataType)prefix);

    Span<byte> Reserve(int size)
    {
        if (length + size > bytes.Length) Array.Resize(ref bytes, Math.Max(length + size, bytes.Length * 2));
        length += size;
        return bytes.AsSpan(length - size, size);
    }
}
