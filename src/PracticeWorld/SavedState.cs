using System.Text.Json;
using System.Text.Json.Nodes;

namespace PracticeWorld;

/// <summary>
/// Data that features save for a hero or for the whole server. Any class with public fields can be used. It is stored in the file of accounts.
/// </summary>
public class SavedState
{
    internal static readonly JsonSerializerOptions Json =
        new() { IncludeFields = true, WriteIndented = true, Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    sealed class DayStarts { public Dictionary<string, DateTime> Begun = []; }

    readonly Dictionary<Type, object> loadedParts = [];

    public JsonObject Features { get; set; } = [];

    public T Saved<T>() where T : class, new()
    {
        if (loadedParts.TryGetValue(typeof(T), out var found)) return (T)found;
        T part;
        // The oldest saves only have the class name, which two features may share.
        try { part = (Features[GetKey(typeof(T))] ?? FindByOldName(GetKey(typeof(T))) ?? Features[typeof(T).Name])?.Deserialize<T>(Json) ?? new(); }
        catch (JsonException failure)
        {
            LogBook.Exception(failure, typeof(T).Name);
            part = new();
        }
        loadedParts[typeof(T)] = part;
        return part;
    }

    /// <summary>The same, for counts of a day: at midnight they begin anew, but not a second time if the clock is set back.</summary>
    public T SavedToday<T>() where T : class, new()
    {
        var (days, key, today) = (Saved<DayStarts>().Begun, GetKey(typeof(T)), Clocks.Device.Date);
        bool isKnown = days.TryGetValue(key, out var begun) || SavedNames.Older.TryGetValue(key, out var older) && days.TryGetValue(older, out begun);
        if (isKnown && !ClockChanges.IsNewDay(begun, today)) return Saved<T>();
        days[key] = today;
        var fresh = new T();
        loadedParts[typeof(T)] = fresh;
        return fresh;
    }

    JsonNode? FindByOldName(string key) =>
        SavedNames.Older.TryGetValue(key, out var older) ? Features[older] ?? Features[older.Split('.')[^1]] : null;

    static string GetKey(Type part) => part.DeclaringType is { } feature ? $"{feature.Name}.{part.Name}" : part.Name;

    internal void WriteFeatures()
    {
        foreach (var (type, part) in loadedParts) Features[GetKey(type)] = JsonSerializer.SerializeToNode(part, type, Json);
    }
}
