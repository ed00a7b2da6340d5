using Vexal.UI;

// The four ways to close. Whatever fails on the way, the state and the busy flags are right afterwards.
public partial class GameNetSystem
{
    static LoginModel Login => LoginModel.Instance;

    /// <summary>The connection is given up; the player decides what comes next.</summary>
    public void Disconnect()
    {
        CloseBoth();
        netState = NetState.DisConnected;
        NobodyIsBusy();
    }

    public void DisconnectCrossServer()
    {
        Close(crossServerSocket, crossSeverProtocolQueue);
        CrossServerLogin.Instance.GiveUp();
    }

    /// <summary>Logs in again behind the scenes, with the account and address of the last login.</summary>
    public void Reconnect()
    {
        CloseBoth();
        netState = NetState.AccountLogin;
        NobodyIsBusy();
        Login.ReAccountLogin();
    }

    /// <summary>Back to the login screen.</summary>
    public void LoginOut()
    {
        crossServerConnected_Loigc = false;
        CloseBoth();
        netState = NetState.NerverConnect;
        NobodyIsBusy();
        CrossServerLogin.Instance.ForgetMatch();
        WindowJumpMgr.Instance.ClearJumpData();
        StageLoad.Instance.LoadOwnMap(StageLoadProcessor.LoginMap);
        NetLinkWin.Hide();
    }

    static void NobodyIsBusy()
    {
        CrossServerLogin.Instance.GiveUp();
        CrossServerLogin.Instance.StopReconnect();
        Login.busy = false;
    }

    void CloseBoth()
    {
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
