namespace Vexal.UI;

/// <summary>Notice on the main screen: how long the rewards for a first purchase are still available.</summary>
public class FirstTimeRechargeWin : Window
{
    Label m_TimeText;
    PressButton m_CloseButton, m_RawImageBtn;
    TreeObject m_EffectImage;

    protected override void AddListeners()
    {
        m_CloseButton.AddListener(() =>
        {
            FirstTimeRechargeModel.Instance.IsShowOnce = true;
            CloseImmediately();
        });
        m_RawImageBtn.AddListener(OpenRewards);
    }

    protected override void OnPreOpen()
    {
        FirstTimeRechargeModel.FirstTimeRechargeTiime += ShowTime;
        FirstTimeRechargeModel.FirstTimeRecharEffect += ShowUrgent;
        ShowUrgent();
        m_TimeText.Write(Language.Get("FirstRecharge_Until", FirstTimeRechargeModel.Instance.TimeLeft));
    }

    protected override void OnPreClose()
    {
        FirstTimeRechargeModel.FirstTimeRechargeTiime -= ShowTime;
        FirstTimeRechargeModel.FirstTimeRecharEffect -= ShowUrgent;
    }

    void ShowTime(string time, bool urgent) =>
        m_TimeText.Write(Language.Get("FirstRecharge_Until", time), UIHelper.GetUIColor(urgent ? TextColType.Red : TextColType.Green, true));

    void ShowUrgent() { if (m_EffectImage.IfAlive() is { } image) image.Active = FirstTimeRechargeModel.Instance.IsPlayEffect; }

    void OpenRewards()
    {
        if (NewBieCenter.Instance.inGuiding) return;
        CloseImmediately();
        WindowCenter.Instance.Close<MainInterfaceWin>();
        WindowCenter.Instance.Open<FirstRechargeWin>();
    }
}
