using System.Text.Json.Serialization;
using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// Teams of up to four players. A team is kept until all its members have been offline for half an hour. Simulated players can join too.
/// </summary>
sealed partial class Teams : Feature
{
    internal const int MaxMembers = 4;
    const byte Captain = 2, Member = 1, Online = 1, Offline = 0;
    const ushort NoLevelLimit = 999;
    /// <summary>Map of a member who is offline. Clients count members on the hero's map for his additional experience.</summary>
    const ushort NoMap = 0;
    static readonly TimeSpan keepTime = TimeSpan.FromMinutes(30);

    internal sealed class Team
    {
        public uint ID;
        /// <summary>Player ids; the first one is the captain.</summary>
        public List<uint> Members = [];
        [JsonPropertyName("Aim")] public uint DungeonMap;
        public ushort Line;
        [JsonPropertyName("From")] public ushort MinLevel = 1;
        [JsonPropertyName("To")] public ushort MaxLevel = NoLevelLimit;
        /// <summary>When one of its members was last online.</summary>
        public DateTime Seen = Clocks.Now;
        /// <summary>Real time at which a player asked for the team.</summary>
        internal double RequestedAt = double.NegativeInfinity;
        /// <summary>True if the client has only created the team to invite somebody.</summary>
        internal bool IsForInvitation;

        internal uint Leader => Members[0];
        internal bool IsFull => Members.Count >= MaxMembers;
    }

    sealed class AllTeams
    {
        public uint Last = 100;
        public List<Team> All = [];
    }

    PlayerDirectory Players => World.Get<PlayerDirectory>();
    List<Team> All => World.Saved<AllTeams>().All;

    /// <summary>Null if the player is in no team.</summary>
    internal Team? GetTeam(uint player) => All.Find(team => team.Members.Contains(player));
    internal Team? GetTeam(Hero hero) => GetTeam(hero.ID);
    internal uint GetTeamId(Hero hero) => GetTeam(hero)?.ID ?? 0;
    internal IEnumerable<Hero> GetOnlineHeroes(Team team) => World.OnlineHeroes.Where(hero => team.Members.Contains(hero.ID));
    /// <summary>Ids of the simulated players in the hero's team.</summary>
    internal IEnumerable<uint> GetNpcMembers(Hero hero) => GetTeam(hero)?.Members.Where(id => World.Accounts.Heroes.All(one => one.ID != id)) ?? [];

    /// <summary>Number of teammates on the hero's map. Simulated ones are always counted.</summary>
    internal int CountTeammatesNearby(Hero hero) =>
        GetTeam(hero) is { } team ? GetNpcMembers(hero).Count() + GetOnlineHeroes(team).Count(one => one != hero && one.MapID == hero.MapID) : 0;

    void SendToTeam(Team team, GameNetPackBasic record,
        Hero? except = null) { foreach (var hero in GetOnlineHeroes(team)) if (hero != except) hero.Send(record); }

    void SendTeam(Team team) { foreach (var hero in GetOnlineHeroes(team)) SendTeam(team, hero); }

    void SendTeam(Team team, Hero to) => to.Send(new HB902_tagGCTeamMemberInfo
    {
        TeamID = team.ID, TagMapID = team.DungeonMap, TagMapEx = team.Line, ReqMinLV = team.MinLevel, ReqMaxLV = team.MaxLevel,
        MemberList = [.. team.Members.Select(id => Players.Find(id, to)).OfType<PersonInfo>().Select((one, index) =>
            new HB902_tagGCTeamMemberInfo.tagMember
        {
            Index = (byte)index, PlayerID = one.ID, Name = one.Name, JobLevel = 1,
            MemberLV = one.ID == team.Leader ? Captain : Member, LV = one.Level, Job = one.Job,
            RealmLV = (ushort)one.Realm, PlayerState = one.IsOnline ? Online : Offline,
            MapID = one.IsSimulated ? to.MapID : one.IsOnline ? one.Map : NoMap,
        })],
    });

    /// <summary>After a start of the server nobody is online, and no captain's place is kept.</summary>
    public override void OnStarted() { foreach (var hero in World.Accounts.Heroes) disconnected[hero.ID] = 0; }

