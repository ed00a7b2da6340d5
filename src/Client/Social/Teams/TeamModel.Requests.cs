namespace Vexal.UI;

/// <summary>What a team wants to do: a dungeon and its line; -1 for any.</summary>
public record struct TeamMission(int mapId, int mapEx)
{
    public const int NONE_MISSION = 0, CURRENTMAP_MISSION = 1;
}

/// <summary>Somebody wants the hero in his team.</summary>
public record struct TeamInvitation(int playerId, string playerName);

/// <summary>Somebody wants to join the hero's team.</summary>
public record struct TeamApplication(int playerId, string playerName);

// What the hero asks and answers. The team itself changes only when the server says so.
public partial class TeamModel
{
    const byte Accept = 1, RejectInvitation = 0, RejectApplication = 2, Captain = 2;

    /// <summary>Newest first, one for each player.</summary>
    public readonly List<TeamInvitation> invitations = [];
    public readonly List<TeamApplication> applications = [];

    public event Action? invitationsChangeEvent, applicationsChangeEvent;

    /// <summary>Of which teams the player looks at the list.</summary>
    public TeamMission currentMission { get; set; }

    static void Send(GameNetPackBasic request) => GameNetSystem.Instance.SendInfo(request);

    public void RequestCreateTeam(int mapId, int lineId, int levelMin, int levelMax) => Send(new CB901_tagCGCreateTeam
    {
        TagMapID = (uint)mapId, TagMapEx = (ushort)lineId, ReqMinLV = (ushort)levelMin, ReqMaxLV = (ushort)levelMax,
    });
    public void RequestExitTeam() => Send(new C0907_tagCLeaveTeam());
    public void RequestKickoutTeam(int playerId) => Send(new C0902_tagCLeaderKickPlayer { PlayerID = (uint)playerId });
    public void RequestSetCaptainer(int playerId) => Send(new C0906_tagCTeamChangeMemberState { PlayerID = (uint)playerId, MemberLV = Captain });
    public void RequestApplyForJoin(int playerId) => Send(new C0909_tagCRequestJoinTeam { PlayerID = (uint)playerId });

    public void RequestQueryTeamList()
    {
        var (map, line) = currentMission;
        if (map == TeamMission.CURRENTMAP_MISSION) Send(new C090B_tagCRefreshSceneTeam());
        else Send(new CB906_tagCGQueryTagMapTeam { TagMapID = (uint)map, TagMapEx = (ushort)Math.Max(line, 0), IsTagEx = (byte)(line < 0 ? 0 : 1) });
    }

    public bool FindInvitation(int playerId) => invitations.Exists(one => one.playerId == playerId);
    public bool FindApplication(int playerId) => applications.Exists(one => one.playerId == playerId);

    public void RequestAcceptInvitation(int playerId)
    {
        if (FindInvitation(playerId)) AnswerInvitation(playerId, Accept);
    }

    public void RequestRejectInvitation(int playerId) => AnswerInvitation(playerId, RejectInvitation);

    void AnswerInvitation(int playerId, byte answer)
    {
        Send(new C0903_tagCTeamReq { PlayerID = (uint)playerId, Type = answer });
        invitations.RemoveAll(one => one.playerId == playerId);
        ShowCount(invitationRedpoint, invitations.Count);
        Signals.RaiseEach(invitationsChangeEvent);
    }

    public void RequestAcceptApplication(int playerId) => AnswerApplication(playerId, Accept);
    public void RequestRejectApplication(int playerId) => AnswerApplication(playerId, RejectApplication);

    void AnswerApplication(int playerId, byte answer)
    {
        Send(new C090A_tagCRequestJoinTeamReply { PlayerID = (uint)playerId, Type = answer });
        applications.RemoveAll(one => one.playerId == playerId);
        ApplicationsChanged();
    }

    public void ClearAllApplications()
    {
        applications.Clear();
        ApplicationsChanged();
    }

    void ApplicationsChanged()
    {
        ShowCount(applicationRedpoint, applications.Count);
        Signals.RaiseEach(applicationsChangeEvent);
    }

    static void ShowCount(Redpoint redpoint, int count)
    {
        redpoint.state = count switch { 0 => RedPointState.None, 1 => RedPointState.Simple, _ => RedPointState.Quantity };
        redpoint.count = count;
    }
}
