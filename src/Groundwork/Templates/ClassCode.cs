using System.Reflection;

namespace Groundwork;

/// <summary>
/// Finds out which elements a class expects in its layout, apart from its fields, by analysing its code. Used to create a default layout for
/// classes without one.
/// </summary>
sealed class ClassCode
{
    static readonly HashSet<string> finders = ["Find", "FindDeep", "GetComponent"];

    /// <summary>The cell classes that it uses in lists, in order of appearance.</summary>
    internal readonly List<Type> Cells = [];
    /// <summary>Paths of child objects that the code searches for, and the component it expects there.</summary>
    internal readonly Dictionary<string, Type?> Paths = [];

    /// <param name="frameClass">This base class and those above it are ignored.</param>
    internal static ClassCode Read(Type type, Type frameClass)
    {
        var code = new ClassCode();
        for (var one = type; one is not null && one != frameClass; one = one.BaseType)
            foreach (var method in ILReader.GetAllMethods(one)) code.Read([.. ILReader.FindReferences(method)]);
        return code;
    }

    void Read(object[] names)
    {
        for (int i = 0; i < names.Length; i++)
            if (names[i] is Type { IsGenericParameter: false } row && IsCell(row)) { if (!Cells.Contains(row)) Cells.Add(row); }
            else if (names[i] is string path and not "" && i + 1 < names.Length && names[i + 1] is MethodInfo finder && finders.Contains(finder.Name)
                && !path.Contains(' '))
                Paths.TryAdd(path, GetComponentType(finder) ?? GetComponentType(names.ElementAtOrDefault(i + 2) as MethodInfo));
    }

    static Type? GetComponentType(MethodInfo? finder) =>
        finder is { IsGenericMethod: true } && finder.GetGenericArguments()[0] is { IsGenericParameter: false } type
            && type.IsSubclassOf(typeof(Component)) ? type : null;

    /// <summary>True if there is a default frame for list cells of this type.</summary>
    static bool IsCell(Type type)
    {
        for (var above = type.BaseType; above is not null && above != typeof(Component); above = above.BaseType)
            if (Theme.DefaultFrames.Find(frame => frame.Name.LocalName == above.Name) is { } frame)
                return frame.Element("window") is null && frame.Descendants("fields").Any();
        return false;
    }
}
