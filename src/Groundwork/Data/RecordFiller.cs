using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using Newtonsoft.Json.Linq;

namespace Groundwork;

/// <summary>A field that JSON can set. An auto-property is set by the property's name.</summary>
sealed record RecordMember(string Name, FieldInfo Field, bool IsPublic)
{
    const BindingFlags DeclaredMembers = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    static readonly ConditionalWeakTable<Type, RecordMember[]> cache = [];

    /// <summary>The fields of a class, those of its base classes first.</summary>
    internal static RecordMember[] GetMembers(Type type) => cache.GetValue(type, Find);

    static RecordMember[] Find(Type type)
    {
        var found = new OrderedDictionary<string, RecordMember>();
        var line = new Stack<Type>();
        for (var at = type; at is not null && at != typeof(object); at = at.BaseType) line.Push(at);
        foreach (var level in line)
            foreach (var field in level.GetFields(DeclaredMembers))
                if (!typeof(Delegate).IsAssignableFrom(field.FieldType) && Describe(level, field) is var member)
                    found[member.Name] = member;
        return [.. found.Values];
    }

    static RecordMember Describe(Type level, FieldInfo field)
    {
        if (field.Name[0] != '<') return new(field.Name, field, field.IsPublic);
        var name = field.Name[1..field.Name.IndexOf('>')];
        return new(name, field, level.GetProperty(name, DeclaredMembers)?.GetMethod?.IsPublic == true);
    }
}

/// <summary>Converts JSON values to the types of fields.</summary>
sealed class RecordFiller(bool strict)
{
    static readonly CultureInfo invariantCulture = CultureInfo.InvariantCulture;
    static readonly object Mismatch = new();

    /// <summary>Returns null for missing values. In lenient mode, also for values of the wrong type.</summary>
    internal object? Value(JToken token, Type type) => Read(token, type) is var value && value == Mismatch ? null : value;

    object? Read(JToken token, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsInstanceOfType(token)) return token is JValue single && type == typeof(object) ? single.Value : token;
        if (token.Type is JTokenType.Null or JTokenType.Undefined) return Mismatch;
        return token switch
        {
            JValue value => ReadSimpleValue(value.Value!, type),
            JArray array => List(array, type),
            JObject members when !type.IsPrimitive && !type.IsEnum && !type.IsArray && type != typeof(string) => Record(members, type),
            _ => null,
        } ?? OnMismatch(token, type);
    }

    object OnMismatch(JToken token, Type type) =>
        strict ? throw new FormatException($"'{token.Path}': {token.Type} where {type.Name} belongs") : Mismatch;

    object? ReadSimpleValue(object held, Type type)
    {
        if (type.IsEnum) return Number(held, Enum.GetUnderlyingType(type)) is { } number ? Enum.ToObject(type, number) : null;
        if (type == typeof(string)) return held is string || !strict ? Convert.ToString(held, invariantCulture) : null;
        if (type == typeof(bool)) return ReadBool(held);
        if (type == typeof(DateTime)) return Time(held);
        return type.IsPrimitive || type == typeof(decimal) ? Number(held, type) : null;
    }

    object? ReadBool(object held) => held switch
    {
        bool => held,
        _ when strict => null,
        string text when bool.TryParse(text, out bool said) => said,
        _ => Number(held, typeof(double)) is double number ? number != 0 : null,
    };

    object? Time(object held) =>
        held is not string text ? null
        : DateTime.TryParseExact(text, RecordReading.TimeFormat, invariantCulture, DateTimeStyles.None, out var exact) ? exact
        : !strict && DateTime.TryParse(text, invariantCulture, out var close) ? close : null;

    object? Number(object held, Type type)
    {
        bool real = type == typeof(float) || type == typeof(double) || type == typeof(decimal);
        if (held is string text)
        {
            if (strict) return null;
            if (Numbers.TryRead(text, out decimal whole)) held = whole;
            else if (Numbers.TryRead(text, out double huge)) held = huge;
            else return null;
        }
        if (held is bool || held is double && !real && strict) return null;
        try
        {
            if (held is System.Numerics.BigInteger big) held = real ? (double)big : (decimal)big;
            if (!real) held = held switch { double part => Math.Truncate(part), decimal part => Math.Truncate(part), _ => held };
            return Convert.ChangeType(held, type, invariantCulture);
        }
        catch (OverflowException) { return null; }
    }

    object? List(JArray array, Type type)
    {
        if (type.IsArray)
        {
            var element = type.GetElementType()!;
            var result = Array.CreateInstance(element, array.Count);
            for (int i = 0; i < array.Count; i++) result.SetValue(Item(array[i], element), i);
            return result;
        }
        if (Arguments(type, typeof(ICollection<>)) is not [var kind] || typeof(IDictionary).IsAssignableFrom(type)) return null;
        var list = CreateInstance(type.IsInterface ? typeof(List<>).MakeGenericType(kind) : type);
        var add = list.GetType().GetMethod("Add", [kind])!;
        foreach (var item in array) add.Invoke(list, [Item(item, kind)]);
        return list;
    }

    // In a list, a value of the wrong type is replaced with the default value, because positions in lists matter.
    object? Item(JToken token, Type type) => Value(token, type) ?? (type.IsValueType ? Activator.CreateInstance(type) : null);

    object Record(JObject from, Type type)
    {
        if (Arguments(type, typeof(IDictionary<,>)) is [var key, var kind]) return Map(from, type, key, kind);
        var record = CreateInstance(type);
        foreach (var member in RecordMember.GetMembers(type))
            if (from.TryGetValue(member.Name, StringComparison.Ordinal, out var token) && Read(token, member.Field.FieldType) is var value
                && value != Mismatch)
                member.Field.SetValue(record, value);
        return record;
    }

    IDictionary Map(JObject from, Type type, Type key, Type kind)
    {
        var map = (IDictionary)CreateInstance(type.IsInterface ? typeof(Dictionary<,>).MakeGenericType(key, kind) : type);
        var names = new RecordFiller(strict: false);
        foreach (var (name, token) in from)
            if (names.Value(new JValue(name), key) is { } known) map[known] = Item(token!, kind);
            else OnMismatch(token!, key);
        return map;
    }

    static Type[]? Arguments(Type type, Type shape) => type.GetInterfaces().Prepend(type)
        .FirstOrDefault(one => one.IsGenericType && one.GetGenericTypeDefinition() == shape)?.GetGenericArguments();

    static object CreateInstance(Type type) =>
        type.IsValueType || type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes) is not null
            ? Activator.CreateInstance(type, nonPublic: true)! : RuntimeHelpers.GetUninitializedObject(type);
}
