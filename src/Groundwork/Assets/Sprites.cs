namespace Groundwork;

/// <summary>
/// Finds the sprites of the interface by name: skins, glyphs ("sword", or "sword@purple" in a colour), texts ("=Knapsack"), and image files in
/// assets/ui.
/// </summary>
public static class Sprites
{
    static readonly Dictionary<string, Sprite?> cache = [];
    static Dictionary<string, string>? files;

    static Dictionary<string, string> Files => files ??= AssetFolder.IndexByName(AssetFolder.FindFiles("ui", ".png"));

    /// <summary>Returns null if there is no such sprite. The caller logs that.</summary>
    public static Sprite? Find(string name)
    {
        if (cache.TryGetValue(name, out var found) && found is null or { IsDestroyed: false }) return found;
        return cache[name] = Skins.Draw(name) ?? Glyphs.Draw(name) ?? TextSprites.Draw(name) ?? LoadFile(name);
    }

    static Sprite? LoadFile(string name) => !Files.TryGetValue(name, out var file) ? null :
        new(name, new Texture(name, SkiaSharp.SKImage.FromEncodedData(AssetFolder.ReadBytes(file))));
}
