using Vexal.UI;

/// <summary>Sent before the server closes the connection.</summary>
public class H0104_tagServerDisconnect : GameNetPackBasic
{
    [BYTE] public byte Reason;
}

/// <summary>Logs the player out and remembers the reason.</summary>
public class DTC0104_tagServerDisconnect : DtcBasic<H0104_tagServerDisconnect>
{
    /// <summary>Reasons for which the platform's account is logged out as well.</summary>
    const int AccountInvalid = 1, AccountElsewhere = 110;

    public override void Done(H0104_tagServerDisconnect end)
    {
        DebugEx.Log(nameof(DTC0104_tagServerDisconnect) + end.Reason);
        ServerForceExitHintWin.reason = end.Reason;
        if (end.socketType == ServerType.CrossSever) return;
        var login = LoginModel.Instance;
        login.busy = false;
        if (VersionConfig.Get().versionAuthority == VersionAuthority.Release && end.Reason is AccountInvalid or AccountElsewhere)
        {
            SDKUtility.Instance.HalvoLoginout();
            login.sdkLogined = false;
        }
        else GameNetSystem.Instance.LoginOut();
        NetLinkWin.Hide();
    }
}
