/// <summary>
/// Finds the local file of an asset key, and the files that still have to be downloaded. Files that the game needs before it can start ("prior")
/// are downloaded first, the others while the game runs.
/// </summary>
[HiddenFromLua]
public static partial class AssetVersionUtility
{
    const string LocalMd5Key = "AssetVersionsLocalMd5", FullAsset = "HasDownLoadFullAsset";

    static readonly bool m_HasDownLoadFullAsset = LocalSave.GetBool(FullAsset, false);
    static bool m_PriorAssetDownLoadDone, m_UnPriorAssetDownLoadDone;
    // Volatile, and written last by the checking thread, so that other threads also see the results written before it.
    static volatile bool m_CheckAssetCompleted;
    static OrderedDictionary<string, AssetVersion> assetVersions = [];
    static readonly List<AssetVersion> priorDownLoadAssetVersions = [], unpriorDownLoadAssetVersions = [];

    /// <summary>When the assets were built; MinValue if unknown.</summary>
    public static DateTime assetsBuildTime { get; set; } = DateTime.MinValue;

    /// <summary>True if all files have been downloaded at least once. A change takes effect at the next start.</summary>
    public static bool hasDownLoadFullAsset { get => m_HasDownLoadFullAsset; set => LocalSave.SetBool(FullAsset, value); }
    /// <summary>MD5 digest of the last list received from the resource server.</summary>
    public static string assetVersionsLocalMd5 { get => LocalSave.GetString(LocalMd5Key); set => LocalSave.SetString(LocalMd5Key, value); }

    public static bool checkAssetCompleted => m_CheckAssetCompleted;
    public static bool priorAssetDownLoadDone => !VersionUtility.Instance.NeedDownAsset() || m_PriorAssetDownLoadDone;
    public static bool unPriorAssetDownLoadDone => !VersionUtility.Instance.NeedDownAsset() || m_UnPriorAssetDownLoadDone;
    public static bool IsUnpriorAssetDownLoadOk() => unPriorAssetDownLoadDone;

    public static string GetAssetFilePath(string assetKey) =>
        (IsInDownloadStore(assetKey) ? Paths.ExternalStorePath : Paths.StreamingAssetPath) + assetKey;

    static ResourcesPath Paths => ResourcesPath.Instance;
    static bool IsInDownloadStore(string assetKey) => assetVersions.TryGetValue(assetKey, out var listed)
        ? listed.fileLocation == AssetVersion.StorageLocation.ExternalStore
        : DeviceFacts.Identity == PlatformIdentity.Android;

    /// <summary>
    /// Path of a built-in file: the downloaded copy if there is one, otherwise the one from the game's package. A game that doesn't update its
    /// copies must not use those that an earlier start with downloads has left.
    /// </summary>
    public static string GetBuiltInAssetFilePath(string assetKey) =>
        Paths.ExternalStorePath + assetKey is var copy && DeviceFacts.Identity != PlatformIdentity.Other && File.Exists(copy)
            ? copy : Paths.StreamingAssetPath + assetKey;

    public static AssetVersion? GetAssetVersion(string assetKey) => assetVersions.GetValueOrDefault(assetKey);
    /// <summary>Files that are missing from the list are valid only if this build downloads nothing.</summary>
    public static bool IsAssetValid(string assetKey) => GetAssetVersion(assetKey)?.localValid ?? !VersionUtility.Instance.NeedDownAsset();

    /// <summary>URL of the files for this client's branch and language; "" if the version answer had none.</summary>
    public static string assetsUrl =>
        VersionUtility.Instance.versionInfo?.GetResourcesURL(VersionConfig.Get().branch) is { Length: > 0 } home ? $"{home}/{Language.Id}/" : "";

    /// <summary>Requests the list of files until it arrives, then starts checking the local files.</summary>
    public static void GetAssetVersionFile()
    {
        m_CheckAssetCompleted = false;
        LogBook.Info("开始获取资源版本文件：时间 {0}", Clocks.Now);
        HttpRequest.Instance.RequestHttpGet(assetsUrl + "AssetsVersion.txt", HttpRequest.defaultHttpContentType, 1, OnGetAssetVersionFile);
    }

    static void OnGetAssetVersionFile(bool ok, string file)
    {
        LogBook.Info("获取资源版本文件结果：时间 {0}，结果 {1}", Clocks.Now, ok);
        if (!ok || TrustedText.Verify("The list of assets", file, isListTrusted) is not { } list)
        {
            Clock.AlarmAfter(1, GetAssetVersionFile);
            return;
        }
        assetVersionsLocalMd5 = FileExtersion.GetStringMD5Hash(file);
        UpdateAssetVersions(list);
        BeginCheckAssets();
    }

