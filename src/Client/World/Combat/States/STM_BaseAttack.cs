/*
 * Plays a skill for as long as its animation state lasts. OnEnter clears the data of the last use
 * and takes the skill that is being cast; OnUpdate turns the elapsed time into a frame number,
 * runs the skill's events up to that frame in list order, and then moves the caster. The events
 * start hits, projectiles, effects, sounds and pauses, or end the skill before its animation.
 * OnExit catches up on missed events, applies damage that wasn't shown and restores the actor. The
 * methods share the current skill, which turns null once the skill is over, so code after an event
 * must check it again.
 */
using Vexal.UI;

/// <summary>An attack or skill while its animation plays. Hits, effects and sounds start at their frames.</summary>
public partial class STM_BaseAttack : SMB_Base
{
    /// <summary>
    /// The index of an event counts frames at this fixed rate, whatever the game's real frame rate
    /// is.
    /// </summary>
    const float FramesPerSecond = 30, Milliseconds = 0.001f;
    /// <summary>Value of <see cref="SkillConfig.AtkType"/> for skills whose animation doesn't depend on the attack speed.</summary>
    const int FixedSpeedAtkType = 9;
    /// <summary>
    /// Other players' skills of this series play no sounds, see RunEvent.
    /// </summary>
    const int HeroOnlySoundSeries = 1;

    /// <summary>
    /// m_Duration is the time in this state in seconds, m_ProcessFrame the frame that follows from
    /// it.
    /// </summary>
    protected float m_Duration, m_ProcessFrame;
    /// <summary>
    /// m_ProcessIndex is the next event to run. cacheSkillID keeps its value after m_CacheSkill has
    /// become null, and OnExit relies on that to recognise the roll.
    /// </summary>
    protected int m_ProcessIndex, cacheSkillID;
    /// <summary>The current skill. Null once it has ended.</summary>
    protected Skill? m_CacheSkill;
    /// <summary>
    /// m_EffectAnimatorSpeed is also given to effects that start later, so one that starts during a
    /// pause stands still too.
    /// </summary>
    protected float m_AnimatorSpeed = 1, m_EffectAnimatorSpeed = 1;
    /// <summary>
    /// Effects started during this use. They may be destroyed before the state ends, so check them
    /// with IfAlive.
    /// </summary>
    protected readonly List<SFXController> m_CastedEffect = [];
    protected SFXController? m_StartHeadEffect;
    float m_AnimationPauseStartTime, m_AnimationPauseLastTime;
    bool m_StartPauseAnimator;

    static PlayerDatas Data => PlayerDatas.Instance;

    /// <summary>Clears the data of the last use.</summary>
    protected void Reset(GActor actor)
    {
        m_CastedEffect.Clear();
        m_DelayHurtBlood.Clear();
        (m_Duration, m_ProcessFrame, m_ProcessIndex) = (0, 0, 0);
        (m_MoveDuration, m_ClickedEndPosition, m_EndPosition) = (0, default, actor.Pos);
        hasHandleDelayLogic = false;
    }

    public override void OnEnter(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        base.OnEnter(actor, machine, state, layer);
        Reset(actor);
        (m_GhostCreateDuration, m_GhostCreateInterval, m_GhostCreateCalculateTime) = (0, 0, 0);
        if (actor is not GActorFight fighter) return;
        // Without a skill being cast, m_CacheSkill is still null from the last OnExit, and the
        // state does nothing more.
        if (fighter.SkillMgr.CurCastSkill is { } current) (cacheSkillID, m_CacheSkill) = (current.id, current);
        if (m_CacheSkill is not { } skill) return;
        if (actor is GActorPlayerBase player) BeginAsPlayer(player, skill, machine);
        // A rolling actor keeps its Roll state, which OnExit handles separately.
        if (actor is GA_Hero or GA_Player && actor.State != E_ActorState.Roll) actor.State = E_ActorState.CastSkill;
    }

    void BeginAsPlayer(GActorPlayerBase player, Skill skill, AnimationStateMachine machine)
    {
        if (skill.skillInfo.soFile is { } settings)
        {
            if (settings.ghostEffectID != 0) InitGhostShadow(settings.ghostEffectID);
            // EndEffects releases this effect when the state ends.
            if (settings.effectOnTargetHead > 0 && skill.mainTarget is { } target)
                m_StartHeadEffect = SFXPlayUtility.Instance.PlayBattleEffect(settings.effectOnTargetHead, target, 1);
            // A skill without a config also gets the attack speed, because the pattern fails on
            // null.
            if (skill.skillInfo.config is not { AtkType: FixedSpeedAtkType }) ApplyAttackSpeed(player);
            if (settings.hideWeapon) player.ShowOrHideWeapon(false);
        }
        player.SwitchHeadNameBindNode(true);
        if (player is GA_Hero hero) BeginAsHero(hero, skill, machine);
        else (player as GA_Player)?.StopMoveToPosition();
    }

