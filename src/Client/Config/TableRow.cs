/// <summary>
/// A row of a table, and the static access to the table: <c>class IconConfig : TableRow&lt;IconConfig&gt;</c> reads "config/Icon.txt". The public
/// fields are the columns, in file order. The first column is the key. Each line is parsed when its row is first requested. Rows may only be read
/// on the main thread; loading may run on any thread.
/// </summary>
[ScriptsReadOnly]
public abstract class TableRow<T> where T : TableRow<T>, new()
{
    const int HeaderLines = 3;
    static readonly bool ParsesAtLoad = typeof(IConfigPostProcess).IsAssignableFrom(typeof(T));

    /// <summary>Parsed rows, and lines that aren't parsed yet. Each key is in one of the two.</summary>
    static Dictionary<string, T> configs = Empty<T>(0);
    static Dictionary<string, string> rawDatas = Empty<string>(0);
    // Volatile, and written last by the loading thread, so that readers also see the two dictionaries.
    static volatile bool loaded;

    public static string AssetKey => $"config/{typeof(T).Name[..^"Config".Length]}.txt";
    public static bool inited => loaded;

    /// <summary>Loads the file again: on this thread if <c>sync</c> is set, otherwise on another.</summary>
    public static void Init(bool sync = false)
    {
        loaded = false;
        var path = AssetVersionUtility.GetAssetFilePath(AssetKey);
        if (sync) Load(path); else Background.Run(() => Load(path));
    }

    public static T? Get(string? key)
    {
        if (!loaded) { LogBook.Info($"{typeof(T).Name} 还未完成初始化。"); return null; }
        if (key is null) return null;
        if (configs.TryGetValue(key, out var row)) return row;
        return rawDatas.Remove(key, out var line) ? configs[key] = Parse(line) : null;
    }

    public static T? Get(int id)
    {
        Span<char> digits = stackalloc char[11];
        id.TryFormat(digits, out int length);
        return loaded && configs.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(digits[..length], out var row) ? row
            : Get(digits[..length].ToString());
    }

    public static bool Has(string? key) => key is not null && (configs.ContainsKey(key) || rawDatas.ContainsKey(key));
    public static bool Has(int id) => Has(id.ToString());

    public static List<string> GetKeys() => [.. configs.Keys, .. rawDatas.Keys];

    public static List<T> GetValues()
    {
        foreach (var key in rawDatas.Keys.ToArray()) Get(key);
        return [.. configs.Values];
    }

    /// <summary>Parses one line. If the line is too short, the last columns keep their default values.</summary>
    public static T Parse(string line)
    {
        var row = new T();
        int missing = RowReader<T>.Fill(row, line);
        if (missing > 0) DebugEx.Log($"{typeof(T).Name}: {missing} cells are missing in the line \"{line}\"");
        return row;
    }

    /// <summary>If the file can't be read, the table counts as loaded but is empty, so that the start-up doesn't wait for it forever.</summary>
    static void Load(string path)
    {
        var (rows, lines) = (Empty<T>(0), Empty<string>(0));
        try
        {
            // Prepares the row reader on this thread, because that would delay a frame later.
            RowReader<T>.Fill(new T(), "");
            var text = TableText.ReadLines(path);
            if (text.Length > 0 && !text[0].TrimStart('\uFEFF').StartsWith(RowReader<T>.FirstColumn, StringComparison.OrdinalIgnoreCase))
                LogBook.Warning($"{AssetKey} does not begin with the names of its columns; is it a table?");
            if (text.Length < HeaderLines) LogBook.Error($"{AssetKey} has no header and counts as empty");
            else if (ParsesAtLoad) ParseLines(text, rows = Empty<T>(text.Length - HeaderLines));
            else StoreLines(text, lines = Empty<string>(text.Length - HeaderLines));
        }
        catch (Exception failure) { LogBook.Error($"{AssetKey} cannot be read and counts as empty: {failure.Message}"); }
        (configs, rawDatas) = (rows, lines);
        loaded = true;
    }

    static void StoreLines(string[] text, Dictionary<string, string> lines)
    {
        foreach (var line in text.AsSpan(HeaderLines))
            if (line.IndexOf('\t') is >= 0 and var end) lines[line[..end]] = line;
    }

    static void ParseLines(string[] text, Dictionary<string, T> rows)
    {
        foreach (var line in text.AsSpan(HeaderLines))
        {
            if (line.IndexOf('\t') is not (>= 0 and var end)) continue;
            try { ((IConfigPostProcess)(rows[line[..end]] = Parse(line))).OnConfigParseCompleted(); }
            catch (Exception failure) { LogBook.Exception(failure, $"{AssetKey}, line \"{line}\""); }
        }
    }

    static Dictionary<string, TValue> Empty<TValue>(int size) => new(size, StringComparer.Ordinal);
}
