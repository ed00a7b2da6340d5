/// <summary>Records with the commands 0x0F00 to 0x0FFF, about guilds. They exist in the protocol, but no feature of this client uses them.</summary>
public static class UnusedRecords0F
{
    public class H0F01_tagInputFamilyName : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class H0F06_tagRenameFamilyAsk : GameNetPackBasic
    {
        [BYTE] public ushort CurrentFamilyNameLen;
        [Chars(nameof(CurrentFamilyNameLen))] public string CurrentFamilyName;
    }

    public class H0F08_tagFamilyWarRace : GameNetPackBasic
    {
        [BYTE] public short Country;
        /// <summary>
        /// The extra data has a four-byte length and comes before the race count, so its whole text
        /// has to be passed before the number of races is known.
        /// </summary>
        [DWORD] public int ExDataLen;
        [Chars(nameof(ExDataLen))] public string ExData;
        [BYTE] public ushort FamilyWarRaceCount;
        [Many(nameof(FamilyWarRaceCount))] public tagFamilyWarRaceInfo[] FamilyWarRaceInfo;

        /// <summary>
        /// An entry describes one pairing, with an id and a name for each side. Its size is 18
        /// bytes plus both names: names of 4 and 6 give 28 if a character is one byte.
        /// </summary>
        public class tagFamilyWarRaceInfo
        {
            [DWORD] public int AttackerFamilyID;
            [BYTE] public ushort AttackerFamilyNameLen;
            [Chars(nameof(AttackerFamilyNameLen))] public string AttackerFamilyName;
            [DWORD] public int DefanceFamilyID;
            [BYTE] public ushort DefanceFamilyNameLen;
            [Chars(nameof(DefanceFamilyNameLen))] public string DefanceFamilyName;
            [DWORD] public int BattleID, Result;
        }
    }

    public class H0F09_tagFamilyWarBillboardResult : GameNetPackBasic
    {
        [BYTE] public ushort ResultCount;
        /// <summary>
        /// ResultCount is a byte, so the list stops at 255 families. Billboard is stored in each
        /// entry, so a family's place needn't be derived from its index.
        /// </summary>
        [Many(nameof(ResultCount))] public tagFamilyWarBillboardInfo[] Result;

        public class tagFamilyWarBillboardInfo
        {
            [DWORD] public int FamilyID;
            [BYTE] public ushort FamilyNameLen;
            [Chars(nameof(FamilyNameLen))] public string FamilyName;
            [DWORD] public int Billboard;
            [BYTE] public short FamilyCountry;
        }
    }

    public class H0F10_tagInputFamilyContribute : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class H0F11_tagQueryOccupy : GameNetPackBasic
    {
        /// <summary>
        /// A WORD length lets the text reach 65535 characters, where a byte would stop at 255.
        /// </summary>
        [WORD] public ushort InfoLen;
        [Chars(nameof(InfoLen))] public string Info;
    }

    public class H0F12_tagXiHongMingShow : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class H0F13_tagFamilyVSEnrollInfo : GameNetPackBasic
    {
        /// <summary>
        /// Marked with Int, not the DWORD used for other four-byte fields in these records. Check
        /// how both attributes are handled before replacing one with the other.
        /// </summary>
        [Int] public int InfoLen;
        [Chars(nameof(InfoLen))] public string FamilyVSEnrollInfo;
    }

    public class H0F14_tagFamilyTechInfo : GameNetPackBasic
    {
        [WORD] public ushort TechCount;
        [Many(nameof(TechCount))] public tagTechInfo[] TechInfoList;

        /// <summary>
        /// An entry has a fixed size because both texts have a literal length: 4 + 20 + 1 + 1 + 20
        /// + 2 + 1 + 1 = 50 bytes at one byte per character.
        /// </summary>
        public class tagTechInfo
        {
            [DWORD] public int TechID;
            /// <summary>
            /// A number in Chars gives a fixed width instead of naming a length field. The time
            /// arrives as text, so it has to be parsed before it can be compared or used in sums.
            /// </summary>
            [Chars(20)] public string szBeginStudyTime;
            [BYTE] public short IsUseKey, IsTmp;
            [Chars(20)] public string szBeginTmpTime;
            [WORD] public short TmpTime;
            [BYTE] public short TmpLV, CurLV;
        }
    }

    public class H0F15_tagDelFamilyTech : GameNetPackBasic
    {
        [DWORD] public int TechID;
    }

    public class H0F16_tagFindFamilyResult : GameNetPackBasic
    {
        [DWORD] public int Count;
        /// <summary>
        /// The fixed 33-character names make each match 4 + 33 + 33 + 1 + 2 = 73 bytes, so Count =
        /// 2 means 146 bytes of entries.
        /// </summary>
        [Many(nameof(Count))] public tagMatchFamily[] MatchItems;

        public class tagMatchFamily
        {
            [DWORD] public int FamilyId;
            [Chars(33)] public string Name;
            [Chars(33)] public string LeaderName;
            [BYTE] public short LV;
            [WORD] public short MemberCount;
        }
    }

    public class C0F01_tagCInputFamilyName : GameNetPackBasic
    {
        /// <summary>
        /// The same width of 33 is used for Name in H0F16_tagFindFamilyResult. Changing it would
        /// alter the size of the record, whatever the name's actual length.
        /// </summary>
        [Chars(33)] public string Name;
    }
}
