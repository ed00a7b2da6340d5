using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static GameNetPackBasic.NetDataType;

/// <summary>
/// Reads the fields of one record. If the data ends early, an error is logged, and this field and all later ones keep their default values. No
/// memory is allocated for lists or texts that are longer than the data.
/// </summary>
struct WireReader(byte[] bytes, int at)
{
    byte[] bytes = bytes;

    public int Position = at;
    /// <summary>True if a field could not be read since this was last reset.</summary>
    public bool HasFailed;

    readonly int BytesLeft => bytes.Length - Position;

    public bool Bool(GameNetPackBasic.NetDataType kind) =>
        kind != BYTE ? FailWrongKind<bool>() : BytesLeft < 1 ? FailTooShort<bool>("(line:130) 字节包数据量不足") : bytes[Position++] != 0;

    public byte Byte(GameNetPackBasic.NetDataType kind) =>
        kind != BYTE ? FailWrongKind<byte>() : BytesLeft < 1 ? FailTooShort<byte>("(line:189) 字节包数据量不足") : bytes[Position++];

    /// <summary>The only method that reads a single byte as a signed number.</summary>
    public short Int16(GameNetPackBasic.NetDataType kind) => kind switch
    {
        BYTE => BytesLeft < 1 ? FailTooShort<short>(" 字节包数据量不足") : (sbyte)bytes[Position++],
        WORD => BytesLeft < 2 ? FailTooShort<short>(" 字节包数据量不足") : (short)Take2(bytes, (Position += 2) - 2),
        _ => FailWrongKind<short>(),
    };

    public ushort Word(GameNetPackBasic.NetDataType kind) => kind switch
    {
        BYTE => BytesLeft < 1 ? FailTooShort<ushort>("字节包数据量不足") : bytes[Position++],
        WORD => BytesLeft < 2 ? FailTooShort<ushort>("字节包数据量不足") : Take2(bytes, (Position += 2) - 2),
        _ => FailWrongKind<ushort>(),
    };

    public int Int32(GameNetPackBasic.NetDataType kind) => kind switch
    {
        BYTE => BytesLeft < 1 ? Fail<int>("整型") : bytes[Position++],
        DWORD or Int => BytesLeft < 4 ? FailTooShort<int>("字节包数据量不足") : (int)Take4(bytes, (Position += 4) - 4),
        _ => FailWrongKind<int>(),
    };

    public uint Number(GameNetPackBasic.NetDataType kind) => kind switch
    {
        BYTE => BytesLeft < 1 ? Fail<uint>("整型") : bytes[Position++],
        WORD => BytesLeft < 2 ? FailTooShort<uint>("(line:238) 字节包数据量不足") : Take2(bytes, (Position += 2) - 2),
        DWORD or Int => BytesLeft < 4 ? FailTooShort<uint>("(line:228) 字节包数据量不足") : Take4(bytes, (Position += 4) - 4),
        _ => FailWrongKind<uint>(),
    };

    public double Real(GameNetPackBasic.NetDataType kind)
    {
        if (kind != GameNetPackBasic.NetDataType.Double) return FailWrongKind<double>();
        if (BytesLeft < 8) return FailTooShort<double>("(line:341) 字节包数据量不足");
        return Take8(bytes, (Position += 8) - 8);
    }

    /// <summary>Reads exactly this number of bytes, including the NUL characters at the end of a fixed-size text.</summary>
    public string Text(GameNetPackBasic.NetDataType kind, long size)
    {
        if (size == 0) return "";
        if (kind != Chars) return FailWrongKind<string>() ?? "";
        if (size < 0) return Fail<string>("字符串") ?? "";
        if (size > BytesLeft) return FailTooShort<string>(
            string.Format("(line:365) 字节包数据量不足: _readIndex {0}, vLeng {1}, vBytes.Length {2}", Position, size, bytes.Length)) ?? "";
        Position += (int)size;
        return GameNetPackBasic.StrEncoding.GetString(bytes, Position - (int)size, (int)size);
    }

    /// <summary>Reads a list of numbers. Returns null if the data is too short for all of them.</summary>
    public T[]? Numbers<T>(GameNetPackBasic.NetDataType kind, long count) where T : unmanaged, System.Numerics.IBinaryInteger<T>
    {
        int size = GetWidth<T>(kind);
        if (size == 0)
        {
            FailWrongKind<T>();
            return count >= 0 && count <= BytesLeft ? new T[count] : null;
        }
        if (count == 0) return [];
        if (count < 0 || count * size > BytesLeft) return Fail<T[]>(ArrayName<T>());
        var numbers = new T[count];
        if (size == Unsafe.SizeOf<T>()) bytes.AsSpan(Position, (int)count * size).CopyTo(MemoryMarshal.AsBytes(numbers.AsSpan()));
        else for (int i = 0; i < numbers.Length; i++) numbers[i] = ReadElement<T>(Position + i * size, size);
        Position += (int)count * size;
        return numbers;
    }

