using Vexal.UI;

// The actor's body and how it moves.
public abstract partial class GActor
{
    TreeObject? m_Body;
    MotionMachine? m_Machine;

    /// <summary>Places on the body for his name, for hits, at his feet and over his head. Without a body they are his root.</summary>
    public Placement? MP_Name { get; protected set; }
    public Placement? MP_Name1 { get; protected set; }
    public Placement? MP_Hit { get; protected set; }
    public Placement? MP_Down { get; protected set; }
    public Placement? MP_Stun { get; protected set; }
    /// <summary>What he strikes with; none for empty hands.</summary>
    public Placement? MP_Weapon { get; protected set; }
    /// <summary>Stays at his feet without turning with them.</summary>
    public Placement? MP_FollowDown { get; protected set; }

    /// <summary>Effects that hang on him until he goes.</summary>
    protected readonly List<SFXController> m_EffectList = [];

    public TreeObject? Body => m_Body.Live();
    /// <summary>His state machine; none before he has a body.</summary>
    public MotionMachine? Animator => m_Machine.Live();
    public bool ShowOrHide { get; protected set; } = true;

    /// <summary>The new body takes the place of the old one, which its owner has taken away.</summary>
    protected void SetBody(TreeObject? body)
    {
        ChangeBinderToClothes();
        OnBodyChanging();
        m_Body = body;
        UseMachine(body.Live()?.Below<MotionMachine>(true));
        SetupBindNode(body?.At ?? Root);
        if (!ShowOrHide) Place(false);
    }

    /// <summary>Whatever was done to the old body ends.</summary>
    private protected virtual void OnBodyChanging() { }

    /// <summary>What moves him from now on. Its states find him by his number.</summary>
    private protected void UseMachine(MotionMachine? machine)
    {
        m_Machine = machine;
        if (machine is not null) machine[GAStaticDefine.Param_ActorInstID] = (int)ClientInstID;
    }

    /// <summary>Finds the places for names, hits and lights on a model; what it lacks is the model itself.</summary>
    protected void SetupBindNode(Placement? parent)
    {
        MP_Stun = Node("A_Stun");
        MP_Name = Node("A_Name");
        MP_Name1 = Node("A_Name2");
        MP_Hit = Node("A_Hit");
        MP_Down = Node("A_Down");
        if (MP_FollowDown is not { Owner.Gone: false } && Root is { } root) MP_FollowDown = new TreeObject("Follow_Down", root).At;

        Placement? Node(string name) => parent?.Owner.FindDeep(name)?.At ?? parent;
    }

    /// <summary>Places that stand with the actor while his body is away, and where on it they belong.</summary>
    readonly List<(Placement Node, Placement Home, Vector3 At)> m_Bound = [];

    /// <summary>Names, hits and marks stay with him while his own body is away.</summary>
    public virtual void ChangeBinderToRoot()
    {
        if (m_Bound.Count > 0 || Root is not { } root) return;
        foreach (var node in (ReadOnlySpan<Placement?>)[MP_Name, MP_Name1, MP_Hit, MP_Stun])
        {
            if (node is not { Owner.Gone: false, Parent: { } home } || node == Body?.At || node == root) continue;
            m_Bound.Add((node, home, node.LocalPosition));
            node.SetParent(root, true);
        }
    }

    /// <summary>They come back to it.</summary>
    public virtual void ChangeBinderToClothes()
    {
        foreach (var (node, home, at) in m_Bound)
        {
            if (node.Owner.Gone || home.Owner.Gone) continue;
            node.SetParent(home, false);
            node.LocalPosition = at;
        }
        m_Bound.Clear();
    }

    /// <summary>A hidden actor goes on living; only his body is far away.</summary>
    public virtual void ShowOrHideModel(bool show)
    {
        if (ShowOrHide == show) return;
        if (!show) ChangeBinderToRoot();
        ShowOrHide = show;
        Place(show);
        if (show) ChangeBinderToClothes();
        if (show) { RequestName(); RequestShadow(); }
        else { ReleaseName(); ReleaseShadow(); }
    }

