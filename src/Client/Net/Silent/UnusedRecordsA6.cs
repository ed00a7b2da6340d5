/// <summary>
/// Records with the commands 0xA600 to 0xA6FF, about rooms for matches between teams. They exist in the protocol, but no feature of this client
/// uses them.
/// </summary>
public static class UnusedRecordsA6
{
    public class HA601_tagRoomInfo : GameNetPackBasic
    {
        /// <summary>
        /// Counts the teams but is not next to them: RoomID lies between. The link is the field
        /// name in the Many attribute, not the position.
        /// </summary>
        [BYTE] public ushort TeamCount;
        [DWORD] public int RoomID;
        [Many(nameof(TeamCount))] public tagVsTeam[] Teams;

        /// <summary>
        /// A team brings its own MemberCount, so teams of different sizes can be in one room. The
        /// second team starts after the last member of the first, and that member's size depends on
        /// a name.
        /// </summary>
        public class tagVsTeam
        {
            [BYTE] public short TeamIndex;
            [WORD] public ushort MemberCount;
            [Many(nameof(MemberCount))] public tagVsMemberInfo[] Members;
        }

        public class tagVsMemberInfo
        {
            [DWORD] public int PlayerID;
            [BYTE] public ushort PlayerNameLen;
            [Chars(nameof(PlayerNameLen))] public string PlayerName;
            /// <summary>
            /// Uses the Int attribute, while the other int fields of this entry use DWORD. The C#
            /// type is the same, so the attribute is what sets the wire form, and swapping it would
            /// compile without a warning.
            /// </summary>
            [Int] public int LV;
            [BYTE] public short Job, Sex, IsReady;
            [DWORD] public int VsFightValue;
        }
    }

    public class HA602_tagVsRoomSuperMatchingState : GameNetPackBasic
    {
        [DWORD] public int RoomID;
        [BYTE] public short MatchingState;
    }

    public class HA603_tagVsRoomSuperRequest : GameNetPackBasic
    {
        [DWORD] public int RequestID;
        [BYTE] public ushort RequestNameLen;
        [Chars(nameof(RequestNameLen))] public string RequestName;
    }

    public class HA604_tagVsRoomSuperAwardState : GameNetPackBasic
    {
        [BYTE] public short State;
    }

    public class HA605_tagVsRoomSuperOut : GameNetPackBasic;

    public class HA607_tagVsRoomSuperEnd : GameNetPackBasic;

    public class HA608_tagMCHighLadderState : GameNetPackBasic
    {
        [BYTE] public ushort Count, MaxCount;
        [DWORD] public int CDTime;
        /// <summary>
        /// Stands between two groups of DWORD values and needs its own declaration to keep that
        /// place. The fields take 2 + 4 + 1 + 8 = 15 bytes.
        /// </summary>
        [BYTE] public ushort IsRelCD;
        [DWORD] public int Currency, EvenWin;
    }

    [Wrapped(0x03FE)]
    public class CA609_tagCMFamilyStoreDonate : GameNetPackBasic
    {
        [BYTE] public byte ItemIndex;
    }

    /// <summary>
    /// Extends the single index of CA609 with an item and a count. The widths are 1, 4 and 2 bytes,
    /// 7 in all.
    /// </summary>
    [Wrapped(0x03FE)]
    public class CA610_tagCMFamilyStoreExchange : GameNetPackBasic
    {
        [BYTE] public byte StoreItemIndex;
        [DWORD] public uint ItemID;
        [WORD] public ushort ExcangeCount;
    }
}
