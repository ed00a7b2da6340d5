using Vexal.UI;

public class HA316_tagMCFamilyActivityInfo : GameNetPackBasic
{
    [DWORD] public uint AwardRecord;
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagInfo[] InfoList;

    public class tagInfo
    {
        [BYTE] public byte ActionID;
        [WORD] public ushort FinishCnt;
    }
}

public class DTCA316_tagMCFamilyActivityInfo : DtcBasic<HA316_tagMCFamilyActivityInfo>
{
    public override void Done(HA316_tagMCFamilyActivityInfo record) => ModelCenter.Instance.GetModel<UnionTaskModel>().RefreshlivenModel(record);
}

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

public class HA402_tagGCFamilyBossFBInfo : GameNetPackBasic
{
    [DWORD] public uint IsOpen;
    [BYTE] public byte OpenCnt;
}

public class DTCA402_tagGCFamilyBossFBInfo : DtcBasic<HA402_tagGCFamilyBossFBInfo>
{
    public override void Done(HA402_tagGCFamilyBossFBInfo record) => PlayerDatas.Instance.fairyData.OnRefreshFairy(record);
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
        ModelCenter.Instance.GetModel<FairyLeagueModel>().UpdateFrontLeagueFairy(record);
    }
}

/// <summary>1 when the hero has joined the guild's sky-guarding activity.</summary>
public class HA409_tagGCFamilySWRHInfo : GameNetPackBasic
{
    [BYTE] public byte HasJoin;
}

public class DTCA409_tagGCFamilySWRHInfo : DtcBasic<HA409_tagGCFamilySWRHInfo>
{
    public override void Done(HA409_tagGCFamilySWRHInfo record) => ModelCenter.Instance.GetModel<FairyModel>().UpdateGuardSky(record.HasJoin == 1);
}

/// <summary>The ids of the prepared guilds that the hero may found by joining them.</summary>
public class HA40A_tagGCFakeFamilyInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [DWORD(nameof(Count))] public uint[] FakeIDList;
}

public class DTCA40A_tagGCFakeFamilyInfo : DtcBasic<HA40A_tagGCFakeFamilyInfo>
{
    public override void Done(HA40A_tagGCFakeFamilyInfo record) => ModelCenter.Instance.GetModel<FairyModel>().UpdateFakeId(record.FakeIDList ?? []);
}

/// <summary>How many guilds have been created on the server.</summary>
public class HA40D_tagGCServerCreatFamilyTimes : GameNetPackBasic
{
    [DWORD] public uint Times;
}

public class DTCA40D_tagGCServerCreatFamilyTimes : DtcBasic<HA40D_tagGCServerCreatFamilyTimes>
{
    public override void Done(HA40D_tagGCServerCreatFamilyTimes record) => ModelCenter.Instance.GetModel<FairyModel>().ReceivePackage(record);
}

/// <summary>The guilds the hero has applied to.</summary>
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
    public override void Done(HA501_tagMCNotifyRequestJoinFamilyInfo record) => ModelCenter.Instance.GetModel<FairyModel>().UpdateFairyRequested(record);
}

/// <summary>The hero's activity-token points after an exchange.</summary>
public class HA502_tagMCFamilyActivityExchangeResult : GameNetPackBasic
{
    [DWORD] public uint Point;
}

public class DTCA502_tagMCFamilyActivityExchangeResult : DtcBasic<HA502_tagMCFamilyActivityExchangeResult>
{
    public override void Done(HA502_tagMCFamilyActivityExchangeResult record) => ModelCenter.Instance.GetModel<ExchangeActiveTokenModel>().ReciveExchangeResult(record);
}

/// <summary>The hero's guild technologies and their levels.</summary>
public class HA504_tagMCPlayerTechInfo : GameNetPackBasic
{
    [BYTE] public byte TechCnt;
    [Many(nameof(TechCnt))] public tagTechInfo[] TechInfoList;

    public class tagTechInfo
    {
        [WORD] public ushort TechID, TechLV;
    }
}

public class DTCA504_tagMCPlayerTechInfo : DtcBasic<HA504_tagMCPlayerTechInfo>
{
    public override void Done(HA504_tagMCPlayerTechInfo record) => ModelCenter.Instance.GetModel<PlayerMethodData>().MethodHA504(record);
}

/// <summary>1 when the guild's daily salary has been taken today.</summary>
public class HA506_tagMCFamilyDayAward : GameNetPackBasic
{
    [BYTE] public byte GetState;
}

public class DTCA506_tagMCFamilyDayAward : DtcBasic<HA506_tagMCFamilyDayAward>
{
    public override void Done(HA506_tagMCFamilyDayAward record) => ModelCenter.Instance.GetModel<FairyModel>().UpdateFairySalary(record.GetState);
}

/// <summary>1 when the champion guild's daily salary has been taken today.</summary>
public class HA535_tagMCChampionFamilyDailyReward : GameNetPackBasic
{
    [BYTE] public byte GetState;
}

public class DTCA535_tagMCChampionFamilyDailyReward : DtcBasic<HA535_tagMCChampionFamilyDailyReward>
{
    public override void Done(HA535_tagMCChampionFamilyDailyReward record) => ModelCenter.Instance.GetModel<KingFairyModel>().UpdateDailySalary(record.GetState);
}

