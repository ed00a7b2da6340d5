using Vexal.UI;

/// <summary>
/// Logs in to the cross-server, while the connection to the game server stays open. The normal login handlers forward the cross-server's records
/// to this class. After two attempts of 30 seconds the hero returns to his own server.
/// </summary>
public partial class CrossServerLogin : Singleton<CrossServerLogin>
{
    const float LoginTime = 30, SecondsBeforeReturn = 2;

    volatile bool m_Busy;
    Clock? loginOverTimeClock, reconnectClock;
    int reLoginTimes;
    float nextRetry;

    static GameNetSystem Net => GameNetSystem.Instance;
    static LoginModel Login => LoginModel.Instance;

    /// <summary>True from the start of a login until the server has sent the role. The connecting thread can also clear it.</summary>
    public bool busy { get => m_Busy; set => m_Busy = value; }
    public bool reconnectBackGround { get; set; }
    public string? ipBuf { get; private set; }
    public int gamePortBuf { get; private set; }
    public string? accountBuf { get; private set; }
    /// <summary>These two always have the same value and exist only for scripts.</summary>
    public int portBuf => 0;
    public string? passwordBuf => null;

    public void AccountLogin(string? account, string? ip, int gamePort, bool reconnectBackGround)
    {
        if (!LoginModel.HasNetwork() || busy) return;
        reLoginTimes = 0;
        busy = true;
        accountBuf = account;
        ipBuf = ip;
        gamePortBuf = gamePort;
        this.reconnectBackGround = reconnectBackGround;
        Connect();
    }

    public void ReAccountLogin()
    {
        if (busy) return;
        busy = true;
        if (++reLoginTimes >= 2)
        {
            ProcessLoginFailure();
            return;
        }
        reconnectBackGround = true;
        Connect();
    }

    /// <summary>
    /// Called in each frame while the connection is lost. If the hero hasn't arrived yet, the client tries again until the time of this attempt is
    /// over. If the server has sent him home meanwhile, it closes the next connection as well, and the client logs in at home.
    /// </summary>
    internal void OnConnectionLost()
    {
        if (loginOverTimeClock is null) return;
        if (Net.crossServerData.crossState != GameNetSystem.CrossServerState.Yes) EndAttempt();
        else if (Clocks.Game > nextRetry)
        {
            busy = true;
            OpenConnection();
        }
    }

    void EndAttempt()
    {
        busy = false;
        ReAccountLogin();
    }

    void Connect()
    {
        try
        {
            StopLoginOverTimeProcess();
            loginOverTimeClock = Clock.AlarmAfter(LoginTime, EndAttempt);
            OpenConnection();
        }
        catch (Exception failure)
        {
            LogBook.Info(failure);
            busy = false;
        }
    }

    void OpenConnection()
    {
        nextRetry = Clocks.Game + RetrySeconds;
        StageLoad.Instance.CancelServerMaps(ServerType.CrossSever);
        Net.BeginConnectCrossServer(ipBuf ?? "", gamePortBuf, OnGameServerConnected);
        NetLinkWin.Show(0);
    }

    public void StopLoginOverTimeProcess()
    {
        Clock.Stop(loginOverTimeClock);
        loginOverTimeClock = null;
    }

    /// <summary>Called when the connection was closed on purpose, so that there is no second attempt.</summary>
    internal void GiveUp()
    {
        StopLoginOverTimeProcess();
        busy = false;
    }

    /// <summary>Cancels the return to the hero's own server, if the player has left or is already being logged in again.</summary>
    internal void StopReconnect()
    {
        Clock.Stop(reconnectClock);
        reconnectClock = null;
    }

    void OnGameServerConnected(bool ok)
    {
        if (ok) Net.SendToCrossServer(new C0123_tagCClientPackVersion { Version = LoginModel.DwVersionNo });
        else busy = false;
    }

    public void AccessLogin(H0101_tagServerPrepared serverInfo) => SendAndWait(Login.Get0101SendPackage(serverInfo));

    public void CheckClientVersion() => SendAndWait(new C010D_tagCClientVersion { Version = "10.1000.1" });

    public void OnGetPlayerLoginInfo(byte type)
    {
        NetLinkWin.Hide();
        busy = false;
        if (LoginModel.HasNetwork()) SendAndWait(new C0108_tagCRoleLoginAsk { Type = type, ClientID = SDKUtility.Instance.RegistrationID });
    }

    /// <summary>Tells the cross-server that the program ends.</summary>
    [PublicApi] public void OnApplicationOut() => Net.SendToCrossServer(new C0103_tagCPlayerLogOut { Type = 1 });

    static void SendAndWait(GameNetPackBasic record)
    {
        Net.SendToCrossServer(record);
        NetLinkWin.Show(0);
    }

    void ProcessLoginFailure()
    {
        GiveUp();
        ExceptionCatcher.ReportException("登录跨服出现异常", StringUtility.Contact("角色:", PlayerDatas.Instance.baseData.PlayerName, ";",
            "本机网络：", DeviceFacts.Reach, ";", "Socket链接状态:", Net.crossServerSocketConnected, ";", "0102记录:", StageLoadTimeOutCatcher.package0102));
        Net.SendInfo(new CC003_tagCGForceQuitCrossState());
        Net.crossServerConnected_Loigc = false;
        StopReconnect();
        reconnectClock = Clock.AlarmAfter(SecondsBeforeReturn, Net.Reconnect);
    }
}