    /// <summary>What one sees of him: his body, or the mount that carries it.</summary>
    private protected virtual TreeObject? Visible => Body;
    private protected void Place(bool show) { if (Visible is { } body) body.At.LocalPosition = show ? default : Constants.Special_Hide_Position; }

    /// <summary>What he does next, as one of the actions in <see cref="GAStaticDefine"/>; -1 without a body.</summary>
    public virtual int NextAction
    {
        get => Animator is { } machine ? machine[GAStaticDefine.Param_Action] : -1;
        set { if (Animator is { } machine) machine[GAStaticDefine.Param_Action] = value; }
    }

    public virtual void Play(int stateNameHash, float normalizeTime = 0) => Animator?.Play(stateNameHash, normalizeTime);
    public virtual bool HasState(int stateHash) => Animator?.Has(stateHash) == true;
    public virtual void SetAnimatorSpeed(float speed) { if (Animator is { } machine) machine.Speed = speed; }
    private protected bool Plays(int state) => Animator?.Current.Hash == state;

    public virtual void Idle() => NextAction = GAStaticDefine.Act_Idle;
    public virtual void Run() => NextAction = GAStaticDefine.Act_Run;
    /// <summary>Stands still at once, whatever he was doing.</summary>
    public virtual void IdleImmediate()
    {
        Idle();
        Play(GAStaticDefine.State_IdleHash);
    }

    /// <summary>Runs at once, whatever he was doing.</summary>
    public virtual void RunImmediate()
    {
        Run();
        Play(GAStaticDefine.State_RunHash);
    }

    bool Flinches => NextAction is not (GAStaticDefine.Act_Dead or GAStaticDefine.Act_Warn);
    public virtual void Hurt() { if (Flinches) Play(GAStaticDefine.State_HurtHash); }
    public virtual void HurtDown() { if (Flinches) Play(GAStaticDefine.State_HurtDown1Hash); }
    /// <summary>Falls, and lies there.</summary>
    public virtual void Die()
    {
        NextAction = GAStaticDefine.Act_Dead;
        Play(GAStaticDefine.State_DeadHash);
    }

    public virtual bool IsIdle() => Plays(GAStaticDefine.State_IdleHash);
    public virtual bool IsRun() => Plays(GAStaticDefine.State_RunHash);
    public virtual bool IsHurt() => Plays(GAStaticDefine.State_HurtHash);
    public virtual bool IsStun() => Plays(GAStaticDefine.State_StunHash);

    /// <summary>Shows again what belongs to him besides his body.</summary>
    public virtual void ShowEffect() { }

    public virtual void HideEffect()
    {
        foreach (var effect in m_EffectList) SFXPlayUtility.Instance.Release(effect);
        m_EffectList.Clear();
    }

    /// <summary>Writes the name over his head anew.</summary>
    public virtual void RequestName() { }

    private protected HeadUpName? m_HeadUpName;

    public virtual void ReleaseName()
    {
        HeadUpName.Recycle(m_HeadUpName);
        m_HeadUpName = null;
    }

    /// <summary>None for a body that has no place for it.</summary>
    private protected HeadUpName? HangName(HeadUpName.Pattern kind) =>
        m_HeadUpName = MP_Name is null ? null : HeadUpName.RequireHeadUpName(kind, MP_Name, 0, CameraController.Instance?.CameraObject);

    public virtual void RequestLifeBar() { }
    public virtual void ReleaseLifeBar() { }

    const int BlobShadow = 999999;
    SFXController? m_Shadow;

    /// <summary>How wide he stands.</summary>
    private protected virtual float Radius => 0.5f;

    /// <summary>A round blot under his feet.</summary>
    public virtual void RequestShadow()
    {
        ReleaseShadow();
        if (ShowOrHide && Root is { } root) m_Shadow = SFXPlayUtility.Instance.Play(BlobShadow, root, Radius * 2 / (root.Scale.X > 0 ? root.Scale.X : 1));
    }

    public virtual void ReleaseShadow()
    {
        SFXPlayUtility.Instance.Release(m_Shadow);
        m_Shadow = null;
    }
}
