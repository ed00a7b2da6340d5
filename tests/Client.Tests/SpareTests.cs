using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Client.Tests;

public class SpareTests
{
    const BindingFlags Declared =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance;

    static readonly Regex word = new(@"[A-Za-z_]\w*", RegexOptions.Compiled);

    // A method whose name occurs only in its own declaration is unused. It must be marked as spare or be removed.
    [Fact]
    public void Methods_that_nothing_uses_are_marked_and_marked_ones_are_not_called()
    {
        Assembly[] program = [typeof(TreeObject).Assembly, typeof(StandInAttribute).Assembly, typeof(PracticeWorld.Feature).Assembly];
        var methods = program.SelectMany(static assembly => assembly.GetTypes()).SelectMany(static type => type.GetMethods(Declared)).ToArray();
        var uses = CountWords();
        var called = methods.Concat<MethodBase>(program.SelectMany(static assembly => assembly.GetTypes())
            .SelectMany(static type => type.GetConstructors(Declared)))
            .SelectMany(CallsOf).ToHashSet();
        var faults = methods.Where(method => method.IsDefined(typeof(SpareAttribute), false)
            && called.Contains((method.Module, method.MetadataToken)))
            .Select(static method => $"{NameOf(method)} is called, so it needs no mark")
            .Concat(methods.Where(method => uses.GetValueOrDefault(method.Name) == 1 && IsFree(method))
            .Select(static method => $"nothing uses {NameOf(method)}"));
        Assert.True(!faults.Any(), string.Join('\n', faults));
    }

    /// <summary>True if the method is neither marked nor called through an interface, a base class or an attribute.</summary>
    static bool IsFree(MethodInfo method) => method.GetCustomAttributes(false).Length == 0
        && !method.IsSpecialName && method.GetBaseDefinition() == method
        && !method.DeclaringType!.IsDefined(typeof(CompilerGeneratedAttribute), false)
        && !method.DeclaringType.GetInterfaces()
            .Any(face => !method.DeclaringType.IsInterface && method.DeclaringType.GetInterfaceMap(face).TargetMethods.Contains(method));

    static string NameOf(MethodInfo method) => $"{method.DeclaringType!.Name}.{method.Name}";

    /// <summary>The methods that the compiled code of a method names.</summary>
    static IEnumerable<(Module, int)> CallsOf(MethodBase caller) =>
        from instruction in MethodText.ReadInstructions(caller)
        where instruction.Code.OperandType is OperandType.InlineMethod or OperandType.InlineTok
        let method = Resolve(caller, instruction.Operand)
        where method is not null && method != caller
        select (method.Module, method.MetadataToken);

    static MethodBase? Resolve(MethodBase caller, int token)
    {
        var ofType = caller.DeclaringType is { IsGenericType: true } type ? type.GetGenericArguments() : null;
        try { return caller.Module.ResolveMember(token, ofType, caller.IsGenericMethod ? caller.GetGenericArguments() : null) as MethodBase; }
        catch (ArgumentException) { return null; }
    }

    static Dictionary<string, int> CountWords([CallerFilePath] string here = "")
    {
        var root = Path.Combine(Path.GetDirectoryName(here)!, "../..");
        var counts = new Dictionary<string, int>();
        foreach (var folder in new[] { "src", "tests", "bench", "assets" })
            foreach (var file in Directory.EnumerateFiles(Path.Combine(root, folder), "*", SearchOption.AllDirectories))
            {
                if (Path.GetExtension(file) is not (".cs" or ".xml" or ".lua" or ".txt")) continue;
                foreach (Match match in word.Matches(File.ReadAllText(file))) counts[match.Value] = counts.GetValueOrDefault(match.Value) + 1;
            }
        return counts;
    }
}
