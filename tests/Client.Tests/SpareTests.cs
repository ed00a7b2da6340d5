using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Client.Tests;

public class SpareTests
{
    static readonly Regex word = new(@"[A-Za-z_]\w*", RegexOptions.Compiled);

    // A method whose name stands only where it is declared is either marked as spare or left over.
    [Fact]
    public void Methods_that_nothing_names_are_marked_and_marked_ones_are_unused()
    {
        var uses = CountWords();
        bool IsNamedOnce(MethodInfo method) => uses.GetValueOrDefault(method.Name) == 1;
        var methods = new[] { typeof(TreeObject).Assembly, typeof(StandInAttribute).Assembly, typeof(PracticeWorld.Feature).Assembly }
            .SelectMany(static assembly => assembly.GetTypes()).Where(static type => !type.IsDefined(typeof(CompilerGeneratedAttribute), false))
            .SelectMany(static type => type.GetMethods(BindingFlags.DeclaredOnly | (BindingFlags)60)).ToArray();
        var faults = methods.Where(method => method.IsDefined(typeof(SpareAttribute), false) && !IsNamedOnce(method)).Select(static method => $"{NameOf(method)} is used, so it needs no mark")
            .Concat(methods.Where(method => IsNamedOnce(method) && IsFree(method)).Select(static method => $"nothing uses {NameOf(method)}"));
        Assert.True(!faults.Any(), string.Join('\n', faults));
    }

    /// <summary>Neither marked nor called through an interface, a base class or an attribute. Readers of table cells are found by what they return.</summary>
    static bool IsFree(MethodInfo method) => method.DeclaringType != typeof(CellReader) && method.GetCustomAttributes(false).Length == 0 && method.GetBaseDefinition() == method && !method.IsSpecialName
        && !method.DeclaringType!.GetInterfaces().Any(face => !method.DeclaringType.IsInterface && method.DeclaringType.GetInterfaceMap(face).TargetMethods.Contains(method));

    static string NameOf(MethodInfo method) => $"{method.DeclaringType!.Name}.{method.Name}";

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
