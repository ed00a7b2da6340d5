namespace Vexal.UI;

/// <summary>Tells the player that the connection is lost. He can reconnect or return to the login.</summary>
public class DisconnectHintWin : Window
{
    Label m_Content;
    PressButton m_Confirm, m_Cancel;

    static bool IsAtLogin => StageLoad.Instance.currentStage is LoginStage;

    protected override void AddListeners()
    {
        m_Cancel.AddListener(Cancel);
        m_Confirm.AddListener(Confirm);
    }
    protected override void OnPreOpen() => m_Content.Text = Language.Get(IsAtLogin ? "Disconnected_2" : "Disconnected_1");

    void Confirm()
    {
        if (DeviceFacts.Reach == Reachability.None)
        {
            GameNetSystem.Instance.LoginOut();
            ServerForceExitHintWin.reason = ServerForceExitHintWin.NoAnswer;
        }
        else if (IsAtLogin)
        {
            var login = LoginModel.Instance;
            login.busy = false;
            login.AccountLogin(login.accountBuf, login.ipBuf, login.portBuf, login.gamePortBuf);
        }
        else GameNetSystem.Instance.Reconnect();
        CloseClick();
    }

    void Cancel()
    {
        if (!IsAtLogin) GameNetSystem.Instance.LoginOut();
        CloseClick();
    }
}
