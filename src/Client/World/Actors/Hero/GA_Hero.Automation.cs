using Vexal.UI;

// What the hero does in each frame, and what he reports to the server on his way.
public partial class GA_Hero
{
    /// <summary>Seconds between two questions for the server's clock, and between two looks at the rules of the map.</summary>
    const float TickEvery = 60, RulesEvery = 2;
    /// <summary>No dash lasts longer.</summary>
    const float LongestRush = 2;
    /// <summary>Squared: so far he goes between two reports.</summary>
    const float ReportEvery = 0.25f;

    /// <summary>On maps where the hero fights by himself from the start.</summary>
    public static bool forceAutoFight;

    float m_ChkOpenAutoEscapeTime, m_LastSyncTickTime;

    DungeonModel? m_DungeonModel;
    TaskModel? m_TaskModel;
    DungeonModel dungeonModel => m_DungeonModel ??= DungeonModel.Instance;
    TaskModel taskmodel => m_TaskModel ??= TaskModel.Instance;
    static PlayerDatas Data => PlayerDatas.Instance;

    protected override void OnUpdate()
    {
        base.OnUpdate();
        ReadMapRules();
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

    void ReadMapRules()
    {
        if (forceAutoFight || Clocks.Real - m_ChkOpenAutoEscapeTime <= RulesEvery) return;
        forceAutoFight = DungeonOpenTimeConfig.Get(dungeonModel.GetDataMapIdByMapId(Data.baseData.MapID)) is { DoFight: 1 };
        m_ChkOpenAutoEscapeTime = Clocks.Real;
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

    /// <summary>Goes on with a trip or a quest, or begins to fight when the player has done nothing for a while.</summary>
    public void UpdateAutoStartFight() => HeroControl.Instance.Update(this);
}
