using System.Globalization;
using System.Linq.Expressions;
using System.Reflection;

/// <summary>Reads the cells of one table line in order, each as the type of its column.</summary>
public sealed class CellReader(string line)
{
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

/// <summary>Fills rows of type T from lines. The code for it is compiled once from the fields of T, so it is as fast as handwritten code.</summary>
static class RowReader<T>
{
    static readonly FieldInfo[] columns = TableClass.ColumnsOf(typeof(T));
    static readonly Func<T, CellReader, int> fillRow = Build();

    /// <summary>Name of the first column. The header of the table's file must begin with it.</summary>
    internal static string FirstColumn => columns.Length > 0 ? columns[0].Name : "";

    /// <summary>Fills the row and returns how many columns had no cell.</summary>
    internal static int Fill(T row, string line) => columns.Length - fillRow(row, new CellReader(line));

    static Func<T, CellReader, int> Build()
    {
        var row = Expression.Parameter(typeof(T));
        var cells = Expression.Parameter(typeof(CellReader));
        var end = Expression.Label(typeof(int));
        var steps = new List<Expression>();
        for (int i = 0; i < columns.Length; i++)
        {
            steps.Add(Expression.IfThen(Expression.Not(Expression.Call(cells, nameof(CellReader.MoveNext), null)),
                Expression.Return(end, Expression.Constant(i))));
            steps.Add(Expression.Assign(Expression.Field(row, columns[i]), Expression.Call(cells, GetReaderMethod(columns[i]), null)));
        }
        steps.Add(Expression.Label(end, Expression.Constant(columns.Length)));
        return Expression.Lambda<Func<T, CellReader, int>>(Expression.Block(steps), row, cells).Compile();
    }

    static string GetReaderMethod(FieldInfo column) => typeof(CellReader).GetMethods(BindingFlags.Instance | BindingFlags.Public)
        .FirstOrDefault(method => method.ReturnType == column.FieldType && method.GetParameters().Length == 0
        && method.Name is not nameof(CellReader.MoveNext) and not nameof(ToString))?.Name
        ?? throw new NotSupportedException($"{typeof(T).Name}.{column.Name}: no cell is read as {column.FieldType.Name}");
}
