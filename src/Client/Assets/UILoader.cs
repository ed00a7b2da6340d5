/// <summary>Loads everything that windows consist of: window layouts, widgets, sprites, fonts, and models that are shown in windows.</summary>
public static partial class UILoader
{
    const string PrefabPack = ResourcesPath.uiprefabFileBundleName, SpriteFolder = "ui/sprite/", FontPack = "ui/font",
        PriorityWindows = "ui/prioritywindow/", GodWeapons = "ui/godweapon", BossShows = "ui/bossshow";

    static string GetTreasurePack(string folder) => "ui/treasure/" + folder;

    /// <summary>Windows that are only used for a time, such as the login, have their own packs, so that their memory can be freed.</summary>
    static string GetWindowPack(string name) =>
        PriorityWindowConfig.Get().priorityWindows.Contains(name) ? PriorityWindows + name : ResourcesPath.windowFileBundleName;

    public static TreeObject? LoadWindow(string name) => AssetPacks.Load<TreeObject>(GetWindowPack(name), name, "UILoader.LoadWindow()");
    public static void LoadWindowAsync(string name, Action<bool, LiveObject?>? callBack = null) =>
        AssetBundleUtility.Instance.Co_LoadAsset(GetWindowPack(name), name, callBack);
    public static void UnLoadWindowAsset(string name) => AssetBundleUtility.Instance.UnloadAsset(GetWindowPack(name), name);

    /// <summary>Unloads a window's own pack, together with the sprites that only it uses.</summary>
    public static void UnLoadPriorityWindow(string windowName)
    {
        AssetBundleUtility.Instance.UnloadAssetBundle(PriorityWindows + windowName, true, false);
        var pictures = windowName switch { "LoginWin" => "login", "SelectRoleWin" or "CreateRoleWin" => "createrole", _ => "" };
        if (pictures != "") AssetBundleUtility.Instance.UnloadAssetBundle(SpriteFolder + pictures, true, false);
    }

    public static bool HasPrefab(string name) => AssetBundleUtility.Instance.ContainsAsset(PrefabPack, name);
    public static TreeObject? LoadPrefab(string name) => AssetPacks.Load<TreeObject>(PrefabPack, name, "UILoader.LoadPrefab()");
    public static void UnLoadPrefab(string name) => AssetBundleUtility.Instance.UnloadAsset(PrefabPack, name);

    /// <summary>Returns null, without logging, if the icon table has no such key.</summary>
    public static Sprite? LoadSprite(string iconKey) => IconConfig.Get(iconKey) is { } row ? LoadSprite(row.folder, row.sprite) : null;
    public static Sprite? LoadSprite(string folder, string file) => AssetPacks.Load<Sprite>(SpriteFolder + folder, file, "UILoader.LoadSprite()");
    [PublicApi] public static void UnLoadSprite(string iconKey)
    {
        if (IconConfig.Get(iconKey) is { } row) AssetBundleUtility.Instance.UnloadAsset(SpriteFolder + row.folder, row.sprite);
    }

    public static Font? LoadFont(string fontName) => AssetPacks.Load<Font>(FontPack, fontName, "UILoader.LoadFont()");
    [PublicApi] public static void UnLoadFont(string fontName) => AssetBundleUtility.Instance.UnloadAsset(FontPack, fontName);

    [PublicApi] public static TreeObject? LoadTreasure(string folder, string name) =>
        AssetPacks.Load<TreeObject>(GetTreasurePack(folder), name, "UILoader.LoadTreasure()");
    [PublicApi] public static void UnLoadTreasure(string folder, string name) =>
        AssetBundleUtility.Instance.UnloadAsset(GetTreasurePack(folder), name);

    [PublicApi] public static TreeObject? LoadGodWeapon(string name) => AssetPacks.Load<TreeObject>(GodWeapons, name, "UILoader.LoadGodWeapon()");
    public static TreeObject? LoadBossShow(string name) => AssetPacks.Load<TreeObject>(BossShows, name, "UILoader.LoadBossShow()");
}

/// <summary>Lists the windows that have a pack of their own.</summary>
public class PriorityWindowConfig : DataAsset
{
    public List<string> priorityWindows = [];
    static PriorityWindowConfig? config;

    /// <summary>Drops the list, so that the next use reads it again.</summary>
    public static void Release() => config = null;

    public static PriorityWindowConfig Get() =>
        config.IfAlive() ?? (config = BuiltInLoader.LoadScriptableObject<PriorityWindowConfig>(nameof(PriorityWindowConfig)) ?? new());
}
