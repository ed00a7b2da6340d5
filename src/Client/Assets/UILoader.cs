/// <summary>What windows are made of.</summary>
public static partial class UILoader
{
    /// <summary>Nothing, and no word about it, for a key that the icon table lacks.</summary>
    public static Sprite? LoadSprite(string iconKey) => IconConfig.Get(iconKey) is { } row ? LoadSprite(row.folder, row.sprite) : null;

    public static Sprite? LoadSprite(string folder, string file)
    {
        var sprite = Packs.Load<Sprite>("ui/sprite/" + folder, file);
        if (sprite is null) DebugEx.LogErrorFormat("UILoader.LoadSprite() => 加载不到资源: {0}.", file);
        return sprite;
    }

    public static TreeObject? LoadPrefab(string name) => Template(name, "UILoader.LoadPrefab()");
    public static Font? LoadFont(string name) => Packs.Load<Font>("ui/font", name);
    public static TreeObject? LoadWindow(string name) => Template(name, "UILoader.LoadWindow()");

    public static void LoadWindowAsync(string name, Action<bool, LiveObject?> callBack)
    {
        var template = Template(name, "UILoader.LoadWindowAsync()");
        callBack(template is not null, template);
    }

    public static void UnLoadWindowAsset(string name) { }
    public static void UnLoadPriorityWindow(string name) { }

    internal static TreeObject? Template(string name, string asked)
    {
        var template = Layouts.Template(name);
        if (template is null) DebugEx.LogErrorFormat(asked + " => 加载不到资源: {0}.", name);
        return template;
    }
}

/// <summary>What the game has before anything was downloaded.</summary>
public static partial class BuiltInLoader
{
    static readonly string[] materialNames = ["SpriteGray", "SmoothMaskGray", "Flash", "GUIBlurMaterial", "UI_RenderTexture", "HUD_HeadupName", "XRay"];
    static readonly Dictionary<string, Surface> materials = materialNames.ToDictionary(name => name, name => new Surface(name));

    public static T? LoadScriptableObject<T>(string name) where T : DataAsset
    {
        var asset = Packs.Load<T>("builtin/scriptableobjects", name);
        if (asset is null) LogBook.Error("BuiltIn.LoadScriptableObject() => 加载不到资源: {0}.", name);
        return asset;
    }

    public static Surface? LoadMaterial(string name)
    {
        if (materials.TryGetValue(name, out var material)) return material;
        DebugEx.LogErrorFormat("BuiltInLoader.LoadMaterial() => 加载不到资源: {0}.", name);
        return null;
    }

    public static TreeObject? LoadPrefab(string name) => UILoader.Template(name, "BuiltInLoader.LoadPrefab()");
    public static Font? LoadFont(string name) => Packs.Load<Font>("builtin/font", name);
    public static void UnLoadPrefab(string name) { }
}

/// <summary>The packs that loaders take their assets from.</summary>
static class Packs
{
    internal static T? Load<T>(string pack, string asset) where T : LiveObject =>
        PackStore.Open(AssetVersionUtility.GetAssetFilePath(pack.ToLowerInvariant()))?.Load<T>(asset);
}
