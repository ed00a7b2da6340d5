/// <summary>
/// Marks a field that is sent, and says how. Fields without such an attribute are not sent. The number of values is a constant, the name of an
/// earlier field that contains it, or a count written directly before the values.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class WireAttribute : Attribute
{
    internal int Size { get; private init; } = -1;
    internal string? Counter { get; private init; }
    internal GameNetPackBasic.StrWriteLen? Prefix { get; private init; }
    internal bool IsMany => Size >= 0 || Counter is not null || Prefix is not null;

    private protected WireAttribute() { }
    private protected WireAttribute(int size) => Size = size;
    private protected WireAttribute(string counter) => Counter = counter;
    private protected WireAttribute(GameNetPackBasic.StrWriteLen prefix) => Prefix = prefix;
}

/// <summary>One byte, or a list of bytes.</summary>
public sealed class BYTEAttribute : WireAttribute
{
    public BYTEAttribute() { }
    public BYTEAttribute(int count) : base(count) { }
    public BYTEAttribute(string counter) : base(counter) { }
    public BYTEAttribute(GameNetPackBasic.StrWriteLen prefix) : base(prefix) { }
}

/// <summary>Two bytes, low byte first.</summary>
public sealed class WORDAttribute : WireAttribute
{
    public WORDAttribute() { }
    public WORDAttribute(int count) : base(count) { }
    public WORDAttribute(string counter) : base(counter) { }
    public WORDAttribute(GameNetPackBasic.StrWriteLen prefix) : base(prefix) { }
}

/// <summary>Four bytes, low byte first.</summary>
public sealed class DWORDAttribute : WireAttribute
{
    public DWORDAttribute() { }
    public DWORDAttribute(int count) : base(count) { }
    public DWORDAttribute(string counter) : base(counter) { }
    public DWORDAttribute(GameNetPackBasic.StrWriteLen prefix) : base(prefix) { }
}

/// <summary>Signed four-byte number; on the wire the same as DWORD.</summary>
public sealed class IntAttribute : WireAttribute
{
    public IntAttribute() { }
    public IntAttribute(int count) : base(count) { }
    public IntAttribute(string counter) : base(counter) { }
    public IntAttribute(GameNetPackBasic.StrWriteLen prefix) : base(prefix) { }
}

/// <summary>Eight bytes of a floating-point number.</summary>
public sealed class DoubleAttribute : WireAttribute;

/// <summary>UTF-8 text. Its length is fixed, contained in an earlier field, or written directly before the text.</summary>
public sealed class CharsAttribute : WireAttribute
{
    public CharsAttribute(int size) : base(size) { }
    public CharsAttribute(string counter) : base(counter) { }
    public CharsAttribute(GameNetPackBasic.StrWriteLen prefix) : base(prefix) { }
}

/// <summary>A list of parts. Each part is a small class or struct with its own wire fields.</summary>
public sealed class ManyAttribute : WireAttribute
{
    public ManyAttribute(int count) : base(count) { }
    public ManyAttribute(string counter) : base(counter) { }
}

/// <summary>A single part without a count.</summary>
public sealed class OneAttribute : WireAttribute;

/// <summary>The record is sent inside another command: 0x03FE for the map server, 0x1801 for the game server.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class WrappedAttribute(ushort command) : Attribute
{
    internal ushort Command => command;
}
