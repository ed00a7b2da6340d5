/// <summary>Records with the commands 0x1600 to 0x16FF, about pets. They exist in the protocol, but no feature of this client uses them.</summary>
public static class UnusedRecords16
{
    public class H1601_tagPetListRefresh : GameNetPackBasic
    {
        [One] public tagPetInfo PetInfo;

        public class tagPetInfo
        {
            [DWORD] public int ID, PlayerID, NPCID;
            [BYTE] public ushort NameLen;
            [Chars(nameof(NameLen))] public string Name;
            [BYTE] public short BindType;
            [WORD] public short LV;
            [DWORD] public int Exp, Grade;
            [WORD] public short Friendliness;
            [DWORD] public int STR, PNE, PHY, CON;
            [WORD] public short LeftPoints;
            [DWORD] public int HP, MaxHP, PhysicAtk, PhysicDef, MagicAtk, MagicDef;
            [BYTE] public ushort SkillListCnt;
            [Many(nameof(SkillListCnt))] public tagPetSkillInfo[] SkillList;
            [WORD] public short UseCreatorDrugCnt;
            [BYTE] public ushort DailyTrainCnt;
            [WORD] public short HPTalent, MPTalent, PhysicAtkTalent, MagicAtkTalent, PhysicDefTalent, MagicDefTalent;
            [DWORD] public int WindAtk, WindDef, FireAtk, FireDef, ThunderAtk, ThunderDef, IceAtk, IceDef, PoisionAtk, PoisionDef;
            [Int] public int QualityLV;
            [BYTE] public ushort AIMode;
            [DWORD] public int BattlePower;
            [BYTE] public ushort IncreateSkillCnt, PetIndex;
        }

        public class tagPetSkillInfo
        {
            [DWORD] public int SkillID, RemainTime;
        }
    }

    public class H1602_tagPetStateRefresh : GameNetPackBasic
    {
        [DWORD] public int PetID;
        [BYTE] public short State;
    }

    public class H1603_tagPetTrainingStart : GameNetPackBasic
    {
        [DWORD] public int PetID, Time;
    }

    public class H1604_tagPetTrainingEnd : GameNetPackBasic
    {
        [DWORD] public int PetID;
    }

    public class H1605_tagRefreshPetSkill : GameNetPackBasic
    {
        [DWORD] public int PetID;
        [BYTE] public ushort SkillCnt;
        [Many(nameof(SkillCnt))] public H1601_tagPetListRefresh.tagPetSkillInfo[] SkillList;
    }

    public class H1606_tagViewPetDetail : GameNetPackBasic
    {
        [DWORD] public int PetID, NPCID;
        [BYTE] public short BindType;
        [BYTE] public ushort NameLen;
        [Chars(nameof(NameLen))] public string Name;
        [WORD] public short LV;
        [DWORD] public int Grade, HP, MaxHP;
        [WORD] public short PhysicAtk, PhysicDef, MagicAtk, MagicDef;
        [BYTE] public ushort SkillCnt;
        [WORD(nameof(SkillCnt))] public short[] SkillList;
        [BYTE] public short UseCreatorDrugCnt;
        [WORD] public short Friendliness;
        [DWORD] public int STR, PNE, PHY, CON;
        [WORD] public short LeftPoints;
        [DWORD] public int Exp;
        [WORD] public short MPTalent, HPTalent, PhysicAtkTalent, PhysicDefTalent, MagicAtkTalent, MagicDefTalent;
        [DWORD] public int WindAtk, WindDef, FireAtk, FireDef, ThunderAtk, ThunderDef, IceAtk, IceDef, PoisionAtk, PoisionDef;
        [Int] public int QualityLV;
        [DWORD] public int BattlePower;
        [BYTE] public short IncreateSkillCnt, EquipCount;
        [Many(nameof(EquipCount))] public UnusedRecords04.H0414_tagClickPlayerDetailInfo.tagPlayerDetailEquipInfo[] EquipList;
    }

    public class H1607_tagRenamePetResult : GameNetPackBasic
    {
        [DWORD] public int PetID;
        [BYTE] public ushort NewNameLen;
        [Chars(nameof(NewNameLen))] public string NewName;
    }

    public class H1608_tagRefreshPetProp : GameNetPackBasic
    {
        [DWORD] public int PetID;
        [BYTE] public short Type;
        [DWORD] public int Value;
    }

    public class H1609_tagPetSetFree : GameNetPackBasic
    {
        [DWORD] public int PetID;
        [BYTE] public short Result;
    }

    public class H160A_tagDeletePet : GameNetPackBasic
    {
        [DWORD] public int PetID;
    }

    public class H160C_tagPetDeleteSkill : GameNetPackBasic
    {
        [DWORD] public int PetID, SkillID;
    }
}
