using Vexal.UI;

// The ways to close connections. Even if something fails, the state and the busy flags are correct afterwards.
public partial class GameNetSystem
{
    /// <summary>
    /// Raised when the player returns to the login screen, before its map is loaded. A feature ends here what must not go on without a hero. A
    /// reconnect doesn't raise it.
    /// </summary>
    public static event Action? logOutEvent;

    static LoginModel Login => LoginModel.Instance;

    /// <summary>Closes both connections. The player decides how to continue.</summary>
    public void Disconnect()
    {
        CloseBoth();
        netState = NetState.DisConnected;
        ClearBusyFlags();
    }

    public void DisconnectCrossServer()
    {
        Close(crossServerSocket, crossSeverProtocolQueue);
        CrossServerLogin.Instance.GiveUp();
    }

    /// <summary>Logs in again in the background, with the account and address of the last login.</summary>
    public void Reconnect()
    {
        CloseBoth();
        netState = NetState.AccountLogin;
        ClearBusyFlags();
        Login.ReAccountLogin();
    }

    /// <summary>Closes both connections and returns to the login screen.</summary>
    public void LoginOut()
    {
        crossServerConnected_Loigc = false;
        CloseBoth();
        netState = NetState.NerverConnect;
        ClearBusyFlags();
        Signals.RaiseEach(logOutEvent);
        WindowJumpMgr.Instance.ClearJumpData();
        StageLoad.Instance.LoadClientMap(StageLoadProcessor.LoginMap);
        NetLinkWin.Hide();
    }

    static void ClearBusyFlags()
    {
        CrossServerLogin.Instance.GiveUp();
        CrossServerLogin.Instance.StopReconnect();
        Login.busy = false;
    }

    void CloseBoth()
    {
        StageLoad.Instance.CancelServerMaps();
        Close(mainSocket, mainProtocolQueue);
        Close(crossServerSocket, crossSeverProtocolQueue);
    }

    void Close(ClientSocket? socket, Queue<GameNetPackBasic> queue)
    {
        try
        {
            lock (NetLock)
            {
                socket?.CloseConnect();
                queue.Clear();
            }
        }
        catch (Exception failure) { LogBook.Exception(failure, nameof(GameNetSystem)); }
    }
}
