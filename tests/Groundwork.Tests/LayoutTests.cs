namespace Groundwork.Tests;

/// <summary>Base class of the sample window below. Layouts must also set private fields of base classes.</summary>
public abstract class SampleBase : Component
{
    Label m_Title;
    public Label Title => m_Title;
}

public enum SampleWay { Up, Down }

[Serializable]
public class SampleRow { public string name; public int count; public TreeObject what; }

public class SampleWindow : SampleBase
{
    static readonly List<string> told = [];
    public static List<string> Events => told;
    SampleWay way;
    PressButton m_Ok;
    PressButton[] keys;
    List<SampleRow> rows;
    Tint m_Light = Tint.White;
    float kept = 7;
    public EventSlots<int> Chosen = new();
    public (SampleWay Way, PressButton Ok, PressButton[] Keys, List<SampleRow> Rows, Tint Light, float Kept) All =>
        (way, m_Ok, keys, rows, m_Light, kept);
    protected internal override void OnCreated() => told.Add($"created {Title.Text} {way} {m_Ok.Name}");
    void Take(int number) => told.Add($"took {number}");
}

/// <summary>Stands for the game's window class. Window classes without a layout file get a default layout.</summary>
public abstract class Window : Component
{
    Picture own;
    public Picture Own => own;
    void CloseClick() { }
}

public class SampleCell : Component;

// The frames of the game name its own class for their cross.
public class WindowCloseButton : PressButton;

public class PlainWin : Window
{
    Label m_Title;
    PressButton m_OkBtn;
    TickBox[] boxes;
    SlideBar bar;
    TextEntry entry;
    ScrollArea area;
    UIRect place;
    TreeObject thing;
    SampleCell cell;
    int number = 5;
}

public class LayoutTests
{
    [Fact]
    public void A_window_class_without_a_layout_gets_one_with_a_widget_for_every_field() => Fresh.Run(static () =>
    {
        ClassNames.Add(typeof(PlainWin).Assembly);
        var complaints = new Complaints();
        var window = Layouts.Copy("PlainWin")!.Get<PlainWin>()!;
        foreach (var field in typeof(PlainWin).GetFields(
            System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.DeclaredOnly))
            Assert.True(field.GetValue(window) is not null, field.Name);
        Assert.Null(window.Own);
        Assert.Equal(4, window.Owner.FindAllBelow<TickBox>().Count);
        Assert.Empty(complaints);
        Assert.Null(Layouts.GetTemplate("SampleWindow"));
    });

    const string Sample = """
        <node class="SampleWindow" way="down" light="#f00" oddity="1">
          <text bind="m_Title" text="Hello"/>
          <row name="Keys"><button bind="keys" name="K1"/><button bind="keys" name="K2"/></row>
          <GoldButton bind="m_Ok" text="Yes" click="Take(4)" at="bottom 0 20"/>
          <SampleWindow Chosen="Take">
            <rows><item name="a" count="2" what="#K2"/><item name="b" count="3" what="#Keys/K1"/></rows>
          </SampleWindow>
        </node>
        """;

    [Fact]
    public void A_layout_fills_every_field_before_the_first_hook_and_copies_refer_to_their_own_parts() => Fresh.Run(static () =>
    {
        ClassNames.Add(typeof(SampleWindow).Assembly);
        var warnings = new Complaints();

        var template = Layouts.Read("SampleWindow", Sample);
        Assert.Empty(SampleWindow.Events);
        var window = template.Copy().Get<SampleWindow>()!;
        var other = template.Copy().Get<SampleWindow>()!;

        Assert.Equal(["created Hello Down m_Ok", "created Hello Down m_Ok"], SampleWindow.Events);
        var (_, ok, keys, rows, light, kept) = window.All;
        Assert.Equal(["K1", "K2"], keys.Select(key => key.Name));
        Assert.Equal((new Tint(1, 0, 0), 7f), (light, kept));
        Assert.Equal([("a", 2), ("b", 3)], rows.Select(row => (row.name, row.count)));
        Assert.Same(keys[1].Owner, rows[0].what);
        Assert.Same(keys[0].Owner, rows[1].what);
        Assert.NotSame(other.All.Keys[1].Owner, rows[0].what);
        Assert.Equal("Yes", ok.Owner.Find("Text")!.Get<Label>()!.Text);

        ok.Clicked.Raise();
        window.Chosen.Raise(9);
        Assert.Equal(["took 4", "took 9"], SampleWindow.Events[2..]);
        var warning = Assert.Single(warnings);
        Assert.Contains("SampleWindow", warning);
        Assert.Contains("oddity", warning);
    });

    [Theory]
    [InlineData("at=\"top 0 -20\" size=\"300 60\"", 250, 720, 300, 60)]
    [InlineData("fill=\"10 20 30 40\"", 10, 20, 760, 740)]
    [InlineData("at=\"bottom-left 5 5\" size=\"*-10 50%\"", 5, 5, 790, 400)]
    [InlineData("at=\"right\" size=\"25% 100\"", 600, 350, 200, 100)]
    public void Places_are_written_short(string place, float x, float y, float width, float height) => Check(place, new(x, y, width, height));

    static void Check(string place, Extent expected)
    {
        var template = Layouts.Read("Place", $"<node at=\"center\" size=\"800\" ><node name=\"In\" {place}/></node>");
        var inside = template.Find("In")!.Get<UIRect>()!;
        var found = inside.Inner;
        var origin = inside.At.LocalPosition;
        Assert.Equal(expected, new Extent(found.X + origin.X + 400, found.Y + origin.Y + 400, found.Width, found.Height));
    }
}
