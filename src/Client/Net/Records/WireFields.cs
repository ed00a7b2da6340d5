using System.Linq.Expressions;

/// <summary>
/// Codec for all records and their parts. It compiles a reader and a writer for each class at the first use, which are as fast as hand-written
/// code. docs/records.md explains how records are declared.
/// </summary>
static class WireFields<T>
{
    public delegate void Reading(ref T part, ref WireReader reader);
    public delegate void Writing(ref T part, ref WireWriter writer);

    static readonly WireField[] fields = WireField.GetFields(typeof(T));
    static Reading? read;
    static Writing? write;

    public static Reading Read => read ??= BuildReader();
    public static Writing Write => write ??= BuildWriter();
    /// <summary>Minimum size of a part in bytes. With it a count that exceeds the remaining data is detected before memory is allocated.</summary>
    public static readonly int MinSize = Math.Max(1, fields.Sum(field => field.MinSize));

    static Reading BuildReader()
    {
        var part = Expression.Parameter(typeof(T).MakeByRefType(), "part");
        var reader = Expression.Parameter(typeof(WireReader).MakeByRefType(), "reader");
        // A class instance is copied to a local variable; a struct has to be filled through the reference.
        var expression = typeof(T).IsValueType ? part : Expression.Variable(typeof(T), "own");
        var steps = new List<Expression>();
        if (expression != part) steps.Add(Expression.Assign(expression, part));
        for (int i = 0; i < fields.Length; i++)
        {
            var numbers = fields.Skip(i).TakeWhile(field => field.IsSingleNumber).ToArray();
            if (numbers.Length == 0) steps.Add(fields[i].Read(expression, reader));
            else steps.Add(BuildNumberBlock(i, numbers, expression, reader));
            i += Math.Max(0, numbers.Length - 1);
        }
        return Expression.Lambda<Reading>(Body(steps, expression == part ? [] : [expression]), part, reader).Compile();
    }

    /// <summary>Reads consecutive numbers with a single length check.</summary>
    static Expression BuildNumberBlock(int first, WireField[] numbers, Expression part, Expression reader)
    {
        var bytes = Expression.Variable(typeof(byte[]), "bytes");
        var at = Expression.Variable(typeof(int), "at");
        var ends = GetEnds(first);
        int end = ends[^1];
        return Expression.Block([bytes, at],
        [
            Expression.Assign(bytes,
                Expression.Call(reader, nameof(WireReader.EnsureBytes), [typeof(T)], Expression.Constant(end), Expression.Constant(first))),
            Expression.Assign(at, Expression.Field(reader, nameof(WireReader.Position))),
            .. numbers.Select((number, i) => number.BuildUncheckedRead(part, bytes, at, ends[i] - number.NumberSize)),
            Expression.Assign(Expression.Field(reader, nameof(WireReader.Position)), Expression.Add(at, Expression.Constant(end))),
        ]);
    }

    /// <summary>End positions of the consecutive numbers that start at this field.</summary>
    public static int[] GetEnds(int first)
    {
        int end = 0;
        return [.. fields.Skip(first).TakeWhile(field => field.IsSingleNumber).Select(number => end += number.NumberSize)];
    }

    static Writing BuildWriter()
    {
        var part = Expression.Parameter(typeof(T).MakeByRefType(), "part");
        var writer = Expression.Parameter(typeof(WireWriter).MakeByRefType(), "writer");
        var counts = fields.Where(field => field.CountedField is not null)
            .ToDictionary(field => field.Name, field => Expression.Variable(typeof(long), field.Name));
        return Expression.Lambda<Writing>(Body(fields.Select(field => field.Write(part, writer, counts)), counts.Values), part, writer).Compile();
    }

    static Expression Body(IEnumerable<Expression> steps, IEnumerable<ParameterExpression> variables) =>
        Expression.Block(typeof(void), variables, steps.DefaultIfEmpty(Expression.Empty()));
}
