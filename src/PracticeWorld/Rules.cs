namespace PracticeWorld;

/// <summary>The tables of rules as the world reads them: rows of its own, for those of the client belong to another thread.</summary>
static class Rules<T> where T : TableRow<T>, new()
{
    const int HeaderLines = 3;
    static readonly Lazy<Dictionary<int, T>> rows = new(Read);

    internal static T? Get(int id) => rows.Value.GetValueOrDefault(id);

    static Dictionary<int, T> Read()
    {
        var read = new Dictionary<int, T>();
        foreach (var line in File.ReadLines(AssetVersionUtility.GetAssetFilePath(TableRow<T>.AssetKey)).Skip(HeaderLines))
            if (int.TryParse(line.Split('\t')[0], out int id)) read[id] = TableRow<T>.Parse(line);
        return read;
    }
}
