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
        var classes = new Stack<Type>();
        for (var current = type; current is not null && current != typeof(object); current = current.BaseType) classes.Push(current);
        foreach (var level in classes)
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
    internal object? ReadOrNull(JToken token, Type type) => Read(token, type) is var value && value == Mismatch ? null : value;

    object? Read(JToken token, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsInstanceOfType(token)) return token is JValue single && type == typeof(object) ? single.Value : token;
        if (token.Type is JTokenType.Null or JTokenType.Undefined) return Mismatch;
        return token switch
        {
            JValue value => ReadSimpleValue(value.Value!, type),
            JArray array => ReadList(array, type),
            JObject members when !type.IsPrimitive && !type.IsEnum && !type.IsArray && type != typeof(string) => ReadRecord(members, type),
            _ => null,
        } ?? OnMismatch(token, type);
    }

    object OnMismatch(JToken token, Type type) =>
        strict ? throw new FormatException($"'{token.Path}': {token.Type} where {type.Name} belongs") : Mismatch;

    object? ReadSimpleValue(object value, Type type)
    {
        if (type.IsEnum) return ReadNumber(value, Enum.GetUnderlyingType(type)) is { } number ? Enum.ToObject(type, number) : null;
        if (type == typeof(string)) return value is string || !strict ? Convert.ToString(value, invariantCulture) : null;
        if (type == typeof(bool)) return ReadBool(value);
        if (type == typeof(DateTime)) return ReadTime(value);
        return type.IsPrimitive || type == typeof(decimal) ? ReadNumber(value, type) : null;
    }

    object? ReadBool(object value) => value switch
    {
        bool => value,
        _ when strict => null,
        string text when bool.TryParse(text, out bool parsed) => parsed,
        _ => ReadNumber(value, typeof(double)) is double number ? number != 0 : null,
    };

    object? ReadTime(object value) =>
        value is not string text ? null
        : DateTime.TryParseExact(text, RecordReading.TimeFormat, invariantCulture, DateTimeStyles.None, out var exact) ? exact
        : !strict && DateTime.TryParse(text, invariantCulture, out var close) ? close : null;

    object? ReadNumber(object value, Type type)
    {
        bool isReal = type == typeof(float) || type == typeof(double) || type == typeof(decimal);
        if (value is string text)
        {
            if (strict) return null;
            if (Numbers.TryRead(text, out decimal whole)) value = whole;
            else if (Numbers.TryRead(text, out double huge)) value = huge;
            else return null;
        }
        if (value is bool || value is double && !isReal && strict) return null;
        try
        {
            if (value is System.Numerics.BigInteger big) value = isReal ? (double)big : (decimal)big;
            if (!isReal) value = value switch { double part => Math.Truncate(part), decimal part => Math.Truncate(part), _ => value };
            return Convert.ChangeType(value, type, invariantCulture);
        }
        catch (OverflowException) { return null; }
    }

    object? ReadList(JArray array, Type type)
    {
        if (type.IsArray)
        {
            var element = type.GetElementType()!;
            var result = Array.CreateInstance(element, array.Count);
            for (int i = 0; i < array.Count; i++) result.SetValue(ReadItem(array[i], element), i);
            return result;
        }
        if (FindTypeArguments(type, typeof(ICollection<>)) is not [var itemType] || typeof(IDictionary).IsAssignableFrom(type)) return null;
        var list = CreateInstance(type.IsInterface ? typeof(List<>).MakeGenericType(itemType) : type);
        var add = list.GetType().GetMethod("Add", [itemType])!;
        foreach (var item in array) add.Invoke(list, [ReadItem(item, itemType)]);
        return list;
    }

    // In a list, a value of the wrong type is replaced with the default value, because positions in lists matter.
    object? ReadItem(JToken token, Type type) => ReadOrNull(token, type) ?? (type.IsValueType ? Activator.CreateInstance(type) : null);

    object ReadRecord(JObject from, Type type)
    {
        if (FindTypeArguments(type, typeof(IDictionary<,>)) is [var key, var kind]) return ReadDictionary(from, type, key, kind);
        var record = CreateInstance(type);
        foreach (var member in RecordMember.GetMembers(type))
            if (from.TryGetValue(member.Name, StringComparison.Ordinal, out var token) && Read(token, member.Field.FieldType) is var value
                && value != Mismatch)
                member.Field.SetValue(record, value);
        return record;
    }

    IDictionary ReadDictionary(JObject from, Type type, Type keyType, Type valueType)
    {
        var map = (IDictionary)CreateInstance(type.IsInterface ? typeof(Dictionary<,>).MakeGenericType(keyType, valueType) : type);
        var keyReader = new RecordFiller(strict: false);
        foreach (var (name, token) in from)
            if (keyReader.ReadOrNull(new JValue(name), keyType) is { } known) map[known] = ReadItem(token!, valueType);
            else OnMismatch(token!, keyType);
        return map;
    }

    static Type[]? FindTypeArguments(Type type, Type shape) => type.GetInterfaces().Prepend(type)
        .FirstOrDefault(one => one.IsGenericType && one.GetGenericTypeDefinition() == shape)?.GetGenericArguments();

    static object CreateInstance(Type type) =>
        type.IsValueType || type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes) is not null
            ? Activator.CreateInstance(type, nonPublic: true)! : RuntimeHelpers.GetUninitializedObject(type);
}
