namespace Vexal.UI;

/// <summary>Offers another account, or a phone number for this one.</summary>
public class AccountSwitchHintWin : Window
{
    PressButton m_SwitchAccount, m_BindAccount, m_Close;

    protected override void BindController() { }

    protected override void AddListeners()
    {
        m_SwitchAccount.AddListener(SwitchAccount);
        m_BindAccount.AddListener(BindAccount);
        m_Close.AddListener(CloseClick);
    }

    protected override void OnPreOpen() { }
    protected override void OnAfterOpen() { }
    protected override void OnPreClose() { }
    protected override void OnAfterClose() { }

    void SwitchAccount()
    {
        SDKUtility.Instance.HalvoLoginout();
        CloseClick();
        ModelCenter.Instance.GetModel<LoginModel>().sdkLogined = false;
    }

    void BindAccount()
    {
        SDKUtility.Instance.HalvoBindPhone();
        CloseClick();
    }
}