    /// <summary>
    /// Reads a list of parts. If one of them is incomplete, the result is null, because half a list could be taken for a complete one.
    /// </summary>
    public T[]? Parts<T>(long count)
    {
        if (count == 0) return [];
        if (count < 0 || count * WireFields<T>.MinSize > BytesLeft) return Fail<T[]>(typeof(T).Name);
        var parts = new T[count];
        bool hadFailed = HasFailed;
        HasFailed = false;
        for (int i = 0; i < parts.Length && !HasFailed; i++) parts[i] = Part<T>();
        if (HasFailed) return null;
        HasFailed = hadFailed;
        return parts;
    }

    public T Part<T>()
    {
        var part = Activator.CreateInstance<T>();
        WireFields<T>.Read(ref part, ref this);
        return part;
    }

    /// <summary>
    /// Returns the data, after making sure that it is long enough for consecutive numbers of this size. If it is too short, it is extended with
    /// zeros from the first incomplete number on, so that missing numbers read as 0.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public byte[] EnsureBytes<T>(int size, int first) => BytesLeft >= size ? bytes : ExtendWithZeros(WireFields<T>.GetEnds(first));

    [MethodImpl(MethodImplOptions.NoInlining)]
    byte[] ExtendWithZeros(int[] ends)
    {
        LogFailure<int>(LogBook.Error, "字节包数据量不足");
        int bytesLeft = BytesLeft, completeBytes = ends.LastOrDefault(end => end <= bytesLeft);
        var longer = new byte[Math.Max(Position, 0) + ends[^1]];
        if (completeBytes > 0) bytes.AsSpan(Position, completeBytes).CopyTo(longer.AsSpan(Position));
        return bytes = longer;
    }

    // These methods don't check the length; the caller has done that before. They assume a little-endian machine.
    [MethodImpl(MethodImplOptions.AggressiveInlining)] static T ReadBytes<T>(byte[] bytes, int at) => Unsafe.ReadUnaligned<T>(ref Unsafe.Add(ref MemoryMarshal.GetArrayDataReference(bytes), at));
    public static byte Take1(byte[] bytes, int at) => ReadBytes<byte>(bytes, at);
    public static sbyte TakeSigned(byte[] bytes, int at) => ReadBytes<sbyte>(bytes, at);
    public static ushort Take2(byte[] bytes, int at) => ReadBytes<ushort>(bytes, at);
    public static uint Take4(byte[] bytes, int at) => ReadBytes<uint>(bytes, at);
    public static double Take8(byte[] bytes, int at) => ReadBytes<double>(bytes, at);

    /// <summary>Signed values: a byte is signed only in lists of shorts, a word only in lists of ints. The servers depend on this.</summary>
    readonly T ReadElement<T>(int position, int size) where T : System.Numerics.IBinaryInteger<T> => size switch
    {
        1 => typeof(T) == typeof(short) ? T.CreateTruncating((sbyte)bytes[position]) : T.CreateTruncating(bytes[position]),
        2 => typeof(T) == typeof(int) ? T.CreateTruncating((short)Take2(bytes, position))
            : T.CreateTruncating(Take2(bytes, position)),
        _ => T.CreateTruncating(Take4(bytes, position)),
    };

    static int GetWidth<T>(GameNetPackBasic.NetDataType kind) => kind switch
    {
        BYTE => 1,
        WORD => Unsafe.SizeOf<T>() >= 2 ? 2 : 0,
        DWORD or Int => Unsafe.SizeOf<T>() >= 4 ? 4 : 0,
        _ => 0,
    };

    static string ArrayName<T>() => default(T) switch { byte => "字节数组", int => "整型数组", uint => "无符号整型数组", _ => "短整型数组" };

    [MethodImpl(MethodImplOptions.NoInlining)]
    T? FailWrongKind<T>() => LogFailure<T>(LogBook.Error, "请指定正确的数据源类型");

    [MethodImpl(MethodImplOptions.NoInlining)]
    T? FailTooShort<T>(string message) => FailAndSkipRest<T>(LogBook.Error, message);

    [MethodImpl(MethodImplOptions.NoInlining)]
    T? Fail<T>(string what) => FailAndSkipRest<T>(LogBook.Info, $"转换字节段为{what}异常：{BytesLeft} bytes left at {Position}");

    T? FailAndSkipRest<T>(Action<object?> log, string message)
    {
        Position = bytes.Length;
        return LogFailure<T>(log, message);
    }

    /// <summary>Only the first missing field is logged, because all later ones are missing, too.</summary>
    T? LogFailure<T>(Action<object?> log, string message)
    {
        if (!HasFailed) log(message);
        HasFailed = true;
        return default;
    }
}
