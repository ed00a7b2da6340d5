/// <summary>Where the client's files lie. Both roots end in "/", so that an asset key follows directly.</summary>
public class ResourcesPath : Singleton<ResourcesPath>
{
    public const string AssetDependentFileAssetName = PackManifest.AssetName,
        windowFileBundleName = "ui/window", uiprefabFileBundleName = "ui/prefab";
    /// <summary>Packs of models are "mob/prefab_race_" and the model's name, packs of effects "effect/" and theirs.</summary>
    public static readonly string MOB_FOLDER_NAME = "mob/", MOB_SUFFIX = "prefab_race_",
        EFFECT_Folder_Name = "effect/", UI_PREFAB_SUFFIX = "UI/Prefab";

    // Sources in an editor project, for whoever switches them on in AssetSource.
    public const string PATCH_EDITOR = "Assets/ResourcesOut/Patch/editor/";
    public static readonly string ResourcesOutPath = Path.Combine(AppContext.BaseDirectory, "ResourcesOut/"),
        CONFIG_FODLER = ResourcesOutPath + "refdata/Config", LUA_FODLER = ResourcesOutPath + "Lua";

    /// <summary>What came with the package.</summary>
    public readonly string StreamingAssetPath = StoreRoots.Streaming + "/android/";
    /// <summary>What was downloaded or unpacked since.</summary>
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
