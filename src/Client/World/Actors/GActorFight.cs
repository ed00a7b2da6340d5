/// <summary>An actor that can fight.</summary>
public abstract partial class GActorFight : GActor
{
    SkillManager? m_SkillMgr;

    /// <summary>He begins to die.</summary>
    public event Action? OnDie;
    /// <summary>A skill of his is over: its number.</summary>
    public event Action<int>? OnSkillCompelete;
    internal void RaiseSkillCompelete(int skill) => Signals.RaiseEach(OnSkillCompelete, skill);

    public SkillManager SkillMgr => m_SkillMgr ??= new(ServerInstID);
    public virtual GActor? SelectTarget { get; set; }
    /// <summary>How far he flies when he dies; -1 where he stands.</summary>
    public int DeadFlyID { get; set; } = -1;
    /// <summary>Where stood whose blow took his last health.</summary>
    public Vector3 KillerPos { get; set; }

    public virtual bool CanAtked() => !ActorInfo.serverDie;
    /// <summary>He flinches when he is hit.</summary>
    public virtual bool CanHurted() => IsIdle() || IsRun() || IsHurt();
    /// <summary>He turns to whoever hits him.</summary>
    public virtual bool CanAtkedRotate() => true;
    public virtual bool CanPushedBack() => false;
    /// <summary>A heavy blow may send him flying as he dies.</summary>
    public virtual bool CanDieFly() => false;

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        ActorInfo.OnHpChange += RefreshLifeBar;
    }

    protected override void OnUnit()
    {
        HideEffect();
        EndFlashes();
        m_Sheep.GiveBack();
        SelectTarget = null;
        if (PlayerDatas.Instance.hero is { } hero) hero.Forget(this);
        (m_SkillMgr, m_Push) = (null, null);
        BeBeating = IsPolyMorph = false;
        (OnDie, OnSkillCompelete, DeadFlyID) = (null, null, -1);
        (KillerPos, KillerServerInstID) = (default, 0);
        base.OnUnit();
    }

    protected override void OnUpdate() => m_SkillMgr?.Update();

    protected override void OnFixedUpdate()
    {
        FlashWhite();
        FlashRed();
        BeatBack();
    }

    protected virtual void RefreshLifeBar(ulong hp) { }

    /// <summary>Puts the actor on a place of the server's map, as if he had always stood there.</summary>
    /// <summary>Another body plays nothing to its end that the old one has begun, and he stands free.</summary>
    private protected void EndActs()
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

    /// <param name="configID">How far he flies; 0 or -1 for not at all.</param>
    public void Die(uint killerServerInstID, int configID, byte hurtType)
    {
        (KillerServerInstID, DeadFlyID, killHurtType) = (killerServerInstID, configID, hurtType);
        Die();
    }

    /// <summary>Once, however many tell him.</summary>
    public override void Die()
    {
        if (NextAction == GAStaticDefine.Act_Dead) return;
        Signals.RaiseEach(OnDie);
        base.Die();
    }

    /// <summary>Plays the movement that belongs to a skill. A player's common blows follow each other without a word to the machine.</summary>
    internal void Act(int skillActMark)
    {
        int state = GAStaticDefine.StateOfSkill(skillActMark);
        if (this is not GActorPlayerBase || skillActMark > GAStaticDefine.Act_Attack4 || state == 0) NextAction = skillActMark;
        if (state != 0) Play(state);
    }
}
