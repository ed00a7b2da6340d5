using Vexal.UI;

/// <summary>
/// Watches whether the connections still live. When one falls silent the server is asked for a sign of life; without one in
/// time the client logs in again behind the scenes, or gives up when there is no network at all.
/// </summary>
public abstract class LivenessState : NetState
{
    protected const float OVERTIME_THRESHOLD = 12;
    const float AnswerTime = 3;

    bool connectedDetecting;
    Clock? clock;
    Reachability m_NetWorkReachability = Reachability.Mobile;

    protected abstract GameNetSystem.NetState Mine { get; }
    protected virtual bool Healthy => Net.mainSocketConnected && Net.timeSinceMainSocketLastProtocol <= OVERTIME_THRESHOLD;

    public Reachability netWorkReachability
    {
        get => m_NetWorkReachability;
        set
        {
            if (m_NetWorkReachability == value) return;
            m_NetWorkReachability = value;
            DetectConnected(AnswerTime);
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
        if (Net.netState == Mine && !connectedDetecting && !Healthy) DetectConnected(AnswerTime);
    }

    /// <summary>Back from a pause: nobody knows what became of the connections, not even when a question is already out.</summary>
    protected override void OnAppPause(bool paused)
    {
        if (!paused && Net.netState == Mine) DetectConnected(AnswerTime);
    }

    public void DetectConnected(float seconds)
    {
        StopDetecting();
        connectedDetecting = true;
        Ask();
        clock = Clock.AlarmAfter(seconds, OnDetectEnd);
    }

    protected virtual void Ask() => Net.SendInfo(new C0104_tagCOnlineReturn());

    void OnDetectEnd()
    {
        connectedDetecting = false;
        if (Healthy) return;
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

/// <summary>In the screens where a hero is made or chosen.</summary>
public class CreateOrSelectRoleState : LivenessState
{
    protected override GameNetSystem.NetState Mine => GameNetSystem.NetState.CreateOrSelectRole;
}

/// <summary>In the world. While the hero is on the cross-server, its connection counts as much as the other.</summary>
public class ConnectedState : LivenessState
{
    protected override GameNetSystem.NetState Mine => GameNetSystem.NetState.Connected;

    protected override bool Healthy => base.Healthy
        && (!Net.crossServerConnected_Loigc || Net.crossServerSocketConnected && Net.timeSinceCrossServerSocketLastProtocol <= OVERTIME_THRESHOLD);

    protected override void Ask()
    {
        base.Ask();
        if (Net.crossServerConnected_Loigc) Net.SendToCrossServer(new C0104_tagCOnlineReturn());
    }
}
