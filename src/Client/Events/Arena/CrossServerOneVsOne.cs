/// <summary>
/// The current duel in the cross-server arena. <c>isClient</c> means that this client simulates the opponent. <c>MaxProDef</c> is the opponent's
/// maximum shield.
/// </summary>
public struct CrossServerOneVsOne
{
    public bool isClient;
    public int roomId;
    public bool waitForLoginCrossServer;
    /// <summary>Both in game time: when the client accepts the match automatically, and when the match expires.</summary>
    public float autoEnsureTime, validTimeLimited;
    public string myName;
    public int myJob, myBornPoint, opponentPlayerId;
    public string opponentName;
    public int opponentJob, opponentLevel, opponentMaxHp, MaxProDef;

    public CrossServerOneVsOne SetWaitForLoginCrossServer(bool flag)
    {
        waitForLoginCrossServer = flag;
        return this;
    }

    public readonly bool IsCrossServerOneVsOneEntering() => autoEnsureTime > Clocks.Game;
}
