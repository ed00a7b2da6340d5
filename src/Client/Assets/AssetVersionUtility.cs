/// <summary>Knows where the files of an asset key lie.</summary>
public static partial class AssetVersionUtility
{
    public static string GetAssetFilePath(string assetKey) => Path.Combine(StoreRoots.Assets, assetKey);
}
