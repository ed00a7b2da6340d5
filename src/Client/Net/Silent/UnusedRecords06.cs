/// <summary>
/// Records with the commands 0x0600 to 0x06FF, about attacks and skills. They exist in the protocol, but no feature of this client uses them.
/// </summary>
public static class UnusedRecords06
{
    public class H0604_tagUseSkillAttack : GameNetPackBasic
    {
        [DWORD] public uint ObjID;
        [BYTE] public byte ObjType, BattleType;
        [WORD] public ushort SkillID;
        [DWORD] public uint AttackID;
        [BYTE] public byte AttackObjType;
        [WORD] public ushort HurtCount;
        /// <summary>
        /// HurtCount is a WORD, so one record can list more than 255 targets. Each element has 1 +
        /// 4 + 1 + 12 = 18 bytes; three targets take 54.
        /// </summary>
        [Many(nameof(HurtCount))] public tagSkillHurtObj[] HurtList;

        /// <summary>
        /// A struct, unlike tagFaBaoSkillHurtObj. Array elements are values and can't be null, and
        /// assigning one to a local makes a copy, so changes to that copy don't reach HurtList.
        /// </summary>
        public struct tagSkillHurtObj
        {
            [BYTE] public byte ObjType;
            [DWORD] public uint ObjID;
            [BYTE] public byte AttackType;
            [DWORD] public uint HurtHP, CurHP, CurHPEx;
        }
    }

    public class H0613_tagAttackFailReason : GameNetPackBasic
    {
        [DWORD] public int TagObjID;
        [BYTE] public short TagObjType;
        [WORD] public short PosX, PosY;
        [BYTE] public short Reason;
    }

    public class H0615_tagFaBaoUseSkillAttack : GameNetPackBasic
    {
        [DWORD] public int ObjID;
        [BYTE] public short ObjType, BattleType;
        [WORD] public short SkillID;
        [WORD] public ushort HurtCount;
        [Many(nameof(HurtCount))] public tagFaBaoSkillHurtObj[] HurtList;

        public class tagFaBaoSkillHurtObj
        {
            [BYTE] public short ObjType;
            [DWORD] public int ObjID;
            [BYTE] public short AttackType;
            /// <summary>
            /// Lacks the CurHPEx that ends tagSkillHurtObj, so an element has 14 bytes instead of
            /// 18. Reading one list with the other's element type would go wrong from the second
            /// target on.
            /// </summary>
            [DWORD] public int HurtHP, CurHP;
        }
    }

    public class H0616_tagPlayerBattleOK : GameNetPackBasic
    {
        [DWORD] public int PlayerID, TargetID;
        [BYTE] public short TargetType, EnterOrExit;
    }

    public class H0618_tagComboCount : GameNetPackBasic
    {
        [WORD] public short Count;
    }

    public class H0620_tagCMobileObjUseSkill : GameNetPackBasic
    {
        [BYTE] public short ObjType;
        [DWORD] public int ObjID, SkillID;
        [WORD] public ushort PosX, PosY, PosZ;
        /// <summary>
        /// Declared apart from the positions although both are WORD, because Dir is signed and can
        /// be negative while PosX, PosY and PosZ can't.
        /// </summary>
        [WORD] public short Dir;
        [DWORD] public int Tick;
        /// <summary>
        /// Has no layout attribute, unlike the other fields, so its value isn't described as part
        /// of the record's data. Nothing in this class fills it from PosX, PosY and PosZ.
        /// </summary>
        public Vector3 WorldPos;
    }

    public class C0602_tagRoleUseSkill : GameNetPackBasic
    {
        [WORD] public ushort SkillID, PosX, PosY;
    }

    public class C0603_tagCUseSkillTag : GameNetPackBasic
    {
        [WORD] public ushort SkillID;
        [BYTE] public byte TagType;
        [DWORD] public uint TagID;
        [WORD] public ushort PosX, PosY;
    }
}
