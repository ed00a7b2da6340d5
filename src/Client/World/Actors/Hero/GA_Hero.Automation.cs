using Vexal.UI;

// The hero's updates in each frame, and the position reports to the server.
public partial class GA_Hero
{
    /// <summary>Seconds between two synchronizations with the server's clock, and between two checks of the map's rules.</summary>
    const float ClockSyncSeconds = 60, MapRulesSeconds = 2;
    /// <summary>A dash ends after this time in seconds.</summary>
    const float MaxRushSeconds = 2;
    /// <summary>Squared distance that the hero walks between two position reports.</summary>
    const float ReportDistanceSquared = 0.25f;

    /// <summary>True on maps where auto-fight starts by itself.</summary>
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
        CheckMapRules();
        aiHandler.Update();
        if (Clocks.Real - m_LastGroundCheckTime > GroundCheckSeconds) ReturnToWalkableGround();
        if (Clocks.Real - m_LastSyncTickTime > ClockSyncSeconds)
        {
            Data.RequestWorldTick();
            m_LastSyncTickTime = Clocks.Real;
        }
        ReportPosition();
        HandleBossAttack();
        if (CrossServerUtility.IsCrossServerOneVsOne() && LockTarget is null or GActorNpcFight
            && GAMgr.Instance.GetTypeList(E_ActorClassType.Player) is [var rival, ..])
            LockTarget = rival;
    }

    const float GroundCheckSeconds = 1, GroundSearchRange = 10000;
    float m_LastGroundCheckTime;

    /// <summary>No path can start at a position that isn't walkable. If the hero is on one, he is moved to the nearest walkable position.</summary>
    void ReturnToWalkableGround()
    {
        m_LastGroundCheckTime = Clocks.Real;
        if (State != E_ActorState.Idle || s_MapSwitching || s_Flying || BeBeating || !WalkMap.IsOpen || WalkMap.IsFree(Pos)) return;
        if (!WalkMap.FindNearest(Pos, GroundSearchRange, out var near)) return;
        Pos = SnapToGround(near);
        UserInputHandler.Send_CB409_tagCMPyMove(0);
    }

    void CheckMapRules()
    {
        if (forceAutoFight || Clocks.Real - m_ChkOpenAutoEscapeTime <= MapRulesSeconds) return;
        forceAutoFight = DungeonOpenTimeConfig.Get(dungeonModel.GetDataMapIdByMapId(Data.baseData.MapID)) is { DoFight: 1 };
        m_ChkOpenAutoEscapeTime = Clocks.Real;
    }

    void ReportPosition()
    {
        if (!IsRun() && !IsIdle() && !UserInputHandler.isTouched || MathUtility.DistanceSqrtXZ(PrevPos, Pos) <= ReportDistanceSquared
            || !UserInputHandler.IsMoveValid())
            return;
        PrevPos = Pos;
        UserInputHandler.Send_CB409_tagCMPyMove(1);
    }

    /// <summary>During a boss fight the hero doesn't follow a player who has left the boss's area. He returns to the boss.</summary>
    void HandleBossAttack()
    {
        if (Data.extersion.bossState != 1 || LockTarget is not null || SelectTarget is not GA_Player rival
            || currentBossArea.IfAlive() is not { } bossArea
            || !bossArea.IsPosOut(rival.Pos))
            return;
        SelectTarget = null;
        if (atkBossID != 0) MapTransferUtility.Instance.StartTripToNpc((int)atkBossID, 0);
    }

    protected override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        if (IsRushing && (m_RushTime += Clocks.Step) > MaxRushSeconds) StopRush();
        if (Data.baseData.MapID == MapIds.SoulsDungeon) SelectNearbyCollectNpc();
    }

    void SelectNearbyCollectNpc()
    {
        const float near = 6;
        if (GAMgr.Instance.GetCloserCollectNpc(Pos) is not GA_NpcCollect npc || MathUtility.DistanceSqrtXZ(npc.Pos, Pos) >= near) return;
        bool isWalking = State is E_ActorState.AutoRun or E_ActorState.CtrlRun;
        // In this dungeon the player places defences by gathering. A defence that is already placed doesn't count as a target.
        var chosen = SelectTarget is GA_NpcFightNorm { IsDefender: true } ? null : SelectTarget;
        if (isWalking ? chosen is not (null or GA_NpcCollect) || chosen == npc : State != E_ActorState.Idle || chosen is not null) return;
        SelectTarget = npc;
        PrepareHandler.Instance.Arrive(npc);
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        UpdateAutoStartFight();
        HandleAutoHazyRegion();
    }

    /// <summary>Continues a trip or a quest, or starts auto-fight if there has been no input for a while.</summary>
    public void UpdateAutoStartFight() => HeroControl.Instance.Update(this);
}
