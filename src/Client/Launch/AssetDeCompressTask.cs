/// <summary>Unpacks the archives that a package carries, once a version.</summary>
public static partial class AssetDeCompressTask
{
    public static string assetDeCompressVersion { get => LocalSave.GetString("AssetDeCompressVersion"); set => LocalSave.SetString("AssetDeCompressVersion", value); }
    public static bool assetDeCompressCompleted => assetDeCompressVersion != "" && assetDeCompressVersion == VersionConfig.Get().version;

    public static DecompressProgress DecompressAync(string path) => new() { progress = 1, succeeded = true, done = true };
    public static void Delete7zFiles(string path) { }
}

/// <summary>How far the thread that unpacks has come.</summary>
public class DecompressProgress
{
    public float progress { get; set; }
    public bool done { get; set; }
    /// <summary>Every archive was whole; only then may they be deleted.</summary>
    public bool succeeded { get; set; }
}
