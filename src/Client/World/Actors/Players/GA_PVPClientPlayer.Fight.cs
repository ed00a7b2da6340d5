// Actions of the simulated opponent in a duel: walking, rolling, charging skills, attacking, shielding and healing.
public partial class GA_PVPClientPlayer
{
    const int NeedsTargetTag = 1, ApplyStatusEffect = 1113, SlowStatus = 10901, ShellSkill = 12200;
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
    DuellistConfig? row;
    SFXController? shieldEffect;
    Skill? chargedSkill;
    Vector3 aimPosition, arenaCentre, rollTarget;
    double rollEndTime, chargeEndTime, nextWalkTime, lastHeroSkillTime;
    int lastHeroSkill;

    /// <summary>An NPC that fights for the opponent while he waits.</summary>
    internal GActorFight? Helper { get; set; }
    /// <summary>True while the opponent has a shield and can't be hurt.</summary>
    bool IsShielded => tactics.IsHidden(Clocks.ExactReal);

    static double Now => Clocks.ExactReal;
    uint StatusOwnerId => PersonalEnemy.GetPersionEnemySID(ServerInstID) is > 0 and var there ? there : ServerInstID;

    void Begin()
    {
        row = null;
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
    internal void Fight(DuellistConfig? style, int round, Vector3 centre, int[] learned) =>
        (row, arenaCentre, tactics) = (style, centre, new(style ?? new(), round, Now, learned));

    void OnHeroSkill(uint who, int skill) { if (who == Data.PlayerId) (lastHeroSkillTime, lastHeroSkill) = (Now, skill); }

    DuelSituation CreateDuelSight(GActor hero) =>
        new(Now, MathF.Sqrt(MathUtility.DistanceSqrtXZ(Pos, hero.Pos)), AttackHandler.HpPer(this), lastHeroSkillTime, lastHeroSkill,
        !StatusMgr.Instance.CanMove(StatusOwnerId), Helper is { ActorInfo.serverDie: false });

    void Fight()
    {
        SelectTarget = Hero;
        if (Hero is not { ActorInfo.serverDie: false } hero) return;
        if (Now < rollEndTime) { Roll(); return; }
        var sight = CreateDuelSight(hero);
        UpdateShieldEffect();
        if (tactics.GetHealShare(sight) is > 0 and var share) PersonalEnemy.Heal(this, share);
        if (sight.IsStunned) { chargedSkill = null; StopWalking(); return; }
        if (chargedSkill is not null) { if (Now >= chargeEndTime) ReleaseChargedSkill(hero); return; }
        if (tactics.IsIdle(Now) || tactics.IsHidden(Now)) { StopWalking(); return; }
        if (SkillMgr is { DoingPrepareSkill: true } or { CurCastSkill.SkillCompelete: false }) return;
        ActorInfo.moveSpeed = StatusMgr.Instance.Get(StatusOwnerId, SlowStatus) is null ? Speed : Speed / 2;
        if (ChooseSkill(sight) is { skillInfo.config: { } skill } chosen) ApproachOrAttack(hero, chosen, skill, sight.DistanceToHero);
        else KeepDistance(hero, sight.DistanceToHero);
    }

    /// <summary>An opponent without a fighting style uses the auto-fight skills of his job.</summary>
    Skill? ChooseSkill(in DuelSituation sight)
    {
        if (row is null)
        {
            foreach (int id in JobSetup?.HangupSkillList ?? []) if (SkillMgr.Get(id) is { } skill && skill.IsValid()) return skill;
            return GetNextCommonSkill();
        }
        int next = tactics.ChooseSkill(sight, id => SkillMgr.Get(id) is { skillInfo.config: not null } skill && skill.IsValid());
        return next switch { DuelOpponentAI.Nothing => null, DuelOpponentAI.NormalAttack => GetNextCommonSkill(), _ => SkillMgr.Get(next) };
    }

    void StopWalking() { if (State == E_ActorState.AutoRun) StopPathFind(); }

    void UpdateShieldEffect()
    {
        if (IsShielded == shieldEffect is not null) return;
        if (shieldEffect is null) shieldEffect = SFXPlayUtility.Instance.PlayEffectAsync(SkillConfig.Get(ShellSkill)?.BuffEffectID ?? 0, this, 1);
        else
        {
            SFXPlayUtility.Instance.Release(shieldEffect);
            shieldEffect = null;
        }
    }

    void ApproachOrAttack(GActorFight hero, Skill skill, SkillConfig how, float far)
    {
        float reach = how.AtkDist == 0 ? float.MaxValue : how.AtkDist * 0.5f;
        if (far > reach) { if (tactics.MaxDistanceFromCentre == 0) WalkTo(hero.Pos, reach * ApproachShare); return; }
        StopWalking();
        if (MathUtility.ForwardXZ(hero.Pos, Pos) is var towards && towards != default) Forward = destForward = towards;
        aimPosition = how.Tag % 10 == 0 ? GetPositionAhead(how) : hero.Pos;
        double takes = IsCommonAttack(how) ? 0 : Math.Max(tactics.PrepareSeconds, how.CastTime * Milliseconds);
        if (takes > 0) StartCharging(skill, takes); else UseSkill(hero, skill, how, lands: true);
    }

    static bool IsCommonAttack(SkillConfig how) => how.FuncType == 8;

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

    void UseSkill(GActorFight hero, Skill skill, SkillConfig how, bool lands)
    {
        lands &= hero.State != E_ActorState.Roll && how.Effect1 != ShieldSkillEffect;
        skill.targetPosition = aimPosition;
        if (how.Tag % 10 == NeedsTargetTag) skill.mainTarget = hero;
        SkillMgr.CastSkill(ServerInstID, skill.id, false);
        PlaySkillAnimation(how.Skillactmark);
        if (lands) Hurt((GA_Hero)hero, skill, how);
        tactics.OnSkillUsed(Now, IsCommonAttack(how) ? DuelOpponentAI.NormalAttack : skill.id, lands);
    }

    const int ShieldSkillEffect = 1011;

    /// <summary>The duel runs on this client. A hit that takes the hero's last health isn't reported, so that he doesn't die on the server.</summary>
    void Hurt(GA_Hero hero, Skill skill, SkillConfig how)
    {
        uint damage = 0;
        byte kind = 0;
        AttackHandler.CalculateDamage(this, hero, skill, 0, ref damage, ref kind);
        if (row is not null) damage = (uint)MathF.Ceiling(damage * row.DuelAttack * tactics.GetDamageFactor(AttackHandler.HpPer(this)));
        damage = (uint)Math.Min(damage, hero.ActorInfo.Hp);
        ulong rest = hero.ActorInfo.Hp - damage;
        skill.hurtClientList.Add(new()
        {
            ObjType = (byte)hero.ActorType, ObjID = hero.ServerInstID, clientInstID = hero.ClientInstID,
            AttackType = kind, HurtHP = damage, CurHP = rest, RealHurtHP = damage, CurHPEx = hero.ActorInfo.HpEx,
        });
        hero.ActorInfo.SyncServerHp = rest;
        if (rest != 0 && damage != 0) GameNetSystem.Instance.SendInfo(new CB40E_tagCMRoleLostHP { LostHP = damage });
        if (damage != 0 && skill.skillInfo.effectValue.TryGetValue(ApplyStatusEffect, out var left))
            StatusMgr.Instance.AddClientBuff(hero.ServerInstID, left.value1, ServerInstID, 0, left.value2);
    }

    /// <summary>Without a usable skill the opponent moves to his preferred distance.</summary>
    void KeepDistance(GActorFight hero, float far)
    {
        float wants = tactics.GetPreferredDistance(Now);
        if (tactics.MaxDistanceFromCentre > 0) { if (MathUtility.DistanceSqrtXZ(Pos, arenaCentre) > FarTolerance) WalkTo(arenaCentre, 0); else StopWalking(); }
        else if (far > wants + FarTolerance) WalkTo(hero.Pos, wants);
        else if (far < wants - NearTolerance) WalkTo(GetRetreatPosition(hero, wants), 0);
        else if (Now >= nextWalkTime) StopWalking();
    }

    /// <summary>Position straight away from the hero. If that is outside the arena, it is towards the arena's centre, past the hero.</summary>
    Vector3 GetRetreatPosition(GActorFight hero, float wants)
    {
        var way = MathUtility.ForwardXZ(Pos, hero.Pos);
        if (way == default) way = Vector3.UnitX;
        var goal = hero.Pos + way * wants;
        if (MathUtility.DistanceSqrtXZ(goal, arenaCentre) <= ArenaRadius * ArenaRadius) return goal;
        var inwards = MathUtility.ForwardXZ(arenaCentre, hero.Pos);
        return inwards == default ? goal : hero.Pos + inwards * wants;
    }

    const float ArenaRadius = 11;

    void WalkTo(Vector3 goal, float keeps)
    {
        if (Now < nextWalkTime) return;
        nextWalkTime = Now + SecondsBetweenWalks;
        MoveToPosition(goal, keeps, true);
    }

    /// <summary>Called when the hero uses a skill. Returns true if the opponent rolls away, so that the skill doesn't hit him.</summary>
    internal bool TryDodge(SkillConfig how)
    {
        if (Now < rollEndTime) return true;
        if (IsCommonAttack(how) || !doAILogic || Hero is not { } hero || !tactics.TryDodge(Now)) return false;
        (rollEndTime, chargedSkill) = (Now + RollSeconds, null);
        var aside = MathUtility.Rotate90_XZ_CW(MathUtility.ForwardXZ(Pos, hero.Pos)) * (Chance.Int(0, 2) * 2 - 1);
        if (MathUtility.DistanceSqrtXZ(Pos + aside * RollDistance, arenaCentre) > ArenaRadius * ArenaRadius) aside = -aside;
        StopPathFind();
        Forward = destForward = aside;
        PlaySkillAnimation(GAStaticDefine.Act_Roll);
        rollTarget = WalkRay.IsBlocked(Pos with { Y = 0 }, (Pos + aside * RollDistance) with { Y = 0 }, out var edge) ? edge
            : Pos + aside * RollDistance;
        return true;
    }

    void Roll()
    {
        var way = (rollTarget - Pos) with { Y = 0 };
        float step = RollDistance / RollSeconds * Clocks.Step;
        if (way.Length() > step) Pos = SnapToGround(Pos + Vector3.Normalize(way) * step);
    }
}
