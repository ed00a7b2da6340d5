using System.Collections;
using Vexal.UI;

// Animations of players: standing and running on foot, with wings and on a mount, and other actions.
public abstract partial class GActorPlayerBase
{
    public override void Idle() => PlayMovePose(false, false);
    public override void IdleImmediate() => PlayMovePose(false, true);
    public override void Run() => PlayMovePose(true, false);
    public override void RunImmediate() => PlayMovePose(true, true);

    /// <summary>Gives the body, the wings and the mount matching animations.</summary>
    void PlayMovePose(bool isRunning, bool isImmediate)
    {
        if (ActorInfo.serverDie) return;
        bool isRiding = MovingState == E_MovingState.Ride;
        var footPose = (isRunning ? GAStaticDefine.Act_Run : GAStaticDefine.Act_Idle,
            isRunning ? GAStaticDefine.State_RunHash : GAStaticDefine.State_IdleHash);
        var ridingPoses = isRunning ? GAStaticDefine.HorseRuns : GAStaticDefine.HorseIdles;
        if (isRiding) SetPose(m_Horse.Machine, footPose, isImmediate, !isRunning);
        if (MovingState != E_MovingState.Normal) SetPose(m_Wing.Machine, isRiding ? ridingPoses[0] : footPose, isImmediate, false);
        if (!isRiding) SetPose(Animator, MovingState == E_MovingState.Fly ? GetAirPose(isRunning) : footPose, isImmediate, false);
        else if (m_HorseActionType < ridingPoses.Length) SetPose(Animator, ridingPoses[m_HorseActionType], isImmediate, false);
        if (!isRunning) ShowOrHideWeapon(true);
    }

    static (int, int) GetAirPose(bool isRunning) => isRunning ? (GAStaticDefine.Act_AirRun, GAStaticDefine.State_AirRunHash)
        : (GAStaticDefine.Act_AirIdle, GAStaticDefine.State_AirIdleHash);

    static void SetPose(AnimationStateMachine? machine, (int Action, int State) pose, bool isImmediate, bool isFading)
    {
        if (machine.IfAlive() is not { } live) return;
        live[GAStaticDefine.Param_Action] = pose.Action;
        if (isImmediate) live.Play(pose.State); else if (isFading && live.Current.Hash != pose.State) live.CrossFade(pose.State, PoseFadeSeconds);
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
        bool wasAlive = Animator is not null && NextAction != GAStaticDefine.Act_Dead;
        base.Die();
        if (wasAlive && ServerInstID == PlayerDatas.Instance.PlayerId) SoundUtility.PlayDeadAudio(AudioSource, PlayerDatas.Instance.baseData.Job);
    }

    /// <summary>Dismounts without an order of the server. The hero informs it, so that others don't see him riding.</summary>
    internal void Dismount()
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

        IEnumerator CollectAfterDismount(uint clientId)
        {
            while (MovingState == E_MovingState.Ride)
            {
                yield return null;
                // The player has started another action meanwhile, or a hit has already ended the gathering.
                if (ClientInstID != clientId || State != E_ActorState.Idle || ActorInfo.serverDie
                    || this is GA_Hero && !PrepareHandler.Instance.isPreparing) yield break;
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

    static float EvaluateFormula(string formula, string name, float value) =>
        Equation.Calculate<float>(FuncConfigConfig.Get(formula)?.Numerical1, (name, value));

    /// <summary>Plays the sound of one step.</summary>
    public void PlayFootAudio()
    {
        var footType = MovingState switch
        {
            E_MovingState.Ride => SoundUtility.FootAudioType.Ride, E_MovingState.Fly => SoundUtility.FootAudioType.Fly, _ =>
            SoundUtility.FootAudioType.Walk,
        };
        SoundUtility.PlayFootAudio(AudioSource, (int)footType, MovingState == E_MovingState.Ride ? (int)HorseID : 0);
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
