namespace Groundwork.Tests;

public class PointerTests
{
    internal static TreeObject CreateCanvas()
    {
        var canvas = new TreeObject("Canvas");
        canvas.Add<UIRect>().SizeDelta = new(1334, 750);
        canvas.Add<Canvas>();
        return canvas;
    }

    /// <summary>Adds a picture, placed by its distance from the parent's centre.</summary>
    internal static TreeObject AddPicture(TreeObject on, string name, float x, float y, float width, float height)
    {
        var made = new TreeObject(name, on.At);
        (made.Add<UIRect>().SizeDelta, made.Get<UIRect>()!.Anchored) = (new(width, height), new(x, y));
        made.Add<Picture>();
        return made;
    }

    sealed class Filter : Component, IHitFilter { public bool AllowsHit(Vector2 screen, Camera? by) => false; }
    sealed class Diary : Component, ITakesClick, ITakesDown, ITakesUp, ITakesEnter, ITakesExit
    {
        public static readonly Notes Lines = [];
        public void OnClick(PointerEvent at) => Lines.Add($"click {Name}");
        public void OnDown(PointerEvent at) => Lines.Add($"down {Name}");
        public void OnUp(PointerEvent at) => Lines.Add($"up {Name}");
        public void OnEnter(PointerEvent at) => Lines.Add($"enter {Name}");
        public void OnExit(PointerEvent at) => Lines.Add($"exit {Name}");
        public static string TakeLines() => Lines.Read(", ");
    }

    [Fact]
    public void A_click_passes_through_a_filtered_picture() => Fresh.Run(static () =>
    {
        var (canvas, play) = (CreateCanvas(), new UITestDriver());
        int clicks = 0;
        AddPicture(canvas, "Button", 0, 0, 100, 50).Add<PressButton>().Clicked.Add(() => clicks++);
        var cover = AddPicture(canvas, "Cover", 0, 0, 1334, 750);
        AddPicture(cover, "Full", 0, 0, 1334, 750);
        Assert.Throws<InvalidOperationException>(() => play.Click("Button"));
        play.Click(new Vector2(667, 375));
        Assert.Equal(0, clicks);
        cover.Add<Filter>();
        play.Click("Button");
        Assert.Equal(1, clicks);
    });

    [Fact]
    public void Clicks_go_to_the_nearest_enabled_handler() => Fresh.Run(static () =>
    {
        var (canvas, play, texts) = (CreateCanvas(), new UITestDriver(), new List<string>());
        var row = AddPicture(canvas, "Row", 0, 0, 400, 100);
        row.Add<PressButton>().Clicked.Add(() => texts.Add("row"));
        var cell = AddPicture(row, "Cell", 0, 0, 80, 80);
        var button = cell.Add<PressButton>();
        button.Clicked.Add(() => texts.Add("cell"));
        cell.Add<Diary>();
        button.Interactable = false;
        play.Click("Cell");
        Assert.Empty(texts);
        Assert.Equal("enter Cell, down Cell, up Cell, click Cell", Diary.TakeLines());
        // Other buttons than the left one do nothing.
        for (int other = 1; other < 5; other++) play.Click(UITestDriver.GetClickPoint("Cell"), other);
        Assert.Equal("", Diary.TakeLines());
        cell.Get<Diary>()!.Enabled = button.Enabled = false;
        play.Click("Cell");
        Assert.Equal("row", string.Join(' ', texts));
    });

    // Panels that a press closes must do so before the click.
    [Fact]
    public void A_quick_tap_is_pressed_and_clicked_in_different_frames() => Fresh.Run(static () =>
    {
        AddPicture(CreateCanvas(), "Button", 0, 0, 100, 50).Add<Diary>();
        var (play, middle) = (new UITestDriver(), new Vector2(667, 375));
        InputFeed.Press(middle);
        play.Release(middle);
        Assert.Equal("enter Button, down Button", Diary.TakeLines());
        play.Run();
        Assert.Equal("up Button, click Button", Diary.TakeLines());
    });

