using Vexal.UI;

/// <summary>Requests short information about a player.</summary>
[Wrapped(0x1801)]
public class CB306_tagCGViewPlayerShortInfo : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
}

/// <summary>An invitation into another player's team.</summary>
public class HB901_tagGCInviteJoinTeamInfo : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte NameLen;
    [Chars(nameof(NameLen))] public string Name;
    [WORD] public ushort LV;
    [BYTE] public byte Job, JobLevel;
    [WORD] public ushort RealmLV;
    [DWORD] public uint TagMapID;
    [WORD] public ushort TagMapEx;
}

public class DTCB901_tagGCInviteJoinTeamInfo : DtcBasic<HB901_tagGCInviteJoinTeamInfo>
{
    public override void Done(HB901_tagGCInviteJoinTeamInfo record) => TeamModel.Instance.OnGetInvitation(record);
}

/// <summary>The hero's whole team.</summary>
public class HB902_tagGCTeamMemberInfo : GameNetPackBasic
{
    [DWORD] public uint TeamID, TagMapID;
    [WORD] public ushort TagMapEx, ReqMinLV, ReqMaxLV;
    [BYTE] public byte MemberCount;
    [Many(nameof(MemberCount))] public tagMember[] MemberList;

    public class tagMember
    {
        [BYTE] public byte Index;
        [DWORD] public uint PlayerID;
        [BYTE] public byte NameLen;
        [Chars(nameof(NameLen))] public string Name;
        [BYTE] public byte MemberLV;
        [WORD] public ushort LV;
        [BYTE] public byte Job, JobLevel;
        [WORD] public ushort RealmLV;
        [BYTE] public byte PlayerState;
        [DWORD] public uint MapID;
        [BYTE] public byte LineID;
    }
}

public class DTCB902_tagGCTeamMemberInfo : DtcBasic<HB902_tagGCTeamMemberInfo>
{
    /// <summary>Members can't be attacked and are displayed first, so both are updated when the team changes.</summary>
    public override void Done(HB902_tagGCTeamMemberInfo record)
    {
        TeamModel.Instance.OnUpdateTeammateInfos(record);
        foreach (var member in record.MemberList ?? [])
        {
            if (GAMgr.Instance.GetBySID(member.PlayerID) is not GActorPlayerBase player) continue;
            player.ActorInfo.teamID = record.TeamID;
            if (player is GA_Player other && PlayerDatas.Instance.hero?.SelectTarget == other) PlayerDatas.Instance.ReCheckAttackTarget(other);
        }
        GAMgr.Instance.OnPlayerSyncCountChange();
    }
}

/// <summary>New target and level range of the hero's team.</summary>
public class HB903_tagGCTeamInfoChange : GameNetPackBasic
{
    [DWORD] public uint TagMapID;
    [WORD] public ushort TagMapEx, ReqMinLV, ReqMaxLV;
}

public class DTCB903_tagGCTeamInfoChange : DtcBasic<HB903_tagGCTeamInfoChange>
{
    public override void Done(HB903_tagGCTeamInfoChange record) => TeamModel.Instance.OnUpdateTeammission(record);
}

/// <summary>The teams in the hero's current scene, each by its captain.</summary>
public class HB904_tagGCSceneTeamRefresh : GameNetPackBasic
{
    [BYTE] public byte TeamCount;
    [Many(nameof(TeamCount))] public tagSceneTeam[] SceneTeamList;

    public class tagSceneTeam
    {
        [DWORD] public uint PlayerID;
        [BYTE] public byte NameLen;
        [Chars(nameof(NameLen))] public string PlayerName;
        [WORD] public ushort LV;
        [BYTE] public byte Job, JobLevel;
        [WORD] public ushort RealmLV;
        [BYTE] public byte MemberCount;
        [DWORD] public uint TagMapID;
        [WORD] public ushort TagMapEx, ReqMinLV, ReqMaxLV;
    }
}

