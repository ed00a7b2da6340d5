namespace Groundwork.Tests;

public class ControlTests
{
    [Fact]
    public void Values_stay_within_bounds_and_report_real_changes_only() => Fresh.Run(static () =>
    {
        var told = new List<float>();
        var bar = PointerTests.AddPicture(PointerTests.CreateCanvas(), "Bar", 0, 0, 200, 20).Add<SlideBar>();
        bar.FillBox = PointerTests.AddPicture(bar.Owner, "Fill", 0, 0, 0, 0).Get<UIRect>();
        (bar.Maximum, bar.Value) = (10, 8);
        bar.Changed.Add(told.Add);
        bar.Maximum = 5;
        bar.Value = 5;
        Assert.Equal([5], told);
        Assert.Equal(1, bar.FillBox!.AnchorMax.X);
        bar.Value = 0f / 0f;
        Assert.Equal((0, 0), (bar.Value, bar.FillBox.AnchorMax.X));
        bar.Value = 1f / 0f;
        Assert.Equal(5, bar.Value);
        new UITestDriver().Drag(new Vector2(567, 375), new(150, 0));
        Assert.Equal(3.75f, bar.Value, .001f);
        bar.Maximum = 0;
        Assert.Equal(0, bar.Share);
    });

    [Fact]
    public void At_most_one_tick_box_of_a_group_is_on() => Fresh.Run(static () =>
    {
        var (canvas, play, texts) = (PointerTests.CreateCanvas(), new UITestDriver(), new List<string>());
        var group = canvas.Add<TickGroup>();
        foreach (var x in (int[])[-100, 0, 100])
        {
            var box = PointerTests.AddPicture(canvas, $"Box{x}", x, 0, 50, 50).Add<TickBox>();
            box.Group = group;
            box.Changed.Add(on => texts.Add($"{box.Name} {on}"));
        }
        play.Click("Box0").Click("Box0").Click("Box100");
        group.Chosen!.IsOn = true;
        Assert.Equal("Box0 True, Box0 False, Box100 True", string.Join(", ", texts));
        group.AllowsNone = true;
        play.Click("Box100");
        Assert.Null(group.Chosen);
    });

    [Fact]
    public void Content_that_fits_does_not_scroll() => Fresh.Run(static () =>
    {
        var area = PointerTests.AddPicture(PointerTests.CreateCanvas(), "Area", 0, 0, 200, 200).Add<ScrollArea>();
        var content = area.Content = PointerTests.AddPicture(area.Owner, "Content", 0, 0, 200, 200).Get<UIRect>();
        area.VerticalPosition = .3f;
        Assert.Equal((0, 1), (area.HorizontalPosition, area.VerticalPosition));
        var vector2s = new List<Vector2>();
        area.Changed.Add(vector2s.Add);
        (content!.Pivot, content.Height) = (new(.5f, 1), 1000);
        var play = new UITestDriver().Run();
        area.VerticalPosition = 1;
        play.Run(3);
        vector2s.Clear();
        play.ScrollWheel("Area", -2);
        Assert.Equal(1 - 120 / 800f, area.VerticalPosition, .0001f);
        Assert.Equal(area.VerticalPosition, Assert.Single(vector2s).Y);
        // Content that was scrolled beyond its end returns to it.
        play.Drag("Area", new(0, -190), 3).Run(200);
        Assert.Equal(1, area.VerticalPosition, .001f);
        area.VerticalPosition = 0;
        Assert.Equal(0, area.VerticalPosition);
    });

    [Fact]
    public void Scrolling_to_the_right_shows_what_is_on_the_right() => Fresh.Run(static () =>
    {
        var area = PointerTests.AddPicture(PointerTests.CreateCanvas(), "Area", 0, 0, 200, 200).Add<ScrollArea>();
        area.Content = PointerTests.AddPicture(area.Owner, "Content", 0, 0, 1000, 200).Get<UIRect>();
        var play = new UITestDriver().Run();
        area.HorizontalPosition = .5f;
        play.ScrollWheel("Area", 0);
        InputFeed.Wheel(new(1, 0));
        play.Run();
        Assert.Equal(.5f + 60 / 800f, area.HorizontalPosition, .0001f);
    });

    [Fact]
    public void The_numeric_keypad_types_digits() => Assert.Equal(Enumerable.Range(0, 10).Select(static digit => Key.N0 + digit),
        Enumerable.Range(0, 10).Select(static digit => WindowHost.GetKey(Enum.Parse<SDL.SDL_Keycode>($"SDLK_KP_{digit}"))));

    [Fact]
    public void Keys_count_by_their_place_but_shortcuts_by_their_letter() => Fresh.Run(static () =>
    {
        // A French keyboard has Z where an American one has W, and A where that one has Q.
        var press = new SDL.SDL_KeyboardEvent { scancode = SDL.SDL_Scancode.SDL_SCANCODE_W, key = SDL.SDL_Keycode.SDLK_Z };
        Assert.Equal(Key.W, WindowHost.GetKey(press));
        Input.FindLetter = static place => place == 'W' ? 'Z' : place;
        Assert.Equal("Z or E", MarkupScan.RemoveTags("<key=W> or <key=E>", true));
        var entry = PointerTests.AddPicture(PointerTests.CreateCanvas(), "Entry", 0, 0, 200, 30).Add<TextEntry>();
        var play = new UITestDriver().Click("Entry").Type("Hello");
        InputFeed.KeyDown(Key.Control);
        InputFeed.KeyDown(Key.Q, false, Key.A);
        play.Run();
        Assert.Equal("Hello", entry.Selected);
    });

