namespace Groundwork;

/// <summary>
/// Finds the sprites of the interface by name: skins, glyphs ("sword", or "sword@purple" in a colour), texts ("=Knapsack"), and image files in
/// assets/ui.
/// </summary>
public static class Sprites
{
    static readonly Dictionary<string, Sprite?> known = [];
    static Dictionary<string, string>? files;

    static Dictionary<string, string> Files => files ??= AssetFolder.ByName(AssetFolder.Files("ui", ".png"));

    /// <summary>Returns null if there is no such sprite. The caller logs that.</summary>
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
