namespace Vexal.UI;

/// <summary>Asks the player whether he wants to see the tutorial of the guild league.</summary>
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
