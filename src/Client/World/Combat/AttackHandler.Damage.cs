using Vexal.UI;
using static SkillHelper;

// Damage calculation for fights that this client simulates.
public static partial class AttackHandler
{
    const float TenThousandth = 0.0001f;
    const int RateScale = 10000;
    /// <summary>Values of <see cref="SkillConfig.FuncType"/>, and ids of skill effects that change the damage.</summary>
    const int LearnedSkill = 1, Passive = 2, CommonAttack = 8;
    const int MonsterDamageEffect = 1009, DamageEffect = 1010, HitNumberEffect = 1056, NeverMissEffect = 4014, ExtraLuckEffect = 4051;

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
    [Spare] public static bool IsMorvaneHit(int rate) => HappensAtRate(rate);
    static bool HappensAtRate(int rate) => Chance.Int(0, RateScale) < rate;

    /// <summary>Share of the actor's health that is left.</summary>
    public static float HpPer(GActor actor) => actor.ActorInfo.RealMaxHp == 0 ? 0 : actor.ActorInfo.RealHp / (float)actor.ActorInfo.RealMaxHp;

    static bool IsSelectedBy(GActorFight attacker, GActorFight target) =>
        attacker.SelectTarget is { } chosen && chosen.ServerInstID == target.ServerInstID;
    /// <summary>Some effects only count against the attacker's selected target, some only for certain skills.</summary>
    static bool FitsTarget(EffectValue effect, GActorFight attacker, GActorFight target) => effect.value2 != 1 || IsSelectedBy(attacker, target);
    static bool FitsSkill(EffectValue effect, SkillConfig? row) => effect.value3 != 1 || row?.FuncType is CommonAttack or LearnedSkill;
    static bool Has(SkillInfo? info, int effect, out EffectValue value)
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
        if (Has(SkillHelper.Instance.GetExpertSkill(skillId), 4081, out var expert) && FitsTarget(expert, hero, target)) sum += expert.value1;
        if (HasStatusEffect(hero, 4526, out var worn) && FitsTarget(worn, hero, target) && FitsSkill(worn, SkillConfig.Get(skillId)))
            sum += worn.value1;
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

    /// <param name="hitTime">Number of this hit or target within the same use of the skill.</param>
    public static void CalculateDamage(GActorFight attacker, GActorFight target, Skill skill, int hitTime, ref uint hurtValue, ref byte attackType)
    {
        var (info, row) = (skill.skillInfo, skill.skillInfo.config);
        var expert = SkillHelper.Instance.GetExpertSkill(skill.id);
        var blow = new DamageValues { LevelMultiplier = 1, PowerMultiplier = 1 };
        if (!(target is GActorNpcFight { NpcConfig.IsBoss: 0 } && Has(info, MonsterDamageEffect, out var share))) Has(info, DamageEffect, out share);
        (blow.DamageRate, blow.Value) = (share.value1, share.value2);
        AddSkillTypeBonus(ref blow, row);
        if (Has(info, HitNumberEffect, out var number))
            blow.DamageRate += number.value2 switch { 1 => hitTime * number.value1, 0 => -hitTime * number.value1, _ => 0 };
        if (!ReadTarget(ref blow, target) || !ReadAttacker(ref blow, attacker, target, skill)) return;
        AddCriticalChance(ref blow, attacker, target, expert, row);
        bool misses = IsMiss(blow.Hit, blow.Miss, RateScale, 0);
        (blow.IsCritical, blow.IsLucky) = (IsCrit(blow.CritRate), IsLucky(blow.LuckRate));
        if (Has(info, NeverMissEffect, out var sure) && sure.value1 % 2 != 0) misses = false;
        if (misses && !HasStatusEffect(attacker, 4510, out _))
        {
            (hurtValue, attackType) = (0, (byte)HurtAttackType.Miss);
            return;
        }
        AddEffects(ref blow, attacker, target, info, expert, row);
        hurtValue = CalculateHurt(blow, attacker, target) ?? hurtValue;
        attackType = (byte)(UsesMarks(target, expert) ? HurtAttackType.Yinji : blow switch
        {
            { IsHeavy: true } => HurtAttackType.ThumpHit, { IsCritical: true } => HurtAttackType.SuperHit, { IsLucky: true } =>
            HurtAttackType.LuckyHit,
            _ => HurtAttackType.Normal,
        });
    }

