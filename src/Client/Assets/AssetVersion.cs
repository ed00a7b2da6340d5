/// <summary>One file in the resource server's list: its expected size and digest, and whether the local copy matches.</summary>
public class AssetVersion
{
    public enum AssetCategory { UI, Audio, Mob, Scene, Effect, Config, Shader, Dll, Video, Other, Patch, Logic }
    public enum StorageLocation { StreamingAsset, ExternalStore }

    static readonly (string Folder, AssetCategory Category)[] folders =
    [
        ("ui/", AssetCategory.UI), ("audio/", AssetCategory.Audio), ("mob/", AssetCategory.Mob), ("maps/", AssetCategory.Scene),
        ("effect/", AssetCategory.Effect), ("config/", AssetCategory.Config), ("graphic/", AssetCategory.Shader), ("video/", AssetCategory.Video),
        ("logic/", AssetCategory.Logic), ("patch/", AssetCategory.Patch),
    ];

    /// <param name="versionString">Tab-separated: the key, the file extension with its dot (empty for a pack), the size, and the MD5 digest.</param>
    public AssetVersion(string versionString)
    {
        var cells = versionString.Split('\t');
        if (cells.Length < 4) throw new FormatException($"'{versionString}' does not tell key, ending, size and digest");
        (relativePath, extersion, md5) = (cells[0], cells[1], cells[3]);
        if (md5 == "") throw new FormatException($"'{relativePath}' has no digest");
        if (StoreRoots.Combine("store", relativePath) is null) throw new FormatException($"'{relativePath}' leads out of the store");
        size = int.TryParse(cells[2], out int bytes) ? bytes : 0;
        fileName = relativePath[(relativePath.LastIndexOf('/') + 1)..].Split('.')[0];
    }

    public string relativePath { get; }
    public string fileName { get; }
    public string extersion { get; }
    public string md5 { get; }
    public int size { get; }
    public StorageLocation fileLocation => StorageLocation.ExternalStore;
    /// <summary>True if the file on this device has passed its last check.</summary>
    public bool localValid { get; set; }

    string LocalPath => ResourcesPath.Instance.ExternalStorePath + relativePath;

    public AssetCategory GetAssetCategory()
    {
        if (extersion == ".dll") return AssetCategory.Dll;
        foreach (var (folder, category) in folders) if (relativePath.StartsWith(folder, StringComparison.Ordinal)) return category;
        return AssetCategory.Other;
    }

    /// <summary>True if the game can't start without this file.</summary>
    public bool IsPriorAsset() => !VersionConfig.Get().partAssetPackage || AssetVersionUtility.hasDownLoadFullAsset
        || PriorBundleConfig.GetAssetPrior(GetAssetCategory(), fileName) < 2;

    /// <param name="completeFile">True after a download: compares the digest of the whole file. False at start-up, where large files are only compared by size.</param>
    [HiddenFromLua] public bool CheckLocalFileValid(bool completeFile)
    {
        if (completeFile) return CheckWholeFile();
        if (!HasExpectedSize()) return false;
        return extersion switch
        {
            ".manifest" or ".bytes" or ".txt" or ".dll" => HasExpectedDigest(FileExtersion.GetMD5HashFromFile(LocalPath)),
            // Whenever a pack changes, its manifest changes too, so checking the small manifest is enough.
            "" => AssetVersionUtility.GetAssetVersion(relativePath + ".manifest") is { } manifest && manifest.CheckLocalFileValid(false),
            _ => true,
        };
    }

    bool HasExpectedSize() => new FileInfo(LocalPath) is { Exists: true } file && file.Length == size;
    bool HasExpectedDigest(string digest) => digest.Equals(md5, StringComparison.OrdinalIgnoreCase);

    bool CheckWholeFile()
    {
        var file = new FileInfo(LocalPath);
        if (!file.Exists) { LogBook.Info("文件不存在 {0}", LocalPath); return false; }
        if (file.Length != size) { LogBook.Info("{0}文件大小不对{1}-{2}", LocalPath, size, file.Length); return false; }
        var digest = FileExtersion.GetMD5HashFromFile(LocalPath);
        if (HasExpectedDigest(digest)) return true;
        LogBook.Info("{0}文件md5不对{1}-{2}", LocalPath, md5, digest);
        return false;
    }
}
