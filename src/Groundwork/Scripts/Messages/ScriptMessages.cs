using System.Globalization;
using System.Text;
using MoonSharp.Interpreter;

namespace Groundwork;

/// <summary>
/// The module "pb" for scripts: converts tables to protobuf messages and back. Bytes are strings with one character per byte. Integers above 2^53
/// are strings as well, because Lua numbers can't represent them.
/// </summary>
sealed class ScriptMessages
{
    const int MaxDepth = 64;
    // Numbers of the field types in a compiled schema.
    const int Double = 1, Float = 2, Int64 = 3, UInt64 = 4, Fixed64 = 6, Fixed32 = 7, Bool = 8, String = 9, Bytes = 12, UInt32 = 13, SFixed32 = 15,
        SFixed64 = 16, SInt32 = 17, SInt64 = 18;

    readonly ScriptRuntime runtime;
    readonly MessageSchema schema = new();
    /// <summary>True to return enum values by name, false by number.</summary>
    bool returnsEnumNames = true;

    ScriptMessages(ScriptRuntime runtime) => this.runtime = runtime;

    internal static ScriptTable CreateModule(ScriptRuntime runtime)
    {
        var (all, module) = (new ScriptMessages(runtime), new Table(runtime.Script));
        void Define(string name, Func<CallbackArguments, DynValue> function) => module[name] = DynValue.NewCallback((_, args) =>
        {
            try { return function(args); }
            catch (InvalidDataException failure) { throw new ScriptRuntimeException(failure.Message); }
        });
        Define("load", args => all.Load(GetBytes(args, 0)));
        Define("encode", args => NewBytes(all.Write(all.schema.GetMessage(GetText(args, 0)), args.AsType(1, "encode", DataType.Table).Table, 0)));
        Define("decode", args => DynValue.NewTable(all.Read(all.schema.GetMessage(GetText(args, 0)), GetBytes(args, 1), 0)));
        Define("types", _ => all.ToTable(all.schema.Messages.Keys.Concat(all.schema.Enums.Keys).Select(static name => "." + name)));
        Define("fields", args => all.ToTable(all.schema.GetMessage(GetText(args, 0)).InOrder.Select(static field => field.Name)));
        Define("enum", args => all.ConvertEnumValue(GetText(args, 0), args[1]));
        Define("option", args => all.SetOption(GetText(args, 0)));
        Define("clear", _ => all.Clear());
        Define("tohex", args => DynValue.NewString(Convert.ToHexString(GetBytes(args, 0))));
        Define("fromhex", args => NewBytes(Convert.FromHexString(GetText(args, 0).Replace(" ", ""))));
        return new(runtime, module);
    }

    static string GetText(CallbackArguments args, int index) => args.AsType(index, "pb", DataType.String).String;
    static byte[] GetBytes(CallbackArguments args, int index) => Encoding.Latin1.GetBytes(GetText(args, index));
    static DynValue NewBytes(byte[] bytes) => DynValue.NewString(Encoding.Latin1.GetString(bytes));
    DynValue ToTable(IEnumerable<string> names) => DynValue.NewTable(runtime.Script, [.. names.Select(DynValue.NewString)]);

    DynValue Load(byte[] set)
    {
        schema.Load(set);
        return DynValue.True;
    }

    DynValue Clear()
    {
        schema.Messages.Clear();
        schema.Enums.Clear();
        return DynValue.Nil;
    }

    DynValue SetOption(string option)
    {
        if (option is not ("enum_as_name" or "enum_as_value")) throw new InvalidDataException($"There is no option '{option}'");
        returnsEnumNames = option == "enum_as_name";
        return DynValue.Nil;
    }

    /// <summary>Converts an enum value's name to its number, or a number to its name.</summary>
    DynValue ConvertEnumValue(string type, DynValue value)
    {
        if (schema.Enums.GetValueOrDefault(type.TrimStart('.')) is not { } known) return DynValue.Nil;
        if (value.Type == DataType.String) return known.ByName.TryGetValue(value.String, out int number) ? DynValue.NewNumber(number) : DynValue.Nil;
        return known.ByNumber.TryGetValue((int)value.Number, out var name) ? DynValue.NewString(name) : DynValue.Nil;
    }

