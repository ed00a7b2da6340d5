namespace Vexal.UI;

/// <summary>Logs the player in: stores the account and the selected server, connects, and answers the server's handshake up to the hero.</summary>
public partial class LoginModel : Model
{
    /// <summary>Version of the network records that the servers expect.</summary>
    public const uint DwVersionNo = ScramblerKeys.Mask;
    const string ClientVersion = "10.1000.1";

    /// <summary>The key contains the data folder, so that two copies of the game on one machine save different accounts.</summary>
    public static readonly string USER_ACCOUNT = StoreRoots.Persistent + "UserAccount";

    volatile bool m_Busy;

    static GameNetSystem Net => GameNetSystem.Instance;
    static SDKUtility Sdk => SDKUtility.Instance;

    /// <summary>True during a login; further attempts are ignored. The connecting thread can also clear it.</summary>
    public bool busy { get => m_Busy; set => m_Busy = value; }
    /// <summary>True if the platform has logged an account in.</summary>
    public bool sdkLogined { get; set; }
    public SDKUtility.Qd_LoginOk? sdkLoginResult { get; set; }
    public SDKUtility.Qd_CheckIDAuthentication sdkIDCheckIDAuthentication { get; private set; }
    /// <summary>True during a reconnect in the background.</summary>
    public bool reconnectBackGround { get; set; }
    /// <summary>True while the window for creating a hero is open.</summary>
    public bool onCreateRole { get; set; }
    /// <summary>True after the first login since the start of the game. The selected server is then no longer changed automatically.</summary>
    public bool isLogined { get; private set; }

    public string accountBuf { get; private set; } = "";
    public string ipBuf { get; private set; } = "";
    public int portBuf { get; private set; }
    /// <summary>The port to which the client connects.</summary>
    public int gamePortBuf { get; private set; }

    /// <summary>Raised when the account was bound to a phone number.</summary>
    public event Action? accountBindOkEvent;

    public string localSaveAccountName { get => LocalSave.GetString(USER_ACCOUNT); set => LocalSave.SetString(USER_ACCOUNT, value); }

    public override void Init()
    {
        Sdk.onHalvoLoginOk += OnSDKAccountLoginOk;
        Sdk.onHalvoLogoutOk += OnSDKAccountLoginOutOk;
        Sdk.onHalvoBindOk += OnSDKAccountBindOk;
        Sdk.onHalvoCheckIDOK += OnGetIDAuthenticationInfo;
        VexalGame.Instance.AddApplicationOutAction(OnApplicationOut);
    }

    public override void UnInit()
    {
        Sdk.onHalvoLoginOk -= OnSDKAccountLoginOk;
        Sdk.onHalvoLogoutOk -= OnSDKAccountLoginOutOk;
        Sdk.onHalvoBindOk -= OnSDKAccountBindOk;
        Sdk.onHalvoCheckIDOK -= OnGetIDAuthenticationInfo;
        VexalGame.Instance.RemoveApplicationOutAction(OnApplicationOut);
    }

    public void OnSDKAccountLoginOk(SDKUtility.Qd_LoginOk result)
    {
        (sdkLoginResult, sdkLogined) = (result, true);
        DebugUtility.RequestWhiteListAuthority(result.account);
        Sdk.HalvoCheckIDAuthentication(result.account);
        ServerListCenter.Instance.RequestServerListPlayer(result.account);
        Sdk.MakeKeyAndVisible();
        OperationLogCollect.Instance.RecordLauchEvent(5);
        if (VersionUtility.Instance.NeedPelroUpdate()) VersionUtility.Instance.RequestPelroVersionCheck();
        else GameNotice.OpenGameNotice();
    }

    public void OnSDKAccountLoginOutOk()
    {
        // The next account may belong to a child.
        (sdkLoginResult, sdkLogined, sdkIDCheckIDAuthentication) = (null, false, default);
        Net.LoginOut();
    }

    public void OnSDKAccountBindOk()
    {
        if (sdkLoginResult is not null) sdkLoginResult.phone = 1;
        Signals.RaiseEach(accountBindOkEvent);
    }

    public void OnGetIDAuthenticationInfo(SDKUtility.Qd_CheckIDAuthentication info) => sdkIDCheckIDAuthentication = info;

    void OnApplicationOut() => Net.SendInfo(new C0103_tagCPlayerLogOut { Type = 1 });

    /// <summary>Logs in with the platform's account. If there is none, the platform's login is opened first.</summary>
    public void AccountLogin(string ip, int port, int gamePort)
    {
        if (sdkLogined && sdkLoginResult is { } login) AccountLogin(login.account, ip, port, gamePort);
        else Sdk.HalvoLogin();
    }

    public void AccountLogin(string account, string ip, int port, int gamePort)
    {
        DebugEx.LogFormat("账号登录, account:{0} ; ip:{1} ; port:{2} ; gamePort:{3}", account, ip, port, gamePort);
        isLogined = true;
        if (!HasNetwork() || busy) return;
        busy = true;
        TryLogin(() =>
        {
            reconnectBackGround = false;
            accountBuf = account;
            ipBuf = ip;
            portBuf = port;
            gamePortBuf = gamePort;
            localSaveAccountName = account;
            ConnectGameServer(ip, gamePort);
            Net.OnAccountLogin();
            NetLinkWin.Show(0);
        });
    }

    public void ReAccountLogin()
    {
        if (busy) return;
        busy = true;
        TryLogin(() =>
        {
            reconnectBackGround = true;
            ConnectGameServer(ipBuf, gamePortBuf);
            NetLinkWin.Show();
        });
    }

    /// <summary>Clears the busy flag after an exception, so that the player can try again.</summary>
    void TryLogin(Action steps)
    {
        try { steps(); }
        catch (Exception failure)
        {
            LogBook.Exception(failure, nameof(LoginModel));
            busy = false;
        }
    }

    /// <summary>Returns false and informs the player if there is no network.</summary>
    internal static bool HasNetwork()
    {
        if (DeviceFacts.Reach != Reachability.None) return true;
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("L1116"));
        return false;
    }

    /// <summary>Handles the answer of an account service: "OK", or a message for the player after a "|".</summary>
    public void OnAccountLogin(bool ok, string result)
    {
        var pieces = result?.Split('|') ?? [];
        if (ok && pieces is ["OK", ..])
        {
            localSaveAccountName = accountBuf;
            TryLogin(() => ConnectGameServer(ipBuf, gamePortBuf));
            return;
        }
        busy = false;
        if (!ok) DebugEx.LogError(result);
        else if (string.IsNullOrEmpty(result)) ServerTipDetails.DisplayNormalTip(Language.Get("L1117"));
        else if (pieces is [_, var message, ..]) ServerTipDetails.DisplayNormalTip(message);
        NetLinkWin.Hide();
    }
}
