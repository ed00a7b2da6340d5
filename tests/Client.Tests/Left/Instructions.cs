using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Client.Tests;

/// <summary>Finds which members the game's methods use, and which methods have no effect.</summary>
static class Instructions
{
    const BindingFlags AllMembers =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static IEnumerable<MethodBase> Methods(Type type) => type.GetMethods(AllMembers).Concat<MethodBase>(type.GetConstructors(AllMembers));
    public static bool IsCompilerGenerated(MemberInfo member) => member.IsDefined(typeof(CompilerGeneratedAttribute)) || member.Name.Contains('<');

    /// <summary>The members that a method calls, reads or writes, and the types that it names.</summary>
    public static IEnumerable<MemberInfo> GetUsedMembers(MethodBase method) =>
        ILReader.FindReferences(method).OfType<MemberInfo>()
            .Where(static one => one is not Type { IsGenericParameter: true } and not Type { HasElementType: true });

    /// <summary>True if the method does nothing, or always returns the same constant.</summary>
    public static bool HasNoEffect(MethodBase method)
    {
        if (method is not MethodInfo methodInfo || methodInfo.GetMethodBody() is null) return false;
        var real = ILReader.ReadInstructions(method).Where(static one => one.Code != OpCodes.Nop).ToArray();
        return real.Length <= 3 && real[^1].Code == OpCodes.Ret && real.SkipLast(1).All(static one =>
            one.Code.Name!.StartsWith("ldc") || one.Code == OpCodes.Ldnull || one.Code == OpCodes.Ldstr && one.Operand != 0);
    }
}
