using System.Reflection;

namespace Groundwork;

/// <summary>Finds classes by name. The game registers its assemblies here, so that layouts, data assets and scenes can use its classes.</summary>
public static class ClassNames
{
    static readonly Dictionary<string, Type> classes = new(StringComparer.Ordinal);
    static readonly HashSet<Assembly> added = [];
    static readonly Lock gate = new();

    static ClassNames() => Add(typeof(ClassNames).Assembly);

    /// <summary>Registers all classes of an assembly. If names are the same, classes of the game have priority over those of the engine.</summary>
    public static void Add(Assembly assembly)
    {
        lock (gate)
        {
            if (!added.Add(assembly)) return;
            foreach (var type in assembly.GetTypes())
                if (!type.IsGenericTypeDefinition && !type.Name.StartsWith('<')) classes[GetName(type)] = type;
        }
    }

    /// <summary>Nested classes are called "Outer.Inner".</summary>
    static string GetName(Type type) => type.DeclaringType is { } outer ? $"{GetName(outer)}.{type.Name}" : type.Name;

    internal static IEnumerable<Type> All { get { lock (gate) return [.. classes.Values]; } }
    internal static bool IsRegistered(Assembly assembly) { lock (gate) return added.Contains(assembly); }

    public static Type? Find(string name) { lock (gate) return classes.GetValueOrDefault(name); }

    /// <summary>Finds a component class that can be added to an object; null if there is none.</summary>
    public static Type? FindComponent(string name) =>
        Find(name) is { IsAbstract: false } type && type.IsSubclassOf(typeof(Component)) ? type : null;

    public static IEnumerable<Type> FindSubclasses(Type parent) { lock (gate) return [.. classes.Values.Where(type => type.IsSubclassOf(parent))]; }
}
