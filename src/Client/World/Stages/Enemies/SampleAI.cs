public enum E_AIStatus { Idle, Patrol, MoveToTarget, Attack, MoveToBornPos, RunAway }

/// <summary>Base of the AI for monsters that the client simulates. They only fight the hero.</summary>
public abstract partial class SampleAI
{
    protected const float Milliseconds = 0.001f;
    /// <summary>Squared distance at which the monster has reached its home or the hero.</summary>
    protected const float NearRangeSquared = 4;
    const float EdgeRangeSquared = 2, RetreatRangeSquared = 0.5f, HeroDistance = 1.5f;
    /// <summary>NPC id of a monster that moves away from the edge of its island.</summary>
    const int EdgeAvoidingNpc = 1007;

    /// <summary>The monster's home position.</summary>
    public Vector3 BornPos { get; set; }
    protected readonly GA_NpcClientFightNorm m_Owner;
    protected readonly float m_KeepBornDistSqrt, m_PatrolDist;
    protected readonly ushort m_BaseAtkSkillID = 10016;
    protected readonly List<int> m_SkillList = [];
    protected float m_SleepTime = 0.5f, m_LastThinkTime, m_LastAttackTime;
    protected bool m_CanCastSkill = true;
    protected E_AIStatus m_AIStatus;
    /// <summary>The monster attacks the hero. Peaceful ones only do so after they were damaged.</summary>
    protected bool SearchActor;
    protected readonly float m_PatrolWaitingTime = 5;
    protected float m_PatrolStartTime;
    protected Vector3 m_MinPos;

    protected static GA_Hero? Hero => PlayerDatas.Instance.hero;
    protected NPCConfig Row => m_Owner.NpcConfig!;

    protected SampleAI(GA_NpcClientFightNorm owner, Vector3 bornPos)
    {
        (m_Owner, BornPos) = (owner, bornPos);
        float sight = Row.Sight * 0.5f;
        (m_KeepBornDistSqrt, m_PatrolDist) = (sight * sight, Row.MoveArea * 0.5f);
        int[] skills = [Row.Skill1, Row.Skill2, Row.Skill3, Row.Skill4, Row.Skill5, Row.Skill6, Row.Skill7, Row.Skill8];
        m_SkillList.AddRange(skills.Where(static skill => skill > 0));
        SearchActor = Row.AtkType != 1;
        if (!SearchActor) owner.ActorInfo.OnHpChange += StartFighting;
    }

    void StartFighting(ulong hp)
    {
        SearchActor = true;
        m_Owner.ActorInfo.OnHpChange -= StartFighting;
    }

    public virtual void Update()
    {
        if (GA_Hero.s_MapSwitching) return;
        OutOfSleepUpdate();
        if (Clocks.Game - m_LastThinkTime < m_SleepTime) return;
        m_LastThinkTime = Clocks.Game;
        Thinking();
        OnUpdate();
    }

    /// <summary>Called instead of <see cref="Update"/> while a status forbids the monster to move.</summary>
    internal virtual void UpdateStunned() { if (m_Owner.State == E_ActorState.AutoRun) m_Owner.StopPathFind(); }

    protected virtual void OutOfSleepUpdate() { }
    protected virtual void OnUpdate() { }
    public virtual void UnInit() => m_Owner.ActorInfo.OnHpChange -= StartFighting;

    /// <summary>True while the monster uses or prepares a skill.</summary>
    protected bool IsUsingSkill()
    {
        if (m_Owner.NextAction == GAStaticDefine.Act_Warn) return true;
        if (m_Owner.SkillMgr.CurCastSkill is not { } skill) return false;
        if (skill.SkillCompelete) return skill.SkillPreparing;
        if (m_Owner.IsIdle()) skill.SkillCompelete = true;
        return true;
    }

    void Thinking()
    {
        if (Hero is not { } hero || m_Owner.ActorInfo.serverDie || IsUsingSkill()) return;
        if (MathUtility.DistanceSqrtXZ(hero.Pos, m_Owner.Pos) <= NearRangeSquared) { m_AIStatus = E_AIStatus.Attack; return; }
        m_AIStatus = SearchActor ? E_AIStatus.MoveToTarget : E_AIStatus.Patrol;
        if (Row.NPCID != EdgeAvoidingNpc
            || !WalkRay.IsBlocked(m_Owner.Pos with { Y = 0 }, (m_Owner.Pos - m_Owner.Forward) with { Y = 0 }, out var edge)
            || MathUtility.DistanceSqrtXZ(edge, m_Owner.Pos) >= EdgeRangeSquared)
            return;
        m_MinPos = m_Owner.Pos + MathUtility.ForwardXZ(BornPos, m_Owner.Pos) * 2;
        m_AIStatus = E_AIStatus.MoveToBornPos;
    }

    [PublicApi] protected void Patrol()
    {
        if (Clocks.Game - m_PatrolStartTime < m_PatrolWaitingTime) return;
        m_PatrolStartTime = Clocks.Game;
        m_Owner.MoveToPosition(BornPos + GetRandomDirection() * m_PatrolDist, 0, false);
    }

    [PublicApi] protected void MoveToBornPosMin()
    {
        m_Owner.MoveToPosition(m_MinPos, 0, false);
        if (MathUtility.DistanceSqrtXZ(m_MinPos, m_Owner.Pos) <= RetreatRangeSquared) m_AIStatus = E_AIStatus.Patrol;
    }

    [PublicApi] protected void MoveToTarget()
    {
        if (Hero is not { } hero || m_Owner.State == E_ActorState.AutoRun) return;
        var side = Row.NPCID == EdgeAvoidingNpc ? MathUtility.ForwardXZ(m_Owner.Pos, hero.Pos) : GetRandomDirection();
        m_Owner.MoveToPosition(hero.Pos + side * HeroDistance, 0, false);
    }

    [PublicApi] protected void BaseAttack()
    {
        if (Clocks.Game - m_LastAttackTime < Row.AtkInterval * Milliseconds) return;
        m_LastAttackTime = Clocks.Game;
        m_Owner.CastSkill(m_CanCastSkill ? ChooseSkill() : m_BaseAtkSkillID);
    }

    /// <summary>The first of the monster's own skills without cooldown; if there is none, the normal attack.</summary>
    protected int ChooseSkill()
    {
        foreach (int skill in m_SkillList) if (m_Owner.SkillMgr.Get(skill)?.IsValid() == true) return skill;
        return m_BaseAtkSkillID;
    }

    /// <summary>
    /// Called before each normal attack. If the monster's script demands a skill, uses it instead. Returns true if there is no normal attack now.
    /// </summary>
    protected bool TryReplaceAttack()
    {
        if (m_Owner.lockSkillID <= 0) return m_Owner.lockCommonAtk;
        m_Owner.CastSkill(m_Owner.lockSkillID);
        return true;
    }

    protected static Vector3 GetRandomDirection()
    {
        float angle = Chance.Float(0, MathF.Tau);
        return new(MathF.Sin(angle), 0, MathF.Cos(angle));
    }
}
