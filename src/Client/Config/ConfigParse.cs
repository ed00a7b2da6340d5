using System.Globalization;
using System.Text.RegularExpressions;

/// <summary>
/// Parses values that tables store as text: lists "3|5|8", pairs "1_100", and lists of pairs "1_100|2_200". Empty text gives null. Each call
/// returns a new object that the caller may change.
/// </summary>
public static partial class ConfigParse
{
    public enum SegStrType { Multiple, KeyValue }

    [GeneratedRegex(@"'([0-9]+)':\[(.*?)\]", RegexOptions.Singleline)] private static partial Regex userDataRegex { get; }

    public static string[]? GetMultipleStr(string? text) => string.IsNullOrEmpty(text) ? null : text.Split('|');
    public static string GetMultipleStr(string? text, uint index) => GetMultipleStr(text) is { } pieces && index < pieces.Length ? pieces[index] : "";
    public static T[]? GetMultipleStr<T>(string? text) => GetMultipleStr(text) is { } pieces ? Array.ConvertAll(pieces, ConvertTo<T>) : null;

    public static string[] GetKeyValue(string text) => text.Split('_');

    /// <summary>The value of the first pair with this key.</summary>
    public static string GetKeyValue(string? text, string key)
    {
        foreach (var piece in GetMultipleStr(text) ?? [])
            if (GetKeyValue(piece) is [var name, var value, ..] && name == key) return value;
        return "";
    }

    public static T?[]? GetKeyValueKeys<T>(string? text) => GetPartOfPairs<T>(text, 0);
    public static T?[]? GetKeyValueValues<T>(string? text) => GetPartOfPairs<T>(text, 1);

    /// <summary>Returns one part of each pair in the list. An element that is no pair gives 0.</summary>
    static T?[]? GetPartOfPairs<T>(string? text, int part) => GetMultipleStr(text) is { } pieces
        ? Array.ConvertAll(pieces, piece => GetKeyValue(piece) is { Length: >= 2 } pair ? ConvertTo<T>(pair[part]) : default)
        : null;

    /// <summary>Elements that are no pairs are skipped. A repeated key throws an exception.</summary>
    public static Dictionary<K, V>? GetDic<K, V>(string? text) where K : notnull
    {
        if (GetMultipleStr(text) is not { } pieces) return null;
        var result = new Dictionary<K, V>();
        foreach (var piece in pieces)
            if (GetKeyValue(piece) is [var key, var value, ..]) result.Add(ConvertTo<K>(key), ConvertTo<V>(value));
        return result;
    }

    public static string GetSegValue(string? text, string key, SegStrType type) => type switch
    {
        SegStrType.KeyValue => GetKeyValue(text, key),
        SegStrType.Multiple => GetMultipleStr(text, uint.TryParse(key, out uint index) ? index : 0),
        _ => "",
    };

    /// <summary>
    /// Parses item data from the server: "{'17':['3','4'],'50':['1500']}" becomes lists by id. If an id is repeated, its first list is used.
    /// </summary>
    public static Dictionary<int, List<int>>? Analysis(string? text)
    {
        var groups = userDataRegex.Matches(UIHelper.ServerStringTrim(text).Replace(" ", ""));
        if (groups.Count == 0) return null;
        var result = new Dictionary<int, List<int>>();
        foreach (Match group in groups)
            result.TryAdd(ConvertTo<int>(group.Groups[1].Value),
                [.. group.Groups[2].Value.Split(',').Select(value => ConvertTo<int>(value.Replace('\'', ' ')))]);
        return result;
    }

    static T ConvertTo<T>(string text) => (T)(
        typeof(T) == typeof(string) ? text
        : typeof(T) == typeof(int) ? Numbers.Read<int>(text)
        : typeof(T) == typeof(float) ? Numbers.Read<float>(text)
        : Convert.ChangeType(text, typeof(T), CultureInfo.InvariantCulture));
}
