namespace Groundwork.Tests;

public class DrawingTests
{
    static readonly Tint red = new(1, 0, 0), green = new(0, 1, 0), blue = new(0, 0, 1);

    static Canvas CreateSheet(int order = 1000)
    {
        var sheet = new TreeObject($"Canvas{order}").Add<Canvas>();
        sheet.Order = order;
        return sheet;
    }

    /// <summary>A plain rectangle, placed by its centre.</summary>
    static Picture Field(Transform on, float x, float y, float width, float height, Tint colour)
    {
        var field = new TreeObject("Field", on).Add<Picture>();
        (field.Rect.SizeDelta, field.Rect.Anchored, field.Colour) = (new(width, height), new(x, y), colour);
        return field;
    }

    [Theory]
    [InlineData(1334, 750, 1f, 1334f, 750f)]
    [InlineData(1920, 1080, 1.4393f, 1334f, 750.4f)]
    [InlineData(2400, 1080, 1.44f, 1666.7f, 750f)]
    [InlineData(1024, 768, .7676f, 1334f, 1000.5f)]
    public void The_outermost_sheet_follows_the_screen(int width, int height, float factor, float across, float up)
    {
        var host = new HeadlessHost();
        var sheet = CreateSheet();
        var corner = Field(sheet.At, 0, 0, 10, 10, red);
        (corner.Rect.AnchorMin, corner.Rect.AnchorMax) = (Vector2.One, Vector2.One);
        ScreenSpace.Resize(width, height);
        Assert.Equal(factor, ScreenSpace.ScaleFactor, .0001f);
        Assert.Equal(across, sheet.At.Rect!.Width, .1f);
        Assert.Equal(up, sheet.At.Rect!.Height, .1f);
        Assert.Equal(across / 2, corner.At.Position.X, .1f);
        using (var seen = host.DrawInterface()) Assert.Equal(red, seen[width - 1, height - 1]);
        sheet.Owner.DestroyNow();
    }

    /// <summary>
    /// While the window is resized, every picture is drawn for each size on the way. The garbage collector sees only small objects and wouldn't
    /// free them in time.
    /// </summary>
    [Fact]
    public void Pictures_for_another_size_of_the_screen_go_at_once() => Fresh.Run(static () =>
    {
        var texture = new DrawnTexture("one", 64, 64, static canvas => canvas.Clear(SkiaSharp.SKColors.Red));
        var seen = new List<SkiaSharp.SKObject>();
        for (int width = 1200; width < 1206; width++)
        {
            ScreenSpace.Resize(width, 750);
            seen.AddRange([texture.GetShader(1)!, texture.GetShader(0)!, texture.Image!]);
        }
        Assert.Equal(3, seen.Count(static one => one.Handle != 0));
    });

    /// <summary>An effect is drawn above the sheets of its own number and below all with a higher one, wherever it is in the tree.</summary>
    [Fact]
    public void Sheets_and_pieces_are_drawn_by_their_numbers() => Fresh.Run(static () =>
    {
        var host = new HeadlessHost();
        var modal = CreateSheet(3000);
        var normal = CreateSheet(2000);
        Field(modal.At, 0, 0, 100, 300, red);
        Field(normal.At, 0, 0, 300, 100, green);
        var effect = Field(normal.At, 0, 0, 200, 200, blue);
        effect.PieceOrder = 2500;
        var nested = new TreeObject("Nested", normal.At).Add<Canvas>();
        Field(nested.At, 140, 0, 10, 10, red);
        Tint At(int x, int y) { using var seen = host.DrawInterface(); return seen[667 + x, 375 + y]; }

        Assert.Equal((red, blue, green, red), (At(0, 0), At(80, 0), At(120, 0), At(140, 0)));
        effect.PieceOrder = 2000;
        Assert.Equal(blue, At(80, 0));
        (nested.OwnOrder, nested.Order) = (true, 500);
        Assert.Equal(green, At(140, 0));
        modal.Owner.Layer = RenderLayers.GetIndex("DevisableUI");
        Assert.Equal(blue, At(0, 0));
        normal.Enabled = false;
        Assert.Equal(Tint.Black, At(80, 0));
        Assert.Empty(InterfacePainter.DrawOrder);
    });

    [Fact]
    public void An_effect_is_drawn_above_its_own_window_and_below_the_next_one() => Fresh.Run(static () =>
    {
        var host = new HeadlessHost();
        var sheet = CreateSheet(2000);
        var window = Field(sheet.At, 0, 0, 300, 300, green);
        Field(window.At, 0, 0, 200, 200, blue).PieceOrder = 2000;
        Field(window.At, 0, 0, 100, 100, red);
        Tint Middle() { using var seen = host.DrawInterface(); return seen[667, 375]; }

        Assert.Equal(blue, Middle());
        Field(sheet.At, 0, 0, 100, 100, red);
        Assert.Equal(red, Middle());
    });

