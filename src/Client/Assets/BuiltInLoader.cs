/// <summary>Loads the assets that are in the game's package and need no download.</summary>
public static partial class BuiltInLoader
{
    const string PrefabPack = "builtin/prefabs";

    public static TreeObject? LoadPrefab(string name) => AssetPacks.Load<TreeObject>(PrefabPack, name, "BuiltInLoader.LoadPrefab()");
    public static void UnLoadPrefab(string name) => AssetBundleUtility.Instance.UnloadAsset(PrefabPack, name);
    public static Sprite? LoadSprite(string name) => AssetPacks.Load<Sprite>("builtin/sprites", name, "BuiltInLoader.LoadSprite()");
    public static SoundClip? LoadMusic(string name) => AssetPacks.Load<SoundClip>("builtin/musics", name, "BuiltInLoader.LoadMusic()");
    public static MotionClip? LoadAnimationClip(string name) =>
        AssetPacks.Load<MotionClip>("builtin/animationclips", name, "BuiltInLoader.LoadAnimationClip()");
    public static Material? LoadMaterial(string name) => AssetPacks.Load<Material>("builtin/materials", name, "BuiltInLoader.LoadMaterial()");
    public static Font? LoadFont(string fontName) => AssetPacks.Load<Font>("builtin/font", fontName, "BuiltInLoader.LoadFont()");

    /// <summary>Loads a data asset that the game can't run without. If it is missing, that is always logged.</summary>
    public static T? LoadScriptableObject<T>(string name) where T : DataAsset
    {
        var asset = AssetPacks.Load<T>("builtin/scriptableobjects", name);
        if (asset is null) LogBook.Error("BuiltIn.LoadScriptableObject() => 加载不到资源: {0}.", name);
        return asset;
    }
}
