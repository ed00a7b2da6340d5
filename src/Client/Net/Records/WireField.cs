/*
 * Describes the marked fields of a record or nested part and builds expression trees that read and
 * write them; no bytes are moved here except by the code compiled from those trees. GetFields
 * comes first: it puts the fields in wire order, checks their types and links each counted text or
 * list with the earlier field that holds its length. After that, BuildUncheckedRead serves single
 * numbers, Read serves texts, lists and nested parts, and Write serves both. Reading takes a count
 * from the record itself, while writing takes it from a local variable that the count's own Write
 * has set.
 */
using System.Linq.Expressions;
using System.Reflection;
using static GameNetPackBasic.NetDataType;

/// <summary>One field of a record with a wire attribute. It creates the code that reads and writes the field.</summary>
sealed class WireField
{
    readonly FieldInfo member;
    readonly WireAttribute attribute;
    readonly GameNetPackBasic.NetDataType kind;
    /// <summary>
    /// The earlier field that holds the length of this one; null if the length is fixed or precedes
    /// the data as a prefix.
    /// </summary>
    WireField? lengthField;

    public string Name => member.Name;
    /// <summary>True for a single number, false for texts, lists and nested parts.</summary>
    public bool IsSingleNumber => !attribute.IsMany && attribute is not (CharsAttribute or ManyAttribute or OneAttribute);
    /// <summary>The list or text whose length this field contains. If there are several, it is the first one.</summary>
    public WireField? CountedField { get; private set; }

    Type ElementType => attribute.IsMany && member.FieldType.IsArray ? member.FieldType.GetElementType()! : member.FieldType;
    /// <summary>
    /// Bytes that one number takes on the wire, which can be fewer than its C# type has. DWORD and
    /// Int both take 4.
    /// </summary>
    public int NumberSize => kind switch { BYTE => 1, WORD => 2, GameNetPackBasic.NetDataType.Double => 8, Chars => 1, _ => 4 };

    WireField(FieldInfo field, WireAttribute mark)
    {
        (member, this.attribute) = (field, mark);
        // Nested parts and lists of parts also end up as Chars, but their code is chosen by the
        // attribute and not by this kind.
        kind = mark switch
        {
            BYTEAttribute => BYTE,
            WORDAttribute => WORD,
            DWORDAttribute => DWORD,
            IntAttribute => Int,
            DoubleAttribute => GameNetPackBasic.NetDataType.Double,
            _ => Chars,
        };
    }

    /// <summary>
    /// All fields with a wire attribute, in the order of their declaration, which is also the order on the wire. Fields of base classes come
    /// first.
    /// </summary>
    public static WireField[] GetFields(Type type)
    {
        // Reflection promises no order, so the fields are sorted: first by depth of the declaring
        // class, then by metadata token, which follows the declaration within a class. Private
        // fields and fields without a mark do not travel.
        var fields = type.GetFields(BindingFlags.Instance | BindingFlags.Public)
            .OrderBy(field => GetInheritanceDepth(field.DeclaringType!)).ThenBy(field => field.MetadataToken)
            .Select(field => (field, mark: field.GetCustomAttribute<WireAttribute>()))
            .Where(pair => pair.mark is not null)
            .Select(pair => new WireField(pair.field, pair.mark!)).ToArray();
        // Each field sees only those before it, because a reader must know a count before it
        // reaches the list.
        for (int i = 0; i < fields.Length; i++) fields[i].ResolveCounter(fields.AsSpan(0, i));
        return fields;
    }

    /// <summary>
    /// Counts the steps up to object, which is 0. GameNetPackBasic is 1 and a class directly below
    /// it is 2, so inherited fields sort first.
    /// </summary>
    static int GetInheritanceDepth(Type type) => type.BaseType is { } up ? GetInheritanceDepth(up) + 1 : 0;

