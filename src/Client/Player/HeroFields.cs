using System.Linq.Expressions;
using System.Reflection;

/// <summary>On a field of the hero's data: when the server sends a new value with this code, the field is updated.</summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
sealed class RefreshAttribute(PlayerDataType code) : Attribute
{
    public PlayerDataType Code => code;
}

/// <summary>
/// On a field of the hero's data: at a login it is copied from the hero's full record. <c>source</c> is the name of the record's field, if it
/// differs.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class LoginAttribute(string? source = null) : Attribute
{
    public string? Source => source;
}

/// <summary>Finds the fields with a <see cref="RefreshAttribute"/> by their codes, to read and write them.</summary>
static class HeroFields<T>
{
    sealed record Access(Func<T, int> Read, Action<T, uint> Write);

    static readonly Access?[] accessors = BuildAccessors();

    static Access? Find(PlayerDataType code) => (uint)code < accessors.Length ? accessors[(int)code] : null;

    /// <summary>Fields of fewer than 32 bits keep the low bits. Returns false if no field has the code.</summary>
    internal static bool Write(T record, PlayerDataType code, uint value)
    {
        if (Find(code) is not { } field) return false;
        field.Write(record, value);
        return true;
    }

    /// <summary>Sets all fields with a <see cref="RefreshAttribute"/> to 0.</summary>
    internal static void Clear(T record)
    {
        foreach (var field in accessors) field?.Write(record, 0);
    }

    internal static int Read(T record, PlayerDataType code) => Find(code)?.Read(record) ?? 0;

    static Access?[] BuildAccessors()
    {
        var result = new Access?[256];
        foreach (var field in typeof(T).GetFields())
            foreach (var mark in field.GetCustomAttributes<RefreshAttribute>())
                result[(int)mark.Code] = CreateAccessor(field);
        return result;
    }

    static Access CreateAccessor(FieldInfo field)
    {
        var (record, value) = (Expression.Parameter(typeof(T)), Expression.Parameter(typeof(uint)));
        var member = Expression.Field(record, field);
        return new(Expression.Lambda<Func<T, int>>(Expression.Convert(member, typeof(int)), record).Compile(),
            Expression.Lambda<Action<T, uint>>(Expression.Assign(member, Expression.Convert(value, field.FieldType)), record, value).Compile());
    }
}

/// <summary>Copies a full record of the hero into his data. There are two types of record with the same field names.</summary>
static class LoginFields<TRecord>
{
    internal static readonly Action<PlayerBaseData, TRecord> Copy = Build();

    static Action<PlayerBaseData, TRecord> Build()
    {
        var (data, record) = (Expression.Parameter(typeof(PlayerBaseData)), Expression.Parameter(typeof(TRecord)));
        var steps = from field in typeof(PlayerBaseData).GetFields()
                    let mark = field.GetCustomAttribute<LoginAttribute>()
                    where mark is not null
                    let source = Expression.Field(record, mark.Source ?? field.Name)
                    select Expression.Assign(Expression.Field(data, field), ConvertTo(field.FieldType, source));
        return Expression.Lambda<Action<PlayerBaseData, TRecord>>(Expression.Block(steps), data, record).Compile();
    }

    static Expression ConvertTo(Type type, Expression source) =>
        type == typeof(string) ? Expression.Call(typeof(LoginFields<TRecord>), nameof(Trim), null, source) : Expression.Convert(source, type);

    static string Trim(string? text) => UIHelper.ServerStringTrim(text).Trim();
}
