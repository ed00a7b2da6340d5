/// <summary>
/// A request that the server hasn't answered yet. Until then, another press must not send a second one. If the server refuses a request, there is no
/// answer. It sends at most a notice, which could belong to any request. That's why a heartbeat follows each request: the server handles everything
/// in its order, so when it replies to the heartbeat, it has answered or refused the request.
/// </summary>
/// <param name="timeout">Seconds after which the answer was lost, for example because the connection has broken.</param>
public sealed class PendingRequest(double timeout)
{
    /// <summary>Seconds until the next request after a refusal. The second press of a double click comes earlier.</summary>
    const double PauseAfterRefusal = 0.5;

    double timeoutAt;

    static GameNetSystem Net => GameNetSystem.Instance;

    public bool IsPending => Clocks.ExactReal < timeoutAt;

    /// <summary>Call this in the same frame as the method that sends the request.</summary>
    public void Begin()
    {
        double ownTimeout = timeoutAt = Clocks.ExactReal + timeout;
        // The heartbeat is sent one frame after the request. Requests with items wait while the bag is being sorted.
        ItemLogicUtility.Instance.RunWhenSorted(() => MainThread.Post(() => Net.SendInfo(new C0104_tagCOnlineReturn { OnReply = OnReply })));

        // While the hero is on the cross-server, answers come over that connection.
        void OnReply()
        {
            if (Net.crossServerSocketConnected) Net.SendToCrossServer(new C0104_tagCOnlineReturn { OnReply = OnHandled }); else OnHandled();
        }

        // Does nothing if the answer has arrived, or if a later request is pending.
        void OnHandled() { if (timeoutAt == ownTimeout) timeoutAt = Clocks.ExactReal + PauseAfterRefusal; }
    }

    /// <summary>Call this when the answer has arrived.</summary>
    public void End() => timeoutAt = 0;
}
