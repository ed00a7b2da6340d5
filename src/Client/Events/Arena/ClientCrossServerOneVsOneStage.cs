using Vexal.UI;

/// <summary>Runs a duel against a simulated opponent. The first to win two rounds wins the duel.</summary>
public partial class ClientCrossServerOneVsOneStage : ClientDungeonStage
{
    public const int PrepareSeconds = 3;
    const int SecondsAfterRound = 2, SecondsBeforeLeaving = 10, MaxSecondsWithoutOpponent = 10, HelperNpc = 15125;
    const float HelperHealth = 0.3f;

    static readonly Vector3 centre = new(15, 0, 11);

    readonly List<uint> roundWinners = [];
    readonly List<int> usedSkills = [];
    GA_PVPClientPlayer? opponent;
    GA_NpcClientFightNorm? helper;
    int round, opponentsCreated;
    /// <summary>True from the killing blow until the round is counted.</summary>
    bool isRoundEnding;
    bool isOpponentCreated, isFighting, isReconnected, isOver, hasResult;

    static uint HeroId => PlayerDatas.Instance.PlayerId;
    static Vector3 GetStartPosition(bool isHero) =>
        centre + (ClientCrossServerOneVsOne.myPlace == 1 == isHero ? -DuelRules.StartOffset : DuelRules.StartOffset);

    protected override Vector3? StartPosition => GetStartPosition(isHero: true);

    public override void Initialize()
    {
        base.Initialize();
        GA_PVPClientPlayer.AutoAI(false);
        GA_PVPClientPlayer.OnPVPResult += OnFighterKilled;
        PersonalEnemy.OnPlayerAppear += OnAppear;
        Skill.OnSkillCast += OnSkill;
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += OnReconnected;
        DTC0403_tagPlayerLoginLoadOK.mapInitOkEvent += OnMapInitOk;
        CrossServerOneVsOneModel.Instance.UpdatePkResultEvent += OnResult;
    }

    public override void UnInitialize()
    {
        GA_PVPClientPlayer.AutoAI(false);
        GA_PVPClientPlayer.OnPVPResult -= OnFighterKilled;
        PersonalEnemy.OnPlayerAppear -= OnAppear;
        Skill.OnSkillCast -= OnSkill;
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent -= OnReconnected;
        DTC0403_tagPlayerLoginLoadOK.mapInitOkEvent -= OnMapInitOk;
        CrossServerOneVsOneModel.Instance.UpdatePkResultEvent -= OnResult;
        RemoveHelper();
        opponent = null;
        base.UnInitialize();
        ClientCrossServerOneVsOne.StopClientCrossServerOneVsOne();
    }

    /// <summary>After a restart of the game the client has no state of the duel. The hero then leaves the map and loses the duel.</summary>
    protected override void Begin()
    {
        if (ClientCrossServerOneVsOne.isClientCrossServerOneVsOne) CreateOpponent(1); else ClientDungeonStageUtility.ExitNormalClientDungeon();
    }

    /// <summary>The opponent appears anew in each round: the server has removed his last object.</summary>
    void CreateOpponent(float health)
    {
        isOpponentCreated = true;
        var match = CrossServerLogin.Instance.oneVsOnePlayerData;
        var playerInfo = ClientCrossServerOneVsOne.GetRandomOpponentPlayerInfo(match.opponentJob, match.opponentName, match.opponentLevel,
            match.opponentMaxHp);
        playerInfo.hp = (uint)MathF.Max(1, playerInfo.maxHp * health);
        PersonalEnemy.Create(ClientCrossServerOneVsOne.OpponentNpc, GetStartPosition(isHero: false), playerInfo);
        int number = ++opponentsCreated;
        RunAfter(MaxSecondsWithoutOpponent, () => LeaveIfAlone(number));
    }

    /// <summary>The opponent doesn't appear if the server no longer knows the duel, for example after a restart. The hero then leaves.</summary>
    /// <param name="number">Number of the opponent who should have appeared. Nothing happens if the next one was already created.</param>
    void LeaveIfAlone(int number)
    {
        if (opponent is not null || number != opponentsCreated) return;
        if (GameNetSystem.Instance.netState == GameNetSystem.NetState.Connected) ClientCrossServerOneVsOne.StopClientCrossServerOneVsOne();
        else RunAfter(1, () => LeaveIfAlone(number));
    }

    void OnAppear(GA_PVPClientPlayer appeared)
    {
        opponent = appeared;
        if (Hero is { } hero && MathUtility.ForwardXZ(hero.Pos, appeared.Pos) is var towards && towards != default)
            appeared.Forward = appeared.destForward = towards;
        if (isFighting) { StartOpponentAI(); return; }
        if (round > 0) return;
        round = 1;
        ClientCrossServerOneVsOne.ShowOpponentLine("Hello");
        ClientCrossServerOneVsOne.FakeWaitFight(PrepareSeconds);
        RunAfter(PrepareSeconds, () =>
        {
            ClientCrossServerOneVsOne.FakeFightBegin();
            BeginRound();
        });
    }

    void BeginRound()
    {
        // On a slow connection the opponent's actor may not exist yet: tries again.
        if (opponent is null or { ActorInfo.serverDie: true }) { RunAfter(0.5, BeginRound); return; }
        isFighting = true;
        ClientCrossServerOneVsOne.FakeRoundBegin(round, roundWinners);
        StartOpponentAI();
        int running = round;
        RunAfter(DuelRules.MaxRoundSeconds, () => { if (isFighting && running == round) EndRound(HasHeroMoreHealth); });
    }

