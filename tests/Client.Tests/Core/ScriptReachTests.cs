using System.Reflection;
using System.Reflection.Emit;

namespace Client.Tests.Core;

/// <summary>Scripts must not reach files, programs or the network through the classes that they may use.</summary>
public class ScriptReachTests
{
    const BindingFlags DeclaredMembers = BindingFlags.Public | BindingFlags.Static | BindingFlags.Instance | BindingFlags.DeclaredOnly;
    static readonly OpCode[] codes = [.. typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!)];
    static readonly Dictionary<short, OpCode> codesByValue = codes.ToDictionary(code => code.Value);

    /// <summary>These types only work on data that is in memory already.</summary>
    static readonly Type[] harmless =
        [typeof(Path), typeof(IOException), typeof(BinaryReader), typeof(BinaryWriter), typeof(MemoryStream), typeof(StringReader)];

    static bool IsForbidden(Type? type) => type is not null && !harmless.Contains(type) && (type == typeof(WebCall) || type == typeof(SafeFiles)
        || type.FullName == "System.Diagnostics.Process"
        || type.Namespace is "System.IO" or "System.Net" or "System.Net.Http" or "System.Net.Sockets");

    /// <summary>The types that a method uses, also in its lambdas and compiler-generated classes.</summary>
    static IEnumerable<Type?> UsedTypes(MethodBase method, HashSet<MethodBase>? seen = null)
    {
        if (!(seen ??= []).Add(method)) yield break;
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } body) yield break;
        for (int at = 0; at < body.Length;)
        {
            var code = codesByValue[body[at] == 0xFE ? (short)(0xFE00 | body[++at]) : body[at]];
            at++;
            if (code.OperandType == OperandType.InlineMethod)
            {
                MethodBase? called = null;
                try { called = method.Module.ResolveMethod(BitConverter.ToInt32(body, at), method.DeclaringType!.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : null); }
                catch (Exception failure) when (failure is ArgumentException or BadImageFormatException) { }
                yield return called?.DeclaringType;
                if (called is { IsPublic: false } or { DeclaringType.IsNestedPrivate: true } && Home(called) == Home(method))
                    foreach (var further in UsedTypes(called, seen)) yield return further;
            }
            at += code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(body, at),
                _ => 4,
            };
        }
    }

    static Type? Home(MethodBase method)
    {
        var type = method.DeclaringType;
        while (type is { IsNested: true, DeclaringType: { } outer }) type = outer;
        return type;
    }

    [Fact]
    public void Scripts_cannot_reach_files_programs_or_the_network()
    {
        var open = from type in typeof(LuaGenEx).Assembly.GetTypes()
                   where type.IsVisible && LuaGenEx.FindClass(type.Name) == type
                   from method in type.GetMethods(DeclaredMembers).Cast<MethodBase>().Concat(type.GetConstructors(DeclaredMembers))
                   where !method.IsDefined(typeof(HiddenFromLuaAttribute)) && UsedTypes(method).Any(IsForbidden)
                   select $"{type.Name}.{method.Name}";
        Assert.True(!open.Any(), string.Join("\n", open.Distinct()));
    }

    [Fact]
    public void Scripts_read_tables_but_cannot_change_them() => Fresh.Run(static () =>
    {
        LanguageConfig.Init(true);
        Assert.Throws<ScriptError>(() => LuaUtility.env.Run("LanguageConfig.Get('L1013').content = 'x'", "test"));
        Assert.Throws<ScriptError>(() => LuaUtility.env.Run("SystemCMD.RunCmd('/bin/true', '')", "test"));
        Assert.Throws<ScriptError>(() => LuaUtility.env.Run("LogBook.WriteToFile('/tmp/x')", "test"));
        Assert.Equal(LanguageConfig.Get("L1013")!.content, LuaUtility.env.Run("return LanguageConfig.Get('L1013').content", "test"));
    });
}
