namespace Vexal.UI;

/// <summary>Asks whether somebody wants to be shown how the league goes.</summary>
public class FairyLeagueGuideSelectWin : Window
{
    PressButton m_GuideBtn, m_MasterBtn;

    protected override void AddListeners()
    {
        m_GuideBtn.AddListener(() => OnBtnClick(true));
        m_MasterBtn.AddListener(() => OnBtnClick(false));
    }

    void OnBtnClick(bool guide)
    {
        ConfirmCancel.OnFairyLeagueGuideEvent?.Invoke(guide);
        CloseClick();
    }
}
