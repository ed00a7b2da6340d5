using System.Reflection;

namespace Groundwork;

/// <summary>Finds classes by name. The game registers its assemblies here, so that layouts, data assets and scenes can use its classes.</summary>
public static class ClassNames
{
    /// <summary>In the order in which they were registered. If names are the same, the class of the last assembly is found.</summary>
    static readonly OrderedDictionary<Assembly, ClassList> assemblies = [];
    static readonly Dictionary<string, Type?> found = new(StringComparer.Ordinal);
    static readonly Lock gate = new();

    static ClassNames() => Add(typeof(ClassNames).Assembly);

    /// <summary>Registers all classes of an assembly. If names are the same, classes of the game have priority over those of the engine.</summary>
    public static void Add(Assembly assembly)
    {
        lock (gate)
        {
            if (assemblies.ContainsKey(assembly)) return;
            assemblies.Add(assembly, new(assembly));
            found.Clear();
        }
    }

    internal static IEnumerable<Type> All
    {
        get { lock (gate) return [.. assemblies.Values.SelectMany(static list => list.Names.Keys).Distinct().Select(Find).OfType<Type>()]; }
    }

    internal static bool IsRegistered(Assembly assembly) { lock (gate) return assemblies.ContainsKey(assembly); }

    /// <summary>Nested classes are called "Outer.Inner".</summary>
    public static Type? Find(string name)
    {
        lock (gate)
        {
            if (found.TryGetValue(name, out var type)) return type;
            for (int i = assemblies.Count - 1; i >= 0 && type is null; i--)
                if (assemblies.GetAt(i).Value is var list && list.Names.TryGetValue(name, out var handle)) type = list.Load(handle);
            return found[name] = type;
        }
    }

    /// <summary>Finds a component class that can be added to an object; null if there is none.</summary>
    public static Type? FindComponent(string name) =>
        Find(name) is { IsAbstract: false } type && type.IsSubclassOf(typeof(Component)) ? type : null;

    public static IEnumerable<Type> FindSubclasses(Type parent)
    {
        lock (gate) return [.. assemblies.Values.SelectMany(list => list.FindSubclasses(parent))];
    }
}
