namespace Vexal.UI;

/// <summary>Offers another account, or a phone number for this one.</summary>
public class AccountSwitchHintWin : Window
{
    PressButton m_SwitchAccount, m_BindAccount;

    protected override void AddListeners()
    {
        m_SwitchAccount.AddListener(SwitchAccount);
        m_BindAccount.AddListener(BindAccount);
    }

    void SwitchAccount()
    {
        SDKUtility.Instance.HalvoLoginout();
        CloseClick();
        LoginModel.Instance.sdkLogined = false;
    }

    void BindAccount()
    {
        SDKUtility.Instance.HalvoBindPhone();
        CloseClick();
    }
}
