// Movement of other players to positions that the server sends, on foot or flying.
public partial class GA_Player
{
    static readonly int flyState = MachineAsset.Hash("Fly_500");

    /// <summary>The first is true while the player keeps running, the second on the last part of the way.</summary>
    bool m_StartMove, m_MoveToFinalPos;
    Vector3 m_TargetPos;
    float _time;
    /// <summary>True while he walks to the place where he has stopped.</summary>
    internal bool IsStopping => m_MoveToFinalPos && !m_StartMove;

    /// <param name="startOrStop">True if the player keeps running; false if he stops at this position.</param>
    public void MoveToPosition(Vector3 pos, float angle, float speed, bool startOrStop)
    {
        SetSpeed((uint)speed);
        m_StartMove = startOrStop;
        m_TargetPos = TryGetValidPos(pos, out var walkable) ? walkable : pos;
        if (!startOrStop) { m_MoveToFinalPos = true; return; }
        State = E_ActorState.AutoRun;
        Run();
        _time = 0;
    }

    /// <summary>Cancels the movement that the server has ordered.</summary>
    public void StopMoveToPosition() => m_StartMove = m_MoveToFinalPos = false;

    void UpdateMove()
    {
        const float moveAgainSquared = 0.1f, arrivedSquared = 0.01f, runSeconds = 0.5f;
        if (!m_StartMove && !m_MoveToFinalPos) return;
        if (SkillMgr is { DoingPrepareSkill: true } or { CurCastSkill.SkillCompelete: false } || IsRushing) return;
        float distance = MathUtility.DistanceSqrtXZ(Pos, m_TargetPos);
        if (m_StartMove)
        {
            if (distance > moveAgainSquared) MoveToPosition(m_TargetPos, 0, false);
            _time += Clocks.Step;
            if (_time > runSeconds) (m_StartMove, m_MoveToFinalPos) = (false, true);
        }
        if (!m_MoveToFinalPos) return;
        if (distance >= arrivedSquared) { MoveToPosition(m_TargetPos, 0, false); return; }
        StopPathFind();
        Pos = m_TargetPos with { Y = Pos.Y };
        m_MoveToFinalPos = false;
        Idle();
        if (State == E_ActorState.AutoRun) State = E_ActorState.Idle;
    }

    bool m_DoFly;
    Vector3 m_FlyTarget, m_StartPos;
    float m_InCreaseTime;

    /// <summary>Flies to a position of the server's map. Without ground there, nothing happens.</summary>
    public void StartFly(float x, float y)
    {
        const float flyHeight = 50, rayLength = 100;
        (m_InCreaseTime, m_StartPos) = (0, Pos);
        m_FlyTarget = ToWorld((ushort)x, (ushort)y) with { Y = flyHeight };
        if (!RayQuery.Cast(m_FlyTarget, -Vector3.UnitY, rayLength, LayerUtility.WalkbleMask, out var ground)) return;
        (m_FlyTarget, m_DoFly) = (ground.Point, true);
        StopPathFind();
        StopMoveToPosition();
        Idle();
        OnHorse(false);
        Play(flyState);
    }

    void Fly()
    {
        const float progressPerSecond = 0.5f, arrivedSquared = 0.05f;
        Forward = m_FlyTarget - Pos;
        m_InCreaseTime += Clocks.Step * progressPerSecond;
        Pos = Vector3.Lerp(m_StartPos, m_FlyTarget, MathF.Min(1, m_InCreaseTime));
        if (MathUtility.DistanceSqrtXZ(Pos, m_FlyTarget) >= arrivedSquared) return;
        (Pos, m_DoFly) = (m_FlyTarget, false);
        IdleImmediate();
        StopPathFind();
    }
}
