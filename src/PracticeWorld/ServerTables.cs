namespace PracticeWorld;

/// <summary>Table rows for the server. It has its own copies, because those of the client belong to another thread.</summary>
static class ServerTables<T> where T : TableRow<T>, new()
{
    const int HeaderLines = 3;
    // If the files are not there yet, reading them can be tried again later.
    static readonly Lazy<Dictionary<string, T>> rows = new(Read, LazyThreadSafetyMode.PublicationOnly);

    internal static IReadOnlyCollection<T> All => rows.Value.Values;
    internal static T? Get(string key) => rows.Value.GetValueOrDefault(key);
    internal static T? Get(int id)
    {
        Span<char> digits = stackalloc char[11];
        id.TryFormat(digits, out int length);
        return rows.Value.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(digits[..length], out var row) ? row : null;
    }

    static Dictionary<string, T> Read()
    {
        var read = new Dictionary<string, T>();
        foreach (var line in TableText.ReadLines(AssetVersionUtility.GetAssetFilePath(TableRow<T>.AssetKey)).Skip(HeaderLines))
            if (line.Split('\t')[0] is { Length: > 0 } key) read[key] = TableRow<T>.Parse(line);
        return read;
    }
}

/// <summary>Settings from the table FuncConfig, by key and cell.</summary>
static class ServerTables
{
    internal static string Text(string key, int cell = 1) => ServerTables<FuncConfigConfig>.Get(key) is not { } row ? "" : cell switch
    {
        1 => row.Numerical1, 2 => row.Numerical2, 3 => row.Numerical3, 4 => row.Numerical4, _ => row.Numerical5,
    };

    internal static int Number(string key, int cell = 1) => Numbers.ReadOr<int>(Text(key, cell));
    internal static int[] List(string key, int cell = 1) => ConfigParse.GetMultipleStr<int>(Text(key, cell)) ?? [];
    internal static Dictionary<int, int> Pairs(string key, int cell = 1) => ConfigParse.GetDic<int, int>(Text(key, cell)) ?? [];
}
