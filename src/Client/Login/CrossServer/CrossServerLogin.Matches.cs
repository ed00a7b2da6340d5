using Vexal.UI;

// Starts a login to the cross-server for an arena duel or a boss.
public partial class CrossServerLogin
{
    const float EnsureTime = 3, ValidTime = 30, RetrySeconds = 1;

    Clock? matchClock;

    public CrossServerLogin() => GameNetSystem.logOutEvent += CancelMatch;

    /// <summary>The current duel.</summary>
    public CrossServerOneVsOne oneVsOnePlayerData { get; private set; }

    /// <summary>Stores a new duel. It starts automatically after three seconds, unless the player starts it earlier.</summary>
    /// <param name="isClient">True if this client simulates the opponent.</param>
    public void UpdateCrossServerOneVsOneData(HC001_tagGCCrossRealmPKMatchOK matchOK, bool isClient)
    {
        var opponent = matchOK.MatchPlayer[0];
        oneVsOnePlayerData = new()
        {
            isClient = isClient,
            roomId = matchOK.RoomID,
            waitForLoginCrossServer = true,
            autoEnsureTime = Clocks.Game + EnsureTime,
            validTimeLimited = Clocks.Game + ValidTime,
            myName = matchOK.PlayerName,
            myJob = PlayerDatas.Instance.baseData.Job,
            myBornPoint = matchOK.Number,
            opponentPlayerId = (int)opponent.PlayerID,
            opponentName = opponent.PlayerName,
            opponentJob = opponent.Job,
            opponentLevel = opponent.LV,
            opponentMaxHp = (int)opponent.MaxHP,
            MaxProDef = (int)opponent.MaxProDef,
        };
        // Otherwise the timer of the last duel could start this one too early.
        Clock.Stop(matchClock);
        matchClock = Clock.AlarmAfter(EnsureTime, BeginDuel);
    }

    void BeginDuel()
    {
        if (!oneVsOnePlayerData.waitForLoginCrossServer) return;
        if (oneVsOnePlayerData.isClient) ClientCrossServerOneVsOne.StartClientCrossServerOneVsOne();
        else CrossServerOneVsOneLogin();
        // The hero is still loading a map, or the client is connecting again.
        if (oneVsOnePlayerData.waitForLoginCrossServer) matchClock = Clock.AlarmAfter(RetrySeconds, BeginDuel);
    }

    /// <summary>The player has logged out, so the duel doesn't start any more.</summary>
    internal void CancelMatch()
    {
        Clock.Stop(matchClock);
        SetWaitForLoginCrossServerState(false);
    }

    public void CrossServerOneVsOneLogin()
    {
        LoadingWin.isCrossServerOneVsOne = true;
        SetWaitForLoginCrossServerState(false);
        Enter();
    }

    public void CrossServerBossLogin() => Enter();

    void Enter()
    {
        WindowCenter.Instance.Open(nameof(LoadingWin));
        AccountLogin(Login.accountBuf, Net.crossServerData.ip, Net.crossServerData.port, false);
    }

    public void SetWaitForLoginCrossServerState(bool state) => oneVsOnePlayerData = oneVsOnePlayerData.SetWaitForLoginCrossServer(state);

    /// <summary>True while a duel is about to begin. The hero must not change the map then.</summary>
    public bool IsEnterCrossServerPreparing() => oneVsOnePlayerData.IsCrossServerOneVsOneEntering();
}
