namespace Groundwork;

/// <summary>A font asset. It only provides the default size: all texts are drawn with the same font file.</summary>
public class Font : LiveObject
{
    Material? material;

    public Font(string name, int size = 24) => (Name, Size) = (name, size);
    public int Size { get; }
    /// <summary>A material whose texture contains the glyphs drawn so far.</summary>
    public Material Material
    {
        get
        {
            if (material is null) (material = new("Font")).Set("_MainTex", GlyphSheet.GetForSize(Size));
            return material;
        }
    }
    public static Font Default { get; set; } = new("Default");
}

[Flags] public enum FontStyle { Plain = 0, Bold = 1, Italic = 2, BoldItalic = 3 }
/// <summary>Alignment of a text in its rectangle.</summary>
public enum TextAlignment { TopLeft, Top, TopRight, Left, Middle, Right, BottomLeft, Bottom, BottomRight }