    sealed class Stick : Component, ITakesDrag
    {
        public readonly Notes Lines = [];
        bool isHeld;
        public void OnDragBegin(PointerEvent e) => isHeld = true;
        public void OnDrag(PointerEvent e) { }
        public void OnDragEnd(PointerEvent e) => isHeld = false;
        protected internal override void OnStep()
        {
            if (Input.ButtonDown()) Lines.Add($"pressed at {Input.Position.X}");
            if (isHeld) Lines.Add("dragged");
            if (Input.ButtonUp()) Lines.Add($"released at {Input.Position.X}");
        }
    }

    // On a slow computer, one frame can be longer than a tap or a drag.
    [Fact]
    public void Nothing_gets_lost_in_a_long_frame() => Fresh.Run(static () =>
    {
        var (play, middle, end) = (new UITestDriver { FrameLength = 0.2 }, new Vector2(667, 375), new Vector2(700, 375));
        var stick = AddPicture(CreateCanvas(), "Stick", 0, 0, 300, 50).Add<Stick>();
        InputFeed.Press(middle);
        InputFeed.Move(end);
        InputFeed.Release(end);
        play.Run(3);
        Assert.Equal("pressed at 667, dragged, released at 700", stick.Lines.Read(", "));

        foreach (var key in (Key[])[Key.W, Key.N5, Key.N1, Key.N1])
        {
            InputFeed.KeyDown(key);
            InputFeed.KeyUp(key);
        }
        play.Run();
        Assert.Equal((1, "W N5 N1 N1"), (Input.MoveDirection.Y, string.Join(' ', Input.Presses)));
        play.Run();
        Assert.Equal((0, true, 0), (Input.MoveDirection.Y, Input.Up(Key.W), Input.Presses.Count));

        // Many quick clicks don't take effect later and later.
        int clicks = 0;
        stick.Add<PressButton>().Clicked.Add(() => clicks++);
        for (int i = 0; i < 5; i++)
        {
            InputFeed.Press(middle);
            InputFeed.Release(middle);
        }
        play.Run(3);
        Assert.Equal(5, clicks);
    });

    // A double click on the cross of a dialog must not press the button behind it.
    [Fact]
    public void The_second_click_on_something_that_closes_is_ignored() => Fresh.Run(static () =>
    {
        var (canvas, play, texts) = (CreateCanvas(), new UITestDriver(), new List<string>());
        AddPicture(canvas, "Behind", 0, 0, 400, 100).Add<PressButton>().Clicked.Add(() => texts.Add("behind"));
        var dialog = AddPicture(canvas, "Dialog", 0, 0, 80, 80);
        dialog.Add<PressButton>().Clicked.Add(() => { dialog.Active = false; Pointer.IgnoreSecondClick(); });
        var cross = UITestDriver.GetClickPoint("Dialog");
        play.Click(cross).Run(2).Click(cross);
        Assert.Empty(texts);
        // The game has been running for hours, and the system's clock for events is slower than the game's.
        InputFeed.Age = 5;
        play.Wait(0.3).Click(cross).Click(cross);
        Assert.Equal("behind behind", string.Join(' ', texts));
        // The dialog takes a second to close. A player who clicks again meanwhile still sees it.
        dialog.Active = true;
        play.Run().Press(cross).Release(cross);
        play.Host.Clock.Move(1);
        play.Click(cross);
        Assert.Equal(2, texts.Count);
    });

    // Something changes by itself while the player is about to press there. He must not press what he hasn't seen yet.
    [Theory]
    [InlineData("vanishes", 0.5, 0)]
    [InlineData("vanishes", 1.1, 1)]
    [InlineData("appears", 0.5, 0)]
    [InlineData("appears", 1.1, 1)]
    [InlineData("says something else", 0.5, 0)]
    [InlineData("says something else", 1.1, 1)]
    public void A_press_just_after_a_change_does_nothing(string change, double seconds, int count) => Fresh.Run(() =>
    {
        var (canvas, play, clicks) = (CreateCanvas(), new UITestDriver(), 0);
        AddPicture(canvas, "Behind", 0, 0, 1000, 100).Add<PressButton>().Clicked.Add(() => clicks++);
        var window = AddPicture(canvas, "Window", 0, 0, 80, 80);
        window.Add<PressButton>().Clicked.Add(() => clicks++);
        var (place, beside) = (UITestDriver.GetClickPoint("Window"), UITestDriver.GetClickPoint("Window") + new Vector2(120, 0));
        window.Active = change != "appears";
        play.Wait(2);
        window.Active = change != "vanishes";
        // Often the pointer moves between a change and the code that notices it.
        play.Move(place + new Vector2(1, 0));
        Pointer.IgnoreLatePress(window);
        play.Wait(seconds).Click(place);
        Assert.Equal(count, clicks);
        // The button beside the window hasn't changed, so it takes the press.
        play.Click(beside);
        Assert.Equal(count + 1, clicks);
    });

