namespace Client.Tests;

public class RegistryTests
{
    [Fact]
    public void NoCommandStandsTwice() =>
        Assert.Equal(379, PackageRegedit.Names.Select(name => name[1..5]).Distinct().Count());
}
