using State = InGameDownLoad.State;

namespace Vexal.UI;

/// <summary>Window for downloading the remaining assets. The player starts and pauses the download here and claims his reward.</summary>
public class InGameDownLoadWin : DownloadWindow
{
    UIRect m_RewardGotSign;
    RewardPreviewGroup m_RewardGroup;
    RichText m_Content;
    ButtonEx m_StartDownLoad, m_PauseDownLoad, m_Award;

    static InGameDownLoad Download => InGameDownLoad.Instance;

    protected override (long, long, string, bool)? DownloadState => Download.state == State.DownLoad
        ? (Download.showDownLoadedSize, Download.showTotalSize, DownloadMgr.Instance.SpeedFormat, DownloadMgr.Instance.LacksSpace) : null;

    protected override void AddListeners()
    {
        m_StartDownLoad.AddListener(StartDownLoad);
        m_PauseDownLoad.AddListener(PauseDownLoad);
        m_Award.AddListener(Award);
        ListenWhileOpen(Download, nameof(Download.downLoadStateChangeEvent), Display);
    }

    protected override void OnPreOpen()
    {
        RefreshNextFrame();
        m_RewardGotSign.SetActive(Download.hasReward);
        m_RewardGroup.Display([.. Download.rewards.Select(reward => new Item(reward.id, reward.count))]);
        Display(Download.state);
    }

    void Display(State state)
    {
        m_Award.SetActive(state == State.Award);
        m_PauseDownLoad.SetActive(state == State.DownLoad);
        m_StartDownLoad.SetActive(state is State.Prepared or State.Pause);
        ShowProgress(state is State.DownLoad or State.Pause, hint: state is State.Prepared or State.Award);
        if (state != State.DownLoad) m_DownLoadSpeed.Text = "";
        if (state == State.Award) m_Content.Text = Language.GetFromLocal(25);
        else if (state == State.Prepared) m_Content.Text = GetQuestion(Download.showTotalSize);
    }

    static string GetQuestion(long size) =>
        size > MiB ? Language.GetFromLocal(19, OneDecimal(size / MiB)) : Language.GetFromLocal(20, OneDecimal(size / KiB));

    void StartDownLoad()
    {
        RefreshNextFrame();
        if (Download.state is State.Prepared or State.Pause)
        {
            if (DeviceFacts.Reach == Reachability.None) { ServerTipDetails.DisplayNormalTip(Language.GetFromLocal(24)); return; }
            Download.StartDownLoad();
        }
        CloseClick();
    }

    void PauseDownLoad()
    {
        RefreshNextFrame();
        Download.Pause();
    }

    static void Award()
    {
        Download.RequestDownLoadReward(true);
        WindowCenter.Instance.Close<InGameDownLoadWin>();
    }
}
