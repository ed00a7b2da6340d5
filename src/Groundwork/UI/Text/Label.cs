namespace Groundwork;

/// <summary>
/// Text with the tags color, size, b, i and quad. Every visible glyph has four vertices (top left, top right, bottom
/// right, bottom left); tags, blanks and line breaks have none.
/// </summary>
public class Label : Drawable
{
    [Kept] string text = "";
    [Kept] Font? font;
    [Kept] int size = 24;
    [Kept] FontStyle style;
    [Kept] float lineSpacing = 1;
    [Kept] bool rich = true, wraps = true, cuts;
    [Kept] TextPlace place;

    /// <summary>A sheet for each size of letters in the text; the vertices tell their number.</summary>
    readonly List<GlyphSheet> pages = [];
    (string Text, TextShape Shape, float Width, Vector2 Size) wide, high;

    public virtual string Text { get => text; set { value ??= ""; if (text == value) return; text = value; MarkMesh(); MarkLayout(); } }
    public Font Font { get => font.Live() ?? Font.Default; set { font = value; MarkMesh(); MarkLayout(); } }
    /// <summary>In design units; 0 = the font's own.</summary>
    public int Size { get => size; set { if (size == value) return; size = value; MarkMesh(); MarkLayout(); } }
    public FontStyle Style { get => style; set { style = value; MarkMesh(); MarkLayout(); } }
    public float LineSpacing { get => lineSpacing; set { lineSpacing = value; MarkMesh(); MarkLayout(); } }
    public bool Rich { get => rich; set { rich = value; MarkMesh(); MarkLayout(); } }
    /// <summary>Breaks lines at the width of the box; else they run on.</summary>
    public bool Wraps { get => wraps; set { wraps = value; MarkMesh(); MarkLayout(); } }
    /// <summary>Drops lines below the box, all but the first; else they run over.</summary>
    public bool Cuts { get => cuts; set { cuts = value; MarkMesh(); } }
    public TextPlace Place { get => place; set { place = value; MarkMesh(); } }

    /// <summary>Width the text wants when nothing limits it, in design units.</summary>
    public virtual float PreferredWidth => Measure(ref wide, 0).X;
    /// <summary>Height it wants at its present width.</summary>
    public virtual float PreferredHeight => Measure(ref high, wraps ? Box.Width : 0).Y;

    TextShape Shape => new(size > 0 ? size : Font.Size, style, lineSpacing, rich);

    Vector2 Measure(ref (string Text, TextShape Shape, float Width, Vector2 Size) known, float width)
    {
        var (now, shape) = (Text, Shape);
        if ((object)now != known.Text || shape != known.Shape || width != known.Width) known = (now, shape, width, TypeSetter.Set(now, shape, width));
        return known.Size;
    }

    public override Texture? MainTexture => GlyphSheet.Of(Shape.Size);
    internal override Texture? PageTexture(int page) => page < pages.Count ? pages[page] : MainTexture;
    internal override bool AlignsItself => true;
    internal override void OnNewEra() => Drawn.MeshStale = true;

    public override void BuildMesh(MeshSheet mesh)
    {
        pages.Clear();
        pages.Add(GlyphSheet.Of(Shape.Size));
        var at = Box.Inner;
        float height = TypeSetter.Set(Text, Shape, wraps ? at.Width : 0).Y;
        var lines = TypeSetter.Lines;
        while (cuts && lines.Length > 1 && height > at.Height + .5f)
        {
            lines = lines[..^1];
            height = lines[^1].Base + lines[^1].Descent;
        }
        float top = at.Top - (at.Height - height) * ((int)place / 3) / 2;
        foreach (ref readonly var line in lines)
        {
            OnLine(mesh.Count, top - line.Base, line.Ascent, line.Descent);
            Write(mesh, TypeSetter.Signs[line.First..line.End], at.X + (at.Width - line.Width) * ((int)place % 3) / 2, top - line.Base);
        }
    }

    /// <summary>Told before each line is written: its first vertex, the height of its base line, the room above and below that.</summary>
    protected virtual void OnLine(int firstVertex, float baseLine, float ascent, float descent) { }

    void Write(MeshSheet mesh, ReadOnlySpan<Sign> signs, float x, float y)
    {
        float factor = ScreenSpace.ScaleFactor;
        var colour = Colour;
        foreach (ref readonly var sign in signs)
        {
            var ink = sign.Tinted ? sign.Colour.WithAlpha(sign.Colour.A * colour.A) : colour;
            if (sign.Kind == SignKind.Glyph) Glyph(mesh, sign, (x + sign.X) * factor, MathF.Round(y * factor), ink, factor);
            else if (sign.Kind == SignKind.Hidden) Quad(mesh, new(x + sign.X, y, sign.Advance, 0), default, default, 0);
            else if (sign.Kind == SignKind.Quad) Quad(mesh, new(x + sign.X, y - TypeSetter.Around(sign).Down, sign.Advance, sign.Size), default, default, 0);
        }
    }

    /// <summary>Lies on whole pixels, so that it is as sharp as it was drawn.</summary>
    void Glyph(MeshSheet mesh, in Sign sign, float pen, float line, Tint ink, float factor)
    {
        int page = Page(sign.Size);
        var (pixel, within) = GlyphSheet.Split(pen, sign.Wide);
        var spot = pages[page].Find(sign.Code, sign.Style, within);
        var at = new Extent((pixel + spot.Left) / factor, (line - spot.Top - spot.Height) / factor, spot.Width / factor, spot.Height / factor);
        Quad(mesh, at, GlyphSheet.Uv(spot), ink, page);
    }

    int Page(float size)
    {
        var sheet = GlyphSheet.Of(size);
        int page = pages.IndexOf(sheet);
        if (page >= 0) return page;
        pages.Add(sheet);
        return pages.Count - 1;
    }

    static void Quad(MeshSheet mesh, Extent at, Extent uv, Tint ink, int page)
    {
        int first = mesh.Count;
        mesh.Add(new(new(at.X, at.Top, 0), ink, new(uv.X, uv.Top)) { Page = page });
        mesh.Add(new(new(at.Right, at.Top, 0), ink, new(uv.Right, uv.Top)) { Page = page });
        mesh.Add(new(new(at.Right, at.Y, 0), ink, new(uv.Right, uv.Y)) { Page = page });
        mesh.Add(new(new(at.X, at.Y, 0), ink, new(uv.X, uv.Y)) { Page = page });
        mesh.CloseQuad(first);
    }
}
