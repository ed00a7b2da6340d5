/// <summary>Knows where the files of an asset key lie.</summary>
public static class AssetVersionUtility
{
    static readonly string root = FindRoot();

    public static string GetAssetFilePath(string assetKey) => Path.Combine(root, assetKey);

    /// <summary>The folder "assets" beside the program or above it.</summary>
    static string FindRoot()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, "assets", "config"))) return Path.Combine(folder.FullName, "assets");
        return Path.Combine(AppContext.BaseDirectory, "assets");
    }
}
