using System.Reflection;

namespace Client.Tests.Net;

/// <summary>Records that this client neither handles nor sends. They can be read and written, and none has the command of a record in use.</summary>
public class UnusedRecordTests
{
    static readonly Type[] families = [.. typeof(PackageRegedit).Assembly.GetTypes().Where(static type => type.Name.StartsWith("UnusedRecords"))];
    static readonly Type[] records =
        [.. families.SelectMany(static family => family.GetNestedTypes()).Where(static type => type.IsSubclassOf(typeof(GameNetPackBasic)))];

    [Fact]
    public void Unused_records_have_no_handler()
    {
        Assert.Equal(619, records.Length);
        Assert.NotEmpty(PackageRegedit.Records);
        Assert.Empty(PackageRegedit.Records.Intersect(records));
    }

    [Fact]
    public void Unused_records_read_short_data()
    {
        foreach (var type in records.Where(static type => type.Name[0] == 'H'))
        {
            var record = (GameNetPackBasic)Activator.CreateInstance(type)!;
            // A count of 255 without any elements must not allocate memory for them.
            record.ReadFromBytes([0, 0, 255, 255, 255, 255, 255, 255]);
        }
    }

    [Fact]
    public void Unused_records_can_be_written()
    {
        foreach (var type in records.Where(static type => type.Name[0] == 'C')) ((GameNetPackBasic)Activator.CreateInstance(type)!).WriteToBytes();
    }
}