    public override void OnLogin(Hero hero)
    {
        All.RemoveAll(team => Clocks.Now - team.Seen > keepTime && !GetOnlineHeroes(team).Any());
        bool wasOffline = disconnected.Remove(hero.ID);
        // The client may still show a team that the hero has lost while he was offline.
        if (GetTeam(hero) is not { } team) { hero.Send(new H0905_tagTeamClear()); return; }
        SendTeam(team, hero);
        // The player may have started the game anew, so that his client doesn't know them.
        if (team.Leader == hero.ID) SendApplications(team);
        if (wasOffline) SendToTeam(team, new H0912_tagTeamMemberLoginInfo { PlayerID = hero.ID, Type = Online }, hero);
    }

    public override void OnMapEntered(Hero hero)
    {
        if (GetTeam(hero) is not { } team) return;
        team.Seen = Clocks.Now;
        ReplaceAbsentCaptain(team);
        SendToTeam(team, new H0913_tagTeamMemberChangeMap { PlayerID = hero.ID, MapID = hero.MapID });
        // Simulated members come along with each hero.
        foreach (uint id in GetNpcMembers(hero)) hero.Send(new H0913_tagTeamMemberChangeMap { PlayerID = id, MapID = hero.MapID });
    }

    /// <summary>Seconds after a disconnect during which a captain keeps his place and invitations stay open.</summary>
    const double ReconnectSeconds = 180;
    /// <summary>Disconnected players, and until when their place is kept.</summary>
    readonly Dictionary<uint, double> disconnected = [];

    /// <summary>True if the captain is online or may still reconnect.</summary>
    bool HasCaptain(Team team) =>
        Players.FindOnlineHero(team.Leader) is not null || disconnected.TryGetValue(team.Leader, out double until) && Clocks.ExactReal < until;

    /// <summary>Chooses a new captain if the old one has not reconnected in time.</summary>
    void ReplaceAbsentCaptain(Team team)
    {
        if (!All.Contains(team) || HasCaptain(team)) return;
        if (GetOnlineHeroes(team).FirstOrDefault() is { } next) SetCaptain(team, next.ID);
        else SendApplications(team);
    }

    public override void OnDisconnected(Hero hero)
    {
        // After a reconnect the player can still answer open invitations, and captains his applications.
        World.RunAfter(ReconnectSeconds, () =>
        {
            if (Players.FindOnlineHero(hero.ID) is not null) return;
            invitations.RemoveWhere(one => one.To == hero.ID);
            applications.RemoveWhere(one => one.Player == hero.ID);
        });
        searchingPlayers.Remove(hero.ID);
        // Also without a team: a captain may accept his application while he is offline.
        disconnected[hero.ID] = Clocks.ExactReal + ReconnectSeconds;
        if (GetTeam(hero) is not { } team) return;
        team.Seen = Clocks.Now;
        SendToTeam(team, new H0912_tagTeamMemberLoginInfo { PlayerID = hero.ID, Type = Offline }, hero);
        SendToTeam(team, new H0913_tagTeamMemberChangeMap { PlayerID = hero.ID, MapID = NoMap }, hero);
        SetReadyState(team, hero.ID, Refused);
        // Also for the other members: one of them can become captain while he is offline.
        World.RunAfter(ReconnectSeconds, () => ReplaceAbsentCaptain(team));
    }

    public override void OnLevelUp(Hero hero)
    {
        if (GetTeam(hero) is not { } team) return;
        SendToTeam(team, new HB905_tagGCTeamMemberRefreshProperty { PlayerID = hero.ID, RefreshType = (byte)PlayerDataType.LV, Value = hero.Level });
    }

    /// <summary>Simulated members gain levels overnight.</summary>
    public override void OnNewDay(Hero hero) { if (GetTeam(hero) is { } team && GetNpcMembers(hero).Any()) SendTeam(team, hero); }

    internal void OnRenamed(Hero hero) { if (GetTeam(hero) is { } team) SendTeam(team); }
    /// <summary>The record for a single value of a member only changes his level, so this sends the whole team.</summary>
    internal void OnRealmChanged(Hero hero) { if (GetTeam(hero) is { } team) SendTeam(team); }

    Team CreateTeam(uint leader, uint dungeonMap, ushort line, ushort minLevel, ushort maxLevel)
    {
        var team = new Team { ID = ++World.Saved<AllTeams>().Last, Members = [leader], DungeonMap = dungeonMap, Line = line,
            MinLevel = Math.Min(minLevel, maxLevel),
            MaxLevel = maxLevel == 0 ? NoLevelLimit : maxLevel };
        All.Add(team);
        applications.RemoveWhere(one => one.Player == leader);
        return team;
    }

