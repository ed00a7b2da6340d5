using Vexal.UI;

/// <summary>The players who have applied to join the hero's guild.</summary>
public class HA401_tagGCViewFamilyRequestInfo : GameNetPackBasic
{
    [BYTE] public byte RequestMemberCount;
    [Many(nameof(RequestMemberCount))] public tagMemberInfo[] MemberInfo;

    public class tagMemberInfo
    {
        [DWORD] public uint PlayerID;
        [BYTE] public byte NameLen;
        [Chars(nameof(NameLen))] public string Name;
        [WORD] public ushort PlayerLV;
        [BYTE] public byte PlayeJob;
        [DWORD] public uint PlayeFightPower, RequestTime;
        [BYTE] public byte IsOnLine;
    }
}

public class DTCA401_tagGCViewFamilyRequestInfo : DtcBasic<HA401_tagGCViewFamilyRequestInfo>
{
    public override void Done(HA401_tagGCViewFamilyRequestInfo record) => PlayerDatas.Instance.fairyData.OnRefreshFairy(record);
}

public class HA408_tagGCPyAllFamilyView : GameNetPackBasic
{
    [DWORD] public uint TotalCount;
    [WORD] public ushort CurPage;
    [BYTE] public byte PageCount;
    [Many(nameof(PageCount))] public tagGCPyFamilyView[] Family;
    [BYTE] public byte IsSearching;

    public class tagGCPyFamilyView
    {
        [WORD] public ushort FamilyIndex;
        [DWORD] public uint FamilyID;
        [BYTE] public byte FamilyNameLen;
        [Chars(nameof(FamilyNameLen))] public string FamilyName;
        [DWORD] public uint LeaderID;
        [BYTE] public byte LeaderNameLen;
        [Chars(nameof(LeaderNameLen))] public string LeaderName;
        [BYTE] public byte LeaderOfficialRank;
        [WORD] public ushort FamilyLV, FamilyMemberCount;
        [BYTE] public byte JoinAccept, WarRank;
        [DWORD] public uint TotalFightPower, TotalFightPowerEx;
    }
}

public class DTCA408_tagGCPyAllFamilyView : DtcBasic<HA408_tagGCPyAllFamilyView>
{
    public override void Done(HA408_tagGCPyAllFamilyView record)
    {
        PlayerDatas.Instance.fairyData.OnRefreshFairy(record);
        FairyLeagueModel.Instance.UpdateFrontLeagueFairy(record);
    }
}

/// <summary>1 when the hero has joined the guild's sky-guarding activity.</summary>
public class HA409_tagGCFamilySWRHInfo : GameNetPackBasic
{
    [BYTE] public byte HasJoin;
}

public class DTCA409_tagGCFamilySWRHInfo : DtcBasic<HA409_tagGCFamilySWRHInfo>
{
    public override void Done(HA409_tagGCFamilySWRHInfo record) => FairyModel.Instance.UpdateGuardSky(record.HasJoin == 1);
}

/// <summary>The ids of the prepared guilds that the hero may found by joining them.</summary>
public class HA40A_tagGCFakeFamilyInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [DWORD(nameof(Count))] public uint[] FakeIDList;
}

public class DTCA40A_tagGCFakeFamilyInfo : DtcBasic<HA40A_tagGCFakeFamilyInfo>
{
    public override void Done(HA40A_tagGCFakeFamilyInfo record) => FairyModel.Instance.UpdateFakeId(record.FakeIDList ?? []);
}

/// <summary>How many guilds have been created on the server.</summary>
public class HA40D_tagGCServerCreatFamilyTimes : GameNetPackBasic
{
    [DWORD] public uint Times;
}

public class DTCA40D_tagGCServerCreatFamilyTimes : DtcBasic<HA40D_tagGCServerCreatFamilyTimes>
{
    public override void Done(HA40D_tagGCServerCreatFamilyTimes record) => FairyModel.Instance.ReceivePackage(record);
}

/// <summary>The guilds that the hero has applied to.</summary>
public class HA501_tagMCNotifyRequestJoinFamilyInfo : GameNetPackBasic
{
    [BYTE] public byte RequestCount;
    [Many(nameof(RequestCount))] public tagRequestAddFamilyInfo[] RequestAddFamilyInfo;

    public class tagRequestAddFamilyInfo
    {
        [DWORD] public uint RequestFamilyID;
    }
}

public class DTCA501_tagMCNotifyRequestJoinFamilyInfo : DtcBasic<HA501_tagMCNotifyRequestJoinFamilyInfo>
{
    public override void Done(HA501_tagMCNotifyRequestJoinFamilyInfo record) =>
        FairyModel.Instance.UpdateFairyRequested(record);
}

/// <summary>1 when the guild's daily salary has been taken today.</summary>
public class HA506_tagMCFamilyDayAward : GameNetPackBasic
{
    [BYTE] public byte GetState;
}

public class DTCA506_tagMCFamilyDayAward : DtcBasic<HA506_tagMCFamilyDayAward>
{
    public override void Done(HA506_tagMCFamilyDayAward record) => FairyModel.Instance.UpdateFairySalary(record.GetState);
}

[Wrapped(0x1801)]
public class CA401_tagCGViewFamilyPage : GameNetPackBasic
{
    [WORD] public ushort PageIndex;
    [BYTE] public byte ShowCount, SortRulex, ViewType;
}

