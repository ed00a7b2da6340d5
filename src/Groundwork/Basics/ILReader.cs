using System.Reflection;
using System.Reflection.Emit;

namespace Groundwork;

/// <summary>Reads the IL code of methods, for tools that search code for texts and members.</summary>
public static class ILReader
{
    const BindingFlags DeclaredMembers =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    static readonly Dictionary<short, OpCode> codes = typeof(OpCodes).GetFields().Select(static field => (OpCode)field.GetValue(null)!)
        .ToDictionary(static code => code.Value);

    /// <summary>All methods of a class, including its lambdas and local functions.</summary>
    public static IEnumerable<MethodBase> GetAllMethods(Type type) =>
        type.GetMethods(DeclaredMembers).Concat<MethodBase>(type.GetConstructors(DeclaredMembers))
            .Concat(type.GetNestedTypes(BindingFlags.NonPublic).Where(static one => one.Name.StartsWith('<')).SelectMany(GetAllMethods));

    public static IEnumerable<(OpCode Code, int Operand)> ReadInstructions(MethodBase method)
    {
        var bytes = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        for (int at = 0; at < bytes.Length;)
        {
            var code = codes[bytes[at] == 0xFE ? BitConverter.ToInt16([bytes[at + 1], 0xFE]) : bytes[at]];
            at += code.Size;
            yield return (code, code.OperandType != OperandType.InlineNone && at + 4 <= bytes.Length ? BitConverter.ToInt32(bytes, at) : 0);
            at += code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(bytes, at),
                _ => 4,
            };
        }
    }

    /// <summary>The string constants, members and types that a method uses, in order.</summary>
    public static IEnumerable<object> FindReferences(MethodBase method)
    {
        var typeArguments = method.DeclaringType is { IsGenericType: true } home ? home.GetGenericArguments() : null;
        var methodArguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        foreach (var (code, operand) in ReadInstructions(method))
            if (code.OperandType == OperandType.InlineString) yield return method.Module.ResolveString(operand);
            else if (code.OperandType is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineTok or OperandType.InlineType
                && method.Module.ResolveMember(operand, typeArguments, methodArguments) is { } used) yield return used;
    }
}
