using Vexal.UI;

// What starts a cross-server login: a duel that was found, or a boss.
public partial class CrossServerLogin
{
    const float EnsureTime = 3, ValidTime = 30;

    Clock? matchClock;

    /// <summary>The current duel.</summary>
    public CrossServerOneVsOne oneVsOnePlayerData { get; private set; }

    /// <summary>A duel was found. It begins by itself after three seconds, unless the player was faster.</summary>
    /// <param name="isClient">The opponent is played by this client.</param>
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
        // Else the alarm of the last duel would start this one early.
        Clock.Stop(matchClock);
        matchClock = Clock.AlarmAfter(EnsureTime, BeginDuel);
    }

    void BeginDuel()
    {
        if (!oneVsOnePlayerData.waitForLoginCrossServer) return;
        if (oneVsOnePlayerData.isClient) ClientCrossServerOneVsOne.StartClientCrossServerOneVsOne();
        else CrossServerOneVsOneLogin();
    }

    /// <summary>The player left the game: the duel does not drag him back.</summary>
    internal void ForgetMatch()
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

    /// <summary>A duel is about to begin: nothing else may take the hero away.</summary>
    public bool IsEnterCrossServerPreparing() => oneVsOnePlayerData.IsCrossServerOneVsOneEntering();
}
