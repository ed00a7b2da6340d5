using Vexal.UI;

/// <summary>Runs a duel against a simulated opponent. The first to win two rounds wins the duel.</summary>
public partial class ClientCrossServerOneVsOneStage : ClientDungeonStage
{
    public const int Prepares = 3;
    const int Rests = 2, LeavesAfter = 10, Goose = 15125;
    const float Apart = 4.5f, HelperHealth = 0.3f;

    static readonly Vector3 middle = new(15, 0, 11);

    readonly List<uint> winners = [];
    readonly List<int> used = [];
    GA_PVPClientPlayer? opponent;
    GA_NpcClientFightNorm? helper;
    int round;
    /// <summary>True from the killing blow until the round is counted.</summary>
    bool isRoundEnding;
    bool isOpponentCalled, fights, isReconnected, isOver, hasResult;

    static uint HeroId => PlayerDatas.Instance.PlayerId;
    static Vector3 Side(bool own) => middle + new Vector3(ClientCrossServerOneVsOne.myPlace == 1 == own ? -Apart : Apart, 0, 0);

    protected override Vector3? Arrival => Side(own: true);

    public override void Initialize()
    {
        base.Initialize();
        GA_PVPClientPlayer.AutoAI(false);
        GA_PVPClientPlayer.OnPVPResult += OnFall;
        PersonalEnemy.OnPlayerAppear += OnAppear;
        Skill.OnSkillCast += OnSkill;
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += OnLineLost;
        DTC0403_tagPlayerLoginLoadOK.mapInitOkEvent += OnMapInitOk;
        CrossServerOneVsOneModel.Instance.UpdatePkResultEvent += OnResult;
    }

    public override void UnInitialize()
    {
        GA_PVPClientPlayer.AutoAI(false);
        GA_PVPClientPlayer.OnPVPResult -= OnFall;
        PersonalEnemy.OnPlayerAppear -= OnAppear;
        Skill.OnSkillCast -= OnSkill;
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent -= OnLineLost;
        DTC0403_tagPlayerLoginLoadOK.mapInitOkEvent -= OnMapInitOk;
        CrossServerOneVsOneModel.Instance.UpdatePkResultEvent -= OnResult;
        SendHelperAway();
        opponent = null;
        base.UnInitialize();
        ClientCrossServerOneVsOne.StopClientCrossServerOneVsOne();
    }

    /// <summary>After a restart of the game the client has no state of the duel. The hero then leaves the map and loses the duel.</summary>
    protected override void Begin()
    {
        if (ClientCrossServerOneVsOne.isClientCrossServerOneVsOne) Call(1); else ClientDungeonStageUtility.ExitNormalClientDungeon();
    }

    /// <summary>The opponent appears anew in each round: the server has removed his last object.</summary>
    void Call(float health)
    {
        isOpponentCalled = true;
        var match = CrossServerLogin.Instance.oneVsOnePlayerData;
        var who = ClientCrossServerOneVsOne.GetRandomOpponentPlayerInfo(match.opponentJob, match.opponentName, match.opponentLevel,
            match.opponentMaxHp);
        who.hp = (uint)MathF.Max(1, who.maxHp * health);
        PersonalEnemy.Create(ClientCrossServerOneVsOne.OpponentNpc, Side(own: false), who);
    }

    void OnAppear(GA_PVPClientPlayer appeared)
    {
        opponent = appeared;
        if (Hero is { } hero && MathUtility.ForwardXZ(hero.Pos, appeared.Pos) is var towards && towards != default)
            appeared.Forward = appeared.destForward = towards;
        if (fights) { Arm(); return; }
        if (round > 0) return;
        round = 1;
        ClientCrossServerOneVsOne.Speak("Hello");
        ClientCrossServerOneVsOne.FakeWaitFight(Prepares);
        After(Prepares, () =>
        {
            ClientCrossServerOneVsOne.FakeFightBegin();
            BeginRound();
        });
    }

    void BeginRound()
    {
        // On a slow connection the opponent's actor may not exist yet: tries again.
        if (opponent is null or { ActorInfo.serverDie: true }) { After(0.5, BeginRound); return; }
        fights = true;
        ClientCrossServerOneVsOne.FakeRoundBegin(round, winners);
        Arm();
        int running = round;
        After(DuelRules.RoundLasts, () => { if (fights && running == round) EndRound(HeroLeads); });
    }

    void Arm()
    {
        opponent?.Fight(ClientCrossServerOneVsOne.duellist, round, middle, ClientCrossServerOneVsOne.learned);
        if (ClientCrossServerOneVsOne.duellist?.Habit == "Goose" && helper is null) CallHelper();
        GA_PVPClientPlayer.AutoAI(true);
    }

