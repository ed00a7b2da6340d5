/// <summary>What windows are made of.</summary>
public static partial class UILoader
{
    /// <summary>Nothing, and no word about it, for a key that the icon table lacks.</summary>
    public static Sprite? LoadSprite(string iconKey) => IconConfig.Get(iconKey) is { } row ? LoadSprite(row.folder, row.sprite) : null;

    public static Sprite? LoadSprite(string folder, string file)
    {
        var sprite = Sprites.Find(file);
        if (sprite is null) DebugEx.LogErrorFormat("UILoader.LoadSprite() => 加载不到资源: {0}.", file);
        return sprite;
    }
}

/// <summary>What the game has before anything was downloaded.</summary>
public static partial class BuiltInLoader
{
    static readonly string[] materialNames = ["SpriteGray", "SmoothMaskGray", "Flash", "GUIBlurMaterial", "UI_RenderTexture", "HUD_HeadupName", "XRay"];
    static readonly Dictionary<string, Surface> materials = materialNames.ToDictionary(name => name, name => new Surface(name));

    public static Surface? LoadMaterial(string name)
    {
        if (materials.TryGetValue(name, out var material)) return material;
        DebugEx.LogErrorFormat("BuiltInLoader.LoadMaterial() => 加载不到资源: {0}.", name);
        return null;
    }
}
