namespace Groundwork.Tests;

public class TextTests
{
    static Label Text(string text, float width = 400)
    {
        var label = new TreeObject("Text").Add<Label>();
        label.Box.SizeDelta = new(width, 100);
        label.Text = text;
        return label;
    }

    static MeshSheet Mesh(Label label)
    {
        var mesh = new MeshSheet();
        label.BuildMesh(mesh);
        return mesh;
    }

    [Theory]
    [InlineData("<color=#ff0000>甲</color> b\n<SIZE=30>c</size>", 3)]
    [InlineData("a\r\n\tb  ", 2)]
    [InlineData("<a>x</a>", 8)]
    [InlineData("<color=nothing>x", 16)]
    [InlineData("<b><i>x</I></b><color=red>y", 2)]
    [InlineData("<quad size=20 width=1.5 index=0/>x", 2)]
    [InlineData("\u3000x", 2)]
    [InlineData("😀x", 3)]
    public void Every_visible_sign_has_four_vertices(string text, int signs) => Assert.Equal(signs * 4, Mesh(Text(text)).Count);

    [Fact]
    public void Vertices_go_round_the_glyph_from_the_top_left()
    {
        var label = Text("<color=#ff0000>甲</color>乙");
        label.Colour = new(0, 1, 0, .5f);
        var four = Mesh(label).Vertices;
        Assert.True(four[0].Position.Y > four[3].Position.Y && four[1].Position.X > four[0].Position.X);
        Assert.Equal((four[0].Position.X, four[2].Position.Y), (four[3].Position.X, four[3].Position.Y));
        Assert.Equal((new Tint(1, 0, 0, .5f), label.Colour), (four[3].Colour, four[4].Colour));

        var quad = Mesh(Text("<quad size=20 width=1.5 index=0/>")).Vertices;
        Assert.Equal(new Vector3(30, 20, 0), quad[1].Position - quad[3].Position);
    }

    [Fact]
    public void What_a_player_typed_is_no_markup()
    {
        var label = Text(Texts.Literal("<color=#f00>x"));
        Assert.Equal(13 * 4, Mesh(label).Count);
        Assert.Equal(TextMeasure.Size("<", Font.Default, 24), TextMeasure.Size(Texts.Literal("<"), Font.Default, 24));
    }

    [Theory]
    [InlineData("甲乙丙丁戊", 50, 3)]
    [InlineData("one two three", 100, 2)]
    [InlineData("one甲two", 45, 3)]
    [InlineData("unbreakable", 60, 3)]
    [InlineData("one\n\ntwo", 400, 3)]
    public void Lines_break_between_wide_signs_and_at_blanks(string text, float width, int lines)
    {
        var label = Text(text, width);
        float line = Text("x").PreferredHeight;
        Assert.Equal(lines, label.PreferredHeight / line, .01f);
        label.Wraps = false;
        Assert.Equal(1 + text.Count(sign => sign == '\n'), label.PreferredHeight / line, .01f);
    }

    /// <summary>Who takes the width that a text asks for never gets a second line.</summary>
    [Fact]
    public void A_box_of_the_preferred_width_holds_the_text()
    {
        ScreenSpace.Resize(1920, 1080);
        for (int size = 11; size < 40; size++)
        {
            var label = Text("Talk to Keeper Shen, 第3天 <size=31>!</size> ", 2000);
            label.Size = size;
            float height = label.PreferredHeight;
            label.Box.Width = label.PreferredWidth;
            Assert.Equal(height, label.PreferredHeight);
        }
        ScreenSpace.Resize(1334, 750);
    }

    [Fact]
    public void Cut_lines_have_no_vertices_and_the_first_always_stays()
    {
        var label = Text("a\nb\nc\nd");
        label.Cuts = true;
        label.Box.Height = 60;
        Assert.Equal(8, Mesh(label).Count);
        label.Box.Height = 10;
        Assert.Equal(4, Mesh(label).Count);
    }

    [Fact]
    public void The_probe_finds_texts_where_they_are() => Fresh.Run(static () =>
    {
        var host = new HeadlessHost();
        var sheet = new TreeObject("Canvas").Add<Sheet>();
        var label = new TreeObject("Text", sheet.At).Add<Label>();
        (label.Box.Anchored, label.Text, label.Wraps, label.Place) = (new(200, 100), "<b>Sell</b> surplus", false, TextPlace.Middle);
        host.Run();
        var found = ScreenProbe.Find("Sell surplus")!.Value;
        Assert.True(Vector2.Distance(new(867, 475), found.Place.Center) < 4, found.Place.ToString());
        using var seen = host.Look();
        int lit = 0;
        for (int x = 0; x < seen.Width; x++) if (seen[x, 475].R > .9f) { lit++; Assert.True(found.Place.Holds(new(x, 475))); }
        Assert.True(lit > 10);
        label.Owner.Active = false;
        host.Run();
        Assert.Null(ScreenProbe.Find("Sell"));
    });
}
