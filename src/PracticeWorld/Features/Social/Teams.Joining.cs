using Vexal.UI;

namespace PracticeWorld.Features;

// Joining a team: invitations, applications, and lists of teams and players.
sealed partial class Teams
{
    const byte Yes = 1, MustConfirm = 1;
    const double NpcAnswerSeconds = 2.5;
    /// <summary>
    /// If the hero has no team, the client sends the requests for a team and for the invitation together. A player who creates a team himself needs
    /// more time until he invites somebody.
    /// </summary>
    const double SecondsToInvitation = 0.5;

    /// <summary>Open invitations. Only these can be accepted.</summary>
    readonly HashSet<(uint By, uint To)> invitations = [];
    /// <summary>Players who wait until the captain of a team answers their application.</summary>
    readonly HashSet<(uint Player, uint Team)> applications = [];

    /// <summary>1 if the player wants to confirm applications or invitations himself, 0 if they are accepted automatically.</summary>
    sealed class JoinSettings { public byte Joining = MustConfirm, Invited = MustConfirm; }

    static uint GetSettingsValue(Hero hero) => (uint)(hero.Saved<JoinSettings>().Invited + hero.Saved<JoinSettings>().Joining * 10);

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record) => record.ExAttr2 = GetSettingsValue(hero);

    void Answer(Hero hero, CB904_tagCMChangeTeamCheckState request)
    {
        (hero.Saved<JoinSettings>().Joining, hero.Saved<JoinSettings>().Invited) = (Math.Min(request.JoinReqCheck, MustConfirm),
            Math.Min(request.InviteCheck, MustConfirm));
        hero.SendValue(PlayerDataType.ExAttr2, GetSettingsValue(hero));
    }

    void Answer(Hero hero, CB902_tagCGInvitePlayerJoinTeam request)
    {
        if (GetTeam(hero) is not { } team || request.PlayerID == hero.ID || Players.Find(request.PlayerID, hero) is not { } guest) return;
        if (Clocks.ExactReal - team.RequestedAt < SecondsToInvitation) team.IsForInvitation = true;
        if (!team.IsFull && invitations.Contains((guest.ID, hero.ID))) EndNpcInvitation(guest.ID);
        if (team.IsFull) Notices.Send(hero, "AutoMatchingCannotJoinTeam");
        else if (team.Members.Contains(guest.ID)) Notices.Send(hero, "AlreadyInTeam2");
        else if (!guest.IsOnline) Notices.Send(hero, "Friend_OffLine", guest.Name);
        else if (GetTeam(guest.ID) is { } otherTeam && (guest.IsSimulated || otherTeam.Members.Count > 1))
            Notices.Send(hero, "Team_HasOne", guest.Name);
        else if (guest.Hero is not { } other)
        {
            Notices.Send(hero, "Team_Invited", guest.Name);
            invitations.Add((hero.ID, guest.ID));
            World.RunAfter(NpcAnswerSeconds, () => AnswerForNpc(hero, team, guest));
        }
        else
        {
            // A player who has blocked the hero gets no invitation, and the hero doesn't find out.
            bool isBlocked = Friends.IsInList(other, GroupType.Balcklist, hero.ID);
            // A player who already has a team of his own is asked, whatever his settings are.
            if (!isBlocked && other.Saved<JoinSettings>().Invited != MustConfirm && TryJoin(team, other.ID)) return;
            Notices.Send(hero, "Team_Invited", other.Name);
            if (!isBlocked) Invite(team, hero, other);
        }
    }

    /// <summary>
    /// Those who go to dungeons accept an invitation, unless they have joined another team meanwhile. Others have something else to do.
    /// </summary>
    void AnswerForNpc(Hero hero, Team team, PersonInfo guest)
    {
        // The hero has invited him twice, and he has already answered.
        if (!invitations.Remove((hero.ID, guest.ID))) return;
        bool isAdventurer = Array.Exists(PlayerDirectory.Adventurers, one => one.Id == guest.ID);
        if (isAdventurer && TryJoin(team, guest.ID)) { SendNpcGreeting(team, guest); return; }
        if (!isAdventurer) World.Get<SimulatedPlayers>().RefuseInvitation(hero, guest);
        OnRefused(hero, guest.Name);
    }

    /// <summary>
    /// A player who invites somebody gets a team at once. If everybody refuses, it ends. Otherwise he would be asked later whether he wants to leave
    /// a team in which he is alone. A team stays if he has created it himself, or if others can still join it: for a dungeon, by a search or by an
    /// application.
    /// </summary>
    void OnRefused(Hero host, string guest)
    {
        Notices.Send(host, "Team_Refused", guest);
        if (GetTeam(host) is { Members.Count: 1, IsForInvitation: true } team && !invitations.Any(one => one.By == host.ID)
            && ServerTables<TeamTargetConfig>.Get((int)team.DungeonMap) is null && !searchingPlayers.ContainsKey(host.ID)
            && GetApplicants(team).Length == 0) RemoveMember(team, host.ID, 0);
    }

    void Invite(Team team, Hero by, Hero guest)
    {
        invitations.Add((by.ID, guest.ID));
        guest.Send(new HB901_tagGCInviteJoinTeamInfo
        {
            PlayerID = by.ID, Name = by.Name, LV = by.Level, Job = by.Job, JobLevel = 1, RealmLV = (ushort)Realms.GetRealm(by),
                TagMapID = team.DungeonMap,
            TagMapEx = team.Line,
        });
    }

    /// <summary>Asks the guild for help in a dungeon. Its online players are invited, and one simulated member joins.</summary>
    void Answer(Hero hero, CB011_tagCMRequestAssistTeamFB call)
    {
        if (World.Get<Guilds>().GetGuild(hero) is not { } guild || ServerTables<DungeonOpenTimeConfig>.Get(call.MapID) is null) return;
        var team = GetTeam(hero) ?? CreateTeam(hero.ID, call.MapID, call.LineID, 1, NoLevelLimit);
        if (team.Leader != hero.ID || team.IsFull) { RefuseSearch(hero, team); return; }
        SendTeam(team);
        foreach (var member in guild.Members.Select(one => Players.FindOnlineHero(one.Id)).OfType<Hero>())
            if (member != hero && GetTeam(member) is null && !Friends.IsInList(member, GroupType.Balcklist, hero.ID)) Invite(team, hero, member);
        World.RunAfter(NpcAnswerSeconds, () =>
        {
            var available = guild.Members.Select(one => Players.Find(one.Id, hero))
                .FirstOrDefault(one => one is { IsSimulated: true, IsOnline: true } && GetTeam(one.Value.ID) is null);
            if (available is { } helper && GetTeam(hero) == team && TryJoin(team, helper.ID)) SendNpcGreeting(team, helper);
        });
    }

    /// <summary>Lets a simulated traveller invite the hero to a dungeon.</summary>
    internal void InviteByNpc(Hero hero, Travellers.Traveller person, TeamTargetConfig target)
    {
        var team = CreateTeam(person.ID, (uint)target.DataMapID, (ushort)target.TeamTargetUseLineID[0], 1, NoLevelLimit);
        invitations.Add((person.ID, hero.ID));
        SendNpcInvitation(hero, person, team);
    }

    /// <summary>Sends the invitation again if the simulated player still waits for the hero's answer.</summary>
    internal bool TryRepeatNpcInvitation(Hero hero, Travellers.Traveller person)
    {
        if (GetTeam(hero) is not null || !invitations.Contains((person.ID, hero.ID)) || GetTeam(person.ID) is not { } team) return false;
        SendNpcInvitation(hero, person, team);
        return true;
    }

    void SendNpcInvitation(Hero hero, Travellers.Traveller traveller, Team team)
    {
        if (Players.Find(traveller.ID, hero) is not { } person) return;
        hero.Send(new HB901_tagGCInviteJoinTeamInfo { PlayerID = person.ID, Name = person.Name, LV = person.Level,
            RealmLV = (ushort)person.Realm, Job = person.Job, JobLevel = 1, TagMapID = team.DungeonMap, TagMapEx = team.Line });
    }

    /// <summary>A simulated player who has invited the hero waits in a team of his own. Afterwards he can join another one.</summary>
    void EndNpcInvitation(uint npc)
    {
        if (Travellers.Find(npc) is not null) All.RemoveAll(team => team.Leader == npc && team.Members.Count == 1);
    }

    void SendNpcGreeting(Team team, PersonInfo guest)
    {
        if (Travellers.Find(guest.ID) is { } traveller)
            World.RunAfter(1, () => World.Get<Chat>()
                .SendToTeam(team, guest.ID, guest.Name, Chat.CreateExtras(guest.Job, guest.Level), traveller.JoinText));
    }

    void Answer(Hero hero, C0903_tagCTeamReq answer)
    {
        bool isOpenRequest = invitations.Remove((answer.PlayerID, hero.ID));
        if (answer.Type == Yes)
        {
            var (team, ownTeam) = (GetTeam(answer.PlayerID), GetTeam(hero));
            // They are together already if the other player has accepted an invitation of this one.
            if (team is not null && team == ownTeam) return;
            if (!isOpenRequest || team is null) Notices.Send(hero, "Team_Gone");
            else if (team.IsFull) Notices.Send(hero, "Team_NoRoom");
            else if (ownTeam is { Members.Count: > 1 })
            {
                Notices.Send(hero, "Team_OwnFirst");
                // His client has removed the invitation. It comes again, so that he can accept it after he has left his team.
                if (Players.FindOnlineHero(answer.PlayerID) is { } host) Invite(team, host, hero);
                else EndNpcInvitation(answer.PlayerID);
            }
            else
            {
                // A player who invites somebody gets a team at once. He leaves it if nobody else has joined it.
                if (ownTeam is not null) RemoveMember(ownTeam, hero.ID, 0);
                TryJoin(team, hero.ID);
            }
        }
        else if (isOpenRequest)
        {
            EndNpcInvitation(answer.PlayerID);
            if (Players.FindOnlineHero(answer.PlayerID) is { } host) OnRefused(host, hero.Name);
        }
    }

    void Answer(Hero hero, C0909_tagCRequestJoinTeam request)
    {
        if (GetTeam(request.PlayerID) is { } team) ApplyToTeam(hero, team);
        else Notices.Send(hero, "Team_Gone");
    }
    void Answer(Hero hero, CB911_tagCGRequestJoinTeam request)
    {
        if (All.Find(one => one.ID == request.TeamID) is { } team) ApplyToTeam(hero, team);
        else Notices.Send(hero, "Team_Gone");
    }

    void ApplyToTeam(Hero hero, Team team)
    {
        if (GetTeam(hero) is { } ownTeam) { if (ownTeam != team) Notices.Send(hero, "Team_OwnFirst"); }
        else if (team.IsFull) Notices.Send(hero, "Team_NoRoom");
        else if (hero.Level < team.MinLevel || hero.Level > team.MaxLevel)
            Notices.Send(hero, "Team_OtherLevels", $"{team.MinLevel}", $"{team.MaxLevel}");
        else if (disconnected.ContainsKey(team.Leader)) Notices.Send(hero, "Friend_OffLine", Players.Find(team.Leader, hero)?.Name ?? "");
        else if (Players.FindOnlineHero(team.Leader) is not { } captain)
        {
            Notices.Send(hero, "Team_Knocked", Players.Find(team.Leader, hero)?.Name ?? "");
            World.RunAfter(NpcAnswerSeconds, () =>
            {
                if (TryJoin(team, hero.ID)) SendNpcGreeting(team, Players.Find(team.Members[1], hero) ?? default);
                else if (GetTeam(hero) is null) Notices.Send(hero, team.IsFull ? "Team_NoRoom" : "Team_Gone");
            });
        }
        else
        {
            applications.Add((hero.ID, team.ID));
            if (!PassApplication(team, captain, hero)) Notices.Send(hero, "Team_Knocked", captain.Name);
        }
    }

    /// <summary>Asks the captain whether the hero may join. Returns true if he has already joined, because this captain accepts everybody.</summary>
    bool PassApplication(Team team, Hero captain, Hero hero)
    {
        // A captain who has blocked the hero isn't asked, and the hero doesn't find out.
        if (Friends.IsInList(captain, GroupType.Balcklist, hero.ID)) return false;
        if (captain.Saved<JoinSettings>().Joining != MustConfirm) return TryJoin(team, hero.ID);
        captain.Send(new HB907_tagGCRequestJoinTeam { PlayerID = hero.ID, Name = hero.Name, LV = hero.Level, Job = hero.Job, JobLevel = 1,
            RealmLV = (ushort)Realms.GetRealm(hero) });
        return false;
    }

    Hero[] GetApplicants(Team team) =>
        [.. applications.Where(one => one.Team == team.ID).Select(one => Players.FindOnlineHero(one.Player)).OfType<Hero>()];

    /// <summary>A new captain answers the applications that the old one has left open. If he is away, the applicants learn that.</summary>
    void SendApplications(Team team)
    {
        if (Players.FindOnlineHero(team.Leader) is { } captain) foreach (var hero in GetApplicants(team)) PassApplication(team, captain, hero);
        else if (!HasCaptain(team))
            EndApplications(team, "Friend_OffLine", World.Accounts.Heroes.FirstOrDefault(one => one.ID == team.Leader)?.Name ?? "");
    }

    /// <summary>Ends the open applications, because no captain can answer them any more. The applicants learn the reason.</summary>
    void EndApplications(Team team, string reason, params string[] values)
    {
        foreach (var hero in GetApplicants(team)) Notices.Send(hero, reason, values);
        applications.RemoveWhere(one => one.Team == team.ID);
    }

    void Answer(Hero hero, C090A_tagCRequestJoinTeamReply answer)
    {
        if (GetTeam(hero) is not { } team || team.Leader != hero.ID) return;
        bool isOpenRequest = applications.Remove((answer.PlayerID, team.ID));
        if (answer.Type == Yes)
        {
            if (!isOpenRequest) Notices.Send(hero, "Team_StaysOut", Players.Find(answer.PlayerID, hero)?.Name ?? "");
            else if (!TryJoin(team, answer.PlayerID))
                Notices.Send(hero, team.IsFull ? "Team_NoRoom" : "Team_HasOne", Players.Find(answer.PlayerID, hero)?.Name ?? "");
        }
        else if (isOpenRequest && Players.FindOnlineHero(answer.PlayerID) is { } guest) Notices.Send(guest, "Team_NotNow", hero.Name);
    }

    /// <summary>Teams whose captain is online on the same map.</summary>
    void Answer(Hero hero, C090B_tagCRefreshSceneTeam request) => hero.Send(new HB904_tagGCSceneTeamRefresh
    {
        SceneTeamList = [.. All.Select(team => (Team: team, Leader: Players.FindOnlineHero(team.Leader))).Where(one => one.Leader is { } leader
            && leader.MapID == hero.MapID && one.Team != GetTeam(hero))
            .Take(byte.MaxValue).Select(static one => new HB904_tagGCSceneTeamRefresh.tagSceneTeam
        {
            PlayerID = one.Leader!.ID, PlayerName = one.Leader.Name, LV = one.Leader.Level, Job = one.Leader.Job, JobLevel = 1,
            RealmLV = (ushort)Realms.GetRealm(one.Leader),
            MemberCount = (byte)one.Team.Members.Count, TagMapID = one.Team.DungeonMap, TagMapEx = one.Team.Line, ReqMinLV = one.Team.MinLevel,
            ReqMaxLV = one.Team.MaxLevel,
        })],
    });

    void Answer(Hero hero, CB906_tagCGQueryTagMapTeam request)
    {
        bool anyLine = request.IsTagEx == 0;
        EnsureTeam(hero, request.TagMapID, request.TagMapEx);
        var found = All.Where(team => team.DungeonMap == request.TagMapID && (anyLine || team.Line == request.TagMapEx) && team != GetTeam(hero))
            .Select(team => (Team: team, Leader: Players.Find(team.Leader, hero))).Where(static one => one.Leader is { IsOnline: true });
        hero.Send(new HB909_tagGCTagMapTeamList
        {
            TagMapID = request.TagMapID, TagMapEx = request.TagMapEx, IsTagEx = request.IsTagEx, MatchState = request.MatchState,
            TeamList = [.. found.Take(byte.MaxValue).Select(static one => new HB909_tagGCTagMapTeamList.tagTeam
            {
                PlayerID = one.Leader!.Value.ID, PlayerName = one.Leader.Value.Name, LV = one.Leader.Value.Level, Job = one.Leader.Value.Job,
                JobLevel = 1,
                RealmLV = (ushort)one.Leader.Value.Realm, MemberCount = (byte)one.Team.Members.Count, ReqMinLV = one.Team.MinLevel,
                ReqMaxLV = one.Team.MaxLevel,
            })],
        });
    }

    /// <summary>Creates a team with a simulated captain if there is no team for this dungeon yet.</summary>
    void EnsureTeam(Hero hero, uint dungeonMap, ushort line)
    {
        if (GetTeam(hero) is not null || ServerTables<TeamTargetConfig>.Get((int)dungeonMap) is not { } row
            || All.Exists(team => team.DungeonMap == dungeonMap))
            return;
        var available = Travellers.All.Where(one => GetTeam(one.ID) is null).ToArray();
        if (available.Length == 0 || row.TeamTargetUseLineID is not { Length: > 0 } lines) return;
        CreateTeam(available[Chance.Int(0, available.Length)].ID, dungeonMap, lines.Contains(line) ? line : (ushort)lines[0], 1, NoLevelLimit);
    }

    void Answer(Hero hero, CB905_tagCGQueryRecommendNearbyPlayer request) => hero.Send(new HB908_tagGCRecommendNearbyPlayerList
    {
        PlayerList = [.. Players.GetAll(hero)
            .Where(one => one.IsOnline && one.Map == hero.MapID && one.ID != hero.ID && GetTeam(one.ID) is null).Take(20)
            .Select(static one => new HB908_tagGCRecommendNearbyPlayerList.tagPlayer { PlayerID = one.ID, Name = one.Name, LV = one.Level,
                Job = one.Job, JobLevel = 1, RealmLV = (ushort)one.Realm })],
    });

    /// <summary>Invites online players who have at least this level and no team. A simulated traveller may join too.</summary>
    void Answer(Hero hero, CB90A_tagCGInvitePlayerJoinTeamByLV request)
    {
        if (GetTeam(hero) is not { IsFull: false } team || team.Leader != hero.ID) return;
        foreach (var other in World.Heroes.Where(one => one.Level >= request.LVLimit && GetTeam(one) is null
            && !Friends.IsInList(one, GroupType.Balcklist, hero.ID))
            .Take(request.InviteCnt)) Invite(team, hero, other);
        AddTraveller(team, 6);
    }

    /// <summary>Lets a simulated traveller join the team after some seconds.</summary>
    void AddTraveller(Team team, double after) => World.RunAfter(after, () =>
    {
        if (!All.Contains(team) || Players.FindOnlineHero(team.Leader) is not { } captain) return;
        if (Array.Find(Travellers.All, one => GetTeam(one.ID) is null) is { } traveller && TryJoin(team, traveller.ID))
            SendNpcGreeting(team, Players.Find(traveller.ID, captain) ?? default);
    });
}
