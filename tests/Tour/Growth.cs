using System.Collections;
using System.Reflection;
using PracticeWorld;
using Vexal.UI;

/// <summary>Finds lists that are never cleared and listeners that are never removed, by what has grown in nearly every round.</summary>
sealed class Growth(PracticeServer world)
{
    const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    /// <summary>Growth in the first rounds is ignored, because caches are filled then.</summary>
    const int IgnoredRounds = 3;

    readonly Dictionary<string, (int Count, int Times)> sizes = [];
    int rounds;

    public IEnumerable<string> FindGrown()
    {
        rounds++;
        var grown = new List<string>();
        foreach (var assembly in (Assembly[])[typeof(TreeObject).Assembly, typeof(ModelCenter).Assembly, typeof(PracticeServer).Assembly])
            foreach (var type in assembly.GetTypes().Where(static one => !one.ContainsGenericParameters))
                for (var at = type; at is not null && (at == type || at.IsGenericType); at = at.BaseType)
                    foreach (var (name, value) in Fields(at, null))
                    {
                        Note($"{type.Name}.{name}", value, grown);
                        if (value?.GetType() == type) Examine(value, grown);
                    }
        foreach (var (_, owner) in Fields(typeof(ModelCenter), ModelCenter.Instance).Concat(Fields(typeof(PracticeServer), world)))
            if (owner is IDictionary or Array)
                foreach (var one in owner is IDictionary named ? named.Values : (Array)owner) Examine(one, grown);
        return grown;
    }

    void Examine(object? one, List<string> grown)
    {
        for (var type = one?.GetType(); type is not null && type != typeof(object); type = type.BaseType)
            foreach (var (name, value) in Fields(type, one)) Note($"{one!.GetType().Name}: {name}", value, grown);
    }

    static IEnumerable<(string Name, object? Value)> Fields(Type type, object? of) =>
        from field in type.GetFields(Own | (of is null ? BindingFlags.Static : BindingFlags.Instance))
        where !field.IsLiteral && !field.FieldType.IsValueType && !field.FieldType.IsPointer
        select (field.Name, field.GetValue(of));

    void Note(string name, object? value, List<string> grown)
    {
        if ((value is Delegate calls ? calls.GetInvocationList().Length : (value as ICollection)?.Count) is not { } count) return;
        var (before, times) = sizes.GetValueOrDefault(name, (count, 0));
        if (count > before) times++;
        sizes[name] = (count, times);
        if (count > before && rounds > IgnoredRounds && times * 4 > rounds * 3)
            grown.Add($"{name} has grown {times} times, from {before} to {count}");
    }
}