    protected void ApplyAttackSpeed(GActorPlayerBase player)
    {
        // A speed of 0 or less counts as 1, since 0 would freeze the animation.
        float speed = player.ActorInfo.atkSpeed > 0 ? player.ActorInfo.atkSpeed : 1;
        player.SetAnimatorSpeed(speed);
        m_AnimatorSpeed = m_EffectAnimatorSpeed = speed;
    }

    static void BeginAsHero(GA_Hero hero, Skill skill, AnimationStateMachine machine)
    {
        GA_Hero.CallOnStateEnter(machine.ClipsPlaying);
        // Stopping the path finding ends the run only on this side, so the server is told where
        // the hero stopped.
        if (hero.State == E_ActorState.AutoRun)
        {
            hero.StopPathFind();
            GameNetSystem.Instance.SendToHeroServer(CreateStopRecord(hero));
        }
        if ((hero.MP_Name1 ?? hero.Root) is { } node)
            HeadUpSkillName.Popup(skill.id, node.Position, CameraController.Instance.IfAlive()?.CameraObject);
    }

    /// <summary>Creates the record that reports where the actor stops. Positions are in half units, relative to the world's origin.</summary>
    protected static C0502_tagCPlayerStopMove CreateStopRecord(GActor actor) =>
        new() { PosX = (ushort)(int)(actor.Pos.X * 2), PosY = (ushort)(int)(actor.Pos.Z * 2) };

    public override void OnUpdate(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        base.OnUpdate(actor, machine, state, layer);
        // Once OnSkillComplete has cleared the skill, the rest of the animation runs without
        // events or movement.
        if (GA_Hero.s_MapSwitching || m_CacheSkill is null || actor is not GActorFight fighter) return;
        UpdateGhosts(fighter);
        m_Duration += Clocks.Step;
        // After 0.25 seconds at speed 2 this gives 0.25 * 30 * 2 = frame 15. If the speed drops,
        // the number can fall, but m_ProcessIndex never goes back, so no event runs twice.
        m_ProcessFrame = MathF.Floor(m_Duration * FramesPerSecond * machine.Speed);
        ProcessFrameEvent(fighter);
        // One of the events may just have ended the skill.
        if (m_CacheSkill is null) return;
        HandleInputMove(fighter);
        if (!m_StartPauseAnimator) return;
        m_StartPauseAnimator = Clocks.Game - m_AnimationPauseStartTime <= m_AnimationPauseLastTime;
        fighter.SetAnimatorSpeed(m_StartPauseAnimator ? 0 : 1);
        ChangeCastedEffectAnimatorSpeed(m_StartPauseAnimator ? 0 : 1);
    }

    /// <summary>Runs all events whose frame has passed since the last update.</summary>
    void ProcessFrameEvent(GActorFight actor)
    {
        // The list must be sorted by index, because an event that isn't due holds back those
        // behind it. The skill is read anew each time, as an event may set it to null. The index
        // is raised before RunEvent starts, which the search in OnSkillEvent needs.
        while (m_CacheSkill?.skillInfo.soFile?.animationEventList is { } events && m_ProcessIndex < events.Length
            && m_ProcessFrame >= events[m_ProcessIndex].index)
            RunEvent(actor, events[m_ProcessIndex++]);
    }

    /// <summary>Called when the animation ends. After a long frame, it has passed events that haven't run yet.</summary>
    protected void RunPassedEvents(GActor actor, StateInfo state)
    {
        if (GA_Hero.s_MapSwitching || actor is not GActorFight fighter) return;
        // The time is a fraction of the animation and can pass 1, so it is capped. For a length of
        // 1 second and a time of 1.02 this gives frame 30. The speed is left out, because the
        // fraction already reflects it.
        m_ProcessFrame = MathF.Floor(MathF.Min(1, state.Time) * state.Length * FramesPerSecond);
        ProcessFrameEvent(fighter);
    }

    void RunEvent(GActorFight actor, SoSkill.exAnimationClipEvent clipEvent)
    {
        switch (clipEvent.frameEventType)
        {
            case E_FrameEventType.OnSkillEvent: OnSkillEvent(clipEvent.intParam); break;
            case E_FrameEventType.OnPlayEffect: OnPlayerEffect(clipEvent.intParam); break;
            case E_FrameEventType.OnSkillComplete: OnSkillComplete(); break;
            case E_FrameEventType.OnAnimationPause: OnAnimationPause(clipEvent.intParam); break;
            // Only the player's own hero may pause the game's time.
            case E_FrameEventType.OnTimePause when actor is GA_Hero: VexalGame.Instance.StartTimePause(clipEvent.intParam * Milliseconds); break;
            case E_FrameEventType.OnCreateGhost: InitGhostShadow(clipEvent.intParam); break;
            // The hero and actors that aren't players always play the sound. Other players do so
            // unless the skill belongs to the series above.
            case E_FrameEventType.OnPlayAudio when actor is GA_Hero or not GActorPlayerBase
                || m_CacheSkill?.skillInfo.config?.SkillOfSeries != HeroOnlySoundSeries:
                actor.PlaySkillAudio(clipEvent.intParam);
                break;
        }
    }

