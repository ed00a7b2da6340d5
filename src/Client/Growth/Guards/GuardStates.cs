// Animation states of guards.

/// <summary>The guard floats beside its owner and faces it, until a random time has passed and it dances.</summary>
public partial class GuardIdle : SMB_Base
{
    float idleTime, m_Time;

    public override void OnEnter(GActor actor, AnimationStateMachine machine, StateInfo state, int layer) =>
        (m_Time, idleTime) = (0, Chance.Float(GA_Guard.Settings.idleTimeMin, GA_Guard.Settings.idleTimeMax));

    public override void OnUpdate(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        if (actor is not GA_Guard { targetPlayer: { } owner } guard) return;
        guard.Forward = owner.Pos - guard.Pos;
        m_Time += Clocks.Step;
        if (idleTime >= m_Time) return;
        m_Time = 0;
        guard.Dance();
    }
}

public partial class GuardDance_1 : SMB_Base
{
    const float EndTime = 0.99f;

    public override void OnUpdate(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        if (state.Time > EndTime && !machine.InTransition) actor.Idle();
    }
}

/// <summary>The second dance, with an effect.</summary>
public partial class GuardDance_2 : SMB_Base
{
    const float EndTime = 0.96f;
    SFXController? _sfXctl;

    public override void OnEnter(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        if (actor is not GA_Guard guard) return;
        guard.stopDanceState = false;
        _sfXctl ??= guard.PlayOnBody(1);
    }

    public override void OnUpdate(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        if (actor is not GA_Guard guard) return;
        if (guard.stopDanceState) machine.Speed = GA_Guard.Settings.stopAnimationSpeed;
        if (state.Time >= EndTime && !machine.InTransition) guard.Idle();
    }

    public override void OnExit(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        if (actor is not GA_Guard guard) return;
        (machine.Speed, guard.stopDanceState) = (guard.animatorSpeed, false);
        End();
    }

    internal void End()
    {
        SFXPlayUtility.Instance.Release(_sfXctl);
        _sfXctl = null;
    }
}

/// <summary>Moves the guard: behind its owner, to its place for the second dance, from drop to drop, or to the place where its owner died.</summary>
public partial class GuardRun : SMB_Base
{
    /// <summary>Seconds between two pick-up requests while the guard stays at a drop.</summary>
    const float m_PickUpDelayTime = 1;
    const float ArrivalDistance = 0.1f;

    readonly List<int> dropItems = [];
    Vector3 m_NextPosition, m_LastPosition;
    float m_Time, m_Duration, m_PickUpTime;
    SFXController? m_SFXController;
    GA_Guard? guard;

    static float Speed => MathF.Max(GA_Guard.Settings.speed, ArrivalDistance);

    public override void OnEnter(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        guard = actor as GA_Guard;
        if (guard is null) return;
        m_SFXController ??= guard.PlayOnBody(1);
        m_Time = 0;
        if (guard.guardState == GA_Guard.GuardState.PickUp) OnPickUpEnter();
        else if (guard is { guardState: GA_Guard.GuardState.Inter, targetPlayer: { } owner }) SetTarget(owner.Pos with { Y = 0 });
    }

    public override void OnExit(GActor actor, AnimationStateMachine machine, StateInfo state, int layer) => End();

    internal void End()
    {
        SFXPlayUtility.Instance.Release(m_SFXController);
        DTC0702_tagDropItemDisappear.OnDropItemDisapperEvent -= PlanPickUps;
        (m_SFXController, guard) = (null, null);
    }

    void SetTarget(Vector3 target)
    {
        (m_LastPosition, m_NextPosition) = (guard!.Pos, target);
        guard.Forward = m_NextPosition - m_LastPosition;
        m_Duration = Vector3.Distance(m_LastPosition, m_NextPosition) / Speed;
    }

    /// <summary>Starts picking up, or restarts it with the current drops.</summary>
    public void OnPickUpEnter()
    {
        m_PickUpTime = 0;
        DTC0702_tagDropItemDisappear.OnDropItemDisapperEvent -= PlanPickUps;
        DTC0702_tagDropItemDisappear.OnDropItemDisapperEvent += PlanPickUps;
        PlanPickUps();
    }

