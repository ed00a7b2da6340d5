namespace Vexal.UI;

/// <summary>Lets the player switch the account or bind a phone number to it.</summary>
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
