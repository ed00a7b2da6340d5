using Code = PlayerDataType;

/// <summary>The hero's identity, position and possessions.</summary>
public partial class PlayerBaseData
{
    /// <summary>Large amounts travel as two numbers. The upper one counts hundreds of millions.</summary>
    const int HundredMillion = 100000000;

    /// <summary>The last map on the main server that the hero was on.</summary>
    public ushort mainServerMapIdRecord;
    [Login] public string AccID = "";
    [Login, Refresh(Code.PlayerID)] public uint PlayerID;
    [Login] public string PlayerName = "";
    [Login, Refresh(Code.GMLevel)] public byte GMLevel;
    [Login, Refresh(Code.Job)] public byte Job;
    [Login, Refresh(Code.LV)] public ushort LV;
    /// <summary>ExpPoint counts hundreds of millions of experience, TotalExp the rest.</summary>
    [Login, Refresh(Code.ExpPoint)] public uint ExpPoint;
    [Login, Refresh(Code.TotalExp)] public uint TotalExp;
    [Login("Family"), Refresh(Code.Family)] public uint FamilyId;
    [Login] public string FamilyName = "";
    [Login("Gold"), Refresh(Code.Gold)] public uint diamond;
    [Login("GoldPaper"), Refresh(Code.GoldPaper)] public uint bindDiamond;
    [Login("Silver"), Refresh(Code.Silver)] public uint copper;
    [Refresh(Code.FightPower)] public uint FightPoint;
    [Login, Refresh(Code.MapID)] public ushort MapID;
    [Login, Refresh(Code.PosX)] public ushort PosX;
    [Login, Refresh(Code.PosY)] public ushort PosY;
    [Refresh(Code.HP)] public uint HP;
    [Login, Refresh(Code.FreePoint)] public uint FreePoint;
    [Login, Refresh(Code.FreeSkillPoint)] public uint FreeSkillPoint;
    [Login, Refresh(Code.STR)] public int STR;
    [Login, Refresh(Code.PNE)] public int PNE;
    [Login, Refresh(Code.PHY)] public int PHY;
    [Login, Refresh(Code.CON)] public int CON;
    /// <summary>Client settings that the server stores, with the skill bar among them.</summary>
    public string Setting = "";
    /// <summary>An <see cref="E_AttackMode"/>.</summary>
    public byte AttackMode;
    [Login, Refresh(Code.FBID)] public byte FBID;
    [Login("OfficialRank"), Refresh(Code.RealmLevel)] public byte realmLevel;
    [Login, Refresh(Code.VIPLv)] public byte VIPLv;
    /// <summary>Not 0 while the hero assists other players in a fight.</summary>
    [Login, Refresh(Code.ExAttr1)] public uint ExAttr1;
    [Login("ExAttr2"), Refresh(Code.ExAttr2)] public uint teamAutoOperateFlag;
    [Login("ExAttr3"), Refresh(Code.ExAttr3)] public int dungeonLineId;
    [Login("ExAttr4"), Refresh(Code.ExAttr4)] public uint shield;
    /// <summary>Above 2 while the hero is on the cross-server.</summary>
    [Login("ExAttr5"), Refresh(Code.ExAttr5)] public uint CrossServerFlag;
    [Login("ExAttr6"), Refresh(Code.ExAttr6)] public uint copperExtend;
    /// <summary>Treasure potential points: spExtend counts hundreds of millions, sp the rest.</summary>
    [Login("ExAttr7"), Refresh(Code.ExAttr7)] public uint sp;
    [Login("ExAttr8"), Refresh(Code.ExAttr8)] public uint spExtend;
    [Login("ExAttr10"), Refresh(Code.ExAttr10)] public uint bubbleId;
    [Login, Refresh(Code.ExAttr11)] public uint ExAttr11;
    [Login("ExAttr13"), Refresh(Code.ExAttr13)] public uint ServerGroupId;
    /// <summary>Seconds that the hero can still fight while his player is offline.</summary>
    [Login("HappyPoint"), Refresh(Code.HappyPoint)] public uint hangTime;
    [Login("Faction"), Refresh(Code.Faction)] public uint faction;
    /// <summary>Total of all recharges of the player. 0 before the first one.</summary>
    [Login("ChangeCoinPointTotal"), Refresh(Code.ChangeCoinPointTotal)] public uint coinPointTotal;
    [Refresh(Code.BasicsMinimum)] public int BasicsMinimum;
    [Refresh(Code.BasicsMaxAttack)] public int BasicsMaxAttack;
    [Refresh(Code.BasicsLife)] public int BasicsLife;
    [Refresh(Code.BasicsDefense)] public int BasicsDefense;
    [Refresh(Code.BasicsScoreAHit)] public int BasicsScoreAHit;
    [Refresh(Code.BasicsDodge)] public int BasicsDodge;
    /// <summary>In decimal digits, from the right: 1 suit effect shown, 2 suit level, 3 root effect, the rest the awakening of the mount.</summary>
    [Refresh(Code.EquipShowSwitch)] public uint equipShowSwitch;
    [Refresh(Code.CDBPlayerRefresh_Mater)] public int mater;
    [Refresh(Code.CDBPlayerRefresh_Wood)] public int wood;
    [Refresh(Code.CDBPlayerRefresh_Water)] public int water;
    [Refresh(Code.CDBPlayerRefresh_Fire)] public int fire;
    [Refresh(Code.CDBPlayerRefresh_Earth)] public int earth;
    [Refresh(Code.CDBPlayerRefresh_NormalHurt)] public int NormalHurt;
    [Refresh(Code.CDBPlayerRefresh_NormalHurtPer)] public int NormalHurtPer;
    [Refresh(Code.CDBPlayerRefresh_FabaoHurt)] public int FabaoHurt;
    [Refresh(Code.CDBPlayerRefresh_FabaoHurtPer)] public int FabaoHurtPer;
    [Refresh(Code.CDBPlayerRefresh_SuperHitRateReduce)] public int reduceCrit;
    [Refresh(Code.CDBPlayerRefresh_LuckyHitReduce)] public int reduceHeartHurt;
    [Refresh(Code.CDBPlayerRefresh_FinalHurtReducePer)] public int reduceFinalHurt;
    /// <summary>Number of imprints, which some skills collect and use up.</summary>
    [Refresh(Code.CDBPlayerRefresh_YinjiCount)] public int yinjiCount;
    /// <summary>Milliseconds until the imprints fade.</summary>
    [Refresh(Code.CDBPlayerRefresh_YinjiTime)] public int yinjiTime;
    [Refresh(Code.CDBPlayerRefresh_SkillAddPerA)] public int skillAddPerA;
    [Refresh(Code.CDBPlayerRefresh_SkillAddPerB)] public int skillAddPerB;
    [Refresh(Code.CDBPlayerRefresh_SkillAddPerC)] public int skillAddPerC;
    [Refresh(Code.CDBPlayerRefresh_SkillAddPerD)] public int skillAddPerD;
    [Refresh(Code.CDBPlayerRefresh_SkillAddPerE)] public int skillAddPerE;
    [Refresh(Code.CDBPlayerRefresh_SkillAddPerF)] public int skillAddPerF;
    [Refresh(Code.CDBPlayerRefresh_SkillAddPerG)] public int skillAddPerG;
    [Refresh(Code.CDBPlayerRefresh_SkillReducePerA)] public int skillReducePerA;
    [Refresh(Code.CDBPlayerRefresh_SkillReducePerB)] public int skillReducePerB;
    [Refresh(Code.CDBPlayerRefresh_SkillReducePerC)] public int skillReducePerC;
    [Refresh(Code.CDBPlayerRefresh_SkillReducePerD)] public int skillReducePerD;
    [Refresh(Code.CDBPlayerRefresh_SkillReducePerE)] public int skillReducePerE;
    [Refresh(Code.CDBPlayerRefresh_SkillReducePerF)] public int skillReducePerF;
    [Refresh(Code.CDBPlayerRefresh_SkillReducePerG)] public int skillReducePerG;
    [Login("ExAttr15"), Refresh(Code.CDBPlayerRefresh_GodWeaponLV_1)] public int godWeaponLV_1;
    [Login("ExAttr16"), Refresh(Code.CDBPlayerRefresh_GodWeaponLV_2)] public int godWeaponLV_2;
    [Login("ExAttr17"), Refresh(Code.CDBPlayerRefresh_GodWeaponLV_3)] public int godWeaponLV_3;
    [Login("ExAttr18"), Refresh(Code.CDBPlayerRefresh_GodWeaponLV_4)] public int godWeaponLV_4;

    public ulong allCopper => (ulong)copperExtend * HundredMillion + copper;
    public long treasurePotentialSp => (long)spExtend * HundredMillion + sp;
    public int suitLevel => (int)(equipShowSwitch / 10 % 100);
    public int reikiRootEffectId => (int)(equipShowSwitch / 1000 % 1000);
}
