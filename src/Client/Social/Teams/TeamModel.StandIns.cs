namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class TeamModel
{
    [StandIn("Social/Teams")] public void OnGetInvitation(HB901_tagGCInviteJoinTeamInfo record) { }
    [StandIn("Social/Teams")] public void OnUpdateTeammission(HB903_tagGCTeamInfoChange record) { }
    [StandIn("Social/Teams")] public void OnGetTheirTeams(HB904_tagGCSceneTeamRefresh record) { }
    [StandIn("Social/Teams")] public void OnUpdateTeammateInfo(HB905_tagGCTeamMemberRefreshProperty record) { }
    [StandIn("Social/Teams")] public void OnGetApplication(HB907_tagGCRequestJoinTeam record) { }
    [StandIn("Social/Teams")] public void OnGetNearByPlayers(HB908_tagGCRecommendNearbyPlayerList record) { }
    [StandIn("Social/Teams")] public void OnGetTheirTeams(HB909_tagGCTagMapTeamList record) { }
    [StandIn("Social/Teams")] public void OnUpdateDungeonPrepareState(HB911_tagGCTeamEnterFBPrepare record) { }
    [StandIn("Social/Teams")] public void OnUpdateTeammateInfos(HB902_tagGCTeamMemberInfo record) { }
    [StandIn("Social/Teams")] public TeamPrepare teamPrepare { get; } = new();
    [StandIn("Social/Teams")] public bool isMatching { get; set; }
    [StandIn("Social/Teams")] public void RequestAutoMatchTeam(TeamMission mission) { }
    [StandIn("Social/Teams")] public void RequestCancelAutoMatchTeam() { }
    /// <summary>When the team was last asked whether it is ready.</summary>
    [StandIn("Social/Teams")] public DateTime prepareBeginTime { get; set; }
}

/// <summary>The leader has asked whether all are ready.</summary>
[StandIn("Social/Teams")]
public partial class TeamPrepare
{
    public bool isPreparing { get; set; }
}
