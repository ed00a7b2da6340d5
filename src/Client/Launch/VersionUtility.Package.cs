using Vexal.UI;

// Updates the client itself: downloads and installs its package, or opens the page where the player can get it.
public partial class VersionUtility
{
    /// <summary>Download address of one kind of package.</summary>
    public class ApkDownUrl
    {
        /// <summary>The flag identifies the kind of package; see <see cref="SDKUtility.GetSplicePackageID"/>.</summary>
        public string flag = "", url = "", updateContent = "";
        /// <summary>In KiB.</summary>
        public int size;
        /// <summary>True for a package that can be installed, false for a page to open.</summary>
        public bool isApk;

        public ApkDownUrl(string line)
        {
            var cells = line.Split('\t');
            flag = Cell(0);
            url = Cell(1);
            updateContent = Cell(4);
            (size, isApk) = (Numbers.ReadOr<int>(Cell(2)), Cell(3) == "1");
            string Cell(int number) => number < cells.Length ? cells[number] : "";
        }
    }

    const int HeaderLines = 3, PublisherNotesText = 34;

    public Dictionary<string, ApkDownUrl> apkDownUrls { get; } = [];
    public DownloadTask? downloadTask { get; private set; }

    public string androidRoot => $"{SDKUtility.Instance.DeviceRootPath ?? StoreRoots.Persistent}/{OwnVersion.bundleIdentifier}";
    public float progress => downloadTask is { } task && GetApkSize() > 0 ? (float)(task.downloadedBytes / (GetApkSize() * 1024.0)) : 0;

    /// <summary>If the build has no address for the list of packages, the player keeps his client.</summary>
    public void RequestApkDownConfigs()
    {
        if (ApkUpdateUrlConfig.Get(OwnVersion.appId, OwnVersion.branch) is not { url: not "" } row)
        {
            LogBook.Warning("There is a newer client, but no list of packages for '{0}', branch {1}", OwnVersion.appId, OwnVersion.branch);
            SkipVersion();
            return;
        }
        HttpRequest.Instance.RequestHttpGet(row.url, HttpRequest.defaultHttpContentType, 1, (ok, text) =>
        {
            var list = ok ? TrustedText.Verify("The list of packages", text, TrustedText.IsHttps(row.url)) : null;
            OnGetApkDownConfigs(list is not null, list ?? "");
        });
    }

    [HiddenFromLua] public void OnGetApkDownConfigs(bool ok, string text)
    {
        if (!ok) { nextRequest = Clock.AlarmAfter(RetrySeconds, RequestApkDownConfigs); return; }
        apkDownUrls.Clear();
        foreach (var package in SafeFiles.SplitLines(text).Skip(HeaderLines).Select(line => new ApkDownUrl(line)))
            apkDownUrls[package.flag] = package;
        step = DeviceFacts.Identity switch
        {
            PlatformIdentity.Android => File.Exists(GetApkLocalUrl()) ? Step.ApkExist : Step.DownLoadPrepared,
            PlatformIdentity.Ios or PlatformIdentity.WindowsEditor => Step.DownLoadPrepared,
            _ => Step.Completed,
        };
        if (!completed) WindowCenter.Instance.OpenFromLocal<VersionUpdateWin>();
    }

    public ApkDownUrl? GetApkDownUrl() => apkDownUrls.GetValueOrDefault(SDKUtility.Instance.GetSplicePackageID());

    public string GetApkRemoteUrl() => versionInfo is null ? "" : IsPelroGame() ? GetPublisherValue("url") : GetApkDownUrl()?.url ?? "";

    /// <summary>Empty if the package is a page and not a file.</summary>
    public string GetApkLocalUrl()
    {
        var name = IsPelroGame() ? Services.publisherPackage
            : GetApkDownUrl() is { isApk: true } && Uri.TryCreate(GetApkRemoteUrl(), UriKind.Absolute, out var uri)
                ? Path.GetFileName(uri.LocalPath) : "";
        return StoreRoots.Combine(androidRoot, name) ?? "";
    }

    /// <summary>In KiB.</summary>
    public int GetApkSize() => versionInfo is null ? 0 : IsPelroGame() ? versionInfo.GetLatestVersion().file_size : GetApkDownUrl()?.size ?? 0;

    public string GetUpdateContent() =>
        IsPelroGame() ? GetPublisherValue("content") is { Length: > 0 } notes ? $"{Language.GetFromLocal(PublisherNotesText)}\r\n{notes}" : ""
            : GetApkDownUrl()?.updateContent ?? "";

    /// <summary>Packages are downloaded only over HTTPS, because nobody else must be able to change what will be installed.</summary>
    [HiddenFromLua] public void StartDownLoad()
    {
        step = Step.DownLoad;
        var (from, to) = (GetApkRemoteUrl(), GetApkLocalUrl());
        if (to == "" || !OutsideServices.IsSecure(from))
        {
            LogBook.Error("The package at '{0}' is not fetched: its address is not https, or names no file", WebCall.RemoveQuery(from));
            step = Step.DownLoadFailed;
            return;
        }
        downloadTask = new(from, to);
        downloadTask.BeginDownload(OnDownLoadApkCompleted);
    }

    public void OnDownLoadApkCompleted(DownloadTask task)
    {
        if (!task.IsDone) { step = Step.DownLoadFailed; return; }
        step = Step.Completed;
        WindowCenter.Instance.Close<VersionUpdateWin>();
        SDKUtility.Instance.InstallAPK(GetApkLocalUrl());
    }

    /// <summary>Deletes packages of updates that are already installed.</summary>
    static void DeleteOldPackages()
    {
        var store = new DirectoryInfo(ResourcesPath.Instance.ExternalStorePath);
        try { if (store.Exists) foreach (var package in store.GetFiles("*.apk")) package.Delete(); }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException) { LogBook.Warning("{0}", failure.Message); }
    }
}

/// <summary>Address of the list of packages, by application id and branch.</summary>
public class ApkUpdateUrlConfig : TableRow<ApkUpdateUrlConfig>, IConfigPostProcess
{
    public string appid;
    public int branch;
    public string url;

    // The table has several rows for each application, one for each branch.
    static readonly Dictionary<(string, int), ApkUpdateUrlConfig> byBranch = [];
    public void OnConfigParseCompleted() => byBranch[(appid, branch)] = this;

    public static ApkUpdateUrlConfig? Get(string appId, int branch) => byBranch.GetValueOrDefault((appId, branch));
}
