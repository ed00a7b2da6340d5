namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class TeamModel
{
    [StandIn("teams")] public void OnGetInvitation(HB901_tagGCInviteJoinTeamInfo record) { }
    [StandIn("teams")] public void OnUpdateTeammission(HB903_tagGCTeamInfoChange record) { }
    [StandIn("teams")] public void OnGetTheirTeams(HB904_tagGCSceneTeamRefresh record) { }
    [StandIn("teams")] public void OnUpdateTeammateInfo(HB905_tagGCTeamMemberRefreshProperty record) { }
    [StandIn("teams")] public void OnGetApplication(HB907_tagGCRequestJoinTeam record) { }
    [StandIn("teams")] public void OnGetNearByPlayers(HB908_tagGCRecommendNearbyPlayerList record) { }
    [StandIn("teams")] public void OnGetTheirTeams(HB909_tagGCTagMapTeamList record) { }
    [StandIn("teams")] public void OnUpdateDungeonPrepareState(HB911_tagGCTeamEnterFBPrepare record) { }
    [StandIn("teams")] public void OnUpdateTeammateInfos(HB902_tagGCTeamMemberInfo record) { }
    [StandIn("teams")] public TeamPrepare teamPrepare { get; } = new();
    [StandIn("teams")] public bool isMatching { get; set; }
    [StandIn("teams")] public void RequestAutoMatchTeam(TeamMission mission) { }
    [StandIn("teams")] public void RequestCancelAutoMatchTeam() { }
    /// <summary>When the team was last asked whether it is ready.</summary>
    [StandIn("teams")] public DateTime prepareBeginTime { get; set; }
}

/// <summary>The leader has asked whether all are ready.</summary>
[StandIn("teams")]
public partial class TeamPrepare
{
    public bool isPreparing { get; set; }
}
