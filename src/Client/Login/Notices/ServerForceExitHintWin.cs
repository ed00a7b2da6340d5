namespace Vexal.UI;

/// <summary>On the login screen: why the player was sent back here.</summary>
public class ServerForceExitHintWin : Window
{
    /// <summary>The client's own reason: no answer in time.</summary>
    public const int NoAnswer = 111;
    const int LoginStep = 4;

    /// <summary>Of the table of reasons; 0 for none. It waits here until the login screen has loaded.</summary>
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

    /// <summary>What the login screen does at its start, unless a reason has to be read first.</summary>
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
