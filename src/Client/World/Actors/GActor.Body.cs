using Vexal.UI;

// The actor's model and its animations.
public abstract partial class GActor
{
    TreeObject? m_Body;
    AnimationStateMachine? m_Machine;

    /// <summary>
    /// Points on the model for the name, for hits, at the feet and above the head. If the model lacks a point, the model itself is used.
    /// </summary>
    public Transform? MP_Name { get; protected set; }
    public Transform? MP_Name1 { get; protected set; }
    public Transform? MP_Hit { get; protected set; }
    public Transform? MP_Down { get; protected set; }
    public Transform? MP_Stun { get; protected set; }
    /// <summary>Where the weapon is, or null without a weapon.</summary>
    public Transform? MP_Weapon { get; protected set; }
    /// <summary>Follows the actor's position but not its rotation.</summary>
    public Transform? MP_FollowDown { get; protected set; }

    /// <summary>Effects that are attached to the actor until it is released.</summary>
    protected readonly List<SFXController> m_EffectList = [];

    public TreeObject? Body => m_Body.IfAlive();
    /// <summary>The actor's animator. Null until the model is loaded.</summary>
    public AnimationStateMachine? Animator => m_Machine.IfAlive();
    public bool ShowOrHide { get; protected set; } = true;

    /// <summary>Replaces the model. The caller must remove the old one.</summary>
    protected void SetBody(TreeObject? body)
    {
        ChangeBinderToClothes();
        OnBodyChanging();
        m_Body = body;
        SetAnimator(body.IfAlive()?.FindBelow<AnimationStateMachine>(true));
        SetupBindNode(body?.At ?? Root);
        if (!ShowOrHide) MoveModelIntoView(false);
    }

    /// <summary>Called before the model is replaced, so that effects on the old model can end.</summary>
    private protected virtual void OnBodyChanging() { }

    /// <summary>Uses another animator. Its states find the actor by the client id.</summary>
    private protected void SetAnimator(AnimationStateMachine? machine)
    {
        m_Machine = machine;
        if (machine is not null) machine[GAStaticDefine.Param_ActorInstID] = (int)ClientInstID;
    }

    /// <summary>Finds the points for names, hits and effects on the model. The model itself replaces missing points.</summary>
    protected void SetupBindNode(Transform? parent)
    {
        MP_Stun = FindNode("A_Stun");
        MP_Name = FindNode("A_Name");
        MP_Name1 = FindNode("A_Name2");
        MP_Hit = FindNode("A_Hit");
        MP_Down = FindNode("A_Down");
        if (MP_FollowDown is not { Owner.IsDestroyed: false } && Root is { } root) MP_FollowDown = new TreeObject("Follow_Down", root).At;

        Transform? FindNode(string name) => parent?.Owner.FindDeep(name)?.At ?? parent;
    }

    /// <summary>
    /// Points that are attached to the actor's root while the model is away, with their parent on the model and their position there.
    /// </summary>
    readonly List<(Transform FindNode, Transform Home, Vector3 At)> m_MovedNodes = [];

    /// <summary>Attaches names, hits and marks to the actor's root while the model is hidden or replaced.</summary>
    public virtual void ChangeBinderToRoot()
    {
        if (m_MovedNodes.Count > 0 || Root is not { } root) return;
        foreach (var node in (ReadOnlySpan<Transform?>)[MP_Name, MP_Name1, MP_Hit, MP_Stun])
        {
            if (node is not { Owner.IsDestroyed: false, Parent: { } parent } || node == Body?.At || node == root) continue;
            m_MovedNodes.Add((node, parent, node.LocalPosition));
            node.SetParent(root, true);
        }
    }

    /// <summary>Attaches them to the model again.</summary>
    public virtual void ChangeBinderToClothes()
    {
        foreach (var (node, parent, localPosition) in m_MovedNodes)
        {
            if (node.Owner.IsDestroyed || parent.Owner.IsDestroyed) continue;
            node.SetParent(parent, false);
            node.LocalPosition = localPosition;
        }
        m_MovedNodes.Clear();
    }

    /// <summary>Shows or hides the model. A hidden actor is still updated; only its model is moved out of sight.</summary>
    public virtual void ShowOrHideModel(bool show)
    {
        if (ShowOrHide == show) return;
        if (!show) ChangeBinderToRoot();
        ShowOrHide = show;
        MoveModelIntoView(show);
        if (show) ChangeBinderToClothes();
        if (show) { RequestName(); RequestShadow(); }
        else { ReleaseName(); ReleaseShadow(); }
    }

