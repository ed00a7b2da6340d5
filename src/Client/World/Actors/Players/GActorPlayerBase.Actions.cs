using System.Collections;
using Vexal.UI;

// Animations of players: standing and running on foot, with wings and on a mount, and other actions.
public abstract partial class GActorPlayerBase
{
    public override void Idle() => Move(false, false);
    public override void IdleImmediate() => Move(false, true);
    public override void Run() => Move(true, false);
    public override void RunImmediate() => Move(true, true);

    /// <summary>Gives the body, the wings and the mount matching animations.</summary>
    void Move(bool runs, bool atOnce)
    {
        if (ActorInfo.serverDie) return;
        bool rides = MovingState == E_MovingState.Ride;
        var own = (runs ? GAStaticDefine.Act_Run : GAStaticDefine.Act_Idle, runs ? GAStaticDefine.State_RunHash : GAStaticDefine.State_IdleHash);
        var saddle = runs ? GAStaticDefine.HorseRuns : GAStaticDefine.HorseIdles;
        if (rides) SetPose(m_Horse.Machine, own, atOnce, !runs);
        if (MovingState != E_MovingState.Normal) SetPose(m_Wing.Machine, rides ? saddle[0] : own, atOnce, false);
        if (!rides) SetPose(Animator, MovingState == E_MovingState.Fly ? GetAirPose(runs) : own, atOnce, false);
        else if (m_HorseActionType < saddle.Length) SetPose(Animator, saddle[m_HorseActionType], atOnce, false);
        if (!runs) ShowOrHideWeapon(true);
    }

    static (int, int) GetAirPose(bool runs) => runs ? (GAStaticDefine.Act_AirRun, GAStaticDefine.State_AirRunHash)
        : (GAStaticDefine.Act_AirIdle, GAStaticDefine.State_AirIdleHash);

    static void SetPose(AnimationStateMachine? machine, (int Action, int State) move, bool atOnce, bool fades)
    {
        if (machine.OrNullIfDestroyed() is not { } live) return;
        live[GAStaticDefine.Param_Action] = move.Action;
        if (atOnce) live.Play(move.State); else if (fades && live.Current.Hash != move.State) live.CrossFade(move.State, PoseFadeSeconds);
    }

    bool IsPlaying((int Action, int State)[] poses)
    {
        int now = Animator?.Current.Hash ?? 0;
        foreach (var pose in poses) if (pose.State == now) return true;
        return false;
    }

    public override bool IsIdle() => base.IsIdle() || IsPlaying(GAStaticDefine.State_AirIdleHash) || IsPlaying(GAStaticDefine.HorseIdles);
    public override bool IsRun() => base.IsRun() || IsPlaying(GAStaticDefine.State_AirRunHash) || IsPlaying(GAStaticDefine.HorseRuns);
    public override bool IsHurt() => base.IsHurt() || IsPlaying(GAStaticDefine.State_HurtDown1Hash) || IsPlaying(GAStaticDefine.State_HurtDown2Hash);
    public bool IsDaZuo() => IsPlaying(GAStaticDefine.State_SitDown);
    public bool IsCollect() => IsPlaying(GAStaticDefine.State_CollectHash);

    public override void Hurt() { if (NextAction != GAStaticDefine.Act_Dead) Play(GAStaticDefine.State_HurtHash); }

    public override void HurtDown()
    {
        if (NextAction == GAStaticDefine.Act_Dead) return;
        NextAction = GAStaticDefine.Act_HurtDown;
        Play(GAStaticDefine.State_HurtDown1Hash);
    }

    /// <summary>Dead players don't ride.</summary>
    public override void Die()
    {
        Dismount();
        bool falls = Animator is not null && NextAction != GAStaticDefine.Act_Dead;
        base.Die();
        if (falls && ServerInstID == PlayerDatas.Instance.PlayerId) SoundUtility.PlayDeadAudio(AudioSource, PlayerDatas.Instance.baseData.Job);
    }

    void Dismount()
    {
        if (MovingState != E_MovingState.Ride) return;
        if (this is GA_Hero) DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(false);
        SwitchHorse(0);
    }

