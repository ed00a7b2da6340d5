using System.Reflection;

/// <summary>Access to a table by its name, without knowing its row type.</summary>
public sealed class TableClass
{
    static readonly Dictionary<string, TableClass?> tablesByName = [];

    readonly Action<bool> init;
    readonly Func<bool> isLoaded;
    readonly Func<string, object?> get;

    TableClass(Type row)
    {
        Row = row;
        const BindingFlags inherited = BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy;
        init = row.GetMethod("Init", inherited)!.CreateDelegate<Action<bool>>();
        isLoaded = row.GetProperty("inited", inherited)!.GetMethod!.CreateDelegate<Func<bool>>();
        get = typeof(TableRow<>).MakeGenericType(row).GetMethod("Get", [typeof(string)])!.CreateDelegate<Func<string, object?>>();
    }

    public Type Row { get; }
    public bool Inited => isLoaded();
    public void Init(bool sync) => init(sync);

    /// <summary>Reads a cell by row key and column name, for texts that refer to table values.</summary>
    public object? Cell(string key, string column) => get(key) is { } row ? Row.GetField(column)?.GetValue(row) : null;

    /// <summary>The columns, in the order of the file.</summary>
    public IEnumerable<FieldInfo> Columns => ColumnsOf(Row);
    internal static FieldInfo[] ColumnsOf(Type row) =>
        [.. row.GetFields(BindingFlags.Instance | BindingFlags.Public).OrderBy(field => field.MetadataToken)];

    /// <summary>Returns null if the game has no class for this table.</summary>
    public static TableClass? Find(string table)
    {
        lock (tablesByName)
        {
            if (tablesByName.TryGetValue(table, out var found)) return found;
            var game = typeof(TableClass).Assembly;
            var row = game.GetType($"{table}Config") ?? game.GetType($"Vexal.UI.{table}Config");
            return tablesByName[table] = row is null ? null : new(row);
        }
    }
}
