using Vexal.UI;

namespace Client.Tests.UI.Widgets;

public class FittingTests
{
    [Fact]
    public void An_adaptive_layout_is_as_long_as_its_elements() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var row = Shown.Now<AdaptiveLayout>("""
            <node><node name="Row" at="top-left 100 -50" size="10 40"><AdaptiveLayout autoIncludeChild="true" maxWidth="400"/>
              <image name="A" size="100 20"><AdaptiveRectOffset rectOffset="10 0 5 0"/></image><image name="B" size="50 20"/></node></node>
            """);
        int changes = 0;
        row.adaptiveUpdateEvent += () => changes++;
        play.Run(5);
        var (a, b) = (row.Owner.Find("A")!, row.Owner.Find("B")!);
        Assert.Equal((10f, 115f, 165f, 1), (a.At.LocalPosition.X, b.At.LocalPosition.X, row.Size, changes));
        // The layout's row is still where it was placed.
        Assert.Equal(-567, row.At.Position.X);
        a.Active = false;
        play.Run();
        Assert.Equal((0f, 50f), (b.At.LocalPosition.X, row.Size));
        var late = new TreeObject("C").Add<UIRect>();
        late.SizeDelta = new(900, 20);
        late.At.SetParent(row.At, false);
        play.Run(2);
        Assert.Equal(400, row.Size);
    });

    [Fact]
    public void Elements_can_appear_one_by_one() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var column = Shown.Now<CalculateLayout>(
            "<node><CalculateLayout starPos=\"5 50 0\" cellSize=\"10 20\" spacingY=\"4\"/><image/><image/><image/></node>");
        List<TreeObject> things = [.. column.At.ChildList.Select(child => child.Owner)];
        column.Init(things, true);
        Assert.Equal([true, false, false], things.Select(one => one.Active));
        Assert.Equal(new Vector2(5, 2), things[2].Get<UIRect>()!.Anchored);
        play.Wait(.25);
        Assert.All(things, one => Assert.True(one.Active));
    });
}
