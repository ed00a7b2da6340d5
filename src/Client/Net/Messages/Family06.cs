// Attacks, skills, status effects, deaths.

public class H0602_tagObjBaseAttack : GameNetPackBasic
{
    [DWORD] public uint AttackerID;
    [BYTE] public byte AttackerObjType, BattleType;
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType, AttackType;
    /// <summary>
    /// The hit points left come in two parts, the second counting hundreds of millions: RemainHPEx
    /// 2 and RemainHP 50 make 200,000,050. Add them up in 64 bits, since a RemainHPEx of 43 already
    /// goes past what a uint holds.
    /// </summary>
    [DWORD] public uint Value, RemainHP, RemainHPEx;
}

public class H0603_tagPlayerUseSkill : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    /// <summary>
    /// A skill ID has 16 bits here but 32 in H0423 and H0310, so code shared between them should
    /// take the wider type.
    /// </summary>
    [WORD] public ushort SkillID;
}

public class H0605_tagObjAddBuff : GameNetPackBasic
{
    [BYTE] public byte ObjType;
    [DWORD] public uint ObjID;
    [BYTE] public byte BuffType;
    [WORD] public ushort SkillID;
    /// <summary><see cref="LastTime"/>: milliseconds.</summary>
    [DWORD] public uint LastTime, Value, Value1, Value2;
    /// <summary>
    /// Layer stands before the owner here, but after it in the entries of H0617. Fields carry no
    /// offsets, so their order is part of the layout and must not be evened out between the two.
    /// </summary>
    [BYTE] public byte Layer;
    [DWORD] public uint OwnerID;
    [BYTE] public byte OwnerType;
}

public class H0606_tagObjDelBuff : GameNetPackBasic
{
    [BYTE] public byte ObjType;
    [DWORD] public uint ObjID;
    [BYTE] public byte BuffType;
    [WORD] public ushort SkillID;
}

public class H0608_tagNPCDie : GameNetPackBasic
{
    /// <summary><see cref="Reason"/>: the skill of the killing blow.</summary>
    [DWORD] public uint ObjID, Reason;
    [BYTE] public byte KillerType;
    [DWORD] public uint KillerID;
}

public class H0609_tagPlayerDie : GameNetPackBasic
{
    [DWORD] public uint PlayerID, KillerID;
    [BYTE] public byte KillerType;
}

public class H0610_tagNPCUseSkill : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [WORD] public ushort SkillID;
}

/// <summary>Ends all status effects of one kind.</summary>
public class H0612_tagClearObjBuff : GameNetPackBasic
{
    [BYTE] public byte ObjType;
    [DWORD] public uint ObjID;
    /// <summary>
    /// No skill is named, unlike H0606, which picks out one effect by BuffType and SkillID.
    /// </summary>
    [BYTE] public byte BuffType;
}

/// <summary>A skill lands, with everybody whom it hurt.</summary>
public class H0614_tagUseSkillPos : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType, BattleType;
    [WORD] public ushort SkillID, PosX, PosY, HurtCount;
    [Many(nameof(HurtCount))] public tagSkillPosHurtObj[] HurtList;
    /// <summary>
    /// Its place depends on the list before it: by their attributes an entry takes 1 + 4 + 1 + 12 =
    /// 18 bytes, so after 3 entries this field comes 54 bytes past the start of the list.
    /// </summary>
    [WORD] public ushort SkillElementID;

    /// <summary>
    /// Only the hit points left have a second part; HurtHP is a single 32-bit number.
    /// </summary>
    public class tagSkillPosHurtObj
    {
        [BYTE] public byte ObjType;
        [DWORD] public uint ObjID;
        [BYTE] public byte AttackType;
        /// <summary>The hit points left, in two parts; the second counts hundreds of millions.</summary>
        [DWORD] public uint HurtHP, CurHP, CurHPEx;
    }
}

/// <summary>Several status effects of one object at once.</summary>
public class H0617_tagObjAddBuffPack : GameNetPackBasic
{
    [BYTE] public byte ObjType;
    /// <summary>
    /// ItemCount is 32 bits wide, where H0614 counts its entries in 16.
    /// </summary>
    [DWORD] public uint ObjID, ItemCount;
    [Many(nameof(ItemCount))] public tagObjAddBuffPackItem[] Items;

    /// <summary>
    /// The object is named once, in the outer message, so an entry means nothing without it.
    /// </summary>
    public class tagObjAddBuffPackItem
    {
        [BYTE] public byte BuffType;
        [WORD] public ushort SkillID;
        [DWORD] public uint LastTime, Value, Value1, Value2, OwnerID;
        [BYTE] public byte OwnerType, Layer;
    }
}
