namespace Client.Tests.Net;

public class RegistryTests
{
    /// <summary>A record without a handler, or two records for one command, would otherwise be noticed only when the server sends them.</summary>
    [Fact]
    public void Every_server_record_has_its_own_command_and_handler()
    {
        Assert.DoesNotContain(PackageRegedit.Records, record => PackageRegedit.Find(PackageRegedit.GetHandlerName(record.Name)) is null);
        Assert.DoesNotContain(PackageRegedit.Records.GroupBy(record => record.Name[1..5]), same => same.Count() > 1);
    }
}
