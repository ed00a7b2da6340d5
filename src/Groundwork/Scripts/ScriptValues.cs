using System.Collections;
using System.Globalization;
using MoonSharp.Interpreter;

namespace Groundwork;

/// <summary>Converts values between scripts and the game.</summary>
static class ScriptValues
{
    // Script numbers are doubles. Integers above this limit would lose digits, so they are passed as strings.
    const long ExactLimit = 1L << 53;
    internal const int NoConversion = -1;

    internal static DynValue[] From(ScriptRuntime runtime, object?[] values) => Array.ConvertAll(values, value => From(runtime, value));

    internal static DynValue From(ScriptRuntime runtime, object? value) => value switch
    {
        null or LiveObject { IsDestroyed: true } or DBNull => DynValue.Nil,
        DynValue same => same,
        ScriptTable table => DynValue.NewTable(table.Table),
        string text => DynValue.NewString(text),
        char letter => DynValue.NewString(letter.ToString()),
        bool flag => DynValue.NewBoolean(flag),
        Enum named => DynValue.NewNumber(Convert.ToDouble(named, CultureInfo.InvariantCulture)),
        long and (> ExactLimit or < -ExactLimit) or ulong and > ExactLimit =>
            DynValue.NewString(Convert.ToString(value, CultureInfo.InvariantCulture)),
        decimal or float or double or sbyte or byte or short or ushort or int or uint or long or ulong =>
            DynValue.NewNumber(Convert.ToDouble(value, CultureInfo.InvariantCulture)),
        Array list => DynValue.NewTable(CopyToTable(runtime, list)),
        Type type => ScriptClass.GetStatic(runtime, type),
        Delegate act => DynValue.NewCallback((_, args) => Call(runtime, act, args.GetArray())),
        _ => UserData.Create(value, ScriptClass.GetOrCreate(runtime, value.GetType())),
    };

    internal static DynValue Call(ScriptRuntime runtime, Delegate act, DynValue[] args)
    {
        var self = UserData.Create(act, ScriptClass.GetOrCreate(runtime, act.GetType()));
        return ScriptCall.CallBestOverload(runtime, act.Method.Name, [act.GetType().GetMethod("Invoke")!], [self, .. args], hasColon: false);
    }

    static Table CopyToTable(ScriptRuntime runtime, Array list)
    {
        var table = new Table(runtime.Script);
        int index = 0;
        foreach (var item in list) table.Set(++index, From(runtime, item));
        return table;
    }

    /// <summary>Converts a value when the caller requests no particular type.</summary>
    internal static object? ToObject(DynValue value)
    {
        value = value.ToScalar();
        return value.Type switch
        {
            DataType.Boolean => value.Boolean,
            DataType.Number => value.Number,
            DataType.String => value.String,
            DataType.UserData => value.UserData.Object,
            _ => null,
        };
    }

    /// <summary>
    /// Converts a script's value to a type of the game. Returns the cost of the conversion, or a negative number if it isn't possible.
    /// </summary>
    internal static int ConvertTo(ScriptRuntime runtime, DynValue from, Type kind, out object? value)
    {
        value = null;
        if (kind == typeof(DynValue)) { value = from; return 0; }
        if (from.Type is DataType.Nil or DataType.Void)
            return kind.IsValueType && Nullable.GetUnderlyingType(kind) is null ? NoConversion : 1;
        kind = Nullable.GetUnderlyingType(kind) ?? kind;
        var (cost, found) = from.Type switch
        {
            DataType.Boolean when kind.IsAssignableFrom(typeof(bool)) => (kind == typeof(bool) ? 0 : 5, from.Boolean),
            DataType.Number => ConvertNumber(from.Number, kind),
            DataType.String => ConvertText(from.String, kind),
            DataType.Function or DataType.ClrFunction when kind.IsSubclassOf(typeof(Delegate)) => (0, ScriptInterfaces.Wrap(runtime, from, kind)),
            DataType.Table => ConvertTable(runtime, from.Table, kind),
            DataType.UserData => ConvertObject(from.UserData, kind),
            _ when kind == typeof(object) => (7, from),
            _ => (NoConversion, null),
        };
        value = found;
        return cost;
    }

