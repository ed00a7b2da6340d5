// Ways over the walk map, to a place or after somebody.
public abstract partial class GActor
{
    public enum E_PathFindStatus { Moving, Stop }

    /// <summary>A place is taken for the ground next to it, this far away.</summary>
    const float Reach = 5;
    /// <summary>Squared: the same goal as before, arrived at it, and a target that has walked away from it.</summary>
    const float Same = 0.01f, Near = 0.05f, Strayed = 1;
    const float LongestStep = 0.5f;
    /// <summary>The server counts the time for a way, not the way in a time.</summary>
    const float SpeedUnit = 500;

    readonly WalkPath m_Path = new();
    int m_CornerIndex;
    float m_KeepDist;

    public Vector3 DestPos { get; private set; }
    /// <summary>Whom he follows; none while he goes to a place.</summary>
    public GActor? TargetActor { get; private set; }
    public E_PathFindStatus PathFindStatus { get; private set; } = E_PathFindStatus.Stop;
    public event Action? OnPathFindStart, OnPathFinding, OnPathFindStop;
    /// <summary>Of the way that he goes, from where it began.</summary>
    public IReadOnlyList<Vector3> GetCorners() => m_Path.Corners;

    public static bool TryGetValidPos(Vector3 position, out Vector3 validPosition) => WalkMap.Nearest(position, Reach, out validPosition);

    /// <param name="force">Plans anew even when he is on his way there.</param>
    public void MoveToPosition(Vector3 destPos, float keepDist, bool force)
    {
        if (PathFindStatus == E_PathFindStatus.Moving && TargetActor is null && !force && MathUtility.DistanceSqrtXZ(DestPos, destPos) < Same)
        {
            Run();
            return;
        }
        DestPos = destPos;
        if (TryGetValidPos(destPos, out var place)) MoveTo(place, null, keepDist);
    }

    public void MoveToTarget(GActor target, float keepDist, bool force)
    {
        if (PathFindStatus == E_PathFindStatus.Moving && TargetActor == target && !force) return;
        if (TryGetValidPos(target.Pos, out var place)) MoveTo(place, target, keepDist);
    }

    void MoveTo(Vector3 place, GActor? target, float keepDist)
    {
        // A way that begins in the air would lead him straight through the water when he has landed.
        if (this is GA_Hero && GA_Hero.s_Flying) return;
        (DestPos, TargetActor) = (place, target);
        if (!m_Path.Find(Pos with { Y = 0 }, place)) return;
        (m_CornerIndex, m_KeepDist, PathFindStatus) = (0, keepDist, E_PathFindStatus.Moving);
        Signals.RaiseEach(OnPathFindStart);
        Run();
        State = E_ActorState.AutoRun;
    }

    /// <summary>As the server gives it; 0 would be speed without end, so the old one stays.</summary>
    public void SetSpeed(uint serverSpeed) { if (serverSpeed != 0) ActorInfo.moveSpeed = SpeedUnit / serverSpeed; }

    void FollowPath()
    {
        if (State != E_ActorState.AutoRun || PathFindStatus != E_PathFindStatus.Moving || ActorInfo.serverDie || !PlayerDatas.Instance.IsTickVaild())
            return;
        // Behind a great beast's entrance nobody sees what happens to him: he waits, and goes on.
        if (this is GA_Hero && BossShowModel.BossShowing) return;
        Walk(MathF.Min(ActorInfo.moveSpeed * Clocks.Step, LongestStep));
        Signals.RaiseEach(OnPathFinding);
        if (TargetActor is { } target && MathUtility.DistanceSqrtXZ(target.Pos, DestPos) > Strayed) MoveToTarget(target, m_KeepDist, true);
        if (m_CornerIndex >= m_Path.Corners.Count || MathUtility.DistanceSqrtXZ(DestPos, Pos) - m_KeepDist * m_KeepDist <= Near) StopPathFind();
    }

    /// <summary>Around the corners of his way, however many lie within one step.</summary>
    void Walk(float left)
    {
        var at = Pos with { Y = 0 };
        while (m_CornerIndex < m_Path.Corners.Count)
        {
            var way = m_Path.Corners[m_CornerIndex] - at;
            float length = way.Length();
            if (length > 0) TurnTo(way / length);
            if (length > left) { at += way * (left / length); break; }
            (at, left, m_CornerIndex) = (at + way, left - length, m_CornerIndex + 1);
        }
        Pos = at with { Y = Pos.Y };
        Ground();
    }

    /// <summary>Not all at once, or he would jump about in narrow places.</summary>
    internal void TurnTo(Vector3 direction)
    {
        destForward = direction;
        if (Root is not { } body) return;
        float wanted = Angle.FromRotation(Angle.Towards(direction)).Y, most = GeneralDefine.RotateSpeed;
        float turn = MathF.IEEERemainder(wanted - body.Angles.Y, 360);
        body.Angles = new(0, body.Angles.Y + Math.Clamp(turn, -most, most), 0);
    }

    /// <summary>The actor stays where he is.</summary>
    public void StopPathFind()
    {
        PathFindStatus = E_PathFindStatus.Stop;
        if (State != E_ActorState.AutoRun) return;
        (TargetActor, DestPos, m_CornerIndex) = (null, default, 0);
        // Another player stands when his own client says so.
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

    /// <summary>He forgets where he wanted to go, and goes on until somebody stops him.</summary>
    [Spare] public void ClearPathFindTarget() => (TargetActor, DestPos) = (null, default);
}
