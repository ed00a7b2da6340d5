namespace Vexal.UI;

/// <summary>Asks for the player's name and identity number. An outside service checks whether they match.</summary>
public class IDAuthenticationWin : Window
{
    TextEntry m_UserName, m_IdentityNumber;
    PressButton m_Authentication;

    protected override void AddListeners() => m_Authentication.AddListener(Authenticate);
    protected override void OnAfterOpen() => SDKUtility.Instance.onHalvoDoIDAuthenticationOk += OnAuthenticationOk;
    protected override void OnPreClose() => SDKUtility.Instance.onHalvoDoIDAuthenticationOk -= OnAuthenticationOk;
    protected override void OnAfterClose() => m_UserName.Text = m_IdentityNumber.Text = "";

    void Authenticate()
    {
        var (name, number) = (m_UserName.Text, m_IdentityNumber.Text);
        if (name == "") ShowTip("UserName_Z");
        else if (number == "") ShowTip("IdentityNumber_Z");
        else if (number.Length is not (15 or 18)) ShowTip("IdentityNumber_Z1");
        else SDKUtility.Instance.HalvoDoIDAuthentication(LoginModel.Instance.accountName, name, number);

        static void ShowTip(string id) => ServerTipDetails.DisplayNormalTip(Language.Get(id));
    }

    void OnAuthenticationOk(SDKUtility.Qd_DoIDAuthentication result)
    {
        ServerTipDetails.DisplayNormalTip(result.errordesc);
        if (result.errorcode != "1") return;
        GameNetSystem.Instance.SendInfo(new CA103_tagCMAdult { Adult = (byte)(MathUtility.CheckAdult(result.card_id) ? 1 : 0) });
        SDKUtility.Instance.HalvoCheckIDAuthentication(LoginModel.Instance.accountName);
        CloseClick();
    }
}
