using Vexal.UI;

// What the server tells of the hero's team.

/// <summary>The hero's team is no more.</summary>
public class H0905_tagTeamClear : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class DTC0905_tagTeamClear : DtcBasic<H0905_tagTeamClear>
{
    public override void Done(H0905_tagTeamClear clear) => ModelCenter.Instance.GetModel<TeamModel>().OnTeamClear(clear);
}

public class H0906_tagPlayerLeaveTeamMsg : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    /// <summary>1: removed by the captain.</summary>
    [BYTE] public byte Reason;
}

public class DTC0906_tagPlayerLeaveTeamMsg : DtcBasic<H0906_tagPlayerLeaveTeamMsg>
{
    public override void Done(H0906_tagPlayerLeaveTeamMsg leave)
    {
        ModelCenter.Instance.GetModel<TeamModel>().OnTeammateLeave(leave);
        if (GAMgr.Instance.GetBySID(leave.PlayerID) is GActorPlayerBase player) player.ActorInfo.teamID = 0;
        // Whoever leaves the team may be attacked from now on, and gives his place in the crowd to a friend.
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

/// <summary>The invitation itself comes with another record.</summary>
public class DTC0907_tagPlayerAskJoinTeam : DtcBasic;

/// <summary>A teammate comes on line (1) or goes (0).</summary>
public class H0912_tagTeamMemberLoginInfo : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte Type;
}

public class DTC0912_tagTeamMemberLoginInfo : DtcBasic<H0912_tagTeamMemberLoginInfo>
{
    public override void Done(H0912_tagTeamMemberLoginInfo info) => ModelCenter.Instance.GetModel<TeamModel>().OnTeammateOnOffLine(info);
}

public class H0913_tagTeamMemberChangeMap : GameNetPackBasic
{
    [DWORD] public uint PlayerID, MapID;
    [BYTE] public byte LineID;
}

public class DTC0913_tagTeamMemberChangeMap : DtcBasic<H0913_tagTeamMemberChangeMap>
{
    public override void Done(H0913_tagTeamMemberChangeMap change) => ModelCenter.Instance.GetModel<TeamModel>().OnTeammateChangeMap(change);
}
