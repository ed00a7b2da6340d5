/*
 * Encodes and decodes messages as a row of fields, where each field starts with a tag that packs
 * its number and wire type. A reader is used in a foreach: each step takes one tag and its content
 * off the front of the remaining bytes. A writer only appends, so a caller must follow each Tag
 * with one Write or WriteBytes of the same wire type, or later fields are read wrongly.
 */
using System.Buffers.Binary;
using System.Text;

namespace Groundwork;

/// <summary>One field of an encoded message: its number, and a value or bytes.</summary>
readonly ref struct WirePart
{
    internal int Number { get; init; }
    internal int WireType { get; init; }
    internal ulong Value { get; init; }
    internal ReadOnlySpan<byte> Bytes { get; init; }
    internal string Text => Encoding.UTF8.GetString(Bytes);
}

/// <summary>Reads the fields of an encoded message. Throws an <see cref="InvalidDataException"/> if it is incomplete or invalid.</summary>
ref struct WireReader(ReadOnlySpan<byte> message)
{
    internal const int VarInt = 0, Fixed64 = 1, LengthDelimited = 2, Fixed32 = 5;

    ReadOnlySpan<byte> left = message;

    /// <summary>
    /// Returns a copy, so a foreach leaves the position of the original reader unchanged.
    /// </summary>
    public readonly WireReader GetEnumerator() => this;
    public WirePart Current { get; private set; }
    internal readonly bool IsOver => left.IsEmpty;

    public bool MoveNext()
    {
        if (left.IsEmpty) return false;
        ulong tag = ReadVarInt();
        // The low three bits are the wire type and the rest is the number: tag 18 is field 2 with
        // type 2.
        int wireType = (int)(tag & 7), number = (int)(tag >> 3);
        Current = wireType == LengthDelimited ? new() { Number = number, WireType = wireType, Bytes = ReadBytes(ReadVarInt()) }
            : new() { Number = number, WireType = wireType, Value = Read(wireType) };
        return true;
    }

    internal ulong Read(int wireType) => wireType switch
    {
        VarInt => ReadVarInt(),
        Fixed64 => BinaryPrimitives.ReadUInt64LittleEndian(ReadBytes(8)),
        Fixed32 => BinaryPrimitives.ReadUInt32LittleEndian(ReadBytes(4)),
        _ => throw new InvalidDataException($"A message has a piece of the unknown form {wireType}"),
    };

    ulong ReadVarInt()
    {
        ulong value = 0;
        // Ten bytes of seven bits are enough for 64 bits; a tenth byte that still announces
        // another one is an error.
        for (int shift = 0; shift < 70; shift += 7)
        {
            byte next = ReadBytes(1)[0];
            value |= (ulong)(next & 0x7F) << shift;
            if (next < 0x80) return value;
        }
        throw new InvalidDataException("A number in a message never ends");
    }

    ReadOnlySpan<byte> ReadBytes(ulong count)
    {
        // Compared as ulong before the casts, so a huge length is rejected instead of overflowing
        // int.
        if (count > (ulong)left.Length) throw new InvalidDataException("A message breaks off");
        var taken = left[..(int)count];
        left = left[(int)count..];
        return taken;
    }
}

sealed class WireWriter
{
    readonly MemoryStream bytes = new();

    internal byte[] ToArray() => bytes.ToArray();
    internal bool IsEmpty => bytes.Length == 0;

    internal void Tag(int number, int wireType) => WriteVarInt((ulong)number << 3 | (uint)wireType);

    internal void Write(int wireType, ulong value)
    {
        Span<byte> eight = stackalloc byte[8];
        BinaryPrimitives.WriteUInt64LittleEndian(eight, value);
        // Fixed32 keeps the low four bytes, which come first in little-endian order.
        if (wireType == WireReader.VarInt) WriteVarInt(value); else bytes.Write(eight[..(wireType == WireReader.Fixed32 ? 4 : 8)]);
    }

    internal void WriteBytes(ReadOnlySpan<byte> piece)
    {
        WriteVarInt((ulong)piece.Length);
        bytes.Write(piece);
    }

    void WriteVarInt(ulong value)
    {
        // The lowest seven bits go first, and the high bit says that more follow: 300 becomes AC
        // 02.
        for (; value >= 0x80; value >>= 7) bytes.WriteByte((byte)(value | 0x80));
        bytes.WriteByte((byte)value);
    }
}
