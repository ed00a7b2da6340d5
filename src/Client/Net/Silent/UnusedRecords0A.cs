/// <summary>
/// Records with the commands 0x0A00 to 0x0AFF, about trade between players. They exist in the protocol, but no feature of this client uses them.
/// </summary>
public static class UnusedRecords0A
{
    public class H0A01_tagStartTrade : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
    }

    /// <summary>
    /// Three parts vary in size: Stones, MakerName and UserData. The other fields add up to 83
    /// bytes, so 3 stones, a maker name of 5 and user data of 10 give 83 + 12 + 5 + 10 = 110, at
    /// one byte per character.
    /// </summary>
    public class H0A02_tagAddTradeItem : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [BYTE] public short ItemIndex, TradeIndex;
        [DWORD] public int ItemID;
        [WORD] public short ItemCount;
        [BYTE] public short IsBind, StarLV;
        [DWORD] public int ItemDurg, MaxDurg, RemainHour;
        [BYTE] public ushort MaxStoneCount;
        /// <summary>
        /// Passing a count name to DWORD makes an array of plain numbers, with no element class as
        /// Many needs. MaxStoneCount = 3 gives three ints, 12 bytes.
        /// </summary>
        [DWORD(nameof(MaxStoneCount))] public int[] Stones;
        [DWORD] public int ItemProperty, SoulProperty, MakerID;
        [BYTE] public ushort MakerNameLen;
        [Chars(nameof(MakerNameLen))] public string MakerName;
        /// <summary>
        /// This length is a DWORD, unlike the byte before MakerName, so user data can run past 255
        /// characters.
        /// </summary>
        [DWORD] public int UserDataLen;
        [Chars(nameof(UserDataLen))] public string UserData;
        [BYTE] public short IsSuite, FitLV;
        [DWORD] public int Proficiency;
        [BYTE] public short RelMaxAddSkillCnt;
        [DWORD] public int EquipMinAtkValue, EquipMaxAtkValue, BaseHP, BaseMagicDef, EquipDefenseValue, EquipMagicDefValue, EquipMinMagicAtkValue;
        [DWORD] public int EquipMaxMagicAtkValue;
    }

    public class H0A03_tagDeleteTradeItem : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [BYTE] public short ItemIndex;
    }

    public class H0A04_tagEndTrade : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class H0A05_tagTradeLock : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [BYTE] public short LockType;
        /// <summary>
        /// Money comes with the lock record, next to the PlayerID and LockType it belongs to.
        /// </summary>
        [DWORD] public int Money;
    }

    public class H0A06_tagTradeMsg : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class H0A07_tagRequestWarn : GameNetPackBasic
    {
        [BYTE] public short RequestType;
        [DWORD] public int RequestID;
        [BYTE] public ushort NameLen;
        [Chars(nameof(NameLen))] public string Name;
    }
}
