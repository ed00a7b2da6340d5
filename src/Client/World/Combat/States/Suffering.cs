/// <summary>The actor flinches and stops walking.</summary>
public partial class Hurt_3 : SMB_Base
{
    public override void OnEnter(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        if (actor.State == E_ActorState.AutoRun) actor.StopPathFind();
    }
}

/// <summary>The actor is knocked down. If it is still alive, it gets up afterwards.</summary>
public partial class HurtDown_800 : Hurt_3
{
    public override void OnExit(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        if (!actor.ActorInfo.serverDie) actor.Idle();
    }
}

public partial class Stun_5 : SMB_Base;
public partial class Dazuo_100 : SMB_Base;

/// <summary>Gathering. The weapon is hidden meanwhile.</summary>
public partial class Collect_400 : SMB_Base
{
    public override void OnEnter(GActor actor, AnimationStateMachine machine, StateInfo state, int layer) =>
        (actor as GActorPlayerBase)?.ShowOrHideWeapon(false);
    public override void OnExit(GActor actor, AnimationStateMachine machine, StateInfo state, int layer) =>
        (actor as GActorPlayerBase)?.ShowOrHideWeapon(true);
}

/// <summary>
/// Death of a monster: the last hit throws it away from its killer, it lies on the ground for a moment, and then it sinks into the ground.
/// </summary>
public partial class Dead_4 : SMB_Base
{
    const byte Flying = 0, Lying = 1, Sinking = 2, Unchanged = 99;
    /// <summary>Units per second, the depth at which the monster is no longer visible, and the maximum time in seconds.</summary>
    const float SinkSpeed = 2, SinkDepth = 4, MaxSinkSeconds = 2;
    const float ClipEnd = 0.99f;

    /// <summary>Server id of the killer. It is set before the state starts.</summary>
    public uint killServerInstID;
    /// <summary>Position of the killer. It is set before the state starts.</summary>
    public Vector3 killerPos;
    /// <summary>Kind of the last hit. It is set before the state starts.</summary>
    public byte killHurtType;

    Vector3 m_EnterPosition;
    SoDeadFly? m_SoDeadFly;
    float m_Factor, m_WaittingFallTime;
    double m_FlyStartTime;
    byte m_Step;

    public override void OnEnter(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        actor.SetAnimatorSpeed(1);
        if (killServerInstID != 0 && GAMgr.Instance.GetBySID(killServerInstID) is not null
            && MathUtility.ForwardXZ(killerPos, actor.Pos) is var toKiller
            && toKiller != default)
            actor.Forward = toKiller;
        actor.needSyncGroundHeight = false;
        (m_Step, m_FlyStartTime, m_WaittingFallTime) = (Unchanged, 0, 0);
        m_EnterPosition = actor.Pos;
        if (actor is not GActorNpcFight npc) return;
        if (npc.NpcConfig is { } row && GeneralDefine.NpcDieSetCamera.TryGetValue(row.NPCID, out var view))
            CameraController.Instance.IfAlive()?.StartLookAtTarget(view);
        // The settings of the throw are valid for this death only.
        m_SoDeadFly = npc.DeadFlyID >= 0 ? ScriptableObjectLoader.LoadSoDeadFly(npc.DeadFlyID) : null;
        npc.DeadFlyID = -1;
        m_Step = Lying;
        if (npc.NpcConfig is not { CanDeadFly: not 0 } || m_SoDeadFly is not { hDuration: > 0, curve.Count: >= 2 } flight) return;
        m_Factor = flight.curve[flight.curve.Count - 1].Time / flight.hDuration * GeneralDefine.AtkTypeIncreasePushDis.GetValueOrDefault(
            killHurtType, 1);
        (m_FlyStartTime, m_Step) = (Clocks.ExactGame, Flying);
    }

    public override void OnUpdate(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        if (actor.ActorType == GameObjType.gotPlayer || actor is GA_NpcClientFightNorm { dieNoFall: true }) return;
        switch (m_Step)
        {
            case Flying: Fly(actor); break;
            case Lying: UpdateLying(actor, state.Time); break;
            case Sinking: UpdateSinking(actor); break;
        }
    }

    void Fly(GActor actor)
    {
        float flownSeconds = (float)(Clocks.ExactGame - m_FlyStartTime), distance = flownSeconds * m_Factor;
        actor.Pos = m_EnterPosition - actor.Forward * distance + new Vector3(0, m_SoDeadFly!.curve.ValueAt(distance), 0);
        if (flownSeconds > m_SoDeadFly.hDuration) m_Step = Lying;
    }

    void UpdateLying(GActor actor, float played)
    {
        actor.ReleaseLifeBar();
        actor.ReleaseName();
        if (played < ClipEnd) return;
        (m_Step, m_WaittingFallTime) = (Sinking, 0);
        actor.ActorInfo.ResetHp(0, 0, -1, -1);
        PlayerDatas.Instance.hero?.ClearTarget(actor);
    }

    void UpdateSinking(GActor actor)
    {
        actor.Pos -= new Vector3(0, SinkSpeed * Clocks.Step, 0);
        m_WaittingFallTime += Clocks.Step;
        if (actor.Pos.Y < m_EnterPosition.Y - SinkDepth || m_WaittingFallTime > MaxSinkSeconds) actor.IdleImmediate();
    }

    public override void OnExit(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        actor.needSyncGroundHeight = true;
        if (actor is GA_NpcClientFightNorm { dieNoFall: false }) GAMgr.Instance.Release(actor);
    }
}