    static (int, object?) ConvertNumber(double number, Type kind)
    {
        if (kind.IsEnum) return (3, Enum.ToObject(kind, (long)number));
        if (kind == typeof(string)) return (6, Numbers.Text(number));
        bool whole = Math.Truncate(number) == number;
        // Integers wrap around on overflow, like casts in the game do.
        return Type.GetTypeCode(kind) switch
        {
            TypeCode.Double => (whole ? 2 : 0, number),
            TypeCode.Single => (whole ? 3 : 1, (float)number),
            TypeCode.Int32 => (whole ? 0 : 4, Numbers.WrapInt(number)),
            TypeCode.UInt32 => (whole ? 1 : 4, Numbers.WrapUInt(number)),
            TypeCode.Int64 => (whole ? 1 : 4, (long)number),
            TypeCode.UInt64 => (whole ? 1 : 4, Numbers.WrapULong(number)),
            TypeCode.Int16 => (whole ? 2 : 4, (short)(long)number),
            TypeCode.UInt16 => (whole ? 2 : 4, (ushort)(long)number),
            TypeCode.Byte => (whole ? 2 : 4, (byte)(long)number),
            TypeCode.SByte => (whole ? 2 : 4, (sbyte)(long)number),
            TypeCode.Object when kind == typeof(object) => (7, whole && Math.Abs(number) <= int.MaxValue ? (int)number : number),
            _ => (NoConversion, null),
        };
    }

    static (int, object?) ConvertText(string text, Type kind) =>
        kind == typeof(string) ? (0, text)
        : kind == typeof(object) ? (7, text)
        : kind == typeof(char) && text.Length == 1 ? (1, text[0])
        : kind == typeof(long) && Numbers.TryRead(text, out long signed) ? (4, signed)
        : kind == typeof(ulong) && Numbers.TryRead(text, out ulong unsigned) ? (4, unsigned)
        : kind.IsEnum && Enum.TryParse(kind, text, out var named) ? (4, named) : (NoConversion, null);

    static (int, object?) ConvertObject(UserData data, Type kind) =>
        data.Object is null && kind == typeof(Type) ? (0, data.Descriptor.Type)
        : data.Object is { } held && kind.IsInstanceOfType(held) ? (held.GetType() == kind ? 0 : kind == typeof(object) ? 7 : 1, held)
            : (NoConversion, null);

    static (int, object?) ConvertTable(ScriptRuntime runtime, Table table, Type kind)
    {
        if (kind == typeof(ScriptTable) || kind == typeof(object)) return (kind == typeof(object) ? 7 : 0, new ScriptTable(runtime, table));
        if (kind.IsArray)
        {
            var items = Array.CreateInstance(kind.GetElementType()!, table.Length);
            for (int i = 0; i < items.Length; i++)
                if (ConvertTo(runtime, table.Get(i + 1), kind.GetElementType()!, out var item) >= 0) items.SetValue(item, i);
                else return (NoConversion, null);
            return (1, items);
        }
        if (kind.IsGenericType && kind.GetGenericTypeDefinition() is var shape && !kind.IsInterface)
            return shape == typeof(List<>) ? CreateList(kind, kind.GetGenericArguments()[0]) : shape == typeof(Dictionary<,>)
                ? CreateDictionary(kind, kind.GetGenericArguments()) : (NoConversion, null);
        return kind.IsInterface && !typeof(IEnumerable).IsAssignableFrom(kind) ? (2, ScriptInterfaces.CreateProxy(runtime, table, kind))
            : (NoConversion, null);

        (int, object?) CreateList(Type list, Type element)
        {
            var items = (IList)Activator.CreateInstance(list)!;
            for (int i = 1; i <= table.Length; i++)
                if (ConvertTo(runtime, table.Get(i), element, out var item) >= 0) items.Add(item); else return (NoConversion, null);
            return (1, items);
        }

        (int, object?) CreateDictionary(Type map, Type[] pair)
        {
            var items = (IDictionary)Activator.CreateInstance(map)!;
            foreach (var entry in table.Pairs)
                if (ConvertTo(runtime, entry.Key, pair[0], out var key) >= 0
                    && ConvertTo(runtime, entry.Value, pair[1], out var item) >= 0) items[key!] = item; else return (NoConversion, null);
            return (1, items);
        }
    }
}
