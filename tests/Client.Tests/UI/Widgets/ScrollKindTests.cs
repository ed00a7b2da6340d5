using Vexal.UI;

namespace Client.Tests.UI.Widgets;

public class ScrollKindTests
{
    [Fact]
    public void Pages_are_turned_by_swipe_wheel_and_button() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var pages = Shown.Now<FlipScroll>("""
            <node><clip size="300 200">
              <node name="Pages" class="FlipScroll" size="300 200" _tweenTime="0.2" presentRT="#One" lastRT="#Two"><text name="One"/><text name="Two"/></node>
            </clip></node>
            """);
        int turns = 0;
        pages.OnTweenCompt += () => turns++;
        pages.OnRefreshData += (page, box) => box.Get<Label>()!.Text = $"page {page}";
        pages.pageCnt = 3;
        pages.Owner.Active = false;
        pages.Owner.Active = true;
        play.Run();
        Assert.NotNull(ScreenProbe.Find("page 0"));
        play.Drag("Pages", new(-40, 0)).Wait(.3);
        play.ScrollWheel("Pages", -1).Wait(.3);
        pages.FlipRight();
        Assert.Equal((2, 2), (turns, pages.Page));
        Assert.Equal("page 2", Assert.Single(ScreenProbe.Texts).Text);
        pages.locked = true;
        play.Drag("Pages", new(40, 0)).Wait(.3);
        pages.loop = true;
        pages.FlipRight();
        play.Wait(.3);
        Assert.Equal((3, 0), (turns, pages.Page));
    });

    [Fact]
    public void A_scrolled_row_stops_with_one_element_in_the_centre() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var snap = Shown.Now<ScrollRectCenter>("""
            <node><scroll name="Row" size="300 100" horizontal="true" vertical="false"><ScrollRectCenter dir="Horizontal"/>
              <row name="Content" spacing="10" at="left" size="320 100"><image size="100 80"/><image size="100 80"/><image size="100 80"/></row></scroll></node>
            """);
        play.Run(2);
        foreach (var (place, index) in ((float, int)[])[(100, 0), (-10, 1), (-120, 2)])
            Assert.Equal((place, index), (snap.FindClosestChildPos(place + 9, out int found), found));
        play.Drag("Row", new(-150, 0)).Wait(2);
        var middle = snap.At.Owner.Get<UIRect>()!.GetBounds(snap.CurCenterChildItem!.Get<UIRect>()!).Center;
        Assert.Equal(0, middle.X, .1f);
    });

    [Fact]
    public void A_table_scrolls_together_with_its_headers() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var group = Shown.Now<ScrollRectGroup>("""
            <node size="400 300">
              <scroll name="Head" horizontal="true" vertical="false" at="top-right" size="300 50"><node name="Content" at="left" size="900 50"/></scroll>
              <scroll name="First" at="bottom-left" size="100 250"><node name="Content" at="top" size="100 750"/></scroll>
              <scroll name="Cells" horizontal="true" at="bottom-right" size="300 250"><node name="Content" at="top-left" size="900 750"/></scroll>
              <node name="Table" class="RayAccepter"><ScrollRectGroup scrollRects="#Head, #First, #Cells" offset="20"/></node>
            </node>
            """);
        Vector2 Place(string name) => group.At.Parent!.Owner.Find(name)!.Get<ScrollArea>()!.Content!.Anchored;
        play.Run(2);
        play.Drag("Table", new(-120, 15), hold: true);
        Assert.Equal((Place("Head").X, 0f, 0f), (Place("Cells").X, Place("Cells").Y, Place("First").Y));
        Assert.InRange(Place("Head").X, -110, -70);
        play.Drag("Table", new(0, 120), hold: true);
        Assert.Equal(Place("First").Y, Place("Cells").Y);
        Assert.InRange(Place("First").Y, 70, 110);
        group.Initialize();
        Assert.Equal((0f, 0f), (MathF.Round(Place("Cells").X), MathF.Round(Place("Cells").Y)));
    });

    [Fact]
    public void An_inner_list_passes_drags_in_the_other_direction_on() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var inner = Shown.Now<NestingScrollRect>("""
            <node><scroll name="Outer" size="300 300"><node name="Content" at="top" size="300 900">
              <scroll name="Inner" horizontal="true" vertical="false" at="top" size="300 200"><NestingScrollRect/><node name="Content" at="left" size="900 200"/></scroll>
            </node></scroll></node>
            """);
        var outer = inner.At.Parent!.Owner.FindAbove<ScrollArea>()!;
        play.Run(2).Drag("Inner", new(0, 100), hold: true);
        Assert.Equal(0, inner.scrollRect!.Content!.Anchored.X);
        Assert.InRange(outer.Content!.Anchored.Y, 60, 110);
        float stays = outer.Content.Anchored.Y;
        play.Drag("Inner", new(-100, 0), hold: true);
        Assert.Equal(stays, outer.Content.Anchored.Y, .5f);
        Assert.InRange(inner.scrollRect.Content.Anchored.X, -110, -60);
    });

    [Fact]
    public void A_draggable_map_stays_within_its_bounds_and_zooms() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var map = Shown.Now<BoundedDrag>("""
            <node><image name="View" size="200 200"><BoundedDrag target="#Map"><scaleRange min="1" max="3"/><moveArea Left="-100" Right="100" Top="50" Bottom="-50"/></BoundedDrag>
              <node name="Map" size="400 300"/></image></node>
            """);
        play.Run(2).Drag("View", new(90, 0)).Wait(1);
        Assert.Equal(80, map.currentPosition.X, 11f);
        play.Drag("View", new(90, 90)).Wait(1);
        Assert.Equal(new(100, 50), map.destPosition);
        play.ScrollWheel("View", 30).Wait(1);
        Assert.Equal((3f, 3f), (map.destScale, MathF.Round(map.currentScale)));
        // Its edges can still be reached, and the frame stays full when the map gets smaller.
        map.destPosition = new(900, 900);
        Assert.Equal(new(500, 350), map.destPosition);
        map.destScale = 1;
        Assert.Equal(new(100, 50), map.destPosition);
        map.destScale = 3;
        InputFeed.KeyDown(Key.Control);
        play.ScrollWheel("View", -1);
        InputFeed.KeyUp(Key.Control);
        Assert.Equal(3 / 1.1f, map.destScale, .01f);
        // When a second finger joins the drag of the first one, the map must not jump.
        var middle = UITestDriver.GetClickPoint("View");
        map.destScale = 2;
        InputFeed.Touch(0, middle);
        InputFeed.TouchMove(0, middle + new Vector2(20, 0));
        play.Run();
        InputFeed.Touch(1, middle + new Vector2(70, 0));
        InputFeed.TouchMove(0, middle + new Vector2(21, 0));
        play.Run();
        Assert.Equal(2, map.destScale, .2f);
    });
}
