using Newtonsoft.Json;

/// <summary>Asks the maker whether there is a newer client, and where this one finds its resources and notices.</summary>
public partial class VersionUtility : Singleton<VersionUtility>
{
    public enum Step { None, ApkExist, DownLoadPrepared, DownLoad, DownLoadFailed, Completed }

    /// <summary>The last answer of the maker's service.</summary>
    public class VersionInfo
    {
        public int ForceCount, VersionCount, downAsset = 1;
        public Dictionary<string, string>? resource_url, notice_flag;
        /// <summary>The newer clients, the latest first.</summary>
        public Version[]? versions;

        /// <summary>Where a branch finds its files; "" when the answer does not say.</summary>
        public string GetResourcesURL(int branch) => resource_url?.GetValueOrDefault($"{branch}") ?? "";
        public string GetNoticeURL(int branch) => notice_flag?.GetValueOrDefault($"{branch}") ?? "";
        public Version GetLatestVersion() => versions is [{ } latest, ..] ? latest : new();
    }

    public class Version
    {
        /// <summary>The size in KiB.</summary>
        public int is_fullpackage, file_size, update_force;
        public string version_desc = "", public_time = "", version_name = "";
    }

    const double AskAgainAfter = 1;

    Step m_Step;
    int urlIndex;
    Clock? nextQuestion;

    /// <summary>How far the question for a newer client is, and its download.</summary>
    public event Action<Step>? downLoadStepChangeEvent;

    public Step step
    {
        get => m_Step;
        set => Signals.Change(ref m_Step, value, downLoadStepChangeEvent);
    }

    public bool completed => step == Step.Completed;
    public VersionInfo? versionInfo { get; set; }
    /// <summary>Nobody on the way could change the last answer, and with it the place where the resources lie.</summary>
    internal bool answerIsSafe { get; private set; }

    static VersionConfig Own => VersionConfig.Get();
    static OutsideServices Services => OutsideServices.Get();

    /// <summary>Two places are asked in turn until one answers. A build that knows none has nothing to ask.</summary>
    [NoScripts] public void RequestVersionCheck()
    {
        Clock.Stop(nextQuestion);
        m_Step = Step.None;
        string[] places = [.. ((string[])[Services.versions, Services.otherVersions]).Where(place => place != "")];
        if (places.Length == 0)
        {
            LogBook.Info("This build has no address that would tell of newer versions");
            SkipVersion();
            return;
        }
        var place = places[urlIndex++ % places.Length];
        HttpRequest.Instance.Ask(place, "/appversion/", (ok, text) => OnVersionCheckResult(ok, text, TrustedText.IsHttps(place)), Question());
    }

    internal static IEnumerable<(string, string)> Question()
    {
        yield return ("channel", Own.appId);
        yield return ("versioncode", Own.version);
        if (Own.branch != 0) yield return ("branch", $"{Own.branch}");
        yield return ("game", Own.gameId);
    }

    [NoScripts] public void OnVersionCheckResult(bool ok, string text) => OnVersionCheckResult(ok, text, overHttps: false);

    void OnVersionCheckResult(bool ok, string text, bool overHttps)
    {
        if (!ok || Read(text) is not { } answer)
        {
            step = Step.None;
            nextQuestion = Clock.AlarmAfter(AskAgainAfter, RequestVersionCheck);
            return;
        }
        (versionInfo, answerIsSafe) = (answer, overHttps);
        if (NeedNormalUpdate() && DeviceFacts.Identity is PlatformIdentity.Android or PlatformIdentity.Ios or PlatformIdentity.WindowsEditor)
        {
            RequestApkDownConfigs();
            return;
        }
        step = Step.Completed;
        if (!NeedNormalUpdate()) DeleteOldPackages();
    }

    /// <summary>None for an answer that leaves out what this client needs.</summary>
    static VersionInfo? Read(string text)
    {
        try
        {
            if (RecordReading.Lenient<VersionInfo>(text) is { } answer && (answer.GetResourcesURL(Own.branch) != "" || !WantsAssets(answer))) return answer;
            LogBook.Error("The answer about versions does not say where the files of branch {0} are", Own.branch);
        }
        catch (JsonException wrong) { LogBook.Error("The answer about versions cannot be read: {0}", wrong.Message); }
        return null;
    }

    static bool WantsAssets(VersionInfo answer) => answer.downAsset == 1 && Own.assetAccess != InstalledAsset.IngoreDownLoad;

    /// <summary>Whether files are to be compared with those of the resource server, and fetched. A publisher's client is replaced first.</summary>
    public bool NeedDownAsset() => versionInfo is { } answer && WantsAssets(answer) && (!IsPelroGame() || answer.VersionCount < 1);

    /// <summary>The maker has a newer client.</summary>
    public bool NeedNormalUpdate() => !IsPelroGame() && versionInfo is { downAsset: 1, VersionCount: > 0 };

    public void SkipVersion() => step = Step.Completed;

    /// <summary>A store is reviewing this client, which must not ask the usual services meanwhile.</summary>
    public bool InIosAuditTime() =>
        DateTime.TryParse(PackageResources.Text("Config/AuditTime"), System.Globalization.CultureInfo.InvariantCulture, out var end) && Clocks.Device < end;
}