    [Fact]
    public void Clips_shapes_and_groups_act_on_all_below() => Fresh.Run(static () =>
    {
        var host = new HeadlessHost();
        var sheet = CreateSheet();
        var view = Field(sheet.At, 0, 0, 100, 100, blue);
        view.Owner.Add<ClipBox>();
        var inner = Field(view.At, 50, 0, 100, 40, green);
        inner.Owner.Add<ClipBox>();
        Field(inner.At, 0, 0, 400, 400, red);
        var shape = Field(sheet.At, 300, 0, 100, 100, Tint.White.WithAlpha(.1f));
        (shape.Kind, shape.FillWay, shape.Fill) = (PictureKind.Filled, FillDirection.Round, .5f);
        shape.Owner.Add<StencilBox>().ShowsShape = false;
        Field(shape.At, 0, 0, 100, 100, red);
        var group = new TreeObject("Group", sheet.At).Add<GroupFade>();
        var faded = Field(group.At, -300, 0, 100, 100, red);
        group.Alpha = .5f;
        var slice = Field(sheet.At, 0, -200, 100, 100, red);
        (slice.Kind, slice.FillWay, slice.Fill) = (PictureKind.Filled, FillDirection.Round, .1f);
        using var seen = host.DrawInterface();
        Tint At(int x, int y) => seen[667 + x, 375 + y];

        Assert.Equal(red, At(5, -170));
        Assert.Equal([blue, red, blue, Tint.Black], [At(-10, 0), At(10, 0), At(10, 30), At(60, 0)]);
        Assert.Equal([red, Tint.Black], [At(320, 0), At(280, 0)]);
        Assert.Equal(.5f, At(-300, 0).R, .01f);
        group.Alpha = 0;
        InterfacePainter.Prepare();
        Assert.Contains(faded, InterfacePainter.DrawOrder);
    });

    /// <summary>Whichever way a picture is filled, it covers its share of the rectangle, and each point shows the right part of the sprite.</summary>
    [Theory]
    [InlineData(FillDirection.Across, false)] [InlineData(FillDirection.Across, true)] [InlineData(FillDirection.Up,
        false)] [InlineData(FillDirection.Up, true)]
    [InlineData(FillDirection.Round, false)] [InlineData(FillDirection.Round, true)]
    public void A_filled_picture_covers_its_share(FillDirection way, bool reversed)
    {
        foreach (float share in (float[])[0, .1f, .125f, .3f, .5f, .77f, .9f, 1])
        {
            var mesh = new MeshBuilder();
            PictureMesh.Fill(mesh, new(-20, -20, 40, 40), null, Tint.White, way, share, reversed);
            float area = 0;
            for (int i = 0; i < mesh.Indexes.Count; i += 3)
            {
                var (a, b, c) = (mesh.Vertices[mesh.Indexes[i]], mesh.Vertices[mesh.Indexes[i + 1]], mesh.Vertices[mesh.Indexes[i + 2]]);
                area += Vector3.Cross(b.Position - a.Position, c.Position - a.Position).Length() / 2;
            }
            // For a round fill, equal angles cover equal areas only from corner to corner.
            if (way != FillDirection.Round || share * 8 % 1 == 0) Assert.Equal(share * 1600, area, .1f);
            Assert.All(mesh.Vertices,
                one => Assert.True(Vector2.Distance(new(one.Position.X / 40 + .5f, one.Position.Y / 40 + .5f), one.Uv0) < .0001f));
        }
    }

    [Theory]
    [InlineData(PictureKind.Sliced, 100, 60, 9)] [InlineData(PictureKind.Sliced, 20, 60, 6)] [InlineData(PictureKind.Sliced, 10, 10, 4)]
    [InlineData(PictureKind.Tiled, 100, 60, 8)] [InlineData(PictureKind.Simple, 100, 60, 1)]
    public void A_sprite_is_laid_in_parts_without_gaps(PictureKind kind, float width, float height, int parts)
    {
        var picture = new TreeObject("Picture").Add<Picture>();
        using var image = SkiaSharp.SKImage.Create(new(30, 30));
        (picture.Sprite, picture.Kind, picture.Rect.SizeDelta) = (new("S", new("T", image), null, new(10)), kind, new(width, height));
        var mesh = new MeshBuilder();
        picture.BuildMesh(mesh);
        Assert.Equal(parts * 4, mesh.Count);
        float area = 0;
        for (int i = 0; i < mesh.Count; i += 4)
            area += (mesh.Vertices[i + 2].Position.X - mesh.Vertices[i].Position.X) * (mesh.Vertices[i + 2].Position.Y - mesh.Vertices[i].Position.Y);
        Assert.Equal(width * height, area, .1f);
    }

