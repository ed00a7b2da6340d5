using Newtonsoft.Json;

/// <summary>Asks the publisher's server whether there is a newer client, and where the resources and notices for this one are.</summary>
public partial class VersionUtility : Singleton<VersionUtility>
{
    public enum Step { None, ApkExist, DownLoadPrepared, DownLoad, DownLoadFailed, Completed }

    /// <summary>The last answer of the version service.</summary>
    public class VersionInfo
    {
        public int ForceCount, VersionCount, downAsset = 1;
        public Dictionary<string, string>? resource_url, notice_flag;
        /// <summary>Newer clients, latest first.</summary>
        public Version[]? versions;

        /// <summary>Address of the resources for a branch; empty if the answer has none.</summary>
        public string GetResourcesURL(int branch) => resource_url?.GetValueOrDefault($"{branch}") ?? "";
        public string GetNoticeURL(int branch) => notice_flag?.GetValueOrDefault($"{branch}") ?? "";
        public Version GetLatestVersion() => versions is [{ } latest, ..] ? latest : new();
    }

    public class Version
    {
        /// <summary>file_size is in KiB.</summary>
        public int is_fullpackage, file_size, update_force;
        public string version_desc = "", public_time = "", version_name = "";
    }

    const double RetrySeconds = 1;

    Step m_Step;
    int urlIndex;
    Clock? nextRequest;

    /// <summary>Raised when the version check or the download of the client moves to another step.</summary>
    public event Action<Step>? downLoadStepChangeEvent;

    public Step step
    {
        get => m_Step;
        set => Signals.Change(ref m_Step, value, downLoadStepChangeEvent);
    }

    public bool completed => step == Step.Completed;
    public VersionInfo? versionInfo { get; set; }
    /// <summary>True if the last answer came over HTTPS, so that nobody could change the resource address in it.</summary>
    internal bool isAnswerTrusted { get; private set; }

    static VersionConfig OwnVersion => VersionConfig.Get();
    static OutsideServices Services => OutsideServices.Get();

    /// <summary>Tries two addresses in turn until one answers. If the build has none, the check is skipped.</summary>
    [HiddenFromLua] public void RequestVersionCheck()
    {
        Clock.Stop(nextRequest);
        m_Step = Step.None;
        string[] addresses = [.. ((string[])[Services.versions, Services.otherVersions]).Where(address => address != "")];
        if (addresses.Length == 0)
        {
            LogBook.Info("This build has no address that would tell of newer versions");
            SkipVersion();
            return;
        }
        var address = addresses[urlIndex++ % addresses.Length];
        HttpRequest.Instance.RequestService(address, "/appversion/", (ok, text) => OnVersionCheckResult(ok, text, TrustedText.IsHttps(address)),
            GetQueryFields());
    }

    internal static IEnumerable<(string, string)> GetQueryFields()
    {
        yield return ("channel", OwnVersion.appId);
        yield return ("versioncode", OwnVersion.version);
        if (OwnVersion.branch != 0) yield return ("branch", $"{OwnVersion.branch}");
        yield return ("game", OwnVersion.gameId);
    }

    [HiddenFromLua] public void OnVersionCheckResult(bool ok, string text) => OnVersionCheckResult(ok, text, overHttps: false);

    void OnVersionCheckResult(bool ok, string text, bool overHttps)
    {
        if (!ok || Read(text) is not { } answer)
        {
            step = Step.None;
            nextRequest = Clock.AlarmAfter(RetrySeconds, RequestVersionCheck);
            return;
        }
        (versionInfo, isAnswerTrusted) = (answer, overHttps);
        if (NeedNormalUpdate() && DeviceFacts.Identity is PlatformIdentity.Android or PlatformIdentity.Ios or PlatformIdentity.WindowsEditor)
        {
            RequestApkDownConfigs();
            return;
        }
        step = Step.Completed;
        if (!NeedNormalUpdate()) DeleteOldPackages();
    }

    /// <summary>Returns null if the answer lacks something that this client needs.</summary>
    static VersionInfo? Read(string text)
    {
        try
        {
            if (RecordReading.ReadLenient<VersionInfo>(text) is { } answer
                && (answer.GetResourcesURL(OwnVersion.branch) != "" || !NeedsAssets(answer))) return answer;
            LogBook.Error("The answer about versions does not say where the files of branch {0} are", OwnVersion.branch);
        }
        catch (JsonException wrong) { LogBook.Error("The answer about versions cannot be read: {0}", wrong.Message); }
        return null;
    }

    static bool NeedsAssets(VersionInfo answer) => answer.downAsset == 1 && OwnVersion.assetAccess != InstalledAsset.IngoreDownLoad;

    /// <summary>
    /// True if the files must be compared with the resource server. If the outside publisher's client has an update, the client is replaced
    /// first.
    /// </summary>
    public bool NeedDownAsset() => versionInfo is { } answer && NeedsAssets(answer) && (!IsPelroGame() || answer.VersionCount < 1);

    /// <summary>True if there is a newer client.</summary>
    public bool NeedNormalUpdate() => !IsPelroGame() && versionInfo is { downAsset: 1, VersionCount: > 0 };

    public void SkipVersion() => step = Step.Completed;

    /// <summary>True while an app store reviews this client. It must not contact the usual servers during that time.</summary>
    public bool InIosAuditTime() =>
        DateTime.TryParse(PackageResources.Text("Config/AuditTime"), System.Globalization.CultureInfo.InvariantCulture, out var end)
            && Clocks.Now < end;
}
