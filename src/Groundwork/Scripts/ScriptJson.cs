/*
 * Builds the JSON functions for scripts and converts between the interpreter's values and
 * Newtonsoft tokens. For decode, RecordReading parses the text and ToValue turns the tokens into
 * tables; for encode, Write builds tokens and RecordReading makes the text. Both directions share
 * one null table per module, recognised by reference, because a nil would remove its member from a
 * table.
 */
using System.Globalization;
using MoonSharp.Interpreter;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Groundwork;

/// <summary>JSON for scripts. Converts objects and arrays to tables and back.</summary>
static class ScriptJson
{
    const int MaxDepth = 64;

    /// <summary>Creates the module with decode, encode, and a value for null.</summary>
    internal static ScriptTable CreateModule(ScriptRuntime runtime)
    {
        var nullValue = DynValue.NewTable(runtime.Script);
        nullValue.Table.MetaTable = new(runtime.Script) { ["__tostring"] = DynValue.NewCallback((_, _) => DynValue.NewString("null")) };
        return new(runtime, new Table(runtime.Script)
        {
            ["null"] = nullValue,
            ["decode"] = DynValue.NewCallback((_, args) => Read(runtime, args.AsType(0, "decode", DataType.String).String, nullValue)),
            ["encode"] = DynValue.NewCallback((_, args) => DynValue.NewString(RecordReading.Write(Write(args[0], nullValue, 0)))),
        });
    }

    static DynValue Read(ScriptRuntime runtime, string text, DynValue nullValue)
    {
        try { return ToValue(runtime, RecordReading.Parse(text), nullValue); }
        catch (JsonException failure) { throw new ScriptRuntimeException(failure.Message); }
    }

    static DynValue ToValue(ScriptRuntime runtime, JToken token, DynValue nullValue)
    {
        // The null and BigInteger cases must stand before the default, which passes on the plain
        // value.
        switch (token)
        {
            case JObject members:
                var map = new Table(runtime.Script);
                foreach (var (name, value) in members) map.Set(name, ToValue(runtime, value!, nullValue));
                return DynValue.NewTable(map);
            case JArray items: return DynValue.NewTable(runtime.Script, [.. items.Select(item => ToValue(runtime, item, nullValue))]);
            case JValue { Value: null }: return nullValue;
            // Integers beyond the range of long, such as 9223372036854775808, become text, because
            // a script's number is a double and would lose digits.
            case JValue { Value: System.Numerics.BigInteger large }: return DynValue.NewString(large.ToString(CultureInfo.InvariantCulture));
            default: return ScriptValues.From(runtime, ((JValue)token).Value);
        }
    }

    /// <summary>A table with the keys 1, 2, 3 and so on becomes an array. All others, including empty ones, become objects.</summary>
    static JToken Write(DynValue value, DynValue nullValue, int depth)
    {
        // The outermost value has depth 0, so depth 64 is still written and 65 fails. This also
        // ends a table that contains itself, which would otherwise recurse until the stack
        // overflows.
        if (depth > MaxDepth) throw new ScriptRuntimeException("The table holds itself or lies too deep for JSON");
        switch (value.Type)
        {
            case DataType.Nil or DataType.Void: return JValue.CreateNull();
            case DataType.Boolean: return value.Boolean;
            case DataType.String: return value.String;
            // Whole numbers are written without a fraction, 3 and not 3.0. Below 1e15 a double
            // holds them exactly, so the cast to long loses nothing.
            case DataType.Number: return Math.Truncate(value.Number) == value.Number && Math.Abs(value.Number) < 1e15
                ? new JValue((long)value.Number) : new JValue(value.Number);
            // Must come before the general case, which would write this empty table as an object.
            case DataType.Table when value.Table == nullValue.Table: return JValue.CreateNull();
            case DataType.Table:
                var pairs = value.Table.Pairs.Where(pair => !pair.Value.IsNil()).ToArray();
                // The length counts only the keys 1, 2, 3 and so on, so any other key makes the
                // numbers differ: {1, 2, x = 3} has length 2 but 3 pairs and becomes an object
                // with the names "1", "2" and "x".
                if (pairs.Length > 0 && value.Table.Length == pairs.Length)
                    return new JArray(Enumerable.Range(1, pairs.Length).Select(place => Write(value.Table.Get(place), nullValue, depth + 1)));
                return new JObject(pairs.Select(pair => new JProperty(
                    pair.Key.CastToString() ?? throw new ScriptRuntimeException("A JSON member needs a text as its name"),
                    Write(pair.Value, nullValue, depth + 1))));
            default: throw new ScriptRuntimeException($"JSON has no {value.Type.ToString().ToLowerInvariant()}");
        }
    }
}
