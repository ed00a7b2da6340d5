using Vexal.UI;

/// <summary>The server ends the connection and says why.</summary>
public class H0104_tagServerDisconnect : GameNetPackBasic
{
    [BYTE] public byte Reason;
}

/// <summary>The server throws the player out.</summary>
public class DTC0104_tagServerDisconnect : DtcBasic<H0104_tagServerDisconnect>
{
    /// <summary>Reasons that end the platform's login too.</summary>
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
