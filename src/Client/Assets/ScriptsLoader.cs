/// <summary>Hands the patches that were downloaded to whoever applies them, once, when the start-up ends.</summary>
[NoScripts]
public static partial class ScriptsLoader
{
    /// <summary>None before a list of files was read; then no patch is applied.</summary>
    public static List<AssetVersion>? patchAssets { get; private set; }

    public static void InitPatchAsset(List<AssetVersion> assetVersions) => patchAssets = assetVersions;

    /// <summary>From the list that came with the package.</summary>
    public static void InitLocalPatchAsset()
    {
        var list = ResourcesPath.Instance.StreamingAssetPath + "AssetsVersion.txt";
        patchAssets = File.Exists(list) ? [.. AssetVersionUtility.ReadList(File.ReadLines(list)).Where(IsPatch)] : [];
    }

    internal static bool IsPatch(AssetVersion one) => one.GetAssetCategory() == AssetVersion.AssetCategory.Patch;

    /// <summary>In the order of the list. A patch that cannot be applied keeps neither the others nor the scripts from starting.</summary>
    public static void LoadPatch()
    {
        MethodPatches.PublicKey = OutsideServices.Get().publicKey;
        foreach (var patch in patchAssets ?? [])
        {
            var path = AssetVersionUtility.GetAssetFilePath(patch.relativePath);
            if (!File.Exists(path)) continue;
            try
            {
                bool safe = AssetVersionUtility.listIsSafe && patch.CheckLocalFileValid(completeFile: true);
                if (MethodPatches.Load(SafeFiles.Open(path), close: true, safe)) DebugEx.LogFormat("已加载补丁：{0}", path);
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { LogBook.Error("{0}: {1}", path, failure.Message); }
        }
    }
}
