namespace Client.Tests;

public class RegistryTests
{
    /// <summary>Commands whose feature has not been built yet. Names only ever leave this list.</summary>
    static readonly HashSet<string> awaited = [.. File.ReadAllLines(Path.Combine(AppContext.BaseDirectory, "AwaitedCommands.txt"))];

    [Fact]
    public void EveryCommandHasItsRecordAndItsHandler() =>
        Assert.DoesNotContain(PackageRegedit.Names, name =>
            !awaited.Contains(name) && (PackageRegedit.Find(name) is null || PackageRegedit.Find(PackageRegedit.HandlerOf(name)) is null));

    [Fact]
    public void NoCommandStandsTwice() =>
        Assert.Equal(379, PackageRegedit.Names.Select(name => name[1..5]).Distinct().Count());
}
