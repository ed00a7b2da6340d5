using System.Collections;
using System.Reflection;
using Newtonsoft.Json.Linq;

/// <summary>
/// Fills all members with a <see cref="TunableAttribute"/>. If a cell is invalid, the error is logged and the property keeps its value.
/// </summary>
static class TunableReader
{
    const BindingFlags AllMembers = BindingFlags.Public | BindingFlags.NonPublic;

    internal static void Fill(Type owner) => Fill(owner, null, FuncConfigConfig.Get);
    /// <summary>For a feature that declares settings of its own.</summary>
    internal static void Fill(object owner) => Fill(owner, FuncConfigConfig.Get);
    /// <summary>Reads from other rows than the client's, for settings that a server uses too.</summary>
    internal static void Fill(object owner, Func<string, FuncConfigConfig?> getRow) => Fill(owner.GetType(), owner, getRow);

    static void Fill(Type owner, object? target, Func<string, FuncConfigConfig?> getRow)
    {
        foreach (var member in owner.GetMembers(AllMembers | (target is null ? BindingFlags.Static : BindingFlags.Instance)))
        {
            if (member.GetCustomAttribute<TunableAttribute>() is not { } source) continue;
            if (source.IsOptional && getRow(source.Key) is null) continue;
            try { Fill(member, target, source, (key, column) => GeneralDefine.GetCell(getRow(key), column) ?? ""); }
            catch (Exception failure)
            {
                var reason = (failure as TargetInvocationException)?.InnerException ?? failure;
                LogBook.Error($"FuncConfig \"{source.Key}\", value {source.Column}: {reason.Message}; {owner.Name}.{member.Name} stays as it was");
            }
        }
    }

    static void Fill(MemberInfo member, object? target, TunableAttribute source, Func<string, int, string> getCell)
    {
        if (member is MethodInfo method)
            method.Invoke(target, [.. method.GetParameters().Select(parameter => getCell(source.Key, source.Column + parameter.Position))]);
        else if (member is PropertyInfo property) property.SetValue(target, Read(property.PropertyType, source, getCell));
    }

    static object Read(Type type, TunableAttribute source, Func<string, int, string> getCell)
    {
        var cell = getCell(source.Key, source.Column);
        if (source.AreTimesOfDay) return GeneralDefine.GetTimeArray(source.Key, source.Column);
        if (source.EntryIndex >= 0) return ParseSingle(type, SplitList(cell)[source.EntryIndex], source.Scale);
        if (source.ValuesColumn > 0) return ReadParallelLists(type, SplitList(cell), SplitList(getCell(source.Key, source.ValuesColumn)), source);
        if (cell.Length > 0 && cell[0] is '{' or '[' && type != typeof(string)) return FromJson(type, RecordReading.Parse(cell));
        if (type == typeof(Vector3)) return VectorUtility.Vector3Parse(cell);
        if (typeof(IDictionary).IsAssignableFrom(type)) return ParsePairs(type, cell);
        if (type.IsArray || typeof(IList).IsAssignableFrom(type))
            return ReadList(type, SplitList(cell), piece => ParseSingle(GetElementType(type), piece, 1));
        return ParseSingle(type, cell, source.Scale);
    }

    static string[] SplitList(string cell) => cell.Split('|', StringSplitOptions.RemoveEmptyEntries);
    static Type GetElementType(Type type) => type.GetElementType() ?? type.GetGenericArguments()[^1];

    /// <summary>An empty cell counts as 0.</summary>
    static object ParseSingle(Type type, string text, double scale)
    {
        if (type == typeof(string)) return text;
        if (type == typeof(float)) return text.Length == 0 ? 0f : (float)(Numbers.Read<double>(text) * scale);
        return text.Length == 0 ? 0 : Numbers.Read<int>(text);
    }

    static object ReadList<T>(Type type, IList<T> pieces, Func<T, object> read)
    {
        var values = Array.CreateInstance(GetElementType(type), pieces.Count);
        for (int i = 0; i < pieces.Count; i++) values.SetValue(read(pieces[i]), i);
        return type.IsArray ? values : Activator.CreateInstance(type, values)!;
    }

    /// <summary>"1_100|2_200". Entries that are not a pair are ignored.</summary>
    static IDictionary ParsePairs(Type type, string cell)
    {
        var map = (IDictionary)Activator.CreateInstance(type)!;
        foreach (var piece in SplitList(cell))
            if (piece.Split('_') is [var key, var value, ..]) map.Add(Numbers.Read<int>(key), ParseSingle(GetElementType(type), value, 1));
        return map;
    }

    static IDictionary ReadParallelLists(Type type, string[] keys, string[] values, TunableAttribute source)
    {
        if (values.Length < keys.Length) throw new FormatException($"{keys.Length} keys, but {values.Length} values");
        var map = (IDictionary)Activator.CreateInstance(type)!;
        for (int i = 0; i < keys.Length; i++) map[Numbers.Read<int>(keys[i])] = ParseSingle(GetElementType(type), values[i], source.Scale);
        return map;
    }

    /// <summary>Dictionaries keep the order of the JSON, because the first matching entry counts.</summary>
    internal static object FromJson(Type type, JToken token)
    {
        if (type == typeof(JToken)) return token;
        if (type == typeof(string)) return token.ToString();
        if (type == typeof(float)) return token.Type is JTokenType.Integer or JTokenType.Float ? (float)token : throw CreateError(token, "a number");
        if (type == typeof(int)) return ReadInteger(token);
        if (typeof(IDictionary).IsAssignableFrom(type)) return ReadDictionary(type, token as JObject ?? throw CreateError(token, "an object"));
        return ReadList<JToken>(type, token as JArray ?? throw CreateError(token, "a list"), item => FromJson(GetElementType(type), item));
    }

    static int ReadInteger(JToken token) => token.Type switch
    {
        JTokenType.Integer => (int)token,
        JTokenType.String => Numbers.Read<int>((string)token!),
        _ => throw CreateError(token, "a whole number"),
    };

    static IDictionary ReadDictionary(Type type, JObject members)
    {
        var map = (IDictionary)Activator.CreateInstance(type)!;
        foreach (var (name, value) in members) map[Numbers.Read<int>(name)] = FromJson(GetElementType(type), value!);
        return map;
    }

    static FormatException CreateError(JToken token, string expected) => new($"{(token.Path == "" ? "the cell" : token.Path)} should be {expected}");
}
