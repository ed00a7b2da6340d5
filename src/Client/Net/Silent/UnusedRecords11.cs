/// <summary>
/// Records with the commands 0x1100 to 0x11FF, about friends and enemies. They exist in the protocol, but no feature of this client uses them.
/// </summary>
public static class UnusedRecords11
{
    /// <summary>
    /// The number 0x1101 also belongs to C1101_tagCAddFriend, which has a fixed-width name and puts
    /// it before the id. Don't exchange the two layouts.
    /// </summary>
    public class H1101_tagFriendAskIfJoin : GameNetPackBasic
    {
        [DWORD] public uint LeaderID;
        [BYTE] public byte LeaderNameLen;
        [Chars(nameof(LeaderNameLen))] public string LeaderName;
    }

    public class DTC1101_tagFriendAskIfJoin : DtcBasic;

    public class H1102_tagFriendInfo : GameNetPackBasic
    {
        [WORD] public ushort Count;
        [Many(nameof(Count))] public tagFriendPlayer[] Player;

        /// <summary>
        /// Two texts of variable length sit in each entry, so its size is 11 bytes plus both. A
        /// player name of 5 and a group name of 4 give 20, at one byte per character.
        /// </summary>
        public class tagFriendPlayer
        {
            [DWORD] public uint PlayerID;
            [BYTE] public byte PlayerNameLen;
            [Chars(nameof(PlayerNameLen))] public string PlayerName;
            /// <summary>
            /// The group is given by name for each friend, not by an id into a separate list, so
            /// friends are grouped by comparing this text.
            /// </summary>
            [BYTE] public byte GroupNameLen;
            [Chars(nameof(GroupNameLen))] public string GroupName;
            [DWORD] public uint FriendValue;
            [BYTE] public byte IsOnline;
        }
    }

    public class DTC1102_tagFriendInfo : DtcBasic;

    public class H1103_tagAddFriend : GameNetPackBasic
    {
        [DWORD] public uint PlayerID;
        [BYTE] public byte PlayerNameLen;
        [Chars(nameof(PlayerNameLen))] public string PlayerName;
    }

    public class DTC1103_tagAddFriend : DtcBasic;

    public class H1104_tagDelFriend : GameNetPackBasic
    {
        [DWORD] public uint PlayerID;
    }

    public class DTC1104_tagDelFriend : DtcBasic;

    public class H1105_tagFriendValueChange : GameNetPackBasic
    {
        /// <summary>
        /// Both are signed ints, whereas FriendValue in H1102_tagFriendInfo is a uint, so copying
        /// between them takes a cast.
        /// </summary>
        [DWORD] public int FriendID, Value;
    }

    public class H1106_tagFriendGoupNameChange : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        /// <summary>
        /// The group name has a length byte here, but a fixed width of 15 in
        /// C1104_tagCChangeFriendGroupName. A name longer than 15 fits this record and not the
        /// other.
        /// </summary>
        [BYTE] public ushort GroupNameLen;
        [Chars(nameof(GroupNameLen))] public string GroupName;
    }

    public class H1107_tagFriendLogin : GameNetPackBasic
    {
        [DWORD] public uint PlayerID;
        /// <summary>
        /// One record covers both directions for friends, told apart by this value. Enemies have
        /// two records instead, H1109_tagEnemyLogin and H110A_tagEnemyLogoff.
        /// </summary>
        [BYTE] public byte IsLogin;
    }

    public class DTC1107_tagFriendLogin : DtcBasic;

    public class H1108_tagAddEnemy : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [BYTE] public ushort NameLen;
        [Chars(nameof(NameLen))] public string Name;
    }

    /// <summary>
    /// No name is included, so EnemyID has to be matched with an entry already known, such as one
    /// from H1108_tagAddEnemy, whose id field is called PlayerID.
    /// </summary>
    public class H1109_tagEnemyLogin : GameNetPackBasic
    {
        [DWORD] public int EnemyID;
        [BYTE] public short Job, Country, LV, Notify;
    }

    public class H110A_tagEnemyLogoff : GameNetPackBasic
    {
        [DWORD] public int EnemyID;
    }

    public class H110B_tagDeleteEnemy : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
    }

    public class H110C_tagFriendOnlineInfo : GameNetPackBasic
    {
        [DWORD] public uint FriendID;
        [BYTE] public byte Sex, Job, Country;
        /// <summary>
        /// Four levels follow one another as WORDs, and a mix-up in their order would still
        /// compile. The whole record has 4 + 3 + 8 + 4 + 2 + 1 = 22 bytes.
        /// </summary>
        [WORD] public ushort ReincarnationLv, LV, LVEx, LV2;
        [DWORD] public uint OperateInfo;
        [WORD] public ushort MapID;
        [BYTE] public byte LineID;
    }

    public class DTC110C_tagFriendOnlineInfo : DtcBasic;

    /// <summary>
    /// Carries only the map and line values from H110C_tagFriendOnlineInfo, in 7 bytes, so the
    /// friend's other details have to come from elsewhere.
    /// </summary>
    public class H110D_tagFriendMapIDChange : GameNetPackBasic
    {
        [DWORD] public int FriendID;
        [WORD] public short MapID;
        [BYTE] public short LineID;
    }

    public class H110E_tagFriendRecvPrize : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [BYTE] public ushort NameLen;
        [Chars(nameof(NameLen))] public string Name;
        [DWORD] public int SendItemID;
    }

    public class C1101_tagCAddFriend : GameNetPackBasic
    {
        /// <summary>
        /// Fixed at 33 characters and placed before the id, so TagID starts at the same offset
        /// however short the name is.
        /// </summary>
        [Chars(33)] public string TagName;
        [DWORD] public uint TagID;
    }

    public class C1102_tagCDeleteFriend : GameNetPackBasic
    {
        [DWORD] public uint MemberID;
    }

    public class C1103_tagCJoinFriendAnswer : GameNetPackBasic
    {
        [DWORD] public uint TagID;
        /// <summary>
        /// Answer is paired with the TagID of the player concerned, so replies to several requests
        /// can be told apart.
        /// </summary>
        [BYTE] public byte Answer;
    }

    public class C1104_tagCChangeFriendGroupName : GameNetPackBasic
    {
        [DWORD] public uint PlayerID;
        /// <summary>
        /// At most 15 characters fit, including any terminator the format may need.
        /// </summary>
        [Chars(15)] public string GroupName;
    }

    public class C1105_tagCDeleteEnemy : GameNetPackBasic
    {
        [DWORD] public uint EnemyID;
    }

    public class C1106_tagCSendGiftToFriend : GameNetPackBasic
    {
        [DWORD] public uint FriendID;
        [BYTE] public byte ItemIndex;
    }

    public class C1107_tagCThanksToFriend : GameNetPackBasic
    {
        [DWORD] public uint FriendID;
    }
}
