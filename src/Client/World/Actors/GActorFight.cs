/// <summary>An actor that can fight.</summary>
public abstract partial class GActorFight : GActor
{
    SkillManager? m_SkillMgr;

    /// <summary>Raised when the death animation starts.</summary>
    public event Action? OnDie;
    /// <summary>Raised when a skill has ended, with the skill's id.</summary>
    public event Action<int>? OnSkillCompelete;
    internal void RaiseSkillCompelete(int skill) => Signals.RaiseEach(OnSkillCompelete, skill);

    public SkillManager SkillMgr => m_SkillMgr ??= new(ServerInstID);
    public virtual GActor? SelectTarget { get; set; }
    /// <summary>Id of the settings for the throw at the actor's death. With -1 the actor isn't thrown.</summary>
    public int DeadFlyID { get; set; } = -1;
    /// <summary>Position of the attacker whose hit killed the actor.</summary>
    public Vector3 KillerPos { get; set; }

    public virtual bool CanAtked() => !ActorInfo.serverDie;
    /// <summary>True if a hit makes the actor flinch now.</summary>
    public virtual bool CanHurted() => IsIdle() || IsRun() || IsHurt();
    /// <summary>True if the actor turns to its attacker.</summary>
    public virtual bool CanAtkedRotate() => true;
    public virtual bool CanPushedBack() => false;
    /// <summary>True if a strong hit can throw the actor when it dies.</summary>
    [PublicApi] public virtual bool CanDieFly() => false;

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        ActorInfo.OnHpChange += RefreshLifeBar;
    }

    protected override void OnUnit()
    {
        HideEffect();
        EndFlashes();
        m_PolymorphModel.Release();
        SelectTarget = null;
        if (PlayerDatas.Instance.hero is { } hero) hero.ClearTarget(this);
        (m_SkillMgr, m_PushSettings) = (null, null);
        BeBeating = IsPolyMorph = false;
        (OnDie, OnSkillCompelete, DeadFlyID) = (null, null, -1);
        (KillerPos, KillerServerInstID) = (default, 0);
        base.OnUnit();
    }

    protected override void OnUpdate() => m_SkillMgr?.Update();

    protected override void OnFixedUpdate()
    {
        UpdateWhiteFlash();
        UpdateRedGlow();
        UpdatePush();
    }

    protected virtual void RefreshLifeBar(ulong hp) { }

    /// <summary>Ends attacks, skills and rolls when the model changes, because the new model doesn't continue their animations.</summary>
    private protected void InterruptSkills()
    {
        if (State is E_ActorState.Hurt or E_ActorState.CommonAtk or E_ActorState.CastSkill or E_ActorState.Roll) State = E_ActorState.Idle;
        if (SkillMgr.CurCastSkill is { } casting) casting.SkillCompelete = true;
        SkillMgr.DoingPrepareSkill = false;
    }

    public void InitBornPos(ushort sPosX, ushort sPosY)
    {
        AdjustPos(sPosX, sPosY, true);
        PrevPos = Pos;
    }

    /// <param name="configID">Id of the settings for the throw; 0 or -1 for no throw.</param>
    public void Die(uint killerServerInstID, int configID, byte hurtType)
    {
        (KillerServerInstID, DeadFlyID, killHurtType) = (killerServerInstID, configID, hurtType);
        Die();
    }

    /// <summary>Does nothing if the death animation has already started.</summary>
    public override void Die()
    {
        if (NextAction == GAStaticDefine.Act_Dead) return;
        Signals.RaiseEach(OnDie);
        EndRedGlow();
        base.Die();
    }

    /// <summary>
    /// Plays the animation of a skill. Common attacks of players start the animation directly and leave <see cref="GActor.NextAction"/>
    /// unchanged.
    /// </summary>
    internal void PlaySkillAnimation(int skillActMark)
    {
        int state = GAStaticDefine.GetSkillState(skillActMark);
        if (this is not GActorPlayerBase || skillActMark > GAStaticDefine.Act_Attack4 || state == 0) NextAction = skillActMark;
        if (state != 0) Play(state);
    }
}
