namespace Groundwork;

/// <summary>A font asset; its own size is what texts have that give none.</summary>
public class Font : LiveObject
{
    public Font(string name, int size = 24) => (Name, Size) = (name, size);
    public int Size { get; }
    /// <summary>Its main texture is the sheet of the glyphs drawn so far.</summary>
    public Surface Material { get; } = new("Font");
    public static Font Default { get; set; } = new("Default");
}

[Flags] public enum FontStyle { Plain = 0, Bold = 1, Italic = 2, BoldItalic = 3 }
/// <summary>Nine places of a text in its rectangle, row by row from the top left.</summary>
public enum TextPlace { TopLeft, Top, TopRight, Left, Middle, Right, BottomLeft, Bottom, BottomRight }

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

    public virtual string Text { get => text; set { value ??= ""; if (text == value) return; text = value; MarkMesh(); MarkLayout(); } }
    public Font Font { get => font.Live() ?? Font.Default; set { font = value; MarkMesh(); MarkLayout(); } }
    public int Size { get => size; set { size = value; MarkMesh(); MarkLayout(); } }
    public FontStyle Style { get => style; set { style = value; MarkMesh(); MarkLayout(); } }
    public float LineSpacing { get => lineSpacing; set { lineSpacing = value; MarkMesh(); MarkLayout(); } }
    public bool Rich { get => rich; set { rich = value; MarkMesh(); MarkLayout(); } }
    /// <summary>Breaks lines at the width of the box; else they run on.</summary>
    public bool Wraps { get => wraps; set { wraps = value; MarkMesh(); MarkLayout(); } }
    /// <summary>Drops lines below the box; else they run over.</summary>
    public bool Cuts { get => cuts; set { cuts = value; MarkMesh(); } }
    public TextPlace Place { get => place; set { place = value; MarkMesh(); } }

    /// <summary>Width the text wants when nothing limits it, in design units.</summary>
    public virtual float PreferredWidth => 0;
    /// <summary>Height it wants at its present width.</summary>
    public virtual float PreferredHeight => 0;
}

/// <summary>Measures texts without a label; answers are pixels at the present scale factor.</summary>
public static class TextMeasure
{
    public static float Advance(char glyph, Font font, int size, FontStyle style = FontStyle.Plain) => size;
    public static Vector2 Size(string text, Font font, int size, FontStyle style = FontStyle.Plain, float width = float.PositiveInfinity, float lineSpacing = 1) => default;
}
