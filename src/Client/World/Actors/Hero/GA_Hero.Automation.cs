using System.Collections;
using Vexal.UI;

// What the hero does when nobody tells him anything, and what he tells the server on his way.
public partial class GA_Hero
{
    /// <summary>Seconds between two questions for the server's clock, and between two looks at the rules of the map.</summary>
    const float TickEvery = 60, RulesEvery = 2;
    /// <summary>Seconds without anything to do until he fights: where the map wants it, and anywhere else.</summary>
    const float IdleInFight = 6, IdleAnywhere = 60;
    /// <summary>No dash lasts longer.</summary>
    const float LongestRush = 2;
    /// <summary>Squared: so far he goes between two reports.</summary>
    const float ReportEvery = 0.25f;

    /// <summary>On maps where the hero fights by himself from the start.</summary>
    public static bool forceAutoFight;

    /// <summary>Real times: he was busy; the player last steered, or ended the automatic fight.</summary>
    internal float forceAutoFightTime;
    public float calculAutoFightTime { get; private set; }
    float m_ChkOpenAutoEscapeTime, m_LastSyncTickTime, m_LastSkillTime;

    /// <summary>Seconds without the player's hand after which the hero defends himself.</summary>
    const float UnattendedAfter = 5;

    /// <summary>The player has neither steered nor used a skill nor ended the automatic fight just now, and has sent the hero nowhere.</summary>
    internal bool IsUnattended => !aiHandler.IsAuto() && !IsOnHisWay && Clocks.Real - MathF.Max(calculAutoFightTime, m_LastSkillTime) > UnattendedAfter;

    DungeonModel? m_DungeonModel;
    TaskModel? m_TaskModel;
    DungeonModel dungeonModel => m_DungeonModel ??= DungeonModel.Instance;
    TaskModel taskmodel => m_TaskModel ??= TaskModel.Instance;
    static PlayerDatas Data => PlayerDatas.Instance;

    protected override void OnUpdate()
    {
        base.OnUpdate();
        CheckForcedFight();
        aiHandler.Update();
        if (Clocks.Real - m_LastLookDownTime > LooksDownEvery) LookDown();
        if (Clocks.Real - m_LastSyncTickTime > TickEvery)
        {
            Data.RequestWorldTick();
            m_LastSyncTickTime = Clocks.Real;
        }
        ReportWay();
        HandleBossAttack();
        if (CrossServerUtility.IsCrossServerOneVsOne() && LockTarget is null or GActorNpcFight
            && GAMgr.Instance.GetTypeList(E_ActorClassType.Player) is [var rival, ..])
            LockTarget = rival;
    }

    const float LooksDownEvery = 1, Anywhere = 10000;
    float m_LastLookDownTime;

    /// <summary>Where nobody can stand no way begins: whatever has brought him there, he comes back to the nearest ground.</summary>
    void LookDown()
    {
        m_LastLookDownTime = Clocks.Real;
        if (State != E_ActorState.Idle || s_MapSwitching || s_Flying || BeBeating || !WalkMap.IsOpen || WalkMap.Free(Pos)) return;
        if (!WalkMap.Nearest(Pos, Anywhere, out var near)) return;
        Pos = OnGround(near);
        UserInputHandler.Send_CB409_tagCMPyMove(0);
    }

    void CheckForcedFight()
    {
        if (!forceAutoFight && Clocks.Real - m_ChkOpenAutoEscapeTime > RulesEvery)
        {
            forceAutoFight = DungeonOpenTimeConfig.Get(dungeonModel.GetDataMapIdByMapId(Data.baseData.MapID)) is { DoFight: 1 };
            m_ChkOpenAutoEscapeTime = Clocks.Real;
        }
        if (!forceAutoFight || aiHandler.IsAuto() || BossShowModel.BossShowing || CrossServerUtility.IsCrossServerOneVsOne() || MapArea.IsInMapArea(CurMapArea, Peaceful)) return;
        if (!IsIdle()) forceAutoFightTime = Clocks.Real;
        else if (Clocks.Real - forceAutoFightTime > IdleInFight) Behaviour.StartHandupAI();
    }

    void ReportWay()
    {
        if (!IsRun() && !IsIdle() && !UserInputHandler.isTouched || MathUtility.DistanceSqrtXZ(PrevPos, Pos) <= ReportEvery || !UserInputHandler.IsMoveValid())
            return;
        PrevPos = Pos;
        UserInputHandler.Send_CB409_tagCMPyMove(1);
    }

    /// <summary>Who runs out of a boss's den is not worth the boss.</summary>
    void HandleBossAttack()
    {
        if (Data.extersion.bossState != 1 || LockTarget is not null || SelectTarget is not GA_Player rival || currentBossArea.Live() is not { } den
            || !den.IsPosOut(rival.Pos))
            return;
        SelectTarget = null;
        if (atkBossID != 0) MapTransferUtility.Instance.LeadToNPC((int)atkBossID, 0);
    }

