/// <summary>
/// Knows where the file of an asset key lies, and which files the resource server has that this device lacks. What is missing is
/// sorted into what the game needs before it begins and what can come while it runs.
/// </summary>
[NoScripts]
public static partial class AssetVersionUtility
{
    const string LocalMd5 = "AssetVersionsLocalMd5", FullAsset = "HasDownLoadFullAsset";

    static readonly bool m_HasDownLoadFullAsset = LocalSave.GetBool(FullAsset, false);
    static bool m_PriorAssetDownLoadDone, m_UnPriorAssetDownLoadDone;
    // Written last by the thread that checks the files: it hands over all the rest.
    static volatile bool m_CheckAssetCompleted;
    static OrderedDictionary<string, AssetVersion> assetVersions = [];
    static readonly List<AssetVersion> priorDownLoadAssetVersions = [], unpriorDownLoadAssetVersions = [];

    /// <summary>When the set of assets was made, if somebody knows.</summary>
    public static DateTime assetsBuildTime { get; set; } = DateTime.MinValue;

    /// <summary>Everything was downloaded once. A change counts from the next start.</summary>
    public static bool hasDownLoadFullAsset { get => m_HasDownLoadFullAsset; set => LocalSave.SetBool(FullAsset, value); }
    /// <summary>Digest of the list that was received last.</summary>
    public static string assetVersionsLocalMd5 { get => LocalSave.GetString(LocalMd5); set => LocalSave.SetString(LocalMd5, value); }

    public static bool checkAssetCompleted => m_CheckAssetCompleted;
    public static bool priorAssetDownLoadDone => !VersionUtility.Instance.NeedDownAsset() || m_PriorAssetDownLoadDone;
    public static bool unPriorAssetDownLoadDone => !VersionUtility.Instance.NeedDownAsset() || m_UnPriorAssetDownLoadDone;
    public static bool IsUnpriorAssetDownLoadOk() => unPriorAssetDownLoadDone;

    public static string GetAssetFilePath(string assetKey) => (Downloaded(assetKey) ? Paths.ExternalStorePath : Paths.StreamingAssetPath) + assetKey;

    static ResourcesPath Paths => ResourcesPath.Instance;
    static bool Downloaded(string assetKey) => assetVersions.TryGetValue(assetKey, out var listed)
        ? listed.fileLocation == AssetVersion.StorageLocation.ExternalStore
        : DeviceFacts.Identity == PlatformIdentity.Android;

    /// <summary>What came with the package counts until something newer lies in the store.</summary>
    public static string GetBuiltInAssetFilePath(string assetKey) =>
        Paths.ExternalStorePath + assetKey is var newer && File.Exists(newer) ? newer : Paths.StreamingAssetPath + assetKey;

    public static AssetVersion? GetAssetVersion(string assetKey) => assetVersions.GetValueOrDefault(assetKey);
    /// <summary>A file that the list does not name is there exactly when nothing is to be downloaded.</summary>
    public static bool IsAssetValid(string assetKey) => GetAssetVersion(assetKey)?.localValid ?? !VersionUtility.Instance.NeedDownAsset();

    /// <summary>Where the files of this client's branch and language lie on the resource server; "" when it did not say.</summary>
    public static string assetsUrl =>
        VersionUtility.Instance.versionInfo?.GetResourcesURL(VersionConfig.Get().branch) is { Length: > 0 } home ? $"{home}/{Language.Id}/" : "";

    /// <summary>Asks for the list until it comes; the check of the files then begins by itself.</summary>
    public static void GetAssetVersionFile()
    {
        m_CheckAssetCompleted = false;
        LogBook.Info("开始获取资源版本文件：时间 {0}", Clocks.Device);
        HttpRequest.Instance.RequestHttpGet(assetsUrl + "AssetsVersion.txt", HttpRequest.defaultHttpContentType, 1, OnGetAssetVersionFile);
    }

