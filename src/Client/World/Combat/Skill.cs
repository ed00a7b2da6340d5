/// <summary>One skill of one actor: how long it rests, and whom its present use hurts.</summary>
public partial class Skill(uint ownerID, int id, int elementID = 0)
{
    const float Milliseconds = 0.001f;
    /// <summary>Seconds from the beginning of a blow until it lands.</summary>
    const float LandTime = 0.3f;

    float m_SkillStartTime;

    public uint OwnerID { get; } = ownerID;
    public int id { get; } = id;
    /// <summary>The form that the caster gave the skill; effects differ by it.</summary>
    public int SkillElementID { get; internal set; } = elementID;
    public SkillHelper.SkillInfo skillInfo { get; } = SkillHelper.Instance.Get(id);
    /// <summary>Seconds until it can be used again.</summary>
    public float cd { get; set; }
    public bool IsValid() => cd == 0;

    /// <summary>What the server said of the present use and nobody has seen yet.</summary>
    public List<AttackHandler.HurtObjs> hurtServerList { get; } = [];
    /// <summary>What lay on the caster when he used it.</summary>
    public List<int> cacheBuffList { get; } = [];
    /// <summary>Where the ground warned of it.</summary>
    public List<Vector3> warnPosList { get; } = [];
    public Vector3 targetPosition { get; set; }
    /// <summary>The last use is over; a new skill has none.</summary>
    public bool SkillCompelete { get; set; } = true;
    public bool SkillPreparing { get; set; }
    public E_SkillPrepareStatus SSkillPrepareStatus { get; internal set; }
    public enum E_SkillPrepareStatus { None, Begin, End, Fail }

    /// <summary>A skill, the seconds that it still has to rest, and those that it rests in all.</summary>
    public static event Action<int, float, float>? RefreshCD;
    internal static void RaiseRefreshCD(int id, float left, float whole) => RefreshCD?.Invoke(id, left, whole);

    GActorFight? Owner => GAMgr.Instance.GetBySID(OwnerID) as GActorFight;

    public void Cast(uint userSID) => m_SkillStartTime = Clocks.Game;

    /// <summary>The server has seen it; only now does it rest.</summary>
    public void OnRecv_SkillCast()
    {
        if (skillInfo.config is not { } row) return;
        cd = row.CoolDownTime * Milliseconds;
        if (OwnerID == PlayerDatas.Instance.PlayerId) Signals.RaiseEach(RefreshCD, id, cd, cd);
    }

    public void ClearServerHurtList() => hurtServerList.Clear();

    /// <summary>Victims of a summon that the server has declared dead and that still stand fall now.</summary>
    public void ClearSkillKillTargets()
    {
        if (Owner is not GA_NpcSummonFight summon) return;
        foreach (var hurt in Enumerable.Reverse(hurtServerList).ToArray())
        {
            if (GAMgr.Instance.GetByCID(hurt.clientInstID) is not GActorFight { ActorInfo.serverDie: true,
                NextAction: not GAStaticDefine.Act_Dead } victim)
                continue;
            GAStaticDefine.PopHp(summon, victim, hurt.AttackType, (int)hurt.HurtHP);
            victim.Die();
        }
    }

    public void DoPreparingEnd(uint serverObjId) => EndPreparing(serverObjId, E_SkillPrepareStatus.End);
    public void DoPreparingFail(uint serverObjId) => EndPreparing(serverObjId, E_SkillPrepareStatus.Fail);

    void EndPreparing(uint serverObjId, E_SkillPrepareStatus how)
    {
        (SSkillPrepareStatus, SkillPreparing) = (how, false);
        if (GAMgr.Instance.GetBySID(serverObjId) is not GActorFight actor) return;
        actor.SkillMgr.DoingPrepareSkill = false;
        actor.Idle();
        if (how == E_SkillPrepareStatus.End && skillInfo.config is { Skillactmark: >= 11 and <= 99 } row) actor.Act(row.Skillactmark);
    }

    public void Update()
    {
        cd = MathF.Max(0, cd - Clocks.Step);
        if (!SkillCompelete && Clocks.Game - m_SkillStartTime > LandTime) Land();
    }

    void Land()
    {
        SkillCompelete = true;
        if (Owner is { } owner)
        {
            // The movement plays out; what follows it is up to him again.
            if (owner.NextAction == skillInfo.config?.Skillactmark) owner.Idle();
            foreach (var hurt in hurtServerList)
                if (GAMgr.Instance.GetByCID(hurt.clientInstID) is GActorFight target)
                    AttackHandler.HandlerAttackTarget(owner, target, (int)hurt.HurtHP, (int)hurt.RealHurtHP, hurt.AttackType, id, 0, null,
                        target.ActorInfo.serverDie);
        }
        hurtServerList.Clear();
    }
}
