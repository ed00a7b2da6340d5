namespace Vexal.UI;

/// <summary>Carries a player from his account to a hero in the world.</summary>
public partial class LoginModel : Model
{
    /// <summary>The version of the client's records; servers expect this one.</summary>
    public const uint DwVersionNo = ScramblerKeys.Mask;

    static GameNetSystem Net => GameNetSystem.Instance;
    volatile bool m_Busy;

    /// <summary>An attempt is under way; others are ignored. The thread that connects clears it too.</summary>
    public bool busy { get => m_Busy; set => m_Busy = value; }
    public bool sdkLogined { get; set; }
    public bool reconnectBackGround { get; set; }
    public string accountBuf { get; private set; } = "";
    public string ipBuf { get; private set; } = "";
    public int portBuf { get; private set; }
    public int gamePortBuf { get; private set; }

    public override void Init() { }
    public override void UnInit() { }

    public void AccountLogin(string account, string ip, int port, int gamePort)
    {
        if (busy) return;
        busy = true;
        reconnectBackGround = false;
        (accountBuf, ipBuf, portBuf, gamePortBuf) = (account, ip, port, gamePort);
        ConnectGameServer(ip, gamePort);
        Net.OnAccountLogin();
        NetLinkWin.Show(0);
    }

    public void ReAccountLogin()
    {
        if (busy) return;
        busy = reconnectBackGround = true;
        ConnectGameServer(ipBuf, gamePortBuf);
        NetLinkWin.Show(0);
    }

    public void ConnectGameServer(string ip, int port) => Net.BeginConnectGameServer(ip, port, OnGameServerConnected);

    void OnGameServerConnected(bool ok)
    {
        if (ok) Net.SendInfo(new C0123_tagCClientPackVersion { Version = DwVersionNo });
        else busy = false;
    }

    public void AccessLogin(H0101_tagServerPrepared serverInfo) => Net.SendInfo(Get0101SendPackage(serverInfo));

    public C0101_tagCPlayerLogin Get0101SendPackage(H0101_tagServerPrepared serverInfo) => new()
    {
        IDType = 1, AccID = accountBuf, Version = serverInfo.Version, LineNO = 255, AccountID = 1000, Adult = 1,
    };

    public void CheckClientVersion() => Net.SendInfo(new C010D_tagCClientVersion { Version = "10.1000.1" });

    public void OnGetPlayerLoginInfo(byte type)
    {
        busy = false;
        if (type == 1 || reconnectBackGround) EnterWorld(type);
    }

    public void EnterWorld(int type)
    {
        Net.SendInfo(new C0108_tagCRoleLoginAsk { Type = (byte)type, ClientID = SDKUtility.Instance.RegistrationID });
        if (type == 2 && Net.netState != GameNetSystem.NetState.Connected) Net.OnEnterWorld();
    }
}
