using Vexal.UI;

/// <summary>
/// Checks whether the connections are still alive. If a server has been silent for too long, it is asked for an answer. If none arrives, the
/// client logs in again in the background, or asks the player if there is no network.
/// </summary>
public abstract class LivenessState : NetState
{
    protected const float OVERTIME_THRESHOLD = 12;
    const float AnswerSeconds = 3;

    bool connectedDetecting;
    Clock? clock;
    Reachability m_NetWorkReachability = Reachability.Mobile;

    protected abstract GameNetSystem.NetState OwnState { get; }
    protected virtual bool IsAlive => Net.mainSocketConnected && Net.timeSinceMainSocketLastProtocol <= OVERTIME_THRESHOLD;

    public Reachability netWorkReachability
    {
        get => m_NetWorkReachability;
        set
        {
            if (m_NetWorkReachability == value) return;
            m_NetWorkReachability = value;
            DetectConnected(AnswerSeconds);
        }
    }

    public override void OnEnter()
    {
        base.OnEnter();
        m_NetWorkReachability = DeviceFacts.Reach;
        NetLinkWin.Hide();
    }

    public override void OnExit()
    {
        StopDetecting();
        base.OnExit();
    }

    protected override void OnStep()
    {
        if (Net.netState == OwnState && !connectedDetecting && !IsAlive) DetectConnected(AnswerSeconds);
    }

    /// <summary>After the program was paused, the connections are always checked again, even if a check is already running.</summary>
    protected override void OnAppPause(bool paused)
    {
        if (!paused && Net.netState == OwnState) DetectConnected(AnswerSeconds);
    }

    public void DetectConnected(float seconds)
    {
        StopDetecting();
        connectedDetecting = true;
        SendHeartbeat();
        clock = Clock.AlarmAfter(seconds, OnDetectEnd);
    }

    protected virtual void SendHeartbeat() => Net.SendInfo(new C0104_tagCOnlineReturn());

    void OnDetectEnd()
    {
        connectedDetecting = false;
        if (IsAlive) return;
        if (DeviceFacts.Reach == Reachability.None) GiveUp();
        else Net.Reconnect();
    }

    void StopDetecting()
    {
        Clock.Stop(clock);
        clock = null;
        connectedDetecting = false;
    }
}

/// <summary>State while the player creates or selects a hero.</summary>
public class CreateOrSelectRoleState : LivenessState
{
    protected override GameNetSystem.NetState OwnState => GameNetSystem.NetState.CreateOrSelectRole;
}

/// <summary>State during the game. While the hero is on the cross-server, that connection is checked as well.</summary>
public class ConnectedState : LivenessState
{
    protected override GameNetSystem.NetState OwnState => GameNetSystem.NetState.Connected;

    protected override bool IsAlive => base.IsAlive
        && (!Net.crossServerConnected_Loigc || Net.crossServerSocketConnected && Net.timeSinceCrossServerSocketLastProtocol <= OVERTIME_THRESHOLD);

    protected override void OnStep()
    {
        base.OnStep();
        if (Net.crossServerSocketLost) CrossServerLogin.Instance.OnConnectionLost();
    }

    protected override void SendHeartbeat()
    {
        base.SendHeartbeat();
        if (Net.crossServerConnected_Loigc) Net.SendToCrossServer(new C0104_tagCOnlineReturn());
    }
}
