using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// Teams in a dungeon: all members share one run, and each gets his own reward.
sealed partial class Dungeons
{
    internal const string NoVisitsLeft = "Dungeon_EnoughToday", NoTicket = "GeRen_qorth_157069", InDungeon = "DungeonNoGO";

    static void Send(Run run, GameNetPackBasic record) { foreach (var hero in run.Heroes) hero.Send(record); }

    /// <summary>The notice key of the reason why the hero can't enter with his team, or null if he can enter and has the tickets.</summary>
    internal string? GetEntryError(Hero hero, DungeonPlan plan) =>
        FindConfig(plan.Map, plan.Line) is not { } row || runs.ContainsKey(hero.ID) || World.Get<HeroHealth>().IsDead(hero)
            || hero.InstanceId != NoInstance
            || !hero.IsInWorld
        ? "Team_Busy" : GetClosedReason(hero, plan, row) is { } reason ? reason
            : plan.CostsVisit ? GetPaymentError(hero, row, withDiamonds: false) : null;

    /// <summary>The other heroes in the same run of a dungeon.</summary>
    internal IEnumerable<Hero> GetTeammates(Hero hero) => runs.TryGetValue(hero.ID, out var run) ? run.Heroes.Where(one => one != hero) : [];

    /// <summary>Takes the whole team into the dungeon. The caller has checked that every member can enter.</summary>
    internal void EnterTogether(Hero[] heroes, DungeonPlan plan)
    {
        if (heroes is not [var captain, ..] || FindConfig(plan.Map, plan.Line) is not { } row) return;
        foreach (var hero in heroes)
        {
            if (plan.CostsVisit) Pay(hero, row);
            SaveReturnPosition(hero);
            SaveVisit(hero, plan);
        }
        Begin(captain, plan, row);
        var run = runs[captain.ID];
        foreach (var member in heroes[1..])
        {
            run.Heroes.Add(member);
            runs[member.ID] = run;
            World.Get<Login>().Travel(member, Place.Of(captain), plan.Line);
        }
    }

    const double RejoinDelaySeconds = 1;

    /// <summary>Runs that disconnected heroes can rejoin while their team still fights, by hero id.</summary>
    readonly Dictionary<uint, (Run Run, double Since)> runsToRejoin = [];

    /// <summary>
    /// If a hero's connection broke at most this many seconds before his team won, he still gets his reward. If he is online again and on his way
    /// back, he gets it in any case.
    /// </summary>
    const double SecondsToKeepReward = 30;

    Hero[] TakeDisconnectedHeroes(Run run, double now)
    {
        bool StillGetsReward(Hero hero) =>
            runsToRejoin.TryGetValue(hero.ID, out var left) && left.Run == run && (hero.IsOnline || now - left.Since <= SecondsToKeepReward);
        Hero[] heroes = [.. World.Accounts.Heroes.Where(StillGetsReward)];
        foreach (var hero in heroes) runsToRejoin.Remove(hero.ID);
        return heroes;
    }

    void Rejoin(Hero hero)
    {
        if (!hero.IsInWorld || !runsToRejoin.Remove(hero.ID, out var left)) return;
        var run = left.Run;
        var team = World.Get<Teams>().GetTeam(hero);
        if (run.Over || !runs.ContainsValue(run) || team?.Members.Contains(run.Hero.ID) != true || hero.InstanceId != NoInstance
            || World.Get<HeroHealth>().IsDead(hero))
        {
            RefundLeftRun(hero, run);
            return;
        }
        SaveReturnPosition(hero);
        SaveVisit(hero, run.Plan);
        run.Heroes.Add(hero);
        runs[hero.ID] = run;
        Notices.Send(hero, "Dungeon_DoorStandsOpen", run.Hero.Name);
        World.Get<Login>().Travel(hero, Place.Of(run.Hero), run.Plan.Line);
    }

    /// <summary>Sends the state of a fight that is already running to a hero who joins it.</summary>
    static void SendFightState(Run run, Hero hero, double now)
    {
        hero.SendCountdown(DungeonCoolDownType.FightStart, run.EndsAt - now);
        if (run.Plan.SecondsForGrade(run.Grade) is { } gradeSeconds)
            hero.SendCountdown(DungeonCoolDownType.FlagTake, run.BeginsAt + gradeSeconds - now);
        var wave = run.Plan.Waves[run.Wave - 1];
        if (run.Plan is { RoomCentre: null, EntryPoint: null, Guarded.Length: 0 }) hero.Send(CreateMarker(new(hero.MapID, wave.X, wave.Y)));
    }

    /// <summary>Removes a hero from the run. The others continue, and the next of them becomes the run's leader.</summary>
    void RemoveFromRun(Run run, Hero hero)
    {
        runs.Remove(hero.ID);
        World.Get<Statuses>().Remove(hero.ID, WorldLevelBuff);
        // The visit of a hero who can still rejoin isn't decided yet. It must not be lost if the game is killed before.
        if (!runsToRejoin.ContainsKey(hero.ID)) hero.Saved<ReturnPosition>().VisitedMap = 0;
        if (run.Heroes.Count > 1) { run.Heroes.Remove(hero); return; }
        World.Get<Monsters>().Clear(run.InstanceId);
        if (run.SoulsDungeon is { } state) RefundBosses(run, state);
        RefundDisconnectedMembers(run);
    }

    /// <summary>When the last hero has left, disconnected members of his team can't rejoin any more.</summary>
    void RefundDisconnectedMembers(Run run)
    {
        foreach (var hero in World.Accounts.Heroes)
            if (runsToRejoin.TryGetValue(hero.ID, out var left) && left.Run == run && runsToRejoin.Remove(hero.ID)) RefundLeftRun(hero, run);
    }

    /// <summary>Gives the visit back to a disconnected hero who can't rejoin his team any more.</summary>
    void RefundLeftRun(Hero hero, Run run)
    {
        // The hero may have entered another dungeon already, whose visit must stay noted.
        if (!runs.ContainsKey(hero.ID)) hero.Saved<ReturnPosition>().VisitedMap = 0;
        RefundVisit(hero, run, isDisconnected: true);
    }
}
