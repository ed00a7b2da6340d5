namespace Vexal.UI;

/// <summary>Log of the demon jar fights that were started automatically.</summary>
public class DemonJarAutoChallengeLogWin : Window
{
    CyclicScroll m_LogsCyclicScroll;
    UIRect m_NoLogs;

    protected override void OnActived()
    {
        base.OnActived();
        var logs = DemonJarModel.Instance.GetAutoChallengeLogs();
        m_NoLogs.SetActive(logs.Count == 0);
        m_LogsCyclicScroll.IfAlive()?.Init(logs);
    }

    protected override void OnPreClose() => m_LogsCyclicScroll.IfAlive()?.Dispose();
}
