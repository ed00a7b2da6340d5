namespace Vexal.UI;

/// <summary>Another team. Its id is that of its captain.</summary>
public record struct TheirTeam(int mapId, int mapEx, bool matching, int captainer, string captainerName, int realm, int memberCount, int levelMin,
    int levelMax);

/// <summary>A player whom the hero can invite.</summary>
public record struct TeamInvite(int playerId, string playerName, int job, int jobLevel, int realm, int playerLevel);

/// <summary>Groups of players whom the hero can invite.</summary>
public enum TeamInviteType { Friend, Fairy, NearBy }

/// <summary>An invitation to another player's team.</summary>
public record struct TeamInvitation(int playerId, string playerName, int level = 1, int job = 1, int jobLevel = 1, int realm = 0,
    TeamMission mission = default);

/// <summary>An application to join the hero's team.</summary>
public record struct TeamApplication(int playerId, string playerName, int job = 1, int jobLevel = 1, int realm = 0, int playerLevel = 1);

// Other players: their teams, players to invite, invitations and applications.
public partial class TeamModel
{
    public readonly List<TheirTeam> theirTeams = [];
    public readonly List<TeamInvite> invites = [];
    /// <summary>Newest first, with one entry per player.</summary>
    public readonly List<TeamInvitation> invitations = [];
    public readonly List<TeamApplication> applications = [];

    public TeamInviteType currentInviteType { get; private set; }

    public event Action? theirTeamListRefreshEvent, invitationsChangeEvent, applicationsChangeEvent;
    public event Action<TeamInviteType>? teamInvitesUpdateEvent;
    public event Action<int>? selectedInvitationChangeEvent;
    public event Action<int, bool>? playerInTeamAnswerEvent;

    public int currentSelectedInvitation
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Signals.RaiseEach(selectedInvitationChangeEvent, value);
        }
    }

    public bool FindInvitation(int playerId) => invitations.Exists(one => one.playerId == playerId);
    public bool FindApplication(int playerId) => applications.Exists(one => one.playerId == playerId);

    public void OnGetTheirTeams(HB904_tagGCSceneTeamRefresh teams) => ShowTeams((teams.SceneTeamList ?? []).Select(static one =>
        new TheirTeam(TeamMission.CURRENTMAP_MISSION, -1, false, (int)one.PlayerID, UIHelper.FormatPlayerText(one.PlayerName), one.RealmLV,
            one.MemberCount,
            one.ReqMinLV, one.ReqMaxLV)));

    public void OnGetTheirTeams(HB909_tagGCTagMapTeamList teams) => ShowTeams((teams.TeamList ?? []).Select(one =>
        new TheirTeam((int)teams.TagMapID, teams.IsTagEx == 1 ? teams.TagMapEx : -1, teams.MatchState == 1,
            (int)one.PlayerID, UIHelper.FormatPlayerText(one.PlayerName), one.RealmLV, one.MemberCount, one.ReqMinLV, one.ReqMaxLV)));

    /// <summary>Teams with the fewest free places come first, full ones last.</summary>
    void ShowTeams(IEnumerable<TheirTeam> teams)
    {
        theirTeams.Clear();
        theirTeams.AddRange(teams.OrderBy(static one => one.memberCount >= MyTeam.MaxMembers).ThenByDescending(static one => one.memberCount));
        Signals.RaiseEach(theirTeamListRefreshEvent);
    }

    public void InvitePlayers(TeamInviteType inviteType)
    {
        currentInviteType = inviteType;
        if (inviteType == TeamInviteType.NearBy) RequestQueryNearbyPlayers();
        else if (inviteType == TeamInviteType.Friend) ShowInvites(Friends());
        else if (inviteType == TeamInviteType.Fairy)
        {
            // Shows the members known now until the server replies. It doesn't reply to a hero without a guild.
            OnUpdateFairyInfo();
            FairyModel.Instance.UpdateFairyInfo();
        }
    }

    public void RequestQueryNearbyPlayers()
    {
        invites.Clear();
        Send(new CB905_tagCGQueryRecommendNearbyPlayer());
    }

    void ShowInvites(IEnumerable<TeamInvite> players)
    {
        invites.Clear();
        invites.AddRange(players);
        Signals.RaiseEach(teamInvitesUpdateEvent, currentInviteType);
    }

    static IEnumerable<TeamInvite> Friends() => FriendsModel.Instance.GetFriendInfoDict(GroupType.Friend)?.Values
        .Where(static one => one.OnlineType != 0).Select(static one =>
            new TeamInvite((int)one.PlayerID, one.PlayerName, one.Job, 1, one.RealmLV, one.LV)) ?? [];

    void OnUpdateFairyInfo()
    {
        if (currentInviteType != TeamInviteType.Fairy) return;
        ShowInvites(PlayerDatas.Instance.fairyData is { HasFairy: true, fairy: { } guild }
            ? guild.Member.Where(static one => one.PlayerID != PlayerDatas.Instance.PlayerId && one.Exattr2 == 0)
                .Select(static one => new TeamInvite((int)one.PlayerID, UIHelper.FormatPlayerText(one.Name), one.Job, 1, one.OfficialRank, one.LV))
            : []);
    }

    public void OnGetNearByPlayers(HB908_tagGCRecommendNearbyPlayerList players)
    {
        currentInviteType = TeamInviteType.NearBy;
        ShowInvites((players.PlayerList ?? []).Select(static one =>
            new TeamInvite((int)one.PlayerID, UIHelper.FormatPlayerText(one.Name), one.Job, 1, one.RealmLV, one.LV)));
    }

    public void OnGetInvitation(HB901_tagGCInviteJoinTeamInfo ask)
    {
        int player = (int)ask.PlayerID;
        invitations.RemoveAll(one => one.playerId == player);
        invitations.Insert(0, new(player, UIHelper.FormatPlayerText(ask.Name), ask.LV, ask.Job, ask.JobLevel, ask.RealmLV,
            new((int)ask.TagMapID, ask.TagMapEx)));
        OnInvitationsChanged();
    }

    public void OnGetApplication(HB907_tagGCRequestJoinTeam ask)
    {
        int player = (int)ask.PlayerID;
        if (FindApplication(player)) return;
        applications.Insert(0, new(player, UIHelper.FormatPlayerText(ask.Name), ask.Job, ask.JobLevel, ask.RealmLV, ask.LV));
        OnApplicationsChanged();
    }

    void OnGetPlayerShortInfo(HB309_tagGCAnswerPlayerShortInfo info) =>
        Signals.RaiseEach(playerInTeamAnswerEvent, (int)info.PlayerID, info.IsInTeam == 1);

    public void ClearInvitations()
    {
        invitations.Clear();
        OnInvitationsChanged();
    }

    public void ClearAllApplications()
    {
        applications.Clear();
        OnApplicationsChanged();
    }

    void OnInvitationsChanged()
    {
        ShowCount(invitationRedpoint, invitations.Count);
        Signals.RaiseEach(invitationsChangeEvent);
    }

    void OnApplicationsChanged()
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
