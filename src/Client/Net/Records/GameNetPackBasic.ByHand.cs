// For the few records whose layout depends on their content. They read and write field by field, with the same code as all other records.
public abstract partial class GameNetPackBasic
{
    /// <summary>
    /// Each of these overloads reads one value at _readIndex, which starts at 2, behind the
    /// command, and then moves the index past it. A record must therefore call them in the order of
    /// the wire; one call left out shifts everything after it. The index is stored only after the
    /// read, so it stays where it was if the reader throws.
    /// </summary>
    protected void TransBytes(out bool value, byte[] vBytes, NetDataType kind) { var reader = Reader(vBytes); value = reader.Bool(kind); _readIndex = reader.Position; }
    protected void TransBytes(out byte value, byte[] vBytes, NetDataType kind) { var reader = Reader(vBytes); value = reader.Byte(kind); _readIndex = reader.Position; }
    protected void TransBytes(out short value, byte[] vBytes, NetDataType kind) { var reader = Reader(vBytes); value = reader.Int16(kind); _readIndex = reader.Position; }
    protected void TransBytes(out ushort value, byte[] vBytes, NetDataType kind) { var reader = Reader(vBytes); value = reader.Word(kind); _readIndex = reader.Position; }
    protected void TransBytes(out int value, byte[] vBytes, NetDataType kind) { var reader = Reader(vBytes); value = reader.Int32(kind); _readIndex = reader.Position; }
    protected void TransBytes(out uint value, byte[] vBytes, NetDataType kind) { var reader = Reader(vBytes); value = reader.Number(kind); _readIndex = reader.Position; }
    protected void TransBytes(out double value, byte[] vBytes, NetDataType kind) { var reader = Reader(vBytes); value = reader.Real(kind); _readIndex = reader.Position; }
    /// <summary>
    /// The caller supplies the size, for example from a count that it has read just before.
    /// </summary>
    protected void TransBytes(out string value, byte[] vBytes, NetDataType kind, long size) { var reader = Reader(vBytes); value = reader.Text(kind, size); _readIndex = reader.Position; }

    /// <summary>
    /// Lists get their count from the caller as well; the shared Numbers method reads them and
    /// moves the index.
    /// </summary>
    protected void TransBytes(out byte[]? value, byte[] vBytes, NetDataType kind, long count) => value = Numbers<byte>(vBytes, kind, count);
    protected void TransBytes(out short[]? value, byte[] vBytes, NetDataType kind, long count) => value = Numbers<short>(vBytes, kind, count);
    protected void TransBytes(out ushort[]? value, byte[] vBytes, NetDataType kind, long count) => value = Numbers<ushort>(vBytes, kind, count);
    protected void TransBytes(out int[]? value, byte[] vBytes, NetDataType kind, long count) => value = Numbers<int>(vBytes, kind, count);
    protected void TransBytes(out uint[]? value, byte[] vBytes, NetDataType kind, long count) => value = Numbers<uint>(vBytes, kind, count);

    /// <summary>
    /// A bool takes one byte, 1 or 0, whatever the kind is.
    /// </summary>
    protected void WriteBytes(bool value, NetDataType kind) => Write((ref writer) => writer.Number(value ? 1 : 0, NetDataType.BYTE));
    protected void WriteBytes(int value, NetDataType kind) => Write((ref writer) => writer.Number(value, kind));
    /// <summary>Always writes four bytes, whatever the kind is.</summary>
    protected void WriteBytes(uint value, NetDataType kind) => Write((ref writer) => writer.Number(value, NetDataType.DWORD));
    /// <summary>
    /// The kind has no effect here. The caller fixes the size with vShortLen.
    /// </summary>
    protected void WriteBytes(string? value, NetDataType kind, int vShortLen) => Write((ref writer) => writer.Text(value, vShortLen));

    /// <summary>If the text is null, nothing is written, not even a length.</summary>
    protected void WriteBytes(string? value, NetDataType kind, StrWriteLen vWriteLen)
    {
        if (value is not null) Write((ref writer) => writer.CountedText(value, vWriteLen));
    }

    /// <summary>
    /// Unlike the overloads below, this one passes a null list on to the writer instead of skipping
    /// it.
    /// </summary>
    protected void WriteBytes(byte[]? value, NetDataType kind, int vLockLeng) => Write((ref writer) => writer.Numbers(value, kind, vLockLeng));
    protected void WriteBytes(short[]? value, NetDataType kind, int vLockLeng) => Fixed(value, kind, vLockLeng);
    protected void WriteBytes(ushort[]? value, NetDataType kind, int vLockLeng) => Fixed(value, kind, vLockLeng);
    protected void WriteBytes(int[]? value, NetDataType kind, int vLockLeng) => Fixed(value, kind, vLockLeng);
    protected void WriteBytes(uint[]? value, NetDataType kind, int vLockLeng) => Fixed(value, kind, vLockLeng);
    protected void WriteBytes(short[]? value, NetDataType kind, StrWriteLen vWriteLen) => Counted(value, kind, vWriteLen);
    protected void WriteBytes(int[]? value, NetDataType kind, StrWriteLen vWriteLen) => Counted(value, kind, vWriteLen);

    /// <summary>
    /// Needed because Action can't take a parameter by ref. The writer goes by ref so that the
    /// bytes end up in the one that Write reads afterwards.
    /// </summary>
    delegate void Writing(ref WireWriter writer);

    WireReader Reader(byte[] vBytes) => new(vBytes, _readIndex);

    T[]? Numbers<T>(byte[] vBytes, NetDataType kind, long count) where T : unmanaged, System.Numerics.IBinaryInteger<T>
    {
        var reader = Reader(vBytes);
        var numbers = reader.Numbers<T>(kind, count);
        _readIndex = reader.Position;
        return numbers;
    }

    /// <summary>
    /// For lists whose count is not written with them. A null list adds no bytes at all, so the
    /// next field starts where the list would have been.
    /// </summary>
    void Fixed<T>(T[]? value, NetDataType kind, int count) where T : System.Numerics.IBinaryInteger<T>
    {
        if (value is not null) Write((ref writer) => writer.Numbers(value, kind, count));
    }

    /// <summary>
    /// Writes the count in the size of the prefix together with the list. A null list leaves out
    /// the count too, whereas an empty one still goes to the writer.
    /// </summary>
    void Counted<T>(T[]? value, NetDataType kind, StrWriteLen prefix) where T : System.Numerics.IBinaryInteger<T>
    {
        if (value is not null) Write((ref writer) => writer.CountedNumbers(value, kind, prefix));
    }

    /// <summary>
    /// All WriteBytes overloads end here. Each call adds its bytes behind those already written, so
    /// the order of the calls is the order on the wire.
    /// </summary>
    void Write(Writing write)
    {
        var writer = new WireWriter(16);
        // Each value gets its own writer, and its bytes are appended only if the whole write
        // succeeds. A failure is logged, adds nothing of this value and does not reach the caller.
        try { write(ref writer); }
        catch (Exception failure) { LogBook.Info(failure); return; }
        Append(writer.ToArray());
    }
}
