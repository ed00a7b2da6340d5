using Vexal.UI;

/// <summary>Shows a sign above the player to whom a boss's items belong.</summary>
public partial class Status_BossBelong : Status_Base
{
    public override void Init(uint sid, int skillId, uint srcSid, int type, int lastTime)
    {
        base.Init(sid, skillId, srcSid, type, lastTime);
        (AffectedActor as GActorPlayerBase)?.SetBossBelong(true);
    }

    public override void UnInit(uint objID, uint buffType)
    {
        (AffectedActor as GActorPlayerBase)?.SetBossBelong(false);
        base.UnInit(objID, buffType);
    }
}

/// <summary>Makes a monster invisible.</summary>
public partial class Status_InVisible : Status_Base
{
    public override void Init(uint sid, int skillId, uint srcSid, int type, int lastTime)
    {
        base.Init(sid, skillId, srcSid, type, lastTime);
        if (AffectedActor is not GActorNpcFight npc) return;
        npc.ShowOrHideModel(false);
        npc.ReleaseName();
        npc.ReleaseLifeBar();
        if (PlayerDatas.Instance.hero is { } hero && hero.SelectTarget == npc) hero.SelectTarget = hero.LockTarget = null;
    }

    public override void UnInit(uint objID, uint buffType)
    {
        if (AffectedActor is GActorNpcFight { ActorInfo.serverDie: false } npc) npc.ShowOrHideModel(true);
        base.UnInit(objID, buffType);
    }
}

/// <summary>Gives an actor another model.</summary>
public partial class Status_Polymorph : Status_Base
{
    public override void Init(uint sid, int skillId, uint srcSid, int type, int lastTime)
    {
        base.Init(sid, skillId, srcSid, type, lastTime);
        SetPolymorph(true);
    }

    public override void UnInit(uint objID, uint buffType)
    {
        SetPolymorph(false);
        base.UnInit(objID, buffType);
    }

    void SetPolymorph(bool on) =>
        (AffectedActor as GActorFight)?.Polymorph(on, m_SkillConfig is { } row ? GetFirstValue(row, StatusMgr.PolymorphEffect) : 0);

    /// <summary>Returns the first value of a skill's effect, or 0 if the skill doesn't have that effect.</summary>
    internal static int GetFirstValue(SkillConfig row, int effect)
    {
        var effects = SkillConfig.GetSkillEffectValue(row);
        int index = Array.IndexOf(effects.effects, effect);
        return index < 0 ? 0 : effects.valueGroups[index].value1;
    }
}

/// <summary>
/// Gives players who have killed others a red name. If such a player has attacked the hero without a reason, the name is yellow afterwards.
/// </summary>
public partial class Status_RedName : Status_Base
{
    public override void Init(uint sid, int skillId, uint srcSid, int type, int lastTime)
    {
        base.Init(sid, skillId, srcSid, type, lastTime);
        (AffectedActor as GActorPlayerBase)?.SwitchRedName(true);
    }

    public override void UnInit(uint objID, uint buffType)
    {
        if (AffectedActor is GActorPlayerBase player)
        {
            if (player is GA_Player other && PlayerDatas.Instance.maliciousAtkPlayer.Contains(Sid)) other.SwitchYellowName(true);
            else player.SwitchRedName(false);
        }
        base.UnInit(objID, buffType);
    }
}

/// <summary>Taunt: the hero must attack the actor that has taunted him.</summary>
public partial class Status_Mocking : Status_Base
{
    const float SecondsBetweenSkills = 0.8f, Half = 0.5f;
    /// <summary>Effect of expert skills that may be used while the hero is taunted.</summary>
    const int UsableWhileTauntedEffect = 4093, CommonAttackFuncType = 8;

    float m_LastUseSkillTime;
    int m_UseClickSkill = -1;

    public override void Init(uint sid, int skillId, uint srcSid, int type, int lastTime)
    {
        base.Init(sid, skillId, srcSid, type, lastTime);
        m_UseClickSkill = -1;
        HeroBehaviour.OnUserClickSkill -= OnUserClickSkill;
        HeroBehaviour.OnUserClickSkill += OnUserClickSkill;
    }

    public override void UnInit(uint objID, uint buffType)
    {
        base.UnInit(objID, buffType);
        HeroBehaviour.OnUserClickSkill -= OnUserClickSkill;
    }

    void OnUserClickSkill(int skill) => m_UseClickSkill = skill;

    public override void Update()
    {
        if (Sid != PlayerDatas.Instance.PlayerId || PlayerDatas.Instance.hero is not { } hero || !hero.CanCommonAtk()) return;
        if (Clocks.Game - m_LastUseSkillTime < SecondsBetweenSkills / hero.AtkSpeed
            || hero.SkillMgr is { DoingPrepareSkill: true } or { CurCastSkill.SkillCompelete: false }) return;
        if (ChooseSkill(hero) is not { skillInfo.config: { } row } skill) return;
        if (GAMgr.Instance.GetBySID(CasterSid) is not GActorFight taunter || !taunter.CanAtked()) return;
        float range = row.AtkDist * Half, distanceSquared = MathUtility.DistanceSqrtXZ(hero.Pos, taunter.Pos);
        if (distanceSquared > range * range)
        {
            hero.MoveToTarget(taunter, range, false);
            if (hero.IsNeedRush(distanceSquared)) hero.StartRush();
            return;
        }
        hero.StopRush();
        hero.Forward = hero.destForward = MathUtility.ForwardXZ(taunter.Pos, hero.Pos);
        if (row.FuncType == CommonAttackFuncType) hero.Behaviour.DoCommonAttack(); else hero.Behaviour.DoAttack(skill);
        (m_UseClickSkill, m_LastUseSkillTime) = (-1, Clocks.Game);
    }

