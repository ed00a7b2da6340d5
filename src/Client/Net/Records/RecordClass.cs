using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;

/// <summary>What the name and the marks of a record class say: H0102_tagCDBPlayer is command 0x0102 from the server, C0123_... one to it.</summary>
abstract class RecordClass
{
    static readonly ConcurrentDictionary<Type, RecordClass> known = new();

    public ushort Command { get; private init; }
    public ushort Wrapper { get; private init; }

    /// <summary>Where a class was found last: every new record asks, and the way through all of them takes longer than to read it.</summary>
    static readonly RecordClass?[] near = new RecordClass?[1024];
    nint handle;

    public static RecordClass Of(Type type)
    {
        nint handle = type.TypeHandle.Value;
        ref var place = ref near[(handle >> 4) & (near.Length - 1)];
        if (place is { } last && last.handle == handle) return last;
        var found = known.GetOrAdd(type, static type => (RecordClass)Activator.CreateInstance(typeof(Fields<>).MakeGenericType(type))!);
        found.handle = handle;
        return place = found;
    }

    /// <summary>Where a record belongs, without looking at its fields.</summary>
    public static (ushort Wrapper, ushort Command) AddressOf(Type type) =>
        (type.GetCustomAttribute<WrappedAttribute>()?.Command ?? 0, CommandIn(type.Name));

    public abstract GameNetPackBasic Make();
    public abstract void Read(GameNetPackBasic record, ref WireReader reader);
    public abstract void Write(GameNetPackBasic record, ref WireWriter writer);

    static ushort CommandIn(string name) =>
        name.Length > 5 && name[0] is 'H' or 'C' && name[5] == '_'
            && ushort.TryParse(name.AsSpan(1, 4), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var command) ? command : (ushort)0;

    sealed class Fields<T> : RecordClass where T : GameNetPackBasic
    {
        // Kept here, because the static one of a class costs a search at each record.
        WireFields<T>.Reading? read;

        public Fields() => (Wrapper, Command) = AddressOf(typeof(T));

        public override GameNetPackBasic Make() => Activator.CreateInstance<T>();

        public override void Read(GameNetPackBasic record, ref WireReader reader)
        {
            var own = Unsafe.As<T>(record);
            (read ??= WireFields<T>.Read)(ref own, ref reader);
        }

        public override void Write(GameNetPackBasic record, ref WireWriter writer)
        {
            var own = (T)record;
            WireFields<T>.Write(ref own, ref writer);
        }
    }
}
