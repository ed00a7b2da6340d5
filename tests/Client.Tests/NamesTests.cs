using System.Reflection;
using System.Runtime.CompilerServices;

namespace Client.Tests;

public class NamesTests
{
    // Game classes stand in the global namespace, where one of the layer's names would be hidden without a word.
    [Fact]
    public void NoGameClassHidesAClassOfTheLayer()
    {
        var layer = typeof(TreeObject).Assembly.GetExportedTypes().Select(type => type.Name).ToHashSet();
        var game = System.Reflection.Assembly.Load("Client").GetTypes().Where(type => type.Namespace is null && !type.IsNested);
        Assert.DoesNotContain(game, type => layer.Contains(type.Name));
    }

    // A mark names the folder that will bring the feature, so that whoever works there finds what waits for him.
    [Fact]
    public void EveryStandInNamesAFolderOfTheClientOrTellsWhyItNeverEnds()
    {
        var marks = typeof(StandInAttribute).Assembly.GetTypes().SelectMany(static type => type.GetMembers((BindingFlags)60).Append(type))
            .Select(static member => member.GetCustomAttribute<StandInAttribute>(inherit: false)).OfType<StandInAttribute>();
        Assert.Empty(marks.Where(static mark => mark.Feature == "never" ? mark.Why is null : !Directory.Exists(Path.Combine(ClientFolder(), mark.Feature)))
            .Select(static mark => mark.Feature).Distinct());
    }

    static string ClientFolder([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "../../src/Client");
}
