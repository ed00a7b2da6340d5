namespace Client.Tests.Config;

public class AllTablesTests
{
    static string FileOf(string table) => Path.Combine(StoreRoots.Assets, "config", table + ".txt");

    [Fact]
    public void Every_table_has_a_file_and_every_file_a_table() =>
        Assert.Equal(TableList.All.Order(StringComparer.Ordinal), Directory.GetFiles(Path.Combine(StoreRoots.Assets, "config"), "*.txt")
            .Select(Path.GetFileNameWithoutExtension)
            .Where(static name => !name!.StartsWith(Brindle.MapData.MapEditorData_Suffix)).Order(StringComparer.Ordinal));

    [Fact]
    public void Header_lines_match_the_columns_of_the_class()
    {
        var wrong = from table in TableList.All
                    let row = TableClass.Find(table)
                    where row is not null
                    let expected = string.Join('\t', row.Columns.Select(column => column.Name))
                    where File.ReadLines(FileOf(table)).First() != expected
                    select $"{table}.txt should begin with the line\n{expected}";
        Faults.AssertNone(wrong);
    }

    [Fact]
    public void Every_row_has_as_many_cells_as_columns()
    {
        var wrong = from table in TableList.All
                    let columns = TableText.ReadLines(FileOf(table)).First().Split('\t').Length
                    from line in TableText.ReadLines(FileOf(table)).Skip(3)
                    where line.Split('\t').Length != columns
                    select $"{table}.txt needs {columns} cells in each row, and this one has {line.Split('\t').Length}: {line}";
        Faults.AssertNone(wrong);
    }

    /// <summary>
    /// A merge may keep both versions of a row, and the later one would win unnoticed. Tables made of several files are checked as a whole.
    /// </summary>
    [Fact]
    public void Every_key_is_unique_in_its_table()
    {
        var twice = from table in TableList.All
                    from same in TableText.ReadLines(FileOf(table)).Skip(3).GroupBy(static line => line.Split('\t')[0])
                    where same.Count() > 1
                    select $"{table}.txt has several rows with the key {same.Key}";
        Faults.AssertNone(twice);
    }

    [Fact]
    public void All_tables_load_during_the_login() => Fresh.Run(static () =>
    {
        var play = new UITestDriver { FrameLength = 0.04 };
        ConfigInitiator.SyncInit();
        Assert.False(ConfigInitiator.IsLoginConfigInited);
        ConfigInitiator.Init();
        Player.WaitForTables(play.Host);
        Assert.True(ConfigInitiator.IsLoginConfigInited && ConfigInitiator.IsCreateRoleConfigInited);
        Assert.DoesNotContain(TableList.Prior.Concat(TableList.Normal), table => TableClass.Find(table) is { Inited: false });
        Assert.Equal((1, 2, -1),
            (FuncConfigConfig.GetGemTypeByEquipPos(1), FuncConfigConfig.GetGemTypeByEquipPos(3), FuncConfigConfig.GetGemTypeByEquipPos(99)));
        Assert.Equal(("Weapon", ""), (FuncConfigConfig.GetEquipAreaName(1), FuncConfigConfig.GetEquipTipsAreaName(99)));
        Assert.NotEmpty(FuncConfigConfig.GetFastReplay());
    });
}
