using System.Globalization;
using System.Text;
using Newtonsoft.Json;

namespace Groundwork;

/// <summary>
/// Settings in a readable file: integers, floats and texts by key. Changes are saved within a second and when the program ends. Several games
/// can use the same file: each writes only what it has changed. Don't store passwords here.
/// </summary>
public sealed class SettingsFile
{
    const int SaveDelayMilliseconds = 500, RetryMilliseconds = 10_000;
    static SettingsFile? user;
    readonly string path;
    readonly Lock gate = new(), writing = new();
    readonly Timer saveTimer;
    Dictionary<string, object> values = new(StringComparer.Ordinal);
    /// <summary>Keys that were set or deleted since the last save.</summary>
    HashSet<string> changedKeys = new(StringComparer.Ordinal);

    /// <summary>The settings of the current user.</summary>
    public static SettingsFile User => user ??= new(Path.Combine(StoreRoots.Persistent, "settings.json"));

    public SettingsFile(string path)
    {
        this.path = path;
        saveTimer = new(_ => Save());
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Save();
        Load();
    }

    public bool Has(string key) { lock (gate) return values.ContainsKey(key); }
    public void Delete(string key) { lock (gate) if (values.Remove(key)) ScheduleSave(key); }
    public void DeleteAll() { lock (gate) foreach (var key in values.Keys) Delete(key); }

    public void SetInt(string key, int value) => Set(key, value);
    public void SetFloat(string key, float value) => Set(key, value);
    public void SetText(string key, string value) => Set(key, value);

    // A value that was written as another type counts as missing.
    public int GetInt(string key, int otherwise = 0) => Get(key, otherwise);
    public float GetFloat(string key, float otherwise = 0) => Get(key, otherwise);
    public string GetText(string key, string otherwise = "") => Get(key, otherwise);

    T Get<T>(string key, T otherwise) { lock (gate) return values.TryGetValue(key, out var held) && held is T value ? value : otherwise; }

    void Set(string key, object value)
    {
        lock (gate)
        {
            if (values.TryGetValue(key, out var held) && held.Equals(value)) return;
            values[key] = value;
            ScheduleSave(key);
        }
    }

    void ScheduleSave(string changedKey)
    {
        if (changedKeys.Add(changedKey) && changedKeys.Count == 1) saveTimer.Change(SaveDelayMilliseconds, Timeout.Infinite);
    }

    /// <summary>Saves changes now. If that fails, the error is logged and saving is repeated later.</summary>
    public void Save()
    {
        lock (writing)
        {
            lock (gate) if (changedKeys.Count == 0) return;
            var stored = ReadAgain();
            HashSet<string> savedKeys;
            string text;
            lock (gate)
            {
                (savedKeys, changedKeys) = (changedKeys, new(StringComparer.Ordinal));
                if (stored is not null) MergeInto(stored, savedKeys);
                text = ToJson();
            }
            try { SafeFiles.Write(path, text); }
            catch (Exception failure)
            {
                LogBook.Exception(failure, "Settings are not saved");
                lock (gate) changedKeys.UnionWith(savedKeys);
                saveTimer.Change(RetryMilliseconds, Timeout.Infinite);
            }
        }
    }

    /// <summary>The present content of the file, which another game may have changed. Null if there is none that can be read.</summary>
    Dictionary<string, object>? ReadAgain()
    {
        try { return File.Exists(path) ? Read(SafeFiles.ReadText(path)) : null; }
        catch (Exception failure)
        {
            LogBook.Warning("Settings replace a file that can't be read: {0}", failure.Message);
            return null;
        }
    }

    void MergeInto(Dictionary<string, object> stored, HashSet<string> ownKeys)
    {
        foreach (var key in ownKeys)
            if (values.TryGetValue(key, out var value)) stored[key] = value; else stored.Remove(key);
        values = stored;
    }

    string ToJson()
    {
        var text = new StringBuilder();
        using var writer = new JsonTextWriter(new StringWriter(text, CultureInfo.InvariantCulture))
        {
            Formatting = Formatting.Indented,
            FloatFormatHandling = FloatFormatHandling.Symbol,
        };
        writer.WriteStartObject();
        foreach (var (key, value) in values)
        {
            writer.WritePropertyName(key);
            writer.WriteValue(value);
        }
        writer.WriteEndObject();
        return text.ToString();
    }

    void Load()
    {
        if (!File.Exists(path)) return;
        try { values = Read(SafeFiles.ReadText(path)); }
        catch (Exception failure)
        {
            try { LogBook.Error("Settings start empty, the old file is kept as {0}: {1}", SafeFiles.RenameBroken(path), failure.Message); }
            catch (Exception second) { LogBook.Exception(second, "Settings start empty"); }
        }
    }

    static Dictionary<string, object> Read(string text)
    {
        var values = new Dictionary<string, object>(StringComparer.Ordinal);
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        reader.Read();
        if (reader.TokenType != JsonToken.StartObject) throw new FormatException("no settings");
        while (reader.Read() && reader.TokenType == JsonToken.PropertyName)
        {
            var key = (string)reader.Value!;
            reader.Read();
            values[key] = reader.TokenType switch
            {
                JsonToken.Integer => Convert.ToInt32(reader.Value, CultureInfo.InvariantCulture),
                JsonToken.Float => (float)(double)reader.Value!,
                JsonToken.String => reader.Value!,
                _ => throw new FormatException($"'{key}' holds neither number nor text"),
            };
        }
        if (reader.TokenType != JsonToken.EndObject) throw new FormatException("the end is missing");
        return values;
    }
}