    /// <summary>The model that the player sees: the actor, or the mount that carries the actor.</summary>
    private protected virtual TreeObject? VisibleModel => Body;
    private protected void MoveModelIntoView(bool isVisible)
    {
        if (VisibleModel is { } body) body.At.LocalPosition = isVisible ? default : Constants.Special_Hide_Position;
    }

    /// <summary>
    /// The next action of the animator, one of the <c>Act_</c> constants in <see cref="GAStaticDefine"/>. It is -1 without a model.
    /// </summary>
    public virtual int NextAction
    {
        get => Animator is { } machine ? machine[GAStaticDefine.Param_Action] : -1;
        set { if (Animator is { } machine) machine[GAStaticDefine.Param_Action] = value; }
    }

    public virtual void Play(int stateNameHash, float normalizeTime = 0) => Animator?.Play(stateNameHash, normalizeTime);
    public virtual bool HasState(int stateHash) => Animator?.HasState(stateHash) == true;
    public virtual void SetAnimatorSpeed(float speed) { if (Animator is { } machine) machine.Speed = speed; }
    private protected bool IsPlaying(int state) => Animator?.Current.Hash == state;

    public virtual void Idle() => NextAction = GAStaticDefine.Act_Idle;
    public virtual void Run() => NextAction = GAStaticDefine.Act_Run;
    /// <summary>Stops at once, whatever the actor was doing.</summary>
    public virtual void IdleImmediate()
    {
        Idle();
        Play(GAStaticDefine.State_IdleHash);
    }

    /// <summary>Runs at once, whatever the actor was doing.</summary>
    public virtual void RunImmediate()
    {
        Run();
        Play(GAStaticDefine.State_RunHash);
    }

    bool CanFlinch => NextAction is not (GAStaticDefine.Act_Dead or GAStaticDefine.Act_Warn);
    public virtual void Hurt() { if (CanFlinch) Play(GAStaticDefine.State_HurtHash); }
    public virtual void HurtDown() { if (CanFlinch) Play(GAStaticDefine.State_HurtDown1Hash); }
    /// <summary>Plays the death animation.</summary>
    public virtual void Die()
    {
        NextAction = GAStaticDefine.Act_Dead;
        Play(GAStaticDefine.State_DeadHash);
    }

    public virtual bool IsIdle() => IsPlaying(GAStaticDefine.State_IdleHash);
    public virtual bool IsRun() => IsPlaying(GAStaticDefine.State_RunHash);
    public virtual bool IsHurt() => IsPlaying(GAStaticDefine.State_HurtHash);
    public virtual bool IsStun() => IsPlaying(GAStaticDefine.State_StunHash);

    /// <summary>Shows the actor's effects again after <see cref="HideEffect"/>.</summary>
    public virtual void ShowEffect() { }

    public virtual void HideEffect()
    {
        foreach (var effect in m_EffectList) SFXPlayUtility.Instance.Release(effect);
        m_EffectList.Clear();
    }

    /// <summary>Shows the name above the actor's head, or updates it.</summary>
    public virtual void RequestName() { }

    private protected HeadUpName? m_HeadUpName;

    public virtual void ReleaseName()
    {
        HeadUpName.Recycle(m_HeadUpName);
        m_HeadUpName = null;
    }

    /// <summary>Returns null if the model has no point for a name.</summary>
    private protected HeadUpName? ShowName(HeadUpName.Pattern kind) =>
        m_HeadUpName = MP_Name is null ? null : HeadUpName.RequireHeadUpName(kind, MP_Name, 0, CameraController.Instance?.CameraObject);

    public virtual void RequestLifeBar() { }
    public virtual void ReleaseLifeBar() { }

    const int BlobShadowEffectId = 999999;
    SFXController? m_Shadow;

    /// <summary>Radius of the actor on the ground. Its shadow has this size.</summary>
    private protected virtual float Radius => 0.5f;

    /// <summary>Draws a round shadow under the actor.</summary>
    public virtual void RequestShadow()
    {
        ReleaseShadow();
        if (ShowOrHide && Root is { } root)
            m_Shadow = SFXPlayUtility.Instance.Play(BlobShadowEffectId, root, Radius * 2 / (root.Scale.X > 0 ? root.Scale.X : 1));
    }

    public virtual void ReleaseShadow()
    {
        SFXPlayUtility.Instance.Release(m_Shadow);
        m_Shadow = null;
    }
}
