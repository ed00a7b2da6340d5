using PracticeWorld.Dungeons;
using Vexal.UI;

namespace PracticeWorld.Features;

// Automatic search for teammates, and the ready check before a dungeon.
sealed partial class Teams
{
    const byte NotAnswered = 0, Ready = 1, Refused = 2, IsMatching = 1, TeamMapType = 2, MissingTicket = 6;
    const double SecondsToMatch = 5, NpcReadySeconds = 1.2, ReadyCheckSeconds = 25;
    const uint AnyDungeon = 2;

    sealed record ReadyCheck(DungeonPlan Plan, Dictionary<uint, byte> States, double Ends);

    readonly Dictionary<uint, ReadyCheck> checks = [];
    /// <summary>Players who are looking for teammates, their dungeon, and when the next simulated player may join them.</summary>
    readonly Dictionary<uint, (uint DungeonMap, ushort Line, double Next)> searchingPlayers = [];

    void Answer(Hero hero, CB907_tagCGAutoMatchTeam request)
    {
        if (GetTeam(hero) is { } ownTeam && (ownTeam.IsFull || ownTeam.Leader != hero.ID)) { RefuseSearch(hero, ownTeam); return; }
        ushort line = request.TagMapEx == ushort.MaxValue ? (ushort)0 : request.TagMapEx;
        // A client has two numbers for "the current map". It sends the map itself if a captain has selected it.
        bool isCurrentMap = request.TagMapID is TeamMission.NONE_MISSION or TeamMission.CURRENTMAP_MISSION;
        uint map = isCurrentMap ? hero.MapID : request.TagMapID;
        // Another player's team that is looking for the same dungeon.
        bool Fits(Team team) => !team.IsFull && searchingPlayers.TryGetValue(team.Leader, out var one)
            && (map == AnyDungeon || one.DungeonMap == map && one.Line == line)
            && hero.Level >= team.MinLevel && hero.Level <= team.MaxLevel;
        if (GetTeam(hero) is null && All.Find(Fits) is { } waiting && TryJoin(waiting, hero.ID)) return;
        // The team's target stays "current map", also when its captain travels.
        if (GetTeam(hero) is null && map != AnyDungeon)
            SendTeam(CreateTeam(hero.ID, isCurrentMap ? TeamMission.CURRENTMAP_MISSION : map, line, 1, NoLevelLimit));
        searchingPlayers[hero.ID] = (map, line, Clocks.ExactReal + SecondsToMatch);
        hero.Send(new HB910_tagGCTeamMatchState { IsMatching = IsMatching });
    }

    static void RefuseSearch(Hero hero, Team team) =>
        Notices.Send(hero, team.IsFull ? "AutoMatchingCannotJoinTeam" : "DungeonGroupAutoOnlyLeader");

    void Answer(Hero hero, CB908_tagCGCancelMatchTeam request) => StopSearch(hero.ID);

    void StopSearch(uint player) { if (searchingPlayers.Remove(player)) Players.FindOnlineHero(player)?.Send(new HB910_tagGCTeamMatchState()); }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var (player, (dungeonMap, line, next)) in searchingPlayers.ToArray())
        {
            if (now < next) continue;
            searchingPlayers[player] = (dungeonMap, line, now + SecondsToMatch);
            if (GetTeam(player) is { } team) AddTraveller(team, 0);
        }
        foreach (var (id, check) in checks.ToArray())
            if (now >= check.Ends && All.Find(one => one.ID == id) is { } team) EndReadyCheck(team, check, failed: true);
    }

    /// <summary>
    /// Starts the ready check if the dungeon is for teams and the hero is in one. Members who are offline stay behind. Returns true if the hero
    /// therefore can't enter alone.
    /// </summary>
    internal bool TryStartReadyCheck(Hero hero, DungeonPlan plan)
    {
        if (GetTeam(hero) is not { Members.Count: > 1 } team
            || ServerTables<DungeonConfig>.All.FirstOrDefault(row => row.DataMapID == plan.Map && row.LineID == plan.Line) is not { } row
            || ServerTables<MapConfig>.Get(row.MapID) is not { MapFBType: TeamMapType }) return false;
        if (team.Leader != hero.ID) { Notices.Send(hero, "DungeonGroupOnlyTeamLeader"); return true; }
        if (checks.ContainsKey(team.ID)) return true;
        StopSearch(hero.ID);
        checks[team.ID] = new(plan, team.Members.Where(id => !disconnected.ContainsKey(id)).ToDictionary(static id => id, _ => NotAnswered),
            Clocks.ExactReal + ReadyCheckSeconds);
        SetReadyState(team, hero.ID, Ready);
        foreach (uint id in GetNpcMembers(hero)) World.RunAfter(NpcReadySeconds, () => SetReadyState(team, id, Ready));
        return true;
    }

    void SendToTeam(Team team, ReadyCheck check, bool failed = false) => SendToTeam(team, new HB911_tagGCTeamEnterFBPrepare
    {
        TagMapID = (uint)check.Plan.Map, TagMapEx = (ushort)check.Plan.Line, IsPrepareErr = (byte)(failed ? 1 : 0),
        MemStateList = [.. check.States.Select(static one =>
            new HB911_tagGCTeamEnterFBPrepare.tagMemState { PlayerID = one.Key, PrepareState = one.Value })],
    });

    void Answer(Hero hero, CB909_tagCGTeamMemberPrepare answer)
    {
        if (GetTeam(hero) is { } team && answer.PrepareState is Ready or Refused) SetReadyState(team, hero.ID, answer.PrepareState);
    }

    void SetReadyState(Team team, uint player, byte state)
    {
        if (!checks.TryGetValue(team.ID, out var check) || !check.States.ContainsKey(player)) return;
        check.States[player] = state;
        SendToTeam(team, check);
        if (state == Refused)
        {
            checks.Remove(team.ID);
            string reason = disconnected.ContainsKey(player) ? "Friend_OffLine" : player == team.Leader ? "Team_CalledOff" : "Team_NotYet";
            foreach (var hero in GetOnlineHeroes(team)) if (hero.ID != player) Notices.Send(hero, reason, Players.Find(player, hero)?.Name ?? "");
        }
        else if (check.States.Values.All(static one => one == Ready)) EnterDungeon(team, check);
    }

    void EndReadyCheck(Team team, ReadyCheck check, bool failed)
    {
        checks.Remove(team.ID);
        if (failed) SendToTeam(team, check, failed: true);
    }

    /// <summary>Takes the whole team into the dungeon, or nobody. A member who can't enter is told the reason, and the others who it is.</summary>
    void EnterDungeon(Team team, ReadyCheck check)
    {
        Hero[] heroes = [.. team.Members.Where(check.States.ContainsKey).Select(Players.FindOnlineHero).OfType<Hero>()];
        var dungeons = World.Get<Dungeons>();
        foreach (var hero in heroes)
        {
            if (dungeons.GetEntryError(hero, check.Plan) is not { } reason) continue;
            EndReadyCheck(team, check, failed: true);
            Notices.Send(hero, reason);
            // His client offers him a ticket.
            if (reason == Dungeons.NoTicket)
                hero.Send(new HB913_tagGCEnterTeamFBFailReason { MapID = (uint)check.Plan.Map, Reason = MissingTicket });
            foreach (var other in heroes) if (other != hero) Notices.Send(other, "Team_CannotEnter", hero.Name);
            return;
        }
        checks.Remove(team.ID);
        dungeons.EnterTogether(heroes, check.Plan);
    }
}
