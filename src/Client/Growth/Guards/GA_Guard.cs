using Vexal.UI;

/// <summary>
/// The small companion of a player who wears a guard item. It floats beside its owner, dances when idle, and picks up dropped items for the
/// client's own hero. This class chooses the state, and the animation states in GuardStates.cs move the guard.
/// </summary>
public partial class GA_Guard : GActorNpcNoFight
{
    /// <summary>Track: follows its owner. Inter: the owner died, so the guard runs to that place and disappears.</summary>
    public enum GuardState { Idle, Track, Dance, PickUp, Inter }

    public const int GuardAction_Idle = 0, GuardAction_Dance1 = 1, GuardAction_Dance2 = 2, GuardAction_Run = 3;
    /// <summary>The guard's server id is its owner's id times 100 plus a two-digit number.</summary>
    const uint OwnerIdFactor = 100;
    const float MaxHeightDifference = 2;

    /// <summary>Whether the guard is visible and active.</summary>
    public bool IsStateActive { get; set; }
    public bool guardPick { get; set; }
    public float animatorSpeed { get; set; } = 1;
    /// <summary>Set when the guard has to leave while it dances. The dance then plays faster to its end.</summary>
    public bool stopDanceState { get; set; }
    public GuardState guardState { get; set; }
    public int targetPlayerId { get; set; }
    public int itemID { get; set; }
    public int[] pickEffectIds { get; set; } = [];
    public bool IsPlayerDie { get; set; }
    /// <summary>Effects for picked-up items. Null for guards of other players.</summary>
    public GuardPickupItem? pickUpBehaviour { get; set; }

    SFXController? m_SFXController;
    int lastDanceAction;

    internal static GuardModel Settings => GuardModel.Instance;

