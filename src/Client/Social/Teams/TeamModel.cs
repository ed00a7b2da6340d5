namespace Vexal.UI;

/// <summary>The hero's team, who invites him, and who wants to join him.</summary>
public partial class TeamModel : Model
{
    const int LeftByItself = 0, Removed = 1, ComesOnline = 1, GoesOffline = 0;

    public MyTeam myTeam { get; private set; } = new();

    public readonly Redpoint entranceRedpoint = new(27), applyRedpoint = new(27, 2702), applicationRedpoint = new(2702, 2701),
        invitationRedpoint = new(28), memberCountRedpoint = new(34);

    /// <summary>What a team is wanted for that does not exist yet.</summary>
    public TeamMission missionBuf
    {
        get;
        set
        {
            field = value;
            Signals.RaiseEach(missionLevelLimitChangeEvent);
        }
    } = new(TeamMission.CURRENTMAP_MISSION, 0);

    public event Action? missionLevelLimitChangeEvent;
    /// <summary>The team or its list of members was replaced or cleared.</summary>
    public event Action? myTeamRefreshEvent;
    /// <summary>With the player's id, whether or not he is a member.</summary>
    public event Action<int>? teammateLeaveEvent, teammateOnOffLineEvent, teammateChangeMapEvent;

    /// <summary>The hero's team lives on his own server; what another one says of teams is not about it.</summary>
    public void OnTeamClear(H0905_tagTeamClear clear)
    {
        if (clear.socketType == ServerType.CrossSever) return;
        myTeam.teamId = 0;
        Disband();
        UpdateMemberCount();
    }

    void Disband()
    {
        myTeam.ClearMembers();
        ClearAllApplications();
        Signals.RaiseEach(myTeamRefreshEvent);
    }

    public void OnTeammateLeave(H0906_tagPlayerLeaveTeamMsg leave)
    {
        if (leave.socketType == ServerType.CrossSever) return;
        int player = (int)leave.PlayerID;
        if (leave.PlayerID == PlayerDatas.Instance.PlayerId)
        {
            Disband();
            if (leave.Reason == Removed) SysNotifyMgr.Instance.ShowTip("TeamKick");
        }
        else if (leave.Reason is LeftByItself or Removed && myTeam.TryGetMemberByPlayerId(player, out var mate))
            SysNotifyMgr.Instance.ShowTip("LeaveProcession", mate.mateName);
        Signals.RaiseEach(teammateLeaveEvent, player);
        UpdateMemberCount();
    }

    public void OnTeammateOnOffLine(H0912_tagTeamMemberLoginInfo info)
    {
        if (myTeam.TryGetMemberByPlayerId((int)info.PlayerID, out var mate))
        {
            mate.online = info.Type == ComesOnline;
            if (info.Type is ComesOnline or GoesOffline)
                SysNotifyMgr.Instance.ShowTip(mate.online ? "XW_JZ_LeaguerOnline" : "XW_JZ_LeaguerLeaveline", mate.mateName);
        }
        Signals.RaiseEach(teammateOnOffLineEvent, (int)info.PlayerID);
    }

    public void OnTeammateChangeMap(H0913_tagTeamMemberChangeMap change)
    {
        if (myTeam.TryGetMemberByPlayerId((int)change.PlayerID, out var mate)) (mate.mapId, mate.lineId) = ((int)change.MapID, change.LineID);
        Signals.RaiseEach(teammateChangeMapEvent, (int)change.PlayerID);
    }

    void UpdateMemberCount()
    {
        memberCountRedpoint.state = myTeam.inTeam ? RedPointState.Quantity : RedPointState.None;
        memberCountRedpoint.count = myTeam.memberCount;
    }
}
