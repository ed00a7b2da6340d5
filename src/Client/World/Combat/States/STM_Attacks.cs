/// <summary>A common attack of a player, as part of a combo.</summary>
public partial class STM_NormalAttack : STM_BaseAttack
{
    /// <summary>Called when the hero starts a common attack.</summary>
    public static Action? OnCastNormalAttack;

    bool hadCompelete;

    /// <summary>Place of this attack in the combo, from 0; -1 for none.</summary>
    protected virtual int ComboIndex => -1;
    const int ComboLength = 4;

    protected virtual void CacheSkillId(GActorPlayerBase player)
    {
        if (ComboIndex < 0) return;
        (cacheSkillID, player.nextComAtkIndex) = (player.GetCommonSkillID(ComboIndex), (ComboIndex + 1) % ComboLength);
    }

    /// <summary>Marks the attack as over, so that the next one of the combo can start.</summary>
    protected virtual void HandleSkillCompelete(GActorPlayerBase? player)
    {
        if (ComboIndex >= 0 && player?.GetCommonSkillID(ComboIndex) is > 0 and int id && player.SkillMgr.Get(id) is { } skill)
            skill.SkillCompelete = true;
    }

    public override void OnEnter(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        if (actor is not GActorPlayerBase player) return;
        CacheSkillId(player);
        Reset(actor);
        m_CacheSkill = player.SkillMgr.Get(cacheSkillID);
        if (player is GA_Hero hero) BeginAsHero(hero);
        hadCompelete = false;
        player.Idle();
        player.SwitchHeadNameBindNode(true);
        ApplyAttackSpeed(player);
        if (m_CacheSkill?.skillInfo.soFile is { effectOnTargetHead: > 0 } settings && player.SelectTarget is { } target
            && BattleEffectPlayRule.Instance.CanPlay(player.ServerInstID))
            m_StartHeadEffect = SFXPlayUtility.Instance.PlayBattleEffect(settings.effectOnTargetHead, target, 1);
        if (player is GA_Hero or GA_Player && player.State != E_ActorState.Roll) player.State = E_ActorState.CommonAtk;
    }

    static void BeginAsHero(GA_Hero hero)
    {
        if (hero.State == E_ActorState.AutoRun)
        {
            hero.StopPathFind();
            GameNetSystem.Instance.SendInfo(CreateStopRecord(hero));
        }
        if (UserInputHandler.isTouched) hero.Forward = hero.SelectTarget is { } target ? MathUtility.ForwardXZ(target.Pos, hero.Pos)
            : hero.destForward;
        OnCastNormalAttack?.Invoke();
    }

    void DoCompelete()
    {
        if (hadCompelete || owner is not { } actor) return;
        hadCompelete = true;
        if (actor.State == E_ActorState.CommonAtk) actor.State = E_ActorState.Idle;
        HandleSkillCompelete(actor as GActorPlayerBase);
        ProcessDelayLogic();
        (actor as GA_Hero)?.Behaviour.ResetComAtkConnectTime();
    }

    /// <summary>Unlike for other skills, the skill stays set until the animation ends.</summary>
    public override void OnSkillComplete() => DoCompelete();

    public override void OnExit(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        RunPassedEvents(actor, state);
        DoCompelete();
        base.OnExit(actor, machine, state, layer);
    }
}

public partial class STM_NormalAttack_10 : STM_NormalAttack { protected override int ComboIndex => 0; }
public partial class STM_NormalAttack_11 : STM_NormalAttack { protected override int ComboIndex => 1; }
public partial class STM_NormalAttack_12 : STM_NormalAttack { protected override int ComboIndex => 2; }

/// <summary>The last attack of the combo. Only the roll can follow it directly.</summary>
public partial class STM_NormalAttack_13 : STM_NormalAttack
{
    protected override int ComboIndex => 3;

    public override void OnUpdate(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        base.OnUpdate(actor, machine, state, layer);
        if (actor.NextAction != GAStaticDefine.Act_Roll) actor.Idle();
    }
}

/// <summary>All other skills, and the attacks of monsters.</summary>
public partial class STM_SkillAttack : STM_BaseAttack
{
    public override void OnEnter(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        actor.Idle();
        base.OnEnter(actor, machine, state, layer);
    }
}