    public bool IsHeroControl => targetPlayerId == PlayerDatas.Instance.PlayerId;
    public GActorPlayerBase? targetPlayer =>
        IsHeroControl ? PlayerDatas.Instance.hero : GAMgr.Instance.GetBySID((uint)targetPlayerId) as GActorPlayerBase;

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        targetPlayerId = (int)(ServerInstID / OwnerIdFactor);
        IsPlayerDie = false;
        SetListening(true);
        if (Root?.Owner is not { } rootObject) return;
        pickUpBehaviour = null;
        if (!IsHeroControl) rootObject.Get<GuardPickupItem>().IfAlive()?.Destroy();
        else (pickUpBehaviour = rootObject.GetOrAdd<GuardPickupItem>()).guard = this;
    }

    /// <summary>Sets the guard up once <see cref="itemID"/> is known.</summary>
    public void InitBase()
    {
        if (GuardConfig.Get(itemID) is not { } row) return;
        (pickEffectIds, guardPick, IsStateActive) = (row.effectIds, row.autoPick == 1, true);
        if (targetPlayer is { } owner) Pos = GetPositionBeside(owner);
        InitNpcConfig(row.npcId);
        InitPerformance(ClientInstID, row.npcId);
    }

    /// <summary>
    /// Without a loaded model the guard stays invisible. The prefab is kept across map changes, because the guard follows its owner.
    /// </summary>
    protected override void OnPrefabLoadFinished(bool result, LiveObject? asset)
    {
        if (!result) return;
        base.OnPrefabLoadFinished(result, asset);
        if (asset.IfAlive() is TreeObject template) GAMgr.Instance.RemoveNeedDestroyPrefab(template);
    }

    protected override void OnMainModelLoaded()
    {
        if (Body is { } body && NpcConfig is { ModeProportion: > 0 and var size }) body.At.Scale = new(size);
        animatorSpeed = Animator?.Speed ?? 1;
        ShowBodyEffect();
        Idle();
    }

    protected override void OnUnit()
    {
        SetListening(false);
        pickUpBehaviour.IfAlive()?.ReleaseSfx();
        EndStates();
        SFXPlayUtility.Instance.Release(m_SFXController);
        (m_SFXController, pickUpBehaviour) = (null, null);
        SetAnimatorSpeed(animatorSpeed);
        Idle();
        IsStateActive = false;
        base.OnUnit();
    }

    /// <summary>Ends the effects and events of the animation states, because the body is reused for other guards.</summary>
    void EndStates()
    {
        Animator?.FindHook<GuardRun>()?.End();
        Animator?.FindHook<GuardDance_2>()?.End();
    }

    void ShowBodyEffect()
    {
        SFXPlayUtility.Instance.Release(m_SFXController);
        m_SFXController = PlayOnBody(0);
    }

    /// <summary>Plays one of the guard's effects on its body. Returns null if the guard has no such effect.</summary>
    internal SFXController? PlayOnBody(int index) =>
        index < pickEffectIds.Length && Body?.FindDeep(GAStaticDefine.MountPointBoneName) is { } bone
            ? SFXPlayUtility.Instance.Play(pickEffectIds[index], bone.At, 1) : null;

    /// <summary>Position to the right of the owner and slightly behind.</summary>
    internal static Vector3 GetPositionBeside(GActor owner) => GetPositionBeside(owner, owner.Pos);
    static Vector3 GetPositionBeside(GActor owner, Vector3 position)
    {
        const float right = 0.6f, behind = 0.3f;
        var beside = position with { Y = 0 } + (owner.Root?.Right ?? Vector3.UnitX) * right - owner.Forward * behind;
        return beside with { Y = owner.Pos.Y + Settings.height };
    }

    public void SetPosition(float x, float z)
    {
        if (targetPlayer is not { } owner || Body is null) return;
        Pos = GetPositionBeside(owner, new(x, 0, z));
        Idle();
    }

    public override void Idle() => (NextAction, guardState) = (GuardAction_Idle, GuardState.Idle);

    /// <summary>Alternates between two dances: the first at the current place, the second beside the owner.</summary>
    public void Dance()
    {
        guardState = GuardState.Dance;
        bool first = lastDanceAction != GuardAction_Dance1;
        NextAction = first ? GuardAction_Dance1 : GuardAction_Run;
        lastDanceAction = first ? GuardAction_Dance1 : GuardAction_Dance2;
    }

    /// <summary>Hides the guard until its owner revives.</summary>
    public void Disappear()
    {
        IsStateActive = false;
        pickUpBehaviour.IfAlive()?.ReleaseSfx();
        if (Body is not null) Pos = Constants.Special_Hide_Position;
        if (Animator is not { } machine) return;
        (machine.Enabled, machine.Speed) = (false, animatorSpeed);
    }

    protected override void OnUpdate()
    {
        if (!IsStateActive || Body is null || targetPlayer is not { } owner) return;
        if (IsPlayerDie)
        {
            if (guardState is not (GuardState.Track or GuardState.Inter)) StartRunning(GuardState.Inter);
            return;
        }
        float distanceSquared = MathUtility.DistanceSqrtXZ(Pos, owner.Pos);
        if (distanceSquared > Settings.resetDistance * Settings.resetDistance
            || MathF.Abs(Pos.Y - owner.Pos.Y - Settings.height) > MaxHeightDifference)
            SetPosition(owner.Pos.X, owner.Pos.Z);
        if (IsHeroControl && guardPick && TryPickUp()) return;
        if (guardState != GuardState.Track && MathUtility.DistanceSqrtXZ(Pos, owner.Pos) > Settings.traceRange * Settings.traceRange)
            StartRunning(GuardState.Track);
    }

    void StartRunning(GuardState state) => (stopDanceState, guardState, NextAction) = (true, state, GuardAction_Run);

    /// <summary>Starts picking up if there is a drop nearby that the hero may take, and guards may pick up items on this map.</summary>
    bool TryPickUp()
    {
        if (!DropItemManager.CheckCanGuardPickUp(Pos)) return false;
        int map = DungeonModel.Instance.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID);
        if (map != 0 && DungeonOpenTimeConfig.Get(map) is { GuardPick: 0 }) return false;
        if (guardState == GuardState.PickUp) return true;
        StartRunning(GuardState.PickUp);
        Animator?.FindHook<GuardRun>()?.OnPickUpEnter();
        return true;
    }

    public override void RequestName() { }
    public override void ReleaseName() { }
    public override void RequestShadow() { }
    public override void OnSelect() { }
    public override void OnUnSelect() { }
    public override bool CanBeSelected() => false;
}
