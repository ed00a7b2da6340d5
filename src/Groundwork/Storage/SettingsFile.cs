using System.Globalization;
using System.Text;
using Newtonsoft.Json;

namespace Groundwork;

/// <summary>
/// Settings in a readable file: integers, floats and texts by key. Changes are saved within a second and when the program ends. Don't store
/// passwords here.
/// </summary>
public sealed class SettingsFile
{
    const int SaveDelayMilliseconds = 500, RetryMilliseconds = 10_000;
    static SettingsFile? user;
    readonly string path;
    readonly Lock gate = new(), writing = new();
    readonly Dictionary<string, object> values = new(StringComparer.Ordinal);
    readonly Timer saveTimer;
    bool hasChanges;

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
    public void Delete(string key) { lock (gate) if (values.Remove(key)) ScheduleSave(); }
    public void DeleteAll() { lock (gate) { values.Clear(); ScheduleSave(); } }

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
            ScheduleSave();
        }
    }

    void ScheduleSave()
    {
        if (hasChanges) return;
        hasChanges = true;
        saveTimer.Change(SaveDelayMilliseconds, Timeout.Infinite);
    }

    /// <summary>Saves changes now. If that fails, the error is logged and saving is repeated later.</summary>
    public void Save()
    {
        lock (writing)
        {
            string text;
            lock (gate)
            {
                if (!hasChanges) return;
                hasChanges = false;
                text = ToJson();
            }
            try { SafeFiles.Write(path, text); }
            catch (Exception failure)
            {
                LogBook.Exception(failure, "Settings are not saved");
                lock (gate) hasChanges = true;
                saveTimer.Change(RetryMilliseconds, Timeout.Infinite);
            }
        }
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
        try { Read(SafeFiles.ReadText(path)); }
        catch (Exception failure)
        {
            values.Clear();
            try { LogBook.Error("Settings start empty, the old file is kept as {0}: {1}", SafeFiles.RenameBroken(path), failure.Message); }
            catch (Exception second) { LogBook.Exception(second, "Settings start empty"); }
        }
    }

    void Read(string text)
    {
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
    }
}
