namespace Bench;

/// <summary>
/// Compares a frame in which a list of 10,000 rows scrolls by one and a half rows with moving the same few cells by hand. The list must not
/// create more cells than are visible plus two.
/// </summary>
public class ListScrolling
{
    sealed class Rows : IListSource
    {
        internal ListCell Template = null!;
        public int Count => 10_000;
        public float GetRowSize(int row) => 50;
        public ListCell GetCell(RecyclingList list, int row, int cell) => list.GetCell(Template);
        public void OnCellsReady(bool firstEver) { }
    }

    HeadlessHost host = null!;
    RecyclingList list = null!;
    UIRect[] cells = [];

    [GlobalSetup]
    public void Build()
    {
        host = new();
        var sheet = new TreeObject("Canvas").Add<Canvas>();
        var at = Place(new TreeObject("List", sheet.At), 400);
        var template = Place(new TreeObject("Row", at.At), 50).Owner;
        template.Add<Picture>();
        template.Active = false;
        list = at.Owner.Add<RecyclingList>();
        list.Source = new Rows { Template = template.Add<ListCell>() };
        list.Reload();
        for (int i = 0; i < 200; i++) Scroll();
        int made = at.Owner.FindAllBelow<ListCell>(true).Count - 1, visible = 400 / 50 + 1;
        if (made > visible + 2) throw new InvalidOperationException($"{made} cells for {visible} visible ones");
        cells = [.. Enumerable.Range(0, visible).Select(i => Place(new TreeObject("Cell", sheet.At), 50))];
        foreach (var one in cells) one.Add<Picture>();
    }

    static UIRect Place(TreeObject on, float height)
    {
        var box = on.Add<UIRect>();
        box.SizeDelta = new(300, height);
        return box;
    }

    [GlobalCleanup] public void Clear() => FrameLoop.Reset();

    [Benchmark(Baseline = true)]
    public void MoveCellsByHand()
    {
        foreach (var one in cells) one.Anchored += new Vector2(0, one.Anchored.Y > 200 ? -400 : 75);
        host.Run();
    }

    [Benchmark]
    public void Scroll()
    {
        list.Position = list.Position > 400_000 ? 0 : list.Position + 75;
        host.Run();
    }
}
