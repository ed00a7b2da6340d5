/// <summary>
/// Records with the commands 0x1A00 to 0x1AFF, about rooms for matches. They exist in the protocol, but no feature of this client uses them.
/// </summary>
public static class UnusedRecords1A
{
    public class H1A01_tagCreateVsRoomOk : GameNetPackBasic
    {
        [DWORD] public int RoomId;
        [Chars(15)] public string RoomName;
        [BYTE] public short RoomType, VsValueMode, VsMode;
        [DWORD] public int LeftTime;
        [Chars(7)] public string Pwd;
    }

    public class H1A02_tagJoinVsRoomOk : GameNetPackBasic
    {
        [DWORD] public int RoomId;
        [Chars(15)] public string RoomName;
        [BYTE] public short RoomType, VsValueMode, VsMode;
        [DWORD] public int LeftTime;
        [Chars(7)] public string Pwd;
    }

    public class H1A03_tagBeReadyVsOk : GameNetPackBasic;

    public class H1A04_tagBeginVsOk : GameNetPackBasic
    {
        [DWORD] public int LeftTime;
    }

    public class H1A05_tagKickoutVsRoom : GameNetPackBasic;

    public class H1A06_tagChatVsRoom : GameNetPackBasic
    {
        [DWORD] public int TalkerId;
        [Chars(33)] public string TalkerName;
        [BYTE] public ushort Len;
        [Chars(nameof(Len))] public string Content;
        [DWORD] public int ExtraValue;
    }

    public class H1A07_tagAllRoomsInfo : GameNetPackBasic
    {
        [WORD] public ushort RoomCount;
        [Many(nameof(RoomCount))] public tagRoomItem[] RoomList;

        public class tagRoomItem
        {
            [DWORD] public int RoomId;
            [BYTE] public ushort RoomNameLen;
            [Chars(nameof(RoomNameLen))] public string RoomName;
            [BYTE] public short CreaterLv, RoomType, VsValueMode, VsMode, MemberCount, RoomState, IsSetPwd;
        }
    }

    public class H1A08_tagRoomInfo : GameNetPackBasic
    {
        [BYTE] public ushort TeamCount;
        [Many(nameof(TeamCount))] public tagVsTeam[] Teams;

        public class tagVsTeam
        {
            [BYTE] public short TeamIndex;
            [WORD] public ushort MemberCount;
            [Many(nameof(MemberCount))] public tagVsMemberInfo[] Members;
        }

        public class tagVsMemberInfo
        {
            [DWORD] public int PlayerID;
            [Chars(33)] public string PlayerName;
            [Int] public int LV;
            [BYTE] public short Job, IsReady;
        }
    }

    public class H1A11_tagHightLadderTopPlayerList : GameNetPackBasic
    {
        [BYTE] public ushort Size;
        [Many(nameof(Size))] public tagHightLadderPlayerInfo[] PlayerList;

        public class tagHightLadderPlayerInfo
        {
            [DWORD] public int PlayerID;
            [WORD] public short Oreder;
            [Chars(33)] public string PlayerName;
            [WORD] public short PlayerLV;
            [DWORD] public int FightPower, FightPropertyDataLen;
            [Chars(nameof(FightPropertyDataLen))] public string FightPropertyData;
            [BYTE] public ushort EquipCount;
            [Many(nameof(EquipCount))] public tagHightLadderItemInfo[] EquipList;
        }

        public class tagHightLadderItemInfo
        {
            [DWORD] public int ItemTypeID;
            [BYTE] public short ItemPlaceType, ItemPlaceIndex;
            [WORD] public short Count;
            [BYTE] public short ItemStarLV, IdentifyPar;
            [DWORD] public int CurDurg, MaxDurg;
            [BYTE] public short CanPlaceStoneCount, ItemProperty;
            [WORD] public short SoulProperty;
            [DWORD] public int Maker;
            [Chars(33)] public string MakerName;
            [DWORD] public int Stone1, Stone2, Stone3, Stone4, Stone5, Stone6, Stone7, Stone8, Stone9;
            [BYTE] public short IsRenZhu;
            [DWORD] public int EquipDefenseValue, EquipMinAtkValue, EquipMaxAtkValue, UserDataLen;
            [Chars(nameof(UserDataLen))] public string UserData;
            [BYTE] public short FitLV;
            [DWORD] public int Proficiency;
            [BYTE] public short IsSuite;
            [DWORD] public int BaseHP, BaseMagicDef;
            [BYTE] public short MaxAddSkillCnt;
            [DWORD] public int PetID, EquipMagicDefValue, EquipMinMagicAtkValue, EquipMaxMagicAtkValue;
        }
    }

    public class H1A12_tagHightLadderCanFightPlayerList : GameNetPackBasic
    {
        [WORD] public short MyOrder;
        [BYTE] public ushort Size;
        [Many(nameof(Size))] public H1A11_tagHightLadderTopPlayerList.tagHightLadderPlayerInfo[] PlayerList;
    }

    public class H1A13_tagHightLadderVSPlayerInfo : GameNetPackBasic
    {
        [One] public H1A11_tagHightLadderTopPlayerList.tagHightLadderPlayerInfo VSPlayer;
        [BYTE] public bool result;
        [WORD] public ushort PlusInfoSize;
        [Chars(nameof(PlusInfoSize))] public string PlusInfo;
    }

    public class H1A14_tagHighLadderPlayerVsRec : GameNetPackBasic
    {
        [BYTE] public ushort RecCount;
        [Many(nameof(RecCount))] public tagHighLadderRec[] RecList;

        public class tagHighLadderRec
        {
            [DWORD] public int VsPlayerID;
            [WORD] public short Order, VsOrder;
            [Chars(33)] public string VsPlayerName;
            [BYTE] public short Position, Result;
        }
    }
}