    static void AddSkillTypeBonus(ref DamageValues blow, SkillConfig? row)
    {
        if (row is { FuncType: LearnedSkill or Passive }) (blow.Value, blow.DamageRate) =
            (blow.Value + Base.FabaoHurt, blow.DamageRate + Base.FabaoHurtPer);
        else if (row is { FuncType: CommonAttack })
            (blow.Value, blow.DamageRate) = (blow.Value + Base.NormalHurt, blow.DamageRate + Base.NormalHurtPer);
    }

    static bool ReadTarget(ref DamageValues blow, GActorFight target)
    {
        switch (target.ActorType)
        {
            case GameObjType.gotPlayer:
                (blow.Miss, blow.IgnoreDefenceReduction) = (HeroStats.Miss, HeroStats.IgnoreDefRateReduce);
                (blow.Defence, blow.RealDefence) = (HeroStats.DEF, HeroStats.realDEF);
                return true;
            case GameObjType.gotNPC:
                if (target is not GActorNpcFight { NpcConfig: { } npc }) return false;
                (blow.Miss, blow.Defence, blow.RealDefence) = (npc.MissRate, npc.Def, npc.IceDef);
                return true;
            default:
                blow.RealDefence = 1;
                return true;
        }
    }

    static bool ReadAttacker(ref DamageValues blow, GActorFight attacker, GActorFight target, Skill skill)
    {
        switch (attacker.ActorType)
        {
            case GameObjType.gotNPC:
                if (attacker is not GActorNpcFight { NpcConfig: { } npc }) return false;
                (blow.RealAttack, blow.Min, blow.Max) = (npc.IceAtk, npc.MinAtk, npc.MaxAtk);
                blow.Hit = npc.Hit;
                if (target.ActorType == GameObjType.gotPlayer)
                    (blow.LevelMultiplier, blow.PowerMultiplier) = (LevelFactor(npc.NPCLV), PowerFactor(npc.ThunderDef));
                return true;
            case GameObjType.gotPlayer:
                float scale = attacker is GA_PVPClientPlayer ? GeneralDefine.ClientPvpAttributePer : 1;
                blow.Min = (int)(scale * HeroStats.MINATK);
                blow.Max = (int)(scale * HeroStats.MAXATK);
                blow.RealAttack = (int)(scale * HeroStats.realATK);
                (blow.Hit, blow.CritRate, blow.LuckRate) = (HeroStats.HIT, HeroStats.SuperHitRate, HeroStats.luckHitRate);
                (blow.IgnoreDefence, blow.SkillRate, blow.FinalBonus) = (HeroStats.IgnoreDefRate, HeroStats.SkillAtkRate, HeroStats.FinalHurt);
                (blow.Luck, blow.CriticalBonus, blow.NpcRate) = (HeroStats.luckHitVal, HeroStats.SuperHit, HeroStats.NpcHurtAddPer);
                (blow.FinalRate, blow.MonsterBonus) = (HeroStats.FunalHurtPer, HeroStats.DamagePVE);
                blow.IsHeavy = attacker is GA_Hero && IsZhongji(skill.id, target);
                return true;
            default:
                (blow.Min, blow.Max, blow.Hit) = (1, 1, 1);
                return true;
        }
    }

    /// <summary>Damage factor of a monster that is more than ten levels above the hero. It grows with each level.</summary>
    static float LevelFactor(int level)
    {
        int above = Math.Max(0, level - Base.LV);
        return 1 + 0.02f * GetLevelsFrom(10) + 0.03f * GetLevelsFrom(20) + 0.05f * GetLevelsFrom(30) + GetLevelsFrom(40) + 0.1f * GetLevelsFrom(50);

        int GetLevelsFrom(int from) => Math.Clamp(above - from, 0, 10);
    }

    /// <summary>Damage factor of a monster that requires more fighting power than the hero has.</summary>
    static float PowerFactor(int asked)
    {
        if (asked == 0) return 1;
        float lacks = Math.Max(0L, asked - (long)Base.FightPoint) / (float)asked;
        return 1 + 5 * Math.Clamp(lacks, 0, 0.05f) + 8 * Math.Clamp(lacks - 0.05f, 0, 0.15f) + 10 * Math.Clamp(lacks - 0.2f, 0, 1);
    }

    static void AddCriticalChance(ref DamageValues blow, GActorFight attacker, GActorFight target, SkillInfo? expert, SkillConfig? row)
    {
        if (Has(expert, 4094, out var eager) && (eager.value2 == 0 || target.ActorInfo.status4012.ContainsKey((byte)eager.value2)))
            blow.CritRate += eager.value1;
        if (HasStatusEffect(attacker, 4507, out var worn) && FitsTarget(worn, attacker, target)
            && (worn.value3 != 0 || row?.FuncType == CommonAttack))
            blow.CritRate += worn.value1;
    }

