using Step = VersionUtility.Step;

namespace Vexal.UI;

/// <summary>Offers a newer client. It either downloads and installs the package or opens the page where the player can get it.</summary>
public class VersionUpdateWin : DownloadWindow
{
    RichText m_HintDescription, m_UpdateCotent;
    UIRect m_UpdateContentContainer;
    ButtonEx m_Confirm;

    static VersionUtility Version => VersionUtility.Instance;

    protected override (long, long, string, bool)? DownloadState => Version.step == Step.DownLoad
        ? (Version.downloadTask?.downloadedBytes ?? 0, (long)(Version.GetApkSize() * KiB), Version.downloadTask?.SpeedFormat ?? "0B/S",
            Version.downloadTask?.lacksSpace ?? false) : null;

    protected override void AddListeners()
    {
        m_Confirm.AddListener(Confirm);
        ListenWhileOpen(Version, nameof(Version.downLoadStepChangeEvent), OnStepChange);
    }

    protected override void OnPreOpen() => OnStepChange(Version.step);

    void OnStepChange(Step step)
    {
        if (step is Step.None or Step.Completed) return;
        ShowProgress(step == Step.DownLoad, hint: step != Step.DownLoad);
        m_HintDescription.Text = GetHint(step) ?? m_HintDescription.Text;
        m_Confirm.Owner.FindBelow<Label>(true).Write(Language.GetFromLocal(GetButtonText(step)));
        var notes = step is Step.ApkExist or Step.DownLoadPrepared ? Version.GetUpdateContent() : "";
        m_UpdateContentContainer.SetActive(notes != "");
        m_UpdateCotent.Text = notes;
    }

    /// <summary>The hint for a step; null if the old text stays.</summary>
    static string? GetHint(Step step) => (step, DeviceFacts.Identity) switch
    {
        (Step.ApkExist, _) => Language.GetFromLocal(5),
        (Step.DownLoad, _) => Language.GetFromLocal(3),
        (Step.DownLoadFailed, _) => Language.GetFromLocal(10),
        (Step.DownLoadPrepared, PlatformIdentity.Android) =>
            Language.GetFromLocal(DeviceFacts.Reach switch { Reachability.Local => 8, Reachability.Mobile => 7, _ => 6 },
                OneDecimal(Version.GetApkSize() / KiB)),
        (Step.DownLoadPrepared, PlatformIdentity.Ios) => Language.GetFromLocal(9),
        _ => null,
    };

    static int GetButtonText(Step step) => step switch
    {
        Step.ApkExist => 63,
        Step.DownLoadFailed => 64,
        _ => DeviceFacts.Identity == PlatformIdentity.Ios ? 65 : 52,
    };

    void Confirm()
    {
        RefreshNextFrame();
        switch (Version.step)
        {
            case Step.None: Version.RequestVersionCheck(); break;
            case Step.ApkExist: SDKUtility.Instance.InstallAPK(Version.GetApkLocalUrl()); break;
            case Step.DownLoadPrepared: StartUpdate(); break;
            case Step.DownLoadFailed: Version.StartDownLoad(); break;
        }
    }

    static void StartUpdate()
    {
        if (DeviceFacts.Identity is PlatformIdentity.WindowsEditor or PlatformIdentity.Ios) Browser.Open(Version.GetApkRemoteUrl());
        else if (DeviceFacts.Identity != PlatformIdentity.Android) return;
        else if (Version.IsPelroGame() || Version.GetApkDownUrl() is { isApk: true }) Version.StartDownLoad();
        else if (Version.GetApkDownUrl() is { } page) Browser.Open(page.url);
    }
}
