using System.Text.Json;
using System.Text.Json.Nodes;

namespace PracticeWorld;

/// <summary>
/// For classes of saved data in which null only comes from damaged files. Entries that are null are left out, so that the rest can be read.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
sealed class LeavesOutNullsAttribute : Attribute;

/// <summary>
/// Data that features save for a hero or for the whole server. Any class with public fields can be used. It is stored in the file of accounts.
/// Where a field has a <c>JsonPropertyName</c>, that is its earlier name, which is only used in the file.
/// </summary>
public class SavedState
{
    internal static readonly JsonSerializerOptions Json = new()
    {
        IncludeFields = true, WriteIndented = true, Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new SavedTime(), new SavedEnumNames() },
    };

    /// <summary>Added to the key of a part that can't be read. The text stays in the file, because a later version may be able to read it.</summary>
    internal const string Unread = ".unread";

    sealed class DayStarts { public Dictionary<string, DateTime> Begun = []; }

    readonly Dictionary<Type, object> loadedParts = [];
    /// <summary>
    /// New parts that are used because the saved ones can't be read, with their first content. Such a part is not saved until it changes. So a
    /// version that can read the old text knows whether the new part was ever used.
    /// </summary>
    readonly Dictionary<Type, JsonNode> untouchedParts = [];

    public JsonObject Features
    {
        get;
        set
        {
            field = value ?? [];
            SavedNames.Update(field);
        }
    } = [];

    /// <summary>The saved part of this class. If there is none yet, it is a new one.</summary>
    public T Saved<T>() where T : class, new()
    {
        if (loadedParts.TryGetValue(typeof(T), out var found)) return (T)found;
        var part = Load<T>(GetKey(typeof(T)));
        loadedParts[typeof(T)] = part;
        return part;
    }

    /// <summary>A saved part for counts of a day. They begin anew at midnight, but not a second time if the clock is set back.</summary>
    public T SavedToday<T>() where T : class, new()
    {
        var (days, key, today) = (Saved<DayStarts>().Begun, GetKey(typeof(T)), Clocks.Now.Date);
        if (days.TryGetValue(key, out var begun) && !ClockChanges.IsNewDay(begun, today)) return Saved<T>();
        days[key] = today;
        var fresh = new T();
        loadedParts[typeof(T)] = fresh;
        // So the new part is saved even if nothing is counted today. Otherwise a later version could read the counts of an earlier day again.
        untouchedParts.Remove(typeof(T));
        return fresh;
    }

    T Load<T>(string key) where T : class, new()
    {
        var saved = Features[key];
        if (Read<T>(saved, key) is { } part) return part;
        string[] unread = [.. Features.Select(static one => one.Key).Where(name => name.StartsWith(key + Unread, StringComparison.Ordinal))];
        if (saved is null && unread.Length == 0) return ReadOldest<T>(key) ?? new();
        // The latest text is the last one.
        foreach (var name in unread.Reverse())
        {
            if (Read<T>(Features[name], name) is not { } earlier) continue;
            Features.Remove(name);
            SetAside(key);
            return earlier;
        }
        SetAside(key);
        var fresh = new T();
        untouchedParts[typeof(T)] = ToNode(fresh, typeof(T));
        return fresh;
    }

    /// <summary>
    /// In the oldest files the key is only the name of the class, without the feature's. Other features may have a class of the same name, so these
    /// entries always stay in the file.
    /// </summary>
    T? ReadOldest<T>(string key) where T : class =>
        SavedNames.GetOlderNames(key).Reverse().Append(key).Select(name => Read<T>(Features[name.Split('.')[^1]], name))
            .FirstOrDefault(static part => part is not null);

    /// <summary>Returns null if nothing was saved, or if it can't be read.</summary>
    static T? Read<T>(JsonNode? saved, string name) where T : class
    {
        try { return (typeof(T).IsDefined(typeof(LeavesOutNullsAttribute), inherit: false) ? WithoutNulls(saved) : saved)?.Deserialize<T>(Json); }
        catch (JsonException failure)
        {
            LogBook.Exception(failure, $"{name} can't be read and stays in the file");
            return null;
        }
    }

    static JsonNode? WithoutNulls(JsonNode? node) => node is JsonObject entries
        ? new JsonObject(entries.Where(static entry => entry.Value is not null)
            .Select(static entry => KeyValuePair.Create(entry.Key, WithoutNulls(entry.Value))))
        : node?.DeepClone();

    /// <summary>Keeps an unreadable text under another name, where new data doesn't overwrite it.</summary>
    void SetAside(string key)
    {
        if (Features[key] is not { } text) return;
        Features.Remove(key);
        do key += Unread; while (Features.ContainsKey(key));
        Features[key] = text;
    }

    internal static string GetKey(Type part) => part.DeclaringType is { } feature ? $"{feature.Name}.{part.Name}" : part.Name;

    static JsonNode ToNode(object part, Type type) => JsonSerializer.SerializeToNode(part, type, Json)!;

    internal void WriteFeatures()
    {
        foreach (var (type, part) in loadedParts)
        {
            var node = ToNode(part, type);
            if (untouchedParts.TryGetValue(type, out var first) && JsonNode.DeepEquals(node, first)) continue;
            untouchedParts.Remove(type);
            Features[GetKey(type)] = node;
        }
    }
}
