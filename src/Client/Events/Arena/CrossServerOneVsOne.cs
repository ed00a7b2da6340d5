/// <summary>The current duel on the cross-server.</summary>
public struct CrossServerOneVsOne
{
    public bool isClient;
    public int roomId;
    public bool waitForLoginCrossServer;
    /// <summary>In game time: when the duel begins by itself, and until when it can.</summary>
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
