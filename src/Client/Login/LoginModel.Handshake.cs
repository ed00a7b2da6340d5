namespace Vexal.UI;

// Answers the server's login records, up to the request for the hero.
public partial class LoginModel
{
    const int NoRole = 1, HasRole = 2;

    LogicUpdate? waitForConfigInited;

    public void ConnectGameServer(string ip, int port) => Net.BeginConnectGameServer(ip, port, OnGameServerConnected);

    /// <summary>Runs on the connection's thread, so it must not access windows or other features.</summary>
    void OnGameServerConnected(bool ok)
    {
        if (ok) Net.SendInfo(new C0123_tagCClientPackVersion { Version = DwVersionNo });
        else busy = false;
    }

    public void AccessLogin(H0101_tagServerPrepared serverInfo) => Net.SendInfo(Get0101SendPackage(serverInfo));
    public void CheckClientVersion() => Net.SendInfo(new C010D_tagCClientVersion { Version = ClientVersion });

    public void OnGetPlayerLoginInfo(byte type)
    {
        busy = false;
        if (type == NoRole)
        {
            NetLinkWin.Hide();
            EnterWorld(NoRole);
            // After a reconnect the player goes on creating his hero. Loading the scene again would replace the job and the name that he has chosen.
            bool isCreating = reconnectBackGround && StageLoad.Instance.currentStage is CreateRoleStage;
            reconnectBackGround = false;
            if (!isCreating) StageLoad.Instance.LoadClientMap(StageLoadProcessor.CreateRoleMap);
        }
        // If the window for creating a hero is still open after a reconnect, the server has created him, but its answer was lost.
        else if (type == HasRole && reconnectBackGround) EnterWorld(HasRole);
        else if (type == HasRole && !onCreateRole)
        {
            NetLinkWin.Hide();
            StageLoad.Instance.LoadClientMap(StageLoadProcessor.SelectRoleMap);
        }
        OperationLogCollect.Instance.RecordDeviceDetails();
    }

    /// <summary>Requests the hero, or the creation of one. His records need the tables, so the request is sent only after they are loaded.</summary>
    public void EnterWorld(int type)
    {
        if (!HasNetwork())
        {
            NetLinkWin.Hide();
            return;
        }
        NetLinkWin.Show();
        waitForConfigInited?.Destroy();
        waitForConfigInited = null;
        if (ConfigInitiator.done)
        {
            RequestRole(type);
            return;
        }
        var wait = waitForConfigInited = new(LogicUpdate.MinStepSeconds);
        wait.Start(() =>
        {
            if (!ConfigInitiator.done) return;
            RequestRole(type);
            wait.Destroy();
        });
    }

    static void RequestRole(int type)
    {
        Net.SendInfo(new C0108_tagCRoleLoginAsk { Type = (byte)type, ClientID = Sdk.RegistrationID });
        // The server sends nothing more until the player has created a hero.
        if (type == NoRole) NetLinkWin.Hide();
        if (type == HasRole && Net.netState != GameNetSystem.NetState.Connected) Net.OnEnterWorld();
    }
}