    Table Read(MessageType type, ReadOnlySpan<byte> message, int depth)
    {
        if (depth > MaxDepth) throw new InvalidDataException("A message lies too deep in others");
        var table = new Table(runtime.Script);
        foreach (var part in new WireReader(message))
        {
            if (!type.ByNumber.TryGetValue(part.Number, out var field)) continue;
            if (!field.IsList) table[field.Name] = field.HasLength ? ReadValue(field, part.Bytes, depth) : ToNumber(field, part.Value);
            else Add(GetOrAddList(table, field), field, part, depth);
        }
        if (type.IsProto3) AddDefaults(type, table);
        return table;
    }

    Table GetOrAddList(Table message, MessageField field)
    {
        if (message.Get(field.Name) is { Type: DataType.Table } known) return known.Table;
        var list = new Table(runtime.Script);
        message[field.Name] = list;
        return list;
    }

    void Add(Table list, MessageField field, WirePart part, int depth)
    {
        if (field.IsMessage && schema.GetMessage(field.TypeName) is { IsMapEntry: true } entry)
        {
            var pair = Read(entry, part.Bytes, depth + 1);
            list.Set(pair.Get("key"), pair.Get("value"));
        }
        else if (field.HasLength) list.Append(ReadValue(field, part.Bytes, depth));
        else if (part.WireType != WireReader.LengthDelimited) list.Append(ToNumber(field, part.Value));
        else for (var numbers = new WireReader(part.Bytes); !numbers.IsOver;) list.Append(ToNumber(field, numbers.Read(GetWireType(field))));
    }

    DynValue ReadValue(MessageField field, ReadOnlySpan<byte> bytes, int depth) => field.Kind switch
    {
        String => DynValue.NewString(Encoding.UTF8.GetString(bytes)),
        Bytes => NewBytes(bytes.ToArray()),
        _ => DynValue.NewTable(Read(schema.GetMessage(field.TypeName), bytes, depth + 1)),
    };

    /// <summary>Sets missing fields to their default values, except those that belong to a oneof.</summary>
    void AddDefaults(MessageType type, Table table)
    {
        foreach (var field in type.ByNumber.Values)
            if (table.Get(field.Name).IsNil() && !field.IsInOneof)
                if (field.IsList) GetOrAddList(table, field);
                else if (!field.IsMessage) table[field.Name] = field.HasLength ? DynValue.NewString("") : ToNumber(field, 0);
    }

    DynValue ToNumber(MessageField field, ulong value) => field.Kind switch
    {
        Double => DynValue.NewNumber(BitConverter.UInt64BitsToDouble(value)),
        Float => DynValue.NewNumber(BitConverter.UInt32BitsToSingle((uint)value)),
        Bool => DynValue.NewBoolean(value != 0),
        UInt64 or Fixed64 => ScriptValues.From(runtime, value),
        Int64 or SFixed64 => ScriptValues.From(runtime, (long)value),
        SInt32 or SInt64 => ScriptValues.From(runtime, (long)(value >> 1) ^ -(long)(value & 1)),
        UInt32 or Fixed32 => DynValue.NewNumber((uint)value),
        _ when field.IsEnum && returnsEnumNames
            && schema.Enums.GetValueOrDefault(field.TypeName)?.ByNumber.GetValueOrDefault((int)value) is { } name =>
            DynValue.NewString(name),
        _ => DynValue.NewNumber((int)value),
    };

    static int GetWireType(MessageField field) => field.Kind switch
    {
        Double or Fixed64 or SFixed64 => WireReader.Fixed64,
        Float or Fixed32 or SFixed32 => WireReader.Fixed32,
        _ => WireReader.VarInt,
    };

