// Path finding: the actor walks to a position or follows another actor.
public abstract partial class GActor
{
    public enum E_PathFindStatus { Moving, Stop }

    /// <summary>How far a goal may be from walkable ground. It is then moved to the nearest walkable position.</summary>
    const float MaxDistanceToWalkable = 5;
    /// <summary>
    /// Squared distances: within the first, two goals count as the same. Within the second, the actor has arrived. If a followed actor moves
    /// farther than the third, a new path is planned.
    /// </summary>
    const float SameGoalSquared = 0.01f, ArrivedSquared = 0.05f, TargetMovedSquared = 1;
    /// <summary>In a long frame, the actor makes several steps. So it is as fast as in short frames and stops at the same place.</summary>
    const float MaxStepLength = 0.5f;
    /// <summary>The server sends the milliseconds for half a unit of way. Dividing 500 by that time gives units per second.</summary>
    const float SpeedFactor = 500;

    readonly WalkPath m_Path = new();
    int m_CornerIndex;
    float m_KeepDist;

    public Vector3 DestPos { get; private set; }
    /// <summary>The actor that this one follows. Null while it walks to a position.</summary>
    public GActor? TargetActor { get; private set; }
    public E_PathFindStatus PathFindStatus { get; private set; } = E_PathFindStatus.Stop;
    /// <summary>True if something has stopped the actor before the end of its last walk.</summary>
    internal bool WasStoppedOnWay { get; private set; }
    public event Action? OnPathFindStart, OnPathFinding, OnPathFindStop;
    /// <summary>All corners of the current path, including those already passed.</summary>
    public IReadOnlyList<Vector3> GetCorners() => m_Path.Corners;

    public static bool TryGetValidPos(Vector3 position, out Vector3 validPosition) =>
        WalkMap.FindNearest(position, MaxDistanceToWalkable, out validPosition);

    internal static bool TryGetStep(Vector3 from, Vector3 goal, out Vector3 place) => WalkMap.FindStep(from, goal, MaxDistanceToWalkable, out place);

    /// <summary>True if the actor is on its path. After a skill that it has used on the way it stands, and needs a new path.</summary>
    bool IsOnPath => PathFindStatus == E_PathFindStatus.Moving && State != E_ActorState.Idle;

    /// <param name="force">Plans a new path even if the actor is already walking to this goal.</param>
    public void MoveToPosition(Vector3 destPos, float keepDist, bool force)
    {
        // A dazed hero starts his trip when he can move again, see HeroControl.
        if (this is GA_Hero && !StatusMgr.Instance.CanMove(ServerInstID)) return;
        if (IsOnPath && TargetActor is null && !force && MathUtility.DistanceSqrtXZ(DestPos, destPos) < SameGoalSquared)
        {
            Run();
            return;
        }
        DestPos = destPos;
        if (TryGetValidPos(destPos, out var place)) MoveTo(place, null, keepDist);
    }

    public void MoveToTarget(GActor target, float keepDist, bool force)
    {
        if (IsOnPath && TargetActor == target && !force) return;
        if (TryGetValidPos(target.Pos, out var place)) MoveTo(place, target, keepDist);
    }

    void MoveTo(Vector3 place, GActor? target, float keepDist)
    {
        // While flying, the hero's position is above the map. A path from there could lead through water after the landing.
        if (this is GA_Hero && GA_Hero.s_Flying) return;
        (DestPos, TargetActor) = (place, target);
        if (!m_Path.Find(Pos with { Y = 0 }, place)) return;
        (m_CornerIndex, m_KeepDist, PathFindStatus) = (0, keepDist, E_PathFindStatus.Moving);
        Signals.RaiseEach(OnPathFindStart);
        Run();
        State = E_ActorState.AutoRun;
    }

    /// <summary>A speed of 0 from the server is ignored, because the actor would become infinitely fast.</summary>
    public void SetSpeed(uint serverSpeed) { if (serverSpeed != 0) ActorInfo.moveSpeed = SpeedFactor / serverSpeed; }

