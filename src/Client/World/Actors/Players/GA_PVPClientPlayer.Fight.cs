// Actions of the simulated opponent in a duel: walking, rolling, charging skills, attacking, shielding and healing.
public partial class GA_PVPClientPlayer
{
    const int NeedsTargetTag = 1, ShieldSkill = 12200;
    /// <summary>Effect that shows on the ground where an opponent will attack.</summary>
    internal const int WarningEffect = 4091;
    /// <summary>
    /// The length of a roll, the share of a skill's range to which the opponent approaches, and how much farther or nearer than his preferred
    /// distance he may be.
    /// </summary>
    const float RollDistance = 4, ApproachShare = 0.9f, FarTolerance = 0.8f, NearTolerance = 1.5f;
    /// <summary>Radius of the warning on the ground.</summary>
    internal const float WarningRadius = 2.5f;
    const float RollSeconds = 0.6f, SecondsBetweenWalks = 0.25f, Milliseconds = 0.001f;

    DuelOpponentAI tactics = new(new(), 1, 0);
    DuellistConfig? duellist;
    SFXController? shieldEffect;
    Skill? chargedSkill;
    Vector3 aimPosition, arenaCentre, rollTarget;
    double rollEndTime, chargeEndTime, nextWalkTime, lastHeroSkillTime;
    int lastHeroSkill;

    /// <summary>An NPC that fights for the opponent while he waits.</summary>
    internal GActorFight? Helper { get; set; }
    /// <summary>True while the opponent has a shield and can't be hurt.</summary>
    bool IsShielded => tactics.IsHidden(Now);

    /// <summary>Game time, like the hero's steps. In real time, he couldn't leave a marked area during a very long frame.</summary>
    static double Now => Clocks.Game;
    uint StatusOwnerId => PersonalEnemy.GetStatusOwnerId(ServerInstID);

    void Begin()
    {
        duellist = null;
        rollEndTime = 0;
        chargeEndTime = 0;
        nextWalkTime = 0;
        lastHeroSkillTime = 0;
        lastHeroSkill = 0;
        chargedSkill = null;
        tactics = new(new(), 1, Now);
        Skill.OnSkillCast += OnHeroSkill;
    }

    void End()
    {
        Skill.OnSkillCast -= OnHeroSkill;
        SFXPlayUtility.Instance.Release(shieldEffect);
        (shieldEffect, Helper, chargedSkill) = (null, null, null);
    }

    /// <summary>Starts a round.</summary>
    /// <param name="centre">Centre of the arena.</param>
    internal void StartRound(DuellistConfig? style, int round, Vector3 centre, int[] learnedSkills) =>
        (duellist, arenaCentre, tactics) = (style, centre, new(style ?? new(), round, Now, learnedSkills));

    void OnHeroSkill(uint casterId, int skill) { if (casterId == Data.PlayerId) (lastHeroSkillTime, lastHeroSkill) = (Now, skill); }

    DuelSituation CreateSituation(GActor hero) =>
        new(Now, MathF.Sqrt(MathUtility.DistanceSqrtXZ(Pos, hero.Pos)), AttackHandler.HpPer(this), lastHeroSkillTime, lastHeroSkill,
        !StatusMgr.Instance.CanMove(StatusOwnerId), Helper is { ActorInfo.serverDie: false });

    void UpdateFight()
    {
        SelectTarget = Hero;
        if (Hero is not { ActorInfo.serverDie: false } hero) return;
        if (Now < rollEndTime) { Roll(); return; }
        var situation = CreateSituation(hero);
        UpdateShieldEffect();
        if (tactics.GetHealShare(situation) is > 0 and var share) PersonalEnemy.Heal(this, share);
        if (situation.IsStunned) { chargedSkill = null; StopWalking(); return; }
        if (chargedSkill is not null) { if (Now >= chargeEndTime) ReleaseChargedSkill(hero); return; }
        if (tactics.IsIdle(Now) || tactics.IsHidden(Now)) { StopWalking(); return; }
        if (SkillMgr is { DoingPrepareSkill: true } or { CurCastSkill.SkillCompelete: false }) return;
        ActorInfo.moveSpeed = StatusMgr.Instance.Get(StatusOwnerId, SkillStatus.Slowed) is null ? Speed : Speed / SkillStatus.SlowFactor;
        if (ChooseSkill(situation) is { skillInfo.config: { } skill } chosen) ApproachOrAttack(hero, chosen, skill, situation.DistanceToHero);
        else KeepDistance(hero, situation.DistanceToHero);
    }

