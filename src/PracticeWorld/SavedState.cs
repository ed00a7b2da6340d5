using System.Text.Json;
using System.Text.Json.Nodes;

namespace PracticeWorld;

/// <summary>
/// Data that features save for a hero or for the whole server. Any class with public fields can be used. It is stored in the file of accounts.
/// </summary>
public class SavedState
{
    internal static readonly JsonSerializerOptions Json = new()
    {
        IncludeFields = true, WriteIndented = true, Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new SavedEnumNames() },
    };

    sealed class DayStarts { public Dictionary<string, DateTime> Begun = []; }

    readonly Dictionary<Type, object> loadedParts = [];

    public JsonObject Features
    {
        get;
        set
        {
            field = value ?? [];
            SavedNames.Update(field);
        }
    } = [];

    public T Saved<T>() where T : class, new()
    {
        if (loadedParts.TryGetValue(typeof(T), out var found)) return (T)found;
        T part;
        try { part = (Features[GetKey(typeof(T))] ?? FindOldest(typeof(T)))?.Deserialize<T>(Json) ?? new(); }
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
        if (days.TryGetValue(key, out var begun) && !ClockChanges.IsNewDay(begun, today)) return Saved<T>();
        days[key] = today;
        var fresh = new T();
        loadedParts[typeof(T)] = fresh;
        return fresh;
    }

    /// <summary>The oldest saves only have the class name, which many features share. So these entries always stay in the file.</summary>
    JsonNode? FindOldest(Type part) =>
        (SavedNames.Older.TryGetValue(GetKey(part), out var older) ? Features[older.Split('.')[^1]] : null) ?? Features[part.Name];

    static string GetKey(Type part) => part.DeclaringType is { } feature ? $"{feature.Name}.{part.Name}" : part.Name;

    internal void WriteFeatures()
    {
        foreach (var (type, part) in loadedParts) Features[GetKey(type)] = JsonSerializer.SerializeToNode(part, type, Json);
    }
}
