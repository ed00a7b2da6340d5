/// <summary>
/// Records with the commands 0xA500 to 0xA5FF, about several features, such as prayers and magic weapons. They exist in the protocol, but no
/// feature of this client uses them.
/// </summary>
public static class UnusedRecordsA5
{
    public class HA501_tagPyFamilyActionForbid : GameNetPackBasic
    {
        [BYTE] public short IsForbid;
    }

    /// <summary>
    /// Shares the rest of its name with CA575 below. Neither declares fields, so they differ in the
    /// type alone.
    /// </summary>
    public class HA575_tagCMRealmUpgrade : GameNetPackBasic;

    /// <summary>
    /// The two fields differ in width, one byte and four bytes, so they need separate declarations.
    /// </summary>
    [Wrapped(0x03FE)]
    public class CA503_tagCMActiveAllEquipAttr : GameNetPackBasic
    {
        [BYTE] public byte Type;
        [DWORD] public uint Cnt;
    }

    [Wrapped(0x03FE)]
    public class CA506_tagCMGetOnlinePrize : GameNetPackBasic
    {
        [BYTE] public byte Index;
    }

    [Wrapped(0x03FE)]
    public class CA50C_tagCMReduceSitTime : GameNetPackBasic
    {
        [WORD] public ushort ItemCnt;
    }

    [Wrapped(0x03FE)]
    public class CA50D_tagCMMagicWeaponSkillUp : GameNetPackBasic
    {
        [WORD] public ushort SkillTypeID;
        [BYTE] public byte CostIndex;
    }

    [Wrapped(0x03FE)]
    public class CA512_tagCMActiveMWSoul : GameNetPackBasic
    {
        [BYTE] public byte ID;
    }

    /// <summary>
    /// Has no fields of its own. The type and its Wrapped value are all that is declared about it.
    /// </summary>
    [Wrapped(0x03FE)] public class CA514_tagCMPrayElixir : GameNetPackBasic;

    [Wrapped(0x03FE)] public class CA524_tagCMOpenRealmFB : GameNetPackBasic;

    /// <summary>
    /// Has the same CA524 prefix and the same Wrapped value as the record above, and both are
    /// without fields. Code that picks one of them must go by the full type name, not by the number
    /// in it.
    /// </summary>
    [Wrapped(0x03FE)] public class CA524_tagCMRealmUpgrade : GameNetPackBasic;

    public class CA575_tagCMRealmUpgrade : GameNetPackBasic;

    [Wrapped(0x03FE)]
    public class CA577_tagCMMWRefine : GameNetPackBasic
    {
        [DWORD] public uint MWID, MaterialID;
    }

    [Wrapped(0x03FE)]
    public class CA5C4_tagCMDogzBattleStateChange : GameNetPackBasic
    {
        /// <summary>
        /// IndexCount sizes IndexList, while EquipIndex is a separate value that is not part of the
        /// count. With 2 indexes the fields take 1 + 1 + 2 + 1 = 5 bytes.
        /// </summary>
        [BYTE] public byte EquipIndex, IndexCount;
        [BYTE(nameof(IndexCount))] public byte[] IndexList;
        [BYTE] public byte IsDouble;
    }
}
