using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Client.Tests;

public class NamesTests
{
    // Game classes are in the global namespace, where they would hide a class of the engine layer without a warning.
    [Fact]
    public void No_game_class_hides_an_engine_class()
    {
        var layer = typeof(TreeObject).Assembly.GetExportedTypes().Select(type => type.Name).ToHashSet();
        var game = System.Reflection.Assembly.Load("Client").GetTypes().Where(type => type.Namespace is null && !type.IsNested);
        Faults.AssertNone(from type in game where layer.Contains(type.Name) select $"Rename {type.Name}: the engine has a class of that name");
    }

    // The mark names the folder of the feature that will replace the stand-in, so that its developer finds it.
    [Fact]
    public void Every_stand_in_names_its_feature_or_the_reason_why_it_stays()
    {
        var marks = typeof(StandInAttribute).Assembly.GetTypes().SelectMany(static type => type.GetMembers((BindingFlags)60).Append(type))
            .Select(static member => member.GetCustomAttribute<StandInAttribute>(inherit: false)).OfType<StandInAttribute>();
        Assert.Empty(marks.Where(static mark => mark.Feature == "never" ? mark.Why is null
            : !Directory.Exists(Path.Combine(ClientFolder(), mark.Feature)))
            .Select(static mark => mark.Feature).Distinct());
    }

    // Map numbers in the code must use the constants of MapIds.
    [Fact]
    public void Maps_are_referred_to_by_their_constants()
    {
        var names = NamesById(typeof(MapIds)).Where(static one => one.Key >= MapIds.Village).ToDictionary();
        var number = new Regex(@"(?<![\w.""'])\d{5}(?![\w.""'])");
        Faults.AssertNone(from file in SourceFiles()
                          from line in File.ReadLines(file).Where(static line => !line.TrimStart().StartsWith("//"))
                          from Match match in number.Matches(line)
                          where names.ContainsKey(int.Parse(match.Value))
                          select $"{Path.GetFileName(file)}: {match.Value} should be {names[int.Parse(match.Value)]}");
    }

    // The same for functions and maps with small numbers. Small numbers mean many things, so only constants called Function or Map are checked.
    [Fact]
    public void Functions_and_small_maps_are_referred_to_by_their_constants()
    {
        var functions = NamesById(typeof(FuncIds));
        var maps = NamesById(typeof(MapIds));
        var constant = new Regex(@"\b\w*?(?<!Of)(Function|Map) = (\d+)\b");
        Faults.AssertNone(from file in SourceFiles()
                          from line in File.ReadLines(file).Where(static line => line.Contains(" const "))
                          from Match match in constant.Matches(line)
                          let name = (match.Groups[1].Value == "Map" ? maps : functions).GetValueOrDefault(int.Parse(match.Groups[2].Value))
                          where name is not null
                          select $"{Path.GetFileName(file)}: {match.Value} should be {name}");
    }

    static Dictionary<int, string> NamesById(Type ids) =>
        ids.GetFields().ToDictionary(static field => (int)field.GetRawConstantValue()!, static field => $"{field.DeclaringType!.Name}.{field.Name}");

    static IEnumerable<string> SourceFiles() => Directory.EnumerateFiles(Path.Combine(ClientFolder(), ".."), "*.cs", SearchOption.AllDirectories)
        .Where(static file => !file.EndsWith("MapIds.cs") && !file.EndsWith("FuncIds.cs") && !file.Contains("/obj/"));

    static string ClientFolder([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "../../src/Client");
}
