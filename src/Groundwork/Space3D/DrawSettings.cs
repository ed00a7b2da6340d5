using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Groundwork;

/// <summary>Precalculated light: textures with its colours and directions.</summary>
public readonly record struct BakedLight(Texture? Colour, Texture? Direction);

/// <summary>Global settings for drawing: values by name, and keywords that are on or off.</summary>
public static class DrawSettings
{
    static readonly Dictionary<string, object?> values = [];
    static readonly HashSet<string> keywords = ["QUALITY_HGH"];

    public static void Set(string name, object? value) => values[name] = value;
    /// <summary>A separate overload, because these values change every frame and boxing them would allocate memory.</summary>
    public static void Set(string name, Vector4 value)
    {
        if (values.GetValueOrDefault(name) is { } kept and Vector4) Unsafe.Unbox<Vector4>(kept) = value;
        else values[name] = value;
    }

    public static T? Get<T>(string name) => values.GetValueOrDefault(name) is T found ? found : default;

    /// <summary>Stored because scenes refer to them by index. This engine calculates light at run time and doesn't use them.</summary>
    public static IReadOnlyList<BakedLight> BakedLights { get; set; } = [];

    public static void Switch(string keyword, bool isOn) { if (isOn) keywords.Add(keyword); else keywords.Remove(keyword); }
    public static bool IsOn(string keyword) => keywords.Contains(keyword);

    /// <summary>Maximum detail level of shaders in the quality that the player has chosen: 500 or 300. This engine doesn't use it.</summary>
    public static int MaximumMaterialDetail { get; set; } = 500;

    /// <summary>True to draw in high quality even without a graphics card. For screenshots, not for playing.</summary>
    public static bool HighQuality { get; set; }

    /// <summary>False while figures that are visible through walls are hidden there like all others, as in a scene that is played to the player.</summary>
    public static bool ShowsFiguresBehindWalls { get; set; } = true;

    /// <summary>Distance at which grass and other small objects are visible, as a fraction of the normal distance.</summary>
    internal static float SmallObjectDistanceShare => IsOn("QUALITY_LOW") ? 0 : IsOn("QUALITY_MED") ? .6f : 1;
}

/// <summary>Debug texts in the upper left corner of the window. Each is visible for one frame.</summary>
public static class DebugText
{
    static readonly List<string> lines = [];

    public static void Write(string text) => lines.AddRange(text.Split('\n'));

    internal static void Draw(SKCanvas canvas)
    {
        if (lines.Count == 0) return;
        using var font = new SKFont(SKTypeface.Default, 14 * ScreenSpace.ScaleFactor);
        using var paint = new SKPaint { IsAntialias = true };
        for (int i = 0; i < lines.Count; i++)
            foreach (var (shift, colour) in (ReadOnlySpan<(float, SKColor)>)[(1, SKColors.Black), (0, SKColors.White)])
            {
                paint.Color = colour;
                canvas.DrawText(lines[i], 8 + shift, (i + 1) * font.Spacing + shift, SKTextAlign.Left, font, paint);
            }
        lines.Clear();
    }
}
