/// <summary>The folders of the client's files. Both root paths end in "/", so that an asset key can be appended directly.</summary>
public class ResourcesPath : Singleton<ResourcesPath>
{
    public const string AssetDependentFileAssetName = PackManifest.AssetName,
        windowFileBundleName = "ui/window", uiprefabFileBundleName = "ui/prefab";
    /// <summary>The pack of a model is "mob/prefab_race_NAME", the pack of an effect is "effect/NAME".</summary>
    public static readonly string MOB_FOLDER_NAME = "mob/", MOB_SUFFIX = "prefab_race_",
        EFFECT_Folder_Name = "effect/", UI_PREFAB_SUFFIX = "UI/Prefab";

    // Folders of an editor project, for the switches in AssetSource.
    public const string PATCH_EDITOR = "Assets/ResourcesOut/Patch/editor/";
    public static readonly string ResourcesOutPath = Path.Combine(AppContext.BaseDirectory, "ResourcesOut/"),
        CONFIG_FODLER = ResourcesOutPath + "refdata/Config", LUA_FODLER = ResourcesOutPath + "Lua";

    /// <summary>Folder of the files that were installed with the game.</summary>
    public readonly string StreamingAssetPath = StoreRoots.Package + "/";
    /// <summary>Folder of downloaded and unpacked files.</summary>
    public readonly string ExternalStorePath = DeviceFacts.Identity == PlatformIdentity.WindowsPlayer
        ? Path.Combine(Path.GetDirectoryName(StoreRoots.Streaming)!, "ExternalAssets/")
        : StoreRoots.Persistent + "/";

    public ResourcesPath()
    {
        LogBook.Info("Stream Path: {0}", StreamingAssetPath);
        LogBook.Info("External Path: {0}", ExternalStorePath);
    }

    public void Init() { }
}
