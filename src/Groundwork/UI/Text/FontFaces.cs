using SkiaSharp;

namespace Groundwork;

/// <summary>
/// Finds the font for each character: LXGW WenKai, or another Chinese font. Characters that it doesn't have are taken from any font that does.
/// </summary>
static class FontFaces
{
    const string Family = "LXGW WenKai";
    /// <summary>The font's file among the assets of a shipped game. Otherwise the font must be installed.</summary>
    internal const string ShippedFile = "font.ttf";
    const int CachedCodes = 0x2E80;

    internal static readonly SKTypeface Main = ChooseFont();
    static readonly SKFont mainFont = new(Main);
    static readonly Dictionary<int, SKTypeface> others = [];
    static readonly Dictionary<int, float> advances = [];
    static readonly float[] latin = new float[CachedCodes * 2];

    /// <summary>Height above and below the baseline, as fractions of the font size.</summary>
    internal static readonly float Ascent, Descent;

    static FontFaces()
    {
        using var font = CreateFont(Main, 100);
        var metrics = font.Metrics;
        (Ascent, Descent) = (-metrics.Ascent / 100, metrics.Descent / 100);
    }

    static SKTypeface ChooseFont()
    {
        if (AssetFolder.Has(ShippedFile) && SKTypeface.FromFile(Path.Combine(StoreRoots.Assets, ShippedFile)) is { } shipped) return shipped;
        var wanted = SKFontManager.Default.MatchFamily(Family, SKFontStyle.Bold);
        if (wanted?.FamilyName == Family) return wanted;
        bool others = SKFontManager.Default.FontFamilyCount > 0;
        LogBook.Warning(others ? "The font {0} is not installed; texts are drawn with another"
            : "There is no font on this machine: install {0}, or texts stay invisible", Family);
        // The default has no height, so lines would lie on top of each other.
        return SKFontManager.Default.MatchCharacter('装') ?? SKFontManager.Default.MatchCharacter('A') ?? SKTypeface.Default;
    }

    /// <summary>The file of the game's font, or null if this machine doesn't have it.</summary>
    internal static byte[]? ReadFile()
    {
        if (Main.FamilyName != Family) return null;
        using var file = Main.OpenStream();
        using var data = SKData.Create(file);
        return data.ToArray();
    }

    internal static SKTypeface FindFont(int code)
    {
        if (mainFont.ContainsGlyph(code)) return Main;
        if (others.TryGetValue(code, out var known)) return known;
        return others[code] = SKFontManager.Default.MatchCharacter(code) ?? Main;
    }

    internal static SKFont CreateFont(SKTypeface face, float size, FontStyle style = FontStyle.Plain) => new(face, size)
    {
        Edging = SKFontEdging.Antialias, Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None,
        Embolden = (style & FontStyle.Bold) != 0, SkewX = (style & FontStyle.Italic) != 0 ? -.2f : 0,
    };

    /// <summary>Width of a character as a fraction of the font size.</summary>
    internal static float Advance(int code, FontStyle style)
    {
        int bold = (int)(style & FontStyle.Bold);
        if (code < CachedCodes)
        {
            ref float found = ref latin[code + bold * CachedCodes];
            if (found == 0) found = Measure(code, style);
            return found;
        }
        int key = code * 2 + bold;
        if (!advances.TryGetValue(key, out float wide)) advances[key] = wide = Measure(code, style);
        return wide;
    }

    static float Measure(int code, FontStyle style)
    {
        if (code == '\t') return Advance(' ', style) * 4;
        using var font = CreateFont(FindFont(code), 1000, style & FontStyle.Bold);
        // Widths in the font are multiples of 1/1000. Rounding removes small errors.
        return MathF.Round(font.MeasureText(char.ConvertFromUtf32(code))) / 1000;
    }
}
