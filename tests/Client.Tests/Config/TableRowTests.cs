using System.Globalization;
using Client.Tests.Assets;

namespace Client.Tests.Config;

/// <summary>A table with a column of every type.</summary>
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

/// <summary>A table that builds an index of its rows while it loads.</summary>
public class SampleIndexConfig : TableRow<SampleIndexConfig>, IConfigPostProcess
{
    public static readonly List<string> seen = [];
    public string key, value;

    public void OnConfigParseCompleted()
    {
        if (value == "bad") throw new FormatException("bad");
        seen.Add(key);
    }
}

public class TableRowTests
{
    [Theory]
    [InlineData("7\t5000000000\t0.5\t a b \t 1|x||3 \ta| b\t(1.5,2,x)\t(1,2,3)|(4,5,6)\t(3,-4)\t1,2|1,2,3", "7/5000000000/0.5/ a b /1,0,3/a, b/1.5,2,0/2/(3,-4)/(1,2,0),(1,2,3)")]
    [InlineData(" 7 \t1.5\t1,5\t\t\t\t\t\t1\t", "7/0/0////0,0,0/0/(0,0)/")]
    public void Cells_are_parsed_by_the_type_of_their_column(string line, string read)
    {
        var row = SampleKindsConfig.Parse(line);
        Assert.Equal(read, string.Create(CultureInfo.InvariantCulture,
            $"{row.id}/{row.big}/{row.share}/{row.name}/{string.Join(',', row.numbers)}/{string.Join(',', row.texts)}/{row.place.X},{row.place.Y},{row.place.Z}/{row.places.Length}/{row.pair}/{string.Join(',', row.triples)}"));
    }

    [Fact]
    public void A_short_line_leaves_the_last_columns_unset()
    {
        var row = SampleKindsConfig.Parse("7\t8");
        Assert.Equal((7, 8L, 0f, null), (row.id, row.big, row.share, row.name));
    }

    [Fact]
    public void Rows_are_found_by_the_text_of_their_first_cell() => Fresh.Run(static () =>
    {
        Store.WriteTable("SampleKinds", "12\t1", "no row", "\t2", "7\t3", "007\t4", "12\t5");
        Assert.Null(SampleKindsConfig.Get(12));
        SampleKindsConfig.Init(sync: true);
        Assert.Equal(["12", "", "7", "007"], SampleKindsConfig.GetKeys());
        Assert.Equal((3, 2, null), (SampleKindsConfig.Get(7)!.big, SampleKindsConfig.Get("")!.big, SampleKindsConfig.Get(-7)));
        Assert.Equal((5, true, false), (SampleKindsConfig.Get("12")!.big, SampleKindsConfig.Has(12), SampleKindsConfig.Has("no row")));
        Assert.Equal(["7", "", "12", "007"], SampleKindsConfig.GetKeys());
        Assert.Same(SampleKindsConfig.Get(7), SampleKindsConfig.GetValues()[0]);
    });

    [Fact]
    public void A_failing_row_does_not_stop_the_index() => Fresh.Run(static () =>
    {
        Store.WriteTable("SampleIndex", "a\t1", "b\tbad", "c\t3");
        SampleIndexConfig.Init(sync: true);
        Assert.Equal(["a", "c"], SampleIndexConfig.seen);
        Assert.Equal("bad", SampleIndexConfig.Get("b")!.value);
    });

    // The start waits for every table, so a file that can't be read must not block it.
    [Fact]
    public void A_broken_file_gives_an_empty_table() => Fresh.Run(static () =>
    {
        StoreRoots.Assets = StoreRoots.Persistent;
        foreach (var content in (string?[])[null, "one line"])
        {
            if (content is not null) SafeFiles.Write(Path.Combine(StoreRoots.Assets, "config", "SampleKinds.txt"), content);
            SampleKindsConfig.Init(sync: true);
            Assert.True(SampleKindsConfig.inited);
            Assert.Empty(SampleKindsConfig.GetValues());
        }
    });
}
