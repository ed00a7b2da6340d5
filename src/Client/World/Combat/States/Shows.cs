/*
 * Drives the animations of actors outside of fights: boss entrances and the skill preview in a
 * window. For the entrances, SMB_ShowBase finds the actor anew at each callback and hands it to
 * methods that the states override. The preview doesn't use that base: on entering it reads the
 * chosen skill, and at each step it plays the sounds and effects that are due, but no hits, damage
 * or movement.
 */
using Vexal.UI;

/// <summary>Base for the states of actors in boss entrances.</summary>
public abstract partial class SMB_ShowBase : StateHook
{
    /// <summary>Set only during OnEnter, OnUpdate and OnExit.</summary>
    protected ShowActor? owner { get; private set; }

    public virtual void OnEnter(ShowActor actor, AnimationStateMachine machine, StateInfo state, int layer) { }
    public virtual void OnUpdate(ShowActor actor, AnimationStateMachine machine, StateInfo state, int layer) { }
    public virtual void OnExit(ShowActor actor, AnimationStateMachine machine, StateInfo state, int layer) { }

    /// <summary>
    /// Sealed, like the other two callbacks, so that a derived state can't skip setting and
    /// clearing the owner. It overrides OnEnter instead, which isn't called if no actor is found.
    /// </summary>
    public sealed override void OnStateEnter(AnimationStateMachine machine, StateInfo state, int layer)
    {
        if (FindOwner(machine) is { } actor) OnEnter(actor, machine, state, layer);
        owner = null;
    }

    public sealed override void OnStateStep(AnimationStateMachine machine, StateInfo state, int layer)
    {
        if (FindOwner(machine) is { } actor) OnUpdate(actor, machine, state, layer);
        owner = null;
    }

    public sealed override void OnStateLeave(AnimationStateMachine machine, StateInfo state, int layer)
    {
        if (FindOwner(machine) is { } actor) OnExit(actor, machine, state, layer);
        owner = null;
    }

    /// <summary>
    /// Besides returning the actor, this stores it in owner. The actor's id comes from a parameter
    /// of the state machine.
    /// </summary>
    ShowActor? FindOwner(AnimationStateMachine machine) =>
        owner = BossShowModel.Instance.GetShowActorInstance(machine[GAStaticDefine.Param_ActorInstID]);
}

/// <summary>The entrance animation of a boss. Afterwards the actor stands still.</summary>
public partial class STM_BossShow : SMB_ShowBase
{
    public override void OnUpdate(ShowActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        // The time is a fraction of the animation, so this takes effect in its last thousandth and
        // at every later step.
        if (state.Time > 0.999f) actor.nextAction = 0;
    }
}

/// <summary>The copy of the hero in a window shows a skill, with its effects and sounds.</summary>
public partial class STM_SkillShow : StateHook
{
    const float FramesPerSecond = 30;
    /// <summary>
    /// Effects whose config has this setParent aren't played in the window.
    /// </summary>
    const int WeaponParent = 4;

    [Serializable]
    public class exAnimationClipEvent
    {
        /// <summary>
        /// An index of -1 turns the event off. skillId names the skill to which it belongs.
        /// </summary>
        public int index = -1, skillId;
        public E_FrameEventType frameEventType;
        public int intParam;
    }

    /// <summary>
    /// Shared by all instances; the latest entry with a hero sets it. It must be static for the
    /// static lambda in OnStateEnter to read it.
    /// </summary>
    public static int cacheSkillID;

    /// <summary>Additional events for single skills.</summary>
    public exAnimationClipEvent[] clipEvents = [];

    float m_Duration, m_ProcessFrame;
    int m_ProcessIndex;
    Skill? m_CacheSkill;
    /// <summary>
    /// Keeps the additional event from running again at every step after its frame.
    /// </summary>
    bool m_ClipEventPass;
    exAnimationClipEvent? clipEvent;

    public override void OnStateEnter(AnimationStateMachine machine, StateInfo state, int layer)
    {
        (m_Duration, m_ProcessFrame, m_ProcessIndex) = (0, 0, 0);
        (m_ClipEventPass, clipEvent) = (false, null);
        if (PlayerDatas.Instance.hero is not { } hero) return;
        cacheSkillID = UI3DHeroSkillShow.Instance.cacheSkillId;
        m_CacheSkill = cacheSkillID > 0 ? hero.SkillMgr.Get(cacheSkillID) : null;
        // Takes the first entry for the skill, or null if there is none.
        clipEvent = Array.Find(clipEvents, static one => one.skillId == cacheSkillID);
    }

    public override void OnStateStep(AnimationStateMachine machine, StateInfo state, int layer)
    {
        m_Duration += Clocks.Step;
        m_ProcessFrame = MathF.Floor(m_Duration * FramesPerSecond * machine.Speed);
        // An additional event with the index 0 runs at the first step. If it isn't an effect, it
        // is used up without doing anything.
        if (clipEvent is { index: not -1 } extraEvent && !m_ClipEventPass && m_ProcessFrame >= extraEvent.index)
        {
            m_ClipEventPass = true;
            if (extraEvent.frameEventType == E_FrameEventType.OnPlayEffect) OnPlayerEffect(extraEvent.intParam);
        }
        if (m_CacheSkill?.skillInfo.soFile?.animationEventList is not { } events) return;
        // The index also moves past events of other kinds, such as hits, which are skipped here.
        // Several events that are due run in the same step.
        for (; m_ProcessIndex < events.Length && m_ProcessFrame >= events[m_ProcessIndex].index; m_ProcessIndex++)
            switch (events[m_ProcessIndex])
            {
                case { frameEventType: E_FrameEventType.OnPlayAudio, intParam: var sound }: SoundPlayer.Instance.PlayUIAudio(sound); break;
                case { frameEventType: E_FrameEventType.OnPlayEffect, intParam: var effect }: OnPlayerEffect(effect); break;
            }
    }

    public virtual void OnPlayerEffect(int id)
    {
        // Returns for an unknown effect as well as for one with the excluded parent, because the
        // pattern also fails on null.
        if (EffectConfig.Get(id) is not { setParent: not WeaponParent }) return;
        var stage = UI3DHeroSkillShow.Instance;
        // Holds only the latest effect; an earlier one is replaced here without being released.
        stage.skillEffect = SFXPlayUtility.Instance.PlayBattleEffect(id, stage.hero, 1);
    }
}
