/// <summary>An actor that can fight.</summary>
public abstract partial class GActorFight : GActor
{
    const float FlashTime = 0.3f;
    static readonly string White = "_Hit";

    SkillManager? m_SkillMgr;
    float m_FlashLastTime = FlashTime;

    /// <summary>He begins to die.</summary>
    public event Action? OnDie;

    public SkillManager SkillMgr => m_SkillMgr ??= new(ServerInstID);
    public virtual GActor? SelectTarget { get; set; }
    /// <summary>How far he flies when he dies; -1 where he stands.</summary>
    public int DeadFlyID { get; set; } = -1;

    public virtual bool CanAtked() => !ActorInfo.serverDie;
    /// <summary>He flinches when he is hit.</summary>
    public virtual bool CanHurted() => IsIdle() || IsRun() || IsHurt();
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
        if (PlayerDatas.Instance.hero is { } hero) hero.Forget(this);
        (m_SkillMgr, SelectTarget, OnDie, m_FlashLastTime, DeadFlyID) = (null, null, null, FlashTime, -1);
        base.OnUnit();
    }

    protected override void OnUpdate()
    {
        SkillMgr.Update();
        Flash();
    }

    protected virtual void RefreshLifeBar(ulong hp) { }

    /// <summary>Puts the actor on a place of the server's map, as if he had always stood there.</summary>
    public void InitBornPos(ushort sPosX, ushort sPosY) => AdjustPos(sPosX, sPosY, true);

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

    /// <summary>A light on whom the hero hits; he himself does without.</summary>
    public void DoFlashWhite() { if (ServerInstID != PlayerDatas.Instance.PlayerId) m_FlashLastTime = 0; }

    void Flash()
    {
        if (m_FlashLastTime >= FlashTime) return;
        m_FlashLastTime += Clocks.Step;
        float light = m_FlashLastTime < FlashTime ? Constants.hurtAniCurve?.animationCurve?.At(2 * m_FlashLastTime) ?? 0 : 0;
        foreach (var part in Body?.AllBelow<ModelRenderer>() ?? []) part.Material?.Set(White, light);
    }

    /// <summary>Thrown back or drawn near, as the data of that number say.</summary>
    [StandIn("beasts that are thrown back")] public void StartBeatBack(uint attacker, int configID, Vector3 direction, HurtAttackType atkType, float ExtDis) { }
}
