// Teams.

/// <summary>The hero's team is no more.</summary>
public class H0905_tagTeamClear : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class H0906_tagPlayerLeaveTeamMsg : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    /// <summary>1: removed by the captain.</summary>
    [BYTE] public byte Reason;
}

public class H0907_tagPlayerAskJoinTeam : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte NameLen;
    [Chars(nameof(NameLen))] public string Name;
}

/// <summary>A teammate comes on line (1) or goes (0).</summary>
public class H0912_tagTeamMemberLoginInfo : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte Type;
}

public class H0913_tagTeamMemberChangeMap : GameNetPackBasic
{
    [DWORD] public uint PlayerID, MapID;
    [BYTE] public byte LineID;
}

public class C0902_tagCLeaderKickPlayer : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
}

/// <summary>The answer to an invitation: 1 yes, 0 no.</summary>
public class C0903_tagCTeamReq : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte TeamType, Type;
}

/// <summary>The captain hands his office over.</summary>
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

/// <summary>The captain's answer to somebody who wants to join: 1 yes, 2 no.</summary>
public class C090A_tagCRequestJoinTeamReply : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte Type;
}

/// <summary>Asks for the teams on this map.</summary>
public class C090B_tagCRefreshSceneTeam : GameNetPackBasic;
