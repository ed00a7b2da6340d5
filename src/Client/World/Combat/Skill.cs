/// <summary>State of one skill of one actor: its cooldown, and the targets of its current use.</summary>
public partial class Skill(uint ownerID, int id, int elementID = 0)
{
    const float Milliseconds = 0.001f;
    /// <summary>A use counts as over after so many seconds, even if the animation hasn't reported its end.</summary>
    const float MaxUseSeconds = 3.2f;
    /// <summary>If the server hasn't confirmed a use after so many seconds, it has refused it.</summary>
    const float MaxConfirmSeconds = 3;

    float m_SkillStartTime;
    /// <summary>Real time until which the hero waits for the server to confirm his last use. Only then does the cooldown start.</summary>
    float m_ConfirmationDue = float.NegativeInfinity;

    public uint OwnerID { get; } = ownerID;
    public int id { get; } = id;
    /// <summary>The expert skill that the caster uses as a variant of this skill; 0 for none. The effects depend on it.</summary>
    public int SkillElementID { get; internal set; } = elementID;
    public SkillHelper.SkillInfo skillInfo { get; } = SkillHelper.Instance.Get(id);
    /// <summary>Remaining cooldown in seconds.</summary>
    public float cd { get; set; }
    /// <summary>
    /// True if the skill can be used. Until the server has confirmed the last use, it can't, because the server would refuse a second one.
    /// </summary>
    public bool IsValid() => cd == 0 && Clocks.Real >= m_ConfirmationDue;

    /// <summary>Results of the current use that the server has reported but that haven't been shown yet.</summary>
    public List<AttackHandler.HurtObjs> hurtServerList { get; } = [];
    /// <summary>Results that this client has calculated for targets that the server knows.</summary>
    public List<AttackHandler.HurtObjs> hurtClientList { get; } = [];
    /// <summary>Results that this client has calculated for monsters that exist only on this client.</summary>
    public List<AttackHandler.HurtObjs> hurtClntFightNpcList { get; } = [];
    /// <summary>Client ids of the targets of the hero's current use whose damage the server calculates.</summary>
    public List<uint> hitTargetList { get; } = [];
    /// <summary>Client ids of the targets of the hero's current use whose damage this client calculates.</summary>
    public List<uint> hitClientBattleTargetList { get; } = [];
    /// <summary>Statuses of the caster when the skill was used.</summary>
    public List<int> cacheBuffList { get; } = [];
    /// <summary>Positions where a warning was shown on the ground.</summary>
    public List<Vector3> warnPosList { get; } = [];
    public GActorFight? mainTarget { get; set; }
    public Vector3 targetPosition { get; set; }
    /// <summary>True if no use is in progress.</summary>
    public bool SkillCompelete { get; set; } = true;
    public bool SkillPreparing { get; set; }
    /// <summary>True if the player has released the button of a charged skill.</summary>
    public bool CSkillPrepareEnd { get; set; }
    public E_SkillPrepareStatus SSkillPrepareStatus { get; internal set; }
    public enum E_SkillPrepareStatus { None, Begin, End, Fail }

    /// <summary>Raised with the caster's server id.</summary>
    public event Action<uint>? OnPreparingEnd, OnPreparingFail;
    public event Action? OnPreparingCast;

    /// <summary>Raised with the skill's id when a cooldown of the hero is over.</summary>
    public static event Action<int>? OnSkillCDFinished;
    /// <summary>Raised with the server id of an actor and the id of the skill that it uses.</summary>
    public static event Action<uint, int>? OnSkillCast;
    /// <summary>Raised with the skill's id, the remaining and the full cooldown in seconds.</summary>
    public static event Action<int, float, float>? RefreshCD;
    internal static bool HasRefreshListeners => RefreshCD is not null;
    internal static void RaiseRefreshCD(int id, float remaining, float full) => Signals.RaiseEach(RefreshCD, id, remaining, full);

    GActorFight? Owner => GAMgr.Instance.GetBySID(OwnerID) as GActorFight;
    bool BelongsToHero => OwnerID == PlayerDatas.Instance.PlayerId;

    public void Cast(uint userSID)
    {
        m_SkillStartTime = Clocks.Game;
        if (skillInfo.config is null) return;
        Signals.RaiseEach(OnSkillCast, userSID, id);
        if (StartsCooldownAtOnce(userSID)) StartCooldown();
    }

    /// <summary>True if the cooldown starts at once. Otherwise it starts when the server confirms the use.</summary>
    static bool StartsCooldownAtOnce(uint userSID) =>
        !PreFightMission.Instance.IsFinished() || PlayerDatas.Instance.baseData.MapID == MapIds.SoloDemonJar
        || userSID != PlayerDatas.Instance.PlayerId || ClientDungeonStageUtility.isClientDungeon || ClientSceneManager.Instance.IsClientFightMode
        || AdventureStage.IsInAdventureStage;