    void StartOpponentAI()
    {
        opponent?.StartRound(ClientCrossServerOneVsOne.duellist, round, centre, ClientCrossServerOneVsOne.lastUsedSkills);
        if (ClientCrossServerOneVsOne.duellist?.Habit == "Goose" && helper is null) CreateHelper();
        GA_PVPClientPlayer.AutoAI(true);
    }

    /// <summary>Decides a round that runs out of time. A tie counts for the hero.</summary>
    bool HasHeroMoreHealth => (Hero?.ActorInfo.RealHp ?? 0) >= (opponent?.ActorInfo.RealHp ?? 0);

    void OnFighterKilled(bool heroWins) { if (isFighting) EndRound(heroWins); }

    void EndRound(bool heroWins)
    {
        (isFighting, isRoundEnding) = (false, true);
        GA_PVPClientPlayer.AutoAI(false);
        RemoveHelper();
        RunAfter(SecondsAfterRound, () => CountRound(heroWins ? HeroId : ClientCrossServerOneVsOne.OPPONENT_PLAYERID));
    }

    void CountRound(uint winner)
    {
        isRoundEnding = false;
        roundWinners.Add(winner);
        bool over = roundWinners.Count(id => id == winner) >= DuelRules.RoundsToWin || round >= DuelRules.MaxRounds;
        ClientCrossServerOneVsOne.FakeRoundEnd(over, round, roundWinners);
        if (over) { End(); return; }
        round++;
        ResetFighters();
        RunAfter(PrepareSeconds, BeginRound);
    }

    /// <summary>Before the next round both fighters get full health and return to their start positions.</summary>
    void ResetFighters()
    {
        PersonalEnemy.ReleaseAll();
        DismissOpponent();
        GA_PVPClientPlayer.Reset();
        if (Hero is { } hero) hero.Pos = hero.PrevPos = GActor.SnapToGround(GetStartPosition(isHero: true));
        CreateOpponent(1);
    }

    /// <summary>The opponent's actor can still exist after the server has removed its object.</summary>
    void DismissOpponent()
    {
        if (opponent is { } oldOpponent && GAMgr.Instance.GetByCID(oldOpponent.ClientInstID) == oldOpponent) RemoveNpc(oldOpponent);
        opponent = null;
    }

    void End()
    {
        isOver = true;
        bool won = roundWinners[^1] == HeroId;
        GA_PVPClientPlayer.Reset();
        ClientCrossServerOneVsOne.lastUsedSkills = [.. usedSkills.Distinct()];
        ClientCrossServerOneVsOne.ShowOpponentLine(won ? "Lost" : "Won");
        Report();
    }

    void Report()
    {
        ClientCrossServerOneVsOne.ReportDungeonResult(new(TimeUtility.ServerNow, 0, (int)roundWinners[^1], round, [.. roundWinners],
            ClientCrossServerOneVsOne.opponentName));
        ClientCrossServerOneVsOne.FakeDungeonExit(SecondsBeforeLeaving);
        RunAfter(SecondsBeforeLeaving, LeaveWithResult);
    }

    /// <summary>
    /// Without a connection the server can't receive the result and would count the duel as lost. So the hero waits on the map until the client
    /// is connected again.
    /// </summary>
    void LeaveWithResult()
    {
        if (hasResult || GameNetSystem.Instance.netState == GameNetSystem.NetState.Connected) ClientCrossServerOneVsOne.StopClientCrossServerOneVsOne();
        else RunAfter(1, LeaveWithResult);
    }

    void OnResult() => hasResult = true;

    void OnSkill(uint casterId, int skill)
    {
        if (isFighting && casterId == HeroId && SkillConfig.Get(skill) is { FuncType: 1 }) usedSkills.Add(skill);
    }

    /// <summary>Creates the goose that fights beside an opponent with the habit "Goose".</summary>
    void CreateHelper()
    {
        if (opponent is null || GAMgr.Instance.ReqClntFightNpc<GA_NpcClientFightNorm>(HelperNpc, E_ActorGroup.Enemy) is not { } goose) return;
        goose.Pos = goose.BornPos = GActor.SnapToGround((opponent.Pos + centre) / 2);
        goose.LockTargetSID = HeroId;
        goose.heroAttacked = true;
        int health = (int)(opponent.ActorInfo.MaxHp * HelperHealth);
        goose.ActorInfo.ResetHp(health, 0, health, 0);
        goose.ActorInfo.SyncServerHp = (ulong)health;
        opponent.Helper = helper = goose;
    }

    void RemoveHelper()
    {
        if (helper is { } goose && GAMgr.Instance.GetByCID(goose.ClientInstID) == goose) RemoveNpc(goose);
        helper = null;
    }

    void OnReconnected() => isReconnected = true;

    /// <summary>
    /// After a reconnect the server has removed the opponent: he is created again with the health that he had. If the duel is already decided,
    /// the client sends the result again instead.
    /// </summary>
    void OnMapInitOk()
    {
        if (!isReconnected) return;
        isReconnected = false;
        GameNetSystem.Instance.SendInfo(new CA231_tagCMClientStartCustomScene());
        float health = opponent is { ActorInfo: { serverDie: false, MaxHp: > 0 } info } ? info.RealHp / (float)info.MaxHp : 1;
        PersonalEnemy.ClearAccountState();
        if (isOver && !hasResult)
        {
            StopAlarms();
            Report();
        }
        if (!isOpponentCreated || isOver || isRoundEnding) return;
        DismissOpponent();
        CreateOpponent(health);
        if (isFighting && Hero is { } hero) HeroControl.Instance.BeginFight(hero);
    }
}
