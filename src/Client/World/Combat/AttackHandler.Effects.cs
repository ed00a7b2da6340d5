using Vexal.UI;
using static SkillHelper;

// Adds the effects of a skill, of its expert skill and of the attacker's statuses to the damage. The four-digit numbers are ids of
// effects in the skill table.
public static partial class AttackHandler
{
    static string? xpDungeons;

    public static void CalculateSkillEffect(GActorFight attacker, GActorFight target, SkillInfo skillInfo, ref float _aAtkSkillPer,
        ref int _atkSkillValue,
        ref int _aIceAtk, ref int _aFinalHurt, ref float _aSuperHitAdd, ref int _aDamagePVE, bool _isCrit)
    {
        if (TryGetEffect(skillInfo, 1062, out var npcKindBonus) && target is GActorNpcFight { NpcConfig: { } npc }
            && npc.PoisionDef == npcKindBonus.value3)
        {
            _aAtkSkillPer += npcKindBonus.value1;
            _atkSkillValue += npcKindBonus.value2;
        }
        if (attacker is GA_Hero hero && SkillHelper.Instance.GetExpertSkill(skillInfo.config?.SkillID ?? 0) is { } expert)
            AddExpertEffects(hero, target, expert, ref _aAtkSkillPer, ref _aDamagePVE);
        if (attacker is GA_Hero && HasStatusEffect(attacker, 4505, out var burningBonus) && GetStatusCount(target, burningBonus.value2, 0) > 0
            && IsBurning(attacker, target, burningBonus))
            _aAtkSkillPer += burningBonus.value1;
        var skills = attacker.SkillMgr;
        if (_isCrit && skills.TryGetPassiveEffectValue(4011, out var critBonus, out _)) _aAtkSkillPer += critBonus.value1;
        if (skills.TryGetPassiveEffectValue(4015, out var stackBonus, out _) && GetStatusCount(target, stackBonus.value2, attacker.ServerInstID) > 0)
            _aAtkSkillPer += stackBonus.value1;
        if (skills.TryGetPassiveEffectValue(4025, out var realDamageBonus, out _)) _aIceAtk += realDamageBonus.value1;
        if (HasStatusEffect(attacker, 4501, out var randomBonus) && (randomBonus.value3 == 0 || GetStatusCount(target, randomBonus.value3, 0) > 0)
            && HappensAtRate(randomBonus.value2))
            _aAtkSkillPer += randomBonus.value1;
        if (HasStatusEffect(attacker, 4511, out var mountBonus))
            _aFinalHurt += (int)(mountBonus.value1 * (long)MountModel.Instance.GetAllMountAttack() / RateScale);
        if (_isCrit && skills.TryGetPassiveEffectValue(4007, out var critDamageBonus, out _)
            && (critDamageBonus.value2 == 0 || StatusMgr.Instance.IsExist(attacker.ServerInstID, critDamageBonus.value2)))
            _aSuperHitAdd += critDamageBonus.value1;
    }

    /// <param name="caster">Server id of the status's source; 0 for all sources together.</param>
    static int GetStatusCount(GActorFight target, int status, uint caster) => target.ActorInfo.GetStatusCount((byte)status, caster);

    static bool IsBurning(GActorFight attacker, GActorFight target, EffectValue effect) =>
        StatusMgr.Instance.IsBurning(target.ServerInstID, effect.value3 == 1 ? attacker.ServerInstID : 0);

    static void AddExpertEffects(GA_Hero hero, GActorFight target, SkillInfo expert, ref float damageRate, ref int monsterBonus)
    {
        int marks = Base.yinjiCount;
        if (TryGetEffect(expert, 4102, out var monsterMarkBonus) && marks > monsterMarkBonus.value2
            && HasRequiredMarks(expert, monsterMarkBonus.value2))
            monsterBonus += monsterMarkBonus.value1;
        if (TryGetEffect(expert, 4086, out var bonusPerMark) && (bonusPerMark.value3 != 1 || IsSelectedBy(hero, target)))
            damageRate += (long)bonusPerMark.value1 * Math.Min(bonusPerMark.value2, marks);
        if (TryGetEffect(expert, 4087, out var manyMarksBonus) && manyMarksBonus.value2 < marks) damageRate += manyMarksBonus.value1;
        if (TryGetEffect(expert, 4088, out var bonusPerRequiredMark) && HasRequiredMarks(expert, bonusPerRequiredMark.value2))
            damageRate += (long)bonusPerRequiredMark.value1 * Math.Min(bonusPerRequiredMark.value2, marks);
        if (TryGetEffect(expert, 4015, out var burningBonus) && GetStatusCount(target, burningBonus.value2, 0) > 0
            && IsBurning(hero, target, burningBonus))
        {
            damageRate += burningBonus.value1;
            if (hero.SkillMgr.TryGetPassiveEffectValue(4538, out var burningMonsterBonus1, out _)) monsterBonus += burningMonsterBonus1.value1;
            if (hero.SkillMgr.TryGetPassiveEffectValue(4002, out var burningMonsterBonus2, out _)) monsterBonus += burningMonsterBonus2.value1;
        }
        if (TryGetEffect(expert, 4098, out var stackBonus) && TryGetEffect(SkillHelper.Instance.Get(stackBonus.value2), 4012, out var stack)
            && GetStatusCount(target, stack.value1, hero.ServerInstID) is > 0 and int stackCount && stackCount >= stackBonus.value3)
            damageRate += stackBonus.value1;
        if (TryGetEffect(expert, 4096, out var bonusPerStack) && StatusMgr.Instance.IsExist(target.ServerInstID, bonusPerStack.value3))
            damageRate += (long)bonusPerStack.value1 * GetStatusCount(target, bonusPerStack.value2, hero.ServerInstID);
        if (TryGetEffect(expert, 4005, out var randomBonus) && HappensAtRate(randomBonus.value2)) damageRate += randomBonus.value1;
        if (TryGetEffect(expert, 4035, out var xpBonus) && IsXpEffectActive()) damageRate += xpBonus.value1;
    }

    /// <summary>Some effects only count if the hero has enough marks.</summary>
    static bool HasRequiredMarks(SkillInfo expert, int requiredMarks) => !TryGetEffect(expert, 4092, out var marks) || marks.value2 switch
    {
        1 => Base.yinjiCount != 0 && Base.yinjiCount >= marks.value1,
        0 => Base.yinjiCount == requiredMarks,
        _ => true,
    };

    static bool IsXpEffectActive() => MapConfig.Get(Base.MapID) is not { MapFBType: not 0 }
        || (xpDungeons ??= FuncConfigConfig.Get("SkillXPAddByFB")?.Numerical1 ?? "").Contains(Numbers.Text(Base.MapID));
}
