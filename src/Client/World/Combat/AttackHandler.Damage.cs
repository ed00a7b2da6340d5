using Vexal.UI;
using static SkillHelper;

// Damage calculation for fights that this client simulates.
public static partial class AttackHandler
{
    const float TenThousandth = 0.0001f;
    const int RateScale = 10000;
    /// <summary>Values of <see cref="SkillConfig.FuncType"/>, and ids of skill effects that change the damage.</summary>
    const int LearnedSkill = 1, Passive = 2, CommonAttack = 8;
    const int MonsterDamageEffect = 1009, DamageEffect = 1010, ShieldEffect = 1011, HitNumberEffect = 1056, NeverMissEffect = 4014,
        ExtraLuckEffect = 4051;

    static PlayerExtersionData HeroStats => Data.extersion;
    static PlayerBaseData Base => Data.baseData;

    public static bool IsMiss(int hit, int miss, int hitSuccessRate, int missSuccessRate)
    {
        float chance = Math.Clamp(9f * hit / Math.Max(9f * hit + miss, 1), 0.7f, 0.99f);
        chance = Math.Clamp(chance + Math.Max(hitSuccessRate - RateScale, 0) / RateScale - missSuccessRate / RateScale, 0.6f, 1);
        return chance < Chance.Float(0, 1);
    }

    public static bool IsCrit(int superHitRate) => HappensAtRate(superHitRate);
    public static bool IsLucky(int luckHitRate) => HappensAtRate(luckHitRate);
    [PublicApi] public static bool IsMorvaneHit(int rate) => HappensAtRate(rate);
    static bool HappensAtRate(int rate) => Chance.Int(0, RateScale) < rate;

    /// <summary>Share of the actor's health that is left.</summary>
    public static float HpPer(GActor actor) => actor.ActorInfo.RealMaxHp == 0 ? 0 : actor.ActorInfo.RealHp / (float)actor.ActorInfo.RealMaxHp;

    static bool IsSelectedBy(GActorFight attacker, GActorFight target) =>
        attacker.SelectTarget is { } chosen && chosen.ServerInstID == target.ServerInstID;
    /// <summary>Some effects only count against the attacker's selected target, some only for certain skills.</summary>
    static bool FitsTarget(EffectValue effect, GActorFight attacker, GActorFight target) => effect.value2 != 1 || IsSelectedBy(attacker, target);
    static bool FitsSkill(EffectValue effect, SkillConfig? row) => effect.value3 != 1 || row?.FuncType is CommonAttack or LearnedSkill;
    static bool TryGetEffect(SkillInfo? info, int effect, out EffectValue value)
    {
        value = default;
        return info?.effectValue.TryGetValue(effect, out value) == true;
    }

    static bool HasStatusEffect(GActorFight actor, int effect, out EffectValue value) =>
        StatusMgr.Instance.TryGetSkillEffectValue(actor.ServerInstID, effect, out value);

    /// <summary>Decides at random whether the hero's attack is a heavy hit, the strongest kind of hit.</summary>
    public static bool IsZhongji(int skillId, GActorFight? target)
    {
        if (target is null || Data.hero is not { } hero) return false;
        int sum = 0;
        foreach (var chance in StatusMgr.Instance.ZhongJiDict.Values) if (!chance.onlyFirstTarget || IsSelectedBy(hero, target)) sum += chance.rate;
        if (TryGetEffect(SkillHelper.Instance.GetExpertSkill(skillId), 4081, out var expert) && FitsTarget(expert, hero, target))
            sum += expert.value1;
        if (HasStatusEffect(hero, 4526, out var statusEffect) && FitsTarget(statusEffect, hero, target)
            && FitsSkill(statusEffect, SkillConfig.Get(skillId)))
            sum += statusEffect.value1;
        return HappensAtRate(sum);
    }

    /// <summary>Values from which the damage of one hit is calculated. Rates are in ten-thousandths until the end.</summary>
    struct DamageValues
    {
        public float DamageRate, CriticalRate;
        public int Value, Min, Max, RealAttack, Hit, CritRate, LuckRate, Luck, CriticalBonus, IgnoreDefence, SkillRate, NpcRate, FinalBonus,
            FinalRate, MonsterBonus;
        public int Defence, RealDefence, Miss, IgnoreDefenceReduction;
        public float LevelMultiplier, PowerMultiplier;
        public bool IsHeavy, IsCritical, IsLucky;
    }