    /// <summary>Lists the drops in reach, those farthest from the current target first. Called again whenever a drop disappears.</summary>
    void PlanPickUps()
    {
        if (guard is null) return;
        dropItems.Clear();
        var drops = dropItems;
        DropItemManager.TryGetGuardPickUpItem(guard.Pos, ref drops);
        dropItems.Sort((one, other) => GetDistance(other).CompareTo(GetDistance(one)));
        MoveToNextDrop();

        float GetDistance(int drop) =>
            DropItemManager.TryGetDropPositionFromInstanceId(drop, out var position) ? Vector3.DistanceSquared(position, m_NextPosition) : 0;
    }

    void MoveToNextDrop()
    {
        m_Time = 0;
        if (dropItems.Count == 0) { guard!.guardState = GA_Guard.GuardState.Track; return; }
        m_LastPosition = guard!.Pos;
        if (guard.targetPlayer is not { } owner) return;
        if (DropItemManager.TryGetDropPositionFromInstanceId(dropItems[0], out var position))
            SetTarget(position with { Y = owner.Pos.Y + GA_Guard.Settings.height });
        if (m_PickUpTime < m_PickUpDelayTime || Vector3.Distance(guard.Pos, m_NextPosition) >= ArrivalDistance) return;
        m_PickUpTime = 0;
        DropItemManager.CheckGuardPickUpItem(guard.Pos);
    }

    public override void OnUpdate(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        if (guard is not { targetPlayer: { } owner }) return;
        switch (guard.guardState)
        {
            case GA_Guard.GuardState.Track: FollowOwner(guard, owner); break;
            case GA_Guard.GuardState.Dance: MoveToDancePlace(guard, owner); break;
            case GA_Guard.GuardState.PickUp: Collect(guard); break;
            case GA_Guard.GuardState.Inter when MoveToTarget(guard):
                SFXPlayUtility.Instance.Release(m_SFXController);
                m_SFXController = null;
                guard.Disappear();
                break;
        }
    }

    static void FollowOwner(GA_Guard guard, GActor owner)
    {
        float stopDistance = GA_Guard.Settings.impendRange;
        if (MathUtility.DistanceSqrtXZ(guard.Pos, owner.Pos) <= stopDistance * stopDistance) { guard.Idle(); return; }
        var direction = owner.Pos with { Y = owner.Pos.Y + GA_Guard.Settings.height } - guard.Pos;
        guard.Forward = direction;
        guard.Pos += Vector3.Normalize(direction) * MathF.Min(direction.Length(), owner.ActorInfo.moveSpeed * Clocks.Step);
    }

    static void MoveToDancePlace(GA_Guard guard, GActor owner)
    {
        var position = GA_Guard.GetPositionBeside(owner);
        if (Vector3.Distance(guard.Pos, position) <= ArrivalDistance)
        {
            guard.Forward = owner.Forward;
            guard.NextAction = GA_Guard.GuardAction_Dance2;
            return;
        }
        guard.Forward = position - guard.Pos;
        guard.Pos = Vector3.Lerp(guard.Pos, position, Math.Clamp(owner.ActorInfo.moveSpeed * Clocks.Step, 0, 1));
    }

    void Collect(GA_Guard guard)
    {
        const float sameDistanceSquared = 1e-10f;
        m_PickUpTime += Clocks.Step;
        if (Vector3.DistanceSquared(guard.Pos, m_NextPosition) < sameDistanceSquared) { MoveToNextDrop(); return; }
        if (!MoveToTarget(guard)) return;
        MoveToNextDrop();
        DropItemManager.CheckGuardPickUpItem(guard.Pos);
    }

    /// <summary>Moves towards the target. Returns true when the guard has arrived.</summary>
    bool MoveToTarget(GA_Guard guard)
    {
        m_Time += Clocks.Step;
        guard.Pos = m_Time >= m_Duration ? m_NextPosition : Vector3.Lerp(m_LastPosition, m_NextPosition, m_Time / m_Duration);
        return m_Time >= m_Duration;
    }
}