    static void OnGetAssetVersionFile(bool ok, string file)
    {
        LogBook.Info("获取资源版本文件结果：时间 {0}，结果 {1}", Clocks.Device, ok);
        if (!ok || TrustedText.Open("The list of assets", file, listIsSafe) is not { } list) { Clock.AlarmAfter(1, GetAssetVersionFile); return; }
        assetVersionsLocalMd5 = FileExtersion.GetStringMD5Hash(file);
        UpdateAssetVersions(list);
        BeginCheckAssets();
    }

    /// <summary>What the list names came, like the list, over connections on which nobody else can write.</summary>
    internal static bool listIsSafe => VersionUtility.Instance.isAnswerTrusted && TrustedText.IsHttps(assetsUrl);

    /// <summary>The way of a listed file into its place. Whatever arrives must be what the list says.</summary>
    public static DownloadTask DownloadOf(AssetVersion one) =>
        new(assetsUrl + one.relativePath, ResourcesPath.Instance.ExternalStorePath + one.relativePath, one) { md5 = one.md5, size = one.size };

    /// <param name="assetVersionFile">One file a line, see <see cref="AssetVersion"/>; only CR LF ends a line.</param>
    public static IReadOnlyDictionary<string, AssetVersion> UpdateAssetVersions(string assetVersionFile)
    {
        var read = new OrderedDictionary<string, AssetVersion>(StringComparer.Ordinal);
        foreach (var one in ReadList(SafeFiles.ListLines(assetVersionFile))) read[one.relativePath] = one;
        assetVersions = read;
        ScriptSandbox.TrustedPacks.Clear();
        ScriptSandbox.TrustedPacks.UnionWith(read.Values.Where(one => one.relativePath.StartsWith("lua/", StringComparison.Ordinal)).Select(one => one.md5));
        ScriptsLoader.InitPatchAsset([.. read.Values.Where(ScriptsLoader.IsPatch)]);
        return read;
    }

    /// <summary>A line that makes no sense, or names a place outside the store, is left out.</summary>
    internal static IEnumerable<AssetVersion> ReadList(IEnumerable<string> lines)
    {
        foreach (var line in lines)
        {
            AssetVersion one;
            try { one = new(line); }
            catch (FormatException wrong) { LogBook.Error("AssetsVersion.txt: {0}", wrong.Message); continue; }
            yield return one;
        }
    }

    /// <summary>Looks at every file, on another thread.</summary>
    public static void BeginCheckAssets()
    {
        m_CheckAssetCompleted = false;
        priorDownLoadAssetVersions.Clear();
        unpriorDownLoadAssetVersions.Clear();
        Background.Run(CheckAssets, () => m_CheckAssetCompleted = true);
    }

    static void CheckAssets()
    {
        foreach (var one in assetVersions.Values)
        {
            one.localValid = IsGood(one);
            if (!one.localValid) (one.IsPriorAsset() ? priorDownLoadAssetVersions : unpriorDownLoadAssetVersions).Add(one);
        }
        m_PriorAssetDownLoadDone = priorDownLoadAssetVersions.Count == 0;
        m_UnPriorAssetDownLoadDone = unpriorDownLoadAssetVersions.Count == 0;
    }

    /// <summary>A file that cannot be read is fetched again.</summary>
    static bool IsGood(AssetVersion one)
    {
        try { return one.CheckLocalFileValid(false); }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            LogBook.Warning("{0}: {1}", one.relativePath, failure.Message);
            return false;
        }
    }

    /// <summary>The next start has to fetch all that the list names.</summary>
    internal static void DeleteLocalFiles()
    {
        foreach (var one in assetVersions.Values) File.Delete(ResourcesPath.Instance.ExternalStorePath + one.relativePath);
    }

    /// <param name="prior">What the game needs before it begins; else all the rest, while it runs.</param>
    public static void BeginDownLoadTask(bool prior)
    {
        if (prior)
        {
            m_PriorAssetDownLoadDone = false;
            DownLoadAndDiscompressTask.Instance.Prepare(priorDownLoadAssetVersions, static () => m_PriorAssetDownLoadDone = true);
            return;
        }
        m_UnPriorAssetDownLoadDone = false;
        InGameDownLoad.Instance.AssignTasks(unpriorDownLoadAssetVersions, static () => (m_UnPriorAssetDownLoadDone, hasDownLoadFullAsset) = (true, true));
    }
}
