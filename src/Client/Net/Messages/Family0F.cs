// The guild.

/// <summary>The hero's guild with all its members; the guild's id is 0 when he has none.</summary>
public class H0F03_tagRoleFamilyInfo : GameNetPackBasic
{
    [DWORD] public uint FamilyID;
    [Chars(33)] public string FamilyName;
    [WORD] public ushort FamilyLV;
    [DWORD] public uint FamilyMoney, FamilyHornor;
    /// <summary>
    /// Neither length is used at once: Point lies between BroadcastLen and its text, and the
    /// members follow later still. A reader has to keep both values until then.
    /// </summary>
    [WORD] public ushort MemberCount, BroadcastLen;
    /// <summary>The rank in the guild war.</summary>
    [DWORD] public uint Point;
    [Chars(nameof(BroadcastLen))] public string Broadcast;
    [DWORD] public uint FamilyActiveValue, LastWeekFamilyActiveValue;
    /// <summary>
    /// Members differ in length, as each carries two texts with lengths of their own. The extras
    /// and AcceptJoin behind the list can therefore be found only by reading through all members.
    /// </summary>
    [Many(nameof(MemberCount))] public tagRoleFamilyMember[] Member;
    [DWORD] public uint Extra1, Extra2, Extra3, Extra4, Extra5;
    [BYTE] public byte AcceptJoin;

    public class tagRoleFamilyMember
    {
        [DWORD] public uint PlayerID;
        /// <summary>
        /// The attribute applies to both fields of the declaration, so these are two separate
        /// bytes, Sex first and then the length of Name.
        /// </summary>
        [BYTE] public byte Sex, NameLen;
        [Chars(nameof(NameLen))] public string Name;
        [WORD] public ushort LV, ReincarnationLv;
        /// <summary>3 leader, 2 deputy, 1 elite, 0 member.</summary>
        [BYTE] public byte FamilyLV;
        [BYTE] public byte FamilyNameLen;
        [Chars(nameof(FamilyNameLen))] public string FamilyName;
        [BYTE] public byte Job;
        /// <summary>
        /// These two belong to the member; the outer message has a pair of the same names for the
        /// guild.
        /// </summary>
        [DWORD] public uint FamilyActiveValue, LastWeekFamilyActiveValue;
        [BYTE] public byte OfficialRank;
        [DWORD] public uint Exattr1, Exattr2, Exattr3, Exattr4, Exattr5, OperateInfo;
    }
}

/// <summary>A guild invites the hero.</summary>
public class H0F04_tagFamilyAskIfJoin : GameNetPackBasic
{
    [DWORD] public uint LeaderID;
    [BYTE] public byte LeaderNameLen;
    [Chars(nameof(LeaderNameLen))] public string LeaderName;
    [DWORD] public uint FamilyID;
    [BYTE] public byte FamilyNameLen;
    /// <summary>
    /// Both names have their own length byte, so each holds up to 255, and FamilyID shifts with the
    /// length of LeaderName.
    /// </summary>
    [Chars(nameof(FamilyNameLen))] public string FamilyName;
}

public class H0F05_tagFamilyChange : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class H0F07_tagFamilyRenameResult : GameNetPackBasic
{
    [BYTE] public byte FamilyNameLen;
    [Chars(nameof(FamilyNameLen))] public string FamilyName;
    [BYTE] public byte Reasult;
}

public class C0F04_tagCFamilyChangeBroadcast : GameNetPackBasic
{
    /// <summary>
    /// A fixed field of 200 without a length, whereas H0F03 brings the broadcast with a 16-bit
    /// length. A text received there may thus be too long to send back here.
    /// </summary>
    [Chars(200)] public string Msg;
}

public class C0F05_tagCAddFamilyPlayer : GameNetPackBasic
{
    [Chars(33)] public string TagName;
    [DWORD] public uint TagID;
}

/// <summary>Gives a member another duty.</summary>
public class C0F06_tagCFamilyChangeMember : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    /// <summary>
    /// FamilyLV shares its name with the member's rank in H0F03, where 3 is the leader and 0 a
    /// plain member, not with the guild's own 16-bit FamilyLV. The five permissions are a byte
    /// each, not bits of one number.
    /// </summary>
    [BYTE] public byte FamilyLV, CanBroadcast, CanCall, CanUseWarehouse, CanFamilyWar, CanFamilyMission;
}

public class C0F07_tagCGetFamilyInfo : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class C0F08_tagAskJoinFamilyReply : GameNetPackBasic
{
    [DWORD] public uint TagPlayerID;
    [BYTE] public byte IsOK;
}

public class C0F09_tagCDeleteFamilyMember : GameNetPackBasic
{
    [DWORD] public uint MemberID;
}

public class C0F0A_tagCLeaveFamily : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class C0F0D_tagCSearchFamily : GameNetPackBasic
{
    /// <summary>
    /// One byte, so the text searched for can be 255 long at most.
    /// </summary>
    [BYTE] public byte MsgLen;
    [Chars(nameof(MsgLen))] public string Msg;
}