    static void AddEffects(ref DamageValues blow, GActorFight attacker, GActorFight target, SkillInfo info, SkillInfo? expert, SkillConfig? row)
    {
        bool hard = blow.IsHeavy || blow.IsCritical;
        if (!hard) blow.CriticalBonus = 0;
        if (!blow.IsLucky) blow.Luck = 0;
        if (blow.IsHeavy)
        {
            if (HasStatusEffect(attacker, 4528, out var worn) && FitsTarget(worn, attacker, target) && FitsSkill(worn, row))
                blow.CriticalRate += worn.value1;
            blow.CriticalBonus *= 2;
            if (Has(expert, 4083, out var more) && FitsTarget(more, attacker, target)) blow.CriticalRate += more.value1;
            if (Has(expert, 4075, out var fast)) blow.CriticalRate += (long)fast.value1 * (HeroStats.battleValEx1 - RateScale);
        }
        if (blow.IsLucky && Has(info, ExtraLuckEffect, out var luck)) blow.Luck = HeroStats.luckHitVal + luck.value1;
        if (row?.HurtType is 0 or 2)
        {
            Add(info, ref blow);
            foreach (var special in SkillHelper.Instance.GetSpSkill(row.SkillID)) Add(special, ref blow);
        }
        if (CalculateSkillGetAttrHurtUtility.Instance.TryGetAttrDictBySkill(info.config?.SkillID ?? 0, out var dictionary))
            foreach (int value in dictionary.Values) blow.DamageRate += value * TenThousandth;
        blow.DamageRate *= TenThousandth;

        void Add(SkillInfo skillInfo, ref DamageValues to) =>
            CalculateSkillEffect(attacker, target, skillInfo, ref to.DamageRate, ref to.Value, ref to.RealAttack, ref to.FinalBonus,
            ref to.CriticalRate, ref to.MonsterBonus, hard);
    }

    static uint? CalculateHurt(in DamageValues blow, GActorFight attacker, GActorFight target)
    {
        bool asPlayer = attacker.ActorType == GameObjType.gotPlayer && (target.ActorType == GameObjType.gotNPC || target is GA_PVPClientPlayer);
        float final = Math.Max(blow.FinalRate * TenThousandth + 1, 0.2f), real = Math.Max(blow.RealAttack - blow.RealDefence, 0),
            roll = Chance.Float(0, 1);
        if (asPlayer)
        {
            float attack = blow.IsLucky ? blow.Max : blow.Min + roll * (blow.Max - blow.Min);
            long pierced = Math.Max(blow.IgnoreDefence - blow.IgnoreDefenceReduction, 0);
            float body = Math.Max(attack - (1 - pierced) * blow.Defence * TenThousandth, 0), luck = blow.IsLucky ? Math.Max(blow.Luck, 0) : 0;
            float super = Math.Max(blow.CriticalBonus * (blow.CriticalRate * TenThousandth + 1), 0), average = (blow.Min + (float)blow.Max) / 2;
            float times = Math.Max(blow.DamageRate + (blow.SkillRate + blow.NpcRate) * TenThousandth, 0.5f);
            return Up(Math.Max(final * ((body + luck + super + real) * times + blow.FinalBonus + blow.Value + blow.MonsterBonus),
                average * 0.05f + average * 0.1f * Chance.Float(0, 1)));
        }
        if (!(attacker.ActorType == GameObjType.gotNPC && target.ActorType == GameObjType.gotPlayer) && attacker is not GA_PVPClientPlayer)
            return null;
        float struck = Math.Max((blow.Min + (float)blow.Max) / 2 * blow.LevelMultiplier - blow.Defence, 0),
            share = Math.Max(blow.SkillRate * TenThousandth + blow.DamageRate, 0.5f);
        return Up(Math.Max(blow.PowerMultiplier * final * ((struck + real) * share + blow.FinalBonus + blow.Value), blow.Max * 0.05f * (1 + roll)));

        static uint Up(float value) => (uint)Math.Clamp(Math.Ceiling(value), 0, int.MaxValue);
    }

    /// <summary>The hero collects marks by his attacks. True if he has enough of them for the expert skill to use them up.</summary>
    static bool UsesMarks(GActorFight target, SkillInfo? expert) =>
        (ClientSceneManager.Instance.IsClientFightMode || target is GActorNpcFight { NpcConfig.IsBoss: 0 })
        && Has(expert, 4092, out var marks) && Base.yinjiCount >= marks.value1;
}
