using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;

/// <summary>
/// Command and codec of a record class. The command is part of the class name: H0102_tagCDBPlayer is command 0x0102 from the server, C0123_... is
/// one to it.
/// </summary>
abstract class RecordClass
{
    static readonly ConcurrentDictionary<Type, RecordClass> classes = new();

    public ushort Command { get; private init; }
    public ushort Wrapper { get; private init; }

    /// <summary>
    /// Cache in front of the dictionary. Every new record needs its class, and the dictionary lookup would take longer than reading the record.
    /// </summary>
    static readonly RecordClass?[] cache = new RecordClass?[1024];
    nint typeHandle;

    public static RecordClass Get(Type type)
    {
        nint handle = type.TypeHandle.Value;
        ref var cached = ref cache[(handle >> 4) & (cache.Length - 1)];
        if (cached is { } last && last.typeHandle == handle) return last;
        var found = classes.GetOrAdd(type, static type => (RecordClass)Activator.CreateInstance(typeof(Fields<>).MakeGenericType(type))!);
        found.typeHandle = handle;
        return cached = found;
    }

    /// <summary>Command and wrapper of a record class, without creating its codec.</summary>
    public static (ushort Wrapper, ushort Command) ReadCommands(Type type) =>
        (type.GetCustomAttribute<WrappedAttribute>()?.Command ?? 0, ParseCommand(type.Name));

    public abstract GameNetPackBasic CreateRecord();
    public abstract void Read(GameNetPackBasic record, ref WireReader reader);
    public abstract void Write(GameNetPackBasic record, ref WireWriter writer);

    static ushort ParseCommand(string name) =>
        name.Length > 5 && name[0] is 'H' or 'C' && name[5] == '_'
            && ushort.TryParse(name.AsSpan(1, 4), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var command) ? command : (ushort)0;

    sealed class Fields<T> : RecordClass where T : GameNetPackBasic
    {
        // A copy of the static delegate, because access to a static field of a generic class is slow.
        WireFields<T>.Reading? read;

        public Fields() => (Wrapper, Command) = ReadCommands(typeof(T));

        public override GameNetPackBasic CreateRecord() => Activator.CreateInstance<T>();

        public override void Read(GameNetPackBasic record, ref WireReader reader)
        {
            var typedRecord = Unsafe.As<T>(record);
            (read ??= WireFields<T>.Read)(ref typedRecord, ref reader);
        }

        public override void Write(GameNetPackBasic record, ref WireWriter writer)
        {
            var typedRecord = (T)record;
            WireFields<T>.Write(ref typedRecord, ref writer);
        }
    }
}
