using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// A team in one dungeon: its members share the way and the fight, and each has his own reward.
sealed partial class Dungeons
{
    internal const string EnoughToday = "Dungeon_EnoughToday";

    static void Send(Run run, GameNetPackBasic record) { foreach (var hero in run.Company) hero.Send(record); }

    /// <summary>A key of the notices; none when he may go in and can pay for it.</summary>
    internal string? WhyNot(Hero hero, DungeonPlan plan) =>
        FindConfig(plan.Map, plan.Line) is not { } row || runs.ContainsKey(hero.ID) || World.Get<HeroHealth>().IsDead(hero) || hero.InstanceId != SafeHall
            || !hero.IsInWorld
        ? "Team_Busy" : WhyClosed(hero, plan, row) is { } reason ? reason
            : plan.CostsVisit && !CanPay(hero, row) ? EnoughToday : null;

    /// <summary>The others in the same run of a dungeon.</summary>
    internal IEnumerable<Hero> TeammatesOf(Hero hero) => runs.TryGetValue(hero.ID, out var run) ? run.Company.Where(one => one != hero) : [];

    /// <summary>All have been asked, and may.</summary>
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

    /// <summary>Where those were whose line broke while others fought on: the door stands open to them.</summary>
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

    /// <summary>Whoever comes into the midst of a fight sees where it is and how long it still lasts.</summary>
    static void ShowFight(Run run, Hero hero, double now)
    {
        hero.SendCountdown(DungeonCoolDownType.FightStart, run.Ends - now);
        if (run.Plan.SecondsForGrade(run.Grade) is { } falls) hero.SendCountdown(DungeonCoolDownType.FlagTake, run.Begins + falls - now);
        var wave = run.Plan.Waves[run.Wave - 1];
        if (run.Plan is { RoomCentre: null, EntryPoint: null, Guarded.Length: 0 }) hero.Send(SleeperAt(new(hero.MapID, wave.X, wave.Y)));
    }

    /// <summary>A broken line costs no visit, once a day.</summary>
    void Spare(Hero hero, DungeonPlan plan)
    {
        if (plan.RefundsVisit && FindConfig(plan.Map, plan.Line) is { } row && Of(hero).Spared.Add(row.DataMapID)) GiveBack(hero, row);
    }

    /// <summary>He goes, or his line has gone; the others fight on, and the next of them is asked what the captain was.</summary>
    void Part(Run run, Hero hero)
    {
        runs.Remove(hero.ID);
        if (run.Company.Count > 1) run.Company.Remove(hero); else World.Get<Monsters>().Clear(run.Hall);
    }
}
