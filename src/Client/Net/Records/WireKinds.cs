/// <summary>
/// How a field of a record travels. A field without such a mark stays at home. How many values follow one another is a
/// number, the name of an earlier field that holds it, or a count of its own width written in front.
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

/// <summary>One byte, or several.</summary>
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

/// <summary>Four bytes with a sign; on the wire the same as DWORD.</summary>
public sealed class IntAttribute : WireAttribute
{
    public IntAttribute() { }
    public IntAttribute(int count) : base(count) { }
    public IntAttribute(string counter) : base(counter) { }
    public IntAttribute(GameNetPackBasic.StrWriteLen prefix) : base(prefix) { }
}

/// <summary>Eight bytes of a floating-point number.</summary>
public sealed class DoubleAttribute : WireAttribute;

/// <summary>UTF-8 text: of fixed size, of a length that an earlier field holds, or with its own length in front.</summary>
public sealed class CharsAttribute : WireAttribute
{
    public CharsAttribute(int size) : base(size) { }
    public CharsAttribute(string counter) : base(counter) { }
    public CharsAttribute(GameNetPackBasic.StrWriteLen prefix) : base(prefix) { }
}

/// <summary>A list of parts, each a small class or struct with wire fields of its own.</summary>
public sealed class ManyAttribute : WireAttribute
{
    public ManyAttribute(int count) : base(count) { }
    public ManyAttribute(string counter) : base(counter) { }
}

/// <summary>A single part in place, with no count before it.</summary>
public sealed class OneAttribute : WireAttribute;

/// <summary>The request travels inside another command: 0x03FE to the map server, 0x1801 to the game server.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class WrappedAttribute(ushort command) : Attribute
{
    internal ushort Command => command;
}
