using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Client.Tests;

/// <summary>What the game's methods say, read from their instructions: whom they use, and whether they do anything at all.</summary>
static class Instructions
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    static readonly Dictionary<short, OpCode> codes = typeof(OpCodes).GetFields().Select(static field => (OpCode)field.GetValue(null)!).ToDictionary(static code => code.Value);

    public static IEnumerable<MethodBase> Methods(Type type) => type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own));
    public static bool IsMade(MemberInfo member) => member.IsDefined(typeof(CompilerGeneratedAttribute)) || member.Name.Contains('<');

    public static IEnumerable<(OpCode Code, int Operand)> Of(MethodBase method)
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

    /// <summary>The members that a method calls, reads or writes.</summary>
    public static IEnumerable<MemberInfo> Uses(MethodBase method)
    {
        var ofType = method.DeclaringType is { IsGenericType: true } home ? home.GetGenericArguments() : null;
        var ofMethod = method.IsGenericMethod ? method.GetGenericArguments() : null;
        foreach (var (code, operand) in Of(method))
            if (code.OperandType is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineTok && method.Module.ResolveMember(operand, ofType, ofMethod) is { } used)
                yield return used;
    }

    /// <summary>It does nothing, or answers the same whatever it is asked.</summary>
    public static bool SaysNothing(MethodBase method)
    {
        if (method is not MethodInfo told || told.GetMethodBody() is null) return false;
        var real = Of(method).Where(static one => one.Code != OpCodes.Nop).ToArray();
        return real.Length <= 3 && real[^1].Code == OpCodes.Ret && real.SkipLast(1).All(static one =>
            one.Code.Name!.StartsWith("ldc") || one.Code == OpCodes.Ldnull || one.Code == OpCodes.Ldstr && one.Operand != 0);
    }
}