    sealed class Badge : Label
    {
        public override Texture? SecondTexture => Sprites.Find("veil")!.Texture;
        public override void BuildMesh(MeshBuilder mesh)
        {
            base.BuildMesh(mesh);
            int first = mesh.Count;
            mesh.AddQuad(new(-50, -50, 100, 100), new(0, 0, 1, 1), Tint.White);
            for (int i = first; i < mesh.Count; i++) mesh.Vertices[i] = mesh.Vertices[i] with { Normal = new(1, 0, -1) };
        }
    }

    [Fact]
    public void Texts_over_heads_carry_a_picture_in_their_mesh() => Fresh.Run(static () =>
    {
        var host = new HeadlessHost();
        var badge = new TreeObject("Badge", CreateSheet().At).Add<Badge>();
        (badge.Text, badge.Material) = ("甲", new Material("HUD_HeadupName"));
        using var seen = host.DrawInterface(Tint.White);
        Assert.True(seen[667 + 40, 375 - 40].R is > .3f and < .7f);
    });

    [Fact]
    public void Materials_draw_grey_cuts_and_soft_edges() => Fresh.Run(static () =>
    {
        var host = new HeadlessHost();
        var field = Field(CreateSheet().At, 0, 0, 200, 200, red);
        field.Material = new Material("SpriteGray");
        Tint At(int x, int y) { using var seen = host.DrawInterface(); return seen[667 + x, 375 + y]; }
        var grey = At(0, 0);
        Assert.Equal((grey.R, grey.R), (grey.G, grey.B));
        Assert.Equal(red, field.Colour);

        var cut = new Material("Default");
        field.Material = cut;
        cut.Set("_ClipRect", new Vector4(-20, -20, 20, 20));
        Assert.Equal(red, At(50, 0));
        cut.Set("_UseClipRect", 1f);
        Assert.Equal((red, Tint.Black), (At(0, 0), At(50, 0)));

        var soft = new Material("Default");
        field.Material = soft;
        soft.Set("_LeftBottom", new Vector4(-100, -100, 0, 0));
        soft.Set("_RightTop", new Vector4(100, 100, 0, 0));
        soft.Set("_SmoothRect", new Vector4(40, 0, 0, 0));
        Assert.Equal(red, At(0, 90));
        Assert.Equal(.5f, At(80, 0).R, .02f);
        field.Material = null;
        Assert.Equal(red, At(80, 0));
    });

    [Fact]
    public void A_copy_of_the_screen_keeps_what_was_there() => Fresh.Run(static () =>
    {
        var host = new HeadlessHost();
        var sheet = CreateSheet();
        Field(sheet.At, 0, 0, 1334, 750, green);
        var mark = Field(sheet.At, 0, 0, 100, 100, red);
        host.Run();
        var (sharp, soft) = (new ScreenCopy(), new ScreenCopy());
        sharp.Capture(new(567, 275, 200, 200));
        soft.Capture(blur: 20);
        mark.Owner.DestroyNow();
        var shown = new TreeObject("Copy", sheet.At).Add<TexturePicture>();
        (shown.Texture, shown.Rect.SizeDelta) = (sharp, new(200, 200));
        using (var seen = host.DrawInterface()) Assert.Equal((red, green), (seen[667 + 45, 375], seen[667 + 55, 375]));
        (shown.Texture, shown.Rect.SizeDelta) = (soft, new(1334, 750));
        using (var seen = host.DrawInterface())
        {
            Assert.True(seen[667 + 50, 375] is { R: > .2f and < .8f, G: > .2f and < .8f });
            Assert.Equal(green, seen[5, 5]);
        }
    });

    [Fact]
    public void A_still_frame_allocates_nothing() => Fresh.Run(static () =>
    {
        var host = new HeadlessHost();
        var sheet = CreateSheet();
        var view = Field(sheet.At, 0, 0, 500, 500, blue);
        view.Owner.Add<ClipBox>();
        for (int i = 0; i < 20; i++) new TreeObject("Text", Field(view.At, i * 9, i * 9, 40, 20, red).At).Add<Label>().Text = $"{i}";
        using var canvas = new SkiaSharp.SKNoDrawCanvas(1334, 750);
        void Frames(int count) { for (; count > 0; count--) { host.Run(); InterfacePainter.Draw(canvas); } }
        Frames(50);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(50);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    });
}
