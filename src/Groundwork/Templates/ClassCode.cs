using System.Reflection;

namespace Groundwork;

/// <summary>What a class without a layout expects of one, beside its fields: read from its code.</summary>
sealed class ClassCode
{
    static readonly HashSet<string> finders = ["Find", "FindDeep", "GetComponent"];

    /// <summary>The rows that it puts into its lists, in the order in which it speaks of them.</summary>
    internal readonly List<Type> Cells = [];
    /// <summary>Ways below the window, and the component that it wants there.</summary>
    internal readonly Dictionary<string, Type?> Paths = [];

    /// <param name="stop">What this base class and those above it say is their own matter.</param>
    internal static ClassCode Read(Type type, Type stop)
    {
        var code = new ClassCode();
        for (var one = type; one is not null && one != stop; one = one.BaseType)
            foreach (var method in MethodText.Whole(one)) code.Read([.. MethodText.Names(method)]);
        return code;
    }

    void Read(object[] names)
    {
        for (int i = 0; i < names.Length; i++)
            if (names[i] is Type { IsGenericParameter: false } row && IsCell(row)) { if (!Cells.Contains(row)) Cells.Add(row); }
            else if (names[i] is string path and not "" && i + 1 < names.Length && names[i + 1] is MethodInfo finder && finders.Contains(finder.Name) && !path.Contains(' '))
                Paths.TryAdd(path, Wanted(finder) ?? Wanted(names.ElementAtOrDefault(i + 2) as MethodInfo));
    }

    static Type? Wanted(MethodInfo? finder) =>
        finder is { IsGenericMethod: true } && finder.GetGenericArguments()[0] is { IsGenericParameter: false } type && type.IsSubclassOf(typeof(Component)) ? type : null;

    /// <summary>A frame that takes fields is meant for its class; windows are no rows.</summary>
    static bool IsCell(Type type)
    {
        for (var above = type.BaseType; above is not null && above != typeof(Component); above = above.BaseType)
            if (Look.PlainFrames.Find(frame => frame.Name.LocalName == above.Name) is { } frame) return frame.Element("window") is null && frame.Descendants("fields").Any();
        return false;
    }
}