    /// <summary>Units per second at which the actor walks now.</summary>
    internal virtual float WalkingSpeed => ActorInfo.moveSpeed;

    void UpdatePathWalk()
    {
        float distance = WalkingSpeed * Clocks.Step;
        do
        {
            if (!IsWalkingAlongPath) return;
            MakeStep(MathF.Min(distance, MaxStepLength));
            distance -= MaxStepLength;
        }
        while (distance > 0);
    }

    /// <summary>False for the hero during a boss entrance. The player can't see him then, so he pauses.</summary>
    bool IsWalkingAlongPath => State == E_ActorState.AutoRun && PathFindStatus == E_PathFindStatus.Moving && !ActorInfo.serverDie
        && PlayerDatas.Instance.IsTickVaild() && !(this is GA_Hero && BossShowModel.BossShowing);

    void MakeStep(float distance)
    {
        MoveAlongPath(distance);
        Signals.RaiseEach(OnPathFinding);
        if (TargetActor is { } target && MathUtility.DistanceSqrtXZ(target.Pos, DestPos) > TargetMovedSquared) MoveToTarget(target, m_KeepDist, true);
        if (m_CornerIndex < m_Path.Corners.Count && MathUtility.DistanceSqrtXZ(DestPos, Pos) - m_KeepDist * m_KeepDist > ArrivedSquared) return;
        PathFindStatus = E_PathFindStatus.Stop;
        StopPathFind();
    }

    /// <summary>Moves the actor along its path. One step can pass several corners.</summary>
    void MoveAlongPath(float distance)
    {
        var position = Pos with { Y = 0 };
        while (m_CornerIndex < m_Path.Corners.Count)
        {
            var toCorner = m_Path.Corners[m_CornerIndex] - position;
            float length = toCorner.Length();
            if (length > 0) TurnTowards(toCorner / length);
            if (length > distance) { position += toCorner * (distance / length); break; }
            position = position + toCorner;
            distance = distance - length;
            m_CornerIndex = m_CornerIndex + 1;
        }
        Pos = position with { Y = Pos.Y };
        UpdateGroundHeight();
    }

    /// <summary>Turns the actor by at most <c>RotateSpeed</c> degrees per call, so that it doesn't jitter in narrow places.</summary>
    internal void TurnTowards(Vector3 direction)
    {
        destForward = direction;
        if (Root is not { } body) return;
        float targetAngle = Angle.FromRotation(Angle.RotationTowards(direction)).Y, maxTurn = GeneralDefine.RotateSpeed;
        float turn = MathF.IEEERemainder(targetAngle - body.Angles.Y, 360);
        body.Angles = new(0, body.Angles.Y + Math.Clamp(turn, -maxTurn, maxTurn), 0);
    }

    /// <summary>Stops walking. The hero also reports its position to the server.</summary>
    public void StopPathFind()
    {
        WasStoppedOnWay = PathFindStatus == E_PathFindStatus.Moving;
        PathFindStatus = E_PathFindStatus.Stop;
        if (State != E_ActorState.AutoRun) return;
        (TargetActor, DestPos, m_CornerIndex) = (null, default, 0);
        // Other players play their idle animation only when the server says that they have stopped.
        if (NextAction is not (GAStaticDefine.Act_Dead or GAStaticDefine.Act_Show) && this is not GA_Player) Idle();
        if (State == E_ActorState.AutoRun)
        {
            State = E_ActorState.Idle;
            if (this is GA_Hero { IsRushing: false } && !UserInputHandler.isTouched && !GA_Hero.s_MapSwitching)
            {
                PrevPos = Pos;
                UserInputHandler.Send_CB409_tagCMPyMove(0);
            }
        }
        Signals.RaiseEach(OnPathFindStop);
    }

    /// <summary>Clears the goal. The actor continues on its current path until it is stopped.</summary>
    [PublicApi] public void ClearPathFindTarget() => (TargetActor, DestPos) = (null, default);
}