    /// <summary>Share of the damage that a shield lets through.</summary>
    internal static float GetShieldFactor(GActorFight target) =>
        HasStatusEffect(target, ShieldEffect, out var shield) ? 1 - shield.value1 * TenThousandth : 1;

    /// <param name="hitTime">Number of this hit or target within the same use of the skill.</param>
    public static void CalculateDamage(GActorFight attacker, GActorFight target, Skill skill, int hitTime, ref uint hurtValue, ref byte attackType)
    {
        var (info, row) = (skill.skillInfo, skill.skillInfo.config);
        var expert = SkillHelper.Instance.GetExpertSkill(skill.id);
        var values = new DamageValues { LevelMultiplier = 1, PowerMultiplier = 1 };
        if (!(target is GActorNpcFight { NpcConfig.IsBoss: 0 } && TryGetEffect(info, MonsterDamageEffect, out var baseDamageEffect)))
            TryGetEffect(info, DamageEffect, out baseDamageEffect);
        (values.DamageRate, values.Value) = (baseDamageEffect.value1, baseDamageEffect.value2);
        AddSkillTypeBonus(ref values, row);
        if (TryGetEffect(info, HitNumberEffect, out var changePerHit))
            values.DamageRate += changePerHit.value2 switch { 1 => hitTime * changePerHit.value1, 0 => -hitTime * changePerHit.value1, _ => 0 };
        if (!ReadTarget(ref values, target) || !ReadAttacker(ref values, attacker, target, skill)) return;
        AddCriticalChance(ref values, attacker, target, expert, row);
        bool isMiss = IsMiss(values.Hit, values.Miss, RateScale, 0);
        (values.IsCritical, values.IsLucky) = (IsCrit(values.CritRate), IsLucky(values.LuckRate));
        if (TryGetEffect(info, NeverMissEffect, out var neverMiss) && neverMiss.value1 % 2 != 0) isMiss = false;
        if (isMiss && !HasStatusEffect(attacker, 4510, out _))
        {
            (hurtValue, attackType) = (0, (byte)HurtAttackType.Miss);
            return;
        }
        AddEffects(ref values, attacker, target, info, expert, row);
        hurtValue = CalculateHurt(values, attacker, target) ?? hurtValue;
        attackType = (byte)(UsesMarks(target, expert) ? HurtAttackType.Yinji : values switch
        {
            { IsHeavy: true } => HurtAttackType.ThumpHit, { IsCritical: true } => HurtAttackType.SuperHit, { IsLucky: true } =>
            HurtAttackType.LuckyHit,
            _ => HurtAttackType.Normal,
        });
    }

    /// <summary>Damage of a status on a monster: a share of a plain attack by the hero. It never misses.</summary>
    internal static uint CalculateStatusDamage(GA_Hero hero, GActorFight monster, int status, float share)
    {
        var values = new DamageValues { LevelMultiplier = 1, PowerMultiplier = 1, DamageRate = 1 };
        if (hero.SkillMgr.Get(status) is not { } skill || !ReadTarget(ref values, monster) || !ReadAttacker(ref values, hero, monster, skill))
            return 0;
        values.CriticalBonus = values.Luck = 0;
        return CalculateHurt(values, hero, monster) is { } hurt ? (uint)MathF.Max(1, hurt * share) : 0;
    }

    static void AddSkillTypeBonus(ref DamageValues values, SkillConfig? row)
    {
        if (row is { FuncType: LearnedSkill or Passive }) (values.Value, values.DamageRate) =
            (values.Value + Base.FabaoHurt, values.DamageRate + Base.FabaoHurtPer);
        else if (row is { FuncType: CommonAttack })
            (values.Value, values.DamageRate) = (values.Value + Base.NormalHurt, values.DamageRate + Base.NormalHurtPer);
    }

    static bool ReadTarget(ref DamageValues values, GActorFight target)
    {
        switch (target.ActorType)
        {
            case GameObjType.gotPlayer:
                (values.Miss, values.IgnoreDefenceReduction) = (HeroStats.Miss, HeroStats.IgnoreDefRateReduce);
                (values.Defence, values.RealDefence) = (HeroStats.DEF, HeroStats.realDEF);
                return true;
            case GameObjType.gotNPC:
                if (target is not GActorNpcFight { NpcConfig: { } npc }) return false;
                (values.Miss, values.Defence, values.RealDefence) = (npc.MissRate, npc.Def, npc.IceDef);
                return true;
            default:
                values.RealDefence = 1;
                return true;
        }
    }

