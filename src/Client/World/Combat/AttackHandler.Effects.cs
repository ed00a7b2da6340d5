using Vexal.UI;
using static SkillHelper;

// Adds the effects of a skill, of its expert skill and of the attacker's statuses to the damage.
public static partial class AttackHandler
{
    static string? xpDungeons;

    public static void CalculateSkillEffect(GActorFight attacker, GActorFight target, SkillInfo skillInfo, ref float _aAtkSkillPer,
        ref int _atkSkillValue,
        ref int _aIceAtk, ref int _aFinalHurt, ref float _aSuperHitAdd, ref int _aDamagePVE, bool _isCrit)
    {
        if (Has(skillInfo, 1062, out var kind) && target is GActorNpcFight { NpcConfig: { } npc } && npc.PoisionDef == kind.value3)
        {
            _aAtkSkillPer += kind.value1;
            _atkSkillValue += kind.value2;
        }
        if (attacker is GA_Hero hero && SkillHelper.Instance.GetExpertSkill(skillInfo.config?.SkillID ?? 0) is { } expert)
            AddExpertEffects(hero, target, expert, ref _aAtkSkillPer, ref _aDamagePVE);
        if (attacker is GA_Hero && HasStatusEffect(attacker, 4505, out var onBurning) && GetStatusCount(target, onBurning.value2, 0) > 0
            && IsBurning(attacker, target, onBurning))
            _aAtkSkillPer += onBurning.value1;
        var skills = attacker.SkillMgr;
        if (_isCrit && skills.TryGetPassiveEffectValue(4011, out var hard, out _)) _aAtkSkillPer += hard.value1;
        if (skills.TryGetPassiveEffectValue(4015, out var onStack, out _) && GetStatusCount(target, onStack.value2, attacker.ServerInstID) > 0)
            _aAtkSkillPer += onStack.value1;
        if (skills.TryGetPassiveEffectValue(4025, out var real, out _)) _aIceAtk += real.value1;
        if (HasStatusEffect(attacker, 4501, out var chance) && (chance.value3 == 0 || GetStatusCount(target, chance.value3, 0) > 0)
            && HappensAtRate(chance.value2))
            _aAtkSkillPer += chance.value1;
        if (HasStatusEffect(attacker, 4511, out var mounts))
            _aFinalHurt += (int)(mounts.value1 * (long)MountModel.Instance.GetAllMountAttack() / RateScale);
        if (_isCrit && skills.TryGetPassiveEffectValue(4007, out var super, out _)
            && (super.value2 == 0 || StatusMgr.Instance.IsExist(attacker.ServerInstID, super.value2)))
            _aSuperHitAdd += super.value1;
    }

    /// <param name="caster">Server id of the status's source; 0 for all sources together.</param>
    static int GetStatusCount(GActorFight target, int kind, uint caster) => target.ActorInfo.GetStatusCount((byte)kind, caster);

    static bool IsBurning(GActorFight attacker, GActorFight target, EffectValue effect) =>
        StatusMgr.Instance.IsBurning(target.ServerInstID, effect.value3 == 1 ? attacker.ServerInstID : 0);

    static void AddExpertEffects(GA_Hero hero, GActorFight target, SkillInfo expert, ref float per, ref int pve)
    {
        int marks = Base.yinjiCount;
        if (Has(expert, 4102, out var broken) && marks > broken.value2 && HasRequiredMarks(expert, broken.value2)) pve += broken.value1;
        if (Has(expert, 4086, out var each) && (each.value3 != 1 || IsSelectedBy(hero, target)))
            per += (long)each.value1 * Math.Min(each.value2, marks);
        if (Has(expert, 4087, out var above) && above.value2 < marks) per += above.value1;
        if (Has(expert, 4088, out var counted) && HasRequiredMarks(expert, counted.value2))
            per += (long)counted.value1 * Math.Min(counted.value2, marks);
        if (Has(expert, 4015, out var burning) && GetStatusCount(target, burning.value2, 0) > 0 && IsBurning(hero, target, burning))
        {
            per += burning.value1;
            if (hero.SkillMgr.TryGetPassiveEffectValue(4538, out var hotter, out _)) pve += hotter.value1;
            if (hero.SkillMgr.TryGetPassiveEffectValue(4002, out var hottest, out _)) pve += hottest.value1;
        }
        if (Has(expert, 4098, out var piled) && Has(SkillHelper.Instance.Get(piled.value2), 4012, out var pile)
            && GetStatusCount(target, pile.value1, hero.ServerInstID) is > 0 and int high && high >= piled.value3)
            per += piled.value1;
        if (Has(expert, 4096, out var perStack) && StatusMgr.Instance.IsExist(target.ServerInstID, perStack.value3))
            per += (long)perStack.value1 * GetStatusCount(target, perStack.value2, hero.ServerInstID);
        if (Has(expert, 4005, out var lucky) && HappensAtRate(lucky.value2)) per += lucky.value1;
        if (Has(expert, 4035, out var outside) && IsXpEffectActive()) per += outside.value1;
    }

    /// <summary>Some effects only count if the hero has enough marks.</summary>
    static bool HasRequiredMarks(SkillInfo expert, int asked) => !Has(expert, 4092, out var marks) || marks.value2 switch
    {
        1 => Base.yinjiCount != 0 && Base.yinjiCount >= marks.value1,
        0 => Base.yinjiCount == asked,
        _ => true,
    };

    static bool IsXpEffectActive() => MapConfig.Get(Base.MapID) is not { MapFBType: not 0 }
        || (xpDungeons ??= FuncConfigConfig.Get("SkillXPAddByFB")?.Numerical1 ?? "").Contains(Numbers.Text(Base.MapID));
}
