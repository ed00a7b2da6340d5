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
}
