namespace Groundwork.Tests;

public class GroupTests
{
    [Fact]
    public void Nested_layout_groups_are_placed_in_one_pass() => Fresh.Run(static () =>
    {
        var canvas = PointerTests.CreateCanvas();
        var column = new TreeObject("Column", canvas.At);
        column.Add<UIRect>().SizeDelta = new(300, 10);
        column.Add<StackGroup>(group => (group.Spacing, group.Padding, group.SizesWidth, group.StretchesWidth) = (10, new(5, 5, 5, 5), true, true));
        column.Add<ContentFit>().Height = true;
        for (int i = 0; i < 2; i++)
        {
            var row = new TreeObject($"Row{i}", column.At);
            row.Add<UIRect>();
            row.Add<StackGroup>(group => (group.Upright, group.Spacing) = (false, 4));
            row.Add<ContentFit>().Height = true;
            for (int n = 0; n < 3; n++) PointerTests.AddPicture(row, $"Cell{n}", 0, 0, 40, 30 + i * 20);
        }
        new UITestDriver().Run();
        Assert.Equal(5 + 30 + 10 + 50 + 5, column.Get<UIRect>()!.Height);
        var last = column.Find("Row1/Cell2")!;
        Assert.Equal((290, 50), (last.At.Parent!.Rect!.Width, last.At.Parent.Rect.Height));
        Assert.Equal(new Vector3(-145 + 2 * 44 + 20, -50 + 5 + 25, 0), last.At.Position);

        column.Find("Row0")!.Active = false;
        column.Find("Row1/Cell0")!.At.Scale = default;
        LayoutPass.UpdateNow(column.Get<UIRect>()!);
        Assert.Equal(60, column.Get<UIRect>()!.Height);
        Assert.Equal(-145 + 2 * 44 + 20, last.At.Position.X);
    });

    [Fact]
    public void A_row_that_fits_its_content_places_it_in_its_new_size() => Fresh.Run(static () =>
    {
        var row = new TreeObject("Row", PointerTests.CreateCanvas().At);
        row.Add<UIRect>().SizeDelta = new(300, 30);
        row.Add<StackGroup>(group => (group.Upright, group.Align) = (false, TextAlignment.Middle));
        row.Add<ContentFit>().Width = true;
        var cell = PointerTests.AddPicture(row, "Cell", 0, 0, 40, 30);
        new UITestDriver().Run();
        Assert.Equal((40, row.At.Position.X), (row.Get<UIRect>()!.Width, cell.At.Position.X));
    });

    [Theory]
    [InlineData(0, 0, 3, "20,-15 60,-15 100,-15 20,-45 60,-45")]
    [InlineData(2, 0, 2, "20,-15 60,-15 20,-45 60,-45 20,-75")]
    [InlineData(0, 2, 3, "20,-15 20,-45 60,-15 60,-45 100,-15")]
    public void Grids_grow_by_their_columns_or_rows(int columns, int rows, int across, string places)
    {
        var grid = new TreeObject("Grid");
        grid.Add<UIRect>().SizeDelta = new(125, 200);
        grid.Add<GridGroup>(group => (group.CellSize, group.Columns, group.Rows) = (new(40, 30), columns, rows));
        for (int i = 0; i < 5; i++) PointerTests.AddPicture(grid, "Cell", 0, 0, 1, 1);
        LayoutPass.UpdateNow(grid.Get<UIRect>()!);
        Assert.Equal(places, string.Join(' ', grid.At.ChildList.Select(one => $"{one.Rect!.Anchored.X},{one.Rect.Anchored.Y}")));
        Assert.Equal(across, grid.At.ChildList.Select(one => one.Rect!.Anchored.X).Distinct().Count());
        grid.DestroyNow();
    }

    [Fact]
    public void An_element_moved_by_code_stays_until_its_group_changes() => Fresh.Run(static () =>
    {
        var row = new TreeObject("Row");
        row.Add<UIRect>();
        row.Add<StackGroup>().Upright = false;
        var (cell, other) = (PointerTests.AddPicture(row, "Cell", 0, 0, 40, 30), PointerTests.AddPicture(row, "Other", 0, 0, 40, 30));
        var play = new UITestDriver().Run();
        cell.Get<UIRect>()!.Anchored += new Vector2(7, 0);
        new TreeObject("Elsewhere").Add<UIRect>().Width = 55;
        play.Run();
        Assert.Equal(27, cell.Get<UIRect>()!.Anchored.X);
        other.Get<UIRect>()!.Width = 50;
        play.Run();
        Assert.Equal(20, cell.Get<UIRect>()!.Anchored.X);
    });
}
