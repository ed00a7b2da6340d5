using Vexal.UI;

/// <summary>The hero's attributes, money and power, for windows.</summary>
public static partial class UIHelper
{
    const string FightPowerFormula = "FightpowerFormula";

    /// <summary>Returns 0 for attributes that the hero doesn't have.</summary>
    public static int GetPropertyValue(PropertyType type)
    {
        var (own, fight) = (PlayerDatas.Instance.baseData, PlayerDatas.Instance.extersion);
        return type switch
        {
            PropertyType.LV => own.LV,
            PropertyType.POWER => own.STR,
            PropertyType.AGILITY => own.PHY,
            PropertyType.PHYSIQUE => own.CON,
            PropertyType.MENTALITY => own.PNE,
            PropertyType.HP => fight.MaxHP,
            PropertyType.ATK => fight.MAXATK,
            PropertyType.DEF => fight.DEF,
            PropertyType.HIT => fight.HIT,
            PropertyType.MISS => fight.Miss,
            PropertyType.ATKSPEED => fight.battleValEx1,
            PropertyType.CritChance => fight.SuperHitRate,
            PropertyType.CritHurt => fight.SuperHit,
            PropertyType.CritResis => fight.SuperHitReduce,
            PropertyType.HeartHit => fight.luckHitRate,
            PropertyType.HeartHurt => fight.luckHitVal,
            PropertyType.HeartResis => fight.LuckyHitRateReduce,
            PropertyType.SkillHurt => fight.SkillAtkRate,
            PropertyType.PVPAddHurt => fight.DamagePVP,
            PropertyType.PVPReduceHurt => fight.damageReduceRate,
            PropertyType.LifeReply => fight.HPRestorePer,
            PropertyType.HurtReflect => fight.DamageBackRate,
            PropertyType.MoveSpeed => fight.SpeedValue,
            PropertyType.PetAddHurt => fight.PetDamPer,
            PropertyType.RealHurt => fight.realATK,
            PropertyType.RealResis => fight.realDEF,
            PropertyType.DefyDef => fight.IgnoreDefRate,
            PropertyType.DefyDefResis => fight.IgnoreDefRateReduce,
            PropertyType.DefChance => fight.DamChanceDef,
            PropertyType.BloodHurt => fight.BleedDamage,
            PropertyType.AktReplyBlood => fight.BattleValEx2,
            PropertyType.Stun => fight.FaintRate,
            PropertyType.CtrlResis => fight.FaintDefRate,
            PropertyType.AddFinalHurt => fight.FinalHurt,
            PropertyType.ReduceFinalHurt => fight.FinalHurtReduce,
            PropertyType.PVPAddHurtPer => fight.DamagePerPVP,
            PropertyType.PVPReduceHurtPer => fight.DamagePerPVPReduce,
            PropertyType.DleHitChance => fight.ComboDamPerRate,
            PropertyType.DleHurt => fight.ComboDamPer,
            PropertyType.DodgePercent or PropertyType.AtkPercent or PropertyType.CritHurtPercent =>
                ReikiRootModel.Instance.GetReikiPropertyValue((int)type),
            PropertyType.ReduceSkillHurtPercent => fight.skillAtkRateReduce,
            PropertyType.NpcHurtAddPer => fight.NpcHurtAddPer,
            PropertyType.SkillAddPerA => own.skillAddPerA,
            PropertyType.SkillAddPerB => own.skillAddPerB,
            PropertyType.SkillAddPerC => own.skillAddPerC,
            PropertyType.SkillAddPerD => own.skillAddPerD,
            PropertyType.SkillAddPerE => own.skillAddPerE,
            PropertyType.SkillAddPerF => own.skillAddPerF,
            PropertyType.SkillAddPerG => own.skillAddPerG,
            PropertyType.SkillReducePerA => own.skillReducePerA,
            PropertyType.SkillReducePerB => own.skillReducePerB,
            PropertyType.SkillReducePerC => own.skillReducePerC,
            PropertyType.SkillReducePerD => own.skillReducePerD,
            PropertyType.SkillReducePerE => own.skillReducePerE,
            PropertyType.SkillReducePerF => own.skillReducePerF,
            PropertyType.SkillReducePerG => own.skillReducePerG,
            PropertyType.Luck => fight.luckValue,
            PropertyType.ReduceCrit => own.reduceCrit,
            PropertyType.ReduceHeartHurtPer => own.reduceHeartHurt,
            PropertyType.ReduceFinalHurtPer => own.reduceFinalHurt,
            PropertyType.Mater => own.mater,
            PropertyType.Wood => own.wood,
            PropertyType.Water => own.water,
            PropertyType.Fire => own.fire,
            PropertyType.Earth => own.earth,
            _ => 0,
        };
    }

