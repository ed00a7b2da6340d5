using Vexal.UI;

/// <summary>The hero's attributes, money and power, for windows.</summary>
public static partial class UIHelper
{
    const string FightPowerFormula = "FightpowerFormula";

    /// <summary>Returns 0 for attributes that the hero doesn't have.</summary>
    public static int GetPropertyValue(PropertyType type)
    {
        var (baseData, fightData) = (PlayerDatas.Instance.baseData, PlayerDatas.Instance.extersion);
        return type switch
        {
            PropertyType.LV => baseData.LV,
            PropertyType.POWER => baseData.STR,
            PropertyType.AGILITY => baseData.PHY,
            PropertyType.PHYSIQUE => baseData.CON,
            PropertyType.MENTALITY => baseData.PNE,
            PropertyType.HP => fightData.MaxHP,
            PropertyType.ATK => fightData.MAXATK,
            PropertyType.DEF => fightData.DEF,
            PropertyType.HIT => fightData.HIT,
            PropertyType.MISS => fightData.Miss,
            PropertyType.ATKSPEED => fightData.battleValEx1,
            PropertyType.CritChance => fightData.SuperHitRate,
            PropertyType.CritHurt => fightData.SuperHit,
            PropertyType.CritResis => fightData.SuperHitReduce,
            PropertyType.HeartHit => fightData.luckHitRate,
            PropertyType.HeartHurt => fightData.luckHitVal,
            PropertyType.HeartResis => fightData.LuckyHitRateReduce,
            PropertyType.SkillHurt => fightData.SkillAtkRate,
            PropertyType.PVPAddHurt => fightData.DamagePVP,
            PropertyType.PVPReduceHurt => fightData.damageReduceRate,
            PropertyType.LifeReply => fightData.HPRestorePer,
            PropertyType.HurtReflect => fightData.DamageBackRate,
            PropertyType.MoveSpeed => fightData.SpeedValue,
            PropertyType.PetAddHurt => fightData.PetDamPer,
            PropertyType.RealHurt => fightData.realATK,
            PropertyType.RealResis => fightData.realDEF,
            PropertyType.DefyDef => fightData.IgnoreDefRate,
            PropertyType.DefyDefResis => fightData.IgnoreDefRateReduce,
            PropertyType.DefChance => fightData.DamChanceDef,
            PropertyType.BloodHurt => fightData.BleedDamage,
            PropertyType.AktReplyBlood => fightData.BattleValEx2,
            PropertyType.Stun => fightData.FaintRate,
            PropertyType.CtrlResis => fightData.FaintDefRate,
            PropertyType.AddFinalHurt => fightData.FinalHurt,
            PropertyType.ReduceFinalHurt => fightData.FinalHurtReduce,
            PropertyType.PVPAddHurtPer => fightData.DamagePerPVP,
            PropertyType.PVPReduceHurtPer => fightData.DamagePerPVPReduce,
            PropertyType.DleHitChance => fightData.ComboDamPerRate,
            PropertyType.DleHurt => fightData.ComboDamPer,
            PropertyType.DodgePercent or PropertyType.AtkPercent or PropertyType.CritHurtPercent =>
                ReikiRootModel.Instance.GetReikiPropertyValue((int)type),
            PropertyType.ReduceSkillHurtPercent => fightData.skillAtkRateReduce,
            PropertyType.NpcHurtAddPer => fightData.NpcHurtAddPer,
            PropertyType.SkillAddPerA => baseData.skillAddPerA,
            PropertyType.SkillAddPerB => baseData.skillAddPerB,
            PropertyType.SkillAddPerC => baseData.skillAddPerC,
            PropertyType.SkillAddPerD => baseData.skillAddPerD,
            PropertyType.SkillAddPerE => baseData.skillAddPerE,
            PropertyType.SkillAddPerF => baseData.skillAddPerF,
            PropertyType.SkillAddPerG => baseData.skillAddPerG,
            PropertyType.SkillReducePerA => baseData.skillReducePerA,
            PropertyType.SkillReducePerB => baseData.skillReducePerB,
            PropertyType.SkillReducePerC => baseData.skillReducePerC,
            PropertyType.SkillReducePerD => baseData.skillReducePerD,
            PropertyType.SkillReducePerE => baseData.skillReducePerE,
            PropertyType.SkillReducePerF => baseData.skillReducePerF,
            PropertyType.SkillReducePerG => baseData.skillReducePerG,
            PropertyType.Luck => fightData.luckValue,
            PropertyType.ReduceCrit => baseData.reduceCrit,
            PropertyType.ReduceHeartHurtPer => baseData.reduceHeartHurt,
            PropertyType.ReduceFinalHurtPer => baseData.reduceFinalHurt,
            PropertyType.Mater => baseData.mater,
            PropertyType.Wood => baseData.wood,
            PropertyType.Water => baseData.water,
            PropertyType.Fire => baseData.fire,
            PropertyType.Earth => baseData.earth,
            _ => 0,
        };
    }

    public static int GetPropertyValue(int type) => GetPropertyValue((PropertyType)type);

    public static ulong GetMoneyCnt(Money kind) => GetMoneyCnt((int)kind);
    public static ulong GetMoneyCnt(int moneyType)
    {
        var (baseData, fightData) = (PlayerDatas.Instance.baseData, PlayerDatas.Instance.extersion);
        return (Money)moneyType switch
        {
            Money.Diamonds => baseData.diamond,
            Money.BoundDiamonds => baseData.bindDiamond,
            Money.Copper => baseData.allCopper,
            Money.GuildTokens => GetStoredValue(PlayerDataType.UnionLiven),
            Money.Thanks => GetStoredValue(PlayerDataType.FBHelpPoint),
            Money.Honour => (ulong)fightData.honorValue,
            Money.RuneSplinters => (ulong)fightData.runeChip,
            Money.RuneEssence => (ulong)fightData.runeEssence,
            Money.MagicEssence => (ulong)fightData.magicEssence,
            Money.TreasureMarks => GetStoredValue(PlayerDataType.CDBPlayerRefresh_TreasureScore),
            Money.AlchemyMarks => GetStoredValue(PlayerDataType.CDBPlayerRefresh_Danjing),
            Money.SoulDust => fightData.soulDust,
            Money.SoulSplinters => fightData.soulSplinters,
            Money.SoulCores => fightData.soulCore,
            _ => 0,
        };

        static ulong GetStoredValue(PlayerDataType type) => PlayerDatas.Instance.StoreModel.GetTCBPlayerData(type);
    }

    /// <summary>The power that a set of attributes is worth at the hero's level.</summary>
    public static int GetFightPower(Dictionary<int, int>? _propertyDict) => _propertyDict is not { Count: > 0 } ? 0
        : FightPowerParamConfig.GetFightPower(FuncConfigConfig.Get(FightPowerFormula)?.Numerical1,
            FightPowerParamConfig.Get(PlayerDatas.Instance.baseData.LV),
            _propertyDict.Select(static one => (PlayerPropertyConfig.Get(one.Key), one.Value)));

    /// <summary>The power of one point of the attribute at the hero's level; 0 for attributes whose value is added directly.</summary>
    [PublicApi] public static int GetFightPowerParmByAttrId(int attrId) =>
        FightPowerParamConfig.Get(PlayerDatas.Instance.baseData.LV) is { } level && PlayerPropertyConfig.Get(attrId) is { } property
            ? level.GetWeight(property.Parameter) : 0;
}
