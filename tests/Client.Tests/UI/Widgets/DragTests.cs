using Vexal.UI;

namespace Client.Tests.UI.Widgets;

public class DragTests
{
    [Fact]
    public void A_dragged_item_stays_where_it_is_dropped() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var thing = Shown.Now<DragItem>("""
            <node name="Desk" size="600 400">
              <image name="Place" class="DragContainer" at="200 0" size="80 80"/>
              <image name="Thing" at="-200 0" size="50 50"><DragItem area="#Desk"/></image>
            </node>
            """);
        play.Run().Drag("Thing", new(380, 20)).Run();
        Assert.Equal(new Vector2(200, 0), thing.rectTransform.Anchored);
        play.Drag("Thing", new(-300, 50)).Run();
        Assert.Equal(new Vector2(-100, 50), thing.rectTransform.Anchored);
        Assert.True(thing.raycastTarget);
    });

    [Theory]
    [InlineData(.15, 0, 7, false)] [InlineData(.15, 90, 0, false)] [InlineData(.3, 0, 0, true)]
    public void A_short_tap_is_no_drag(double seconds, int aside, int tapped, bool drags)
    {
        var play = new UITestDriver();
        var item = Shown.Now<UIDragDropBehaviour>("<node><image name=\"Item\" size=\"60 60\"><UIDragDropBehaviour/></image></node>");
        int told = 0;
        item.Init(7);
        item.onClick += data => told = data;
        play.Run();
        var at = UITestDriver.GetClickPoint("Item");
        play.Press(at).Wait(seconds).Move(at + new Vector2(aside, 0)).Release(at + new Vector2(aside, 0));
        Assert.Equal((tapped, drags), (told, UIDragDropBehaviour.draging));
        item.Owner.DestroyNow();
    }

    // The developers' command line. A value of another length may have been saved.
    [Fact]
    public void A_moved_panel_keeps_its_place() => Fresh.Run(static () =>
    {
        static Vector2 GetPlace() => WindowCenter.Instance.Get<GMInputWin>()!.Owner.FindBelow<MoveObj>(true)!.Owner.Get<UIRect>()!.Anchored;
        LocalSave.SetFloatArray("GMInputPos", [1]);
        var play = new UITestDriver();
        WindowCenter.Instance.Open<GMInputWin>(true);
        play.Run(2);
        var first = GetPlace();
        play.Drag("Panel", new(60, 40)).Drag("Panel", new(0, 400)).Run();
        var left = GetPlace();
        Assert.Equal(first.X + 60, left.X, 30f);
        Assert.InRange(left.Y, first.Y + 20, 335);
        WindowCenter.Instance.Close<GMInputWin>();
        play.Run(2);
        WindowCenter.Instance.Open<GMInputWin>(true);
        play.Run(2);
        Assert.Equal(left, GetPlace());
    });

    [Fact]
    public void A_clickable_cell_lets_its_list_scroll() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var area = Shown.Now<ScrollArea>("""
            <node><scroll size="200 200"><node name="Content" at="top" size="200 900"><image name="Cell" at="top" size="200 200"/></node></scroll></node>
            """);
        var cell = UIEventTrigger.Get(area.Content!.Owner.Find("Cell")!);
        int clicks = 0, drags = 0;
        cell.OnNoParamsClick = () => clicks++;
        play.Run().Drag("Cell", new(0, 80), hold: true);
        Assert.Equal((0, true), (clicks, area.Content.Anchored.Y > 40));
        cell.OnScrollDrag = _ => drags++;
        float stays = area.Content.Anchored.Y;
        play.Drag("Cell", new(0, 60)).Click("Cell").Run(30);
        Assert.Equal((1, true, stays), (clicks, drags > 0, area.Content.Anchored.Y));
    });
}