    [Theory]
    [InlineData("Hello", "Hello")]
    [InlineData("a\tb\nc", "abc")]
    [InlineData("12x34", "1234", "digits")]
    [InlineData("123456789", "123456", "", 6)]
    [InlineData("12345😀", "12345", "", 6)]
    public void A_text_entry_accepts_only_allowed_characters(string typed, string text, string filter = "", int limit = 0)
    {
        var entry = PointerTests.AddPicture(PointerTests.CreateCanvas(), "Entry", 0, 0, 200, 30).Add<TextEntry>();
        try
        {
            entry.Limit = limit;
            if (filter != "") entry.Filter = static (_, _, one) => char.IsAsciiDigit(one) ? one : '\0';
            new UITestDriver().Click("Entry").Type(typed);
            Assert.Equal(text, entry.Text);
            Clipboard.Text = typed;
            entry.Text = "";
            new UITestDriver().Key(Key.V, Key.Control);
            Assert.Equal(text, entry.Text);
        }
        finally { FrameLoop.Reset(); }
    }

    [Fact]
    public void A_text_entry_has_the_usual_editing_keys() => Fresh.Run(static () =>
    {
        var (canvas, play, texts) = (PointerTests.CreateCanvas(), new UITestDriver(), new List<string>());
        var entry = PointerTests.AddPicture(canvas, "Entry", 0, 0, 200, 30).Add<TextEntry>();
        entry.Changed.Add(texts.Add);
        play.Click("Entry").Type("one two 三").Key(Key.Left).Key(Key.Left, Key.Control, Key.Shift);
        Assert.Equal("two ", entry.Selected);
        play.Key(Key.X, Key.Control).Key(Key.Home).Key(Key.V, Key.Control).Key(Key.End).Key(Key.Backspace).Key(Key.W);
        Assert.Equal("two one ", entry.Text);
        Assert.False(Input.Held(Key.W));
        InputFeed.SetUnfinishedText("ni", 2);
        play.Run().Key(Key.Backspace);
        Assert.Equal("two one ", entry.Text);
        play.Type("你");
        Assert.Equal("one two 三|one 三|two one 三|two one |two one 你", string.Join('|', texts));
        // On a Polish keyboard this types a letter and doesn't select the whole text.
        play.Key(Key.A, Key.Control, Key.Alt);
        Assert.Equal("", entry.Selected);
        entry.LoseFocus();
        entry.Focus();
        // While a message is above it, the player can't type. Afterwards, the first letter still replaces the old text.
        entry.AllowTyping(false);
        Assert.False(TextInput.IsActive);
        entry.AllowTyping(true);
        Assert.Equal("two one 你", entry.Selected);
        entry.CaretIndex = entry.Text.Length;
        Assert.Equal("", entry.Selected);
        play.Click(new Vector2(5, 5));
        Assert.False(TextInput.IsActive);
    });

    [Theory]
    [InlineData("m")]
    [InlineData("😀")]
    public void A_long_text_stays_inside_its_entry(string letter) => Fresh.Run(() =>
    {
        var entry = PointerTests.AddPicture(PointerTests.CreateCanvas(), "Entry", 0, 0, 200, 30).Add<TextEntry>();
        var shown = new TreeObject("Text", entry.At);
        shown.Add<UIRect>().Stretch();
        entry.Shown = shown.Add<Label>();
        entry.Text = string.Concat(Enumerable.Repeat(letter, 60));
        Assert.InRange(entry.Shown.PreferredWidth, 150, 201);
        entry.Focus();
        entry.CaretIndex = entry.Text.Length;
        for (var play = new UITestDriver(); entry.Text != ""; play.Key(Key.Backspace)) Assert.StartsWith(letter, entry.Shown.Text);
    });

    [Fact]
    public void Typing_replaces_a_suggested_text_but_not_one_that_the_player_has_changed() => Fresh.Run(static () =>
    {
        var entry = PointerTests.AddPicture(PointerTests.CreateCanvas(), "Entry", 0, 0, 200, 30).Add<TextEntry>();
        entry.Limit = 8;
        entry.Suggest("Zhouhao");
        var play = new UITestDriver().Click("Entry").Type("Rowan");
        Assert.Equal("Rowan", entry.Text);
        entry.LoseFocus();
        play.Click("Entry").Key(Key.End).Type("a");
        Assert.Equal("Rowana", entry.Text);
    });

    [Fact]
    public void Pasting_a_very_long_text_does_not_stop_the_game() => Fresh.Run(static () =>
    {
        var entry = PointerTests.AddPicture(PointerTests.CreateCanvas(), "Entry", 0, 0, 200, 30).Add<TextEntry>();
        entry.Shown = new TreeObject("Text", entry.At).Add<Label>();
        var play = new UITestDriver().Click("Entry");
        Clipboard.Text = new string('m', 300_000);
        var watch = System.Diagnostics.Stopwatch.StartNew();
        play.Key(Key.V, Key.Control);
        Assert.Equal(300_000, entry.Text.Length);
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 3);
    });
}