    /// <summary>True if the version answer and the files come over HTTPS, so that nobody can have changed them on the way.</summary>
    internal static bool isListTrusted => VersionUtility.Instance.isAnswerTrusted && TrustedText.IsHttps(assetsUrl);

    /// <summary>Creates the download of a listed file. The content must match the size and digest in the list.</summary>
    public static DownloadTask CreateDownload(AssetVersion version) =>
        new(assetsUrl + version.relativePath, ResourcesPath.Instance.ExternalStorePath + version.relativePath, version) { md5 = version.md5,
            size = version.size };

    /// <param name="assetVersionFile">One file per line, in the format of <see cref="AssetVersion"/>. Lines end with CR LF only.</param>
    public static IReadOnlyDictionary<string, AssetVersion> UpdateAssetVersions(string assetVersionFile)
    {
        var read = new OrderedDictionary<string, AssetVersion>(StringComparer.Ordinal);
        foreach (var version in ReadList(SafeFiles.SplitLines(assetVersionFile))) read[version.relativePath] = version;
        assetVersions = read;
        ScriptSandbox.TrustedPacks.Clear();
        ScriptSandbox.TrustedPacks.UnionWith(read.Values.Where(one => one.relativePath.StartsWith("lua/", StringComparison.Ordinal))
            .Select(one => one.md5));
        ScriptsLoader.InitPatchAsset([.. read.Values.Where(ScriptsLoader.IsPatch)]);
        return read;
    }

    /// <summary>Parses the list. Skips malformed lines and paths that lead outside the download folder.</summary>
    internal static IEnumerable<AssetVersion> ReadList(IEnumerable<string> lines)
    {
        foreach (var line in lines)
        {
            AssetVersion version;
            try { version = new(line); }
            catch (FormatException wrong) { LogBook.Error("AssetsVersion.txt: {0}", wrong.Message); continue; }
            yield return version;
        }
    }

    /// <summary>Checks all local files on another thread.</summary>
    public static void BeginCheckAssets()
    {
        m_CheckAssetCompleted = false;
        priorDownLoadAssetVersions.Clear();
        unpriorDownLoadAssetVersions.Clear();
        Background.Run(CheckAllFiles, () => m_CheckAssetCompleted = true);
    }

    static void CheckAllFiles()
    {
        foreach (var version in assetVersions.Values)
        {
            version.localValid = IsLocalFileValid(version);
            if (!version.localValid) (version.IsPriorAsset() ? priorDownLoadAssetVersions : unpriorDownLoadAssetVersions).Add(version);
        }
        m_PriorAssetDownLoadDone = priorDownLoadAssetVersions.Count == 0;
        m_UnPriorAssetDownLoadDone = unpriorDownLoadAssetVersions.Count == 0;
    }

    /// <summary>Returns false if the file can't be read, so that it is downloaded again.</summary>
    static bool IsLocalFileValid(AssetVersion version)
    {
        // Nothing can be shown without the packs of the interface, so damage inside them must be found now and not when they are opened.
        try { return version.CheckLocalFileValid(completeFile: version.GetAssetCategory() == AssetVersion.AssetCategory.UI); }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            LogBook.Warning("{0}: {1}", version.relativePath, failure.Message);
            return false;
        }
    }

    /// <summary>Deletes all downloaded files, so that the next start downloads everything in the list again.</summary>
    internal static void DeleteLocalFiles()
    {
        foreach (var version in assetVersions.Values) File.Delete(ResourcesPath.Instance.ExternalStorePath + version.relativePath);
    }

    /// <param name="prior">True: downloads the files that the game needs before it can start. False: downloads all others in the background.</param>
    public static void BeginDownLoadTask(bool prior)
    {
        if (prior)
        {
            m_PriorAssetDownLoadDone = false;
            DownLoadAndDiscompressTask.Instance.Prepare(priorDownLoadAssetVersions, static () => m_PriorAssetDownLoadDone = true);
            return;
        }
        m_UnPriorAssetDownLoadDone = false;
        InGameDownLoad.Instance.AssignTasks(unpriorDownLoadAssetVersions, static () => (m_UnPriorAssetDownLoadDone, hasDownLoadFullAsset) =
            (true, true));
    }
}
