using Vexal.UI;

/// <summary>State before the login and after a logout.</summary>
public class NeverConnectState : NetState
{
    public override void OnEnter()
    {
        base.OnEnter();
        NetLinkWin.Hide();
    }
}

/// <summary>State after the connection was closed. The player decides in <see cref="DisconnectHintWin"/> how to continue.</summary>
public class DisconnectState : NetState
{
    public override void OnEnter()
    {
        base.OnEnter();
        NetLinkWin.Hide();
    }

    /// <summary>If a map was still loading, it has closed the question. At the login the player can close it himself.</summary>
    protected override void OnStep()
    {
        var (maps, windows) = (StageLoad.Instance, WindowCenter.Instance);
        if (maps.isLoading || maps.currentStage is null or LoginStage) return;
        if (!windows.IsOpen<DisconnectHintWin>() && !windows.IsWaitingToOpen(nameof(DisconnectHintWin))) windows.Open<DisconnectHintWin>();
    }
}

/// <summary>
/// State from the connection until the server has accepted the account. If the connection breaks during a reconnect, the client tries again until
/// the time is over. At the first login the player is asked.
/// </summary>
public class AccountLoginState : NetState
{
    /// <summary>Seconds until the client returns to the login screen, and between two attempts to connect.</summary>
    const float OVERTIME_THRESHOLD = 15, RetrySeconds = 2;
    float overTime, nextRetry;

    public override void OnEnter()
    {
        base.OnEnter();
        overTime = Clocks.Game + OVERTIME_THRESHOLD;
        nextRetry = Clocks.Game + RetrySeconds;
    }

    protected override void OnStep()
    {
        if (Net.netState != GameNetSystem.NetState.AccountLogin) return;
        if (Clocks.Game > overTime)
        {
            Net.LoginOut();
            ServerForceExitHintWin.reason = ServerForceExitHintWin.NoAnswer;
        }
        else if (!Net.mainSocketLost) return;
        else if (!LoginModel.Instance.reconnectBackGround) GiveUp();
        else if (Clocks.Game > nextRetry)
        {
            nextRetry = Clocks.Game + RetrySeconds;
            Net.Reconnect();
        }
    }
}

/// <summary>
/// State from the selection of a hero until he has entered the game. If the connection breaks, a reconnect starts again. At the first login the
/// player is asked.
/// </summary>
public class RoleLoginState : NetState
{
    /// <summary>The longest times for the next two fields.</summary>
    const float OVERTIME_THRESHOLD_1 = 20, OVERTIME_THRESHOLD_2 = 10;
    /// <summary>Seconds since the request for the hero, and since the server has prepared the map.</summary>
    float timer1, timer2;

    public override void OnEnter()
    {
        base.OnEnter();
        timer1 = timer2 = 0;
    }

    protected override void OnStep()
    {
        if (Net.netState != GameNetSystem.NetState.RoleLogin) return;
        if (Net.mainSocketLost && LoginModel.Instance.reconnectBackGround)
        {
            Net.Reconnect();
            return;
        }
        timer1 += Clocks.Step;
        if (StageLoad.Instance.IsServerPrepareOk(ServerType.Main)) timer2 += Clocks.Step;
        if (Net.mainSocketLost || timer1 > OVERTIME_THRESHOLD_1 || timer2 > OVERTIME_THRESHOLD_2) GiveUp();
    }
}
