using Step = DownLoadAndDiscompressTask.Step;

namespace Vexal.UI;

/// <summary>Asks the player before the download that the game needs to start, and shows its progress.</summary>
public class DownLoadWin : DownloadWindow
{
    RichText m_Content;
    ButtonEx m_Confirm, m_Cancel;

    static DownLoadAndDiscompressTask Files => DownLoadAndDiscompressTask.Instance;

    protected override (long, long, string, bool)? DownloadState => Files.step == Step.DownLoad
        ? (DownloadMgr.Instance.DownloadedBytes, Files.totalSize, DownloadMgr.Instance.SpeedFormat, DownloadMgr.Instance.LacksSpace) : null;

    protected override void AddListeners()
    {
        m_Confirm.AddListener(Confirm);
        m_Cancel.AddListener(FrameLoop.End);
        ListenWhileOpen(Files, nameof(Files.downLoadStepChangeEvent), OnStepChange);
    }

    /// <summary>On a local network the download starts without a question, unless an earlier attempt has failed.</summary>
    protected override void OnPreOpen()
    {
        RefreshNextFrame();
        if (DeviceFacts.Reach == Reachability.Local && !Files.hasFailed) Files.StartDownLoad();
        OnStepChange(Files.step);
    }

    void OnStepChange(Step step)
    {
        if (step is not (Step.DownLoad or Step.DownLoadPrepared)) return;
        ShowProgress(step == Step.DownLoad, hint: step != Step.DownLoad);
        m_Content.Text = step == Step.DownLoad ? Language.GetFromLocal(3) : Files.hasFailed ? Language.GetFromLocal(10) : GetQuestion();
    }

    static string GetQuestion()
    {
        bool large = Files.totalSize > MiB;
        int text = (large, Files.restartApp) switch { (true, true) => 1, (true, false) => 2, (false, true) => 11, _ => 12 };
        return Language.GetFromLocal(text, Files.totalCount, OneDecimal(Files.totalSize / (large ? MiB : KiB)));
    }

    void Confirm()
    {
        RefreshNextFrame();
        Files.StartDownLoad();
    }
}
