/// <summary>Code of a value in the refresh records, one byte on the wire. Features also read the hero's values by it.</summary>
public enum PlayerDataType
{
    AccountID, PlayerID, PlayerName, Sex, Hair, HairColor, Face, Job, LV, TotalExp, Family, Country, TeamHornor, PKValue, FamilyHornor,
    FamilyActiveValue, CountryHornor, Mate, Gold, GoldPaper, Silver, SilverPaper, FightPoint, HappyPoint, MapID, PosX, PosY, State, MaxHP, HP, MaxMP,
    MP, XP, HPRestoreSetting, MPRestoreSetting, ExpRate, FreePoint, FreeSkillPoint, STR, PNE, PHY, CON, DEF, MINATK, MAXATK, MAtkMin, MAtkMax, MDef,
    HIT, POISIONATK, FIREATK, REALATK, THUNDERATK, WINDATK, POISIONDEF, FIREDEF, REALDEF, THUNDERDEF, WINDDEF, Miss, SuperHit, Buff, Skill, Mark,
    SettingH, SettingV, FightPK, ActiveValue, PlayerType, NameColor, AtkInterval, Speed, SuperHitRate, PickupDist, CountryLastWeekHornor,
    LastWeekOnlineTime, LastWeekFamilyActiveValue, FBID, FamilyLV, RealMapID, GMLevel, TeamID, TeamLV, FightPower, RebornMapID, RebornPosX,
    RebornPosY, Coin, BillboardLV, Tick, CurrentPlayerType, FriendFavor, BackpackLV, ReincarnationLV, BaseSTR, BasePNE, BasePHY, BaseCON,
    ReceivedSalary, WarehouseLV, EquipShowSwitch, LuckValue, ExAttr1, ExAttr2, ExAttr3, ExAttr4, ExAttr5, Faction, InfamyValue, RealmLevel,
    IsFindByLabel, IsCloseFriendLabel, ChangeCoinPointTotal, VIPLv, ExAttr6, ExAttr7, ExAttr8, ExAttr9, ExAttr10, ModelMark, PrizeCoin, ExAttr11,
    ExAttr12, ExAttr13, ExAttr14, SkillAtkRate, LuckyHitRate, LuckyHitVal, GreatHitRate, GreatHitVal, KillBackHP, KillBackMP, DamageReduceRate,
    DamageBackRate, GoldFoundRate, IgnoreDefRate, BattleValEx1, BattleValEx2, BattleValEx3, BattleValEx4, BattleValEx5, HPRestorePer, LVEx, LV2,
    ExpPoint, OperateInfo, SuperHitReduce, LuckyHitRateReduce, SkillAtkRateReduce, DamagePVP, SpeedValue, DamagePVE, PetDamPer, IgnoreDefRateReduce,
    DamChanceDef, BleedDamage, FaintRate, FaintDefRate, FinalHurt, FinalHurtReduce, DamagePerPVP, DamagePerPVPReduce, ComboDamRate, ComboDamPer,
    MaxProDef, FamilyContribution = 167, FamilyStoreScore, RuneSplinters, Rune, RealmPoint, MagicEssence, UnionLiven, FBHelpPoint, PlayerPKState,
    IsAttackBossState, BasicsMinimum, BasicsMaxAttack, BasicsLife, BasicsDefense, BasicsScoreAHit, BasicsDodge, OnlyFinalHurt,
    CDBPlayerRefresh_ForbidenTalk, CDBPlayerRefresh_FuncDef, CDBPlayerRefresh_TreasureScore, CDBPlayerRefresh_Danjing, CDBPlayerRefresh_NPCHurtAddPer,
    FunalHurtPer, CDBPlayerRefresh_TalentPoint, CDBPlayerRefresh_GodWeaponLV_1 = 192, CDBPlayerRefresh_GodWeaponLV_2, CDBPlayerRefresh_GodWeaponLV_3,
    CDBPlayerRefresh_GodWeaponLV_4, CDBPlayerRefresh_SoulDust, CDBPlayerRefresh_SoulSplinters, CDBPlayerRefresh_SoulCore, CDBPlayerRefresh_Honor,
    CDBPlayerRefresh_MorvaneRate, CDBPlayerRefresh_Mater, CDBPlayerRefresh_Wood, CDBPlayerRefresh_Water, CDBPlayerRefresh_Fire,
    CDBPlayerRefresh_Earth, CDBPlayerRefresh_NormalHurt, CDBPlayerRefresh_NormalHurtPer, CDBPlayerRefresh_FabaoHurt, CDBPlayerRefresh_FabaoHurtPer,
    CDBPlayerRefresh_SuperHitRateReduce, CDBPlayerRefresh_LuckyHitReduce, CDBPlayerRefresh_FinalHurtReducePer, CDBPlayerRefresh_YinjiTime,
    CDBPlayerRefresh_YinjiCount, CDBPlayerRefresh_SkillAddPerA, CDBPlayerRefresh_SkillAddPerB, CDBPlayerRefresh_SkillAddPerC,
    CDBPlayerRefresh_SkillAddPerD, CDBPlayerRefresh_SkillAddPerE, CDBPlayerRefresh_SkillAddPerF, CDBPlayerRefresh_SkillAddPerG,
    CDBPlayerRefresh_SkillReducePerA, CDBPlayerRefresh_SkillReducePerB, CDBPlayerRefresh_SkillReducePerC, CDBPlayerRefresh_SkillReducePerD,
    CDBPlayerRefresh_SkillReducePerE, CDBPlayerRefresh_SkillReducePerF, CDBPlayerRefresh_SkillReducePerG,
}

/// <summary>Whom the hero may attack.</summary>
public enum E_AttackMode { Peace, All, Country, Group, Team, Family, GoodEval, Contest }