[Wrapped(0x1801)]
public class CA401_tagCGViewFamilyPage : GameNetPackBasic
{
    [WORD] public ushort PageIndex;
    [BYTE] public byte ShowCount, SortRulex, ViewType;
}

/// <summary>The applicant (0 = all applicants) and 1 to accept, 0 to refuse.</summary>
[Wrapped(0x1801)]
public class CA403_tagCGJoinFamilyReply : GameNetPackBasic
{
    [DWORD] public uint TagPlayerID;
    [BYTE] public byte IsOK;
}

/// <summary>Founds a guild.</summary>
[Wrapped(0x1801)]
public class CA404_tagCGPyCreatFamily : GameNetPackBasic
{
    [Chars(33)] public string Name;
    [WORD] public ushort FakeID;
}

/// <summary>The guild's new way of accepting applicants.</summary>
[Wrapped(0x1801)]
public class CA406_tagCGChangeFamilyAcceptJoinType : GameNetPackBasic
{
    [BYTE] public byte Type;
}

[Wrapped(0x1801)] public class CA407_tagCGFamilyLVUp : GameNetPackBasic;

/// <summary>The member who receives the league-war winning reward.</summary>
[Wrapped(0x1801)]
public class CA410_tagCGFamilyWarWinRewardAllot : GameNetPackBasic
{
    [DWORD] public uint MemPlayerID;
}

[Wrapped(0x1801)] public class CA411_tagCGOneKeyJoinFamily : GameNetPackBasic;

/// <summary>An application to the guild.</summary>
[Wrapped(0x03FE)]
public class CA602_tagCGRequesJoinFamily : GameNetPackBasic
{
    [BYTE] public byte Type;
    [DWORD] public uint AddFamilyID;
}

/// <summary>Hands in the guild-boss food.</summary>
[Wrapped(0x03FE)] public class CA605_tagCMFamilyDonate : GameNetPackBasic;

/// <summary>Equipment given for activity tokens.</summary>
[Wrapped(0x03FE)]
public class CA606_tagCMFamilyActivityExchange : GameNetPackBasic
{
    [BYTE] public byte Count;
    [WORD(nameof(Count))] public ushort[] IndexList;
    [DWORD(nameof(Count))] public uint[] ItemIDList;
}

[Wrapped(0x03FE)]
public class CA607_tagCMFamilyTechLVUP : GameNetPackBasic
{
    [DWORD] public uint TechID;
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

/// <summary>A family boss's damage list.</summary>
public class HA715_tagMCFamilyBossHurtList : GameNetPackBasic
{
    [DWORD] public uint ObjID, NPCID;
    [BYTE] public byte HurtType, IsSort;
    [WORD] public ushort HurtCount;
    [Many(nameof(HurtCount))] public tagHurt[] HurtList;

    public class tagHurt
    {
        [DWORD] public uint FamilyID, HurtID;
        [BYTE] public byte NameLen;
        [Chars(nameof(NameLen))] public string HurtName;
        [DWORD] public uint HurtValue, HurtValueEx, InitTick;
    }
}

public class DTCA715_tagMCFamilyBossHurtList : DtcBasic;

/// <summary>The hero's guild contribution.</summary>
public class HA3A6_tagMCUpdateFamilyContribution : GameNetPackBasic
{
    [DWORD] public uint Value;
}

public class DTCA3A6_tagMCUpdateFamilyContribution : DtcBasic<HA3A6_tagMCUpdateFamilyContribution>
{
    public static event Action<HA3A6_tagMCUpdateFamilyContribution>? Event_HA3A6;

    public override void Done(HA3A6_tagMCUpdateFamilyContribution record) => Signals.RaiseEach(Event_HA3A6, record);
}

public class HAC10_tagGCAllFamilyBossHurtInfoList : GameNetPackBasic
{
    [BYTE] public byte NPCCount;
    [Many(nameof(NPCCount))] public tagGCFamilyBossHurtInfo[] NPCHurtInfo;

    public class tagGCFamilyBossHurtInfo
    {
        [DWORD] public uint NPCID, CurHP, CurHPEx, MaxHP, MaxHPEx, FamilyID;
        [BYTE] public byte NameLen;
        [Chars(nameof(NameLen))] public string FamilyName;
    }
}

public class DTCAC10_tagGCAllFamilyBossHurtInfoList : DtcBasic;

/// <summary>A list of guild actions of one type.</summary>
public class HA403_tagGCFamilyActionInfo : GameNetPackBasic
{
    [DWORD] public uint FamilyID;
    [BYTE] public byte ActionType;
    [WORD] public ushort Count;
    [Many(nameof(Count))] public tagFamilyAction[] FamilyActionList;

    public class tagFamilyAction
    {
        [DWORD] public uint Time;
        [BYTE] public byte NameLen;
        [Chars(nameof(NameLen))] public string Name;
        [DWORD] public uint Value1, Value2, Value3, Value4, Value5, Value6;
        [WORD] public ushort UseDataLen;
        [Chars(nameof(UseDataLen))] public string UseData;
    }
}

public class DTCA403_tagGCFamilyActionInfo : DtcBasic;

[Wrapped(0x1801)] public class CA402_tagCGViewFamilyRequestInfo : GameNetPackBasic;

[Wrapped(0x1801)]
public class CA405_tagCGOpenFamilyBossFB : GameNetPackBasic
{
    [DWORD] public uint MapID;
}
