/// <summary>
/// Base for the game's code that runs while an actor's animator is in a certain state. There is one object for each state and animator. The actor
/// is looked up at every call, because models are reused.
/// </summary>
public abstract partial class SMB_Base : StateHook
{
    /// <summary>Position to which the server must move an actor that was pushed.</summary>
    public record struct NPCPos(int objId, int posX, int posY);

    /// <summary>Set only during OnEnter, OnUpdate and OnExit.</summary>
    protected GActor? owner { get; private set; }

    public virtual void OnEnter(GActor actor, AnimationStateMachine machine, StateInfo state, int layer) { }
    public virtual void OnUpdate(GActor actor, AnimationStateMachine machine, StateInfo state, int layer) { }
    public virtual void OnExit(GActor actor, AnimationStateMachine machine, StateInfo state, int layer) { }

    public sealed override void OnStateEnter(AnimationStateMachine machine, StateInfo state, int layer)
    {
        if (FindOwner(machine) is not { } actor) return;
        try { OnEnter(actor, machine, state, layer); }
        finally { owner = null; }
    }

    public sealed override void OnStateStep(AnimationStateMachine machine, StateInfo state, int layer)
    {
        if (FindOwner(machine) is not { } actor) return;
        try { OnUpdate(actor, machine, state, layer); }
        finally { owner = null; }
    }

    public sealed override void OnStateLeave(AnimationStateMachine machine, StateInfo state, int layer)
    {
        if (FindOwner(machine) is not { } actor) return;
        try { OnExit(actor, machine, state, layer); }
        finally { owner = null; }
    }

    /// <summary>Returns null for models without an actor, for example in windows, and for mounts.</summary>
    GActor? FindOwner(AnimationStateMachine machine) =>
        owner = GAMgr.Instance.GetByCID((uint)machine[GAStaticDefine.Param_ActorInstID]) is { } actor && actor.Animator == machine ? actor : null;

    /// <summary>Less than half a cell of the walk map. The nearest walkable position of a longer step could be behind a thin wall.</summary>
    const float MaxStepLength = 0.2f;

    /// <summary>
    /// Moves the actor towards the goal, along obstacles. Returns false if there is no walkable position; the actor then stays where it is.
    /// </summary>
    protected static bool MoveOnGround(GActor actor, Vector3 goal)
    {
        var (place, way) = (actor.Pos, (goal - actor.Pos) with { Y = 0 });
        int steps = Math.Max(1, (int)MathF.Ceiling(way.Length() / MaxStepLength));
        for (int i = 0; i < steps; i++) if (!GActor.TryGetStep(place, place + way / steps, out place)) return false;
        actor.Pos = GActor.SnapToGround(place with { Y = actor.Pos.Y });
        return true;
    }

    const float PullStopDistance = 0.5f;
    const byte HeroObjType = 1;

    /// <summary>Calculates where a push ends, because the server doesn't. The hero's new position is sent at once; those of NPCs are added to the
    /// list.</summary>
    /// <param name="direction">From the attacker to the target.</param>
    protected static void AddToNpcPosList(GActorFight attacker, GActorFight target, int bodyControlId, Vector3 direction, List<NPCPos> posList)
    {
        if (IsClientFight || !AttackHandler.CheckPull(attacker, target, bodyControlId)) return;
        if (ScriptableObjectLoader.LoadSoBodyControl(bodyControlId) is not { } push) return;
        float farthest = push.curve.Count > 0 ? push.curve[push.curve.Count - 1].Time : 0;
        var goal = push.pushOrPull ? target.Pos + direction * farthest
            : attacker.Pos + MathUtility.ForwardXZ(target.Pos, attacker.Pos) * PullStopDistance;
        CollisionUtility.NM_RayCast(target.Pos, goal, ref goal);
        if (attacker is GA_Player && target is GActorNpcFight || !GActor.TryGetValidPos(goal, out var place)) return;
        var (x, y) = UserInputHandler.ToServerCell(place);
        if (target.ActorType == GameObjType.gotNPC) posList.Add(new((int)target.ServerInstID, x, y));
        else if (target is GA_Hero { MovingState: not E_MovingState.Ride } hero)
            GameNetSystem.Instance.SendToHeroServer(
                new CB402_tagCMNPCBeatBack { ObjType = HeroObjType, NPCPosList = [new() { ObjID = hero.ServerInstID, PosX = x, PosY = y }] });
    }

    /// <summary>True in fights that only this client simulates. No positions are reported there.</summary>
    protected static bool IsClientFight => !PreFightMission.Instance.IsFinished() || ClientSceneManager.Instance.IsClientFightMode
        || AdventureStage.IsInAdventureStage || ClientDungeonStageUtility.isClientDungeon;
}
