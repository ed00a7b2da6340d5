/// <summary>The two fonts of the interface, loaded on first use.</summary>
public static partial class FontUtility
{
    static Font? m_Preferred, m_Secondary;

    public static Font? preferred => m_Preferred ??= BuiltInLoader.LoadFont("方正准圆简体");
    public static Font? secondary => m_Secondary ??= UILoader.LoadFont("方正隶变简体");
}

/// <summary>Sets the font of a text label on the same object.</summary>
[PublicApi] public class FontSwitch : Component
{
    public enum FontType { None, Preferred, Secondary }

    [Kept] FontType m_FontType = FontType.Preferred;
    [Kept] Label? m_Text;

    public FontType fontType { get => m_FontType; set => m_FontType = value; }

    protected override void OnCreated()
    {
        var font = m_FontType switch { FontType.Preferred => FontUtility.preferred, FontType.Secondary => FontUtility.secondary, _ => null };
        if (font is not null && (m_Text ??= Get<Label>()) is { } text) text.Font = font;
    }
}