    static bool ReadAttacker(ref DamageValues values, GActorFight attacker, GActorFight target, Skill skill)
    {
        switch (attacker.ActorType)
        {
            case GameObjType.gotNPC:
                if (attacker is not GActorNpcFight { NpcConfig: { } npc }) return false;
                (values.RealAttack, values.Min, values.Max) = (npc.IceAtk, npc.MinAtk, npc.MaxAtk);
                values.Hit = npc.Hit;
                if (target.ActorType == GameObjType.gotPlayer)
                    (values.LevelMultiplier, values.PowerMultiplier) = (LevelFactor(npc.NPCLV), PowerFactor(npc.ThunderDef));
                return true;
            case GameObjType.gotPlayer:
                float scale = attacker is GA_PVPClientPlayer ? GeneralDefine.ClientPvpAttributePer : 1;
                values.Min = (int)(scale * HeroStats.MINATK);
                values.Max = (int)(scale * HeroStats.MAXATK);
                values.RealAttack = (int)(scale * HeroStats.realATK);
                (values.Hit, values.CritRate, values.LuckRate) = (HeroStats.HIT, HeroStats.SuperHitRate, HeroStats.luckHitRate);
                (values.IgnoreDefence, values.SkillRate, values.FinalBonus) = (HeroStats.IgnoreDefRate, HeroStats.SkillAtkRate, HeroStats.FinalHurt);
                (values.Luck, values.CriticalBonus, values.NpcRate) = (HeroStats.luckHitVal, HeroStats.SuperHit, HeroStats.NpcHurtAddPer);
                (values.FinalRate, values.MonsterBonus) = (HeroStats.FunalHurtPer, HeroStats.DamagePVE);
                values.IsHeavy = attacker is GA_Hero && IsZhongji(skill.id, target);
                return true;
            default:
                (values.Min, values.Max, values.Hit) = (1, 1, 1);
                return true;
        }
    }

    /// <summary>Damage factor of a monster that is more than ten levels above the hero. It grows with each level.</summary>
    static float LevelFactor(int level)
    {
        int levelsAbove = Math.Max(0, level - Base.LV);
        return 1 + 0.02f * GetLevelsFrom(10) + 0.03f * GetLevelsFrom(20) + 0.05f * GetLevelsFrom(30) + GetLevelsFrom(40) + 0.1f * GetLevelsFrom(50);

        int GetLevelsFrom(int from) => Math.Clamp(levelsAbove - from, 0, 10);
    }

    /// <summary>Damage factor of a monster that requires more fighting power than the hero has.</summary>
    static float PowerFactor(int requiredPower)
    {
        if (requiredPower == 0) return 1;
        float missingShare = Math.Max(0L, requiredPower - (long)Base.FightPoint) / (float)requiredPower;
        return 1 + 5 * Math.Clamp(missingShare, 0, 0.05f) + 8 * Math.Clamp(missingShare - 0.05f, 0, 0.15f) + 10
            * Math.Clamp(missingShare - 0.2f, 0, 1);
    }

    static void AddCriticalChance(ref DamageValues values, GActorFight attacker, GActorFight target, SkillInfo? expert, SkillConfig? row)
    {
        if (TryGetEffect(expert, 4094, out var extraCritChance)
            && (extraCritChance.value2 == 0 || target.ActorInfo.status4012.ContainsKey((byte)extraCritChance.value2)))
            values.CritRate += extraCritChance.value1;
        if (HasStatusEffect(attacker, 4507, out var statusEffect) && FitsTarget(statusEffect, attacker, target)
            && (statusEffect.value3 != 0 || row?.FuncType == CommonAttack))
            values.CritRate += statusEffect.value1;
    }

