using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// Teams in a dungeon: all members share one run, and each gets his own reward.
sealed partial class Dungeons
{
    internal const string EnoughToday = "Dungeon_EnoughToday";

    static void Send(Run run, GameNetPackBasic record) { foreach (var hero in run.Company) hero.Send(record); }

    /// <summary>The notice key of the reason why the hero can't enter, or null if he can enter and pay.</summary>
    internal string? WhyNot(Hero hero, DungeonPlan plan) =>
        FindConfig(plan.Map, plan.Line) is not { } row || runs.ContainsKey(hero.ID) || World.Get<HeroHealth>().IsDead(hero) || hero.InstanceId != SafeHall
            || !hero.IsInWorld
        ? "Team_Busy" : WhyClosed(hero, plan, row) is { } reason ? reason
            : plan.CostsVisit && !CanPay(hero, row) ? EnoughToday : null;

    /// <summary>The other heroes in the same run of a dungeon.</summary>
    internal IEnumerable<Hero> TeammatesOf(Hero hero) => runs.TryGetValue(hero.ID, out var run) ? run.Company.Where(one => one != hero) : [];

    /// <summary>Takes the whole team into the dungeon. The caller has checked that every member can enter.</summary>
    internal void EnterTogether(Hero[] heroes, DungeonPlan plan)
    {
        if (heroes is not [var captain, ..] || FindConfig(plan.Map, plan.Line) is not { } row) return;
        foreach (var hero in heroes)
        {
            if (plan.CostsVisit) Pay(hero, row);
            var back = hero.Saved<ReturnPosition>();
            (back.Map, back.X, back.Y, back.Line) = (hero.MapID, hero.X, hero.Y, plan.Line);
        }
        Begin(captain, plan, row);
        var run = runs[captain.ID];
        foreach (var mate in heroes[1..])
        {
            run.Company.Add(mate);
            runs[mate.ID] = run;
            World.Get<Login>().Travel(mate, Place.Of(captain), plan.Line);
        }
    }

    const double FindsDoor = 1;

    /// <summary>Runs that disconnected heroes can rejoin while their team still fights, by hero id.</summary>
    readonly Dictionary<uint, (Run Run, double Since)> leftOpen = [];

    /// <summary>A hero whose connection broke so many seconds before his team has won still has his reward.</summary>
    const double StillCounts = 30;

    Hero[] TakeCutOff(Run run, double now)
    {
        bool WasJustThere(Hero hero) => leftOpen.TryGetValue(hero.ID, out var left) && left.Run == run && now - left.Since <= StillCounts;
        Hero[] heroes = [.. World.Accounts.Heroes.Where(WasJustThere)];
        foreach (var hero in heroes) leftOpen.Remove(hero.ID);
        return heroes;
    }

    void Return(Hero hero)
    {
        if (!hero.IsInWorld || !leftOpen.Remove(hero.ID, out var left)) return;
        var run = left.Run;
        var team = World.Get<Teams>().Of(hero);
        if (run.Over || !runs.ContainsValue(run) || team?.Members.Contains(run.Hero.ID) != true || hero.InstanceId != SafeHall
            || World.Get<HeroHealth>().IsDead(hero))
        {
            Spare(hero, run.Plan);
            return;
        }
        Remember(hero);
        hero.Saved<ReturnPosition>().Line = run.Plan.Line;
        run.Company.Add(hero);
        runs[hero.ID] = run;
        Notices.Send(hero, "Dungeon_DoorStandsOpen", run.Hero.Name);
        World.Get<Login>().Travel(hero, Place.Of(run.Hero), run.Plan.Line);
    }

    /// <summary>Sends the state of a fight that is already running to a hero who joins it.</summary>
    static void ShowFight(Run run, Hero hero, double now)
    {
        hero.SendCountdown(DungeonCoolDownType.FightStart, run.Ends - now);
        if (run.Plan.SecondsForGrade(run.Grade) is { } falls) hero.SendCountdown(DungeonCoolDownType.FlagTake, run.Begins + falls - now);
        var wave = run.Plan.Waves[run.Wave - 1];
        if (run.Plan is { RoomCentre: null, EntryPoint: null, Guarded.Length: 0 }) hero.Send(SleeperAt(new(hero.MapID, wave.X, wave.Y)));
    }

    /// <summary>Refunds the visit after a lost connection, once a day for each dungeon.</summary>
    void Spare(Hero hero, DungeonPlan plan)
    {
        if (plan.RefundsVisit && FindConfig(plan.Map, plan.Line) is { } row && Of(hero).Spared.Add(row.DataMapID)) GiveBack(hero, row);
    }

    /// <summary>Removes a hero from the run. The others continue, and the next of them becomes the run's leader.</summary>
    void Part(Run run, Hero hero)
    {
        runs.Remove(hero.ID);
        if (run.Company.Count > 1) run.Company.Remove(hero); else World.Get<Monsters>().Clear(run.Hall);
    }
}
