/// <summary>
/// Records with the commands 0xA700 to 0xA7FF, about matches between players and pet equipment. They exist in the protocol, but no feature of
/// this client uses them.
/// </summary>
public static class UnusedRecordsA7
{
    public class HA701_InviteJoinPlayerVsPlayer : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [BYTE] public short PlayertNameLen;
        /// <summary>
        /// The attribute must repeat the exact spelling of the length field, PlayertNameLen.
        /// Because nameof is used, a mismatch shows up at compile time.
        /// </summary>
        [Chars(nameof(PlayertNameLen))] public string PlayeName;
    }

    /// <summary>
    /// Nests room, teams and members in the same way as HA601. The member entry here ends at
    /// IsReady and has no VsFightValue, so the two member types are not interchangeable.
    /// </summary>
    public class HA702_tagPlayerVsPlayerInfo : GameNetPackBasic
    {
        [BYTE] public short TeamCount;
        [DWORD] public int RoomID;
        [Many(nameof(TeamCount))] public tagPlayerVsPlayerTeam[] Teams;

        public class tagPlayerVsPlayerTeam
        {
            [BYTE] public short TeamIndex;
            /// <summary>
            /// The member count is a WORD, while the team count above is a single byte. The two
            /// levels have to be read with different widths.
            /// </summary>
            [WORD] public short MemberCount;
            [Many(nameof(MemberCount))] public tagPlayerVsPlayerMemberInfo[] Members;
        }

        public class tagPlayerVsPlayerMemberInfo
        {
            [DWORD] public int PlayerID;
            [BYTE] public ushort PlayerNameLen;
            [Chars(nameof(PlayerNameLen))] public string PlayerName;
            [Int] public int LV;
            [BYTE] public short Job, Sex, IsReady;
        }
    }

    public class HA703_tagAllRoomsInfo : GameNetPackBasic
    {
        [WORD] public ushort RoomCount;
        [Many(nameof(RoomCount))] public tagRoomItem[] RoomList;

        public class tagRoomItem
        {
            [DWORD] public int RoomId;
            [BYTE] public ushort RoomNameLen;
            [Chars(nameof(RoomNameLen))] public string RoomName;
            /// <summary>
            /// These three bytes follow the room name. The next room can be found after them, once
            /// the length of this name is known.
            /// </summary>
            [BYTE] public short CreaterLv, MemberCount, RoomState;
        }
    }

    public class HA704_tagGCHighLadderRewardInfo : GameNetPackBasic
    {
        [BYTE] public short hadGot;
        [WORD] public short Order;
    }

    [Wrapped(0x03FE)]
    public class CA701_tagCMPetEatEquip : GameNetPackBasic
    {
        [WORD] public ushort IndexCnt;
        /// <summary>
        /// The count is in elements, not bytes, and an element is two bytes wide. An IndexCnt of 5
        /// gives 2 + 5 * 2 = 12 bytes of fields.
        /// </summary>
        [WORD(nameof(IndexCnt))] public ushort[] IndexList;
    }

    /// <summary>
    /// Has the same layout as CA701, a WORD count and a list of WORD indexes. A change to one does
    /// not reach the other, since they share no type for it.
    /// </summary>
    [Wrapped(0x03FE)]
    public class CA703_tagCMPetAddClassExp : GameNetPackBasic
    {
        [WORD] public ushort IndexCnt;
        [WORD(nameof(IndexCnt))] public ushort[] IndexList;
    }

    [Wrapped(0x03FE)]
    public class CA705_tagCMPetSeting : GameNetPackBasic
    {
        [DWORD] public uint Seting;
    }
}
