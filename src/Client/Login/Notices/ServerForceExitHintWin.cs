namespace Vexal.UI;

/// <summary>Shows on the login screen why the player was disconnected.</summary>
public class ServerForceExitHintWin : Window
{
    /// <summary>The client's own reason: the server didn't answer in time.</summary>
    public const int NoAnswer = 111;
    const int LoginStep = 4;

    /// <summary>Id in the table of reasons; 0 for none. It is set before the login screen has loaded.</summary>
    public static int reason;

    Label m_Reason;
    PressButton m_Confirm;

    protected override void AddListeners() => m_Confirm.AddListener(ReturnToLogin);
    protected override void OnPreOpen() => m_Reason.Text = KickOutReasonConfig.Get(reason)?.kickout ?? "";

    void ReturnToLogin()
    {
        reason = 0;
        CloseClick();
        BeginLogin();
    }

    /// <summary>Opens the platform's login or the notices. If the player was disconnected, he has to confirm the reason first.</summary>
    public static void BeginLogin()
    {
        var version = VersionConfig.Get();
        if (version.versionAuthority == VersionAuthority.InterTest) GameNotice.OpenGameNotice();
        if (version.versionAuthority != VersionAuthority.Release) return;
        if (version.isBanShu || LoginModel.Instance.sdkLogined) return;
        SDKUtility.Instance.HalvoLogin();
        OperationLogCollect.Instance.RecordLauchEvent(LoginStep);
        OperationLogCollect.Instance.RecordEvent(LoginStep);
    }
}
