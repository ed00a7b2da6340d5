namespace Vexal.UI;

/// <summary>Progress bar for gathering. It closes when it is full or when the hero stops.</summary>
public partial class NormalCollectWin : Window
{
    const int FullPercent = 100;

    /// <summary>What is being gathered, and the required time in milliseconds.</summary>
    public static PrepareHandler.ClientH0812 s_CollectInfo;

    SmoothSlider m_SmoothSlider;
    Label m_Progress, m_FairyFeastTip, m_Work;
    DateTime endTime;
    float currentProgress;

    protected override void OnPreOpen()
    {
        currentProgress = 0;
        m_SmoothSlider.ResetValue(0);
        int map = MapUtility.GetDataMapId();
        m_Work.Text = TaskModel.Instance.GetTaskAt((int)s_CollectInfo.PrepareID)
            ?? Language.Get(map == MapIds.SoulsDungeon ? "NormalCollectWin_Build" : "NormalCollectWin_Work");
        ShowProgress();
        endTime = TimeUtility.ServerNow.AddMilliseconds(s_CollectInfo.MaxTime);
        m_FairyFeastTip.Owner.Active = map == MapIds.GuildFeast;
    }

    protected override void OnActived() { if (!PrepareHandler.Instance.isPreparing) CloseClick(); }

    void ShowProgress() => m_Progress.Text = $"{currentProgress}%";

    protected override void LateUpdate()
    {
        if (!IsShown) return;
        double left = (endTime - TimeUtility.ServerNow).TotalMilliseconds;
        float share = s_CollectInfo.MaxTime > 0 ? 1 - (float)(left / s_CollectInfo.MaxTime) : 1;
        m_SmoothSlider.value = share;
        if (MathF.Round(share * FullPercent) is var progress && progress != currentProgress)
        {
            currentProgress = progress;
            ShowProgress();
        }
        if (currentProgress >= FullPercent) CloseImmediately();
    }
}
