using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

// Animation and effects of the caster.
public partial class DTC0614_tagUseSkillPos
{
    /// <summary>If the last digit of a skill's tag is this or higher, the effect plays at the skill's position, not at the caster.</summary>
    const int AtSkillPosition = 2;
    const int SummonWarningType = 3;

    static void PlaySkill(H0614_tagUseSkillPos cast, GActorFight caster, Skill skill, Hurt[] hurts, GActorFight? mainTarget)
    {
        var row = skill.skillInfo.config!;
        if (row.EffectName > 0 && ShowsEffects(caster)) PlayCastEffect(cast, caster, skill, row);
        foreach (var hurt in hurts) ApplyHurt(cast, caster, skill, hurt, hasAnimation: true);
        if (caster is GActorPlayerBase player)
        {
            if (player is GA_Hero) return;
            if (mainTarget is not null) player.SelectTarget = mainTarget;
            (player as GActorOtherPlayer)?.Cmd_0614(cast);
        }
        else if (caster is GActorNpcFight npc) PlayNpcSkill(cast, npc, skill, row, mainTarget);
    }

    internal static bool ShowsEffects(GActorFight caster) => caster is GA_Hero
        || caster.ShowOrHide && SystemSetting.GetCurrentQualityLevel() != GameQuality.Low
        && (caster is not GA_Player || BattleEffectPlayRule.Instance.CanPlay(caster.ServerInstID));

    static void PlayCastEffect(H0614_tagUseSkillPos cast, GActorFight caster, Skill skill, SkillConfig row)
    {
        var effects = SFXPlayUtility.Instance;
        if (skill.warnPosList.Count >= 2) foreach (var place in skill.warnPosList) effects.PlayBattleEffect(row.EffectName, place, Vector3.UnitZ, 1);
        else if (row.Tag % 10 >= AtSkillPosition && caster is not GActorNpcFight)
        {
            var goal = GActor.ToWorld(cast.PosX, cast.PosY) with { Y = caster.Pos.Y };
            effects.PlayBattleEffect(row.EffectName, goal, MathUtility.ForwardXZ(goal, caster.Pos), 1);
        }
        else effects.PlayBattleEffect(row.EffectName, caster, 1);
    }

    static void PlayNpcSkill(H0614_tagUseSkillPos cast, GActorNpcFight npc, Skill skill, SkillConfig row, GActorFight? mainTarget)
    {
        var goal = GActor.ToWorld(cast.PosX, cast.PosY) with { Y = npc.Pos.Y };
        if (row.CastTime != 0) skill.targetPosition = goal;
        if (npc.NpcConfig?.NPCType != Ghost && (row.CastTime != 0 || mainTarget is not null))
            npc.Forward = npc.destForward = MathUtility.ForwardXZ(row.CastTime != 0 ? goal : mainTarget!.Pos, npc.Pos);
        npc.PlaySkillAnimation(row.Skillactmark);
        npc.SkillMgr.CastSkill(cast.ObjID, cast.SkillID, true);
        npc.StartCantAtkedRotate();
        // The server doesn't know the walls. A monster that leaps into one lands beside it, where the hero can reach it.
        if (row is { CastTime: > 0 } && row.Tag % 10 == 0 && skill.warnPosList.Count > 0
            && GActor.TryGetValidPos(goal, out var landing)) npc.Pos = landing with { Y = npc.Pos.Y };
        if (row.CastTime != 0) return;
        BossNotify.Instance.Notify(cast.SkillID);
        if (bossSkillTipsConfig.Get(cast.SkillID) is { type: SummonWarningType }) GAMgr.Instance.CreateBossTipReleaseHandler(cast.SkillID);
    }

    /// <summary>NPC type. Ghosts don't turn to their targets.</summary>
    const int Ghost = 4;

    /// <summary>In fights that this client simulates, a summoned fighter hits the enemies nearest to the hero. The server isn't involved.</summary>
    static void DamageNearHero(Skill skill)
    {
        if (Data.hero is not { } hero) return;
        int maxTargets = skill.skillInfo.effectValue.TryGetValue(TargetCountEffect, out var count) ? count.value1 : 1;
        var targets = GAMgr.Instance.GetAll().OfType<GActorFight>()
            .Where(one => one != hero && !one.ActorInfo.serverDie && one.CanAtked() && PersonalEnemy.GetPersionEnemySID(one.ServerInstID) == 0)
            .OrderBy(one => MathUtility.DistanceSqrtXZ(one.Pos, hero.Pos)).Take(maxTargets).ToArray();
        foreach (var target in targets) DamageClientTarget(hero, target, skill);
    }

    /// <summary>Effect that says how many targets a skill hits.</summary>
    const int TargetCountEffect = 1200;

    static void DamageClientTarget(GA_Hero hero, GActorFight target, Skill skill)
    {
        uint hurt = 0;
        byte kind = 0;
        AttackHandler.CalculateDamage(hero, target, skill, 1, ref hurt, ref kind);
        AttackHandler.DamageClientMonster(hero, target, hurt, kind);
    }
}