    Skill? ChooseSkill(GA_Hero hero)
    {
        int clicked = m_UseClickSkill;
        m_UseClickSkill = -1;
        if (clicked != -1 && SkillHelper.Instance.GetExpertSkill(clicked) is { config: { } row } expert
            && expert.effectValue.ContainsKey(UsableWhileTauntedEffect))
            return hero.SkillMgr.Get(row.SkillID);
        return hero.GetCommonSkillID(Math.Max(0, hero.nextComAtkIndex)) is > 0 and int common ? hero.SkillMgr.Get(common) : null;
    }
}

/// <summary>Repeated damage that this client calculates. The hero's expert skills put it on monsters that exist only on this client.</summary>
public partial class ClientStatus : Status_Base
{
    const float Milliseconds = 0.001f;
    const int IntervalEffect = 9999;
    const byte BurningStatusKind = 13;

    float m_FinishTime, m_TriggerInterval, m_LastTriggerTime;
    SkillHelper.SkillInfo? m_SkillInfo;
    GActorFight? m_Target;
    uint m_HurtValue;
    byte m_AttackType;

    static GA_Hero? Hero => PlayerDatas.Instance.hero;

    public override void Init(uint sid, int skillId, uint srcSid, int type, int lastTime)
    {
        base.Init(sid, skillId, srcSid, type, lastTime);
        m_FinishTime = Clocks.Game + lastTime * Milliseconds + 2 * Clocks.Step;
        (m_SkillInfo, m_Target) = (SkillHelper.Instance.Get(skillId), AffectedActor as GActorFight);
        (m_HurtValue, m_AttackType, m_LastTriggerTime) = (0, (byte)HurtAttackType.Normal, 0);
        m_TriggerInterval = m_SkillInfo.effectValue.TryGetValue(IntervalEffect, out var pause) ? pause.value1 * Milliseconds : 0;
        if (m_Target is null || Hero is not { } hero || hero.SkillMgr.Get(skillId) is not { } skill) return;
        AttackHandler.CalculateDamage(hero, m_Target, skill, 0, ref m_HurtValue, ref m_AttackType);
        if (!m_SkillInfo.effectValue.TryGetValue(StatusMgr.StackEffect, out var stack)) return;
        if (stack.value1 == BurningStatusKind) m_AttackType = (byte)HurtAttackType.Burning;
        StatusMgr.AddStack(m_Target.ActorInfo, (byte)stack.value1, srcSid);
    }

    public override void Update()
    {
        // Some statuses only slow or daze their bearer.
        if (m_HurtValue == 0) return;
        if (m_Target is not { ActorInfo: { serverDie: false } info } target || Clocks.Game - m_LastTriggerTime <= m_TriggerInterval) return;
        info.SyncServerHp = info.RealHp - Math.Min(info.RealHp, m_HurtValue);
        info.ReduceHp(m_HurtValue);
        GAStaticDefine.PopHp(Hero, target, m_AttackType, (int)m_HurtValue);
        m_LastTriggerTime = Clocks.Game;
        if (info.SyncServerHp != 0) return;
        if (target is GA_NpcClientFightNorm { belongEventID: not -1, NpcConfig: { } npc })
            ClientSceneManager.Instance.NpcDead(target.belongEventID, target, npc.NPCID);
        info.serverDie = true;
        target.Die(PlayerDatas.Instance.PlayerId, -1, m_AttackType);
    }

    public override bool IsComplete() => Clocks.Game > m_FinishTime;

    public override void UnInit(uint objID, uint buffType)
    {
        base.UnInit(objID, buffType);
        (m_SkillInfo, m_Target) = (null, null);
    }
}

/// <summary>A status on a monster that only this client knows. The client counts its time and damage, as the server does for its monsters.</summary>
public partial class MonsterStatus : Status_Base
{
    StatusTimer timer = new(0, 0, 0);
    float damageShare;

    internal void Start(uint monster, SkillStatus effect)
    {
        timer = new(Clocks.Game, effect.Seconds, effect.SecondsPerDamage);
        damageShare = effect.DamageShare;
        Init(monster, effect.Id, PlayerDatas.Instance.PlayerId, (int)SkillStatus.GetKind(effect.Id), effect.Milliseconds);
    }

    public override void Update()
    {
        if (!timer.TakeDamageTime(Clocks.Game) || PlayerDatas.Instance.hero is not { } hero || AffectedActor is not GActorFight monster) return;
        AttackHandler.DamageClientMonster(hero, monster, AttackHandler.CalculateStatusDamage(hero, monster, SkillID, damageShare),
            (byte)HurtAttackType.Bleed);
    }

    public override bool IsComplete() => timer.IsOver(Clocks.Game);
}
