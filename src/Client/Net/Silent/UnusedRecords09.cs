/// <summary>Records with the commands 0x0900 to 0x09FF, about teams. They exist in the protocol, but no feature of this client uses them.</summary>
public static class UnusedRecords09
{
    public class H0901_tagLeaderAskJoin : GameNetPackBasic
    {
        [DWORD] public int LeaderID;
        [BYTE] public short TeamType;
        /// <summary>
        /// The length is kept in a ushort but marked as a BYTE, so the name can't be longer than
        /// 255.
        /// </summary>
        [BYTE] public ushort NameLen;
        [Chars(nameof(NameLen))] public string Name;
    }

    /// <summary>
    /// The record holds a whole member list rather than a single change, with TeamID and TeamType
    /// given once for all members.
    /// </summary>
    public class H0902_tagTeamRefresh : GameNetPackBasic
    {
        [DWORD] public int TeamID;
        [BYTE] public short TeamType;
        [BYTE] public ushort MemberCount;
        [Many(nameof(MemberCount))] public tagTeamMember[] Member;

        /// <summary>
        /// Apart from the name an entry has 4 + 1 + 2 + 2 + 5 = 14 bytes. With a NameLen of 6 it
        /// grows to 20 if a character is one byte, so entries can't be indexed by a fixed stride.
        /// </summary>
        public class tagTeamMember
        {
            [DWORD] public int PlayerID;
            [BYTE] public ushort NameLen;
            [Chars(nameof(NameLen))] public string Name;
            [BYTE] public short Sex, PlayerState;
            [WORD] public short MapID;
            [BYTE] public short LineID, TeamLV, Property, CurrentProperty, VIPLv;
        }
    }

    public class H0903_tagLeaderConfirmActive : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class H0904_tagTeamConfirmAnswer : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [BYTE] public short Type;
    }

    public class H0908_tagTeamMessage : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class H0909_tagTeamMemberDetail : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [BYTE] public ushort NameLen;
        [Chars(nameof(NameLen))] public string Name;
        [BYTE] public short Job;
        /// <summary>
        /// These five values are DWORDs, 20 bytes in all. Sex is a single byte in
        /// H0902_tagTeamRefresh and H0914_tagTeamMemberState, so the member layouts can't be
        /// merged.
        /// </summary>
        [DWORD] public int Sex, Hair, HairColor, Face, FacePic;
        [BYTE] public short LV;
        [DWORD] public int HP, MaxHP, MP, MaxMP;
        [BYTE] public short PlayerType, Country, CurrentPlayerType, VIPLv;
    }

    public class H0910_tagTeamPlayerPos : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [WORD] public short PosX, PosY;
    }

    /// <summary>
    /// A fixed subset of H0909_tagTeamMemberDetail: PlayerID, LV and the four HP and MP values, 4 +
    /// 1 + 16 = 21 bytes. Having no name, it relies on PlayerID to tell which member it concerns.
    /// </summary>
    public class H0911_tagTeamMemberHPMP : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [BYTE] public short LV;
        [DWORD] public int HP, MaxHP, MP, MaxMP;
    }

    public class H0914_tagTeamMemberState : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [BYTE] public short LV;
        /// <summary>
        /// The int type doesn't make this four bytes wide; the attribute sets one byte. It stands
        /// apart from LV because the C# types differ, though the width is the same.
        /// </summary>
        [BYTE] public int Sex;
        /// <summary>
        /// Country is a WORD here but a BYTE in H0909_tagTeamMemberDetail.
        /// </summary>
        [WORD] public short Country;
        [BYTE] public short Job, PlayerProperty, CurrentPlayerProperty;
    }

    public class H0915_tagTeamTypeRefresh : GameNetPackBasic
    {
        [BYTE] public short TeamType;
    }

    public class H0916_tagRefreshSceneTeam : GameNetPackBasic
    {
        /// <summary>
        /// The count is a WORD, unlike the byte counts of the other team lists, so up to 65535
        /// captains can be announced.
        /// </summary>
        [WORD] public ushort CaptainCount;
        [Many(nameof(CaptainCount))] public tagCaptainInfo[] SceneCaptain;

        public class tagCaptainInfo
        {
            [DWORD] public int PlayerID;
            [BYTE] public ushort CaptainNameLen;
            [Chars(nameof(CaptainNameLen))] public string CaptainName;
            [WORD] public short LV;
            [BYTE] public short TeamMemberCount;
        }
    }

    public class H0917_tagTeamMemberRefreshProperty : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [BYTE] public short RefreshType;
        /// <summary>
        /// Value has no meaning without RefreshType, which selects what it applies to. There is
        /// room for one pair, so two changed properties take two records.
        /// </summary>
        [DWORD] public int Value;
    }

    public class C0901_tagCLeaderAskPlayerJoinTeam : GameNetPackBasic
    {
        /// <summary>
        /// The id is a uint, while PlayerID in the H records of this group is an int. C# compares
        /// the two as long, so a negative int never equals a uint.
        /// </summary>
        [DWORD] public uint MemberID;
        [BYTE] public byte TeamType;
    }

    public class C0904_tagCTeamConfirmActive : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class C0905_tagCTeamConfirmAnswer : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    /// <summary>
    /// Shares the number 0x0908 with H0908_tagTeamMessage, and even the single Type byte, yet the
    /// names show different purposes. Keep them as separate types.
    /// </summary>
    public class C0908_tagCDismissTeam : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class C090C_tagCChangeTeamType : GameNetPackBasic
    {
        [BYTE] public byte TeamType;
    }
}
