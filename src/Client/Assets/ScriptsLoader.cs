/// <summary>Passes downloaded patches to the code that applies them, once, at the end of the start-up.</summary>
[HiddenFromLua]
public static partial class ScriptsLoader
{
    /// <summary>The patch files. Null until a list of files has been read; then no patch is applied.</summary>
    public static List<AssetVersion>? patchAssets { get; private set; }

    public static void InitPatchAsset(List<AssetVersion> assetVersions) => patchAssets = assetVersions;

    /// <summary>Reads the patch files from the list that was installed with the game.</summary>
    public static void InitLocalPatchAsset()
    {
        var list = ResourcesPath.Instance.StreamingAssetPath + "AssetsVersion.txt";
        patchAssets = File.Exists(list) ? [.. AssetVersionUtility.ReadList(File.ReadLines(list)).Where(IsPatch)] : [];
    }

    internal static bool IsPatch(AssetVersion version) => version.GetAssetCategory() == AssetVersion.AssetCategory.Patch;

    /// <summary>Applies the patches in the order of the list. If one fails, the others are still applied and the scripts still start.</summary>
    public static void LoadPatch()
    {
        MethodPatches.PublicKey = OutsideServices.Get().publicKey;
        foreach (var patch in patchAssets ?? [])
        {
            var path = AssetVersionUtility.GetAssetFilePath(patch.relativePath);
            if (!File.Exists(path)) continue;
            try
            {
                bool safe = AssetVersionUtility.isListTrusted && patch.CheckLocalFileValid(completeFile: true);
                if (MethodPatches.Load(SafeFiles.Open(path), close: true, safe)) DebugEx.LogFormat("已加载补丁：{0}", path);
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { LogBook.Error("{0}: {1}", path, failure.Message); }
        }
    }
}
