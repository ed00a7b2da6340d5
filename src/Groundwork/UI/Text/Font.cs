namespace Groundwork;

/// <summary>A font asset; its own size is what texts have that give none. All of them draw with the one font of the program.</summary>
public class Font : LiveObject
{
    Surface? material;

    public Font(string name, int size = 24) => (Name, Size) = (name, size);
    public int Size { get; }
    /// <summary>Its main texture is the sheet of the glyphs drawn so far.</summary>
    public Surface Material
    {
        get
        {
            if (material is null) (material = new("Font")).Set("_MainTex", GlyphSheet.Of(Size));
            return material;
        }
    }
    public static Font Default { get; set; } = new("Default");
}

[Flags] public enum FontStyle { Plain = 0, Bold = 1, Italic = 2, BoldItalic = 3 }
/// <summary>Nine places of a text in its rectangle, row by row from the top left.</summary>
public enum TextPlace { TopLeft, Top, TopRight, Left, Middle, Right, BottomLeft, Bottom, BottomRight }