public class DTCB904_tagGCSceneTeamRefresh : DtcBasic<HB904_tagGCSceneTeamRefresh>
{
    public override void Done(HB904_tagGCSceneTeamRefresh record) => TeamModel.Instance.OnGetTheirTeams(record);
}

/// <summary>One changed property of a team member.</summary>
public class HB905_tagGCTeamMemberRefreshProperty : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte RefreshType;
    [DWORD] public uint Value;
}

public class DTCB905_tagGCTeamMemberRefreshProperty : DtcBasic<HB905_tagGCTeamMemberRefreshProperty>
{
    public override void Done(HB905_tagGCTeamMemberRefreshProperty record) => TeamModel.Instance.OnUpdateTeammateInfo(record);
}

/// <summary>An application to join the hero's team.</summary>
public class HB907_tagGCRequestJoinTeam : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte NameLen;
    [Chars(nameof(NameLen))] public string Name;
    [WORD] public ushort LV;
    [BYTE] public byte Job, JobLevel;
    [WORD] public ushort RealmLV;
}

public class DTCB907_tagGCRequestJoinTeam : DtcBasic<HB907_tagGCRequestJoinTeam>
{
    public override void Done(HB907_tagGCRequestJoinTeam record) => TeamModel.Instance.OnGetApplication(record);
}

/// <summary>Nearby players the hero may invite.</summary>
public class HB908_tagGCRecommendNearbyPlayerList : GameNetPackBasic
{
    [BYTE] public byte PlayerCount;
    [Many(nameof(PlayerCount))] public tagPlayer[] PlayerList;

    public class tagPlayer
    {
        [DWORD] public uint PlayerID;
        [BYTE] public byte NameLen;
        [Chars(nameof(NameLen))] public string Name;
        [WORD] public ushort LV;
        [BYTE] public byte Job, JobLevel;
        [WORD] public ushort RealmLV;
    }
}

public class DTCB908_tagGCRecommendNearbyPlayerList : DtcBasic<HB908_tagGCRecommendNearbyPlayerList>
{
    public override void Done(HB908_tagGCRecommendNearbyPlayerList record) => TeamModel.Instance.OnGetNearByPlayers(record);
}

/// <summary>The teams aiming at one target.</summary>
public class HB909_tagGCTagMapTeamList : GameNetPackBasic
{
    [DWORD] public uint TagMapID;
    [WORD] public ushort TagMapEx;
    [BYTE] public byte IsTagEx, MatchState, TeamCount;
    [Many(nameof(TeamCount))] public tagTeam[] TeamList;

    public class tagTeam
    {
        [DWORD] public uint PlayerID;
        [BYTE] public byte NameLen;
        [Chars(nameof(NameLen))] public string PlayerName;
        [WORD] public ushort LV;
        [BYTE] public byte Job, JobLevel;
        [WORD] public ushort RealmLV;
        [BYTE] public byte MemberCount;
        [WORD] public ushort ReqMinLV, ReqMaxLV;
    }
}

public class DTCB909_tagGCTagMapTeamList : DtcBasic<HB909_tagGCTagMapTeamList>
{
    public override void Done(HB909_tagGCTagMapTeamList record) => TeamModel.Instance.OnGetTheirTeams(record);
}

/// <summary>1 = the hero is in automatic matching.</summary>
public class HB910_tagGCTeamMatchState : GameNetPackBasic
{
    [BYTE] public byte IsMatching;
}

public class DTCB910_tagGCTeamMatchState : DtcBasic<HB910_tagGCTeamMatchState>
{
    public override void Done(HB910_tagGCTeamMatchState record) => TeamModel.Instance.isMatching = record.IsMatching == 1;
}

/// <summary>The ready check of a team dungeon.</summary>
public class HB911_tagGCTeamEnterFBPrepare : GameNetPackBasic
{
    [DWORD] public uint TagMapID;
    [WORD] public ushort TagMapEx;
    [BYTE] public byte IsPrepareErr, MemCount;
    [Many(nameof(MemCount))] public tagMemState[] MemStateList;

    public class tagMemState
    {
        [DWORD] public uint PlayerID;
        [BYTE] public byte PrepareState;
    }
}

