/// <summary>Standing. Pets and some peaceful NPCs dance from time to time.</summary>
public partial class Idle_0 : SMB_Base
{
    const uint MaxHeadStart = 12;
    float m_LastDanceTime;

    /// <summary>The first pause differs from actor to actor. Otherwise a whole village would dance at the same moment.</summary>
    public override void OnEnter(GActor actor, AnimationStateMachine machine, StateInfo state, int layer) =>
        m_LastDanceTime = Clocks.Game - actor.ServerInstID % MaxHeadStart;

    public override void OnUpdate(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        float pause = actor switch
        {
            GA_Pet => GeneralDefine.PetDanceInterval,
            GA_NpcFunc { NpcConfig.NPCType: 0 } => GeneralDefine.FuncNpcDanceInterval,
            _ => 0,
        };
        if (pause <= 0 || Clocks.Game - m_LastDanceTime <= pause) return;
        actor.Play(Dance);
        m_LastDanceTime = Clocks.Game;
    }

    static readonly int Dance = MachineAsset.Hash("Dance");
}

/// <summary>Running. Moves the actor in its direction, unless it follows a path.</summary>
public partial class RunBase : SMB_Base
{
    public override void OnUpdate(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        if (actor is GA_Pet && machine.InTransition
            && (machine.Next.Hash == GAStaticDefine.State_IdleHash || machine.Next.Hash == GAStaticDefine.State_RunHash)) return;
        // Another player runs on until the next report of the server, but not past the place where he has stopped.
        if (actor.State == E_ActorState.AutoRun || actor is GA_Player { IsStopping: true } || actor.destForward == default) return;
        var direction = actor.destForward;
        actor.TurnTowards(direction);
        MoveOnGround(actor, actor.Pos + direction * (actor.WalkingSpeed * Clocks.Step));
    }
}

/// <summary>The hero runs. Plays the sounds of his steps and requests the mount after a while.</summary>
public abstract class HeroRun(float secondsPerStep, bool requestsMount) : RunBase
{
    bool m_SendOnce;
    /// <summary>Game time at which the hero started to run, and real time of the last step sound.</summary>
    float m_CalculateRideTime, m_EscapeTime;

    public override void OnEnter(GActor actor, AnimationStateMachine machine, StateInfo state, int layer) =>
        (m_CalculateRideTime, m_SendOnce) = (Clocks.Game, false);

    public override void OnUpdate(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        base.OnUpdate(actor, machine, state, layer);
        if (actor is not GA_Hero hero) return;
        if (requestsMount && !m_SendOnce && Clocks.Game - m_CalculateRideTime > GeneralDefine.autoRideHorse)
        {
            m_SendOnce = true;
            DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(true);
        }
        if (Clocks.Real - m_EscapeTime <= secondsPerStep) return;
        m_EscapeTime = Clocks.Real;
        hero.PlayFootAudio();
    }
}

public partial class Run_1() : HeroRun(0.33f, true);
public partial class AirRun_9() : HeroRun(0.66f, true);
public partial class HorseRun_7() : HeroRun(0.65f, false);
public partial class AirIdle_8 : SMB_Base;

/// <summary>
/// Waiting on a mount, with several poses. After a change of the pose the actor's action is set to the new pose, so that it doesn't change again
/// at once.
/// </summary>
public partial class HorseIdle_6 : SMB_Base
{
    const int ChangePoseAction = 666;
    static readonly (int State, int Action)[] poses =
        [.. ((int[])[6, 61, 62, 63, 64]).Select(static action => (MachineAsset.Hash($"HorseIdle_{action}"), action))];

    public override void OnEnter(GActor actor, AnimationStateMachine machine, StateInfo state, int layer)
    {
        if (actor.NextAction != ChangePoseAction) return;
        foreach (var (pose, action) in poses) if (pose == state.Hash) actor.NextAction = action;
    }
}
