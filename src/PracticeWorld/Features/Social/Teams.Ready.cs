using PracticeWorld.Dungeons;
using Vexal.UI;

namespace PracticeWorld.Features;

// Automatic search for teammates, and the ready check before a dungeon.
sealed partial class Teams
{
    const byte Unready = 0, Ready = 1, Refuses = 2, Seeks = 1, TeamMap = 2, LacksTicket = 6;
    const double Comes = 5, Bothers = 1.2, GivesUp = 25;
    const uint ToHelp = 2;

    sealed record ReadyCheck(DungeonPlan Plan, Dictionary<uint, byte> Said, double Ends);

    readonly Dictionary<uint, ReadyCheck> checks = [];
    /// <summary>Players who are looking for teammates, their dungeon, and when the next traveller may join them.</summary>
    readonly Dictionary<uint, (uint Aim, ushort Line, double Next)> seekers = [];

    void Answer(Hero hero, CB907_tagCGAutoMatchTeam wish)
    {
        if (Of(hero) is { } own && (own.IsFull || own.Leader != hero.ID)) return;
        ushort line = wish.TagMapEx == ushort.MaxValue ? (ushort)0 : wish.TagMapEx;
        // Another player's team that is looking for the same dungeon.
        bool Fits(Team team) => !team.IsFull && seekers.TryGetValue(team.Leader, out var one)
            && (wish.TagMapID == ToHelp || one.Aim == wish.TagMapID && one.Line == line)
            && hero.Level >= team.From && hero.Level <= team.To;
        if (Of(hero) is null && All.Find(Fits) is { } waiting && Join(waiting, hero.ID)) return;
        if (Of(hero) is null && wish.TagMapID != ToHelp) Show(Found(hero.ID, wish.TagMapID, line, 1, HighestLevel));
        seekers[hero.ID] = (wish.TagMapID, line, Clocks.ExactReal + Comes);
        hero.Send(new HB910_tagGCTeamMatchState { IsMatching = Seeks });
    }

    void Answer(Hero hero, CB908_tagCGCancelMatchTeam wish) => StopSeeking(hero.ID);

    void StopSeeking(uint player) { if (seekers.Remove(player)) People.FindOnlineHero(player)?.Send(new HB910_tagGCTeamMatchState()); }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var (player, (aim, line, next)) in seekers.ToArray())
        {
            if (now < next) continue;
            seekers[player] = (aim, line, now + Comes);
            if (Of(player) is { } team) Bring(team, 0);
        }
        foreach (var (id, check) in checks.ToArray())
            if (now >= check.Ends && All.Find(one => one.ID == id) is { } team) End(team, check, failed: true);
    }

    /// <summary>
    /// Starts the ready check if the dungeon is for teams and the hero is in one. Returns true if the hero therefore can't enter alone.
    /// </summary>
    internal bool Gathers(Hero hero, DungeonPlan plan)
    {
        if (Of(hero) is not { Members.Count: > 1 } team
            || ServerTables<DungeonConfig>.All.FirstOrDefault(row => row.DataMapID == plan.Map && row.LineID == plan.Line) is not { } row
            || ServerTables<MapConfig>.Get(row.MapID) is not { MapFBType: TeamMap }) return false;
        if (team.Leader != hero.ID) { Notices.Send(hero, "DungeonGroupOnlyTeamLeader"); return true; }
        if (checks.ContainsKey(team.ID)) return true;
        StopSeeking(hero.ID);
        var check = checks[team.ID] = new(plan, team.Members.ToDictionary(static id => id, _ => Unready), Clocks.ExactReal + GivesUp);
        check.Said[hero.ID] = Ready;
        Tell(team, check);
        foreach (uint id in NeighboursOf(hero)) World.RunAfter(Bothers, () => Says(team, id, Ready));
        foreach (uint id in team.Members.Where(away.ContainsKey)) World.RunAfter(Bothers, () => Says(team, id, Refuses));
        return true;
    }

    void Tell(Team team, ReadyCheck check, bool failed = false) => Tell(team, new HB911_tagGCTeamEnterFBPrepare
    {
        TagMapID = (uint)check.Plan.Map, TagMapEx = (ushort)check.Plan.Line, IsPrepareErr = (byte)(failed ? 1 : 0),
        MemStateList = [.. check.Said.Select(static one =>
            new HB911_tagGCTeamEnterFBPrepare.tagMemState { PlayerID = one.Key, PrepareState = one.Value })],
    });

    void Answer(Hero hero, CB909_tagCGTeamMemberPrepare answer)
    {
        if (Of(hero) is { } team && answer.PrepareState is Ready or Refuses) Says(team, hero.ID, answer.PrepareState);
    }

    void Says(Team team, uint player, byte state)
    {
        if (!checks.TryGetValue(team.ID, out var check) || !check.Said.ContainsKey(player)) return;
        check.Said[player] = state;
        Tell(team, check);
        if (state == Refuses) checks.Remove(team.ID);
        else if (check.Said.Values.All(static one => one == Ready)) Enter(team, check);
    }

    void End(Team team, ReadyCheck check, bool failed)
    {
        checks.Remove(team.ID);
        if (failed) Tell(team, check, failed: true);
    }

    /// <summary>Takes the whole team into the dungeon, or nobody. A member who can't enter is told the reason, and the others who it is.</summary>
    void Enter(Team team, ReadyCheck check)
    {
        Hero[] heroes = [.. team.Members.Where(check.Said.ContainsKey).Select(People.FindOnlineHero).OfType<Hero>()];
        var dungeons = World.Get<Dungeons>();
        foreach (var hero in heroes)
        {
            if (dungeons.WhyNot(hero, check.Plan) is not { } reason) continue;
            End(team, check, failed: true);
            Notices.Send(hero, reason);
            if (reason == Dungeons.EnoughToday)
                hero.Send(new HB913_tagGCEnterTeamFBFailReason { MapID = (uint)check.Plan.Map, Reason = LacksTicket });
            foreach (var other in heroes) if (other != hero) Notices.Send(other, "Team_CannotEnter", hero.Name);
            return;
        }
        checks.Remove(team.ID);
        dungeons.EnterTogether(heroes, check.Plan);
    }
}
