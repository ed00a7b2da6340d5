namespace Client.Tests;

/// <summary>A table with a column of every kind.</summary>
public class SampleKindsConfig : TableRow<SampleKindsConfig>
{
    public int id;
    public long big;
    public float share;
    public string name;
    public int[] numbers;
    public string[] texts;
    public Vector3 place;
    public Vector3[] places;
    public Int2 pair;
    public Int3[] triples;
}

public class TableRowTests
{
    [Theory]
    [InlineData("7\t5000000000\t0.5\t a b \t 1|x||3 \ta| b\t(1.5,2,x)\t(1,2,3)|(4,5,6)\t(3,-4)\t1,2|1,2,3", "7/5000000000/0.5/ a b /1,0,3/a, b/1.5,2,0/2/(3,-4)/(1,2,0),(1,2,3)")]
    [InlineData("1.5\t\t1,5\t\t\t\t\t\t1\t", "0/0/0////0,0,0/0/(0,0)/")]
    public void CellsAreReadByTheTypeOfTheirColumn(string line, string read)
    {
        var row = SampleKindsConfig.Parse(line);
        Assert.Equal(read, string.Create(System.Globalization.CultureInfo.InvariantCulture,
            $"{row.id}/{row.big}/{row.share}/{row.name}/{string.Join(',', row.numbers)}/{string.Join(',', row.texts)}/{row.place.X},{row.place.Y},{row.place.Z}/{row.places.Length}/{row.pair}/{string.Join(',', row.triples)}"));
    }

    [Fact]
    public void AShortLineLeavesTheLastColumnsUnset()
    {
        var row = SampleKindsConfig.Parse("7\t8");
        Assert.Equal((7, 8L, 0f, null), (row.id, row.big, row.share, row.name));
    }
}
