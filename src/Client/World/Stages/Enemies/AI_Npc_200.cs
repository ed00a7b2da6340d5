/// <summary>
/// A monster that walks around its home until the hero comes near, and then fights. If it gets too far away from home, it goes back.
/// </summary>
public partial class AI_Npc_200 : RoamingAI
{
    enum Attack { Choose, Strike, Walk }

    const float ArrivalRangeSquared = 0.2f;

    Attack atkStep;
    Vector3 atkPos;

    public AI_Npc_200(GA_NpcClientFightNorm owner, Vector3 bornPos) : base(owner, bornPos) => m_SleepTime = 0.5f;

    public override void Update()
    {
        if (m_Owner.isTalking || m_Owner.isStopAI || GA_Hero.s_MapSwitching) return;
        if (Clocks.Real - m_LastThinkTime > m_SleepTime)
        {
            m_LastThinkTime = Clocks.Real;
            ChooseStatus();
        }
        if (IsUsingSkill()) return;
        switch (m_AIStatus)
        {
            case E_AIStatus.Patrol: Roam(); break;
            case E_AIStatus.Attack: Fight(); break;
            case E_AIStatus.MoveToBornPos: GoHome(); break;
        }
    }

    void ChooseStatus()
    {
        if (m_AIStatus == E_AIStatus.MoveToBornPos) return;
        float fromHome = MathUtility.DistanceSqrtXZ(m_Owner.Pos, BornPos);
        var peacefulStatus = fromHome < NearRangeSquared ? E_AIStatus.Patrol : E_AIStatus.MoveToBornPos;
        if (Hero is not { ActorInfo.serverDie: false } hero) m_AIStatus = peacefulStatus;
        else if (fromHome > m_KeepBornDistSqrt) m_AIStatus = E_AIStatus.MoveToBornPos;
        else if (MathUtility.DistanceSqrtXZ(m_Owner.Pos, hero.Pos) >= m_KeepBornDistSqrt) m_AIStatus = E_AIStatus.Patrol;
        else m_AIStatus = Row.AtkType == 0 || m_Owner.heroAttacked ? E_AIStatus.Attack : peacefulStatus;
        if (m_AIStatus == E_AIStatus.MoveToBornPos) atkStep = Attack.Choose;
    }

    void Fight()
    {
        if (Hero is not { } hero) return;
        switch (atkStep)
        {
            case Attack.Choose: PrepareAttack(hero); break;
            case Attack.Walk when MathUtility.DistanceSqrtXZ(m_Owner.Pos, atkPos) <= ArrivalRangeSquared: atkStep = Attack.Choose; break;
            case Attack.Walk: m_Owner.MoveToPosition(atkPos, 0, false); break;
            case Attack.Strike when Clocks.Real - m_LastAttackTime >= Row.AtkInterval * Milliseconds:
                (atkStep, m_LastAttackTime) = (Attack.Choose, Clocks.Real);
                if (!TryReplaceAttack()) Cast();
                break;
        }
    }

    /// <summary>The skill that the monster will use next.</summary>
    protected virtual int NextSkill() => m_BaseAtkSkillID;
    protected virtual void Cast() => m_Owner.CastSkill(NextSkill());

    void PrepareAttack(GA_Hero hero)
    {
        float reach = (SkillConfig.Get(NextSkill())?.AtkDist ?? 0) * 0.5f;
        if (MathUtility.DistanceSqrtXZ(m_Owner.Pos, hero.Pos) > reach * reach)
        {
            // If there is no free position around the hero, the monster waits.
            m_Owner.ReleasePosition();
            if (HeroRoundGird.Instance.Request(m_Owner.ServerInstID, m_Owner.Pos, reach) is not { } place) return;
            (atkPos, m_Owner.posIndex) = (HeroRoundGird.Instance.GetRealPos(place), place.index);
            if (MathUtility.DistanceSqrtXZ(m_Owner.Pos, atkPos) > ArrivalRangeSquared) { atkStep = Attack.Walk; return; }
        }
        atkStep = Attack.Strike;
        m_Owner.StopPathFind();
        if (MathUtility.ForwardXZ(hero.Pos, m_Owner.Pos) is var direction && direction != default) m_Owner.Forward = m_Owner.destForward = direction;
    }
}

/// <summary>A variant of <see cref="AI_Npc_200"/> that also uses its own skills. No monster uses it now.</summary>
[PublicApi] public partial class AI_Boss_HYQ : AI_Npc_200
{
    int m_LockSkill, m_NormalAtkCount;

    public AI_Boss_HYQ(GA_NpcClientFightNorm owner, Vector3 bornPos) : base(owner, bornPos) => (m_CanCastSkill, m_SleepTime) = (false, 1);

    [PublicApi] public void OnHeroNormalAttack() => m_NormalAtkCount++;

    protected override int NextSkill()
    {
        if (!m_CanCastSkill) return m_BaseAtkSkillID;
        return m_LockSkill <= 0 ? ChooseSkill() : m_Owner.SkillMgr.Get(m_LockSkill)?.IsValid() == true ? m_LockSkill : m_BaseAtkSkillID;
    }

    protected override void Cast()
    {
        int skill = NextSkill();
        m_Owner.CastSkill(skill);
        DebugEx.LogFormat("{0} 释放了技能 {1}", m_Owner.ServerInstID, skill);
        if (skill == m_LockSkill) m_LockSkill = 0;
        if (skill == m_BaseAtkSkillID) m_NormalAtkCount++;
    }
}

/// <summary>Base of monsters that walk around their home position and return to it.</summary>
public abstract class RoamingAI(GA_NpcClientFightNorm owner, Vector3 bornPos) : SampleAI(owner, bornPos)
{
    const float HomeRangeSquared = 0.1f, RoamDistance = 2, WalkSeconds = 2;

    byte patrolStep;
    float patrolWaitTime, patrolWaitRandomTime;
    Vector3 randomPos;

    protected void Roam()
    {
        if (patrolStep == 0) (patrolStep, patrolWaitRandomTime, patrolWaitTime) = (1, Chance.Float(2, 4), Clocks.Real);
        else if (patrolStep == 2 && Clocks.Real - patrolWaitTime > WalkSeconds) patrolStep = 1;
        else if (patrolStep == 1 && Clocks.Real - patrolWaitTime > patrolWaitRandomTime)
        {
            (patrolStep, patrolWaitTime) = (2, Clocks.Real);
            randomPos = BornPos + new Vector3(Chance.Float(-RoamDistance, RoamDistance), 0, Chance.Float(-RoamDistance, RoamDistance));
            if (GActor.TryGetValidPos(randomPos, out var walkable)) m_Owner.MoveToPosition(randomPos = walkable, 0, false);
        }
    }

    protected void GoHome()
    {
        if (MathUtility.DistanceSqrtXZ(m_Owner.Pos, BornPos) > HomeRangeSquared) m_Owner.MoveToPosition(BornPos, 0, false);
        else m_AIStatus = E_AIStatus.Patrol;
    }
}