    void ResolveCounter(ReadOnlySpan<WireField> earlier)
    {
        // Rejects a mismatch while the codec is built, before any record is read. List elements
        // must be at least as wide as the number on the wire: WORD fits a ushort[] or an int[],
        // but not a byte[].
        bool fits = attribute switch
        {
            CharsAttribute => member.FieldType == typeof(string),
            DoubleAttribute => member.FieldType == typeof(double),
            ManyAttribute => member.FieldType.IsArray,
            OneAttribute => !member.FieldType.IsArray,
            _ => member.FieldType.IsArray == attribute.IsMany && ElementType.IsPrimitive && ElementType != typeof(double)
            && ElementType != typeof(float)
                && (!attribute.IsMany || System.Runtime.InteropServices.Marshal.SizeOf(ElementType) >= NumberSize),
        };
        if (!fits) throw CreateError($"a {member.FieldType.Name} can't travel as {attribute.GetType().Name.Replace("Attribute", "")}");
        if (attribute.Counter is null) return;
        foreach (var field in earlier) if (field.Name == attribute.Counter) lengthField = field;
        if (lengthField is null) throw CreateError($"its length {attribute.Counter} is no earlier field of the wire");
        // Several lists may share one count. The first keeps the link, so its length fills in a
        // count that was not set.
        lengthField.CountedField ??= this;
    }

    InvalidOperationException CreateError(string why) => new($"{member.DeclaringType!.FullName}.{Name}: {why}.");

    /// <summary>Minimum size in bytes, with all lists and texts empty.</summary>
    public int MinSize => attribute switch
    {
        OneAttribute => GetFields(member.FieldType).Sum(inner => inner.MinSize),
        { Counter: not null } => 0,
        { Prefix: { } prefix } => 1 << (int)prefix,
        ManyAttribute => attribute.Size * GetFields(ElementType).Sum(inner => inner.MinSize),
        { IsMany: true } => attribute.Size * NumberSize,
        _ => NumberSize,
    };

    /// <summary>
    /// Code that reads a number at a known position without checking the length. A single byte is read as signed only into a short.
    /// </summary>
    public Expression BuildUncheckedRead(Expression part, Expression bytes, Expression at, int offset)
    {
        // The byte 0xFF becomes -1 in a short field but 255 in an int field.
        var taker = kind switch
        {
            BYTE when member.FieldType == typeof(short) => nameof(WireReader.TakeSigned),
            BYTE => nameof(WireReader.Take1),
            WORD => nameof(WireReader.Take2),
            GameNetPackBasic.NetDataType.Double => nameof(WireReader.Take8),
            _ => nameof(WireReader.Take4),
        };
        var value = (Expression)Expression.Call(typeof(WireReader), taker, null, bytes, Expression.Add(at, Expression.Constant(offset)));
        // Any number other than zero is true; a plain conversion from number to bool does not
        // exist.
        if (member.FieldType == typeof(bool)) value = Expression.NotEqual(value, Expression.Default(value.Type));
        return Expression.Assign(Expression.Field(part, member), ConvertToFieldType(value));
    }

    public Expression Read(Expression part, Expression reader)
    {
        // A prefix is read from the wire now; a counter was read earlier and is taken from the
        // record. The cast of the prefix relies on BYTE, WORD and DWORD having the same values, 0
        // to 2, in StrWriteLen and NetDataType, so their order must stay equal.
        var count = attribute switch
        {
            { Prefix: { } prefix } =>
                Expression.Convert(Call(reader, nameof(WireReader.Number), Kind((GameNetPackBasic.NetDataType)prefix)), typeof(long)),
            { Counter: not null } => lengthField!.Unsigned(part),
            _ => (Expression)Expression.Constant((long)attribute.Size),
        };
        // The last case yields an array, so single numbers must not come here; they go through
        // BuildUncheckedRead.
        var value = attribute switch
        {
            CharsAttribute => Call(reader, nameof(WireReader.Text), Kind(Chars), count),
            ManyAttribute => Call(reader, nameof(WireReader.Parts), [ElementType], count),
            OneAttribute => Call(reader, nameof(WireReader.Part), [ElementType]),
            _ => Call(reader, nameof(WireReader.Numbers), [ElementType], Kind(kind), count),
        };
        return Expression.Assign(Expression.Field(part, member), ConvertToFieldType(value));
    }

