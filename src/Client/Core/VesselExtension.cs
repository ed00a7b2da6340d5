/// <summary>Helpers for lists, arrays and dictionaries that may be null.</summary>
public static class VesselExtension
{
    public static bool IsNullOrEmpty<T>(this List<T>? list) => list is not { Count: > 0 };
    public static bool IsNullOrEmpty<T>(this T[]? array) => array is not { Length: > 0 };
    public static bool IsNullOrEmpty<TKey, TValue>(this Dictionary<TKey, TValue>? dictionary) where TKey : notnull =>
        dictionary is not { Count: > 0 };

    /// <summary>Returns the value of the key. If there is none, adds a new one.</summary>
    public static TValue GetOrAdd<TKey, TValue>(this Dictionary<TKey, TValue> dictionary, TKey key) where TKey : notnull where TValue : new() =>
        dictionary.TryGetValue(key, out var value) ? value : dictionary[key] = new();

    [PublicApi] public static T? GetFirst<T>(this List<T>? list) => PickElement(list, "List", static _ => 0);
    [PublicApi] public static T? GetFirst<T>(this T[]? array) => PickElement(array, "Array", static _ => 0);
    [PublicApi] public static T? GetLast<T>(this List<T>? list) => PickElement(list, "List", static count => count - 1);
    [PublicApi] public static T? GetLast<T>(this T[]? array) => PickElement(array, "Array", static count => count - 1);
    [PublicApi] public static T? GetRandom<T>(this List<T>? list) => PickElement(list, "List", static count => Chance.Int(0, count));

    static T? PickElement<T>(IList<T>? from, string kind, Func<int, int> index)
    {
        if (from is null) throw new ArgumentNullException(null, $"{kind} is null.");
        if (from.Count > 0) return from[index(from.Count)];
        LogBook.Info($"{kind} count can't be zero.");
        return default;
    }
}