    /// <summary>Decides a round that runs out of time. A tie counts for the hero.</summary>
    bool HeroLeads => (Hero?.ActorInfo.RealHp ?? 0) >= (opponent?.ActorInfo.RealHp ?? 0);

    void OnFall(bool heroWins) { if (fights) EndRound(heroWins); }

    void EndRound(bool heroWins)
    {
        (fights, isRoundEnding) = (false, true);
        GA_PVPClientPlayer.AutoAI(false);
        SendHelperAway();
        After(Rests, () => Settle(heroWins ? HeroId : ClientCrossServerOneVsOne.OPPONENT_PLAYERID));
    }

    void Settle(uint winner)
    {
        isRoundEnding = false;
        winners.Add(winner);
        bool over = winners.Count(id => id == winner) >= DuelRules.RoundsToWin || round >= DuelRules.MostRounds;
        ClientCrossServerOneVsOne.FakeRoundEnd(over, round, winners);
        if (over) { End(); return; }
        round++;
        Restore();
        After(Prepares, BeginRound);
    }

    /// <summary>Before the next round both fighters get full health and return to their start positions.</summary>
    void Restore()
    {
        PersonalEnemy.ReleaseAll();
        DismissOpponent();
        GA_PVPClientPlayer.Reset();
        if (Hero is { } hero) hero.Pos = hero.PrevPos = GActor.OnGround(Side(own: true));
        Call(1);
    }

    /// <summary>The opponent's actor can still exist after the server has removed its object.</summary>
    void DismissOpponent()
    {
        if (opponent is { } gone && GAMgr.Instance.GetByCID(gone.ClientInstID) == gone) Dismiss(gone);
        opponent = null;
    }

    void End()
    {
        isOver = true;
        bool won = winners[^1] == HeroId;
        GA_PVPClientPlayer.Reset();
        ClientCrossServerOneVsOne.learned = [.. used.Distinct()];
        ClientCrossServerOneVsOne.Speak(won ? "Lost" : "Won");
        Report();
    }

    void Report()
    {
        ClientCrossServerOneVsOne.ReportDungeonResult(new(TimeUtility.ServerNow, 0, (int)winners[^1], round, [.. winners],
            ClientCrossServerOneVsOne.opponentName));
        ClientCrossServerOneVsOne.FakeDungeonExit(LeavesAfter);
        After(LeavesAfter, LeaveWithResult);
    }

    /// <summary>
    /// Without a connection the server can't receive the result and would count the duel as lost. So the hero waits on the map until the client
    /// is connected again.
    /// </summary>
    void LeaveWithResult()
    {
        if (hasResult || GameNetSystem.Instance.netState == GameNetSystem.NetState.Connected) ClientCrossServerOneVsOne.StopClientCrossServerOneVsOne();
        else After(1, LeaveWithResult);
    }

    void OnResult() => hasResult = true;

    void OnSkill(uint who, int skill) { if (fights && who == HeroId && SkillConfig.Get(skill) is { FuncType: 1 }) used.Add(skill); }

    /// <summary>Creates the goose that fights beside an opponent with the habit "Goose".</summary>
    void CallHelper()
    {
        if (opponent is null || GAMgr.Instance.ReqClntFightNpc<GA_NpcClientFightNorm>(Goose, E_ActorGroup.Enemy) is not { } goose) return;
        goose.Pos = goose.BornPos = GActor.OnGround((opponent.Pos + middle) / 2);
        goose.LockTargetSID = HeroId;
        goose.heroAttacked = true;
        int health = (int)(opponent.ActorInfo.MaxHp * HelperHealth);
        goose.ActorInfo.ResetHp(health, 0, health, 0);
        goose.ActorInfo.SyncServerHp = (ulong)health;
        opponent.Helper = helper = goose;
    }

    void SendHelperAway()
    {
        if (helper is { } goose && GAMgr.Instance.GetByCID(goose.ClientInstID) == goose) Dismiss(goose);
        helper = null;
    }

    void OnLineLost() => isReconnected = true;

    /// <summary>
    /// After a reconnect the server has removed the opponent: he is created again with the health that he had. If the duel is already decided,
    /// the client sends the result again instead.
    /// </summary>
    void OnMapInitOk()
    {
        if (!isReconnected) return;
        isReconnected = false;
        GameNetSystem.Instance.SendInfo(new CA231_tagCMClientStartCustomScene());
        float left = opponent is { ActorInfo: { serverDie: false, MaxHp: > 0 } info } ? info.RealHp / (float)info.MaxHp : 1;
        PersonalEnemy.Forget();
        if (isOver && !hasResult)
        {
            StopAlarms();
            Report();
        }
        if (!isOpponentCalled || isOver || isRoundEnding) return;
        DismissOpponent();
        Call(left);
        if (fights) Hero?.Behaviour.StartHandupAI();
    }
}
