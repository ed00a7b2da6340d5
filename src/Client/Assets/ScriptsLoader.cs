/// <summary>Hands the patches that were downloaded to whoever applies them.</summary>
public static partial class ScriptsLoader
{
    public static List<AssetVersion>? patchAssets { get; private set; }

    public static void InitPatchAsset(List<AssetVersion> assetVersions) => patchAssets = assetVersions;
    /// <summary>From the list that came with the package.</summary>
    public static void InitLocalPatchAsset() { }
    public static void LoadPatch() { }
}