    /// <summary>Sits down to meditate.</summary>
    public void Dazuo()
    {
        if (State == E_ActorState.AutoRun) StopPathFind();
        if (MovingState == E_MovingState.Ride)
        {
            if (this is GA_Hero) DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(false);
            OnHorse(false);
        }
        NextAction = GAStaticDefine.Act_Dazuo;
        Play(GAStaticDefine.State_SitDown);
        ShowOrHideWeapon(false);
    }

    /// <summary>Plays the gathering animation. A player who rides dismounts first.</summary>
    public virtual void Collect()
    {
        if (State == E_ActorState.AutoRun) StopPathFind();
        if (MovingState != E_MovingState.Ride) { PlayCollectAnimation(); return; }
        if (this is GA_Hero) DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(false);
        VexalGame.Instance.StartRoutine(CollectAfterDismount(ClientInstID));

        IEnumerator CollectAfterDismount(uint life)
        {
            while (MovingState == E_MovingState.Ride)
            {
                yield return null;
                // The player has started another action meanwhile.
                if (ClientInstID != life || State != E_ActorState.Idle || ActorInfo.serverDie) yield break;
            }
            PlayCollectAnimation();
        }
    }

    void PlayCollectAnimation()
    {
        NextAction = GAStaticDefine.Act_Collect;
        Play(GAStaticDefine.State_CollectHash);
    }

    public void CalculateMoveSpeed(ushort speedValue) => ActorInfo.moveSpeed = EvaluateFormula("MoveSpeedClient", "speed", speedValue);

    /// <summary>Calculates the attack speed from the time between two attacks. The result is between 1 and 2.</summary>
    public void CalculateAtkSpeed(float speedValue) =>
        ActorInfo.atkSpeed = Math.Clamp(1000 / MathF.Max(1, EvaluateFormula("AtkInterval", "atkSpeed", speedValue)), 1, 2);

    static float EvaluateFormula(string formula, string name, float value)
    {
        Equation.Instance.Clear();
        Equation.Instance.AddKeyValue(name, value);
        return Equation.Instance.Eval<float>(FuncConfigConfig.Get(formula)?.Numerical1);
    }

    /// <summary>Plays the sound of one step.</summary>
    public void PlayFootAudio()
    {
        var way = MovingState switch
        {
            E_MovingState.Ride => SoundUtility.FootAudioType.Ride, E_MovingState.Fly => SoundUtility.FootAudioType.Fly, _ =>
            SoundUtility.FootAudioType.Walk,
        };
        SoundUtility.PlayFootAudio(AudioSource, (int)way, MovingState == E_MovingState.Ride ? (int)HorseID : 0);
    }

    // Players can't be pushed or interrupted while they ride or roll.
    public override bool CanPushedBack() => State != E_ActorState.Roll && MovingState != E_MovingState.Ride;
    public override bool CanHurted() => State != E_ActorState.Roll && MovingState != E_MovingState.Ride;
    public override bool CanAtked() => true;
    public override bool CanAtkedRotate() => false;

    /// <summary>Index of the next common attack; -1 before the first one.</summary>
    public int nextComAtkIndex { get; set; } = -1;
    /// <summary>True if this skill may interrupt one that is in progress.</summary>
    public bool CanSkillInterrupt(int skillID) => JobSetup?.StopAction?.Contains(skillID) == true;

    /// <summary>Skill id of a common attack by its place in the combo; -1 if there is none. NPCs that look like players have their own ids.</summary>
    public int GetCommonSkillID(int index)
    {
        if (JobSetup?.ComAtkIdList is not { } chain || index < 0 || index >= chain.Length) return -1;
        return (this, JobNumber) switch
        {
            (GA_NpcFightZZPlayer, Warrior) => 12500 + index,
            (GA_NpcFightZZPlayer, Mage) => 12600 + index,
            (GA_NpcFightSgzcZZ, Warrior) => 12000 + index,
            (GA_NpcFightSgzcZZ, Mage) => 12100 + index,
            (GA_NpcFightZZPlayer or GA_NpcFightSgzcZZ, _) => -1,
            _ => chain[index],
        };
    }
}