    void Answer(Hero hero, CB901_tagCGCreateTeam request)
    {
        if (GetTeam(hero) is not null) return;
        var team = CreateTeam(hero.ID, request.TagMapID, request.TagMapEx, request.ReqMinLV, request.ReqMaxLV);
        team.RequestedAt = Clocks.ExactReal;
        SendTeam(team);
    }

    void Answer(Hero hero, CB903_tagCGChangeTeamInfo request)
    {
        if (GetTeam(hero) is not { } team || team.Leader != hero.ID) return;
        (team.DungeonMap, team.Line, team.MinLevel, team.MaxLevel) = (request.TagMapID, request.TagMapEx, request.ReqMinLV, request.ReqMaxLV);
        team.IsForInvitation = false;
        SendToTeam(team, new HB903_tagGCTeamInfoChange { TagMapID = team.DungeonMap, TagMapEx = team.Line, ReqMinLV = team.MinLevel,
            ReqMaxLV = team.MaxLevel });
    }

    /// <summary>Returns false if the team is full or the player is already in one.</summary>
    bool TryJoin(Team team, uint player)
    {
        if (team.IsFull || GetTeam(player) is not null || !All.Contains(team)) return false;
        // Invitations to other teams stay open, because he may leave this one.
        invitations.RemoveWhere(one => one.By == player || one.To == player && team.Members.Contains(one.By));
        applications.RemoveWhere(one => one.Player == player);
        team.Members.Add(player);
        StopSearch(player);
        // A real player replaces a simulated captain.
        if (!HasCaptain(team) && Players.FindOnlineHero(player) is not null) MoveMember(team, player, first: true);
        SendTeam(team);
        if (!team.IsFull) return true;
        StopSearch(team.Leader);
        EndApplications(team, "Team_NoRoom");
        return true;
    }

    static void MoveMember(Team team, uint player, bool first)
    {
        team.Members.Remove(player);
        team.Members.Insert(first ? 0 : team.Members.Count, player);
    }

    void SetCaptain(Team team, uint player)
    {
        StopSearch(team.Leader);
        MoveMember(team, player, first: true);
        SendTeam(team);
        SendApplications(team);
    }

    void RemoveMember(Team team, uint player, byte reason)
    {
        StopSearch(player);
        bool hasOtherCaptain = team.Leader != player && HasCaptain(team);
        if (checks.TryGetValue(team.ID, out var check)) EndReadyCheck(team, check, failed: true);
        SendToTeam(team, new H0906_tagPlayerLeaveTeamMsg { PlayerID = player, Reason = reason });
        team.Members.Remove(player);
        if (team.Members.Any(id => World.Accounts.Heroes.Any(hero => hero.ID == id)))
        {
            if (!hasOtherCaptain && Players.FindOnlineHero(team.Leader) is null && GetOnlineHeroes(team).FirstOrDefault() is { } next)
                MoveMember(team, next.ID, first: true);
            SendTeam(team);
            if (!hasOtherCaptain) SendApplications(team);
        }
        else
        {
            All.Remove(team);
            EndApplications(team, "Team_Gone");
        }
    }

    void Answer(Hero hero, C0907_tagCLeaveTeam request) { if (GetTeam(hero) is { } team) RemoveMember(team, hero.ID, 0); }

    void Answer(Hero hero, C0902_tagCLeaderKickPlayer request)
    {
        if (GetTeam(hero) is { } team && team.Leader == hero.ID && request.PlayerID != hero.ID && team.Members.Contains(request.PlayerID))
            RemoveMember(team, request.PlayerID, 1);
    }

    /// <summary>Only real players can become captain.</summary>
    void Answer(Hero hero, C0906_tagCTeamChangeMemberState request)
    {
        if (request.MemberLV != Captain || GetTeam(hero) is not { } team || team.Leader != hero.ID
            || !team.Members.Contains(request.PlayerID)) return;
        if (Players.Find(request.PlayerID, hero) is not { IsSimulated: false } person) Notices.Send(hero, "Team_WontLead");
        else if (person.IsOnline) SetCaptain(team, person.ID);
        else Notices.Send(hero, "Friend_OffLine", person.Name);
    }
}