public class DTCB911_tagGCTeamEnterFBPrepare : DtcBasic<HB911_tagGCTeamEnterFBPrepare>
{
    public override void Done(HB911_tagGCTeamEnterFBPrepare record) => TeamModel.Instance.OnUpdateDungeonPrepareState(record);
}

/// <summary>Why a team dungeon entry failed.</summary>
public class HB913_tagGCEnterTeamFBFailReason : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [BYTE] public byte AskType, Reason;
}

public class DTCB913_tagGCEnterTeamFBFailReason : DtcBasic<HB913_tagGCEnterTeamFBFailReason>
{
    public override void Done(HB913_tagGCEnterTeamFBFailReason record) => TeamFailEnterDungeonHandle.Instance.ReceiveReason(record);
}

[Wrapped(0x1801)]
public class CB901_tagCGCreateTeam : GameNetPackBasic
{
    [DWORD] public uint TagMapID;
    [WORD] public ushort TagMapEx, ReqMinLV, ReqMaxLV;
}

[Wrapped(0x1801)]
public class CB902_tagCGInvitePlayerJoinTeam : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
}

[Wrapped(0x1801)]
public class CB903_tagCGChangeTeamInfo : GameNetPackBasic
{
    [DWORD] public uint TagMapID;
    [WORD] public ushort TagMapEx, ReqMinLV, ReqMaxLV;
}

/// <summary>1 = applications (invitations) wait for the hero's answer, 0 = they are accepted automatically.</summary>
[Wrapped(0x03FE)]
public class CB904_tagCMChangeTeamCheckState : GameNetPackBasic
{
    [BYTE] public byte JoinReqCheck, InviteCheck;
}

[Wrapped(0x1801)] public class CB905_tagCGQueryRecommendNearbyPlayer : GameNetPackBasic;

[Wrapped(0x1801)]
public class CB907_tagCGAutoMatchTeam : GameNetPackBasic
{
    [DWORD] public uint TagMapID;
    [WORD] public ushort TagMapEx;
}

[Wrapped(0x1801)] public class CB908_tagCGCancelMatchTeam : GameNetPackBasic;

[Wrapped(0x1801)]
public class CB909_tagCGTeamMemberPrepare : GameNetPackBasic
{
    [BYTE] public byte PrepareState;
}

[Wrapped(0x1801)]
public class CB90A_tagCGInvitePlayerJoinTeamByLV : GameNetPackBasic
{
    [WORD] public ushort LVLimit;
    [BYTE] public byte InviteCnt;
}

[Wrapped(0x1801)]
public class CB911_tagCGRequestJoinTeam : GameNetPackBasic
{
    [DWORD] public uint TeamID;
}

/// <summary>An opponent for a duel was found. He is the first of the matched players.</summary>
public class HC001_tagGCCrossRealmPKMatchOK : GameNetPackBasic
{
    [WORD] public ushort RoomID;
    [BYTE] public byte NameLen;
    [Chars(nameof(NameLen))] public string PlayerName;
    [BYTE] public byte Number, MatchPlayerCount;
    [Many(nameof(MatchPlayerCount))] public tagGCCrossRealmPKMatchPlayer[] MatchPlayer;

    public class tagGCCrossRealmPKMatchPlayer
    {
        [DWORD] public uint PlayerID;
        [BYTE] public byte NameLen;
        [Chars(nameof(NameLen))] public string PlayerName;
        [BYTE] public byte Job;
        [WORD] public ushort LV;
        [DWORD] public uint MaxHP, MaxProDef;
    }
}

public class DTCC001_tagGCCrossRealmPKMatchOK : DtcBasic<HC001_tagGCCrossRealmPKMatchOK>
{
    /// <summary>Ends the matching and asks the player whether he is ready.</summary>
    public override void Done(HC001_tagGCCrossRealmPKMatchOK record)
    {
        if (record.socketType != ServerType.Main || record.MatchPlayer is not { Length: > 0 }) return;
        if (TeamModel.Instance.isMatching) TeamModel.Instance.RequestCancelAutoMatchTeam();
        CrossServerLogin.Instance.UpdateCrossServerOneVsOneData(record, false);
        WindowCenter.Instance.Open("CrossServerOneVsOneEnterConfirmWin");
        CrossServerOneVsOneModel.Instance.IsMatching = false;
    }
}

