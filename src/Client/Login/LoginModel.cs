namespace Vexal.UI;

/// <summary>
/// Carries a player from his account to a hero in the world: remembers who he is and which server he chose, connects, and
/// answers each step of the server's questions.
/// </summary>
public partial class LoginModel : Model
{
    /// <summary>The version of the client's records; servers expect this one.</summary>
    public const uint DwVersionNo = ScramblerKeys.Mask;
    const string ClientVersion = "10.1000.1";

    /// <summary>Two copies of the game on one machine each remember their own player.</summary>
    public static readonly string USER_ACCOUNT = StoreRoots.Persistent + "UserAccount";

    volatile bool m_Busy;

    static GameNetSystem Net => GameNetSystem.Instance;
    static SDKUtility Sdk => SDKUtility.Instance;

    /// <summary>An attempt is under way; others are ignored. The thread that connects clears it too.</summary>
    public bool busy { get => m_Busy; set => m_Busy = value; }
    /// <summary>The platform has let an account in.</summary>
    public bool sdkLogined { get; set; }
    public SDKUtility.Qd_LoginOk? sdkLoginResult { get; set; }
    public SDKUtility.Qd_CheckIDAuthentication sdkIDCheckIDAuthentication { get; private set; }
    /// <summary>The player is logged in again behind the scenes.</summary>
    public bool reconnectBackGround { get; set; }
    /// <summary>The window where heroes are made is open.</summary>
    public bool onCreateRole { get; set; }
    /// <summary>Somebody has pressed start in this run: the chosen server stays chosen.</summary>
    public bool isLogined { get; private set; }

    public string accountBuf { get; private set; } = "";
    public string ipBuf { get; private set; } = "";
    public int portBuf { get; private set; }
    /// <summary>The port that the game connects to.</summary>
    public int gamePortBuf { get; private set; }

    /// <summary>The account was bound to a phone number.</summary>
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
        (sdkLoginResult, sdkLogined) = (null, false);
        Net.LoginOut();
    }

    public void OnSDKAccountBindOk()
    {
        if (sdkLoginResult is not null) sdkLoginResult.phone = 1;
        Signals.RaiseEach(accountBindOkEvent);
    }

    public void OnGetIDAuthenticationInfo(SDKUtility.Qd_CheckIDAuthentication info) => sdkIDCheckIDAuthentication = info;

    void OnApplicationOut() => Net.SendInfo(new C0103_tagCPlayerLogOut { Type = 1 });

    /// <summary>With the platform's account; without one the platform is asked to log in first.</summary>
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
        Attempt(() =>
        {
            reconnectBackGround = false;
            (accountBuf, ipBuf, portBuf, gamePortBuf) = (account, ip, port, gamePort);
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
        Attempt(() =>
        {
            reconnectBackGround = true;
            ConnectGameServer(ipBuf, gamePortBuf);
            NetLinkWin.Show();
        });
    }

    /// <summary>A step that fails must not leave the player locked out of the next attempt.</summary>
    void Attempt(Action steps)
    {
        try { steps(); }
        catch (Exception failure)
        {
            LogBook.Exception(failure, nameof(LoginModel));
            busy = false;
        }
    }

    /// <summary>Without one the player is told.</summary>
    internal static bool HasNetwork()
    {
        if (DeviceFacts.Reach != Reachability.None) return true;
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("L1116"));
        return false;
    }

    /// <summary>The answer to a typed account that a service has checked: "OK", or "|" and what to tell the player.</summary>
    public void OnAccountLogin(bool ok, string result)
    {
        var pieces = result?.Split('|') ?? [];
        if (ok && pieces is ["OK", ..])
        {
            localSaveAccountName = accountBuf;
            Attempt(() => ConnectGameServer(ipBuf, gamePortBuf));
            return;
        }
        busy = false;
        if (!ok) DebugEx.LogError(result);
        else if (string.IsNullOrEmpty(result)) ServerTipDetails.DisplayNormalTip(Language.Get("L1117"));
        else if (pieces is [_, var message, ..]) ServerTipDetails.DisplayNormalTip(message);
        NetLinkWin.Hide();
    }
}