    Expression ConvertToFieldType(Expression value) => value.Type == member.FieldType ? value : Expression.Convert(value, member.FieldType);

    /// <summary>The count as an unsigned number: a byte of 200 means 200, even if the field's type is signed.</summary>
    Expression Unsigned(Expression part) =>
        Expression.And(Expression.Convert(Expression.Field(part, member), typeof(long)), Expression.Constant(MaxValue));

    /// <summary>
    /// All bits of the number set: 255 for a byte, 65535 for a WORD. It serves as the mask in
    /// Unsigned and as the highest length that the count can express.
    /// </summary>
    long MaxValue => (1L << 8 * NumberSize) - 1;

    /// <summary>If the sender has not set a count, the length of its list or text is used.</summary>
    public Expression Write(Expression part, Expression writer, Dictionary<string, ParameterExpression> counts)
    {
        var value = Expression.Field(part, member);
        if (CountedField is { } list)
        {
            // The caller must have put a variable under this field's name into counts. It is set
            // before the number is written, and the list finds it there later. The record's own
            // field stays unchanged, so a count of 0 is worked out anew at the next write.
            var count = counts[Name];
            var length = Expression.Call(typeof(WireField), nameof(GetLength), [], Expression.Field(part, list.member),
                Expression.Constant(MaxValue));
            // With a count of 0 and three elements, 3 is written; a count of 2 set by the sender
            // stays 2.
            var choice = Expression.Condition(Expression.Equal(Unsigned(part), Expression.Constant(0L)), length, Unsigned(part));
            return Expression.Block(Expression.Assign(count, choice), Call(writer, nameof(WireWriter.Number), count, Kind(kind)));
        }
        var size = attribute.Counter is null ? (Expression)Expression.Constant((long)attribute.Size) : counts[attribute.Counter];
        // The order of the cases matters: the prefixed form of a text or list must come before its
        // general form, and single numbers are what remains at the end. A bool gets its own case
        // because it can't be converted to long.
        return attribute switch
        {
            CharsAttribute { Prefix: { } prefix } => Call(writer, nameof(WireWriter.CountedText), value, Expression.Constant(prefix)),
            CharsAttribute => Call(writer, nameof(WireWriter.Text), value, size),
            ManyAttribute => Call(writer, nameof(WireWriter.Parts), [ElementType], value, size),
            OneAttribute => Call(writer, nameof(WireWriter.Part), [ElementType], value),
            { Prefix: { } prefix } => Call(writer, nameof(WireWriter.CountedNumbers), [ElementType], value, Kind(kind), Expression.Constant(prefix)),
            { IsMany: true } => Call(writer, nameof(WireWriter.Numbers), [ElementType], value, Kind(kind), size),
            DoubleAttribute => Call(writer, nameof(WireWriter.Real), value),
            _ when member.FieldType == typeof(bool) =>
                Call(writer, nameof(WireWriter.Number), Expression.Condition(value, Expression.Constant(1L), Expression.Constant(0L)), Kind(kind)),
            _ => Call(writer, nameof(WireWriter.Number), Expression.Convert(value, typeof(long)), Kind(kind)),
        };
    }

    /// <summary>
    /// Called by the built code. Texts count in UTF-8 bytes, not characters, so "é" gives 2. An
    /// array is cut to what the count can hold: 300 elements behind a one-byte count give 255. Null
    /// gives 0.
    /// </summary>
    static long GetLength(object? list, long max) => list switch
    {
        string text => WireWriter.GetFittingLength(GameNetPackBasic.StrEncoding.GetBytes(text), max),
        Array array => Math.Min(max, array.Length),
        _ => 0,
    };

    static Expression Kind(GameNetPackBasic.NetDataType kind) => Expression.Constant(kind);
    static Expression Call(Expression target, string method, params Expression[] values) => Expression.Call(target, method, null, values);
    static Expression Call(Expression target, string method, Type[] types, params Expression[] values) =>
        Expression.Call(target, method, types, values);
}
