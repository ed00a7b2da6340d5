using Vexal.UI;

// What the server tells of the hero's team.

public class DTC0905_tagTeamClear : DtcBasic<H0905_tagTeamClear>
{
    public override void Done(H0905_tagTeamClear clear) => ModelCenter.Instance.GetModel<TeamModel>().OnTeamClear(clear);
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

/// <summary>The invitation itself comes with another record.</summary>
public class DTC0907_tagPlayerAskJoinTeam : DtcBasic;

public class DTC0912_tagTeamMemberLoginInfo : DtcBasic<H0912_tagTeamMemberLoginInfo>
{
    public override void Done(H0912_tagTeamMemberLoginInfo info) => ModelCenter.Instance.GetModel<TeamModel>().OnTeammateOnOffLine(info);
}

public class DTC0913_tagTeamMemberChangeMap : DtcBasic<H0913_tagTeamMemberChangeMap>
{
    public override void Done(H0913_tagTeamMemberChangeMap change) => ModelCenter.Instance.GetModel<TeamModel>().OnTeammateChangeMap(change);
}
