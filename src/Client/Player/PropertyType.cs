/// <summary>The attributes, with the numbers that the tables use. A row of the property table holds the name of each.</summary>
public enum PropertyType
{
    LV = 1, POWER, AGILITY, PHYSIQUE, MENTALITY, HP, ATK, DEF, HIT, MISS, ATKSPEED, CritChance, CritHurt, CritResis, HeartHit, HeartHurt, HeartResis,
    SkillHurt, PVPAddHurt, PVPReduceHurt, LifeReply, HurtReflect, MoveSpeed, PetHurt, PetAddHurt, RealHurt, RealResis, DefyDef,
    DefyDefResis, DefChance,
    BloodHurt, AktReplyBlood, Stun, CtrlResis, AddFinalHurt, ReduceFinalHurt, PVPAddHurtPer, PVPReduceHurtPer, DleHitChance, DleHurt,
    DodgePercent = 45, ReduceSkillHurtPercent = 49, AtkPercent = 51, MinAtk = 67, MaxAtk, CritHurtPercent = 70, PetMinAtk = 77, PetMaxAtk,
    OnlyFinalHurt, PVPAtkBackHP, NpcHurtAddPer = 89,
    SkillAddPerA = 102, SkillAddPerB, SkillAddPerC, SkillAddPerD, SkillAddPerE, SkillAddPerF, SkillAddPerG,
    SkillReducePerA, SkillReducePerB, SkillReducePerC, SkillReducePerD, SkillReducePerE, SkillReducePerF, SkillReducePerG,
    Luck = 120, LuckPer = 133, ReduceCrit = 138, ReduceHeartHurtPer, ReduceFinalHurtPer = 143,
    Mater = 201, Wood, Water, Fire, Earth,
}
