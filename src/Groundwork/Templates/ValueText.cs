using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Groundwork;

/// <summary>Parses the values in layouts and data files, such as "3", "true", "0 20", "gold" or "Middle".</summary>
public static class ValueText
{
    static readonly ConcurrentDictionary<Type, MethodInfo?> parsers = new();

    /// <summary>Parses a value of the given type. Throws a <see cref="FormatException"/> if the text is invalid.</summary>
    public static object? Read(Type type, string text)
    {
        if (Nullable.GetUnderlyingType(type) is { } inner) return text == "" ? null : Read(inner, text);
        if (type == typeof(string)) return text;
        if (type == typeof(object)) return text;
        if (type.IsEnum) return ReadEnum(type, text);
        if (type == typeof(bool)) return text.ToLowerInvariant() switch
        {
            "true" or "yes" or "1" => true,
            "false" or "no" or "0" => false,
            _ => throw new FormatException($"'{text}' is neither true nor false"),
        };
        if (type == typeof(float)) return Number(text);
        if (type == typeof(double)) return double.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);
        if (type == typeof(Vector2)) { var n = Numbers(text, 2); return new Vector2(n[0], n[1]); }
        if (type == typeof(Vector3)) { var n = Numbers(text, 3); return new Vector3(n[0], n[1], n[2]); }
        if (type == typeof(Vector4)) { var n = Numbers(text, 4); return new Vector4(n[0], n[1], n[2], n[3]); }
        if (type == typeof(Extent)) { var n = Numbers(text, 4); return new Extent(n[0], n[1], n[2], n[3]); }
        if (type == typeof(Quaternion)) { var n = Numbers(text, 3); return Angle.ToRotation(new(n[0], n[1], n[2])); }
        if (type == typeof(Tint)) return Theme.Colour(text);
        if (type.IsPrimitive) return ReadInteger(type, text);
        if (FindParser(type) is { } parse) return parse.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [text], null);
        throw new FormatException($"a {type.Name} cannot be written as text");
    }

    public static T Read<T>(string text) => (T)Read(typeof(T), text)!;
    public static bool CanRead(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(Tint) || type == typeof(Extent) || type == typeof(Vector2) ||
        type == typeof(Vector3) || type == typeof(Vector4) || type == typeof(Quaternion) || Nullable.GetUnderlyingType(type) is not null
        || FindParser(type) is not null;

    /// <summary>True for types with their own Parse method, whose values can consist of several words.</summary>
    internal static bool HasParser(Type type) => !type.IsPrimitive && FindParser(type) is not null;

    /// <summary>Finds the static method Parse(text) of a type.</summary>
    static MethodInfo? FindParser(Type type) => parsers.GetOrAdd(type, static one =>
        one.GetMethod("Parse", BindingFlags.Static | BindingFlags.Public, [typeof(string)]) is { } found && one.IsAssignableFrom(found.ReturnType)
            ? found : null);

    static object ReadInteger(Type type, string text)
    {
        if (type == typeof(char)) return text.Length == 1 ? text[0] : throw new FormatException($"'{text}' is not one character");
        try { return ((IConvertible)decimal.Parse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture)).ToType(type, CultureInfo.InvariantCulture); }
        catch (OverflowException) { throw new FormatException($"{text} is too large for a {type.Name}"); }
    }

    static object ReadEnum(Type type, string text)
    {
        if (text.Length > 0 && (char.IsAsciiDigit(text[0]) || text[0] == '-'))
            return Enum.ToObject(type, long.Parse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture));
        if (Enum.TryParse(type, text.Replace("-", "").Replace(' ', ','), ignoreCase: true, out var value)) return value;
        throw new FormatException($"'{text}' is no {type.Name} ({string.Join(", ", Enum.GetNames(type))})");
    }

    public static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number
            : throw new FormatException($"'{text}' is no number");

    /// <summary>Parses numbers separated by spaces. A single number is used for all.</summary>
    public static float[] Numbers(string text, int count)
    {
        var parts = SplitWords(text);
        if (parts.Length == 1 && count > 1) { var all = new float[count]; Array.Fill(all, Number(parts[0])); return all; }
        if (parts.Length != count) throw new FormatException($"'{text}' are not {count} numbers");
        return Array.ConvertAll(parts, Number);
    }

    /// <summary>Parses left, bottom, right and top. One number is used for all sides, two for horizontal and vertical.</summary>
    public static Vector4 ReadEdges(string text)
    {
        if (SplitWords(text) is [var sides, var ends]) return new(Number(sides), Number(ends), Number(sides), Number(ends));
        return Read<Vector4>(text);
    }

    public static string[] SplitWords(string text) => text.Split((char[])[' ', ',', '\n', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries);
}