    protected override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        if (IsRushing && (m_RushTime += Clocks.Step) > LongestRush) StopRush();
        if (Data.baseData.MapID == MapIds.SoulsDungeon) ChooseWhatToGather();
    }

    void ChooseWhatToGather()
    {
        const float near = 6;
        if (GAMgr.Instance.GetCloserCollectNpc(Pos) is not GA_NpcCollect npc || MathUtility.DistanceSqrtXZ(npc.Pos, Pos) >= near) return;
        bool walks = State is E_ActorState.AutoRun or E_ActorState.CtrlRun;
        // One of his own watchmen does not keep him from setting up the next.
        var chosen = SelectTarget is GA_NpcFightNorm { IsDefended: true } ? null : SelectTarget;
        if (walks ? chosen is not (null or GA_NpcCollect) || chosen == npc : State != E_ActorState.Idle || chosen is not null) return;
        SelectTarget = npc;
        PrepareHandler.Instance.Arrive(npc);
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        UpdateAutoStartFight();
        HandleAutoHazyRegion();
    }

    const float Second = 2.5f;
    float timeType;
    /// <summary>He may set out for his quest; once in <see cref="Second"/>.</summary>
    bool isbool = true, m_Waits;

    bool IsLeftAlone => !NewBieCenter.Instance.inGuiding && TaskModel.IsOPenAutoResolve();
    bool MaySetOut => taskmodel.IsTaskMove() && IsLeftAlone && Clocks.Real - calculAutoFightTime > taskmodel.TaskAutoTime;

    /// <summary>Squared: so far one steps aside. Farther off he looks around, and no quest fetches him.</summary>
    const float Aside = 225;
    /// <summary>Where his player took him in hand.</summary>
    Vector3? m_SteeredFrom;

    void WatchPlayersHand()
    {
        if (m_SteeredFrom is not { } from) return;
        // A monster that is only marked is no fight in which he steps aside.
        bool fights = (LockTarget ?? SelectTarget) is GActorNpcFight { ActorInfo: { serverDie: false } info } && info.RealHp < info.RealMaxHp;
        if (fights || IsDungeon() || aiHandler.IsAuto() || MapTransferUtility.Instance.IsOnTrip) m_SteeredFrom = null;
        else if (MathUtility.DistanceSqrtXZ(from, Pos) > Aside)
        {
            m_SteeredFrom = null;
            taskmodel.LeadByPlayer();
        }
    }

    /// <summary>Goes on with the quest or begins to fight when his player has done nothing for a while.</summary>
    public void UpdateAutoStartFight()
    {
        if ((timeType += Clocks.Step) > Second) (timeType, isbool) = (0, true);
        WatchPlayersHand();
        if (!IsIdle()) m_LastGoingTime = Clocks.Real;
        if (DTCB105_tagMCPlayerWallow.forceOffLine || ActorInfo.serverDie) return;
        float idle = Clocks.Real - calculAutoFightTime;
        if (isbool && !m_Waits && MaySetOut && !IsOnHisWay) VexalGame.Instance.StartRoutine(Wait());
        if (idle <= IdleAnywhere || MapArea.IsInMapArea(CurMapArea, Peaceful) || IsDaZuo() || aiHandler.IsAuto() || AdventureStage.IsInAdventureStage
            || ClientDungeonStageUtility.isClientDungeon || !IsDungeon() && (taskmodel.GoesOnByItself || !TaskModel.IsWorldFree)
            || !HangUpSetModel.Instance.GetBool(HangUpSetModel.HangUpAutoBoolType.isAutoHangUp) || !IsLeftAlone)
            return;
        MapTransferUtility.Instance.Clear();
        Behaviour.StartHandupAI();
    }

    /// <summary>Wherever he goes, his player has sent him, or his quest already has.</summary>
    bool IsOnHisWay => State == E_ActorState.AutoRun || s_MapSwitching
        || MapTransferUtility.Instance.IsOnTrip && Clocks.Real - m_LastGoingTime < LongestRest;

    /// <summary>Seconds that a trip may rest, at a gate or after a blow; whoever stands longer will not arrive by it.</summary>
    const float LongestRest = 10;
    float m_LastGoingTime;

    IEnumerator Wait()
    {
        if (!WindowCenter.Instance.IsOpen("MainInterfaceWin") || WindowCenter.Instance.IsOpen("VipExperienceWin")) yield break;
        m_Waits = true;
        yield return WaitingForSecondConst.WaitMS1500;
        m_Waits = false;
        if (Data.extersion.bossState == 1 || aiHandler.IsAuto() || IsDungeon() || IsOnHisWay || !isbool || !MaySetOut) yield break;
        isbool = false;
        taskmodel.TaskMove(taskmodel.QuestInHand);
    }
}
