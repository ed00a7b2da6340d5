using System.Buffers.Binary;
using static GameNetPackBasic.NetDataType;

/// <summary>Gathers the fields of one record.</summary>
struct WireWriter(int room)
{
    byte[] bytes = new byte[Math.Max(room, 16)];
    int length;

    public readonly byte[] ToArray() => length == bytes.Length ? bytes : bytes[..length];

    /// <summary>The low bytes of the number, as many as the kind has.</summary>
    public void Number(long value, GameNetPackBasic.NetDataType kind)
    {
        var place = Room(kind switch { BYTE => 1, WORD => 2, _ => 4 });
        if (place.Length == 1) place[0] = (byte)value;
        else if (place.Length == 2) BinaryPrimitives.WriteUInt16LittleEndian(place, (ushort)value);
        else BinaryPrimitives.WriteUInt32LittleEndian(place, (uint)value);
    }

    public void Real(double value) => BinaryPrimitives.WriteDoubleLittleEndian(Room(8), value);

    /// <summary>The text cut or filled up with zero bytes to this size; a cut may split a character.</summary>
    public void Text(string? text, long size)
    {
        var whole = GameNetPackBasic.StrEncoding.GetBytes(text ?? "");
        whole.AsSpan(0, (int)Math.Min(whole.Length, size)).CopyTo(Room((int)size));
    }

    public void CountedText(string? text, GameNetPackBasic.StrWriteLen prefix)
    {
        var whole = GameNetPackBasic.StrEncoding.GetBytes(text ?? "");
        Count(whole.Length, prefix);
        whole.CopyTo(Room(whole.Length));
    }

    /// <summary>Exactly so many numbers: the list is cut, or filled up with zeros.</summary>
    public void Numbers<T>(T[]? numbers, GameNetPackBasic.NetDataType kind, long count) where T : System.Numerics.IBinaryInteger<T>
    {
        for (int i = 0; i < count; i++) Number(i < numbers?.Length ? long.CreateTruncating(numbers[i]) : 0, kind);
    }

    public void CountedNumbers<T>(T[]? numbers, GameNetPackBasic.NetDataType kind, GameNetPackBasic.StrWriteLen prefix) where T : System.Numerics.IBinaryInteger<T>
    {
        Count(numbers?.Length ?? 0, prefix);
        Numbers(numbers, kind, numbers?.Length ?? 0);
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

    void Count(int count, GameNetPackBasic.StrWriteLen prefix) => Number(count, (GameNetPackBasic.NetDataType)prefix);

    Span<byte> Room(int size)
    {
        if (length + size > bytes.Length) Array.Resize(ref bytes, Math.Max(length + size, bytes.Length * 2));
        length += size;
        return bytes.AsSpan(length - size, size);
    }
}