    /// <summary>An opponent without a fighting style uses the auto-fight skills of his job.</summary>
    Skill? ChooseSkill(in DuelSituation situation)
    {
        if (duellist is null)
        {
            foreach (int id in JobSetup?.HangupSkillList ?? []) if (SkillMgr.Get(id) is { } skill && skill.IsValid()) return skill;
            return GetNextCommonSkill();
        }
        int next = tactics.ChooseSkill(situation, id => SkillMgr.Get(id) is { skillInfo.config: not null } skill && skill.IsValid());
        return next switch { DuelOpponentAI.Nothing => null, DuelOpponentAI.NormalAttack => GetNextCommonSkill(), _ => SkillMgr.Get(next) };
    }

    void StopWalking() { if (State == E_ActorState.AutoRun) StopPathFind(); }

    void UpdateShieldEffect()
    {
        if (IsShielded == shieldEffect is not null) return;
        if (shieldEffect is null) shieldEffect = SFXPlayUtility.Instance.PlayEffectAsync(SkillConfig.Get(ShieldSkill)?.BuffEffectID ?? 0, this, 1);
        else
        {
            SFXPlayUtility.Instance.Release(shieldEffect);
            shieldEffect = null;
        }
    }

    void ApproachOrAttack(GActorFight hero, Skill skill, SkillConfig config, float distance)
    {
        float reach = config.AtkDist == 0 ? float.MaxValue : config.AtkDist * 0.5f;
        if (distance > reach) { if (tactics.MaxDistanceFromCentre == 0) WalkTo(hero.Pos, reach * ApproachShare); return; }
        StopWalking();
        if (MathUtility.ForwardXZ(hero.Pos, Pos) is var towards && towards != default) Forward = destForward = towards;
        aimPosition = config.Tag % 10 == 0 ? GetPositionAhead(config) : hero.Pos;
        double chargeSeconds = IsCommonAttack(config) ? 0 : Math.Max(tactics.PrepareSeconds, config.CastTime * Milliseconds);
        if (chargeSeconds > 0) StartCharging(skill, chargeSeconds); else UseSkill(hero, skill, config, isHit: true);
    }

    static bool IsCommonAttack(SkillConfig config) => config.FuncType == 8;

    /// <summary>Starts to charge a skill, and shows on the ground where it will hit.</summary>
    void StartCharging(Skill skill, double seconds)
    {
        (chargedSkill, chargeEndTime, NextAction) = (skill, Now + seconds, GAStaticDefine.Act_Show);
        if (Hero is { } hero) aimPosition = hero.Pos;
        WarnEffectController.ShowCircle(WarningEffect, aimPosition, WarningRadius, (int)(seconds * 1000), skill.id);
    }

    void ReleaseChargedSkill(GActorFight hero)
    {
        var skill = chargedSkill!;
        chargedSkill = null;
        Idle();
        UseSkill(hero, skill, skill.skillInfo.config!, MathUtility.DistanceSqrtXZ(hero.Pos, aimPosition) <= WarningRadius * WarningRadius);
    }

    void UseSkill(GActorFight hero, Skill skill, SkillConfig config, bool isHit)
    {
        isHit &= hero.State != E_ActorState.Roll && config.Effect1 != ShieldSkillEffect;
        skill.targetPosition = aimPosition;
        if (config.Tag % 10 == NeedsTargetTag) skill.mainTarget = hero;
        SkillMgr.CastSkill(ServerInstID, skill.id, false);
        PlaySkillAnimation(config.Skillactmark);
        if (isHit) Hurt((GA_Hero)hero, skill, config);
        tactics.OnSkillUsed(Now, IsCommonAttack(config) ? DuelOpponentAI.NormalAttack : skill.id, isHit);
    }

    const int ShieldSkillEffect = 1011;

