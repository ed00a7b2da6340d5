namespace Groundwork;

/// <summary>
/// The pictures of the interface by name: skins from skins.xml, glyphs from glyphs.txt ("sword", or "sword@purple" lit by a
/// colour), words ("=Knapsack"), and image files below assets/ui.
/// </summary>
public static class Sprites
{
    static readonly Dictionary<string, Sprite?> known = [];
    static Dictionary<string, string>? files;

    static Dictionary<string, string> Files => files ??= AssetFolder.ByName(AssetFolder.Files("ui", ".png"));

    /// <summary>None when nobody drew it; the caller says so.</summary>
    public static Sprite? Find(string name)
    {
        if (known.TryGetValue(name, out var found) && found is null or { Gone: false }) return found;
        return known[name] = Skins.Draw(name) ?? Glyphs.Draw(name) ?? Words.Draw(name) ?? FromFile(name);
    }

    static Sprite? FromFile(string name) => !Files.TryGetValue(name, out var file) ? null :
        new(name, new Texture(name, SkiaSharp.SKImage.FromEncodedData(AssetFolder.Bytes(file))));

    public static void Forget()
    {
        known.Clear();
        files = null;
    }
}