/// <summary>Founds a guild.</summary>
[Wrapped(0x1801)]
public class CA404_tagCGPyCreatFamily : GameNetPackBasic
{
    [Chars(33)] public string Name;
    [WORD] public ushort FakeID;
}

/// <summary>Changes whether the guild accepts applicants automatically.</summary>
[Wrapped(0x1801)]
public class CA406_tagCGChangeFamilyAcceptJoinType : GameNetPackBasic
{
    [BYTE] public byte Type;
}

[Wrapped(0x1801)] public class CA407_tagCGFamilyLVUp : GameNetPackBasic;

[Wrapped(0x1801)] public class CA411_tagCGOneKeyJoinFamily : GameNetPackBasic;

/// <summary>Applies to join a guild.</summary>
[Wrapped(0x03FE)]
public class CA602_tagCGRequesJoinFamily : GameNetPackBasic
{
    [BYTE] public byte Type;
    [DWORD] public uint AddFamilyID;
}

[Wrapped(0x03FE)]
public class CA611_tagCMRenameFamily : GameNetPackBasic
{
    [BYTE] public byte NewNameLen;
    [Chars(nameof(NewNameLen))] public string NewName;
    [BYTE] public byte ItemIndex;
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

public class C0F04_tagCFamilyChangeBroadcast : GameNetPackBasic
{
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
    [BYTE] public byte FamilyLV, CanBroadcast, CanCall, CanUseWarehouse, CanFamilyWar, CanFamilyMission;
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
    [BYTE] public byte MsgLen;
    [Chars(nameof(MsgLen))] public string Msg;
}

// Guild records of the server.

/// <summary>The hero's guild with all its members. The guild's id is 0 if he has none.</summary>
public class H0F03_tagRoleFamilyInfo : GameNetPackBasic
{
    [DWORD] public uint FamilyID;
    [Chars(33)] public string FamilyName;
    [WORD] public ushort FamilyLV;
    [DWORD] public uint FamilyMoney, FamilyHornor;
    [WORD] public ushort MemberCount, BroadcastLen;
    /// <summary>Rank in the guild league.</summary>
    [DWORD] public uint Point;
    [Chars(nameof(BroadcastLen))] public string Broadcast;
    [DWORD] public uint FamilyActiveValue, LastWeekFamilyActiveValue;
    [Many(nameof(MemberCount))] public tagRoleFamilyMember[] Member;
    [DWORD] public uint Extra1, Extra2, Extra3, Extra4, Extra5;
    [BYTE] public byte AcceptJoin;

    public class tagRoleFamilyMember
    {
        [DWORD] public uint PlayerID;
        [BYTE] public byte Sex, NameLen;
        [Chars(nameof(NameLen))] public string Name;
        [WORD] public ushort LV, ReincarnationLv;
        /// <summary>Duty: 3 leader, 2 deputy, 1 elite, 0 member.</summary>
        [BYTE] public byte FamilyLV;
        [BYTE] public byte FamilyNameLen;
        [Chars(nameof(FamilyNameLen))] public string FamilyName;
        [BYTE] public byte Job;
        [DWORD] public uint FamilyActiveValue, LastWeekFamilyActiveValue;
        [BYTE] public byte OfficialRank;
        [DWORD] public uint Exattr1, Exattr2, Exattr3, Exattr4, Exattr5, OperateInfo;
    }
}

public class DTC0F03_tagRoleFamilyInfo : DtcBasic<H0F03_tagRoleFamilyInfo>
{
    public override void Done(H0F03_tagRoleFamilyInfo info)
    {
        PlayerDatas.Instance.fairyData.OnRefreshFairy(info);
        // In a crowd only some players are shown, and members of the hero's guild come first.
        GAMgr.Instance.OnPlayerSyncCountChange();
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
    [Chars(nameof(FamilyNameLen))] public string FamilyName;
}

public class DTC0F04_tagFamilyAskIfJoin : DtcBasic<H0F04_tagFamilyAskIfJoin>
{
    public override void Done(H0F04_tagFamilyAskIfJoin ask) => FairyModel.Instance.UpdateFairyRequest(ask);
}

public class H0F05_tagFamilyChange : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class DTC0F05_tagFamilyChange : DtcBasic<H0F05_tagFamilyChange>
{
    public override void Done(H0F05_tagFamilyChange change) => PlayerDatas.Instance.fairyData.OnRefreshFairy(change);
}

public class H0F07_tagFamilyRenameResult : GameNetPackBasic
{
    [BYTE] public byte FamilyNameLen;
    [Chars(nameof(FamilyNameLen))] public string FamilyName;
    [BYTE] public byte Reasult;
}

public class DTC0F07_tagFamilyRenameResult : DtcBasic<H0F07_tagFamilyRenameResult>
{
    public override void Done(H0F07_tagFamilyRenameResult result) => FairyModel.Instance.UpdateFairyChangeName(result);
}

public class H0430_tagPlayerInFamilyInfoRefresh : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte FamilyNameLen;
    [Chars(nameof(FamilyNameLen))] public string FamilyName;
    [BYTE] public byte FamilyMemberLV;
}

/// <summary>The hero has joined or left a guild, or has another duty in it.</summary>
public class DTC0430_tagPlayerInFamilyInfoRefresh : DtcBasic<H0430_tagPlayerInFamilyInfoRefresh>
{
    public override void Done(H0430_tagPlayerInFamilyInfoRefresh member)
    {
        if (member.PlayerID == PlayerDatas.Instance.PlayerId) PlayerDatas.Instance.fairyData.OnRefreshFairy(member);
    }
}
