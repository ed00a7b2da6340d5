/// <summary>A boss that walks to the hero and attacks. The damage is reported to the server, but it never kills the hero.</summary>
public partial class AI_BossFMT : SampleAI
{
    const float AttackInterval = 0.8f, AttackDistance = 0.5f;

    public AI_BossFMT(GA_NpcClientFightNorm owner, Vector3 bornPos) : base(owner, bornPos) => m_SleepTime = 2;

    protected override void OnUpdate()
    {
        if (Hero is not { ActorInfo.serverDie: false } hero) return;
        m_Owner.SelectTarget = hero;
        if (Clocks.Game - m_LastAttackTime < AttackInterval / m_Owner.ActorInfo.atkSpeed) return;
        if (m_Owner.SkillMgr.CurCastSkill is { } current && (!current.SkillCompelete || current.SkillPreparing)) return;
        float stopDistance = Row.ModelRadius + AttackDistance;
        if (MathUtility.DistanceSqrtXZ(hero.Pos, m_Owner.Pos) > stopDistance * stopDistance)
        {
            m_Owner.MoveToTarget(hero, stopDistance, false);
            return;
        }
        if (m_Owner.State == E_ActorState.AutoRun) m_Owner.StopPathFind();
        if (MathUtility.ForwardXZ(hero.Pos, m_Owner.Pos) is var direction && direction != default) m_Owner.Forward = m_Owner.destForward = direction;
        if (!TryReplaceAttack()) PerformAttack(hero);
        m_LastAttackTime = Clocks.Game;
    }

    void PerformAttack(GA_Hero hero)
    {
        m_Owner.Play(GAStaticDefine.GetSkillState(GAStaticDefine.Act_Attack1));
        m_Owner.SkillMgr.CastSkill(m_Owner.ServerInstID, m_BaseAtkSkillID, false);
        if (m_Owner.SkillMgr.Get(m_BaseAtkSkillID) is not { } skill) return;
        uint hurt = 0;
        byte kind = 0;
        AttackHandler.CalculateDamage(m_Owner, hero, skill, 0, ref hurt, ref kind);
        if (ClientDungeonStageUtility.isClientDungeon) hurt = ReportDamage(hero);
        skill.hurtClientList.Add(new()
        {
            ObjType = (byte)hero.ActorType, ObjID = hero.ServerInstID, clientInstID = hero.ClientInstID,
            AttackType = kind, HurtHP = hurt, CurHP = hero.ActorInfo.Hp, CurHPEx = hero.ActorInfo.HpEx,
        });
        m_Owner.StartCantAtkedRotate();
    }

    uint ReportDamage(GA_Hero hero)
    {
        uint damage = (uint)MathF.Ceiling(ClientDamage.Calculate(Row) * AttackHandler.GetShieldFactor(hero));
        if (damage >= hero.ActorInfo.RealHp) return 0;
        if (damage != 0) GameNetSystem.Instance.SendInfo(new CB40E_tagCMRoleLostHP { LostHP = damage });
        return damage;
    }
}

/// <summary>Damage of monsters that the client simulates: one percent of the hero's health, and more if the monster has poison damage.</summary>
static class ClientDamage
{
    internal static uint Calculate(NPCConfig npc) =>
        (uint)MathF.Ceiling(PlayerDatas.Instance.extersion.MaxHP * 0.01f * (npc.PoisionAtk * 0.0001f + 1));
}