    /// <summary>Called when the hero has reported a use. He reports a charged skill a second time when he releases it, so he can't wait.</summary>
    internal void WaitForConfirmation()
    {
        if (skillInfo.config is { CastTime: 0, CoolDownTime: var cooldown })
            m_ConfirmationDue = Clocks.Real + MathF.Min(cooldown * Milliseconds, MaxConfirmSeconds);
    }

    void StartCooldown()
    {
        StopWaiting();
        cd = (skillInfo.config?.CoolDownTime ?? 0) * Milliseconds;
        if (BelongsToHero) RaiseRefreshCD(id, cd, cd);
    }

    /// <summary>Called when the server has answered a reported use.</summary>
    internal void StopWaiting() => m_ConfirmationDue = float.NegativeInfinity;

    /// <summary>Called when the server confirms the use. The cooldown starts now.</summary>
    public void OnRecv_SkillCast() { if (skillInfo.config is not null) StartCooldown(); }

    internal void ResetCooldown()
    {
        if (skillInfo.config is not { } row) return;
        cd = 0;
        StopWaiting();
        RaiseRefreshCD(id, 0, row.CoolDownTime * Milliseconds);
    }

    /// <summary>
    /// True if the skill's animation will still show hits. With a slow connection the hero's animation may be over before the server answers.
    /// </summary>
    internal bool HasPendingHits => skillInfo.HasHitEvent && !(Owner is GA_Hero && SkillCompelete);

    public void ClearServerHurtList() => hurtServerList.Clear();

    internal void ClearClientHurts()
    {
        hurtClientList.Clear();
        hurtClntFightNpcList.Clear();
    }

    /// <summary>Plays the death of targets that a summoned fighter has killed and that are still standing.</summary>
    public void ClearSkillKillTargets()
    {
        if (hurtServerList.Count == 0 || Owner is not GA_NpcSummonFight summon) return;
        foreach (var hurt in Enumerable.Reverse(hurtServerList).ToArray())
        {
            if (GAMgr.Instance.GetByCID(hurt.clientInstID) is not GActorFight { ActorInfo.serverDie: true,
                NextAction: not GAStaticDefine.Act_Dead } victim)
                continue;
            GAStaticDefine.PopHp(summon, victim, hurt.AttackType, (int)hurt.HurtHP);
            victim.Die();
        }
    }

    public void DoPreparingEnd(uint serverObjId)
    {
        Signals.RaiseEach(OnPreparingEnd, serverObjId);
        SSkillPrepareStatus = E_SkillPrepareStatus.End;
        // An actor who flinches at this moment has left the charging animation. He would return to it and stay in it.
        if (skillInfo.config is { } row && GAMgr.Instance.GetBySID(serverObjId) is GActorFight { NextAction: GAStaticDefine.Act_Show } actor)
            actor.NextAction = row.Skillactmark;
    }

    /// <summary>Called when charging has failed or was interrupted. If the actor was still charging, it becomes free again.</summary>
    public void DoPreparingFail(uint serverObjId)
    {
        Signals.RaiseEach(OnPreparingFail, serverObjId);
        SSkillPrepareStatus = E_SkillPrepareStatus.Fail;
        if (!SkillPreparing) return;
        SkillPreparing = false;
        if (GAMgr.Instance.GetBySID(serverObjId) is not GActorFight actor) return;
        actor.SkillMgr.DoingPrepareSkill = false;
        if (actor.NextAction == GAStaticDefine.Act_Show) actor.Idle();
    }

    [PublicApi] public void DoPreparingCast() => Signals.RaiseEach(OnPreparingCast);

    public void Update()
    {
        if (cd > 0 && (cd = MathF.Max(0, cd - Clocks.Step)) == 0 && BelongsToHero) Signals.RaiseEach(OnSkillCDFinished, id);
        if (SkillCompelete || Clocks.Game - m_SkillStartTime <= MaxUseSeconds) return;
        SkillCompelete = true;
        // The use has ended without an answer or was interrupted, so its caster may use the next skill.
        if (Owner is not GActorFight { SkillMgr: { } skills } || skills.CurCastSkill != this) return;
        SkillPreparing = skills.DoingPrepareSkill = false;
    }

    [PublicApi] public void UnInit()
    {
        hurtServerList.Clear();
        ClearClientHurts();
        hitTargetList.Clear();
        hitClientBattleTargetList.Clear();
        (mainTarget, SkillCompelete) = (null, true);
    }
}