    public static int GetPropertyValue(int type) => GetPropertyValue((PropertyType)type);

    public static ulong GetMoneyCnt(Money kind) => GetMoneyCnt((int)kind);
    public static ulong GetMoneyCnt(int moneyType)
    {
        var (own, fight) = (PlayerDatas.Instance.baseData, PlayerDatas.Instance.extersion);
        return (Money)moneyType switch
        {
            Money.Diamonds => own.diamond,
            Money.BoundDiamonds => own.bindDiamond,
            Money.Copper => own.allCopper,
            Money.GuildTokens => GetStoredValue(PlayerDataType.UnionLiven),
            Money.Thanks => GetStoredValue(PlayerDataType.FBHelpPoint),
            Money.Honour => (ulong)fight.honorValue,
            Money.RuneSplinters => (ulong)fight.runeChip,
            Money.RuneEssence => (ulong)fight.runeEssence,
            Money.MagicEssence => (ulong)fight.magicEssence,
            Money.TreasureMarks => GetStoredValue(PlayerDataType.CDBPlayerRefresh_TreasureScore),
            Money.AlchemyMarks => GetStoredValue(PlayerDataType.CDBPlayerRefresh_Danjing),
            Money.SoulDust => fight.soulDust,
            Money.SoulSplinters => fight.soulSplinters,
            Money.SoulCores => fight.soulCore,
            _ => 0,
        };

        static ulong GetStoredValue(PlayerDataType type) => PlayerDatas.Instance.StoreModel.GetTCBPlayerData(type);
    }

    /// <summary>The power that a set of attributes is worth at the hero's level.</summary>
    public static int GetFightPower(Dictionary<int, int>? _propertyDict)
    {
        var formula = Equation.Instance;
        formula.Clear();
        if (_propertyDict is not { Count: > 0 }) return 0;
        foreach (var (id, value) in _propertyDict)
            if (PlayerPropertyConfig.Get(id) is { } property) AddToFormula(formula, property, value);
        return formula.Eval<int>(FuncConfigConfig.Get(FightPowerFormula)?.Numerical1);
    }

    static void AddToFormula(Equation formula, PlayerPropertyConfig property, int value)
    {
        switch ((PropertyType)property.ID)
        {
            case PropertyType.PetHurt:
                formula.AddKeyValue("PetMinAtk", value);
                formula.AddKeyValue("PetMaxAtk", value);
                break;
            case PropertyType.ATK:
                formula.AddKeyValue("MinAtk", value);
                formula.AddKeyValue("MaxAtk", value);
                break;
            case PropertyType.ATKSPEED:
                formula.AddKeyValue("AtkSpeedParameter", FightPowerParamConfig.Get(PlayerDatas.Instance.baseData.LV)?.AtkSpeedParameter ?? 0);
                formula.AddKeyValue(property.Parameter, value);
                break;
            default:
                int weight = GetFightPowerParmByAttrId(property.ID);
                formula.AddKeyValue(property.Parameter, weight == 0 ? value : (long)value * weight);
                break;
        }
    }

    /// <summary>The power of one point of the attribute at the hero's level; 0 for attributes whose value is added directly.</summary>
    public static int GetFightPowerParmByAttrId(int attrId) =>
        FightPowerParamConfig.Get(PlayerDatas.Instance.baseData.LV) is { } level && PlayerPropertyConfig.Get(attrId) is { } property
            ? level.GetWeight(property.Parameter) : 0;
}