[Wrapped(0x03FE)]
public class CC101_tagCMCrossRealmPKMatch : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class C0902_tagCLeaderKickPlayer : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
}

/// <summary>Answer to an invitation: 1 yes, 0 no.</summary>
public class C0903_tagCTeamReq : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte TeamType, Type;
}

/// <summary>The captain makes another member captain.</summary>
public class C0906_tagCTeamChangeMemberState : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte MemberLV;
}

public class C0907_tagCLeaveTeam : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class C0909_tagCRequestJoinTeam : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
}

/// <summary>The captain's answer to an application: 1 yes, 2 no.</summary>
public class C090A_tagCRequestJoinTeamReply : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte Type;
}

/// <summary>Requests the teams on this map.</summary>
public class C090B_tagCRefreshSceneTeam : GameNetPackBasic;

/// <summary>Requests the teams with a certain target.</summary>
[Wrapped(0x1801)] public class CB906_tagCGQueryTagMapTeam : GameNetPackBasic
{
    [DWORD] public uint TagMapID;
    [WORD] public ushort TagMapEx;
    [BYTE] public byte IsTagEx, MatchState;
}

// Records about the hero's team.

/// <summary>The hero's team was disbanded.</summary>
public class H0905_tagTeamClear : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class DTC0905_tagTeamClear : DtcBasic<H0905_tagTeamClear>
{
    /// <summary>Also sent after a reconnect if the hero has lost his team meanwhile. The other members can then be attacked again.</summary>
    public override void Done(H0905_tagTeamClear clear)
    {
        TeamModel.Instance.OnTeamClear(clear);
        if (clear.socketType == ServerType.Main && PlayerDatas.Instance.hero is { } hero) hero.ActorInfo.teamID = 0;
    }
}

public class H0906_tagPlayerLeaveTeamMsg : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    /// <summary>1 if the captain has removed the player.</summary>
    [BYTE] public byte Reason;
}

public class DTC0906_tagPlayerLeaveTeamMsg : DtcBasic<H0906_tagPlayerLeaveTeamMsg>
{
    public override void Done(H0906_tagPlayerLeaveTeamMsg leave)
    {
        TeamModel.Instance.OnTeammateLeave(leave);
        if (GAMgr.Instance.GetBySID(leave.PlayerID) is GActorPlayerBase player) player.ActorInfo.teamID = 0;
        // A former member can be attacked again, and is no longer displayed before other players.
        PlayerDatas.Instance.ReCheckAttackTarget(null);
        GAMgr.Instance.OnPlayerSyncCountChange();
    }
}

public class H0907_tagPlayerAskJoinTeam : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte NameLen;
    [Chars(nameof(NameLen))] public string Name;
}

/// <summary>Not needed, because another record brings the invitation.</summary>
public class DTC0907_tagPlayerAskJoinTeam : DtcBasic;

/// <summary>A member has come online (1) or gone offline (0).</summary>
public class H0912_tagTeamMemberLoginInfo : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte Type;
}

public class DTC0912_tagTeamMemberLoginInfo : DtcBasic<H0912_tagTeamMemberLoginInfo>
{
    public override void Done(H0912_tagTeamMemberLoginInfo info) => TeamModel.Instance.OnTeammateOnOffLine(info);
}

public class H0913_tagTeamMemberChangeMap : GameNetPackBasic
{
    [DWORD] public uint PlayerID, MapID;
    [BYTE] public byte LineID;
}

public class DTC0913_tagTeamMemberChangeMap : DtcBasic<H0913_tagTeamMemberChangeMap>
{
    public override void Done(H0913_tagTeamMemberChangeMap change) => TeamModel.Instance.OnTeammateChangeMap(change);
}
