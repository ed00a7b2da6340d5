using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Groundwork;

/// <summary>Light that was painted before the game: its colours and where they come from.</summary>
public readonly record struct BakedLight(Texture? Colour, Texture? Direction);

/// <summary>What all drawing shares: named values, and words that are on or off.</summary>
public static class DrawSettings
{
    static readonly Dictionary<string, object?> values = [];
    static readonly HashSet<string> words = ["QUALITY_HGH"];

    public static void Set(string name, object? value) => values[name] = value;
    /// <summary>Such a value changes every frame and keeps its place.</summary>
    public static void Set(string name, Vector4 value)
    {
        if (values.GetValueOrDefault(name) is { } kept and Vector4) Unsafe.Unbox<Vector4>(kept) = value;
        else values[name] = value;
    }

    public static T? Get<T>(string name) => values.GetValueOrDefault(name) is T found ? found : default;

    /// <summary>Kept with the scene for its parts, which refer to them by number; this world works its light out as it goes.</summary>
    public static IReadOnlyList<BakedLight> BakedLights { get; set; } = [];

    public static void Switch(string word, bool on) { if (on) words.Add(word); else words.Remove(word); }
    public static bool IsOn(string word) => words.Contains(word);

    /// <summary>Materials may use no finer way of drawing than this. The player's picture quality sets it.</summary>
    public static int MaximumMaterialDetail { get; set; } = 500;

    /// <summary>As fine as on a good graphics card even where there is none: for pictures, not for playing.</summary>
    public static bool HighQuality { get; set; }

    /// <summary>How far grass and other small things are drawn, as a share of the usual distance.</summary>
    internal static float SmallObjectDistanceShare => IsOn("QUALITY_LOW") ? 0 : IsOn("QUALITY_MED") ? .6f : 1;
}

/// <summary>Lines for whoever builds the game: written in a frame, seen in that frame, in the upper left corner of the window.</summary>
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
