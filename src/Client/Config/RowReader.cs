using System.Globalization;
using System.Reflection;

/// <summary>Reads the cells of one table line in order, each as the type of its column.</summary>
sealed class CellReader(string line)
{
    /// <summary>The method that reads a cell, by the type of its column.</summary>
    internal static readonly Dictionary<Type, Func<CellReader, object>> ForType = new()
    {
        [typeof(string)] = static cells => cells.Text(),
        [typeof(int)] = static cells => cells.Int(),
        [typeof(long)] = static cells => cells.Long(),
        [typeof(float)] = static cells => cells.Float(),
        [typeof(Vector3)] = static cells => cells.Vector(),
        [typeof(Int2)] = static cells => cells.Pair(),
        [typeof(Int3)] = static cells => cells.Triple(),
        [typeof(string[])] = static cells => cells.Texts(),
        [typeof(int[])] = static cells => cells.Ints(),
        [typeof(Vector3[])] = static cells => cells.Vectors(),
        [typeof(Int2[])] = static cells => cells.Pairs(),
        [typeof(Int3[])] = static cells => cells.Triples(),
    };

    int start, next;

    /// <summary>Steps onto the next cell; false when the line has ended.</summary>
    public bool MoveNext()
    {
        if (next > line.Length) return false;
        start = next;
        int end = line.IndexOf('\t', start);
        next = (end < 0 ? line.Length : end) + 1;
        return true;
    }

    ReadOnlySpan<char> Cell => line.AsSpan(start, next - 1 - start);

    public string Text() => Cell.ToString();
    public int Int() => ToInt(Cell);
    public long Long() => long.TryParse(Cell, NumberStyles.Integer, CultureInfo.InvariantCulture, out long value) ? value : 0;
    public float Float() => float.TryParse(Cell, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : 0;
    public Vector3 Vector() => VectorUtility.Vector3Parse(Text());
    public Int2 Pair() { Int2.TryParse(Text(), out var value); return value; }
    public Int3 Triple() { Int3.TryParse(Text(), out var value); return value; }

    public string[] Texts() => Cell.Trim().ToString().Split('|', StringSplitOptions.RemoveEmptyEntries);
    public int[] Ints() => Array.ConvertAll(Texts(), static piece => ToInt(piece));
    public Vector3[] Vectors() => Array.ConvertAll(Texts(), VectorUtility.Vector3Parse);
    public Int2[] Pairs() => Array.ConvertAll(Texts(), static piece => { Int2.TryParse(piece, out var value); return value; });
    public Int3[] Triples() => Array.ConvertAll(Texts(), static piece => { Int3.TryParse(piece, out var value); return value; });

    static int ToInt(ReadOnlySpan<char> text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : 0;
}

/// <summary>Fills rows of type T from lines.</summary>
static class RowReader<T> where T : class
{
    static readonly FieldInfo[] columns = TableClass.ColumnsOf(typeof(T));
    static readonly Func<CellReader, object>[] cellReaders = Array.ConvertAll(columns, GetCellReader);

    /// <summary>Name of the first column. The header of the table's file must begin with it.</summary>
    internal static string FirstColumn => columns.Length > 0 ? columns[0].Name : "";

    /// <summary>Fills the row and returns how many columns had no cell.</summary>
    internal static int Fill(T row, string line)
    {
        var cells = new CellReader(line);
        for (int i = 0; i < columns.Length; i++)
        {
            if (!cells.MoveNext()) return columns.Length - i;
            columns[i].SetValue(row, cellReaders[i](cells));
        }
        return 0;
    }

    static Func<CellReader, object> GetCellReader(FieldInfo column) => CellReader.ForType.GetValueOrDefault(column.FieldType)
        ?? throw new NotSupportedException($"{typeof(T).Name}.{column.Name}: no cell is read as {column.FieldType.Name}");
}
