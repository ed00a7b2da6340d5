/// <summary>Unpacks the archives that come with the package into their own folders, once for each version.</summary>
[HiddenFromLua]
public static partial class AssetDeCompressTask
{
    const string ArchiveExtension = ".7z";

    /// <summary>The version whose archives were unpacked last.</summary>
    public static string assetDeCompressVersion { get => LocalSave.GetString("AssetDeCompressVersion"); set => LocalSave.SetString("AssetDeCompressVersion", value); }
    public static bool assetDeCompressCompleted => assetDeCompressVersion != "" && assetDeCompressVersion == VersionConfig.Get().version;

    public static DecompressProgress DecompressAync(string path)
    {
        var progress = new DecompressProgress();
        if (ArchivesBelow(path) is { Length: > 0 } archives) Background.Run(() => Unpack(archives, progress), () => progress.done = true);
        else (progress.progress, progress.hasSucceeded, progress.done) = (1, true, true);
        return progress;
    }

    [PublicApi] public static void Decompress(string path) => Unpack(ArchivesBelow(path), new());

    /// <summary>A damaged archive is logged, and the others are still unpacked.</summary>
    static void Unpack(string[] archives, DecompressProgress progress)
    {
        int unpacked = 0, whole = 0;
        foreach (var archive in archives)
        {
            try
            {
                SevenZipUtility.DeCompress(archive, Path.GetDirectoryName(archive)!);
                whole++;
            }
            catch (Exception failure) { LogBook.Exception(failure, archive); }
            progress.progress = (float)++unpacked / archives.Length;
        }
        progress.hasSucceeded = whole == archives.Length;
    }

    /// <summary>Call this only after all archives were unpacked completely, because no other copy of their files exists.</summary>
    public static void Delete7zFiles(string path)
    {
        foreach (var archive in ArchivesBelow(path)) File.Delete(archive);
    }

    static string[] ArchivesBelow(string path)
    {
        var files = new List<FileInfo>();
        if (Directory.Exists(path)) FileExtersion.GetAllDirectoryFileInfos(path, files);
        return [.. files.Select(file => file.FullName).Where(name => name.EndsWith(ArchiveExtension, StringComparison.Ordinal))];
    }
}

/// <summary>
/// Progress of unpacking, written by the background thread. It sets <c>done</c> last, so that the main thread sees all other values once
/// <c>done</c> is true.
/// </summary>
public class DecompressProgress
{
    volatile float m_Progress;
    volatile bool m_Done;

    public float progress { get => m_Progress; set => m_Progress = value; }
    public bool done { get => m_Done; set => m_Done = value; }
    /// <summary>True if all archives were complete; only then they may be deleted.</summary>
    public bool hasSucceeded { get; set; }
}