    static void AddEffects(ref DamageValues values, GActorFight attacker, GActorFight target, SkillInfo info, SkillInfo? expert, SkillConfig? row)
    {
        bool isStrongHit = values.IsHeavy || values.IsCritical;
        if (!isStrongHit) values.CriticalBonus = 0;
        if (!values.IsLucky) values.Luck = 0;
        if (values.IsHeavy)
        {
            if (HasStatusEffect(attacker, 4528, out var statusEffect) && FitsTarget(statusEffect, attacker, target) && FitsSkill(statusEffect, row))
                values.CriticalRate += statusEffect.value1;
            values.CriticalBonus *= 2;
            if (TryGetEffect(expert, 4083, out var extraHeavyDamage) && FitsTarget(extraHeavyDamage, attacker, target))
                values.CriticalRate += extraHeavyDamage.value1;
            if (TryGetEffect(expert, 4075, out var speedBonus)) values.CriticalRate += (long)speedBonus.value1 * (HeroStats.battleValEx1 - RateScale);
        }
        if (values.IsLucky && TryGetEffect(info, ExtraLuckEffect, out var extraLuck)) values.Luck = HeroStats.luckHitVal + extraLuck.value1;
        if (row?.HurtType is 0 or 2)
        {
            Add(info, ref values);
            foreach (var special in SkillHelper.Instance.GetSpSkill(row.SkillID)) Add(special, ref values);
        }
        if (CalculateSkillGetAttrHurtUtility.Instance.TryGetAttrDictBySkill(info.config?.SkillID ?? 0, out var dictionary))
            foreach (int value in dictionary.Values) values.DamageRate += value * TenThousandth;
        values.DamageRate *= TenThousandth;

        void Add(SkillInfo skillInfo, ref DamageValues to) =>
            CalculateSkillEffect(attacker, target, skillInfo, ref to.DamageRate, ref to.Value, ref to.RealAttack, ref to.FinalBonus,
            ref to.CriticalRate, ref to.MonsterBonus, isStrongHit);
    }

    static uint? CalculateHurt(in DamageValues values, GActorFight attacker, GActorFight target)
    {
        bool isPlayerAttack = attacker.ActorType == GameObjType.gotPlayer && (target.ActorType == GameObjType.gotNPC || target is GA_PVPClientPlayer);
        float finalFactor = Math.Max(values.FinalRate * TenThousandth + 1, 0.2f), realDamage = Math.Max(values.RealAttack - values.RealDefence, 0),
            roll = Chance.Float(0, 1);
        if (isPlayerAttack)
        {
            float attack = values.IsLucky ? values.Max : values.Min + roll * (values.Max - values.Min);
            long ignoredDefence = Math.Max(values.IgnoreDefence - values.IgnoreDefenceReduction, 0);
            float baseDamage = Math.Max(attack - (1 - ignoredDefence) * values.Defence * TenThousandth, 0), luck = values.IsLucky
                ? Math.Max(values.Luck, 0) : 0;
            float criticalDamage =
                Math.Max(values.CriticalBonus * (values.CriticalRate * TenThousandth + 1), 0), average = (values.Min + (float)values.Max) / 2;
            float factor = Math.Max(values.DamageRate + (values.SkillRate + values.NpcRate) * TenThousandth, 0.5f);
            return RoundUp(Math.Max(finalFactor
                * ((baseDamage + luck + criticalDamage + realDamage) * factor + values.FinalBonus + values.Value + values.MonsterBonus),
                average * 0.05f + average * 0.1f * Chance.Float(0, 1)));
        }
        if (!(attacker.ActorType == GameObjType.gotNPC && target.ActorType == GameObjType.gotPlayer) && attacker is not GA_PVPClientPlayer)
            return null;
        float physicalDamage = Math.Max((values.Min + (float)values.Max) / 2 * values.LevelMultiplier - values.Defence, 0),
            share = Math.Max(values.SkillRate * TenThousandth + values.DamageRate, 0.5f);
        return RoundUp(Math.Max(values.PowerMultiplier * finalFactor * ((physicalDamage + realDamage) * share + values.FinalBonus + values.Value),
            values.Max * 0.05f * (1 + roll)));

        static uint RoundUp(float value) => (uint)Math.Clamp(Math.Ceiling(value), 0, int.MaxValue);
    }

    /// <summary>The hero collects marks by his attacks. True if he has enough of them for the expert skill to use them up.</summary>
    static bool UsesMarks(GActorFight target, SkillInfo? expert) =>
        (ClientSceneManager.Instance.IsClientFightMode || target is GActorNpcFight { NpcConfig.IsBoss: 0 })
        && TryGetEffect(expert, 4092, out var marks) && Base.yinjiCount >= marks.value1;
}