    /// <summary>Calculates the damage of the whole skill. The hero loses it hit by hit, so an interrupted one does only what it has shown.</summary>
    internal void Hurt(GA_Hero hero, Skill skill, SkillConfig config)
    {
        uint damage = 0;
        byte kind = 0;
        AttackHandler.CalculateDamage(this, hero, skill, 0, ref damage, ref kind);
        if (duellist is not null) damage = (uint)MathF.Ceiling(damage * duellist.DuelAttack * tactics.GetDamageFactor(AttackHandler.HpPer(this)));
        damage = (uint)Math.Min(MathF.Ceiling(damage * AttackHandler.GetShieldFactor(hero)), hero.ActorInfo.Hp);
        skill.hurtClientList.Add(new()
        {
            ObjType = (byte)hero.ActorType, ObjID = hero.ServerInstID, clientInstID = hero.ClientInstID,
            AttackType = kind, HurtHP = damage, CurHP = hero.ActorInfo.Hp - damage, RealHurtHP = damage, CurHPEx = hero.ActorInfo.HpEx,
        });
        if (damage != 0 && SkillStatus.Get(config) is { } status)
            StatusMgr.Instance.AddClientBuff(hero.ServerInstID, status.Id, ServerInstID, 0, status.Milliseconds);
    }

    /// <summary>Without a usable skill the opponent moves to his preferred distance.</summary>
    void KeepDistance(GActorFight hero, float distance)
    {
        float preferredDistance = tactics.GetPreferredDistance(Now);
        if (tactics.MaxDistanceFromCentre > 0)
        {
            if (MathUtility.DistanceSqrtXZ(Pos, arenaCentre) > FarTolerance) WalkTo(arenaCentre, 0); else StopWalking();
        }
        else if (distance > preferredDistance + FarTolerance) WalkTo(hero.Pos, preferredDistance);
        else if (distance < preferredDistance - NearTolerance) WalkTo(GetRetreatPosition(hero, preferredDistance), 0);
        else if (Now >= nextWalkTime) StopWalking();
    }

    /// <summary>Position straight away from the hero. If that is outside the arena, it is towards the arena's centre, past the hero.</summary>
    Vector3 GetRetreatPosition(GActorFight hero, float preferredDistance)
    {
        var direction = MathUtility.ForwardXZ(Pos, hero.Pos);
        if (direction == default) direction = Vector3.UnitX;
        var goal = hero.Pos + direction * preferredDistance;
        if (MathUtility.DistanceSqrtXZ(goal, arenaCentre) <= ArenaRadius * ArenaRadius) return goal;
        var inwards = MathUtility.ForwardXZ(arenaCentre, hero.Pos);
        return inwards == default ? goal : hero.Pos + inwards * preferredDistance;
    }

    const float ArenaRadius = 11;

    void WalkTo(Vector3 goal, float stopDistance)
    {
        if (Now < nextWalkTime) return;
        nextWalkTime = Now + SecondsBetweenWalks;
        MoveToPosition(goal, stopDistance, true);
    }

    /// <summary>Called when the hero uses a skill. Returns true if the opponent rolls away, so that the skill doesn't hit him.</summary>
    internal bool TryDodge(SkillConfig config)
    {
        if (Now < rollEndTime) return true;
        if (IsCommonAttack(config) || !doAILogic || Hero is not { } hero || !tactics.TryDodge(Now)) return false;
        (rollEndTime, chargedSkill) = (Now + RollSeconds, null);
        var direction = MathUtility.Rotate90_XZ_CW(MathUtility.ForwardXZ(Pos, hero.Pos)) * (Chance.Int(0, 2) * 2 - 1);
        if (MathUtility.DistanceSqrtXZ(Pos + direction * RollDistance, arenaCentre) > ArenaRadius * ArenaRadius) direction = -direction;
        StopPathFind();
        Forward = destForward = direction;
        PlaySkillAnimation(GAStaticDefine.Act_Roll);
        rollTarget = WalkRay.IsBlocked(Pos with { Y = 0 }, (Pos + direction * RollDistance) with { Y = 0 }, out var edge) ? edge
            : Pos + direction * RollDistance;
        return true;
    }

    void Roll()
    {
        var direction = (rollTarget - Pos) with { Y = 0 };
        float step = RollDistance / RollSeconds * Clocks.Step;
        if (direction.Length() > step) Pos = SnapToGround(Pos + Vector3.Normalize(direction) * step);
    }
}
