using State = InGameDownLoad.State;

namespace Vexal.UI;

/// <summary>Window for downloading the remaining assets. The player starts and pauses the download here and claims his reward.</summary>
public class InGameDownLoadWin : DownloadWindow
{
    Box m_RewardGotSign;
    RewardPreviewGroup m_RewardGroup;
    RichText m_Content;
    ButtonEx m_StartDownLoad, m_PauseDownLoad, m_Award;

    static InGameDownLoad Rest => InGameDownLoad.Instance;

    protected override (long, long, string)? Amount =>
        Rest.state == State.DownLoad ? (Rest.showDownLoadedSize, Rest.showTotalSize, DownloadMgr.Instance.SpeedFormat) : null;

    protected override void AddListeners()
    {
        m_StartDownLoad.AddListener(StartDownLoad);
        m_PauseDownLoad.AddListener(PauseDownLoad);
        m_Award.AddListener(Award);
    }

    protected override void OnPreOpen()
    {
        RefreshSoon();
        m_RewardGotSign.SetActive(Rest.hasReward);
        m_RewardGroup.Display([.. Rest.rewards.Select(reward => new Item(reward.id, reward.count))]);
        Display(Rest.state);
    }

    protected override void OnAfterOpen() => Rest.downLoadStateChangeEvent += Display;
    protected override void OnPreClose() => Rest.downLoadStateChangeEvent -= Display;

    void Display(State state)
    {
        m_Award.SetActive(state == State.Award);
        m_PauseDownLoad.SetActive(state == State.DownLoad);
        m_StartDownLoad.SetActive(state is State.Prepared or State.Pause);
        ShowProgress(state is State.DownLoad or State.Pause, hint: state is State.Prepared or State.Award);
        if (state != State.DownLoad) m_DownLoadSpeed.Text = "";
        if (state == State.Award) m_Content.Text = Language.GetFromLocal(25);
        else if (state == State.Prepared) m_Content.Text = Question(Rest.showTotalSize);
    }

    static string Question(long size) => size > MiB ? Language.GetFromLocal(19, OneDecimal(size / MiB)) : Language.GetFromLocal(20, OneDecimal(size / KiB));

    void StartDownLoad()
    {
        RefreshSoon();
        if (Rest.state is State.Prepared or State.Pause)
        {
            if (DeviceFacts.Reach == Reachability.None) { ServerTipDetails.DisplayNormalTip(Language.GetFromLocal(24)); return; }
            Rest.StartDownLoad();
        }
        CloseClick();
    }

    void PauseDownLoad()
    {
        RefreshSoon();
        Rest.Pause();
    }

    static void Award()
    {
        Rest.RequestDownLoadReward(true);
        WindowCenter.Instance.Close<InGameDownLoadWin>();
    }
}