    /// <summary>
    /// Events run early in OnUpdate, so the pause takes hold in the same update. A second pause
    /// replaces the first one's start and length.
    /// </summary>
    void OnAnimationPause(int param) =>
        (m_AnimationPauseLastTime, m_AnimationPauseStartTime, m_StartPauseAnimator) = (param * Milliseconds, Clocks.Game, true);

    /// <summary>With an expert skill the hero's skill has another effect.</summary>
    public virtual void OnPlayerEffect(int id)
    {
        if (owner is not GActorFight actor || m_CacheSkill is not { } skill) return;
        // 0 means that the effect from the event is kept.
        int otherEffect = 0;
        if (actor is GA_Hero) otherEffect = JobSetupConfig.GetExpertSkillChangeEffect(skill.id);
        else if (!actor.ShowOrHide || SystemSetting.GetCurrentQualityLevel() == GameQuality.Low
            || actor is GA_Player && !BattleEffectPlayRule.Instance.CanPlay(actor.ServerInstID))
            return;
        else if (skill.SkillElementID != 0) otherEffect = JobSetupConfig.GetExpertSkillChangeEffectEx(skill.SkillElementID);
        if (SFXPlayUtility.Instance.PlayBattleEffect(otherEffect >= 1 ? otherEffect : id, actor, 1) is not { } effect) return;
        effect.SetAnimatorSpeed(m_EffectAnimatorSpeed);
        effect.SetPaticleSystemSpeed(m_EffectAnimatorSpeed);
        m_CastedEffect.Add(effect);
    }

    /// <summary>
    /// Also stores the speed for effects that are yet to start.
    /// </summary>
    void ChangeCastedEffectAnimatorSpeed(float speed)
    {
        m_EffectAnimatorSpeed = speed;
        foreach (var effect in m_CastedEffect)
            if (effect.IfAlive() is { } played)
            {
                played.SetAnimatorSpeed(speed);
                played.SetPaticleSystemSpeed(speed);
            }
    }

    /// <summary>Called when the skill itself is over. Its animation may continue.</summary>
    public virtual void OnSkillComplete()
    {
        // Must come first: it needs both m_CacheSkill and the server's list, which are cleared
        // below.
        ProcessDelayLogic();
        if (m_CacheSkill is not { } skill) return;
        skill.ClearServerHurtList();
        skill.SkillCompelete = true;
        m_CacheSkill = null;
    }

    public override void OnExit(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        base.OnExit(actor, machine, state, layer);
        // Must run before the skill is cleared and the state is reset, because the late events
        // still need both.
        RunPassedEvents(actor, state);
        // Ends a movement that the animation has cut short, so that its distance is still
        // reported.
        OnFininshedFightMove(actor);
        if (actor is not GActorFight fighter) return;
        fighter.SkillMgr.DoingPrepareSkill = false;
        if (actor is GActorPlayerBase player)
        {
            if (player is GA_Hero) GA_Hero.CallOnStateEnd();
            player.SwitchHeadNameBindNode(false);
            player.ShowOrHideWeapon(true);
            player.SetAnimatorSpeed(1);
        }
        // Only for a skill that is still set, that is, one whose OnSkillComplete hasn't cleared
        // it.
        if (m_CacheSkill is { } played) fighter.RaiseSkillCompelete(played.id);
        // Does nothing if the damage was already handled when the skill ended.
        ProcessDelayLogic();
        // Only a state that belongs to this attack is reset. If something else has changed it
        // meanwhile, that state stays.
        if (actor is GA_Hero or GA_Player
            && (actor.State == E_ActorState.CastSkill || actor.State == E_ActorState.Roll && cacheSkillID == GA_Hero.Roll))
            actor.State = E_ActorState.Idle;
        if (m_CacheSkill is { } skill)
        {
            skill.cacheBuffList.Clear();
            skill.SkillCompelete = true;
            m_CacheSkill = null;
        }
        EndEffects();
    }

    void EndEffects()
    {
        SFXPlayUtility.Instance.Release(m_StartHeadEffect);
        m_StartHeadEffect = null;
        foreach (var effect in m_CastedEffect)
        {
            if (effect.IfAlive() is not { } played) continue;
            // The skill may have ended during the pause of a hit. Paused particles would hang in the air for ever.
            played.SetAnimatorSpeed(1);
            played.SetPaticleSystemSpeed(1);
            // Other effects play on to their end after the state is over.
            if (played.config is { stopImmediate: 1 }) SFXPlayUtility.Instance.Release(played);
        }
        m_CastedEffect.Clear();
    }
}