    // Beside a small window lies a button. A hidden page of the window, or a part that is cut off, would cover it.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_press_beside_a_changed_window_counts(bool isHidden) => Fresh.Run(() =>
    {
        var (canvas, play, clicks) = (CreateCanvas(), new UITestDriver(), 0);
        AddPicture(canvas, "Beside", 200, 0, 100, 100).Add<PressButton>().Clicked.Add(() => clicks++);
        var window = AddPicture(canvas, "Window", 0, 0, 80, 80);
        var page = AddPicture(window, "Page", 0, 0, 1000, 500);
        if (isHidden) page.Active = false; else window.Add<ClipBox>();
        play.Wait(2);
        Pointer.IgnoreLatePress(window);
        play.Run().Click(UITestDriver.GetClickPoint("Beside"));
        Assert.Equal(1, clicks);
    });

    // An arrow closes one page and opens the next. Each of several quick clicks must turn a page.
    [Fact]
    public void Quick_clicks_on_a_button_that_stays_are_all_counted() => Fresh.Run(static () =>
    {
        var (canvas, play, clicks) = (CreateCanvas(), new UITestDriver(), 0);
        AddPicture(canvas, "Arrow", 0, 0, 80, 80).Add<PressButton>().Clicked.Add(() => { clicks++; Pointer.IgnoreSecondClick(); });
        play.Click("Arrow").Click("Arrow").Click("Arrow");
        Assert.Equal(3, clicks);
        // A window opens elsewhere while the player presses a skill several times.
        var skill = AddPicture(canvas, "Skill", 200, 0, 80, 80).Add<SkillButton>();
        play.Click("Skill");
        Pointer.IgnoreSecondClick();
        play.Click("Skill");
        Assert.Equal(2, skill.Presses);
    });

    sealed class SkillButton : Component, ITakesDown
    {
        public int Presses { get; private set; }
        public void OnDown(PointerEvent e) => Presses++;
    }

    // A player closes a window and at once drags what was behind it, with the mouse or a finger.
    [Fact]
    public void A_drag_right_after_something_has_closed_counts() => Fresh.Run(static () =>
    {
        var (canvas, play) = (CreateCanvas(), new UITestDriver());
        var slider = AddPicture(canvas, "Behind", 0, 0, 400, 100).Add<DragCounter>();
        var dialog = AddPicture(canvas, "Dialog", 0, 0, 80, 80);
        dialog.Add<PressButton>().Clicked.Add(() => { dialog.Active = false; Pointer.IgnoreSecondClick(); });
        var cross = UITestDriver.GetClickPoint("Dialog");
        play.Click(cross).Drag(cross, new(60, 0));
        Assert.Equal(1, slider.Drags);
        dialog.Active = true;
        play.Run().Wait(0.3);
        foreach (var way in (Vector2[])[default, new(60, 0)])
        {
            InputFeed.Touch(0, cross);
            play.Run();
            InputFeed.TouchMove(0, cross + way);
            play.Run();
            InputFeed.TouchEnd(0, cross + way);
            play.Run();
        }
        Assert.Equal((2, false), (slider.Drags, Input.ButtonHeld()));
    });

    sealed class DragCounter : Component, ITakesDrag
    {
        public int Drags { get; private set; }
        public void OnDrag(PointerEvent e) { }
        public void OnDragEnd(PointerEvent e) => Drags++;
    }

    [Fact]
    public void Short_pointer_moves_click_and_long_ones_scroll() => Fresh.Run(static () =>
    {
        var (canvas, play, middle) = (CreateCanvas(), new UITestDriver(), new Vector2(667, 375));
        var area = AddPicture(canvas, "Area", 0, 0, 200, 200).Add<ScrollArea>();
        area.Content = AddPicture(area.Owner, "Content", 0, 0, 200, 1000).Get<UIRect>();
        AddPicture(area.Content!.Owner, "Button", 0, 0, 100, 50).Add<Diary>();
        play.Move(middle);
        foreach (var (way, text, scrolled) in ((float, string, float)[])[(5, "down Button, up Button, click Button", 0),
            (20, "down Button, up Button", 8)])
        {
            Diary.TakeLines();
            play.Press(middle);
            for (int i = 1; i <= 5; i++) play.Move(middle + new Vector2(0, way * i / 5));
            // The content moves from the point where the drag was recognised, without a jump.
            Assert.Equal(scrolled, area.Content.Anchored.Y, .01f);
            play.Release(middle + new Vector2(0, way));
            Assert.Equal(text, Diary.TakeLines());
        }
        // On a slow computer the whole drag arrives in one frame.
        (area.Speed, area.Content.Anchored) = (default, default);
        InputFeed.Press(middle);
        for (int i = 1; i <= 5; i++) InputFeed.Move(middle + new Vector2(0, 4 * i));
        play.Run(2);
        Assert.Equal(8, area.Content.Anchored.Y, .01f);
    });

    // The player returns to the game with Alt+Tab and turns the wheel without moving the mouse.
    [Fact]
    public void The_wheel_works_after_a_lost_focus() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var area = AddPicture(CreateCanvas(), "Area", 0, 0, 200, 200).Add<ScrollArea>();
        area.Content = AddPicture(area.Owner, "Content", 0, 0, 200, 1000).Get<UIRect>();
        play.Move("Area");
        InputFeed.LoseFocus();
        play.Run();
        InputFeed.Wheel(new(0, -1));
        play.Run();
        Assert.Equal(60, area.Content!.Anchored.Y, .01f);
    });

    [Fact]
    public void Losing_the_focus_ends_a_press_without_a_click() => Fresh.Run(static () =>
    {
        var (canvas, play) = (CreateCanvas(), new UITestDriver());
        AddPicture(canvas, "Button", 0, 0, 100, 50).Add<Diary>();
        InputFeed.KeyDown(Key.W);
        play.Press("Button");
        Assert.True(Input.ButtonHeld() && Input.Touches.Count == 1 && Input.MoveDirection.Y == 1);
        InputFeed.LoseFocus();
        play.Run();
        Assert.Equal("enter Button, down Button, up Button, exit Button", Diary.TakeLines());
        Assert.False(Input.ButtonHeld() || Input.Held(Key.W) || Input.MoveDirection != default);
        play.Run();
        Assert.Empty(Input.Touches);
    });

    // Otherwise the tooltip of a button at the window's edge would stay.
    [Fact]
    public void Nothing_is_under_a_pointer_that_has_left_the_window() => Fresh.Run(static () =>
    {
        AddPicture(CreateCanvas(), "Button", 0, 0, 100, 50).Add<Diary>();
        var play = new UITestDriver().Move("Button");
        InputFeed.LeaveWindow();
        play.Run();
        Assert.Equal("enter Button, exit Button", Diary.TakeLines());
        play.Press("Button");
        InputFeed.LeaveWindow();
        play.Run().Release("Button");
        Assert.Equal("enter Button, down Button, up Button, click Button", Diary.TakeLines());
    });

    sealed class Map : Component, ITakesDrag
    {
        public readonly List<float> Widths = [];
        public void OnDragBegin(PointerEvent at) => OnDrag(at);
        public void OnDrag(PointerEvent at) =>
            Widths.Add(Input.Touches.Count == 2 ? MathF.Round(Vector2.Distance(Input.Touches[0].Position, Input.Touches[1].Position)) : 0);
    }

    [Fact]
    public void Control_and_mouse_wheel_act_as_a_pinch() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var map = AddPicture(CreateCanvas(), "Map", 0, 0, 400, 400).Add<Map>();
        InputFeed.KeyDown(Key.Control);
        play.ScrollWheel("Map", 1);
        Assert.Equal([100, 110], map.Widths);
        play.Run();
        Assert.Empty(Input.Touches);
    });
}