    byte[] Write(MessageType type, Table table, int depth)
    {
        if (depth > MaxDepth) throw new InvalidDataException("A table holds itself or lies too deep for a message");
        var wire = new WireWriter();
        foreach (var field in type.InOrder)
            if (table.Get(field.Name) is { Type: not DataType.Nil } value)
                if (field.IsList) WriteList(wire, type, field, GetTable(field, value), depth);
                else WriteField(wire, field, value, depth, canOmit: type.IsProto3 && !field.IsInOneof && !type.IsMapEntry);
        return wire.ToArray();
    }

    static Table GetTable(MessageField field, DynValue value) =>
        value.Type == DataType.Table ? value.Table : throw new InvalidDataException($"'{field.Name}' is a table in its message");

    void WriteList(WireWriter wire, MessageType type, MessageField field, Table list, int depth)
    {
        if (field.IsMessage && schema.GetMessage(field.TypeName) is { IsMapEntry: true } entry)
            foreach (var pair in list.Pairs)
            {
                wire.Tag(field.Number, WireReader.LengthDelimited);
                wire.WriteBytes(Write(entry, new Table(runtime.Script) { ["key"] = pair.Key, ["value"] = pair.Value }, depth + 1));
            }
        else if (!field.HasLength && (field.Packed ?? type.IsProto3))
        {
            var numbers = new WireWriter();
            for (int index = 1; index <= list.Length; index++) numbers.Write(GetWireType(field), GetBits(field, list.Get(index)));
            if (numbers.IsEmpty) return;
            wire.Tag(field.Number, WireReader.LengthDelimited);
            wire.WriteBytes(numbers.ToArray());
        }
        else for (int index = 1; index <= list.Length; index++) WriteField(wire, field, list.Get(index), depth, canOmit: false);
    }

    /// <param name="canOmit">True if a default value needn't be sent.</param>
    void WriteField(WireWriter wire, MessageField field, DynValue value, int depth, bool canOmit)
    {
        if (!field.HasLength)
        {
            ulong bits = GetBits(field, value);
            if (bits == 0 && canOmit) return;
            wire.Tag(field.Number, GetWireType(field));
            wire.Write(GetWireType(field), bits);
            return;
        }
        byte[] bytes = field.IsMessage ? Write(schema.GetMessage(field.TypeName), GetTable(field, value), depth + 1)
            : (field.Kind == String ? Encoding.UTF8 : Encoding.Latin1).GetBytes(value.CastToString() ?? throw InvalidValue(field));
        if (bytes.Length == 0 && canOmit && !field.IsMessage) return;
        wire.Tag(field.Number, WireReader.LengthDelimited);
        wire.WriteBytes(bytes);
    }

    static InvalidDataException InvalidValue(MessageField field) => new($"'{field.Name}' has a value that its message cannot hold");

    ulong GetBits(MessageField field, DynValue value)
    {
        if (field.Kind == Bool) return value.CastToBool() ? 1u : 0u;
        if (field.IsEnum && value.Type == DataType.String)
            return schema.Enums.GetValueOrDefault(field.TypeName) is { } known && known.ByName.TryGetValue(value.String, out int named)
                ? (ulong)named : throw InvalidValue(field);
        if (field.Kind is Double or Float)
        {
            double number = value.CastToNumber() ?? throw InvalidValue(field);
            return field.Kind == Double ? BitConverter.DoubleToUInt64Bits(number) : BitConverter.SingleToUInt32Bits((float)number);
        }
        ulong whole = ReadInteger(field, value);
        return field.Kind is SInt32 or SInt64 ? whole << 1 ^ (ulong)((long)whole >> 63) : whole;
    }

    /// <summary>Reads an integer from a number, or from a string if it is too large for a Lua number.</summary>
    static ulong ReadInteger(MessageField field, DynValue value)
    {
        if (value.Type == DataType.Number) return value.Number < 0 ? (ulong)(long)value.Number : (ulong)value.Number;
        if (value.Type != DataType.String) throw InvalidValue(field);
        return ulong.TryParse(value.String, NumberStyles.None, CultureInfo.InvariantCulture, out ulong large) ? large
            : long.TryParse(value.String, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long below) ? (ulong)below
            : throw InvalidValue(field);
    }
}
