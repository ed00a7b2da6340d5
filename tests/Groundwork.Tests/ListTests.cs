namespace Groundwork.Tests;

public class ListTests
{
    sealed class Row : ListCell
    {
        public static int Made, Hidden;
        protected internal override void OnCreated() => Made++;
        protected internal override void OnDisabled() => Hidden++;
    }

    sealed class Rows(int count) : IListSource
    {
        public ListCell Template = null!;
        public int Builds;
        public int Count => count;
        public float GetRowSize(int row) => 50;
        public ListCell GetCell(RecyclingList list, int row, int cell) { var made = list.GetCell(Template); made.Index = row; return made; }
        public void OnCellsReady(bool firstEver) => Builds++;
    }

    static (RecyclingList List, Rows Source) CreateList(int count, bool loops = false)
    {
        var at = PointerTests.AddPicture(PointerTests.CreateCanvas(), "List", 0, 0, 100, 200);
        var template = PointerTests.AddPicture(at, "Template", 0, 0, 100, 20);
        template.Active = false;
        var source = new Rows(count) { Template = template.Add<Row>() };
        var list = at.Add<RecyclingList>(list =>
        {
            list.Loops = loops;
            list.Ready = () => { list.Source = source; list.Reload(); };
        });
        return (list, source);
    }

    static string VisibleRows(RecyclingList list)
    {
        Assert.Equal(list.VisibleCells, list.Content!.Owner.FindAllBelow<ListCell>());
        return string.Join(' ', list.VisibleCells.Select(cell => cell.Index));
    }

    [Fact]
    public void A_list_reuses_a_few_cells() => Fresh.Run(static () =>
    {
        var (list, source) = CreateList(20);
        Assert.Equal("0 1 2 3", VisibleRows(list));
        list.Position = 5000;
        Assert.Equal(950, list.Position);
        Assert.Equal("19", VisibleRows(list));
        var play = new UITestDriver().Run(120);
        Assert.Equal((800, "16 17 18 19"), (MathF.Round(list.Position), VisibleRows(list)));
        for (int i = 0; i < 60; i++) list.Position = i * 13;
        Assert.True(Row.Made <= 6, $"{Row.Made} cells");
        var first = list.VisibleCells[0];
        Row.Hidden = 0;
        list.Reload();
        Assert.Equal(("0 1 2 3", 5, 2), (VisibleRows(list), Row.Hidden, source.Builds));
        play.Drag("List", new(0, 130), hold: true);
        Assert.Equal("2 3 4 5 6", VisibleRows(list));
        bool arrived = false;
        list.MoveTo(10, .5f, ListMove.Both, () => arrived = true);
        play.Wait(.55);
        Assert.Equal((true, 500), (arrived, list.Position));
    });

    [Fact]
    public void A_looping_list_has_no_ends() => Fresh.Run(static () =>
    {
        var (list, _) = CreateList(5, loops: true);
        var play = new UITestDriver();
        list.Position = list.GetRowStart(-2);
        Assert.Equal("3 4 0 1", VisibleRows(list));
        for (int i = 0; i < 20; i++) play.Drag("List", new(0, -100), hold: true);
        // The first ten pixels begin each drag. Twenty drags of 90 pixels move the list back by 36 rows.
        Assert.Equal("2 3 4 0", VisibleRows(list));
    });
}
