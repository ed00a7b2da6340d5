using System.Collections;
using System.Reflection;

/// <summary>Prints the public fields of an object, for the log.</summary>
public static class FieldPrint
{
    public static string PrintFields(object? target) =>
        target is null ? "" : string.Join(";  ", GetInstanceFields(target).Select(field => $"\"{field.Name}\":{field.GetValue(target)}"));

    /// <summary>One text per field, and one per element of an array.</summary>
    [PublicApi] public static List<string>? PrintFieldsExpand(object? target) => target is null ? null :
        [.. GetInstanceFields(target).SelectMany(field => field.GetValue(target) is Array array ? PrintArray(field.Name, array) : [$"\"{field.Name}\":{field.GetValue(target)}"])];

    public static string[] PrintArray(string name, IEnumerable array) => [.. array.Cast<object?>().Select((element, index) => element switch
    {
        string or uint or byte or ushort or float or bool or int => $"\"{name}\"[{index}]-->({element.GetType().Name}){element}",
        _ => $"\"{name}\"[{index}]-->{PrintFields(element)}",
    })];

    static IEnumerable<FieldInfo> GetInstanceFields(object target) =>
        target.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static).OrderBy(field => field.MetadataToken);
}
