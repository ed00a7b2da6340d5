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
    static readonly Regex name = new(@"^[\w.]+$", RegexOptions.Compiled);
    static readonly Regex comment = new(@"^\s*//.*", RegexOptions.Compiled | RegexOptions.Multiline);
    /// <summary>The name of a class where it is declared, or that of its constructor.</summary>
    static readonly Regex declaration = new(@"\b(?:record struct|class|struct|interface|enum|record)\s+(\w+)"
        + @"|\b(?:public|internal|private|protected|static)\s+(\w+)\(", RegexOptions.Compiled);

    static readonly Assembly[] program = [typeof(TreeObject).Assembly, typeof(StandInAttribute).Assembly, typeof(PracticeWorld.Feature).Assembly];

    /// <summary>The program finds all classes derived from these, so nothing has to name them. Messages have a test of their own.</summary>
    static readonly string[] searchedBaseClasses = [nameof(GameNetPackBasic), nameof(DtcBasic), nameof(PracticeWorld.Feature), nameof(JumpRule),
        nameof(MapRules), nameof(TRichTextEvent), nameof(Vexal.UI.PushPanel), nameof(PracticeWorld.Dungeons.IDungeonPlans)];

    // A method is unused if nothing calls it or its overloads, and no layout, script or text in the code names it. It must be marked or be removed.
    [Fact]
    public void Methods_that_nothing_uses_are_marked_and_marked_ones_are_not_called()
    {
        var methods = GetMethods(program).OfType<MethodInfo>().ToArray();
        var called = GetMethods(program).SelectMany(CallsOf).ToArray();
        var calledExactly = called.Select(static method => (method.Module, method.MetadataToken)).ToHashSet();
        var used = called.Concat(GetMethods([GetType().Assembly]).SelectMany(CallsOf)).Select(NameOf).ToHashSet();
        var named = GetMethods(program).SelectMany(NamesIn).Concat(FindFiles()
            .Where(static file => Path.GetExtension(file) is ".xml" or ".lua" || file.Contains("/Desktop/") || file.Contains("/bench/")
                || file.Contains("/Groundwork.Tests/"))
            .SelectMany(static file => word.Matches(File.ReadAllText(file)).Select(static match => match.Value))).ToHashSet();
        var faults = methods.Where(method => method.IsDefined(typeof(PublicApiAttribute), false)
            && calledExactly.Contains((method.Module, method.MetadataToken)))
            .Select(static method => $"{NameOf(method)} is called, so it needs no mark")
            .Concat(methods.Where(method => IsFree(method) && !used.Contains(NameOf(method)) && !named.Contains(method.Name))
            .Select(static method => $"nothing uses {NameOf(method)}")).ToArray();
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    static IEnumerable<MethodBase> GetMethods(Assembly[] assemblies) => assemblies.SelectMany(static assembly => assembly.GetTypes())
        .SelectMany(static type => type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared)));

    /// <summary>The texts in a method that are a name, such as "Class.Method".</summary>
    static IEnumerable<string> NamesIn(MethodBase method) =>
        from instruction in ILReader.ReadInstructions(method)
        where instruction.Code.OperandType == OperandType.InlineString
        let text = method.Module.ResolveString(instruction.Operand)
        where name.IsMatch(text)
        select text[(text.LastIndexOf('.') + 1)..];

    // A class that only its own declaration names is unused. It must be marked as spare or be removed.
    [Fact]
    public void Classes_that_nothing_uses_are_marked_and_marked_ones_are_not_used()
    {
        var uses = CountClassUses();
        var types = program.SelectMany(static assembly => assembly.GetTypes())
            .ToLookup(type => uses.GetValueOrDefault(type.Name.Split('`')[0], 1) > 0);
        var faults = types[true].Where(static type => type.IsDefined(typeof(PublicApiAttribute), false))
            .Select(static type => $"{type.Name} is used, so it needs no mark")
            .Concat(types[false].Where(IsFree).Select(static type => $"nothing uses {type.Name}")).ToArray();
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    /// <summary>True if the class is not marked and not found by an attribute or a base class. Static classes are judged by their methods.</summary>
    static bool IsFree(Type type) => !(type.IsAbstract && type.IsSealed)
        && !type.GetCustomAttributes(false).Any(static mark => program.Contains(mark.GetType().Assembly))
        && !GetBases(type).Any(static one => searchedBaseClasses.Contains(one.Name));

    static IEnumerable<Type> GetBases(Type type)
    {
        for (var at = type.BaseType; at is not null; at = at.BaseType) yield return at;
        foreach (var face in type.GetInterfaces()) yield return face;
    }

    /// <summary>True if the method is neither marked nor called through an interface, a base class or an attribute.</summary>
    static bool IsFree(MethodInfo method) => !method.Name.Contains('<') && !method.IsAbstract
        && method.GetCustomAttributes(false).All(static mark => mark is ExtensionAttribute || mark.GetType().Name.StartsWith("Nullable"))
        && !method.IsSpecialName && method.GetBaseDefinition() == method
        && !method.DeclaringType!.IsDefined(typeof(CompilerGeneratedAttribute), false)
        && !method.DeclaringType.IsSubclassOf(typeof(Delegate)) && !method.DeclaringType.GetInterfaces()
            .Any(face => !method.DeclaringType.IsInterface && method.DeclaringType.GetInterfaceMap(face).TargetMethods.Contains(method));

    static string NameOf(MethodBase method) => $"{method.DeclaringType!.Name}.{method.Name}";

    /// <summary>The methods that the compiled code of a method names.</summary>
    static IEnumerable<MethodBase> CallsOf(MethodBase caller) =>
        from instruction in ILReader.ReadInstructions(caller)
        where instruction.Code.OperandType is OperandType.InlineMethod or OperandType.InlineTok
        let method = Resolve(caller, instruction.Operand)
        where method is not null && method != caller
        select method;

    static MethodBase? Resolve(MethodBase caller, int token)
    {
        var ofType = caller.DeclaringType is { IsGenericType: true } type ? type.GetGenericArguments() : null;
        try { return caller.Module.ResolveMember(token, ofType, caller.IsGenericMethod ? caller.GetGenericArguments() : null) as MethodBase; }
        catch (ArgumentException) { return null; }
    }

    static void CountWords(string text, Dictionary<string, int> counts)
    {
        foreach (Match match in word.Matches(text)) counts[match.Value] = counts.GetValueOrDefault(match.Value) + 1;
    }

    /// <summary>How often each declared class is named elsewhere. The file name of a layout counts too, comments don't.</summary>
    static Dictionary<string, int> CountClassUses()
    {
        var (counts, declared) = (new Dictionary<string, int>(), new Dictionary<string, int>());
        foreach (var file in FindFiles())
        {
            var text = File.ReadAllText(file);
            if (Path.GetExtension(file) != ".cs") CountWords(Path.GetFileNameWithoutExtension(file), counts);
            else
            {
                text = comment.Replace(text, "");
                foreach (Match match in declaration.Matches(text))
                {
                    var name = match.Groups[1].Success ? match.Groups[1].Value : match.Groups[2].Value;
                    declared[name] = declared.GetValueOrDefault(name) + 1;
                }
            }
            CountWords(text, counts);
        }
        return declared.ToDictionary(static one => one.Key, one => counts[one.Key] - one.Value);
    }

    static IEnumerable<string> FindFiles([CallerFilePath] string here = "") =>
        from folder in (string[])["src", "tests", "bench", "assets"]
        from file in Directory.EnumerateFiles(Path.Combine(Path.GetDirectoryName(here)!, "../..", folder), "*", SearchOption.AllDirectories)
        where Path.GetExtension(file) is ".cs" or ".xml" or ".lua" or ".txt"
        select file;
}
