namespace Client.Tests.UI.Widgets;

public class ShapeTests
{
    static MeshBuilder Mesh(TreeObject one)
    {
        var mesh = new MeshBuilder();
        one.Get<Drawable>()!.BuildMesh(mesh);
        foreach (var pass in one.GetAll<MeshPass>()) pass.Modify(mesh);
        return mesh;
    }

    /// <summary>The number of vertices and triangles, the last triangle, and the positions of the first vertices.</summary>
    static string Describe(MeshBuilder mesh, int points)
    {
        var places = mesh.Vertices.Take(points)
            .Select(one => FormattableString.Invariant($"{MathF.Round(one.Position.X, 1) + 0},{MathF.Round(one.Position.Y, 1) + 0}"));
        return $"{mesh.Count} {mesh.Indexes.Count / 3} ({string.Join(' ', mesh.Indexes[^3..])}) {string.Join(' ', places)}";
    }

    [Theory]
    [InlineData("<CircleImage/>", "100 100", "31 30 (30 0 1) 0,0 0,50 10.4,48.9")]
    [InlineData("<CircleImage fillPercent=\"0.5\"/>", "100 100", "16 14 (14 0 15) 0,0 0,50 10.4,48.9")]
    [InlineData("<CircleImage fullFill=\"false\" thickness=\"0.2\" align=\"Right\" reversed=\"true\"/>", "100 100", "60 60 (58 0 1) 40,0 50,0 39.1,8.3")]
    [InlineData("<DivideImage/>", "100 100", "31 30 (30 0 1) 0,0 29.4,40.5 37.2,33.5")]
    [InlineData("<CircleHollowImage center=\"99 99\"/>", "200 100", "64 64 (62 0 1) 50,50 -100,50 59.8,49")]
    [InlineData("<SquareHollowImage cell=\"500 20\" center=\"30 99\"/>", "200 100", "8 8 (6 0 1) -100,30 -100,-50 100,30")]
    [InlineData("<RoundedRectangleImage/>", "200 200", "64 62 (62 0 63) 40,50 40.7,50 41.3,49.9")]
    [InlineData("<Rhombus/>", "100 60", "6 2 (1 3 5) 0,30 0,-30 -50,0 50,0")]
    [InlineData("<Hexagon/>", "100 100", "6 2 (1 3 5) 0,50 0,-50 -50,-36.6 50,36.6")]
    [InlineData("<CustomImage><points><v>0 0</v><v>10 0</v><v>0 10</v><v>10 10</v><v>0 20</v></points></CustomImage>", "100 100", "5 3 (2 3 4) 0,0 10,0 0,10")]
    [InlineData("<MirrorImage/>", "50 50", "8 4 (6 7 4) -25,-25 -25,25 25,25 25,-25 75,-25 75,25 25,25 25,-25")]
    [InlineData("<MirrorImage align=\"Orthogon\"/>", "50 50", "16 8 (14 15 12) -25,-25")]
    [InlineData("<Reflection distance=\"10\" offsetX=\"4\"/>", "100 100", "8 4 (6 7 4) -50,-50 -50,50 50,50 50,-50 -50,-60 -46,-160 54,-160 50,-60")]
    [InlineData("<OffsetImage offset=\"5 -5\"/>", "10 10", "12 4 (9 10 11) 0,-10 0,0 10,0")]
    public void Shapes_have_the_expected_vertices(string shape, string size, string expected)
    {
        _ = new HeadlessHost();
        var image = Shown.Now<Picture>($"<node><image size=\"{size}\">{shape}</image></node>");
        Assert.Equal(expected, Describe(Mesh(image.Owner), expected.Split(' ').Length - 5));
        image.Owner.DestroyNow();
    }

    [Theory]
    [InlineData("PolylineImage", "width=\"4\"><points><v>0 0</v><v>100 0</v><v>100 50</v></points>", "8 4 (6 7 4) -2,-2 -2,2 102,2 102,-2 98,-2 98,52 102,52 102,-2")]
    [InlineData("SectionImage", ">", "8 4 (6 7 4) -18,-50 -18,50 -16,50 -16,-50 16,-50")]
    public void Lines_have_the_expected_vertices(string line, string values, string expected)
    {
        _ = new HeadlessHost();
        var drawn = Shown.Now<Drawable>($"<node><node size=\"100 100\"><{line} {values}</{line}></node></node>");
        Assert.Equal(expected, Describe(Mesh(drawn.Owner), expected.Split(' ').Length - 5));
        drawn.Owner.DestroyNow();
    }

    [Theory]
    [InlineData("<CircleImage fullFill=\"false\" thickness=\"0.2\"/>", 45, 0, true)]
    [InlineData("<CircleImage fullFill=\"false\" thickness=\"0.2\"/>", 0, 0, false)]
    [InlineData("<CircleImage fillPercent=\"0.27\"/>", 15, 15, true)]
    [InlineData("<CircleImage fillPercent=\"0.27\"/>", -15, 15, false)]
    [InlineData("<SquareHollowImage cell=\"20 20\" center=\"30 0\"/>", 30, 5, false)]
    [InlineData("<SquareHollowImage cell=\"20 20\" center=\"30 0\"/>", 0, 5, true)]
    [InlineData("<RoundedRectangleImage radius=\"40\"/>", 48, 48, false)]
    public void A_press_beside_the_shape_is_no_hit(string shape, float x, float y, bool hits)
    {
        var host = new HeadlessHost();
        var image = Shown.Now<Picture>($"<node><image sprite=\"cell\" size=\"100 100\" pivot=\"0 0\">{shape}</image></node>");
        host.Run();
        var point = ScreenSpace.FromPlane(new Vector2(image.At.Position.X, image.At.Position.Y) + new Vector2(50 + x, 50 + y));
        Assert.Equal(hits, Pointer.HitsAt(point).Contains(image.Owner));
        image.Owner.DestroyNow();
    }

    [Theory]
    [InlineData("<HorizontalColorGradual/>", "1 1 0 0")]
    [InlineData("<HorizontalColorGradual center=\"0.5\"/>", "1 1 0.5 0.5")]
    [InlineData("<VerticalColorGradual/>", "0 1 1 0")]
    public void Gradients_colour_the_vertices(string gradient, string expected)
    {
        var image = Shown.Now<Picture>($"<node><image size=\"100 50\" pivot=\"0 1\">{gradient}</image></node>");
        Assert.Equal(expected, string.Join(' ', Mesh(image.Owner).Vertices.Select(one => Numbers.Text(one.Colour.R))));
        image.Rect.SizeDelta = default;
        Assert.All(Mesh(image.Owner).Vertices, one => Assert.False(float.IsNaN(one.Colour.R)));
        image.Owner.DestroyNow();
    }
}
