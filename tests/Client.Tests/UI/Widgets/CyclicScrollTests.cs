namespace Client.Tests.UI.Widgets;

public class CyclicScrollTests
{
    public class Item : ScrollItem
    {
        internal int Shows = -1, Disposed;
        public override void Display(object _data) { base.Display(_data); Shows = (int)_data; }
        public override void Dispose() => Disposed++;
    }

    static CyclicScroll CreateList(string values = "") => Shown.Now<CyclicScroll>($"""
        <node><CyclicList name="Scroll" size="400 400" cellSize="100 100" spacing="10 10" {values}>
          {string.Concat(Enumerable.Repeat("<image class=\"CyclicScrollTests.Item\"/>", 5))}
        </CyclicList></node>
        """);

    static string VisibleItems(CyclicScroll list) =>
        string.Join(' ', list.Owner.FindAllBelow<Item>().OrderBy(item => item.Shows).Select(item => item.Shows));

    [Theory]
    [InlineData("Top", 0, 1)] [InlineData("Bottom", 0, -1)] [InlineData("Left", -1, 0)] [InlineData("Right", 1, 0)]
    public void Items_are_reused_at_the_other_end(string align, float x, float y)
    {
        var play = new UITestDriver();
        var list = CreateList($"align=\"{align}\"");
        list.Init([.. Enumerable.Range(0, 20)]);
        Assert.Equal("0 1 2 3 4", VisibleItems(list));
        var onward = new Vector2(x, y);
        // A drag begins after ten pixels, and an item with its gap has 110.
        play.Drag("Scroll", onward * 130, hold: true);
        Assert.Equal((1, 5, "1 2 3 4 5"), (list.preIndex, list.hostIndex, VisibleItems(list)));
        play.Drag("Scroll", onward * -390, hold: true).Run(60);
        Assert.Equal((0, "0 1 2 3 4"), (MathF.Round(list.normalizedPosition * 1000), VisibleItems(list)));
        list.MoveToCenter(19);
        play.Run(120);
        Assert.Equal((1000, 19), (MathF.Round(list.normalizedPosition * 1000), list.hostIndex));
        list.Owner.DestroyNow();
    }

    /// <summary>The code may centre an item while the player drags the list. The mouse wheel must work afterwards.</summary>
    [Fact]
    public void Centring_an_item_ends_a_drag() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var list = CreateList();
        list.Init([.. Enumerable.Range(0, 20)]);
        var at = UITestDriver.GetClickPoint("Scroll");
        play.Press(at).Move(at + new Vector2(0, 60));
        list.MoveToCenter(10);
        play.Run(120).Release(at);
        float before = list.normalizedPosition;
        play.ScrollWheel("Scroll", -1).Run(5);
        Assert.NotEqual(before, list.normalizedPosition);
    });

    [Fact]
    public void Unneeded_items_and_empty_lists_are_hidden() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var list = CreateList();
        list.At.Parent!.Owner.Active = false;
        list.Init([7, 8, 9], true);
        list.At.Parent.Owner.Active = true;
        Assert.Equal("7", VisibleItems(list));
        play.Run(8);
        Assert.Equal("7 8", VisibleItems(list));
        play.Run(20);
        Assert.Equal("7 8 9", VisibleItems(list));
        play.Drag("Scroll", new(0, 150)).Run(60);
        Assert.Equal(0, MathF.Round(list.content!.Anchored.Y));
        list.Init<int>(null);
        Assert.False(list.Owner.Active);
    });

    [Fact]
    public void A_dynamic_list_is_as_long_as_its_items_up_to_a_maximum() => Fresh.Run(static () =>
    {
        _ = new UITestDriver();
        var list = CreateList("class=\"DynamicCyclicScroll\" maxDynamicElements=\"4\"");
        list.Init([1, 2, 3]);
        Assert.Equal((320f, false), (list.rectTransform.Height, list.Enabled));
        list.Init([1, 2, 3, 4, 5, 6]);
        Assert.Equal((480f, true), (list.rectTransform.Height, list.Enabled));
    });
}
