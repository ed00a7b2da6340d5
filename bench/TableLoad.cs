namespace Bench;

/// <summary>
/// Compares loading all tables that have a class, filled with 50,000 rows, with reading the same files into plain dictionaries of lines.
/// </summary>
public class TableLoad
{
    const int Rows = 50_000;
    static readonly TableClass[] tables = [.. TableList.All.Select(TableClass.Find).OfType<TableClass>()];
    readonly string source = StoreRoots.Assets;
    string[] files = [];

    [GlobalSetup]
    public void WriteTables()
    {
        LogBook.WritesToConsole = false;
        StoreRoots.Assets = Path.Combine(Path.GetTempPath(), "bench-tables");
        files = [.. tables.Select(table => AssetVersionUtility.GetAssetFilePath($"config/{table.Row.Name[..^"Config".Length]}.txt"))];
        foreach (var file in files)
        {
            var header = File.ReadLines(Path.Combine(source, "config", Path.GetFileName(file))).Take(3).ToArray();
            var kinds = header[1].Split('\t');
            var rows = Enumerable.Range(1, Rows / files.Length)
                .Select(row => string.Join('\t', kinds.Select((kind, column) => column == 0 ? $"{row}" : Cell(kind, row))));
            SafeFiles.Write(file, string.Join('\n', header.Concat(rows)));
        }
    }

    [GlobalCleanup]
    public void RestoreFolder() => StoreRoots.Assets = source;

    static string Cell(string kind, int row) => kind switch { "text" => $"Some text {row}", "int" => $"{row * 7}", "float" => "1.5", _ => "1|2|3" };

    [Benchmark(Baseline = true)]
    public int PlainDictionaries()
    {
        int count = 0;
        foreach (var file in files)
        {
            var lines = new Dictionary<string, string>(Rows / files.Length);
            foreach (var line in File.ReadLines(file).Skip(3)) lines[line[..line.IndexOf('\t')]] = line;
            count += lines.Count;
        }
        return count;
    }

    [Benchmark]
    public void Tables()
    {
        foreach (var table in tables) table.Init(sync: true);
    }
}
